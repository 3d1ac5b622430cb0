// Where people live: the mayor's brick house, and two smaller ones in the colours that the map gives them.
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/buildings/rural_pieces.h"
#include "models/buildings/side_walls.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

// Over what stands out of a wall or a roof, its gable to the front: the underside shows, as one looks up at it. "at" is the
// middle of the gable's foot, "back" how far the ridge reaches.
static void small_roof(MeshKit& kit, vec3 at, float w, float rise, float back, Colour roof) {
	constexpr float OVER = 0.15f, AHEAD = 0.14f;
	// The overhang carries on the slope of the gable, so the eaves drop below its foot: for the
	// portico, w 2.3 and rise 0.51 give half 1.3 and a fall of 0.58, 0.07 more than the rise.
	const float half = w / 2 + OVER, fall = rise * half / (w / 2), length = back + AHEAD;
	// This is the middle of the ridge line, and along leads from there to either end: 0.14 ahead
	// of the gable, and back behind it.
	const vec3 ridge = at + vec3(0, rise + 0.02f, AHEAD - length / 2), along(0, 0, length / 2);
	for (const float side: {-1.f, 1.f}) {
		const vec3 eaves = ridge + vec3(side * half, -fall, 0);
		kit.kind = KIND_SNOWCAP;
		roof_plane(kit, {ridge, eaves, {0, 0, 1}, length, length, 3, 0.34f, 3 + double(side)}, roof);
		const float steep = std::atan2(fall, half);
		// Shifted 0.04 square to the slope, the board's upper face stays 0.015 below the roof
		// plane, so it shows from beneath and not from above.
		box(kit, KIND_WOOD, (ridge + eaves) / 2.f - vec3(side * std::sin(steep), std::cos(steep), 0) * 0.04f,
			{std::hypot(half, fall), 0.05f, length - 0.02f}, TIMBER, rolled(-side * steep));
	}
	kit.kind = KIND_SNOWCAP;
	const vec3 above(0, 0.06f, 0), end = ridge + along + above;
	const Colour cap = roof.darkened(0.2f);
	ridge_cap(kit, ridge - along + above, end, 0.065f, cap, 8);
	kit.sphere(end, vec3(0.085f), cap.faded(WHITENED), 8, 5);
}

// "foot" is the middle of its lower front edge; it reaches back into the roof.
static void dormer(MeshKit& kit, vec3 foot, float w, float h, Colour wall, Colour roof, Colour trim) {
	constexpr float depth = 1;
	const float rise = 0.36f * w, top = foot.y + h;
	box(kit, KIND_PLASTER, foot + vec3(0, h / 2, -depth / 2), {w, h, depth}, wall);
	window(kit, foot + vec3(0, h / 2 + 0.03f, 0), 0.55f * w, 0.5f * h, {.frame = trim, .cols = 2, .rows = 1});
	kit.kind = KIND_PLASTER;
	const vec2 gable[] = {{foot.x - w / 2, top}, {foot.x + w / 2, top}, {foot.x, top + rise}};
	poly(kit, gable, foot.z, wall);
	// 1.45 is more than depth, because the ridge lies higher than the walls and meets the sloping
	// main roof further back.
	small_roof(kit, {foot.x, top, foot.z}, w, rise, 1.45f, roof);
}

// ---- the mayor's house

static void topiary(MeshKit& kit, vec3 foot, float height, float radius) {
	kit.kind = KIND_WOOD;
	kit.cylinder(foot, 0.07f, 0.06f, height - radius, TIMBER, 6);
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.06f;
	// height is not the top: with 2 and a radius of 0.55 the trunk ends at 1.45, inside a ball
	// that runs from about 1.26 to 2.30.
	kit.blob(foot + vec3(0, height - 0.4f * radius, 0), {radius, 0.95f * radius, radius}, LEAF_DARK, 0.05f, 10, 6);
	// sway stays set on the kit, so it must go back to 0, or what is built next would move with
	// the leaves.
	kit.sway = 0;
}

