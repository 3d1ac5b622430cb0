// Weights, machines to play with, and fish to look at.
#include "models/furniture/furniture.h"

using namespace PropModels;

// A cylinder lying along x. from is its left end, not its middle, so callers take off half the
// length to centre it.
static void across(MeshKit& kit, vec3 from, float radius, float length, Colour colour, int sides) {
	kit.cylinder(from, radius, radius, length, colour, sides, true, ALONG_X);
}

static void weights_rack(MeshKit& kit) {
	const Colour frame = "3e3a36", weights[] = {"c0584a", "5b8ac2", "f2c14e"};
	mat(kit, KIND_METAL);
	// Each side is an A-frame: two legs start 0.3 before and behind z = -0.05 and meet there at
	// 1.05, under a block that ends at 1.08.
	for (const float x: {-0.8f, 0.8f}) {
		for (const float z: {0.25f, -0.35f}) kit.rod({x, 0, z}, {x, 1.05f, -0.05f}, 0.03f, 0.03f, frame, 6);
		kit.box({x, 1.05f, -0.05f}, {0.08f, 0.06f, 0.12f}, frame);
	}
	// The rails sit where the legs pass at this height; for the front one 0.25 - 0.3 * 0.38 / 1.05
	// is about 0.14.
	for (const float z: {0.14f, -0.25f}) kit.rod({-0.8f, 0.38f, z}, {0.8f, 0.38f, z}, 0.025f, 0.025f, frame, 6);
	kit.box({0, 0.411f, -0.055f}, {1.56f, 0.014f, 0.4f}, frame.lightened(0.1f));
	for (int i = 0; i < 3; ++i) {
		// The radii shrink 0.08, 0.068, 0.056. Adding r to the shelf's top at 0.418 rests each
		// dumbbell on it, whatever its size.
		const float x = -0.5f + 0.5f * float(i), r = 0.08f - 0.012f * float(i);
		kit.rod({x - 0.14f, 0.418f + r, -0.05f}, {x + 0.14f, 0.418f + r, -0.05f}, 0.02f, 0.02f, "b8b8b0", 6);
		for (const float side: SIDES)
			across(kit, {x + 0.12f * side - 0.03f, 0.418f + r, -0.05f}, r, 0.06f, weights[i], 10);
	}
	// Axis at 1.1 less the radius 0.02 gives 1.08, so the bar lies on the blocks of the frame.
	kit.rod({-0.95f, 1.1f, -0.05f}, {0.95f, 1.1f, -0.05f}, 0.02f, 0.02f, "c9c9c4", 6);
	// Two plates a side, the larger one inside. The half thickness 0.025 is taken off outside the
	// product with side, because the cylinder runs towards +x on both ends. The large plate
	// reaches 1.1 + 0.2 = 1.3, the row's height.
	for (const float side: SIDES)
		for (int k = 0; k < 2; ++k)
			across(kit, {side * (0.6f + 0.07f * float(k)) - 0.025f, 1.1f, -0.05f}, 0.2f - 0.05f * float(k), 0.05f,
				"2e2c30", 14);
}

// ---- machines

static void arcade_machine(MeshKit& kit) {
	const Colour body = "4a5fb0", black = "2e3238";
	mat(kit, KIND_PLAIN);
	kit.box({0, 0.5f, -0.1f}, {0.72f, 1, 0.6f}, body);
	kit.box({0, 1.38f, -0.2f}, {0.72f, 0.8f, 0.42f}, body);
	kit.wedge({0, 1.02f, 0.12f}, {0.72f, 0.1f, 0.3f}, 0.05f, black);
	for (const float side: SIDES) kit.box({0.365f * side, 0.9f, -0.1f}, {0.012f, 1.4f, 0.3f}, "f2c14e");
	kit.box({0, 1.8f, -0.18f}, {0.76f, 0.05f, 0.48f}, body.darkened(0.2f));
	kit.box({0, 0.35f, 0.205f}, {0.26f, 0.3f, 0.012f}, black);
	kit.rod({-0.16f, 1.04f, 0.14f}, {-0.16f, 1.15f, 0.14f}, 0.012f, 0.012f, "2e2c30", 5);
	kit.sphere({-0.16f, 1.16f, 0.14f}, 0.035f, "e0404a", 8, 5);
	constexpr Colour buttons[] = {"e0404a", "f2c14e", "5fbf6a"}, sprites[] = {"ff7ab8", "b8ff7a", "fff27a"};
	for (int k = 0; k < 3; ++k)
		kit.cylinder({0.04f + 0.08f * float(k), 1.035f, 0.14f - 0.01f * float(k)}, 0.025f, 0.025f, 0.025f, buttons[k]);
	// Screen, picture and sprites are built around the origin of one tilted frame, so they lean as
	// a single piece. In it z grows out of the screen.
	kit.push(placed({0, 1.36f, 0.01f}, pitched(-0.18f)));
	kit.box({}, {0.62f, 0.5f, 0.1f}, black);
	kit.kind = KIND_GLOW;
	// Half sunk into the black box, whose front is at 0.05; the sprites then start at 0.054 and
	// end beyond this one's front at 0.056.
	kit.box({0, 0, 0.05f}, {0.54f, 0.42f, 0.012f}, "6fb8f0");
	for (int k = 0; k < 3; ++k)
		kit.box({-0.14f + 0.14f * float(k), 0.02f + 0.08f * float(k % 2), 0.06f}, {0.06f, 0.06f, 0.012f}, sprites[k]);
	// Back to upright coordinates: the lit sign and the coin slots are placed on the cabinet, not
	// on the screen.
	kit.pop();
	kit.box({0, 1.7f, 0.03f}, {0.68f, 0.14f, 0.04f}, "ffd06a");
	for (const float x: {-0.05f, 0.05f}) kit.box({x, 0.42f, 0.214f}, {0.03f, 0.06f, 0.006f}, "ff9a4a");
}

