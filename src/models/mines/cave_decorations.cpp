// What stands along the walls of the mines.
#include "models/furniture/furniture.h"
#include "models/mines/mine_kit.h"
#include "models/plants/plants.h"

using namespace PropModels;

namespace {
std::vector<RockFace> stone(MeshKit& kit, Rng& rng, vec3 centre, vec3 radii, Colour colour, int segments, float jitter,
	const RockProfile& profile) {
	mat(kit, KIND_STONE);
	return rock(kit, centre, radii, colour, rng, segments, jitter, profile);
}

void moss(MeshKit& kit, vec3 at, vec3 radii) {
	mat(kit, KIND_GRASS);
	kit.sphere(at, radii, "5f7a45", 6, 3, mat3(1), 0.2f);
}

// ---- crystals
void grow(MeshKit& kit, Rng& rng, Surface kind, Colour colour, float amount, std::initializer_list<Crystal> all) {
	mat(kit, kind);
	for (const Crystal& one: all) crystal(kit, one, vary(colour, rng, amount));
}

void mine_crystals(MeshKit& kit, const ModelParams& params, Rng& rng) {
	stone(kit, rng, {}, {0.32f, 0.2f, 0.3f}, "5d5866", 7, 0.12f, ROCK_FLAT);
	grow(kit, rng, KIND_GLOW, hex(params.c, "7fd8ff"), 0.08f,
		{{{0, 0.1f, -0.02f}, {0.05f, 1, 0.1f}, 0.09f, 0.72f},
			{{-0.14f, 0.08f, 0.06f}, {-0.55f, 0.9f, 0.25f}, 0.07f, 0.46f},
			{{0.15f, 0.08f, 0.04f}, {0.5f, 0.9f, 0.2f}, 0.065f, 0.42f},
			{{0.04f, 0.06f, 0.16f}, {0.1f, 0.7f, 0.8f}, 0.05f, 0.3f},
			{{-0.05f, 0.06f, -0.16f}, {-0.2f, 0.8f, -0.5f}, 0.05f, 0.3f}});
}

void ice_crystals(MeshKit& kit, Rng& rng) {
	stone(kit, rng, {}, {0.34f, 0.2f, 0.3f}, "7a8ea4", 7, 0.12f, ROCK_FLAT);
	grow(kit, rng, KIND_GLASS, "bfe8ff", 0.06f,
		{{{0, 0.1f, -0.02f}, {0.1f, 1, 0.05f}, 0.12f, 1}, {{-0.16f, 0.08f, 0.06f}, {-0.6f, 0.9f, 0.25f}, 0.08f, 0.6f},
			{{0.17f, 0.08f, 0.04f}, {0.55f, 0.9f, 0.2f}, 0.08f, 0.55f},
			{{0.04f, 0.06f, 0.18f}, {0.1f, 0.6f, 0.8f}, 0.06f, 0.35f}});
}

void void_crystals(MeshKit& kit, Rng& rng) {
	stone(kit, rng, {}, {0.3f, 0.16f, 0.28f}, "2e2838", 7, 0.12f, ROCK_FLAT);
	grow(kit, rng, KIND_GLOW, "a070ff", 0.08f,
		{{{0, 0.08f, 0}, {0, 1, 0.1f}, 0.1f, 1.15f}, {{-0.15f, 0.06f, 0.05f}, {-0.5f, 0.9f, 0.2f}, 0.07f, 0.6f},
			{{0.14f, 0.06f, 0.08f}, {0.45f, 0.9f, 0.3f}, 0.06f, 0.5f}});
}

// ---- mushrooms
void toadstool(MeshKit& kit, vec3 foot, float h, float r, Colour cap, Colour stem, Colour spot) {
	mushroom(kit, foot, {.height = h, .radius = r, .cap = cap, .stem = stem, .spot = spot, .spot_kind = KIND_GLOW});
}

void mine_mushroom(MeshKit& kit) {
	toadstool(kit, {-0.06f, 0, -0.02f}, 0.62f, 0.3f, "8e5ab8", "e6dccb", "d6f58a");
	toadstool(kit, {0.24f, 0, 0.18f}, 0.3f, 0.13f, "a36fca", "e6dccb", "d6f58a");
	toadstool(kit, {-0.28f, 0, 0.22f}, 0.2f, 0.09f, "7d4ea6", "e6dccb", "d6f58a");
}

void glow_shroom(MeshKit& kit, Rng& rng) {
	constexpr Colour CAPS[] = {"2fb8a0", "8a5ad8", "40c8e0"};
	const Colour cap = CAPS[rng.raw() % 3];
	toadstool(kit, {-0.04f, 0, -0.04f}, 0.85f, 0.36f, cap, "e8e2d0", "e8ff9a");
	toadstool(kit, {0.26f, 0, 0.16f}, 0.42f, 0.18f, cap.lightened(0.15f), "e8e2d0", "e8ff9a");
	toadstool(kit, {-0.28f, 0, 0.22f}, 0.3f, 0.13f, cap.darkened(0.1f), "e8e2d0", "e8ff9a");
	mat(kit, KIND_GLOW);
	for (int i = 0; i < 5; ++i) {
		const float x = draw(rng, -0.35, 0.35), z = draw(rng, -0.3, 0.35);
		kit.sphere({x, 0.02f, z}, {0.03f, 0.02f, 0.03f}, "c8ff7a", 5, 3);
	}
}

// ---- rock and timber
void cave_wall_chunk(MeshKit& kit, Rng& rng) {
	stone(kit, rng, {0, 0, -0.04f}, {0.6f, 1.25f, 0.56f}, "5e544b", 7, 0.1f, ROCK_BLOCK);
	stone(kit, rng, {0.08f, 1, -0.1f}, {0.38f, 0.64f, 0.36f}, "675c52", 6, 0.12f, ROCK_ROUND);
	stone(kit, rng, {-0.3f, 0, 0.34f}, {0.26f, 0.34f, 0.2f}, "6b6056", 6, 0.14f, ROCK_ROUND);
}

void stalagmite(MeshKit& kit, Rng& rng) {
	stone(kit, rng, {-0.05f, 0, -0.03f}, {0.3f, 1.1f, 0.28f}, "8a7c6c", 7, 0.1f, ROCK_SPIRE);
	stone(kit, rng, {0.22f, 0, 0.2f}, {0.16f, 0.5f, 0.15f}, "958674", 6, 0.1f, ROCK_SPIRE);
	stone(kit, rng, {-0.25f, 0, 0.22f}, {0.1f, 0.24f, 0.1f}, "9a8b79", 5, 0.1f, ROCK_SPIRE);
}

void mine_support(MeshKit& kit, Rng& rng) {
	const Colour post = "7a5432";
	mat(kit, KIND_WOOD);
	kit.box({-0.36f, 0.8f, 0}, {0.14f, 1.6f, 0.14f}, post);
	kit.box({0.36f, 0.8f, 0}, {0.14f, 1.6f, 0.14f}, post.darkened(0.1f));
	kit.box({0, 1.64f, 0}, {1, 0.16f, 0.18f}, "8a6038");
	kit.box({0.2f, 1.4f, 0}, {0.36f, 0.08f, 0.1f}, "6e4a2c", rolled(0.6f));
	mat(kit, KIND_METAL);
	kit.rod({-0.12f, 1.56f, 0.06f}, {-0.12f, 1.26f, 0.06f}, 0.01f, 0.01f, "3a3430", 4);
	kit.box({-0.12f, 1.24f, 0.06f}, {0.12f, 0.04f, 0.12f}, "3a3430");
	mat(kit, KIND_GLOW);
	kit.box({-0.12f, 1.15f, 0.06f}, {0.09f, 0.14f, 0.09f}, "ffc860");
	stone(kit, rng, {0.3f, 0, 0.3f}, {0.16f, 0.12f, 0.14f}, "7a6a5a", 6, 0.15f, ROCK_ROUND);
}

// ---- ruins
void ruin_pillar(MeshKit& kit, Rng& rng) {
	const Colour colour = "9a9484";
	const float tall = draw(rng, 0.9, 1.5);
	mat(kit, KIND_STONE);
	kit.box({0, 0.1f, 0}, {0.78f, 0.2f, 0.78f}, colour.darkened(0.12f));
	kit.cylinder({0, 0.2f, 0}, 0.27f, 0.25f, tall, colour, 10);
	for (int k = 0; k < 8; ++k) {
		const float angle = 2 * PI * float(k) / 8;
		kit.box(around(angle) * 0.255f + vec3(0, 0.2f + 0.5f * tall, 0), {0.04f, 0.96f * tall, 0.04f},
			colour.darkened(0.15f), yawed(-angle));
	}
	stone(kit, rng, {0, 0.2f + tall - 0.08f, 0}, {0.27f, 0.16f, 0.25f}, colour.lightened(0.04f), 6, 0.25f, ROCK_FLAT);
	stone(kit, rng, {0.36f, 0, 0.3f}, {0.2f, 0.18f, 0.18f}, colour, 6, 0.2f, ROCK_BLOCK);
	moss(kit, {-0.2f, 0.25f, 0.22f}, {0.18f, 0.08f, 0.14f});
}

void ruin_statue(MeshKit& kit) {
	const Colour colour = "8e8a7a";
	mat(kit, KIND_STONE);
	kit.box({0, 0.15f, 0}, {0.7f, 0.3f, 0.6f}, colour.darkened(0.15f));
	kit.box({0, 0.75f, 0}, {0.46f, 0.9f, 0.4f}, colour);
	kit.box({0, 1, 0.2f}, {0.12f, 0.26f, 0.1f}, colour.lightened(0.05f));
	kit.box({0, 1.24f, 0}, {0.5f, 0.1f, 0.44f}, colour.darkened(0.08f));
	for (const float x: {-0.11f, 0.11f}) {
		mat(kit, KIND_PLAIN);
		kit.box({x, 1.07f, 0.205f}, {0.1f, 0.05f, 0.02f}, "3a3832");
		mat(kit, KIND_GLOW);
		kit.box({x, 1.07f, 0.21f}, {0.04f, 0.025f, 0.012f}, "8ef0ff");
	}
	moss(kit, {0.18f, 1.3f, 0.1f}, {0.16f, 0.06f, 0.14f});
}

void ruin_brazier(MeshKit& kit) {  // its flames are alive: Light::fire
	mat(kit, KIND_STONE);
	kit.cylinder({}, 0.22f, 0.16f, 0.6f, "7a7466", 8);
	kit.cylinder({0, 0.6f, 0}, 0.18f, 0.34f, 0.2f, "8a8476", 10);
	mat(kit, KIND_GLOW);
	kit.disc({0, 0.805f, 0}, 0.29f, "d8501a", 10);
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 3; ++i) {
		const float turn = 2.1f * float(i);
		kit.rod(vec3(0, 0.83f, 0) + 0.24f * out_at(turn), vec3(0, 0.9f, 0) - 0.1f * out_at(turn), 0.045f, 0.035f,
			"3a2a22", 6);
	}
}

