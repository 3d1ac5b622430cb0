// What a boot has pressed into the snow, on a flat square: sole and heel. Without snow there is none.
#ifdef VERTEX
void place(inout Point point) {
	if (snow <= 0.0) point.at.y = -90.0;
}
#else
vec4 shade(Piece piece) {
	vec2 at = piece.inner.xz;
	float sole = min(length((at - vec2(0.0, -0.3)) / vec2(0.8, 0.64)), length((at - vec2(0.0, 0.66)) / vec2(0.6, 0.3)));
	float light = luminance(light_at(piece.at, vec3(0, 1, 0), 0.0));
	return vec4(hazed(vec3(0.36, 0.47, 0.68) * light, piece.at), 0.75 * snow * smoothstep(1.0, 0.75, sole));
}
#endif