static void jukebox(MeshKit& kit) {
	const Colour wood = "8e4f35";
	mat(kit, KIND_WOOD);
	kit.box({0, 0.47f, -0.14f}, {0.8f, 0.94f, 0.5f}, wood);
	// The glowing arch further down is 0.04 wider on each side but stops 0.03 short of this one's
	// front and 0.02 short of its back, so it shows as a rim around the wood.
	arch(kit, arch_outline(0.4f, 0.9f, 0.95f, 0.44f, 10), -0.39f, 0.1f, wood.lightened(0.05f));
	// These bars end at 0.13 and the cloth at 0.121, so the bars stay in front though they are
	// made first.
	for (int k = 0; k < 5; ++k)
		kit.box({-0.24f + 0.12f * float(k), 0.42f, 0.124f}, {0.025f, 0.5f, 0.012f}, wood.darkened(0.1f));
	kit.kind = KIND_CLOTH;
	kit.box({0, 0.42f, 0.115f}, {0.6f, 0.5f, 0.012f}, "d8c49a");
	kit.kind = KIND_GLOW;
	arch(kit, arch_outline(0.44f, 0.86f, 0.95f, 0.49f, 10), -0.37f, 0.07f, "ffb54a");  // a rim of light
	arch(kit, arch_outline(0.26f, 0.98f, 1.02f, 0.26f), 0.1f, 0.108f, "ffe0a0");
	for (const float side: SIDES)
		kit.rod({0.36f * side, 0.1f, 0.12f}, {0.36f * side, 0.9f, 0.12f}, 0.025f, 0.025f,
			side < 0 ? "ff7ab8" : "7ad8ff", 6);
	kit.kind = KIND_PLAIN;
	// The record lies 0.004 before the lit panel, which ends at 0.108, and its label another 0.004
	// before that.
	kit.disc({0, 1.08f, 0.112f}, 0.14f, "2e2a2a", 12, FACE_Z);
	kit.disc({0, 1.08f, 0.116f}, 0.05f, "e0584a", 8, FACE_Z);
}

// ---- fish: painted on the front of the glass, and all swim to the left

static void fish(MeshKit& kit, vec3 at, float size, Colour body, Colour fin) {
	// Width and height follow size but the thickness does not, so any fish stays a thin picture,
	// up to 0.012 deep on either side of at.
	kit.sphere(at, {size, 0.56f * size, 0.012f}, body, 10, 5);
	// The tail starts at 0.8 of the body's half length, so its tip is buried in the body, and
	// spreads to the right; with the eye on the left this sets the way it swims.
	flat(kit, {{0, 0}, {0.8f * size, 0.55f * size}, {0.8f * size, -0.55f * size}}, at + vec3(0.8f * size, 0, 0.002f),
		fin);
	kit.sphere(at + vec3(-0.6f * size, 0.13f * size, 0.011f), {0.13f * size, 0.13f * size, 0.004f}, "262322", 5, 3);
}

