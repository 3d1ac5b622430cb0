// What rain makes of the land: deep colours, and the sky in all that lies flat.

// x: how deep a hollow is, above 0 in pools of all sizes; y: from its far side (-1) to the near one. "low": how much
// the ground lies lower anyway, in ruts.
vec2 hollows(vec2 at, float low) {
	vec2 place = vec2(0.94 * at.x + 0.34 * at.y, 0.94 * at.y - 0.34 * at.x) * vec2(0.40, 0.54);
	place += 0.17 * (vec2(noise(at * 1.3), noise(at * 1.3 + 50.0)) - 0.5) +
			 0.05 * (vec2(noise(at * 4.3), noise(at * 4.3 + 50.0)) - 0.5);
	vec2 cell = floor(place);
	float sum = 0.0, near = 0.0;
	for (int i = 0; i < LOOP(9); ++i) {
		vec2 id = cell + vec2(i % 3, i / 3) - 1.0, way = place - id - vec2(random_of(id + 3.0), random_of(id + 11.0));
		float chance = random_of(id + 29.0), size = chance > 0.5 ? 0.10 + 0.34 * chance : 0.02;
		float part = exp(-dot(way, way) / (size * size));
		sum += part, near += part * way.y / size;
	}
	// Feet and stones have given them bays and islands.
	float uneven = 0.9 * (noise(at * vec2(1.5, 2.3) + 70.0) - 0.5) + 0.4 * (noise(at * vec2(4.1, 6.0) + 20.0) - 0.5);
	return vec2(sum * (1.0 + 0.55 * low) + uneven * smoothstep(0.05, 0.5, sum) - 0.6, 1.5 * near / max(sum, 0.01));
}

// What wet ground shows of all that is behind it, seen from here.
struct Mirrored {
	vec3 sky;        // on water, broken by drops, and in it what stands there: trees are green, houses warm and dark
	vec3 lamps;      // on stones and in pools
	vec3 wet_lamps;  // on earth and sand
};

Mirrored mirrored(vec2 at, vec3 sky, bool smooth_ground, bool rough_ground) {
	float ripple = noise(at * vec2(2.2, 9.0) + vec2(0.0, time * 0.5)) - 0.5;
	vec2 bent = at + vec2(0.25 * ripple, 0.0);
	vec2 shine = vec2(0), wet_shine = vec2(0);
	float house = 0.0, tree = 0.0;
	bool lit = burning_lamps() > 0.0;
	for (int i = 0; i < LOOP(3); ++i) {
		vec2 behind = floor_place(bent - vec2(0.0, 0.75 * float(i + 1)));
		float near = 1.0 - 0.22 * float(i + 1);
		house = max(house, near * textureLod(floor_light, behind, 0.0).b),
		tree = max(tree, near * textureLod(woods, behind, 0.0).r);
		if (lit && smooth_ground) shine += mirrored_lamp(at, i);
		if (lit && rough_ground) wet_shine += lamp_on_wet(at, i);
	}
	float streaks = 0.6 + 0.8 * noise(vec2(bent.x * 4.0, at.y * 0.7));
	sky *= mix(vec3(1), vec3(0.42, 0.40, 0.38), clamp(1.2 * house * streaks, 0.0, 0.85));
	sky *= mix(vec3(1), vec3(0.22, 0.36, 0.24), clamp(1.4 * tree * streaks, 0.0, 0.9)) * (1.0 + 0.25 * ripple);
	return Mirrored(sky, vec3(1.0, 0.50, 0.21) * lamps_of(shine), vec3(1.0, 0.52, 0.24) * lamps_of(wet_shine));
}

// Each drop leaves a pock in wet sand, with a light rim toward the sky and a dark one behind it.
float pocks(vec2 at) {
	vec2 cell = floor(at * 7.0),
		 way = fract(at * 7.0) - 0.5 - 0.4 * (vec2(random_of(cell), random_of(cell + 9.0)) - 0.5);
	float own = random_of(cell + 3.0), size = 0.16 + 0.14 * fract(own * 31.0);
	return step(own, 0.5) * smoothstep(size, 0.6 * size, length(way)) * way.y / size;
}

