// Cow, goat and pig.
#include "world/creatures/bodies.h"
#include "world/creatures/legs.h"

#include <cmath>

// ---- cow

static void shape_cow(Rig& rig, Plush& plush) {
	// Clay added from here on is the trunk's, until another joint opens; shape_goat and shape_pig
	// go the same way.
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.79f, -0.1f}, {0.375f, 0.345f, 0.48f});
	plush.add({0, 0.84f, 0.27f}, {0.31f, 0.32f, 0.3f});
	plush.add({0, 0.88f, -0.45f}, {0.32f, 0.27f, 0.25f});
	// These pairs sit around the hips told to draw_hooves below, so that the legs run into the
	// trunk without a step.
	plush.both({0.245f, 0.71f, 0.37f}, {0.13f, 0.28f, 0.165f});
	plush.both({0.245f, 0.73f, -0.45f}, {0.13f, 0.29f, 0.195f});
	plush.add({0, 0.66f, 0.48f}, {0.14f, 0.2f, 0.15f});  // brisket
	// Nothing is told after the horn's colour, so the cow has no socks, and its hooves are cloven
	// by default.
	draw_hooves(rig, plush, {{0.24f, 0.56f, 0.38f}, {0.24f, 0.56f, -0.44f}, 0.125f, 0.074f, 0.09f, "4e3f36"});

	rig.grown_joint("Head", {0, 0.94f, 0.48f});
	rig.marker("Muzzle", {0, 0.84f, 1.06f});
	plush.add({0, 0.96f, 0.56f}, {0.19f, 0.23f, 0.24f});
	plush.add({0, 1.1f, 0.76f}, {0.21f, 0.19f, 0.19f});
	plush.both({0.1f, 1.02f, 0.83f}, {0.11f, 0.125f, 0.14f});
	plush.add({0, 1.04f, 0.92f}, {0.125f, 0.12f, 0.13f});
	plush.add({0, 0.955f, 1.01f}, {0.185f, 0.12f, 0.115f});
}

// Shapes and paints the clay first, then grows the hides, then sets the details whose places are
// found on the surface. A change of shape moves the eyes, spots and bell along, but not the horns,
// tail and udder, which have fixed places.
void draw_cow(Rig& rig) {
	MeshKit& kit = rig.kit;
	// Any colour other than brown gives the pale cow with dark patches.
	const bool brown = rig.look.color == "brown";
	const Colour hide = brown ? "a8683f" : "f3ede1", spots = brown ? "e8d5b5" : "574539",
				 muzzle = brown ? "e9cfae" : "f1b6a8";
	Plush plush(rig, hide), nose(rig, muzzle);
	plush.grain = 2.8f;
	plush.melt = 0.09f;
	plush.bend = 0.11f;
	plush.sunned = true;
	shape_cow(rig, plush);
	// The hide beneath the nose gets the nose's colour too, so that no seam shows where the two
	// skins meet.
	plush.paint({0, 0.94f, 1.05f}, {0.2f, 0.12f, 0.13f}, muzzle);
	nose.grain = 1.5f;
	// The same centre as the last lump of the head, with each radius 0.008 larger, so that this
	// skin lies just outside the hide.
	nose.add({0, 0.955f, 1.01f}, {0.193f, 0.128f, 0.123f});
	plush.grow(Pelt::patches);
	nose.grow();
	plush.ears({0.295f, 1.13f, 0.73f}, {0.14f, 0.03f, 0.075f}, rolled(-0.15f) * pitched(0.95f), "eea69d");
	kit.kind = KIND_PLAIN;
	const vec3 clasp = plush.band({0, 0.92f, 0.6f}, pitched(1), 0.05f, "c4523f");
	// Hung lower by its own radius, so the top of the bell touches the clasp.
	kit.sphere(clasp - vec3(0, 0.055f, 0), 0.055f, "e6b94e", 7, 5);
	plush.spots(plush.on({0, 0.95f, 1}, {0.55f, 0.25f, 0.8f}), {0.026f, 0.02f}, muzzle.darkened(0.45f));
	plush.spots(plush.on({0, 1.05f, 0.8f}, {0.95f, -0.15f, 0.35f}), {0.045f, 0.028f}, Rig::BLUSH);
	plush.eyes(plush.on({0, 1.07f, 0.8f}, {0.7f, 0.38f, 0.72f}), {0.044f, 0.051f});

	rig.joint("Tail", {0, 1, -0.68f});
	kit.rod({0, 1.0f, -0.64f}, {0, 0.62f, -0.8f}, 0.036f, 0.02f, Plush::fur(hide), 6);
	// The tuft of a brown cow is a darker brown, since its spots are lighter than the hide.
	kit.sphere({0, 0.55f, -0.81f}, {0.058f, 0.11f, 0.058f}, Plush::fur(brown ? hide.darkened(0.35f) : spots), 7, 5);
	// Tied to the head, so that the horns go along when it is lowered.
	rig.part_of_adults("Horns", {0, 1.07f, 0.8f}, "Head");
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		kit.rod({0.1f * s, 1.24f, 0.73f}, {0.185f * s, 1.31f, 0.74f}, 0.042f, 0.034f, "e6d3a8", 6);
		kit.rod({0.185f * s, 1.31f, 0.74f}, {0.2f * s, 1.4f, 0.765f}, 0.034f, 0.008f, "d9c394", 6);
	}
	rig.part_of_adults("Udder", {0, 0.8f, -0.06f});
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.46f, -0.23f}, {0.17f, 0.13f, 0.19f}, "f0aaa0", 9, 5);
	for (const float s: SIDES)
		for (const float z: {-0.3f, -0.16f}) kit.cone({0.075f * s, 0.37f, z}, 0.032f, 0.09f, "e8958c", 5, pitched(PI));
	rig.shade = {0.56f, 0.92f};
}

