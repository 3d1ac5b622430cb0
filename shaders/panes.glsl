// Windows and lanterns: how they shine, and what one sees in them and through them.

// Clear glass of windows (PANE). By day rooms are dark: one sees the sky in it, with its clouds,
// brightest above, and a broad shine that moves across as one walks by.
bool is_clear(Piece piece) { return BUILDINGS && is(piece.kind, GLOW) && indoors < 0.5 && tells(piece.colour.a, PANE); }

// Which part of a window one sees. Its pieces tell it by their normals, which lean outward, and have a hair of sway
// (tell_place in models/buildings/openings.cpp).
struct Sight {
	vec2 on, half_size;  // from the window's middle, in tiles
	vec2 way;            // how far the look goes aside and up for each tile into the room
	float own;           // of this window, 0 to 1
	float pixel;         // in tiles
	bool told;           // else it is no window
};
Sight sight_of(Piece piece) {
	vec3 along = dFdx(piece.at), down = dFdy(piece.at), wall = normalize(cross(along, down));
	wall *= dot(wall, piece.normal) < 0.0 ? -1.0 : 1.0;
	wall = normalize(floor(wall * 40.0 + 0.5));  // differences of neighbours are not exact
	vec3 right = vec3(wall.z, 0.0, -wall.x) / max(length(wall.xz), 0.01);
	vec2 part = vec2(dot(piece.normal, right), piece.normal.y) / (0.2 * max(dot(piece.normal, wall), 0.1));
	vec2 steps = abs(dFdx(part)) + abs(dFdy(part)),
		 tiles = abs(vec2(dot(along, right), along.y)) + abs(vec2(dot(down, right), down.y));
	Sight sight;
	sight.told = BUILDINGS && sways(piece.sway, WINDOW) && min(steps.x, steps.y) > 0.0001;
	sight.half_size = clamp(tiles / max(steps, vec2(0.0001)), 0.05, 2.0);
	sight.on = part * sight.half_size;
	sight.pixel = max(tiles.x, tiles.y);
	vec3 look = piece.at - eye.xyz, middle = piece.at - right * sight.on.x - vec3(0.0, sight.on.y, 0.0);
	sight.way = clamp(vec2(dot(look, right), look.y) / max(-dot(look, wall), 0.01), -0.6, 0.6);
	sight.own = random_of(floor(2.0 * middle.xz + 0.37) + 7.0 * floor(2.0 * middle.y + 0.37));
	return sight;
}

// Ice grows in from the frame, thickest in the lower corners.
float frosted(Sight sight) {
	if (snow <= 0.0) return 0.0;
	vec2 off = sight.half_size - abs(sight.on);
	float rim = min(off.x, sight.on.y < 0.0 ? 0.7 * off.y : 1.4 * off.y) + 0.35 * max(off.x, off.y) * step(0.0, off.y);
	float ferns = noise(sight.on * 11.0 + 9.0 * sight.own) * 0.6 + noise(sight.on * vec2(37.0, 29.0)) * 0.4;
	return snow * smoothstep(0.17, 0.0, rim + 0.2 * (0.5 - ferns));
}

float folds(Sight sight) {
	float along = 62.0 * sight.on.x + 5.0 * noise(vec2(6.0 * sight.on.x, 2.0 * sight.on.y) + sight.own);
	return mix(0.5, 0.5 + 0.5 * sin(along), smoothstep(0.05, 0.02, sight.pixel));
}

vec3 mirrored_day(Piece piece, vec3 colour) {
	float day = full_day * smoothstep(0.06, 0.0, burning_lamps());
	if (day <= 0.0) return colour;
	vec2 on = vec2(piece.at.x + piece.at.z, piece.at.y);
	vec3 room = vec3(0.045, 0.062, 0.075), sky = mix(vec3(0.24, 0.36, 0.44), vec3(0.62, 0.70, 0.72),
											   smoothstep(0.45, 0.7, noise(on * vec2(1.3, 2.1) + 0.15 * eye.xy)));
	float slant = fract(0.55 * (on.x + 0.7 * on.y) - 0.06 * eye.x),
		  shine = smoothstep(0.05, 0.1, slant) * smoothstep(0.42, 0.36, slant);
	return mix(colour, mix(room, sky, 0.16 + 0.34 * shine), 0.94 * day);
}

