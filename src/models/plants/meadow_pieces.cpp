// What one finds on wide lawns and in clearings. All of it is low: nobody has to walk around it.
#include "models/outdoors/rocks.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

void PropModels::mossy_bark(MeshKit& kit, size_t first) {
	for (size_t i = first; i < kit.corners.size(); ++i)
		if (kit.corners[i].kind == KIND_WOOD) kit.corners[i].colour.a = MOSSY;
}

// A trunk that has sunk in for half of its thickness, with a quilt of moss and whole families of mushrooms.
static void mossy_log(MeshKit& kit, Rng& rng) {
	const Colour bark = "6b5743", wood = "c9a274";
	const vec3 from(-1.2f, 0.115f, 0.16f), knee(0.1f, 0.13f, -0.02f), to(1.15f, 0.11f, -0.02f);
	const vec3 way = glm::normalize(knee - from);
	mat(kit, KIND_WOOD);
	const int first = kit.vertex_count();
	kit.rod(from, knee, 0.222f, 0.215f, bark, 11);
	kit.rod(knee, to, 0.215f, 0.165f, bark.darkened(0.04f), 11);
	kit.spherize(first, {0, -0.6f, 0}, 0.2f);
	kit.rod({0.45f, 0.2f, 0.08f}, {0.68f, 0.3f, 0.42f}, 0.07f, 0.04f, bark, 6);
	kit.rod({-0.4f, 0.2f, -0.06f}, {-0.52f, 0.38f, -0.3f}, 0.055f, 0.03f, bark.darkened(0.05f), 6);
	mossy_bark(kit, size_t(first));
	for (int ring = 0; ring < 3; ++ring)
		kit.disc(from - way * (0.004f + 0.003f * float(ring)), 0.205f - 0.065f * float(ring),
			ring % 2 ? wood.darkened(0.16f) : wood, 11, basis_up(-way));
	mat(kit, KIND_GRASS, BURIED);
	for (const vec3& fern: {vec3(-0.86f, 0.3f, 0.02f), vec3(0.02f, 0.31f, -0.06f), vec3(0.62f, 0.26f, -0.08f)})
		for (int i = 0; i < 6; ++i)
			leaf_out(kit, fern, 1.05f * float(i) + 4 * fern.x, draw(rng, 0.15, 0.24), 0.035f, 0.09f, 0.07f,
				vary("5f8a3a", rng, 0.12f));
	mat(kit, KIND_PLAIN);
	for (const vec3& shelf: {vec3(-0.72f, 0.19f, 0.33f), vec3(-0.58f, 0.12f, 0.35f), vec3(0.26f, 0.17f, 0.19f)})
		kit.sphere(shelf, {0.1f, 0.03f, 0.075f}, "e0b982", 8, 3);
	struct Family {
		vec2 at;
		Colour cap;
	};
	for (const Family& one: {Family{{-0.2f, 0.42f}, "c9823c"}, Family{{0.95f, 0.26f}, "c04a36"}})
		for (int i = 0; i < 4; ++i) {
			const float a = 2.4f * float(i) + 0.6f, off = i ? 0.13f + 0.02f * float(i) : 0, size = 1 - 0.17f * float(i);
			mushroom(kit, {one.at.x + off * std::cos(a), 0, one.at.y + 0.8f * off * std::sin(a)},
				{.height = 0.25f * size, .radius = 0.1f * size, .cap = vary(one.cap, rng, 0.08f), .spot = "f3e2c4"});
		}
}

// In one night they have come up in a round, where the grass is greenest. Who steps into it may make a wish.
static void fairy_ring(MeshKit& kit, Rng& rng) {
	constexpr int COUNT = 17;
	constexpr float RADIUS = 1.02f;
	for (int i = 0; i < COUNT; ++i) {
		const float a = 2 * PI * (float(i) + draw(rng, -0.3, 0.3)) / COUNT, size = draw(rng, 0.5, 1.1);
		const vec3 foot = out_at(a) * (RADIUS + draw(rng, -0.09, 0.09)) * vec3(1, 0, 0.85f);
		mushroom(kit, foot,
			{.height = 0.23f * size,
				.radius = 0.115f * size,
				.cap = vary(i % 5 == 3 ? "e8cfa4" : "c84a36", rng, 0.08f),
				.spot = "fbf3e4"});
	}
	mat(kit, KIND_GRASS, 0.45f);
	for (int i = 0; i < 150; ++i) {
		const float a = 2.39996f * float(i), out = draw(rng, 0.8, 1.24), height = draw(rng, 0.08, 0.2);
		blade(kit, out_at(a) * out * vec3(1, 0, 0.85f) - vec3(0, 0.01f, 0), a + draw(rng, -1, 1), height, 0.035f,
			0.35f * height, vary("3f7434", rng, 0.1f));
	}
}