void obsidian_spike(MeshKit& kit) {
	mat(kit, KIND_GLASS);
	kit.cone({}, 0.22f, 1.15f, "2a2230", 6, rolled(0.08f));
	kit.cone({0.24f, 0, 0.12f}, 0.13f, 0.6f, "342a3a", 5, rolled(-0.25f));
	kit.cone({-0.22f, 0, 0.16f}, 0.1f, 0.42f, "2e2634", 5, rolled(0.3f));
	mat(kit, KIND_GLOW);
	kit.disc({0, 0.02f, 0}, 0.32f, "ff6a1a", 10);
}

constexpr Recipe rows[] = {
	{"mine_crystal_deco", mine_crystals, {.height = 0.82f, .light = {.radius = 2.3f, .colour = "7fd8ff"}}},
	{"ice_crystal_deco", by_chance<ice_crystals>, {.height = 1.15f, .light = {.radius = 1.8f, .colour = "9ad8ff"}}},
	{"void_crystal", by_chance<void_crystals>, {.height = 1.35f, .light = {.radius = 2.8f, .colour = "a070ff"}}},
	{"mine_mushroom", always_same<mine_mushroom>, {.height = 0.71f, .light = {.radius = 1.8f, .colour = "b89af0"}}},
	{"glow_shroom", by_chance<glow_shroom>, {.height = 0.95f, .light = {.radius = 2.6f, .colour = "6ff0c0"}}},
	{"mine_barrel", [](MeshKit& kit, const ModelParams&, Rng&) { barrel(kit, 0.3f, 0.74f, "9a6a3e", "56524d"); },
		{.height = 0.74f}},
	{"mine_crate", [](MeshKit& kit, const ModelParams&, Rng&) { crate(kit, 0.64f, "a0763f", "7a5530"); },
		{.height = 0.64f}},
	{"cave_wall_chunk", by_chance<cave_wall_chunk>, {.height = 1.64f}},
	{"stalagmite", by_chance<stalagmite>, {.height = 1.11f}},
	{"mine_support", by_chance<mine_support>, {.height = 1.75f, .light = {.radius = 2.8f, .colour = "ffc070"}}},
	{"ruin_pillar", by_chance<ruin_pillar>, {.height = 1.7f}},
	{"ruin_statue", always_same<ruin_statue>, {.height = 1.35f, .light = {.radius = 1.4f, .colour = "8ef0ff"}}},
	{"ruin_brazier", always_same<ruin_brazier>,
		{.height = 1.1f, .light = {.radius = 3.4f, .flame = {0, 0.8f, 0}, .fire = 0.75f, .colour = "ff9a4a"}}},
	{"obsidian_spike", always_same<obsidian_spike>, {.height = 1.2f, .light = {.radius = 1.8f, .colour = "ff6a1a"}}},
};
}
constinit const Family PropModels::CAVE_DECORATIONS = rows;
