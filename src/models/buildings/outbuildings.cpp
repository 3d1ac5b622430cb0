// Silo, well, stable and shed.
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// The rails are centred between the two heights, while the rungs start 0.2 above the lower end and
// stop before the upper one. From 0.55 to 4.35 that gives eleven rungs, from 0.75 up to 4.05.
static void ladder(MeshKit& kit, float z, float from, float to) {
	kit.kind = KIND_METAL;
	for (const float x: {-0.2f, 0.2f}) kit.box({x, (from + to) / 2, z}, {0.05f, to - from, 0.05f}, IRON);
	for (float y = from + 0.2f; y < to; y += 0.33f) kit.box({0, y, z}, {0.4f, 0.035f, 0.035f}, IRON);
}

// The parts are stacked by hand and overlap a little: the base ends at 0.57 though the wall starts
// at 0.5, the wall ends at 5.1 where the dome has its middle, and the vent at 5.98 sinks into the
// dome's top at 6.05. A new wall height means moving everything above it.
static void silo(MeshKit& kit, const ModelParams&) {
	kit.kind = KIND_STONE;
	kit.cylinder({0, -0.05f, 0}, 1.24f, 1.2f, 0.62f, STONE, 12);
	kit.kind = KIND_PLASTER;
	kit.cylinder({0, 0.5f, 0}, 1.1f, 1.067f, 4.6f, "d3c7ad", 12, false);
	kit.kind = KIND_METAL;
	// The wall narrows from 1.1 to 1.067, so hoops of one radius, 1.119, stand clear of it at
	// every height.
	for (const float y: {1.35f, 2.35f, 3.35f, 4.35f})
		kit.cylinder({0, y, 0}, 1.119f, 1.119f, 0.09f, "8c8f94", 12, false);
	kit.kind = KIND_SNOWCAP;
	kit.sphere({0, 5.1f, 0}, {1.18f, 0.95f, 1.18f}, "5f8f86", 12, 6);
	kit.kind = KIND_METAL;
	kit.cylinder({0, 5.98f, 0}, 0.16f, 0.16f, 0.22f, "4f7a72", 8);
	kit.cone({0, 6.2f, 0}, 0.26f, 0.2f, "4f7a72", 8);
	// At z = 1.2 the rails, 0.05 deep, reach back to 1.175 and so stay in front of the hoops.
	ladder(kit, 1.2f, 0.55f, 4.35f);  // up to the window

	// The frame is turned to face roughly outwards from the round wall. The dark panel ends at
	// 0.155, just in front of the wood at 0.15, or it would not show.
	kit.push_at({-0.55f, 0.95f, 1}, -0.45f);
	box(kit, KIND_WOOD, {}, {0.5f, 0.6f, 0.3f}, PLANK);
	box(kit, KIND_PLAIN, {0, 0, 0.135f}, {0.34f, 0.42f, 0.04f}, DARK);
	kit.pop();
	window(kit, {0, 4.72f, 1.04f}, 0.32f, 0.36f, {.frame = TRIM, .cols = 1, .rows = 1});
	hay_bale(kit, {0.95f, 0, 1.15f}, 0.5f, 0.8f);
}

// The left end of the axle stops inside its post, while the right one comes out 0.07 beyond the
// other post, whose outer face is at 1.05, and carries the crank there.
static void windlass(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	kit.rod({-0.95f, 1.5f, 0}, {1.12f, 1.5f, 0}, 0.07f, 0.07f, PLANK_LIGHT, 7);
	kit.box({1.12f, 1.5f, 0.12f}, {0.05f, 0.05f, 0.3f}, IRON);
	kit.box({1.2f, 1.5f, 0.26f}, {0.16f, 0.05f, 0.05f}, PLANK_LIGHT);
	kit.kind = KIND_CLOTH;
	// A cylinder grows from its foot, and the roll lays it towards -x. Starting at 0.08 with a
	// length of 0.16 it ends at -0.08, so the coil is centred over the rope.
	kit.cylinder({0.08f, 1.5f, 0}, 0.1f, 0.1f, 0.16f, ROPE, 7, true, rolled(PI / 2));
	kit.rod({0, 1.45f, 0.08f}, {0, 1.05f, 0.08f}, 0.015f, 0.015f, ROPE, 4);
	bucket(kit, {0, 0.8f, 0.08f});
}

