// What trees, rocks, meadows and lightning give: wood, stone, ore, and the lumps that look like them.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

static const mat3 LYING = rolled(-PI / 2);  // +y becomes +x

struct Log {
	vec3 middle;
	float radius, length;
	int sides;
	vec2 rings;  // radii, on both ends
	float ring_shade;
};
static void log(MeshKit& kit, const Log& log, Colour bark, Colour end) {
	const vec3 half(log.length / 2, 0, 0);
	kit.cylinder(log.middle - half, log.radius, log.radius, log.length, bark, log.sides, false, LYING);
	for (const float side: {-1.f, 1.f}) {
		const mat3 outward = rolled(-side * PI / 2);
		kit.disc(log.middle + half * side, log.radius, end, log.sides, outward);
		for (const float ring: {log.rings.x, log.rings.y})
			if (ring > 0)
				kit.torus(log.middle + half * side, ring, 0.007f, end.darkened(log.ring_shade), 12, 4, outward);
	}
}

static void wood(MeshKit& kit, const Look& look) {
	const Pose pose(kit, yawed(-0.25f));  // an end looks at the viewer
	const Log pile[] = {{{0, 0.09f, 0.07f}, 0.09f, 0.5f, 9, {0.0495f, 0}, 0.2f},
		{{0.03f, 0.09f, -0.12f}, 0.09f, 0.46f, 9, {0.0495f, 0}, 0.2f},
		{{0, 0.235f, -0.025f}, 0.085f, 0.48f, 9, {0.04675f, 0}, 0.2f}};
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 3; ++i) log(kit, pile[i], look.c.darkened(0.06f * float(i)), look.c2);
	kit.kind = KIND_PLAIN;
}

static void hardwood(MeshKit& kit, const Look& look) {
	const Pose pose(kit, yawed(-0.5f));
	kit.kind = KIND_WOOD;
	log(kit, {{0, 0.17f, 0}, 0.17f, 0.44f, 11, {0.12f, 0.07f}, 0.25f}, look.c, look.c2);
	kit.rod({0.04f, 0.28f, 0}, {0.08f, 0.42f, 0.02f}, 0.035f, 0.025f, look.c.darkened(0.1f), 6);
	kit.kind = KIND_PLAIN;
}

static void stone(MeshKit& kit, const Look& look) {
	kit.kind = KIND_STONE;
	kit.sphere({-0.05f, 0.14f, 0}, {0.24f, 0.15f, 0.2f}, look.c, 9, 6, yawed(0.4f), 0.14f);
	kit.sphere({0.2f, 0.08f, 0.1f}, {0.12f, 0.08f, 0.1f}, look.c2, 9, 6, yawed(-0.3f), 0.16f);
	kit.kind = KIND_PLAIN;
}

static void fiber(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.5f) * rolled(-0.5f));
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 7; ++i) {
		const float s = float(i - 3) / 3;
		const vec3 waist(0.03f * s, 0.02f, 0.01f * float(i % 2)), front(0, 0, 1);
		const Colour green = look.c.lightened(0.07f * float(i % 3)).darkened(i % 2 ? 0 : 0.06f);
		blade(kit, waist, {0.35f * s, 1, 0}, front, 0.34f, 0.05f, green, pointed, 0.15f);
		blade(kit, waist, {0.3f * s, -1, 0}, front, 0.26f, 0.045f, green.darkened(0.05f), pointed, 0.15f);
	}
	kit.kind = KIND_PLAIN;
	kit.torus({0, 0.02f, 0}, 0.048f, 0.02f, look.c3, 12, 6);
}

static void sap(MeshKit& kit, const Look& look) {
	const Points drop = {
		{0, 0}, {0.12f, 0.02f}, {0.17f, 0.09f}, {0.16f, 0.18f}, {0.1f, 0.28f}, {0.03f, 0.38f}, {0, 0.42f}};
	kit.kind = KIND_GLASS;
	lathe(kit, {-0.07f, 0, 0}, drop, look.c, {.basis = rolled(0.2f)});
	spot(kit, {-0.09f, 0.13f, 0}, {-0.02f, 0.02f, 0.13f}, {0.03f, 0.05f}, look.c2);
	lathe(kit, {0.17f, 0, 0.06f}, drop, look.c.lightened(0.06f), {.basis = rolled(-0.25f) * 0.6f});
	kit.kind = KIND_PLAIN;
}