// ---- goat

static void shape_goat(Rig& rig, Plush& plush, Colour socks) {
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.735f, -0.07f}, {0.235f, 0.235f, 0.35f});
	plush.add({0, 0.77f, 0.19f}, {0.19f, 0.22f, 0.2f});
	plush.add({0, 0.8f, -0.32f}, {0.19f, 0.18f, 0.17f});
	plush.both({0.15f, 0.7f, 0.26f}, {0.08f, 0.165f, 0.12f});
	plush.both({0.15f, 0.705f, -0.32f}, {0.084f, 0.17f, 0.145f});
	draw_hooves(rig, plush, {{0.15f, 0.55f, 0.28f}, {0.15f, 0.55f, -0.32f}, 0.076f, 0.042f, 0.07f, "4e3f36", socks});

	rig.grown_joint("Head", {0, 0.88f, 0.32f});
	rig.marker("Muzzle", {0, 0.87f, 0.76f});
	plush.add({0, 0.93f, 0.4f}, {0.1f, 0.22f, 0.13f}, pitched(0.6f));
	plush.add({0, 1.05f, 0.54f}, {0.118f, 0.115f, 0.125f});
	plush.both({0.05f, 0.99f, 0.59f}, {0.06f, 0.08f, 0.09f});
	plush.add({0, 1, 0.65f}, {0.08f, 0.08f, 0.13f}, pitched(0.4f));
	plush.add({0, 0.95f, 0.725f}, {0.077f, 0.066f, 0.07f});
}

void draw_goat(Rig& rig) {
	// Deer come under the goat's kind and are told apart by colour. This returns before anything
	// has been added to the rig, so no part of a goat is left in a deer.
	if (rig.look.color == "doe" || rig.look.color == "stag") return draw_deer(rig);
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"white", {"ece4d6", "b9a58a"}}, {"brown", {"a57c5a", "6e4f38"}}};
	const auto [hide, dark] = pick(COATS, rig.look.color);
	Plush plush(rig, hide);
	plush.grain = 2;
	plush.melt = 0.07f;
	plush.bend = 0.08f;
	plush.sunned = true;
	shape_goat(rig, plush, dark);
	plush.grow(Pelt::fur);
	plush.ears({0.175f, 1.045f, 0.52f}, {0.11f, 0.022f, 0.05f}, rolled(-0.3f) * pitched(0.8f), "e3b3a6");
	kit.kind = KIND_CLOTH;
	// A turn just short of PI makes the beard hang down from the chin and point a little forward.
	kit.cone({0, 0.91f, 0.69f}, 0.042f, 0.15f, Plush::fur(dark.lightened(0.1f)), 7, pitched(PI - 0.2f));
	kit.kind = KIND_PLAIN;
	// The nose faces along the same direction that found its place on the snout, so it lies flat
	// there.
	rig.lens(plush.on({0, 0.95f, 0.72f}, {0, 0.4f, 1}), {0.033f, 0.022f, 0.012f}, "c58c86", facing({0, 0.4f, 1}), 8);
	for (const float s: SIDES) {
		// Each horn is two rods that share the point rise and the radius 0.027 there, so the bend
		// has no step. From root to tip z falls from 0.53 to 0.35: they sweep backwards.
		const vec3 root(0.055f * s, 1.14f, 0.53f), rise(0.085f * s, 1.25f, 0.47f), tip(0.13f * s, 1.27f, 0.35f);
		kit.rod(root, rise, 0.034f, 0.027f, "c9b48e", 6);
		kit.rod(rise, tip, 0.027f, 0.009f, "b9a27a", 6);
	}
	plush.spots(plush.on({0, 1, 0.6f}, {0.95f, -0.1f, 0.2f}), {0.03f, 0.019f}, Rig::BLUSH);
	plush.eyes(plush.on({0, 1.03f, 0.57f}, {0.8f, 0.35f, 0.55f}), {0.031f, 0.036f});

	rig.joint("Tail", {0, 0.88f, -0.46f});
	kit.sphere({0, 0.94f, -0.5f}, {0.045f, 0.09f, 0.035f}, Plush::fur(hide), 7, 5, pitched(-0.5f));
	rig.shade = {0.38f, 0.62f};
}