static void well(MeshKit& kit, const ModelParams&) {
	kit.kind = KIND_STONE;
	kit.cylinder({}, 0.9f, 0.84f, 0.72f, STONE, 10, false);
	for (int i = 0; i < 10; ++i)
		for (int row = 0; row < 2; ++row) {
			// Ten stones to a row stand PI / 5 = 0.63 apart. The second row is shifted by 0.31,
			// about half of that, so that its joints fall over the stones below.
			const float angle = 0.3f + float(i) * PI / 5 + 0.31f * float(row);
			// Turning by PI / 2 - angle points the frame's z along (cos angle, sin angle), so the
			// stone can be placed by its distance from the middle alone.
			kit.push_at({}, PI / 2 - angle);
			kit.blob(
				{0, 0.18f + 0.33f * float(row), 0.88f}, {0.24f, 0.15f, 0.2f}, vary(STONE, i, row, 0.12), 0.12f, 6, 4);
			kit.pop();
		}
	kit.kind = KIND_SNOWCAP;
	kit.torus({0, 0.74f, 0}, 0.84f, 0.1f, STONE.lightened(0.08f), 14, 5);
	kit.kind = KIND_GLASS;
	// The water lies 0.27 below the rim of the wall, and its radius of 0.8 keeps it inside the
	// wall, which is 0.84 at its narrowest.
	kit.disc({0, 0.45f, 0}, 0.8f, "35607a", 12);
	for (const float side: {-0.98f, 0.98f}) {
		box(kit, KIND_WOOD, {side, 1.1f, 0}, {0.14f, 2.2f, 0.14f}, TIMBER);
		kit.box({side, 0.5f, 0}, {0.22f, 0.12f, 0.3f}, TIMBER.darkened(0.1f));
	}
	kit.box({0, 2.15f, 0}, {2.15f, 0.12f, 0.12f}, TIMBER);
	// Gables and roof take the same middle, width, depth and rise; change them together, or the
	// walls no longer meet the roof.
	gable_walls_x(kit, {0, 2.2f, 0}, 2, 1, 0.6f, PLANK, KIND_WOOD);
	roof_x(kit, {0, 2.2f, 0}, 2, 1, 0.6f, TERRACOTTA);
	windlass(kit);
	bucket(kit, {0.6f, 0.8f, 0.55f});
	bush(kit, {-1.05f, 0, 0.75f}, {0.35f, 0.28f, 0.3f}, LEAF, 3, 51);
}

static void stall(MeshKit& kit) {
	const Colour wood = "8f6844";
	box(kit, KIND_CLOTH, {0, 0.02f, 0}, {3.8f, 0.04f, 1.85f}, HAY.darkened(0.12f).faded(STRAW));
	box(kit, KIND_WOOD, {0, 1.15f, -0.87f}, {3.8f, 2.3f, 0.12f}, wood);
	// The battens are on the inner side, as the stall is open to the front: the wall's face is at
	// -0.81 and they reach -0.785.
	for (int i = 0; i < 9; ++i)
		kit.box({-1.8f + 0.45f * float(i), 1.15f, -0.8f}, {0.05f, 2.25f, 0.03f}, wood.darkened(0.15f));
	for (const float side: {-1.84f, 1.84f}) {
		kit.box({side, 1.1f, -0.3f}, {0.12f, 2.2f, 1.2f}, wood);
		kit.box({side, 1.3f, 0.8f}, {0.16f, 2.6f, 0.16f}, TIMBER);
	}
	kit.box({0, 2.52f, 0.8f}, {3.84f, 0.16f, 0.18f}, TIMBER);
	// roof_plane() reads kit.kind to choose between slates and a smooth roof, so this has to be
	// set before the call. The slope falls to the back, from 2.72 to 2.3.
	kit.kind = KIND_SNOWCAP;
	roof_plane(kit, {{0, 2.72f, 1.12f}, {0, 2.3f, -1.08f}, {1, 0, 0}, 4.2f, 4.2f, 4, 0.5f, 60}, "7d5a45");
}

