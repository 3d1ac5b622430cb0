// Ghost, metal head, rune sentinel and fire imp.
#include "world/creatures/bodies.h"

#include <cmath>

// Only the head belongs to Body. The sheet below it, cheeks included, is the Tail joint and can
// sway while the head holds still.
void draw_ghost(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_GLASS;
	const Colour sheet = "e7e3f5";
	const Ellipsoid head{{0, 0.98f, 0}, {0.3f, 0.3f, 0.28f}};

	rig.joint("Body", {0, 0.9f, 0}, "");
	kit.sphere(head.centre, head.radii, sheet, 18, 11);

	rig.joint("Tail", {0, 0.9f, 0});
	// The upper rim meets the middle of the head: 0.52 + 0.44 = 0.96 against 0.98, with a radius
	// of 0.298 against 0.3. The matrix flattens it to 0.298 * 0.94 = 0.28 from front to back, as
	// the head is.
	kit.cylinder({0, 0.52f, 0}, 0.33f, 0.298f, 0.44f, sheet, 18, false, mat3(1, 0, 0, 0, 1, 0, 0, 0, 0.94f));
	for (const float s: SIDES) rig.blush({0.172f * s, 0.91f, 0.228f}, 0.045f, {0.6f * s, 0, 0.8f}, "f3b0c4");
	// Seven lobes make the hem. They stand 2 * 0.3 * sin(PI / 7) = 0.26 apart and are 0.17 wide,
	// so the edge is scalloped; from 0.43 to 0.57 they straddle the sheet's rim at 0.52.
	for (int i = 0; i < 7; ++i) {
		const float a = float(i) * 2 * PI / 7;
		kit.sphere({0.3f * std::cos(a), 0.5f, 0.3f * std::sin(a)}, {0.085f, 0.07f, 0.085f}, sheet, 9, 6);
	}
	kit.cone({0, 0.55f, -0.22f}, 0.13f, 0.28f, sheet, 9, pitched(0.9f) * DOWN);

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "ArmL" : "ArmR", {0.26f * s, 0.88f, 0.03f});
		kit.sphere({0.35f * s, 0.82f, 0.07f}, {0.07f, 0.11f, 0.07f}, sheet, 9, 6, rolled(0.6f * s));
	}

	rig.joint("Eyes", {0, 1, 0.25f});
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		const vec3 ahead{0.3f * s, 0.1f, 0.95f}, at = head.on(ahead, 0.97f);
		const mat3 turn = facing(ahead);
		kit.sphere(at, {0.045f, 0.068f, 0.03f}, "3a3348", 10, 7, turn);
		// The offset is in the eye's own frame and not mirrored by s, so both glints sit on the
		// same side, as from one light.
		kit.sphere(at + turn * vec3(-0.012f, 0.03f, 0.022f), 0.017f, Rig::SHINE, 6, 4);
	}

	rig.joint("Mouth", {0, 0.86f, 0.27f});
	kit.kind = KIND_PLAIN;
	const vec3 at{0, 0.868f, 0.275f};
	rig.lens(at, {0.05f, 0.042f, 0.025f}, "4a3552", mat3(1));
	rig.lens(at + vec3(0, -0.016f, 0.016f), {0.028f, 0.016f, 0.012f}, "e98fa4", mat3(1), 8);
	rig.shade = {0.3f, 0.3f};
}

// A bent piece on the front of the helmet; the shape is its height over the ground, its own height, how far out.
static void draw_plate(MeshKit& kit, vec3 shape, float half_turn, Colour colour) {
	constexpr int PIECES = 5;
	// Just wide enough for neighbours to meet at the outer face. With 0.27 and a half turn of 0.7,
	// a step is 0.28 and a piece 2 * 0.27 * tan(0.14) = 0.076 wide; the middles run from -0.56 to
	// 0.56, the edges from -0.7 to 0.7.
	const float step = 2 * half_turn / PIECES, width = 2 * shape.z * std::tan(step / 2);
	for (int i = 0; i < PIECES; ++i) {
		// Half the thickness of 0.03 is taken off, so that the outer face and not the middle lies
		// at shape.z.
		const float turn = (float(i) + 0.5f) * step - half_turn, out = shape.z - 0.015f;
		kit.box({out * std::sin(turn), shape.x, out * std::cos(turn)}, {width, shape.y, 0.03f}, colour, yawed(turn));
	}
}

