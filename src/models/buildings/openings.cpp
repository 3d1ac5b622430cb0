/*
 * Builds what is set into or onto a wall or roof, from windows, doors and signs to chimneys and
 * cupolas, out of simple solids added to a MeshKit. Most functions take a point on the wall's face
 * and stack thin layers towards positive z, where a few thousandths decide what covers what. Small
 * pieces are drawn with the kit's current kind and sway, so that state has to be set before them
 * and sway put back afterwards. Glass takes a second pass: its first vertex is noted, the glass is
 * drawn, and tell_place then rewrites the corners added since. Some pieces also leave named marks
 * and lights in the kit.
 */
#include "models/buildings/openings.h"

#include "base/rounding.h"
#include "models/buildings/roofs.h"

#include <algorithm>
#include <array>
#include <cmath>

using namespace BuildingModels;

// What faces the front has its normals bent outward, by a fifth where the window ends: by that the shader knows which part
// of it one sees, and what of the room lies behind (panes.glsl). That it is a window, a hair of sway tells.
static void tell_place(MeshKit& kit, int first, vec3 middle, vec2 size) {
	// Corners already carry the kit's transform, so they are taken back to local space, where the
	// front is +z and size applies, and the new normal is turned out again afterwards.
	constexpr float BENT = 0.2f;
	const mat4 back = glm::inverse(kit.xform);
	for (size_t i = size_t(first); i < kit.corners.size(); ++i) {
		MeshKit::Corner& corner = kit.corners[i];
		// Leaves alone the sides and the back of the glass, whose normals don't point forward.
		if (glm::normalize(mat3(back) * corner.normal).z < 0.9f) continue;
		// Runs from -1 to 1 over the size given, with 0 in the middle. At the right edge the
		// normal becomes (0.2, 0, 1), then normalised. In an arch y goes beyond 1.
		const vec2 on = vec2(apply(back, corner.position) - middle) / (size / 2.f);
		corner.normal = glm::normalize(mat3(kit.xform) * vec3(BENT * on, 1));
		corner.sway = Cue::sway(Cue::WINDOW);
	}
}

void BuildingModels::pane(MeshKit& kit, vec3 middle, vec2 size, Colour glass) {
	// Must be read before the box is drawn: everything from this vertex on counts as glass.
	const int first = kit.vertex_count();
	box(kit, KIND_GLOW, middle, {size, 0.03f}, glass);
	tell_place(kit, first, middle, size);
}

// Drawn aside, narrower where they are tied.
static void curtains(MeshKit& kit, vec3 p, float w, float h) {
	kit.kind = KIND_GLOW;
	for (const float side: {-1.f, 1.f}) {
		const float edge = p.x + side * w / 2, top = p.y + h / 2, tie = p.y - 0.12f * h, low = p.y - h / 2;
		// From the outer edge, the cloth covers 0.3 of the width at the top, 0.12 at the tie and
		// 0.17 at the foot.
		std::array<vec2, 5> cloth{{{edge, low}, {edge, top}, {edge - side * 0.3f * w, top},
			{edge - side * 0.12f * w, tie}, {edge - side * 0.17f * w, low}}};
		// The mirrored outline runs the other way round; reversing it keeps both curtains facing
		// the front.
		if (side < 0) std::reverse(cloth.begin(), cloth.end());
		// The glass ends at 0.09, so the cloth is 0.004 before it, and the glazing bars, which
		// reach 0.115, still pass in front.
		poly(kit, cloth, p.z + 0.094f, "e9d3ae");
	}
}