// ---- pig

static void shape_pig(Rig& rig, Plush& plush, Colour hoof) {
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.465f, -0.09f}, {0.27f, 0.265f, 0.36f});
	plush.add({0, 0.475f, 0.18f}, {0.23f, 0.235f, 0.22f});
	plush.both({0.145f, 0.4f, -0.27f}, {0.13f, 0.21f, 0.18f});
	plush.both({0.15f, 0.38f, 0.22f}, {0.115f, 0.2f, 0.135f});
	draw_hooves(rig, plush, {{0.16f, 0.28f, 0.24f}, {0.16f, 0.28f, -0.26f}, 0.082f, 0.056f, 0.05f, hoof});

	rig.grown_joint("Head", {0, 0.55f, 0.3f});
	rig.marker("Muzzle", {0, 0.45f, 0.78f});
	plush.add({0, 0.59f, 0.44f}, {0.19f, 0.18f, 0.17f});
	plush.both({0.085f, 0.5f, 0.49f}, {0.115f, 0.115f, 0.13f});
	plush.add({0, 0.53f, 0.6f}, {0.1f, 0.09f, 0.11f});
}

void draw_pig(Rig& rig) {
	MeshKit& kit = rig.kit;
	// Bare skin instead of fur; set before the Plush is made and anything is drawn.
	rig.fur = KIND_PLAIN;
	const bool spotted = rig.look.color == "spotted";
	const Colour skin = spotted ? "f0c2b4" : "f2b2a8", dark = "de8f86";
	Plush plush(rig, skin);
	plush.grain = spotted ? 1.2f : 2;
	plush.melt = 0.08f;
	plush.sunned = true;
	shape_pig(rig, plush, dark.darkened(0.2f));
	if (spotted) {
		// The patches aren't mirrored: one lies on the left of the back, the other further forward
		// on the right. They must be painted before the skin grows.
		plush.paint({-0.2f, 0.62f, -0.17f}, {0.17f, 0.15f, 0.17f}, "6e5148");
		plush.paint({0.14f, 0.7f, 0.08f}, {0.14f, 0.12f, 0.13f}, "6e5148");
	}
	plush.grow(Pelt::skin);
	// Pitched by a quarter turn, so that the snout's flat end looks ahead.
	kit.cylinder({0, 0.53f, 0.67f}, 0.082f, 0.092f, 0.075f, dark, 12, true, pitched(PI / 2));
	for (const float s: SIDES) {
		// The snout starts at z 0.67 and is 0.075 long, so it ends at 0.745; at 0.746 the nostrils
		// just clear it.
		rig.lens({0.034f * s, 0.535f, 0.746f}, {0.018f, 0.028f, 0.002f}, "9c5a55", mat3(1), 6);
		// They flop over the brow.
		const mat3 thin(1, 0, 0, 0, 1, 0, 0, 0, 0.3f);
		// The cone is flattened first, then pitched by 1.95, about 112 degrees, which is past
		// level and lets the tip hang; the yaw turns each ear to its own side.
		kit.cone({0.13f * s, 0.745f, 0.4f}, 0.09f, 0.2f, skin.mixed(dark, 0.5f), 7,
			yawed(0.45f * s) * pitched(1.95f) * thin);
	}
	plush.spots(plush.on({0, 0.53f, 0.5f}, {0.85f, 0.05f, 0.45f}), {0.042f, 0.026f}, "ee8f88");
	plush.eyes(plush.on({0, 0.57f, 0.48f}, {0.62f, 0.36f, 0.74f}), {0.032f, 0.037f});

	rig.joint("Tail", {0, 0.58f, -0.5f});
	// A widening spiral: each step turns by 1.1 radians, adds 0.005 to the radius and goes back by
	// 0.016. After 8 steps it has made 1.4 turns, with a radius of 0.06 and z at -0.578.
	const auto curl = [](int i) {
		const float turn = 1.1f * float(i), wide = 0.02f + 0.005f * float(i);
		return vec3(wide * std::cos(turn), 0.58f + wide * std::sin(turn), -0.45f - 0.016f * float(i));
	};
	// Each rod ends where the next begins, which keeps the curl in one piece.
	for (int i = 0; i < 8; ++i) kit.rod(curl(i), curl(i + 1), 0.019f, 0.017f, dark, 4);
	rig.shade = {0.42f, 0.66f};
}
