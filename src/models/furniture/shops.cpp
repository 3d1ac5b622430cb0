// Counters, goods, till, stools and kegs. Customers stand at the front.
#include "models/furniture/furniture.h"

using namespace PropModels;

static void counter(MeshKit& kit, const ModelParams& params, bool bar) {
	// No width given means three tiles, and zero or less becomes one, so the divisions by `tiles`
	// below hold.
	const int tiles = std::max(1, params.w.value_or(3));
	// The body stays 0.02 short of the tiles at either end, while the top board, 0.06 longer,
	// reaches 0.01 beyond them. `h` is repeated by hand as height and top in the recipe rows, so
	// change both together.
	const float w = float(tiles) - 0.04f, h = bar ? 1.02f : 0.95f;
	const Colour wood = bar ? "7a4a30" : "a8743f", top = bar ? "4e3122" : "7a5236";
	mat(kit, KIND_WOOD);
	kit.box({0, 0.48f * h, -0.05f}, {w, 0.92f * h, 0.62f}, wood);
	kit.box({0, 0.05f, -0.02f}, {w, 0.1f, 0.64f}, wood.darkened(0.3f));
	for (int i = 0; i < tiles; ++i) {
		// Middle of one tile's share of the front. Three tiles give w = 2.96 and middles at about
		// -0.987, 0 and 0.987.
		const float x = -w / 2 + (float(i) + 0.5f) * w / float(tiles);
		// Testing `bar` in the loop condition skips the planks for a shop. Their middles are 0.22
		// apart and they are 0.18 wide, which leaves grooves of 0.04.
		for (int k = 0; bar && k < 4; ++k)
			kit.box({x - 0.33f + 0.22f * float(k), h / 2, 0.265f}, {0.18f, 0.66f * h, 0.012f},
				wood.lightened(k % 2 ? 0.1f : 0.06f));
		if (bar) continue;
		kit.box({x, h / 2, 0.265f}, {0.8f, 0.58f * h, 0.015f}, wood.lightened(0.1f));
		// Its face comes to z 0.276 against 0.2725 for the panel behind, enough to show as a
		// raised field.
		kit.box({x, h / 2, 0.27f}, {0.66f, 0.44f * h, 0.012f}, wood.lightened(0.04f));
	}
	// Centred half its thickness below h, so the upper face lies at h itself, where things are set
	// down.
	bevel_box(kit, {0, h - 0.035f, -0.02f}, {w + 0.06f, 0.07f, 0.76f}, 0.02f, top);
	if (!bar) return;
	kit.kind = KIND_METAL;  // for the guests' feet
	kit.rod({0.05f - w / 2, 0.2f, 0.36f}, {w / 2 - 0.05f, 0.2f, 0.36f}, 0.026f, 0.026f, BRASS, 8);
	// One bracket more than there are tiles, so both ends are held. They run back to z 0.255, just
	// inside the body's front at 0.26.
	for (int j = 0; j <= tiles; ++j) {
		const float x = -w / 2 + 0.08f + (w - 0.16f) * float(j) / float(tiles);
		kit.rod({x, 0.2f, 0.36f}, {x, 0.2f, 0.255f}, 0.018f, 0.018f, BRASS, 5);
	}
}

static void shop_counter(MeshKit& kit, const ModelParams& params, Rng&) { counter(kit, params, false); }
static void bar_counter(MeshKit& kit, const ModelParams& params, Rng&) { counter(kit, params, true); }

// ---- goods: jar, carton, sack and bottle in turn

