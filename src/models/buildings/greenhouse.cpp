// Glass on stone walls, found in ruins and rebuilt later. Both share every measure.
#include "models/buildings/openings.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

namespace {
// Several pieces below repeat sums of these as plain numbers, such as the 5 of DEPTH + 0.3 in
// roof_side(), and have to be changed along with them.
constexpr float HALF = 3.1f, BACK = -2.55f, FRONT = 2.15f, DEPTH = FRONT - BACK, MIDDLE = (FRONT + BACK) / 2;
constexpr float WALL = 0.6f, EAVES = 2.45f, RISE = 1.6f, RIDGE = EAVES + RISE, TRANSOM = 1.5f;
// The shader shows what one looks into here, also where there are no panes (glasshouse.glsl).
constexpr float CLEAN = Cue::opacity(Cue::CLEAN), DIRTY = Cue::opacity(Cue::DIRTY);
// Drawn where the ruin has lost its glass: on the core, the back gable and under the roof.
constexpr Colour VOID = Colour("56665a").faded(Cue::opacity(Cue::GONE));
constexpr vec2 GABLE[] = {{-HALF, EAVES}, {HALF, EAVES}, {0, RIDGE}};

// One house in two states. The flag switches shapes and extras, while the other fields only tint
// the pieces and seed their variation.
struct Looks {
	bool ruined;
	Colour frame, upper, lower, stone;
	double seed;
};
constexpr Looks WHOLE = {false, TRIM, Colour("98cbc4").faded(CLEAN), Colour("78b07e").faded(CLEAN), STONE, 40};
constexpr Looks RUINED = {true, "8d8878", Colour("7b9083").faded(DIRTY), Colour("728779").faded(DIRTY), STONE_DARK, 41};

// Breakage is picked by piece number, not by chance, so renumbering a loop moves the damage.
bool is_one_of(int number, std::initializer_list<int> all) {
	return std::find(all.begin(), all.end(), number) != all.end();
}
}

// What is left of a pane along a break: splinters from there on, each as it came.
static void splinters(MeshKit& kit, vec3 from, vec3 to, vec3 way, vec3 out, Colour glass, double seed) {
	constexpr int COUNT = 6;
	kit.kind = KIND_GLASS;
	for (int i = 0; i < COUNT; ++i) {
		// Splits the break into six equal slices, each the foot of one splinter: the third runs
		// from 1/3 to 1/2 of the way.
		const float a = float(i) / COUNT, b = float(i + 1) / COUNT, long_one = float(hash(i, seed));
		// The tip lies somewhere over its slice and reaches out by 0.12 to 1 times way, for hashes
		// from 0 to 1. Squaring keeps the longer ones rare: a hash of 0.5 reaches only 0.34.
		const vec3 tip =
			glm::mix(from, to, glm::mix(a, b, float(hash(seed, i)))) + (0.12f + 0.88f * long_one * long_one) * way;
		kit.tri_smooth(
			glm::mix(from, to, a), glm::mix(from, to, b), tip, out, out, out, glass.lightened(0.06f * float(i % 3)));
	}
}

