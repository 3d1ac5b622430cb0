// Rivers, ponds (kind 0) and what lies on sand: a creek and tide pool (from 1) and the sea (16). The opacity of a vertex tells how far out it is:
// 0 at a shore, 1 seven tiles from any; blue how deep. Its sway is the shade of planks above, and red tells that it flows:
// what stands freezes over in winter. Green: the way it flows, as a part of half a turn (0.5: toward the viewer); in ice
// there is a hole.
#include "meadow.glsl"
#include "rain.glsl"

float salt(float kind) { return max(kind - 1.0, 0.0) / 15.0; }

// In tiles: the sea runs up the sand and draws back.
float swell(vec2 at, float sea) {
	return sea * (0.019 * sin(time * 0.62 + at.x * 0.34 + at.y * 0.2) + 0.012 * sin(time * 0.41 - at.x * 0.21 + 1.0));
}
#ifdef VERTEX
void place(inout Point point) { point.at.y += swell(point.at.xz, salt(point.kind)); }
#else
// How the surface leans: low waves from several sides, bent by chance so that no pattern is seen.
vec2 waves(vec2 at) {
	vec2 bent = at + vec2(noise(at * 0.45 + time * 0.09), noise(at * 0.45 + 40.0 - time * 0.08)) * 1.6;
	vec2 slope = vec2(0.3, 1.0) * cos(dot(bent, vec2(0.9, 3.4)) + time * 1.0) * 0.55;
	slope += vec2(-0.5, 0.8) * cos(dot(bent, vec2(-2.6, 4.9)) + time * 1.35) * 0.4;
	slope += vec2(0.8, 0.6) * cos(dot(bent, vec2(6.1, 6.9)) - time * 1.7) * 0.25;
	return slope;
}

// What the trees let fall swims in loose rafts, and drifts: petals in spring, leaves in fall.
vec4 afloat(vec2 at) {
	bool fall = foliage_mix > 0.7;
	if (snow > 0.0 || !(fall || spring > 0.5)) return vec4(0);
	at += vec2(0.05 * time, 0.0) + 0.08 * vec2(sin(time * 0.6 + at.y), cos(time * 0.5 + at.x));
	float many = smoothstep(0.5, 0.74, noise(at * vec2(0.42, 0.8) + 12.0) * 0.7 + noise(at * 1.7) * 0.3) * 0.55,
		  fine = fall ? 3.4 : 5.2;
	vec2 cell = floor(at * fine),
		 way = fract(at * fine) - 0.5 - 0.45 * (vec2(random_of(cell + 5.0), random_of(cell + 12.0)) - 0.5);
	float chance = random_of(cell + 40.0), turn = chance * 40.0;
	if (chance > many) return vec4(0);
	way = vec2(way.x * cos(turn) - way.y * sin(turn), way.x * sin(turn) + way.y * cos(turn));
	float tint = fract(chance * 91.0);
	vec3 colour = fall ? mix(vec3(0.62, 0.19, 0.03), vec3(0.76, 0.46, 0.06), tint)
					   : mix(vec3(0.86, 0.46, 0.55), vec3(0.92, 0.76, 0.76), tint);
	return vec4(colour, smoothstep(0.27, 0.2, length(way * vec2(1.0, 1.7))));
}

// Where the swell catches the light: long, soft strokes that lie across the way to the shore and melt into each other.
float strokes(vec2 at, vec2 slope) {
	vec2 place =
		vec2(at.x * 0.75 + time * 0.03, at.y * 4.3 + 1.4 * sin(at.x * 0.9 + 0.5 * at.y) - time * 0.2) + 0.2 * slope;
	float long_ones = noise(place), short_ones = noise(place * vec2(2.9, 1.7) + 17.0);
	return smoothstep(0.52, 0.82, long_ones * 0.55 + short_ones * 0.45 + 0.08 * slope.y);
}

// Threads of foam around holes that open and close, 1 on them.
float threads(vec2 at) {
	vec2 cell = floor(at), part = at - cell;
	float first = 8.0, second = 8.0;
	for (int i = 0; i < LOOP(9); ++i) {
		vec2 other = vec2(i % 3, i / 3) - 1.0;
		float chance = random_of(cell + other);
		vec2 way = other + 0.5 + 0.4 * sin(vec2(40.0, 71.0) * chance + 0.5 * time) - part;
		float far = dot(way, way);
		second = min(second, max(first, far)), first = min(first, far);
	}
	// Here it is thick and full of small holes, there torn.
	float thick = 0.34 * noise(at * 0.7 + 0.05 * time) + 0.22 * noise(at * 2.9 + 30.0) - 0.12;
	return smoothstep(thick + 0.07, 0.4 * thick, sqrt(second) - sqrt(first)) * smoothstep(0.0, 0.12, thick);
}

