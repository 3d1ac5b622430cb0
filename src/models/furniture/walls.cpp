// Paintings, windows and doors, and the stairs. What hangs touches the wall at z -0.5.
#include "models/furniture/furniture.h"

using namespace PropModels;

// ---- paintings: flat shapes on a canvas around `at`, each layer a little before the last

static void landscape(MeshKit& kit, vec3 at) {
	const auto layer = [&](float forward) { return at + vec3(0, 0, forward); };
	flat(kit, {{-0.38f, -0.05f}, {-0.1f, 0.16f}, {0.12f, -0.02f}}, layer(0.004f), "8a9ab0");
	// Shares the mountains' layer, which works because the two do not overlap: the sun starts at x
	// 0.13 and the mountains end at 0.12.
	flat_disc(kit, at + vec3(0.2f, 0.13f, 0.004f), vec2(0.07f), "f7d36a");
	// The nearer meadow lies on a later layer than the mountains and hides their feet, so the
	// outlines may overlap freely.
	flat(kit, {{-0.38f, -0.27f}, {0.38f, -0.27f}, {0.38f, -0.02f}, {0.05f, 0.02f}, {-0.38f, -0.06f}}, layer(0.008f),
		"7fb069");
	flat(kit, {{-0.38f, -0.27f}, {0.38f, -0.27f}, {0.38f, -0.14f}, {-0.38f, -0.1f}}, layer(0.012f), "5f8f4f");
}

static void flowers(MeshKit& kit, vec3 at) {
	constexpr struct {
		float x, y;
		Colour colour;
	} heads[] = {
		{-0.12f, 0.12f, "e0584a"}, {0.03f, 0.18f, "f2c14e"}, {0.14f, 0.08f, "f2a9c4"}, {-0.02f, 0.04f, "e8836a"}};
	flat(kit, {{-0.08f, -0.25f}, {0.08f, -0.25f}, {0.1f, -0.05f}, {-0.1f, -0.05f}}, at + vec3(0, 0, 0.004f), "5b8ac2");
	for (const auto& [x, y, colour]: heads) {
		// The stems leave the vase together and lean only 0.6 of the way to their blooms. For x =
		// 0.14 the tip is at 0.084, which is 0.056 from the bloom's middle and still under its
		// radius of 0.06.
		flat(kit, {{-0.008f, -0.05f}, {0.008f, -0.05f}, {0.6f * x + 0.008f, y}, {0.6f * x - 0.008f, y}},
			at + vec3(0, 0, 0.006f), "5f8a4a");
		flat_disc(kit, at + vec3(x, y, 0.01f), vec2(0.06f), colour, 10);
		flat_disc(kit, at + vec3(x, y, 0.014f), vec2(0.02f), "f7e38a", 6);
	}
}

static void night_sky(MeshKit& kit, vec3 at) {
	constexpr vec2 stars[] = {{-0.24f, 0.14f}, {-0.05f, 0.2f}, {-0.14f, 0.02f}, {0.05f, 0.05f}, {0.3f, -0.05f}};
	constexpr float arm = 0.035f, half = 0.35f * arm;
	flat(kit, {{-0.38f, -0.27f}, {0.38f, -0.27f}, {0.38f, -0.16f}, {0, -0.12f}, {-0.38f, -0.18f}},
		at + vec3(0, 0, 0.004f), "1f2a4a");
	// Has the canvas colour of this motif in `painting` and must change with it. It lies before
	// the moon although it is drawn first, and it comes before the switch to glow so that it stays
	// dark.
	flat_disc(kit, at + vec3(0.235f, 0.145f, 0.01f), vec2(0.07f), "2b3a6b");  // leaves a crescent of the moon
	kit.kind = KIND_GLOW;
	flat_disc(kit, at + vec3(0.2f, 0.12f, 0.006f), vec2(0.08f), "f7e38a");
	for (const vec2 star: stars) {
		// Two slim diamonds, one upright and one lying, make a star of four points. They sit on
		// separate layers because they cross.
		flat(kit, {{0, -arm}, {half, 0}, {0, arm}, {-half, 0}}, at + vec3(star, 0.008f), "fff2b0");
		flat(kit, {{-arm, 0}, {0, -half}, {arm, 0}, {0, half}}, at + vec3(star, 0.01f), "fff2b0");
	}
}

