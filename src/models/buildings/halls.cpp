// What belongs to the whole village: the museum with its observatory, and the hall, first as a ruin.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/buildings/side_walls.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// ---- the museum

namespace {
const Colour MARBLE = "ddd2bb", PALE = "efe7d6", LEAD = "56657a";
constexpr float MUSEUM_FRONT = 1.7f, MUSEUM_FLOOR = 0.45f, MUSEUM_EAVES = 4.3f;
}

static void portico(MeshKit& kit) {
	// The portico is centred on x 0.5, like the museum's door, and measured back from edge, 1.25
	// before the wall.
	constexpr float edge = MUSEUM_FRONT + 1.25f, floor = MUSEUM_FLOOR;
	box(kit, KIND_STONE, {0.5f, floor / 2, MUSEUM_FRONT + 0.625f}, {4.8f, floor, 1.25f}, MARBLE.darkened(0.08f));
	steps(kit, {.x = 0.5f,
				   .wall = edge,
				   .width = 3.9f,
				   .height = floor,
				   .count = 3,
				   .colour = MARBLE.darkened(0.05f),
				   .run = 0.24f});
	for (const float x: {-1.45f, -0.18f, 1.18f, 2.45f}) {
		const vec3 foot(x, floor, edge - 0.32f);
		box(kit, KIND_STONE, foot + vec3(0, 0.07f, 0), {0.5f, 0.14f, 0.5f}, PALE);
		// The heights stack without gaps: base to 0.59, shaft to 3.39, capital to 3.55, beam to
		// 3.99, where the gable starts. A longer shaft means moving all above it.
		kit.cylinder(foot + vec3(0, 0.14f, 0), 0.2f, 0.17f, 2.8f, PALE, 10, false);
		kit.box({x, 3.47f, foot.z}, {0.52f, 0.16f, 0.52f}, PALE);
	}
	kit.box({0.5f, 3.77f, edge - 0.665f}, {4.85f, 0.44f, 1.35f}, PALE);
	sign_board(kit, {0.5f, 3.77f, edge + 0.02f}, 3.3f, 0.3f, {PALE.lightened(0.06f), MARBLE.darkened(0.12f), INK_DARK});

	kit.kind = KIND_STONE;
	gable_walls_z(kit, {0.5f, 3.99f, edge - 0.04f}, 4.8f, 0.1f, 0.95f, PALE, KIND_STONE);
	kit.cylinder({0.5f, 4.39f, edge}, 0.2f, 0.2f, 0.05f, MARBLE.darkened(0.1f), 10, true, TO_FRONT);
	// 2.45 long though the portico is 1.25 deep, so that its rear end runs into the main building.
	roof_z(kit, {0.5f, 3.99f, edge - 1.225f}, 4.8f, 2.45f, 0.95f, LEAD, false);
}

static void observatory(MeshKit& kit, vec3 foot) {
	kit.push_at(foot);
	kit.kind = KIND_STONE;
	kit.cylinder({}, 0.95f, 0.95f, 1.85f, PALE, 12);
	kit.cylinder({0, 1.8f, 0}, 1.03f, 1.03f, 0.12f, MARBLE, 12);
	kit.kind = KIND_SNOWCAP;
	kit.sphere({0, 1.9f, 0}, {0.98f, 0.85f, 0.98f}, "6aa596", 12, 6);
	box(kit, KIND_PLAIN, {0, 2.36f, 0.72f}, {0.26f, 0.62f, 0.3f}, DARK, pitched(-0.75f));
	kit.kind = KIND_METAL;
	kit.rod({0, 2.15f, 0.45f}, {0.1f, 2.55f, 1}, 0.07f, 0.09f, BRASS, 8);
	kit.sphere({0, 2.8f, 0}, 0.08f, BRASS);
	// At 0.92, slightly within the radius of 0.95, because the round wall falls back to about 0.93
	// at the window's sides.
	window(kit, {0, 1.2f, 0.92f}, 0.4f, 0.45f, {.frame = PALE, .cols = 1, .rows = 1, .arch = true});
	kit.pop();
}