// Long swells on their way in, in families, and between those the sea lies calm. x: light on the side toward the land, below
// 0 in the dark hollow behind the crest; y: how far the crest has passed, 0 to 1; z: how high it stands.
vec3 swells(vec2 at, float apart, float own) {
	float bent = 1.5 * noise(at * vec2(0.13, 0.09) + own) + 0.35 * noise(at * vec2(0.5, 0.3) + own);
	float passed = (at.y + 0.1 * at.x) / apart + bent + 0.11 * time, turn = 6.28319 * passed;
	float row = floor(passed), high = noise(vec2(at.x * 0.17 + 17.0 * row + 0.03 * time, own)),
		  next = noise(vec2(at.x * 0.17 + 17.0 * row + 17.0 + 0.03 * time, own));
	float part = passed - row;
	high = smoothstep(0.25, 0.75, mix(high, next, smoothstep(0.5, 0.8, part)));
	return vec3(-sin(turn + 0.7 * sin(turn)) * (0.35 + 0.65 * high), part, high);
}

// Turquoise over the sand, then green-blue, then deep blue, in soft tongues. On the sand grow meadows of weed, with stones
// among them: one sees them as far as light gets down.
vec3 sea_at(vec2 at, float far, vec2 slope) {
	far += 0.16 * (noise(at * vec2(0.22, 0.4) + 9.0) - 0.5) * smoothstep(0.0, 0.2, far);
	vec3 colour = mix(vec3(0.10, 0.50, 0.46), vec3(0.022, 0.28, 0.37), smoothstep(0.04, 0.4, far));
	colour = mix(colour, vec3(0.010, 0.098, 0.205), smoothstep(0.3, 0.95, far));
	float clear = smoothstep(0.07, 0.16, far) * smoothstep(0.66, 0.3, far);
	if (clear <= 0.0) return colour;
	vec2 bent = at + vec2(0.03 * slope.x + 0.05 * sin(0.8 * time + 1.3 * at.y), 0.03 * slope.y);
	float meadow =
		smoothstep(0.42, 0.66, noise(bent * vec2(0.3, 0.52) + 4.0) * 0.7 + noise(bent * vec2(1.1, 1.7)) * 0.3);
	float blades = noise(vec2(11.0 * bent.x + 2.0 * noise(bent * 1.9), 2.9 * bent.y)) * 0.6 +
				   noise(vec2(23.0 * bent.x, 6.1 * bent.y)) * 0.4;
	float grows = smoothstep(0.6, 0.7, 0.62 * meadow + 0.5 * blades);
	return mix(colour, mix(vec3(0.012, 0.10, 0.075), vec3(0.07, 0.22, 0.09), smoothstep(0.45, 0.75, blades)),
		clear * max(0.75 * grows, 0.35 * meadow));
}

// What lies on the bed of a stream: sand and gravel, and in drifts the stones that it has rolled round.
vec3 stream_bed(vec2 at) {
	vec2 place = at * vec2(3.4, 4.4) + 0.7 * vec2(noise(at * 4.7), noise(at * 4.7 + 40.0)), cell = floor(place),
		 part = place - cell, lean = vec2(0);
	float high = 0.0, own = 0.0, many = smoothstep(0.3, 0.62, noise(at * vec2(0.9, 0.7) + 15.0));
	for (int i = 0; i < LOOP(9); ++i) {
		vec2 other = vec2(i % 3, i / 3) - 1.0;
		float chance = random_of(cell + other + 61.0),
			  size = (0.24 + 0.34 * fract(chance * 37.0)) * mix(0.55, 1.0, many);
		vec2 way = (part - other - 0.2 - 0.6 * vec2(fract(chance * 91.0), chance)) / size;
		float here = 1.0 - dot(way, way);
		if (here > high) high = here, own = chance, lean = way;
	}
	vec3 gravel = mix(vec3(0.22, 0.15, 0.07), vec3(0.42, 0.30, 0.15), noise(at * 8.0) * 0.5 + noise(at * 23.0) * 0.5);
	vec3 grey = mix(vec3(0.15, 0.14, 0.12), vec3(0.40, 0.37, 0.31), fract(own * 13.0));
	vec3 stone = mix(grey, vec3(0.30, 0.18, 0.09), step(0.72, fract(own * 7.0)));
	stone *= 0.85 - 0.4 * dot(lean, vec2(0.3, 0.6));
	float rim = smoothstep(0.14, 0.0, high) * step(0.001, high);
	return mix(gravel, stone, smoothstep(0.0, 0.16, high)) * (1.0 - 0.35 * rim);
}

// On still water lies the dark green image of the bank behind it, longest where grass and bushes stand high.
float far_bank(vec2 at, vec2 slope) {
	float ripple = 0.05 * slope.y + 0.12 * (noise(at * vec2(2.0, 13.0) + vec2(0.0, 0.4 * time)) - 0.5),
		  high = 0.5 + 0.7 * noise(vec2(2.3 * at.x, 3.0)) + 0.35 * noise(vec2(7.0 * at.x, 9.0));
	// 0 in basins and rock pools, which have no such bank.
	float image = 0.0, here = textureLod(landscape, floor_place(at), 0.0).g;
	for (int i = 1; i <= 3; ++i) {
		float part = float(i) / 3.0;
		float land =
			here - textureLod(landscape, floor_place(at - vec2(0.4 * ripple, 1.5 * part * high + ripple)), 0.0).g;
		image = max(image, smoothstep(0.02, 0.1, land) * (1.25 - 0.75 * part));
	}
	return min(image, 1.0);
}

