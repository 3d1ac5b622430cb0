// Snow as it lies on the land, and the shapes that the wind gives to it and to sand.

const vec2 DUNE_LIGHT = vec2(-0.616, 0.788);  // toward the sun: what looks away from it lies in shade

// How high the wind has heaped it up: long drifts across the wind, which comes from the left, with finer ones on them.
float drifts(vec2 at) {
	vec2 way = vec2(0.94 * at.x + 0.34 * at.y, 0.94 * at.y - 0.34 * at.x);
	way += 0.9 * vec2(noise(at * 0.4), noise(at * 0.4 + 9.0));
	return noise(way * vec2(0.36, 0.19) + 2.0) + 0.42 * noise(way * vec2(0.95, 0.42) + 31.0);
}

// Small waves in the open, steep on the side away from the wind.
float ripples(vec2 at) {
	float along = at.x * 3.1 + at.y * 1.3 + 3.2 * noise(at * 0.7 + 3.0) + 0.8 * noise(at * 2.6), part = fract(along);
	return smoothstep(0.0, 0.75, part) * smoothstep(1.0, 0.75, part);
}

// One who crosses the snow leaves a row of prints that wanders, and ends where the wind has filled them. "apart": from row
// to row in tiles, "pace": steps a tile, "wide": from left foot to right, "size": of a print along and across.
float row_of_prints(vec2 way, float apart, float pace, float wide, vec2 size) {
	float row = floor(way.y / apart), bend = 2.2 * sin(way.x * 0.23 + row * 4.1) + 0.7 * sin(way.x * 0.71 + row);
	float off = way.y - (row + 0.5) * apart - 0.42 * apart / 2.9 * bend;
	if (abs(off) > wide + size.y) return 0.0;
	float step_on = way.x * pace, side = mod(floor(step_on), 2.0) - 0.5;
	vec2 from = vec2((fract(step_on) - 0.5) / pace, off - wide * side) / size;
	return smoothstep(1.0, 0.55, length(from)) * smoothstep(0.36, 0.44, noise(way * 0.14 + vec2(5.0, row)));
}

// Hares and birds, and people who go where they like.
float tracks(vec2 at) {
	float small = row_of_prints(vec2(0.83 * at.x + 0.56 * at.y, 0.83 * at.y - 0.56 * at.x), 7.0, 2.2, 0.2, vec2(0.13, 0.08));
	float boots = row_of_prints(vec2(0.42 * at.x - 0.91 * at.y, 0.42 * at.y + 0.91 * at.x) + 40.0, 11.0, 1.9, 0.26, vec2(0.2, 0.12));
	return max(0.8 * small, boots);
}

// Its colour, and how it leans. Sides that the sun doesn't reach are blue; feet have pressed hollows.
vec3 snow_lying(vec2 at, float worn, float print, float grain, out vec2 lean) {
	float high = drifts(at), lit = (high - drifts(at + 0.3 * DUNE_LIGHT)) / 0.3, wave = ripples(at), calm = 1.0 - 0.8 * worn;
	float open = smoothstep(0.5, 0.72, noise(at * 0.24 + 50.0) * 0.7 + 0.3 * high) * calm;  // there the wind draws its waves
	lit *= calm;
	lean = lit * DUNE_LIGHT;
	float prints = max(tracks(at) * calm, 1.6 * print);
	vec3 white = vec3(0.74, 0.80, 0.90) * (0.95 + 0.05 * grain);
	white *= mix(vec3(1.04), vec3(0.55, 0.70, 0.95), smoothstep(0.1, -0.4, lit));
	white *= mix(vec3(0.76, 0.86, 0.99), vec3(1.05), smoothstep(0.35, 0.85, high));
	white *= mix(vec3(1), vec3(0.82, 0.90, 1.0), open * (1.0 - wave));
	white *= mix(vec3(1), vec3(0.82, 0.89, 0.98), smoothstep(0.1, 0.7, worn));  // trodden hard
	// Around trunks and stones it has melted into a hollow.
	float foot = textureLod(floor_light, floor_place(at), 0.0).b;
	white *= mix(vec3(1), vec3(0.68, 0.79, 0.96), smoothstep(0.3, 0.7, foot + 0.2 * (grain - 0.5)));
	return white * (1.0 - prints * vec3(0.50, 0.38, 0.20));
}
