// The carpenter's shop and the cabin of the guild.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// ---- the carpenter's shop

namespace {
const Colour LOGS = "a0754c", SHINGLES = "6f7a4f", END_GRAIN = "d8b27c";
// The house is not centred on x 0: it reaches from -4.55 to 2.1, with its middle at -1.225 and a
// width of 6.65. The space to the right of RIGHT belongs to the lean-to.
constexpr float LEFT = -4.55f, RIGHT = 2.1f, CENTRE = (LEFT + RIGHT) / 2, WIDTH = RIGHT - LEFT;
// FRONT is the plane through the axes of the front logs; MIDDLE comes to -0.425 and the back wall
// to -2.5.
constexpr float FRONT = 1.65f, DEPTH = 4.15f, MIDDLE = FRONT - DEPTH / 2, FLOOR = 0.3f, EAVES = 3.05f;
// The logs have a radius of 0.155 and so reach 1.805; PORCH, at 1.81, lies just before them. What
// hangs on the wall is placed from here and not from FRONT, or the logs would swallow it.
constexpr float PORCH = FRONT + 0.16f, DOOR = -1.5f;  // the logs stand out
}

static void log_walls(MeshKit& kit) {
	footing(kit, LEFT, RIGHT, FRONT + 0.04f, DEPTH, FLOOR, STONE, 190);
	// A solid core behind the logs, darker than they are, so that the grooves between them read as
	// shadow.
	box(kit, KIND_WOOD, {CENTRE, EAVES / 2, MIDDLE}, {WIDTH, EAVES, DEPTH}, LOGS.darkened(0.25f));
	for (int i = 0; i < 9; ++i) {
		const float y = FLOOR + 0.15f + 0.3f * float(i);
		const Colour colour = vary(LOGS, i, 191, 0.08);
		// Logs 0.31 thick lie 0.3 apart and so overlap by a hair. The ninth has its axis at 2.85
		// and ends at 3.005, just below the eaves.
		kit.rod({LEFT - 0.1f, y, FRONT}, {RIGHT + 0.1f, y, FRONT}, 0.155f, 0.155f, colour, 6);
		if (i % 2) continue;
		for (const float x: {LEFT + 0.12f, RIGHT - 0.12f}) {  // where those of the side walls cross them
			// Half a step higher than the front log, so that the ends of the side walls lie
			// between two front logs, as in a real corner joint. Only every second log gets them.
			const vec3 end(x, y + 0.15f, FRONT + 0.26f);
			kit.rod(end - vec3(0, 0, 0.56f), end, 0.15f, 0.15f, colour.darkened(0.06f), 6);
			// The end grain lies 0.005 before the end of the log; in the same plane the two would
			// flicker.
			kit.disc(end + vec3(0, 0, 0.005f), 0.12f, END_GRAIN, 6, TO_FRONT);
		}
	}
	gable_walls_x(kit, {CENTRE, EAVES, MIDDLE}, WIDTH, DEPTH, 1.85f, LOGS.darkened(0.1f), KIND_WOOD);
	// It starts inside the roof, 0.3 below the eaves, and ends at 5.5, which is 0.6 above the
	// ridge at 4.9.
	chimney(kit, {-3.95f, EAVES - 0.3f, MIDDLE - 0.4f}, 0.66f, 0.62f, 2.75f);
	roof_x(kit, {CENTRE, EAVES, MIDDLE}, WIDTH, DEPTH, 1.85f, SHINGLES);
}