static void ware(MeshKit& kit, int shape, vec3 at, Colour c) {
	// `at` is the foot of the ware, so the caller passes the height of the board's surface. The
	// kind is the caller's too, and a shape other than 0, 1 or 2 becomes a bottle.
	if (shape == 0) {
		kit.cylinder(at, 0.055f, 0.055f, 0.16f, c, 7);
		kit.cylinder(at + vec3(0, 0.16f, 0), 0.058f, 0.058f, 0.03f, "e9dfc8", 7);
	} else if (shape == 1) {
		kit.box(at + vec3(0, 0.1f, -0.02f), {0.12f, 0.2f, 0.18f}, c);
		kit.box(at + vec3(0, 0.12f, 0.071f), {0.08f, 0.06f, 0.004f}, "f6efdd");
	} else if (shape == 2) {
		bevel_box(kit, at + vec3(0, 0.08f, -0.01f), {0.14f, 0.16f, 0.14f}, 0.04f, c.lightened(0.1f));
	} else {
		kit.cylinder(at, 0.04f, 0.04f, 0.2f, c.darkened(0.1f), 7);
		kit.cylinder(at + vec3(0, 0.2f, 0), 0.015f, 0.015f, 0.07f, c.darkened(0.2f), 5);
	}
}

static void shop_shelf(MeshKit& kit, const ModelParams& params, Rng&) {
	// Eight wares stand on a board whatever its width; only their spacing changes. Two tiles give
	// w = 1.9 and a slot of (1.9 - 0.28) / 8 = 0.2025.
	const float w = float(std::max(1, params.w.value_or(2))) - 0.1f, slot = (w - 0.28f) / 8;
	const Colour wood = "a8743f";
	std::vector<Colour> goods;
	for (const std::string& told: params.goods) goods.push_back(hex(told, "d9644f"));
	// The list must not stay empty, because its size is the divisor when a colour is picked below.
	if (goods.empty()) goods = {"d9644f", "f2c14e", "7fb069", "5b8ac2", "e9dfc8"};
	// Heights of the upper surfaces: the boards are drawn 0.02 lower, half their thickness, and
	// the wares stand right on these values.
	constexpr float boards[] = {0.1f, 0.55f, 1, 1.42f};

	mat(kit, KIND_WOOD);
	kit.box({0, 0.92f, -0.45f}, {w, 1.84f, 0.04f}, wood.darkened(0.25f));
	for (const float side: SIDES) kit.box({side * (w / 2 - 0.03f), 0.92f, -0.22f}, {0.06f, 1.84f, 0.5f}, wood);
	kit.box({0, 1.82f, -0.22f}, {w + 0.04f, 0.06f, 0.54f}, wood.lightened(0.06f));
	for (const float y: boards) kit.box({0, y - 0.02f, -0.22f}, {w - 0.08f, 0.04f, 0.48f}, wood);
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 32; ++i) {
		const float x = -w / 2 + 0.14f + (float(i % 8) + 0.5f) * slot;
		// Shape goes by fours and colour by the length of the list, so with the five default
		// colours a pairing returns only after 20 wares. Item 9, for example, is a carton in the
		// second place of the second board, in the last default colour.
		ware(kit, i % 4, {x, boards[i / 8], -0.16f}, goods[size_t(i) % goods.size()]);
	}
}

static void cash_register(MeshKit& kit) {
	mat(kit, KIND_METAL);
	kit.box({0, 0.08f, 0}, {0.46f, 0.16f, 0.36f}, "b8912f");
	kit.wedge({0, 0.2f, 0.02f}, {0.42f, 0.1f, 0.3f}, 0.07f, BRASS);
	kit.rod({0.23f, 0.14f, 0}, {0.3f, 0.2f, 0}, 0.012f, 0.012f, "8a8a84", 5);
	kit.sphere({0.3f, 0.2f, 0}, 0.025f, "c0584a", 6, 4);
	kit.kind = KIND_PLAIN;
	// The keys follow the sloping lid: 0.0093 down for 0.04 forward is a slope of 0.2325, close to
	// the tangent of their 0.23 tilt. Change these together with the wedge.
	for (int row = 0; row < 3; ++row)
		for (int col = 0; col < 4; ++col)
			kit.box({-0.13f + 0.087f * float(col), 0.214f - 0.0093f * float(row), 0.06f + 0.04f * float(row)},
				{0.06f, 0.02f, 0.03f}, "f2e8d2", pitched(0.23f));
	kit.box({0, 0.31f, -0.1f}, {0.3f, 0.14f, 0.12f}, "3a3a3a");
	kit.kind = KIND_GLOW;
	kit.box({0, 0.33f, -0.038f}, {0.22f, 0.06f, 0.006f}, "9fe07a");
}

