// The lawn's colours, shared by the ground and the blades that grow on it, and the wind over both.
// More or less colour at the same brightness.
vec3 vivid(vec3 light, float amount) { return max(mix(vec3(luminance(light)), light, amount), 0.0); }

// What damp hollows, sunny dry ground and all between make of the green.
vec3 year_of_grass(float damp, float dry) {
	if (spring > 0.5)
		return mix(mix(vec3(0.92, 1.06, 0.62), vec3(0.66, 0.88, 0.62), damp), vec3(1.14, 1.16, 0.58), dry);
	if (summer > 0.5)
		return mix(mix(vec3(0.80, 0.86, 0.52), vec3(0.52, 0.66, 0.50), damp), vec3(1.12, 0.98, 0.56), dry);
	if (foliage_mix > 0.7)
		return mix(mix(vec3(0.74, 0.90, 0.56), vec3(0.46, 0.76, 0.50), damp), vec3(1.20, 0.99, 0.55), dry);
	return mix(mix(vec3(0.98, 0.97, 0.86), vec3(0.72, 0.84, 0.80), damp), vec3(1.22, 1.12, 0.92), dry);
}

// Grass changes colour tuft by tuft: where "much" is a half, every other one has.
float tuft_by_tuft(vec2 at, float much) {
	float own = clamp(
		0.5 + 1.9 * (noise(at * vec2(5.3, 4.1) + 11.0) * 0.6 + noise(at * vec2(12.7, 9.1)) * 0.4 - 0.5), 0.12, 0.88);
	return mix(much, smoothstep(-0.11, 0.11, much - own), mix(0.45, 0.85, foliage_mix));
}

// How the lawn is laid out: see Greens. Beyond the map it is all short.
vec4 laid_out(vec2 at) {
	vec2 place = floor_place(at);
	vec4 there = textureLod(woods, place, 0.0);
	return any(greaterThan(abs(place - 0.5), vec2(0.5))) ? vec4(0) : there;
}

// Three tones that one sees from afar: beds of tall grass, deep in their shade or golden late in the year, and the light
// lawn between them, palest where it is trodden short.
vec3 tone_of_beds(vec2 at, float mood) {
	float fall = smoothstep(0.5, 0.8, foliage_mix);
	// Late in the year no bed has an edge: its last tufts stand far out, and some in its heart are still green.
	vec2 strays = fall * 2.6 * (vec2(noise(at * 4.3 + 3.0), noise(at * 4.3 + 60.0)) - 0.5);
	float bed = smoothstep(0.2, 0.8, laid_out(at + strays).b + 0.4 * (noise(at * 2.3 + 3.0) - 0.5));
	vec3 tall = mix(vec3(0.56, 0.73, 0.68), vec3(1.07, 0.94, 0.64), fall),
		 low = mix(vec3(1.03, 1.04, 0.95), vec3(0.92, 1.02, 0.90), fall);
	return mix(low, tall, mix(bed, tuft_by_tuft(at + 40.0, mix(0.14, 0.84, bed)), fall));
}

// Large soft areas, each of one mood, with cushions of clover, which stays green the longest.
vec3 meadow(vec2 at) {
	float broad = noise(at * 0.16), middle = noise(at * 0.47 + 7.0), fine = noise(at * 1.3 + 31.0);
	float patches = broad * 0.55 + middle * 0.3 + fine * 0.15;
	vec3 green = mix(grass_color.rgb, grass_alt.rgb, 0.62 * smoothstep(0.3, 0.8, patches));
	vec2 bent = at + 2.5 * broad;
	float mood = noise(bent * vec2(0.10, 0.15) + 17.0) * 0.8 + middle * 0.2;
	if (foliage_mix > 0.5) {  // it dries on the rises first, and stays green in hollows and by the water
		float high = noise(at * 0.31 + 80.0) * 0.6 + broad * 0.4, water = textureLod(landscape, floor_place(at), 0.0).g;
		mood = mix(mood, high, 0.7) - 0.3 * water;
	}
	vec3 tint = year_of_grass(smoothstep(0.48, 0.32, mood), tuft_by_tuft(at, smoothstep(0.47, 0.72, mood)));
	vec2 aslant = vec2(0.8 * bent.x + 0.6 * bent.y, 0.8 * bent.y - 0.6 * bent.x);
	float clover =
		smoothstep(0.54, 0.76, noise(aslant * 0.55 + middle + 71.0) * 0.55 + fine * 0.2 + noise(at * 3.7 + 9.0) * 0.25);
	green *= mix(mix(tint, vec3(0.52, 0.80, 0.52), 0.5 * clover) * tone_of_beds(at, mood), vec3(1), snow);
	green = vivid(green, 1.0 - 0.12 * foliage_mix);
	green *= mix(vec3(1), vec3(0.70, 0.90, 0.84), wet * (1.0 - night));  // without the sun it has little yellow
	// Dew lies on it like a breath of silver, thickest in the hollows.
	return mix(
		green, luminance(green) * vec3(1.1, 1.3, 1.12) + 0.015, dew * mix(0.1, 0.26, smoothstep(0.65, 0.35, patches)));
}

