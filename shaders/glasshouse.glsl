// What one sees through the panes of a glasshouse: rows of plants, the ground between them, and the light that comes in
// from behind. All of it moves against the frame as one walks by.

// How clear the pane is: CLEAN, DIRTY or GONE. 0: it is none.
int pane_of(Piece piece) {
	int told = int(below_whole(piece.colour.a) + 0.5);
	return told >= CLEAN && told <= GONE ? told : 0;
}

// The far wall, and the trees or the sky behind it.
vec3 far_wall(vec3 at, vec3 way, vec3 light) {
	vec3 wall = at + way * ((at.z + 2.5) / max(-way.z, 0.05));
	float bar = max(smoothstep(0.44, 0.47, abs(fract(wall.x / 0.8) - 0.5)), smoothstep(0.06, 0.03, abs(wall.y - 1.5)));
	return mix(light * mix(0.5, 0.95, smoothstep(0.3, 0.6, noise(wall.xy * 2.2))), vec3(0.2, 0.19, 0.15), 0.7 * bar);
}

// What the last gardener has left: pots on benches and on a shelf, with what has dried up in them. `at` is in the house's
// own frame, which is never turned.
vec3 abandoned(vec3 at, vec3 way) {
	vec3 light = mix(vec3(0.78, 0.86, 0.74), vec3(0.82, 0.95, 1.1), snow);
	for (int i = 0; i < 12;
		 ++i) {  // from above: of the shelf, then of the benches, leaves, pots from rim to foot, the boards
		bool shelf = i < 6;
		int part = shelf ? i : i - 6;
		float high = (shelf ? 1.72 : 0.9) + (part < 2 ? 0.34 - 0.09 * float(part) : 0.05 * float(5 - part));
		if (at.y <= high) continue;
		vec3 there = at + way * ((at.y - high) / max(-way.y, 0.05));
		float back = 2.15 - there.z, on = shelf ? back : mod(back, 1.55), broad = shelf ? 0.36 : 0.74;
		if (on > broad || there.z < -2.4 || abs(there.x) > 3.0) continue;
		float row = floor(back / 1.55) + (shelf ? 10.0 : 0.0), own = random_of(vec2(floor(there.x * 2.3), row));
		vec2 off = vec2((fract(there.x * 2.3) - 0.5) / 2.3 + 0.06 * (own - 0.5),
			on - 0.5 * broad + 0.16 * (fract(own * 17.0) - 0.5));
		float size = 0.1 + 0.035 * fract(own * 31.0), far = length(off) / size;
		if (part < 2) {
			float leaf = far * (0.5 + 0.6 * noise(vec2(atan(off.y, off.x) * 3.1, 9.0 * own + float(part))));
			if (own < 0.3 || own > 0.78 || leaf > 1.0 - 0.2 * float(1 - part)) continue;
			vec3 dry =
				mix(vec3(0.34, 0.2, 0.09), vec3(0.2, 0.31, 0.11), step(0.5, fract(own * 7.0)) * (1.0 - 0.6 * snow));
			return dry * light * mix(1.3, 0.55, leaf);
		}
		if (part < 5) {
			if (own > 0.78 || far > 1.1 - 0.09 * float(part)) continue;
			if (part == 2 && far < 0.66) return vec3(0.16, 0.11, 0.07) * light;  // earth
			return vec3(0.5, 0.27, 0.17) * (1.0 - 0.12 * float(part - 2)) * (0.8 - 0.25 * off.x / size) * light;
		}
		float plank = fract(on * 5.5);
		vec3 wood = vec3(0.40, 0.35, 0.27) * (0.75 + 0.4 * noise(vec2(there.x * 2.0, floor(on * 5.5) + 7.0 * row)));
		return wood * light * (plank < 0.12 ? 0.5 : 1.0);
	}
	vec3 floor_at = at + way * (max(at.y, 0.0) / max(-way.y, 0.05));
	if (floor_at.z < -2.5) return far_wall(at, way, 0.7 * light);
	vec3 ground = mix(vec3(0.13, 0.105, 0.075), vec3(0.22, 0.2, 0.13), noise(floor_at.xz * 3.0));
	return mix(ground, vec3(0.42, 0.49, 0.6),
		0.8 * snow * smoothstep(0.52, 0.62, noise(floor_at.xz * 0.9 + 4.0)));  // through holes in the roof
}

