#include "world/land/trails.h"

#include "engine/drawing/mesh_kit.h"
#include "world/land/ground.h"
#include "world/scenery/greens.h"
#include "world/scenery/scatter_kit.h"

#include <cmath>
#include <span>

namespace {
struct Curve {
	vec2 from, bend, to;
	float half = 0.62f;   // of its width, in tiles
	bool lost = false;    // it grows thinner and ends in the grass
	bool sledge = false;  // in winter firewood is drawn along it
};
constexpr float CART = 1.15f;
constexpr Curve BEACH[] = {
	{{11.5f, 16.2f}, {13.5f, 19.5f}, {20.3f, 18.4f}},  // from the fish shop to the pier
	{{5.6f, 21.6f}, {9.8f, 20.6f}, {12.4f, 17.9f}},    // and to the boat
	{{21.8f, 18.6f}, {28, 21.6f}, {38.6f, 20.4f}},     // along the shore
	{{32, 7.2f}, {40, 3.6f}, {46.5f, 6.6f}},           // around the creek
	{{46.5f, 6.6f}, {51.5f, 9.6f}, {55.4f, 9.3f}},     // and to the lighthouse
	{{55.4f, 9.3f}, {53.2f, 14.8f}, {48.4f, 18.6f}},   // down to the pools
};
constexpr Curve TO_FOREST = {{28, 13.6f}, {31, 27.5f}, {28, 41}, 0.55f};
constexpr Curve FARM[] = {
	TO_FOREST, {{13.4f, 12.9f}, {9.6f, 13}, {7.4f, 17.8f}, 0.85f, true},  // past the greenhouse to the rocks
	{{28, 14}, {28.9f, 18.6f}, {29.3f, 22.6f}, 0.95f, true},              // broad where one leaves the house
	{{28, 41}, {28.4f, 37}, {29.2f, 33.6f}, 0.95f, true},                 // and the woods
};
constexpr Curve FOREST[] = {
	{{12, 36.2f}, {12.6f, 29.6f}, {20.4f, 28.6f}, 0.62f, false, true},  // from the bridge at the tower to the road
	{{20.4f, 28.6f}, {24.6f, 28}, {27.2f, 27}, 0.62f, false, true},
	{{3.4f, 19.4f}, {9, 24.8f}, {20.4f, 28.6f}},             // to the old gate in the west
	{{27.2f, 12.4f}, {17, 13}, {11, 4.4f}},                  // and where the mushrooms are
	{{49, 49.2f}, {52.2f, 50.4f}, {54.6f, 48.2f}, 0.55f},    // on around the pond, to where one rests
	{{17.7f, 22.6f}, {18.6f, 22.7f}, {19.5f, 22.6f}, 2.5f},  // people dance around the fire
	{{23.2f, 15.9f}, {23.8f, 16}, {24.4f, 15.9f}, 1.7f},     // and sit at the table
};
constexpr Curve MOUNTAIN[] = {
	{{51, 28}, {55.8f, 28.4f}, {55.2f, 21.6f}, CART},  // the carts of the quarry
	{{53.6f, 27.6f}, {57.4f, 30}, {54.6f, 35.4f}, CART},
	{{55.2f, 21.6f}, {55, 18.6f}, {54.4f, 16.6f}},                      // and its men, to the guild
	{{29, 36.4f}, {39.4f, 35.2f}, {46.4f, 27.6f}, 0.62f, false, true},  // short cuts across the meadows
	{{20.6f, 11.4f}, {33, 12.6f}, {45.8f, 8.4f}},
	{{24, 23.2f}, {23.8f, 25}, {25.4f, 26.3f}, 0.6f},     // from the road to the landing stage
	{{14, 21.8f}, {15.2f, 22}, {16.4f, 22}, 1.7f},        // where timber is sawn
	{{41.6f, 12.9f}, {42.6f, 13}, {43.6f, 12.9f}, 1.9f},  // where the guild drills
};
constexpr Curve TOWN[] = {
	{{45.4f, 39.4f}, {42, 46}, {31.4f, 46.2f}},     // from the last houses to the road south
	{{13.8f, 45.4f}, {20, 48}, {27.2f, 44.9f}},     // and from the west to the museum
	{{51.4f, 21.4f}, {55.6f, 31}, {51.6f, 39.4f}},  // along the river
	{{30.8f, 4.4f}, {42, 2.6f}, {45, 11.4f}},
	{{18.6f, 9}, {21.6f, 10.4f}, {30.2f, 6.6f}},              // where children run to the playground
	{{59.7f, 25.2f}, {60.5f, 25.3f}, {61.3f, 25.2f}, 0.75f},  // below the swings
	{{42.2f, 13}, {42, 16.4f}, {40.6f, 20}, 0.5f},            // a short cut over the lawn
	{{50.4f, 31.5f}, {52.4f, 31.7f}, {53.6f, 30.4f}, 0.5f},   // from the streets to the path along the river
	{{43, 41.4f}, {43, 43.6f}, {40.4f, 44.4f}, 0.5f},
	{{3, 11.6f}, {1.9f, 7.6f}, {3.2f, 3}, 0.55f, true},  // on from where the paving ends
	{{3, 32.8f}, {1.8f, 28.6f}, {5.6f, 25}, 0.55f, true},
	{{16.2f, 38.5f}, {17.6f, 38.7f}, {19.2f, 38.6f}, 1.9f},  // where the museum digs
};

constexpr Curve SECRET_WOODS[] = {
	{{21, 14}, {17.6f, 15.8f}, {12.2f, 14.6f}, 0.6f, true},  // to the water, and into the clearing
	{{21, 14.2f}, {20.6f, 20}, {12.6f, 21.6f}, 0.55f, true},
};

struct End {
	vec2 from, to;
};
constexpr End FARM_ENDS[] = {{{15.4f, 13}, {12, 13}}, {{28, 42}, {28, 40}}},
			  FOREST_ENDS[] = {{{46.6f, 47.4f}, {50, 49.2f}}, {{12, 39}, {12, 36}}},
			  TOWN_ENDS[] = {{{6, 12}, {2, 12}}, {{6, 33}, {2, 33}}, {{48, 31.5f}, {51, 31.5f}},
				  {{48.4f, 39.5f}, {51, 39.5f}}, {{42, 39.5f}, {40, 39.5f}}, {{43, 40}, {43, 42}}},
			  BEACH_ENDS[] = {{{31, 6.1f}, {31, 9}}}, SECRET_ENDS[] = {{{25.5f, 14}, {20, 14}}};

// Only the snow tells who has gone there: from the farmhouse to the forest, the shipping bin and the letters.
constexpr Curve YARD[] = {
	TO_FOREST,
	{{28.2f, 10.6f}, {31, 11.6f}, {32.9f, 10.5f}, 0.5f},
	{{27.8f, 10.7f}, {24.6f, 9.9f}, {21.7f, 10.6f}, 0.5f},
	{{21.7f, 10.6f}, {18.4f, 10.4f}, {15.6f, 11.8f}, 0.5f},
};

struct Land {
	std::string_view map;
	std::span<const Curve> curves;
	std::span<const End> ends;
};
constexpr Land LANDS[] = {{"farm", FARM, FARM_ENDS}, {"beach", BEACH, BEACH_ENDS}, {"forest", FOREST, FOREST_ENDS},
	{"mountain", MOUNTAIN, {}}, {"town", TOWN, TOWN_ENDS}, {"secret_woods", SECRET_WOODS, SECRET_ENDS}};

Land land_of(std::string_view map) {
	for (const Land& one: LANDS)
		if (one.map == map) return one;
	return {};
}
std::span<const Curve> curves(std::string_view map) { return land_of(map).curves; }
std::span<const Curve> in_snow(std::string_view map) { return map == "farm" ? YARD : curves(map); }

vec2 on(const Curve& one, float t) {
	return glm::mix(glm::mix(one.from, one.bend, t), glm::mix(one.bend, one.to, t), t);
}

// From the middle of the nearest footpath, as a part of half its width.
float way_off(std::span<const Curve> all, vec2 at, float furthest = 1) {
	constexpr int STEPS = 10;
	float off = furthest;
	for (const Curve& one: all) {
		const float most = one.half * furthest;
		const vec2 low = glm::min(glm::min(one.from, one.bend), one.to),
				   high = glm::max(glm::max(one.from, one.bend), one.to);
		if (glm::any(glm::lessThan(at, low - most)) || glm::any(glm::greaterThan(at, high + most))) continue;
		for (int i = 0; i < STEPS; ++i) {
			const vec2 start = on(one, float(i) / STEPS), way = on(one, float(i + 1) / STEPS) - start;
			const float along = glm::clamp(glm::dot(at - start, way) / glm::dot(way, way), 0.f, 1.f);
			off = std::min(off, glm::distance(at, start + along * way) /
									(one.half * (one.lost ? 1.05f - (float(i) + along) / STEPS : 1.f)));
		}
	}
	return off;
}
}