static void hedge(MeshKit& kit, float x0, float x1, float z, float height, double seed) {
	// Lumps are about 0.5 long: a hedge of 3.2 gets 6 with a step of 0.53. Taking at least one
	// keeps a hedge shorter than 0.5 from dividing by zero.
	const int lumps = std::max(1, int((x1 - x0) / 0.5f));
	const float step = (x1 - x0) / float(lumps);
	kit.sway = 0.04f;
	box(kit, KIND_FOLIAGE, {(x0 + x1) / 2, 0.45f * height, z}, {x1 - x0, 0.9f * height, 0.42f}, LEAF_DARK);
	for (int i = 0; i < lumps; ++i)
		kit.blob({x0 + (float(i) + 0.5f) * step, 0.85f * height, z + 0.02f}, {0.62f * step, 0.16f, 0.24f},
			vary(LEAF_DARK, i, seed, 0.1), 0.15f, 7, 4);
	kit.sway = 0;
}

static void mayor_garden(MeshKit& kit) {
	topiary(kit, {-3.3f, 0, 0.9f}, 2, 0.55f);
	bush(kit, {-3.35f, 0, 2.2f}, {0.5f, 0.42f, 0.42f}, LEAF, 7, 141);
	const vec3 bath(-2.75f, 0, 1.75f);  // for the birds
	kit.kind = KIND_STONE;
	kit.cylinder(bath, 0.1f, 0.08f, 0.55f, STONE, 8);
	kit.cylinder(bath + vec3(0, 0.55f, 0), 0.12f, 0.3f, 0.12f, STONE, 10);
	box(kit, KIND_GLASS, bath + vec3(0, 0.67f, 0), {0.36f, 0.02f, 0.36f}, WATER);
	// The gap between the two hedges, from -0.75 to 1.75, has its middle at 0.5, in line with the
	// door and its steps.
	hedge(kit, -3.95f, -0.75f, 2.72f, 0.6f, 142);
	hedge(kit, 1.75f, 3.95f, 2.72f, 0.6f, 143);
	kit.kind = KIND_FOLIAGE;
	kit.sway = 0.05f;
	kit.cone({3.72f, 0.2f, 0.6f}, 0.32f, 2.2f, LEAF_DARK, 8);
	kit.kind = KIND_WOOD;
	kit.sway = 0;
	kit.cylinder({3.72f, 0, 0.6f}, 0.06f, 0.06f, 0.25f, TIMBER, 5);
}

static void mayor_portico(MeshKit& kit, float front, float floor, Colour white, Colour roof) {
	const float edge = front + 0.85f;
	box(kit, KIND_STONE, {0.5f, floor / 2, front + 0.425f}, {2.4f, floor, 0.85f}, STONE);
	steps(kit, {.x = 0.5f, .wall = edge, .width = 2.2f, .height = floor});
	for (const float x: {-0.32f, 1.32f}) {
		// The shafts start at floor, but the capitals, the beam and the gable lie at fixed heights
		// that fit a floor of 0.4: the shafts then end at 2.68, inside capitals that begin at
		// 2.65. Another floor height means moving those as well.
		kit.cylinder({x, floor, edge - 0.2f}, 0.14f, 0.12f, 2.28f, white, 8);
		kit.box({x, 2.7f, edge - 0.2f}, {0.34f, 0.1f, 0.34f}, white);
	}
	kit.box({0.5f, 2.86f, edge - 0.385f}, {2.3f, 0.26f, 0.97f}, white);
	kit.kind = KIND_STONE;
	const vec2 gable[] = {{-0.65f, 2.99f}, {1.65f, 2.99f}, {0.5f, 3.5f}};
	poly(kit, gable, edge + 0.02f, white);
	// The 0.87 is the portico's depth of 0.85 plus the 0.02 by which the gable stands ahead of it,
	// so the ridge ends right at the wall.
	small_roof(kit, {0.5f, 2.99f, edge + 0.02f}, 2.3f, 0.51f, 0.87f, roof);
}

