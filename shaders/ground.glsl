// The land. A vertex has the colour of its earth, and as opacity how much grass grows there; its sway tells how much of the
// land around is of the same kind.
// Each kind (GroundLook::Kind) is a shader of its own, ground_sand.glsl and so on: one that knew them all would take the
// processor seconds to make, and three times as long to draw.
#ifndef KIND
#define KIND NATURAL
#endif
#include "meadow.glsl"
#include "rain.glsl"
#ifdef VERTEX
void place(inout Point point) {}
#else
uniform vec3 rings;          // the middle of a square, and how far from it stones lie in circles
uniform sampler2D turf_tex;  // red: light and dark blades, green: warm and cool ones, blue: clover and bare spots

const float NATURAL = 0.0, PAVING = 1.0, BOARDS = 2.0, SAND = 3.0, SLABS = 4.0, CAVE = 5.0, LANE = 6.0;
bool is(float wanted) { return KIND == wanted; }

struct Surface {
	vec3 colour;
	vec2 slope;  // how the little unevenness leans
	float gloss;
	float low;  // 1 in the joints
};

// Stones that fill the plane, one in a cell. The nearest is found by a look at all nine cells around a place; who needs
// stones of several sizes looks for them in one loop (see LOOP).
struct Search {
	float nearest, next, own;
	vec2 away;
};
Search search() { return Search(9.0, 9.0, 0.0, vec2(0)); }

void look(inout Search found, int i, vec2 at, float uneven) {
	vec2 cell = floor(at), other = vec2(i % 3, i / 3) - 1.0, id = cell + other;
	float chance = random_of(id);
	vec2 way = at - cell - other - 0.5 - (vec2(chance, random_of(id + 17.3)) - 0.5) * uneven;
	float distance = dot(way, way);
	if (distance < found.nearest) found = Search(distance, found.nearest, chance, way);
	else found.next = min(found.next, distance);
}

// x: how far from the joint, y: a number of the stone's own, zw: from its middle.
vec4 stone_of(Search found) {
	return vec4(sqrt(found.next) - sqrt(found.nearest), fract(found.own * 7.31), found.away);
}

vec4 stones(vec2 at, float uneven) {
	Search found = search();
	for (int i = 0; i < LOOP(9); ++i) look(found, i, at, uneven);
	return stone_of(found);
}

// The same, but laid in circles around a middle.
const float RING = 0.36;  // tiles from one circle to the next
vec4 setts(vec2 from) {
	float far = length(from) + 0.05 * (noise(from * 1.7) - 0.5), ring = floor(far / RING),
		  around = 6.28319 * (ring + 0.5) * RING;
	float count = max(floor(around / 0.47), 1.0), wide = around / count;
	float place = (atan(from.y, from.x) / 6.28319 + 0.5) * count + 7.0 * random_of(vec2(ring, 5.0));
	vec2 off = vec2((fract(place) - 0.5) * wide, (fract(far / RING) - 0.5) * RING);  // along the circle, outward
	vec2 inner = vec2(0.5 * wide, 0.5 * RING) - abs(off), outward = from / max(far, 0.01);
	float edge = min(min(inner.x, inner.y), 0.8 * (inner.x + inner.y) - 0.03) - 0.02 * noise(from * 9.0);
	return vec4(5.5 * edge, random_of(vec2(mod(floor(place), count), ring + 40.0)),
		2.5 * (outward * off.y + vec2(-outward.y, outward.x) * off.x));
}

// Those of a way, with a wide slab now and then, for which others have been cut. "many": stones a tile.
vec4 flags(vec2 at, inout vec2 many) {
	const vec2 FEWER = vec2(1.2, 1.4);
	vec2 place = at * many + 0.2 * noise(at * 3.0) + 0.5 * vec2(noise(at * 0.31 + 3.0), noise(at * 0.31 + 50.0));
	Search large = search(), small = search();
	for (int i = 0; i < LOOP(9); ++i) {
		look(large, i, at * FEWER + 9.0, 0.7);
		look(small, i, place, 0.75);
	}
	vec4 wide = stone_of(large);
	float inside = 1.0 - textureLod(landscape, floor_place(at - wide.zw / FEWER), 0.0).a;
	if (fract(wide.y * 19.0) > 0.8 && inside > 0.75) {
		// Not where a footpath runs out of the way: the slab would end at the first blade of grass.
		vec2 heart = at - wide.zw / FEWER;
		for (int i = 0; i < 4; ++i)
			inside = min(inside,
				1.0 - textureLod(landscape, floor_place(heart + 0.42 * vec2((i & 1) * 2 - 1, (i & 2) - 1)), 0.0).a);
	}
	if (fract(wide.y * 19.0) > 0.8 && inside > 0.5) {
		many = FEWER;
		return vec4(max(wide.x - 0.05, 0.0) * 1.7, wide.yzw);
	}
	return stone_of(small);
}

Surface earth(vec2 at, vec3 colour) {
	float clods = noise(at * 4.3) * 0.55 + noise(at * 13.0) * 0.45;
	return Surface(colour * (0.76 + 0.42 * clods),
		vec2(noise(at * 13.0 + 3.0) - 0.5, noise(at * 13.0 + 9.0) - 0.5) * 0.35, 0.0, 0.0);
}

// What several functions ask for, told once for the place that is drawn.
vec3 green_here;   // meadow(), of which much is made
vec4 floor_here;   // floor_light
float clear_here;  // cloudless()

#include "ground_earth.glsl"
#include "ground_snow.glsl"
#include "ground_rain.glsl"

const vec3 SOIL = vec3(0.19, 0.115, 0.055), TRODDEN = vec3(0.254, 0.144, 0.06);

vec2 laid_slope;  // how the way's "laid" changes from here on, for each tile right and down

