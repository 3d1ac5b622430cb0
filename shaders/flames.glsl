// An open fire: tongues that lick upward, the warm air around them, and sparks. By its blue a vertex tells what it belongs
// to (0 a spark, 0.5 the air, 1 the flames), by red and green which corner it is, by its sway which spark. The thing's
// first number is its size.
#include "wind.glsl"
#ifdef VERTEX
void place(inout Point point) {
	float size = point.own.x, own = point.sway * 16.0 + random_of(floor(point.root.xz * 3.0));
	vec2 corner = point.colour.rg * 2.0 - 1.0;
	vec3 right = normalize(cross(forward.xyz, vec3(0, 1, 0))),
		 up = normalize(cross(right, forward.xyz) + vec3(0, 0.5, 0));
	vec3 at = point.root;
	if (point.colour.b > 0.9) at += size * (right * 0.46 * corner.x + up * (0.52 + 0.56 * corner.y));
	else if (point.colour.b > 0.1)
		at += size * (right * 1.5 * corner.x + up * (0.5 + 1.5 * corner.y)) -
			  0.3 * forward.xyz / max(length(forward.xyz), 0.001);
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
	// Tongues that grow out of one bed: each tapers, bends and licks in its own time, and the air tears their tips off.
	float up = 0.5 * at.y + 0.5;
	float ragged = noise(vec2(at.x * 5.5 + own * 3.0, up * 4.5 - time * 3.1)) - 0.5;
	float heat = -1.0;
	for (int i = 0; i < 6; ++i) {
		float foot = 0.19 * (float(i) - 2.5), beat = own * 17.0 + float(i) * 2.3;
		float tall = (0.98 - 1.25 * abs(foot)) * (0.62 + 0.62 * noise(vec2(beat, 1.5 * time))), on = up / tall;
		float middle = foot * (1.0 - 0.45 * on) + 0.15 * on * on * sin(beat * 1.7 + 2.9 * time - 3.6 * on) +
					   0.2 * ragged * min(on, 1.0);
		float wide =
			(0.25 - 0.12 * abs(foot)) * smoothstep(-0.35, 0.12, on) * pow(max(1.0 - on, 0.0), 0.72) * (1.0 + 0.7 * on);
		heat = max(heat, (wide - abs(at.x - middle)) / 0.2);
	}
	heat -= 0.9 * smoothstep(0.1, 0.32, -ragged) * smoothstep(0.4, 0.75, up);
	float core = smoothstep(0.75, 1.3, heat + 0.9 * (0.3 - up) - 0.7 * abs(at.x));
	vec3 colour = mix(vec3(1.0, 0.10, 0.01), vec3(1.7, 0.40, 0.025), smoothstep(0.05, 0.42, heat));
	colour = mix(
		mix(colour, vec3(2.1, 0.95, 0.14), smoothstep(0.5, 1.1, heat + 0.5 * (0.3 - up))), vec3(3.2, 2.5, 1.25), core);
	// Below them embers glow and fade.
	float bed = smoothstep(0.15, 0.04, up) * smoothstep(0.72, 0.45, abs(at.x)) * smoothstep(0.0, 0.03, up),
		  coals = noise(vec2(at.x * 13.0 + own, up * 21.0));
	float ember = bed * smoothstep(0.3, 0.6, coals) * (0.7 + 0.3 * sin(time * 2.1 + 20.0 * coals));
	colour = mix(colour, vec3(2.1, 0.42, 0.05), ember * (1.0 - 0.6 * core));
	return vec4(colour, max(smoothstep(0.0, 0.2, heat) * 0.95, 0.9 * ember));
}
#endif
