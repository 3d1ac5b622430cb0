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
	float up = 0.5 * at.y + 0.5;
	float slow = noise(vec2(at.x * 1.5 + own * 7.0, up * 1.7 - time * 1.5)), quick = noise(vec2(at.x * 3.4 - own * 5.0, up * 3.6 - time * 3.1));
	float side = at.x + up * (1.3 * (slow - 0.5) + 0.8 * (quick - 0.5));
	float wide = 0.78 * smoothstep(-0.08, 0.16, up) * pow(max(1.0 - up * (0.86 + 0.5 * slow), 0.0), 0.75);
	float heat = (wide - abs(side) - 0.55 * up * quick) / 0.62;  // 0 at the edge
	vec3 colour = mix(vec3(1.5, 0.17, 0.015), vec3(1.7, 0.50, 0.045), smoothstep(0.08, 0.3, heat));
	colour = mix(colour, vec3(2.0, 1.2, 0.3), smoothstep(0.42, 0.78, heat + 0.15 * (0.4 - up)));
	return vec4(colour, smoothstep(0.0, 0.07, heat) * 0.96);
}
#endif
