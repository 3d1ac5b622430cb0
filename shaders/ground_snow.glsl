// Snow as it lies on the land, and the shapes that the wind gives to it and to sand.

uniform sampler2D snow_lies;  // see world/land/snow_relief.h

// Small waves in the open, steep on the side away from the wind.
float ripples(vec2 at) {
	float along = at.x * 3.1 + at.y * 1.3 + 3.2 * noise(at * 0.7 + 3.0) + 0.8 * noise(at * 2.6), part = fract(along);
	return smoothstep(0.0, 0.75, part) * smoothstep(1.0, 0.75, part);
}

// Prints in a row that bends a little. "row": how far apart rows are, "pace": how long a step; both in tiles. Returns the
// place within the step: x along the way from -0.5 to 0.5 of a step, y to its side in tiles, z which step it is, w 0 where
// the wind has filled them.
vec4 row_of_steps(vec2 way, float row, float pace) {
	float number = floor(way.y / row), bend = 1.9 * sin(way.x * 0.21 + number * 4.1) + 0.5 * sin(way.x * 0.57 + number);
	float along = way.x / pace;
	return vec4(fract(along) - 0.5, way.y - (number + 0.5) * row - bend, floor(along),
		step(0.5, noise(way * 0.11 + vec2(5.0, number))));
}

float print_at(vec2 from, vec2 size) { return smoothstep(1.0, 0.7, length(from / size)); }

// A hare leaps: two small prints behind each other, before them two long ones side by side. A bird walks.
float tracks(vec2 at) {
	vec4 hare = row_of_steps(vec2(0.83 * at.x + 0.56 * at.y, 0.83 * at.y - 0.56 * at.x), 17.0, 0.78);
	float found = 0.0;
	if (abs(hare.y) < 0.14 && hare.w > 0.0) {
		vec2 here = vec2(0.78 * hare.x, abs(hare.y));
		found = max(print_at(here - vec2(0.12, 0.062), vec2(0.075, 0.03)),
			print_at(vec2(abs(here.x + 0.12) - 0.055, here.y), vec2(0.036, 0.026)));
	}
	vec4 bird = row_of_steps(vec2(0.42 * at.x - 0.91 * at.y, 0.42 * at.y + 0.91 * at.x) + 40.0, 23.0, 0.2);
	if (abs(bird.y) < 0.12 && bird.w * noise(at * 0.21) > 0.6) {  // it soon flies on
		vec2 here = vec2(0.2 * bird.x, bird.y - 0.035 * (2.0 * mod(bird.z, 2.0) - 1.0));
		float toes = max(
			print_at(here, vec2(0.06, 0.011)), print_at(vec2(here.x - 0.02, abs(here.y) - 0.02), vec2(0.022, 0.012)));
		found = max(found, toes);
	}
	return found;
}

// What the wind builds of snow and sand: ridges in slow bows, each with a long back toward the wind and a front that falls
// steeply from its crest and looks away from the sun. Between them the land stays calm.
// Returns how high they are, 0 to 1. Dune grass stands on their crests: see crests() in world/scenery/scatter_kit.cpp.
float ridges(vec2 at) {
	const float APART = 5.8, CREST = 0.66;  // in tiles; as a part of that
	vec2 bent = at + 4.2 * vec2(noise(at * 0.17 + 5.0), noise(at * 0.17 + 45.0));
	float along = (0.5 * bent.x - 0.866 * bent.y) / APART, number = floor(along), part = along - number;
	float there =
		smoothstep(0.38, 0.72, noise(vec2(0.15 * (0.866 * bent.x + 0.5 * bent.y) + 7.3 * number, 3.7 * number)));
	float back = part / CREST, front = (1.0 - part) / (1.0 - CREST);
	return there * (part < CREST ? back * back : front * front);
}

// Whatever stands tells its place in whole tiles. The wind knows no corners: how near it is, with a soft and crooked edge.
vec2 blown_around(vec2 at) {
	return at + 0.9 * (vec2(noise(at * 0.9 + 70.0), noise(at * 0.9 + 90.0)) - 0.5) +
		   0.3 * (vec2(noise(at * 2.3), noise(at * 2.3 + 20.0)) - 0.5);
}

float near_foot(vec2 at) { return smoothstep(0.0, 1.1, textureLod(floor_light, floor_place(at), 0.0).b); }