vec2 Trails::boardwalk(float t) {
	constexpr vec2 way[] = {{31, 7.2f}, {31.2f, 14.5f}, {21, 11.5f}, {21, 18.9f}};
	const float s = 1 - t;
	return s * s * s * way[0] + 3 * s * s * t * way[1] + 3 * s * t * t * way[2] + t * t * t * way[3];
}

float Trails::fades(const MapDef& map, vec2 at) {
	constexpr float BEYOND = 1.2f, ASIDE = 1.7f;
	float most = 0;
	for (const End& one: land_of(map.id).ends) {
		const vec2 way = glm::normalize(one.to - one.from), off = at - one.from;
		const float length = glm::distance(one.to, one.from), along = glm::dot(off, way);
		if (along < length + BEYOND && glm::distance(off, along * way) < ASIDE) most = std::max(most, along / length);
	}
	constexpr int TONGUES = 93;  // a pattern of drift(): nowhere it ends in a line
	if (most <= 0) return 0;
	return glm::clamp(most + 1.3f * glm::smoothstep(0.f, 0.35f, most) * (drift(at, 0.8f, TONGUES) - 0.5f), 0.f, 1.f);
}

float Trails::trail(const Terrain& terrain, vec2 at) {
	const std::span<const Curve> all = curves(terrain.def.id);
	if (all.empty()) return 0;
	constexpr int WIDTHS = 90;  // a pattern of drift()
	float off = way_off(all, at) * (0.72f + 0.62f * drift(at, 1.9f, WIDTHS));
	if (terrain.def.id == "beach" && at.x > 20 && at.x < 32 && at.y > 8)
		for (float t = 0; t <= 1; t += 0.025f) off = std::min(off, 1.13f * glm::distance(at, boardwalk(t)));
	return glm::smoothstep(1.f, 0.26f, off);
}