// Sand drinks the rain: it lies there dark and cool, but stays as golden as it is. Broad bands of it carry a film with
// a breath of sky in it, for more would pass for fog; in a few shallow basins water stands. "high": above the sea, which fills them there.
vec3 soaked_sand(vec3 colour, vec2 at, vec3 mirror, float strength, float high) {
	vec2 bent = at + 1.3 * vec2(noise(at * 0.5), noise(at * 0.5 + 50.0));
	float low = noise(bent * vec2(0.2, 0.46) + 13.0) * 0.68 + noise(bent * vec2(0.62, 1.5)) * 0.32;
	vec2 waters = textureLod(landscape, floor_place(at), 0.0).gb;  // fresh, salt
	float sea = waters.y;
	float film = smoothstep(0.46, 0.7, low), deep = low - 0.695 - 0.3 * smoothstep(0.02, -0.03, high);
	deep += 0.07 * (noise(at * vec2(1.9, 3.7) + 3.0) - 0.5) +
			0.025 * (noise(at * vec2(5.0, 9.0)) - 0.5);  // ribs of sand run into them
	float basin = smoothstep(0.0, 0.008, deep);
	float dusk = smoothstep(0.0, 0.35, night);  // under a violet sky it would be mud
	vec3 ochre = luminance(colour) * mix(vec3(1.46, 0.97, 0.50), vec3(1.62, 0.92, 0.38), dusk);
	colour = mix(colour,
		mix(colour, ochre, 0.75) * mix(0.36, 1.2, dusk) * mix(vec3(1), vec3(0.72, 0.72, 0.75), film) *
			(1.0 + 0.6 * pocks(at)),
		strength);
	float clouds = smoothstep(
		0.4, 0.75, noise(at * vec2(0.6, 1.9) + vec2(0.05 * time, 7.0)) * 0.75 + noise(at * vec2(1.6, 6.0)) * 0.25);
	colour += mirror * (0.012 + film * (0.02 + 0.045 * clouds * (1.0 - dusk))) * strength;
	float way = 4.0 * (1.0 - sea);
	// As far as the waves run up, all of it is a mirror: it ends in lobes, with a little foam along them.
	float lobe = way - 0.55 - 0.7 * noise(vec2(0.55 * at.x, 3.0)) - 0.35 * noise(vec2(1.6 * at.x, 9.0)) -
				 0.1 * sin(0.5 * time + 0.4 * at.x);
	float swash = smoothstep(0.0, -0.1, lobe) * strength * (1.0 - dusk), near = smoothstep(0.0, -0.9, lobe);
	float foam = smoothstep(0.07, 0.0, abs(lobe + 0.04)) *
				 smoothstep(0.35, 0.7, noise(at * 2.7) * 0.5 + noise(at * 9.0) * 0.5) * smoothstep(0.9, 0.6, waters.x);
	colour = mix(colour,
		mix(0.85, 0.45, near) * colour +
			mirror * vec3(0.74, 1.0, 1.12) * (0.03 + mix(0.1, 0.2, near) * clouds + 0.14 * near),
		swash);
	colour += 0.34 * mirror * foam * strength * (1.0 - dusk);
	// In the dark they would pass for the sea.
	basin *= 1.0 - 0.75 * smoothstep(0.3, 0.8, night) * smoothstep(-0.07, -0.04, high);
	// One sees the sand near their shore, further in the sky, and a bright line where the water begins.
	float inside = smoothstep(0.0, 0.055, deep), line = smoothstep(0.001, 0.005, deep) * smoothstep(0.016, 0.007, deep);
	vec3 above = mix(vec3(0.07, 0.11, 0.13), vec3(0.27, 0.36, 0.40), clouds);
	vec3 water = mix(0.62, 0.22, inside) * colour + mirror * (above * mix(0.35, 1.0, inside) + 0.1 * line);
	return mix(colour * (1.0 - mix(0.34, 0.14, dusk) * smoothstep(-0.045, 0.0, deep) * strength), water,
		0.92 * basin * strength);
}

// Drops that hang in the grass, each with a little of the sky.
float beads(vec2 at) {
	vec2 cell = floor(at * 13.0),
		 way = fract(at * 13.0) - 0.5 - 0.5 * (vec2(random_of(cell), random_of(cell + 9.0)) - 0.5);
	float chance = random_of(cell + 3.0);
	return step(0.88, chance) * smoothstep(0.1 + 0.14 * fract(chance * 31.0), 0.04, length(way)) * fract(chance * 57.0);
}

