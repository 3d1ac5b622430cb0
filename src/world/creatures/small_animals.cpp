// Rabbit, frog, squirrel and butterfly.
#include "world/creatures/bodies.h"
#include "world/creatures/plush.h"

#include <cmath>

// The body and the ears are two plushes, each grown by itself. Within a plush the order matters:
// shapes are added under the joint named last, then painted, and only then grown; nose, mouth and
// eyes are set on afterwards.
void draw_rabbit(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<2> COATS[] = {{"white", {"efe8dd", "f8f2e9"}}, {"brown", {"ad7f58", "e6d3ba"}},
		{"grey", {"a19b94", "ddd6cc"}}, {"black", {"5a524e", "cfc6bb"}}};
	const auto [fur, belly] = pick(COATS, rig.look.color);
	Plush plush(rig, fur);
	plush.grain = 1.2f;
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.235f, -0.075f}, {0.135f, 0.14f, 0.165f});
	plush.add({0, 0.205f, -0.15f}, {0.125f, 0.135f, 0.11f});
	plush.add({0, 0.2f, 0.045f}, {0.1f, 0.12f, 0.1f});
	plush.limb({0, 0.26f, 0.05f}, {0, 0.32f, 0.11f}, 0.09f, 0.085f);

	rig.joint("Tail", {0, 0.25f, -0.24f});
	// The melt holds for the parts added after it until it is set again, so the tail gets 0.01,
	// and the legs and the head share the 0.03 set below.
	plush.melt = 0.01f;
	plush.add({0, 0.255f, -0.27f}, {0.056f, 0.056f, 0.05f});

	rig.joint("LegsF", {0, 0.13f, 0.08f});
	plush.melt = 0.03f;
	plush.limbs({0.055f, 0.15f, 0.085f}, {0.055f, 0.045f, 0.115f}, 0.04f, 0.028f);
	plush.both({0.055f, 0.026f, 0.14f}, {0.031f, 0.026f, 0.042f});

	rig.joint("LegsB", {0, 0.15f, -0.1f});
	plush.both({0.098f, 0.15f, -0.1f}, {0.06f, 0.1f, 0.11f}, pitched(-0.4f));
	plush.both({0.1f, 0.03f, -0.025f}, {0.037f, 0.029f, 0.1f});

	rig.grown_joint("Head", {0, 0.3f, 0.1f});
	rig.marker("Muzzle", {0, 0.3f, 0.27f});
	plush.add({0, 0.4f, 0.15f}, {0.122f, 0.112f, 0.122f});
	plush.both({0.06f, 0.362f, 0.2f}, {0.064f, 0.055f, 0.058f});
	plush.add({0, 0.362f, 0.25f}, {0.046f, 0.04f, 0.042f});

	plush.paint({0, 0.12f, 0}, {0.1f, 0.11f, 0.2f}, belly, 0.04f);
	// A little wider than the tail, 0.062 against 0.056, and shifted 0.02 back, so the colour
	// takes in its rear end.
	plush.paint({0, 0.26f, -0.29f}, vec3(0.062f), belly);
	plush.paint({0, 0.345f, 0.27f}, {0.09f, 0.045f, 0.07f}, belly);
	for (const float z: {0.14f, 0.02f}) plush.paint_both({0.08f, 0.01f, z}, {0.07f, 0.04f, 0.1f}, belly);
	plush.blush({0.108f, 0.365f, 0.235f}, 0.027f);
	plush.grow();
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.378f, 0.288f}, {0.018f, 0.012f, 0.011f}, "eea7a4", 6, 4);
	// Both halves of the mouth start from one point below the nose and part from there, mirrored
	// by the sign of s.
	for (const float s: SIDES)
		plush.line({{0, 0.367f, 0.29f}, {0.006f * s, 0.35f, 0.288f}, {0.032f * s, 0.345f, 0.275f}}, 0.006f, "6a4a42");

	// A plush of their own keeps the ears from melting into the head and lets them hang on it by
	// their own joint.
	Plush ears(rig, fur);
	rig.joint("Ears", {0, 0.49f, 0.13f}, "Head");
	// One lean turns the offsets from the root as well as the ellipsoids and their paint. Change
	// it here and the pink inside stays in line with the ear.
	const mat3 lean = rolled(-0.2f) * pitched(-0.18f);
	const vec3 root{0.055f, 0.48f, 0.13f};
	ears.grain = 1.2f;
	ears.both(root + lean * vec3(0, 0.16f, 0), {0.043f, 0.135f, 0.026f}, lean);
	// The ear's ellipsoid begins 0.16 - 0.135 = 0.025 above the root; this short limb, from the
	// root to 0.08 along the ear, closes that gap.
	ears.limbs(root, root + lean * vec3(0, 0.08f, 0), 0.026f, 0.03f);
	ears.paint_both(root + lean * vec3(0, 0.155f, 0.03f), {0.025f, 0.11f, 0.024f}, "eea7a4", 0.01f, lean);
	ears.grow();

	plush.eyes({0.084f, 0.415f, 0.235f}, {0.027f, 0.033f});
}

