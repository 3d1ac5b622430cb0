// What one sees through the panes of a glasshouse: rows of plants, the ground between them, and the light that comes in
// from behind. All of it moves against the frame as one walks by. How clear the panes are is told by their opacity
// (models/greenhouse.cpp).
const float CLEAN = 7.0, DIRTY = 8.0, OPEN = 9.0;

float pane_of(Piece piece) {
	float told = floor((1.0 - piece.colour.a) * 255.0 + 0.5);
	return told > 6.5 && told < 9.5 ? told : 0.0;
}

// `at` is in the house's own frame, which is never turned.
vec3 seen_within(vec3 at, vec3 way, float pane) {
	bool wild = pane > 7.5;
	vec3 light = mix(vec3(0.2, 0.3, 0.24), vec3(0.46, 0.6, 0.58), smoothstep(0.8, 3.4, at.y));
	for (int i = 0; i < 4; ++i) {
		float high = (wild ? 1.25 : 1.0) - 0.26 * float(i);
		if (at.y <= high + 0.03) continue;
		vec3 there = at + way * ((at.y - high) / max(-way.y, 0.05));
		if (there.z < -2.5 || abs(there.x) > 3.0) continue;
		float row = abs(fract(there.x * 0.7 + 0.5) - 0.5), grown = noise(there.xz * vec2(4.0, 3.2) + 7.0 * float(i)) + 0.3 * (noise(there.xz * 13.0) - 0.5);
		float full = wild ? 0.72 - 0.14 * float(i) : 0.62 - 0.15 * float(i) + 3.0 * max(row - 0.3, 0.0);
		if (grown < full) continue;
		float leaf = noise(there.xz * 15.0 + 3.0 * float(i));
		vec3 green = wild ? mix(vec3(0.11, 0.15, 0.05), vec3(0.34, 0.36, 0.13), leaf) : mix(vec3(0.07, 0.2, 0.05), vec3(0.34, 0.54, 0.14), leaf);
		if (wild) green = mix(green, luminance(green) * vec3(1.25, 0.95, 0.6), snow);  // no fire keeps the frost out
		if (!wild && noise(there.xz * 11.0 + 31.0) > 0.8) green = noise(there.xz * 1.3) > 0.5 ? vec3(0.8, 0.16, 0.07) : vec3(0.86, 0.6, 0.12);
		return green * (1.1 - 0.2 * float(i)) * mix(0.55, 1.1, smoothstep(full, full + 0.16, grown));  // dark at their edges
	}
	vec3 floor_at = at + way * (max(at.y, 0.0) / max(-way.y, 0.05));
	if (floor_at.z < -2.5) {  // the far wall, and trees behind it
		vec3 wall = at + way * ((at.z + 2.5) / max(-way.z, 0.05));
		float bar = max(smoothstep(0.44, 0.47, abs(fract(wall.x / 0.8) - 0.5)), smoothstep(0.06, 0.03, abs(wall.y - 1.5)));
		return mix(light * mix(0.5, 0.95, smoothstep(0.3, 0.6, noise(wall.xy * 2.2))), vec3(0.2, 0.19, 0.15), 0.7 * bar);
	}
	return mix(vec3(0.15, 0.11, 0.07), vec3(0.27, 0.22, 0.15), noise(floor_at.xz * 6.0));
}

void glaze(Piece piece, float pane, inout Matter made) {
	vec3 way = normalize(piece.at - eye.xyz), p = piece.inner;
	vec3 within = seen_within(p, way, pane);
	made.mirror = 0.0, made.gloss = 0.0;
	if (pane > OPEN - 0.5) {
		made.colour = 0.62 * within;
		return;
	}
	// Clouds lie on the glass, and each pane hangs a little differently.
	vec3 mirrored = reflect(way, piece.normal);
	float cloud = smoothstep(0.36, 0.7, noise(vec2(1.1 * p.x + 0.8 * p.y, 0.9 * p.z - 0.8 * p.y) + 2.5 * mirrored.xz + 30.0 * piece.colour.g));
	vec3 sky = mix(vec3(0.34, 0.5, 0.62), vec3(0.86, 0.93, 0.96), cloud) * smoothstep(-0.5, 0.6, mirrored.y);
	made.colour = mix(within, piece.colour.rgb, 0.16) * 0.9 + (0.06 + 0.24 * cloud) * sky;
	made.gloss = 1.2, made.focus = 120.0, made.mirror = 0.2;
	if (pane > DIRTY - 0.5) {
		float dust = noise(p * 1.7) * 0.6 + noise(p * 7.0) * 0.4;
		made.colour = mix(made.colour, vec3(0.30, 0.32, 0.22), 0.12 + 0.4 * smoothstep(0.48, 0.72, dust));
		made.gloss = 0.5;
	}
}
