/*
 * Builds a cow from simple solids, in one of two colourings. A joint is begun first and the pieces
 * drawn after it go with it, so a piece moved across a joint() call swings with another limb. All
 * points are given in the resting body, not from the joint. Spots, eyes and cheeks are laid on the
 * body and head ellipsoids by direction, so they follow when those change size.
 */
#include "world/creatures/bodies.h"

void draw_cow(Rig& rig) {
	MeshKit& kit = rig.kit;
	// Any look but "brown" gives the pale hide with dark spots.
	const bool brown = rig.look.color == "brown";
	const Colour hide = brown ? "a8683f" : "f3ede1", spots = brown ? "e8d5b5" : "574539",
				 muzzle = brown ? "e9cfae" : "f1b6a8";
	const Ellipsoid body{{0, 0.8f, -0.06f}, {0.42f, 0.37f, 0.66f}}, head{{0, 1.07f, 0.8f}, {0.25f, 0.24f, 0.23f}};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, hide, 14, 9);
	rig.patch(body, {-0.8f, 0.45f, 0.2f}, {0.17f, 0.13f}, spots, 0.4f);
	rig.patch(body, {0.75f, 0.55f, -0.35f}, {0.2f, 0.15f}, spots, -0.3f);
	rig.patch(body, {-0.35f, 0.9f, -0.3f}, {0.16f, 0.12f}, spots, 0.9f);
	rig.patch(body, {0.3f, 0.85f, 0.35f}, {0.13f, 0.1f}, spots, 0.2f);
	rig.patch(body, {-0.55f, 0.3f, -0.75f}, {0.14f, 0.12f}, spots);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.47f, -0.36f}, {0.15f, 0.1f, 0.15f}, "f0aaa0", 9, 5);
	// Two sides by two places, 0.06 before and behind the udder's middle at z = -0.36, make four
	// teats; the half turn points them down.
	for (const float s: SIDES)
		for (const float z: {-0.42f, -0.3f}) kit.cone({0.06f * s, 0.41f, z}, 0.022f, 0.06f, "e8958c", 5, pitched(PI));

	rig.legs({{0.24f, 0.56f, 0.38f}, {0.24f, 0.56f, -0.44f}, 0.11f, 0.095f, hide, "4e3f36", 0.09f});

	rig.joint("Tail", {0, 1, -0.68f});
	kit.rod({0, 1.02f, -0.68f}, {0, 0.62f, -0.8f}, 0.03f, 0.022f, hide, 5);
	kit.sphere({0, 0.56f, -0.81f}, {0.06f, 0.1f, 0.06f}, brown ? hide.darkened(0.35f) : spots, 7, 5, mat3(1), 0.1f);

	rig.grown_joint("Head", {0, 0.94f, 0.48f});
	rig.marker("Muzzle", {0, 0.84f, 1.06f});
	kit.sphere({0, 0.96f, 0.58f}, {0.24f, 0.25f, 0.24f}, hide, 10, 7);
	kit.sphere(head.centre, head.radii, hide, 12, 8);
	if (!brown) rig.patch(head, {0.62f, 0.45f, 0.6f}, {0.11f, 0.1f}, spots, 0.3f);
	kit.sphere({0, 0.96f, 1}, {0.21f, 0.14f, 0.13f}, muzzle, 12, 7);
	for (const float s: SIDES) {
		kit.sphere({0.31f * s, 1.12f, 0.74f}, {0.13f, 0.045f, 0.075f}, hide, 8, 5, rolled(0.35f * s));
		rig.eye(head, {0.6f * s, 0.38f, 0.72f}, 0.95f, 0.04f);
		rig.blush(head, {0.85f * s, -0.1f, 0.52f}, 0.99f, 0.05f);
	}
	kit.kind = KIND_PLAIN;
	// This ball and the collar are drawn under Head, so they go along with a nod.
	kit.sphere({0, 0.76f, 0.62f}, 0.055f, "e6b94e", 7, 5);
	kit.torus({0, 0.85f, 0.61f}, 0.21f, 0.026f, "c4523f", 14, 5, pitched(0.45f));
	for (const float s: SIDES) {
		kit.sphere({0.075f * s, 0.98f, 1.12f}, {0.028f, 0.021f, 0.012f}, muzzle.darkened(0.45f), 6, 4);
		kit.sphere({0.32f * s, 1.13f, 0.757f}, {0.085f, 0.022f, 0.045f}, "eea69d", 7, 4, rolled(0.35f * s));
		kit.cone({0.12f * s, 1.24f, 0.76f}, 0.038f, 0.12f, "efe3c7", 6, rolled(-0.5f * s));
	}
	rig.shade = {0.56f, 0.92f};
}