vec2 slope_of(float value, vec2 at) {
	vec2 right = dFdx(at), down = dFdy(at), change = vec2(dFdx(value), dFdy(value));
	float area = right.x * down.y - right.y * down.x;
	return abs(area) > 1e-9
			   ? vec2(change.x * down.y - change.y * right.y, change.y * right.x - change.x * down.x) / area
			   : vec2(0);
}

// Trodden turf keeps some of its green, least in the middle.
vec3 trodden(vec2 at, vec3 earth, float walked, float much) {
	float bare = smoothstep(0.35, 0.95, walked + 0.5 * (noise(at * 1.9 + 8.0) - 0.5));
	return mix(earth, green_here * 0.62, much * mix(0.68, 0.1, bare));
}

vec3 mossy(vec2 at) { return green_here * (0.62 + 0.5 * noise(at * 15.0) * noise(at * 6.0 + 5.0)); }

Surface sand(vec2 at, vec3 colour, float worn, float print);

// Whole stones up to the last one: toward the edge single ones are missing, and some lie apart.
// "laid": above 0.5 inside the way, less beside it.
Surface paving(vec2 at, vec3 colour, float walked, float laid) {
	float ring = floor(distance(at, rings.xy) / RING), last = floor(rings.z / RING) - 1.0;
	bool round = ring <= last;
	vec2 many = vec2(2.5, 2.9);  // stones a tile
	vec4 stone = round ? setts(at - rings.xy) : flags(at, many);
	if (round && (ring == last || ring == last - 5.0)) colour *= vec3(0.70, 0.71, 0.76);  // dark stones close a circle
	else if (round) colour *= vec3(1.07, 1.04, 0.98);
	vec2 heart = stone.zw / many;
	float inside = 1.0 - textureLod(landscape, floor_place(at - heart), 0.0).a;
	laid -= clamp(dot(laid_slope, heart), -0.4, 0.4);
	if (many.x > 2.0 && min(inside, 3.0 * laid - 0.8) < 0.06 + 0.5 * stone.y * stone.y) {
		// Beside the way, too, a footpath is what it is further on.
		float in_sand = smoothstep(0.18, 0.27, colour.r - colour.b);
		Surface soil = earth(at, mix(mix(colour * 0.7, SOIL, 0.75), colour * vec3(1.2, 1.06, 0.85), in_sand));
		float path = smoothstep(0.1, 0.4, walked) * smoothstep(0.6, 0.45, laid);
		soil.low = 1.6;  // there snow stays
		if (path > 0.0)
			soil.colour =
				mix(soil.colour, trodden(at, worked_earth(at, TRODDEN, walked, 0.0).colour, walked, 1.0), path);
		// No gardener has cut an edge: moss and short turf grow up to the last stones.
		float over = smoothstep(0.34, 0.52,
						 noise(at * 1.2 + 4.0) * 0.55 + noise(at * 4.3 + 9.0) * 0.45 + 0.22 * (1.0 - walked)) *
					 (1.0 - 0.75 * path * walked);
		soil.colour = mix(soil.colour, mossy(at), over * (1.0 - in_sand) * (1.0 - snow));
		if (in_sand > 0.0) {
			Surface blown = sand(at, vec3(0.722, 0.561, 0.278), walked, 0.0);
			soil =
				Surface(mix(soil.colour, blown.colour, in_sand), mix(soil.slope, blown.slope, in_sand), 0.0, soil.low);
		}
		return soil;
	}
	float top = smoothstep(0.05, 0.2, stone.x),
		  worn = noise(at * 0.23 + 3.0) * 0.65 + noise(at * 0.9) * 0.35 + 0.16 * (walked - 0.7);
	vec3 tint = mix(vec3(0.82, 0.85, 0.95), vec3(1.12, 1.02, 0.86), stone.y) * (0.78 + 0.36 * fract(stone.y * 5.7));
	tint *= mix(vec3(0.78, 0.8, 0.8), vec3(1.06, 1.02, 0.95), smoothstep(0.3, 0.65, worn));
	// Where few people walk, grass comes up between the stones.
	float seldom = smoothstep(0.58, 0.3, worn + 0.3 * (noise(at * 2.1 + 7.0) - 0.5));
	float outer = round ? 0.0 : smoothstep(0.95, 0.35, inside + 0.5 * (noise(at * 0.8 + 15.0) - 0.5));
	float green = max(seldom, outer);
	float in_sand = smoothstep(0.18, 0.27, colour.r - colour.b);
	vec3 joint = mix(colour * mix(vec3(0.4, 0.38, 0.32), vec3(0.72, 0.68, 0.62), in_sand), green_here * 0.6,
		green * (1.0 - snow) * (1.0 - in_sand));
	// The outer ones have sunk in, and it creeps over their rims.
	float sunk = round || snow > 0.0 ? 0.0 : smoothstep(0.9, 0.25, min(inside, 3.0 * laid - 0.8)) * (1.0 - in_sand);
	if (sunk > 0.0) {
		float over = sunk * smoothstep(0.05, -0.08,
								stone.x - 0.34 * sunk * noise(at * 3.1 + 40.0) - 0.12 * (noise(at * 11.0) - 0.5));
		colour = mix(colour, mossy(at) / tint, over), joint = mix(joint, mossy(at) * 0.8, sunk),
		top = mix(top, 1.0, over);
	}
	return Surface(
		mix(joint, colour * tint * (0.93 + 0.14 * noise(at * 19.0)), top), stone.zw * 0.5 * top, 0.25 * top, 1.0 - top);
}

vec2 lane_stones(vec2 at) { return at * 3.1 + 0.25 * noise(at * 2.0); }

