// Slimes, bat, bug, rock crab, duggy and dust sprite.
#include "world/creatures/bodies.h"

#include "models/cues.h"

#include <cmath>

// Tall eyes with two lights in them.
static void draw_slime_eyes(MeshKit& kit, const Ellipsoid& body, Colour dark, bool big) {
	for (const float s: SIDES) {
		const vec3 ahead{0.3f * s, 0.36f, 0.88f}, at = body.on(ahead, 0.97f);
		const mat3 turn = facing(ahead);
		kit.sphere(at, {0.045f, 0.068f, 0.03f}, dark, 8, 6, turn);
		// Both lights turn with the eye, but their x isn't mirrored by s, so the two eyes shine on
		// the same side, as if lit by one lamp.
		kit.sphere(at + turn * vec3(-0.012f, 0.028f, 0.022f), 0.018f, Rig::SHINE, 6, 4);
		kit.sphere(at + turn * vec3(0.012f, -0.03f, 0.02f), 0.008f, Rig::SHINE, 5, 3);
		// Place and tilt are both multiplied by s, which makes the brows mirror images.
		if (big) kit.box(at + vec3(-0.005f * s, 0.085f, 0.01f), {0.1f, 0.022f, 0.03f}, dark, rolled(0.4f * s));
	}
}

static void draw_slime_mouth(MeshKit& kit, vec3 at, Colour dark, bool big) {
	if (!big) {
		kit.sphere(at, {0.05f, 0.024f, 0.02f}, dark, 8, 4);
		// Its front lies 0.008 + 0.012 = 0.02 ahead, while the dark shape ends at about 0.019 at
		// that height, so a little of it shows.
		kit.sphere(at + vec3(0, -0.008f, 0.008f), {0.026f, 0.012f, 0.012f}, "e8828a", 6, 3);
		return;
	}
	kit.sphere(at, {0.09f, 0.045f, 0.025f}, dark, 9, 5);
	for (const float s: SIDES) kit.cone(at + vec3(0.045f * s, 0.04f, 0.012f), 0.016f, 0.04f, "f4eee0", 5, DOWN);
}

static void draw_slime_crown(MeshKit& kit) {
	const Colour gold = "e9bf45";
	// The kind holds for whatever is drawn next, so it has to be switched before the jewel.
	kit.kind = KIND_METAL;
	kit.cylinder({0, 0.545f, -0.02f}, 0.13f, 0.14f, 0.07f, gold, 12, false);
	for (int i = 0; i < 5; ++i) {
		// Five spikes 72 degrees apart. The second stands at 0.3 + 1.26 = 1.56, almost a quarter
		// turn, and so right above the jewel in front.
		const float a = 0.3f + float(i) * 2 * PI / 5;
		kit.cone({0.122f * std::cos(a), 0.61f, -0.02f + 0.122f * std::sin(a)}, 0.035f, 0.08f, gold, 5);
	}
	kit.kind = KIND_GLASS;
	kit.sphere({0, 0.585f, 0.118f}, 0.022f, "e2505a", 6, 4);
}

constexpr float JELLY = Cue::opacity(Cue::JELLY);  // light shines through it

