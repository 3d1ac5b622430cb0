// The four shops around the square.
#include "models/buildings/facades.h"
#include "models/buildings/openings.h"
#include "models/buildings/roofs.h"
#include "models/buildings/side_walls.h"
#include "models/outdoors/yard_pieces.h"

#include <cmath>

using namespace BuildingModels;

namespace {
// Filled by position, so the order of the fields matters. back and front are z, floor and eaves
// are heights above the ground, rise goes from the eaves to the ridge. The plan need not be
// centred on the origin: a back of -2.55 and a front of 1.9 put middle() at z = -0.325.
struct Body {
	float half, back, front, floor, eaves, rise;

	float width() const { return 2 * half; }
	float depth() const { return front - back; }
	vec3 middle(float y) const { return {0, y, (front + back) / 2}; }
};
}

// ---- the general store

static void produce_crate(MeshKit& kit, vec3 foot, Colour fruit, double seed, bool big) {
	constexpr float w = 1.05f;
	// Whatever belongs to the tray is placed as tray + tilt * offset, so that bottom, front board
	// and fruit slope together towards the customer. Turning a box without turning its offset
	// would pull the tray apart.
	const mat3 tilt = pitched(0.38f);
	const vec3 tray(0, 0.56f, 0);
	kit.push_at(foot);
	box(kit, KIND_WOOD, {0, 0.26f, -0.02f}, {w - 0.06f, 0.52f, 0.42f}, PLANK.darkened(0.12f));
	kit.box(tray + tilt * vec3(0, 0.02f, 0), {w, 0.1f, 0.56f}, PLANK_LIGHT, tilt);
	kit.box(tray + tilt * vec3(0, 0.08f, 0.27f), {w, 0.14f, 0.04f}, PLANK, tilt);
	const float r = big ? 0.18f : 0.125f;
	// Small fruit gives int(1.05 / 0.269) = 3 to a row, big fruit int(1.05 / 0.387) = 2. The
	// spacing below is then stretched to fill the width.
	const int columns = std::max(2, int(w / (2.15f * r)));
	kit.kind = KIND_PLAIN;
	for (int row = 0; row < 2; ++row)
		for (int i = 0; i < columns; ++i) {
			// The tray's bottom ends at 0.07 and a fruit is 0.88 r high from its middle, so at 0.8
			// r it sinks in slightly instead of floating. The second row is shifted to lie in the
			// gaps.
			const vec3 at(-w / 2 + (float(i) + 0.5f) * w / float(columns) + float(row) * 0.35f * r, 0.07f + 0.8f * r,
				-0.13f + 0.25f * float(row));
			kit.sphere(tray + tilt * at, {r, 0.88f * r, r}, vary(fruit, i + 5 * row, seed, 0.1), 6, 4);
		}
	kit.pop();
}

// They stand in the barrel that goods() puts at x = -4, heads up: handles start 0.6 above the
// ground and spread from 0.1 apart to 0.16. Move the barrel and the brooms must follow.
static void brooms(MeshKit& kit, float front) {
	for (int i = 0; i < 3; ++i) {
		const float n = float(i);
		const vec3 head(-4.2f + 0.16f * n, 1.43f, front + 0.35f + 0.04f * n);
		kit.kind = KIND_WOOD;
		kit.rod({-4.05f + 0.1f * n, 0.6f, front + 0.4f}, head + vec3(0, 0.02f, 0), 0.022f, 0.022f, PLANK_LIGHT, 4);
		kit.kind = KIND_CLOTH;
		kit.cylinder(head, 0.03f, 0.11f, 0.3f, HAY, 6);
	}
}

static void goods(MeshKit& kit, float front) {
	produce_crate(kit, {-2.55f, 0, front + 0.42f}, "d9533f", 1, false);
	produce_crate(kit, {-1.35f, 0, front + 0.42f}, "88b45a", 2, true);
	produce_crate(kit, {2.3f, 0, front + 0.42f}, "e38b3a", 3, true);
	produce_crate(kit, {3.5f, 0, front + 0.42f}, "e9c64d", 4, false);
	barrel(kit, {-4, 0, front + 0.42f}, 0.8f);
	brooms(kit, front);
	kit.kind = KIND_CLOTH;
	kit.blob({-3.35f, 0.28f, front + 0.62f}, {0.24f, 0.3f, 0.2f}, "e9dcc0", 0.08f);
	kit.blob({-3.05f, 0.22f, front + 0.72f}, {0.2f, 0.24f, 0.18f}, "dccdae", 0.08f);

	const vec3 leaf(0.6f, 0.85f, 0.05f);  // of the folding board
	// The two leaves stand 0.22 apart and lean towards each other. Half a leaf's height times sin
	// 0.25 is about 0.105, so their tops all but meet. The dark panel takes the front leaf's tilt
	// and lies just before it.
	box(kit, KIND_WOOD, {4.35f, 0.42f, front + 0.41f}, leaf, PLANK, pitched(0.25f));
	kit.box({4.35f, 0.42f, front + 0.63f}, leaf, PLANK, pitched(-0.25f));
	box(kit, KIND_PLAIN, {4.35f, 0.44f, front + 0.66f}, {0.48f, 0.62f, 0.02f}, "3e4a42", pitched(-0.25f));
}