Surface lane(vec2 at, vec3 colour, vec4 stone) {
	float worn = noise(at * 2.1) * 0.6 + noise(at * 6.3) * 0.4;
	vec3 earth = colour * mix(vec3(0.74, 0.68, 0.62), vec3(1.04, 1.0, 0.95), worn) * (0.93 + 0.14 * noise(at * 23.0));
	float there = step(0.62, stone.y), round = 1.0 - smoothstep(0.2, 0.34, length(stone.zw) / (0.7 + 0.5 * stone.y));
	vec3 pebble = colour * mix(vec3(0.8, 0.82, 0.9), vec3(1.12, 1.08, 1.0), fract(stone.y * 13.0));
	float shade = smoothstep(0.1, 0.42, length(stone.zw - vec2(0.05, 0.07)));
	earth *= mix(1.0, 0.82 + 0.18 * shade, there);
	return Surface(mix(earth, pebble, there * round), stone.zw * there * round * 0.9, 0.1 * there * round, 0.0);
}

Surface lane(vec2 at, vec3 colour) { return lane(at, colour, stones(lane_stones(at), 0.9)); }

Surface boards(vec2 at, vec3 colour) {
	float row = floor(at.y * 4.0), shift = random_of(vec2(row, 3.0)) * 3.0;
	vec2 plank = vec2((at.x + shift) / 2.6, at.y * 4.0);
	float own = random_of(vec2(floor(plank.x), row));
	vec2 edge = min(fract(plank), 1.0 - fract(plank)) * vec2(2.6, 0.25);
	float seam = smoothstep(0.0, 0.016, min(edge.x, edge.y));
	float grain = noise(vec2(at.x * 2.2 + own * 40.0, at.y * 46.0)) * 0.6 +
				  noise(vec2(at.x * 6.0, at.y * 90.0 + own * 9.0)) * 0.4;
	vec3 wood = colour * (0.84 + 0.24 * own) * (0.86 + 0.26 * grain);
	return Surface(mix(colour * 0.4, wood, seam),
		vec2(0, (1.0 - smoothstep(0.0, 0.03, edge.y)) * (fract(plank.y) < 0.5 ? -0.5 : 0.5)), 0.35 * seam, 0.0);
}

Surface slabs(vec2 at, vec3 colour) {
	vec2 slab = at * 2.0, own = floor(slab);
	vec2 edge = min(fract(slab), 1.0 - fract(slab)) * 0.5;
	float seam = smoothstep(0.004, 0.02, min(edge.x, edge.y));
	float shade = 0.9 + 0.12 * random_of(own) + (mod(own.x + own.y, 2.0) < 0.5 ? 0.05 : -0.03);
	return Surface(mix(colour * 0.62, colour * shade * (0.95 + 0.1 * noise(at * 9.0)), seam), vec2(0), 0.3 * seam, 0.0);
}

// What feet have left on a path of sand: dark where a step went in, light at its rim.
float steps(vec2 at, float worn) {
	vec2 place = vec2(0.8 * at.x + 0.6 * at.y, 0.8 * at.y - 0.6 * at.x) * 3.1, cell = floor(place);
	vec2 way = place - cell - 0.5 - 0.55 * (vec2(random_of(cell), random_of(cell + 7.0)) - 0.5);
	float there = smoothstep(0.25, 0.8, worn + 0.8 * random_of(cell + 3.0) - 0.5);
	return smoothstep(0.32, 0.14, length(way * vec2(1.25, 0.9))) * there * (0.16 + 0.5 * way.y);
}

float dune(vec2 at) { return 0.6 * ridges(at) + 0.4 * noise(at * vec2(0.25, 0.38) + 7.0); }

// Low dunes whose sides one takes for sand, not for the shade of something: broad, soft and hardly darker. Here and there
// lie ripples. Toward the sea it is flat and damp. Where people walk it is trodden and full of their steps; elsewhere
// single ones have crossed it.
Surface sand(vec2 at, vec3 colour, float worn, float print) {
	const float PACE = 1.3;  // tiles: what is steeper is evened out
	float sea = textureLod(landscape, floor_place(at), 0.0).b, open = 1.0 - worn,
		  calm = open * smoothstep(0.7, 0.2, sea);
	vec3 highs = vec3(0);  // here, and a pace to the right and down
	for (int i = 0; i < LOOP(3); ++i) highs = vec3(highs.yz, dune(at + PACE * vec2(i == 1, i == 2)));
	float high = highs.x;
	vec2 slope = (high - highs.yz) * calm / PACE;
	float lit = dot(slope, SUNWARD), wave = ripples(at * 1.25);
	float blown = smoothstep(0.16, 0.5, high) * smoothstep(-0.2, 0.16, lit) * calm * (1.0 - 0.7 * wet);
	float grain = random_of(floor(at * 31.0)), speck = random_of(floor(at * 17.0) + 5.0);
	vec3 tone = colour *
				mix(vec3(1.05, 1.04, 1.02), vec3(0.86, 0.84, 0.86), smoothstep(0.16, -0.34, lit) * (1.0 - 0.5 * night));
	tone *= mix(1.0, 0.82 + 0.23 * wave, blown) * (0.94 + 0.12 * grain);
	float grit = speck > 0.988 ? 0.25 : speck < 0.007 ? -0.24 : 0.0;
	tone *= 1.0 + grit * smoothstep(0.42, 0.2, length(fract(at * 17.0) - 0.5));
	float damp = smoothstep(0.5, 0.9, sea + 0.16 * (noise(at * 0.8 + 3.0) - 0.5));
	tone *= mix(vec3(1), vec3(0.80, 0.76, 0.71), damp);
	tone *= 1.0 - 0.07 * worn - 0.8 * print - 0.4 * tracks(at + 17.0) * open;
	return Surface(tone, 0.16 * slope + vec2(0.25, 0.1) * (wave - 0.5) * blown, 0.45 * damp, 0.0);
}