static void cross_gable(MeshKit& kit) {
	gable_walls_z(kit, {DOOR, EAVES, PORCH - 0.05f}, 3.2f, 0.1f, 1.4f, LOGS.lightened(0.08f), KIND_WOOD);
	for (int i = 0; i < 7; ++i) {
		// The battens follow the slope of the gable, less 0.1 to stay below the roof. The middle
		// one, at x -1.5, is 1.3 high; the outermost, 1.2 away, keeps a quarter of 1.4 and is 0.25
		// high.
		const float x = -2.7f + 0.4f * float(i), height = 1.4f * (1 - std::abs(x - DOOR) / 1.6f) - 0.1f;
		kit.box({x, EAVES + height / 2, PORCH + 0.02f}, {0.05f, height, 0.03f}, LOGS.darkened(0.15f));
	}
	// This roof has to run back into the main one. At a rise of 1.4 the main slope is 1.57 behind
	// FRONT, at z 0.08; this roof goes on to -0.19, so no gap opens behind the gable.
	roof_z(kit, {DOOR, EAVES, PORCH - 1}, 3.2f, 2, 1.4f, SHINGLES, false);
	// In front of the eaves, which run on below the gable.
	sign_board(kit, {DOOR, 3.13f, MIDDLE + DEPTH / 2 + 0.43f}, 2.2f, 0.44f,
		{"f0dcae", "6a4a30", INK_DARK, vec3(DOOR, 3.13f, 1.87f)});
}

static void lean_to(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	// Three posts only: at the back, next to the house, there is none.
	for (const vec2 post: {vec2(4.5f, 1.9f), vec2(4.5f, -2.2f), vec2(2.35f, 1.9f)})
		kit.box({post.x, 1.15f, post.y}, {0.16f, 2.3f, 0.16f}, TIMBER);
	kit.box({3.42f, 2.3f, 1.9f}, {2.3f, 0.14f, 0.16f}, TIMBER);
	kit.box({4.5f, 2.3f, -0.15f}, {0.16f, 0.14f, 4.2f}, TIMBER);
	kit.kind = KIND_SNOWCAP;
	// Falls from 2.85 at the house wall to 2.28 at x 4.78, beyond the outer posts.
	roof_plane(kit, {{RIGHT, 2.85f, -0.12f}, {4.78f, 2.28f, -0.12f}, {0, 0, 1}, 4.45f, 4.45f, 4, 0.5f, 192},
		SHINGLES.lightened(0.04f));
	kit.kind = KIND_WOOD;
	// Odd layers are shifted by 0.08 and lengths go 2, 1.8, 1.6 in turn, so the stack looks laid
	// by hand. The number 2 * layer + i is different for each plank and so gives each its own
	// shade.
	for (int layer = 0; layer < 5; ++layer)
		for (int i = 0; i < 2; ++i)
			kit.box({3.35f + 0.08f * float(layer % 2), 0.06f + 0.1f * float(layer), 0.2f + 0.28f * float(i)},
				{2 - 0.2f * float(layer % 3), 0.1f, 0.24f}, vary(PLANK_LIGHT, 2 * layer + i, 193, 0.1));
	for (int i = 0; i < 5; ++i) {
		const vec3 at(3 + 0.33f * float(i % 3) + 0.16f * float(i / 3), 0.16f + 0.26f * float(i / 3), 1.35f);
		kit.rod(at - vec3(0.95f, 0, 0), at + vec3(0.95f, 0, 0), 0.15f, 0.15f, vary(LOGS, i, 194, 0.1), 7);
	}
}