static void general_store(MeshKit& kit, const ModelParams&) {
	constexpr Body house{4.6f, -2.55f, 1.9f, 0.3f, 5.1f, 1.6f};
	constexpr float front = house.front, floor = house.floor, eaves = house.eaves;
	const Colour wall = "efd79c", green = "4f7f5a";
	// The house itself is a solid box from the ground to the eaves; doors, windows and trim are
	// laid on its front. The offsets added to front are therefore an order of layers, and two
	// equal ones would let faces coincide.
	footing(kit, -house.half, house.half, front + 0.04f, house.depth(), floor, STONE, 80);
	box(kit, KIND_PLASTER, house.middle(eaves / 2), {house.width(), eaves, house.depth()}, wall);

	kit.kind = KIND_WOOD;
	// Runs from the floor to 2.62: the middle is (2.62 + 0.3) / 2 = 1.46 and the height 2.32. The
	// green band below starts at 2.6 and so covers the tops of the posts.
	for (const float x: {-3.3f, -0.45f, 1.45f, 4.3f})
		kit.box({x, (2.62f + floor) / 2, front + 0.06f}, {0.22f, 2.62f - floor, 0.12f}, green);
	for (const float x: {-1.9f, 2.9f})
		kit.box({x, (0.92f + floor) / 2, front + 0.03f}, {2.5f, 0.92f - floor, 0.06f}, green.darkened(0.08f));
	kit.box({0.5f, 2.93f, front + 0.06f}, {7.9f, 0.66f, 0.1f}, green);
	kit.box({0, 3.36f, front + 0.04f}, {house.width() + 0.04f, 0.1f, 0.08f}, TRIM);
	kit.box({0, eaves - 0.1f, front + 0.04f}, {house.width() + 0.06f, 0.2f, 0.1f}, TRIM);
	for (const float x: {-4.53f, 4.53f})
		kit.box({x, (3.36f + eaves) / 2, front + 0.04f}, {0.14f, eaves - 3.36f, 0.08f}, TRIM);
	// The band's face is at front + 0.11, so the sign has to start beyond that.
	sign_board(kit, {0.5f, 2.93f, front + 0.12f}, 3, 0.48f, {"f4e6bf", "3d6547", INK_DARK});

	for (const float x: {-1.9f, 2.9f}) {
		window(
			kit, {x, 1.55f, front}, 2.3f, 1.15f, {.frame = green.darkened(0.15f), .cols = 3, .rows = 1, .light = true});
		awning(kit, {x, front + 0.1f, 2.6f, 2.58f, 0.55f, 0.32f, "5f9263", "f1e7cc"});
	}
	// The door goes without a step of its own, since steps() lays a wider one at the same x, as
	// high as the floor. The tavern does the same.
	door(kit, {0.5f, floor, front}, 1.1f, 2.05f, green.darkened(0.1f),
		{.frame = green.darkened(0.3f), .window = true, .step = false});
	steps(kit, {.x = 0.5f, .wall = front + 0.04f, .width = 1.5f, .height = floor, .count = 1});
	for (const float x: {-2.9f, 0.5f, 3.1f}) window(kit, {x, 4.05f, front}, 0.85f, 0.68f, {.box = true});

	// Walls and roof must get the same middle, width, depth and rise, or a gap opens between them.
	gable_walls_x(kit, house.middle(eaves), house.width(), house.depth(), house.rise, wall);
	// Starts 0.3 below the eaves, so that no gap shows where it comes through the slope, and ends
	// at 6.85, just above the ridge at 6.7.
	chimney(kit, {-3.4f, eaves - 0.3f, house.middle(0).z - 0.5f}, 0.66f, 0.62f, house.rise + 0.45f, "b98e72");
	roof_x(kit, house.middle(eaves), house.width(), house.depth(), house.rise, "a8553f");
	side_walls(kit, {.half = house.half,
						.back = house.back,
						.front = front,
						.eaves = eaves,
						.rise = house.rise,
						.beam = "8a6a4a",
						.seed = 82});
	goods(kit, front);
}

