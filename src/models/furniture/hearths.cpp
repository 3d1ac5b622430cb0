// Plants in pots, lamps, the fireplace and the stove: what makes a room warm.
#include "models/furniture/furniture.h"
#include "models/plants/plants.h"

using namespace PropModels;

// ---- plants keep their green in every season, so they are no foliage

static void plant_small(MeshKit& kit, Rng& rng) {
	// pot answers how high its soil lies, so the leaves start there even if the pot's size is
	// changed.
	const vec3 root(0, pot(kit, 0.17f, 0.26f, "c46a44"), 0);
	mat(kit, KIND_PLAIN, 0.06f);
	for (int i = 0; i < 7; ++i) {
		// The leaves are 0.9 apart and stray by 0.2 at most, so neighbours stay at least 0.5
		// apart. The yaw is drawn before the length; a further draw in between would change all
		// later ones.
		const float yaw = 2 * PI * float(i) / 7 + draw(rng, -0.2, 0.2), length = draw(rng, 0.24, 0.3);
		leaf_out(kit, root, yaw, length, 0.075f, 0.16f, 0.08f, PLANT_GREENS[size_t(i % 3)]);
	}
	for (int i = 0; i < 3; ++i)
		leaf_out(kit, root, 2 * PI * float(i) / 3 + 0.5f, 0.16f, 0.06f, 0.3f, 0, PLANT_GREENS[2].lightened(0.05f));
}

static void plant_large(MeshKit& kit) {
	const float soil = pot(kit, 0.24f, 0.36f, "e8dcc4");
	kit.cylinder({0, 0.18f, 0}, 0.206f, 0.214f, 0.06f, "5b8ac2", 12, false);
	for (int i = 0; i < 3; ++i) {
		const float a = 2 * PI * float(i) / 3 + 0.3f;
		const vec3 root = around(a) * 0.05f + vec3(0, soil, 0);
		// The stems end at 1, 1.14 and 1.28. Their tips spread 0.2 in x but only 0.14 in z, which
		// keeps the plant shallower from front to back.
		const vec3 tip(0.2f * std::cos(a), 1 + 0.14f * float(i), 0.14f * std::sin(a));
		mat(kit, KIND_WOOD);
		kit.rod(root, tip, 0.022f, 0.014f, "7a5a3e", 5);
		mat(kit, KIND_PLAIN, 0.06f);
		for (int k = 0; k < 5; ++k)
			leaf_out(kit, glm::mix(root, tip, 0.35f + 0.16f * float(k)), a + 2.3f * float(k), 0.26f, 0.11f, 0.1f, 0.08f,
				PLANT_GREENS[size_t((i + k) % 3)]);
	}
}

static void fern_pot(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 3; ++i) {
		const vec3 out = around(i, 3, 0.5f);
		kit.rod(out * 0.22f, out * 0.125f + vec3(0, 0.36f, 0), 0.025f, 0.02f, DARK_WOOD, 5);
	}
	// The legs lean inward from 0.22 to 0.125. At y 0.18, half their height, they are 0.17 out,
	// where this ring touches them.
	kit.torus({0, 0.18f, 0}, 0.18f, 0.018f, DARK_WOOD, 12, 4);
	kit.push_at({0, 0.34f, 0});
	const float soil = pot(kit, 0.17f, 0.22f, "b85c3a");
	// A second frame inside the pot's own: the fern starts 0.02 below the soil so that no gap
	// shows, and only the fern is scaled. Both frames are popped below.
	kit.push_at({0, soil - 0.02f, 0}, 0, 0.85f);
	fern(kit, rng, KIND_PLAIN, PLANT_GREENS);
	kit.pop();
	kit.pop();
}

// ---- lamps