// A pot and what grows in it, from its foot on: tomatoes at a cane, a cushion of herbs in bloom, or long leaves in a fan.
// The last number tells how much of it covers this place.
vec4 potted(vec2 at, float own, float soft) {
	float rim = step(0.15, at.y);
	vec3 colour = vec3(0.5, 0.24, 0.13) * (0.95 - 2.6 * at.x) * (1.0 - 0.25 * rim);
	float pot = smoothstep(soft, -soft, max(abs(at.x) - 0.08 - 0.16 * at.y - 0.015 * rim, abs(at.y - 0.1) - 0.1));
	float tall = own < 0.42 ? 0.5 : own < 0.74 ? 0.17 : 0.42;
	vec2 off = at - vec2(0.0, 0.17 + (own < 0.74 ? tall : 0.0)), part = off / vec2(own < 0.42 ? 0.19 : 0.22, tall);
	float turn = atan(off.x, off.y), far = length(part), leaf = 0.0, lit = 0.0;
	if (own < 0.74) {
		leaf = smoothstep(
			soft * 5.0, -soft * 5.0, far - 0.9 - 0.1 * sin(turn * 9.0 + 40.0 * own) - 0.06 * sin(turn * 17.0));
		vec2 scale = abs(fract(off * vec2(10.0, 9.0) + vec2(0.5 * mod(floor(off.y * 9.0), 2.0), 0.0)) - 0.5);
		lit = 0.75 + 0.3 * part.y - 0.25 * part.x - 0.7 * dot(scale, scale);
	} else {
		float blade = abs(fract(turn * 2.4 + 0.5 + own * 9.0) - 0.5) * 2.0;
		leaf = step(0.0, off.y) * smoothstep(soft * 5.0, -soft * 5.0, length(off) / 0.6 - 1.0 + 0.75 * blade * blade);
		lit = 1.15 - 0.7 * blade - 0.3 * part.x;
	}
	vec3 green = mix(vec3(0.05, 0.14, 0.04), vec3(0.3, 0.48, 0.13), clamp(lit, 0.0, 1.2));
	if (own < 0.74) {  // fruit, or flowers
		vec2 spot = off * (own < 0.42 ? vec2(8.0, 7.0) : vec2(13.0, 13.0)), cell = floor(spot);
		float which = random_of(cell + 60.0 * own);
		float round =
			length(fract(spot) - 0.5 - 0.2 * (vec2(which, fract(which * 7.0)) - 0.5)) - (own < 0.42 ? 0.34 : 0.28);
		vec3 picked = own < 0.42 ? vec3(0.72, 0.1, 0.04) : own < 0.58 ? vec3(0.85, 0.75, 0.85) : vec3(0.9, 0.62, 0.12);
		green = mix(
			green, picked * (0.8 - 0.5 * (fract(spot.x) - 0.5)), step(0.62, which) * smoothstep(0.08, -0.08, round));
	}
	return vec4(mix(colour, green, leaf * (1.0 - pot * step(at.y, 0.12))), max(pot, leaf));
}

