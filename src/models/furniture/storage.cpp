// What keeps things, and what only looks pretty.
#include "models/furniture/furniture.h"

using namespace PropModels;

// ---- cupboards and crates

static void dresser(MeshKit& kit) {
	const Colour wood = "b07a45";
	mat(kit, KIND_WOOD);
	// Spans y 0.03 to 0.89, sunk a little into the feet below and the top board above so that no
	// seam opens.
	bevel_box(kit, {0, 0.46f, -0.2f}, {0.9f, 0.86f, 0.5f}, 0.025f, wood);
	bevel_box(kit, {0, 0.9f, -0.2f}, {0.96f, 0.04f, 0.54f}, 0.012f, wood.darkened(0.1f));
	four(kit, {0, 0.02f, -0.2f}, {0.38f, 0.18f}, {0.06f, 0.04f, 0.06f}, wood.darkened(0.3f));
	for (int k = 0; k < 3; ++k) {
		const float y = 0.2f + 0.26f * float(k);
		// The knobs leave the kit on metal, so the kind has to be set back for the next drawer
		// front.
		kit.kind = KIND_WOOD;
		kit.box({0, y, 0.055f}, {0.8f, 0.22f, 0.02f}, wood.lightened(0.07f));
		kit.kind = KIND_METAL;
		for (const float side: SIDES) kit.sphere({0.2f * side, y, 0.07f}, {0.022f, 0.022f, 0.02f}, BRASS, 7, 4);
	}
	kit.kind = KIND_WOOD;
	kit.box({-0.22f, 1, -0.28f}, {0.2f, 0.16f, 0.02f}, DARK_WOOD, pitched(-0.2f));
	kit.kind = KIND_PLAIN;
	// Shares the frame's middle and tilt and sits 0.012 further forward, which keeps its face
	// before the frame's at any point. A change of tilt must be made to both.
	kit.box({-0.22f, 1, -0.268f}, {0.15f, 0.11f, 0.006f}, "a9d4e8", pitched(-0.2f));
	turn(kit, {0.24f, 0.92f, -0.24f}, {{0, 0}, {0.05f, 0}, {0.06f, 0.08f}, {0.03f, 0.14f}, {0.035f, 0.16f}, {0, 0.16f}},
		"7fb0c9", 8);
	// The stem begins at 1.06, below the vase's mouth at 1.08, and ends in the middle of the
	// bloom. The bloom's top, 1.2 + 0.03, is the recipe's height.
	kit.rod({0.24f, 1.06f, -0.24f}, {0.26f, 1.2f, -0.22f}, 0.008f, 0.008f, "5f8a4a", 5);
	kit.sphere({0.26f, 1.2f, -0.22f}, {0.035f, 0.03f, 0.035f}, "e0584a", 8, 5);
}

static void wardrobe(MeshKit& kit) {
	const Colour wood = "9a6a40";
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.97f, -0.2f}, {0.92f, 1.86f, 0.56f}, 0.03f, wood);
	kit.box({0, 1.94f, -0.19f}, {1, 0.08f, 0.6f}, wood.darkened(0.12f));
	for (const float side: SIDES) {
		// Doors 0.4 wide around 0.215 leave a gap of 0.03 between them, and the handles stand at
		// 0.05 on either side of it.
		const float x = 0.215f * side;
		kit.kind = KIND_WOOD;
		kit.box({x, 1.02f, 0.085f}, {0.4f, 1.6f, 0.02f}, wood.lightened(0.06f));
		kit.box({x, 1.3f, 0.1f}, {0.28f, 0.6f, 0.012f}, wood.lightened(0.12f));
		kit.box({x, 0.62f, 0.1f}, {0.28f, 0.5f, 0.012f}, wood.lightened(0.12f));
		kit.box({0.38f * side, 0.03f, -0.2f}, {0.08f, 0.06f, 0.5f}, wood.darkened(0.3f));
		kit.kind = KIND_METAL;
		kit.rod({0.05f * side, 0.9f, 0.108f}, {0.05f * side, 1.12f, 0.108f}, 0.014f, 0.014f, BRASS, 5);
	}
}