static void stable(MeshKit& kit, const ModelParams&) {
	stall(kit);
	box(kit, KIND_WOOD, {-0.8f, 0.45f, -0.3f}, {1.5f, 0.35f, 0.45f}, PLANK);  // the manger
	for (const float x: {-1.35f, -0.25f}) kit.box({x, 0.15f, -0.3f}, {0.1f, 0.3f, 0.4f}, PLANK.darkened(0.15f));
	box(kit, KIND_CLOTH, {-0.8f, 0.64f, -0.3f}, {1.4f, 0.08f, 0.34f}, HAY.faded(STRAW));
	box(kit, KIND_WOOD, {1.05f, 1, -0.62f}, {0.7f, 0.07f, 0.07f}, TIMBER);
	kit.kind = KIND_CLOTH;
	kit.blob({1.05f, 1.05f, -0.62f}, {0.3f, 0.12f, 0.26f}, "7a4a32", 0.05f, 8, 4);
	kit.box({1.05f, 0.82f, -0.52f}, {0.36f, 0.3f, 0.03f}, "5a7a9a");
	kit.kind = KIND_METAL;
	// The post's front face is at z = 0.88. With a tube of 0.022 around 0.895 the ring sinks
	// slightly into the wood instead of floating before it.
	kit.torus({1.84f, 1.62f, 0.895f}, 0.09f, 0.022f, "b8b2a2", 10, 4, TO_FRONT);  // a horseshoe, for luck
	// The bedding is 0.04 thick, so things placed at 0.02 stand a little sunk in the straw.
	bucket(kit, {1.3f, 0.02f, 0.3f});
	hay_bale(kit, {0.35f, 0.02f, -0.5f}, 0.2f, 0.75f);
}

static void shed(MeshKit& kit, const ModelParams&) {
	// "middle" is front - depth / 2 = 0.95 - 1.075, written out by hand. It has to follow when
	// front or depth changes.
	constexpr float half = 3.1f, front = 0.95f, depth = 2.15f, middle = -0.125f, eaves = 2.45f, rise = 1.05f;
	const Colour wall = "7f98a6";
	footing(kit, -half, half, front + 0.04f, depth, 0.2f, STONE, 70);
	box(kit, KIND_WOOD, {0, eaves / 2, middle}, {2 * half, eaves, depth}, wall);
	// Sixteen battens make fifteen gaps, hence the division by 15, which puts the first and the
	// last on the corners. They run from 0.2, the top of the footing, to the eaves at 2.45.
	for (int i = 0; i < 16; ++i)
		kit.box({-half + 2 * half * float(i) / 15, 1.325f, front + 0.02f}, {0.06f, 2.25f, 0.04f}, wall.darkened(0.12f));
	for (const float side: {-3.04f, 3.04f}) kit.box({side, 1.325f, front + 0.05f}, {0.14f, 2.25f, 0.1f}, TRIM);
	kit.box({0, 2.38f, front + 0.05f}, {2 * half + 0.04f, 0.14f, 0.1f}, TRIM);
	gable_walls_x(kit, {0, eaves, middle}, 2 * half, depth, rise, wall, KIND_WOOD);
	roof_x(kit, {0, eaves, middle}, 2 * half, depth, rise, "5c6069");
	// The last argument is the floor, equal to the height of the footing.
	barn_doors(kit, 0, front, 1.7f, 1.65f, "6d8591", 0.2f);
	for (const float x: {-2.f, 2.f})
		window(kit, {x, 1.3f, front}, 0.8f, 0.55f, {.cols = 2, .rows = 1, .box = true, .light = true});
	lantern(kit, {1.2f, 1.72f, front + 0.22f}, 0.2f);
	crate(kit, {2.75f, 0, front + 0.42f}, {0.6f, 0.5f, 0.5f}, "b98d5c", 0.2f);
	barrel(kit, {-2.8f, 0, front + 0.4f}, 0.7f);
	box(kit, KIND_STONE, {0, 0.03f, front + 0.3f}, {2, 0.07f, 0.55f}, STONE_DARK);
}

static constexpr Recipe rows[] = {{"silo", silo}, {"well", well}, {"stable", stable}, {"shed", shed}};
// constinit makes the compiler refuse a table that would need code at startup, so the family does
// not depend on the order in which other files set up their globals.
constinit const Family BuildingModels::OUTBUILDINGS = rows;
