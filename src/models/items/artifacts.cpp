// What older peoples made: jars, dolls, masks, instruments, gadgets.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

static const vec3 FRONT(0, 0, 1);

static void amphora(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, yawed(0.12f));
	lathe(kit, {},
		{{0, 0}, {0.07f, 0}, {0.09f, 0.03f}, {0.15f, 0.12f}, {0.2f, 0.24f}, {0.2f, 0.33f}, {0.16f, 0.42f},
			{0.08f, 0.5f}, {0.06f, 0.58f}, {0.075f, 0.63f}, {0.06f, 0.64f}, {0.045f, 0.6f}, {0, 0.56f}},
		c,
		{.sides = 14,
			.bands = {c, c, c, c.darkened(0.04f), look.c2, c, look.c3.mixed(c, 0.5f), c, c, c.darkened(0.2f),
				c.darkened(0.4f), c.darkened(0.5f)}});
	const MeshKit bare = kit;
	for (const float side: {-1.f, 1.f})
		tube(kit,
			{{0.06f * side, 0.56f, 0}, {0.15f * side, 0.58f, 0}, {0.17f * side, 0.48f, 0}, {0.15f * side, 0.4f, 0}},
			{0.018f}, c.darkened(0.05f));
	for (int i = 0; i < 6; ++i) {
		const auto [at, normal] = skin(bare, {0, 0.285f, 0}, around(i, 6, 0.3f));
		dot(kit, at, normal, 0.022f, look.c3);
	}
	kit.box({0.05f, 0.635f, 0.05f}, {0.05f, 0.04f, 0.05f}, c.darkened(0.45f));  // a piece has broken out of the lip
}

static void doll(MeshKit& kit, const Look& look) {
	const bool strange = names(look, "strange_doll") || names(look, "strange");
	const Colour c = look.c, c2 = look.c2, dark = strange ? "2a1a2a" : "2a1a1a";
	const vec3 head(0, 0.42f, 0);
	const float r = strange ? 0.13f : 0.1f;
	const Pose pose(kit, leaned(0.25f));
	lathe(kit, {}, {{0, 0}, {0.14f, 0}, {0.15f, 0.04f}, {0.11f, 0.2f}, {0.08f, 0.3f}, {0, 0.32f}}, c,
		{.bands = {c.darkened(0.1f), c2, c, c2.mixed(c, 0.5f), c}});
	kit.sphere(head, {r, 1.05f * r, r}, c.lightened(0.05f), 12, 8);
	const MeshKit bare = kit;
	const auto on_face = [&](float x, float y) { return skin(bare, head + vec3(x, y, 0), FRONT).at; };
	for (const float side: {-1.f, 1.f}) {
		tube(kit, {{0.08f * side, 0.26f, 0}, {0.15f * side, 0.21f, 0.02f}, {0.19f * side, 0.15f, 0.05f}},
			{0.03f, 0.022f}, c);
		if (strange) {
			kit.sphere(on_face(0.05f * side, 0.02f), {0.035f, 0.045f, 0.02f}, dark, 8, 5);
			kit.cone(head + vec3(0.08f * side, 0.8f * r, 0), 0.03f, 0.08f, c2, 8, basis_y({0.5f * side, 1, 0}));
		} else {
			kit.sphere(on_face(0.035f * side, 0.015f), 0.016f, dark, 8, 5);
		}
	}
	if (strange) {
		kit.box(on_face(0, -0.06f), {0.06f, 0.012f, 0.016f}, dark);
	} else {
		kit.box(on_face(0, -0.035f), {0.03f, 0.008f, 0.012f}, c2.darkened(0.3f));
		kit.sphere(head + vec3(0, 0.065f, -0.02f), {0.09f, 0.05f, 0.09f}, c2);
	}
}