// Whoever stands before it looks in between benches with pots, up to the panes on the far side. What is farther away is
// paler and softer, as the air in there is damp.
vec3 between_rows(vec3 at, vec3 way, vec3 light) {
	bool side = abs(at.x) > 2.95;
	float ahead = max(side ? abs(way.x) : abs(way.z), 0.2);
	vec3 air = light * mix(vec3(0.42, 0.5, 0.42), vec3(1.3, 1.3, 1.15), smoothstep(0.9, 2.9, at.y)), seen = air;
	for (int i = 0; i < 4; ++i) {
		float row = 3.0 - float(i), soft = 0.006 + 0.006 * row;
		vec3 there = at + way * (0.3 + 0.95 * row) / ahead;
		if (abs(there.x) > 3.05 || there.z < -2.5 || there.z > 2.2) continue;
		vec2 on = vec2((side ? there.z : there.x) + 0.31 * row, there.y - 0.84);
		float own = random_of(vec2(floor(on.x / 0.47), 5.0 * row + 3.0));
		vec4 plant = potted(vec2((fract(on.x / 0.47) - 0.5) * 0.47, on.y), own, soft);
		vec3 near = plant.rgb;
		float covers = plant.a * step(0.0, on.y);
		if (on.y < 0.0)
			near = on.y > -0.07 ? vec3(0.42, 0.3, 0.18) : vec3(0.07, 0.08, 0.055), covers = on.y > -0.07 ? 1.0 : 0.75;
		seen = mix(seen, mix(near * (1.15 - 0.1 * row), air, 0.2 * row), covers);
	}
	return seen;
}

vec3 seen_within(vec3 at, vec3 way, int pane) {
	if (pane != CLEAN) return abandoned(at, way);
	vec3 light = mix(vec3(0.2, 0.3, 0.24), vec3(0.46, 0.6, 0.58), smoothstep(0.8, 3.4, at.y));
	if (way.y > -0.3) return between_rows(at, way, light);
	for (int i = 0; i < 4; ++i) {
		float high = 1.0 - 0.26 * float(i);
		if (at.y <= high + 0.03) continue;
		vec3 there = at + way * ((at.y - high) / max(-way.y, 0.05));
		if (there.z < -2.5 || abs(there.x) > 3.0) continue;
		float row = abs(fract(there.x * 0.7 + 0.5) - 0.5),
			  grown = noise(there.xz * vec2(4.0, 3.2) + 7.0 * float(i)) + 0.3 * (noise(there.xz * 13.0) - 0.5);
		float full = 0.62 - 0.15 * float(i) + 3.0 * max(row - 0.3, 0.0);
		if (grown < full) continue;
		vec3 green = mix(vec3(0.07, 0.2, 0.05), vec3(0.34, 0.54, 0.14), noise(there.xz * 15.0 + 3.0 * float(i)));
		if (noise(there.xz * 11.0 + 31.0) > 0.8)
			green = noise(there.xz * 1.3) > 0.5 ? vec3(0.8, 0.16, 0.07) : vec3(0.86, 0.6, 0.12);
		// Dark at their edges.
		return green * (1.1 - 0.2 * float(i)) * mix(0.55, 1.1, smoothstep(full, full + 0.16, grown));
	}
	vec3 floor_at = at + way * (max(at.y, 0.0) / max(-way.y, 0.05));
	if (floor_at.z < -2.5) return far_wall(at, way, light);
	return mix(vec3(0.15, 0.11, 0.07), vec3(0.27, 0.22, 0.15), noise(floor_at.xz * 6.0));
}

// Where on its pane a point lies, from its middle, and how far from its putty; z and w number the pane (models/buildings/greenhouse.cpp).
vec4 on_pane(vec3 p, vec3 normal, out float inward) {
	bool side = abs(normal.x) > 0.7;
	float along = side ? (p.z + 2.5) / 0.767 : 0.0, x = abs(p.x);
	vec2 bay = vec2(2.35, 0.75);  // where it begins, and how wide it is
	if (side) bay = vec2(floor(along), 1.0) * 0.767 - vec2(2.5, 0.0);
	else if (x < 0.75) bay = vec2(0.0, 0.75);
	else if (x < 1.55) bay = vec2(0.75, 0.8);
	else if (x < 2.35) bay = vec2(1.55, 0.8);
	float low = p.y < 1.5 ? 0.62 : p.y < 2.45 ? 1.52 : 2.5, tall = 0.9;
	vec2 off = vec2((side ? p.z : x) - bay.x - 0.5 * bay.y, p.y - low - 0.5 * tall);
	vec2 in_there = vec2(0.5 * bay.y, 0.5 * tall) - abs(off);
	// Below the roof.
	inward = min(in_there.x, low > 2.0 ? min(p.y - low, 0.89 * (4.0 - 0.516 * x - p.y)) : in_there.y);
	return vec4(off, bay.x + 9.0 * sign(p.x), low + 20.0 * float(side));
}

