// What lies around a room: the warm dark of the house, deeper with each step away.
uniform vec4 room;  // its first and its last corner
#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec2 at = piece.at.xz, away = max(max(room.xy - at, at - room.zw), 0.0);
	float near = exp(-0.38 * length(away)) * (0.94 + 0.12 * noise(at * 1.3));
	return vec4(mix(background.rgb, vec3(0.085, 0.052, 0.036) * (1.0 - 0.35 * night), near), 1);
}
#endif