static void scroll(MeshKit& kit, const Look& look) {
	const vec3 along = glm::normalize(vec3(0.9f, 0.35f, -0.2f)), from = UP * 0.12f - along * 0.26f;
	const mat3 basis = basis_y(along);
	lathe(kit, from, {{0.08f, 0}, {0.08f, 0.52f}}, look.c, {.sides = 12, .basis = basis});
	for (const float end: {0.f, 0.52f}) {
		kit.cylinder(from + along * (end - 0.02f), 0.095f, 0.095f, 0.04f, look.c.darkened(0.08f), 12, true, basis);
		kit.sphere(from + along * (end > 0 ? end + 0.04f : -0.04f), 0.03f, look.c3.darkened(0.2f), 8, 5);
	}
	const vec3 middle = UP * 0.12f;
	for (const float off: {-0.03f, 0.f, 0.03f}) kit.torus(middle + along * off, 0.08f, 0.018f, look.c2, 14, 6, basis);
	kit.sphere(middle + vec3(0, -0.02f, 0.09f), {0.035f, 0.035f, 0.015f}, look.c3, 8, 5);
}

static void coin(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.26f, 0);
	const Pose pose(kit, leaned(0.55f));
	kit.kind = KIND_METAL;
	button(kit, middle - FRONT * 0.03f, 0.25f, 0.06f, look.c, 16);
	kit.torus(middle + FRONT * 0.03f, 0.22f, 0.025f, look.c.lightened(0.1f), 16, 6, pitched(PI / 2));
	slab(kit, middle + FRONT * 0.04f, star_outline(5, 0.12f, 0.05f), 0.02f, look.c3);
	kit.kind = KIND_PLAIN;
}

static void helm(MeshKit& kit, const Look& look) {
	const Colour c = look.c, c2 = look.c2, horn = look.c3.mixed("efe6d6", 0.7f);
	kit.kind = KIND_METAL;
	lathe(kit, {0, 0.04f, 0}, {{0.24f, 0}, {0.24f, 0.06f}, {0.22f, 0.16f}, {0.18f, 0.26f}, {0.1f, 0.33f}, {0, 0.35f}},
		c, {.sides = 14, .bands = {c.darkened(0.1f), c, c.lightened(0.04f), c.lightened(0.08f), c.lightened(0.1f)}});
	kit.torus({0, 0.05f, 0}, 0.25f, 0.03f, c2);
	kit.box({0, 0.08f, 0.25f}, {0.045f, 0.16f, 0.03f}, c2);
	slab(kit, {0, 0.04f, 0},  // a crest from front to back
		{{-0.24f, 0.08f}, {0.24f, 0.08f}, {0.245f, 0.17f}, {0.2f, 0.28f}, {0.115f, 0.36f}, {0, 0.385f},
			{-0.115f, 0.36f}, {-0.2f, 0.28f}, {-0.245f, 0.17f}},
		0.05f, c2, yawed(PI / 2));
	for (const float side: {-1.f, 1.f})
		tube(kit,
			{{0.2f * side, 0.2f, 0}, {0.32f * side, 0.26f, 0}, {0.36f * side, 0.38f, 0}, {0.33f * side, 0.46f, 0}},
			{0.045f, 0.035f, 0.022f, 0.006f}, horn);
	for (int i = 0; i < 5; ++i)
		kit.sphere(around(glm::radians(36 + 27 * float(i))) * 0.235f + UP * 0.13f, 0.018f, c2.lightened(0.2f), 7, 4);
	kit.kind = KIND_PLAIN;
}

static void mask(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, leaned(0.55f));
	kit.kind = KIND_METAL;
	lathe(kit, {0, 0.3f, -0.03f}, {{0.23f, 0}, {0.22f, 0.02f}, {0.18f, 0.045f}, {0.1f, 0.065f}, {0, 0.07f}}, c,
		{.sides = 16, .basis = stretched({0.95f, 1, 1.3f}) * pitched(PI / 2)});
	const MeshKit bare = kit;
	for (int i = 0; i < 9; ++i) {
		const float a = glm::radians(18 + 18 * float(i));
		slab(kit, {0.27f * std::cos(a), 0.3f + 0.33f * std::sin(a), -0.03f},
			{{-0.035f, -0.1f}, {0.035f, -0.1f}, {0, 0.05f}}, 0.03f, c.darkened(0.05f), rolled(a - PI / 2));
	}
	const auto on_face = [&](float x, float y) { return skin(bare, {x, y, -0.02f}, FRONT).at; };
	kit.kind = KIND_PLAIN;
	for (const float side: {-1.f, 1.f}) kit.sphere(on_face(0.085f * side, 0.34f), {0.055f, 0.03f, 0.015f}, look.c3);
	kit.box(on_face(0, 0.18f), {0.12f, 0.022f, 0.012f}, look.c3);
	kit.box(on_face(0, 0.29f), {0.03f, 0.1f, 0.03f}, c.lightened(0.1f));
	kit.kind = KIND_GLASS;
	kit.sphere(on_face(0, 0.46f), {0.035f, 0.035f, 0.02f}, look.c2);
	kit.kind = KIND_PLAIN;
}

