// The smithy, the carpenter's shop, the tower's cauldron, and what coops and barns need.
#include "models/furniture/furniture.h"
#include "models/outdoors/yard_pieces.h"

using namespace PropModels;

// ---- fire and iron

static void anvil(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.cylinder({}, 0.28f, 0.25f, 0.42f, "7a5a3e", 10);
	// Lies 0.002 above the block's upper face, since at the same height the two would flicker.
	kit.disc({0, 0.422f, 0}, 0.18f, "b89060", 10);
	// The handle comes early because it needs the wood kind; its head follows under metal. It
	// rests on the anvil's face at 0.645 + 0.055 = 0.7.
	kit.rod({-0.1f, 0.715f, 0.04f}, {0.16f, 0.715f, -0.04f}, 0.018f, 0.016f, "b98553", 5);  // a hammer, just put down
	kit.kind = KIND_METAL;
	kit.box({-0.1f, 0.72f, 0.04f}, {0.06f, 0.06f, 0.13f}, IRON.darkened(0.15f), yawed(0.3f));
	// Foot, waist and body overlap a little in height, from 0.42 up to 0.7, so no gap opens
	// between them.
	kit.box({0, 0.46f, 0}, {0.36f, 0.08f, 0.26f}, IRON);
	kit.box({0, 0.54f, 0}, {0.2f, 0.12f, 0.16f}, IRON.darkened(0.1f));
	kit.box({-0.04f, 0.645f, 0}, {0.44f, 0.11f, 0.2f}, IRON);
	// The horn is a cone along x that starts at 0.17, inside the body's end at 0.18.
	kit.cylinder({0.17f, 0.66f, 0}, 0.075f, 0, 0.27f, IRON, 8, true, ALONG_X);
	kit.box({-0.3f, 0.665f, 0}, {0.12f, 0.07f, 0.14f}, IRON.darkened(0.05f));
}

// Four walls that lean together over a skirt; open below.
static void hood(MeshKit& kit, vec3 foot, vec2 half, vec2 top, Colour colour) {
	// Corners go round from front left to front right, back right and back left, so that i and the
	// next one always bound one wall.
	const auto corner = [&](vec2 reach, float y, int i) {
		return foot + vec3(i == 0 || i == 3 ? -reach.x : reach.x, y, i < 2 ? reach.y : -reach.y);
	};
	// A point within the hood, given to `poly` so that the walls face outward.
	const vec3 inside = foot + vec3(0, 0.2f, 0);
	for (int i = 0; i < 4; ++i) {
		// Wraps from the last corner to the first and closes the ring.
		const int j = (i + 1) % 4;
		const vec3 skirt[] = {corner(half, 0, i), corner(half, 0, j), corner(half, 0.06f, j), corner(half, 0.06f, i)};
		// Starts from the skirt's own upper corners, so the two faces share an edge even if the
		// skirt's height changes.
		const vec3 slope[] = {skirt[3], skirt[2], corner(top, 0.45f, j), corner(top, 0.45f, i)};
		poly(kit, skirt, colour, inside);
		poly(kit, slope, colour.lightened(0.05f), inside);
	}
	kit.box(foot + vec3(0, 0.45f, 0), {2 * top.x, 0.01f, 2 * top.y}, colour);
}