// The current: short fine glints that drift down the stream. "way": tiles along it, and across.
float current(vec2 way) {
	vec2 drawn = vec2(way.x - 0.8 * time, way.y + 0.35 * noise(way * vec2(0.4, 0.8) + 3.0) + 0.1 * noise(way * 1.7));
	float fine = smoothstep(0.76, 0.96, noise(drawn * vec2(1.3, 12.0))),
		  finer = smoothstep(0.8, 0.96, noise(drawn * vec2(2.1, 19.0) + 30.0));
	float together = smoothstep(0.5, 0.8, noise(drawn * vec2(0.45, 1.1) + 7.0)) *
					 smoothstep(0.3, 0.6, noise(drawn * vec2(3.7, 2.1)));
	return max(fine, 0.8 * finer) * together;
}

// The sea comes in: a thin edge that breaks off here and there, behind it threads around holes, and further out a crest or
// two on their way.
float surf(vec2 at, float deep, float sea, float lace) {
	vec2 drift = vec2(0.05, -0.04) * time;
	float here = smoothstep(0.25, 0.55, noise(at * 0.43 + 0.5 * drift));
	float edge = smoothstep(0.024, 0.004, deep + 0.02 * (noise(at * 3.3) - 0.5)) * (0.35 + 0.65 * lace);
	float behind = lace * smoothstep(0.15, 0.02, deep);
	float crest = fract(4.2 * deep + 0.075 * time + 0.5 * noise(at * vec2(0.33, 0.7)));
	crest = smoothstep(0.0, 0.03, crest) * smoothstep(0.2, 0.03, crest) * smoothstep(0.38, 0.2, deep) *
			smoothstep(0.06, 0.14, deep);
	float broken = smoothstep(0.5, 0.72, noise(at * vec2(0.55, 0.9) + 20.0 - drift)) * (0.25 + 0.75 * lace);
	return max(
		max(edge * mix(0.4, 0.85, here), behind * 0.75 * here), 0.7 * crest * broken * smoothstep(0.85, 1.0, sea));
}

// Fine, long and hardly bent, each with a shorter one that leaves it.
float cracks(vec2 at) {
	vec2 bent = at + 0.3 * vec2(noise(at * 1.3), noise(at * 1.3 + 20.0));
	vec3 lines = vec3(dot(bent, vec2(0.21, 0.07)), dot(bent, vec2(-0.09, 0.26)), dot(bent, vec2(0.17, -0.31)));
	vec3 off = abs(fract(lines) - 0.5) * vec3(4.5, 3.6, 2.8);  // in tiles, about
	vec3 here =
		smoothstep(vec3(0.35), vec3(0.6), vec3(noise(at * 0.6 + 9.0), noise(at * 0.6 + 30.0), noise(at * 0.8 + 50.0)));
	vec3 thin = smoothstep(vec3(0.03), vec3(0.008), off) * here;
	return max(max(thin.x, 0.8 * thin.y), 0.65 * thin.z) + 0.12 * here.x * smoothstep(0.16, 0.0, off.x);
}

// In winter the river keeps open, black and cold, between shelves of ice. These have grown from the banks plate by plate,
// and their outermost ones have come loose. x: 1 on a plate, y: how far it is to the next one, z: how near the open water.
// "rise": how the depth changes for each tile right and down.
vec3 plates(vec2 at, float depth, vec2 rise) {
	const float MANY = 1.6;  // a tile
	vec2 place = MANY * at + 0.3 * vec2(noise(at * 0.7), noise(at * 0.7 + 30.0)), cell = floor(place),
		 part = place - cell, heart = vec2(0);
	float nearest = 9.0, next = 9.0, own = 0.0;
	for (int i = 0; i < LOOP(9); ++i) {
		vec2 other = vec2(i % 3, i / 3) - 1.0, id = cell + other,
			 way = other + 0.15 + 0.7 * vec2(random_of(id + 3.0), random_of(id + 44.0)) - part;
		float far = dot(way, way);
		if (far < nearest) next = nearest, nearest = far, heart = way, own = random_of(id + 81.0);
		else next = min(next, far);
	}
	float apart = sqrt(next) - sqrt(nearest), there = depth + dot(rise, heart) / MANY,
		  reach = 0.13 + 0.24 * noise((place + heart) * 0.37 + 12.0);
	float loose = step(there, reach + 0.12) * step(0.5, own) * smoothstep(0.11, 0.15, apart - 0.12 * own);
	return vec3(max(step(there, reach), loose), apart, smoothstep(reach - 0.16, reach + 0.02, depth));
}