static void disc(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.27f, 0);
	const Pose pose(kit, leaned(0.6f));
	button(kit, middle - FRONT * 0.015f, 0.27f, 0.03f, look.c, 20);
	for (const float groove: {0.24f, 0.19f, 0.14f})
		kit.torus(middle + FRONT * 0.017f, groove, 0.006f, look.c.lightened(0.15f), 20, 3, pitched(PI / 2));
	button(kit, middle, 0.085f, 0.022f, look.c2);
	button(kit, middle + FRONT * 0.006f, 0.016f, 0.02f, look.c3.darkened(0.6f), 8);
}

static void old_sword(MeshKit& kit, const Look& look) {
	const Colour c2 = look.c2;
	const Pose pose(kit, leaned(0.6f) * rolled(-0.75f));
	kit.kind = KIND_METAL;
	slab(kit, {},
		{{-0.045f, 0.08f}, {0.045f, 0.08f}, {0.04f, 0.42f}, {0.015f, 0.47f}, {-0.005f, 0.43f}, {-0.02f, 0.5f},
			{-0.04f, 0.44f}},
		0.03f, look.c);
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 4; ++i)
		dot(kit, {-0.02f + 0.03f * float(i % 2), 0.15f + 0.08f * float(i), 0.016f}, FRONT, 0.02f, look.c3, 0.3f);
	kit.box({0, 0.07f, 0}, {0.2f, 0.035f, 0.05f}, c2);
	kit.cylinder({0, -0.1f, 0}, 0.022f, 0.022f, 0.16f, c2.darkened(0.15f), 6);
	kit.sphere({0, -0.12f, 0}, 0.035f, c2);
}

static void spoon(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.5f) * rolled(-0.7f));
	kit.kind = KIND_METAL;
	// A thin cup that lies open toward the viewer.
	lathe(kit, {0, 0.36f, 0},
		{{0, -0.03f}, {0.06f, -0.028f}, {0.1f, -0.02f}, {0.12f, 0}, {0.1f, -0.005f}, {0.05f, -0.015f}, {0, -0.018f}},
		look.c, {.sides = 12, .basis = stretched({0.75f, 1, 1}) * pitched(PI / 2)});
	const MeshKit bare = kit;
	tube(kit, {{0, 0.26f, 0}, {0, 0.1f, 0.01f}, {0, -0.12f, 0.02f}}, {0.018f, 0.02f, 0.03f}, look.c.darkened(0.05f));
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 3; ++i)
		dot(kit, skin(bare, {0, 0.3f + 0.03f * float(i), -0.05f}, FRONT).at, FRONT, 0.02f, look.c3, 0.3f);
}

// Gears and what is made of them.

static void gear(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.29f, 0);
	const Pose pose(kit, leaned(0.6f));
	kit.kind = KIND_METAL;
	slab(kit, middle, gear_outline(10, 0.29f, 0.22f), 0.08f, look.c);
	button(kit, middle + FRONT * 0.03f, 0.09f, 0.03f, look.c.lightened(0.1f));
	button(kit, middle + FRONT * 0.045f, 0.04f, 0.02f, look.c.darkened(0.5f), 10);
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 6; ++i) {
		const float a = 2 * PI * rnd(i, 3), r = 0.12f + 0.08f * rnd(i, 5);
		dot(kit, middle + vec3(r * std::cos(a), r * std::sin(a), 0.04f), FRONT, 0.025f, look.c3, 0.3f);
	}
}