static void floor_lamp(MeshKit& kit) {
	mat(kit, KIND_METAL);
	kit.cylinder({}, 0.17f, 0.15f, 0.04f, "3e3a36", 12);
	kit.rod({0, 0.03f, 0}, {0, 1.3f, 0}, 0.022f, 0.018f, "3e3a36", 6);
	kit.kind = KIND_GLOW;
	kit.cylinder({0, 1.22f, 0}, 0.25f, 0.15f, 0.34f, "f6d58e", 12);
	kit.kind = KIND_CLOTH;
	// A little wider than the shade's lower edge, 0.258 to 0.25, so that the band covers it
	// instead of sharing its surface.
	kit.cylinder({0, 1.2f, 0}, 0.258f, 0.252f, 0.04f, "c98a4a", 12, false);
}

static void table_lamp(MeshKit& kit) {
	mat(kit, KIND_PLAIN);
	// The pairs are radius and height. A radius of 0 at both ends closes the body, and its top at
	// 0.3 reaches into the shade, which starts at 0.28.
	turn(
		kit, {}, {{0, 0}, {0.09f, 0}, {0.12f, 0.1f}, {0.1f, 0.2f}, {0.04f, 0.26f}, {0.03f, 0.3f}, {0, 0.3f}}, "6f9fb0");
	kit.kind = KIND_GLOW;
	kit.cylinder({0, 0.28f, 0}, 0.19f, 0.11f, 0.2f, "f6d58e", 12);
}

// ---- fire

static void fire(MeshKit& kit) {
	// The places fit the hollow of the fireplace. The kit is left with KIND_GLOW, so the caller
	// must set its own kind afterwards.
	mat(kit, KIND_WOOD);
	kit.rod({-0.32f, 0.15f, -0.12f}, {0.3f, 0.15f, -0.22f}, 0.07f, 0.065f, "6e5039", 6);
	kit.rod({-0.22f, 0.2f, -0.28f}, {0.28f, 0.17f, -0.1f}, 0.06f, 0.06f, "7a5a40", 6);
	kit.kind = KIND_GLOW;
	kit.box({0, 0.12f, -0.18f}, {0.7f, 0.03f, 0.3f}, "e05a2a");
	kit.cone({-0.12f, 0.16f, -0.17f}, 0.14f, 0.44f, "ff9a3a", 7);
	kit.cone({0.15f, 0.16f, -0.15f}, 0.12f, 0.36f, "ffb74a", 7);
	kit.cone({0.02f, 0.16f, -0.1f}, 0.08f, 0.28f, "ffe07a", 6);
}

static void fireplace(MeshKit& kit, Rng& rng) {
	const Colour stone = "a39a8e";
	mat(kit, KIND_PLAIN);
	for (const float x: {-0.72f, 0.72f})
		for (int k = 0; k < 3; ++k) {
			// Each block ends 0.01 below the next, which leaves a joint: 0 to 0.355, 0.365 to
			// 0.675, 0.685 to 0.995. The lowest starts at 0 rather than 0.045 to stand on the
			// ground.
			const float off = draw(rng, -0.01, 0.01), low = k ? 0.045f + 0.32f * float(k) : 0,
						high = 0.355f + 0.32f * float(k);
			kit.box({x + off, (low + high) / 2, -0.24f}, {0.36f, high - low, 0.5f}, vary(stone, rng, 0.07f));
		}
	kit.box({0, 1.11f, -0.24f}, {1.82f, 0.32f, 0.52f}, stone.darkened(0.05f));
	kit.box({0, 0.04f, 0.1f}, {1.9f, 0.08f, 0.32f}, stone.darkened(0.14f));
	// The back reaches x 0.55 on either side. The blocks begin at 0.54 and may be shifted outward
	// by 0.01, so it still meets them.
	kit.box({0, 0.5f, -0.42f}, {1.1f, 0.9f, 0.1f}, "2c2420");
	kit.box({0, 0.09f, -0.2f}, {1.1f, 0.04f, 0.44f}, "3a2e28");
	kit.box({0, 1.66f, -0.29f}, {1.2f, 0.66f, 0.4f}, stone.lightened(0.04f));
	kit.kind = KIND_WOOD;
	// The shelf's top is at 1.34, where the candles stand.
	kit.box({0, 1.3f, -0.21f}, {1.96f, 0.08f, 0.58f}, "7a4f33");
	fire(kit);
	for (const float x: {-0.55f, 0.6f}) {
		kit.kind = KIND_PLAIN;
		kit.cylinder({x, 1.34f, -0.03f}, 0.05f, 0.05f, 0.14f, "e8dcc4");
		kit.kind = KIND_GLOW;
		kit.sphere({x, 1.515f, -0.03f}, {0.02f, 0.04f, 0.02f}, "ffcf5a", 5, 3);
	}
}