void draw_frog(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	// A look that is no colour code falls back to green.
	const Colour skin = colour_code(rig.look.c).value_or("86ba5a"), belly = "eeeab8";
	// The same ellipsoid shapes the trunk and tells where cheeks and back spots lie, so a change
	// of its radii carries them along.
	const Ellipsoid body{{0, 0.13f, 0}, {0.16f, 0.11f, 0.15f}};
	Plush plush(rig, skin);
	plush.melt = 0.015f;
	plush.bend = 0.02f;
	plush.sunned = true;
	rig.joint("Body", {0, 0, 0}, "");
	plush.add(body.centre, body.radii);

	rig.joint("LegsF", {0, 0.08f, 0.09f});
	plush.limbs({0.1f, 0.08f, 0.09f}, {0.12f, 0.02f, 0.14f}, 0.024f, 0.02f);
	for (const float s: SIDES)
		kit.sphere({0.125f * s, 0.008f, 0.16f}, {0.03f, 0.01f, 0.03f}, skin.lightened(0.1f), 6, 3);

	rig.joint("LegsB", {0, 0.09f, -0.06f});
	plush.both({0.13f, 0.06f, -0.05f}, {0.055f, 0.055f, 0.09f});
	for (const float s: SIDES)
		kit.sphere({0.16f * s, 0.012f, 0.02f}, {0.04f, 0.012f, 0.07f}, skin.lightened(0.1f), 7, 3);

	plush.paint({0, 0.075f, 0.14f}, {0.13f, 0.065f, 0.09f}, belly, 0.01f);
	plush.grow(Pelt::skin);
	// The line runs from one side to the other round the front. Its middle, at 0.135, is lower
	// than its ends at 0.15, which makes the smile.
	plush.line({{-0.13f, 0.15f, 0.08f}, {-0.08f, 0.14f, 0.13f}, {0, 0.135f, 0.15f}, {0.08f, 0.14f, 0.13f},
				   {0.13f, 0.15f, 0.08f}},
		0.012f, "4c6a33");
	plush.spots(body.on({0.7f, 0.05f, 0.7f}), {0.03f, 0.019f}, Rig::BLUSH);
	plush.spots(body.on({0.4f, 0.85f, -0.3f}), {0.03f, 0.025f}, skin.darkened(0.42f));
	plush.spots(body.on({0.15f, 0.9f, 0.2f}), {0.03f, 0.025f}, skin.darkened(0.42f));

	rig.joint("Jaw", {0, 0.07f, 0.12f});
	// The centre lies inside the body, since (0.055 / 0.11)² + (0.12 / 0.15)² = 0.89 is less than
	// 1. So the jaw shows only where it bulges out at the front, and its rear edge stays hidden.
	kit.sphere({0, 0.075f, 0.12f}, {0.07f, 0.04f, 0.045f}, belly.lightened(0.05f), 12, 7);

	rig.joint("Eyes", {0, 0.22f, 0.06f});
	// Each eye is built in layers toward the front: the lens reaches 0.03 + 0.025 = 0.055 from the
	// middle of the bump, past its radius of 0.05, and the pupil is centred further forward than
	// the lens. Pulled back, they would sink into the skin.
	for (const float s: SIDES) {
		const vec3 bump{0.075f * s, 0.23f, 0.06f};
		kit.sphere(bump, 0.05f, skin, 9, 6);
		rig.lens(bump + vec3(0, 0.005f, 0.03f), {0.036f, 0.038f, 0.025f}, "f3efd8", facing({0.1f * s, 0, 1}));
		rig.eye(bump + vec3(0.004f * s, 0.006f, 0.047f), 0.022f, {0.2f * s, 0.1f, 1});
	}
	rig.shade = {0.18f, 0.18f};
}