// ---- the tavern

static void tavern_yard(MeshKit& kit, float front) {
	barrel(kit, {-4.05f, 0, front + 0.5f}, 0.85f);
	barrel(kit, {-3.35f, 0, front + 0.62f}, 0.85f);
	// Rests on the two others: its x lies about midway between them, and 0.74 is where their tops
	// are taken to be. Resizing those means changing this height too.
	barrel(kit, {-3.72f, 0.74f, front + 0.54f}, 0.8f);
	bench(kit, {-1.3f, 0, front + 0.45f}, 1.4f);
	// The table top spans 0.39 to 0.45; its leg ends at 0.4, just inside it, and the cup below
	// starts at 0.44 for the same reason.
	box(kit, KIND_WOOD, {2.9f, 0.42f, front + 0.62f}, {0.7f, 0.06f, 0.6f}, PLANK);
	kit.cylinder({2.9f, 0, front + 0.62f}, 0.07f, 0.09f, 0.4f, TIMBER, 6);
	for (const float x: {2.28f, 3.52f})
		kit.cylinder({x, 0, front + 0.62f}, 0.16f, 0.16f, 0.36f, PLANK.darkened(0.1f), 8);
	box(kit, KIND_PLAIN, {2.8f, 0.52f, front + 0.6f}, {0.12f, 0.16f, 0.12f}, "e8c46a");
}

static void tavern(MeshKit& kit, const ModelParams&) {
	constexpr Body house{4.6f, -3.1f, 2.3f, 0.25f, 4.8f, 1.8f};
	constexpr float front = house.front, floor = house.floor, eaves = house.eaves;
	// What belongs to the ground floor is placed from front, what belongs to the storey above from
	// upper; mixing them would bury a piece in the wall or leave it hanging 0.22 before it.
	constexpr float jut = 0.22f, upper = front + jut;  // the upper storey stands out
	const Colour stone = "b3a893", plaster = "efe0bd", beam = "5a4030";
	box(kit, KIND_STONE, house.middle(1.35f), {house.width(), 2.7f, house.depth()}, stone.darkened(0.15f));
	stone_face(kit, {{-house.half, 0}, {house.half, 2.65f}, front}, stone, 90);

	// Half the jut moves the middle while the whole jut is added to the depth, so the back wall
	// stays where it is: -0.29 - 2.81 = -3.1, and the front comes to 2.52. The gables and the roof
	// use these measures too, not those of the house.
	const vec3 top = house.middle(eaves) + vec3(0, 0, jut / 2);
	const float wide = house.width() + 0.08f, deep = house.depth() + jut;
	box(kit, KIND_PLASTER, {0, (2.7f + eaves) / 2, top.z}, {wide, eaves - 2.7f, deep}, plaster);
	box(kit, KIND_WOOD, {0, 2.75f, upper + 0.03f}, {9.34f, 0.2f, 0.12f}, beam);
	// Beam ends that seem to carry the upper storey: 15 of them from -4.35 to 4.35, both ends
	// included, hence the 14. They reach from the lower wall to 0.06 beyond the upper one, with
	// their tops at 2.65, where the long beam begins.
	for (int i = 0; i < 15; ++i)
		kit.box({-4.35f + 8.7f * float(i) / 14, 2.6f, front + jut / 2 + 0.03f}, {0.1f, 0.1f, 0.28f}, beam);
	// Shared by the framing and the windows, which also get the same width of 0.78, so that the
	// timbers and the openings agree. The wide gap around x = 0.5 is kept for the sign and the
	// star.
	constexpr float windows[] = {-3.35f, -1.55f, 2.55f, 3.85f};
	half_timber(kit, {{-4.64f, 2.85f}, {4.64f, 4.7f}, upper}, windows, 0.78f, beam);
	for (const float x: windows)
		window(kit, {x, 3.9f, upper}, 0.78f, 0.66f,
			{.frame = beam, .cols = 2, .rows = 3, .box = true, .bars = beam.darkened(0.2f)});

	sign_board(kit, {0.5f, 3.3f, upper + 0.03f}, 2.4f, 0.52f, {"33304a", "251f33", "f3cf6b"});
	kit.kind = KIND_GLOW;
	star(kit, {0.5f, 4.05f, upper + 0.09f}, 0.26f, 0.11f, 0.06f, "f7d35e");
	light(kit, {0.5f, 4.05f, upper + 0.2f});

	gable_walls_x(kit, top, wide, deep, house.rise, plaster);
	const float middle = house.middle(0).z;
	chimney(kit, {3.75f, eaves - 0.3f, middle - 0.6f}, 0.8f, 0.72f, house.rise + 0.6f, stone);
	roof_x(kit, top, wide, deep, house.rise, "4f5b78");
	// top.z, not the middle of the house: the ridge moved forward with the upper storey. At 0.95
	// of the rise its foot is sunk a little into the roof.
	weathervane(kit, {-2.6f, eaves + 0.95f * house.rise, top.z});  // on the ridge

	for (const float x: {-2.65f, 3.1f}) {
		window(kit, {x, 1.4f, front}, 1.55f, 1.05f,
			{.frame = beam, .rows = 2, .light = true, .bars = beam.darkened(0.2f)});
		box(kit, KIND_STONE, {x, 0.76f, front + 0.1f}, {1.9f, 0.12f, 0.22f}, stone.lightened(0.08f));
	}
	door(kit, {0.5f, floor, front}, 1.4f, 2.25f, "6d4630",
		{.frame = beam, .planks = 6, .arch = true, .leaves = true, .step = false});
	steps(kit, {.x = 0.5f, .wall = front + 0.04f, .width = 1.8f, .height = floor, .count = 1});
	for (const float x: {-0.62f, 1.62f}) lantern(kit, {x, 1.95f, front + 0.26f}, 0.22f, "ffc766");
	// The half width is that of the upper storey, 4.64 instead of 4.6; otherwise whatever lies on
	// the sides would disappear inside its wall.
	side_walls(kit, {.half = wide / 2,
						.back = house.back,
						.front = front,
						.eaves = eaves,
						.rise = house.rise,
						.beam = beam,
						.stone = true,
						.seed = 92,
						.stones = stone});
	tavern_yard(kit, front);
}