void draw_metal_head(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_METAL;
	const Colour steel = "9ba4ad", dark = "2f2d36", crest = "d6493e";

	rig.joint("Body", {0, 0.59f, 0}, "");
	// Ends at 0.39 + 0.3 = 0.69 with radius 0.27, just where the dome is widest: change both
	// together.
	kit.cylinder({0, 0.39f, 0}, 0.25f, 0.27f, 0.3f, steel, 18, false);
	kit.sphere({0, 0.69f, 0}, {0.27f, 0.22f, 0.27f}, steel.lightened(0.05f), 18, 10);
	kit.torus({0, 0.69f, 0}, 0.27f, 0.02f, steel.darkened(0.15f), 20, 5);
	kit.box({0, 0.79f, 0.2f}, {0.05f, 0.2f, 0.09f}, steel.darkened(0.1f), pitched(-0.6f));
	kit.kind = KIND_PLAIN;
	draw_plate(kit, {0.61f, 0.075f, 0.27f}, 0.7f, dark);
	for (int i = 0; i < 6; ++i) {
		const float a = -0.9f + 0.36f * float(i);
		kit.sphere({0.27f * std::sin(a), 0.46f, 0.27f * std::cos(a)}, 0.02f, "c9c2a8", 6, 4);
	}

	rig.joint("Eyes", {0, 0.61f, 0.27f});
	kit.kind = KIND_GLOW;
	for (const float s: SIDES) kit.sphere({0.08f * s, 0.61f, 0.27f}, {0.036f, 0.03f, 0.02f}, "7fe3ff", 9, 6);

	rig.joint("Jaw", {0, 0.46f, 0.2f});
	draw_plate(kit, {0.44f, 0.1f, 0.278f}, 0.6f, steel.darkened(0.05f));
	kit.kind = KIND_PLAIN;
	// Centred on the plate's outer face at 0.278, so half of their thickness, 0.006, stands out of
	// the steel.
	for (const float turn: {-0.26f, 0.f, 0.26f})
		kit.box({0.278f * std::sin(turn), 0.44f, 0.278f * std::cos(turn)}, {0.03f, 0.06f, 0.012f}, dark, yawed(turn));

	rig.joint("Plume", {0, 0.89f, -0.02f});
	kit.kind = KIND_CLOTH;
	for (int i = 0; i < 4; ++i) {
		// From 0 at the front to 1 at the back. As 2.2 is past PI / 2, the crest rises from 0.96
		// to 1.04 at the third tuft and sinks to 1.025 at the last.
		const float back = float(i) / 3;
		kit.sphere({0, 0.96f + 0.08f * std::sin(2.2f * back), 0.06f - 0.28f * back}, {0.055f, 0.075f, 0.08f},
			crest.lightened(0.12f * back), 8, 6, pitched(-(0.4f + back)), 0.1f);
	}
	rig.shade = {0.24f, 0.24f};
}

void draw_rune_sentinel(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_STONE;
	const Colour stone = "8e8a7a", dark = "4a4842", rune = "8ef0ff";

	rig.joint("Body", {0, 0.98f, 0}, "");
	kit.box({0, 1, 0}, {0.48f, 0.62f, 0.3f}, stone);
	kit.box({0, 1.22f, 0.14f}, {0.5f, 0.1f, 0.1f}, stone.darkened(0.1f));
	kit.wedge({0, 1.04f, 0.17f}, {0.1f, 0.2f, 0.1f}, 0.08f, stone.lightened(0.05f));
	kit.cone({0, 0.69f, 0}, 0.18f, 0.3f, dark, 6, DOWN);
	kit.kind = KIND_PLAIN;
	kit.box({0, 0.84f, 0.16f}, {0.24f, 0.05f, 0.02f}, dark);
	kit.kind = KIND_GLOW;
	kit.box({0, 1.22f, 0.19f}, {0.04f, 0.08f, 0.02f}, rune);

	rig.joint("Eyes", {0, 1.1f, 0.16f});
	kit.kind = KIND_GLOW;
	for (const float s: SIDES) kit.box({0.11f * s, 1.1f, 0.16f}, {0.1f, 0.045f, 0.02f}, rune);

	// The halo: its ring leans forward, its tablets stand upright.
	rig.joint("Ears", {0, 1, 0});
	kit.kind = KIND_GLOW;
	const mat3 lean = pitched(0.35f);
	kit.torus({0, 1, 0}, 0.46f, 0.018f, rune, 24, 4, lean);
	for (int i = 0; i < 5; ++i) {
		const float a = float(i) * 2 * PI / 5;
		// Only the place is leaned. The tablet at a = 72 degrees, 0.44 ahead on a level ring,
		// comes to lie 0.44 * sin(0.35) = 0.15 lower.
		kit.box(vec3(0, 1, 0) + lean * vec3(0.46f * std::cos(a), 0, 0.46f * std::sin(a)), {0.07f, 0.09f, 0.03f},
			rune.lightened(0.3f));
	}

	for (const float s: SIDES) {
		// The second arm starts while kit.kind is still the glow of the first, so its stone relies
		// on joint() to go back to rig.fur.
		rig.joint(s < 0 ? "ArmL" : "ArmR", {0.42f * s, 0.82f, 0.1f});
		kit.box({0.42f * s, 0.8f, 0.12f}, {0.14f, 0.18f, 0.12f}, stone.darkened(0.05f), rolled(0.3f * s));
		kit.kind = KIND_GLOW;
		kit.box({0.42f * s, 0.8f, 0.19f}, {0.04f, 0.08f, 0.01f}, rune);
	}
	rig.shade = {0.3f, 0.28f};
}