static void front_panes(MeshKit& kit, const Looks& look) {
	constexpr vec2 bays[] = {
		{-3.1f, -2.35f}, {-2.35f, -1.55f}, {-1.55f, -0.75f}, {0.75f, 1.55f}, {1.55f, 2.35f}, {2.35f, 3.1f}};
	kit.kind = KIND_GLASS;
	// Two panes to a bay: number / 2 picks the bay and an odd number the upper pane. So 7 is the
	// upper pane just right of the doors.
	for (int number = 0; number < 12; ++number) {
		const bool above = number % 2;
		const float x0 = bays[number / 2].x + 0.05f, x1 = bays[number / 2].y - 0.05f;
		const float y0 = above ? 1.54f : 0.64f, y1 = above ? 2.41f : 1.46f;
		const Colour glass = vary(above ? look.upper : look.lower, number, look.seed, 0.05);
		if (look.ruined && is_one_of(number, {2, 7})) {
			splinters(kit, {x0, y0, FRONT + 0.02f}, {x1, y0, FRONT + 0.02f}, {0, 0.3f, 0}, {0, 0, 1}, glass, number);
			splinters(
				kit, {x0, y1, FRONT + 0.02f}, {x0, y0, FRONT + 0.02f}, {0.2f, 0, 0}, {0, 0, 1}, glass, number + 3);
			continue;
		}
		if (look.ruined && is_one_of(number, {5, 8, 11})) {
			const float w = x1 - x0, h = y1 - y0;  // a corner is gone
			// Walks round the pane but cuts off the upper right, from 0.4 of its height on the
			// right edge to 0.4 of its width on the top edge.
			const vec2 shard[] = {{x0, y0}, {x1, y0}, {x1, y0 + 0.4f * h}, {x0 + 0.62f * w, y0 + 0.8f * h},
				{x0 + 0.4f * w, y1}, {x0, y1}};
			poly(kit, shard, FRONT + 0.02f, glass);
		} else {
			kit.box({(x0 + x1) / 2, (y0 + y1) / 2, FRONT + 0.01f}, {x1 - x0, y1 - y0, 0.03f}, glass);
		}
	}
}

static void front_frame(MeshKit& kit, const Looks& look) {
	kit.kind = KIND_WOOD;
	for (const float x: {-3.07f, -2.35f, -1.55f, 1.55f, 2.35f, 3.07f}) {
		// The exact comparison works because x is a copy of the same literal.
		if (look.ruined && x == -1.55f) continue;
		const mat3 leaning = rolled(look.ruined && x == 1.55f ? 0.16f : 0);
		kit.box({x, (WALL + EAVES) / 2, FRONT + 0.04f}, {0.09f, EAVES - WALL, 0.08f}, look.frame, leaning);
	}
	for (const float side: {-1.f, 1.f}) {
		// These two start at the ground, not on the wall, since the footings leave the doorway
		// open.
		kit.box({side * 0.75f, EAVES / 2, FRONT + 0.04f}, {0.09f, EAVES, 0.08f}, look.frame);
		// Runs from the door post to the corner and hides the slit between the lower panes, ending
		// at 1.46, and the upper, from 1.54.
		kit.box({side * 1.93f, TRANSOM, FRONT + 0.05f}, {2.35f, 0.07f, 0.06f}, look.frame);
	}
	kit.box({0, EAVES, FRONT + 0.05f}, {6.3f, 0.1f, 0.08f}, look.frame);
}

constexpr int BAYS = 6;  // of a side
constexpr float FROM = BACK + 0.05f, BAY = (FRONT - 0.05f - FROM) / BAYS, OUT = 3.06f;

static void side_frame(MeshKit& kit, float side, Colour frame) {
	// One post more than there are bays, to close both ends.
	for (int i = 0; i <= BAYS; ++i)
		box(kit, KIND_WOOD, {side * (OUT + 0.03f), (WALL + EAVES) / 2, FROM + float(i) * BAY},
			{0.08f, EAVES - WALL, 0.09f}, frame);
	box(kit, KIND_WOOD, {side * (OUT + 0.04f), TRANSOM, MIDDLE}, {0.06f, 0.07f, DEPTH - 0.1f}, frame);
}

// Of the ruin: what is left of its panes before the dark within. Those of the whole house are one sheet of glass.
static void side_panes(MeshKit& kit, float side) {
	for (int number = 0; number < 2 * BAYS; ++number) {
		const bool above = number % 2;
		const float z = FROM + (float(number / 2) + 0.5f) * BAY, low = above ? 1.54f : 0.64f,
					high = above ? 2.41f : 1.46f;
		const Colour glass = vary(above ? RUINED.upper : RUINED.lower, number, RUINED.seed + double(side), 0.08);
		if (is_one_of(number, {3, 10})) continue;
		const bool broken = is_one_of(number, {4, 7});
		// A lower pane broken at 0.45 of its 0.82 ends at 1.01, and the splinters stand on that
		// edge.
		const float top = broken ? low + 0.45f * (high - low) : high;
		box(kit, KIND_GLASS, {side * OUT, (low + top) / 2, z}, {0.03f, top - low, BAY - 0.1f}, glass);
		if (broken)
			splinters(kit, {side * (OUT + 0.01f), top, z - BAY / 2 + 0.05f},
				{side * (OUT + 0.01f), top, z + BAY / 2 - 0.05f}, {0, 0.35f, 0}, {side, 0, 0}, glass, number);
	}
}