// ---- the clinic

static void glass_doors(MeshKit& kit, float floor, float front, Colour frame) {
	for (const float side: {-1.f, 1.f}) {
		// Two leaves of 0.62 with their middles 0.66 apart leave a slit of 0.04 between them; the
		// handles stand on either side of it.
		const float x = 0.5f + 0.33f * side;
		box(kit, KIND_WOOD, {x, floor + 1.07f, front + 0.03f}, {0.62f, 2.14f, 0.05f}, frame);
		pane(kit, {x, floor + 1.2f, front + 0.06f}, {0.44f, 1.6f}, clear("cfe6dc"));
		box(kit, KIND_METAL, {0.5f + 0.08f * side, floor + 1.05f, front + 0.08f}, {0.04f, 0.3f, 0.08f}, "d9dcd8");
	}
	light(kit, {0.5f, floor + 1.2f, front + 0.2f});
}

// Its fascia carries the name, beside a cross.
static void canopy(MeshKit& kit, float front, Colour wall, Colour teal, Colour roof) {
	// The front edge of the canopy, from which fascia, sign and posts are placed. The roof slab is
	// deeper: it runs from 0.06 inside the wall to 0.08 beyond the edge, so that no gap shows at
	// the back.
	const float edge = front + 0.72f;
	kit.kind = KIND_WOOD;
	for (const float side: {-1.3f, 1.3f})
		kit.cylinder({0.5f + side, 0, edge - 0.08f}, 0.07f, 0.07f, 2.62f, wall.darkened(0.04f), 8);
	box(kit, KIND_SNOWCAP, {0.5f, 2.98f, front + 0.37f}, {3.1f, 0.12f, 0.86f}, roof);
	shelter(kit, {0.5f, 2.5f, front + 0.37f}, {3.1f, 0.86f});
	box(kit, KIND_WOOD, {0.5f, 2.74f, edge}, {3.1f, 0.44f, 0.08f}, teal);
	kit.box({0.5f, 2.74f, edge + 0.045f}, {2.95f, 0.34f, 0.02f}, wall);
	// Shifted right of the middle to make room for the cross: the name begins at x = -0.4 and the
	// cross ends at -0.55.
	sign(kit, {0.75f, 2.74f, edge + 0.07f}, {2.3f, 0.34f}, teal.darkened(0.25f));
	box(kit, KIND_PLAIN, {-0.68f, 2.74f, edge + 0.065f}, {0.26f, 0.08f, 0.02f}, teal);
	kit.box({-0.68f, 2.74f, edge + 0.065f}, {0.08f, 0.26f, 0.02f}, teal);
}

