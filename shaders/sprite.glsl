// Little lights, drops and flakes without shading. The thing's own four numbers are its colour, above 1 where it glows.
uniform float round_fade;  // 1: fades from the middle to the edge of a square of size 1
uniform float clear_lens;  // 1: nothing is seen that falls right before the eye

#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec3 light = pow(max(piece.own.rgb, 0.0), vec3(2.2)) * piece.colour.rgb;
	float fade = mix(1.0, clamp(1.0 - 2.0 * length(piece.inner.xy), 0.0, 1.0), round_fade);
	fade *= mix(1.0, smoothstep(0.42, 0.68, distance(piece.at, eye.xyz) / forward.w), clear_lens);
	return vec4(light, piece.own.a * piece.colour.a * fade);
}
#endif