static void painting(MeshKit& kit, const ModelParams& params, Rng&) {
	constexpr struct {
		Colour frame, canvas;
		void (*draw)(MeshKit&, vec3);
	} motifs[] = {{"c9a24a", "a9d4e8", landscape}, {"8a5a36", "f2e6cc", flowers}, {"4a3a5a", "2b3a6b", night_sky}};
	// The limits follow the three motifs: -1 gives the landscape and 7 the night sky. Another
	// motif needs a higher limit here.
	const auto& motif = motifs[std::clamp(params.v, 0, 2)];
	// The frame's front is at -0.475 + 0.025 = -0.45, so the canvas lies 0.002 before it. The
	// motif is drawn last, and may leave the kit on another kind.
	const vec3 canvas(0, 1.55f, -0.448f);
	mat(kit, KIND_WOOD);
	kit.box({0, 1.55f, -0.475f}, {0.9f, 0.68f, 0.05f}, motif.frame);
	kit.kind = KIND_PLAIN;
	flat(kit, {{-0.38f, -0.27f}, {0.38f, -0.27f}, {0.38f, 0.27f}, {-0.38f, 0.27f}}, canvas, motif.canvas);
	motif.draw(kit, canvas);
}

// ---- openings

// Of a glasshouse: one of its panes, tilted into the room for air.
static void open_pane(MeshKit& kit) {
	constexpr float HALF = 0.42f, HIGH = 0.9f, TILT = 0.55f;
	const Colour trim = "f2ece0";
	mat(kit, KIND_GLOW);
	kit.box({0, 1.45f, -0.48f}, {2 * HALF, HIGH, 0.03f}, OUTLOOK);
	// Built upward from y 0, so that the same frame can stand fixed in the wall and also turn
	// about its lower edge.
	const auto frame = [&] {
		kit.kind = KIND_WOOD;
		for (const float side: SIDES) kit.box({side * HALF, HIGH / 2, 0}, {0.05f, HIGH + 0.05f, 0.05f}, trim);
		for (const float y: {0.f, HIGH}) kit.box({0, y, 0}, {2 * HALF, 0.05f, 0.05f}, trim);
	};
	kit.push_at({0, 1, -0.45f});
	frame();
	kit.pop();
	// The origin is the hinge. With the tilt of 0.55 the top comes forward by 0.9 * sin 0.55,
	// about 0.47, into the room.
	kit.push(placed({0, 1.02f, -0.41f}) * mat4(pitched(TILT)));
	frame();
	kit.kind = KIND_GLOW;
	kit.box({0, HIGH / 2, 0}, {2 * HALF - 0.05f, HIGH - 0.05f, 0.012f}, DAYLIGHT);
	kit.pop();
	kit.kind = KIND_METAL;
	for (const float side: SIDES)
		kit.rod({side * HALF, 1.6f, -0.44f}, vec3(side * HALF, 1.02f, -0.41f) + pitched(TILT) * vec3(0, 0.7f, 0),
			0.012f, 0.012f, BRASS, 5);
}

static void window(MeshKit& kit, const ModelParams& params, Rng&) {
	if (params.kind == "pane") return open_pane(kit);
	// On the wall itself. The frame's pieces are 0.1 deep around z 0.05, so their backs touch it.
	const vec3 c(0, 1.45f, -0.5f);
	const Colour trim = "efe6d6";
	mat(kit, KIND_GLOW);
	kit.box(c + vec3(0, 0, 0.02f), {0.84f, 0.94f, 0.03f}, OUTLOOK);
	kit.kind = KIND_WOOD;
	// The pair of signs serves twice here, once for below and above, once for left and right.
	for (const float side: SIDES) {
		kit.box(c + vec3(0, 0.5f * side, 0.05f), {1, 0.08f, 0.1f}, trim);
		kit.box(c + vec3(0.46f * side, 0, 0.05f), {0.08f, 1, 0.1f}, trim);
	}
	kit.box(c + vec3(0, 0, 0.045f), {0.05f, 0.94f, 0.05f}, trim);
	kit.box(c + vec3(0, 0.05f, 0.045f), {0.84f, 0.05f, 0.05f}, trim);
	kit.box(c + vec3(0, -0.56f, 0.12f), {1.1f, 0.05f, 0.22f}, trim.darkened(0.05f));
	kit.kind = KIND_CLOTH;
	constexpr Colour curtain = "d98a7a";
	for (const float side: SIDES)
		for (int i = 0; i < 5; ++i) {  // in folds, a little wider below
			// The folds keep within 0.072 of the curtain's middle and stand by turns at 0.1 and
			// 0.12 from the wall. The lower ends use 1.12 times the same offset, so the cloth
			// spreads evenly about its middle.
			const float off = 0.036f * float(i - 2), out = 0.1f + 0.02f * float(i % 2);
			kit.rod(c + vec3(0.52f * side + off, 0.55f, out),
				c + vec3(0.52f * side + 1.12f * off, -0.56f, out + 0.015f), 0.022f, 0.03f,
				i % 2 ? curtain : curtain.darkened(0.13f), 8);
		}
	kit.kind = KIND_METAL;
	kit.rod(c + vec3(-0.66f, 0.56f, 0.12f), c + vec3(0.66f, 0.56f, 0.12f), 0.018f, 0.018f, BRASS, 6);
	// The foot is the sill's upper face: -0.56 plus half of 0.05 is -0.535.
	small_plant(kit, c + vec3(0.3f, -0.535f, 0.12f),
		{.radius = 0.06f, .yaw = 0.3f, .length = 0.1f, .lift = 0.06f, .droop = 0.03f});
}