static void clinic(MeshKit& kit, const ModelParams&) {
	constexpr Body house{3.6f, -2.55f, 1.95f, 0.3f, 4.85f, 1.5f};
	constexpr float front = house.front, floor = house.floor, eaves = house.eaves;
	const Colour wall = "f3f0e6", teal = "3f8f8a", roof = "4f8487";
	footing(kit, -house.half, house.half, front + 0.04f, house.depth(), floor, "b9b6aa", 100);
	box(kit, KIND_PLASTER, house.middle(eaves / 2), {house.width(), eaves, house.depth()}, wall);
	box(kit, KIND_WOOD, {0, 2.72f, front + 0.04f}, {house.width() + 0.04f, 0.12f, 0.08f}, teal);
	kit.box({0, eaves - 0.19f, front + 0.04f}, {house.width() + 0.06f, 0.2f, 0.1f}, teal);
	for (const float x: {-3.53f, 3.53f})
		kit.box({x, eaves / 2, front + 0.04f}, {0.14f, 4.55f, 0.08f}, teal.lightened(0.1f));

	for (const float x: {-2.3f, 2.55f})
		window(kit, {x, 1.45f, front}, 1.2f, 1.1f,
			{.frame = teal, .cols = 2, .rows = 2, .box = true, .light = true, .bars = wall});
	for (const float x: {-2.7f, -0.95f, 0.95f, 2.7f})
		window(kit, {x, 3.85f, front}, 0.8f, 0.75f, {.frame = teal, .cols = 2, .rows = 2, .bars = wall});
	// Two bars cross in one plane; that shows no seam because they have the same colour. The cross
	// is 0.7 wide and fits between the two middle windows, which leave 1.1.
	box(kit, KIND_PLAIN, {0, 3.9f, front + 0.03f}, {0.7f, 0.22f, 0.06f}, teal);  // known from afar
	kit.box({0, 3.9f, front + 0.03f}, {0.22f, 0.7f, 0.06f}, teal);
	glass_doors(kit, floor, front, teal);
	canopy(kit, front, wall, teal, roof);
	steps(kit, {.x = 0.5f, .wall = front + 0.04f, .width = 1.6f, .height = floor, .count = 1, .colour = "c9c6bb"});

	roof_hip(kit, house.middle(eaves), house.width(), house.depth(), house.rise, roof);
	chimney(kit, {2.4f, eaves - 0.2f, house.middle(0).z - 0.7f}, 0.5f, 0.5f, house.rise + 0.3f, "c9c3b6");
	// No rise is given, unlike at the other shops: a hip roof slopes down on all four sides and
	// leaves no gables.
	side_walls(kit, {.half = house.half,
						.back = house.back,
						.front = front,
						.eaves = eaves,
						.timber = false,
						.seed = 103,
						.trim = {{teal, 2.72f}}});
	bench(kit, {-2.4f, 0, front + 0.55f}, 1.5f);
	pot_plant(kit, {-0.75f, 0, front + 0.4f}, 1, "e8e2d2", 101);
	pot_plant(kit, {3.3f, 0, front + 0.45f}, 1.1f, "e8e2d2", 102);
}

// ---- the smithy

static void forge(MeshKit& kit, float front) {
	box(kit, KIND_STONE, {3, 0.45f, front + 0.42f}, {1, 0.9f, 0.75f}, "9a5d48");
	// The embers begin just below the top of the masonry at 0.9 and rise above it. Their glow is a
	// matter of the kind, so the light over them is added separately.
	box(kit, KIND_GLOW, {3, 0.92f, front + 0.42f}, {0.7f, 0.05f, 0.5f}, "ff7a33");
	kit.blob({3, 0.95f, front + 0.42f}, {0.3f, 0.07f, 0.2f}, "ffb347", 0.2f, 6, 3);
	light(kit, {3, 1.1f, front + 0.42f});
	kit.kind = KIND_METAL;
	// Four sides make the cylinder a square hood, and the turn by PI / 4 sets its edges parallel
	// to the wall. The pipe starts where the hood ends, at 1.85, and stops at 2.75, just under the
	// shed's roof there.
	kit.cylinder({3, 1.35f, front + 0.3f}, 0.4f, 0.14f, 0.5f, IRON, 4, true, yawed(PI / 4));
	kit.cylinder({3, 1.85f, front + 0.2f}, 0.12f, 0.12f, 0.9f, IRON, 6);
}

