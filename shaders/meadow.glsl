// The lawn's colours, shared by the ground and the blades that grow on it, and the wind over both.
// More or less colour at the same brightness.
vec3 vivid(vec3 light, float amount) { return max(mix(vec3(luminance(light)), light, amount), 0.0); }

// What damp hollows, sunny dry ground and all between make of the green.
vec3 year_of_grass(float damp, float dry) {
	if (spring > 0.5) return mix(mix(vec3(0.92, 1.06, 0.62), vec3(0.66, 0.88, 0.62), damp), vec3(1.14, 1.16, 0.58), dry);
	if (summer > 0.5) return mix(mix(vec3(0.80, 0.86, 0.52), vec3(0.52, 0.66, 0.50), damp), vec3(1.12, 0.98, 0.56), dry);
	if (foliage_mix > 0.7) return mix(mix(vec3(0.74, 0.90, 0.56), vec3(0.46, 0.76, 0.50), damp), vec3(1.28, 0.96, 0.50), dry);
	return mix(mix(vec3(0.98, 0.97, 0.86), vec3(0.72, 0.84, 0.80), damp), vec3(1.22, 1.12, 0.92), dry);
}

// Grass changes colour tuft by tuft: where "much" is a half, every other one has.
float tuft_by_tuft(vec2 at, float much) {
	float own = clamp(0.5 + 1.9 * (noise(at * vec2(5.3, 4.1) + 11.0) * 0.6 + noise(at * vec2(12.7, 9.1)) * 0.4 - 0.5), 0.12, 0.88);
	return mix(much, smoothstep(-0.11, 0.11, much - own), mix(0.45, 0.85, foliage_mix));
}

// How the lawn is laid out: see Greens. Beyond the map it is all short.
vec4 laid_out(vec2 at) {
	vec2 place = floor_place(at);
	return any(greaterThan(abs(place - 0.5), vec2(0.5))) ? vec4(0) : textureLod(woods, place, 0.0);
}

// Three tones that one sees from afar: beds of tall grass, deep in their shade or golden late in the year, and the light
// lawn between them, palest where it is trodden short.
vec3 tone_of_beds(vec2 at, float mood) {
	float fall = smoothstep(0.5, 0.8, foliage_mix);
	// Late in the year no bed has an edge: its last tufts stand far out, and some in its heart are still green.
	vec2 strays = fall * 2.6 * (vec2(noise(at * 4.3 + 3.0), noise(at * 4.3 + 60.0)) - 0.5);
	float bed = smoothstep(0.2, 0.8, laid_out(at + strays).b + 0.4 * (noise(at * 2.3 + 3.0) - 0.5));
	vec3 tall = mix(vec3(0.56, 0.73, 0.68), vec3(1.16, 0.92, 0.56), fall), low = mix(vec3(1.03, 1.04, 0.95), vec3(0.92, 1.02, 0.90), fall);
	return mix(low, tall, mix(bed, tuft_by_tuft(at + 40.0, mix(0.14, 0.84, bed)), fall));
}

// Large soft areas, each of one mood, with cushions of clover, which stays green the longest.
vec3 meadow(vec2 at) {
	float broad = noise(at * 0.16), middle = noise(at * 0.47 + 7.0), fine = noise(at * 1.3 + 31.0);
	float patches = broad * 0.55 + middle * 0.3 + fine * 0.15;
	vec3 green = mix(grass_color.rgb, grass_alt.rgb, 0.62 * smoothstep(0.3, 0.8, patches));
	vec2 bent = at + 2.5 * broad;
	float mood = noise(bent * vec2(0.10, 0.15) + 17.0) * 0.8 + middle * 0.2;
	vec3 tint = year_of_grass(smoothstep(0.48, 0.32, mood), tuft_by_tuft(at, smoothstep(0.47, 0.72, mood)));
	vec2 aslant = vec2(0.8 * bent.x + 0.6 * bent.y, 0.8 * bent.y - 0.6 * bent.x);
	float clover = smoothstep(0.54, 0.76, noise(aslant * 0.55 + middle + 71.0) * 0.55 + fine * 0.2 + noise(at * 3.7 + 9.0) * 0.25);
	green *= mix(mix(tint, vec3(0.52, 0.80, 0.52), 0.5 * clover) * tone_of_beds(at, mood), vec3(1), snow);
	green = vivid(green, 1.0 - 0.12 * foliage_mix);
	green *= mix(vec3(1), vec3(0.70, 0.90, 0.84), wet * (1.0 - night));  // without the sun it has little yellow
	// Dew lies on it like a breath of silver, thickest in the hollows.
	return mix(green, luminance(green) * vec3(1.1, 1.3, 1.12) + 0.015, dew * mix(0.1, 0.26, smoothstep(0.65, 0.35, patches)));
}

