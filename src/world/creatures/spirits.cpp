// Acorn spirit, moon jelly and wisp; the spore cap, who is built like the acorn spirit.
#include "models/sheets.h"
#include "world/creatures/bodies.h"

#include <cmath>

// A colour by its name, or as six digits.
template <size_t rows> static Colour named(const Coat<1> (&colours)[rows], std::string_view wanted) {
	// value_or takes a finished value, so the table is searched even when the code is valid.
	return colour_code(wanted).value_or(pick(colours, wanted)[0]);
}

// Short arms and feet of a body without legs.
static void draw_stubs(Rig& rig, vec3 arm_at, vec3 foot_at, vec3 foot, Colour arms, Colour feet) {
	// Places are given for the side where x is positive and mirrored by s. They set the joints; of
	// them only arm_at.x also moves what is drawn, as the arm's height and the foot's place aside
	// are fixed here. The foot's centre is as high as its own radius, so its sole rests at 0.
	MeshKit& kit = rig.kit;
	for (const float s: SIDES) {
		rig.joint(s < 0 ? "ArmL" : "ArmR", {arm_at.x * s, arm_at.y, arm_at.z});
		kit.sphere({(arm_at.x + 0.045f) * s, 0.2f, 0.03f}, {0.045f, 0.06f, 0.045f}, arms, 8, 5, rolled(0.4f * s));
		rig.joint(s < 0 ? "FootL" : "FootR", {foot_at.x * s, foot_at.y, foot_at.z});
		kit.sphere({0.08f * s, foot.y, 0.04f}, foot, feet, 9, 5);
	}
}

void draw_acorn_spirit(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	static constexpr Coat<1> COLOURS[] = {{"acorn", {"dca466"}}, {"green", {"9dc86f"}}, {"yellow", {"f2d064"}},
		{"blue", {"8dc1e2"}}, {"purple", {"baa0dc"}}, {"orange", {"f1a560"}}, {"red", {"ea8a7e"}}, {"pink", {"f2abc6"}},
		{"white", {"f1ebdf"}}};
	const Colour skin = named(COLOURS, rig.look.c), cap = "8a5a34";
	// Mouth, blush and eyes are all placed by way of this ellipsoid, so they keep to the face when
	// its radii change.
	const Ellipsoid body{{0, 0.25f, 0}, {0.2f, 0.21f, 0.19f}};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, skin, 16, 10);
	kit.sphere({0, 0.08f, 0}, {0.12f, 0.06f, 0.12f}, skin.darkened(0.08f), 10, 5);
	kit.cone({0, 0.06f, 0}, 0.04f, 0.06f, skin.darkened(0.15f), 8, DOWN);
	kit.sphere(body.on({0, -0.12f, 1}, 0.99f), {0.03f, 0.016f, 0.01f}, "7a4a3a", 8, 4);
	for (const float s: SIDES) rig.blush(body, {0.62f * s, -0.05f, 0.78f}, 0.99f, 0.04f);

	rig.joint("Cap", {0, 0.38f, 0});
	// The kind stays set in the kit until it is changed. It is put back to plain before the leaf,
	// or leaf and limbs could come out as wood.
	kit.kind = KIND_WOOD;
	kit.sphere({0, 0.42f, 0}, {0.225f, 0.11f, 0.215f}, cap, 16, 7);
	kit.torus({0, 0.39f, 0}, 0.2f, 0.03f, cap.darkened(0.1f), 18, 5);
	// The knobs sit on the curve of the cap: at 0.15 of its 0.225 the surface is 0.42 + 0.11 *
	// 0.745 = 0.502 high, and they are centred at 0.498. A new shape of cap needs a new height
	// here.
	for (int i = 0; i < 14; ++i) {
		const float a = float(i) * 2 * PI / 14;
		kit.sphere(
			{0.15f * std::cos(a), 0.498f, 0.14f * std::sin(a)}, {0.035f, 0.022f, 0.035f}, cap.lightened(0.1f), 6, 4);
	}
	kit.rod({0, 0.5f, 0}, {0.03f, 0.6f, -0.02f}, 0.025f, 0.018f, cap.darkened(0.2f), 6);
	kit.kind = KIND_PLAIN;
	kit.leaf({0.03f, 0.58f, -0.02f}, 0.12f, 0.05f, "7fae55", 0.6f, 1.1f);

	rig.joint("Eyes", {0, 0.28f, 0.17f});
	for (const float s: SIDES) rig.eye(body, {0.36f * s, 0.12f, 0.93f}, 0.96f, 0.036f);

	draw_stubs(rig, {0.18f, 0.24f, 0.02f}, {0.08f, 0.06f, 0}, {0.055f, 0.035f, 0.07f}, skin.darkened(0.04f),
		skin.darkened(0.12f));
	rig.shade = {0.2f, 0.2f};
}

