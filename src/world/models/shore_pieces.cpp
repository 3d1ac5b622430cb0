// What people have left at the water. What swims has the surface for its ground.
#include "base/rng.h"
#include "world/models/building_models.h"
#include "world/models/plants.h"
#include "world/models/rocks.h"

#include <cmath>

using namespace PropModels;

// Grey with salt, on two beams that reach to the next one.
static void beach_plank(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.box({0, 0.055f, 0}, {1.5f, 0.05f, 0.27f}, "b39b7c");
	for (const float x: {-0.6f, 0.6f}) kit.box({x, 0.01f, 0}, {0.12f, 0.06f, 0.46f}, "6f5c45");
}

// One float, and its rope to the next, half a tile ahead.
static void net_float(MeshKit& kit) {
	mat(kit, KIND_GLAZE);
	kit.sphere({0, 0.02f, 0}, {0.11f, 0.09f, 0.11f}, "d9763a", 7, 4);
	mat(kit, KIND_CLOTH);
	kit.box({0, 0.05f, 0.27f}, {0.035f, 0.02f, 0.53f}, "e6d8b4");  // above the swell
}

static void buoy(MeshKit& kit) {
	const Colour red = "c9463a", white = "f2eee4";
	mat(kit, KIND_GLAZE);
	kit.cylinder({0, -0.1f, 0}, 0.3f, 0.34f, 0.22f, red, 10);
	kit.cylinder({0, 0.12f, 0}, 0.25f, 0.17f, 0.3f, white, 10);
	kit.cylinder({0, 0.42f, 0}, 0.17f, 0.1f, 0.24f, red, 10);
	mat(kit, KIND_METAL);
	kit.torus({0, 0.72f, 0}, 0.07f, 0.018f, "3a3f42", 8, 3, pitched(PI / 2));
}

// Rammed into the bed; a line ends at it.
static void net_stake(MeshKit& kit) {
	mat(kit, KIND_WOOD);
	kit.cylinder({0, -0.1f, 0}, 0.085f, 0.07f, 0.9f, "7d6448", 7);
	mat(kit, KIND_PLAIN);
	kit.cylinder({0, 0.62f, 0}, 0.078f, 0.077f, 0.13f, "efe9dc", 7, false);
	mat(kit, KIND_CLOTH);
	for (const float y: {0.05f, 0.11f, 0.17f}) kit.torus({0, y, 0}, 0.085f, 0.025f, "e6d8b4", 8, 3);
}

// Spread out to dry: one steps over it.
static void spread_net(MeshKit& kit) {
	constexpr int MESHES = 9;
	constexpr float HALF = 0.95f, DEEP = 0.7f, THREAD = 0.013f;
	const Colour twine = "5f7468", rope = "d8c49a";
	const auto at = [](float x, float z) {  // it has not fallen quite straight
		return vec3(HALF * x + 0.07f * std::sin(2.6f * z), 0.014f, DEEP * z + 0.09f * std::sin(2.1f * x + 0.6f));
	};
	const auto thread = [&](vec3 a, vec3 b, float half, Colour colour) {
		const vec3 way = glm::normalize(b - a), side = vec3(-way.z, 0, way.x) * half;
		kit.quad(a - side, a + side, b + side, b - side, colour);
	};
	mat(kit, KIND_PLAIN);
	for (int i = 1; i < 2 * MESHES; ++i)
		for (const float lean: {-1.f, 1.f}) {
			// Along x + lean * z = c, from edge to edge.
			const float c = 2 * float(i) / MESHES - 2, low = std::max(-1.f, c - 1), high = std::min(1.f, c + 1);
			thread(at(low, lean * (c - low)), at(high, lean * (c - high)), THREAD, twine);
		}
	mat(kit, KIND_CLOTH);
	constexpr int STEPS = 4;
	for (int i = 0; i < STEPS; ++i) {
		const float a = -1 + 2 * float(i) / STEPS, b = a + 2.f / STEPS;
		for (const float end: {-1.f, 1.f})
			thread(at(a, end), at(b, end), 0.026f, rope), thread(at(end, a), at(end, b), 0.02f, rope);
	}
	mat(kit, KIND_GLAZE);
	for (int i = 0; i < 6; ++i)
		kit.sphere(at(-0.85f + 0.34f * float(i), -1) + vec3(0, 0.05f, 0), {0.075f, 0.06f, 0.06f}, "d9763a", 6, 3);
}