// Paper and glass that are pale by day have a fire behind them in the evening, brightest at its height. What is green,
// blue or pink stays so.
vec3 lamplit(vec3 colour, float lit, float height) {
	float most = max(colour.r, max(colour.g, colour.b)), least = min(colour.r, min(colour.g, colour.b));
	bool warm = (colour.r > colour.g && colour.g > colour.b) || most - least < 0.4 * most;  // or clear glass
	vec3 amber = min(colour, colour.r * vec3(1.0, 0.46, 0.1)) * mix(0.95, 0.62, smoothstep(0.8, 1.9, height));
	return warm ? mix(colour * (0.3 + 2.4 * lit), amber, min(2.2 * lit, 1.0)) : colour * (0.3 + 2.4 * lit);
}

// 1 within a box, or an oval, around a place.
float in_box(vec2 off, vec2 half_size, float soft) {
	vec2 out_of = abs(off) - half_size;
	return smoothstep(soft, -soft, max(out_of.x, out_of.y));
}
float in_oval(vec2 off, vec2 radii, float soft) {
	return smoothstep(soft, -soft, (length(off / radii) - 1.0) * min(radii.x, radii.y));
}

// What stands on the sill, before the light: a plant, a jar, a cat.
float on_sill(Sight sight, float soft) {
	float what = fract(19.0 * sight.own);
	vec2 at = sight.on + 0.08 * sight.way +
			  vec2((fract(53.0 * sight.own) - 0.5) * 0.9 * sight.half_size.x, sight.half_size.y);
	if (what < 0.42) {
		float angle = atan(at.x, at.y - 0.13), far = length(at - vec2(0.0, 0.13));
		float leaves =
			smoothstep(soft, -soft, far - 0.12 - 0.06 * sin(5.0 * angle + 9.0 * sight.own) * cos(2.0 * angle));
		return max(in_box(at - vec2(0.0, 0.04), vec2(0.055 + 0.2 * at.y, 0.05), soft), leaves * step(0.07, at.y));
	}
	if (what < 0.62) {
		float jar = in_box(at - vec2(0.0, 0.06), vec2(0.05, 0.07), soft),
			  lid = in_box(at - vec2(0.0, 0.145), vec2(0.035, 0.018), soft),
			  apple = in_oval(at - vec2(0.13, 0.04), vec2(0.055), soft);
		return max(jar, max(lid, apple));
	}
	if (what < 0.74) {
		vec2 head = at - vec2(0.02, 0.235), ear = vec2(abs(head.x) - 0.04, head.y - 0.05);
		float ears = smoothstep(soft, -soft, max(abs(ear.x) - 0.5 * (0.045 - ear.y), -ear.y - 0.03));
		float body = in_oval(at - vec2(0.0, 0.08), vec2(0.085, 0.13), soft);
		return max(max(body, in_oval(head, vec2(0.07, 0.06), soft)), ears);
	}
	return 0.0;
}

// Now and then somebody walks through the room.
float passes_by(Sight sight, float soft) {
	float walk = 0.11 * time + 31.0 * sight.own, place = 2.7 * sin(walk) + 1.3 * sin(0.37 * walk);
	vec2 at = sight.on + 0.25 * sight.way - vec2(place, 0.06 + 0.012 * sin(38.0 * place));
	float bun = in_oval(at - vec2(0.0, 0.14), vec2(0.06), 2.0 * soft) * step(0.5, fract(7.0 * sight.own));
	return max(max(in_oval(at, vec2(0.135, 0.14), 2.0 * soft), bun),
		in_oval(at + vec2(0.0, 0.42), vec2(0.2, 0.3), 2.0 * soft));
}

