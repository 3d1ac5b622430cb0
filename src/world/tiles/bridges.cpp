#include "world/tiles/bridges.h"

#include "maps/maps.h"
#include "models/outdoors/rocks.h"

#include <cmath>

namespace {
constexpr Colour BOARD = "a58a68", BEAM = "66503a", RAIL = "8f7250", STONE = "b7af9d";
constexpr float INTO = 0.34f;                 // tiles that it reaches into each bank
constexpr float LOW = 0.035f, HIGH = 0.115f;  // its boards at the ends and in the middle: people walk on the level
constexpr float BOW = 0.32f;                  // how much higher the rails are in the middle

// The way runs along z, the boards along x.
struct Span {
	float length, width;

	float bow(float z) const {
		const float part = 2 * z / (length + 2 * INTO);
		return 1 - part * part;
	}
	float top(float z) const { return glm::mix(LOW, HIGH, bow(z)); }
	float rail(float z) const { return 0.56f + BOW * bow(z); }
	int posts() const { return std::max(2, int(std::lround(length / 1.35f)) + 1); }
	float post(int i) const { return (length + 0.24f) * (float(i) / float(posts() - 1) - 0.5f); }
};

// A beam from one point of a side to another, as high and as thick as told.
void beam(MeshKit& kit, vec3 from, vec3 to, vec2 size, Colour colour) {
	const vec3 way = to - from;
	kit.box((from + to) / 2.f, {size.x, size.y, glm::length(way) + 0.02f}, colour, pitched(-std::atan2(way.y, way.z)));
}

void boards(MeshKit& kit, const Span& span) {
	constexpr float WIDE = 0.29f, GAP = 0.045f;
	Rng rng(17);
	const float whole = span.length + 2 * INTO;
	const int count = int(std::lround(whole / WIDE));
	const float wide = whole / float(count);
	for (int i = 0; i < count; ++i) {
		const float z = (float(i) + 0.5f) * wide - whole / 2, longer = float(rng.real(0, 0.09)),
					aside = float(rng.real(-0.02, 0.02));
		const float askew = float(rng.real(-0.012, 0.012)), tone = float(rng.real(-0.16, 0.1));
		const float slope = (span.top(z + 0.1f) - span.top(z - 0.1f)) / 0.2f;
		kit.box({aside, span.top(z) - 0.035f, z}, {span.width + 0.06f + longer, 0.07f, wide - GAP},
			tone < 0 ? BOARD.darkened(-tone) : BOARD.lightened(tone), yawed(askew) * pitched(-std::atan(slope)));
	}
}

void side(MeshKit& kit, const Span& span, float x) {
	const float out = x > 0 ? 0.02f : -0.02f;
	const int parts = 4;
	for (int i = 0; i < parts; ++i) {  // the bowed beam that carries it
		const auto at = [&](int k) {
			const float z = (span.length + INTO) * (float(k) / parts - 0.5f);
			return vec3(x - 2 * out, span.top(z) - 0.17f, z);
		};
		beam(kit, at(i), at(i + 1), {0.15f, 0.2f}, BEAM);
	}
	for (int i = 0; i < span.posts(); ++i) {
		const float z = span.post(i), high = span.rail(z);
		const bool end = i == 0 || i == span.posts() - 1;  // there a pillar holds it
		if (!end) kit.box({x + out, (high - 0.28f) / 2, z}, {0.12f, high + 0.32f, 0.12f}, BEAM.lightened(0.1f));
		if (i == 0) continue;
		const float before = span.post(i - 1);
		beam(kit, {x + out, span.rail(before), before}, {x + out, high, z}, {0.13f, 0.07f}, RAIL.lightened(0.08f));
		beam(kit, {x + out, span.rail(before) - 0.3f, before}, {x + out, high - 0.3f, z}, {0.06f, 0.07f}, RAIL);
	}
}

// Masonry stands in the water under both ends, with a pillar at each corner; before it lie broad slabs, where the way
// begins. "end" is -1 or 1.
void abutment(MeshKit& kit, const Span& span, float end, Rng& rng) {
	const float bank = end * span.length / 2, half = span.width / 2;
	const auto tone = [&] { return STONE.darkened(float(rng.real(0, 0.13))).faded(PropModels::BARE); };
	kit.kind = KIND_STONE;
	const int across = int(std::lround((span.width + 0.7f) / 0.55f));
	for (int i = 0; i < across; ++i) {
		const float wide = (span.width + 0.7f) / float(across), x = (float(i) + 0.5f) * wide - half - 0.35f;
		const float out = float(rng.real(-0.03, 0.03)), low = float(rng.real(0, 0.02));
		kit.box({x, -0.19f - low, bank + end * (0.16f + out)}, {wide - 0.02f, 0.36f, 0.74f}, tone());
	}
	const int slabs = std::max(2, int(std::lround(span.width / 0.85f)));
	for (int i = 0; i < slabs; ++i) {
		const float wide = (span.width + 0.3f) / float(slabs), x = (float(i) + 0.5f) * wide - half - 0.15f;
		const float deep = float(rng.real(0.34, 0.46)), askew = float(rng.real(-0.04, 0.04));
		kit.box({x, -0.02f, bank + end * (INTO + 0.02f + deep / 2)}, {wide - 0.035f, 0.1f, deep},
			tone().lightened(0.05f), yawed(askew));
	}
	for (const float side: {-1.f, 1.f}) {
		const float x = side * (half + 0.13f), z = end * (span.length + 0.24f) / 2, high = span.rail(z) + 0.1f;
		kit.box({x, high / 2 - 0.15f, z}, {0.3f, high + 0.3f, 0.3f}, tone());
		kit.box({x, high + 0.03f, z}, {0.38f, 0.07f, 0.38f}, STONE.lightened(0.08f).faded(PropModels::BARE));
		kit.cone({x, high + 0.065f, z}, 0.24f, 0.09f, STONE.lightened(0.04f).faded(PropModels::BARE), 4, yawed(PI / 4));
		// Field stones hold the bank on both sides, lower and lower.
		for (int i = 0; i < 3; ++i) {
			const float size = 0.29f - 0.05f * float(i);
			PropModels::worn_stone(kit,
				{side * (half + 0.5f + 0.41f * float(i)), -0.2f, bank + end * (0.02f + 0.09f * float(i))},
				{size, 0.36f - 0.06f * float(i), 0.8f * size}, tone(), rng, 2 * side + float(i) + end, 0.15f);
		}
	}
}

void bridge(MeshKit& kit, const Span& span) {
	kit.kind = KIND_WOOD;
	boards(kit, span);
	for (const float x: {-0.5f, 0.5f}) side(kit, span, x * (span.width + 0.16f));
	Rng rng(23);
	for (const float end: {-1.f, 1.f}) abutment(kit, span, end, rng);
}

void pile(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, -0.7f, 0}, 0.095f, 0.085f, 0.68f, BEAM.darkened(0.1f), 7, false);
}
}