vec3 plate_of_ice(vec2 at, vec3 plate) {
	float blown =
		smoothstep(0.35, 0.6, noise(at * vec2(1.1, 1.9) + 8.0) * 0.65 + noise(at * 3.9) * 0.35 + 0.5 * (0.6 - plate.z));
	vec3 clear = mix(vec3(0.42, 0.63, 0.70), vec3(0.60, 0.76, 0.82), noise(at * 2.7));
	return mix(clear, vec3(0.80, 0.86, 0.93), blown) *
		   (1.0 - 0.3 * smoothstep(0.07, 0.02, plate.y) * (0.3 + 0.7 * plate.z));
}

// Dark and clear in its middle, with the sky on it; milky toward the banks, which reach over it; and a little snow that
// the wind has left in long thin drifts.
vec3 frozen_over(vec2 at, float depth) {
	float cloudy = noise(at * 0.8 + 3.0) * 0.7 + noise(at * 2.3) * 0.3,
		  from_bank = depth + 0.07 * (noise(at * 1.4 + 12.0) - 0.5);
	vec3 sheet = mix(vec3(0.13, 0.23, 0.27), vec3(0.27, 0.39, 0.43), smoothstep(0.3, 0.7, cloudy));
	sheet = mix(sheet, vec3(0.56, 0.67, 0.72), smoothstep(0.4, 0.05, from_bank));
	float shine = noise(vec2(0.5 * at.x + 0.9 * at.y, 0.1 * at.x));  // broad bands of sky
	sheet += vec3(0.08, 0.10, 0.11) * smoothstep(0.45, 0.7, shine);
	sheet += 0.45 * cracks(at) * vec3(0.9, 0.98, 1.0);
	vec2 wind_way = vec2(0.92 * at.x + 0.38 * at.y, 0.92 * at.y - 0.38 * at.x);
	float blown = noise(wind_way * vec2(0.45, 1.9) + 40.0) * 0.6 + noise(wind_way * vec2(1.6, 6.0) + 8.0) * 0.4;
	float lies = max(0.8 * smoothstep(0.66, 0.8, blown), smoothstep(0.08, 0.05, from_bank));
	return mix(sheet, vec3(0.76, 0.82, 0.90), lies);
}

// Somebody was here to fish: black water, and around it what the saw has thrown out. One in a square of four tiles.
vec4 hole(vec2 at) {
	vec2 cell = floor(at / 4.0), way = at - 4.0 * cell - 1.3 - 1.4 * vec2(random_of(cell + 2.0), random_of(cell + 8.0));
	float far = length(way), chips = 0.03 * sin(13.0 * atan(way.y, way.x)) * sin(5.0 * atan(way.y, way.x));
	vec3 colour = mix(vec3(0.01, 0.045, 0.07), vec3(0.70, 0.80, 0.88), smoothstep(0.27, 0.31, far + 0.4 * chips));
	return vec4(colour, smoothstep(0.46, 0.4, far + 2.0 * chips));
}

// Light on the waves of the open sea, and the foam that their crests leave behind. In a storm they break.
vec3 rolling(vec3 colour, vec2 at, vec3 sky, float out_there, float lace) {
	sky = mix(sky, luminance(sky) * vec3(0.86, 1.0, 1.08), 0.65);  // under a golden one it would be murky green
	float storm = min(1.4 * wet, 1.0) * smoothstep(0.9, 1.4, wind), grows = smoothstep(0.0, 1.0, out_there);
	vec3 large = swells(at, 3.3, 3.0), small = swells(at + vec2(0.0, 0.3 * at.x), 1.25, 29.0);
	float broad = noise(at * vec2(0.5, 2.6) + vec2(0.0, 0.2 * time)) * 0.6 +
				  noise(at * vec2(1.3, 6.1) + vec2(5.0, 0.3 * time)) * 0.4 - 0.5;
	float lean = (0.75 * large.x + 0.3 * small.x + 0.5 * broad) * grows;
	colour *= 1.0 + (0.42 + 0.2 * storm) * min(lean, 0.0);
	// Light falls through the top of a wave: there it is green.
	float through = (smoothstep(0.72, 0.98, large.y) + smoothstep(0.09, 0.0, large.y)) * large.z * grows;
	colour = mix(colour, colour * vec3(0.9, 1.5, 1.28) + 0.03 * sky, 0.75 * through);
	colour = mix(colour, sky, (0.2 + 0.1 * storm) * max(lean, 0.0));
	// It is thickest on the crest, and parts into a net behind it.
	float behind = large.y + 0.05 * (noise(at * 2.3) - 0.5),
		  patches = smoothstep(0.42, 0.7, noise(at * vec2(0.36, 0.5) + vec2(0.05 * time, 9.0)) + 0.32 * storm);
	float crest = smoothstep(0.93, 0.985, behind) + smoothstep(0.07 + 0.06 * storm, 0.0, behind),
		  trail = smoothstep(0.5 + 0.2 * storm, 0.0, behind) * (1.0 - step(0.93, behind));
	float on_crest = min(crest, 1.0) * (0.3 + 0.7 * lace + 0.3 * storm);
	float net = 0.42 * trail * lace * smoothstep(0.55, 0.85, large.z + 0.25 * storm);
	float foam = patches * smoothstep(0.3, 0.75, large.z + 0.3 * storm) * max(on_crest, net);
	foam *= grows;
	// The wind tears spray off them, in long threads.
	vec2 blown = vec2(at.x * 0.6 - 0.9 * time, at.y * 8.0 + 1.7 * at.x + 1.6 * noise(at * 0.7));
	float torn = smoothstep(0.62, 0.95, noise(blown));
	float squalls = smoothstep(0.45, 0.7, noise(at * vec2(0.7, 1.3) - vec2(0.5 * time, 0.0)));
	foam = max(foam, 0.3 * storm * grows * torn * squalls);
	vec3 white =
		sky * (1.25 + 1.1 * storm) + 0.3 * sun.rgb * (1.0 - min(1.5 * wet, 1.0)) + vec3(0.06, 0.09, 0.14) * moonlight;
	return mix(colour, white, min(0.8 * foam, 0.85));
}