// Daylight for what hangs below, and a fire that keeps it dry: from the square one looks down on this roof.
static void museum_roof(MeshKit& kit, vec3 middle, float width, float depth) {
	constexpr float rise = 1.7f;
	roof_hip(kit, middle, width, depth, rise, LEAD, {.courses = 7, .tile = 0.46f});
	const float slope = std::atan2(rise, depth / 2);
	for (const float x: {-0.75f, 0.95f, 2.65f}) {
		constexpr float HIGH = 0.6f;  // between eaves and ridge
		// At 0.6 of the rise the slope is still 0.4 of the half depth before the ridge. A window
		// stands upright facing front, so it leans back by 90 degrees less the slope's 35 to lie
		// on the roof; the 0.13 lifts it off the tiles.
		kit.push(placed(middle + vec3(x, HIGH * rise + 0.13f, (1 - HIGH) * depth / 2), pitched(slope - PI / 2)));
		window(kit, {}, 1.25f, 0.5f, {.frame = "5d9183", .cols = 3, .rows = 2});
		kit.pop();
	}
	chimney(kit, middle + vec3(3.3f, 0.4f, -0.55f), 0.62f, 0.58f, 1.75f, "a85c46");
}

static void museum(MeshKit& kit, const ModelParams&) {
	constexpr float half = 5.6f, front = MUSEUM_FRONT, floor = MUSEUM_FLOOR, eaves = MUSEUM_EAVES;
	constexpr float depth = 4.8f, middle = front - depth / 2;
	footing(kit, -half, half, front + 0.04f, depth, floor, "b8ad98", 120);
	box(kit, KIND_PLASTER, {0, eaves / 2, middle}, {2 * half, eaves, depth}, MARBLE);
	kit.kind = KIND_STONE;
	for (const float side: {-1.f, 1.f})
		for (int i = 0; i < 7; ++i) {
			// Short and long stones alternate, and moving each centre in by half its width keeps
			// the outer edges flush at half + 0.02.
			const float w = i % 2 ? 0.58f : 0.42f;
			kit.box({side * (half - w / 2 + 0.02f), floor + 0.25f + 0.52f * float(i), front + 0.04f}, {w, 0.44f, 0.08f},
				MARBLE.darkened(0.07f));
		}
	kit.box({0, eaves - 0.27f, front + 0.07f}, {2 * half + 0.12f, 0.28f, 0.16f}, PALE);
	kit.box({0, floor + 0.06f, front + 0.05f}, {2 * half + 0.04f, 0.12f, 0.1f}, PALE.darkened(0.05f));
	// 3 and 4.4 to either side of x 0.5, so they are symmetric about the portico, not about the
	// building.
	for (const float x: {-3.9f, -2.5f, 3.5f, 4.9f}) {
		window(kit, {x, 2, front}, 0.8f, 1.5f, {.frame = PALE, .cols = 2, .arch = true, .light = true});
		box(kit, KIND_STONE, {x, 3.33f, front + 0.06f}, {0.2f, 0.26f, 0.1f}, PALE);
	}
	museum_roof(kit, {0, eaves, middle}, 2 * half, depth);
	side_walls(
		kit, {.half = half, .back = front - depth, .front = front, .eaves = eaves, .timber = false, .seed = 122});
	portico(kit);
	door(kit, {0.5f, floor, front}, 1.3f, 2.4f, "6b4a35",
		{.frame = MARBLE.darkened(0.15f), .planks = 6, .arch = true, .leaves = true, .step = false});
	observatory(kit, {-3.75f, eaves, -0.4f});
	for (const float side: {-1.f, 1.f}) {
		pot_plant(kit, {0.5f + 2.35f * side, 0, front + 1.6f}, 1.1f, MARBLE.darkened(0.15f), 121 + double(side));
		lantern(kit, {0.5f + 1.3f * side, 2.1f, front + 0.22f}, 0.2f);
	}
}

// ---- the village hall