float Trails::beside(const Terrain& terrain, vec2 at) { return way_off(in_snow(terrain.def.id), at, FURTHEST); }

// Where villagers cross their own lawns they have laid stones for muddy days. Of a way that is lost only the first ones
// were ever laid, ever further apart.
static bool has_stones(const Terrain& terrain, const Curve& one) {
	if (terrain.def.tillable || terrain.def.id == "beach") return false;
	return one.half <= (terrain.def.id == "town" ? 0.7f : 0.61f);  // nobody minds the mud of the others
}

std::vector<mat4> Trails::stepping_stones(const Terrain& terrain) {
	constexpr float STEP = 0.62f, LAID = 0.62f;  // of a lost way
	std::vector<mat4> made;
	for (const Curve& one: curves(terrain.def.id)) {
		if (!has_stones(terrain, one)) continue;
		vec2 last = one.from;
		for (float t = 0; t < (one.lost ? LAID : 1); t += 0.004f) {
			const vec2 at = on(one, t), way = at - last;
			const float sparse = one.lost ? t / LAID : 0;
			if (glm::length(way) < STEP * (1 + 1.1f * sparse)) continue;
			last = at;
			const float own = drift(at, 0.31f, 91), side = (made.size() % 2 ? 0.11f : -0.11f) * (0.5f + own);
			const vec2 place = at + side * glm::normalize(vec2(-way.y, way.x));
			const int col = int(place.x), row = int(place.y);
			if ((terrain.paved(col, row) && fades(terrain.def, place) < 0.9f) || terrain.at(col, row) == 'X') continue;
			const float size = (0.85f + 0.4f * own) * (1 - 0.3f * sparse);
			made.push_back(placed({place.x, -0.04f, place.y}, 40 * own, size));
		}
	}
	return made;
}

// Two have gone each way, one there and one back; before a sledge there is only one.
std::vector<mat4> Trails::footprints(const Terrain& terrain) {
	constexpr float STEP = 0.42f, APART = 0.085f, HEIGHT = 0.015f;
	constexpr vec3 BOOT = {0.1f, 1, 0.16f};
	std::vector<mat4> made;
	for (const Curve& one: in_snow(terrain.def.id))
		for (const float back: {-1.f, 1.f}) {
			if (one.sledge && back > 0) continue;
			const float side = one.sledge ? 0 : 0.19f * back;
			int count = 0;
			for (float t = 0; t < 1; ++count) {
				const vec2 at = on(one, t), along = on(one, t + 0.01f) - at, way = glm::normalize(along);
				t += STEP * 0.01f / glm::length(along);
				const vec2 aside(-way.y, way.x);
				const float sway = side + 0.08f * std::sin(0.31f * float(count) + back);
				const vec2 foot = at + aside * (sway + (count % 2 ? APART : -APART));
				const int col = int(std::floor(foot.x)), row = int(std::floor(foot.y));
				if (terrain.paved(col, row) || terrain.wet(col, row)) continue;
				made.push_back(placed({foot.x, HEIGHT, foot.y}, std::atan2(back * way.x, back * way.y)) *
							   glm::scale(mat4(1), BOOT));
			}
		}
	return made;
}