// Rock that has split into slabs, each a little tilted: the same facets as those of the walls. Here a slab has broken into
// small ones, there grit has drifted over them.
Surface cave(vec2 at, vec3 colour) {
	vec2 bent =
		at + 0.55 * vec2(noise(at * 0.8), noise(at * 0.8 + 31.0)) + 0.05 * vec2(noise(at * 5.1), noise(at * 5.1 + 9.0));
	float broken = smoothstep(0.56, 0.6, noise(at * 0.55 + 40.0) * 0.75 + noise(at * 1.9) * 0.25);
	vec4 slab = stones(bent * 0.66, 1.0), piece = stones(bent * 2.1 + 5.0, 0.95);
	float own = fract(slab.y * 5.3), grain = noise(at * 7.0) * 0.5 + noise(at * 19.0) * 0.3 + noise(at * 43.0) * 0.2;
	vec2 lean = (vec2(fract(slab.y * 23.7), fract(slab.y * 57.3)) - 0.5) * 0.95;
	float joint = slab.x / 0.66, crack = 0.018 + 0.05 * noise(at * 1.3 + 3.0);  // in tiles
	// Chipped edges.
	lean += slab.zw / max(length(slab.zw), 0.01) * 0.75 * smoothstep(crack + 0.09, crack + 0.05, joint);
	float tone = 0.76 + 0.34 * own;
	if (broken > 0.0) {
		float gap = piece.x / 2.1;
		joint = mix(joint, min(joint, gap + 0.01), broken), tone = mix(tone, 0.72 + 0.5 * piece.y, broken);
		lean = mix(lean, 1.5 * piece.zw, broken);
	}
	vec3 rock = colour * tone * (0.7 + 0.6 * grain) * mix(0.5, 1.0, smoothstep(crack - 0.015, crack + 0.012, joint));
	float grit = smoothstep(0.5, 0.72,
		noise(at * 0.42 + 70.0) * 0.7 + noise(at * 1.5 + 4.0) * 0.3 + 0.1 * (grain - 0.5) - 0.5 * min(joint, 0.2));
	float speck = noise(at * 31.0 + 7.0);
	rock = mix(rock, colour * (0.66 + 0.3 * grain) * (0.8 + 0.55 * smoothstep(0.3, 0.8, speck)), 0.85 * grit);
	return Surface(rock, lean * (1.0 - 0.8 * grit), 0.2 * (1.0 - grit), 0.0);
}

// What drips from the roof gathers in still, shallow pools: one sees the rock through them, and a light along their rims.
vec3 cave_pools(vec2 at, vec3 light) {
	if (vein.a <= 0.0) return light;
	vec2 bent = at + 0.6 * vec2(noise(at * 1.2), noise(at * 1.2 + 50.0));
	float deep = noise(bent * vec2(0.42, 0.6) + 17.0) * 0.78 + noise(bent * 1.9) * 0.22 - 0.665;
	float pool = vein.a * smoothstep(0.0, 0.02, deep), shore = vein.a * smoothstep(-0.07, 0.0, deep);
	light *= 1.0 - 0.3 * shore;
	if (pool <= 0.0) return light;
	float lies = smoothstep(0.45, 0.8, noise(vec2(at.x * 0.9, at.y * 3.1 + 0.07 * time)));
	float edge = smoothstep(0.016, 0.004, abs(deep - 0.011));
	vec3 above = textureLod(floor_light, floor_place(at + vec2(0.0, -1.6)), 0.0).rgb;
	vec3 seen =
		light * vec3(0.42, 0.52, 0.58) + lies * (0.05 * luminance(ambient.rgb) * vec3(0.5, 1.0, 1.5) + 0.04 * above);
	return mix(light, seen + 0.45 * edge * light, pool);
}

Surface pattern(vec2 at, vec3 colour, float worn, float print, float around) {
	if (is(PAVING)) return paving(at, colour, worn, around);
	if (is(LANE)) {
		Surface way = lane(at, colour);
		way.colour *= 1.0 - 0.13 * ruts(at, worn);
		return way;
	}
	if (is(BOARDS)) return boards(at, colour);
	if (is(SLABS)) return slabs(at, colour);
	if (is(SAND)) return sand(at, colour, worn, print);
	if (is(CAVE)) return cave(at, colour);
	return worked_earth(at, colour, worn, around);
}

// Seen from above; the blades that stand on it have the same colours.
vec3 turf(vec2 at, vec4 fine) {
	vec3 green = green_by_moon(green_here, at, clear_here);
	green *= mix(vec3(0.86, 0.98, 1.02), vec3(1.12, 1.04, 0.84), fine.g);
	green *= mix(0.34, 1.12 + 0.45 * moonlight, fine.r) * combed(at);  // the moon catches their tips
	return forest_floor(at, green * rolling(at), fine.r);
}

// Nothing that has fallen or grown by itself stands in rows.
vec2 unruly(vec2 at) {
	return at + 0.26 * vec2(noise(at * 1.7 + 3.0), noise(at * 1.7 + 33.0)) +
		   0.07 * vec2(noise(at * 5.3), noise(at * 5.3 + 20.0));
}

// Leaves of fall or petals of spring, one in a cell at most: its colour, and how much it covers.
vec4 fallen(vec2 at, float many) {
	vec2 cell = floor(at), way = fract(at) - 0.5 - 0.34 * (vec2(random_of(cell + 5.0), random_of(cell + 12.0)) - 0.5);
	float chance = random_of(cell + 40.0), own = random_of(cell + 77.0), turn = own * 40.0;
	if (chance >= many) return vec4(0);
	way = vec2(way.x * cos(turn) - way.y * sin(turn), way.x * sin(turn) + way.y * cos(turn));
	bool fall = foliage_mix > 0.5;
	float along = way.x / (fall ? 0.33 : 0.25), wide = (fall ? 0.17 : 0.16) * (1.0 - along * along);
	vec3 leaf = own < 0.5 ? mix(vec3(0.46, 0.11, 0.025), vec3(0.70, 0.27, 0.03), 2.0 * own)
						  : mix(vec3(0.70, 0.27, 0.03), vec3(0.82, 0.55, 0.08), 2.0 * own - 1.0);
	vec3 petal = mix(vec3(0.84, 0.36, 0.46), vec3(0.92, 0.70, 0.72), own);
	return vec4((fall ? leaf : petal) * (way.y > 0.0 ? 1.1 : 0.82), smoothstep(0.0, 0.045, wide - abs(way.y)));
}

