// Berries and small fruit: little still lifes.
#include "models/items/kit.h"

using namespace ItemModels;

static void blueberries(MeshKit& kit, const Look& look) {
	static constexpr vec3 heap[] = {
		{-0.13f, 0.13f, 0.05f}, {0.13f, 0.13f, 0.03f}, {0, 0.13f, -0.12f}, {0, 0.33f, -0.04f}};
	for (int i = 0; i < 4; ++i) {
		const Colour skin = look.c.lightened(i % 2 ? 0.05f : 0);
		kit.sphere(heap[i], {0.135f, 0.13f, 0.135f}, skin, 12, 8);
		spot(kit, heap[i], {0, 0.1f, 0.07f}, vec2(0.035f), skin.darkened(0.4f));
		spot(kit, heap[i], {-0.05f, 0.03f, 0.11f}, vec2(0.03f), skin.lightened(0.3f));
	}
	leaf(kit, {0.05f, 0.4f, -0.08f}, 0.24f, 0.08f, look.c2, 0.2f, -1);
}

static void strawberry(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, rolled(0.3f) * leaned(0.4f));
	lathe(kit, {},
		{{0, 0}, {0.06f, 0.04f}, {0.14f, 0.14f}, {0.2f, 0.28f}, {0.215f, 0.37f}, {0.18f, 0.44f}, {0.09f, 0.475f},
			{0, 0.48f}},
		c, {.sides = 14, .bands = {c.darkened(0.05f), c, c, c.lightened(0.04f)}});
	for (int i = 0; i < 24; ++i)  // seeds, evenly spread
		spot(kit, {0, 0.08f + 0.34f * float(i) / 24, 0}, around(2.4f * float(i)), vec2(0.014f), "f4dc7a");
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 6; ++i)
		blade(kit, {0, 0.484f, 0}, around(i, 6, 0.5f) - vec3(0, 0.1f, 0), UP, 0.18f, 0.055f, look.c2, pointed, 0.3f);
	kit.kind = KIND_PLAIN;
	kit.rod({0, 0.46f, 0}, {0.02f, 0.56f, 0}, 0.016f, 0.012f, look.c2.darkened(0.15f), 5);
}

static void heap(MeshKit& kit, const Look& look) {
	static constexpr vec3 places[] = {{-0.155f, 0.09f, 0.02f}, {0, 0.09f, 0.105f}, {0.155f, 0.09f, 0.03f},
		{0.08f, 0.09f, -0.09f}, {-0.08f, 0.09f, -0.08f}, {-0.085f, 0.22f, -0.01f}, {0.08f, 0.21f, -0.02f},
		{0, 0.3f, 0.02f}};
	for (int i = 0; i < 8; ++i) {
		const Colour skin = look.c.darkened(0.08f * rnd(i, 2)).lightened(0.06f * rnd(i, 9));
		kit.sphere(places[i], {0.095f, 0.09f, 0.095f}, skin, 8, 5);
		spot(kit, places[i], {0, 0.03f, 0.085f}, vec2(0.02f), skin.lightened(0.3f));
	}
}

static void cherries(MeshKit& kit, const Look& look) {
	const vec3 join(0.02f, 0.56f, -0.02f);
	for (const float side: {-1.f, 1.f}) {
		const vec3 cherry = side < 0 ? vec3(-0.13f, 0.13f, 0.03f) : vec3(0.12f, 0.13f, -0.02f);
		const Colour skin = look.c.darkened(side < 0 ? 0 : 0.05f);
		kit.sphere(cherry, {0.14f, 0.13f, 0.14f}, skin, 12, 8);
		spot(kit, cherry, {-0.04f, 0.05f, 0.1f}, {0.035f, 0.03f}, look.c.lightened(0.35f));
		const vec3 foot = cherry + vec3(0, 0.11f, 0);
		tube(kit, {foot, glm::mix(foot, join, 0.55f) + vec3(-0.04f * side, 0.04f, 0), join}, {0.012f, 0.011f, 0.01f},
			"6a7a3a", {.sides = 5});
	}
	leaf(kit, join, 0.26f, 0.085f, look.c2, 0.1f, -1.2f);
}

static void drupe(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.35f));
	kit.sphere({0, 0.23f, 0}, {0.13f, 0.19f, 0.13f}, look.c.darkened(0.25f), 8, 5);
	for (int j = 0; j < 4; ++j) {
		const float r = 0.17f * std::sin(0.8f * PI * (0.25f + 0.75f * (1 - float(j) / 3.4f)));
		const int count = std::max(3, int(45 * r));
		for (int k = 0; k < count; ++k)
			kit.sphere(around(k, count, 0.5f * float(j)) * r + vec3(0, 0.08f + 0.1f * float(j), 0), 0.062f,
				look.c.lightened((k + j) % 3 ? 0 : 0.08f), 5, 4);
	}
	kit.sphere({0, 0.44f, 0}, {0.06f, 0.05f, 0.06f}, look.c.darkened(0.05f), 5, 4);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 5; ++i)
		blade(kit, {0, 0.47f, 0}, around(i, 5) + vec3(0, 0.1f, 0), UP, 0.12f, 0.035f, look.c2, pointed, 0.3f);
	kit.kind = KIND_PLAIN;
	kit.rod({0, 0.46f, 0}, {0.03f, 0.56f, 0}, 0.015f, 0.012f, look.c2.darkened(0.2f), 5);
}