static void forge(MeshKit& kit, Rng& rng) {
	const Colour brick = "8a4a38", mortar = "c9a88e";
	mat(kit, KIND_PLAIN);
	kit.box({0, 0.4f, -0.08f}, {1.5f, 0.8f, 0.78f}, brick);
	for (int k = 0; k < 3; ++k) kit.box({0, 0.2f + 0.2f * float(k), 0.313f}, {1.5f, 0.018f, 0.012f}, mortar);
	for (int k = 0; k < 4; ++k)
		kit.box({-0.5f + 0.33f * float(k) + 0.1f * float(k % 2), 0.3f + 0.2f * float(k % 2), 0.313f},
			{0.018f, 0.18f, 0.012f}, mortar);
	kit.box({0, 0.82f, -0.08f}, {1.56f, 0.06f, 0.84f}, brick.darkened(0.15f));
	kit.box({0, 0.855f, -0.08f}, {1.2f, 0.02f, 0.56f}, "2a2220");
	kit.kind = KIND_GLOW;
	for (int i = 0; i < 12; ++i) {
		// Separate initialisers run in written order, x before z. As arguments of one call their
		// order would be open, and the same random stream could lay the coals differently. The
		// ranges keep a coal on the bed: -0.3 - 0.06 and 0.14 + 0.06 are its back and front edges.
		const float x = draw(rng, -0.5, 0.5), z = draw(rng, -0.3, 0.14);
		kit.sphere({x, 0.87f, z}, {0.07f, 0.04f, 0.06f}, i % 3 ? "ff7a2e" : "ffc04a", 5, 3);
	}
	kit.kind = KIND_METAL;
	for (const float side: SIDES)
		kit.rod({0.66f * side, 0.85f, -0.4f}, {0.54f * side, 1.53f, -0.3f}, 0.03f, 0.03f, "4a4540", 6);
	hood(kit, {0, 1.4f, -0.09f}, {0.672f, 0.39f}, {0.226f, 0.18f}, "5a5550");
	// Begins at 1.83, a little below the hood's lid at 1.85, and ends at 2.33, the recipe's
	// height.
	kit.box({0, 2.08f, -0.09f}, {0.34f, 0.5f, 0.3f}, "4a4540");
	// The nozzle ends at x 0.74, just within the bricks, whose side is at 0.75.
	kit.rod({0.82f, 0.5f, 0.1f}, {0.74f, 0.64f, 0.1f}, 0.02f, 0.015f, IRON, 6);
	kit.kind = KIND_CLOTH;
	kit.wedge({0.89f, 0.45f, 0.1f}, {0.22f, 0.14f, 0.28f}, 0.1f, "7a4a30", yawed(PI / 2));
	kit.kind = KIND_WOOD;
	kit.box({0.89f, 0.19f, 0.1f}, {0.2f, 0.38f, 0.16f}, DARK_WOOD);  // carries the bellows
}

static void cauldron(MeshKit& kit) {
	mat(kit, KIND_METAL);
	for (int i = 0; i < 3; ++i) {
		const vec3 out = around(i, 3, 0.3f);
		kit.rod(out * 0.22f + vec3(0, 0.14f, 0), out * 0.3f, 0.035f, 0.03f, "2e2c30", 6);
	}
	// The profile climbs the outside, turns over the rim and comes back down inside to 0.5. That
	// gives the wall a visible thickness above the brew.
	turn(kit, {0, 0.08f, 0},
		{{0, 0}, {0.2f, 0.02f}, {0.38f, 0.14f}, {0.44f, 0.32f}, {0.41f, 0.52f}, {0.45f, 0.56f}, {0.45f, 0.6f},
			{0.39f, 0.59f}, {0.37f, 0.5f}},
		"3c3a3f", 14);
	kit.kind = KIND_GLOW;
	// The inner wall measures about 0.374 at this height, so the slightly larger disc runs into it
	// and leaves no slit. Both have 14 sides.
	kit.disc({0, 0.6f, 0}, 0.376f, "8ee06a", 14);
	kit.sphere({0.1f, 0.62f, 0.05f}, 0.05f, "b8f58a", 8, 5);
	kit.sphere({-0.12f, 0.615f, -0.04f}, 0.035f, "b8f58a", 8, 5);
	kit.sphere({0.02f, 0.61f, -0.1f}, 0.028f, "b8f58a", 8, 5);
	kit.sphere({0, 0.03f, 0}, {0.14f, 0.03f, 0.12f}, "ff7a2e", 9, 4);
	kit.kind = KIND_WOOD;
	kit.rod({-0.2f, 0.04f, 0.12f}, {0.2f, 0.04f, -0.1f}, 0.04f, 0.04f, "6e5039", 6);
}

// ---- for animals

static constexpr Colour PLANK = "a0763f", HAY = Colour("d9bf62").faded(BuildingModels::STRAW);

static void hay_trough(MeshKit& kit, const ModelParams& params, Rng& rng) {
	mat(kit, KIND_WOOD);
	four(kit, {0, 0.1f, 0}, {0.4f, 0.18f}, {0.07f, 0.2f, 0.07f}, PLANK.darkened(0.15f));
	kit.box({0, 0.2f, 0}, {0.86f, 0.05f, 0.4f}, PLANK.darkened(0.1f));
	for (const float side: SIDES) {
		// The tilt changes sign with the side, so both boards lean outward at the top.
		kit.box({0, 0.33f, 0.2f * side}, {0.9f, 0.26f, 0.05f}, PLANK, pitched(0.18f * side));
		kit.box({0.43f * side, 0.33f, 0}, {0.05f, 0.28f, 0.46f}, PLANK.lightened(0.05f));
	}
	// Without hay the function ends here and takes nothing from the random stream.
	if (!params.full) return;
	kit.kind = KIND_CLOTH;
	kit.sphere({0, 0.4f, 0}, {0.4f, 0.13f, 0.2f}, HAY, 10, 4, mat3(1), 0.18f);
	for (int i = 0; i < 10; ++i) {
		// Drawn one after the other as x, z, yaw; changing their order would change the straws
		// that a seed gives.
		const float x = draw(rng, -0.35, 0.35), z = draw(rng, -0.12, 0.12), yaw = any_angle(rng);
		const vec3 from(x, 0.45f, z);
		// The reach is shorter across, 0.1 against 0.14 along, because the trough is narrow.
		kit.rod(from, from + vec3(0.14f * std::cos(yaw), 0.05f, 0.1f * std::sin(yaw)), 0.008f, 0.006f, "e6cf7a", 3);
	}
}

