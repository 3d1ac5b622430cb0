// Hearths under the open sky: last night's on the beach, and that of the one who is better left alone.
#include "models/outdoors/outdoor_kit.h"
#include "models/outdoors/rocks.h"
#include "models/plants/plants.h"

#include <cmath>

using namespace PropModels;

// Field stones around ash and charred wood: somebody sat here last night.
static void fire_ring(MeshKit& kit) {
	Rng rng(17);
	mat(kit, KIND_STONE);
	kit.disc({0, 0.008f, 0}, 0.47f, Colour("8a7a62").faded(BARE), 12);  // trodden and sooty
	kit.disc({0, 0.014f, 0}, 0.35f, Colour("4a433d").faded(BARE), 12);
	for (int i = 0; i < 9; ++i) {
		const vec3 at = out_at(2.4f * float(i)) * (0.08f + 0.024f * float(i)) + vec3(0, 0.014f, 0);
		kit.blob(at, {0.07f, 0.014f, 0.055f}, Colour(i % 3 ? "a8a098" : "6b635c").faded(BARE), 0.2f, 6, 2);
	}
	mat(kit, KIND_GLOW);  // below the ash it is still alive
	for (int i = 0; i < 7; ++i)
		kit.blob(out_at(2.4f * float(i) + 1) * (0.03f + 0.03f * float(i)) + vec3(0, 0.03f, 0), {0.045f, 0.03f, 0.04f},
			"e8672c", 0.2f, 6, 3);
	constexpr int STONES = 10;
	mat(kit, KIND_STONE);
	for (int i = 0; i < STONES; ++i) {
		const float size = draw(rng, 0.1, 0.14), tone = draw(rng, 0, 0.14);
		hewn_stone(kit, out_at((2 * PI) * float(i) / STONES) * 0.42f - vec3(0, 0.03f, 0),
			{size, 0.95f * size, 0.9f * size}, Colour("bdb3a2").darkened(tone).faded(BARE), rng, float(i));
	}
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 4; ++i) {
		const vec3 out = out_at(1.5f * float(i) + 0.4f), foot = 0.3f * out + vec3(0, 0.05f, 0);
		const vec3 burnt = -0.02f * out + vec3(0, 0.15f + 0.03f * float(i % 2), 0);
		kit.rod(foot, burnt, 0.045f, 0.034f, i % 2 ? "352c27" : "2a2422", 6);
		if (i % 2)
			kit.rod(foot + 0.1f * out - vec3(0, 0.035f, 0), foot, 0.048f, 0.045f, "7d6248", 6);  // not all of it burnt
	}
}

static void toadstools(MeshKit& kit) {
	for (int i = 0; i < 9; ++i) {
		const float turn = 0.35f + 0.68f * float(i), size = 0.1f + 0.035f * float((i * 5) % 4);
		const vec3 foot = (1.5f + 0.14f * std::sin(3 * float(i))) * out_at(turn);
		mushroom(kit, foot, {.height = 2.1f * size, .radius = 1.25f * size, .cap = i % 3 ? "c8402f" : "8d5bb0"});
	}
}

// What the witch cooks has been on the fire for years. Beside it stand what goes in and what came out.
static void witch_hearth(MeshKit& kit) {
	const Colour iron = "2f3436";
	mat(kit, KIND_PLAIN);
	kit.disc({0, 0.02f, 0}, 0.95f, "4a4038", 14);
	mat(kit, KIND_GLOW);
	for (int i = 0; i < 9; ++i)
		kit.blob(out_at(2.4f * float(i)) * (0.08f + 0.045f * float(i)) + vec3(0, 0.05f, 0), {0.09f, 0.06f, 0.08f},
			i % 2 ? "f08a2c" : "e85a24", 0.2f, 6, 3);
	mat(kit, KIND_STONE);
	for (int i = 0; i < 10; ++i)
		kit.blob(0.78f * out_at(2 * PI * float(i) / 10) + vec3(0, 0.07f, 0),
			{0.19f, 0.15f + 0.02f * float(i % 3), 0.17f}, Colour("8f8a90").darkened(0.05f * float(i % 3)), 0.25f, 7, 4);
	mat(kit, KIND_WOOD);
	const vec3 top(0, 2.15f, 0);
	for (int i = 0; i < 3; ++i) {
		const vec3 out = out_at(2 * PI * float(i) / 3 + PI);
		kit.rod(0.98f * out, top - 0.12f * out + vec3(0, 0.2f, 0), 0.06f, 0.045f, "5e4936", 7);
	}
	mat(kit, KIND_CLOTH);
	kit.torus(top, 0.09f, 0.035f, TWINE, 9, 4);
	mat(kit, KIND_METAL);
	for (const float x: {-0.56f, 0.56f}) kit.rod({x, 1.06f, 0}, top, 0.018f, 0.018f, iron, 4);
	constexpr vec2 pot[] = {
		{0.2f, 0.3f}, {0.5f, 0.42f}, {0.63f, 0.68f}, {0.57f, 0.94f}, {0.64f, 1.06f}, {0.56f, 1.07f}, {0.52f, 0.97f}};
	lathe(kit, vec3(0), pot, "33363c", 16);
	mat(kit, KIND_GLOW);
	kit.disc({0, 0.99f, 0}, 0.53f, "86e35c", 16);
	for (int i = 0; i < 6; ++i)
		kit.sphere(0.13f * std::sqrt(float(i)) * 1.3f * out_at(2.4f * float(i)) + vec3(0, 1, 0),
			vec3(0.05f + 0.02f * float(i % 3)), "b6f58a", 7, 4);
	mat(kit, KIND_WOOD);
	kit.rod({0.15f, 1, 0.1f}, {0.62f, 1.6f, 0.28f}, 0.028f, 0.028f, "b98a55", 5);
	constexpr vec2 stump[] = {{0.44f, -0.02f}, {0.34f, 0.1f}, {0.32f, 0.42f}, {0, 0.42f}};
	kit.push_at({-1.55f, 0, 0.25f});
	lathe(kit, vec3(0), stump, BARK.darkened(0.1f), 11);
	kit.disc({0, 0.425f, 0}, 0.3f, FRESH.darkened(0.1f), 11);
	constexpr Colour brews[] = {"b06ae0", "5fd0e0", "f0a03c"};
	for (int i = 0; i < 3; ++i) {
		const vec3 at = 0.16f * out_at(2.1f * float(i)) + vec3(0, 0.43f, 0);
		mat(kit, KIND_GLOW);
		kit.sphere(at + vec3(0, 0.09f, 0), 0.09f, brews[i], 8, 6);
		mat(kit, KIND_WOOD);
		kit.cylinder(at + vec3(0, 0.16f, 0), 0.03f, 0.035f, 0.09f, "a98258", 6);
	}
	kit.pop();
	toadstools(kit);
}

static constexpr Recipe rows[] = {
	{"fire_ring", always_same<fire_ring>,
		{.height = 0.22f,
			.foot_shade = true,
			.bulk = Bulk::small,
			.snow = {0.06f, 0.045f, 0.45f},
			.light = {2.6f, 0.7f, 1}}},
	{"witch_hearth", always_same<witch_hearth>,
		{.w = 4, .d = 3, .height = 2.4f, .bulk = Bulk::large, .light = {2.6f, 0.7f, 1}}},
};
constinit const Family PropModels::FIRES = rows;
