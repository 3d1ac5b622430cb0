// Skeleton, shadow brute, ice golem and shadow stalker.
#include "world/creatures/bodies.h"

#include <cmath>

// Expects the Head joint to be open and leaves the Eyes joint open with a glowing kind, so the
// caller has to open its next joint before it draws more bone. Nose, sockets and eyes are placed
// on one ellipsoid and follow when it changes, but the pivot of the eyes is a number of its own.
static void draw_skull(Rig& rig, Colour bone, Colour shade) {
	MeshKit& kit = rig.kit;
	const Colour socket = "3b302c";
	const Ellipsoid skull{{0, 1.18f, 0.02f}, {0.17f, 0.16f, 0.16f}};
	kit.rod({0, 1, -0.02f}, {0, 1.08f, -0.01f}, 0.03f, 0.03f, shade, 6);
	kit.sphere(skull.centre, skull.radii, bone, 14, 9);
	kit.sphere({0, 1.1f, 0.08f}, {0.12f, 0.07f, 0.1f}, bone, 11, 6);
	kit.sphere(skull.on({0, -0.3f, 0.95f}, 0.99f), {0.018f, 0.022f, 0.012f}, socket, 6, 4);
	// The same direction for socket and glow, mirrored by the sign of s, so that the light sits in
	// the middle of its hole.
	const auto on_side = [](float s) { return glm::normalize(vec3(0.4f * s, 0.05f, 0.92f)); };
	for (const float s: SIDES)
		rig.lens(skull.on(on_side(s), 0.97f), {0.05f, 0.055f, 0.025f}, socket, facing(on_side(s)));

	rig.joint("Eyes", {0, 1.19f, 0.18f}, "Head");
	kit.kind = KIND_GLOW;
	// Pushed out by 0.015 along the same direction, or the light would sink into the dark lens.
	for (const float s: SIDES) kit.sphere(skull.on(on_side(s), 0.97f) + 0.015f * on_side(s), 0.018f, "ffb45a", 7, 5);
}

// Points are told in the frame of the whole body with the ground at 0, not from the joint they
// belong to, and Creature takes the pivots off later. A piece moves with the joint opened last, so
// the order of joints and pieces matters. The kind for the body is set before the first joint.
void draw_skeleton(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	const Colour bone = "ece2cb", shade = "d3c6a8";

	rig.joint("Body", {0, 0.62f, 0}, "");
	kit.sphere({0, 0.64f, 0}, {0.15f, 0.075f, 0.1f}, bone, 10, 6);
	kit.rod({0, 0.64f, -0.03f}, {0, 1, -0.03f}, 0.03f, 0.028f, shade, 6);
	// Three ribs at heights 0.8, 0.865 and 0.93 with radii 0.12, 0.132 and 0.144, so the chest
	// widens upwards. The matrix squeezes them to 0.8 along z before they are tilted.
	for (int i = 0; i < 3; ++i)
		kit.torus({0, 0.8f + 0.065f * float(i), -0.01f}, 0.12f + 0.012f * float(i), 0.02f, bone, 16, 5,
			pitched(-0.1f) * mat3(1, 0, 0, 0, 1, 0, 0, 0, 0.8f));
	kit.rod({0, 0.78f, 0.09f}, {0, 0.96f, 0.1f}, 0.022f, 0.022f, bone, 6);
	kit.rod({-0.2f, 1, -0.01f}, {0.2f, 1, -0.01f}, 0.024f, 0.024f, bone, 6);

	rig.joint("Head", {0, 1.02f, -0.01f});
	draw_skull(rig, bone, shade);

	rig.joint("Jaw", {0, 1.07f, 0}, "Head");
	kit.sphere({0, 1.035f, 0.07f}, {0.11f, 0.035f, 0.085f}, bone, 11, 5);
	// Drawn after the Jaw joint, so the teeth go with the jaw when it opens.
	for (const float x: {-0.042f, -0.014f, 0.014f, 0.042f})
		kit.box({x, 1.07f, 0.145f}, {0.02f, 0.025f, 0.012f}, "f6f0e0");

	// A side is done in one pass: arm, then leg, then foot. Negative x is L throughout, and names
	// and points both come from s, so they can't disagree. The ankle names its leg as parent,
	// which carries the foot along when the leg swings.
	for (const float s: SIDES) {
		const vec3 shoulder{0.2f * s, 0.99f, -0.01f}, elbow{0.23f * s, 0.76f, 0}, wrist{0.24f * s, 0.56f, 0.08f};
		rig.joint(s < 0 ? "ArmL" : "ArmR", shoulder);
		kit.sphere(shoulder, 0.04f, bone, 8, 5);
		kit.rod(shoulder, elbow, 0.024f, 0.02f, bone, 6);
		// Balls at elbow and knee cover the place where two rods meet at an angle.
		kit.sphere(elbow, 0.03f, shade, 7, 5);
		kit.rod(elbow, wrist, 0.02f, 0.018f, bone, 6);
		kit.sphere(wrist + vec3(0, -0.03f, 0.01f), {0.04f, 0.05f, 0.03f}, bone, 8, 5);

		const vec3 hip{0.085f * s, 0.62f, 0}, knee{0.095f * s, 0.33f, 0.02f};
		rig.joint(s < 0 ? "LegL" : "LegR", hip);
		kit.rod(hip, knee, 0.03f, 0.024f, bone, 6);
		kit.sphere(knee, 0.036f, shade, 8, 5);
		kit.rod(knee, {0.095f * s, 0.05f, 0}, 0.024f, 0.02f, bone, 6);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", {0.095f * s, 0.05f, 0}, s < 0 ? "LegL" : "LegR");
		kit.sphere({0.095f * s, 0.03f, 0.05f}, {0.045f, 0.03f, 0.08f}, bone, 9, 5);
	}
	// How far the shadow on the ground reaches along x and z. It replaces the plain radius that
	// skeleton_of() sets before the recipe runs.
	rig.shade = {0.26f, 0.24f};
}

