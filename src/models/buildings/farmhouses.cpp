// The player's home, larger with each level.
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/buildings/rural_pieces.h"
#include "models/outdoors/yard_pieces.h"

using namespace BuildingModels;

// x1 must exceed x0 and front must exceed back, since width and depth are their differences. x0 is
// where the cottage's right wall ends.
struct Wing {
	float x0, x1, back, front, eaves, rise;
	double seed;
};

static void kitchen_wing(MeshKit& kit, const Wing& wing) {
	const float w = wing.x1 - wing.x0, d = wing.front - wing.back, eaves = wing.eaves;
	const vec3 middle((wing.x0 + wing.x1) / 2, eaves, (wing.front + wing.back) / 2);
	footing(kit, wing.x0, wing.x1, wing.front + 0.04f, d, 0.3f, STONE, wing.seed);
	box(kit, KIND_PLASTER, {middle.x, eaves / 2, middle.z}, {w, eaves, d}, CREAM_WARM);
	// Only the free right corner gets a post; the left one meets the cottage. It stands on the 0.3
	// footing, so eaves of 2.45 give a post of 2.15 centred at 1.375.
	box(kit, KIND_WOOD, {wing.x1 - 0.08f, (eaves + 0.3f) / 2, wing.front + 0.03f}, {0.15f, eaves - 0.3f, 0.1f}, TIMBER);
	kit.box({middle.x, eaves - 0.1f, wing.front + 0.04f}, {w + 0.04f, 0.18f, 0.12f}, TIMBER);
	gable_walls_x(kit, middle, w, d, wing.rise, CREAM_WARM);
	const vec3 pipe(wing.x1 - 0.55f, eaves, middle.z - 0.3f);
	kit.kind = KIND_METAL;
	// Rises from the eaves through the roof and ends 0.95 above the ridge.
	kit.cylinder(pipe, 0.09f, 0.09f, wing.rise + 0.95f, IRON, 8);
	kit.cone(pipe + vec3(0, wing.rise + 0.95f, 0), 0.17f, 0.14f, IRON, 8);
	roof_x(kit, middle, w, d, wing.rise, TERRACOTTA.darkened(0.06f));
	window(kit, {middle.x - 0.05f, 1.3f, wing.front}, 1.1f, 0.75f, {.cols = 3, .rows = 2, .box = true, .light = true});
}

// What the last harvest has left to dry below the eaves: ears of corn, peppers, and garlic in a braid.
static void drying(MeshKit& kit, vec3 top) {
	kit.kind = KIND_WOOD;
	kit.rod(top + vec3(-0.36f, 0, 0), top + vec3(0.36f, 0, 0), 0.022f, 0.022f, TIMBER_DARK, 5);
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 7; ++i) {
		// Ears and bulbs swing left and right in turn, each 0.075 lower than the last, so the
		// seventh hangs at 0.52.
		const float side = i % 2 ? 0.045f : -0.045f, down = 0.07f + 0.075f * float(i);
		kit.sphere(top + vec3(-0.24f + side, -down, 0.02f), {0.04f, 0.1f, 0.04f}, i % 3 ? "e9b53c" : "d9962f", 7, 5,
			rolled(5 * side));
		kit.sphere(top + vec3(0.25f + 0.8f * side, -down, 0.02f), 0.058f, i % 3 ? "f1e8d8" : "e2d3c4", 7, 5);
	}
	// The remainder less one gives -1, 0 and 1, which spreads the peppers over three columns. The
	// half turn points the cones down.
	for (int i = 0; i < 9; ++i)
		kit.cone(top + vec3(0.01f + 0.035f * float(i % 3 - 1), -0.01f - 0.055f * float(i), 0.01f), 0.024f, 0.17f,
			i % 2 ? "b8352a" : "cf4a30", 5, rolled(PI + 0.5f * float(i % 3 - 1)));
}

static void first(MeshKit& kit, const ModelParams&) {
	Rural::cottage(kit, {.windows = {-1.95f, 1.95f}});
	lantern(kit, {-0.83f, 2.05f, 1.95f}, 0.22f);
	woodpile(kit, {3.4f, 0, 2.05f}, 0.9f);
	pot_plant(kit, {-1.4f, 0, 2.5f}, 0.9f, TERRACOTTA, 3);
	pot_plant(kit, {1.4f, 0, 2.5f}, 0.9f, TERRACOTTA, 4);
}

static void second(MeshKit& kit, const ModelParams&) {
	Rural::cottage(
		kit, {.x = -1, .half_width = 3.1f, .back = -2.35f, .front = 2.1f, .door = -1, .windows = {-2.95f, 0.95f}});
	// 0.83 left of the door at -1, to match the lamp that cottage() hangs 0.83 to its right.
	lantern(kit, {-1.83f, 2.05f, 2.35f}, 0.22f);
	// Starts at 2.1, the cottage's right wall: -1 + 3.1.
	kitchen_wing(kit, {2.1f, 4.15f, -1.85f, 1.75f, 2.45f, 1.1f, 8});
	drying(kit, {-0.02f, 2.2f, 2.19f});
	bench(kit, {3.1f, 0, 2.3f}, 1.3f);
	woodpile(kit, {-4.45f, 0, 2.3f}, 0.8f);
	pot_plant(kit, {-2.45f, 0, 2.9f}, 0.9f, TERRACOTTA, 5);
	pot_plant(kit, {0.45f, 0, 2.9f}, 0.9f, TERRACOTTA, 6);
	barrel(kit, {4.2f, 0, 2.2f}, 0.72f);
}

static void third(MeshKit& kit, const ModelParams&) {
	Rural::cottage(kit,
		{.x = -0.5f, .half_width = 3.55f, .back = -2.45f, .front = 2.1f, .door = -0.5f, .windows = {-2.85f, 1.85f}});
	// The wider cottage ends at -0.5 + 3.55 = 3.05, so the wing starts there.
	kitchen_wing(kit, {3.05f, 4.7f, -1.95f, 1.7f, 2.45f, 0.9f, 9});
	for (const float x: {-1.62f, 0.62f}) drying(kit, {x, 2.2f, 2.19f});
	woodpile(kit, {-4.45f, 0, 2.3f}, 0.8f);
	bench(kit, {3.8f, 0, 2.4f}, 1.3f);
}

static constexpr Recipe rows[] = {{"farmhouse_0", first}, {"farmhouse_1", second}, {"farmhouse_2", third}};
// constinit makes the compiler reject a table that would need start-up code, so no other static
// initialiser can read it too early.
constinit const Family BuildingModels::FARMHOUSES = rows;
