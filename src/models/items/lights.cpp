// What lights the yard by night.
#include "models/items/machines.h"

using namespace ItemModels;

static void torch(MeshKit& kit, const Look& look) {
	const Colour c3 = look.c3;
	kit.kind = KIND_WOOD;
	const float foot = look.placed ? 0 : 0.35f;  // or a slot shows little but the handle
	kit.cylinder({0, foot, 0}, 0.045f, 0.036f, 0.8f - foot, look.c2, 7);
	kit.kind = KIND_CLOTH;
	kit.cylinder({0, 0.72f, 0}, 0.058f, 0.066f, 0.14f, look.c2.darkened(0.35f), 8);
	kit.torus({0, 0.76f, 0}, 0.062f, 0.012f, look.c2.darkened(0.5f), 8, 4);
	kit.kind = KIND_GLOW;
	kit.cone({0, 0.84f, 0}, 0.075f, 0.26f, look.c, 7);
	kit.cone({0, 0.84f, 0.03f}, 0.055f, 0.17f, c3, 6);
	for (int i = 0; i < 3; ++i)
		kit.sphere({-0.05f + 0.05f * float(i), 1.12f + 0.05f * float(i % 2), 0}, 0.012f, c3, 4, 3);
	kit.kind = KIND_PLAIN;
}

static void campfire(MeshKit& kit, const Look& look) {
	const Colour c = look.c, inner = "f8e080";
	kit.kind = KIND_STONE;
	for (int i = 0; i < 9; ++i) {
		const vec3 out = around(i, 9);
		kit.sphere(out * vec3(0.32f, 0, 0.3f) + UP * 0.06f, {0.1f, 0.07f, 0.09f},
			look.c2.lightened(0.05f * float(i % 3)), 7, 4, yawed(2 * PI * float(i) / 9), 0.12f);
	}
	kit.kind = KIND_PLAIN;
	kit.cylinder({}, 0.27f, 0.27f, 0.03f, "4a4040", 12);
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 4; ++i) {
		const vec3 out = around(i, 4, 0.4f);
		kit.rod(out * vec3(0.24f, 0, 0.22f) + UP * 0.03f, out * 0.03f + UP * 0.34f, 0.04f, 0.03f,
			i % 2 ? look.c3.darkened(0.08f) : look.c3);
	}
	kit.kind = KIND_GLOW;
	kit.disc({0, 0.035f, 0}, 0.2f, c, 10);
	if (look.placed) {  // its flames are alive: see world/effects/flames.h
		kit.kind = KIND_PLAIN;
		return;
	}
	kit.cone({0, 0.03f, 0}, 0.16f, 0.42f, c, 7);
	kit.cone({0.05f, 0.03f, 0.06f}, 0.09f, 0.3f, c.lightened(0.2f));
	kit.cone({-0.02f, 0.03f, 0.1f}, 0.07f, 0.22f, inner);
	for (int i = 0; i < 3; ++i)
		kit.sphere({-0.08f + 0.08f * float(i), 0.5f + 0.06f * float(i % 2), 0.02f}, 0.014f, inner, 4, 3);
	kit.kind = KIND_PLAIN;
}

void ItemModels::pumpkin(MeshKit& kit, Colour colour, Colour stem) {
	const Colour rib = colour.darkened(0.1f);
	lathe(kit, {},
		{{0, 0.03f}, {0.14f, 0}, {0.27f, 0.05f}, {0.34f, 0.15f}, {0.34f, 0.26f}, {0.28f, 0.36f}, {0.15f, 0.41f},
			{0.055f, 0.39f}, {0, 0.37f}},
		colour, {.sides = 32, .lobes = 8, .depth = 0.13f, .stripes = {rib, colour, colour, colour}});
	tube(kit, {{0, 0.36f, 0}, {0.01f, 0.45f, 0}, {0.05f, 0.5f, 0}}, {0.045f, 0.036f, 0.03f}, stem);
}

static void lantern(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(look.placed ? 0 : 0.35f));
	pumpkin(kit, look.c, look.c3);
	const MeshKit bare = kit;
	// Light shines out of dark holes: by day one knows the face by those.
	const auto cut = [&](float x, float y, const Points& hole, const Points& light) {
		const auto [at, n] = skin(bare, {0, 0.2f, 0}, {x, y - 0.2f, 0.34f});
		const vec3 across = glm::normalize(glm::cross(UP, n));
		const mat3 basis(across, glm::cross(n, across), n);
		kit.kind = KIND_PLAIN;
		slab(kit, at, hole, 0.05f, "2e140a", basis);
		kit.kind = KIND_GLOW;
		slab(kit, at, light, 0.062f, look.c2, basis);
	};
	for (const float x: {-0.15f, 0.15f})
		cut(x, 0.345f, {{-0.105f, -0.065f}, {0.105f, -0.065f}, {0, 0.105f}},
			{{-0.055f, -0.04f}, {0.055f, -0.04f}, {0, 0.05f}});
	for (int i = -2; i <= 2; ++i)  // a grin with teeth, each piece on the skin
		cut(0.085f * float(i), 0.17f + 0.014f * float(i * i),
			{{-0.055f, 0.05f}, {0.055f, 0.05f}, {0.05f, -0.035f}, {0, -0.065f}, {-0.05f, -0.035f}},
			{{-0.04f, 0.03f}, {0.04f, 0.03f}, {0, -0.045f}});
	kit.kind = KIND_PLAIN;
}

static constexpr Recipe rows[] = {
	{"torch", torch, {"f0a040", "8a6a44", "f8e080"}, Size::tiles},
	{"campfire", campfire, {"f08a3a", "8a8278", "8a6a44"}, Size::tiles},
	{"lantern", lantern, {"e8903a", "f8d060", "6a8a3a"}, Size::tiles},
};
constinit const Family ItemModels::LIGHTS = rows;