// The land rises and falls a little, and so do beds of tall grass: sides that look toward the sun are brighter.
float rolling(vec2 at) {
	const vec2 LIT = vec2(-0.431, 0.552);
	float beds = laid_out(at - 0.35 * LIT).b - laid_out(at + 0.35 * LIT).b;
	return clamp(1.0 + 1.5 * (noise(at * 0.31 + 80.0) - noise((at + LIT) * 0.31 + 80.0)) + 0.3 * beds, 0.7, 1.35);
}

const float TURF = 0.74;  // how bright the ground's pattern of blades is, seen from afar

// In strong wind pale waves run over the grass, where it lies down.
float combed(vec2 at) {
	if (wind <= 1.0) return 1.0;
	float band = gust(at);
	return 1.0 + (wind - 1.0) * (1.0 - wet) * (0.75 * smoothstep(0.55, 0.8, band) - 0.22 * smoothstep(0.45, 0.2, band));
}

// Full of water every green is deep, and under a grey sky quiet and a little blue.
vec3 green_in_rain(vec3 green) {
	// Petals and red leaves keep their colour.
	float day = wet * (1.0 - night) * smoothstep(-0.1, 0.1, (green.g - green.r) / max(green.g, 0.001));
	return vivid(green, 1.0 - 0.26 * day) * mix(vec3(1), vec3(0.98, 0.98, 1.15), day) * (1.0 - 0.46 * wet);
}

vec3 snow_white() { return vec3(0.69, 0.755, 0.855); }

#ifdef FRAGMENT
// By moonlight no green has yellow in it. Wherever the land faces the sky the rain shines on it, cool and in broad bands:
// so it has its form in the dark too. "clear": cloudless() there.
vec3 green_by_moon(vec3 green, vec2 at, float clear) {
	float dark = max(1.5 * moonlight, wet * smoothstep(0.05, 0.4, night));  // clouds hide the last of the sun
	if (dark <= 0.0) return green;
	float away = dark * (1.0 - beside_lamps(vec3(at.x, 0, at.y)));
	vec3 cool = green;
	cool.r = min(cool.r, mix(0.6 - 0.2 * wet, 1.3, smoothstep(0.6, 0.8, foliage_mix)) * cool.g);
	cool.b = max(cool.b, 0.32 * cool.g);
	float sheen = smoothstep(0.42, 0.7,
		noise(at * vec2(0.16, 0.3) + 0.9 * noise(at * 0.4) + 44.0) * 0.75 + noise(at * vec2(0.5, 0.9)) * 0.25);
	cool *= mix(vec3(1), vec3(0.72, 0.74, 0.76) + vec3(1.2, 1.15, 1.5) * sheen, wet);
	// In the gaps of a storm too.
	if (wet > 0.0) cool *= mix(vec3(1), vec3(0.7, 0.92, 1.4), smoothstep(0.9, 2.4, clear));
	return mix(green, cool, away * (1.0 - snow));
}

vec3 green_by_moon(vec3 green, vec2 at) { return green_by_moon(green, at, wet > 0.0 ? cloudless(at) : 1.0); }

// Single leaves on the ground. x: how far one covers it there, y: a number of its own.
vec2 fallen_leaf(vec2 at) {
	vec2 cell = floor(at);
	float own = random_of(cell + 21.0), turn = 40.0 * own;
	vec2 off = fract(at) - 0.5 - 0.36 * (vec2(random_of(cell + 5.0), random_of(cell + 12.0)) - 0.5);
	off = vec2(off.x * cos(turn) - off.y * sin(turn), off.x * sin(turn) + off.y * cos(turn));
	float wide = 0.19 * (1.0 - 5.5 * off.x * off.x);  // pointed at both ends
	return vec2(smoothstep(0.03, -0.03, abs(off.y) - wide), fract(own * 17.0));
}

// Sun that finds its way between the crowns lies in soft round spots, one in a cell. "uneven": their rims.
float dapple(vec2 at, float uneven) {
	vec2 cell = floor(at);
	float own = random_of(cell + 31.0), wide = 0.16 + 0.22 * own;
	vec2 off = fract(at) - 0.5 - (0.9 - 2.0 * wide) * (vec2(random_of(cell + 2.0), random_of(cell + 9.0)) - 0.5);
	return smoothstep(1.1 * wide, 0.25 * wide, length(off * vec2(0.85, 1.2)) + uneven) * step(0.25, own);
}