void BuildingModels::window(MeshKit& kit, vec3 p, float w, float h, const Window& how) {
	// An arch is a half circle on top of h, so the whole opening is h + w / 2 high and p stays the
	// middle of the straight part.
	const float frame_width = w + 0.2f, arch = how.arch ? w / 2 : 0;
	box(kit, KIND_WOOD, p + vec3(0, 0, 0.04f), {frame_width, h + 0.2f, 0.08f}, how.frame);
	// A full cylinder is drawn, centred on the upper edge; its lower half disappears behind the
	// straight part.
	if (how.arch)
		kit.cylinder(
			p + vec3(0, h / 2, -0.02f), frame_width / 2, frame_width / 2, 0.08f, how.frame, 12, true, TO_FRONT);
	const int glass = kit.vertex_count();
	box(kit, KIND_GLOW, p + vec3(0, 0, 0.075f), {w, h, 0.03f}, how.glass);
	if (how.arch) kit.cylinder(p + vec3(0, h / 2, 0.05f), w / 2, w / 2, 0.04f, how.glass, 12, true, TO_FRONT);
	// Curtains need a pane above 0.5 both ways and glass with an alpha below 1. They are drawn
	// before tell_place so that their corners are marked along with the glass.
	if (w > 0.5f && h > 0.5f && how.glass.a < 1) curtains(kit, p, w, h);
	// Has to come before the bars and the sill, or these would be marked as window too.
	tell_place(kit, glass, p, {w, h});

	const Colour bars = how.bars.value_or(how.frame);
	kit.kind = KIND_WOOD;
	// Counting from 1 gives one bar fewer than there are columns: two columns have a single bar in
	// the middle, one has none. The bars run on up through the arch.
	for (int i = 1; i < how.cols; ++i)
		kit.box(p + vec3(w * (float(i) / float(how.cols) - 0.5f), arch / 2, 0.1f), {0.05f, h + arch, 0.03f}, bars);
	for (int i = 1; i < how.rows; ++i)
		kit.box(p + vec3(0, h * (float(i) / float(how.rows) - 0.5f), 0.1f), {w, 0.05f, 0.03f}, bars);
	kit.box(p + vec3(0, -h / 2 - 0.1f, 0.1f), {frame_width + 0.14f, 0.07f, 0.2f}, how.frame.darkened(0.08f));
	// The seed comes from the window's place, so boxes along one wall are planted differently.
	if (how.box) flower_box(kit, p + vec3(0, -h / 2 - 0.27f, 0.2f), frame_width + 0.08f, 3 * double(p.x) + double(p.y));
	if (how.light) light(kit, p + vec3(0, 0, 0.15f));
}

static void door_fittings(MeshKit& kit, vec3 p, float w, float h, Colour colour, const Door& how) {
	// The h here is the straight part of the door without its arch, so these heights stay on the
	// planks.
	for (const float at: {0.25f, 0.7f})
		box(kit, KIND_WOOD, p + vec3(0, at * h, 0.075f), {w - 0.08f, 0.08f, 0.03f}, colour.darkened(0.16f));
	if (how.window) pane(kit, p + vec3(0, 0.84f * h, 0.08f), {0.42f * w, 0.14f * h}, GLASS);
	kit.kind = KIND_METAL;
	// A door of one leaf ends here with a single knob on the right; the lines below are for two
	// leaves, with a joint and a knob on either side of it.
	if (!how.leaves) return kit.sphere(p + vec3(0.32f * w, 0.47f * h, 0.1f), 0.05f, BRASS, 6, 4);
	kit.box(p + vec3(0, h / 2, 0.07f), {0.03f, h, 0.03f}, colour.darkened(0.35f));
	for (const float x: {-0.1f, 0.1f}) kit.sphere(p + vec3(x, 0.47f * h, 0.1f), 0.045f, BRASS, 6, 4);
}

