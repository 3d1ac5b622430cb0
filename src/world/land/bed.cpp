#include "world/land/bed.h"

#include "world/land/ground.h"
#include "world/scenery/scatter_kit.h"

#include <cmath>

namespace {
constexpr float SHELF = 2.2f;   // how far out the sea's bed falls
constexpr float BEACH = 0.85f;  // and how far from the water the sand begins to
constexpr float CUT = 0.75f,
				LAID = 1.3f;  // the same at the creek: where it runs against its bank, and across from there
constexpr vec2 MOUTH = {41.5f, 25.4f}, POOL = {37, 22};
constexpr float SPRING = 7, MIDDLE = 41.5f, HALF = 1.5f;  // of the creek: where it begins, and across
enum Pattern { BARS = 30, FAN, SHELVES, HOLLOW, TONGUES, RIDGES };

bool has_sea(const Terrain& terrain) {
	return std::any_of(terrain.def.rows.begin(), terrain.def.rows.end(),
		[](const std::string& row) { return row.find('w') != row.npos; });
}
}

Bed::Bed(const Terrain& land)
	: terrain(land),
	  sea(has_sea(land)),
	  has_creek(land.def.id == "beach"),
	  waters(
		  land, [&](int col, int row) { return land.low(col, row); }, sea ? SHELF + 1 : 1) {}

bool Bed::creek(const Terrain& terrain, int col, int row) {
	return terrain.def.id == "beach" && std::abs(float(col) + 0.5f - MIDDLE) < HALF && float(row) >= SPRING &&
		   float(row) < MOUTH.y - 1.5f;
}

// All in all, no shore may move half a tile: middles stay on their side.
float Bed::swing(float row) { return SWING * std::sin(0.74f * row + 0.9f); }

// Along the border of two rows: on the middle of each tile one stands dry.
float Bed::in_pool(vec2 at) const {
	constexpr float HALF_LONG = 0.75f;
	const vec2 off = at - POOL;
	if (!has_creek || glm::length(off) > 3) return -1;
	const float beside = glm::distance(off, vec2(glm::clamp(off.x, -HALF_LONG, HALF_LONG), 0));
	const float bay = 0.2f * glm::smoothstep(0.45f, 0.f, std::abs(off.x - 0.1f));  // between four middles there is room
	return 0.36f + bay - beside + 0.3f * (drift(at, 0.8f, HOLLOW) - 0.5f);
}

bool Bed::pool(int col, int row) const { return has_creek && glm::distance(vec2(col, row) + 0.5f, POOL) < 2.6f; }

float Bed::creek_share(vec2 at) const {
	if (!has_creek) return 0;
	return glm::smoothstep(HALF + 1.6f, HALF + 0.6f, std::abs(at.x - MIDDLE)) *
		   glm::smoothstep(MOUTH.y + 0.5f, MOUTH.y - 2, at.y) * glm::smoothstep(SPRING - 2, SPRING - 0.5f, at.y);
}

float Bed::salt(vec2 at) const {
	if (!sea) return 0;
	if (!has_creek) return 1;
	if (in_pool(at) > -0.9f) return 0.4f;  // no surf
	return 1 - glm::smoothstep(HALF + 2.5f, HALF + 0.5f, std::abs(at.x - MIDDLE)) *
				   glm::smoothstep(MOUTH.y + 4.5f, MOUTH.y - 3.5f, at.y);
}

float Bed::height(vec2 at) const {
	if (sea) {
		// The sand runs down to the tide pool from all sides, and on below its water.
		constexpr float SAUCER = 0.6f, SHORE = -0.06f;
		const float in = in_pool(at), near = std::max(1 + std::min(in - SHORE, 0.f) / SAUCER, 0.f);
		return std::min(shelf(at), Terrain::WATER * near * near - 0.24f * glm::smoothstep(SHORE, 0.5f, in));
	}
	// The turf sinks a little toward the water; one sees a shelf of gravel, here narrow, there wide, then the bed falls away.
	// It must be down before the next tile, which is level: or one looks through a gap between them. The shore swings by
	// less than the rest.
	constexpr float RIM = 0.07f, SHELF_DEEP = 0.2f, DOWN = 0.75f;
	const float in = waters.way(Ground::shore(at)), wide = 0.65f * drift(at, 2.2f, SHELVES) - 0.1f;
	return -RIM * glm::smoothstep(-0.45f, -0.05f, in) - SHELF_DEEP * glm::smoothstep(-0.15f, 0.45f, in) +
		   (Terrain::BED + RIM + SHELF_DEEP) * glm::smoothstep(wide, DOWN, in);
}

float Bed::shelf(vec2 at) const {
	const float share = creek_share(at), side = (at.x - MIDDLE) / HALF, wide = 0.04f * std::sin(1.9f * at.y + 2);
	const float outer = side * swing(at.y) / SWING;  // 1 where a bend runs against its bank, -1 across from there
	const float in = waters.way(glm::mix(Ground::shore(at), at - vec2(swing(at.y), 0), share)) + share * wide;
	if (in <= 0) {
		const float bank = glm::mix(LAID, CUT, glm::smoothstep(-0.6f, 0.6f, outer));
		const float near = std::max(1 + in / glm::mix(BEACH, bank, share), 0.f);
		return Terrain::WATER * near * near;
	}
	const float out = std::min(in / SHELF, 1.f);
	float deep = (Terrain::WATER - Terrain::BED) * out * (1.25f - 0.25f * out);
	if (share > 0) {
		// The channel swings from side to side, and leaves bars of sand in its bends.
		const float open = 0.05f + 1.1f * outer + 1.1f * (drift(at, 1.9f, BARS) - 0.5f);
		const float channel = glm::mix(0.06f, 0.36f, glm::smoothstep(-0.6f, 0.6f, open));
		const float bar =
			glm::smoothstep(0.59f, 0.7f, drift(at * vec2(1, 0.5f), 0.8f, RIDGES)) * glm::smoothstep(0.2f, -0.5f, outer);
		deep = glm::mix(deep, glm::mix(channel, 0.012f, bar) * glm::smoothstep(-0.05f, 0.8f, in), share);
	}
	if (has_creek) {
		const float off = glm::distance(at, MOUTH) + 3.2f * (drift(at, 2.2f, FAN) - 0.5f);
		deep = std::min(deep, 0.25f + 0.33f * glm::smoothstep(0.4f, 3.6f, off));
		// There it parts around long tongues of sand, which the waves bare now and then.
		const float tongue = drift(at * vec2(1, 0.45f) + 0.3f * std::sin(at.y), 0.9f, TONGUES);
		const float mouth = glm::smoothstep(3.4f, 1.2f, glm::distance(at, MOUTH));
		deep = glm::mix(
			deep, 0.005f, 0.9f * mouth * glm::smoothstep(0.6f, 0.74f, tongue) * glm::smoothstep(0.f, 0.6f, in));
	}
	return Terrain::WATER - deep;
}

bool Bed::slopes(int col, int row) const {
	if (sea) {
		const vec2 middle = vec2(col, row) + 0.5f;
		const float in = waters.way(middle);
		return pool(col, row) ||
			   (in > -BEACH - 1.3f && (in < SHELF + 0.9f || (has_creek && glm::distance(middle, MOUTH) < 8)));
	}
	int low = 0;
	for (int i = 0; i < 9; ++i) low += terrain.low(col + i % 3 - 1, row + i / 3 - 1);
	return low > 0 && low < 9;
}
