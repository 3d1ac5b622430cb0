// Bare earth where people work or have worked.

// The two lines that wheels have pressed into a way: its wear tells how far from the middle one is. 0 to 1.
float ruts(vec2 at, float worn) {
	float line = worn - 0.5 - 0.22 * (noise(at * 0.9 + 30.0) - 0.5);
	return smoothstep(0.3, 0.06, abs(line)) * smoothstep(0.25, 0.5, noise(at * 0.37 + 12.0) + 0.15);
}

// Chips of stone in the ground, each a little dome. "many": how much of the ground they cover.
Surface gravel(Surface ground, vec4 chip, vec3 colour, float many) {
	float there = step(1.0 - many, chip.y), size = 0.2 + 0.22 * fract(chip.y * 37.0), far = length(chip.zw);
	float stone = there * smoothstep(size + 0.05, size - 0.05, far) * smoothstep(0.02, 0.1, chip.x);
	ground.colour *= 1.0 - 0.4 * there * smoothstep(size + 0.16, size, length(chip.zw - vec2(0.06, 0.08)));
	vec3 tone = luminance(colour) * mix(vec3(1.5, 1.42, 1.3), vec3(2.5, 2.35, 2.1), fract(chip.y * 13.0));
	return Surface(mix(ground.colour, tone, stone), mix(ground.slope, 1.6 * chip.zw, stone), 0.12 * stone, 0.0);
}

// Driven and trodden hard and pale; beside the way cracked where it has dried out, dark where water stands after rain.
// "open": how far off the turf is, 0 to 1.
Surface worked_earth(vec2 at, vec3 colour, float worn, float open) {
	vec2 bent = at + 0.9 * vec2(noise(at * 0.6), noise(at * 0.6 + 40.0));
	float broad = noise(bent * 0.36 + 3.0) * 0.65 + noise(bent * 1.1) * 0.35,
		  fine = noise(at * 7.0) * 0.55 + noise(at * 19.0) * 0.45;
	float foot = floor_here.b, way = smoothstep(0.1, 0.5, worn), rut = ruts(at, worn) * way;
	float damp = smoothstep(0.5, 0.32, broad) * (1.0 - 0.7 * way),
		  dry = smoothstep(0.47, 0.6, broad) * (1.0 - way) * (1.0 - wet);
	vec3 dust = mix(colour, luminance(colour) * vec3(1.25, 1.0, 0.72), 0.45);
	vec3 tone =
		dust * mix(mix(vec3(1.0), vec3(1.24, 1.22, 1.2), dry), vec3(0.56, 0.54, 0.55), damp) * (0.72 + 0.5 * fine);
	tone = mix(tone, dust * vec3(1.42, 1.42, 1.4) * (0.86 + 0.24 * fine), 0.8 * way);
	tone *= 1.0 - 0.13 * rut;
	vec2 cracked = at * 2.3 + 0.35 * noise(at * 3.0);
	Search plate = search(), small = search(), large = search();
	for (int i = 0; i < LOOP(9); ++i) {
		if (dry > 0.0) look(plate, i, cracked, 0.95);
		look(small, i, at * 8.5, 0.95);
		look(large, i, at * 4.3 + 7.0, 0.95);
	}
	tone *= 1.0 - 0.42 * dry * dry * smoothstep(0.075, 0.02, stone_of(plate).x);
	vec2 lean = vec2(noise(at * 9.0 + 3.0) - 0.5, noise(at * 9.0 + 9.0) - 0.5) * 0.4 * (1.0 - 0.6 * way);
	Surface ground = Surface(tone, lean, 0.15 * damp + 0.2 * rut, 0.0);
	float beside = smoothstep(0.0, 0.12, worn) * smoothstep(0.4, 0.2, worn),
		  heaps = smoothstep(0.5, 0.72, noise(at * 0.7 + 60.0) * 0.7 + noise(at * 2.1) * 0.3);
	float many = clamp(0.95 * smoothstep(0.05, 0.5, foot) + 0.5 * beside + 0.6 * heaps * (1.0 - way) + 0.06, 0.0, 0.9);
	ground = gravel(gravel(ground, stone_of(small), colour, many), stone_of(large), colour, 0.45 * many);
	// Where nobody treads, moss has begun to grow, most of all near the turf.
	float cushions =
		smoothstep(0.35, 0.85, 0.7 * noise(bent * 0.8 + 80.0) + 0.3 * fine + 0.5 * (1.0 - open) + 0.25 * damp - 0.35) *
		(1.0 - way);
	ground.colour = mix(ground.colour, green_here * (0.42 + 0.35 * fine), 0.62 * cushions * (1.0 - snow));
	return ground;
}

// What falls from a roof would wash the earth away: there people have laid a bed of pebbles along the wall, and moss and
// weeds have found their way between them.
float below_eaves(vec2 at) {
	vec2 uneven = 0.16 * (vec2(noise(at * 1.9 + 3.0), noise(at * 1.9 + 53.0)) - 0.5);
	return smoothstep(0.06, 0.3, textureLod(floor_light, floor_place(at + uneven), 0.0).a);
}

Surface gutter(vec2 at, Surface ground, float much, vec4 small, vec4 large) {
	const vec3 GREY = vec3(0.165, 0.155, 0.14);
	float fine = noise(at * 11.0);
	Surface bed = Surface(vec3(0.115, 0.097, 0.07) * (0.7 + 0.6 * fine), vec2(0), 0.0, 0.6);
	bed = gravel(gravel(bed, small, GREY, 0.97), large, GREY, 0.8);
	float cushions = smoothstep(0.52, 0.7, noise(at * 1.3 + 61.0) * 0.65 + noise(at * 5.1 + 8.0) * 0.35) * (1.0 - snow);
	bed.colour = mix(bed.colour, green_here * (0.45 + 0.4 * fine), 0.8 * cushions);
	// What the wind has carried there.
	bed.colour = mix(bed.colour, vec3(0.44, 0.50, 0.58) * (0.8 + 0.4 * fine), 0.62 * snow);
	return Surface(mix(ground.colour, bed.colour, much), mix(ground.slope, bed.slope, much),
		mix(ground.gloss, bed.gloss, much), mix(ground.low, bed.low, much));
}