static void anvil(MeshKit& kit, vec3 p) {
	kit.kind = KIND_WOOD;
	kit.cylinder(p, 0.26f, 0.24f, 0.5f, "7d5a3e", 8);
	box(kit, KIND_METAL, p + vec3(0, 0.58f, 0), {0.3f, 0.16f, 0.22f}, IRON);
	kit.box(p + vec3(0, 0.72f, 0), {0.6f, 0.14f, 0.24f}, IRON.lightened(0.05f));
	// The horn: a cone laid over towards +x, starting at the end of the anvil's face. Its radius
	// is half the thickness of the face, so the two meet flush.
	kit.cone(p + vec3(0.3f, 0.72f, 0), 0.07f, 0.3f, IRON, 5, rolled(-PI / 2));
	kit.kind = KIND_WOOD;  // a hammer lies on it
	kit.rod(p + vec3(-0.1f, 0.82f, 0.05f), p + vec3(-0.2f, 0.85f, 0.35f), 0.025f, 0.025f, TIMBER, 4);
	box(kit, KIND_METAL, p + vec3(-0.08f, 0.83f, 0.02f), {0.16f, 0.08f, 0.08f}, IRON);
}

static void forge_shed(MeshKit& kit, float front, Colour roof) {
	// z of the two posts; the beam, the barrel and the lower edge of the roof are placed from it,
	// the last 0.12 beyond.
	const float posts = front + 1.15f;
	roof_plane(kit, {{2.62f, 2.85f, front}, {2.62f, 2.35f, posts + 0.12f}, {1, 0, 0}, 2.15f, 2.15f, 3, 0.5f, 111},
		roof.lightened(0.05f));  // of metal, as the bars drawn before it
	for (const float x: {1.65f, 3.55f}) box(kit, KIND_WOOD, {x, 1.2f, posts}, {0.14f, 2.4f, 0.14f}, TIMBER_DARK);
	kit.box({2.6f, 2.38f, posts}, {2.05f, 0.14f, 0.16f}, TIMBER_DARK);
	forge(kit, front);
	anvil(kit, {2.1f, 0, front + 1.05f});
	barrel(kit, {3.3f, 0, posts + 0.1f}, 0.75f, "7d5a3e");
	// Water in the barrel. It is a square in a round vessel, its corners 0.25 from the middle, so
	// it has to shrink with the barrel or they would stick out.
	box(kit, KIND_GLASS, {3.3f, 0.645f, posts + 0.1f}, {0.36f, 0.02f, 0.36f}, "46677a");
	for (const float x: {1.85f, 2.13f, 2.41f}) {
		kit.kind = KIND_METAL;
		kit.rod({x, 2.2f, front + 0.06f}, {x, 1.45f, front + 0.06f}, 0.02f, 0.02f, IRON);
		kit.box({x, 1.4f, front + 0.07f}, {0.12f, 0.1f, 0.05f}, IRON);
	}
}

static void ore_and_bars(MeshKit& kit, float front) {
	crate(kit, {-2.45f, 0, front + 0.62f}, {0.7f, 0.45f, 0.55f}, "8a6a4a", -0.1f);
	kit.kind = KIND_STONE;
	for (int i = 0; i < 5; ++i)
		kit.blob({-2.65f + 0.1f * float(i), 0.5f, front + 0.55f + 0.1f * float(i % 2)}, {0.1f, 0.08f, 0.1f},
			i % 2 ? "b87a4a" : "3a3634", 0.2f, 5, 3);
	crate(kit, {-3.2f, 0, front + 0.5f}, {0.55f, 0.4f, 0.5f}, "8a6a4a", 0.25f);
	// A stack of bars: layers of 0.08 with their middles 0.08 apart lie directly on one another,
	// and each is 0.06 narrower than the one below.
	for (int i = 0; i < 3; ++i)
		box(kit, KIND_METAL, {-1.65f, 0.04f + 0.08f * float(i), front + 0.62f},
			{0.36f - 0.06f * float(i), 0.08f, 0.14f}, i == 1 ? "d9a45a" : "c9cdd2");
}

static void horseshoe(MeshKit& kit, vec3 at, float turn) {
	// The arc covers 1.6 PI around the lowest point, so with no turn the opening of 72 degrees is
	// at the top. Eight parts need nine points, which is why on() is also asked for PARTS itself.
	// The rods take the current kind.
	constexpr int PARTS = 8;
	const auto on = [&](int i) {
		const float angle = turn + 1.6f * PI * (float(i) / PARTS - 0.5f) - PI / 2;
		return at + 0.13f * vec3(0.85f * std::cos(angle), std::sin(angle), 0);
	};
	for (int i = 0; i < PARTS; ++i) kit.rod(on(i), on(i + 1), 0.03f, 0.03f, "8d9197", 4);
}

