// Rings where drops have just fallen, 0 to 1: thin, of all sizes, and soon gone. No rain, no rings.
float splashes(vec2 at) {
	if (wet <= 0.0) return 0.0;
	float rings = 0.0;
	for (int i = 0; i < 2; ++i) {
		vec2 place = at * (i == 0 ? 2.3 : 4.1) + float(i) * vec2(13.7, 5.3), cell = floor(place);
		float beat = time * 1.9 + random_of(cell) * 7.0, age = fract(beat), fall = floor(beat),
			  size = random_of(cell + fall + 57.0);
		vec2 middle = vec2(random_of(cell + fall), random_of(cell + fall + 31.0)) * 0.4 + 0.3;
		vec2 off = fract(place) - middle;
		float far = length(off), from = far - (0.06 + 0.22 * size * size) * sqrt(age);
		// Its far side has the sky in it; all around it would be a bubble.
		float side = 0.15 + 0.85 * smoothstep(0.7, -0.8, off.y / max(far, 0.001));
		rings += smoothstep(0.05, 0.0, abs(from)) * side * (1.0 - age) * (1.0 - age) * step(0.4, size);
	}
	return min(rings, 1.0);
}

// Wherever a drop bursts, on stones, leaves, roofs and hats, it flashes and runs apart; of the largest a tiny crown of water
// flies up for a moment.
float sparks(vec2 at) {
	if (wet <= 0.0) return 0.0;
	vec2 place = at * 3.1, cell = floor(place);
	float beat = time * 2.7 + random_of(cell) * 9.0, fall = floor(beat), age = fract(beat);
	float chance = random_of(cell + fall + 57.0), size = 0.35 + 0.65 * fract(chance * 37.0);
	if (chance < 0.76) return 0.0;
	vec2 off = (fract(place) - vec2(0.3, 0.45) -
				   vec2(0.4, 0.3) * vec2(random_of(cell + fall), random_of(cell + fall + 31.0))) /
			   size;
	float far = length(off * vec2(1.0, 1.5)), flash = smoothstep(0.11, 0.0, far) * smoothstep(0.4, 0.0, age);
	float ring = 0.4 * smoothstep(0.06, 0.0, abs(far - 0.05 - 0.22 * age)) * smoothstep(0.15, -0.15, off.y);
	float high = -off.y / (0.12 + 0.2 * sqrt(age)), wide = abs(off.x) - (0.015 + 0.09 * high * (0.4 + age));
	float crown =
		smoothstep(0.06, 0.0, abs(wide)) * smoothstep(-0.15, 0.1, high) * smoothstep(1.0, 0.4, high) * step(0.7, size);
	return max(flash, max(ring, 0.5 * crown)) * (1.0 - age) * (0.4 + 0.6 * size);
}