static void mayor_house(MeshKit& kit, const ModelParams&) {
	constexpr float x = 0.5f, half = 2.9f, front = 1.7f, depth = 4.25f, middle = front - depth / 2, floor = 0.4f,
					eaves = 5;
	const Colour brick = "b5664c", white = "f3ecdc", roof = "4f5a6b";
	footing(kit, x - half, x + half, front + 0.04f, depth, floor, STONE, 140);
	box(kit, KIND_PLASTER, {x, eaves / 2, middle}, {2 * half, eaves, depth}, brick);
	// The courses start at 0.7 and follow 0.4 apart, as they do in trimmings for the side walls,
	// so the lines run on around the corner. Change both together.
	for (int i = 0; i < 11; ++i)
		kit.box({x, floor + 0.3f + 0.4f * float(i), front + 0.012f}, {5.7f, 0.03f, 0.02f}, brick.darkened(0.14f));
	kit.kind = KIND_STONE;
	for (const float side: {-1.f, 1.f})
		for (int i = 0; i < 9; ++i) {
			// Starts with the short block where trimmings starts with the long one, so at each
			// height a corner shows one of either, like blocks laid in turn.
			const float w = i % 2 ? 0.48f : 0.34f;
			kit.box({x + side * (half - w / 2 + 0.02f), floor + 0.22f + 0.5f * float(i), front + 0.04f},
				{w, 0.42f, 0.08f}, white);
		}
	kit.box({x, 2.9f, front + 0.05f}, {2 * half + 0.06f, 0.14f, 0.1f}, white);
	kit.box({x, 4.77f, front + 0.06f}, {2 * half + 0.1f, 0.24f, 0.12f}, white);

	for (const float at: {-1.25f, 2.25f}) {
		window(kit, {at, floor + 1.2f, front}, 0.92f, 1.25f, {.frame = white, .cols = 2, .light = true});
		window(kit, {at, 3.82f, front}, 0.88f, 1, {.frame = white, .cols = 2, .box = true});
	}
	window(kit, {x, 4.02f, front}, 0.4f, 0.22f, {.frame = white, .cols = 2, .rows = 1, .arch = true});
	mayor_portico(kit, front, floor, white, roof);
	// Its own step is off because mayor_portico has already laid the stairs.
	door(kit, {x, floor, front}, 1.05f, 2.25f, "3f5f4f", {.frame = white, .planks = 3, .arch = true, .step = false});
	kit.kind = KIND_METAL;
	kit.torus({x, floor + 1.3f, front + 0.09f}, 0.07f, 0.018f, BRASS, 10, 4, TO_FRONT);

	roof_hip(kit, {x, eaves, middle}, 2 * half, depth, 1.4f, roof);
	for (const float side: {-1.f, 1.f}) {
		dormer(kit, {x + 0.95f * side, eaves + 0.29f, front - 0.4f}, 0.85f, 0.66f, white, roof, white);
		chimney(kit, {x + 2.35f * side, eaves - 0.3f, middle - 0.45f}, 0.6f, 0.55f, 2.1f, "a85c46");
	}
	// rise stays at 0, as a hipped roof leaves no gable at the sides. The band at 2.9 and the
	// colour of the joints repeat those of the front.
	side_walls(kit, {.half = half,
						.back = front - depth,
						.front = front,
						.eaves = eaves,
						.timber = false,
						.x = x,
						.seed = 146,
						.trim = {{white, 2.9f, true, brick.darkened(0.14f)}}});
	mayor_garden(kit);
	lantern(kit, {-0.85f, 1.95f, front + 0.22f}, 0.2f);
}

// ---- the sea house

static void house_a(MeshKit& kit, const ModelParams& params) {
	const Colour wall = colour_or(params.wall, "ead9b5"), roof = colour_or(params.roof, "b0603f");
	constexpr float front = 1.75f;
	Rural::cottage(kit, {.half_width = 2.6f, .back = -2.1f, .front = front, .door = -0.5f, .windows = {1.5f}});
	window(kit, {-1.95f, 1.55f, front}, 0.55f, 0.7f, {.cols = 1, .rows = 2, .box = true, .light = true});
	dormer(kit, {0.95f, 2.86f, 1.3f}, 0.85f, 0.6f, wall, roof, TRIM);
	// Width, back and front have to match the cottage's, or what hangs on the walls would float
	// before them or sink in. Eaves of 2.65 make it one storey, and a rise of 1.06 is above the
	// 0.8 from which timber also fills the gable.
	side_walls(
		kit, {.half = 2.6f, .back = -2.1f, .front = front, .eaves = 2.65f, .rise = 1.06f, .beam = TIMBER, .seed = 153});
	lantern(kit, {-1.33f, 2, 2}, 0.22f);
	bush(kit, {2.5f, 0, 2.5f}, {0.42f, 0.36f, 0.32f}, LEAF, 5, 151);
	pot_plant(kit, {-1.27f, 0.42f, 2.15f}, 0.85f, TERRACOTTA, 152);
}

// ---- the house with the bay window