static void spur(MeshKit& kit, const Look& look) {
	kit.kind = KIND_METAL;
	kit.torus({0, 0.08f, 0}, 0.19f, 0.025f, look.c, 16, 5, stretched({1, 1, 0.7f}));
	kit.rod({0, 0.08f, 0.13f}, {0, 0.14f, 0.26f}, 0.022f, 0.018f, look.c.darkened(0.05f), 5);
	const Pose pose(kit, leaned(0.2f));
	slab(kit, {0, 0.2f, 0.3f}, star_outline(8, 0.11f, 0.035f), 0.025f, look.c2);
	kit.kind = KIND_PLAIN;
}

static void gadget(MeshKit& kit, const Look& look) {
	kit.kind = KIND_METAL;
	rounded_box(kit, {0, 0.15f, 0}, {0.36f, 0.3f, 0.26f}, look.c, {.edge = 0.25f, .segments = 8, .rings = 6});
	kit.cylinder({0, 0.3f, 0}, 0.05f, 0.04f, 0.08f, look.c.darkened(0.1f), 8);
	kit.kind = KIND_PLAIN;
	button(kit, {-0.07f, 0.18f, 0.12f}, 0.07f, 0.02f, "f0ead8");
	kit.box({-0.06f, 0.2f, 0.145f}, {0.01f, 0.05f, 0.008f}, "c8503a", rolled(-0.6f));
	kit.kind = KIND_GLOW;
	kit.sphere({0, 0.4f, 0}, 0.045f, look.c2);
	kit.sphere({0.1f, 0.2f, 0.135f}, {0.025f, 0.025f, 0.015f}, "7ae0a0", 8, 5);
	kit.kind = KIND_METAL;
	{
		const Pose side(kit, yawed(PI / 2), {0.19f, 0.16f, 0});
		slab(kit, {}, gear_outline(8, 0.09f, 0.065f), 0.03f, look.c2);
	}
	kit.kind = KIND_PLAIN;
}

static void cog(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"gear", gear, {"rusty_cog"}}, {"spur", spur, {"rusty_spur"}}, {"gadget", gadget, {"dwarf_gadget"}}};
	chosen(look, forms)(kit, look);
}

static void fan(MeshKit& kit, const Look& look) {
	const vec3 pivot(0, 0.02f, 0);
	const Pose pose(kit, leaned(0.6f));
	Path rim;
	for (int i = 0; i < 9; ++i) {
		const float a = glm::radians(-72 + 18 * float(i));
		rim.push_back(pivot + vec3(std::sin(a), std::cos(a), 0) * 0.42f);
	}
	for (size_t i = 0; i < 8; ++i) {
		const vec3 a = rim[i], b = rim[i + 1];
		poly(kit, {glm::mix(pivot, a, 0.3f), glm::mix(pivot, b, 0.3f), b, a}, look.c.lightened(i % 2 ? 0.1f : 0));
		dot(kit, glm::mix(pivot, (a + b) * 0.5f, 0.78f) + FRONT * 0.01f, FRONT, 0.028f, look.c2, 0.3f);
	}
	for (const vec3 end: rim)
		tube(kit, {pivot, glm::mix(pivot, end, 0.98f)}, {0.012f, 0.008f}, look.c3, {.sides = 4, .caps = false});
	kit.sphere(pivot, 0.03f, look.c2, 8, 5);
	tube(kit, {pivot, pivot + vec3(0.02f, -0.08f, 0.02f), pivot + vec3(0.05f, -0.14f, 0.02f)}, {0.008f},
		look.c.darkened(0.2f), {.sides = 4});
	kit.sphere(pivot + vec3(0.05f, -0.16f, 0.02f), {0.025f, 0.035f, 0.025f}, look.c.darkened(0.2f), 8, 5);
}

// Instruments.

static void drum(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, pitched(0.2f));
	lathe(kit, {}, {{0.2f, 0}, {0.22f, 0.08f}, {0.23f, 0.17f}, {0.22f, 0.26f}, {0.2f, 0.34f}}, c,
		{.sides = 14, .bands = {c.darkened(0.08f), c, c.lightened(0.04f), c}});
	kit.cylinder({0, 0.34f, 0}, 0.215f, 0.215f, 0.012f, look.c2, 14);
	kit.torus({0, 0.34f, 0}, 0.215f, 0.018f, c.darkened(0.2f), 14);
	kit.torus({0, 0.01f, 0}, 0.205f, 0.018f, c.darkened(0.2f), 14);
	for (int i = 0; i < 10; ++i) {
		const vec3 top = around(i, 10), foot = around(i, 10, PI / 10);
		// Bent over the belly of the drum.
		tube(kit, {top * 0.22f + UP * 0.33f, (top + foot) * 0.122f + UP * 0.18f, foot * 0.215f + UP * 0.03f}, {0.008f},
			look.c3, {.sides = 3, .caps = false});
	}
}