void draw_fire_imp(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	const Colour skin = "d8452e", horns = "3a2a2a";
	const Ellipsoid head{{0, 1.02f, 0.03f}, {0.2f, 0.18f, 0.18f}};

	rig.joint("Body", {0, 0.7f, 0}, "");
	const Ellipsoid body{{0, 0.72f, 0}, {0.19f, 0.21f, 0.17f}};
	kit.sphere(body.centre, body.radii, skin, 13, 9);
	rig.patch(body, {0, -0.1f, 1}, {0.12f, 0.15f}, "f59a4a");

	rig.joint("Head", {0, 0.9f, 0.02f});
	kit.sphere(head.centre, head.radii, skin.lightened(0.04f), 14, 9);
	for (const float s: SIDES) kit.cone({0.12f * s, 1.15f, 0}, 0.04f, 0.14f, horns, 7, rolled(-0.5f * s));
	kit.box(head.on({0, -0.4f, 0.92f}, 0.98f), {0.12f, 0.02f, 0.02f}, "4a1a14");

	// Hung on Head, as is the flame, so that both follow a nod.
	rig.joint("Eyes", {0, 1.04f, 0.2f}, "Head");
	kit.kind = KIND_GLOW;
	for (const float s: SIDES) {
		const vec3 ahead{0.38f * s, 0.1f, 0.92f};
		rig.lens(head.on(ahead, 0.97f), {0.045f, 0.035f, 0.02f}, "ffe27a", facing(ahead));
	}

	rig.joint("Flame", {0, 1.16f, 0}, "Head");
	kit.kind = KIND_GLOW;
	kit.cone({0, 1.12f, -0.02f}, 0.13f, 0.32f, "ff7a2a", 9);
	kit.cone({0.05f, 1.14f, 0.02f}, 0.08f, 0.24f, "ffd060", 8);
	kit.cone({-0.07f, 1.12f, -0.05f}, 0.06f, 0.2f, "ffb040", 7);

	for (const float s: SIDES) {
		const vec3 shoulder{0.17f * s, 0.78f, 0.02f};
		rig.joint(s < 0 ? "ArmL" : "ArmR", shoulder);
		kit.rod(shoulder, {0.27f * s, 0.62f, 0.1f}, 0.04f, 0.035f, skin, 7);
		kit.sphere({0.28f * s, 0.6f, 0.11f}, 0.05f, skin.darkened(0.1f), 8, 6);
	}

	// Joint, rods and cone share these points: the tail turns about the very spot where it starts,
	// and its pieces stay joined when one point is moved.
	const vec3 root{0, 0.62f, -0.14f}, bend{0, 0.5f, -0.32f}, tip{0, 0.58f, -0.46f};
	rig.joint("Tail", root);
	kit.rod(root, bend, 0.03f, 0.02f, skin.darkened(0.08f), 6);
	kit.rod(bend, tip, 0.02f, 0.015f, skin.darkened(0.08f), 6);
	kit.cone(tip, 0.05f, 0.1f, horns, 4, pitched(-1.2f));
	rig.shade = {0.22f, 0.22f};
}
