// Cakes, bread and pies.
#include "models/items/tableware.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

static void pancakes(MeshKit& kit, const Look& look) {
	const Colour syrup = look.c3;
	dinner_plate(kit);
	for (int i = 0; i < 4; ++i)
		lathe(kit, around(1.9f * float(i)) * 0.006f + UP * (0.022f + 0.046f * float(i)),
			{{0, 0}, {0.19f, 0}, {0.21f, 0.022f}, {0.19f, 0.045f}, {0, 0.046f}}, look.c.darkened(i % 2 ? 0.05f : 0),
			{.sides = 14});
	kit.kind = KIND_GLAZE;
	kit.sphere({0, 0.21f, 0}, {0.13f, 0.015f, 0.12f}, syrup, 12, 5, mat3(1), 0.2f);
	for (int i = 0; i < 3; ++i) {
		const vec3 out = around(0.3f * PI + 0.7f * float(i));
		const float end = 0.1f - 0.02f * float(i);
		tube(kit,
			{out * 0.1f + UP * 0.213f, out * 0.19f + UP * 0.21f, out * 0.215f + UP * 0.18f, out * 0.215f + UP * end},
			{0.018f, 0.018f, 0.016f, 0.014f}, syrup);
	}
	kit.kind = KIND_PLAIN;
	kit.box({0, 0.237f, 0}, {0.07f, 0.03f, 0.06f}, look.c2, yawed(0.5f));
}

static void plum_pudding(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	lathe(kit, {0, 0.02f, 0}, {{0, 0}, {0.21f, 0}, {0.22f, 0.08f}, {0.18f, 0.2f}, {0.1f, 0.27f}, {0, 0.29f}}, look.c,
		{.sides = 14});
	lathe(kit, {0, 0.02f, 0}, {{0.2f, 0.18f}, {0.205f, 0.19f}, {0.13f, 0.27f}, {0, 0.305f}}, "f8f2e4",
		{.sides = 18, .lobes = 6, .depth = 0.2f});
	leaf(kit, {0, 0.32f, 0}, 0.12f, 0.05f, "3f7a3a", PI / 2, -1.2f);
	leaf(kit, {0, 0.32f, 0}, 0.12f, 0.05f, "3f7a3a", PI / 2, 1.2f);
	for (const vec3 berry: {vec3(-0.025f, 0.335f, 0.01f), vec3(0.025f, 0.335f, 0.01f), vec3(0, 0.345f, -0.02f)})
		kit.sphere(berry, 0.025f, "d02a2a", 7, 5);
}

static void cake_slice(MeshKit& kit, const Look& look) {
	struct Layer {
		float height;
		Colour colour, back;
	};
	const Colour sponge = look.c2, cream = "f4ecd8";
	const Layer layers[] = {{0.08f, sponge, sponge.darkened(0.1f)}, {0.025f, cream, cream.darkened(0.1f)},
		{0.08f, sponge, sponge.darkened(0.1f)}, {0.04f, look.c, look.c}};
	dinner_plate(kit);
	const Pose pose(kit, yawed(0.5f));
	const vec3 corners[] = {{0, 0, 0.2f}, {0.2f, 0, -0.16f}, {-0.2f, 0, -0.16f}}, inside(0, 0.14f, 0);
	float y = 0.022f;
	for (const auto& [height, colour, back]: layers) {
		for (int i = 0; i < 3; ++i) {
			const vec3 a = corners[i] + UP * y, b = corners[(i + 1) % 3] + UP * y;
			quad_out(kit, a, b, b + UP * height, a + UP * height, i == 1 ? back : colour, {0, y + height / 2, 0});
		}
		y += height;
	}
	tri_out(kit, corners[0] + UP * y, corners[1] + UP * y, corners[2] + UP * y, look.c.lightened(0.05f), inside);
	kit.sphere({0, 0.29f, -0.1f}, {0.05f, 0.045f, 0.05f}, look.c3, 9, 6);
	kit.kind = KIND_FOLIAGE;
	blade(kit, {0.03f, 0.285f, -0.07f}, {1, 0.2f, 0.4f}, UP, 0.05f, 0.02f, "6a9a4a");
	kit.kind = KIND_PLAIN;
}

static void cake(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"slice", cake_slice, {"chocolate_cake", "pink_cake"}},
		{"pancakes", pancakes, {"pancakes"}}, {"pudding", plum_pudding, {"plum_pudding"}}};
	chosen(look, forms)(kit, look);
}

