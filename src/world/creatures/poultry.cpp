// Chicken, duck, crow and seagull.
#include "world/creatures/bodies.h"

#include <cmath>

struct Toes {
	float x, spread, length, height, root, tip;  // the spread is an angle, root and tip are thick
};

static void draw_toes(MeshKit& kit, vec3 foot, const Toes& toes, Colour colour) {
	for (const float turn: {-toes.spread, 0.f, toes.spread})
		kit.rod({toes.x, toes.height, foot.z},
			{toes.x + toes.length * std::sin(turn), toes.height - 0.002f, foot.z + toes.length * std::cos(turn)},
			toes.root, toes.tip, colour, 4);
}

void draw_chicken(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"white", {"f5f0e4", "e2d6c0"}}, {"brown", {"c07d45", "9d6034"}},
		{"blue", {"b3c4d6", "8fa4bf"}}, {"void", {"4a3d55", "342a40"}}};
	const auto [feather, shade] = pick(COATS, rig.look.color);
	const Ellipsoid trunk{{0, 0.29f, -0.04f}, {0.2f, 0.18f, 0.24f}}, breast{{0, 0.33f, 0.09f}, {0.165f, 0.165f, 0.15f}},
		head{{0, 0.51f, 0.16f}, {0.12f, 0.13f, 0.12f}};
	rig.pelt = Pelt::feathers, rig.flesh = {trunk, breast, head};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(trunk.centre, trunk.radii, feather, 12, 8);
	kit.sphere(breast.centre, breast.radii, feather, 10, 7);

	rig.joint("Tail", {0, 0.36f, -0.22f});
	for (const float fan: {-0.45f, 0.f, 0.45f})
		kit.sphere({-0.07f * std::sin(fan), 0.46f - 0.05f * std::abs(fan), -0.28f}, {0.035f, 0.12f, 0.07f}, shade, 8, 5,
			pitched(-0.55f) * rolled(fan));

	rig.grown_joint("Head", {0, 0.4f, 0.12f});
	rig.marker("Muzzle", {0, 0.5f, 0.365f});
	kit.sphere(head.centre, head.radii, feather, 10, 7);
	kit.kind = KIND_PLAIN;
	kit.cone({0, 0.5f, 0.265f}, 0.042f, 0.1f, "eea43d", 6, pitched(PI / 2));
	for (int i = 0; i < 3; ++i)
		kit.sphere({0, i == 1 ? 0.662f : 0.64f, 0.11f + 0.045f * float(i)}, {0.026f, 0.042f, 0.035f}, "df4c3f", 7, 5);
	kit.sphere({0, 0.44f, 0.255f}, {0.024f, 0.042f, 0.022f}, "df4c3f", 6, 4);
	for (const float s: SIDES) rig.blush(head, {0.78f * s, -0.12f, 0.6f}, 0.97f, 0.028f);
	rig.eyes(head, {0.62f, 0.3f, 0.72f}, 0.92f, 0.024f);

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "WingL" : "WingR", {0.165f * s, 0.38f, 0.03f});
		kit.sphere({0.185f * s, 0.3f, -0.05f}, {0.05f, 0.12f, 0.17f}, shade, 9, 6, pitched(0.3f));
		rig.joint(s < 0 ? "LegL" : "LegR", {0.075f * s, 0.16f, 0});
		kit.kind = KIND_PLAIN;
		const vec3 foot{0.075f * s, 0.015f, 0.02f};
		kit.rod({0.075f * s, 0.16f, 0}, foot, 0.022f, 0.018f, "eea43d", 5);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", foot, s < 0 ? "LegL" : "LegR");
		draw_toes(kit, foot, {foot.x, 0.55f, 0.07f, 0.012f, 0.015f, 0.01f}, "eea43d");
	}
}