// What the wind has swept together: single ones at the rim of a drift, and its heart a carpet. Elsewhere there is none.
vec4 litter(vec2 at, float much) {
	bool fall = foliage_mix > 0.5;
	if (much <= 0.02 || snow > 0.0 || !(fall || spring > 0.5)) return vec4(0);
	float rows = noise(at * vec2(0.6, 1.0) + 70.0) * 0.6 + noise(at * 2.1 + 20.0) * 0.4, fine = fall ? 1.0 : 1.7;
	if (!fall) much *= smoothstep(0.44, 0.6, noise(at * 0.3 + 50.0));  // not all trees blossom
	float heap = much * smoothstep(0.2, 0.62, rows + 0.5 * (much - 0.5));
	float most = fall ? 0.95 : 0.55;
	vec2 strewn = fine * unruly(at);
	vec4 below = fallen(strewn * 3.5, most * smoothstep(0.02, 0.7, heap)),
		 above = fallen(strewn.yx * 4.1 + 3.7, most * smoothstep(0.2, 0.9, heap));
	float mat = smoothstep(0.42, 0.85, heap + 0.3 * (noise(at * 5.3) - 0.5)) * (fall ? 0.85 : 0.0),
		  crumbs = noise(at * 13.0);
	vec3 bed = mix(vec3(0.22, 0.075, 0.02), vec3(0.56, 0.25, 0.04), crumbs),
		 colour = mix(mix(bed, below.rgb, below.a), above.rgb, above.a);
	return vec4(colour, 1.0 - (1.0 - mat) * (1.0 - below.a) * (1.0 - above.a));
}

// Small stars in the grass, around the islands of the tall flowers, and daisies and clover in drifts on the short lawn.
vec4 stars(vec2 at, float island) {
	island =
		max(island, 0.42 * smoothstep(0.56, 0.68, noise(at * 0.27 + 130.0) * 0.75 + noise(at * 0.9 + 30.0) * 0.25));
	if (snow > 0.0 || foliage_mix > 0.5 || island <= 0.05) return vec4(0);
	vec2 strewn = 4.3 * unruly(at), cell = floor(strewn),
		 way = fract(strewn) - 0.5 - 0.5 * (vec2(random_of(cell), random_of(cell + 9.0)) - 0.5);
	float chance = random_of(cell + 3.0),
		  family = smoothstep(0.52, 0.62, noise(at * 0.62 + 60.0) * 0.75 + noise(at * 1.9) * 0.25);
	if (chance > 0.6 * family * smoothstep(0.2, 0.6, island)) return vec4(0);
	float kind = noise(at * 0.21 + 90.0), far = length(way), rim = 0.165 + 0.055 * cos(atan(way.y, way.x) * 5.0);
	vec3 petal = kind > 0.56 ? vec3(0.92, 0.62, 0.06) : kind > 0.4 ? vec3(0.86, 0.86, 0.80) : vec3(0.62, 0.32, 0.66);
	return vec4(
		mix(vec3(0.75, 0.42, 0.03), petal, smoothstep(0.045, 0.07, far)), smoothstep(rim + 0.03, rim - 0.02, far));
}

// How wet sand is, from its height above the water: what a wave has just left is dark and shines.
float soaked(vec2 at, float height) {
	return smoothstep(-0.03, -0.08, height + 0.04 * (noise(at * 1.1) - 0.5) + 0.025 * (noise(at * 3.7) - 0.5));
}

// Where sand meets water: below the last wave it is dark; above lies what the tide of the sea left, in a broken line, and in
// the creek pebbles that it has washed free.
Surface shore(vec2 at, Surface ground, vec4 lie, float height) {
	float wet_here = soaked(at, height), washed = smoothstep(0.86, 0.96, lie.g);
	// Below water the sun plays on it.
	vec3 dark = mix(vec3(0.74, 0.67, 0.57), vec3(0.98, 0.99, 0.92), smoothstep(-0.1, -0.2, height));
	// It has drunk more than one sees: the wet sand ends in a damp one, and that in tongues. What
	// is heaped against a log is no drier than the flat sand beside it.
	float damp = smoothstep(
		0.004, -0.022, min(height, 0.0) + 0.03 * (noise(at * 0.9 + 70.0) - 0.4) + 0.015 * (noise(at * 4.3) - 0.5));
	ground.colour *= mix(mix(vec3(1), vec3(0.86, 0.80, 0.72), damp), dark, wet_here);
	ground.gloss = max(ground.gloss, 0.8 * wet_here);
	if (washed > 0.0) {
		washed *= smoothstep(0.5, 0.62, noise(at * 0.75 + 30.0) * 0.7 + noise(at * 2.3) * 0.3);
		ground.colour = mix(ground.colour, lane(at * 1.35, ground.colour * vec3(0.86, 0.88, 0.92)).colour, washed);
	}
	if (lie.b <= 0.0) return ground;
	float way = (1.0 - lie.b) * 4.0;
	float line = smoothstep(0.3, 0.05, abs(way - 1.95 - 0.7 * (noise(at * 0.6) - 0.5))) *
				 smoothstep(0.4, 0.6, noise(at * 1.1 + 8.0));
	float strands = abs(noise(at * 5.0 + 3.0) - 0.5) + 0.25 * abs(noise(at * 13.0) - 0.5);
	ground.colour = mix(ground.colour, vec3(0.11, 0.09, 0.035), 0.75 * line * smoothstep(0.11, 0.06, strands));
	return ground;
}