namespace {
// One hall in two states: ruined selects damage and shapes, the colours and seed go to the shared
// pieces. body is the core that shows through gaps between the wall's boards.
struct Hall {
	bool ruined;
	Colour wall, body, trim, roof, accent, footing;
	int seed;
};
const Hall RESTORED{false, "f1d99a", Colour("f1d99a").darkened(0.1f), TRIM, "b35a42", "4f7f8a", STONE, 130};
// The core is dark here, so lost boards look like holes.
const Hall RUIN{true, "a49379", DARK, "b7ab94", "7f6d60", "7d7f78", STONE_DARK, 131};

constexpr float HALF = 5.1f, FRONT = 1.9f, DEPTH = 5, MIDDLE = FRONT - DEPTH / 2, FLOOR = 0.35f, EAVES = 3.3f, RISE = 2;
constexpr float WING = FRONT + 0.9f;  // where one enters
}

static void hall_walls(MeshKit& kit, const Hall& h) {
	footing(kit, -HALF, HALF, FRONT + 0.04f, DEPTH, FLOOR, h.footing, h.seed);
	box(kit, KIND_WOOD, {0, EAVES / 2, MIDDLE}, {2 * HALF, EAVES, DEPTH}, h.body);
	clapboard(kit, {{-HALF, FLOOR}, {HALF, EAVES - 0.12f}, FRONT}, h.wall, h.seed, h.ruined);
	for (const float x: {-5.03f, 5.03f}) kit.box({x, EAVES / 2, FRONT + 0.06f}, {0.15f, EAVES, 0.08f}, h.trim);
	kit.box({0, EAVES - 0.07f, FRONT + 0.06f}, {2 * HALF + 0.04f, 0.14f, 0.08f}, h.trim);
	const Colour sides = h.ruined ? h.wall.darkened(0.2f) : h.body;  // the dark behind the gaps is for the front
	// Thin sheets cover the sides of the core, which is dark in the ruin. They stop 0.1 short of
	// the front.
	for (const float x: {-HALF, HALF}) kit.box({x, EAVES / 2, MIDDLE - 0.05f}, {0.02f, EAVES, DEPTH - 0.1f}, sides);
	gable_walls_x(kit, {0, EAVES, MIDDLE}, 2 * HALF, DEPTH, RISE, sides, KIND_WOOD);
	roof_x(kit, {0, EAVES, MIDDLE}, 2 * HALF, DEPTH, RISE, h.roof);

	footing(kit, -1.6f, 1.6f, WING + 0.04f, WING - FRONT + 0.1f, FLOOR, h.footing, h.seed + 2);
	box(kit, KIND_WOOD, {0, EAVES / 2, (WING + FRONT) / 2}, {3.2f, EAVES, WING - FRONT}, h.body);
	clapboard(kit, {{-1.6f, FLOOR}, {1.6f, EAVES - 0.1f}, WING}, h.wall, h.seed + 3, h.ruined);
	gable_walls_z(kit, {0, EAVES, WING - 0.04f}, 3.2f, 0.1f, 1.5f,
		h.ruined ? h.wall.darkened(0.05f) : h.wall.lightened(0.07f), KIND_WOOD);
	for (const float x: {-1.53f, 1.53f}) kit.box({x, EAVES / 2, WING + 0.06f}, {0.14f, EAVES, 0.08f}, h.trim);
	// Reaches from the porch front back to z 0. The main roof is about 4.8 high there, as is this
	// ridge, so the two meet without a gap.
	roof_z(kit, {0, EAVES, 1.4f}, 3.2f, 2.8f, 1.5f, h.roof, false);
	steps(kit, {.wall = WING + 0.04f, .width = 2, .height = FLOOR});
}