static void feed_hopper(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.box({0, 0.55f, -0.12f}, {0.8f, 1.1f, 0.6f}, PLANK);
	// The seams stand at z 0.182, just before the front at 0.18, from y 0.12 to 1.
	for (int k = 0; k < 5; ++k)
		kit.box({0, 0.12f + 0.22f * float(k), 0.182f}, {0.8f, 0.012f, 0.006f}, PLANK.darkened(0.25f));
	kit.wedge({0, 1.2f, -0.12f}, {0.88f, 0.2f, 0.68f}, 0.14f, PLANK.darkened(0.15f));
	kit.box({0, 0.2f, 0.2f}, {0.5f, 0.24f, 0.06f}, "3a2e28");
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.05f, 0.26f}, {0.24f, 0.1f, 0.1f}, HAY.faded(1), 8, 3, mat3(1), 0.15f);
	kit.kind = KIND_METAL;
	for (const float side: SIDES) kit.box({0.3f * side, 0.62f, 0.186f}, {0.05f, 1, 0.01f}, IRON);
}

static void heater(MeshKit& kit) {
	const Colour steel = "d9d9d2";
	mat(kit, KIND_PLAIN);
	bevel_box(kit, {0, 0.36f, -0.05f}, {0.62f, 0.56f, 0.34f}, 0.06f, "c0584a");
	kit.kind = KIND_GLOW;
	kit.box({0, 0.34f, 0.12f}, {0.44f, 0.32f, 0.01f}, "ff9a4a");
	kit.kind = KIND_METAL;
	// The bars lie before the glow, whose face is at 0.125, and rise from 0.2 to 0.48, within its
	// opening of 0.18 to 0.5.
	for (int k = 0; k < 5; ++k) kit.box({0, 0.2f + 0.07f * float(k), 0.13f}, {0.46f, 0.012f, 0.012f}, steel);
	for (const float side: SIDES) {
		kit.box({0.22f * side, 0.04f, -0.05f}, {0.08f, 0.08f, 0.3f}, steel);
		// Begins at 0.62, inside the body that ends at 0.64, and carries the handle at 0.66.
		kit.rod({0.14f * side, 0.62f, -0.05f}, {0.14f * side, 0.66f, -0.05f}, 0.016f, 0.016f, steel, 5);
	}
	kit.rod({-0.15f, 0.66f, -0.05f}, {0.15f, 0.66f, -0.05f}, 0.02f, 0.02f, steel, 6);
	knob(kit, {0.24f, 0.55f, 0.11f}, 0.035f, 0.03f, "3f3d3b");
}

static void incubator(MeshKit& kit) {
	const Colour wood = "b98553";
	// Two joints that the lamp is built on: the post ends at `arm`, the rod links them, and shade
	// and bulb hang from `lamp`. Moving `lamp` takes its parts along, but the egg stays.
	const vec3 arm(-0.28f, 0.86f, -0.2f), lamp(-0.06f, 0.78f, -0.02f);
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.22f, 0}, {0.72f, 0.44f, 0.56f}, 0.03f, wood);
	kit.box({0, 0.2f, 0.285f}, {0.56f, 0.26f, 0.012f}, wood.lightened(0.08f));
	kit.kind = KIND_CLOTH;
	kit.torus({0, 0.47f, 0.02f}, 0.13f, 0.05f, HAY, 14, 6);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.52f, 0.02f}, {0.085f, 0.11f, 0.085f}, "f4eee0", 10, 7);
	knob(kit, {0.2f, 0.22f, 0.29f}, 0.05f, 0.02f, "f6efdd", 12);
	kit.kind = KIND_METAL;
	kit.rod({-0.28f, 0.44f, -0.2f}, arm, 0.018f, 0.018f, IRON, 6);
	kit.rod(arm, lamp, 0.016f, 0.016f, IRON, 6);
	kit.cylinder(lamp - vec3(0, 0.06f, 0), 0.08f, 0.04f, 0.08f, "c0584a", 10);
	kit.kind = KIND_GLOW;
	// Ends at 0.675, which leaves 0.045 above the egg's top at 0.63. Its lower half peeps out of
	// the shade, whose edge is at 0.72.
	kit.sphere(lamp - vec3(0, 0.07f, 0), {0.045f, 0.035f, 0.045f}, "ffb04a", 8, 5);
}

