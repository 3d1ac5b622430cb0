#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

static void spotted_cap(MeshKit& kit, const Look& look) {
	struct Spot {
		float angle, height, size;
	};
	static constexpr Spot spots[] = {{0, 0.405f, 0.035f}, {0.9f, 0.3f, 0.022f}, {2.2f, 0.31f, 0.024f},
		{3.6f, 0.3f, 0.022f}, {5, 0.32f, 0.024f}, {1.6f, 0.36f, 0.02f}, {4.3f, 0.37f, 0.02f}, {0.3f, 0.25f, 0.02f},
		{2.8f, 0.25f, 0.018f}, {1.2f, 0.26f, 0.02f}};
	const Colour c = look.c;
	const Pose pose(kit, pitched(-0.4f));
	lathe(kit, {}, {{0.085f, 0}, {0.09f, 0.03f}, {0.07f, 0.18f}, {0.065f, 0.27f}}, look.c2, {.sides = 9});
	lathe(kit, {}, {{0.03f, 0.24f}, {0.22f, 0.24f}, {0.25f, 0.28f}, {0.22f, 0.37f}, {0.13f, 0.44f}, {0, 0.46f}}, c,
		{.sides = 16,
			.bands = {look.c2.darkened(0.12f), c.darkened(0.08f), c, c.lightened(0.04f), c.lightened(0.06f)}});
	for (const auto& [angle, height, size]: spots) {
		const float level = height + 0.05f;
		const vec3 toward = height > 0.4f ? UP : around(angle);
		spot(kit, {0, level, 0}, toward, vec2(1.25f * size), look.c3);
	}
}

static void brown_caps(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	for (const float s: {1.f, 0.7f}) {
		const Pose pose(kit, rolled(s == 1 ? 0.2f : -0.3f) * pitched(-0.4f) * s,
			s == 1 ? vec3(-0.07f, 0, 0) : vec3(0.15f, 0, 0.06f));
		lathe(kit, {}, {{0.07f, 0}, {0.075f, 0.03f}, {0.06f, 0.16f}, {0.055f, 0.24f}}, look.c2, {.sides = 9});
		lathe(kit, {}, {{0.03f, 0.21f}, {0.2f, 0.2f}, {0.23f, 0.23f}, {0.2f, 0.29f}, {0.11f, 0.33f}, {0, 0.34f}}, c,
			{.sides = 14,
				.bands = {look.c2.darkened(0.15f), c.darkened(0.1f), c, c.lightened(0.05f), c.lightened(0.08f)}});
	}
}

static void funnels(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	for (const float s: {1.f, 0.75f}) {
		const Pose pose(kit, pitched(-0.45f) * rolled(s == 1 ? 0.2f : -0.2f) * s,
			s == 1 ? vec3(-0.1f, 0, 0.05f) : vec3(0.1f, 0, -0.05f));
		lathe(kit, {},
			{{0.04f, 0}, {0.05f, 0.1f}, {0.08f, 0.2f}, {0.17f, 0.3f}, {0.2f, 0.33f}, {0.18f, 0.35f}, {0.1f, 0.32f},
				{0, 0.29f}},
			c,
			{.sides = 14,
				.bands = {c.darkened(0.08f), c.darkened(0.05f), c, c.lightened(0.05f), c, c.darkened(0.08f),
					c.darkened(0.12f)},
				.lobes = 5,
				.depth = 0.12f});
	}
}

static void bell(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, pitched(-0.4f));
	lathe(kit, {}, {{0.065f, 0}, {0.07f, 0.04f}, {0.055f, 0.22f}, {0.05f, 0.3f}}, look.c2, {.sides = 8});
	lathe(kit, {},
		{{0.03f, 0.26f}, {0.17f, 0.24f}, {0.19f, 0.27f}, {0.16f, 0.38f}, {0.09f, 0.5f}, {0.03f, 0.54f}, {0, 0.545f}}, c,
		{.sides = 14,
			.bands = {look.c2.darkened(0.2f), c.darkened(0.1f), c, c.lightened(0.05f), c.lightened(0.08f),
				c.lightened(0.1f)}});
	for (int i = 0; i < 5; ++i)
		spot(kit, {0, 0.32f + 0.1f * rnd(i, 3), 0}, around(i, 5, 0.3f), vec2(0.022f), c.lightened(0.3f));
}

static void mushroom(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"spotted", spotted_cap, {"red_mushroom"}},
		{"cap", brown_caps, {"common_mushroom"}}, {"funnel", funnels, {"chanterelle"}},
		{"bell", bell, {"purple_mushroom"}}};
	chosen(look, forms)(kit, look);
}

static void morel(MeshKit& kit, const Look& look) {
	const Colour c = look.c, c3 = look.c3;
	const Pose pose(kit, leaned(0.2f) * rolled(0.12f));
	lathe(kit, {}, {{0.075f, 0}, {0.085f, 0.04f}, {0.075f, 0.14f}, {0.07f, 0.2f}}, look.c2, {.sides = 9});
	lathe(kit, {},
		{{0.06f, 0.16f}, {0.13f, 0.19f}, {0.155f, 0.27f}, {0.15f, 0.36f}, {0.13f, 0.45f}, {0.09f, 0.53f},
			{0.04f, 0.58f}, {0, 0.6f}},
		c,
		{.sides = 21,
			.bands = {c, c3, c, c3, c, c3, c},
			.lobes = 7,
			.depth = 0.2f,
			.stripes = {c.lightened(0.08f), c3, c}});
}

static constexpr Recipe rows[] = {
	{"mushroom", mushroom, {"d8382a", "f0e8d8", "f8f2e6"}},
	{"morel", morel, {"b0845a", "e8d8b0", "6a4a2a"}},
};
constinit const Family ItemModels::MUSHROOMS = rows;