vec4 relief(vec2 at) {
	vec4 lies = textureLod(snow_lies, floor_place(at), 0.0);
	return lies.b > 0.0 ? lies : vec4(0.5, 0.5, 0.5, 1.0);  // a map without that picture
}

// From close by it is no sheet: dents and crumbs, each lit from the side where the sun stands.
float crumbs_lit(vec2 at) {
	float pixel = length(fwidth(at)), lit = 0.0;
	if (pixel > 0.05) return 0.0;
	lit += 0.75 * smoothstep(0.05, 0.025, pixel) * (noise(at * 3.7) - noise(at * 3.7 + 0.42 * SUNWARD));
	lit += 0.6 * smoothstep(0.04, 0.018, pixel) * (noise(at * 11.0 + 5.0) - noise(at * 11.0 + 5.0 + 0.42 * SUNWARD));
	lit += 0.5 * smoothstep(0.024, 0.008, pixel) * (noise(at * 31.0 + 9.0) - noise(at * 31.0 + 9.0 + 0.42 * SUNWARD));
	return lit;
}

// Its colour, and how it leans. From a back that the sun reaches it falls off over a crest into soft blue; hollows are cooler
// than what lies high, and the wind has combed the open land.
vec3 snow_lying(vec2 at, float worn, float grain, out vec2 lean) {
	const float STEEP = 1.25;  // SNOW_STEEP
	vec4 lies = relief(at);
	vec2 slope = STEEP * (2.0 * lies.rg - 1.0), along = vec2(0.62 * at.x - 0.79 * at.y, 0.79 * at.x + 0.62 * at.y);
	float open = 1.0 - smoothstep(0.0, 0.5, worn),
		  combed_by_wind = noise(along * vec2(0.55, 2.6) + 1.6 * noise(at * 0.7)) - 0.5;
	float lit = dot(slope, SUNWARD) + 0.16 * combed_by_wind * open * smoothstep(0.5, 0.75, lies.b);
	lean = 0.4 * slope;
	// By day its body is a pale blue, so that white is left for what the sun lies on. A low sun makes all shade blue by itself.
	vec3 body = mix(vec3(0.61, 0.68, 0.785), vec3(0.50, 0.575, 0.69), full_day),
		 high = mix(vec3(0.90, 0.94, 1.0), vec3(1.05, 1.035, 1.01), smoothstep(0.3, 0.75, lies.b));
	vec3 white = body * (0.965 + 0.035 * grain) * high;
	vec3 sunny = mix(vec3(1.38, 1.28, 1.15), vec3(1.72, 1.56, 1.34), full_day);
	float in_parts = mix(0.25, 1.0, smoothstep(0.32, 0.66, noise(at * 1.1 + 17.0)));  // a long bank would be a stripe
	white *= mix(vec3(1), sunny, smoothstep(0.0, 0.42, lit) * in_parts);
	float shade = max(smoothstep(0.02, -0.62, lit), 0.9 * (1.0 - lies.a));
	white *= mix(vec3(1), mix(vec3(0.66, 0.74, 0.88), vec3(0.60, 0.72, 0.93), full_day), shade);
	float crumbs = open * crumbs_lit(at);
	white *= mix(vec3(1), crumbs > 0.0 ? vec3(1.14, 1.11, 1.07) : vec3(0.62, 0.72, 0.88), min(2.2 * abs(crumbs), 1.0));
	float foot = near_foot(blown_around(at)) * (1.0 - textureLod(woods, floor_place(at), 0.0).r);
	white *= mix(vec3(1), vec3(0.88, 0.93, 1.0), foot);
	return white * (1.0 - tracks(0.66 * at) * open * vec3(0.46, 0.34, 0.17));
}

// Beside a way it ends in a round lip that hangs over the outer stones: 1 below the snow. "laid": above 0.5 inside the way.
float lip(vec2 at, float laid) {
	float over = mix(0.67, 0.86, smoothstep(0.25, 0.75, 0.5 * noise(at * 0.43 + 12.0) + 0.5 * noise(at * 1.3 + 5.0)));
	return smoothstep(over + 0.05, over - 0.05, laid);
}

