// Little lights, drops and flakes without shading. The thing's own four numbers are its colour, above 1 where it glows.
uniform float round_fade;  // 1: fades from the middle to the edge of a square of size 1

#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec3 light = pow(max(piece.own.rgb, 0.0), vec3(2.2)) * piece.colour.rgb;
	float fade = mix(1.0, clamp(1.0 - 2.0 * length(piece.inner.xy), 0.0, 1.0), round_fade);
	fade *= smoothstep(0.25, 0.5, distance(eye.xyz, piece.at) / max(forward.w, 0.001));  // a flake before the eye would be a snowball
	return vec4(light, piece.own.a * piece.colour.a * fade);
}
#endif