// Both slimes share their body measures. "big" gives the dome more sides and adds brows, fangs and
// a crown.
static void draw_any_slime(Rig& rig, bool big) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_GLASS;
	static constexpr Coat<1> COLOURS[] = {{"green", {"86d05f"}}, {"blue", {"6fabeb"}}, {"red", {"ea6a5e"}},
		{"purple", {"aa80e0"}}, {"yellow", {"f3cf4e"}}};
	// A colour code in the look comes first; if there is none, the name is looked up in the table.
	const Colour jelly = colour_code(rig.look.c).value_or(pick(COLOURS, rig.look.c)[0]), dark = "3a2830";
	// Not drawn itself: it is a guide for placing cheeks, mouth and eyes on the dome. If DOME
	// changes, this has to follow.
	const Ellipsoid body{{0, 0.27f, 0}, {0.36f, 0.27f, 0.34f}};
	// Radius and height, from the ground up. It is widest at 0.37, a little above the ground, and
	// the last radius of 0 closes the top.
	static constexpr vec2 DOME[] = {{0.3f, 0}, {0.35f, 0.035f}, {0.37f, 0.11f}, {0.365f, 0.2f}, {0.335f, 0.31f},
		{0.28f, 0.41f}, {0.2f, 0.5f}, {0.11f, 0.57f}, {0, 0.6f}};

	rig.joint("Body", {0, 0, 0}, "");
	const Colour clear = jelly.faded(JELLY);
	rig.lathe({0, 0, 0}, DOME, clear, big ? 26 : 18, 0.94f);
	kit.sphere({0, 0.04f, 0}, {0.345f, 0.055f, 0.325f}, clear.darkened(0.14f), 18, 4);
	// It starts at 0.58, just below the dome's top at 0.6, so its foot is hidden in the jelly.
	kit.cone({0, 0.58f, -0.02f}, 0.07f, 0.11f, clear, 8, rolled(-0.5f));
	kit.kind = KIND_PLAIN;  // two lights on its skin
	// Measured to fit the dome: this one lies 0.156 from the axis at height 0.53, where the
	// outline is about 0.16 wide. A new outline needs new places here.
	rig.lens({-0.124f, 0.53f, 0.095f}, {0.075f, 0.042f, 0.012f}, jelly.lightened(0.6f),
		facing({-0.47f, 0.79f, 0.36f}) * rolled(0.3f));
	rig.lens({-0.21f, 0.42f, 0.165f}, {0.028f, 0.028f, 0.01f}, jelly.lightened(0.6f), facing({-0.58f, 0.64f, 0.46f}));
	for (const float s: SIDES) rig.blush(body, {0.55f * s, 0.12f, 0.83f}, 0.99f, 0.045f, "f59c9c");

	// Shapes below a joint are still given in the coordinates of the whole creature, not from the
	// joint's own point.
	rig.joint("Mouth", {0, 0.23f, 0.32f});
	kit.kind = KIND_PLAIN;
	draw_slime_mouth(kit, body.on({0, -0.12f, 1}, 0.985f), dark, big);

	rig.joint("Eyes", {0, 0.37f, 0.3f});
	kit.kind = KIND_PLAIN;
	draw_slime_eyes(kit, body, dark, big);

	if (big) {
		rig.joint("Crown", {0, 0.62f, -0.02f});
		draw_slime_crown(kit);
	}
	rig.shade = {0.36f, 0.34f};
}

void draw_slime(Rig& rig) { draw_any_slime(rig, false); }
void draw_big_slime(Rig& rig) { draw_any_slime(rig, true); }

static void draw_bat_wing(MeshKit& kit, float s, Colour wing) {
	// The arm ends here and both fingers start here, so they stay connected when the wrist is
	// moved.
	const vec3 wrist{0.36f * s, 1.1f, 0};
	kit.rod({0.12f * s, 1.02f, 0}, wrist, 0.02f, 0.014f, wing.darkened(0.2f), 6);
	// Three thin, flat shapes make the skin of the wing. They overlap, the first reaching out to
	// 0.39 and the second starting at 0.28, and each is tilted more than the last, so the wing
	// curves.
	kit.sphere({0.25f * s, 1.03f, -0.05f}, {0.14f, 0.012f, 0.14f}, wing, 10, 4, rolled(0.12f * s));
	kit.sphere({0.39f * s, 1.06f, -0.07f}, {0.11f, 0.012f, 0.125f}, wing, 10, 4, rolled(0.2f * s) * yawed(0.3f * s));
	kit.sphere({0.48f * s, 1.09f, -0.02f}, {0.075f, 0.012f, 0.08f}, wing, 8, 4, rolled(0.25f * s));
	kit.rod(wrist, {0.5f * s, 1.07f, -0.13f}, 0.01f, 0.005f, wing.darkened(0.25f), 4);
	kit.rod(wrist, {0.55f * s, 1.1f, -0.03f}, 0.01f, 0.005f, wing.darkened(0.25f), 4);
}