// Boards with jars and books along the far wall.
vec3 shelved(vec2 at, float own, vec3 wall) {
	float row = floor(at.y / 0.3), above = at.y - 0.3 * row, cell = floor(at.x / 0.085);
	float thing = random_of(vec2(cell, row) + 40.0 * own), aside = abs(at.x - 0.085 * (cell + 0.5));
	vec3 colour = mix(
		mix(vec3(0.62, 0.2, 0.1), vec3(0.3, 0.36, 0.16), step(0.35, thing)), vec3(0.85, 0.55, 0.3), step(0.7, thing));
	wall = mix(wall, wall * colour,
		step(above, 0.075 + 0.15 * fract(9.0 * thing)) * step(aside, 0.024 + 0.017 * fract(5.0 * thing)) *
			step(0.14, thing));
	return wall * mix(1.0, 0.3, step(above, 0.026));
}

// A room in the evening: bright below its lamp, dim in its corners, and before the light stands what people have.
vec3 lit_room(Sight sight) {
	float own = sight.own, soft = max(0.006, 0.7 * sight.pixel);
	vec2 far = sight.on + 0.4 * sight.way,
		 lamp = vec2((fract(11.0 * own) - 0.5) * 0.8 * sight.half_size.x, 0.5 * sight.half_size.y);
	vec2 off = sight.on + 0.2 * sight.way - lamp;
	float light = 0.16 + 1.3 * exp(-3.3 * length(off));
	vec3 wall = mix(vec3(1.0, 0.47, 0.13), vec3(1.0, 0.40, 0.15), fract(23.0 * own));
	float detail = smoothstep(0.06, 0.025, sight.pixel);
	wall *= mix(0.6, 1.0, smoothstep(-0.26, -0.22, far.y));  // panelled below
	if (fract(3.0 * own) < 0.66 || sight.half_size.x > 0.8)
		wall = mix(wall * 0.8, shelved(far + vec2(0.0, 0.4), own, wall), detail);
	else {  // a picture
		vec2 on = far - vec2(0.15, 0.02);
		wall *= 1.0 - 0.65 * detail * (in_box(on, vec2(0.15, 0.11), soft) - 0.8 * in_box(on, vec2(0.12, 0.08), soft));
	}
	vec3 room = wall * light;
	room = mix(room, vec3(0.05, 0.016, 0.006), 0.9 * passes_by(sight, soft));
	float hood = in_box(off - vec2(0.0, 0.045), vec2(0.1 - 0.9 * (off.y - 0.01), 0.035), soft);
	room = mix(room, vec3(1.25, 0.55, 0.16), hood) + vec3(1.6, 1.0, 0.5) * in_oval(off, vec2(0.06, 0.03), soft);
	return mix(room, vec3(0.025, 0.014, 0.005), 0.94 * on_sill(sight, soft));
}

vec3 lit_window(Piece piece, Sight sight, vec3 colour, float lit) {
	if (!sight.told) return lamplit(colour, lit, piece.at.y);
	float near_lamp = exp(-2.2 * length(sight.on - vec2(0.0, 0.4 * sight.half_size.y)));
	vec3 room = is_clear(piece) ? lit_room(sight)
								: vec3(1.0, 0.47, 0.17) * (0.16 + 0.6 * near_lamp) * (0.55 + 0.6 * folds(sight));
	if (colour.g > 1.05 * colour.r) room = 1.6 * luminance(room) * colour / luminance(colour);  // green glass
	room = mix(room, vec3(0.78, 0.62, 0.50) * (0.4 + 0.6 * near_lamp), 0.75 * frosted(sight));
	return mix(colour * (0.3 + 2.4 * lit), room, min(2.2 * lit, 1.0));
}

// The glass of a lantern, told by its amber. While nobody has lit it, it is quiet.
bool is_lantern(vec3 colour) { return colour.r > 0.85 && abs(colour.g - 0.64) < 0.08 && abs(colour.b - 0.2) < 0.09; }

// Once the lamps are out, only what stands in the light of a fire burns. Lamps hang above it.
float burning(vec3 at) {
	if (lamps_out <= 0.0) return 1.0;
	float fire = smoothstep(0.2, 0.4, textureLod(floor_light, floor_place(at.xz), 0.0).g) * smoothstep(2.1, 1.7, at.y);
	return mix(1.0, fire, lamps_out);
}

