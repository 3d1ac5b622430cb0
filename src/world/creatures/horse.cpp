// The horse, with saddle and blanket.
#include "world/creatures/bodies.h"
#include "world/creatures/legs.h"

#include <cmath>

// Only adds joints, markers and clay; draw_horse grows the hide later. Each lump follows the joint
// it should move with, so lines can't be moved past a joint call. Tail and mane go into hair,
// which has its own colour and melt.
static void shape_horse(Rig& rig, Plush& plush, Plush& hair, Colour socks) {
	rig.joint("Body", {0, 0, 0}, "");
	rig.marker("Saddle", {0, 1.58f, -0.06f});
	plush.add({0, 1.18f, -0.07f}, {0.315f, 0.325f, 0.48f});
	plush.add({0, 1.2f, 0.32f}, {0.26f, 0.31f, 0.27f});
	plush.add({0, 1.27f, -0.47f}, {0.28f, 0.25f, 0.28f});
	plush.add({0, 1.42f, 0.3f}, {0.09f, 0.11f, 0.18f});  // withers
	plush.add({0, 1.1f, 0.52f}, {0.17f, 0.18f, 0.14f});
	plush.both({0.19f, 1.14f, 0.43f}, {0.11f, 0.26f, 0.16f});
	plush.both({0.19f, 1.12f, -0.5f}, {0.125f, 0.3f, 0.21f});
	// The final false means not cloven: these hooves get no notch.
	draw_hooves(
		rig, plush, {{0.19f, 0.98f, 0.44f}, {0.19f, 0.98f, -0.52f}, 0.12f, 0.06f, 0.1f, "3b302b", socks, false});

	rig.joint("Tail", {0, 1.37f, -0.75f});
	hair.add({0, 1.3f, -0.8f}, {0.075f, 0.16f, 0.085f}, pitched(-0.6f));
	hair.add({0, 1.07f, -0.89f}, {0.1f, 0.25f, 0.11f}, pitched(-0.2f));
	hair.add({0, 0.8f, -0.92f}, {0.065f, 0.18f, 0.075f}, pitched(0.1f));

	rig.grown_joint("Head", {0, 1.33f, 0.52f});
	rig.marker("Muzzle", {0, 1.41f, 1.26f});
	plush.add({0, 1.38f, 0.56f}, {0.14f, 0.28f, 0.2f}, pitched(0.6f));
	plush.add({0, 1.57f, 0.76f}, {0.105f, 0.24f, 0.15f}, pitched(0.65f));
	plush.add({0, 1.71f, 0.93f}, {0.148f, 0.15f, 0.165f});
	plush.both({0.065f, 1.61f, 0.96f}, {0.085f, 0.135f, 0.125f});
	plush.add({0, 1.64f, 1.07f}, {0.115f, 0.115f, 0.2f}, pitched(0.65f));
	plush.add({0, 1.52f, 1.2f}, {0.125f, 0.112f, 0.118f});
	for (int i = 0; i < 6; ++i) {  // a mane in locks
		// Runs from 0 at the poll to 1 at the withers: the locks go from height 1.83 down to 1.41
		// and back from z 0.79 to 0.42, while x switches between 0.02 and 0.05 to ruffle them.
		const float down = float(i) / 5;
		hair.add({0.02f + 0.03f * float(i % 2), 1.83f - 0.42f * down, 0.79f - 0.37f * down}, {0.062f, 0.115f, 0.1f},
			pitched(-0.5f));
	}
	hair.add({0.01f, 1.84f, 1}, {0.06f, 0.05f, 0.1f}, pitched(0.6f));  // forelock
}