// Beside ponds and rivers the turf ends in wet mud, with pebbles that the water has washed out. Below it the sun lies on
// gravel and silt.
const float PEBBLES = 1.25;  // as many as on a lane
Surface bank(vec2 at, Surface ground, float mud, float height, vec4 pebble) {
	float below = smoothstep(-0.09, -0.17, height),
		  silt = smoothstep(0.4, 0.62, noise(at * 0.9 + 17.0) * 0.7 + noise(at * 2.7) * 0.3);
	vec3 bed = mix(vec3(0.36, 0.41, 0.17), vec3(0.15, 0.26, 0.08), silt);
	Surface wet_one = lane(at * PEBBLES, mix(SOIL * vec3(0.92, 1.05, 1.25), bed, below), pebble);
	return Surface(mix(ground.colour, wet_one.colour, mud), mix(ground.slope, wet_one.slope, mud),
		max(ground.gloss, 0.5 * mud), ground.low);
}

// Earth, stones or boards where little or no grass grows.
Surface bare_ground(
	Piece piece, vec2 at, float blades, float grown, vec4 lie, float print, float mud, vec4 pebble, vec4 leaves) {
	Surface ground = pattern(at, piece.colour.rgb, 1.0 - lie.a, print, piece.sway);
	bool sandy = is(SAND);
	if (sandy) ground = shore(at, ground, lie, piece.at.y);
	else if (mud > 0.0) ground = bank(at, ground, mud, piece.at.y, pebble);
	if (is(PAVING) || is(LANE) || sandy)
		ground.colour = mix(ground.colour, leaves.rgb, leaves.a * step(-0.01, piece.at.y));
	// Patterns end in an uneven line before they reach other ground; floors of rooms go up to the wall.
	if (!(is(BOARDS) || is(SLABS) || is(NATURAL) || is(PAVING) || sandy)) {
		float whole = smoothstep(0.52, 0.66, piece.sway + 0.3 * (blades - 0.5) + 0.16 * (noise(at * 3.0) - 0.5));
		if (whole < 1.0) ground.colour = mix(earth(at, piece.colour.rgb * 0.86).colour, ground.colour, whole);
		ground.slope *= whole;
	}
	// A little shade where the turf ends gives it thickness.
	ground.colour *= 1.0 - (sandy ? 0.12 : 0.35) * smoothstep(0.26, 0.46, grown) * step(0.01, piece.colour.a);
	return ground;
}

// How much snow covers the ground: x untouched, y trodden. Ways are kept free in their middle, from end to end; on them
// feet have pressed some into the joints.
vec2 snow_cover(Piece piece, vec2 at, float blades, float worn, float low) {
	float uneven = noise(at * 1.15 + 2.0) - 0.5, crumbs = noise(at * 4.7) - 0.5;
	float way = is(PAVING) || is(LANE) ? smoothstep(0.1, 0.35, piece.sway) : 0.0;
	float deep = 0.6 - way * 1.3 * min(smoothstep(0.0, 0.5, worn), smoothstep(0.2, mix(0.45, 0.95, way), piece.sway)) +
				 0.45 * uneven + 0.14 * crumbs;
	float pressed = smoothstep(0.24, 0.4,
		0.42 * low + 0.9 * (noise(at * 0.45 + 20.0) - 0.44) + 0.5 * (noise(at * 2.9 + 20.0) - 0.5) +
			0.25 * (noise(at * 9.0) - 0.5));
	if (way <= 0.0) return snow * vec2(smoothstep(0.0, 0.16, deep), 0.0);
	// From what lies beside them some has blown onto the stones.
	const float NEAR = 0.36;
	// Narrow ones over whole stretches, or not at all.
	float around = 0.0, swept = smoothstep(0.38, 0.5, noise(at * 0.13 + 37.0));
	for (int i = 0; i < 4; ++i)
		around += 0.25 * textureLod(landscape, floor_place(at + NEAR * vec2((i & 1) * 2 - 1, (i & 2) - 1)), 0.0).a;
	deep = max(deep, 1.15 * around - 0.7 + 1.5 * uneven + mix(0.45, -0.3, swept) * smoothstep(0.1, 0.5, around));
	if (is(LANE)) return snow * vec2(lip(at, piece.sway + 0.1), way);
	return snow * vec2(max(lip(at, piece.sway), mix(smoothstep(0.0, 0.16, deep), thinning(at, deep + 0.12 * low), way)),
					  0.8 * way * pressed);
}