// ---- the carpenter

static void workbench(MeshKit& kit) {
	const Colour board = "d2a86e", steel = "c9c9c4";
	mat(kit, KIND_WOOD);
	kit.box({0, 0.84f, -0.05f}, {1.8f, 0.1f, 0.72f}, OAK_WOOD);
	four(kit, {0, 0.4f, -0.05f}, {0.8f, 0.28f}, {0.1f, 0.8f, 0.1f}, OAK_WOOD.darkened(0.15f));
	kit.box({0, 0.2f, -0.05f}, {1.66f, 0.05f, 0.6f}, OAK_WOOD.darkened(0.1f));
	// Stacked by hand: this board rests on the shelf at 0.225 and ends at 0.275, where the next
	// begins.
	kit.box({-0.2f, 0.25f, -0.05f}, {1, 0.05f, 0.16f}, board);
	kit.box({-0.15f, 0.3f, -0.1f}, {0.9f, 0.05f, 0.16f}, "c99a62");
	kit.box({-0.3f, 0.915f, -0.12f}, {0.7f, 0.05f, 0.16f}, board, yawed(0.1f));
	// The wooden parts of both tools come before the switch to metal, their heads and blade after
	// it.
	kit.rod({0.36f, 0.905f, -0.12f}, {0.38f, 0.905f, 0.1f}, 0.014f, 0.014f, "8a5a36", 5);  // hammer
	kit.box({-0.08f, 0.905f, 0.045f}, {0.1f, 0.03f, 0.06f}, DARK_WOOD, yawed(-0.3f));      // saw
	kit.kind = KIND_METAL;
	kit.box({0.36f, 0.915f, -0.15f}, {0.1f, 0.05f, 0.05f}, IRON);
	// Turned like its grip. Their middles are (0.18, 0.055) apart, which is the direction of that
	// -0.3 turn, so moving or turning one means doing the same to the other.
	kit.box({0.1f, 0.895f, 0.1f}, {0.34f, 0.01f, 0.12f}, "c9ccc8", yawed(-0.3f));
	kit.box({0.7f, 0.92f, 0.26f}, {0.22f, 0.1f, 0.12f}, IRON);  // vice
	// The jaws meet at z 0.32, and the screw starts from the front face of this one at 0.36.
	kit.box({0.7f, 0.92f, 0.34f}, {0.22f, 0.1f, 0.04f}, IRON.lightened(0.1f));
	kit.rod({0.7f, 0.9f, 0.36f}, {0.7f, 0.9f, 0.46f}, 0.012f, 0.012f, steel, 5);
	kit.rod({0.62f, 0.9f, 0.46f}, {0.78f, 0.9f, 0.46f}, 0.012f, 0.012f, steel, 5);
}

static void sawhorse(MeshKit& kit) {
	const Colour wood = "c99a62";
	mat(kit, KIND_WOOD);
	kit.box({0, 0.6f, 0}, {0.95f, 0.1f, 0.12f}, wood);
	for (const float x: SIDES)
		for (const float z: SIDES)
			kit.rod({0.36f * x, 0.58f, 0.04f * z}, {0.44f * x, 0, 0.26f * z}, 0.03f, 0.028f, wood.darkened(0.1f), 5);
	// Lies on the beam's upper face at 0.65 and gives the recipe its height of 0.69.
	kit.box({0.1f, 0.67f, 0.02f}, {0.22f, 0.04f, 0.9f}, "d8b27e", yawed(0.2f));
	kit.kind = KIND_METAL;
	kit.box({-0.22f, 0.654f, 0.02f}, {0.36f, 0.008f, 0.1f}, "c9ccc8", yawed(-0.4f));
}