// Between the trunks lies what they have dropped, leaf on leaf, with cushions of moss, and spots of sun.
vec3 forest_floor(vec2 at, vec3 green, float grain) {
	float deep = textureLod(woods, floor_place(at), 0.0).r * (1.0 - snow);
	if (deep <= 0.0) return green;
	float fine = noise(at * 7.0) * 0.6 + noise(at * 17.0) * 0.4, fall = smoothstep(0.6, 0.8, foliage_mix);
	vec3 litter = vec3(0.11, 0.09, 0.047) * (0.5 + fine);
	// Many spots of sun in one place, and none in the next.
	float open = smoothstep(0.47, 0.62, noise(at * 0.37 + 40.0) * 0.72 + noise(at * 1.1 + 8.0) * 0.28), lit = 0.0;
	float uneven = 0.05 * noise(at * 9.0);
	for (int i = 0; i < LOOP(2); ++i) {
		if (open > 0.0) lit = max(lit, dapple(at * (1.7 + 1.3 * float(i)) + 7.0 * float(i), uneven));
		vec2 leaf = fallen_leaf(at * (5.3 + 1.6 * float(i)) + 13.0 * float(i));
		vec3 dry = mix(mix(vec3(0.16, 0.108, 0.052), vec3(0.33, 0.25, 0.115), leaf.y),
			mix(vec3(0.34, 0.10, 0.03), vec3(0.62, 0.34, 0.06), leaf.y), fall);
		litter = mix(litter, dry, leaf.x * step(0.2, fract(leaf.y * 7.0)));
	}
	// Cushions of moss are lit on the side of the sun.
	vec2 sunward = at + vec2(-0.1, -0.12);
	float high = noise(at * 2.1 + 5.0) * 0.7 + noise(at * 5.3) * 0.3,
		  beside = noise(sunward * 2.1 + 5.0) * 0.7 + noise(sunward * 5.3) * 0.3;
	vec3 cushions = mix(vec3(0.12, 0.20, 0.04), vec3(0.15, 0.15, 0.035), fall) * (0.35 + 1.3 * fine) *
					mix(0.6, 1.45, grain) * clamp(1.0 + 3.2 * (high - beside), 0.5, 1.6);
	// It reaches furthest out: litter with grass around it would look like a hole.
	float edge = smoothstep(1.0, 0.6, deep);
	vec3 lying = mix(litter, cushions, smoothstep(0.5, 0.6, high + 0.55 * (fine - 0.5) + (0.5 - 0.3 * fall) * edge));
	lying *= mix(0.8, 1.3, grain) *
			 (1.7 + vec3(3.1, 2.6, 1.6) * (0.6 + 0.8 * fine) * (open * lit) * (1.0 - wet) * (1.0 - night));
	// The blue of the night would make gravel of it.
	lying *= mix(vec3(1), vec3(2.7, 1.1, 0.45), 1.5 * moonlight * fall);
	float broken = 0.7 * (noise(at * 0.9 + 60.0) - 0.5) + 0.5 * (noise(at * 2.7 + 12.0) - 0.5);
	return mix(green, 1.25 * lying,
		0.95 * smoothstep(0.2, 0.7, deep + (broken + 0.3 * (fine - 0.5)) * smoothstep(0.0, 0.15, deep)));
}

// Eyes take snow for white in any light: its body is cool, its shade blue. Only what leans toward a low sun blushes, and
// only close to a lamp it is amber.
vec3 light_on_snow(vec3 light, vec3 at) {
	float lamps = smoothstep(0.02, 0.32, lamps_lit() * textureLod(floor_light, floor_place(at.xz), 0.0).r) *
				  smoothstep(4.2, 1.4, at.y);
	vec3 tint = vec3(1) + grade_high;
	float sky = luminance(ambient.rgb), sunny = luminance(sun.rgb) * to_sun.y, shines = luminance(light);
	float lit = smoothstep(0.9 * sky, 1.1 * sky + 0.8 * sunny, shines);
	float low_sun = smoothstep(0.62, 0.46, to_sun.y) * (1.0 - smoothstep(0.0, 0.5, night));
	vec3 white = mix(mix(vec3(0.80, 0.95, 1.22), vec3(0.74, 0.93, 1.30), low_sun),
		mix(vec3(0.965, 0.99, 1.06), vec3(0.97, 0.975, 1.12), low_sun), lit);
	white = mix(white, vec3(0.84, 0.97, 1.22), smoothstep(0.0, 0.5, night));
	white *= 1.0 + 0.5 * low_sun * lit;  // it catches more of it than the land does
	white = mix(white, vec3(1.5, 1.25, 1.14), low_sun * smoothstep(1.14, 1.45, shines / (sky + sunny)));
	white = mix(white, vec3(1.52, 0.93, 0.50), lamps);
	const float SOFT = 0.34;  // the pool of a lamp is amber up to its heart: more light than this would burn it white
	if (shines > SOFT) shines = mix(shines, SOFT + 0.3 * (shines - SOFT), lamps * smoothstep(0.2, 0.6, night));
	return mix(light, shines * white * luminance(tint) / tint, 0.92);
}
#endif
