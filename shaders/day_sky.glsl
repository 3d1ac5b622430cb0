// The painted sky of a fair day, on a wall far behind everything: heaped clouds with flat feet, smaller toward the horizon.
uniform vec4 low, middle, high;  // its colours from the horizon upward
uniform vec4 glow;               // around the sun
uniform vec4 cloud;
uniform float drifted;           // how far they have come, in radians

#ifdef VERTEX
void place(inout Point point) {}
#else
// One heap of round puffs on a flat foot, `wide` to either side. x: how much of it is here, y: how lit.
vec2 heap(vec2 at, float wide, float chance) {
	float there = 0.0, lit = 0.0, all = 0.0001;
	for (int i = 0; i < 9; ++i) {
		float own = random_of(vec2(float(i) * 3.7, chance * 91.0)), along = (float(i) - 4.0) / 4.0;
		float round = wide * (0.19 + 0.13 * own) * (1.25 - 0.75 * abs(along));
		vec2 middle_of = vec2(along * 0.8 * wide, round * (0.35 + 1.1 * fract(own * 7.0) * (1.0 - abs(along))));
		vec2 way = (at - middle_of) / round;
		float in_it = 1.0 - length(way);
		there = max(there, in_it * round / wide);
		float weight = max(in_it + 0.1, 0.0);
		weight *= weight;
		lit += weight * dot(way, vec2(-0.45, 0.8)), all += weight;
	}
	there = smoothstep(0.0, 0.035, there) * smoothstep(-0.03, 0.05, at.y / wide);
	return vec2(there, clamp(0.4 + 0.6 * lit / all + 0.75 * at.y / wide, 0.0, 1.0));
}

vec4 shade(Piece piece) {
	vec3 way = normalize(piece.at - eye.xyz);
	float up = max(way.y, 0.0);
	vec3 colour = mix(low.rgb, middle.rgb, smoothstep(0.0, 0.13, up));
	colour = mix(colour, high.rgb, smoothstep(0.08, 0.42, up));
	colour += glow.rgb * exp(-up * 9.0);

	vec2 at = vec2(atan(way.x, -way.z) + drifted, up / max(length(way.xz), 0.01));
	at += 0.006 * (vec2(noise(at * 55.0), noise(at * 55.0 + 9.0)) - 0.5) + 0.003 * (vec2(noise(at * 160.0), noise(at * 160.0 + 9.0)) - 0.5);
	for (int layer = 0; layer < 4; ++layer) {
		float nearer = float(layer), apart = 0.13 + 0.09 * nearer, drift = time * 0.0006 * (1.0 + nearer);
		float along = (at.x + drift) / apart + 7.3 * nearer;
		for (int i = -1; i <= 1; ++i) {
			float cell = floor(along) + float(i), chance = random_of(vec2(cell, nearer * 13.0 + 2.0));
			if (chance > 0.62) continue;
			float wide = apart * (0.3 + 0.45 * chance);
			vec2 foot = vec2((cell + 0.5 + 0.5 * (chance - 0.3)) * apart - 7.3 * nearer * apart - drift,
				0.045 + 0.05 * nearer + 0.012 * nearer * nearer + 0.05 * (chance - 0.3));
			vec2 seen = heap(at - foot, wide, chance);
			vec3 white = mix(mix(middle.rgb, cloud.rgb, 0.55), cloud.rgb * 1.25, seen.y);
			colour = mix(colour, mix(low.rgb, white, 0.55 + 0.15 * nearer), seen.x);
		}
	}
	return vec4(colour, 1);
}
#endif