static void sprig(MeshKit& kit, const Look& look) {
	static constexpr vec3 places[] = {{-0.12f, 0.12f, 0.07f}, {-0.02f, 0.2f, 0.09f}, {0.07f, 0.15f, 0.08f},
		{0.02f, 0.32f, 0.06f}, {0.11f, 0.25f, 0.1f}, {0.17f, 0.36f, 0.06f}};
	tube(kit, {{-0.3f, 0.05f, 0}, {-0.1f, 0.18f, 0}, {0.12f, 0.3f, 0}, {0.3f, 0.36f, 0}}, {0.018f, 0.01f}, "7a5a3a");
	for (int i = 0; i < 6; ++i) {
		kit.sphere(places[i], 0.075f, look.c.darkened(i % 2 ? 0.06f : 0), 9, 6);
		spot(kit, places[i], {-0.02f, 0.03f, 0.06f}, vec2(0.016f), look.c.lightened(0.35f));
	}
	leaf(kit, {0.24f, 0.35f, 0}, 0.22f, 0.07f, look.c2, 0, -0.7f);
	leaf(kit, {-0.2f, 0.12f, 0}, 0.2f, 0.065f, look.c2.darkened(0.05f), 0, 0.9f);
}

// Its margin runs from spine to notch, the two sides staggered.
static void holly_leaf(MeshKit& kit, float turn, Colour colour) {
	const vec3 from(0, 0.12f, 0.05f), d = glm::normalize(vec3(std::sin(turn), 0.55f * std::cos(turn), -0.2f));
	const vec3 side = glm::normalize(glm::cross(d, vec3(0, 0.55f, 0.85f)));
	const auto margin = [&](float t, int j) {
		return side * (0.1f * std::sin(PI * t / 1.2f) * (j % 2 ? 0.8f : 1.35f));
	};
	Path outline = {from};
	for (int j = 0; j < 5; ++j)
		outline.push_back(from + d * (0.4f * (0.3f + 0.2f * float(j))) + margin(0.3f + 0.2f * float(j), j));
	outline.push_back(from + d * 0.46f);
	for (int j = 0; j < 5; ++j)
		outline.push_back(from + d * (0.4f * (0.9f - 0.2f * float(j))) - margin(0.9f - 0.2f * float(j), j));
	poly(kit, outline, colour);
}

static void holly(MeshKit& kit, const Look& look) {
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 3; ++i) holly_leaf(kit, 0.9f * float(i - 1), look.c2.lightened(0.05f * float(i)));
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 3; ++i) {
		const vec3 berry(-0.06f + 0.07f * float(i), 0.14f + 0.04f * float(i % 2), 0.12f);
		kit.rod({0, 0.12f, 0.05f}, berry, 0.01f, 0.008f, "6a7a3a", 4);
		kit.sphere(berry, 0.065f, look.c.darkened(0.05f * float(i)), 9, 6);
		spot(kit, berry, {-0.02f, 0.03f, 0.05f}, vec2(0.015f), look.c.lightened(0.4f));
	}
}

static void coffee(MeshKit& kit, const Look& look) {
	static constexpr vec3 places[] = {{-0.14f, 0.06f, 0.06f}, {0.05f, 0.06f, 0.08f}, {0.14f, 0.06f, -0.06f},
		{0.01f, 0.15f, 0.01f}, {-0.07f, 0.06f, -0.08f}};
	for (int i = 0; i < 5; ++i) {
		const Pose pose(kit, yawed(3 * rnd(i, 3)) * pitched(0.25f * (rnd(i, 8) - 0.5f)), places[i]);
		kit.sphere({}, {0.09f, 0.06f, 0.12f}, look.c.lightened(0.06f * rnd(i, 5)), 10, 6);
		Path groove;
		for (int j = 0; j < 7; ++j) {
			const float z = 0.032f * float(j - 3);
			groove.push_back({0, 0.06f * std::sqrt(1 - z * z / 0.0144f), z});
		}
		tube(kit, groove, {0.007f}, look.c.darkened(0.45f), {.sides = 4});
	}
	leaf(kit, {0.1f, 0.1f, -0.12f}, 0.26f, 0.08f, look.c2, -0.4f, -1.1f);
}

// One, as one sees it from afar on its bush.
static void single_bean(MeshKit& kit, const Look& look) {
	kit.sphere({0, 0.08f, 0}, {0.12f, 0.08f, 0.15f}, look.c, 10, 6);
	kit.sphere({0, 0.145f, 0}, {0.02f, 0.02f, 0.13f}, look.c2, 6, 4);
}

static void berries(MeshKit& kit, const Look& look) {
	static constexpr Form<void (*)(MeshKit&, const Look&)> forms[] = {
		{"blueberry", blueberries, {"blueberry"}},
		{"strawberry", strawberry, {"strawberry"}},
		{"pile", heap, {"cranberries"}},
		{"cherry", cherries, {"cherry"}},
		{"drupe", drupe, {"salmonberry", "blackberry"}},
		{"sprig", sprig, {"spice_berry"}},
		{"holly", holly, {"holly"}},
		{"coffee", coffee, {"coffee_bean"}},
	};
	chosen(look, forms)(kit, look);
}

static constexpr Recipe rows[] = {
	{"berries", berries, {"4a63b5", "5f9a4a", "7a5230"}},
	{"single_bean", single_bean, {"56301c", "e8c890"}},
};
constinit const Family ItemModels::BERRIES = rows;