static void gable(MeshKit& kit, const Looks& look) {
	kit.kind = KIND_GLASS;
	if (look.ruined) {
		// The gap between the two pieces, from -0.05 to 0.8, is where the bar at 0.75 is missing
		// too.
		const vec2 large[] = {{-3, 2.5f}, {-0.05f, 2.5f}, {-0.05f, 3.97f}},
				   small[] = {{0.8f, 2.5f}, {2.95f, 2.5f}, {0.8f, 3.58f}};
		poly(kit, large, FRONT + 0.01f, look.upper);
		poly(kit, small, FRONT + 0.01f, look.upper.darkened(0.03f));
	} else {
		poly(kit, GABLE, FRONT + 0.01f, look.upper);
	}
	// Swapping the first two corners turns the triangle to face backwards.
	const vec2 back[] = {GABLE[1], GABLE[0], GABLE[2]};
	poly(kit, back, BACK + 0.05f, look.ruined ? VOID : look.upper);
	kit.kind = KIND_WOOD;
	for (const float x: {-2.35f, -1.55f, -0.75f, 0.f, 0.75f, 1.55f, 2.35f}) {
		if (look.ruined && x == 0.75f) continue;
		// The bar ends at the slope: half way out, at 1.55, it has half the rise, 0.8.
		const float height = RISE * (1 - std::abs(x) / HALF);
		kit.box({x, EAVES + height / 2, FRONT + 0.04f}, {0.07f, height, 0.06f}, look.frame);
	}
}

static void glass_doors(MeshKit& kit, const Looks& look) {
	for (const float side: {-1.f, 1.f}) {
		const float x = side * 0.34f;
		// Leaves reach from 0.02 to 0.66 on either side, which leaves a slit of 0.04 between them.
		// Glass and panel lie on the front of the leaf, not in a hole.
		box(kit, KIND_WOOD, {x, 1.08f, FRONT + 0.03f}, {0.64f, 2.16f, 0.05f}, look.frame);
		box(kit, KIND_GLASS, {x, 1.4f, FRONT + 0.06f}, {0.48f, 1.3f, 0.03f}, look.upper);
		box(kit, KIND_WOOD, {x, 0.42f, FRONT + 0.06f}, {0.48f, 0.5f, 0.03f}, SAGE);
		box(kit, KIND_METAL, {side * 0.1f, 1.05f, FRONT + 0.1f}, {0.04f, 0.2f, 0.04f}, BRASS);
	}
	box(kit, KIND_STONE, {0, 0.06f, FRONT + 0.25f}, {1.6f, 0.12f, 0.45f}, STONE);
}

static void boarded_doors(MeshKit& kit) {
	box(kit, KIND_PLAIN, {0, 1.1f, FRONT}, {1.4f, 2.2f, 0.04f}, DARK);
	for (const float side: {-1.f, 1.f})
		box(kit, KIND_WOOD, {side * 0.33f, 1.05f, FRONT + 0.04f}, {0.6f, 2.05f, 0.05f},
			vary("8d8577", double(side), 2, 0.06));
	float front = FRONT + 0.1f;
	for (const float turn: {0.62f, -0.55f}) {
		kit.box({0, 1.05f, front}, {1.75f, 0.16f, 0.05f}, vary("9b8260", double(turn), 1, 0.08), rolled(turn));
		front += 0.03f;  // one lies on the other
	}
	kit.box({0, 0.55f, FRONT + 0.12f}, {1.5f, 0.15f, 0.05f}, "8a7457", rolled(0.05f));
}