static void cupola(MeshKit& kit, const Hall& h) {
	kit.push_at({0, EAVES + RISE - 0.25f, MIDDLE});
	// A separate push after the move, so the ruin's cupola tilts by 0.13 radians about its own
	// foot in the roof. Both need their pop.
	kit.push(placed({}, rolled(h.ruined ? 0.13f : 0)));
	box(kit, KIND_WOOD, {0, 0.3f, 0}, {1, 1.2f, 1}, h.trim);  // down into the roof
	box(kit, KIND_PLAIN, {0, 0.62f, 0.49f}, {0.5f, 0.5f, 0.04f}, DARK);
	box(kit, KIND_WOOD, {0, 0.95f, 0}, {1.16f, 0.12f, 1.16f}, h.accent);
	if (!h.ruined) {
		kit.kind = KIND_METAL;
		kit.cone({0, 0.46f, 0.48f}, 0.18f, 0.34f, BRASS, 8);
		kit.sphere({0, 0.44f, 0.48f}, 0.05f, BRASS.darkened(0.2f));
	}
	kit.kind = KIND_SNOWCAP;
	// A cone of four sides is a pyramid; the eighth of a turn lines it up with the box below.
	// Radius 0.92 then gives a half width of 0.65 against the 0.58 of the ledge.
	kit.cone({0, 1, 0}, 0.92f, h.ruined ? 0.55f : 0.75f, h.roof, 4, yawed(PI / 4));
	if (!h.ruined) weathervane(kit, {0, 1.72f, 0});
	kit.pop();
	kit.pop();
}

static void flower_bed(MeshKit& kit, vec3 foot, float w, float d, double seed) {
	box(kit, KIND_STONE, foot + vec3(0, 0.09f, 0), {w, 0.18f, d}, STONE);
	box(kit, KIND_PLAIN, foot + vec3(0, 0.19f, 0), {w - 0.12f, 0.03f, d - 0.12f}, SOIL);
	// A width of 3 gives 5 bushes, and so one every 0.6; at least two grow however narrow the bed.
	const int count = std::max(2, int(w / 0.55f));
	for (int i = 0; i < count; ++i) {
		const vec3 at(-w / 2 + (float(i) + 0.5f) * w / float(count), 0.18f, 0.1f * float(hash(i, seed) - 0.5));
		bush(kit, foot + at, {0.3f, 0.22f, 0.24f}, vary(LEAF, i, seed, 0.1), 3, seed + i);
	}
}

static void village_hall(MeshKit& kit, const ModelParams&) {
	const Hall& h = RESTORED;
	hall_walls(kit, h);
	door(kit, {0, FLOOR, WING}, 1.5f, 2.2f, h.accent,
		{.frame = h.trim, .planks = 6, .leaves = true, .window = true, .step = false});
	window(kit, {0, 3.85f, WING}, 0.5f, 0.2f, {.frame = h.trim, .cols = 2, .rows = 1, .arch = true});
	sign_board(kit, {0, 2.98f, WING + 0.05f}, 2.3f, 0.4f, {"f7eed8", h.accent, INK_DARK});
	for (const float x: {-4.15f, -2.75f, 2.75f, 4.15f})
		window(kit, {x, 1.55f, FRONT}, 0.95f, 1.25f, {.cols = 2, .box = true, .light = true});
	for (const float side: {-1.f, 1.f}) {
		lantern(kit, {1.05f * side, 2.1f, WING + 0.24f}, 0.2f);
		flower_bed(kit, {3.45f * side, 0, FRONT + 0.62f}, 3, 0.62f, 132 + double(side));
		bunting(
			kit, {0, EAVES + 1.3f, WING + 0.34f}, {4.95f * side, EAVES - 0.1f, FRONT + 0.34f}, 7, h.seed + int(side));
	}
	cupola(kit, h);
}

// ---- as it was found

static void boarded_window(MeshKit& kit, vec3 p, float w, float h, double seed) {
	// Layers go outward from p, the window's centre on the wall: frame to 0.06, dark pane to
	// 0.075, then boards and nails. A smaller offset would hide a layer behind the one before.
	box(kit, KIND_WOOD, p + vec3(0, 0, 0.03f), {w + 0.18f, h + 0.18f, 0.06f}, "8e8069");
	box(kit, KIND_PLAIN, p + vec3(0, 0, 0.065f), {w, h, 0.02f}, DARK);
	const vec2 boards[] = {{0.55f, 0}, {-0.5f, 0.05f}, {0.08f, -0.28f * h}};  // turn, height
	kit.kind = KIND_WOOD;
	// Each board lies 0.012 before the last, so crossing ones do not share a face; the hash adds
	// up to 0.1 radians to either side of the listed turn.
	for (int i = 0; i < 3; ++i)
		kit.box(p + vec3(0, boards[i].y, 0.09f + 0.012f * float(i)), {1.2f * w, 0.15f, 0.03f},
			vary("9d8766", i, seed, 0.1), rolled(boards[i].x + 0.2f * float(hash(seed, i) - 0.5)));
	kit.kind = KIND_METAL;
	for (const float x: {-0.45f, 0.45f})
		for (const float y: {-0.3f, 0.3f}) kit.sphere(p + vec3(x * w, y * h, 0.11f), 0.025f, IRON, 4, 3);
}