vec4 shade(Piece piece) {
	vec2 at = piece.at.xz;
	float height = piece.at.y;
	vec4 fine = texture(turf_tex, at / 7.5);
	fine = mix(fine, texture(turf_tex, vec2(at.y, -at.x) / 17.3), 0.3);

	laid_slope = slope_of(piece.sway, at);
	// The first to read the pictures of the land: whoever does so later, at the same place, gets it for nothing.
	vec4 lie = textureLod(landscape, floor_place(at), 0.0), lawn_here = laid_out(at);
	floor_here = textureLod(floor_light, floor_place(at), 0.0);
	green_here = meadow(at);
	clear_here = cloudless(at);
	float worn = 1.0 - lie.a, sandy = smoothstep(0.34, 0.6, piece.colour.r);  // there turf thins out blade by blade

	float print = steps(at, worn);
	float grown =
		piece.colour.a + mix(0.42, 1.0, sandy) * (fine.r - 0.5) + mix(0.2, 0.5, sandy) * (noise(at * 2.6) - 0.5);
	// Bare earth ends in tongues and bays, and weeds have come back here and there.
	if (is(NATURAL) || is(SAND)) {
		float tongues = noise(at * 0.8 + 11.0) * 0.65 + noise(at * 1.9 + 4.0) * 0.35 - 0.5;
		grown += 1.1 * tongues * smoothstep(0.0, 0.12, piece.colour.a) * smoothstep(1.0, 0.85, piece.colour.a);
	}
	// Here the lawn has come over the outer stones of a way, there feet have cut its corner.
	if (is(PAVING) || is(LANE)) {
		float bays = noise(at * 0.62 + 31.0) * 0.7 + noise(at * 1.7 + 6.0) * 0.3 - 0.46;
		grown += 1.1 * bays * smoothstep(0.0, 0.2, piece.colour.a) * smoothstep(1.0, 0.8, piece.colour.a);
	}
	// Onto bare earth it creeps back tuft by tuft, from all sides.
	float creeping = 0.0;
	if (is(NATURAL) && piece.colour.a < 1.0) {
		creeping = smoothstep(1.0, 0.4, piece.colour.a) * (1.0 - smoothstep(0.0, 1.0, piece.sway));
		grown += creeping * (0.55 * creeping + 1.1 * (noise(at * 0.8 + 23.0) * 0.6 + noise(at * 2.2) * 0.4 - 0.5));
	}
	if (!is(BOARDS)) {
		grown -= worn * (0.38 + 0.6 * smoothstep(0.25, 0.7, noise(at * 1.3 + 13.0) * 0.7 + 0.3 * fine.g));
	}
	// How near fresh water is: the turf hangs over its bank in tufts.
	float mud =
		smoothstep(0.4, 0.12, (1.0 - lie.g) * 4.0 + 1.9 * (noise(at * 0.7 + 5.0) - 0.36) + 0.3 * (fine.r - 0.5));
	if (is(BOARDS)) mud = 0.0;
	// Where animals come to drink they have trodden it to mud; elsewhere it is thick, and covers the earth beside a way, too.
	float drink = smoothstep(0.56, 0.64, noise(at * 0.33 + 131.0) * 0.8 + noise(at * 1.4) * 0.2);
	float verge = (1.0 - drink) * (1.0 - sandy) * smoothstep(1.7, 0.8, (1.0 - lie.g) * 4.0);
	if (is(PAVING) || is(LANE)) verge *= smoothstep(0.74, 0.54, piece.sway);
	else verge *= is(NATURAL) ? smoothstep(0.02, 0.25, piece.colour.a) : 0.0;
	grown += 1.2 * verge - 0.8 * mud * (1.0 - verge);
	// The earth under the turf is as dark; stones end in it.
	float from_water = (1.0 - lie.g) * 4.0 + (is(NATURAL) ? 0.0 : 0.27 + 0.2 * fine.r);
	if (!is(BOARDS)) mud = max(mud, smoothstep(0.6, 0.35, from_water));
	// Into sand and footpaths it thins out tuft by tuft.
	float loose = max(
		max(max(sandy, smoothstep(0.0, 0.1, creeping)), smoothstep(0.05, 0.3, worn)), 0.65 * smoothstep(0.0, 0.3, mud));
	grown -= sandy * smoothstep(0.15, 0.0, piece.colour.a);  // single blades on open sand would be dirt
	if (loose > 0.0)
		grown += loose * 1.5 * (noise(at * vec2(11.0, 7.0)) * 0.6 + noise(at * vec2(23.0, 15.0)) * 0.4 - 0.55);
	float cushions = smoothstep(0.3, 0.55, noise(at * 0.65 + 2.0) * 0.7 + noise(at * 2.3) * 0.3),
		  single = verge * smoothstep(0.2, 0.4, noise(at * 1.9 + 60.0));
	float hangs = 0.085 * (1.0 - sandy) * max(cushions, single);  // here and there into the water
	bool laid = is(PAVING) || is(LANE);
	float drip = (laid || is(NATURAL)) && indoors < 0.5 ? below_eaves(at) * (1.0 - sandy) : 0.0;
	if (laid) drip *= smoothstep(0.34, 0.16, piece.sway);
	grown -= 1.5 * drip;
	float grass =
		smoothstep(0.42, 0.56 + 0.2 * loose, grown) * smoothstep(-0.09, -0.03, height + 0.03 * fine.r + hangs);
	if (is(CAVE)) grass = 0.0;
	float bare = 1.0 - grass;
	vec4 leaves = litter(at, lawn_here.g);
	Surface ground = Surface(vec3(0), vec2(0), 0.0, 0.0);
	if (is(CAVE) || is(SAND)) mud = 0.0;
	else mud = max(mud, smoothstep(-0.04, -0.1, height) * step(piece.colour.r, 0.9));  // no stones below the water
	// What water has washed free: along banks, and below eaves in two sizes.
	Search pebble = search(), small = search(), large = search();
	if (mud > 0.0 || drip > 0.0) {
		vec2 washed = lane_stones(at * PEBBLES);
		for (int i = 0; i < LOOP(9); ++i) {
			if (mud > 0.0) look(pebble, i, washed, 0.9);
			if (drip > 0.0) {
				look(small, i, at * 8.3, 0.95);
				look(large, i, at * 4.9 + 7.0, 0.95);
			}
		}
	}
	if (bare > 0.0) ground = bare_ground(piece, at, fine.r, grown, lie, print, mud, stone_of(pebble), leaves);
	if (drip > 0.0) ground = gutter(at, ground, drip, stone_of(small), stone_of(large));
	vec3 colour = ground.colour;
	if (is(NATURAL)) colour = trodden(at, colour, worn, smoothstep(0.5, 0.9, piece.colour.a) * (1.0 - sandy));
	if (grass > 0.0) {
		vec4 star = stars(at, lawn_here.a);
		vec3 lawn = mix(turf(at, fine) * mix(vec3(1), vec3(1.5, 1.15, 0.9), sandy), star.rgb,
			star.a * smoothstep(0.7, 0.9, piece.colour.a));
		colour = mix(colour, mix(lawn, leaves.rgb * (0.6 + 0.5 * fine.r), leaves.a), grass);
	}
	// Grass holds the sand together: it stands on a little dune, lit from one side.
	if (sandy > 0.0 && piece.colour.a > 0.0)
		colour *= clamp(1.0 + 0.6 * sandy * dot(piece.normal.xz, SUNWARD), 0.75, 1.2);
	float damp = smoothstep(0.01, -0.07, height) * step(height, -0.001);  // down the bank
	// Where a stream has cut into sand, one sees how wet it is.
	float cut = smoothstep(0.96, 0.83, piece.normal.y) * smoothstep(0.0, 0.3, piece.normal.z);
	colour *= 1.0 - (is(SAND) ? 0.08 + 0.3 * cut : 0.26) * damp;
	float covered = 0.0;
	vec2 drifted = vec2(0);
	if (snow > 0.0) {
		// Trodden, wet and cold: beside snow earth looks orange.
		colour *= mix(vec3(1), vec3(0.68, 0.74, 0.84), snow * bare);
		float dry = 1.0 - sheltered(piece.at + 0.7 * (vec3(noise(at * 1.7), 0.5, noise(at * 1.7 + 9.0)) - 0.5));
		// Below a house on stilts.
		if (is(SAND)) dry = max(dry, smoothstep(0.4, 0.62, noise(at * 1.7 + 3.0) * 0.55 + noise(at * 6.1) * 0.45));
		// On the beach it ends where the last waves came to.
		float salt = is(SAND) ? 1.0 - smoothstep(0.8, 0.95, lie.g) * smoothstep(0.95, 0.75, lie.b) : 0.0,
			  above = height + mix(0.02 * fine.r, washed_edge(at), salt);
		vec2 lies = snow_cover(piece, at, fine.r, worn, ground.low) *
					smoothstep(mix(-0.095, -0.044, salt), mix(-0.06, -0.039, salt), above) * dry;
		colour *= mix(vec3(1), vec3(0.56, 0.58, 0.66), salt * smoothstep(-0.14, -0.07, height));
		float foam = salt > 0.0 ? salt * smoothstep(-0.13, -0.09, height) * left_by_waves(at) : 0.0;
		colour = mix(colour, vec3(0.74, 0.82, 0.87), foam);
		colour = mix(colour, vec3(0.40, 0.48, 0.61),
			0.8 * snow * (1.0 - sandy) * smoothstep(-0.02, -0.06, height) * smoothstep(-0.22, -0.12, height));
		if (is(LANE)) {
			vec4 driven = driven_snow(at);
			lies.y *= driven.a;
			colour *= mix(vec3(0.58, 0.52, 0.50), vec3(1), lies.x);  // frozen hard
			colour = mix(colour, driven.rgb, lies.y);
		} else
			colour = mix(colour,
				vec3(0.50, 0.57, 0.68) * (0.78 + 0.36 * (noise(at * 6.3) * 0.6 + noise(at * 15.0) * 0.4)), lies.y);
		// The banks beside a way throw shade onto it, and their edge is as thick as a hand.
		if (is(PAVING) || is(LANE)) {
			vec3 shade = 1.0 - vec3(0.46, 0.37, 0.2) * (1.0 - relief(at).a);
			colour *= mix(shade * (1.0 - 0.34 * lip(at, piece.sway - 0.07)), vec3(1), lies.x);
		}
		colour = mix(colour, snow_lying(at, worn, fine.r, drifted), lies.x);
		bare *= 1.0 - max(lies.x, 0.7 * lies.y);
		covered = max(max(lies.x, lies.y), foam);
		drifted *= lies.x;
		// Single crystals flash as one walks by, in moonlight too.
		vec2 grain = floor(at * 34.0);
		float facing = fract(random_of(grain) + 0.11 * dot(eye.xz, vec2(0.7, 0.4)) + 0.03 * time);
		colour += lies.x * step(0.986, random_of(grain + 7.0)) * smoothstep(0.8, 1.0, facing) *
				  smoothstep(0.35, 0.6, noise(at * 0.4 + 30.0)) * 2.5;
	}
	colour *= 1.0 - 0.36 * wet * (1.0 - 0.4 * grass);

	vec3 lean = vec3(ground.slope.x, 0, ground.slope.y) * bare * 0.8;
	float high_sun = smoothstep(0.4, 0.72, to_sun.y);  // a low one would make a ditch of every hollow
	lean += mix(0.65, 1.0, high_sun) * vec3(drifted.x, 0.0, drifted.y);
	vec3 normal = normalize(piece.normal + lean);
	// What is heaped against a log lies in the same light as the flat land beside it: at dusk that is darker than what stands.
	vec3 flat_land = vec3(at.x, min(height, 0.0), at.y);
	float arrives = sunlight(flat_land, normal) * clear_here * far_shade(flat_land);
	vec3 light = is(CAVE) ? light_in_mines(flat_land, normal, 0.0, arrives) : light_at(flat_land, normal, 0.0, arrives);
	if (is(SAND))  // below a house on stilts there is no lamp
		light -= smoothstep(0.8, 1.0, floor_here.b) * lamplight(floor_here.rg, piece.at, normal);
	light = mix(light, light_on_snow(light, piece.at), covered);
	// In full sun it keeps its drifts: in more light than this it would all be the same white.
	const float BRIGHT = 0.96;
	float shines = luminance(light);
	if (covered > 0.0 && shines > BRIGHT) light *= mix(1.0, (BRIGHT + 0.2 * (shines - BRIGHT)) / shines, covered);
	vec3 result = colour * light;
	// In a dark rain the ways shine a little, so that one finds home.
	if (is(PAVING) || is(LANE)) result *= 1.0 + 0.6 * wet * night * bare;
	float gloss = ground.gloss * (0.35 + wet) * bare;
	if (gloss > 0.0) {
		vec3 between = normalize(normalize(eye.xyz - piece.at) + to_sun.xyz);
		result += sun.rgb * pow(max(dot(normal, between), 0.0), 40.0) * gloss * 0.5;
	}
	if (is(CAVE) && height > -0.02) result = cave_pools(at, result);
	// The night sky on what the waves have left wet.
	result += vec3(0.036, 0.052, 0.078) * moonlight * ground.gloss * bare * (1.0 - 0.6 * lie.g);
	if (wet > 0.0) result = rained_on(result, piece, ground, light, bare, worn);
	return vec4(hazed(result, piece.at), 1);
}
#endif