static void fish_tank(MeshKit& kit) {
	const vec3 bowl(0, 0.84f, 0);
	constexpr Colour pebbles[] = {"e0584a", "f2c14e", "f6efdd", "5b8ac2", "7fb069"};
	mat(kit, KIND_WOOD);
	kit.cylinder({0, 0.56f, 0}, 0.3f, 0.3f, 0.05f, OAK_WOOD, 12);
	// The legs splay from 0.22 under the top to 0.28 at the floor.
	for (int i = 0; i < 3; ++i) {
		const vec3 out = around(i, 3, PI / 2);
		kit.rod(out * 0.22f + vec3(0, 0.58f, 0), out * 0.28f, 0.03f, 0.025f, OAK_WOOD.darkened(0.1f), 6);
	}
	kit.kind = KIND_GLASS;
	kit.sphere(bowl, {0.29f, 0.25f, 0.29f}, "a8e0ee", 14, 8);
	kit.torus({0, 1.05f, 0}, 0.2f, 0.024f, "f4fcff", 16, 6);
	kit.kind = KIND_PLAIN;
	// One looks down into it: there they swim.
	kit.disc({0, 1.052f, 0}, 0.19f, "4fa6c8", 16);
	// A quarter turn lays the drawing on its back: its z becomes height and its y points away from
	// the viewer. The origin is 0.004 above the water disc, so the fish show on it.
	kit.push(placed({0, 1.056f, 0}, pitched(-PI / 2)));
	fish(kit, {-0.03f, 0.05f, 0}, 0.085f, "f4781c", "ffa63c");
	fish(kit, {0.03f, -0.08f, 0}, 0.065f, "f2c14e", "f8dc8a");
	kit.pop();
	// Turning about the bowl's centre swings the fish up along the front; at 0.285 from the centre
	// it lands about on the glass.
	kit.push(placed(bowl, pitched(-0.4f)));
	fish(kit, {-0.03f, -0.03f, 0.285f}, 0.1f, "f4781c", "ffa63c");
	kit.pop();
	for (int k = 0; k < 5; ++k) {
		// The angle runs from -0.5 to 0.5 with 0 straight ahead, which spreads the pebbles along
		// the front of the bowl.
		const float a = -0.5f + 0.25f * float(k);
		kit.sphere({0.2f * std::sin(a), 0.66f, 0.17f * std::cos(a)}, {0.035f, 0.025f, 0.03f}, pebbles[k], 6, 3);
	}
	leaf_out(kit, {0.12f, 0.68f, 0.17f}, 0.3f, 0.1f, 0.03f, 0.14f, 0, "4b8a47");
}

static void aquarium(MeshKit& kit) {
	constexpr Colour pebbles[] = {"e0584a", "f6efdd", "b98a5a", "f2c14e", "a0a0a0"};
	mat(kit, KIND_WOOD);
	kit.box({0, 0.31f, -0.1f}, {1.6f, 0.62f, 0.5f}, WALNUT);
	for (const float side: SIDES)
		kit.box({0.39f * side, 0.31f, 0.155f}, {0.74f, 0.5f, 0.012f}, WALNUT.lightened(0.08f));
	kit.kind = KIND_GLASS;
	kit.box({0, 0.93f, -0.1f}, {1.54f, 0.6f, 0.46f}, "7fc4d8");
	kit.kind = KIND_PLAIN;
	// The frame strips cover the glass edges at 0.63 and 1.23; the lid above spans 1.24 to 1.28
	// and the lamp ends at 1.29, the row's height.
	for (const float y: {0.64f, 1.22f}) kit.box({0, y, -0.1f}, {1.58f, 0.04f, 0.5f}, "2e2c30");
	kit.box({0, 1.26f, -0.1f}, {1.58f, 0.04f, 0.5f}, "3a3a3a");
	// The glass ends at z = 0.13, so the sand lies on its outside; pebbles, weeds and fish follow
	// at 0.141 to 0.143.
	kit.box({0, 0.7f, 0.135f}, {1.5f, 0.08f, 0.012f}, "d8c49a");
	for (int k = 0; k < 5; ++k)
		kit.sphere({-0.6f + 0.3f * float(k), 0.72f, 0.143f}, {0.05f, 0.025f, 0.008f}, pebbles[k], 7, 3);
	// The weeds get shorter to the right, 0.34, 0.28 and 0.22, with a pointed top left of the
	// middle.
	for (int k = 0; k < 3; ++k) {
		const float high = 0.34f - 0.06f * float(k);
		flat(kit, {{-0.03f, 0}, {0.03f, 0}, {0.015f, high - 0.04f}, {-0.01f, high}},
			{-0.62f + 0.5f * float(k), 0.72f, 0.141f}, "4b8a47");
	}
	constexpr struct {
		float x, y;
		Colour colour;
	} swim[] = {{-0.35f, 1, "f08a24"}, {0.25f, 0.9f, "f2c14e"}, {0.45f, 1.08f, "5b8ac2"}};
	// The binding takes the members in the order they are declared, so reordering the struct
	// changes what the names mean. Each tail is a paler shade of its body.
	for (const auto& [x, y, colour]: swim) fish(kit, {x, y, 0.141f}, 0.09f, colour, colour.lightened(0.15f));
	kit.kind = KIND_GLOW;
	kit.box({0, 1.285f, -0.1f}, {1.2f, 0.01f, 0.1f}, "d8f2ff");
}

// The heights are the tops of the models above and are not computed from them.
static constexpr Recipe rows[] = {
	{"weights_rack", always_same<weights_rack>, {.w = 2, .height = 1.3f}},
	{"arcade_machine", always_same<arcade_machine>, {.height = 1.82f}},
	{"jukebox", always_same<jukebox>, {.height = 1.44f}},
	{"fish_tank", always_same<fish_tank>, {.height = 1.1f}},
	{"aquarium", always_same<aquarium>, {.w = 2, .height = 1.29f}},
};
constinit const Family PropModels::LEISURE = rows;
