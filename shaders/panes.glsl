// Clear glass of windows (PANE in models/building_kit.h). By day rooms are dark: one sees the sky in it, with its clouds,
// brightest above, and a broad shine that moves across as one walks by.
bool is_clear(Piece piece) { return is(piece.kind, GLOW) && indoors < 0.5 && abs((1.0 - piece.colour.a) * 255.0 - 1.0) < 0.5; }

vec3 mirrored_day(Piece piece, vec3 colour) {
	float day = full_day * smoothstep(0.06, 0.0, burning_lamps());
	if (day <= 0.0) return colour;
	vec2 on = vec2(piece.at.x + piece.at.z, piece.at.y);
	vec3 room = vec3(0.045, 0.062, 0.075), sky = mix(vec3(0.24, 0.36, 0.44), vec3(0.62, 0.70, 0.72), smoothstep(0.45, 0.7, noise(on * vec2(1.3, 2.1) + 0.15 * eye.xy)));
	float slant = fract(0.55 * (on.x + 0.7 * on.y) - 0.06 * eye.x), shine = smoothstep(0.05, 0.1, slant) * smoothstep(0.42, 0.36, slant);
	return mix(colour, mix(room, sky, 0.16 + 0.34 * shine), 0.94 * day);
}