static void coal(MeshKit& kit, const Look& look) {
	static constexpr vec4 lumps[] = {
		{-0.08f, 0.12f, 0, 0.17f}, {0.14f, 0.08f, 0.06f, 0.12f}, {0.05f, 0.08f, -0.14f, 0.1f}};
	kit.kind = KIND_GLASS;
	for (int i = 0; i < 3; ++i) {
		const float r = lumps[i].w;
		kit.sphere(vec3(lumps[i]), {1.1f * r, r, r}, look.c.lightened(0.05f * float(i)), 5, 4,
			yawed(0.9f * float(i)) * pitched(0.3f * float(i)), 0.12f);
	}
	kit.kind = KIND_PLAIN;
}

static void potato(MeshKit& kit, const Look& look) {
	static constexpr vec3 eyes[] = {{-0.14f, 0.09f, 0.1f}, {0.02f, 0.1f, 0.13f}, {0.16f, 0.07f, 0.08f},
		{-0.06f, 0.15f, 0.02f}, {0.1f, 0.02f, 0.16f}};
	kit.sphere({0, 0.17f, 0}, {0.28f, 0.17f, 0.2f}, look.c, 12, 7, yawed(0.3f) * rolled(0.12f), 0.08f);
	for (const vec3 toward: eyes) spot(kit, {0, 0.12f, 0}, toward, vec2(0.022f), look.c2, 0.4f);
}

static void snow_yam(MeshKit& kit, const Look& look) {
	const Path body = {{-0.33f, 0.08f, 0.12f}, {-0.24f, 0.12f, 0.09f}, {-0.1f, 0.17f, 0.04f}, {0.06f, 0.2f, 0},
		{0.2f, 0.26f, -0.02f}, {0.27f, 0.3f, -0.03f}};
	const Colour c = look.c, ring = look.c.mixed(look.c2, 0.5f);
	tube(kit, body, {0.012f, 0.06f, 0.12f, 0.145f, 0.1f, 0.04f}, c, {.sides = 12, .bands = {ring, c, c, c, ring}});
	const MeshKit bare = kit;
	for (int i = 1; i < 4; ++i) {  // hairs of root
		const vec3 out(-0.08f, -0.06f, 0.09f), from = skin(kit, body[size_t(i)], out).at;
		seam(kit, bare, body[size_t(i)], {{0, 0.9f, 0.5f}, {0.05f, 0.4f, 1}}, {0.011f}, look.c2.darkened(0.1f));
		kit.rod(from, from + out * 0.8f, 0.013f, 0.005f, look.c2.darkened(0.1f), 4);
	}
	const vec3 crown(0.26f, 0.3f, -0.03f);
	tube(kit, {crown, {0.31f, 0.38f, -0.03f}, {0.27f, 0.47f, -0.02f}}, {0.02f, 0.014f}, "7a9a6a");
	kit.kind = KIND_FOLIAGE;
	blade(kit, {0.29f, 0.4f, -0.03f}, {0.8f, 0.3f, 0.3f}, {-0.2f, 0.6f, 1}, 0.22f, 0.1f, "8ab07a");
	blade(kit, {0.27f, 0.45f, -0.02f}, {-0.8f, 0.5f, 0.3f}, {0.2f, 0.6f, 1}, 0.22f, 0.1f, "7a9a6a");
	kit.kind = KIND_PLAIN;
}

static void clay(MeshKit& kit, const Look& look) {
	kit.sphere({-0.08f, 0.13f, 0.02f}, {0.2f, 0.13f, 0.18f}, look.c, 10, 6, yawed(0.4f), 0.06f);
	kit.sphere({0.12f, 0.1f, -0.04f}, {0.14f, 0.1f, 0.13f}, look.c.darkened(0.05f), 10, 6, yawed(-0.3f), 0.07f);
	kit.sphere({0, 0.27f, 0}, {0.12f, 0.08f, 0.11f}, look.c.lightened(0.05f), 10, 6, mat3(1), 0.08f);
	for (int i = 0; i < 3; ++i)
		spot(kit, {-0.1f + 0.08f * float(i), 0.2f - 0.04f * float(i), 0}, {0, 0.03f, 0.15f}, vec2(0.025f),
			look.c.darkened(0.15f), 0.3f);
}