void draw_bat(Rig& rig) {
	MeshKit& kit = rig.kit;
	static constexpr Coat<4> COATS[] = {{"normal", {"70597a", "4d3b58", "c7a2bd", "2c2422"}},
		{"frost", {"a9cde6", "6c9cc4", "eef7ff", "2c3a58"}}, {"lava", {"b8493a", "6b2a27", "ffae52", "ffd65a"}}};
	// Taken by position, so each coat must list its colours in this order.
	const auto [fur, wing, accent, iris] = pick(COATS, rig.look.kind);
	// An empty kind counts as normal. It matters for the belly, which is then a lighter fur, while
	// the accent stays in the ears.
	const bool lava = rig.look.kind == "lava", plain = rig.look.kind.empty() || rig.look.kind == "normal";
	const Ellipsoid body{{0, 1, 0}, {0.16f, 0.15f, 0.14f}};

	rig.joint("Body", {0, 1, 0}, "");
	kit.sphere(body.centre, body.radii, fur, 14, 9, mat3(1), 0.05f);
	kit.kind = lava ? KIND_GLOW : KIND_CLOTH;
	// Slightly larger than the body, so that the patch lies over the fur rather than in the same
	// surface.
	rig.patch({body.centre, body.radii * 1.04f}, {0, -0.32f, 1}, {0.1f, 0.09f}, plain ? fur.lightened(0.18f) : accent);
	kit.kind = KIND_PLAIN;
	kit.sphere(body.on({0, -0.05f, 1}), {0.02f, 0.015f, 0.012f}, "e79aa8", 7, 4);
	for (const float s: SIDES) {
		kit.cone(body.on({0.18f * s, -0.3f, 0.95f}, 0.96f), 0.014f, 0.045f, "f4eee2", 5, DOWN);
		rig.blush(body, {0.6f * s, -0.15f, 0.78f}, 0.99f, 0.028f);
	}

	rig.joint("Ears", {0, 1.11f, 0});
	for (const float s: SIDES) {
		kit.kind = KIND_CLOTH;
		kit.cone({0.08f * s, 1.1f, 0}, 0.065f, 0.16f, fur, 7, rolled(-0.38f * s));
		kit.kind = KIND_PLAIN;
		// The inner ear lies 0.03 ahead of the outer one and leans by the same angle, so it shows
		// from the front and keeps in line.
		kit.cone({0.082f * s, 1.105f, 0.03f}, 0.035f, 0.11f, accent, 6, rolled(-0.38f * s));
	}

	rig.joint("Eyes", {0, 1.02f, 0.12f});
	for (const float s: SIDES) {
		const vec3 ahead{0.42f * s, 0.2f, 0.88f};
		if (lava) {
			kit.kind = KIND_GLOW;
			kit.sphere(body.on(ahead, 0.95f), {0.032f, 0.036f, 0.022f}, iris, 8, 6, facing(ahead));
		} else {
			rig.eye(body, ahead, 0.94f, 0.032f, iris);
		}
	}

	for (const float s: SIDES) {
		// Negative x is the left one. Each wing has a joint of its own and can beat by itself,
		// while the two feet below share one.
		rig.joint(s < 0 ? "WingL" : "WingR", {0.13f * s, 1.02f, 0});
		kit.kind = KIND_PLAIN;
		draw_bat_wing(kit, s, wing);
	}

	rig.joint("Feet", {0, 0.88f, -0.02f});
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		kit.rod({0.05f * s, 0.89f, -0.02f}, {0.06f * s, 0.81f, -0.03f}, 0.012f, 0.01f, wing.darkened(0.2f), 5);
		kit.sphere({0.06f * s, 0.8f, -0.02f}, {0.02f, 0.012f, 0.026f}, wing.darkened(0.2f), 6, 4);
	}
	rig.shade = {0.2f, 0.2f};
}

