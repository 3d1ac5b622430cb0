// The horse, with saddle and blanket.
#include "world/creatures/bodies.h"

#include <cmath>

enum { TRUNK, NECK, HEAD, CREST, TAIL };

static void shape_horse(Clay& clay) {
	clay.soft = 0.1f;
	clay.add({0, 1.18f, -0.07f}, {0.315f, 0.325f, 0.48f});
	clay.add({0, 1.2f, 0.32f}, {0.26f, 0.31f, 0.27f});
	clay.add({0, 1.27f, -0.47f}, {0.28f, 0.25f, 0.28f});
	clay.add({0, 1.42f, 0.3f}, {0.09f, 0.11f, 0.18f});  // withers
	clay.add({0, 1.1f, 0.52f}, {0.17f, 0.18f, 0.14f});
	clay.pair({0.19f, 1.14f, 0.43f}, {0.11f, 0.26f, 0.16f});
	clay.pair({0.19f, 1.12f, -0.5f}, {0.125f, 0.3f, 0.21f});
	clay.next();
	clay.add({0, 1.38f, 0.56f}, {0.14f, 0.28f, 0.2f}, pitched(0.6f));
	clay.add({0, 1.57f, 0.76f}, {0.105f, 0.24f, 0.15f}, pitched(0.65f));
	clay.next();
	clay.add({0, 1.71f, 0.93f}, {0.148f, 0.15f, 0.165f});
	clay.pair({0.065f, 1.61f, 0.96f}, {0.085f, 0.135f, 0.125f});
	clay.add({0, 1.64f, 1.07f}, {0.115f, 0.115f, 0.2f}, pitched(0.65f));
	clay.add({0, 1.52f, 1.2f}, {0.125f, 0.112f, 0.118f});
	clay.next();  // a mane in locks
	for (int i = 0; i < 6; ++i) {
		const float down = float(i) / 5;
		clay.add({0.02f + 0.03f * float(i % 2), 1.83f - 0.42f * down, 0.79f - 0.37f * down}, {0.055f, 0.105f, 0.085f},
			pitched(-0.5f));
	}
	clay.next();
	clay.add({0, 1.3f, -0.8f}, {0.06f, 0.15f, 0.07f}, pitched(-0.6f));
	clay.add({0, 1.07f, -0.89f}, {0.088f, 0.24f, 0.09f}, pitched(-0.2f));
	clay.add({0, 0.8f, -0.92f}, {0.055f, 0.17f, 0.06f}, pitched(0.1f));
}

// Lies over the back and down to the flanks, with a trimmed edge.
static void draw_blanket(Rig& rig) {
	constexpr float ALONG[] = {-0.34f, -0.31f, -0.1f, 0.06f, 0.23f, 0.26f};
	constexpr float DOWN_TO = 1.35f, EDGE = 0.09f;
	constexpr int STEPS = 10;
	struct Point {
		vec3 at, normal;
	};
	const auto point = [&](int step, float z) {
		const float inner = (float(step - 1) / (STEPS - 2) * 2 - 1) * (DOWN_TO - EDGE);
		const float turn = step == 0 ? -DOWN_TO : step == STEPS ? DOWN_TO : inner;
		const vec3 from(0, 1.17f, z), way(std::sin(turn), std::cos(turn), 0);
		const vec3 skin = rig.on_skin(TRUNK, from, way), normal = rig.clay.normal(skin);
		return Point{skin + 0.014f * normal, normal};
	};
	for (int along = 0; along < 5; ++along)
		for (int step = 0; step < STEPS; ++step) {
			const bool edge = along == 0 || along == 4 || step == 0 || step == STEPS - 1;
			const Point a = point(step, ALONG[along]), b = point(step + 1, ALONG[along]),
						c = point(step + 1, ALONG[along + 1]), d = point(step, ALONG[along + 1]);
			const Colour colour = edge ? "e2c46a" : "b8473b";
			rig.kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			rig.kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
}

static void draw_saddle(Rig& rig) {
	MeshKit& kit = rig.kit;
	draw_blanket(rig);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 1.5f, -0.05f}, {0.21f, 0.075f, 0.24f}, "7a4a28", 12, 6);
	kit.sphere({0, 1.56f, 0.15f}, {0.08f, 0.07f, 0.06f}, "6a3f22", 8, 5);
	kit.sphere({0, 1.56f, -0.25f}, {0.14f, 0.06f, 0.05f}, "6a3f22", 8, 5);
	for (const float s: SIDES) {
		// The rider's soles rest in the stirrups.
		kit.rod({0.27f * s, 1.43f, -0.02f}, {0.37f * s, 1.27f, 0.08f}, 0.012f, 0.012f, "5a3a22", 4);
		kit.torus({0.375f * s, 1.225f, 0.09f}, 0.045f, 0.013f, "c9b27a", 8, 4, rolled(PI / 2));
	}
}