void draw_squirrel(Rig& rig) {
	MeshKit& kit = rig.kit;
	// Only "grey" is told apart; whatever else the look holds gives the red fur.
	const Colour fur = rig.look.color == "grey" ? "8f8a86" : "bb6b3c", belly = "f1dcbf";
	Plush plush(rig, fur);
	plush.melt = 0.035f;
	rig.joint("Body", {0, 0, 0}, "");
	plush.add({0, 0.2f, 0.025f}, {0.082f, 0.1f, 0.082f});
	plush.add({0, 0.14f, -0.05f}, {0.1f, 0.11f, 0.108f});
	plush.limb({0, 0.22f, 0.03f}, {0, 0.27f, 0.07f}, 0.07f, 0.066f);

	rig.joint("Tail", {0, 0.16f, -0.14f});
	// The four points lead backward, up, and at the tip forward again, from -0.38 to -0.17. The
	// light paint further down is laid round that tip, so the two must be moved together.
	plush.tail(
		{{0, 0.12f, -0.14f}, {0, 0.13f, -0.34f}, {0, 0.43f, -0.38f}, {0, 0.45f, -0.17f}}, 0.034f, 0.076f, 0.045f);

	rig.joint("LegsF", {0, 0.11f, 0.07f});
	plush.melt = 0.02f;
	plush.limbs({0.052f, 0.17f, 0.07f}, {0.045f, 0.05f, 0.11f}, 0.027f, 0.019f);
	plush.both({0.045f, 0.02f, 0.122f}, {0.022f, 0.02f, 0.03f});

	rig.joint("LegsB", {0, 0.12f, -0.06f});
	plush.both({0.075f, 0.11f, -0.05f}, {0.047f, 0.078f, 0.08f}, pitched(-0.4f));
	plush.both({0.075f, 0.021f, 0.005f}, {0.027f, 0.02f, 0.062f});

	rig.grown_joint("Head", {0, 0.25f, 0.06f});
	rig.marker("Muzzle", {0, 0.25f, 0.2f});
	plush.add({0, 0.315f, 0.095f}, {0.088f, 0.08f, 0.088f});
	plush.both({0.043f, 0.288f, 0.13f}, {0.046f, 0.04f, 0.044f});
	plush.add({0, 0.293f, 0.172f}, {0.033f, 0.028f, 0.034f});
	plush.limbs({0.052f, 0.37f, 0.08f}, {0.073f, 0.44f, 0.075f}, 0.028f, 0.007f);

	plush.paint({0, 0.18f, 0.11f}, {0.06f, 0.11f, 0.07f}, belly);
	plush.paint({0, 0.275f, 0.17f}, {0.075f, 0.028f, 0.05f}, belly);
	// Centred almost on the upper end of the ear limbs, at 0.45 against 0.44, so that only the
	// tips turn dark.
	plush.paint_both({0.075f, 0.45f, 0.075f}, vec3(0.03f), fur.darkened(0.45f), 0.012f);
	plush.paint({0, 0.45f, -0.13f}, {0.08f, 0.08f, 0.06f}, belly, 0.03f);
	plush.blush({0.08f, 0.295f, 0.15f}, 0.02f);
	plush.grow();
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.304f, 0.206f}, {0.014f, 0.011f, 0.009f}, "5a3a32", 6, 4);

	plush.eyes({0.056f, 0.333f, 0.16f}, {0.021f, 0.025f});
	rig.shade = {0.16f, 0.2f};
}