// ---- the tavern

static void bar_stool(MeshKit& kit) {
	mat(kit, KIND_METAL);
	kit.cylinder({}, 0.2f, 0.18f, 0.03f, "3e3a36", 12);
	kit.rod({0, 0.02f, 0}, {0, 0.7f, 0}, 0.028f, 0.028f, "5a5550", 6);
	kit.torus({0, 0.3f, 0}, 0.16f, 0.014f, "b8b0a0", 14, 4);
	// The spokes end at 0.16, the ring's own radius, and at its height, so they meet the middle of
	// its tube.
	for (int i = 0; i < 3; ++i)
		kit.rod({0, 0.3f, 0}, around(i, 3) * 0.16f + vec3(0, 0.3f, 0), 0.012f, 0.012f, "5a5550", 5);
	kit.kind = KIND_CLOTH;
	turn(kit, {0, 0.68f, 0}, {{0, 0}, {0.19f, 0}, {0.21f, 0.04f}, {0.2f, 0.08f}, {0.14f, 0.11f}, {0, 0.115f}}, "b8443a",
		12);
}

static void keg_rack(MeshKit& kit) {
	const Colour wood = DARK_WOOD;
	mat(kit, KIND_WOOD);
	for (const float z: {-0.28f, 0.22f}) {
		kit.box({0, 0.3f, z}, {1.8f, 0.1f, 0.1f}, wood);
		for (const float x: {-0.84f, 0.f, 0.84f}) kit.box({x, 0.15f, z}, {0.1f, 0.3f, 0.1f}, wood.darkened(0.1f));
	}
	// The upper keg's axis is about 0.67 from those below, more than two radii of 0.3, so without
	// these blocks it would hang in the air.
	for (const float x: SIDES) kit.box({0.22f * x, 0.91f, -0.05f}, {0.1f, 0.08f, 0.6f}, wood);  // hold the upper one
	for (const vec2 axis: {vec2(-0.44f, 0.63f), vec2(0.44f, 0.63f), vec2(0, 1.14f)}) {
		// FACE_Z lays the barrel along z. Starting at -0.35 with a length of 0.7, it ends at 0.35.
		kit.push(placed(vec3(axis, -0.35f), FACE_Z));
		barrel(kit, 0.3f, 0.7f, "9a6a3e", "56524d");
		kit.pop();
		kit.kind = KIND_METAL;
		// Back outside the barrel's frame, so the tap is placed in the rack's own coordinates. It
		// starts at z 0.33, behind the lid at about 0.34, and so seems driven in.
		const float x = axis.x, y = axis.y - 0.12f;
		kit.rod({x, y, 0.33f}, {x, y, 0.45f}, 0.02f, 0.018f, BRASS, 6);
		kit.rod({x, y, 0.43f}, {x, y - 0.08f, 0.45f}, 0.016f, 0.016f, BRASS, 5);
	}
}

// Width matters to the builders marked `any_w`, which read it from the params; the other three
// have fixed sizes. Heights are typed in, not measured: the register's is the top of its display,
// 0.31 + 0.07.
static constexpr Recipe rows[] = {
	{"counter", shop_counter, {.w = 3, .height = 0.95f, .any_w = true, .top = 0.95f}},
	{"bar_counter", bar_counter, {.w = 3, .height = 1.02f, .any_w = true, .top = 1.02f}},
	{"shop_shelf", shop_shelf, {.w = 2, .height = 1.85f, .any_w = true, .top = 1.85f}},
	{"register", always_same<cash_register>, {.height = 0.38f}},
	{"bar_stool", always_same<bar_stool>, {.height = 0.8f}},
	{"keg_rack", always_same<keg_rack>, {.w = 2, .height = 1.45f}},
};
constinit const Family PropModels::SHOPS = rows;