// A heavy body of overlapping balls. It leaves the rig's own kind for the skin and sets another
// just for the mouth and the eyes. Both are placed on the head's ellipsoid, so they move along if
// the head is reshaped.
void draw_shadow_brute(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour skin = "3d3656", smoke = "5c5280";
	const Ellipsoid head{{0, 1.3f, 0.22f}, {0.2f, 0.17f, 0.17f}};

	rig.joint("Body", {0, 0.55f, 0}, "");
	kit.sphere({0, 0.95f, -0.02f}, {0.38f, 0.4f, 0.3f}, skin, 14, 9, mat3(1), 0.08f);
	kit.sphere({0, 0.72f, 0.04f}, {0.3f, 0.2f, 0.24f}, skin.lightened(0.04f), 12, 7);
	// The puffs stick half out of shoulders and back, which breaks the smooth outline of the
	// trunk.
	for (const vec3 puff:
		{vec3(-0.3f, 1.24f, -0.08f), vec3(0.28f, 1.28f, -0.12f), vec3(0.05f, 1.3f, -0.2f), vec3(-0.1f, 1.1f, -0.3f)})
		kit.sphere(puff, vec3(0.11f), smoke, 8, 6, mat3(1), 0.2f);

	rig.joint("Head", {0, 1.22f, 0.12f});
	kit.sphere(head.centre, head.radii, skin.lightened(0.05f), 13, 8, mat3(1), 0.06f);
	for (const float s: SIDES) kit.cone({0.12f * s, 1.42f, 0.18f}, 0.045f, 0.14f, "6d5f99", 7, rolled(-0.5f * s));
	kit.kind = KIND_PLAIN;
	kit.sphere(head.on({0, -0.45f, 0.9f}, 0.98f), {0.07f, 0.02f, 0.02f}, "221d33", 9, 4);

	rig.joint("Eyes", {0, 1.33f, 0.36f}, "Head");
	kit.kind = KIND_GLOW;
	for (const float s: SIDES) {
		// Close enough to length 1 to be used as it is: 0.144 + 0.014 + 0.846 = 1.005.
		const vec3 ahead{0.38f * s, 0.12f, 0.92f};
		// The roll comes first, in the eye's own frame, and then the eye is turned to look ahead.
		// With the sign of s both slant as mirror images.
		kit.sphere(head.on(ahead, 0.97f), {0.045f, 0.03f, 0.02f}, "ffd65a", 9, 5, facing(ahead) * rolled(0.3f * s));
	}

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "ArmL" : "ArmR", {0.36f * s, 1.12f, 0.03f});
		kit.rod({0.36f * s, 1.14f, 0.03f}, {0.47f * s, 0.6f, 0.12f}, 0.12f, 0.09f, skin, 9);
		kit.sphere({0.48f * s, 0.5f, 0.14f}, {0.14f, 0.13f, 0.14f}, skin.lightened(0.06f), 10, 7, mat3(1), 0.06f);
		rig.joint(s < 0 ? "LegL" : "LegR", {0.16f * s, 0.56f, 0});
		// The rod starts 0.04 above the pivot, inside the belly, so no gap opens at the hip when
		// the leg swings.
		kit.rod({0.16f * s, 0.6f, 0}, {0.18f * s, 0.1f, 0.02f}, 0.11f, 0.09f, skin.darkened(0.1f), 8);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", {0.18f * s, 0.1f, 0.02f}, s < 0 ? "LegL" : "LegR");
		kit.sphere({0.18f * s, 0.06f, 0.06f}, {0.11f, 0.07f, 0.14f}, skin.darkened(0.15f), 10, 5);
	}
	rig.shade = {0.45f, 0.4f};
}