void draw_bug(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	const Colour shell = "6f74cc", dark = "3d3651", spot = "a3a8f0";
	const Ellipsoid head{{0, 0.16f, 0.23f}, {0.12f, 0.095f, 0.09f}};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere({0, 0.14f, -0.03f}, {0.18f, 0.08f, 0.24f}, dark, 12, 6);

	for (const float s: SIDES) {
		// The hinge is at the front, close to the middle line, so a wing case opens outwards and
		// back from there.
		rig.joint(s < 0 ? "WingL" : "WingR", {0.012f * s, 0.25f, 0.14f});
		kit.kind = KIND_GLASS;
		// Each case reaches 0.015 past the middle line, so the two overlap and leave no gap along
		// the back.
		const Ellipsoid wing{{0.095f * s, 0.2f, -0.05f}, {0.11f, 0.11f, 0.24f}};
		kit.sphere(wing.centre, wing.radii, shell, 12, 8);
		rig.patch(wing, {0.35f * s, 0.9f, 0.25f}, {0.035f, 0.045f}, spot);
		rig.patch(wing, {0.4f * s, 0.85f, -0.4f}, {0.03f, 0.04f}, spot);
	}

	rig.joint("Head", {0, 0.15f, 0.17f});
	kit.sphere(head.centre, head.radii, dark.lightened(0.08f), 11, 7);
	for (const float s: SIDES) {
		// Read from the right: the upright cone first leans sideways, then a quarter turn lays it
		// forward, so the two jaws point towards each other.
		kit.cone({0.045f * s, 0.1f, 0.3f}, 0.02f, 0.07f, dark.darkened(0.2f), 5, pitched(PI / 2) * rolled(0.6f * s));
		kit.rod({0.04f * s, 0.23f, 0.26f}, {0.1f * s, 0.34f, 0.35f}, 0.01f, 0.008f, dark, 4);
		kit.sphere({0.1f * s, 0.34f, 0.35f}, 0.022f, spot, 6, 4);
	}

	rig.joint("Eyes", {0, 0.19f, 0.3f}, "Head");
	for (const float s: SIDES) {
		// Made unit length because it is also used as a distance below: the pupil sits exactly
		// 0.018 further out than the white.
		const vec3 ahead = glm::normalize(vec3(0.5f * s, 0.3f, 0.82f)), at = head.on(ahead, 0.92f);
		rig.lens(at, {0.04f, 0.045f, 0.028f}, "f4efe2", facing(ahead));
		rig.eye(at + 0.018f * ahead, 0.022f, ahead);
	}

	// Two tripods that step in turn.
	for (const float tripod: SIDES) {
		rig.joint(tripod < 0 ? "LegsA" : "LegsB", {0, 0.12f, -0.02f});
		for (int i = 0; i < 3; ++i) {
			// The middle leg is on the other side from the front and hind ones. For tripod -1 that
			// is front left, middle right and hind left; the other joint has the rest.
			const float s = i == 1 ? -tripod : tripod, z = 0.1f - 0.12f * float(i);
			// The knee is higher than the hip, so the leg arches. Front feet reach forward and the
			// others back, which spreads them.
			const vec3 hip{0.13f * s, 0.12f, z}, knee{0.25f * s, 0.18f, z + 0.01f},
				foot{0.3f * s, 0.005f, i == 0 ? z + 0.04f : z - 0.02f * float(i)};
			kit.rod(hip, knee, 0.016f, 0.014f, dark, 5);
			kit.rod(knee, foot, 0.014f, 0.009f, dark, 5);
		}
	}
	rig.shade = {0.28f, 0.32f};
}

// Glowing cracks run over it from the top.
static void draw_lava_cracks(MeshKit& kit, const Ellipsoid& shell) {
	constexpr int STEPS = 4;
	const vec3 top{0.06f, 0.85f, 0.1f};
	for (const vec3 end: {vec3(-0.65f, 0.45f, 0.45f), vec3(0.75f, 0.35f, 0.2f), vec3(-0.15f, 0.5f, -0.73f)}) {
		const auto point = [&](int i) {
			// Odd points are pushed aside to make a zigzag. The first and last are even, so all
			// cracks still meet at the top and finish where they should.
			const float part = float(i) / STEPS, bend = i % 2 ? 0.08f : 0;
			return shell.on(glm::mix(top, end, part) + vec3(bend, 0, -bend), 1.02f);
		};
		// Each piece starts as thick as the one before it ended: 0.024, 0.021, 0.018, 0.015 and
		// 0.012 at the tip.
		for (int i = 0; i < STEPS; ++i)
			kit.rod(point(i), point(i + 1), 0.024f - 0.003f * float(i), 0.021f - 0.003f * float(i), "ff8c3a", 5);
	}
}