static void foxglove(MeshKit& kit, vec3 foot, float height, Colour bells, Rng& rng) {
	const float lean = any_angle(rng);
	const vec3 top = foot + out_at(lean) * 0.07f + vec3(0, height, 0);
	mat(kit, KIND_GRASS, 0.25f);
	kit.rod(foot, top, 0.014f, 0.007f, "5d8045", 4);
	for (int i = 0; i < 6; ++i)
		leaf_out(kit, foot + vec3(0, 0.03f, 0), 1.05f * float(i) + lean, draw(rng, 0.2, 0.28), 0.055f, 0.09f, 0.05f,
			vary("5b8743", rng, 0.08f));
	mat(kit, KIND_PLAIN, 0.4f);
	for (int i = 0; i < 13; ++i) {  // the lowest are open, those at the tip still buds
		const float part = float(i) / 13, size = 1 - 0.72f * part;
		const vec3 way = out_at(2.39996f * float(i)),
				   at = glm::mix(foot, top, 0.36f + 0.62f * part) + 0.045f * size * way;
		kit.sphere(at, vec3(0.034f, 0.046f, 0.034f) * size, vary(bells, rng, 0.07f), 6, 3,
			basis_up(glm::normalize(way - vec3(0, 0.6f, 0))));
	}
}

static void foxgloves(MeshKit& kit, Rng& rng) {
	constexpr Colour bells[] = {"b0569a", "c777ae", "e6cbe0"};
	for (int i = 0; i < 7; ++i) {
		const vec3 foot = out_at(2.39996f * float(i)) * 0.2f * std::sqrt(float(i)) * vec3(1, 0, 0.8f);
		foxglove(kit, foot, draw(rng, 0.42, 0.72), bells[i % 3 == 2 ? 2 : i % 2], rng);
	}
}

// From a cart that went no further. It has sunk in askew, and the grass has come up between its spokes.
static void old_wheel(MeshKit& kit, Rng& rng) {
	constexpr int SPOKES = 10, FELLOES = 5;
	constexpr float RIM = 0.62f;
	const Colour wood = "8d7458", iron = "6e5a4c";
	kit.push(glm::translate(mat4(1), vec3(0, 0.06f, 0)) * mat4(pitched(0.12f) * rolled(0.1f)));
	mat(kit, KIND_WOOD);
	for (int i = 0; i < SPOKES; ++i) {
		if (i == 3) continue;  // broken out long ago
		const vec3 way = out_at(2 * PI * float(i) / SPOKES);
		kit.rod(0.1f * way, RIM * way, 0.034f, 0.028f, vary(wood, rng, 0.1f), 6);
	}
	for (int i = 0; i < FELLOES; ++i)
		for (int part = 0; part < 4; ++part) {
			const float from = 2 * PI * (float(i) + 0.25f * float(part)) / FELLOES, to = from + 0.5f * PI / FELLOES;
			kit.rod(RIM * out_at(from), RIM * out_at(to), 0.062f, 0.062f, wood.darkened(i % 2 ? 0.02f : 0.1f), 6);
		}
	kit.cylinder({0, -0.09f, 0}, 0.145f, 0.125f, 0.21f, wood.lightened(0.04f), 10);
	mat(kit, KIND_METAL);
	kit.torus({0, 0, 0}, RIM + 0.065f, 0.02f, iron, 30, 5);
	kit.cylinder({0, 0.11f, 0}, 0.07f, 0.06f, 0.03f, iron.darkened(0.1f), 9);
	kit.pop();
	mat(kit, KIND_GRASS, BURIED);
	for (int i = 0; i < 210; ++i) {
		const float a = 2.39996f * float(i), out = 0.95f * std::sqrt(draw(rng, 0.02, 1)),
					height = draw(rng, 0.14, 0.34);
		blade(kit, out * out_at(a), a + draw(rng, -1, 1), height, 0.036f, 0.4f * height, vary("4f7f3a", rng, 0.1f));
	}
}