void draw_spore_cap(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	// The queen differs in her colours and in the ring of cones round her cap; body, face and
	// limbs are drawn alike.
	const bool queen = rig.look.kind == "queen";
	const Colour cap = queen ? "2f8f7a" : "7a3f8a", spot = queen ? "ffe27a" : "c8ff7a", stem = "efe2c4";
	const Ellipsoid body{{0, 0.25f, 0}, {0.17f, 0.23f, 0.16f}}, top{{0, 0.56f, 0}, {0.36f, 0.2f, 0.34f}};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(body.centre, body.radii, stem, 14, 9);
	kit.sphere({0, 0.06f, 0}, {0.19f, 0.07f, 0.18f}, stem.darkened(0.08f), 12, 5);
	kit.sphere(body.on({0, -0.2f, 1}, 0.99f), {0.028f, 0.016f, 0.01f}, "5a3040", 8, 4);
	for (const float s: SIDES) rig.blush(body, {0.6f * s, -0.1f, 0.8f}, 0.99f, 0.035f, "f0a0b0");

	rig.joint("Cap", {0, 0.44f, 0});
	kit.push(about({0, 0.5f, 0}, pitched(-0.3f)));  // worn back, or nobody sees the face from above
	kit.sphere({0, 0.5f, 0}, {0.32f, 0.05f, 0.3f}, "d8c0b0", 16, 4);
	kit.sphere(top.centre, top.radii, cap, 18, 9);
	kit.torus({0, 0.51f, 0}, 0.33f, 0.045f, cap.darkened(0.15f), 20, 6);
	kit.kind = KIND_GLOW;
	// Three heights take turns while the angle moves on by 2.4, so the spots don't line up in
	// columns. The higher a spot, the nearer it is to the axis: out is 0.79, 0.64 and 0.49.
	for (int i = 0; i < 9; ++i) {
		constexpr float UP_BY[] = {0.35f, 0.6f, 0.85f};
		const float a = 2.4f * float(i) + 0.3f, u = UP_BY[i % 3], out = 1 - 0.6f * u;
		const vec3 way{std::cos(a) * out, u, std::sin(a) * out};
		// On an ellipsoid the way straight out of the surface is not the way from the centre.
		// Dividing by the radii gives it, and on this flat cap it leans further up, so the spots
		// lie flush.
		rig.lens(top.on(way, 0.98f), {0.055f, 0.05f, 0.025f}, spot, facing(way / top.radii));
	}
	// The test for the queen is part of the loop's condition, so other caps skip it altogether.
	// Each cone tips about the tangent of the rim at its angle, which gives all twelve the same
	// slant toward the axis.
	for (int i = 0; queen && i < 12; ++i) {
		const float a = float(i) * 2 * PI / 12;
		kit.cone({0.34f * std::cos(a), 0.5f, 0.32f * std::sin(a)}, 0.06f, 0.14f, spot.darkened(0.2f), 5,
			turned(2.45f, {-std::sin(a), 0, std::cos(a)}));
	}
	// Ends the tilt of the cap. Face, arms and feet belong to the upright body and would lean back
	// with it otherwise.
	kit.pop();

	rig.joint("Eyes", {0, 0.3f, 0.15f});
	for (const float s: SIDES) rig.eye(body, {0.42f * s, 0.25f, 0.88f}, 0.96f, 0.032f);

	draw_stubs(rig, {0.15f, 0.24f, 0.02f}, {0.08f, 0.05f, 0}, {0.06f, 0.035f, 0.075f}, stem.darkened(0.06f),
		stem.darkened(0.15f));
	rig.shade = {0.32f, 0.3f};
}

// At night a large thing that glows in its full colour is a white patch. So it keeps its colour, and a face on it.
static Colour lantern(Colour colour) { return colour.darkened(0.3f); }