void draw_duck(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<3> COATS[] = {{"", {"f3edda", "e0d6bd", "f3edda"}},
		{"mallard", {"b89a74", "8e7457", "b89a74"}}, {"drake", {"b9b2a4", "7d7568", "2c6a4c"}}};
	const auto [feather, shade, hood] = pick(COATS, rig.look.color);
	const Colour bill = "eea13a", chest = rig.look.color == "drake" ? "6e4630" : feather;
	const Ellipsoid trunk{{0, 0.25f, -0.04f}, {0.2f, 0.165f, 0.3f}}, breast{{0, 0.28f, 0.12f}, {0.17f, 0.155f, 0.15f}},
		head{{0, 0.56f, 0.21f}, vec3(0.12f)};
	rig.pelt = Pelt::feathers, rig.flesh = {trunk, breast};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(trunk.centre, trunk.radii, feather, 12, 8);
	kit.sphere(breast.centre, breast.radii, chest, 10, 7);

	rig.joint("Tail", {0, 0.3f, -0.28f});
	kit.cone({0, 0.28f, -0.28f}, 0.09f, 0.2f, feather, 7, pitched(-1.05f));

	rig.grown_joint("Head", {0, 0.33f, 0.17f});
	rig.marker("Muzzle", {0, 0.5f, 0.41f});
	kit.rod({0, 0.32f, 0.17f}, {0, 0.5f, 0.21f}, 0.085f, 0.075f, hood, 8);
	if (rig.look.color == "drake") kit.cylinder({0, 0.38f, 0.183f}, 0.092f, 0.089f, 0.03f, "f4efe4", 8, false);
	kit.sphere(head.centre, head.radii, hood, 10, 7);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.525f, 0.34f}, {0.07f, 0.03f, 0.09f}, bill, 9, 5);
	kit.sphere({0, 0.505f, 0.33f}, {0.06f, 0.022f, 0.07f}, bill.darkened(0.12f), 8, 4);
	for (const float s: SIDES) rig.blush(head, {0.8f * s, -0.1f, 0.58f}, 0.97f, 0.028f);
	rig.eyes(head, {0.6f, 0.32f, 0.73f}, 0.93f, 0.025f);

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "WingL" : "WingR", {0.17f * s, 0.33f, 0.04f});
		kit.sphere({0.18f * s, 0.27f, -0.07f}, {0.055f, 0.1f, 0.2f}, shade, 9, 6, pitched(0.12f));
		rig.joint(s < 0 ? "LegL" : "LegR", {0.08f * s, 0.13f, 0});
		kit.kind = KIND_PLAIN;
		const vec3 foot{0.08f * s, 0.02f, 0.02f};
		kit.rod({0.08f * s, 0.13f, 0}, foot, 0.022f, 0.018f, bill, 5);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", foot, s < 0 ? "LegL" : "LegR");
		kit.sphere({0.08f * s, 0.012f, 0.06f}, {0.05f, 0.012f, 0.065f}, bill, 8, 3);
	}
}

namespace {
struct Plumage {
	Colour body, wing, tip, beak, legs, head;
	Colour breast = body.lightened(0.04f);
	bool small = false;  // one of those that hop about: seen from above it is all wings and tail
};
}