std::vector<Bridge> Bridge::all(const MapDef& def) {
	const auto is_planks = [&](int col, int row) { return Maps::tile(def, {col, row}) == '-'; };
	const auto is_wet = [&](int col, int row) {
		return Maps::WATER.find(Maps::tile(def, {col, row})) != std::string_view::npos;
	};
	std::vector<Bridge> found;
	for (int row = 1; row + 1 < def.height; ++row)
		for (int col = 1; col + 1 < def.width; ++col) {
			if (!is_planks(col, row) || is_planks(col - 1, row) || is_planks(col, row - 1)) continue;
			Bridge one{{col, row}, 1, 1, false};
			while (is_planks(col + one.columns, row)) ++one.columns;
			while (is_planks(col, row + one.rows)) ++one.rows;
			// Around it, beside and at the ends. One corner of an end may still lie over water, or more planks lead there.
			int dry[2] = {}, wet[2] = {};
			bool whole = true;
			for (int y = -1; y <= one.rows; ++y)
				for (int x = -1; x <= one.columns; ++x) {
					const bool aside = x < 0 || x == one.columns, above = y < 0 || y == one.rows;
					if (aside && above) continue;
					if (aside || !above) whole &= is_planks(col + x, row + y) == !aside;
					if (aside || above) ++(is_wet(col + x, row + y) ? wet : dry)[above];
				}
			one.down = wet[0] > dry[0] && dry[1] > wet[1];
			if (!whole || (!one.down && (wet[1] <= dry[1] || dry[0] <= wet[0]))) continue;
			// Where a part of the next row is planks and the rest a way, the bridge begins there.
			const auto begins = [&](int line) {
				int planks = 0, water = 0;
				for (int x = 0; x < one.columns; ++x) {
					planks += is_planks(col + x, line);
					water += is_wet(col + x, line);
				}
				return planks > 0 && water == 0;
			};
			if (one.down && begins(row - 1)) {
				--one.from.row;
				++one.rows;
			}
			found.push_back(one);
		}
	return found;
}

void Bridge::add_to(PieceList& list) const {
	const Span span{float(down ? rows : columns), float(down ? columns : rows)};
	const vec3 middle(float(from.col) + float(columns) / 2, 0, float(from.row) + float(rows) / 2);
	const mat4 place = placed(middle, down ? 0 : PI / 2);
	list.add(
		fmt::format("bridge {}x{}", span.length, span.width), [span](MeshKit& kit) { bridge(kit, span); }, place);
	for (int i = 1; i + 1 < span.posts(); ++i)
		for (const float x: {-0.5f, 0.5f})
			list.add("bridge pile", pile, placed(apply(place, {x * (span.width + 0.12f), 0, span.post(i)})));
}
