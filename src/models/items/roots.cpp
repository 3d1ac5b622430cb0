// What is pulled out of the ground: roots, garlic, leeks.
#include "models/items/kit.h"

using namespace ItemModels;

namespace {
struct Root {
	Points profile;  // heights along the axis, from the point
	int leaves;
	vec2 leaf;  // length, width
	vec3 axis;
	int lobes = 0;
	float depth = 0;
};
}

static const Root& root_of(const Look& look) {
	static const vec3 slant(0.8f, 0.5f, -0.12f);
	static const Form<Root> forms[] = {
		{"long",
			{{{0, 0}, {0.02f, 0.05f}, {0.045f, 0.15f}, {0.075f, 0.3f}, {0.105f, 0.44f}, {0.13f, 0.55f}, {0.135f, 0.6f},
				 {0.11f, 0.645f}, {0.05f, 0.67f}, {0, 0.675f}},
				4, {0.3f, 0.08f}, slant},
			{"parsnip"}},
		{"round",
			{{{0, 0}, {0.012f, 0.05f}, {0.03f, 0.11f}, {0.09f, 0.17f}, {0.155f, 0.25f}, {0.18f, 0.33f}, {0.165f, 0.41f},
				 {0.11f, 0.47f}, {0.04f, 0.5f}, {0, 0.5f}},
				5, {0.3f, 0.095f}, {0.55f, 0.75f, -0.1f}},
			{"radish", "beet"}},
		{"yam",
			{{{0, 0}, {0.05f, 0.02f}, {0.11f, 0.08f}, {0.15f, 0.18f}, {0.16f, 0.3f}, {0.15f, 0.42f}, {0.12f, 0.52f},
				 {0.07f, 0.58f}, {0, 0.6f}},
				0, {}, {0.95f, 0.25f, -0.1f}, 3, 0.12f},
			{"yam"}},
		{"thin",
			{{{0, 0}, {0.012f, 0.06f}, {0.028f, 0.18f}, {0.05f, 0.33f}, {0.07f, 0.46f}, {0.085f, 0.55f}, {0.08f, 0.6f},
				 {0.04f, 0.63f}, {0, 0.635f}},
				3, {0.26f, 0.08f}, slant, 4, 0.12f},
			{"wild_horseradish"}},
		{"gnarl",
			{{{0, 0}, {0.02f, 0.06f}, {0.045f, 0.16f}, {0.065f, 0.3f}, {0.085f, 0.42f}, {0.1f, 0.52f}, {0.095f, 0.58f},
				 {0.05f, 0.62f}, {0, 0.625f}},
				2, {0.16f, 0.06f}, slant, 5, 0.22f},
			{"winter_root"}},
		{"carrot",
			{{{0, 0}, {0.018f, 0.05f}, {0.045f, 0.16f}, {0.075f, 0.3f}, {0.1f, 0.44f}, {0.115f, 0.53f}, {0.11f, 0.58f},
				 {0.06f, 0.61f}, {0, 0.615f}},
				6, {0.32f, 0.045f}, slant},
			{"cave_carrot", "carrot"}},
	};
	return chosen(look, forms);
}

static void root(MeshKit& kit, const Look& look) {
	const Root& form = root_of(look);
	const Colour c = look.c;
	const vec3 d = glm::normalize(form.axis), point(-0.26f, 0, 0.06f);
	Colours rings;
	for (size_t i = 0; i + 1 < form.profile.size(); ++i) rings.push_back(i % 2 ? c.darkened(0.07f) : c);
	lathe(kit, point, form.profile, c, {.basis = basis_y(d), .bands = rings, .lobes = form.lobes, .depth = form.depth});
	const vec3 crown = point + d * (form.profile.back().y - 0.02f);
	for (const float side: {-1.f, 1.f}) {
		const vec3 out(-0.02f, 0.05f * side, 0.03f), from = skin(kit, point + d * (side < 0 ? 0.12f : 0.26f), out).at;
		kit.rod(from, from + out * 0.7f, 0.009f, 0.003f, c.darkened(0.2f), 4);
	}
	if (form.leaves == 0) return kit.rod(crown, crown + d * 0.06f, 0.02f, 0.012f, c.darkened(0.3f), 5);
	const float rise = std::atan2(d.y, d.x);
	for (int i = 0; i < form.leaves; ++i) {
		const float fan = float(i) / float(std::max(1, form.leaves - 1)) - 0.5f;
		leaf(kit, crown, form.leaf.x * (0.85f + 0.3f * rnd(i, 3)), form.leaf.y, look.c2.lightened(i % 2 ? 0 : 0.07f),
			(rnd(i, 7) - 0.5f) * 0.35f, -0.25f - (PI / 2 - rise) / 2 - 0.95f * fan);
	}
}