// On paving it thins out: first into soft patches, and feet have gone through it. "deep": below 0 there is none.
float thinning(vec2 at, float deep) {
	float grain = 0.65 * noise(at * 4.3) + 0.35 * noise(at * 10.0 + 7.0), much = smoothstep(-0.12, 0.5, deep);
	vec2 place = vec2(0.8 * at.x + 0.6 * at.y, 0.8 * at.y - 0.6 * at.x) * 2.7, cell = floor(place);
	vec2 way = place - cell - 0.5 - 0.5 * (vec2(random_of(cell), random_of(cell + 7.0)) - 0.5);
	much -= 0.45 * smoothstep(0.3, 0.2, length(way * vec2(1.5, 0.85))) * step(0.45, random_of(cell + 3.0)) *
			smoothstep(0.95, 0.6, much);
	return smoothstep(grain - 0.12, grain + 0.16, 1.15 * much - 0.06);
}

// A way that boots and carts have pressed hard: ruts with walls, prints, and where the snow is worn down, frozen earth. Returns
// the colour of the snow, and how much of the ground it hides.
vec4 driven_snow(vec2 at) {
	vec4 lies = relief(at);
	float rut = smoothstep(0.40, 0.33, lies.b), lit = dot(2.0 * lies.rg - 1.0, SUNWARD);
	float plates = noise(at * 0.8 + 3.0) * 0.6 + noise(at * 2.7) * 0.4;
	vec3 white = mix(vec3(0.41, 0.48, 0.595), vec3(0.50, 0.565, 0.665), smoothstep(0.3, 0.7, plates)) *
				 (0.97 + 0.06 * noise(at * 17.0));
	white *= mix(vec3(1), vec3(0.46, 0.58, 0.80), max(0.55 * rut, smoothstep(0.0, -0.4, lit)));
	white *= 1.0 + 0.4 * smoothstep(0.05, 0.45, lit);
	// Boots come and go along the way, some across it.
	for (int i = 0; i < 2; ++i) {
		vec2 place = (i == 0 ? at : at.yx + 31.7) * 2.7, cell = floor(place), light = i == 0 ? SUNWARD : SUNWARD.yx;
		float own = random_of(cell + 3.0), turn = 0.9 * (own - 0.5),
			  there = step(i == 0 ? 0.4 : 0.8, own) * (1.0 - rut);
		vec2 off = place - cell - 0.5 - 0.35 * (vec2(random_of(cell + 9.0), random_of(cell + 17.0)) - 0.5);
		off = vec2(off.x * cos(turn) - off.y * sin(turn), off.x * sin(turn) + off.y * cos(turn));
		light = vec2(light.x * cos(turn) - light.y * sin(turn), light.x * sin(turn) + light.y * cos(turn));
		float pit = print_at(off, vec2(0.34, 0.16)), rim = print_at(off + 0.07 * light, vec2(0.34, 0.16));
		white *= 1.0 - there * pit * (0.36 - 0.2 * rim) + 0.22 * there * rim * (1.0 - pit);
	}
	float much =
		noise(at * 0.55 + 61.0) * 0.5 + noise(at * 1.9 + 7.0) * 0.3 + noise(at * 6.3) * 0.2 - mix(0.7, 0.47, rut);
	float earth = smoothstep(0.0, 0.05, much);
	white *= 1.0 + 0.2 * smoothstep(-0.05, 0.0, much) * (1.0 - earth);
	return vec4(white, 1.0 - 0.9 * earth);
}

// How much further up or down than elsewhere the sea has eaten into it, as a height.
float washed_edge(vec2 at) {
	return 0.029 + 0.05 * (noise(at * 0.7 + 3.0) - 0.45) + 0.02 * (noise(at * 2.3) - 0.5) +
		   0.012 * (noise(at * 8.0) - 0.5);
}

// Where the sea has just drawn back: foam on the dark sand, here a soft heap, there a few threads.
float left_by_waves(vec2 at) {
	vec2 bent = at + 0.3 * vec2(noise(at * 2.3), noise(at * 2.3 + 40.0)) + vec2(0.03, -0.02) * time;
	float threads = 1.0 - abs(2.0 * noise(bent * vec2(1.7, 3.1)) - 1.0),
		  heaps = noise(bent * vec2(1.1, 2.3) + 9.0) * 0.7 + noise(bent * 6.7) * 0.3;
	return 0.85 * max(0.7 * smoothstep(0.72, 1.0, threads), smoothstep(0.4, 0.64, heaps));
}