#if defined(ROOMS) && !defined(JOINTED)
// Woods on a hill, and how much of what lies behind them they cover: crowns that run into each other, firs in winter, for
// bare trees would be lines too thin to see. `on`: in trees, from their feet.
vec4 wooded(vec2 on, float row) {
	if (outlook.a > 2.9) {
		float own = random_of(vec2(floor(on.x), row)), aside = fract(on.x) - 0.5 - 0.3 * (own - 0.5),
			  up = on.y / (0.75 + 0.4 * own);
		float tier = fract(2.7 * up), half_width = 0.38 * (1.02 - up) * (1.15 - 0.5 * tier);
		vec3 bough = mix(vec3(0.05, 0.12, 0.13), vec3(0.72, 0.8, 0.9),
			smoothstep(0.3, 0.6, tier + 0.5 * aside + 0.5 * (noise(on * 7.0) - 0.5)));
		return vec4(bough, smoothstep(0.02, -0.02, abs(aside) - half_width) * step(0.0, up) * step(up, 1.0));
	}
	vec4 made = vec4(foliage_color.rgb * 0.5, smoothstep(0.34, 0.22, on.y));
	for (int i = -1; i <= 1; ++i) {
		float cell = floor(on.x) + float(i), own = random_of(vec2(cell, row)), size = 0.5 + 0.22 * own;
		vec2 off = vec2(on.x - cell - 0.3 - 0.4 * fract(own * 13.0), on.y - 0.2 - 0.45 * own) / size;
		vec3 leaves = foliage_color.rgb * mix(vec3(1), vec3(1.1, 0.8, 0.7), own * step(1.9, outlook.a));
		if (outlook.a < 0.9 && own > 0.6) leaves = vec3(0.8, 0.56, 0.6);  // in blossom
		float here = smoothstep(0.1, -0.1, length(off) - 1.0 + 0.5 * (noise(on * 5.0 + row) - 0.5));
		made.rgb = mix(made.rgb, leaves * (0.6 + 0.5 * smoothstep(-0.5, 0.8, off.y - 0.4 * off.x)), here);
		made.a = max(made.a, here);
	}
	return made;
}

// Late and early the land lies in layers before what is left of the sun, each paler at its foot, where the mist is; at night
// before a blue that is nearly black. On the lane stands a lamp, and beyond it somebody else's windows are lit.
vec3 dusk_outside(vec2 at, float far, float near, float falls) {
	float glow = smoothstep(0.15, 0.8, window_light.a) * (1.0 - 0.85 * falls), up = smoothstep(1.6, 2.0, at.y);
	vec3 low = mix(vec3(0.03, 0.05, 0.13), vec3(0.95, 0.36, 0.1), glow),
		 high = mix(vec3(0.012, 0.02, 0.07), vec3(0.04, 0.08, 0.26), glow);
	vec3 middle = mix(vec3(0.02, 0.032, 0.095), vec3(0.4, 0.17, 0.27), glow);
	vec3 sky = mix(mix(low, middle, smoothstep(0.0, 0.5, up)), high, smoothstep(0.25, 1.0, up));
	float leaves = noise(at * vec2(17.0, 21.0)) * 0.6 + noise(at * vec2(39.0, 47.0)) * 0.4;
	vec3 mist_there = mix(vec3(0.018, 0.028, 0.07), vec3(0.30, 0.14, 0.17), glow);
	vec3 woods =
		mix(mist_there, mix(vec3(0.008, 0.012, 0.036), vec3(0.07, 0.045, 0.11), glow), smoothstep(1.42, 1.78, at.y));
	vec3 seen = mix(sky, woods, 0.9 * far);
	vec3 trees = mix(vec3(0.007, 0.012, 0.022), vec3(0.022, 0.026, 0.045), glow) * (0.5 + leaves);
	// A house among them.
	vec2 home = vec2(mod(at.x + 0.2, 2.9) - 1.45, at.y - 1.28), pane = abs(home - vec2(0.0, 0.085)) - vec2(0.022, 0.03);
	float roof = smoothstep(0.012, -0.012, max(abs(home.x) - 0.2, home.y + 0.75 * abs(home.x) - 0.27));
	seen = mix(seen, 0.7 * trees + vec3(0.012, 0.012, 0.022), roof * (1.0 - near));
	seen += vec3(1.0, 0.5, 0.14) * smoothstep(0.012, -0.004, max(pane.x, pane.y)) * (1.0 - near);
	// The lamp, what it lights of leaves and lane, and its shine.
	vec2 off = vec2(mod(at.x + 1.35, 1.5) - 0.75, at.y - 1.63);
	float away = dot(off, off), lane = smoothstep(1.2, 1.12, at.y + 0.05 * sin(2.3 * at.x));
	vec3 lamp = vec3(1.0, 0.47, 0.13);
	trees += lamp * (0.35 * leaves * leaves * exp(-16.0 * away) + 0.24 * lane * exp(-7.0 * off.x * off.x));
	seen = mix(seen, trees, near);
	seen *= 1.0 - 0.8 * smoothstep(0.016, 0.008, abs(off.x)) * step(off.y, 0.0) * step(1.1, at.y);
	return seen + lamp * (0.45 * exp(-38.0 * away) + 2.2 * smoothstep(0.055, 0.025, length(off * vec2(1.25, 0.9))));
}