static void lumber_pile(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_WOOD);
	for (int layer = 0; layer < 3; ++layer) {
		// `low` is the underside of a layer: 0.04, 0.18 and 0.32. Boards are 0.08 thick, so a
		// stick of 0.06 fills the space between layers, and one of 0.04 lifts the first off the
		// floor.
		const float low = 0.04f + 0.14f * float(layer), stick = layer ? 0.06f : 0.04f;
		for (int i = 0; i < (layer == 2 ? 3 : 4); ++i) {
			const Colour colour = vary("d2a86e", rng, 0.08f);
			// The upper layer has three boards moved by half a pitch, so they lie over the gaps
			// below and keep the same middle, -0.105.
			const float x = draw(rng, -0.05, 0.05), z = -0.36f + 0.17f * float(i) + (layer == 2 ? 0.085f : 0);
			kit.box({x, low + 0.04f, z}, {1.8f - 0.1f * float(layer), 0.08f, 0.16f}, colour);
		}
		for (const float x: {-0.7f, 0.f, 0.7f}) kit.box({x, low - stick / 2, -0.1f}, {0.06f, stick, 0.7f}, "8a6a48");
	}
	kit.rod({-0.8f, 0.1f, 0.36f}, {0.2f, 0.1f, 0.38f}, 0.1f, 0.1f, "7a624a", 7);
	// A cut end set 0.002 beyond the log and 0.01 smaller, so a rim of bark is left around it.
	kit.disc({0.202f, 0.1f, 0.38f}, 0.09f, "d9b27a", 7, ALONG_X);
}

static void tool_rack(MeshKit& kit) {
	const Colour board = "c9a06a", handle = "b98553";
	mat(kit, KIND_WOOD);
	for (const float side: SIDES) kit.box({0.44f * side, 0.78f, -0.4f}, {0.07f, 1.56f, 0.07f}, DARK_WOOD);
	kit.box({0, 1, -0.42f}, {0.84f, 1.1f, 0.03f}, board);
	kit.box({0, 0.42f, -0.34f}, {0.86f, 0.04f, 0.2f}, DARK_WOOD);
	kit.box({-0.38f, 1.28f, -0.39f}, {0.1f, 0.12f, 0.03f}, "8a5a36");
	// The handles of hammer and mallet go here, as they are wood; the heads that belong to them
	// are the last two boxes, under metal.
	kit.rod({0.2f, 0.9f, -0.39f}, {0.2f, 1.4f, -0.39f}, 0.02f, 0.02f, handle, 5);
	kit.rod({-0.1f, 0.78f, -0.385f}, {-0.1f, 0.58f, -0.385f}, 0.018f, 0.018f, handle, 5);
	kit.kind = KIND_PLAIN;
	// Shallow dark squares stand for peg holes. Their backs are at -0.405, the face of the board,
	// so they rise only 0.004 from it.
	for (int row = 0; row < 5; ++row)
		for (int col = 0; col < 7; ++col)
			kit.box({-0.36f + 0.12f * float(col), 0.55f + 0.22f * float(row), -0.403f}, {0.012f, 0.012f, 0.004f},
				board.darkened(0.35f));
	kit.torus({0.3f, 0.72f, -0.38f}, 0.1f, 0.025f, "c9a86e", 14, 6, FACE_Z);  // rope
	kit.kind = KIND_METAL;
	const Outline blade = {{-0.12f, 0.1f}, {0.12f, 0.08f}, {0.12f, -0.02f}, {-0.12f, -0.12f}};
	// The blade's left edge is at -0.22 - 0.12 = -0.34 and the grip ends at -0.33, so they overlap
	// and look joined.
	slab(kit, blade, -0.004f, 0.004f, "c9ccc8", {-0.22f, 1.25f, -0.395f});
	kit.box({0.26f, 1.35f, -0.385f}, {0.14f, 0.12f, 0.03f}, IRON);
	kit.box({-0.1f, 0.78f, -0.385f}, {0.16f, 0.05f, 0.03f}, IRON);
}

// The wrapper must suit the builder's parameters: the forge and the lumber pile take the random
// source, most others the kit alone, and the hay trough has the full signature and needs no
// wrapper. Heights are typed in here and have to follow the shapes above.
static constexpr Recipe rows[] = {
	{"anvil", always_same<anvil>, {.height = 0.75f}},
	{"forge", by_chance<forge>, {.w = 2, .height = 2.33f, .light = {2.4f, 0.9f, 1, {0, 1, 0.35f}, 1}}},
	{"cauldron", always_same<cauldron>, {.height = 0.75f}},
	{"hay_trough", hay_trough, {.height = 0.51f}},
	{"feed_hopper", always_same<feed_hopper>, {.height = 1.3f}},
	{"heater", always_same<heater>, {.height = 0.68f}},
	{"incubator", always_same<incubator>, {.height = 0.87f}},
	{"workbench", always_same<workbench>, {.w = 2, .height = 0.97f}},
	{"sawhorse", always_same<sawhorse>, {.height = 0.69f}},
	{"lumber_pile", by_chance<lumber_pile>, {.w = 2, .height = 0.4f}},
	{"tool_rack", always_same<tool_rack>, {.height = 1.56f}},
};
constinit const Family PropModels::WORKSHOP = rows;
