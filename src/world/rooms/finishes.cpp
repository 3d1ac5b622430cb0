/*
 * Builds the visible face of one wall area from flat and curved pieces. draw_finish() picks a
 * builder by the part's finish. Apart from plaster, which is a single fill, and canvas, which has
 * no backing, the builders first lay a backing with fill(), then split the area with columns() or
 * rows() and set pieces before it. The surface kind is state held in the kit: fill() sets it and
 * later wall_piece() calls inherit it, so it must be right before the first piece. Random finishes
 * share the caller's Rng, so the order and number of draws decide the look.
 */
#include "world/rooms/finishes.h"

#include "models/furniture/furniture.h"
#include "world/rooms/openings.h"

#include <cmath>

// Grain runs along the longer side.
void wall_piece(MeshKit& kit, const WallArea& area, float out, Colour colour) {
	const vec2 a = area.from, b = area.to, size = b - a;
	// The first column of the transform tells where the wall's own x axis points. Above 0.5 in
	// size it lies mostly along the outer x axis, otherwise along z, and the matching grain value
	// travels in the colour through faded(). Upright and square pieces keep their colour as given.
	if (kit.kind == KIND_WOOD && size.x > size.y)
		colour = colour.faded(std::abs(kit.xform[0].x) > 0.5f ? GRAIN_ALONG_X : GRAIN_ALONG_Z);
	kit.quad({a.x, a.y, out}, {b.x, a.y, out}, {b.x, b.y, out}, {a.x, b.y, out}, colour);
	// A piece with out 0 lies in the wall face itself and has no upper edge to show.
	if (out > 0) kit.quad({a.x, b.y, out}, {b.x, b.y, out}, {b.x, b.y, 0}, {a.x, b.y, 0}, colour.lightened(0.06f));
	if (out < 0.02f) return;  // from the side such an edge is too thin to be seen
	kit.quad({a.x, a.y, 0}, {a.x, a.y, out}, {a.x, b.y, out}, {a.x, b.y, 0}, colour.darkened(0.1f));
	kit.quad({b.x, a.y, out}, {b.x, a.y, 0}, {b.x, b.y, 0}, {b.x, b.y, out}, colour.darkened(0.1f));
}

