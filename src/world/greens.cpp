/*
 * Works out where leaves, tall grass and flowers lie on a map and bakes it into a picture for the
 * ground. The constructor measures the distances to woods, walls, ways and meadows and, on maps
 * that are neither farm nor beach, chooses places for sights. picture() then asks swept(), tall()
 * and flowers() at each of its points, and those lean on the distances and sights. drop_leaves()
 * can later add the leaves of a single tree.
 */
#include "world/greens.h"

#include "world/scatter_kit.h"
#include "world/trails.h"

#include <cmath>

namespace {
constexpr int FINE = 4;                                        // points a tile
constexpr int BEDS = 1, BLOOMING = 2, HEAPS = 6, GUTTERS = 7;  // patterns of drift()
constexpr vec2 DOWNWIND = {0.62f, 0.3f};                       // what falls from a tree lies so far beside it

bool is_one_of(char tile, std::string_view letters) { return letters.find(tile) != std::string_view::npos; }

// The way() of such an outline is below 0 outside the tiles named and above 0 within them. The
// reach has to cover the furthest distance asked for later, such as the 6 tiles of the woods in
// swept().
Outline reach_of(const Terrain& terrain, std::string_view letters, float reach) {
	return Outline(
		terrain, [&terrain, letters](int col, int row) { return is_one_of(terrain.at(col, row), letters); }, reach);
}

// How much lies so far from the middle of a tree.
float below_tree(float far) { return glm::smoothstep(2.5f, 0.7f, far); }
}

Greens::Greens(const Terrain& terrain)
	: land(terrain),
	  woods(reach_of(terrain, "T", 6)),
	  stands(reach_of(terrain, "XF#W", 2)),
	  ways(reach_of(terrain, "=-", 3)),
	  meadows(reach_of(terrain, ",", 2)) {
	// Must come after the outlines, and only fills the places; without them to_sight() answers
	// APART everywhere.
	if (!terrain.def.tillable && terrain.def.id != "beach") find_sights();
}

// Nobody stands there, and nothing is planted or comes up again.
bool Greens::left_alone(vec2 at) const {
	constexpr float FROM_PEOPLE = 4.5f, FROM_STUMPS = 4, FROM_SAPLINGS = 1.6f;
	const auto near = [at](Tile tile, float far) { return glm::distance(at, vec2(tile.col, tile.row) + 0.5f) < far; };
	for (const auto& [name, anchor]: land.def.anchors)
		if (near(anchor, FROM_PEOPLE)) return false;
	for (const Tile stump: land.def.stumps)
		if (near(stump, FROM_STUMPS)) return false;
	for (const TileArea& wood: land.def.wild_trees) {
		// The last tile belongs to the area, hence the 1 added. Clamping gives the nearest point
		// of the area, so a place inside it has the distance 0.
		const vec2 low(wood.from.col, wood.from.row), high(wood.to.col + 1, wood.to.row + 1);
		if (glm::distance(at, glm::clamp(at, low, high)) < FROM_SAPLINGS) return false;
	}
	// Tries the place itself and eight points around it, 1.2 tiles apart, as a trail may pass
	// beside it.
	for (int i = 0; i < 9; ++i)
		if (Trails::trail(land, at + 1.2f * vec2(i % 3 - 1, i / 3 - 1)) > 0.15f) return false;
	return true;
}

// The middles of the widest lawns, each far from the next.
void Greens::find_sights() {
	constexpr float OPEN = 2.3f;  // to whatever is no lawn
	const Outline busy(
		land, [this](int col, int row) { return !is_one_of(land.at(col, row), ".,"); }, 6);
	struct Found {
		vec2 at;
		float open;
	};
	std::vector<Found> all;
	// Two tiles along each edge of the map are left out.
	for (int row = 2; row < land.def.height - 2; ++row)
		for (int col = 2; col < land.def.width - 2; ++col) {
			const vec2 at = vec2(col, row) + 0.5f;
			if (land.at(col, row) == '.' && -busy.way(at) >= OPEN && left_alone(at)) all.push_back({at, -busy.way(at)});
		}
	// Widest first, so that a small lawn can't take the room of a large one. A stable sort keeps
	// equals in the order of the map, and the same map always gets the same sights.
	std::stable_sort(all.begin(), all.end(), [](const Found& a, const Found& b) { return a.open > b.open; });
	for (const Found& one: all)
		if (to_sight(one.at) >= APART) places.push_back({one.at, other_than_near(one.at)});
}

// The kind that is furthest away.
Greens::Sight Greens::other_than_near(vec2 at) const {
	Sight best = {};
	float furthest = -1;
	// The id of the map decides which kind is tried first, so maps don't all begin with the same
	// one. A kind not yet used counts as 99 away, and a tie goes to the one tried earlier.
	const int first = int(text_hash(land.def.id) % COUNT);
	for (int i = 0; i < COUNT; ++i) {
		const auto kind = Sight((first + i) % COUNT);
		float far = 99;
		for (const Place& one: places)
			if (one.kind == kind) far = std::min(far, glm::distance(one.at, at));
		if (far > furthest) best = kind, furthest = far;
	}
	return best;
}

float Greens::to_sight(vec2 at) const {
	// Never answers more than APART. find_sights() relies on this start: with no places yet the
	// answer is APART itself, and the first lawn is accepted.
	float far = APART;
	for (const Place& one: places) far = std::min(far, glm::distance(at, one.at));
	return far;
}