// Beside the forge: the ash door, in which it glows, a wheel that waits for its tyre, and tools on a board. x leads to the
// back, +z away from the wall.
static void smiths_wall(MeshKit& kit) {
	constexpr vec2 DOOR(0.42f, 0.3f);
	constexpr float HALF = 0.27f, WHEEL = 0.5f;
	box(kit, KIND_GLOW, {DOOR.x, DOOR.y + 0.22f, 0.01f}, {2 * HALF, 0.46f, 0.04f}, "ff8a3c");
	kit.kind = KIND_STONE;
	// Nine bricks from the right foot over the top to the left foot, 22.5 degrees apart, each
	// rolled by its own angle so that it points away from the middle. The upright jambs below end
	// at 0.51, about where the arch springs.
	for (int i = 0; i <= 8; ++i) {  // an arch of bricks
		const float angle = PI * float(i) / 8;
		kit.box({DOOR.x + (HALF + 0.07f) * std::cos(angle), DOOR.y + 0.22f + 0.33f * std::sin(angle), 0.05f},
			{0.17f, 0.13f, 0.14f}, vary("9a5d48", i, 5, 0.12), rolled(angle));
	}
	for (const float side: {-1.f, 1.f})
		kit.box({DOOR.x + side * (HALF + 0.07f), DOOR.y + 0.04f, 0.05f}, {0.16f, 0.34f, 0.14f}, "8f5644");
	kit.box({DOOR.x, DOOR.y - 0.1f, 0.08f}, {0.9f, 0.12f, 0.22f}, "8a8475");
	kit.kind = KIND_METAL;
	for (const float x: {-0.15f, 0.f, 0.15f}) kit.box({DOOR.x + x, DOOR.y + 0.2f, 0.05f}, {0.035f, 0.5f, 0.03f}, IRON);

	// A torus lies flat, so a quarter turn less 0.14 stands the wheel up, leaning slightly. Its
	// outer radius is WHEEL, and so is the height of its middle: it touches the ground.
	kit.push(placed({1.3f, WHEEL, 0.14f}) * mat4(pitched(PI / 2 - 0.14f)));
	kit.kind = KIND_WOOD;
	kit.torus({}, WHEEL - 0.05f, 0.05f, "8a6a4a", 18, 5);
	// Each bar crosses the whole wheel, so four of them make eight spokes. Their ends stop inside
	// the ring, between its inner edge at 0.4 and its outer one at 0.5.
	for (int i = 0; i < 4; ++i) kit.box({}, {2 * WHEEL - 0.12f, 0.045f, 0.06f}, "9a7a54", yawed(PI * float(i) / 4));
	kit.cylinder({0, -0.07f, 0}, 0.1f, 0.1f, 0.14f, TIMBER_DARK, 8);
	kit.pop();

	box(kit, KIND_WOOD, {0.72f, 2.32f, 0.05f}, {1.5f, 0.13f, 0.06f}, PLANK);
	kit.kind = KIND_METAL;
	horseshoe(kit, {0.14f, 2.16f, 0.08f}, 0);
	horseshoe(kit, {0.48f, 2.16f, 0.08f}, 0.1f);
	// The factors change sign, so the two arms cross: 0.1 apart at the top, 0.05 the other way
	// round at 1.8, and then opening to 0.12 at the tips.
	for (const float side: {-0.05f, 0.05f}) {  // tongs
		kit.rod({0.82f + side, 2.28f, 0.09f}, {0.82f - 0.5f * side, 1.8f, 0.09f}, 0.018f, 0.018f, IRON, 4);
		kit.rod({0.82f - 0.5f * side, 1.8f, 0.09f}, {0.82f - 1.2f * side, 1.64f, 0.09f}, 0.022f, 0.018f, IRON, 4);
	}
	kit.box({1.14f, 1.78f, 0.09f}, {0.28f, 0.12f, 0.1f}, IRON.lightened(0.1f));  // a sledgehammer
	kit.kind = KIND_WOOD;
	kit.rod({1.14f, 2.3f, 0.09f}, {1.14f, 1.76f, 0.09f}, 0.025f, 0.025f, PLANK_LIGHT, 5);
}