static void workplace(MeshKit& kit) {
	const vec3 bench_at(3.45f, 0, 2.55f);
	box(kit, KIND_WOOD, bench_at + vec3(0, 0.62f, 0), {1.2f, 0.08f, 0.55f}, PLANK);
	// The legs end at 0.6, 0.02 inside the top, which begins at 0.58.
	for (const float x: {-0.52f, 0.52f})
		for (const float z: {-0.2f, 0.2f}) kit.box(bench_at + vec3(x, 0.3f, z), {0.07f, 0.6f, 0.07f}, TIMBER);
	kit.kind = KIND_METAL;
	// The roll by a quarter turn sets the saw blade upright. Its centre is level with the top of
	// the bench at 0.66, so only the upper half, up to 0.92, rises above it.
	kit.cylinder(bench_at + vec3(0.1f, 0.66f, -0.02f), 0.26f, 0.26f, 0.03f, "c9cdd2", 12, true, rolled(PI / 2));
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 46; ++i) {  // shavings: most have fallen where he stands
		// A turn of 2.4 is close to the golden angle, and with the root for the distance it strews
		// the pieces evenly, without rows or rings. The last one is 0.54 out, which the factors
		// below stretch to 0.7 along the bench and 0.4 across.
		const float turn = 2.4f * float(i), far = 0.08f * std::sqrt(float(i)), size = 0.035f + 0.006f * float(i % 4);
		kit.box(bench_at + vec3(-0.05f + 1.3f * far * std::cos(turn), 0.014f, 0.42f + 0.75f * far * std::sin(turn)),
			{1.8f * size, 0.02f, 0.8f * size}, vary("cda873", i, 195, 0.12), yawed(1.7f * turn));
	}

	const vec3 block(-3.95f, 0, 2.35f);
	kit.kind = KIND_WOOD;
	kit.cylinder(block, 0.3f, 0.28f, 0.45f, "8a6242", 9);
	kit.disc(block + vec3(0, 0.451f, 0), 0.27f, END_GRAIN, 9);
	kit.rod({-3.9f, 0.5f, 2.3f}, {-3.6f, 1.05f, 2.45f}, 0.03f, 0.03f, PLANK_LIGHT, 4);
	// The tilted axe head reaches down to about 0.39, while the block is 0.45 high: it is stuck in
	// the wood.
	box(kit, KIND_METAL, {-3.9f, 0.5f, 2.32f}, {0.24f, 0.14f, 0.04f}, "b8bcc2", rolled(0.4f));
	sawhorse(kit, {1.4f, 0, 2.4f});
}

static void on_logs(MeshKit& kit, vec3 middle, float w, float h) {  // what stands before them needs something behind it
	// The front of this backing is 0.01 before PORCH, past the roundest part of the logs. Give it
	// the size of the opening or a little more.
	box(kit, KIND_WOOD, middle - vec3(0, 0, 0.05f), {w, h, 0.12f}, TIMBER_DARK);
}

static void carpenter_shop(MeshKit& kit, const ModelParams&) {
	log_walls(kit);
	cross_gable(kit);
	on_logs(kit, {DOOR, FLOOR + 1, PORCH}, 1.2f, 2);
	// The door's own step lies on the ground at a fixed height, so it is switched off here, and
	// steps() builds one that suits the floor: 0.15, half of FLOOR.
	door(kit, {DOOR, FLOOR, PORCH}, 1, 2, "8a6040", {.frame = TIMBER_DARK, .window = true, .step = false});
	steps(kit, {.x = DOOR, .wall = PORCH + 0.04f, .width = 1.4f, .height = FLOOR, .count = 1});
	// Both windows are 1.95 from the door's middle.
	for (const float x: {-3.45f, 0.45f}) {
		on_logs(kit, {x, 1.55f, PORCH}, 1.05f, 1);
		window(kit, {x, 1.55f, PORCH}, 0.9f, 0.85f, {.frame = TIMBER_DARK, .box = true, .light = true});
	}
	// The arm reaches from the lantern back to 0.02 behind PORCH; if the lantern is moved out, the
	// arm has to grow as well.
	lantern(kit, {-0.7f, 2.05f, PORCH + 0.22f}, 0.2f);
	lean_to(kit);
	workplace(kit);
}

// ---- the guild's cabin