void BuildingModels::door(MeshKit& kit, vec3 p, float w, float h, Colour colour, const Door& how) {
	// The arch is taken out of the height, unlike at a window: a door 1 wide and 2 high is
	// straight up to 1.5, and a half circle of radius 0.5 does the rest. So h must be more than w
	// / 2.
	const float straight = how.arch ? h - w / 2 : h;
	// The dark sheet shows through the joints of 0.02 between the planks.
	box(kit, KIND_PLAIN, p + vec3(0, straight / 2, 0.005f), {w, straight, 0.02f}, DARK);
	for (const float side: {-1.f, 1.f})
		box(kit, KIND_WOOD, p + vec3(side * (w / 2 + 0.06f), straight / 2, 0.05f), {0.13f, straight, 0.1f}, how.frame);
	if (how.arch) {
		const vec3 top = p + vec3(0, straight, 0);
		kit.cylinder(top - vec3(0, 0, 0.03f), w / 2 + 0.12f, w / 2 + 0.12f, 0.06f, how.frame, 12, true, TO_FRONT);
		kit.cylinder(top + vec3(0, 0, 0.01f), w / 2, w / 2, 0.05f, colour, 12, true, TO_FRONT);
	} else {
		kit.box(p + vec3(0, h + 0.07f, 0.06f), {w + 0.36f, 0.15f, 0.12f}, how.frame);
	}
	// There must be at least one plank, as their number divides the width.
	const float plank = w / float(how.planks);
	for (int i = 0; i < how.planks; ++i)
		kit.box(p + vec3(-w / 2 + (float(i) + 0.5f) * plank, straight / 2, 0.04f), {plank - 0.02f, straight, 0.05f},
			vary(colour, i, double(p.x), 0.07));
	door_fittings(kit, p, w, straight, colour, how);
	kit.mark("door", p + vec3(0, 0.6f * straight, 0.1f));  // where a wreath hangs
	// The step lies on the ground at y 0.06 whatever p.y is, so it suits doors at ground level;
	// callers with a raised floor switch it off and use steps().
	if (how.step) box(kit, KIND_STONE, {p.x, 0.06f, p.z + 0.27f}, {w + 0.5f, 0.14f, 0.48f}, STONE);
}

void BuildingModels::steps(MeshKit& kit, const Steps& how) {
	for (int i = 0; i < how.count; ++i) {
		// The first step is the highest and stands at the wall. The floor counts as the last rise,
		// hence count + 1: a height of 0.6 with two steps gives 0.4 and 0.2.
		const float top = how.height * float(how.count - i) / float(how.count + 1);
		// Each step is a block down to the ground, and 0.01 longer than its run so that no slit
		// opens to the next.
		box(kit, how.kind, {how.x, top / 2, how.wall + how.run * (float(i) + 0.5f)},
			{how.width - 0.06f * float(i), top, how.run + 0.01f}, vary(how.colour, i + 11, double(how.x), 0.05));
	}
}

void BuildingModels::door_hood(MeshKit& kit, float x, float wall, float floor, Colour roof, Colour timber) {
	const float y = floor + 2.3f;
	kit.kind = KIND_WOOD;
	for (const float side: {-0.6f, 0.6f})
		kit.rod({x + side, y - 0.45f, wall + 0.02f}, {x + side, y - 0.02f, wall + 0.42f}, 0.04f, 0.04f, timber, 4);
	roof_z(kit, {x, y, wall + 0.22f}, 1.3f, 0.44f, 0.45f, roof, false);
	const vec2 gable[] = {{x - 0.65f, y}, {x + 0.65f, y}, {x, y + 0.45f}};
	// Closes the front of the little roof, 0.01 behind its edge.
	poly(kit, gable, wall + 0.43f, TRIM);
}

void BuildingModels::railing(MeshKit& kit, float x0, float x1, float z, float floor, float height, Colour colour) {
	const float length = x1 - x0, middle = (x0 + x1) / 2;
	// Posts stand about 0.95 apart: a length of 3 gives 3 bays and 4 posts. At least one bay is
	// kept, so a very short railing doesn't divide by zero.
	const int bays = std::max(1, int(round_half_away(double(length) / 0.95)));
	for (int i = 0; i <= bays; ++i)
		box(kit, KIND_WOOD, {x0 + length * float(i) / float(bays), floor + height / 2 + 0.03f, z},
			{0.12f, height + 0.06f, 0.12f}, colour.darkened(0.04f));
	kit.box({middle, floor + height, z}, {length + 0.1f, 0.08f, 0.13f}, colour);
	kit.box({middle, floor + 0.14f, z}, {length, 0.06f, 0.08f}, colour.darkened(0.06f));
	// The balusters divide the length anew, apart from the posts: 3 gives 15 gaps and 14 balusters
	// 0.2 apart. Below 0.38 there are none.
	const int gaps = int(length / 0.19f);
	for (int i = 1; i < gaps; ++i)
		kit.box({x0 + length * float(i) / float(gaps), floor + 0.55f * height, z}, {0.045f, 0.8f * height, 0.045f},
			colour.darkened(0.03f));
}