// Built of boxes turned a little against each other, so that it looks hewn and not modelled. Glass
// is the kind for the body, while stone, mouth and lights set their own kind right before they are
// drawn.
void draw_ice_golem(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_GLASS;
	const Colour ice = "a6d6f0", deep = "6f9fc8", rock = "70808f";

	rig.joint("Body", {0, 0.7f, 0}, "");
	kit.box({0, 0.98f, 0}, {0.66f, 0.56f, 0.44f}, ice, yawed(0.08f));
	kit.box({0, 0.72f, 0.02f}, {0.5f, 0.2f, 0.36f}, deep);
	for (const float s: SIDES)
		for (int i = 0; i < 3; ++i) {
			// Farther out the spikes get longer and lean more: 0.22, 0.27 and 0.32 long, rolled by
			// 0.3, 0.45 and 0.6. The sign of s turns them outwards on both sides.
			const float out = float(i);
			kit.cone({(0.26f + 0.05f * out) * s, 1.22f, -0.05f + 0.06f * out}, 0.06f, 0.22f + 0.05f * out, "dff6ff", 5,
				rolled(-(0.3f + 0.15f * out) * s));
		}
	kit.kind = KIND_STONE;
	kit.box({0.1f, 1.08f, 0.2f}, {0.3f, 0.2f, 0.08f}, rock, rolled(0.2f));
	// The kind is switched again before the core, or it would be drawn as stone like the plate
	// above.
	kit.kind = KIND_GLOW;
	kit.sphere({-0.12f, 0.92f, 0.22f}, {0.08f, 0.08f, 0.04f}, "bff4ff", 10, 6);

	rig.joint("Head", {0, 1.24f, 0.03f});
	kit.box({0, 1.38f, 0.04f}, {0.32f, 0.26f, 0.28f}, ice.lightened(0.08f), yawed(-0.06f));
	kit.kind = KIND_PLAIN;
	kit.box({0, 1.3f, 0.18f}, {0.12f, 0.025f, 0.02f}, "2a3a50");

	rig.joint("Eyes", {0, 1.4f, 0.18f}, "Head");
	kit.kind = KIND_GLOW;
	for (const float s: SIDES) kit.box({0.08f * s, 1.4f, 0.18f}, {0.07f, 0.035f, 0.02f}, "7fefff");

	for (const float s: SIDES) {
		const vec3 shoulder{0.38f * s, 1.14f, 0}, hip{0.17f * s, 0.66f, 0};
		rig.joint(s < 0 ? "ArmL" : "ArmR", shoulder);
		kit.rod(shoulder, {0.47f * s, 0.66f, 0.06f}, 0.12f, 0.1f, ice, 7);
		kit.box({0.5f * s, 0.5f, 0.08f}, vec3(0.28f), deep, yawed(0.2f * s));
		kit.kind = KIND_STONE;
		// The plate lies on the front of the fist, whose face is at 0.08 + 0.14 = 0.22, and juts
		// out by 0.03.
		kit.box({0.5f * s, 0.5f, 0.23f}, {0.2f, 0.14f, 0.04f}, rock);
		rig.joint(s < 0 ? "LegL" : "LegR", hip);
		kit.rod(hip, {0.19f * s, 0.16f, 0.02f}, 0.13f, 0.12f, deep, 7);
		rig.joint(s < 0 ? "AnkleL" : "AnkleR", {0.19f * s, 0.16f, 0.02f}, s < 0 ? "LegL" : "LegR");
		kit.box({0.19f * s, 0.08f, 0.06f}, {0.26f, 0.16f, 0.34f}, ice);
	}
	rig.shade = {0.5f, 0.42f};
}