static void crate_stack(MeshKit& kit) {
	kit.push_at({-0.1f, 0, 0.02f});
	crate(kit, 0.56f, "a0763f", "7a5530");
	kit.pop();
	// Lifted by exactly the lower crate's size, and turned a little. The two sizes add up to the
	// recipe's height: 0.56 + 0.44 = 1.
	kit.push_at({-0.06f, 0.56f, -0.04f}, 0.35f);
	crate(kit, 0.44f, "b08450", "7a5530");
	kit.pop();
	// Takes its wood from the crates, which end on that kind; drawn before them, it would need its
	// own call to `mat`.
	kit.box({0.34f, 0.12f, 0.3f}, {0.26f, 0.24f, 0.22f}, "c99a62", yawed(-0.3f));
}

static void wall_shelf(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.box({0, 1.35f, -0.37f}, {0.9f, 0.05f, 0.26f}, OAK_WOOD);
	const Outline bracket = {{-0.5f, 1.325f}, {-0.5f, 1.125f}, {-0.28f, 1.325f}};  // (z, y)
	// The quarter turn carries the outline's first coordinate into z and its thickness into x. So
	// -0.5 in the outline lies on the wall, and the bracket's upper edge runs along the underside
	// of the board at 1.325.
	for (const float x: {-0.32f, 0.32f})
		slab(kit, bracket, -0.02f, 0.02f, OAK_WOOD.darkened(0.15f), {x, 0, 0}, yawed(-PI / 2));
	kit.kind = KIND_PLAIN;
	for (int k = 0; k < 2; ++k) {
		// The second jar is the taller, 0.17, and its lid ends at 1.375 + 0.17 + 0.025 = 1.57, the
		// recipe's height.
		const float x = -0.3f + 0.13f * float(k), h = 0.13f + 0.04f * float(k);
		kit.cylinder({x, 1.375f, -0.36f}, 0.05f, 0.05f, h, k ? "d9e6e2" : "f2e8d2");
		kit.cylinder({x, 1.375f + h, -0.36f}, 0.053f, 0.053f, 0.025f, "c0584a");
	}
	// The first book's middle is half a thickness above the board at 1.375. Those above rise by
	// their full 0.04, so they touch, each shorter and turned further.
	for (int k = 0; k < 3; ++k)
		kit.box({0.1f, 1.395f + 0.04f * float(k), -0.36f}, {0.18f - 0.02f * float(k), 0.04f, 0.14f}, BOOK_COLORS[k + 1],
			yawed(0.1f * float(k)));
	small_plant(kit, {0.32f, 1.375f, -0.36f}, {});
}

// ---- lights, and the wide world

static void candles(MeshKit& kit) {
	struct Candle {
		vec3 foot;
		float height;
	};
	mat(kit, KIND_METAL);
	kit.cylinder({}, 0.2f, 0.19f, 0.02f, BRASS, 12);
	for (const Candle& one: {Candle{{-0.07f, 0.02f, 0.02f}, 0.26f}, Candle{{0.08f, 0.02f, -0.04f}, 0.18f},
			 Candle{{0.02f, 0.02f, 0.1f}, 0.12f}}) {
		// Wax, wick and flame hang on this point, so a candle can change height without other
		// edits. The tallest flame ends at 0.28 + 0.05 + 0.045 = 0.375.
		const vec3 top = one.foot + vec3(0, one.height, 0);
		kit.kind = KIND_PLAIN;
		kit.cylinder(one.foot, 0.042f, 0.04f, one.height, "f3e6c8");
		kit.sphere(top + vec3(0.035f, -0.03f, 0), {0.012f, 0.03f, 0.012f}, "f8eed8", 5, 3);
		kit.rod(top, top + vec3(0, 0.025f, 0), 0.004f, 0.004f, "3a2e28", 3);
		kit.kind = KIND_GLOW;
		// The flame spans 0.005 to 0.095 above the wax and so wraps the wick, which is 0.025 long.
		kit.sphere(top + vec3(0, 0.05f, 0), {0.02f, 0.045f, 0.02f}, "ffcf5a", 7, 5);
	}
}

