// Smoke from a chimney: puffs that rise, grow and fade, and go with the wind. A vertex tells by its sway which puff it
// belongs to, and by its place which corner.
#include "wind.glsl"
#ifdef VERTEX
void place(inout Point point) {
	float age = fract(point.sway + time * 0.11 + random_of(floor(point.root.xz))), blown = max(wind - 1.0, 0.0);
	float turn = 6.283 * point.sway * 3.0 + age;
	vec2 corner = (point.colour.rg * 2.0 - 1.0) * (0.14 + 0.5 * age) * point.grown, round = vec2(cos(turn), sin(turn));
	corner = vec2(corner.x * round.x - corner.y * round.y, corner.x * round.y + corner.y * round.x);
	vec3 at = point.root + point.grown * vec3(0.25 * age * age, 2.3 * age * (1.0 - 0.55 * blown), 0.0);
	at.xz += (0.5 * breeze(point.root, at) + vec2(5.0, 1.4) * blown) * age * (0.5 + 0.5 * age);
	vec3 right = normalize(cross(forward.xyz, vec3(0, 1, 0)));
	point.at = at + right * corner.x + cross(right, forward.xyz) * corner.y;
	point.own = vec4(corner, age, point.sway);
}
#else
vec4 shade(Piece piece) {
	vec2 at = piece.colour.rg * 2.0 - 1.0;
	float age = piece.own.z,
		  body = 1.0 - smoothstep(0.15, 1.0, length(at) + 0.5 * (noise(at * 2.2 + 9.0 * piece.own.w) - 0.5));
	// Lit from above, and from below by nothing.
	vec3 light = ambient.rgb * 0.9 + sun.rgb * (0.3 + 0.15 * at.y);
	return vec4(hazed(vec3(0.56, 0.60, 0.68) * light, piece.at),
		0.7 * body * smoothstep(0.0, 0.12, age) * (1.0 - age) * (1.0 - 0.5 * wet));
}
#endif
