// What brings people into the mine and out again: ladders, the lift, the cart.
#include "models/buildings/building_kit.h"

using namespace BuildingModels;

static void ladder(MeshKit& kit, vec3 from, vec3 to, float width) {
	const Colour wood = "9a7a52";
	const vec3 half(width / 2, 0, 0);
	kit.kind = KIND_WOOD;
	for (const vec3 side: {-half, half}) kit.rod(from + side, to + side, 0.035f, 0.035f, wood, 5);
	const int steps = int(glm::length(to - from) / 0.3f);
	for (int i = 1; i < steps; ++i) {
		const vec3 at = from + (to - from) * (float(i) / float(steps));
		kit.rod(at - half, at + half, 0.022f, 0.022f, wood.lightened(0.08f), 4);
	}
}

static void mine_ladder_down(MeshKit& kit, const ModelParams&) {
	kit.kind = KIND_PLAIN;
	kit.disc({0, 0.012f, 0.02f}, 0.38f, "120e0b", 12);
	kit.kind = KIND_STONE;
	for (int k = 0; k < 9; ++k)
		kit.blob(around(2 * PI * float(k) / 9, 0.42f, 0.04f) + vec3(0, 0, 0.02f), {0.12f, 0.07f, 0.1f},
			vary("7d7468", k, 280, 0.12), 0.2f, 5, 3);
	ladder(kit, {0, -0.6f, 0.05f}, {0, 0.42f, -0.12f}, 0.34f);
}

static void mine_ladder_up(MeshKit& kit, const ModelParams&) {
	ladder(kit, {0, 0, 0.25f}, {0, 3.3f, -0.42f}, 0.46f);
	kit.kind = KIND_STONE;
	for (int k = 0; k < 4; ++k)
		kit.blob({-0.35f + 0.23f * float(k), 0.05f, 0.3f + 0.1f * float(k % 2)}, {0.11f, 0.08f, 0.1f},
			vary("7d7468", k, 281, 0.12), 0.2f, 5, 3);
	kit.kind = KIND_CLOTH;
	kit.torus({0.36f, 0.05f, 0.1f}, 0.13f, 0.035f, ROPE, 10, 4);
	kit.kind = KIND_GLOW;
	kit.disc({0, 3.3f, -0.45f}, 0.3f, "fff0c2", 10);
}

static void cage(MeshKit& kit, Colour iron) {
	box(kit, KIND_METAL, {0, 0.05f, 0}, {1.66f, 0.1f, 1.66f}, "6f7378");
	for (const float x: {-0.8f, 0.8f})
		for (const float z: {-0.8f, 0.8f}) kit.box({x, 1.3f, z}, {0.09f, 2.5f, 0.09f}, iron);
	for (const float y: {2.52f, 1.25f})
		for (const float side: {-0.8f, 0.8f}) {
			kit.box({0, y, side}, {1.68f, 0.08f, 0.08f}, iron);
			kit.box({side, y, 0}, {0.08f, 0.08f, 1.68f}, iron);
		}
	for (int k = 0; k < 7; ++k)
		kit.box({-0.6f + 0.2f * float(k), 1.3f, -0.8f}, {0.03f, 2.4f, 0.03f}, iron.darkened(0.1f));
	kit.kind = KIND_WOOD;
	const float rise = 1.08f, run = 1.56f;
	for (const float x: {-0.8f, 0.8f})
		kit.box({x, 0.66f, 0}, {0.04f, 0.06f, std::hypot(rise, run)}, iron, pitched(-std::atan2(rise, run)));
	for (int k = 0; k < 4; ++k) kit.box({-0.72f + 0.18f * float(k), 1.2f, 0.84f}, {0.03f, 2.2f, 0.03f}, "8a8e94");
	for (const float y: {2.2f, 0.25f}) kit.box({-0.45f, y, 0.84f}, {0.7f, 0.05f, 0.04f}, "8a8e94");
}