void draw_butterfly(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	static constexpr Coat<2> WINGS[] = {{"yellow", {"f4d25a", "e08a3a"}}, {"blue", {"7fb6ee", "3f63a8"}},
		{"white", {"f5f0e2", "9aa7b8"}}, {"orange", {"f2994a", "5a3a2a"}}, {"pink", {"f4a6c8", "b0508a"}},
		{"purple", {"b690e4", "5d4a9c"}}};
	// Not const, since a look given as a colour code replaces both colours below. The table has no
	// partner for such a colour, so the spot is derived from the wing.
	auto [wing, spot] = pick(WINGS, rig.look.c);
	if (const std::optional<Colour> given = colour_code(rig.look.c)) {
		wing = *given;
		spot = wing.darkened(0.45f);
	}
	const Colour dark = "3d3432", dot = "fbf4e0";

	rig.joint("Body", {0, 0.75f, 0}, "");
	kit.rod({0, 0.75f, -0.09f}, {0, 0.76f, 0.06f}, 0.018f, 0.022f, dark, 6);
	kit.sphere({0, 0.765f, 0.075f}, 0.026f, dark, 7, 5);
	for (const float s: SIDES) {
		kit.rod({0.01f * s, 0.78f, 0.085f}, {0.045f * s, 0.85f, 0.15f}, 0.004f, 0.004f, dark, 4);
		kit.sphere({0.046f * s, 0.852f, 0.152f}, 0.011f, spot, 5, 4);
	}

	// Each wing has a joint of its own close to the body, about which it can beat. What is drawn
	// in this turn of the loop belongs to that wing.
	for (const float s: SIDES) {
		rig.joint(s < 0 ? "WingL" : "WingR", {0.015f * s, 0.76f, 0});
		// Dark margins: without them both pairs would run into one lump from afar.
		const Colour margin = spot.darkened(0.3f);
		// Margin and wing are centred at almost the same spot, but the margin is wider and
		// thinner: 0.13 against 0.112 across, 0.003 against 0.006 thick. So the wing covers it but
		// for a rim, and their faces never lie in one plane. The opposite yaws fan the front and
		// hind pair apart.
		kit.sphere({0.14f * s, 0.762f, 0.05f}, {0.13f, 0.003f, 0.095f}, margin, 12, 4, yawed(0.35f * s));
		kit.sphere({0.11f * s, 0.756f, -0.08f}, {0.09f, 0.003f, 0.075f}, margin, 10, 4, yawed(-0.4f * s));
		kit.sphere({0.133f * s, 0.762f, 0.046f}, {0.112f, 0.006f, 0.078f}, wing, 12, 4, yawed(0.35f * s));
		kit.sphere(
			{0.105f * s, 0.756f, -0.076f}, {0.076f, 0.006f, 0.062f}, wing.darkened(0.06f), 10, 4, yawed(-0.4f * s));
		// The spots must rise above the wing to be seen: here the top is at 0.77 + 0.004 = 0.774,
		// the wing's at 0.768.
		kit.sphere({0.19f * s, 0.77f, 0.08f}, {0.045f, 0.004f, 0.035f}, spot, 8, 3);
		kit.sphere({0.13f * s, 0.763f, -0.1f}, {0.03f, 0.004f, 0.025f}, spot, 8, 3);
		kit.sphere({0.23f * s, 0.772f, 0.02f}, {0.022f, 0.004f, 0.018f}, dot, 6, 3);
	}
	rig.shade = {0.1f, 0.1f};
}