static void bay_window(MeshKit& kit, float front, Colour wall, Colour roof) {
	constexpr float x = -1.35f, width = 1.35f;
	box(kit, KIND_PLASTER, {x, 0.5f, front + 0.21f}, {width + 0.1f, 0.9f, 0.42f}, wall.darkened(0.05f));
	box(kit, KIND_WOOD, {x, 1.5f, front + 0.21f}, {width, 1.1f, 0.4f}, TRIM);
	pane(kit, {x, 1.5f, front + 0.415f}, {1.15f, 0.9f}, clear(GLASS));
	for (const float side: {-0.243f, 0.243f})
		box(kit, KIND_WOOD, {x + side, 1.5f, front + 0.44f}, {0.05f, 0.9f, 0.03f}, TRIM);
	light(kit, {x, 1.5f, front + 0.57f});
	kit.kind = KIND_WOOD;
	// It begins 0.02 behind the face of the wall, so no gap opens there, and falls by 0.2 until it
	// ends 0.19 beyond the box below.
	roof_plane(kit, {{x, 2.22f, front - 0.02f}, {x, 2.02f, front + 0.6f}, {1, 0, 0}, 1.65f, 1.65f, 2, 0.4f, 162}, roof);
	flower_box(kit, {x, 0.95f, front + 0.56f}, 1.45f, 163);
}

static void house_b(MeshKit& kit, const ModelParams& params) {
	const Colour wall = colour_or(params.wall, "f0d7c0"), roof = colour_or(params.roof, "5f7f6a");
	constexpr float half = 2.55f, back = -2.1f, front = 1.7f, floor = 0.3f, eaves = 2.75f, rise = 2.05f;
	constexpr float depth = front - back, middle = (front + back) / 2;
	footing(kit, -half, half, front + 0.04f, depth, floor, STONE, 160);
	box(kit, KIND_PLASTER, {0, eaves / 2, middle}, {2 * half, eaves, depth}, wall);
	for (const float x: {-2.48f, 2.48f}) box(kit, KIND_WOOD, {x, 1.525f, front + 0.04f}, {0.14f, 2.45f, 0.08f}, TRIM);
	kit.box({0, eaves, front + 0.05f}, {2 * half + 0.06f, 0.12f, 0.1f}, TRIM);

	gable_walls_z(kit, {0, eaves, middle}, 2 * half, depth, rise, wall);
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 7; ++i) {
		// The width is taken 0.11 above the plank's middle, about at its top edge, so that the
		// upper corners stay inside the gable: the first plank reaches 2.2 to either side, the
		// seventh 0.41.
		const float y = eaves + 0.14f + 0.24f * float(i), wide = half * (1 - (y + 0.11f - eaves) / rise) - 0.04f;
		kit.box(
			{0, y, front + 0.02f}, {2 * wide, 0.2f, 0.04f}, vary(wall.darkened(0.12f), i, 161, 0.04), pitched(-0.09f));
	}
	window(kit, {0, 3.47f, front + 0.03f}, 0.56f, 0.4f, {.cols = 2, .rows = 1, .arch = true, .light = true});
	// Starting 0.2 below the eaves, a height of rise + 0.3 takes it 0.1 above the ridge.
	chimney(kit, {1.55f, eaves - 0.2f, -0.9f}, 0.55f, 0.55f, rise + 0.3f);
	roof_z(kit, {0, eaves, middle}, 2 * half, depth, rise, roof);

	door(kit, {0.5f, floor, front}, 0.92f, 1.9f, "a0553f", {.planks = 3, .window = true, .step = false});
	door_hood(kit, 0.5f, front, floor, roof, TIMBER);
	steps(kit, {.x = 0.5f, .wall = front + 0.04f, .width = 1.2f, .height = floor});
	bay_window(kit, front, wall, roof);
	// No rise is given: the gables of this house face front and back, so its side walls end at the
	// eaves.
	side_walls(kit, {.half = half, .back = back, .front = front, .eaves = eaves, .beam = TIMBER, .seed = 165});
	barrel(kit, {-2.6f, 0, 2.15f}, 0.7f);
	bush(kit, {2.35f, 0, 2.1f}, {0.45f, 0.4f, 0.34f}, LEAF, 6, 164);
	lantern(kit, {1.22f, 1.95f, front + 0.22f}, 0.2f);
}

static constexpr Recipe rows[] = {{"mayor_house", mayor_house}, {"house_a", house_a}, {"house_b", house_b}};
constinit const Family BuildingModels::VILLAGE_HOUSES = rows;