namespace {
struct Slope {  // the front of the main roof as it is seen, tiles and all
	vec3 ridge{0, EAVES + RISE + 0.02f, MIDDLE}, eaves{0, EAVES - 0.22f, MIDDLE + DEPTH / 2 + 0.3f};

	// The tiles hang below the straight line.
	vec3 at(float x, float way) const {
		constexpr float reach = DEPTH / 2 + 0.34f;
		// way is 0 at the ridge and 1 at the lower end, where t is 2.8 / 2.84 = 0.986. It must
		// stay below about 1.01, or pow() gets a negative base and returns no number; lying()
		// looks 0.04 further, so there the limit is 0.97.
		const float z = glm::mix(ridge.z, eaves.z, way), t = (z - MIDDLE) / reach;
		// The first power makes the roof sag and the second lifts its lower end. Half way, t is
		// 0.493 and y about 4.15, where a straight slope would have 4.31.
		return {x, EAVES + RISE * std::pow(1 - t, 1.35f) + 0.18f * std::pow(t, 5.f) + 0.05f, z};
	}
	mat3 lying(float x, float way) const {  // its up axis stands on the tiles
		// The pitch changes along the curve, so it is taken from two points, 0.04 to either side
		// of this one.
		const vec3 down = glm::normalize(at(x, way + 0.04f) - at(x, way - 0.04f));
		// Swapping y and z and changing one sign gives a square to down; down.y is negative, so it
		// points up and forward.
		const vec3 up = glm::normalize(vec3(0, down.z, -down.y));
		return {{1, 0, 0}, up, glm::cross(vec3(1, 0, 0), up)};
	}
};
}

static void holes_and_moss(MeshKit& kit) {
	const Slope slope;
	const vec3 holes[] = {{-3.3f, 0.42f, 1.2f}, {2.7f, 0.3f, 0.9f}, {4, 0.68f, 0.6f}};  // x, way down, size
	for (const vec3 hole: holes) {
		const float size = hole.z;
		const mat3 lying = slope.lying(hole.x, hole.y);
		// Column 1 is the up axis, so this lifts the hole's dark sheet off the tiles. Nothing is
		// cut out of the roof.
		const vec3 at = slope.at(hole.x, hole.y) + 0.04f * lying[1];
		box(kit, KIND_PLAIN, at, {size, 0.03f, 0.75f * size}, DARK, lying);
		kit.kind = KIND_WOOD;
		for (int i = -1; i <= 1; ++i)
			kit.box(at + 0.04f * lying[1] + vec3(0.35f * size * float(i), 0, 0), {0.08f, 0.06f, 0.85f * size}, "6a5a4a",
				lying);
	}
	kit.kind = KIND_FOLIAGE;
	// Left set on the kit at the end; ivy_and_weeds(), which runs next, puts it back to 0 for the
	// planks and the cupola.
	kit.sway = 0.05f;
	for (const vec2 at: {vec2(-1.6f, 0.75f), vec2(0.9f, 0.6f), vec2(-4.4f, 0.85f), vec2(3.3f, 0.9f), vec2(-0.4f, 0.3f)})
		kit.sphere(slope.at(at.x, at.y), {0.5f, 0.08f, 0.4f}, "6d8a4a", 7, 3, slope.lying(at.x, at.y), 0.3f);
}

