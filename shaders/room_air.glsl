// Light that hangs in the air of a room: a shine around flames, beams through windows and gaps with the dust in them. A
// vertex tells as opacity how much of it there is.
#ifdef VERTEX
void place(inout Point point) {}
#else
const float BEAM = 1.0, SUN = 2.0;  // SUN lies on a wooden floor

vec4 shade(Piece piece) {
	float thick = piece.colour.a;
	if (piece.kind > BEAM - 0.5) {
		vec3 drift = piece.at * vec3(2.1, 1.7, 2.1) - vec3(0.11, 0.07, 0.05) * time;
		float dust = 0.5 + 0.9 * noise(drift) + 1.6 * smoothstep(0.8, 0.95, noise(drift * 7.0));
		thick *= 1.0 - step(0.25, fract(outlook.a));  // no sun comes through rain or snow
		if (piece.kind > SUN - 0.5)
			return vec4(window_light.rgb * vec3(0.62, 0.40, 0.20) * max(window_light.a - 0.35, 0.0) * 0.3 * thick, 1);
		return vec4(
			window_light.rgb * vec3(1.15, 1.0, 0.74) * max(window_light.a - 0.35, 0.0) * 0.07 * thick * dust, 1);
	}
	float flicker = 0.92 + 0.08 * sin(time * 7.0 + piece.at.x * 5.0) * sin(time * 4.3 + piece.at.z);
	return vec4(vec3(1.0, 0.5, 0.17) * thick * thick * flicker * 0.5 * max(lamp_glow - 0.35, 0.0), 1);
}
#endif