float Greens::tall(vec2 at) const {
	const float near_woods = glm::smoothstep(-4.f, -0.5f, woods.way(at)),
				near_ways = glm::smoothstep(-2.6f, -0.4f, ways.way(at));
	// With its larger edge first, smoothstep falls: the sight counts in full up to 1.1 tiles away
	// and no more from 2.3.
	const float told = glm::smoothstep(-0.6f, 0.8f, meadows.way(at)), sight = glm::smoothstep(2.3f, 1.1f, to_sight(at));
	// The pattern decides, and the surroundings only tip it. A drift of 0.45 gives no tall grass
	// in the open, but with 0.13 from the edge of a wood it reaches 0.58 and the grass is nearly
	// full.
	const float liked = drift(at, 8.5f, BEDS) + 0.13f * near_woods - 0.12f * near_ways + 0.1f * told + 0.16f * sight;
	return glm::smoothstep(0.5f, 0.59f, liked);
}

float Greens::flowers(vec2 at) const {
	// On a farm one looks for seedlings and weeds; sand feeds few.
	const float fewer = land.def.tillable ? 0.05f : land.def.id == "beach" ? 0.03f : 0, far = to_sight(at);
	const float beside = far < 3.2f ? 0.2f * glm::smoothstep(3.f, 1.2f, far) : 0.f;
	// Flowers begin at 0.46 and are full at 0.74; on a farm both limits lie 0.05 higher.
	return glm::clamp((drift(at, 5.5f, BLOOMING) + beside - 0.46f - fewer) / 0.28f, 0.f, 1.f);
}

// Below trees and downwind of them, at the foot of whatever stops the wind, and in the gutters of ways near the woods.
float Greens::swept(vec2 at) const {
	// Looks back against the wind: leaves found here fell from a tree that stands DOWNWIND
	// earlier.
	const float trees = woods.way(at - DOWNWIND), below = glm::smoothstep(-2.3f, 0.2f, trees);
	const float leafy = glm::smoothstep(-6.f, -2.f, trees), heaps = glm::smoothstep(0.4f, 0.6f, drift(at, 2.6f, HEAPS));
	// Here the look goes a little with the wind instead, so the heap gathers on the side the wind
	// blows against.
	const float stopped = glm::smoothstep(-0.85f, -0.1f, stands.way(at + 0.3f * DOWNWIND)) * heaps;
	const float gutter = glm::smoothstep(0.5f, 0.1f, std::abs(ways.way(at) - 0.12f)) *
						 glm::smoothstep(0.46f, 0.62f, drift(at, 3.4f, GUTTERS));
	// The strongest cause counts, not the sum, so the result stays within 0 to 1 and fits a byte.
	return std::max({below, stopped * (0.4f + 0.5f * leafy), 0.85f * gutter * leafy});
}

Picture Greens::picture() const {
	const ivec2 tiles = ivec2(land.def.width, land.def.height) + 2 * land.skirt, size = tiles * FINE;
	const auto tree = [&](int col, int row) { return land.at(col, row) == 'T'; };
	// Only a tree with trees on all four sides is deep wood, so the rim of a wood and single trees
	// stay out.
	const auto deep = [&](ivec2 tile) {
		const int col = tile.x, row = tile.y;
		return tree(col, row) && tree(col - 1, row) && tree(col + 1, row) && tree(col, row - 1) && tree(col, row + 1);
	};
	Picture made(size);
	for (int y = 0; y < size.y; ++y)
		for (int x = 0; x < size.x; ++x) {
			// From the middle of a point to tiles. The picture starts a skirt before the map: with
			// a skirt of 8, the first point lies at -7.875.
			const vec2 at = (vec2(x, y) + 0.5f) / float(FINE) - float(land.skirt);
			// Deep wood is known only for whole tiles, so it is blended between the middles of the
			// four nearest, or its edge would show as steps.
			const vec2 low = glm::floor(at - 0.5f), part = at - 0.5f - low;
			const ivec2 tile(low);
			const float wood = glm::mix(glm::mix(float(deep(tile)), float(deep(tile + ivec2(1, 0))), part.x),
				glm::mix(float(deep(tile + ivec2(0, 1))), float(deep(tile + 1)), part.x), part.y);
			const vec4 shown(wood, swept(at), tall(at), flowers(at));
			for (int i = 0; i < 4; ++i) made.at(x, y)[i] = uint8_t(std::lround(255 * shown[i]));
		}
	return made;
}

void Greens::drop_leaves(Picture& picture, const Terrain& terrain, Tile tree) {
	constexpr float REACH = 2.5f;
	const vec2 middle = vec2(tree.col, tree.row) + 0.5f + DOWNWIND;
	// The square is cut to the picture, so a tree near the edge writes nothing outside. REACH is
	// where below_tree() comes down to 0, so no leaves are cut off.
	const ivec2 low = glm::max(ivec2((middle - REACH + float(terrain.skirt)) * float(FINE)), 0);
	const ivec2 high = glm::min(ivec2((middle + REACH + float(terrain.skirt)) * float(FINE)), picture.size - 1);
	for (int y = low.y; y <= high.y; ++y)
		for (int x = low.x; x <= high.x; ++x) {
			const vec2 at = (vec2(x, y) + 0.5f) / float(FINE) - float(terrain.skirt);
			uint8_t& swept = picture.at(x, y)[1];
			// Only ever raises the second channel. Leaves already there stay, and dropping those
			// of the same tree twice changes nothing.
			swept = std::max(swept, uint8_t(std::lround(255 * below_tree(glm::distance(at, middle)))));
		}
}