static void ivy_and_weeds(MeshKit& kit) {
	const vec3 ivy[] = {{-4.95f, 0.6f, FRONT + 0.12f}, {-4.8f, 1.3f, FRONT + 0.12f}, {-4.9f, 2, FRONT + 0.12f},
		{-4.5f, 2.7f, FRONT + 0.14f}, {-3.9f, 3.05f, FRONT + 0.12f}, {-1.5f, 0.7f, WING + 0.12f},
		{-1.45f, 1.5f, WING + 0.12f}, {-1.2f, 2.3f, WING + 0.12f}, {-0.6f, 3.2f, WING + 0.1f},
		{4.9f, 0.6f, FRONT + 0.12f}, {4.7f, 1.2f, FRONT + 0.12f}};
	creepers(kit, ivy);
	kit.kind = KIND_GRASS;
	kit.sway = 0.45f;
	for (int i = 0; i < 16; ++i) {
		const float x = -5 + 0.66f * float(i) + 0.3f * float(hash(i, 4) - 0.5);
		// Within 1.7 of the middle the porch stands in the way, so these tufts grow before it at z
		// 3.5.
		for (int j = 0; j < 9; ++j)
			kit.leaf({x, 0, std::abs(x) > 1.7f ? FRONT + 0.2f : WING + 0.7f}, 0.2f + 0.32f * float(hash(i, j)), 0.04f,
				vary("5f8a3c", i, j, 0.12), 2.4f * float(j) + float(i), 0.15f + 0.06f * float(j));
	}
	kit.sway = 0;
}

static void fallen_planks(MeshKit& kit) {
	box(kit, KIND_WOOD, {-3.4f, 0.08f, FRONT + 0.55f}, {1.4f, 0.06f, 0.2f}, "8a7457", yawed(0.3f) * rolled(0.08f));
	kit.box({3.2f, 0.05f, FRONT + 0.6f}, {1.1f, 0.06f, 0.18f}, "7d6a50", yawed(-0.5f));
	// Slopes down to the right and rests on the block drawn next: at x 2.1 its middle is at 0.32
	// and the block's top at 0.3.
	kit.box({2.65f, 0.19f, FRONT + 0.45f}, {1.3f, 0.06f, 0.3f}, "8a7457", rolled(-0.23f));
	kit.box({2.1f, 0.15f, FRONT + 0.45f}, {0.08f, 0.3f, 0.3f}, "6a5a48");
}

static void village_hall_ruin(MeshKit& kit, const ModelParams&) {
	const Hall& h = RUIN;
	hall_walls(kit, h);
	door(kit, {0, FLOOR, WING}, 1.5f, 2.2f, "8a8274", {.frame = h.trim, .planks = 6, .leaves = true, .step = false});
	box(kit, KIND_WOOD, {0, 1.2f, WING + 0.16f}, {1.9f, 0.16f, 0.04f}, "9d8766", rolled(0.12f));
	kit.kind = KIND_PLAIN;
	kit.cylinder({0, 3.85f, WING}, 0.34f, 0.34f, 0.06f, DARK, 10, true, TO_FRONT);
	box(kit, KIND_WOOD, {0, 3.85f, WING + 0.08f}, {0.85f, 0.13f, 0.03f}, "9d8766", rolled(-0.35f));

	kit.push(placed({0.05f, 2.92f, WING + 0.1f}, rolled(0.2f)));  // one nail has gone
	box(kit, KIND_WOOD, {}, {1.9f, 0.4f, 0.05f}, "8a7457");
	// Drawn under the same push as its board, so the lettering tilts with it.
	name_board(kit, {0, 0, 0.025f}, {1.7f, 0.34f}, "3b2a1f");
	kit.pop();

	// Its own x serves as seed, so the boards differ from window to window.
	for (const float x: {-4.15f, -2.75f, 2.75f, 4.15f}) boarded_window(kit, {x, 1.55f, FRONT}, 0.95f, 1.25f, double(x));
	box(kit, KIND_WOOD, {-2.2f, 1.5f, FRONT + 0.14f}, {0.3f, 1.25f, 0.04f}, "7d7f78", rolled(0.35f));
	holes_and_moss(kit);
	ivy_and_weeds(kit);
	fallen_planks(kit);
	cupola(kit, h);
}

static constexpr Recipe rows[] = {
	{"museum", museum}, {"village_hall_ruin", village_hall_ruin}, {"village_hall", village_hall}};
constinit const Family BuildingModels::HALLS = rows;