static void globe(MeshKit& kit) {
	const vec3 middle(0, 0.84f, 0);
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 3; ++i) kit.rod({0, 0.34f, 0}, around(i, 3, PI / 2) * 0.26f, 0.025f, 0.02f, DARK_WOOD, 6);
	kit.rod({0, 0.3f, 0}, {0, 0.55f, 0}, 0.03f, 0.025f, DARK_WOOD, 6);
	kit.kind = KIND_METAL;
	kit.torus(middle, 0.31f, 0.014f, BRASS, 18, 4, FACE_Z);
	// Runs from 0.84 - 0.31 to 0.84 + 0.31, so both ends meet the brass ring.
	kit.rod({0, 0.53f, 0}, {0, 1.15f, 0}, 0.01f, 0.01f, BRASS, 5);  // its axis
	kit.kind = KIND_PLAIN;
	kit.sphere(middle, 0.28f, "5b8ac2", 12, 7);
	for (const vec3 toward: {vec3(0.3f, 0.4f, 0.86f), vec3(-0.5f, 0.1f, 0.85f), vec3(0.1f, -0.4f, 0.9f),
			 vec3(0.7f, -0.1f, 0.4f), vec3(-0.2f, 0.8f, 0.5f)}) {
		// The directions are rough, so they are brought to length 1 before they serve as distance
		// and as axis. A land patch then swells to 0.27 + 0.025 = 0.295 from the middle, just
		// above the sea at 0.28 and just inside the ring at 0.296.
		const vec3 n = glm::normalize(toward);
		// `basis_up` lays the patch's thin axis along n. The last direction has n.y of about 0.83
		// and turns pale like ice; the first, at about 0.4, stays green.
		kit.sphere(middle + 0.27f * n, {0.09f, 0.025f, 0.07f}, n.y < 0.6f ? "7fb069" : "f2f4f6", 8, 4, basis_up(n));
	}
}

// ---- for the pet, for the season, and for a rest

static void pet_bed(MeshKit& kit, const ModelParams& params, Rng&) {
	mat(kit, KIND_CLOTH);
	kit.torus({0, 0.1f, 0}, 0.3f, 0.1f, hex(params.c, "c0584a"), 18, 6);
	// Reaches out to 0.32, well under the ring, whose inner edge is at 0.2, so no floor shows
	// between them.
	kit.sphere({0, 0.075f, 0}, {0.32f, 0.075f, 0.32f}, "efe2c8", 14, 6);
}

static void snowman_deco(MeshKit& kit) {
	const Colour snow = "eef2f6", coal = "2e2a2a";
	mat(kit, KIND_PLAIN);
	kit.sphere({0, 0.24f, 0}, {0.27f, 0.25f, 0.27f}, snow, 12, 7);
	kit.sphere({0, 0.56f, 0}, {0.19f, 0.18f, 0.19f}, snow, 11, 6);
	kit.sphere({0, 0.8f, 0}, 0.14f, snow, 10, 6);
	for (const float side: SIDES) kit.sphere({0.05f * side, 0.84f, 0.125f}, {0.018f, 0.018f, 0.012f}, coal, 6, 4);
	// A cylinder with no radius at its far end is a cone. Its base at z 0.12 is buried in the head
	// of radius 0.14.
	kit.cylinder({0, 0.8f, 0.12f}, 0.028f, 0, 0.14f, "f08a24", 6, true, FACE_Z);
	// The body bulges, so the middle button sits furthest forward: z is 0.168, 0.18 and 0.168 from
	// the lowest up.
	for (int k = 0; k < 3; ++k)
		kit.sphere({0, 0.46f + 0.08f * float(k), 0.18f - 0.012f * float(std::abs(k - 1))}, {0.018f, 0.018f, 0.012f},
			coal, 6, 4);
	kit.cylinder({0, 0.92f, 0}, 0.15f, 0.15f, 0.02f, coal, 12);
	kit.cylinder({0, 0.93f, 0}, 0.1f, 0.1f, 0.13f, coal, 12);
	kit.kind = KIND_CLOTH;
	// Covers the seam where head and body run into each other, between y 0.66 and 0.74.
	kit.torus({0, 0.68f, 0}, 0.13f, 0.04f, "c0584a", 14, 6);
	kit.box({0.09f, 0.6f, 0.155f}, {0.06f, 0.16f, 0.03f}, "c0584a", rolled(0.2f));
	kit.kind = KIND_WOOD;
	for (const float side: SIDES)
		kit.rod({0.16f * side, 0.58f, 0}, {0.38f * side, 0.72f, 0.04f}, 0.014f, 0.01f, "6e5039", 4);
}

