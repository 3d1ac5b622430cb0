// Does and stags of the heights: goats by their ways, on longer legs.
#include "world/creatures/bodies.h"

enum { TRUNK, NECK, HEAD };

static void shape_deer(Clay& clay) {
	clay.soft = 0.07f;
	clay.add({0, 0.775f, -0.07f}, {0.18f, 0.18f, 0.35f});
	clay.add({0, 0.8f, 0.2f}, {0.155f, 0.195f, 0.19f});
	clay.add({0, 0.82f, -0.33f}, {0.16f, 0.165f, 0.16f});
	clay.pair({0.125f, 0.74f, 0.26f}, {0.07f, 0.16f, 0.11f});
	clay.pair({0.125f, 0.74f, -0.32f}, {0.075f, 0.165f, 0.14f});
	clay.next();
	clay.add({0, 0.92f, 0.38f}, {0.095f, 0.2f, 0.13f}, pitched(0.55f));
	clay.add({0, 1.07f, 0.48f}, {0.072f, 0.19f, 0.09f}, pitched(0.5f));
	clay.next();
	clay.add({0, 1.22f, 0.57f}, {0.1f, 0.1f, 0.11f});
	clay.add({0, 1.175f, 0.68f}, {0.064f, 0.064f, 0.13f}, pitched(0.4f));
	clay.add({0, 1.135f, 0.77f}, {0.052f, 0.046f, 0.05f});
}

void draw_deer(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour hide = "a66d45", pale = "ecd9b8", dark = "4a3020", bone = "cdb48c";
	rig.pelt = Pelt::dapples, rig.socks = dark;
	shape_deer(rig.clay);
	const Rig::Hoofed legs{{0.13f, 0.57f, 0.28f}, {0.13f, 0.57f, -0.32f}, 0.068f, 0.034f, hide, "33261f", 0.06f};
	rig.shape_legs(legs);
	const auto coat = [=](vec3 at) {  // the pale mirror is seen when they flee
		return hide.mixed(pale, glm::smoothstep(-0.4f, -0.47f, at.z) * glm::smoothstep(0.6f, 0.68f, at.y));
	};

	rig.joint("Body", {0, 0, 0}, "");
	constexpr vec3 SPINE[] = {{0, 0.8f, -0.34f}, {0, 0.78f, 0}, {0, 0.8f, 0.26f}};
	rig.skin(TRUNK, SPINE, 7, 12, coat);
	rig.hoofed_legs(legs);

	rig.joint("Tail", {0, 0.88f, -0.46f});
	kit.sphere({0, 0.86f, -0.5f}, {0.045f, 0.09f, 0.035f}, pale, 7, 5, pitched(0.4f));

	rig.grown_joint("Head", {0, 0.88f, 0.32f});
	constexpr vec3 NAPE[] = {{0, 0.8f, 0.3f}, {0, 0.98f, 0.42f}, {0, 1.2f, 0.54f}},
				   FACE[] = {{0, 1.22f, 0.56f}, {0, 1.17f, 0.68f}, {0, 1.14f, 0.765f}};
	rig.skin(NECK, NAPE, 5, 10, coat, true);
	rig.skin(HEAD, FACE, 6, 11, [=](vec3 at) { return hide.mixed(pale, 0.55f * glm::smoothstep(0.64f, 0.74f, at.z)); });
	for (const float s: SIDES)
		rig.ear({0.155f * s, 1.3f, 0.53f}, {0.1f, 0.022f, 0.05f}, rolled(0.45f * s) * pitched(0.9f),
			hide.darkened(0.1f), pale);
	kit.kind = KIND_PLAIN;
	rig.lens(rig.on_skin(HEAD, {0, 1.135f, 0.77f}, {0, 0.3f, 1}, 0.002f), {0.034f, 0.026f, 0.016f}, "2e2320",
		facing({0, 0.25f, 1}), 8);
	if (rig.look.color == "stag")
		for (const float s: SIDES) {
			const vec3 root(0.045f * s, 1.29f, 0.58f), fork(0.15f * s, 1.43f, 0.5f), top(0.16f * s, 1.6f, 0.56f);
			kit.rod(root, fork, 0.026f, 0.022f, bone.darkened(0.2f), 5);
			kit.rod(fork, top, 0.022f, 0.01f, bone, 5);
			kit.rod(fork, {0.2f * s, 1.5f, 0.63f}, 0.02f, 0.009f, bone, 5);
			kit.rod(root + vec3(0.03f * s, 0.04f, 0), {0.08f * s, 1.4f, 0.7f}, 0.02f, 0.009f, bone, 5);
		}
	rig.set_eyes(HEAD, {0, 1.2f, 0.58f}, {0.9f, 0.25f, 0.45f}, 0.029f);
	rig.shade = {0.34f, 0.6f};
}