void draw_horse(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"brown", {"8e5d3d", "3f2c22"}}, {"chestnut", {"a9562e", "6b3018"}},
		{"black", {"423936", "2a2322"}}, {"white", {"ece5d8", "bdb3a6"}}, {"grey", {"9d9894", "5f5a57"}}};
	const auto [hide, mane] = pick(COATS, rig.look.color);
	const auto coat = [hide = hide](vec3) { return hide; };
	const auto hair = [mane = mane](vec3) { return mane; };
	rig.pelt = Pelt::fur, rig.socks = mane;
	shape_horse(rig.clay);
	const Rig::Hoofed legs{{0.19f, 0.98f, 0.44f}, {0.19f, 0.98f, -0.52f}, 0.12f, 0.06f, hide, "3b302b", 0.1f, false};
	rig.shape_legs(legs);

	rig.joint("Body", {0, 0, 0}, "");
	constexpr vec3 SPINE[] = {{0, 1.22f, -0.5f}, {0, 1.18f, 0}, {0, 1.2f, 0.4f}};
	rig.skin(TRUNK, SPINE, 8, 14, coat);
	rig.marker("Saddle", {0, 1.58f, -0.06f});
	rig.hoofed_legs(legs);

	rig.joint("Tail", {0, 1.37f, -0.75f});
	constexpr vec3 DOCK[] = {{0, 1.36f, -0.76f}, {0, 1.1f, -0.88f}, {0, 0.72f, -0.92f}};
	rig.skin(TAIL, DOCK, 6, 7, hair);

	rig.grown_joint("Head", {0, 1.33f, 0.52f});
	rig.marker("Muzzle", {0, 1.41f, 1.26f});
	constexpr vec3 NAPE[] = {{0, 1.2f, 0.44f}, {0, 1.42f, 0.62f}, {0, 1.7f, 0.88f}},
				   FACE[] = {{0, 1.72f, 0.91f}, {0, 1.63f, 1.06f}, {0, 1.53f, 1.19f}},
				   RIDGE[] = {{0.02f, 1.85f, 0.8f}, {0.03f, 1.42f, 0.43f}};
	rig.skin(NECK, NAPE, 6, 12, coat, true);
	const Colour soft = hide.lightened(0.1f);
	rig.skin(HEAD, FACE, 7, 12,
		[hide = hide, soft](vec3 at) { return hide.mixed(soft, glm::smoothstep(1.12f, 1.2f, at.z)); });
	rig.skin(CREST, RIDGE, 9, 7, hair);
	kit.sphere({0.01f, 1.84f, 1}, {0.06f, 0.05f, 0.1f}, mane, 7, 5, pitched(0.6f));  // forelock
	for (const float s: SIDES) {
		const mat3 cupped(1, 0, 0, 0, 1, 0, 0, 0, 0.5f);
		kit.cone({0.08f * s, 1.82f, 0.9f}, 0.058f, 0.19f, hide, 7, rolled(-0.2f * s) * pitched(0.1f) * cupped);
	}
	kit.kind = KIND_PLAIN;
	rig.cheeks(HEAD, {0, 1.6f, 1}, {0.95f, -0.1f, 0.25f}, 0.036f);
	rig.nostrils(HEAD, {0, 1.52f, 1.2f}, {0.55f, 0.15f, 0.8f}, {0.02f, 0.026f}, hide.darkened(0.5f));
	rig.set_eyes(HEAD, {0, 1.67f, 0.98f}, {0.85f, 0.3f, 0.4f}, 0.037f);

	rig.part_of_adults("Tack", {0, 1.17f, -0.05f});
	draw_saddle(rig);
	rig.shade = {0.5f, 1};
}