static void emblem(MeshKit& kit, vec3 middle, Colour wood) {
	for (const float side: {-1.f, 1.f}) {
		// Offsets are turned about the middle before they are added, so blade, guard and grip stay
		// in line while the two swords cross at about 90 degrees.
		const mat3 turn = rolled(0.78f * side);
		const vec3 behind = middle + vec3(0, 0, side * 0.01f);  // one sword lies on the other
		box(kit, KIND_METAL, behind + turn * vec3(0, 0.12f, 0), {0.07f, 0.95f, 0.03f}, "d4d8dc", turn);
		kit.box(behind + turn * vec3(0, -0.38f, 0.01f), {0.26f, 0.05f, 0.04f}, BRASS, turn);
		kit.box(behind + turn * vec3(0, -0.5f, 0.01f), {0.05f, 0.2f, 0.04f}, wood.darkened(0.2f), turn);
	}
	kit.cylinder(middle + vec3(0, 0, 0.02f), 0.3f, 0.3f, 0.05f, "9a3a33", 12, true, TO_FRONT);
	kit.torus(middle + vec3(0, 0, 0.06f), 0.29f, 0.03f, IRON, 12, 4, TO_FRONT);
	kit.sphere(middle + vec3(0, 0, 0.07f), {0.07f, 0.07f, 0.04f}, BRASS, 6, 3);
}

static void torch(MeshKit& kit, vec3 at, Colour wood) {
	// The bracket reaches 0.21 back from the torch; the caller places the torch 0.2 before the
	// wall, so its end is just inside.
	box(kit, KIND_METAL, at + vec3(0, -0.12f, -0.1f), {0.05f, 0.05f, 0.22f}, IRON);
	kit.cylinder(at - vec3(0, 0.3f, 0), 0.03f, 0.06f, 0.28f, wood.darkened(0.2f), 5);
	kit.kind = KIND_GLOW;
	kit.cone(at - vec3(0, 0.04f, 0), 0.08f, 0.26f, "ffae4a", 6);
	kit.cone(at - vec3(0, 0.02f, 0), 0.045f, 0.18f, "ffe08a", 5);
	light(kit, at + vec3(0, 0.08f, 0));
}

static void training_ground(MeshKit& kit, float front) {
	barrel(kit, {-2.1f, 0, front + 0.42f}, 0.72f, "7d5a3e");
	for (int i = 0; i < 3; ++i) {
		const float n = float(i);
		const vec3 tip(-2.25f + 0.14f * n, 1.55f, front + 0.35f + 0.03f * n);
		kit.kind = KIND_WOOD;
		// The shafts begin at 0.5, inside the barrel, which is 0.72 high, and spread a little
		// towards their tips.
		kit.rod({-2.15f + 0.08f * n, 0.5f, front + 0.4f}, tip, 0.02f, 0.02f, PLANK_LIGHT, 4);
		box(kit, KIND_METAL, tip + vec3(0, 0.07f, 0), {0.05f, 0.16f, 0.02f}, "c9cdd2");
	}
	const vec3 dummy(2.05f, 0, front + 0.45f);
	kit.kind = KIND_WOOD;
	kit.cylinder(dummy, 0.05f, 0.05f, 1.15f, TIMBER, 5);
	kit.box(dummy + vec3(0, 0.95f, 0), {0.6f, 0.06f, 0.06f}, TIMBER);
	kit.kind = KIND_CLOTH;
	kit.blob(dummy + vec3(0, 0.82f, 0), {0.2f, 0.3f, 0.16f}, "c9b48a", 0.08f, 7, 4);
	kit.sphere(dummy + vec3(0, 1.2f, 0), {0.14f, 0.14f, 0.13f}, "d8c69c", 6, 4);
}

