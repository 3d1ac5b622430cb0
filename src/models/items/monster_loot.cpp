// What monsters leave behind.
#include "models/items/kit.h"

using namespace ItemModels;

static void slime(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	kit.kind = KIND_GLASS;
	lathe(kit, {}, {{0, 0}, {0.24f, 0}, {0.27f, 0.04f}, {0.24f, 0.12f}, {0.16f, 0.2f}, {0.07f, 0.25f}, {0, 0.26f}}, c,
		{.sides = 15,
			.bands = {c.darkened(0.1f), c, c, c.lightened(0.05f), c.lightened(0.08f), c.lightened(0.1f)},
			.lobes = 5,
			.depth = 0.1f});
	const MeshKit bare = kit;
	const vec3 centre(0, 0.08f, 0);
	spot(kit, centre, {-0.08f, 0.1f, 0.1f}, {0.05f, 0.03f}, look.c2);
	kit.sphere(skin(bare, centre, {0.14f, 0.06f, 0.12f}).at, 0.035f, c.lightened(0.2f), 8, 5);
	kit.kind = KIND_PLAIN;
}

// A haunch, cut off at the left. Its leg tells whose it was.
static void bug_meat(MeshKit& kit, const Look& look) {
	const Colour shell = look.c2.darkened(0.35f);
	const Pose pose(kit, leaned(0.5f) * yawed(0.45f), {0, 0.25f, 0});
	lathe(kit, {-0.24f, -0.04f, 0},
		{{0, 0}, {0.12f, 0}, {0.17f, 0.02f}, {0.19f, 0.1f}, {0.17f, 0.22f}, {0.1f, 0.33f}, {0.05f, 0.38f}, {0, 0.39f}},
		look.c, {.sides = 16, .basis = basis_y({1, 0.25f, 0})});
	const mat3 cut = basis_y({-1, -0.25f, 0});
	const vec3 face(-0.243f, -0.041f, 0);
	kit.cylinder(face, 0.15f, 0.15f, 0.012f, look.c.lightened(0.45f), 14, true, cut);
	kit.cylinder(face, 0.115f, 0.115f, 0.02f, look.c.darkened(0.12f), 14, true, cut);
	kit.cylinder(face, 0.04f, 0.04f, 0.03f, shell, 10, true, cut);
	const vec3 hip(0.1f, 0.045f, 0), knee(0.27f, 0.13f, 0), heel(0.4f, -0.08f, 0);
	tube(kit, {hip, knee}, {0.06f, 0.04f}, shell, {.sides = 8});
	kit.sphere(knee, 0.048f, shell.lightened(0.08f), 8, 6);
	tube(kit, {knee, heel}, {0.038f, 0.02f}, shell, {.sides = 7});
	for (int i = 0; i < 3; ++i) {  // barbs
		const vec3 from = glm::mix(knee, heel, 0.25f + 0.25f * float(i));
		kit.rod(from, from + vec3(0.075f, 0.03f, 0), 0.018f, 0.004f, shell, 5);
	}
	for (const float side: {-1.f, 1.f}) kit.rod(heel, heel + vec3(0.04f * side, -0.08f, 0), 0.018f, 0.005f, shell, 5);
}

static void bat_wing(MeshKit& kit, const Look& look) {
	const vec3 wrist(-0.2f, 0.2f, 0), thumb(-0.08f, 0.42f, 0);
	const vec3 tips[] = {{0.28f, 0.46f, 0}, {0.34f, 0.2f, 0}, {0.2f, -0.02f, 0}};
	const Pose pose(kit, leaned());
	poly(kit, {wrist, thumb, tips[0], {0.14f, 0.28f, 0}, tips[1], {0.18f, 0.06f, 0}, tips[2], {-0.05f, 0.02f, 0}},
		look.c);
	for (const vec3 tip: tips) tube(kit, {wrist, tip}, {0.02f, 0.008f}, look.c2, {.sides = 4, .caps = false});
	tube(kit, {wrist, thumb}, {0.022f, 0.018f}, look.c2, {.sides = 4, .caps = false});
	kit.sphere(wrist, {0.035f, 0.035f, 0.03f}, look.c2, 8, 5);
	kit.cone(thumb, 0.02f, 0.06f, look.c2.lightened(0.1f), 4, basis_y({-0.3f, 1, 0}));
}

static void essence(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const vec3 centre(0, 0.3f, 0);
	kit.kind = KIND_GLOW;
	if (look.id.find("void") != std::string_view::npos || look.form == "void") {
		kit.sphere(centre, 0.17f, c.darkened(0.3f), 12, 8);
		kit.torus(centre, 0.22f, 0.025f, c.lightened(0.2f), 18, 6, pitched(1.1f) * rolled(0.3f));
		for (int i = 0; i < 4; ++i) {
			const float a = PI / 2 * float(i);
			kit.sphere(centre + vec3(0.27f * std::cos(a), 0.12f * std::sin(a), 0.18f * std::sin(a)), 0.035f,
				c.lightened(0.35f), 8, 5);
		}
	} else {
		kit.sphere(centre, 0.16f, c, 12, 8);
		const mat3 back = leaned(0.6f);
		for (int i = 0; i < 10; ++i) {
			const float a = 2 * PI * float(i) / 10;
			const vec3 out = back * vec3(std::cos(a), std::sin(a), 0);
			kit.cone(
				centre + out * 0.15f, 0.045f, i % 2 ? 0.14f : 0.1f, c.lightened(i % 2 ? 0.1f : 0), 4, basis_y(out));
		}
		spot(kit, centre, {-0.05f, 0.05f, 0.13f}, {0.04f, 0.04f}, look.c2);
	}
	kit.kind = KIND_PLAIN;
}

static constexpr Recipe rows[] = {
	{"slime", slime, {"7ac050", "c8f0a0"}},
	{"bug_meat", bug_meat, {"c8a8a0", "a07a78"}},
	{"bat_wing", bat_wing, {"5a4a5e", "8a6a8a"}},
	{"essence", essence, {"f8d860", "fff8c0"}},
};
constinit const Family ItemModels::MONSTER_LOOT = rows;