static void roof_side(MeshKit& kit, const Looks& look, float side) {
	// The eave overhangs the wall by 0.15 and drops by the same pitch, 0.077, so that the slope
	// stays straight from the ridge.
	const vec3 ridge(0, RIDGE, 0), eave(side * 3.25f, EAVES - 0.15f * RISE / HALF, 0);
	const float length = glm::length(eave - ridge), start = BACK - 0.15f, bay = (DEPTH + 0.3f) / 6;
	// down runs along the slope and out stands square on it, pointing upwards on both sides
	// because side flips only its x.
	const vec3 down = (eave - ridge) / length, out(side * -down.y, std::abs(down.x), 0);
	// The columns become the axes of a box: x down the slope, y away from it, z along the ridge.
	const mat3 frame(down, out, glm::cross(down, out));
	const vec3 middle = (ridge + eave) * 0.5f;
	if (look.ruined) box(kit, KIND_GLASS, middle + vec3(0, 0, MIDDLE) - out * 0.05f, {length, 0.02f, 5}, VOID, frame);
	kit.kind = KIND_GLASS;
	for (int i = 0; i < 6; ++i) {
		// Here and there the lower half has slid off.
		const bool broken = look.ruined && (side < 0 ? is_one_of(i, {1, 4}) : is_one_of(i, {2, 5}));
		// A broken pane keeps the upper 0.52 of the slope's 3.66, so 1.9, and is placed from the
		// ridge down.
		const float left = length * (broken ? 0.52f : 1.f);
		const Colour glass = vary(look.upper.darkened(0.08f), i + double(side), look.seed, 0.05);
		kit.box(ridge + down * (left / 2) + vec3(0, 0, start + (float(i) + 0.5f) * bay),
			{left - 0.05f, 0.035f, bay - 0.07f}, glass, frame);
		if (!broken) continue;
		// The pane ends at left - 0.025, so starting at left - 0.03 roots the splinters in its
		// glass.
		const vec3 edge = ridge + down * (left - 0.03f) + out * 0.018f + vec3(0, 0, start + float(i) * bay + 0.035f);
		splinters(kit, edge, edge + vec3(0, 0, bay - 0.07f), 0.8f * down, out, glass, i + double(side));
	}
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 7; ++i) {
		if (look.ruined && side < 0 && i == 5) continue;
		const bool slipped = look.ruined && side > 0 && i == 3;
		// The extra turn goes on the right of frame, so the bar swivels within the roof's plane.
		kit.box(middle + vec3(0, 0, start + float(i) * bay) + out * 0.04f, {length + 0.05f, 0.07f, 0.09f}, look.frame,
			slipped ? frame * yawed(0.35f) : frame);
	}
	kit.box(eave + vec3(0, 0.02f, MIDDLE), {0.14f, 0.1f, 5.05f}, look.frame.darkened(0.1f));
}

static void ivy(MeshKit& kit) {
	constexpr vec3 places[] = {{-3.05f, 0.5f, 0.12f}, {-2.95f, 1.1f, 0.12f}, {-3, 1.7f, 0.12f}, {-2.75f, 2.35f, 0.15f},
		{-2.2f, 2.55f, 0.12f}, {-1.6f, 2.75f, 0.1f}, {-1.1f, 3.05f, 0.08f}, {2.9f, 0.45f, 0.12f}, {2.75f, 0.95f, 0.12f},
		{0.1f, 2.3f, 0.12f}};
	// Makes the z of each place a distance before the front wall.
	kit.push_at({0, 0, FRONT});
	creepers(kit, places);
	kit.pop();
	kit.kind = KIND_GRASS;
	kit.sway = 0.46f;  // snow presses it down
	for (int i = 0; i < 11; ++i) {
		const float x = -3 + 0.6f * float(i) + 0.3f * float(hash(i, 9) - 0.5);
		if (std::abs(x) < 0.8f) continue;  // the way to the door
		for (int j = 0; j < 9; ++j)
			kit.leaf({x, 0, FRONT + 0.25f}, 0.2f + 0.32f * float(hash(i, j)), 0.04f, vary("5f8a3c", i, j, 0.12),
				2.4f * float(j) + float(i), 0.15f + 0.06f * float(j));
	}
	// sway stays set on the kit and would reach the rubble drawn next.
	kit.sway = 0;
}