// What lies within the bell is the shader's, which knows the parts by their sway (shaders/jelly.glsl).
void draw_moon_jelly(Rig& rig) {
	// RIM is the height from which bell, frill and arms are all measured. FRILL and ARM are marks
	// that the shader reads, not mere amounts of movement to be tuned here.
	constexpr float RIM = 0.42f, FRILL = 0.25f, ARM = 0.75f;
	MeshKit& kit = rig.kit;
	const bool closely = kit.steps(24, 0.25f) == 24;  // as exact as told: its rim is wavy
	rig.fur = KIND_GLOW;
	static constexpr Coat<1> COLOURS[] = {{"blue", {"a6e4f2"}}, {"pink", {"f5b9d8"}}, {"purple", {"c7b4f4"}},
		{"green", {"b4efc2"}}, {"gold", {"f6e08e"}}};
	const Colour jelly = named(COLOURS, rig.look.c);

	rig.joint("Body", {0, RIM, 0}, "");
	// u goes round, v from the crown to the rim. The ninth power keeps the waves to the rim: at v
	// = 0.5 only 0.002 of them is left. max() matters because pow of a negative number with the
	// exponent 1.1 is not a number.
	const auto bell = [&](float u, float v) {
		const float turn = 2 * PI * u, slope = 0.5f * PI * v, wave = std::cos(16 * turn) * std::pow(v, 9.f);
		const float out = 0.25f * std::pow(std::sin(std::max(slope, 0.f)), 1.1f) + 0.006f * wave;
		return SheetPoint{
			{out * std::sin(turn), RIM + 0.225f * std::cos(slope) - 0.008f * wave, out * std::cos(turn)}, jelly};
	};
	// The columns must fit the 16 waves: 96 gives six to each, 32 just two, one on the crest and
	// one in the trough.
	sheet(kit, {closely ? 96 : 32, std::max(7, kit.steps(18, 0.25f) / 2)}, bell);
	kit.sway = FRILL;
	// At v = 0 the frill is a smooth circle of 0.246, just within the bell's 0.25. Its ruffles
	// grow with v, so no gap opens at the seam.
	const auto frill = [&](float u, float v) {
		const float turn = 2 * PI * u, wave = std::cos(14 * turn);
		const float out = 0.246f - 0.03f * v + 0.026f * v * wave;
		return SheetPoint{
			{out * std::sin(turn), RIM - 0.075f * v + 0.012f * v * std::sin(14 * turn), out * std::cos(turn)},
			jelly.lightened(0.15f)};
	};
	sheet(kit, {closely ? 168 : 56, 2}, frill, 0.f);

	rig.joint("Tentacles", {0, RIM, 0});
	kit.sway = ARM;
	for (int i = 0; i < 8; ++i) {
		const float a = float(i) * PI / 4;
		const auto at = [&](float t) {  // the lower half turns about the axis
			const float turn = a + 0.4f * t * t, out = 0.2f + 0.08f * t * (1 - t);
			return vec3(out * std::cos(turn), RIM - 0.3f * t, out * std::sin(turn));
		};
		// Each rod ends as thick as the next begins, 0.009 after the first, so the tentacle tapers
		// without steps down to 0.004.
		for (int part = 0; part < 6; ++part)
			kit.rod(at(float(part) / 6), at(float(part + 1) / 6), 0.01f - 0.001f * float(part),
				0.009f - 0.001f * float(part), jelly.lightened(0.15f), 4);
	}
	for (int i = 0; i < 4; ++i) {  // ribbons with ruffled edges
		const float a = 0.8f + float(i) * PI / 2;
		const auto ribbon = [&](float u, float v) {
			// The ribbon narrows from 0.11 to 0.0275. The factor |2u - 1| is 0 along its middle
			// and 1 at both edges, so the edges alone ruffle.
			const float aside = (u - 0.5f) * 0.11f * (1 - 0.75f * v), turn = a + 1.2f * v,
						ruffle = 0.022f * std::sin(15 * v + 3 * u) * std::abs(2 * u - 1);
			const vec3 out(std::cos(turn), 0, std::sin(turn)), side(-out.z, 0, out.x);
			return SheetPoint{out * (0.05f + 0.02f * v + ruffle) + side * aside + vec3(0, RIM + 0.02f - 0.31f * v, 0),
				jelly.lightened(0.25f)};
		};
		sheet(kit, {4, closely ? 18 : 9}, ribbon, 0.f);
	}
	// Sway stays set like the kind, so it is cleared once the arms are done.
	kit.sway = 0;
	rig.shade = {0.16f, 0.16f};
}

void draw_wisp(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_GLOW;
	const Colour glow = lantern(colour_code(rig.look.c).value_or("8fd3ff"));

	rig.joint("Body", {0, 0.72f, 0}, "");
	kit.sphere({0, 0.72f, 0}, {0.17f, 0.16f, 0.16f}, glow, 14, 9);
	kit.cone({0, 0.78f, -0.01f}, 0.15f, 0.28f, glow, 10, pitched(-0.25f));
	// Reaches 0.07 + 0.1 = 0.17 to the front, a little beyond the body's 0.16, and so shows
	// through as a lighter face.
	kit.sphere({0, 0.7f, 0.07f}, {0.11f, 0.1f, 0.1f}, glow.lightened(0.45f), 12, 8);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.65f, 0.155f}, {0.03f, 0.022f, 0.01f}, "3b4f7a", 8, 4);
	for (const float s: SIDES) rig.blush({0.1f * s, 0.68f, 0.13f}, 0.028f, {0.5f * s, 0, 0.85f}, "f7b3c8");

	rig.joint("Flame", {0, 0.77f, 0});
	// The angles spread three tongues: the outer two stand 0.086 to either side and roll by 0.45,
	// the middle one stays upright but for the shared pitch.
	for (const float a: {-0.9f, 0.f, 0.9f})
		kit.cone({0.11f * std::sin(a), 0.77f, -0.04f + 0.02f * std::abs(a)}, 0.06f, 0.16f, glow.lightened(0.2f), 7,
			rolled(-0.5f * a) * pitched(-0.3f));
	kit.sphere({0, 0.55f, -0.06f}, 0.07f, glow.darkened(0.05f), 9, 6);
	// The matrix on the right acts first: the cone is turned downward, then pitched.
	kit.cone({0, 0.54f, -0.08f}, 0.06f, 0.14f, glow.darkened(0.08f), 8, pitched(-0.6f) * DOWN);

	rig.joint("Eyes", {0, 0.74f, 0.14f});
	for (const float s: SIDES) rig.eye({0.06f * s, 0.74f, 0.145f}, 0.03f, {0.3f * s, 0.1f, 1}, "2c3b62");
	rig.shade = {0.14f, 0.14f};
}
