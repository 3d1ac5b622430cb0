// An open fire: tongues that lick upward, the warm air around them, and sparks. By its blue a vertex tells what it belongs
// to (0 a spark, 0.5 the air, 1 the flames), by red and green which corner it is, by its sway which spark. The thing's
// first number is its size.
#include "wind.glsl"
#ifdef VERTEX
void place(inout Point point) {
	float size = point.own.x, own = point.sway * 16.0 + random_of(floor(point.root.xz * 3.0));
	vec2 corner = point.colour.rg * 2.0 - 1.0;
	vec3 right = normalize(cross(forward.xyz, vec3(0, 1, 0))), up = normalize(cross(right, forward.xyz) + vec3(0, 0.5, 0));
	vec3 at = point.root;
	if (point.colour.b > 0.9) at += size * (right * 0.46 * corner.x + up * (0.52 + 0.56 * corner.y));
	else if (point.colour.b > 0.1) at += size * (right * 1.5 * corner.x + up * (0.5 + 1.5 * corner.y)) - 0.3 * forward.xyz / max(length(forward.xyz), 0.001);
	else {
		float age = fract(own * 0.618 + time * (0.36 + 0.2 * random_of(vec2(own, 3.0))));
		float turn = 6.283 * fract(own * 0.37) + 2.2 * age, out_by = 0.1 + 0.34 * age;
		at += size * vec3(out_by * cos(turn), 0.25 + 1.9 * age, out_by * sin(turn));
		at.xz += 0.25 * breeze(point.root, at) * age * age;
		at += (right * corner.x + up * corner.y) * 0.021 * (1.0 - 0.6 * age);
		point.own.w = age;
	}
	point.own.yz = corner;
	point.own.x = own;
	point.at = at;
}
#else
vec4 shade(Piece piece) {
	vec2 at = piece.own.yz;
	float own = piece.own.x, dark = smoothstep(0.0, 0.5, night);
	if (piece.colour.b < 0.1) {
		float fade = (1.0 - piece.own.w) * smoothstep(0.0, 0.08, piece.own.w) * smoothstep(1.0, 0.6, length(at));
		return vec4(vec3(3.4, 1.25, 0.25), fade);
	}
	if (piece.colour.b < 0.9) {
		float near = max(1.0 - length(at), 0.0), beat = 0.85 + 0.15 * sin(time * 9.0 + sin(time * 5.3) * 2.0);
		return vec4(vec3(1.5, 0.56, 0.14), 0.26 * near * near * beat * (0.15 + 0.85 * dark));
	}
	// Broad below, and torn into tongues that taper and bend; their edges melt into the air.
	float up = 0.5 * at.y + 0.5;
	float slow = noise(vec2(at.x * 1.3 + own * 7.0, up * 1.5 - time * 1.4)), quick = noise(vec2(at.x * 3.1 - own * 5.0, up * 2.6 - time * 2.7));
	float side = at.x + up * (1.25 * (slow - 0.5) + 0.5 * (quick - 0.5));
	float tongues = noise(vec2(side * 4.6 + own * 3.0, up * 1.5 - time * 1.9)) * 0.7 + noise(vec2(side * 9.5 - own, up * 3.4 - time * 3.3)) * 0.3;
	float wide = 0.74 * smoothstep(-0.06, 0.2, up) * pow(max(1.0 - up, 0.0), 0.62);
	float heat = (wide - abs(side)) / 0.5 - 2.3 * up * (0.78 - tongues) + 0.12;  // 0 at the edge
	float core = smoothstep(0.66, 1.35, heat + 0.6 * (0.3 - up));
	vec3 colour = mix(vec3(0.95, 0.09, 0.01), vec3(1.55, 0.40, 0.035), smoothstep(0.05, 0.42, heat));
	colour = mix(mix(colour, vec3(1.9, 0.86, 0.13), smoothstep(0.4, 0.85, heat)), vec3(2.4, 1.6, 0.55), core);
	// Below them embers glow and fade.
	float bed = smoothstep(0.15, 0.04, up) * smoothstep(0.72, 0.45, abs(at.x)) * smoothstep(0.0, 0.03, up), coals = noise(vec2(at.x * 13.0 + own, up * 21.0));
	float ember = bed * smoothstep(0.3, 0.6, coals) * (0.7 + 0.3 * sin(time * 2.1 + 20.0 * coals));
	colour = mix(colour, vec3(2.1, 0.42, 0.05), ember * (1.0 - 0.6 * core));
	return vec4(colour, max(smoothstep(0.0, 0.34, heat) * 0.95, 0.9 * ember));
}
#endif