void BuildingModels::footing(
	MeshKit& kit, float x0, float x1, float front, float depth, float height, Colour colour, double seed) {
	// The core goes 0.1 into the ground, and its darker front shows as mortar between the stones.
	box(kit, KIND_STONE, {(x0 + x1) / 2, height / 2 - 0.05f, front - depth / 2},
		{x1 - x0 + 0.04f, height + 0.1f, depth}, colour.darkened(0.14f));
	// Courses are about 0.2 high, and at least one is laid: a height of 0.3 rounds to two of 0.15.
	const int rows = std::max(1, int(round_half_away(double(height) / 0.2)));
	const float row_height = height / float(rows);
	for (int row = 0; row < rows; ++row) {
		float x = x0;
		for (int i = 0; x < x1 - 0.05f; ++i) {
			float end = std::min(x + 0.3f + 0.35f * float(hash(row + seed, i)), x1);
			// A rest narrower than 0.15 is added to this stone, so no sliver is left at the end.
			// Stones are otherwise 0.3 to 0.65 wide.
			if (x1 - end < 0.15f) end = x1;
			kit.box({(x + end) / 2, (float(row) + 0.5f) * row_height - 0.02f, front + 0.025f},
				{end - x - 0.035f, row_height - 0.035f, 0.07f}, vary(colour, 3.1 * row + seed, i, 0.1));
			x = end;
		}
	}
}

void BuildingModels::chimney(MeshKit& kit, vec3 foot, float w, float d, float height, Colour colour) {
	box(kit, KIND_STONE, foot + vec3(0, height / 2, 0), {w, height, d}, colour.darkened(0.1f));
	const double seed = double(foot.x);
	// Only whole courses of 0.28 are laid, and only on the front: a height of 2.75 gives nine, and
	// the plain core shows above them.
	for (int row = 0; row < int(height / 0.28f); ++row) {
		// The joint falls between 35 and 65 percent of the width and changes from row to row, so
		// the joints don't line up.
		const float split = -w / 2 + w * float(0.35 + 0.3 * hash(row, seed));
		const vec3 at = foot + vec3(0, 0.14f + 0.28f * float(row), d / 2 + 0.01f);
		const auto stone = [&](float from, float to, double number) {
			kit.box(
				at + vec3((from + to) / 2, 0, 0), {to - from - 0.035f, 0.22f, 0.04f}, vary(colour, number, seed, 0.1));
		};
		stone(-w / 2, split, row);
		// The half added to the row gives the second stone a number, and thus a shade, of its own.
		stone(split, w / 2, row + 0.5);
	}
	box(kit, KIND_SNOWCAP, foot + vec3(0, height + 0.06f, 0), {w + 0.14f, 0.12f, d + 0.14f}, colour.darkened(0.2f));
	kit.kind = KIND_PLAIN;
	kit.cylinder(foot + vec3(0, height + 0.12f, 0), 0.12f, 0.1f, 0.24f, "8a5240", 8);
	kit.cylinder(foot + vec3(0, height + 0.24f, 0), 0.078f, 0.078f, 0.016f, "1c1715", 8);  // one looks into it
	// Level with the rim of the pot, 0.12 for the cap and 0.24 for the pot above the stonework.
	kit.mark("smoke", foot + vec3(0, height + 0.36f, 0));
}

void BuildingModels::lantern(MeshKit& kit, vec3 p, float arm, Colour glow) {
	kit.kind = KIND_METAL;
	// The bracket runs from the lantern back to 0.04 beyond arm, so arm should match the distance
	// to the wall. With 0 the lantern has no bracket and something else must carry it.
	if (arm > 0) {
		kit.box(p + vec3(0, 0.3f, -arm / 2 - 0.02f), {0.04f, 0.04f, arm + 0.04f}, IRON);
		kit.box(p + vec3(0, 0.22f, 0), {0.03f, 0.14f, 0.03f}, IRON);
	}
	// With four sides the cone is a pyramid; the turn of 45 degrees sets its edges parallel to the
	// square body.
	kit.cone(p + vec3(0, 0.1f, 0), 0.15f, 0.13f, IRON, 4, yawed(PI / 4));
	kit.box(p - vec3(0, 0.13f, 0), {0.17f, 0.05f, 0.17f}, IRON);
	box(kit, KIND_GLOW, p, {0.14f, 0.21f, 0.14f}, glow);
	light(kit, p);
}