static void door(MeshKit& kit) {
	const Colour wood = "8e5a36", trim = "efe6d6";
	mat(kit, KIND_WOOD);
	kit.box({0, 1, -0.47f}, {0.84f, 2, 0.06f}, wood);
	for (const float side: SIDES) {
		kit.box({0.19f * side, 0.55f, -0.435f}, {0.28f, 0.62f, 0.015f}, wood.lightened(0.08f));
		kit.box({0.19f * side, 1.35f, -0.435f}, {0.28f, 0.58f, 0.015f}, wood.lightened(0.08f));
		// The posts begin at 0.48 - 0.06 = 0.42, just where the door's edge is, so nothing of the
		// wall shows between.
		kit.box({0.48f * side, 1.06f, -0.45f}, {0.12f, 2.12f, 0.1f}, trim);
	}
	kit.box({0, 2.1f, -0.45f}, {1.08f, 0.14f, 0.1f}, trim);
	kit.box({0, 0.02f, -0.4f}, {0.9f, 0.04f, 0.14f}, trim.darkened(0.25f));
	kit.kind = KIND_METAL;
	kit.sphere({0.3f, 0.98f, -0.42f}, {0.035f, 0.035f, 0.03f}, BRASS, 8, 5);
}

// ---- eight steps up to the back

static void stairs(MeshKit& kit) {
	constexpr float run = 1.9f / 8, rise = 0.26f;
	const Colour wood = "a8743f";
	mat(kit, KIND_WOOD);
	for (int i = 0; i < 8; ++i) {
		// The first step is at the front, top 0.26 and middle z about 0.831; the last has its top
		// at 2.08 and lies at about -0.831.
		const float top = rise * float(i + 1), z = 0.95f - run * (float(i) + 0.5f);
		kit.box({0, top / 2, z}, {0.86f, top, run}, wood.darkened(i % 2 ? 0.08f : 0.12f));
		// Longer by 0.03 and moved forward by half of that, so the whole addition overhangs in
		// front and the back edge stays in line.
		kit.box({0, top - 0.02f, z + 0.015f}, {0.9f, 0.04f, run + 0.03f}, wood.lightened(0.06f));
	}
	const Outline side = {{0.95f, 0}, {0.95f, 0.34f}, {-0.95f, 2.2f}, {-0.95f, 0}};  // (z, y)
	// The quarter turn makes the outline's first coordinate z, as with the brackets of the wall
	// shelf, and its thickness runs across the stairs.
	for (const float x: {-0.45f, 0.45f}) slab(kit, side, -0.03f, 0.03f, wood.darkened(0.2f), {x, 0, 0}, yawed(-PI / 2));
	// The line of the steps, raised by 0.75. It gives about 0.86 at z 0.85 and about 2.72 at z
	// -0.85. Posts and handrail both ask it, so they meet if the steps change.
	const auto rail = [&](float z) { return rise * (0.95f - z) / run + 0.75f; };
	for (const float z: {0.85f, -0.85f}) kit.box({0.45f, rail(z) / 2, z}, {0.07f, rail(z), 0.07f}, DARK_WOOD);
	kit.rod({0.45f, rail(0.85f), 0.85f}, {0.45f, rail(-0.85f), -0.85f}, 0.03f, 0.03f, DARK_WOOD, 6);
}

static constexpr Recipe rows[] = {
	{"painting", painting, {.height = 1.89f}},
	{"window_wall", window, {.height = 2.03f}},
	{"door_frame", always_same<door>, {.height = 2.17f}},
	{"stairs_up", always_same<stairs>, {.d = 2, .height = 2.74f}},
};
constinit const Family PropModels::WALLS = rows;