static void flute(MeshKit& kit, const Look& look) {
	const vec3 along = glm::normalize(vec3(0.9f, 0.3f, -0.15f)), from = UP * 0.1f - along * 0.3f;
	const mat3 basis = basis_y(along);
	lathe(kit, from, {{0.045f, 0}, {0.05f, 0.05f}, {0.04f, 0.3f}, {0.045f, 0.55f}, {0.055f, 0.6f}}, look.c,
		{.sides = 9, .basis = basis});
	const MeshKit bare = kit;
	for (const float end: {0.f, 0.6f}) kit.sphere(from + along * end, 0.06f, look.c.darkened(0.06f));
	for (int i = 0; i < 5; ++i) {
		const auto [at, normal] = skin(bare, from + along * (0.18f + 0.075f * float(i)), {0, 0.8f, 0.5f});
		dot(kit, at, normal, 0.024f, look.c2.darkened(0.35f), 0.3f);
	}
	kit.torus(from + along * 0.08f, 0.05f, 0.01f, look.c3.darkened(0.1f), 12, 5, basis);
}

static void hen_statue(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	kit.kind = KIND_STONE;
	kit.cylinder({}, 0.2f, 0.18f, 0.125f, look.c2, 10);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.24f, 0}, {0.16f, 0.13f, 0.12f}, c, 12, 8);
	const MeshKit bare = kit;
	kit.sphere({0.07f, 0.4f, 0.03f}, {0.075f, 0.08f, 0.07f}, c.lightened(0.04f));
	kit.cone({0.14f, 0.4f, 0.04f}, 0.025f, 0.06f, c.darkened(0.1f), 6, rolled(-PI / 2));
	for (int i = 0; i < 3; ++i)
		kit.sphere({0.05f + 0.03f * float(i), 0.48f + 0.012f * float(i % 2), 0.03f}, {0.022f, 0.025f, 0.018f},
			c.darkened(0.08f), 7, 4);
	slab(kit, {-0.16f, 0.32f, 0}, {{0.05f, -0.08f}, {0.03f, 0.05f}, {-0.08f, 0.13f}, {-0.07f, -0.02f}}, 0.1f,
		c.darkened(0.05f));
	kit.sphere({0.1f, 0.42f, 0.09f}, 0.014f, c.darkened(0.5f), 7, 4);
	blade(kit, skin(bare, {0.04f, 0.26f, 0}, FRONT).at + FRONT * 0.01f, {-1, -0.3f, -0.1f}, FRONT, 0.14f, 0.05f,
		c.darkened(0.06f), rounded, 0.3f);
}

// Relics.

static Points rhomb(vec2 upper, vec2 lower) {
	return {{0, upper.y}, {lower.x, upper.x}, {0, -lower.y}, {-lower.x, upper.x}};
}

static void jewel(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.6f));
	kit.kind = KIND_METAL;
	Path chain = {{0.1f, 0.2f, 0}};
	for (int i = 0; i < 13; ++i) {
		const float a = PI * float(i) / 12;
		chain.push_back({0.24f * std::cos(a), 0.3f + 0.26f * std::sin(a), -0.01f * std::sin(a)});
	}
	chain.push_back({-0.1f, 0.2f, 0});
	tube(kit, chain, {0.014f}, look.c2, {.sides = 5, .caps = false});
	for (size_t i = 2; i < 14; i += 2) kit.sphere(chain[i], 0.024f, look.c2.lightened(0.1f), 8, 5);
	slab(kit, {0, 0.17f, 0}, rhomb({0.03f, 0.17f}, {0.13f, 0.15f}), 0.05f, look.c2);
	kit.kind = KIND_GLASS;
	slab(kit, {0, 0.17f, 0.028f}, rhomb({0.02f, 0.12f}, {0.09f, 0.1f}), 0.03f, look.c);
	kit.kind = KIND_PLAIN;
}