static void bread(MeshKit& kit, const Look& look) {
	const Pose pose(kit, yawed(0.3f));
	if (names(look, "maple_bar") || names(look, "bar")) {
		rounded_box(
			kit, {0, 0.06f, 0}, {0.52f, 0.12f, 0.2f}, look.c2 == look.c ? Colour("e8b870") : look.c2, {.edge = 0.45f});
		kit.kind = KIND_GLAZE;
		rounded_box(kit, {0, 0.1f, 0}, {0.5f, 0.07f, 0.18f}, look.c, {.edge = 0.45f});
		kit.kind = KIND_PLAIN;
		return;
	}
	rounded_box(kit, {0, 0.14f, 0}, {0.5f, 0.28f, 0.32f}, look.c, {.edge = 0.5f});
	const MeshKit bare = kit;
	for (const float x: {-0.12f, 0.f, 0.12f}) {
		const vec3 top = skin(bare, {x, 0.14f, 0}, UP).at;
		kit.box(top, {0.03f, 0.02f, 0.2f}, look.c.darkened(0.2f), yawed(0.8f));
		kit.box(top + UP * 0.004f, {0.022f, 0.02f, 0.16f}, look.c2, yawed(0.8f));
	}
}

static void cobbler(MeshKit& kit, const Look& look) {
	rounded_box(kit, {0, 0.08f, 0}, {0.56f, 0.16f, 0.4f}, "e8e0d0", {.edge = 0.3f});
	rounded_box(kit, {0, 0.16f, 0}, {0.5f, 0.03f, 0.34f}, look.c, {.edge = 0.3f});
	for (int i = 0; i < 9; ++i)
		kit.sphere({-0.2f + 0.4f * rnd(i, 3), 0.18f, -0.13f + 0.26f * rnd(i, 5)}, {0.06f, 0.035f, 0.06f},
			look.c2.lightened(i % 2 ? 0.05f : 0), 8, 5, mat3(1), 0.2f);
}

static void tart(MeshKit& kit, const Look& look) {
	lathe(kit, {}, {{0, 0.02f}, {0.27f, 0.02f}, {0.3f, 0.1f}, {0.3f, 0.13f}, {0.27f, 0.13f}, {0.25f, 0.1f}, {0, 0.1f}},
		look.c2, {.sides = 40, .lobes = 20, .depth = 0.06f});
	for (int i = 0; i < 12; ++i) {
		const float r = 0.06f + 0.16f * float(i % 4) / 3;
		kit.sphere(around(2 * PI * float(i) / 8 + 0.3f * float(i)) * r + UP * 0.14f, {0.045f, 0.04f, 0.045f},
			look.c.lightened(i % 2 ? 0.06f : 0), 8, 5);
	}
}

static void crust(MeshKit& kit, const Look& look) {
	const Colour c = look.c2, crimp = c.lightened(0.06f);
	lathe(kit, {},
		{{0, 0.02f}, {0.27f, 0.02f}, {0.305f, 0.1f}, {0.31f, 0.13f}, {0.27f, 0.14f}, {0.24f, 0.12f}, {0, 0.12f}}, c,
		{.sides = 40, .bands = {c.darkened(0.1f), c, crimp, crimp, c, look.c}, .lobes = 20, .depth = 0.04f});
}
static void smooth_pie(MeshKit& kit, const Look& look) {
	crust(kit, look);
	kit.cylinder({0, 0.1f, 0}, 0.25f, 0.25f, 0.025f, look.c, 18);
	kit.sphere({0, 0.14f, 0}, {0.07f, 0.05f, 0.07f}, "f8f4ec", 10, 6, mat3(1), 0.12f);
}
static void lattice_pie(MeshKit& kit, const Look& look) {
	crust(kit, look);
	kit.cylinder({0, 0.1f, 0}, 0.25f, 0.25f, 0.024f, look.c, 18);
	for (int i = -2; i <= 2; ++i) {
		const float off = 0.09f * float(i), chord = 2 * std::sqrt(0.0625f - off * off);
		kit.box({off, 0.13f, 0}, {0.045f, 0.025f, chord}, look.c2.lightened(0.08f));
		kit.box({0, 0.14f, off}, {chord, 0.025f, 0.045f}, look.c2.lightened(0.04f));
	}
}

static void pie(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"lattice", lattice_pie, {"rhubarb_pie"}},
		{"tart", tart, {"blueberry_tart"}}, {"smooth", smooth_pie, {"pumpkin_pie"}},
		{"cobbler", cobbler, {"blackberry_cobbler"}}};
	const Draw draw = chosen(look, forms);
	if (draw != cobbler) {
		kit.kind = KIND_METAL;
		lathe(kit, {}, {{0, 0}, {0.24f, 0}, {0.31f, 0.08f}, {0.34f, 0.09f}, {0.27f, 0.1f}}, look.c3,
			{.sides = 20, .caps = false});
		kit.kind = KIND_PLAIN;
	}
	draw(kit, look);
}

static constexpr Recipe rows[] = {
	{"cake", cake, {"f0d0e0", "c8905a", "d84a5a"}},
	{"bread", bread, {"d8a060", "f0e0b0"}},
	{"pie", pie, {"c8404a", "e0b070", "d0d4da"}},
};
constinit const Family ItemModels::BAKING = rows;
