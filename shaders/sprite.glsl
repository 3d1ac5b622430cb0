// Little lights, drops and flakes without shading. The thing's own four numbers are its colour, above 1 where it glows.
uniform float round_fade;  // 1: fades from the middle to the edge of a square of size 1
uniform float clear_lens;  // 1: nothing is seen that falls right before the eye
uniform float by_night;    // what is left of its light in the dark, until it passes a lamp; 0: it shines by itself

#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec3 light = pow(max(piece.own.rgb, 0.0), vec3(2.2)) * piece.colour.rgb;
	float middle = clamp(1.0 - 2.0 * length(piece.inner.xy), 0.0, 1.0);
	float fade = mix(1.0, middle * middle * (0.25 + 0.75 * middle), round_fade);
	fade *= mix(1.0, smoothstep(0.42, 0.68, distance(piece.at, eye.xyz) / forward.w), clear_lens);
	float opacity = piece.own.a * piece.colour.a * fade;
	if (by_night > 0.0 && night > 0.0) {
		vec3 lamps = lamplight(textureLod(floor_light, floor_place(piece.at.xz), 0.0).rg, piece.at, vec3(0, 1, 0));
		light *= mix(vec3(1), by_night * vec3(0.84, 1.0, 1.3) + 2.5 * lamps, night);
		opacity *= mix(1.0, 0.75 + 1.2 * luminance(lamps), night);
	}
	return vec4(light, min(opacity, 1.0));
}
#endif
