// Rings where drops have just fallen, 0 to 1. No rain, no rings.
float splashes(vec2 at) {
	if (wet <= 0.0) return 0.0;
	float rings = 0.0;
	for (int i = 0; i < 2; ++i) {
		vec2 place = at * 1.9 + float(i) * vec2(13.7, 5.3), cell = floor(place);
		float beat = time * 1.6 + random_of(cell) * 7.0, age = fract(beat), fall = floor(beat);
		vec2 middle = vec2(random_of(cell + fall), random_of(cell + fall + 31.0)) * 0.5 + 0.25;
		float from = length(fract(place) - middle) - 0.24 * age;
		rings += smoothstep(0.05, 0.0, abs(from)) * (1.0 - age);
	}
	return min(rings, 1.0);
}