// A whole trunk, bleached and rounded by the sea.
static void drift_log(MeshKit& kit) {
	const Colour grey = "c3b59c";
	mat(kit, KIND_WOOD);
	kit.rod({-0.95f, 0.09f, 0.06f}, {0.1f, 0.12f, 0}, 0.11f, 0.15f, grey, 8);
	kit.rod({0.1f, 0.12f, 0}, {0.85f, 0.14f, 0.1f}, 0.15f, 0.17f, grey.darkened(0.04f), 8);
	for (int i = 0; i < 5; ++i) {
		const float a = 1.25f * float(i) + 0.3f;
		kit.rod({0.84f, 0.15f, 0.1f}, {1.12f, 0.16f + 0.14f * std::sin(a), 0.1f + 0.3f * std::cos(a)}, 0.07f, 0.022f,
			grey.darkened(0.1f), 5);
	}
	kit.rod({-0.35f, 0.14f, 0}, {-0.5f, 0.3f, -0.24f}, 0.045f, 0.02f, grey.lightened(0.06f), 5);
}

// And what their diggers have thrown out.
static void crab_holes(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_PLAIN);
	for (int i = 0; i < 3; ++i) {
		const float far = i ? draw(rng, 0.25, 0.42) : 0, where = any_angle(rng), size = draw(rng, 0.045, 0.07);
		const vec3 hole = out_at(where) * far;
		kit.disc(hole + vec3(0, 0.006f, 0), size, "75603f", 8);
		for (int k = 0; k < 7; ++k) {
			const float way = where + draw(rng, -1.1, 1.1), off = size + draw(rng, 0.03, 0.15);
			kit.sphere(hole + out_at(way) * off + vec3(0, 0.008f, 0), vec3(draw(rng, 0.014, 0.024)), "c9ae78", 4, 2);
		}
	}
}

// At anchor: its rope goes down over the bow.
static void moored_boat(MeshKit& kit) {
	kit.push_at({0, -0.1f, 0});
	BuildingModels::build(kit, "rowboat");
	kit.pop();
	mat(kit, KIND_CLOTH);
	kit.rod({1.38f, 0.5f, 0}, {2.24f, -0.09f, 0.12f}, 0.02f, 0.02f, "d8c49a", 4);
}

// Where a street ends at a river: steps that go down into the water, toward +x, for whoever washes or fetches some.
// They stand on its bed, six tenths of a tile below the street.
static void water_steps(MeshKit& kit) {
	const Colour stone = "b3ac9c";
	constexpr struct {
		float from, to, top;
	} steps[] = {{-0.7f, -0.08f, 0.625f}, {-0.08f, 0.22f, 0.55f}, {0.22f, 0.52f, 0.465f}, {0.52f, 0.84f, 0.38f}};
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(steps)); ++i)
		for (int k = 0; k < 3; ++k) {
			const auto& step = steps[i];
			kit.box({(step.from + step.to) / 2, step.top / 2, -0.65f + 0.65f * float(k)},
				{step.to - step.from - 0.015f, step.top, 0.635f}, stone.darkened(0.06f * float((2 * i + k) % 3)));
		}
	Rng rng(3);
	for (const float side: {-1.f, 1.f})  // field stones hold the bank on both sides
		for (int i = 0; i < 4; ++i) {
			const float size = 0.3f - 0.04f * float(i);
			hewn_stone(kit, {-0.3f + 0.34f * float(i), 0, side * (1.14f + 0.05f * float(i % 2))},
				{size, 0.72f - 0.1f * float(i), 0.85f * size}, stone.darkened(0.05f * float(i)), rng, float(i), 0.2f);
		}
}

