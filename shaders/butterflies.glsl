// Butterflies over the flowers, on dry days in spring and summer. They stand where their flower does; all else is told by
// the time.
#ifdef VERTEX
void place(inout Point point) {
	float own = random_of(floor(point.root.xz * 23.0)), t = time * (0.5 + 0.3 * own) + 40.0 * own;
	bool out_now = spring + summer > 0.5 && wet + snow <= 0.0 && night < 0.3;
	vec3 way = vec3(sin(1.3 * t) + 0.4 * sin(3.1 * t), 0.5 + 0.2 * sin(2.3 * t) + 0.06 * sin(9.0 * t), cos(t) + 0.3 * sin(2.7 * t));
	vec2 ahead = normalize(vec2(1.3 * cos(1.3 * t) + 1.24 * cos(3.1 * t), -sin(t) + 0.81 * cos(2.7 * t)) + 0.001);
	vec2 wing = (point.at - point.root).xz;
	float beat = (0.35 + 0.75 * sin(time * 17.0 + 60.0 * own)) * step(0.001, abs(wing.x));
	vec3 side = vec3(-ahead.y, 0.0, ahead.x) * wing.x * cos(beat) + vec3(0, abs(wing.x) * sin(beat), 0);
	point.at = out_now ? point.root + way + side + vec3(ahead.x, 0.0, ahead.y) * wing.y : vec3(point.root.x, -1.0, point.root.z);
	vec3 wings = own < 0.4 ? vec3(0.95, 0.94, 0.86) : own < 0.65 ? vec3(0.98, 0.78, 0.12) : own < 0.85 ? vec3(0.22, 0.42, 0.92) : vec3(0.95, 0.36, 0.05);
	point.colour = vec4(wings * point.colour.r, 1);
}
#else
vec4 shade(Piece piece) {
	return vec4(hazed(piece.colour.rgb * light_at(piece.at, vec3(0, 1, 0), 0.4), piece.at), 1);
}
#endif