static void bulb(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, leaned(0.25f) * rolled(0.12f));
	lathe(kit, {},
		{{0, 0}, {0.1f, 0.005f}, {0.17f, 0.045f}, {0.2f, 0.12f}, {0.19f, 0.2f}, {0.14f, 0.28f}, {0.07f, 0.34f},
			{0.035f, 0.39f}, {0.025f, 0.42f}},
		c, {.sides = 24, .lobes = 6, .depth = 0.14f, .stripes = {c.darkened(0.05f), c, look.c3.mixed(c, 0.6f), c}});
	tube(kit, {{0, 0.41f, 0}, {0.012f, 0.5f, 0}, {0.05f, 0.57f, 0.01f}}, {0.026f, 0.02f, 0.012f}, look.c2);
	for (int i = 0; i < 6; ++i)
		kit.rod({0, 0.012f, 0}, around(i, 6) * 0.075f + vec3(0, -0.03f, 0), 0.012f, 0.005f, c.darkened(0.3f), 4);
}

static void one_leek(MeshKit& kit, const Look& look) {
	const vec3 foot(-0.24f, 0.03f, 0.04f), d = glm::normalize(vec3(0.66f, 0.66f, -0.08f));
	tube(kit, {foot, foot + d * 0.2f, foot + d * 0.38f}, {0.075f, 0.074f, 0.07f}, look.c,
		{.sides = 10, .bands = {look.c, look.c.mixed(look.c2, 0.35f)}});
	for (int i = 0; i < 5; ++i) {
		const float s = float(i - 2) / 2;
		kit.rod(foot, foot + vec3(-0.05f, 0.05f * s - 0.02f, 0.06f * (i % 2 ? -s : s)), 0.008f, 0.003f,
			look.c.darkened(0.3f), 3);
	}
	for (int i = 0; i < 4; ++i)
		leaf(kit, foot + d * 0.34f, 0.34f, 0.075f, i % 2 ? look.c2.darkened(0.05f) : look.c2.lightened(0.06f),
			(float(i) - 1.5f) * 0.25f, -0.1f - 0.42f * float(i));
}

static void spring_onions(MeshKit& kit, const Look& look) {
	for (int i = 0; i < 3; ++i) {
		const float s = float(i - 1);
		const vec3 bulb(-0.2f + 0.05f * float(i), 0.05f, 0.05f * s), d = glm::normalize(vec3(0.62f, 0.72f, -0.05f * s));
		kit.sphere(bulb, {0.055f, 0.05f, 0.055f}, look.c);
		tube(kit, {bulb + d * 0.03f, bulb + d * 0.2f}, {0.03f, 0.026f}, look.c.mixed(look.c2, 0.3f), {.caps = false});
		const vec3 neck = bulb + d * 0.2f;
		kit.kind = KIND_FOLIAGE;
		tube(kit, {neck, neck + d * 0.18f + vec3(0, 0.015f, 0.015f * s), neck + d * 0.36f + vec3(0, 0.03f, 0.06f * s)},
			{0.026f, 0.02f, 0.004f}, look.c2);
		kit.kind = KIND_PLAIN;
		for (int j = 0; j < 3; ++j)
			kit.rod(bulb, bulb + vec3(-0.085f, -0.02f + 0.02f * float(j), 0.025f * float(j - 1)), 0.006f, 0.003f,
				look.c.darkened(0.25f), 3);
	}
}

static void rhubarb(MeshKit& kit, const Look& look) {
	for (int i = 0; i < 3; ++i) {
		const vec3 foot(-0.18f + 0.05f * float(i), 0, 0.04f * float(1 - i));
		const vec3 d = glm::normalize(vec3(0.5f + 0.12f * float(i - 1), 0.8f, -0.05f)) * (i == 1 ? 0.5f : 0.46f);
		tube(kit, {foot, foot + d / 2.f + vec3(0.01f, 0, 0), foot + d}, {0.042f, 0.04f, 0.034f}, look.c,
			{.sides = 7, .bands = {look.c.darkened(0.05f), look.c.mixed(look.c2, 0.25f)}});
		leaf(kit, foot + d * 0.96f, 0.3f, 0.15f, look.c2.lightened(0.04f * float(i)), 0.15f * float(i - 1),
			-0.3f - 0.45f * float(i));
	}
}

static void leek(MeshKit& kit, const Look& look) {
	static constexpr Form<void (*)(MeshKit&, const Look&)> forms[] = {
		{"leek", one_leek, {"leek"}}, {"onion", spring_onions, {"spring_onion"}}, {"rhubarb", rhubarb, {"rhubarb"}}};
	chosen(look, forms)(kit, look);
}

static constexpr Recipe rows[] = {
	{"root", root, {"efe2a8", "6f9a4a", "8a6a44"}},
	{"bulb", bulb, {"efe6d6", "a8b878", "b58ab0"}},
	{"leek", leek, {"eef0dc", "6f9a4a", "d8c8a0"}},
};
constinit const Family ItemModels::ROOTS_AND_BULBS = rows;