// Flat, sunk in to its rim; snow hides it.
static void step_stone(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_STONE, LIES_FLAT);
	worn_stone(kit, {0, -0.045f, 0}, {0.36f, 0.095f, 0.29f}, "d0c8b4", rng, 0, 0.35f);
}

// Half a trunk on two short ones: where a way ends, one sits down before going back.
static void rest_log(MeshKit& kit, Rng& rng) {
	const Colour bark = "6b5743", wood = "c0a078";
	mat(kit, KIND_WOOD);
	for (const float x: {-0.5f, 0.48f}) kit.rod({x, 0.06f, -0.2f}, {x + 0.03f, 0.06f, 0.2f}, 0.12f, 0.12f, bark, 9);
	const int first = kit.vertex_count();
	kit.rod({-0.82f, 0.2f, 0}, {0.8f, 0.21f, 0.02f}, 0.17f, 0.16f, bark.lightened(0.04f), 10);
	mossy_bark(kit, size_t(first));
	kit.box({0, 0.325f, 0.01f}, {1.56f, 0.075f, 0.31f}, wood);  // hewn flat, and polished by those who sat there
	Rng& own = rng;
	mat(kit, KIND_STONE);
	for (int i = 0; i < 4; ++i) {
		const float size = draw(own, 0.08, 0.15);
		worn_stone(kit, {-0.85f + 0.55f * float(i), -0.03f, i % 2 ? 0.3f : -0.27f}, {size, 0.9f * size, 0.85f * size},
			"a39c8c", own, float(i));
	}
	mat(kit, KIND_GRASS, 0.45f);
	for (int i = 0; i < 80; ++i) {
		const float x = draw(own, -0.98, 0.98), side = i % 3 ? -1.f : 1.f, height = draw(own, 0.1, 0.24);
		blade(kit, {x, -0.01f, side * draw(own, 0.14, 0.3)}, any_angle(own), height, 0.035f, 0.4f * height,
			vary("4f7f3a", own, 0.1f));
	}
}

// Whoever comes by puts one more on top.
static void cairn(MeshKit& kit, Rng& rng) {
	mat(kit, KIND_STONE);
	float top = -0.05f;
	for (int i = 0; i < 6; ++i) {
		const float wide = 0.34f - 0.048f * float(i), high = draw(rng, 0.1, 0.14) * (1 - 0.07f * float(i));
		const float x = draw(rng, -0.03, 0.03), z = draw(rng, -0.03, 0.03);
		hewn_stone(kit, {x, top, z}, {wide, high, 0.84f * wide},
			vary(i % 2 ? "bdb5a3" : "a59d8f", rng, 0.08f).faded(i ? BARE : WORN), rng, any_angle(rng), 0.2f);
		top += 0.82f * high;
	}
	for (int i = 0; i < 6; ++i) {
		const float size = draw(rng, 0.07, 0.13);
		worn_stone(kit, out_at(1.1f * float(i)) * draw(rng, 0.36, 0.5) - vec3(0, 0.03f, 0),
			{size, 0.8f * size, 0.9f * size}, "a09887", rng, float(i));
	}
}

static constexpr Recipe rows[] = {
	{"rest_log", by_chance<rest_log>, {.w = 2, .height = 0.4f, .foot_shade = true, .bulk = Bulk::large}},
	{"step_stone", by_chance<step_stone>, {.height = 0.08f, .flat = true}},
	{"cairn", by_chance<cairn>, {.height = 0.7f, .foot_shade = true, .bulk = Bulk::small}},
	{"mossy_log", by_chance<mossy_log>,
		{.w = 3, .height = 0.4f, .foot_shade = true, .bulk = Bulk::large, .snow = {0.12f, 0.14f}}},
	{"fairy_ring", by_chance<fairy_ring>, {.w = 3, .d = 2, .height = 0.3f, .flat = true, .seen = Seen::until_winter}},
	{"foxgloves", by_chance<foxgloves>, {.height = 0.75f, .seen = Seen::until_winter}},
	{"old_wheel", by_chance<old_wheel>, {.w = 2, .d = 2, .height = 0.4f, .foot_shade = true, .bulk = Bulk::large}},
};
constinit const Family PropModels::MEADOW = rows;