// The land rises and falls a little: sides that look toward the sun are brighter.
float rolling(vec2 at) {
	const vec2 LIT = vec2(-0.431, 0.552);
	return clamp(1.0 + 1.5 * (noise(at * 0.31 + 80.0) - noise((at + LIT) * 0.31 + 80.0)), 0.72, 1.3);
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
	float day = wet * (1.0 - night) * smoothstep(-0.1, 0.1, (green.g - green.r) / max(green.g, 0.001));  // petals and red leaves keep their colour
	return vivid(green, 1.0 - 0.26 * day) * mix(vec3(1), vec3(0.98, 0.98, 1.15), day) * (1.0 - 0.46 * wet);
}

vec3 snow_white() { return vec3(0.69, 0.755, 0.855); }

#ifdef FRAGMENT
// Between the trunks lies what they have dropped, with cushions of moss, and spots of sun that find their way down.
vec3 forest_floor(vec2 at, vec3 green, float grain) {
	float deep = textureLod(woods, floor_place(at), 0.0).r * (1.0 - snow);
	if (deep <= 0.0) return green;
	float fine = noise(at * 7.0) * 0.6 + noise(at * 17.0) * 0.4, fall = smoothstep(0.6, 0.8, foliage_mix);
	vec3 litter = mix(vec3(0.12, 0.088, 0.036), mix(vec3(0.19, 0.125, 0.055), vec3(0.52, 0.22, 0.04), fall), fine * fine * 1.6);
	vec3 moss = mix(vec3(0.11, 0.20, 0.035), vec3(0.13, 0.125, 0.03), fall) * (0.6 + 0.8 * fine);
	// Moss reaches furthest out, and its tufts stand in the litter: bare, with grass around it, that would look like a hole.
	vec3 lying = mix(litter, moss, smoothstep(0.24 + 0.12 * fall, 0.5 + 0.06 * fall, noise(at * 0.8 + 5.0) * 0.6 + noise(at * 2.9) * 0.4 + 0.7 * (grain - 0.4) + 0.4 * (fine - 0.5) + (0.9 - 0.5 * fall) * smoothstep(1.0, 0.6 - 0.2 * fall, deep)));
	float sunny = smoothstep(0.62, 0.72, noise(at * 1.15 + 40.0) * 0.75 + noise(at * 3.1 + 8.0) * 0.25);
	lying *= (1.3 + 2.9 * sunny * (1.0 - wet) * (1.0 - night)) * mix(0.45, 1.5, grain);
	float broken = 0.7 * (noise(at * 0.9 + 60.0) - 0.5) + 0.5 * (noise(at * 2.7 + 12.0) - 0.5);
	return mix(green, 1.25 * lying, 0.9 * smoothstep(0.2, 0.85, deep + (broken + 0.3 * (fine - 0.5)) * smoothstep(0.0, 0.15, deep)));
}

// Eyes take snow for white in any light: its body is cool, its shade blue. Only what leans toward a low sun blushes, and
// only close to a lamp it is amber.
vec3 light_on_snow(vec3 light, vec3 at) {
	float lamps = smoothstep(0.02, 0.32, lamps_lit() * textureLod(floor_light, floor_place(at.xz), 0.0).r) * smoothstep(4.2, 1.4, at.y);
	vec3 tint = vec3(1) + grade_high;
	float sky = luminance(ambient.rgb), sunny = luminance(sun.rgb) * to_sun.y, shines = luminance(light);
	float lit = smoothstep(0.9 * sky, 1.1 * sky + 0.8 * sunny, shines);
	float low_sun = smoothstep(0.62, 0.46, to_sun.y) * (1.0 - smoothstep(0.0, 0.5, night));
	vec3 white = mix(mix(vec3(0.80, 0.95, 1.22), vec3(0.74, 0.93, 1.30), low_sun), mix(vec3(0.965, 0.99, 1.06), vec3(0.97, 0.975, 1.12), low_sun), lit);
	white = mix(white, vec3(0.84, 0.97, 1.22), smoothstep(0.0, 0.5, night));
	white *= 1.0 + 0.5 * low_sun * lit;  // it catches more of it than the land does
	white = mix(white, vec3(1.5, 1.25, 1.14), low_sun * smoothstep(1.14, 1.45, shines / (sky + sunny)));
	white = mix(white, vec3(1.52, 0.93, 0.50), lamps);
	const float SOFT = 0.34;  // the pool of a lamp is amber up to its heart: more light than this would burn it white
	if (shines > SOFT) shines = mix(shines, SOFT + 0.3 * (shines - SOFT), lamps * smoothstep(0.2, 0.6, night));
	return mix(light, shines * white * luminance(tint) / tint, 0.92);
}
#endif