// Where a creek begins: water wells up between rocks and runs down over ledges into its bed, toward +z.
static void spring(MeshKit& kit) {
	kit.push_at({0, 0.36f, 0});
	Rng rng(7);
	constexpr struct {
		vec3 foot, size;
		float block;
	} rocks[] = {{{-0.66f, -0.12f, -0.14f}, {0.52f, 0.66f, 0.4f}, 0.15f},
		{{0.7f, -0.12f, -0.1f}, {0.46f, 0.5f, 0.4f}, 0.1f}, {{0.03f, -0.1f, -0.4f}, {0.42f, 0.56f, 0.22f}, 0.2f},
		{{-1.1f, -0.16f, 0.42f}, {0.32f, 0.36f, 0.36f}, 0}, {{1.14f, -0.16f, 0.4f}, {0.3f, 0.28f, 0.36f}, 0},
		{{-0.74f, -0.18f, 0.78f}, {0.22f, 0.2f, 0.2f}, 0}, {{0.66f, -0.2f, 0.6f}, {0.2f, 0.22f, 0.18f}, 0},
		{{0.98f, -0.2f, 0.98f}, {0.16f, 0.17f, 0.15f}, 0}, {{0, -0.1f, -0.06f}, {0.4f, 0.3f, 0.26f}, 0.3f},
		{{0.06f, -0.16f, 0.24f}, {0.44f, 0.22f, 0.26f}, 0.3f}, {{-0.08f, -0.2f, 0.52f}, {0.4f, 0.15f, 0.24f}, 0.3f}};
	mat(kit, KIND_STONE);
	for (int i = 0; i < int(std::size(rocks)); ++i) {
		const vec3 sunk(0, rocks[i].foot.y + 0.36f, 0);  // they stand on the bed
		hewn_stone(kit, rocks[i].foot - sunk, rocks[i].size + sunk, Colour("a39a86").darkened(0.05f * float(i % 3)),
			rng, 0.5f * float(i), rocks[i].block);
	}
	// Dark where it lies on a ledge, light where it falls.
	mat(kit, KIND_GLAZE);
	constexpr struct {
		float z, y, half, aside;
	} run[] = {{-0.3f, 0.23f, 0.09f, 0}, {0.1f, 0.21f, 0.15f, 0.02f}, {0.2f, 0.085f, 0.17f, 0.04f},
		{0.42f, 0.07f, 0.25f, 0.05f}, {0.5f, -0.03f, 0.26f, 0}, {0.7f, -0.04f, 0.31f, -0.05f},
		{0.8f, -0.13f, 0.34f, -0.06f}};
	constexpr int STRANDS = 5;
	for (int k = 0; k + 1 < int(std::size(run)); ++k)
		for (int i = 0; i < STRANDS; ++i) {
			const auto at = [&](int strand, int place) {
				const auto& one = run[place];
				const float side = 2 * float(strand) / STRANDS - 1;
				return vec3(one.aside + one.half * side, one.y - 0.02f * side * side,
					one.z + 0.03f * std::sin(2.6f * float(strand)));
			};
			const Colour water = k % 2 && (i + k) % 3 == 0 ? "8fb0ad" : k % 2 ? "7d9f9a" : "5f837e";
			kit.quad(at(i, k), at(i, k + 1), at(i + 1, k + 1), at(i + 1, k), water);
		}
	kit.pop();
}

static constexpr Recipe rows[] = {
	{"beach_plank", always_same<beach_plank>, {.w = 2, .solid = false, .height = 0.08f}},
	{"net_float", always_same<net_float>, {.solid = false, .height = 0.11f}},
	{"buoy", always_same<buoy>, {.solid = false, .height = 0.81f}},
	{"net_stake", always_same<net_stake>, {.solid = false, .height = 0.8f}},
	{"spread_net", always_same<spread_net>, {.w = 2, .d = 2, .solid = false, .height = 0.13f}},
	{"drift_log", always_same<drift_log>, {.w = 2, .solid = false, .height = 0.32f}},
	{"crab_holes", by_chance<crab_holes>, {.solid = false, .height = 0.03f}},
	{"moored_boat", always_same<moored_boat>, {.w = 4, .d = 2, .solid = false, .height = 0.6f}},
	{"spring", always_same<spring>, {.w = 3, .d = 2, .solid = false, .height = 0.96f}},
	{"water_steps", always_same<water_steps>, {.w = 2, .d = 3, .solid = false, .height = 0.72f}},
};
constinit const Family PropModels::SHORE = rows;