static void guild_cabin(MeshKit& kit, const ModelParams&) {
	// The walls reach from z 1.3 back to -1.75; unlike the shop, the cabin is centred on x 0, and
	// only door, gable and sign are moved to x 0.5.
	constexpr float half = 2.6f, front = 1.3f, depth = 3.05f, middle = front - depth / 2;
	constexpr float floor = 0.3f, storey = 1.35f, eaves = 3, x = 0.5f;
	const Colour stone = "85817a", wood = "5d4636", roof = "7a4238";
	box(kit, KIND_STONE, {0, storey / 2, middle}, {2 * half, storey, depth}, stone.darkened(0.2f));
	stone_face(kit, {{-half, 0}, {half, storey}, front}, stone, 200);
	box(kit, KIND_WOOD, {0, (storey + eaves) / 2, middle}, {2 * half, eaves - storey, depth}, wood);
	for (int i = 0; i < 17; ++i)
		kit.box({-half + 2 * half * (float(i) + 0.5f) / 17, (storey + eaves) / 2, front + 0.015f},
			{2 * half / 17 - 0.025f, eaves - storey, 0.03f}, vary(wood, i, 201, 0.08));
	// Covers the seam at 1.35, where the stone ends and the boards begin.
	kit.box({0, storey + 0.06f, front + 0.05f}, {2 * half + 0.1f, 0.14f, 0.1f}, TIMBER_DARK);
	gable_walls_x(kit, {0, eaves, middle}, 2 * half, depth, 1.65f, wood, KIND_WOOD);
	roof_x(kit, {0, eaves, middle}, 2 * half, depth, 1.65f, roof);

	gable_walls_z(kit, {x, eaves, front}, 2.3f, 0.1f, 1.25f, wood.lightened(0.09f), KIND_WOOD);
	// As at the shop, the small roof must reach the main slope: at a rise of 1.25 that is at z
	// 0.145, and this one runs back to -0.45.
	roof_z(kit, {x, eaves, front - 0.85f}, 2.3f, 1.8f, 1.25f, roof, false);
	// The emblem is built about the origin, and this moves it to the gable at 0.78 of its size.
	// Without the matching pop, everything after it would be shifted and shrunk as well.
	kit.push_at({x, 3.46f, front + 0.08f}, 0, 0.78f);
	emblem(kit, {}, wood);
	kit.pop();
	const float hanging = front + 0.32f;  // from the eaves, or they would hide it
	// The board hangs 0.32 before the wall, while the last value gives a place close to the wall
	// for sign(); sign_board then puts the name on the board separately.
	sign_board(kit, {x, 2.6f, hanging}, 1.95f, 0.38f, {"3a2e26", "261d17", "f1c86a", vec3(x, 2.62f, front + 0.08f)});
	kit.kind = KIND_METAL;
	for (const float side: {-0.8f, 0.8f})
		kit.rod({x + side, 2.86f, hanging}, {x + side, 3, hanging + 0.02f}, 0.02f, 0.02f, IRON, 4);

	door(kit, {x, floor, front}, 1, 2, "6a4430", {.frame = TIMBER_DARK, .step = false});
	kit.kind = KIND_METAL;
	// The iron bands reach 0.105 before the wall, past the planks at 0.065 and the door's own
	// battens at 0.09.
	for (const float y: {1.05f, 1.9f}) kit.box({x, y, front + 0.09f}, {1, 0.07f, 0.03f}, IRON);
	steps(kit, {.x = x, .wall = front + 0.04f, .width = 1.4f, .height = floor, .count = 1});
	for (const float side: {-0.95f, 0.95f}) torch(kit, {x + side, 1.85f, front + 0.2f}, wood);
	// With one column and one row the window draws no glazing bars; the iron ones below take their
	// place.
	window(kit, {-1.55f, 2.15f, front}, 0.7f, 0.55f, {.frame = TIMBER_DARK, .cols = 1, .rows = 1, .light = true});
	kit.kind = KIND_METAL;
	for (const float bar: {-1.78f, -1.55f, -1.32f}) kit.box({bar, 2.15f, front + 0.1f}, {0.035f, 0.7f, 0.035f}, IRON);
	training_ground(kit, front);
}

static constexpr Recipe rows[] = {{"carpenter_shop", carpenter_shop}, {"guild_cabin", guild_cabin}};
constinit const Family BuildingModels::MOUNTAIN_HOUSES = rows;