namespace {
float draw(Rng& rng, double low, double high) { return float(rng.real(low, high)); }
Colour vary(Colour colour, Rng& rng, float by) {
	// One signed draw serves both directions: with by 0.1, a draw of -0.04 darkens by 0.04. It
	// takes one number from rng whatever the outcome.
	const float light = draw(rng, -by, by);
	return light > 0 ? colour.lightened(light) : colour.darkened(-light);
}

void fill(MeshKit& kit, const WallArea& area, Surface kind, Colour colour, float out = 0) {
	kit.kind = kind;
	const vec2 a = area.from, b = area.to;
	kit.quad({a.x, a.y, out}, {b.x, a.y, out}, {b.x, b.y, out}, {a.x, b.y, out}, colour);
}

// The dark lines between boards: from far away they would only flicker.
float joint(const MeshKit& kit) { return kit.skips(0.016f) ? 0 : 0.009f; }

// Pieces of about this width side by side, whole ones only.
void columns(const WallArea& area, float width, auto&& call) {
	// Rounding to the nearest whole count stretches or squeezes the pieces to fit: 1.1 wide at
	// 0.25 gives 4 pieces of 0.275. The lower limit of 1 keeps a very narrow area from dividing by
	// zero.
	const int count = std::max(1, int(std::lround((area.to.x - area.from.x) / width)));
	const float each = (area.to.x - area.from.x) / float(count);
	for (int i = 0; i < count; ++i)
		call(i, WallArea{{area.from.x + float(i) * each, area.from.y}, {area.from.x + float(i + 1) * each, area.to.y}});
}

void rows(const WallArea& area, float height, auto&& call) {
	// Row 0 is the lowest, as y points up.
	const int count = std::max(1, int(std::lround((area.to.y - area.from.y) / height)));
	const float each = (area.to.y - area.from.y) / float(count);
	for (int i = 0; i < count; ++i)
		call(i, WallArea{{area.from.x, area.from.y + float(i) * each}, {area.to.x, area.from.y + float(i + 1) * each}});
}

void stripes(MeshKit& kit, const WallArea& area, Colour colour) {
	fill(kit, area, KIND_PLASTER, colour);
	columns(area, 0.25f, [&](int i, WallArea each) {
		if (i % 2) return;
		// From a 0.25 column this leaves a stripe 0.15 wide. It is raised by 0.003 so that it
		// doesn't share a plane with the plaster behind it.
		each.from.x += 0.05f;
		each.to.x -= 0.05f;
		fill(kit, each, KIND_PLASTER, colour.lightened(0.16f), 0.003f);
	});
}

void panels(MeshKit& kit, const WallArea& area, Colour colour, Rng& rng) {
	fill(kit, area, KIND_WOOD, colour.darkened(0.45f));
	columns(area, 0.2f, [&](int, WallArea each) {
		// The dark backing shows through as a line of 0.018 between boards. joint() takes nothing
		// from rng, so the shades stay the same when the lines are left out.
		each.from.x += joint(kit);
		each.to.x -= joint(kit);
		wall_piece(kit, each, 0.012f, vary(colour, rng, 0.07f));
	});
}

void planks(MeshKit& kit, const WallArea& area, Colour colour, Rng& rng) {
	fill(kit, area, KIND_WOOD, colour.darkened(0.4f));
	rows(area, 0.24f, [&](int, WallArea each) {
		const float end = each.to.x;
		each.from.y += 0.01f;
		for (float x = each.from.x; x < end - 0.01f;) {
			float next = x + draw(rng, 1.4, 3.2);
			// A rest shorter than 0.7 is added to this plank, so no short stub ends the row. With
			// end at 4 and next at 3.4 the rest is 0.6 and the plank runs to 4. A plank that would
			// overshoot is cut here too, which also ends the loop.
			if (end - next < 0.7f) next = end;
			wall_piece(kit, {{x, each.from.y}, {next - 0.01f, each.to.y}}, 0.012f, vary(colour, rng, 0.06f));
			x = next;
		}
	});
}

void masonry(MeshKit& kit, const WallArea& area, Colour colour, vec2 size, float uneven, Rng& rng) {
	fill(kit, area, KIND_STONE, colour.darkened(0.42f));
	rows(area, size.y, [&](int row, WallArea each) {
		const float end = each.to.x;
		// Odd rows begin half a stone before the area, so that the upright joints don't line up
		// from row to row. The part outside is cut off by left below.
		for (float x = each.from.x - (row % 2 ? size.x / 2 : 0); x < end - 0.02f;) {
			// uneven has to stay below 1, or a draw near -1 would no longer move x forward. Stones
			// of 0.56 with 0.35 come out between 0.364 and 0.756 wide.
			const float next = x + size.x * (1 + uneven * draw(rng, -1, 1));
			const Colour shade = vary(colour, rng, 0.1f);
			const float left = std::max(x, each.from.x), right = end - next < 0.1f ? end : next;
			if (right - left > 0.05f)
				wall_piece(
					kit, {{left + 0.012f, each.from.y + 0.012f}, {right - 0.012f, each.to.y - 0.012f}}, 0.016f, shade);
			x = right;
		}
	});
}

// Their bellies touch the face; between them one sees the moss that keeps the wind out.
void logs(MeshKit& kit, const WallArea& area, Colour colour, Rng& rng) {
	fill(kit, area, KIND_PLASTER, colour.darkened(0.4f), -0.07f);
	kit.kind = KIND_WOOD;
	const float grain = std::abs(kit.xform[0].x) > 0.5f ? GRAIN_ALONG_X : GRAIN_ALONG_Z;
	rows(area, 0.29f, [&](int, const WallArea& each) {
		const float middle = (each.from.y + each.to.y) / 2, radius = (each.to.y - each.from.y) / 2;
		const Colour shade = vary(colour, rng, 0.08f).faded(grain);
		constexpr int STEPS = 6;
		const auto at = [&](int i, float x) {
			// Steps 0 to 6 turn from -90 to 90 degrees. In the middle z is 0.1 - 0.085 = 0.015,
			// before the face; at the edges it is -0.085, behind the backing at -0.07, which
			// therefore hides the seams between logs.
			const float turn = PI * (float(i) / STEPS - 0.5f);
			return vec3(x, middle + radius * std::sin(turn), 0.1f * std::cos(turn) - 0.085f);
		};
		const auto normal = [&](int i) {
			const float turn = PI * (float(i) / STEPS - 0.5f);
			return vec3(0, std::sin(turn), std::cos(turn));
		};
		for (int i = 0; i < STEPS; ++i) {
			const vec3 a = at(i, each.from.x), b = at(i, each.to.x), c = at(i + 1, each.to.x),
					   d = at(i + 1, each.from.x);
			kit.tri_smooth(a, b, c, normal(i), normal(i), normal(i + 1), shade);
			kit.tri_smooth(a, c, d, normal(i), normal(i + 1), normal(i + 1), shade);
		}
	});
}

void tiles(MeshKit& kit, const WallArea& area, Colour colour) {
	fill(kit, area, KIND_PLAIN, colour.mixed({}, 0.6f));
	// fill() has left the kind at plain for the grout, so the glaze must be set after it.
	kit.kind = KIND_GLAZE;
	rows(area, 0.25f, [&](int row, const WallArea& line) {
		columns(line, 0.25f, [&](int i, WallArea each) {
			each.from += 0.008f;
			each.to -= 0.008f;
			wall_piece(kit, each, 0.006f, (row + i) % 2 ? colour : colour.lightened(0.3f));
		});
	});
}

// Cloth that hangs from its poles in long folds.
void canvas(MeshKit& kit, const WallArea& area, Colour colour) {
	kit.kind = KIND_CLOTH;
	columns(area, 0.25f, [&](int i, const WallArea& each) {
		// Neighbours share the depth of their common edge, 0 or -0.05 in turn, so the cloth is one
		// unbroken zigzag and needs no backing.
		const float left = i % 2 ? -0.05f : 0, right = i % 2 ? 0 : -0.05f;
		const vec2 a = each.from, b = each.to;
		kit.quad({a.x, a.y, left}, {b.x, a.y, right}, {b.x, b.y, right}, {a.x, b.y, left},
			i % 8 < 4 ? colour : colour.darkened(0.1f));
	});
}

// Warm light in a crack: thin and pale toward both ends.
void gleam(MeshKit& kit, const Gap& gap) {
	constexpr int PARTS = 8;
	constexpr Colour DIM = "7a4a2c", BRIGHT = "ffdca0";
	for (int i = 0; i < PARTS; ++i) {
		const auto at = [&](int part) { return glm::mix(gap.low, gap.high, float(part) / PARTS); };
		// The sine is taken at the middle of each part: about 0.2 in the first and 0.98 in the
		// fourth, which gives 0.36 and 0.98 of the gap's half width. The depth of 0.014 lies just
		// before the boards at 0.012.
		const float strong = std::sin(PI * (float(i) + 0.5f) / PARTS), half = gap.half * (0.2f + 0.8f * strong);
		fill(kit, {{gap.x - half, at(i)}, {gap.x + half, at(i + 1)}}, KIND_GLOW,
			DIM.mixed(BRIGHT, 0.75f * strong).faded(PropModels::DAYLIGHT.a), 0.014f);
	}
}

// Upright boards of a barn. They have shrunk: the day looks in between them.
void gaps(MeshKit& kit, const WallArea& area, Colour colour, Rng& rng) {
	fill(kit, area, KIND_WOOD, "2b1c13");
	columns(area, BARN_BOARD, [&](int, WallArea each) {
		each.from.x += joint(kit);
		each.to.x -= joint(kit);
		wall_piece(kit, each, 0.012f, vary(colour, rng, 0.1f));
	});
	// gleam() draws nothing from rng, so leaving here doesn't shift the numbers for whatever is
	// built next.
	if (std::abs(kit.xform[0].x) < 0.5f) return;  // the sun stands behind the back wall
	for (const Gap& gap: board_gaps(area.to.x - area.from.x)) gleam(kit, gap);
}

void glass(MeshKit& kit, const WallArea& area, Colour frame) {
	fill(kit, area, KIND_GLOW, PropModels::DAYLIGHT);
	kit.kind = KIND_WOOD;
	columns(area, 0.66f, [&](int, const WallArea& each) {
		wall_piece(kit, {each.from - vec2(0.025f, 0), {each.from.x + 0.025f, each.to.y}}, 0.016f, frame);
	});
	rows(area, 0.62f, [&](int row, const WallArea& each) {
		// Row 0 would put a bar on the lower edge and is left out. The bars stand 0.002 further
		// out than the posts, so their faces don't fight where they cross.
		if (row) wall_piece(kit, {each.from - vec2(0, 0.02f), {each.to.x, each.from.y + 0.02f}}, 0.018f, frame);
	});
}
}

void draw_finish(MeshKit& kit, const RoomLook::Part& part, const WallArea& area, Rng& rng) {
	// There is no default: a value without a case draws nothing. Bricks and stones share masonry()
	// and differ in size and in how much the widths stray, 4 against 35 percent.
	switch (part.finish) {
	case RoomLook::plaster: return fill(kit, area, KIND_PLASTER, part.colour);
	case RoomLook::stripes: return stripes(kit, area, part.colour);
	case RoomLook::panels: return panels(kit, area, part.colour, rng);
	case RoomLook::planks: return planks(kit, area, part.colour, rng);
	case RoomLook::bricks: return masonry(kit, area, part.colour, {0.34f, 0.145f}, 0.04f, rng);
	case RoomLook::stones: return masonry(kit, area, part.colour, {0.56f, 0.33f}, 0.35f, rng);
	case RoomLook::logs: return logs(kit, area, part.colour, rng);
	case RoomLook::tiles: return tiles(kit, area, part.colour);
	case RoomLook::canvas: return canvas(kit, area, part.colour);
	case RoomLook::gaps: return gaps(kit, area, part.colour, rng);
	case RoomLook::glass: return glass(kit, area, part.colour);
	}
}