// Lies over the back and down to the flanks, with a trimmed edge.
static void draw_blanket(MeshKit& kit, const Plush& plush) {
	// Six places along the back make five strips; the first and last are just 0.03 long and serve
	// as trim.
	constexpr float ALONG[] = {-0.34f, -0.31f, -0.1f, 0.06f, 0.23f, 0.26f};
	constexpr float DOWN_TO = 1.35f, EDGE = 0.09f;
	constexpr int STEPS = 10;
	struct Point {
		vec3 at, normal;
	};
	const auto point = [&](int step, float z) {
		// Steps 1 to 9 spread evenly from -1.26 to 1.26 radians, with step 5 on top of the back.
		// Steps 0 and 10 sit at 1.35 on either side, which leaves a narrow trim of 0.09 radians.
		const float inner = (float(step - 1) / (STEPS - 2) * 2 - 1) * (DOWN_TO - EDGE);
		const float turn = step == 0 ? -DOWN_TO : step == STEPS ? DOWN_TO : inner;
		const vec3 from(0, 1.17f, z), way(std::sin(turn), std::cos(turn), 0);
		// The cloth follows the hide, raised by 0.02 along the normal so that the two surfaces
		// don't flicker through each other.
		const vec3 skin = plush.on(from, way), normal = plush.normal(skin);
		return Point{skin + 0.02f * normal, normal};
	};
	for (int along = 0; along < 5; ++along)
		for (int step = 0; step < STEPS; ++step) {
			const bool edge = along == 0 || along == 4 || step == 0 || step == STEPS - 1;
			// Neighbouring patches ask for their shared corners with the same arguments, so they
			// meet without gaps.
			const Point a = point(step, ALONG[along]), b = point(step + 1, ALONG[along]),
						c = point(step + 1, ALONG[along + 1]), d = point(step, ALONG[along + 1]);
			const Colour colour = Plush::fur(edge ? "e2c46a" : "b8473b");
			kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
}

static void draw_saddle(MeshKit& kit) {
	kit.sphere({0, 1.5f, -0.05f}, {0.21f, 0.075f, 0.24f}, "7a4a28", 12, 6);
	kit.sphere({0, 1.56f, 0.15f}, {0.08f, 0.07f, 0.06f}, "6a3f22", 8, 5);
	kit.sphere({0, 1.56f, -0.25f}, {0.14f, 0.06f, 0.05f}, "6a3f22", 8, 5);
	for (const float s: SIDES) {
		// The rider's soles rest in the stirrups.
		kit.rod({0.27f * s, 1.43f, -0.02f}, {0.37f * s, 1.27f, 0.08f}, 0.012f, 0.012f, "5a3a22", 4);
		// The ring's centre is at 1.225 and its radius 0.045, so its top meets the strap's end at
		// 1.27.
		kit.torus({0.375f * s, 1.225f, 0.09f}, 0.045f, 0.013f, "c9b27a", 8, 4, rolled(PI / 2));
	}
}

void draw_horse(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"brown", {"8e5d3d", "3f2c22"}}, {"chestnut", {"a9562e", "6b3018"}},
		{"black", {"423936", "2a2322"}}, {"white", {"ece5d8", "bdb3a6"}}, {"grey", {"9d9894", "5f5a57"}}};
	const auto [hide, mane] = pick(COATS, rig.look.color);
	Plush plush(rig, hide), hair(rig, mane);
	plush.grain = 2.8f;
	plush.melt = 0.1f;
	plush.bend = 0.14f;
	plush.sunned = true;
	hair.grain = 2;
	hair.melt = 0.06f;
	hair.sunned = true;
	// The mane's colour also serves as the socks.
	shape_horse(rig, plush, hair, mane);
	// A lighter muzzle, painted after the clay is there and before the hide grows.
	plush.paint({0, 1.5f, 1.28f}, vec3(0.15f), hide.lightened(0.1f), 0.04f);
	plush.grow(Pelt::fur);
	hair.grow(Pelt::fur);
	for (const float s: SIDES) {
		// Halves the cone's depth. It stands last in the product, so it acts in the cone's own
		// axes before the ear is tilted.
		const mat3 cupped(1, 0, 0, 0, 1, 0, 0, 0, 0.5f);
		kit.cone(
			{0.08f * s, 1.82f, 0.9f}, 0.058f, 0.19f, Plush::fur(hide), 7, rolled(-0.2f * s) * pitched(0.1f) * cupped);
	}
	plush.spots(plush.on({0, 1.6f, 1}, {0.95f, -0.1f, 0.25f}), {0.036f, 0.022f}, Rig::BLUSH);
	plush.spots(plush.on({0, 1.52f, 1.2f}, {0.55f, 0.15f, 0.8f}), {0.02f, 0.026f}, hide.darkened(0.5f));
	plush.eyes(plush.on({0, 1.67f, 0.98f}, {0.85f, 0.3f, 0.4f}), {0.037f, 0.043f});

	// Blanket and saddle are a part for adults. The blanket reads the body's surface through
	// plush, so the shape has to be complete by now.
	rig.part_of_adults("Tack", {0, 1.17f, -0.05f});
	draw_blanket(kit, plush);
	kit.kind = KIND_PLAIN;
	draw_saddle(kit);
	rig.shade = {0.5f, 1};
}