// Years of dust and green in its corners, in winter ferns of frost, and stars where hail has struck.
void neglect(vec3 p, vec3 normal, float fine, inout Matter made) {
	float inward;
	vec4 at = on_pane(p, normal, inward);
	float own = random_of(at.zw), corner = smoothstep(0.3, 0.0, inward + 0.3 * (fine - 0.45) + 0.16 * own);
	made.colour =
		mix(made.colour, mix(vec3(0.34, 0.35, 0.24), vec3(0.52, 0.72, 1.08), snow), (0.5 + 0.4 * snow) * corner);
	vec2 off = at.xy - 0.4 * (vec2(own, fract(own * 13.0)) - 0.5);
	float far = length(off),
		  ray = abs(fract(atan(off.y, off.x) * 1.114 + 0.35 * noise(vec2(far * 7.0, 50.0 * own))) - 0.5) * far;
	float crack = smoothstep(0.012, 0.004, ray) * smoothstep(0.6, 0.1, far) * step(0.5, fract(own * 29.0));
	made.colour = mix(made.colour, vec3(0.86, 0.92, 0.94), 0.7 * crack);
}

// Of the dust on it, and of the clouds that it mirrors.
Grain grain_of_pane(Piece piece) {
	vec3 p = piece.inner, mirrored = reflect(normalize(piece.at - eye.xyz), piece.normal);
	vec2 cloud = vec2(1.1 * p.x + 0.8 * p.y, 0.9 * p.z - 0.8 * p.y) + 2.5 * mirrored.xz + 30.0 * piece.colour.g;
	return Grain(3, p * 9.0, p * 23.0, vec3(cloud, 0), vec3(0));
}

void glaze(Piece piece, int pane, vec4 grain, inout Matter made) {
	vec3 way = normalize(piece.at - eye.xyz), p = piece.inner;
	vec3 within = seen_within(p, way, pane);
	made.mirror = 0.0, made.gloss = 0.0;
	if (pane == GONE) {
		made.colour = 0.62 * within;
		return;
	}
	// Clouds lie on the glass, and each pane hangs a little differently.
	vec3 mirrored = reflect(way, piece.normal);
	float cloud = smoothstep(0.36, 0.7, grain.z);
	vec3 sky = mix(vec3(0.34, 0.5, 0.62), vec3(0.86, 0.93, 0.96), cloud) * smoothstep(-0.5, 0.6, mirrored.y);
	made.colour = mix(within, piece.colour.rgb, 0.16) * 0.9 + (0.06 + 0.24 * cloud) * sky;
	if (piece.normal.y < 0.3) {  // two bands of the bright sky, aslant over each of the upright ones
		float slant = fract(0.62 * (p.x + p.z) + 0.4 * p.y + 0.13 * floor(p.x * 1.3));
		made.colour += sky * (0.16 * smoothstep(0.1, 0.13, slant) * smoothstep(0.36, 0.33, slant) +
								 0.1 * smoothstep(0.42, 0.44, slant) * smoothstep(0.5, 0.48, slant));
	}
	made.gloss = 1.2, made.focus = 120.0, made.mirror = 0.2;
	if (pane == DIRTY) {
		made.gloss = 0.5;
		if (piece.normal.y < 0.3) neglect(p, piece.normal, grain.x * 0.6 + grain.y * 0.4, made);
	}
}
