// Does and stags of the heights. They move as goats do, on the same joints.
#include "world/creatures/bodies.h"

void draw_deer(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour hide = "a66d45", pale = "ecd9b8", dark = "4a3020", bone = "cdb48c";
	const Ellipsoid body{{0, 0.76f, -0.05f}, {0.215f, 0.215f, 0.45f}}, chest{{0, 0.79f, 0.22f}, {0.18f, 0.2f, 0.22f}},
		head{{0, 1.2f, 0.62f}, {0.1f, 0.105f, 0.13f}};
	rig.pelt = Pelt::dapples, rig.flesh = {body, chest}, rig.socks = dark;

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, hide, 12, 8);
	kit.sphere(chest.centre, chest.radii, hide, 10, 7);
	rig.patch(body, {0, 0.12f, -1}, {0.15f, 0.15f}, pale);  // seen when they flee

	rig.legs({{0.15f, 0.55f, 0.28f}, {0.15f, 0.55f, -0.32f}, 0.068f, 0.04f, hide, "33261f", 0.06f});

	rig.joint("Tail", {0, 0.88f, -0.46f});
	kit.sphere({0, 0.85f, -0.5f}, {0.05f, 0.09f, 0.04f}, pale, 7, 5, pitched(0.4f));

	rig.grown_joint("Head", {0, 0.88f, 0.32f});
	kit.rod({0, 0.82f, 0.3f}, {0, 1.17f, 0.55f}, 0.145f, 0.08f, hide, 9);
	kit.sphere(head.centre, head.radii, hide, 10, 7, pitched(0.3f));
	kit.sphere({0, 1.15f, 0.74f}, {0.062f, 0.055f, 0.1f}, hide.mixed(pale, 0.55f), 8, 5, pitched(0.3f));
	for (const float s: SIDES) {
		kit.sphere({0.15f * s, 1.3f, 0.55f}, {0.1f, 0.022f, 0.05f}, hide.darkened(0.1f), 8, 4,
			rolled(0.5f * s) * yawed(0.3f * s));
		kit.sphere(
			{0.152f * s, 1.303f, 0.566f}, {0.07f, 0.014f, 0.032f}, pale, 6, 3, rolled(0.5f * s) * yawed(0.3f * s));
	}
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 1.145f, 0.835f}, {0.035f, 0.028f, 0.02f}, "2e2320", 7, 4);
	if (rig.look.color == "stag")
		for (const float s: SIDES) {
			const vec3 root(0.045f * s, 1.29f, 0.58f), fork(0.15f * s, 1.43f, 0.5f), top(0.16f * s, 1.6f, 0.56f);
			kit.rod(root, fork, 0.026f, 0.022f, bone.darkened(0.2f), 5);
			kit.rod(fork, top, 0.022f, 0.01f, bone, 5);
			kit.rod(fork, {0.2f * s, 1.5f, 0.63f}, 0.02f, 0.009f, bone, 5);
			kit.rod(root + vec3(0.03f * s, 0.04f, 0), {0.08f * s, 1.4f, 0.7f}, 0.02f, 0.009f, bone, 5);
		}

	const Ellipsoid goat{{0, 1.02f, 0.56f}, {0.14f, 0.15f, 0.17f}};
	rig.joint("Eyes", goat.on({0.62f, 0.4f, 0.68f}, 0.95f) * vec3(0, 1, 1), "Head");
	for (const float s: SIDES) rig.eye(head, {0.72f * s, 0.3f, 0.6f}, 0.97f, 0.026f);
	rig.shade = {0.34f, 0.6f};
}