// The clouds in a puddle, brightest high above, and along its far side the dark image of the bank. A thin bright line runs
// around it. "side": from the far one, -1, to the near one.
vec3 puddle(vec2 at, vec3 mirror, float deep, float side) {
	float clouds = smoothstep(
		0.25, 0.75, noise(at * vec2(0.8, 1.9) + vec2(0.05 * time, 7.0)) * 0.7 + noise(at * vec2(2.3, 5.7)) * 0.3);
	float high = smoothstep(-0.9, 0.8, side + 0.9 * (clouds - 0.5)),
		  bank = smoothstep(0.25, 0.05, deep) * smoothstep(0.1, -0.6, side);
	float line = smoothstep(0.02, 0.05, deep) * smoothstep(0.11, 0.06, deep) * smoothstep(-0.1, 0.6, side);
	return mirror * (mix(vec3(0.08, 0.10, 0.11), vec3(0.34, 0.37, 0.38), high) * (1.0 - 0.6 * bank) + 0.13 * line);
}

// "light" falls on the ground, "seen" is what it sends back while dry.
vec3 rained_on(vec3 seen, Piece piece, Surface ground, vec3 light, float bare, float worn) {
	vec2 at = piece.at.xz;
	// Drops are blown under the eaves: there is no line where it is dry.
	vec3 blown = vec3(noise(at * 1.9) - 0.5, 0.0, noise(at * 1.9 + 9.0) - 0.5) * 0.5, off = vec3(0.38, 0.0, 0.16);
	float dry = sheltered(piece.at + blown + off) + sheltered(piece.at + blown - off) +
				sheltered(piece.at + blown + off.zyx) + sheltered(piece.at + blown - off.zyx);
	float grass = 1.0 - bare, open = 1.0 - 0.25 * dry;
	float lies = min(1.4 * wet, 1.0) * bare * step(-0.01, piece.at.y) * open;
	vec3 sky = mix(luminance(light) * vec3(0.82, 0.94, 1.05), vec3(0.024, 0.038, 0.062), smoothstep(0.0, 0.6, night));
	// It stays light longer than the land.
	sky += vec3(0.075, 0.085, 0.15) * smoothstep(0.05, 0.3, night) * smoothstep(0.95, 0.5, night);
	float water = 0.0;  // how much of the ground is hidden below it
	bool between_stones = is(PAVING) && ground.low > 1.5;
	bool sandy = is(SAND) || (between_stones && piece.colour.r - piece.colour.b > 0.2), stony = is(PAVING) || is(SLABS);
	Mirrored behind = Mirrored(vec3(0), vec3(0), vec3(0));
	if (sandy || lies > 0.0) behind = mirrored(at, sky, sandy || stony, sandy || !stony);
	vec3 mirror = behind.sky;
	if (sandy) {
		float strength = min(1.4 * wet, 1.0) * bare * smoothstep(-0.3, -0.05, piece.at.y);
		seen = soaked_sand(seen, at, mirror, strength, piece.at.y) + 0.35 * behind.wet_lamps * strength;
		// No sun plays on the bed.
		seen *= 1.0 - 0.55 * min(1.4 * wet, 1.0) * smoothstep(-0.07, -0.2, piece.at.y) * (1.0 - night);
		seen += 0.3 * behind.lamps * mix(0.45, 1.0, noise(at * vec2(1.1, 2.6))) * strength;
	} else if (lies > 0.0) {
		float glint = smoothstep(0.15, 0.95, noise(at * 1.3 + 9.0));  // of soaked earth
		if (stony) {
			// Where many stones have sunk it covers them, joints and all; its shore runs in and out between them. Each stone has a
			// bright shoulder. The earth beside them drinks it, as footpaths do.
			float soil = smoothstep(1.1, 1.5, ground.low), joint = ground.low * (1.0 - soil);
			float sunk = noise(at * vec2(0.8, 1.1) + 31.0) * 0.6 + noise(at * vec2(2.1, 2.9) + 5.0) * 0.4;
			float day = 1.0 - smoothstep(0.0, 0.4, night);
			vec2 hollow = hollows(at, 0.0);
			float deep = hollow.x - 0.12 + 0.14 * joint - 0.1 * length(ground.slope) - 2.0 * soil;
			water = smoothstep(0.0, 0.05, deep);
			float shoulder = smoothstep(0.0, 0.2, dot(ground.slope, vec2(-0.5, -0.85))) * (1.0 - min(ground.low, 1.0));
			seen *= mix(vec3(1.0 - mix(0.3, 0.42, day) * lies), mix(vec3(1), vec3(0.66, 0.68, 0.74), lies), soil);
			seen += lies * soil * 0.05 * sky * glint;
			seen +=
				lies * mirror * (0.045 * joint * (1.0 - day) + shoulder * (0.08 + 0.12 * smoothstep(0.3, 0.65, sunk)));
			seen *= 1.0 - 0.4 * lies * smoothstep(-0.28, -0.02, deep) * (1.0 - soil);  // wettest around it
			seen = mix(seen,
				mix(0.3 * smoothstep(0.35, 0.0, deep), 0.5, 1.0 - day) * seen + puddle(at, mirror, deep, hollow.y),
				lies * 0.95 * water);
		} else {
			vec2 hollow = hollows(at, is(LANE) ? 0.0 : ruts(at, worn));
			float edge = is(LANE) ? smoothstep(1.0, 0.6, piece.sway) : piece.colour.a * smoothstep(0.95, 0.4, worn);
			// Footpaths are too narrow for them, their borders would cut them in pieces.
			if (is(NATURAL)) edge = max(0.22, smoothstep(0.0, 0.3, piece.colour.a));
			float deep = hollow.x - 0.8 * edge;  // they keep off the turf, which would cut them
			water = smoothstep(0.0, 0.07, deep);
			seen = mix(seen,
				vivid(seen, 0.95) * mix(vec3(0.62, 0.62, 0.65), vec3(0.50, 0.50, 0.53), smoothstep(-0.14, 0.0, deep)),
				lies);  // soaked, most of all around it
			// A film on all that lies a little lower, and on the shoulders of pebbles.
			float film = smoothstep(0.5, 0.78,
				noise(at * vec2(0.55, 1.7) + 21.0) * 0.7 + noise(at * vec2(1.7, 5.2)) * 0.3 +
					0.2 * smoothstep(-0.5, 0.0, deep));
			float shoulder = smoothstep(0.02, 0.3, dot(ground.slope, vec2(-0.5, -0.85)));
			film *= (is(NATURAL) ? 0.0 : 1.0) * (0.3 + 1.4 * smoothstep(0.3, 0.75, noise(at * vec2(7.0, 13.0))));
			seen += lies * (1.0 - water) * mirror * (0.02 * glint + 0.09 * film + 0.12 * shoulder);
			vec3 bottom = mix(0.95, 0.4, smoothstep(0.02, 0.16, deep)) * seen;  // one sees it near the shore
			vec3 surface = puddle(at, mirror, deep, hollow.y) * smoothstep(-0.12, 0.2, deep);
			seen = mix(seen, bottom + surface, lies * 0.94 * water);
		}
		// The lamps lie on it in long strokes that break up from stone to stone.
		float broken = 0.35 + 1.3 * smoothstep(0.3, 0.75, noise(at * vec2(8.0, 1.6) + vec2(0.0, 0.3 * time)));
		vec3 lamps = stony ? behind.lamps * broken : behind.wet_lamps;
		lamps *= lies * (1.7 * ground.gloss + (is(PAVING) ? 1.2 : 0.3) * water);
		// Right below a lamp they would burn out.
		seen += lamps / (1.0 + 1.6 * luminance(lamps) + 0.8 * luminance(seen));
	}
	// Wet blades are deep green, and shine where the meadow lies open.
	seen = mix(seen, vivid(seen, 0.74) * vec3(0.84, 0.82, 0.94), grass * wet * (1.0 - night));
	float sheen = smoothstep(0.4, 0.75, noise(at * vec2(0.35, 0.55) + 3.0) * 0.6 + noise(at * 2.1) * 0.4);
	seen += grass * open * (0.004 + 0.034 * sheen) * sky * vec3(0.7, 1.15, 0.8) * (1.0 - night);
	seen += grass * open * sky * 0.5 * beads(at) * sheen * (1.0 - night);
	vec3 drop = mix(sky, vec3(0.10, 0.13, 0.18) + 0.25 * light, night);
	// The lawn swallows most drops: there one sees them only below the veils in which it pours.
	float veil = smoothstep(0.5, 0.72, noise(at * 0.33 - vec2(0.5, 0.2) * time) * 0.8 + noise(at * 1.1) * 0.2);
	float fine_ones = 0.6 * sparks(at) * (1.0 - 0.75 * night * grass) * mix(1.0, 0.8 * veil, grass);
	float large_ones = splashes(at) * (0.15 + 0.95 * water) * (1.0 - 0.7 * grass);
	return seen + open * drop * (fine_ones + large_ones);
}