static void draw_crab_shell(MeshKit& kit, bool lava) {
	const Colour rock = lava ? "4c4444" : "938d84";
	const Ellipsoid shell{{0, 0.37f, -0.06f}, {0.3f, 0.18f, 0.26f}};
	kit.sphere(shell.centre, shell.radii, rock, 14, 9, mat3(1), lava ? 0.05f : 0.14f);
	kit.sphere({0.11f, 0.47f, -0.07f}, {0.12f, 0.09f, 0.11f}, rock.lightened(0.06f), 9, 6, mat3(1), 0.15f);
	kit.sphere({-0.12f, 0.44f, 0.02f}, {0.09f, 0.07f, 0.09f}, rock.darkened(0.05f), 8, 5, mat3(1), 0.15f);
	if (lava) {
		kit.kind = KIND_GLOW;
		draw_lava_cracks(kit, shell);
		// Sits on the larger bump, whose top is at 0.47 + 0.09 = 0.56, so about half of the
		// glowing spot rises above it.
		kit.sphere({0.11f, 0.55f, -0.07f}, {0.05f, 0.02f, 0.05f}, "ffc15a", 8, 4);
	} else {
		for (const vec3 tuft: {vec3(-0.1f, 0.51f, -0.08f), vec3(0.05f, 0.53f, 0.06f), vec3(0.2f, 0.43f, 0.08f)})
			kit.sphere(tuft, {0.07f, 0.03f, 0.06f}, "7fa55a", 8, 5, mat3(1), 0.2f);
	}
}

void draw_rock_crab(Rig& rig) {
	MeshKit& kit = rig.kit;
	rig.fur = KIND_PLAIN;
	const bool lava = rig.look.kind == "lava";
	const Colour skin = lava ? "c7523a" : "e07c4f";

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere({0, 0.17f, 0.02f}, {0.24f, 0.1f, 0.19f}, skin, 14, 7);
	kit.sphere({0, 0.14f, 0.1f}, {0.16f, 0.06f, 0.1f}, "f0b089", 10, 5);
	kit.sphere({0, 0.16f, 0.205f}, {0.035f, 0.012f, 0.01f}, "5a2a24", 8, 4);

	rig.joint("Shell", {0, 0.25f, -0.03f});
	draw_crab_shell(kit, lava);

	// In front of the shell, and high enough to look over its edge.
	rig.joint("Eyes", {0, 0.2f, 0.17f});
	for (const float s: SIDES) {
		// The stalk starts in the body and leans forward to 0.32, clear of the shell, whose front
		// ends at -0.06 + 0.26 = 0.2.
		kit.rod({0.06f * s, 0.18f, 0.17f}, {0.085f * s, 0.39f, 0.32f}, 0.022f, 0.018f, skin, 6);
		kit.sphere({0.088f * s, 0.42f, 0.33f}, {0.048f, 0.051f, 0.045f}, "f4efe2", 9, 6);
		rig.eye({0.093f * s, 0.428f, 0.367f}, 0.026f, {0.15f * s, 0.15f, 1});
	}

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "ClawL" : "ClawR", {0.2f * s, 0.17f, 0.12f});
		kit.rod({0.2f * s, 0.18f, 0.12f}, {0.36f * s, 0.2f, 0.24f}, 0.042f, 0.038f, skin, 7);
		kit.sphere({0.38f * s, 0.23f, 0.32f}, {0.105f, 0.085f, 0.11f}, skin.lightened(0.05f), 10, 6);
		// Tipped almost level by the pitch, then yawed. The outer cone turns inwards and the inner
		// one outwards, so the pincer closes at its tips.
		kit.cone({0.42f * s, 0.25f, 0.4f}, 0.05f, 0.16f, skin.lightened(0.12f), 7, yawed(-0.45f * s) * pitched(1.35f));
		kit.cone({0.33f * s, 0.23f, 0.4f}, 0.036f, 0.12f, skin.lightened(0.12f), 7, yawed(0.3f * s) * pitched(1.5f));
		rig.joint(s < 0 ? "LegsL" : "LegsR", {0.2f * s, 0.16f, -0.03f});
		for (const float z: {0.06f, -0.08f, -0.22f}) {  // arched, and wider than the shell
			// z grows from hip to knee to foot by 0.8, 1.3 and 1.5, so the legs fan out. The hind
			// one goes from -0.176 to -0.35.
			const vec3 knee{0.45f * s, 0.26f, 1.3f * z - 0.02f};
			kit.rod({0.18f * s, 0.16f, 0.8f * z}, knee, 0.036f, 0.032f, skin, 6);
			kit.sphere(knee, 0.036f, skin.lightened(0.08f), 7, 4);
			kit.rod(knee, {0.57f * s, 0.005f, 1.5f * z - 0.02f}, 0.032f, 0.01f, skin.darkened(0.08f), 6);
		}
	}
	rig.shade = {0.4f, 0.36f};
}

