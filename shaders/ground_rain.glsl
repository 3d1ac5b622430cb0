// Where water stands after rain.

// x: how deep a hollow is, above 0 in round pools of all sizes; y: from its far side (-1) to the near one. "low": how much
// the ground lies lower anyway, in ruts.
vec2 hollows(vec2 at, float low) {
	vec2 place = vec2(0.94 * at.x + 0.34 * at.y, 0.94 * at.y - 0.34 * at.x) * vec2(0.44, 0.58);
	place += 0.17 * (vec2(noise(at * 1.3), noise(at * 1.3 + 50.0)) - 0.5) + 0.05 * (vec2(noise(at * 4.3), noise(at * 4.3 + 50.0)) - 0.5);
	vec2 cell = floor(place);
	float sum = 0.0, near = 0.0;
	for (int y = -1; y <= 1; ++y)
		for (int x = -1; x <= 1; ++x) {
			vec2 id = cell + vec2(x, y), way = place - id - vec2(random_of(id + 3.0), random_of(id + 11.0));
			float chance = random_of(id + 29.0), size = chance > 0.45 ? 0.14 + 0.3 * chance : 0.02;
			float part = exp(-dot(way, way) / (size * size));
			sum += part, near += part * way.y / size;
		}
	return vec2(sum * (1.0 + 0.55 * low) - 0.64, 1.5 * near / max(sum, 0.01));
}

// Light of a puddle: the sky, brightest at its far side and broken by drops, and dark in it what stands behind.
vec3 mirrored(vec2 at, vec3 sky, float near) {
	float ripple = noise(at * vec2(2.2, 9.0) + vec2(0.0, time * 0.5)) - 0.5;
	vec2 bent = at + vec2(0.25 * ripple, 0.0);
	float stands = 0.0;
	for (int i = 1; i <= 3; ++i) {
		vec2 behind = floor_place(bent - vec2(0.0, 0.75 * float(i)));
		stands = max(stands, (1.0 - 0.2 * float(i)) * max(textureLod(floor_light, behind, 0.0).b, textureLod(woods, behind, 0.0).r));
	}
	float streaks = 0.55 + 0.9 * noise(vec2(bent.x * 4.0, at.y * 0.7));
	// By day the sky is brighter than the land, in the evening it no longer is.
	vec3 far_side = mix(vec3(2.3, 2.25, 2.1), vec3(0.62, 0.46, 0.24), smoothstep(0.0, 0.45, night));
	sky *= mix(far_side, mix(vec3(0.20, 0.34, 0.38), vec3(0.22, 0.20, 0.12), night), smoothstep(-0.95, -0.05, near + 0.7 * ripple));
	return sky * mix(vec3(1.0), vec3(0.30, 0.36, 0.30), clamp(1.5 * stands * streaks, 0.0, 0.9));
}