static void stove(MeshKit& kit) {
	const Colour enamel = "e9dfc8", black = "3f3d3b";
	mat(kit, KIND_PLAIN);
	bevel_box(kit, {0, 0.47f, -0.1f}, {0.9f, 0.86f, 0.64f}, 0.04f, enamel);
	// The front is built in layers, each a little before the last: the body ends at z 0.22, this
	// door at 0.245 and its pane at 0.254. In one plane they would flicker.
	kit.box({0, 0.38f, 0.23f}, {0.68f, 0.46f, 0.03f}, enamel.darkened(0.06f));
	kit.box({0, 0.4f, 0.248f}, {0.42f, 0.2f, 0.012f}, "3a3430");
	kit.box({0, 0.025f, -0.1f}, {0.84f, 0.05f, 0.58f}, black);
	bevel_box(kit, {0, 1, -0.4f}, {0.9f, 0.2f, 0.05f}, 0.02f, enamel);
	kit.kind = KIND_METAL;
	for (const float x: {-0.24f, 0.24f}) kit.rod({x, 0.66f, 0.2f}, {x, 0.66f, 0.27f}, 0.012f, 0.012f, "c9c9c2", 5);
	kit.rod({-0.26f, 0.66f, 0.27f}, {0.26f, 0.66f, 0.27f}, 0.016f, 0.016f, "c9c9c2", 6);
	for (int i = 0; i < 4; ++i) knob(kit, {-0.3f + 0.2f * float(i), 0.8f, 0.2f}, 0.03f, 0.035f, black);
	kit.box({0, 0.915f, -0.1f}, {0.9f, 0.03f, 0.64f}, black);
	for (const float x: {-0.2f, 0.2f})
		for (const float z: {-0.28f, 0.06f}) kit.cylinder({x, 0.93f, z}, 0.11f, 0.11f, 0.012f, "27252a", 10);
	// The pot stands on the left front plate, at the same x and z, and its foot is just below the
	// plate's top at 0.942.
	turn(kit, {-0.2f, 0.94f, 0.06f}, {{0, 0}, {0.12f, 0}, {0.13f, 0.14f}, {0, 0.14f}}, "c0584a");
	kit.sphere({-0.2f, 1.095f, 0.06f}, {0.025f, 0.02f, 0.025f}, black, 6, 3);
}

// by_chance goes with the recipes that draw from an Rng, always_same with the fixed ones. The
// heights are written by hand and must follow the shapes: the shade of floor_lamp ends at 1.22 +
// 0.34 = 1.56.
static constexpr Recipe rows[] = {
	{"plant_small", by_chance<plant_small>, {.height = 0.57f}},
	{"plant_large", always_same<plant_large>, {.height = 1.4f}},
	{"fern_pot", by_chance<fern_pot>, {.height = 0.81f}},
	{"floor_lamp", always_same<floor_lamp>, {.height = 1.56f, .light = {2.2f, 0.7f, 0, {0, 1.4f, 0.3f}, 0.8f}}},
	{"table_lamp", always_same<table_lamp>, {.height = 0.48f, .light = {1.6f, 0.5f, 0, {0, 0.4f, 0.2f}, 0.6f}}},
	{"fireplace", by_chance<fireplace>, {.w = 2, .height = 1.99f, .light = {2.8f, 1, 1, {0, 0.45f, 0.12f}, 1.1f}}},
	{"stove", always_same<stove>, {.height = 1.13f, .light = {1.4f, 0.35f}}},
};
constinit const Family PropModels::HEARTHS = rows;