static void mine_elevator(MeshKit& kit, const ModelParams&) {
	const Colour iron = "5a5d63";
	const vec3 control(0.62f, 1.2f, 0.88f);
	cage(kit, iron);
	kit.kind = KIND_CLOTH;
	for (const float x: {-0.15f, 0.15f}) kit.rod({x, 2.55f, 0}, {x, 4.2f, 0}, 0.02f, 0.02f, "6d6a64", 4);
	kit.kind = KIND_METAL;
	kit.torus({0, 2.62f, 0}, 0.22f, 0.04f, iron, 12, 4, TO_FRONT);
	kit.box({0, 2.52f, 0}, {1.68f, 0.08f, 0.08f}, iron);
	kit.box(control, {0.24f, 0.34f, 0.1f}, "3f4246");
	kit.rod(control + vec3(0.05f, 0.1f, 0.05f), control + vec3(0.12f, 0.35f, 0.15f), 0.02f, 0.02f, IRON, 4);
	kit.sphere(control + vec3(0.12f, 0.36f, 0.15f), 0.04f, "c9463a", 5, 3);
	kit.kind = KIND_GLOW;
	kit.sphere(control + vec3(-0.05f, -0.05f, 0.06f), {0.035f, 0.035f, 0.02f}, "7cf08a", 5, 3);
	kit.mark("light", control + vec3(0, 0, 0.1f));
	kit.kind = KIND_METAL;
	kit.cylinder({-0.35f, 2.34f, 0.84f}, 0.18f, 0.18f, 0.03f, BRASS, 10, true, TO_FRONT);
	kit.box({-0.3f, 2.38f, 0.88f}, {0.12f, 0.02f, 0.01f}, DARK, rolled(0.6f));
}

// Bands hold its ends together, with a rivet wherever two plates meet, and a ring to couple it.
static void bind_tub(MeshKit& kit, Colour iron) {
	const auto rivet = [&](vec3 at) { kit.sphere(at, 0.016f, iron.lightened(0.32f), 7, 4); };
	for (const float s: {-1.f, 1.f}) {
		for (const float z: {-0.28f, 0.f, 0.28f}) {
			kit.box({0.53f * s, 0.55f, z}, {0.02f, 0.56f, 0.06f}, iron);
			for (const float up: {0.33f, 0.55f, 0.75f}) rivet({0.541f * s, up, z});
		}
		kit.box({0.528f * s, 0.55f, 0}, {0.02f, 0.05f, 0.64f}, iron.lightened(0.06f));
		kit.torus({0.58f * s, 0.3f, 0}, 0.05f, 0.013f, IRON, 12, 5);
	}
	for (const float x: {-0.35f, 0.f, 0.35f})
		for (const float up: {0.33f, 0.55f, 0.75f}) rivet({x, up, 0.336f});
}

static void minecart(MeshKit& kit, const ModelParams&) {
	const Colour rust = "8a5a42";
	kit.kind = KIND_WOOD;
	for (int k = 0; k < 5; ++k)
		kit.box({-0.8f + 0.4f * float(k), 0.03f, 0}, {0.14f, 0.06f, 0.85f}, vary(TIMBER, k, 290, 0.08));
	kit.kind = KIND_METAL;
	for (const float z: {-0.28f, 0.28f}) kit.box({0, 0.09f, z}, {2, 0.07f, 0.06f}, "7d7f84");
	for (const float x: {-0.38f, 0.38f})
		for (const float z: {-0.3f, 0.3f})
			kit.cylinder({x, 0.2f, z - 0.03f}, 0.13f, 0.13f, 0.06f, IRON, 8, true, TO_FRONT);
	kit.box({0, 0.55f, 0}, {1.05f, 0.55f, 0.64f}, rust);
	kit.box({0, 0.84f, 0}, {1.15f, 0.06f, 0.72f}, rust.lightened(0.12f));
	for (const float x: {-0.35f, 0.f, 0.35f}) kit.box({x, 0.55f, 0.325f}, {0.06f, 0.56f, 0.02f}, rust.darkened(0.25f));
	bind_tub(kit, rust.darkened(0.25f));
	kit.kind = KIND_STONE;
	for (int k = 0; k < 7; ++k)
		kit.blob({-0.38f + 0.25f * float(k % 4), 0.88f + 0.05f * float(k / 4), -0.12f + 0.22f * float(k % 2)},
			{0.14f, 0.1f, 0.13f}, k % 3 ? Colour("4a4644") : Colour("c98a4a"), 0.2f, 5, 3);
}

static constexpr Recipe rows[] = {
	{"mine_ladder_down", mine_ladder_down},
	{"mine_ladder_up", mine_ladder_up},
	{"mine_elevator", mine_elevator},
	{"minecart", minecart},
};
constinit const Family BuildingModels::MINE_WAYS = rows;