static void rubble(MeshKit& kit) {
	box(kit, KIND_GLASS, {1.9f, 0.08f, FRONT + 0.5f}, {0.75f, 0.03f, 0.55f}, "93a89c", yawed(0.4f) * rolled(0.1f));
	kit.kind = KIND_PLAIN;
	kit.cylinder({-1.5f, 0, FRONT + 0.45f}, 0.15f, 0.2f, 0.22f, TERRACOTTA.darkened(0.1f), 7);
	kit.box({-1.25f, 0.05f, FRONT + 0.55f}, {0.18f, 0.08f, 0.12f}, TERRACOTTA.darkened(0.15f), yawed(0.7f));
	box(kit, KIND_WOOD, {2.7f, 0.2f, FRONT + 0.35f}, {1.1f, 0.08f, 0.14f}, "8b7a60", rolled(0.33f));
}

static void finish(MeshKit& kit, const Looks& look) {
	kit.kind = KIND_METAL;
	for (int i = 0; i < 5; ++i) kit.cone({0, RIDGE + 0.1f, 1.75f - float(i)}, 0.07f, 0.25f, look.frame, 6);
	for (const float side: {-1.f, 1.f}) {
		flower_box(kit, {side * 1.95f, 0.14f, FRONT + 0.3f}, 1.8f, 44 + double(side), "8a6a4c");
		pot_plant(kit, {side, 0, FRONT + 0.45f}, 0.95f, TERRACOTTA, 46 + double(side));
		light(kit, {side * 1.9f, 1.6f, FRONT + 0.1f});
	}
}

static void greenhouse(MeshKit& kit, const Looks& look) {
	// Two pieces, with the doorway between them; the second seed keeps the stones from repeating.
	footing(kit, -HALF, -0.75f, FRONT + 0.04f, DEPTH, WALL, look.stone, look.seed);
	footing(kit, 0.75f, HALF, FRONT + 0.04f, DEPTH, WALL, look.stone, look.seed + 1);
	const vec3 middle(0, EAVES / 2, MIDDLE);
	if (look.ruined) {
		// Ends at x 3.05, so the panes at 3.06 lie just outside the dark.
		box(kit, KIND_GLASS, middle, {6.1f, EAVES, 4.6f}, VOID);
		poly(kit, GABLE, FRONT - 0.05f, VOID);
		for (const float side: {-1.f, 1.f}) side_panes(kit, side);
	} else {
		box(kit, KIND_GLASS, middle, {6.16f, EAVES, 4.66f}, look.upper.darkened(0.1f));
	}
	for (const float side: {-1.f, 1.f}) side_frame(kit, side, look.frame);
	front_panes(kit, look);
	front_frame(kit, look);
	gable(kit, look);
	look.ruined ? boarded_doors(kit) : glass_doors(kit, look);
	for (const float side: {-1.f, 1.f}) roof_side(kit, look, side);
	kit.box({0, RIDGE + 0.05f, MIDDLE}, {0.14f, 0.12f, 5.1f}, look.frame);
	// The tidy extras end the whole house here; what follows belongs to the ruin.
	if (!look.ruined) return finish(kit, look);
	ivy(kit);
	rubble(kit);
}

static constexpr Recipe rows[] = {
	{"greenhouse_ruin", [](MeshKit& kit, const ModelParams&) { greenhouse(kit, RUINED); }},
	{"greenhouse", [](MeshKit& kit, const ModelParams&) { greenhouse(kit, WHOLE); }},
};
constinit const Family BuildingModels::GREENHOUSES = rows;