static void draw_songbird(Rig& rig, const Plumage& colours, bool crow) {
	MeshKit& kit = rig.kit;
	const Ellipsoid trunk{{0, 0.23f, -0.02f}, {0.13f, 0.12f, 0.18f}}, breast{{0, 0.25f, 0.08f}, {0.11f, 0.11f, 0.1f}},
		head{{0, 0.37f, 0.12f}, vec3(0.1f)};
	const bool small = colours.small;
	rig.pelt = Pelt::feathers, rig.flesh = {trunk, breast, head};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(trunk.centre, trunk.radii, colours.body, 11, 7);
	kit.sphere(breast.centre, breast.radii, colours.breast, 9, 6);

	rig.joint("Tail", {0, 0.25f, -0.17f});
	if (small) kit.sphere({0, 0.23f, -0.33f}, {0.055f, 0.02f, 0.2f}, colours.tip, 8, 4, pitched(-0.15f));
	else kit.sphere({0, 0.22f, -0.28f}, {0.07f, 0.018f, 0.13f}, colours.tip, 8, 4, pitched(-0.35f));

	rig.grown_joint("Head", {0, 0.3f, 0.08f});
	rig.marker("Muzzle", {0, 0.348f, 0.3f});
	kit.sphere(head.centre, head.radii, colours.head, 10, 7);
	kit.kind = KIND_PLAIN;
	kit.cone({0, 0.36f, 0.2f}, 0.035f, small ? 0.13f : 0.1f, colours.beak, 6, pitched(PI / 2 + 0.12f));
	if (!crow && !small) kit.sphere({0, 0.345f, 0.26f}, 0.012f, "d9483c", 5, 3);
	rig.joint("Eyes", {0, 0.398f, 0.187f}, "Head");
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		const vec3 ahead = glm::normalize(vec3(0.62f * s, 0.3f, 0.72f)), at = head.on(ahead, 0.93f);
		if (crow) rig.lens(at, {0.03f, 0.032f, 0.02f}, "efe7d6", facing(ahead));
		rig.eye(crow ? at + 0.01f * ahead : at, crow ? 0.02f : 0.022f, ahead);
	}

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "WingL" : "WingR", {0.11f * s, 0.29f, 0.02f});
		if (small) {  // folded over the back, the tips beside the tail
			kit.sphere({0.1f * s, 0.275f, -0.08f}, {0.04f, 0.085f, 0.17f}, colours.wing, 8, 5,
				rolled(0.75f * s) * pitched(0.1f));
			kit.sphere({0.07f * s, 0.265f, -0.22f}, {0.025f, 0.045f, 0.13f}, colours.tip, 7, 4, rolled(0.75f * s));
		} else {
			kit.sphere({0.125f * s, 0.23f, -0.06f}, {0.035f, 0.09f, 0.16f}, colours.wing, 8, 5, pitched(0.22f));
			kit.sphere({0.12f * s, 0.2f, -0.17f}, {0.03f, 0.05f, 0.08f}, colours.tip, 7, 4, pitched(0.3f));
		}
		rig.joint(s < 0 ? "LegL" : "LegR", {0.05f * s, 0.13f, 0});
		kit.kind = KIND_PLAIN;
		const vec3 foot{0.05f * s, 0.012f, 0.015f};
		kit.rod({0.05f * s, 0.13f, 0}, foot, 0.014f, 0.011f, colours.legs, 4);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", foot, s < 0 ? "LegL" : "LegR");
		draw_toes(kit, foot, {foot.x, 0.5f, 0.05f, 0.01f, 0.01f, 0.007f}, colours.legs);
	}
}

void draw_crow(Rig& rig) { draw_songbird(rig, {"3e4054", "33354a", "2b2c3e", "dca646", "7c7a78", "45485e"}, true); }

void draw_seagull(Rig& rig) {
	static constexpr struct {
		std::string_view name;
		Plumage colours;
	} SMALL[] = {
		{"pigeon", {"9b9b9e", "bdbec2", "4a4b52", "3b3a3e", "c9675c", "60656c", "72807c", true}},
		{"sparrow", {"b8a080", "75593f", "45372a", "4a3a2c", "b08868", "866446", "dccbae", true}},
		{"robin", {"9a8262", "6f5a40", "4d3d2c", "4a3a2c", "a07a5c", "7d6648", "dc6a2c", true}},
	};
	// In their first years they are speckled brown; another kind has a dark back.
	if (rig.look.color == "young")
		return draw_songbird(rig, {"cbbba2", "93806a", "4a4038", "4a423c", "c79a8a", "d8cbb6"}, false);
	if (rig.look.color == "dark")
		return draw_songbird(rig, {"f3f1eb", "5c6673", "2c3038", "f1b83a", "e8b04a", "f6f4ef"}, false);
	for (const auto& one: SMALL)
		if (rig.look.color == one.name) return draw_songbird(rig, one.colours, false);
	draw_songbird(rig, {"f3f1eb", "b2bcc6", "4d525c", "f1c24a", "e9a27c", "f6f4ef"}, false);
}
