// Does and stags of the heights: goats by their ways, on longer legs.
#include "world/creatures/bodies.h"
#include "world/creatures/legs.h"

// Builds the bare form and leaves Head as the joint begun last, so the ears, nose, antlers and
// eyes that draw_deer adds next belong to the head. All points are in the resting body, not
// relative to their joint. Neighbouring pieces overlap to leave no gap: the trunk ends at z =
// -0.07 - 0.35 = -0.42, while the rump already starts at -0.33 + 0.16 = -0.17.
static void shape_deer(Rig& rig, Plush& plush, Colour socks) {
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.775f, -0.07f}, {0.18f, 0.18f, 0.35f});
	plush.add({0, 0.8f, 0.2f}, {0.155f, 0.195f, 0.19f});
	plush.add({0, 0.82f, -0.33f}, {0.16f, 0.165f, 0.16f});
	plush.both({0.125f, 0.74f, 0.26f}, {0.07f, 0.16f, 0.11f});
	plush.both({0.125f, 0.74f, -0.32f}, {0.075f, 0.165f, 0.14f});
	draw_hooves(rig, plush, {{0.13f, 0.57f, 0.28f}, {0.13f, 0.57f, -0.32f}, 0.068f, 0.034f, 0.06f, "33261f", socks});

	rig.grown_joint("Head", {0, 0.88f, 0.32f});
	plush.add({0, 0.92f, 0.38f}, {0.095f, 0.2f, 0.13f}, pitched(0.55f));
	plush.add({0, 1.07f, 0.48f}, {0.072f, 0.19f, 0.09f}, pitched(0.5f));
	plush.add({0, 1.22f, 0.57f}, {0.1f, 0.1f, 0.11f});
	plush.add({0, 1.175f, 0.68f}, {0.064f, 0.064f, 0.13f}, pitched(0.4f));
	plush.add({0, 1.135f, 0.77f}, {0.052f, 0.046f, 0.05f});
}

static void draw_antlers(MeshKit& kit) {
	const Colour bone = "cdb48c";
	for (const float s: SIDES) {
		const vec3 root(0.045f * s, 1.29f, 0.58f), fork(0.15f * s, 1.43f, 0.5f), top(0.16f * s, 1.6f, 0.56f);
		kit.rod(root, fork, 0.026f, 0.022f, bone.darkened(0.2f), 5);
		kit.rod(fork, top, 0.022f, 0.01f, bone, 5);
		kit.rod(fork, {0.2f * s, 1.5f, 0.63f}, 0.02f, 0.009f, bone, 5);
		// This tine starts two sevenths up the lower beam, 0.03 / 0.105 and 0.04 / 0.14, so its
		// base is buried in that rod.
		kit.rod(root + vec3(0.03f * s, 0.04f, 0), {0.08f * s, 1.4f, 0.7f}, 0.02f, 0.009f, bone, 5);
	}
}

void draw_deer(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour hide = "a66d45", pale = "ecd9b8", dark = "4a3020";
	Plush plush(rig, hide);
	plush.grain = 1.5f;
	plush.melt = 0.07f;
	plush.bend = 0.08f;
	plush.sunned = true;
	shape_deer(rig, plush, dark);
	plush.paint({0, 0.84f, -0.58f}, {0.2f, 0.2f, 0.15f}, pale, 0.03f);  // the mirror is seen when they flee
	plush.paint({0, 1.13f, 0.79f}, vec3(0.11f), hide.mixed(pale, 0.55f), 0.05f);
	plush.grow(Pelt::dapples);
	plush.ears({0.155f, 1.3f, 0.53f}, {0.1f, 0.022f, 0.05f}, rolled(0.45f) * pitched(0.9f), pale);
	kit.kind = KIND_PLAIN;
	// Set on the last piece of shape_deer by repeating its centre: move one and the other has to
	// follow.
	rig.lens(plush.on({0, 1.135f, 0.77f}, {0, 0.3f, 1}), {0.034f, 0.026f, 0.016f}, "2e2320", facing({0, 0.25f, 1}), 8);
	// Any look but exactly "stag" goes without antlers. They have to come before the Tail joint to
	// move with the head.
	if (rig.look.color == "stag") draw_antlers(kit);
	plush.eyes(plush.on({0, 1.2f, 0.58f}, {0.9f, 0.25f, 0.45f}), {0.029f, 0.034f});

	rig.joint("Tail", {0, 0.88f, -0.46f});
	kit.sphere({0, 0.86f, -0.5f}, {0.045f, 0.09f, 0.035f}, Plush::fur(pale), 7, 5, pitched(0.4f));
	rig.shade = {0.34f, 0.6f};
}