void BuildingModels::sign_board(MeshKit& kit, vec3 c, float w, float h, const SignBoard& how) {
	// Boards side by side within a moulding, whose inner edge is gilded.
	constexpr float BROAD = 0.08f;
	box(kit, KIND_WOOD, c, {w + 2 * BROAD, h + 2 * BROAD, 0.07f}, how.frame);
	const int boards = h > 0.3f ? 3 : 2;
	for (int i = 0; i < boards; ++i) {
		const float high = h / float(boards), y = h / 2 - high * (float(i) + 0.5f);
		kit.box(c + vec3(0, y, 0.045f), {w, high - 0.006f, 0.03f}, vary(how.board, i, double(w + h), 0.09));
	}
	// Lays a strip around the field with its middle out beyond the edge. The upper and lower
	// strips take the corners and the side ones are shorter by broad, so they meet without
	// overlapping.
	const auto edge = [&](float out, float broad, float front, Colour colour) {
		for (const float side: {-1.f, 1.f}) {
			kit.box(c + vec3(0, side * (h / 2 + out), front), {w + 2 * out + broad, broad, 0.05f}, colour);
			kit.box(c + vec3(side * (w / 2 + out), 0, front), {broad, h + 2 * out - broad, 0.05f}, colour);
		}
	};
	edge(0.052f, 0.056f, 0.06f, how.frame.lightened(0.1f));
	kit.kind = KIND_METAL;
	edge(0.01f, 0.022f, 0.052f, "d9a84e");
	// The lettering lies between the boards, which end at 0.06, and the moulding, which reaches
	// 0.085.
	const vec3 face(0, 0, 0.075f);
	// With told set, sign() gets that other place and, if given, its own width, while name_board
	// below writes on the board itself. Without it, sign() gets the board's place.
	sign(kit, how.told.value_or(c) + face, {how.told_width > 0 ? how.told_width : w, h}, how.ink);
	if (how.told) name_board(kit, c + face, {w, h}, how.ink);
}

void BuildingModels::flower_box(MeshKit& kit, vec3 p, float w, double seed, Colour colour) {
	box(kit, KIND_WOOD, p, {w, 0.24f, 0.28f}, colour);
	kit.box(p + vec3(0, 0.11f, 0.13f), {w + 0.04f, 0.05f, 0.05f}, colour.lightened(0.12f));
	// About one plant per 0.38, and two at least: a box of 1.18 gets three plants and six flowers.
	const int plants = std::max(2, int(round_half_away(double(w) / 0.38)));
	const float space = w / float(plants);
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.2f;
	for (int i = 0; i < plants; ++i)
		kit.blob(p + vec3(-w / 2 + (float(i) + 0.5f) * space, 0.19f, 0.02f), {0.62f * space, 0.15f, 0.17f},
			vary(LEAF, i, seed, 0.12), 0.18f, 7, 4);
	kit.kind = KIND_PLAIN;
	kit.sway = BLOOMS;
	for (int i = 0; i < 2 * plants; ++i) {
		const float x = -w / 2 + (float(i) + 0.5f) * space / 2 + float(hash(seed, i) - 0.5) * 0.06f;
		kit.sphere(p + vec3(x, 0.3f + 0.07f * float(hash(i, seed + 2)), 0.06f + 0.1f * float(hash(seed + 5, i))),
			{0.07f, 0.055f, 0.07f}, flower_colour(i, seed), 5, 3);
	}
	// Left as it was, this sway would pass to whatever is drawn next.
	kit.sway = 0;
}

