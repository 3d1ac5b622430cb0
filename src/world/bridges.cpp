/*
 * Finds the bridges in a map's rows of plank tiles and builds their meshes. Bridge::all() yields
 * rectangles of planks with water beside them and land at their ends, and add_to() turns such a
 * rectangle into a Span, whose curves say how high boards and rails are at a point of the way. The
 * mesh is drawn about its own middle with the way along z, then a matrix puts it on the map.
 * Boards, beams, posts and rails read the same Span, so they stay together when its curves change.
 */
#include "world/bridges.h"

#include "maps/maps.h"
#include "world/models/rocks.h"

#include <cmath>

namespace {
constexpr Colour BOARD = "a58a68", BEAM = "66503a", RAIL = "8f7250";
constexpr float INTO = 0.34f;                 // tiles that it reaches into each bank
constexpr float LOW = 0.035f, HIGH = 0.115f;  // its boards at the ends and in the middle: people walk on the level
constexpr float BOW = 0.2f;                   // how much higher the rails are in the middle

// The way runs along z, the boards along x.
struct Span {
	float length, width;

	// A parabola over the boards' whole reach: 1 in the middle, 0 at both outer ends. With length
	// 3 the reach is 3.68, and at z = 0.92 part is 0.5 and the bow 0.75.
	float bow(float z) const {
		const float part = 2 * z / (length + 2 * INTO);
		return 1 - part * part;
	}
	float top(float z) const { return glm::mix(LOW, HIGH, bow(z)); }
	float rail(float z) const { return 0.64f + BOW * bow(z); }
	// A post about every 1.35 tiles: length 3 gives 2 gaps and so 3 posts. At least two, since
	// post() divides by their number less one.
	int posts() const { return std::max(2, int(std::lround(length / 1.35f)) + 1); }
	// The outer posts stand 0.12 beyond the planks' tiles, on the banks. Length 3 puts the three
	// at -1.62, 0 and 1.62.
	float post(int i) const { return (length + 0.24f) * (float(i) / float(posts() - 1) - 0.5f); }
};

// A beam from one point of a side to another, as high and as thick as told.
void beam(MeshKit& kit, vec3 from, vec3 to, vec2 size, Colour colour) {
	// The turn heeds the rise along z alone, so both ends need the same x. The extra 0.02 lets
	// beams that follow each other overlap where they bend.
	const vec3 way = to - from;
	kit.box((from + to) / 2.f, {size.x, size.y, glm::length(way) + 0.02f}, colour, pitched(-std::atan2(way.y, way.z)));
}

void boards(MeshKit& kit, const Span& span) {
	constexpr float WIDE = 0.29f, GAP = 0.045f;
	// With a fixed seed a bridge of the same size gets the same boards whenever it is built.
	Rng rng(17);
	const float whole = span.length + 2 * INTO;
	// The width is fitted so that whole boards fill the reach: 3.68 / 0.29 rounds to 13 boards of
	// 0.283.
	const int count = int(std::lround(whole / WIDE));
	const float wide = whole / float(count);
	for (int i = 0; i < count; ++i) {
		const float z = (float(i) + 0.5f) * wide - whole / 2, longer = float(rng.real(0, 0.09)),
					aside = float(rng.real(-0.02, 0.02));
		const float askew = float(rng.real(-0.012, 0.012)), tone = float(rng.real(-0.16, 0.1));
		// The rise of the bow around this board, measured 0.1 to either side, so that the board
		// lies along the curve and makes no step.
		const float slope = (span.top(z + 0.1f) - span.top(z - 0.1f)) / 0.2f;
		// The middle lies half a thickness below top(), so the upper face is just at the height
		// that top() tells.
		kit.box({aside, span.top(z) - 0.035f, z}, {span.width + 0.06f + longer, 0.07f, wide - GAP},
			tone < 0 ? BOARD.darkened(-tone) : BOARD.lightened(tone), yawed(askew) * pitched(-std::atan(slope)));
	}
}

void side(MeshKit& kit, const Span& span, float x) {
	// Outwards on this side. Posts and rails move out by it, the carrying beam moves in by twice
	// as much, below the boards.
	const float out = x > 0 ? 0.02f : -0.02f;
	const int parts = 4;
	for (int i = 0; i < parts; ++i) {  // the bowed beam that carries it
		const auto at = [&](int k) {
			// Four straight pieces follow the bow and end half of INTO within each bank. Their
			// upper edge is 0.07 below top(), where the boards' undersides are.
			const float z = (span.length + INTO) * (float(k) / parts - 0.5f);
			return vec3(x - 2 * out, span.top(z) - 0.17f, z);
		};
		beam(kit, at(i), at(i + 1), {0.15f, 0.2f}, BEAM);
	}
	for (int i = 0; i < span.posts(); ++i) {
		const float z = span.post(i), high = span.rail(z);
		const bool end = i == 0 || i == span.posts() - 1;
		const float thick = end ? 0.17f : 0.12f, above = end ? 0.14f : 0.02f;
		// From 0.3 below the ground level up to the rail and a little above it. End posts are
		// thicker, rise higher and bear a cap.
		kit.box({x + out, (high + above - 0.3f) / 2, z}, {thick, high + above + 0.3f, thick}, BEAM.lightened(0.1f));
		if (end) kit.cone({x + out, high + above, z}, 0.14f, 0.09f, RAIL.lightened(0.1f), 4, yawed(PI / 4));
		// Rails are drawn back to the post before, and the first has none.
		if (i == 0) continue;
		const float before = span.post(i - 1);
		beam(kit, {x + out, span.rail(before), before}, {x + out, high, z}, {0.13f, 0.07f}, RAIL.lightened(0.08f));
		beam(kit, {x + out, span.rail(before) - 0.3f, before}, {x + out, high - 0.3f, z}, {0.06f, 0.07f}, RAIL);
	}
}

void bridge(MeshKit& kit, const Span& span) {
	// The kind holds for what is drawn after it, so wood comes first and the stones after the
	// switch below.
	kit.kind = KIND_WOOD;
	boards(kit, span);
	for (const float x: {-0.5f, 0.5f}) side(kit, span, x * (span.width + 0.16f));
	for (const float end: {-0.5f, 0.5f})  // a sill lies in the bank
		kit.box({0, -0.03f, end * (span.length + 2 * INTO + 0.16f)}, {span.width + 0.34f, 0.1f, 0.17f},
			BEAM.lightened(0.12f));
	kit.kind = KIND_STONE;
	Rng rng(23);
	for (const float x: {-0.5f, 0.5f})  // and field stones hold it
		for (const float end: {-0.5f, 0.5f})
			for (int i = 0; i < 2; ++i) {
				// The first stone is the bigger one, at the bank. The second lies 0.1 farther out
				// and 0.375 nearer to the middle. The sum 2 * x + end gives the four corners the
				// turns -1.5, -0.5, 0.5 and 1.5.
				const float size = i ? 0.15f : 0.21f;
				PropModels::hewn_stone(kit,
					{x * (span.width + 0.62f + 0.2f * float(i)), -0.14f, end * (span.length + 0.5f - 0.75f * float(i))},
					{size, 0.21f, 0.85f * size}, Colour("a49d8d").darkened(0.05f * float(i)), rng, 2 * x + end, 0);
			}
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
	// The outermost ring starts no bridge, so the tiles to the left and above that are asked for
	// here lie within the map.
	for (int row = 1; row + 1 < def.height; ++row)
		for (int col = 1; col + 1 < def.width; ++col) {
			// Only the upper left corner of a patch of planks goes on, so its other tiles don't
			// find it again.
			if (!is_planks(col, row) || is_planks(col - 1, row) || is_planks(col, row - 1)) continue;
			Bridge one{{col, row}, 1, 1, false};
			while (is_planks(col + one.columns, row)) ++one.columns;
			while (is_planks(col, row + one.rows)) ++one.rows;
			// Around it, beside and at the ends. One corner of an end may still lie over water, or more planks lead there.
			int dry[2] = {}, wet[2] = {};
			// Stays true while the rectangle is full of planks and has none beside it, which rules
			// out patches of other shapes.
			bool whole = true;
			for (int y = -1; y <= one.rows; ++y)
				for (int x = -1; x <= one.columns; ++x) {
					const bool aside = x < 0 || x == one.columns, above = y < 0 || y == one.rows;
					if (aside && above) continue;
					// The ends are left out of this test, as planks may go on there. In the counts
					// below, index 0 is beside and index 1 at the ends.
					if (aside || !above) whole &= is_planks(col + x, row + y) == !aside;
					if (aside || above) ++(is_wet(col + x, row + y) ? wet : dry)[above];
				}
			// Three planks in a column over a stream have 6 wet tiles beside them and 2 dry ones
			// at the ends, so the way goes down. A jetty has one dry and one wet end, a tie, and
			// is no bridge either way.
			one.down = wet[0] > dry[0] && dry[1] > wet[1];
			if (!whole || (!one.down && (wet[1] <= dry[1] || dry[0] <= wet[0]))) continue;
			// Where a part of the next row is planks and the rest a way, the bridge begins there.
			const auto begins = [&](int line) {
				int planks = 0, water = 0;
				for (int x = 0; x < one.columns; ++x)
					planks += is_planks(col + x, line), water += is_wet(col + x, line);
				return planks > 0 && water == 0;
			};
			// The start moves up and the count grows along with it, so the lower end stays where
			// it was.
			if (one.down && begins(row - 1)) --one.from.row, ++one.rows;
			found.push_back(one);
		}
	return found;
}

void Bridge::add_to(PieceList& list) const {
	// Length is along the way and width across it, whichever way it runs on the map. The quarter
	// turn below brings z onto the map's x for a bridge that goes across.
	const Span span{float(down ? rows : columns), float(down ? columns : rows)};
	const vec3 middle(float(from.col) + float(columns) / 2, 0, float(from.row) + float(rows) / 2);
	const mat4 place = placed(middle, down ? 0 : PI / 2);
	// The name holds length and width, which are all that the shape depends on. Anything else that
	// bridge() came to read would have to go into the name too.
	list.add(
		fmt::format("bridge {}x{}", span.length, span.width), [span](MeshKit& kit) { bridge(kit, span); }, place);
	// Piles stand below the inner posts, for the outer two are on land. A bridge of length 1 has
	// two posts and so no pile.
	for (int i = 1; i + 1 < span.posts(); ++i)
		for (const float x: {-0.5f, 0.5f})
			list.add("bridge pile", pile, placed(apply(place, {x * (span.width + 0.12f), 0, span.post(i)})));
}
