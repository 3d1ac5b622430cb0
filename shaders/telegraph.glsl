// Where an attack will land, on a square from -1 to 1: a circle or a sector around its -z, or a strip along it. It fills
// up until the blow falls. The thing's own four numbers: progress 0 to 1; how far a sector opens to each side (pi: a
// circle, 0: a strip); half its width and length, in tiles. The square is larger by MARGIN to each side.
// A dark line outside the bright one, and a veil over what is not filled yet, tell it from any floor, snow and lava too.
uniform vec4 color;

const float MARGIN = 0.1, BRIGHT = 0.085, DARK = 0.08;  // how wide the lines are, in tiles

#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	vec2 size = piece.own.zw, at = piece.inner.xz * (size + MARGIN);
	float beyond, filled;  // how far outside, in tiles; up to where it is full
	if (piece.own.y <= 0.0) {
		vec2 way = abs(at) - size;
		beyond = max(way.x, way.y);
		filled = (size.y - at.y) / (2.0 * size.y) - piece.own.x;
		filled *= 2.0 * size.y;
	} else {
		float far = length(at), turn = abs(atan(at.x, -at.y)) - piece.own.y;
		beyond = far - size.x;
		if (piece.own.y < 3.1) beyond = max(beyond, turn < 1.5708 ? far * sin(turn) : far);
		filled = far - size.x * piece.own.x;
	}
	float soft = max(fwidth(beyond), 0.004);
	float inside = smoothstep(soft, -soft, beyond), line = inside * smoothstep(-BRIGHT - soft, -BRIGHT + soft, beyond);
	float rim = smoothstep(DARK + soft, DARK - soft, beyond) * (1.0 - inside);
	float full = smoothstep(soft, -soft, filled) * inside, front = smoothstep(0.06, 0.02, abs(filled)) * inside;

	float beat = 0.88 + 0.12 * sin(time * (8.0 + 16.0 * piece.own.x));
	vec4 veil = vec4(color.rgb * 0.06 + 0.01, 0.82 * inside), fill = vec4(color.rgb * 0.75, 0.92 * full);
	vec4 result = mix(veil, fill, full);
	result = mix(result, vec4(color.rgb * 1.5 + 0.12, 0.98), max(line, front * 0.8) * beat);
	return mix(result, vec4(color.rgb * 0.01, 0.99), rim);
}
#endif