// Squalls move over the sea in a rain by day: each a dark front, behind which it pours so hard that the water is white.
vec3 squall(vec3 colour, vec2 at, vec3 sky, float much) {
	float front = 0.11 * at.y + 0.045 * at.x + 0.5 * noise(at * vec2(0.21, 0.3)) - 0.035 * time, part = fract(front);
	float dark = smoothstep(0.0, 0.16, part) * smoothstep(0.62, 0.3, part),
		  pours = smoothstep(0.14, 0.34, part) * smoothstep(0.62, 0.4, part);
	vec2 blown = at - vec2(0.8 * time, 0.1 * time);
	float drops = smoothstep(
		0.45, 0.85, noise(blown * vec2(3.1, 13.0) + 0.8 * noise(at * 2.3)) * 0.5 + noise(blown * vec2(0.7, 2.9)) * 0.5);
	colour *= mix(vec3(1), vec3(0.56, 0.66, 0.72), much * dark);
	return mix(colour, sky, much * pours * (0.05 + 0.36 * drops));
}

// Sparks of all sizes, where the swell turns to the light: few, close together, soon gone.
float glitter(vec2 at) {
	vec2 cell = floor(at * vec2(4.5, 8.0)),
		 off = fract(at * vec2(4.5, 8.0)) - 0.3 - 0.4 * vec2(random_of(cell + 5.0), random_of(cell + 8.0));
	float beat = fract(random_of(cell) * 31.0 + time * 0.3), size = random_of(cell + 3.0);
	float gathered = smoothstep(0.62, 0.78,
		noise(at * vec2(0.3, 0.55) + vec2(time * 0.04, 50.0)) * 0.75 + noise(at * vec2(0.9, 2.1) - time * 0.07) * 0.25);
	float spark =
		smoothstep(0.06 + 0.3 * size * size, 0.02, length(off * vec2(0.6, 1.3))) * step(0.72, random_of(cell + 13.0));
	return spark * smoothstep(0.0, 0.1, beat) * smoothstep(0.35, 0.15, beat) * gathered;
}

// The sun or the moon lies on the water: a path toward the viewer that breaks up into ripples. "aside": on which side.
float path_of_light(vec2 at, vec2 slope, vec3 to_eye, float aside) {
	float off = (to_eye.x + aside) / (0.03 + 0.11 * to_eye.y), path = exp(-off * off);
	float ripple = noise(vec2(at.x * 3.1 + 0.5 * slope.x, at.y * 15.0 - 0.35 * time)) * 0.55 +
				   noise(vec2(at.x * 6.3, at.y * 23.0 + 0.5 * time)) * 0.45;
	float open = noise(at * vec2(0.5, 1.1) + vec2(3.0, 0.13 * time));  // it comes and goes with the swell
	float least = 0.88 - 0.29 * path * (0.6 + 0.5 * open);
	return smoothstep(0.0, 0.3, path) * smoothstep(least, least + 0.09, ripple);
}

// Lit windows and lamps lie on black water as strokes toward the eye: the lower one looks, the further they reach.
vec3 windows_mirrored(vec2 at, vec2 slope, vec3 to_eye) {
	if (burning_lamps() <= 0.0) return vec3(0);
	vec2 away = -to_eye.xz / max(to_eye.y, 0.16), lit = vec2(0);
	for (int i = 0; i < 5; ++i) {
		vec2 behind = 2.0 * textureLod(floor_light, floor_place(at + away * (0.25 + 0.3 * float(i))), 0.0).rg;
		lit += behind * behind * behind;
	}
	vec2 along = vec2(dot(at, normalize(vec2(to_eye.z, -to_eye.x))), dot(at, normalize(to_eye.xz)));
	float ripple = smoothstep(0.42, 0.72, noise(vec2(along.x * 1.3 + 0.3 * slope.x, along.y * 9.0 - 0.5 * time)));
	return vec3(1.0, 0.52, 0.2) * min(lit.r * (1.0 - lamps_out) + lit.g, 1.6) * (0.1 + 0.9 * ripple) * burning_lamps();
}