std::vector<mat4> Trails::runners(const Terrain& terrain) {
	constexpr float LONG = 0.3f, APART = 0.27f, HEIGHT = 0.014f, HALF = 0.05f;
	std::vector<mat4> made;
	for (const Curve& one: in_snow(terrain.def.id))
		for (float t = 0; one.sledge && t < 1;) {
			const vec2 at = on(one, t), along = on(one, t + 0.01f) - at, way = glm::normalize(along);
			t += LONG * 0.01f / glm::length(along);
			for (const float side: {-APART, APART}) {
				const vec2 place = at + 0.5f * LONG * way + side * vec2(-way.y, way.x);
				const int col = int(std::floor(place.x)), row = int(std::floor(place.y));
				if (terrain.paved(col, row) || terrain.wet(col, row)) continue;
				made.push_back(placed({place.x, HEIGHT, place.y}, std::atan2(way.x, way.y)) *
							   glm::scale(mat4(1), vec3(HALF, 1, 0.5f * LONG)));
			}
		}
	return made;
}

// Where one steps off a landing stage the grass is gone.
static float landing(const Terrain& terrain, vec2 at) {
	const int col = int(std::floor(at.x)), row = int(std::floor(at.y));
	float nearest = 1;
	for (int i = 0; i < 9; ++i) {
		const ivec2 deck(col + i % 3 - 1, row + i / 3 - 1);
		if (terrain.at(deck.x, deck.y) != '-') continue;
		for (const ivec2 out: {ivec2(0, 1), ivec2(0, -1), ivec2(1, 0), ivec2(-1, 0)}) {
			const ivec2 end = deck + out;
			if (terrain.paved(end.x, end.y) || terrain.wet(end.x, end.y) ||
				!terrain.flows_below(deck.x, deck.y, -out.x, -out.y))
				continue;
			const vec2 edge = vec2(deck) + 0.5f + 0.5f * vec2(out), half = 0.35f * glm::abs(vec2(out.y, out.x));
			nearest = std::min(nearest, glm::distance(at, glm::clamp(at, edge - half, edge + half)));
		}
	}
	return glm::smoothstep(1.f, 0.3f, nearest);
}

// How far within the ground of a house, in tiles; boats and posts have none.
static float below_house(const Terrain& terrain, vec2 at) {
	constexpr int LARGEST = 9;  // of what is no house, in tiles
	float in = 0;
	for (const Building& one: terrain.def.buildings) {
		if (one.w * one.h <= LARGEST) continue;
		const vec2 half = vec2(one.w, one.h) / 2.f, off = glm::abs(at - vec2(one.tile.col, one.tile.row) - half);
		in = std::max(in, std::min(half.x - off.x, half.y - off.y));
	}
	return in;
}

float Trails::worn(const Terrain& terrain, const Outline& ways, vec2 at) {
	const int col = int(std::floor(at.x)), row = int(std::floor(at.y));
	if (terrain.def.id == "beach" && terrain.at(col, row) == 'X')  // no grass grows on sand below a house
		return std::max(trail(terrain, at), 0.8f * glm::smoothstep(0.f, 1.3f, below_house(terrain, at)));
	// In old furrows little grass has come up.
	const vec2 beds = Greens::old_beds(terrain, at);
	const float furrow = 0.5f * beds.x * (1 - beds.y);
	// Snow and grass reach over stones in bays and tongues, over planks in a line.
	if (terrain.at(col, row) != '-')
		return std::max({furrow, trail(terrain, at), landing(terrain, at),
			glm::smoothstep(0.f, 0.4f, ways.way(Ground::shore(at))) * (1 - 0.8f * fades(terrain.def, at))});
	float side = 1;  // how far to the next tile that is none
	for (int i = 0; i < 9; ++i) {
		const vec2 low(col + i % 3 - 1, row + i / 3 - 1);
		if (!terrain.paved(int(low.x), int(low.y)))
			side = std::min(side, glm::distance(at, glm::clamp(at, low, low + 1.f)));
	}
	return glm::smoothstep(0.f, 0.4f, side);
}
