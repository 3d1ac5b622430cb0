// Rings where drops have just fallen, 0 to 1: thin, of all sizes, and soon gone. No rain, no rings.
float splashes(vec2 at) {
	if (wet <= 0.0) return 0.0;
	float rings = 0.0;
	for (int i = 0; i < 2; ++i) {
		vec2 place = at * (i == 0 ? 2.3 : 4.1) + float(i) * vec2(13.7, 5.3), cell = floor(place);
		float beat = time * 1.9 + random_of(cell) * 7.0, age = fract(beat), fall = floor(beat), size = random_of(cell + fall + 57.0);
		vec2 middle = vec2(random_of(cell + fall), random_of(cell + fall + 31.0)) * 0.4 + 0.3;
		float from = length(fract(place) - middle) - (0.06 + 0.22 * size * size) * sqrt(age);
		rings += smoothstep(0.045, 0.0, abs(from)) * (1.0 - age) * (1.0 - age) * step(0.3, size);
	}
	return min(rings, 1.0);
}

// Wherever a drop bursts, on leaves, roofs and hats, there is a white spark for a moment.
float sparks(vec2 at) {
	if (wet <= 0.0) return 0.0;
	vec2 place = at * 3.4, cell = floor(place);
	float beat = time * 2.7 + random_of(cell) * 9.0, fall = floor(beat), age = fract(beat);
	vec2 off = fract(place) - 0.25 - 0.5 * vec2(random_of(cell + fall), random_of(cell + fall + 31.0));
	float far = length(off), size = 0.07 + 0.13 * age;
	return step(0.62, random_of(cell + fall + 57.0)) * smoothstep(size, 0.4 * size, far) * (1.0 - age) * (1.0 - age);
}

// Sand drinks the rain: it lies there dark and smooth, and wherever it is full a film of water has the sky in it.
vec3 soaked_sand(vec3 light, vec2 at, float strength) {
	if (strength <= 0.0) return light;
	vec2 bent = at + 0.9 * vec2(noise(at * 0.6), noise(at * 0.6 + 50.0));
	float full = smoothstep(0.54, 0.68, noise(bent * vec2(0.22, 0.6) + 13.0) * 0.7 + noise(bent * vec2(0.8, 2.1)) * 0.3);
	vec3 sky = luminance(haze_color.rgb) * mix(vec3(0.76, 0.88, 1.0), vec3(0.05, 0.08, 0.14), night);
	float ripple = 0.7 + 0.6 * noise(at * vec2(1.7, 9.0) + vec2(0.0, time * 0.4));
	light *= mix(vec3(1), vec3(0.50, 0.45, 0.42) * mix(1.0, 0.7, full), strength);
	return mix(light, sky * (0.32 + 0.55 * luminance(ambient.rgb)) * ripple, (0.04 + 0.42 * full) * strength);
}