static void smithy(MeshKit& kit, const ModelParams&) {
	// With a floor of 0 the smithy needs neither a footing nor steps.
	constexpr Body house{3.6f, -2.55f, 1.5f, 0, 3.4f, 1.5f};
	constexpr float front = house.front, eaves = house.eaves;
	const Colour stone = "958d80", roof = "4d5566";
	const float middle = house.middle(0).z;
	box(kit, KIND_STONE, house.middle(eaves / 2), {house.width(), eaves, house.depth()}, stone.darkened(0.2f));
	stone_face(kit, {{-house.half, 0}, {house.half, 3.3f}, front}, stone, 110);
	box(kit, KIND_WOOD, {0, eaves - 0.1f, front + 0.08f}, {house.width() + 0.06f, 0.2f, 0.1f}, TIMBER_DARK);
	gable_walls_x(kit, house.middle(eaves), house.width(), house.depth(), house.rise, stone.darkened(0.1f), KIND_STONE);
	roof_x(kit, house.middle(eaves), house.width(), house.depth(), house.rise, roof);
	// Unlike the other chimneys it stands on the ground, so its height counts from there: it ends
	// 1.15 above the ridge at 4.9. The flue and its light are placed by numbers of their own and
	// must be moved along with it.
	chimney(kit, {-2.55f, 0, middle - 0.3f}, 1.1f, 1, 6.05f, stone);
	const vec3 flue(-2.55f, 6.18f, middle - 0.3f);  // sparks lie in its soot
	box(kit, KIND_STONE, flue, {0.8f, 0.06f, 0.7f}, "2b2522");
	// Offsets from the middle of the soot, within its 0.8 by 0.7. Raised by 0.03, the sparks sit
	// half sunk in its upper face.
	for (const vec2 spark:
		{vec2(-0.27f, 0.2f), vec2(-0.2f, -0.2f), vec2(0.05f, 0.25f), vec2(0.25f, 0.12f), vec2(0.2f, -0.22f)})
		box(kit, KIND_GLOW, flue + vec3(spark.x, 0.03f, spark.y), {0.09f, 0.04f, 0.07f}, "ff8a3c");
	light(kit, {-2.55f, 6.2f, middle - 0.3f});

	door(kit, {0.5f, 0.1f, front + 0.06f}, 1.25f, 2.1f, "6f4a32", {.frame = TIMBER_DARK, .planks = 5});
	kit.kind = KIND_METAL;
	for (const float y: {0.55f, 1.6f}) kit.box({0.5f, y, front + 0.15f}, {1.2f, 0.07f, 0.03f}, IRON);
	for (const float x: {0.05f, 0.5f, 0.95f}) kit.sphere({x, 1.1f, front + 0.135f}, 0.035f, IRON, 5, 3);
	// Beside the shed, whose roof would hide it from whoever comes over the bridge.
	const vec3 over_door(0.5f, 2.62f, front + 0.1f), over_window(-1, 2.68f, front + 0.1f);
	sign_board(kit, over_window, 2.2f, 0.46f, {"3a3634", "2a2624", "f2a24e", over_door, 2.3f});
	window(kit, {-1.05f, 1.5f, front + 0.06f}, 0.8f, 0.75f,
		{.frame = TIMBER_DARK, .cols = 1, .rows = 1, .light = true, .glass = "f0a45a"});
	kit.kind = KIND_METAL;
	// Centred on the window at x = -1.05 and 0.2 longer than it is high, so that the bars are
	// fixed in the wall above and below.
	for (const float x: {-1.35f, -1.15f, -0.95f, -0.75f})
		kit.box({x, 1.5f, front + 0.15f}, {0.035f, 0.95f, 0.035f}, IRON);
	side_walls(kit, {.half = house.half,
						.back = house.back,
						.front = front,
						.eaves = eaves,
						.rise = house.rise,
						.timber = false,
						.seed = 113,
						.stones = stone});
	// The quarter turn makes local x lead to the back and local z out of the right wall, as
	// smiths_wall() expects. Its x = 0 is the middle of the house, which leaves 2.025 to the back
	// corner; the wheel reaches 1.8.
	kit.push_at({house.half + 0.07f, 0, middle}, PI / 2);
	smiths_wall(kit);
	kit.pop();
	forge_shed(kit, front, roof);
	ore_and_bars(kit, front);
}

// Ties the names of the models to their builders, so a new shop needs a row here and the same
// parameters, even if it has no use for ModelParams. The array is static and constexpr because
// constinit below demands a value that is known at compile time.
static constexpr Recipe rows[] = {
	{"general_store", general_store}, {"tavern", tavern}, {"clinic", clinic}, {"smithy", smithy}};
constinit const Family BuildingModels::SHOPS = rows;