// Through the window of a room: the land in its season, which moves a little against the frame as one walks by.
vec3 seen_outside(vec3 at) {
	vec3 way = at - eye.xyz, air = vec3(0.78, 0.86, 0.9);
	float along = at.x + at.z + 0.8 * way.x / max(abs(way.z), 1.0), falls = step(0.25, fract(outlook.a));
	vec3 seen = mix(air, mix(vec3(0.3, 0.56, 0.86), vec3(0.36, 0.46, 0.62), falls), smoothstep(1.5, 2.1, at.y));
	float hill = 1.58 + 0.1 * sin(1.2 * along) + 0.025 * sin(3.1 * along + 1.0),
		  meadow = 1.3 + 0.05 * sin(1.1 * along + 2.0);
	vec2 firs = outlook.a > 2.9 ? vec2(0.8, 0.56) : vec2(1);  // stand taller
	vec4 woods = wooded(firs * vec2(along * 11.0, (at.y - hill + 0.02) * 14.0), 3.0),
		 trees = wooded(firs * vec2(along * 4.6 + 0.4, (at.y - meadow + 0.03) * 5.2), 8.0);
	float slope = smoothstep(0.012, -0.012, at.y - hill), field = smoothstep(0.012, -0.012, at.y - meadow);
	seen = mix(seen, mix(woods.rgb, air, 0.5), woods.a);
	seen = mix(seen, mix(outlook.rgb, air, 0.3), slope);
	seen = mix(seen, mix(trees.rgb, air, 0.14), trees.a);
	seen = mix(seen, outlook.rgb * (0.8 + 0.3 * noise(vec2(along, at.y * 3.0) * 6.0)), field);
	vec2 drop = outlook.a > 2.9 ? vec2(at.x + 0.03 * sin(time + 9.0 * at.y), at.y + 0.16 * time) * 19.0
								: vec2(at.x * 34.0, at.y * 4.0 + 5.0 * time);
	float flake = random_of(floor(drop) + 7.0), wide = 0.12 + 0.2 * flake;  // some are near
	vec2 off = fract(drop) - 0.5, blown = off - 0.36 * (vec2(fract(flake * 17.0), fract(flake * 41.0)) - 0.5);
	float here =
		outlook.a > 2.9 ? smoothstep(wide, 0.4 * wide, length(blown)) : 0.35 * smoothstep(0.16, 0.06, abs(off.x));
	here *= falls * step(0.68, random_of(floor(drop)));
	seen = mix(seen, vec3(0.95), here) * window_light.rgb * (0.06 + 0.5 * window_light.a);
	vec3 late = mix(dusk_outside(vec2(along, at.y), max(woods.a, slope), max(trees.a, field), falls),
		vec3(0.2, 0.24, 0.34), 0.6 * here);
	return mix(seen, late, smoothstep(1.9, 1.0, window_light.a));
}
#endif