static void barn_door(MeshKit& kit, float x, float wall, float w, float h, Colour colour, float floor, float side) {
	const float middle = floor + h / 2, front = wall + 0.11f;
	box(kit, KIND_WOOD, {x, middle, wall + 0.06f}, {w, h - 0.08f, 0.06f}, colour);  // its edges behind the frame
	for (int i = 0; i < 3; ++i)
		kit.box(
			{x + 0.33f * w * float(i - 1), middle, wall + 0.095f}, {0.025f, h - 0.1f, 0.02f}, colour.darkened(0.18f));
	kit.box({x, floor + 0.08f, front}, {w, 0.11f, 0.03f}, TRIM);
	kit.box({x, floor + h - 0.06f, front}, {w, 0.11f, 0.03f}, TRIM);
	kit.box({x, middle, front}, {w, 0.09f, 0.03f}, TRIM);
	for (const float end: {-1.f, 1.f}) kit.box({x + end * (w / 2 - 0.05f), middle, front}, {0.1f, h, 0.03f}, TRIM);
	// Width and height of one brace within the boards; their length and angle follow from it.
	// Multiplying by side and half mirrors it, so the four braces run together at the middle of
	// the gate.
	const vec2 brace(w - 0.16f, h / 2 - 0.14f);
	for (const float half: {-1.f, 1.f})  // both doors together show an X
		kit.box({x, middle + half * h / 4, wall + 0.12f}, {glm::length(brace), 0.08f, 0.03f}, TRIM,
			rolled(std::atan2(brace.y, brace.x) * side * half));
}

void BuildingModels::barn_doors(MeshKit& kit, float x, float wall, float w, float h, Colour colour, float floor) {
	const float middle = floor + h / 2;
	box(kit, KIND_WOOD, {x, middle + 0.06f, wall + 0.02f}, {w + 0.3f, h + 0.22f, 0.08f}, TRIM);
	// The leaves are centred at a quarter of the width to either side and 0.03 narrower than half,
	// which leaves a joint of 0.03 between them.
	for (const float side: {-1.f, 1.f}) barn_door(kit, x + side * w / 4, wall, w / 2 - 0.03f, h, colour, floor, side);
	for (const float side: {-0.1f, 0.1f})
		box(kit, KIND_METAL, {x + side, middle, wall + 0.15f}, {0.05f, 0.3f, 0.04f}, IRON);
}

void BuildingModels::cupola(MeshKit& kit, vec3 p, bool with_vane, Colour roof, float scale) {
	const float s = (with_vane ? 0.62f : 0.48f) * scale;
	// The box reaches from 0.5 s below p to 0.9 s above it, where the roof begins; the roof adds
	// 0.6 s, so its tip is at 1.5 s.
	box(kit, KIND_WOOD, p + vec3(0, 0.2f * s, 0), {s, 1.4f * s, s}, TRIM);  // down to where the roof has fallen
	for (int i = 0; i < 3; ++i)
		kit.box(p + vec3(0, 0.25f * s + 0.2f * s * float(i), 0.5f * s + 0.01f), {0.7f * s, 0.04f, 0.03f},
			TIMBER.darkened(0.1f), pitched(0.4f));
	kit.kind = KIND_SNOWCAP;
	kit.cone(p + vec3(0, 0.9f * s, 0), 0.95f * s, 0.6f * s, roof, 4, yawed(PI / 4));
	if (!with_vane) return;
	// The vane stands on the tip and is scaled along with the cupola. The return above comes
	// before the push, so push and pop stay paired.
	kit.push_at(p + vec3(0, 1.5f * s, 0), 0, scale);
	weathervane(kit, {});
	kit.pop();
}

void BuildingModels::weathervane(MeshKit& kit, vec3 p) {
	kit.kind = KIND_METAL;
	kit.cylinder(p, 0.025f, 0.02f, 0.75f, IRON, 5);
	kit.box(p + vec3(0, 0.42f, 0), {0.5f, 0.025f, 0.025f}, IRON);
	kit.box(p + vec3(0, 0.42f, 0), {0.025f, 0.025f, 0.5f}, IRON);
	// The figure is only 0.03 deep, made to be seen from the front, and overlaps the top of the
	// rod at 0.75.
	kit.blob(p + vec3(0.02f, 0.7f, 0), {0.13f, 0.1f, 0.03f}, IRON, 0.05f, 6, 4);
	kit.box(p + vec3(0.12f, 0.77f, 0), {0.05f, 0.1f, 0.025f}, "c9463a");
	kit.cone(p + vec3(-0.13f, 0.66f, 0), 0.08f, 0.2f, IRON, 4, rolled(0.9f));
}