// Deep in the mines something lives in the lakes, and shines: in threads that open and close, brightest near the banks.
vec3 alight(vec2 at, vec2 slope, float deep) {
	vec2 bent = at + 0.5 * vec2(noise(at * 0.9 + 0.11 * time), noise(at * 0.9 + 40.0 - 0.09 * time)) + 0.04 * slope;
	float broad = 1.0 - abs(2.0 * noise(bent * vec2(0.8, 1.5) + vec2(0.0, 0.1 * time)) - 1.0),
		  fine = 1.0 - abs(2.0 * noise(bent * vec2(1.9, 3.6)) - 1.0);
	float threads = smoothstep(0.72, 1.0, broad) * (0.5 + 0.5 * fine) + 0.35 * smoothstep(0.86, 1.0, fine);
	float swarm = smoothstep(0.34, 0.64, noise(at * vec2(0.3, 0.55) + 0.03 * time));
	return vein.rgb * vein.a * ((0.05 + 0.5 * threads) * (0.12 + 0.88 * swarm) + 0.25 * smoothstep(0.3, 0.03, deep)) *
		   smoothstep(0.0, 0.04, deep);
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz;
	float far = piece.colour.a, depth = min(2.7 * far, 1.0), sea = salt(piece.kind),
		  deep = max(piece.colour.b * 0.7 - 0.15 + swell(at, sea), 0.0);
	// Fresh water has gnawed at its banks: it does not end where the land has its edge.
	float gnawed = 0.07 * noise(at * 2.1 + 40.0) + 0.05 * noise(at * 5.3);
	deep = max(deep - (1.0 - sea) * smoothstep(0.2, 0.08, deep) * gnawed, 0.0);
	// Over sand it spreads thin: its edge wanders, and one sees down to the ground.
	float sandy = step(0.5, piece.kind) * smoothstep(0.7, 0.4, sea);
	float wanders = 0.045 * noise(at * 1.9 + 11.0) + 0.025 * noise(at * 5.1) - 0.02;
	deep = max(deep - sandy * smoothstep(0.16, 0.03, deep) * wanders, 0.0);
	vec2 right = dFdx(at), below_it = dFdy(at), change = vec2(dFdx(depth), dFdy(depth));
	float area = right.x * below_it.y - right.y * below_it.x;
	vec2 rise =
		abs(area) > 1e-9
			? vec2(change.x * below_it.y - change.y * right.y, change.y * right.x - change.x * below_it.x) / area
			: vec2(0);
	vec2 slope = waves(at);
	vec3 to_eye = normalize(eye.xyz - piece.at);
	// Shade does not lie on water as on a floor: the waves break it, and most of what one sees comes from below.
	vec3 moved = piece.at + vec3(0.09 * slope.x, 0.0, 0.07 * slope.y);
	const vec3 UP = vec3(0, 1, 0);
	float lit = sunlight(moved, UP), far_lit = far_shade(moved);
	vec3 light = light_at(moved, UP, 0.0, lit * cloudless(moved.xz) * far_lit) *
				 (1.0 - 0.5 * smoothstep(0.1, 0.9, piece.sway + 0.04 * slope.x));
	light += mix(0.4, 0.75, sea) * (1.0 - lit) * sun.rgb * max(to_sun.y, 0.0) * far_lit * cloudless(at);

	float flows = piece.colour.r * (1.0 - sea);
	vec3 shallow = mix(vec3(0.06, 0.29, 0.19), vec3(0.035, 0.235, 0.18), flows),
		 far_out = mix(vec3(0.022, 0.135, 0.145), vec3(0.012, 0.105, 0.125), flows);
	shallow = mix(shallow, vec3(0.065, 0.36, 0.31), sandy), far_out = mix(far_out, vec3(0.014, 0.19, 0.22), sandy);
	vec3 cold = mix(vec3(1), vec3(0.62, 0.52, 0.68), snow);
	float down = min(smoothstep(0.0, mix(0.5, 0.8, sea), depth + 0.03 * slope.x), smoothstep(0.06, 0.46, deep));
	// A low sun must not turn the blue grey: gold lies on the crests.
	vec3 body_light = mix(light, luminance(light) * vec3(0.88, 1.0, 1.08), 0.65 * sea * (1.0 - night));
	vec3 colour = mix(mix(shallow, far_out, down), sea_at(at, far, slope), sea) * cold * body_light;
	float rainy = wet * (1.0 - night);  // it takes the colour, and the light
	colour = mix(colour, luminance(colour) * vec3(0.68, 0.90, 0.96), mix(0.3, 1.1, max(sea, 0.6 * sandy)) * rainy) *
			 (1.0 - mix(0.5, 0.52, sea) * rainy);

	// The sky lies on it: a soft sheen, strokes of light in the open, and over the shallows a net that opens and closes.
	vec3 sky = haze_color.rgb * (0.2 + 0.8 * luminance(light)) * vec3(0.72, 0.9, 1.05);
	colour = mix(colour, sky, 0.1 + 0.05 * slope.y * (1.0 - 0.8 * sea));
	float stroke = down * (1.0 - sea) * (1.0 - 0.7 * flows) * strokes(at, slope);
	colour = mix(colour, sky * 1.05, 0.07 * stroke) + vec3(0.015, 0.026, 0.043) * moonlight * stroke;
	float lace = 0.0;  // of foam
	if (sea > 0.0) {
		vec2 broad = vec2(noise(at * 1.1), noise(at * 1.1 + 40.0)),
			 fine = vec2(noise(at * 3.7), noise(at * 3.7 + 40.0));
		lace = threads(at * vec2(2.3, 3.9) + 1.5 * broad + 0.6 * fine);
	}
	if (sea > 0.0) colour = mix(colour, rolling(colour, at, sky, smoothstep(0.08, 0.3, far), lace), sea);
	if (sea * rainy > 0.0) colour = squall(colour, at, sky, min(1.4 * rainy, 1.0) * sea * smoothstep(0.15, 0.4, far));
	if (flows > 0.0) {
		float turn = 3.14159 * piece.colour.g;
		vec2 ahead = vec2(cos(turn), sin(turn));
		float glints = current(vec2(dot(at, ahead), dot(at, vec2(-ahead.y, ahead.x)))) * flows * flows *
					   smoothstep(0.03, 0.14, deep);
		colour = mix(colour, sky * 1.25, 0.36 * glints) + vec3(0.02, 0.034, 0.055) * moonlight * glints;
	}
	vec2 drawn = at * vec2(0.85, 1.35) + 0.3 * slope;
	float net =
		1.0 - abs(2.0 * (noise(drawn * 1.3 + time * 0.06) * 0.68 + noise(drawn * 2.9 - time * 0.05) * 0.32) - 1.0);
	net = smoothstep(0.8, 0.97, net) * (1.0 - down) * smoothstep(0.01, 0.07, deep);
	colour = mix(colour, sky * 1.1, 0.2 * net);
	vec3 normal = normalize(vec3(slope.x * 0.12, 1.0, slope.y * 0.12));
	float glint = pow(max(dot(normal, normalize(to_eye + to_sun.xyz + vec3(slope.x, 0, slope.y) * 0.25)), 0.0), 260.0);
	colour += sun.rgb * glint * 1.2;
	if (burning_lamps() > 0.0) {
		vec2 shine = vec2(0);
		for (int i = 0; i < LOOP(3); ++i) shine += mirrored_lamp(at, i);
		colour += vec3(1.0, 0.50, 0.21) * lamps_of(shine) *
				  smoothstep(0.35, 0.8, noise(vec2(at.x * 2.6 + 0.5 * slope.x, at.y * 8.0 - 0.6 * time)));
	}

	colour += mix(sun.rgb * 0.9, vec3(0.07, 0.10, 0.16), night) * glitter(at) * (1.0 - min(wet * 2.0, 1.0)) *
			  (1.0 - ice) * down * (1.0 - 0.7 * sea);

	colour += sky * 0.8 * splashes(at);
	if (indoors > 1.5) colour += alight(at, slope, deep);

	if (fract(outlook.a) < 0.25 && ice < 1.0 && indoors < 0.5) {  // not while rain or snow falls
		vec3 shine = moonlight > 0.0 ? vec3(0.34, 0.44, 0.58) * moonlight
									 : sun.rgb * mix(0.8, 0.3, smoothstep(0.55, 0.8, to_sun.y));
		colour += shine * path_of_light(at, slope, to_eye, 0.45 * to_sun.x) * down * (1.0 - ice) * mix(0.2, 1.0, sea);
	}

	// Over the shallows it thins out to a film: one sees the ground through it, and the sky on it.
	float murk = max(1.0 - exp(-mix(2.9 + 3.6 * sandy, 4.6 + 3.0 * snow, sea) * deep),
		0.97 * smoothstep(0.3, 0.75, depth) * smoothstep(0.25, 0.5, deep));
	float film = mix(0.08, 0.04, flows) * smoothstep(0.0, 0.02, deep);
	float opacity = murk + film * (1.0 - murk);
	colour = mix(sky, colour, murk / max(opacity, 0.001));
	opacity = max(opacity, 0.22 * net);
	// What flows is clear: one sees what it runs over.
	float bed = flows * smoothstep(0.0, 0.04, deep) *
				mix(1.0, 0.8 * smoothstep(0.46, 0.62, noise(at * 0.8 + 52.0) * 0.7 + noise(at * 2.7) * 0.3), sandy);
	if (bed > 0.0) {
		vec3 below = stream_bed(at + 0.03 * slope) * light *
					 mix(vec3(0.8, 0.84, 0.74), vec3(0.34, 0.55, 0.48), smoothstep(0.0, 0.4, deep));
		colour = mix(colour, mix(below, colour, 0.8 * opacity * smoothstep(0.05, 0.4, deep)), bed),
		opacity = mix(opacity, 1.0, bed);
	}
	if (sea < 0.3 && indoors < 0.5) {
		float image = 0.72 * far_bank(at, slope) * smoothstep(0.0, 0.03, deep) * smoothstep(0.3, 0.0, sea);
		vec3 bank = mix(vec3(0.006, 0.034, 0.014), vec3(0.05, 0.07, 0.08), snow) * light;
		opacity += image * (1.0 - opacity);
		colour = mix(colour, bank, image / max(opacity, 0.001));
	}
	float winter = min(1.2 * snow, 1.0) * (1.0 - sea) * piece.colour.r;
	if (winter > 0.0) {
		float lies = smoothstep(
			0.45, 0.8, noise(vec2(0.5 * at.x + 0.1 * slope.x, 2.1 * at.y + 0.1 * slope.y) + vec2(0.06 * time, 30.0)));
		vec3 black = mix(vec3(0.02, 0.105, 0.14), vec3(0.006, 0.045, 0.075), smoothstep(0.02, 0.3, deep)) * light;
		vec3 surface = mix(black, sky, 0.05 + 0.13 * lies + 0.5 * pow(1.0 - to_eye.y, 3.0));
		colour = mix(colour, surface, 0.85 * winter) + 0.3 * winter * windows_mirrored(at, slope, to_eye);
		opacity = mix(opacity, 1.0, winter * smoothstep(0.0, 0.05, deep));
	}
	// Fresh water ends at its bank in a thin bright line.
	float at_bank = smoothstep(0.0, 0.012, deep) * smoothstep(0.06, 0.022, deep);
	float broken = smoothstep(0.5, 0.75, noise(at * 1.6 + 0.07 * time) + 0.4 * night * wet);
	float line = (0.3 + 0.4 * night * wet) * (at_bank * broken * (1.0 - sea) * (1.0 - 0.6 * sandy));
	colour = mix(colour, sky * 1.15 + vec3(0.09, 0.13, 0.18) * moonlight, line);
	opacity = max(opacity, line);
	// In the dark foam is a pale line.
	float foam = sea > 0.0 ? surf(at, deep, sea, lace) * smoothstep(0.5, 0.95, sea) * smoothstep(0.62, 0.4, depth) *
								 (1.0 - ice) * (1.0 - 0.3 * night)
						   : 0.0;
	// At night the edge of the sea is one long pale line, in a storm a broad one: one sees where the land ends.
	float rough = min(1.4 * wet, 1.0), from_land = deep + 0.022 * (noise(at * 2.3 + 0.1 * time) - 0.5);
	float edge = smoothstep(0.0, 0.006, deep) * smoothstep(0.045 + 0.03 * rough, 0.015, from_land) *
				 (0.5 + 0.5 * noise(at * vec2(1.3, 2.1) - 0.08 * time));
	edge *= smoothstep(0.3, 0.8, night) * smoothstep(0.3, 0.8, sea) * (1.0 - ice);
	foam = max(foam, 0.85 * edge);
	colour = mix(colour, vec3(0.80, 0.90, 0.90) * light + vec3(0.10, 0.13, 0.17) * moonlight, foam),
	opacity = max(opacity, foam);

	vec4 thing = afloat(at);
	thing.a *= (1.0 - ice) * mix(1.0, smoothstep(0.75, 0.35, depth), sea);  // the sea carries them off
	colour = mix(colour, thing.rgb * light, thing.a), opacity = max(opacity, thing.a);

	// The sea stays open, and the middle of what flows.
	vec3 plate = vec3(0);
	if (winter > 0.0) {
		const vec2 THICK = vec2(0.0, 0.085);  // seen from here, in tiles
		plate = plates(at, depth, rise);
		float side = plates(at - THICK, depth - dot(rise, THICK), rise).x * (1.0 - plate.x);
		colour = mix(colour, vec3(0.20, 0.42, 0.50) * light, side * winter), opacity = max(opacity, side * winter);
	}
	float frozen = max(ice, min(1.2 * snow, 1.0) * (1.0 - sea) * mix(1.0, plate.x, piece.colour.r));
	if (frozen > 0.0) {
		vec3 sheet = mix(frozen_over(at, depth), plate_of_ice(at, plate), piece.colour.r * (1.0 - ice));
		vec4 cut = hole(at);
		// A feast has its own.
		sheet = mix(sheet, cut.rgb, cut.a * (1.0 - ice) * piece.colour.g * (1.0 - piece.colour.r));
		colour = mix(colour, sheet * light_on_snow(light, piece.at), frozen), opacity = mix(opacity, 0.98, frozen);
	}
	// Morning mist would make black water grey.
	return vec4(mix(hazed(colour, piece.at), colour, 0.55 * winter * (1.0 - frozen)), opacity);
}
#endif