static void draw_mound(MeshKit& kit) {
	const Colour dirt = "8b6a4a";
	kit.disc({0, 0.03f, 0}, 0.27f, "3b2d22", 16);
	// The inner edge of the ring is at 0.31 - 0.085 = 0.225, so it covers the rim of the dark
	// hole, which is 0.27 wide.
	kit.torus({0, 0.035f, 0}, 0.31f, 0.085f, dirt, 18, 6);
	for (int i = 0; i < 7; ++i) {
		const float a = 0.2f + float(i) * 2 * PI / 7;
		// Between 0.6 and 1.2. The sine looks irregular but gives the same clods each time.
		const float size = 0.9f + 0.3f * std::sin(2.3f * float(i));
		kit.sphere({0.42f * std::cos(a), 0.03f, 0.42f * std::sin(a)}, vec3(0.06f, 0.04f, 0.06f) * size,
			i % 2 ? dirt.darkened(0.08f) : dirt, 9, 5, yawed(a), 0.2f);
	}
}

void draw_duggy(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour fur = "7f6655", belly = "caa98e", pink = "f09c9a";
	const Ellipsoid head{{0, 0.6f, 0.06f}, {0.18f, 0.16f, 0.17f}};

	// The mound is a joint apart from the body, so the body can move while the earth stays. The
	// motion code shrinks both when it dies.
	rig.joint("Mound", {0, 0, 0}, "");
	kit.kind = KIND_PLAIN;
	draw_mound(kit);

	rig.joint("Body", {0, 0, 0}, "");
	// Its lower end is at 0.3 - 0.32 = -0.02, just below the ground, so no gap shows in the hole.
	const Ellipsoid body{{0, 0.3f, 0}, {0.22f, 0.32f, 0.2f}};
	kit.sphere(body.centre, body.radii, fur, 14, 9);
	rig.patch(body, {0, 0, 1}, {0.17f, 0.25f}, belly);

	rig.joint("Head", {0, 0.52f, 0.02f});
	kit.sphere(head.centre, head.radii, fur, 13, 8);
	kit.sphere({0, 0.56f, 0.2f}, {0.085f, 0.065f, 0.07f}, belly, 10, 6);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.575f, 0.27f}, 0.042f, pink, 9, 6);
	for (const float s: SIDES) rig.blush(head, {0.75f * s, -0.25f, 0.6f}, 0.99f, 0.035f);
	// Everything up to pop() is tilted with the helmet, lamp included. The two calls must stay
	// paired, or the eyes and paws would tilt too.
	kit.push(about({0, 0.68f, 0}, pitched(-0.3f)));  // the helmet is worn back, clear of the eyes
	kit.sphere({0, 0.72f, 0.05f}, {0.19f, 0.1f, 0.19f}, "f1c33e", 14, 7);
	kit.cylinder({0, 0.68f, 0.05f}, 0.215f, 0.215f, 0.02f, "e3b033", 16);
	kit.kind = KIND_GLOW;
	kit.cylinder({0, 0.74f, 0.2f}, 0.045f, 0.05f, 0.035f, "fff0a8", 10, true, pitched(PI / 2));
	kit.pop();

	rig.joint("Eyes", {0, 0.63f, 0.2f}, "Head");
	for (const float s: SIDES) rig.eye(head, {0.42f * s, 0.2f, 0.88f}, 0.95f, 0.022f);

	for (const float s: SIDES) {
		rig.joint(s < 0 ? "PawL" : "PawR", {0.17f * s, 0.36f, 0.1f});
		kit.rod({0.17f * s, 0.36f, 0.1f}, {0.22f * s, 0.31f, 0.18f}, 0.055f, 0.05f, fur, 7);
		kit.kind = KIND_PLAIN;
		const mat3 turn = rolled(0.3f * s);
		const vec3 palm{0.23f * s, 0.3f, 0.2f};
		kit.sphere(palm, {0.075f, 0.095f, 0.05f}, pink, 9, 6, turn);
		// The middle claw starts higher, at 0.085, to follow the rounded edge of the palm. Their
		// places turn with the palm, but the claws themselves lean the other way.
		for (const float x: {-0.04f, 0.f, 0.04f})
			kit.cone(
				palm + turn * vec3(x, x == 0 ? 0.085f : 0.072f, 0.012f), 0.014f, 0.05f, "f2ead8", 5, rolled(-0.3f * s));
	}
	rig.shade = {0.4f, 0.4f};
}