// A thin body under a cloak that belongs to the Body joint, so the cloak stays still while the
// legs move below it. The legs are single rods without ankles, so there is no such joint here to
// hang a thing on or to bend.
void draw_shadow_stalker(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour skin = "241c34", cloak = "19122a", glow = "c08aff";

	rig.joint("Body", {0, 0.8f, 0}, "");
	kit.sphere({0, 1.08f, 0}, {0.19f, 0.34f, 0.15f}, skin, 12, 8);
	kit.cone({0, 0.12f, 0}, 0.34f, 1.08f, cloak, 12);
	// Eight tatters, 45 degrees apart and pointing down. They sit at 0.3 from the axis, just
	// within the hem of 0.34, which hides where they begin.
	for (int i = 0; i < 8; ++i) {
		const float a = float(i) * 2 * PI / 8;
		kit.cone({0.3f * std::cos(a), 0.14f, 0.3f * std::sin(a)}, 0.08f, 0.14f, cloak.darkened(0.1f), 4, DOWN);
	}

	rig.joint("Head", {0, 1.38f, 0.03f});
	kit.sphere({0, 1.48f, 0}, {0.19f, 0.2f, 0.19f}, cloak, 14, 9);
	kit.cone({0, 1.58f, -0.08f}, 0.12f, 0.22f, cloak, 9, pitched(-0.7f));
	kit.kind = KIND_PLAIN;
	// A flat dark ball in the front of the hood makes the hollow where a face would be.
	kit.sphere({0, 1.46f, 0.12f}, {0.12f, 0.12f, 0.06f}, "07040c", 12, 7);

	rig.joint("Eyes", {0, 1.47f, 0.18f}, "Head");
	kit.kind = KIND_GLOW;  // slits, but wide enough to be seen
	// The front is at 0.18 + 0.007 = 0.187, while the hood at this x reaches about 0.182. Set back
	// by a hundredth, the eyes would vanish in it.
	for (const float s: SIDES) kit.box({0.055f * s, 1.47f, 0.18f}, {0.075f, 0.034f, 0.014f}, glow, rolled(0.3f * s));

	for (const float s: SIDES) {
		const vec3 shoulder{0.18f * s, 1.3f, 0}, elbow{0.3f * s, 0.92f, 0.1f}, hip{0.09f * s, 0.6f, 0};
		rig.joint(s < 0 ? "ArmL" : "ArmR", shoulder);
		kit.rod(shoulder, elbow, 0.05f, 0.04f, skin, 7);
		kit.rod(elbow, {0.34f * s, 0.58f, 0.22f}, 0.04f, 0.035f, skin, 7);
		kit.kind = KIND_GLOW;
		// Three claws side by side, at -0.03, 0 and 0.03 from the hand along z. They are turned to
		// point down first and pitched after that, and belong to the arm's joint.
		for (int i = 0; i < 3; ++i)
			kit.cone({(0.31f + 0.03f * float(i)) * s, 0.56f, 0.22f + 0.03f * float(i - 1)}, 0.018f, 0.2f, glow, 4,
				pitched(0.4f) * DOWN);
		rig.joint(s < 0 ? "LegL" : "LegR", hip);
		kit.rod(hip, {0.1f * s, 0.06f, 0.03f}, 0.045f, 0.04f, skin.darkened(0.2f), 6);
	}
	rig.shade = {0.3f, 0.28f};
}