static void anchor(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, leaned(0.6f));
	kit.kind = KIND_METAL;
	kit.rod({0, 0.06f, 0}, {0, 0.55f, 0}, 0.03f, 0.03f, c);
	kit.torus({0, 0.6f, 0}, 0.05f, 0.018f, c, 12, 6, pitched(PI / 2));
	kit.rod({-0.14f, 0.47f, 0}, {0.14f, 0.47f, 0}, 0.022f, 0.022f, c.darkened(0.08f));
	Path arms;
	for (int i = 0; i < 9; ++i) {
		const float a = glm::radians(200 + 17.5f * float(i));
		arms.push_back({0.22f * std::cos(a), 0.24f + 0.2f * std::sin(a), 0});
	}
	tube(kit, arms, {0.028f}, c);
	for (const vec3 end: {arms.front(), arms.back()})
		kit.cone(end, 0.045f, 0.09f, c.lightened(0.05f), 4, basis_y({end.x < 0 ? -0.6f : 0.6f, 1, 0}));
	kit.kind = KIND_PLAIN;
	tube(
		kit, {{0, 0.58f, 0.03f}, {0.1f, 0.5f, 0.05f}, {-0.06f, 0.36f, 0.05f}, {0.08f, 0.2f, 0.05f}}, {0.016f}, look.c2);
}

static void idol(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	kit.kind = KIND_METAL;
	kit.box({0, 0.04f, 0}, {0.3f, 0.08f, 0.24f}, c.darkened(0.2f));
	lathe(kit, {0, 0.08f, 0}, {{0.14f, 0}, {0.15f, 0.08f}, {0.11f, 0.2f}, {0.07f, 0.26f}}, c);
	kit.sphere({0, 0.37f, 0}, {0.1f, 0.11f, 0.1f}, c.lightened(0.05f));
	const MeshKit bare = kit;
	const auto on_face = [&](float x, float y) { return skin(bare, {x, y, 0}, FRONT).at; };
	for (const float side: {-1.f, 1.f}) {
		kit.sphere({0.1f * side, 0.44f, 0}, {0.035f, 0.05f, 0.03f}, c, 8, 5);
		kit.sphere(on_face(0.035f * side, 0.37f), {0.018f, 0.012f, 0.01f}, c.darkened(0.5f), 7, 4);
	}
	kit.kind = KIND_GLOW;
	kit.sphere(on_face(0, 0.43f), {0.03f, 0.03f, 0.02f}, look.c2, 8, 5);
	kit.kind = KIND_PLAIN;
}

static void relic(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"jewel", jewel, {"elvish_jewelry"}}, {"anchor", anchor, {"anchor"}}, {"idol", idol, {"golden_relic"}}};
	chosen(look, forms)(kit, look);
}

static constexpr Recipe rows[] = {
	{"artifact_vase", amphora, {"c8805a", "8a5a3a", "e8d8b0"}},
	{"artifact_doll", doll, {"c8a070", "8a5a3a"}},
	{"scroll", scroll, {"e8d8a8", "8a5a3a", "c8503a"}},
	{"coin", coin, {"e8c050", nullptr, "fff0b0"}},
	{"helm", helm, {"8a7a5a", "c8a040", "5a4a3a"}},
	{"mask", mask, {"f0c040", "3a8a8a", "2a2226"}},
	{"disc", disc, {"3a3448", "c8a0e0", "e8e0f0"}},
	{"old_sword", old_sword, {"8a8a7a", "6a5a3a", "a8664a"}},
	{"spoon", spoon, {"a8664a", nullptr, "c88a6a"}},
	{"cog", cog, {"9a5a3a", "7a4a30", "c8883a"}},
	{"fan", fan, {"d8605a", "f0e0c0", "8a5a3a"}},
	{"drum", drum, {"a8764a", "e8d8b0", "c8503a"}},
	{"flute", flute, {"e8dcc4", "8a7a60", "c8b8a0"}},
	{"statue", hen_statue, {"c8b8a0", "8a8278"}},
	{"relic", relic, {"e0c050", "4ab0a0"}},
};
constinit const Family ItemModels::ARTIFACTS = rows;