void draw_dust_sprite(Rig& rig) {
	MeshKit& kit = rig.kit;
	const Colour soot = "3c3644";
	const vec3 middle{0, 0.22f, 0};

	rig.joint("Body", {0, 0, 0}, "");
	kit.sphere(middle, 0.17f, soot, 12, 8);
	for (const float s: SIDES) kit.sphere({0.06f * s, 0.03f, 0.03f}, {0.04f, 0.03f, 0.055f}, soot.darkened(0.2f), 8, 5);

	// Spikes all around, but for the face and below.
	rig.joint("Fuzz", middle);
	for (int i = 0; i < 34; ++i) {
		// Runs from 0.975 down to -0.675, so no spikes grow underneath. ring is the radius of the
		// unit ball at that height.
		const float y = 1 - 1.7f * (float(i) + 0.5f) / 34, ring = std::sqrt(std::max(0.f, 1 - y * y));
		// About 137.5 degrees from one spike to the next, which scatters them around instead of
		// lining them up in columns.
		const float a = 2.39996f * float(i);
		const vec3 out = glm::normalize(vec3(ring * std::cos(a), y, ring * std::sin(a)));
		if (out.z > 0.55f && out.y > -0.4f && out.y < 0.6f) continue;
		// y stays below 1, so out is never parallel to UP and the axis has a length. Turning by
		// acos(out.y) about it carries an upright cone onto out.
		const vec3 axis = glm::normalize(glm::cross(UP, out));
		// Rooted at 0.12, within the ball of 0.17, so the foot is hidden. Tips end between 0.21
		// and 0.27 from the centre.
		kit.cone(middle + 0.12f * out, 0.05f, 0.12f + 0.03f * std::sin(2.1f * float(i)),
			soot.lightened(0.04f * float(i % 3)), 5, turned(std::acos(out.y), axis));
	}

	rig.joint("Eyes", {0, 0.25f, 0.15f});
	kit.kind = KIND_PLAIN;
	for (const float s: SIDES) {
		const vec3 white{0.068f * s, 0.268f, 0.15f};
		rig.lens(white, {0.056f, 0.062f, 0.03f}, "f6f1e4", mat3(1), 12);
		// Moved towards the nose by 0.004 and forward by 0.022, so the pupil stands in front of
		// the white.
		rig.eye(white + vec3(-0.004f * s, -0.008f, 0.022f), 0.028f, {0, 0, 1});
	}
	rig.shade = {0.22f, 0.22f};
}