static void ore(MeshKit& kit, const Look& look) {
	static constexpr vec3 nuggets[] = {{-0.12f, 0.3f, 0.12f}, {0.1f, 0.33f, 0.1f}, {0, 0.38f, -0.05f},
		{0.2f, 0.2f, 0.12f}, {-0.2f, 0.2f, 0.08f}, {0.02f, 0.2f, 0.2f}};
	kit.kind = KIND_STONE;
	kit.sphere({0, 0.2f, 0}, {0.3f, 0.2f, 0.26f}, look.c, 9, 6, yawed(0.3f), 0.14f);
	kit.kind = KIND_METAL;
	for (int i = 0; i < 6; ++i)
		kit.sphere(nuggets[i], vec3(0.085f, 0.07f, 0.085f) * (0.8f + 0.4f * rnd(i, 3)),
			look.c2.lightened(i % 2 ? 0.08f : 0), 5, 4, yawed(0.7f * float(i)));
	kit.kind = KIND_PLAIN;
}

static void lump(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"potato", potato, {"potato"}}, {"yam", snow_yam, {"snow_yam"}},
		{"clay", clay, {"clay"}}, {"ore", ore, {"copper_ore", "iron_ore", "gold_ore", "iridium_ore"}}};
	chosen(look, forms)(kit, look);
}

static void hay(MeshKit& kit, const Look& look) {
	const Pose pose(kit, yawed(0.3f));
	rounded_box(kit, {0, 0.16f, 0}, {0.54f, 0.32f, 0.36f}, look.c, {.edge = 0.25f});
	for (const float x: {-0.12f, 0.12f}) kit.box({x, 0.16f, 0}, {0.025f, 0.335f, 0.375f}, look.c3);
	for (int i = 0; i < 10; ++i) {
		const vec3 foot(-0.24f + 0.48f * rnd(i, 3), 0.3f, -0.15f + 0.3f * rnd(i, 5));
		kit.rod(foot, foot + vec3(0.05f * (rnd(i, 7) - 0.5f), 0.07f, 0.05f * (rnd(i, 9) - 0.5f)), 0.008f, 0.004f,
			look.c2, 3);
	}
}

static void battery(MeshKit& kit, const Look& look) {
	const Pose pose(kit, rolled(0.15f));
	kit.kind = KIND_METAL;
	kit.cylinder({}, 0.15f, 0.15f, 0.06f, look.c2, 14);
	kit.cylinder({0, 0.42f, 0}, 0.15f, 0.13f, 0.05f, look.c2, 14);
	kit.cylinder({0, 0.47f, 0}, 0.05f, 0.05f, 0.05f, look.c2.lightened(0.2f), 10);
	kit.kind = KIND_PLAIN;
	kit.cylinder({0, 0.06f, 0}, 0.15f, 0.15f, 0.36f, look.c, 14, false);
	kit.kind = KIND_GLOW;
	slab(kit, {0, 0.24f, 0.15f},
		{{0.02f, 0.12f}, {-0.06f, -0.01f}, {0, -0.01f}, {-0.03f, -0.12f}, {0.07f, 0.02f}, {0.01f, 0.02f}}, 0.02f,
		look.c3);
	kit.kind = KIND_PLAIN;
}

static constexpr Recipe rows[] = {
	{"wood", wood, {"a8764a", "e0c090"}},
	{"hardwood", hardwood, {"7a5030", "c09060"}},
	{"stone", stone, {"9a9690", "b8b4ac"}},
	{"fiber", fiber, {"8ab050", nullptr, "c8a060"}},
	{"sap", sap, {"c89a3a", "f0d080"}},
	{"coal", coal, {"3a3638"}},
	{"hay", hay, {"d8c060", "b89a40", "8a6a3a"}},
	{"battery", battery, {"e8b830", "5a6a7a", "f8f0a0"}},
	{"lump", lump, {"c8a070", "8a6a44", "e8d060"}},
};
constinit const Family ItemModels::RESOURCES = rows;