static void deco_pumpkin(MeshKit& kit) {
	const Colour stalk = "6f7a3a";
	const vec3 small(0.3f, 0, 0.18f);
	mat(kit, KIND_PLAIN);
	// Overlapping upright ovals make the ribs. The count is even so that the two shades still
	// alternate where the ring closes.
	for (int k = 0; k < 8; ++k)
		kit.sphere(around(k, 8) * 0.1f + vec3(0, 0.18f, 0), {0.12f, 0.18f, 0.12f}, k % 2 ? "e98f3a" : "e0822e", 9, 7);
	kit.rod({0, 0.31f, 0}, {0.03f, 0.44f, 0.02f}, 0.03f, 0.022f, stalk, 6);
	leaf_out(kit, {0.02f, 0.34f, 0}, 0.8f, 0.16f, 0.06f, 0.05f, 0.06f, "5f8a4a");
	// The small one reaches 0.12 from its middle and the large one 0.22, while the middles lie
	// 0.35 apart, so they stand close without cutting into each other.
	for (int k = 0; k < 6; ++k)
		kit.sphere(small + around(k, 6) * 0.05f + vec3(0, 0.1f, 0), {0.07f, 0.1f, 0.07f}, "f0a040", 8, 6);
	kit.rod(small + vec3(0, 0.17f, 0), small + vec3(0.01f, 0.24f, 0), 0.018f, 0.014f, stalk, 5);
}

static void stool(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.cylinder({0, 0.4f, 0}, 0.2f, 0.2f, 0.06f, OAK_WOOD, 12);
	for (int i = 0; i < 3; ++i) {
		const vec3 out = around(i, 3, PI / 2);
		kit.rod(out * 0.12f + vec3(0, 0.4f, 0), out * 0.2f, 0.025f, 0.022f, OAK_WOOD.darkened(0.12f), 6);
	}
	// The legs spread from 0.12 under the seat to 0.2 at the floor. At y 0.16 they are at 0.168,
	// so the ring of 0.165 runs through them.
	kit.torus({0, 0.16f, 0}, 0.165f, 0.014f, OAK_WOOD.darkened(0.15f), 14, 4);
}

static void bench_indoor(MeshKit& kit) {
	const Colour wood = "a8743f";
	mat(kit, KIND_WOOD);
	bevel_box(kit, {0, 0.44f, 0.02f}, {1.7f, 0.07f, 0.4f}, 0.02f, wood);
	for (const float side: SIDES) {
		kit.box({0.7f * side, 0.21f, 0.02f}, {0.08f, 0.42f, 0.34f}, wood.darkened(0.12f));
		kit.box({0.7f * side, 0.66f, -0.17f}, {0.07f, 0.46f, 0.06f}, wood.darkened(0.08f));
	}
	// Ends at x -0.7 and 0.7, in the middle of the two legs, so its cut ends stay hidden.
	kit.box({0, 0.1f, 0.02f}, {1.4f, 0.05f, 0.05f}, wood.darkened(0.12f));
	kit.box({0, 0.78f, -0.17f}, {1.66f, 0.16f, 0.05f}, wood.lightened(0.05f));
}

// A recipe's light is placed by hand as well: for the candles at y 0.35, near the tallest flame,
// and it does not follow when a candle moves.
static constexpr Recipe rows[] = {
	{"dresser", always_same<dresser>, {.height = 1.23f}},
	{"wardrobe", always_same<wardrobe>, {.height = 1.98f}},
	{"candles", always_same<candles>, {.height = 0.38f, .light = {1.5f, 0.4f, 1, {0, 0.35f, 0}, 0.6f}}},
	{"globe", always_same<globe>, {.height = 1.16f}},
	{"pet_bed", pet_bed, {.height = 0.19f}},
	{"crate_stack", always_same<crate_stack>, {.height = 1}},
	{"wall_shelf", always_same<wall_shelf>, {.height = 1.57f}},
	{"snowman_deco", always_same<snowman_deco>, {.height = 1.06f}},
	{"deco_pumpkin", always_same<deco_pumpkin>, {.height = 0.45f}},
	{"stool", always_same<stool>, {.height = 0.46f}},
	{"bench_indoor", always_same<bench_indoor>, {.w = 2, .height = 0.89f}},
};
constinit const Family PropModels::STORAGE = rows;
