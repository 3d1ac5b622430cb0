// Cooked dishes on a plate, a board or in the pan.
#include "models/items/tableware.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

static const Colour IRON = "4a4a52";

// Food is placed by the numbers of this profile: the flat middle lies at 0.022 and reaches out to
// 0.72 * 0.32 = 0.23, from where it climbs to the rim at 0.05. Of the six bands, the two in the
// rim's colour are the pieces on either side of the outermost edge.
void ItemModels::dinner_plate(MeshKit& kit) {
	constexpr float r = 0.32f;
	lathe(kit, {},
		{{0, 0}, {0.75f * r, 0}, {0.94f * r, 0.03f}, {r, 0.05f}, {0.93f * r, 0.05f}, {0.72f * r, 0.022f}, {0, 0.022f}},
		PLATE, {.sides = 18, .bands = {PLATE.darkened(0.1f), PLATE, PLATE_RIM, PLATE_RIM, PLATE, PLATE}});
}

static void pan(MeshKit& kit) {
	kit.kind = KIND_METAL;
	lathe(
		kit, {}, {{0, 0}, {0.26f, 0}, {0.3f, 0.07f}, {0.28f, 0.07f}, {0.24f, 0.02f}, {0, 0.02f}}, IRON, {.sides = 16});
	kit.rod({0.28f, 0.05f, -0.05f}, {0.5f, 0.08f, -0.18f}, 0.022f, 0.022f, IRON.darkened(0.1f));
	kit.kind = KIND_PLAIN;
}

static void lemon_wedge(MeshKit& kit, vec3 at) { kit.cone(at, 0.06f, 0.05f, "f0d040", 6, rolled(1.2f)); }
static void greens(MeshKit& kit, Colour colour) {  // along the front left
	for (int i = 0; i < 3; ++i) crumb(kit, {-0.16f + 0.05f * float(i), 0, 0.15f + 0.02f * float(i)}, 0.02f, colour);
}
static void greens_at_right(MeshKit& kit, Colour colour, float size = 0.022f) {
	for (int i = 0; i < 3; ++i) crumb(kit, {0.2f - 0.015f * float(i), 0, -0.02f + 0.06f * float(i)}, size, colour);
}

// Eggs, bread and dough.

static void fried_egg(MeshKit& kit, const Look& look) {
	pan(kit);
	// The white spans 0.015 to 0.055 and so starts just under the pan's floor at 0.02, without a
	// gap. The yolk has its middle at 0.05, so most of its upper half stands out of the white.
	kit.sphere({0, 0.035f, 0}, {0.2f, 0.02f, 0.17f}, look.c2, 14, 5, mat3(1), 0.18f);
	kit.sphere({0.02f, 0.05f, 0.02f}, {0.075f, 0.045f, 0.075f}, look.c, 12, 7);
	spot(kit, {0.02f, 0.05f, 0.02f}, {-0.03f, 0.05f, 0.02f}, {0.025f, 0.018f}, look.c.lightened(0.4f));
}

static void omelette(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	dinner_plate(kit);
	// Turned round and then squeezed to 0.55 in depth, which makes an oval of 0.26 by 0.143.
	lathe(kit, {0, 0.02f, 0}, {{0, 0}, {0.24f, 0}, {0.26f, 0.03f}, {0.25f, 0.07f}, {0.2f, 0.1f}, {0, 0.11f}}, c,
		{.sides = 16,
			.basis = stretched({1, 1, 0.55f}),
			.bands = {c.darkened(0.1f), c, c, c.lightened(0.05f), c.lightened(0.06f)}});
	// The sauce is planned on a copy of the bare omelette: each of its four places is looked up on
	// the surface, swinging to and fro in z, and one tube is drawn through them.
	const MeshKit bare = kit;
	Path sauce;
	for (int i = 0; i < 4; ++i) {
		const float x = -0.14f + 0.09f * float(i);
		sauce.push_back(skin(bare, {x, 0.03f, i % 2 ? 0.025f : -0.02f}, UP).at);
	}
	tube(kit, sauce, {0.013f}, look.c2, {.sides = 5});
	for (int i = 0; i < 4; ++i)
		crumb(kit, {-0.13f + 0.085f * float(i), 0, i % 2 ? -0.03f : 0.04f}, 0.015f, look.c3, 0.4f);
}

static void pizza(MeshKit& kit, const Look& look) {
	const Colour crust = look.c2;
	kit.kind = KIND_WOOD;
	kit.cylinder({}, 0.34f, 0.34f, 0.03f, "c89a60", 18);
	kit.kind = KIND_PLAIN;
	kit.torus({0, 0.06f, 0}, 0.27f, 0.035f, crust.darkened(0.15f), 18);
	// Each layer tops the one below by a little, so that no two faces share a plane: board 0.03,
	// dough 0.065, sauce 0.07. The sauce is narrower, 0.25 to 0.28, and ends at the raised crust.
	kit.cylinder({0, 0.03f, 0}, 0.28f, 0.28f, 0.035f, crust, 18);
	kit.cylinder({0, 0.035f, 0}, 0.25f, 0.25f, 0.035f, look.c, 18);
	for (int i = 0; i < 6; ++i) dot(kit, scattered(i, 13, 17, 0.2f) + UP * 0.07f, UP, 0.035f, "f8ecb0", 0.35f);
	// Each slice lies 0.002 higher than the last, since slices may overlap and equal tops would
	// flicker. The seventh ends at 0.068 + 0.012 + 0.012 = 0.092, the height at which the leaves
	// are laid.
	for (int i = 0; i < 7; ++i)
		kit.cylinder(
			scattered(i, 3, 7, 0.18f) + UP * (0.068f + 0.002f * float(i)), 0.045f, 0.045f, 0.012f, "a8302a", 10);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 3; ++i)
		blade(kit, on_oval(i, 3, 0.9f, {0.12f, 0.12f}) + UP * 0.092f, around(2.1f * float(i)), UP, 0.06f, 0.025f,
			look.c3, rounded);
	kit.kind = KIND_PLAIN;
}

static void cookies(MeshKit& kit, const Look& look) {
	static constexpr vec3 places[] = {{-0.08f, 0.03f, 0.04f}, {0.1f, 0.03f, -0.04f}, {0, 0.08f, 0.02f}};
	for (int i = 0; i < 3; ++i) {
		// The pose lasts for one turn of the loop, so a cookie and its chips move together. The
		// third cookie lies tilted over the two others, at 0.08.
		const Pose pose(kit, (i == 2 ? pitched(0.25f) : mat3(1)) * yawed(1.3f * float(i)), places[i]);
		lathe(kit, {}, {{0, 0}, {0.14f, 0}, {0.16f, 0.02f}, {0.15f, 0.045f}, {0, 0.05f}},
			look.c.lightened(0.04f * float(i)), {.sides = 12});
		for (int j = 0; j < 5; ++j)
			dot(kit, on_oval(j, 5, float(i), vec2(j % 2 ? 0.08f : 0.04f)) + UP * 0.049f, UP, 0.02f, look.c2, 0.6f);
	}
}

static void spaghetti(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	// Five rings make the heap: each is 0.025 higher and 0.03 narrower than the one before, from a
	// radius of 0.19 down to 0.07, and each has a tilt of its own.
	for (int i = 0; i < 5; ++i)
		kit.torus(around(2.2f * float(i)) * 0.01f + UP * (0.05f + 0.025f * float(i)), 0.19f - 0.03f * float(i), 0.028f,
			look.c.darkened(i % 2 ? 0.04f : 0), 16, 6, rolled(0.08f * float(i - 2)) * pitched(0.06f * float(i % 3)));
	kit.sphere({0, 0.17f, 0}, {0.12f, 0.05f, 0.11f}, look.c2, 10, 6, mat3(1), 0.15f);
	for (int i = 0; i < 3; ++i)
		kit.sphere(on_oval(i, 3, 0.5f, vec2(0.07f)) + UP * 0.2f, {0.045f, 0.04f, 0.045f}, "7a4a30", 9, 6);
	kit.kind = KIND_FOLIAGE;
	blade(kit, {-0.03f, 0.235f, 0}, {0.8f, 0.1f, 0.4f}, UP, 0.08f, 0.035f, look.c3, rounded);
	kit.kind = KIND_PLAIN;
}

static void burger(MeshKit& kit, const Look& look) {
	const Colour bun = look.c2;
	// Stacked from the bottom by fixed heights: lower bun to 0.075, leaf to 0.12, meat from 0.09
	// to 0.16, cheese around 0.17, then a disc up to 0.2, where the upper bun begins. Changing one
	// height means moving what lies above it.
	lathe(kit, {}, {{0, 0}, {0.2f, 0}, {0.22f, 0.03f}, {0.21f, 0.07f}, {0, 0.075f}}, bun, {.sides = 14});
	kit.sphere({0, 0.09f, 0}, {0.23f, 0.03f, 0.23f}, look.c3, 14, 5, mat3(1), 0.12f);
	kit.cylinder({0, 0.09f, 0}, 0.215f, 0.21f, 0.07f, look.c, 14);
	kit.box({0, 0.17f, 0}, {0.3f, 0.018f, 0.3f}, "f0c040", yawed(0.78f));
	kit.cylinder({0, 0.175f, 0}, 0.19f, 0.19f, 0.025f, "d8402a", 14);
	lathe(kit, {0, 0.2f, 0}, {{0, 0}, {0.22f, 0}, {0.23f, 0.04f}, {0.2f, 0.12f}, {0.12f, 0.18f}, {0, 0.195f}}, bun,
		{.sides = 14, .bands = {bun, bun, bun.lightened(0.04f), bun.lightened(0.07f), bun.lightened(0.1f)}});
	for (int i = 0; i < 8; ++i) crumb(kit, scattered(i, 3, 5, 0.15f), 0.014f, "f8f0d8");
}

static void taco(MeshKit& kit, const Look& look) {
	const Pose pose(kit, yawed(0.25f) * leaned(0.55f));
	// Folded below: a half-moon in front, one behind, apart at the top. What fills it looks out.
	Path front, back;
	for (int i = 0; i <= 10; ++i) {
		// The half-moon runs from one tip over the fold, at 90 degrees, to the other. Its halves
		// are 0.07 from the middle at the open top and 0.0175 at the fold. As this changes evenly
		// with height, each half stays flat.
		const float a = PI * float(i) / 10, down = std::sin(a), apart = 0.07f * (1 - 0.75f * down);
		const vec3 edge(-0.3f * std::cos(a), 0.27f - 0.27f * down, 0);
		front.push_back(edge + vec3(0, 0, apart));
		back.push_back(edge + vec3(0, 0.05f, -apart));
	}
	// The strip between the two edges closes the fold. It joins points of equal index, so front
	// and back must have as many; eleven points make ten pieces.
	for (size_t i = 0; i < 10; ++i) poly(kit, {front[i], front[i + 1], back[i + 1], back[i]}, look.c2.darkened(0.1f));
	for (const Path& side: {front, back}) {
		poly(kit, side, look.c2);
		tube(kit, side, {0.016f}, look.c2.darkened(0.08f), {.sides = 5});
	}
	// The spots follow the slope of the front half: at height 0.18 that is 0.0525 out and the spot
	// 0.056, at 0.11 it is 0.039 out and the spot 0.041.
	for (int i = 0; i < 4; ++i)  // toasted spots
		dot(kit, {-0.15f + 0.1f * float(i), i % 2 ? 0.11f : 0.18f, 0.056f - (i % 2 ? 0.015f : 0)}, {0, 0, 1}, 0.022f,
			look.c2.darkened(0.25f), 0.4f);
	kit.sphere({0, 0.27f, 0}, {0.24f, 0.06f, 0.05f}, "f4ece0", 10, 6, mat3(1), 0.2f);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 6; ++i)
		blade(kit, {-0.2f + 0.08f * float(i), 0.27f, 0.01f}, {0.1f * float(i) - 0.25f, 1, 0.1f}, {0, 0, 1}, 0.12f,
			0.05f, look.c3.lightened(i % 2 ? 0.08f : 0), rounded, 0.4f);
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 4; ++i)
		kit.sphere({-0.16f + 0.107f * float(i), 0.3f, 0.045f}, {0.036f, 0.033f, 0.03f}, look.c, 7, 5);
}

static void tortillas(MeshKit& kit, const Look& look) {
	// Each is shifted by 0.01 and lifted by 0.025, slightly more than its thickness of 0.022. The
	// top one ends at 0.072 and is off by 0.02, which is where the spots below are put.
	for (int i = 0; i < 3; ++i)
		kit.cylinder({0.01f * float(i), 0.025f * float(i), -0.01f * float(i)}, 0.3f, 0.3f, 0.022f,
			look.c.lightened(0.04f * float(i)), 18);
	for (int i = 0; i < 6; ++i)
		dot(kit, scattered(i, 3, 5, 0.24f) + vec3(0.02f, 0.072f, -0.02f), UP, 0.03f, look.c.darkened(0.25f), 0.2f);
}

static void toasts(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	for (const float side: {-1.f, 1.f}) {
		const Pose pose(kit, yawed(-0.3f * side), {0.09f * side, 0.045f, 0});
		rounded_box(kit, {}, {0.18f, 0.045f, 0.14f}, "d8a060", {.edge = 0.35f});
		// The cubes have their middle at 0.036 and the bread ends at 0.0225, so each sinks in by
		// 0.004 and none floats.
		for (int i = 0; i < 5; ++i)
			kit.box(vec3(-0.055f + 0.0275f * float(i), 0.036f, 0.03f * float(i % 3 - 1)), vec3(0.035f),
				i == 2 ? look.c3 : look.c, yawed(0.7f * float(i)));
	}
}

// Fish and other catch.

static void maki(MeshKit& kit, const Look& look) {
	kit.kind = KIND_WOOD;
	kit.box({0, 0.025f, 0}, {0.64f, 0.05f, 0.28f}, "c8a070");
	kit.kind = KIND_PLAIN;
	for (const float x: {-0.2f, 0.f, 0.2f}) {
		const vec3 foot(x, 0.05f, 0);
		// Three cylinders in one another, each 0.004 taller than the one around it, so that the
		// inner ends show as rings instead of sharing one plane with the outer.
		kit.cylinder(foot, 0.09f, 0.09f, 0.11f, look.c3, 14);
		kit.cylinder(foot, 0.075f, 0.075f, 0.114f, look.c2, 14);
		kit.cylinder(foot, 0.034f, 0.034f, 0.118f, look.c, 10);
	}
	kit.kind = KIND_FOLIAGE;
	blade(kit, {0.29f, 0.055f, 0.11f}, {-0.4f, 0.25f, -1}, UP, 0.1f, 0.04f, "7ab04a", rounded);
	kit.kind = KIND_PLAIN;
}

static void sashimi(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	for (int i = 0; i < 4; ++i) {
		const float f = float(i);
		const Pose pose(
			kit, yawed(-0.6f + 0.35f * f) * leaned(0.35f), {-0.1f + 0.07f * f, 0.075f + 0.012f * f, -0.02f * f});
		rounded_box(kit, {}, {0.1f, 0.05f, 0.22f}, look.c.lightened(i % 2 ? 0.05f : 0), {.edge = 0.4f});
		for (const float z: {-0.05f, 0.f, 0.05f})  // streaks of fat
			kit.box({0, 0.0235f, z}, {0.08f, 0.008f, 0.014f}, look.c.lightened(0.45f), yawed(0.5f));
	}
	kit.kind = KIND_FOLIAGE;
	blade(kit, {-0.2f, 0.03f, 0.02f}, {0.2f, 0.3f, -1}, {0.5f, 1, 0.3f}, 0.14f, 0.05f, look.c3, rounded);
	kit.kind = KIND_PLAIN;
	kit.sphere({0.16f, 0.045f, 0.13f}, {0.035f, 0.03f, 0.035f}, "9ac05a", 8, 5, mat3(1), 0.2f);
}

static void whole_fish(MeshKit& kit, const Look& look) {
	// Distance from the nose and thickness, both as a share of the whole. They are stretched below
	// to a length of 0.36 and a half height of up to 0.07, with half widths of half that.
	static constexpr vec2 stations[] = {{0, 0.12f}, {0.04f, 0.44f}, {0.1f, 0.7f}, {0.2f, 0.9f}, {0.32f, 1},
		{0.46f, 0.97f}, {0.6f, 0.84f}, {0.74f, 0.64f}, {0.86f, 0.45f}, {0.95f, 0.33f}, {1, 0.27f}};
	const Colour c = look.c;
	dinner_plate(kit);
	{
		// The braces end the pose, so that what lies beside the fish is placed on the plate again
		// and not turned and enlarged with it.
		const Pose pose(
			kit, pitched(-PI / 2) * 1.35f, {0.01f, 0.055f, -0.03f});  // on its side, its back away from the viewer
		Loft body = {.back = c.darkened(0.12f), .flank = c, .belly = c.lightened(0.15f), .ring = 8};
		for (const vec2 at: stations) {
			body.path.push_back({-0.22f + 0.36f * at.x, 0, 0});
			body.heights.push_back(0.07f * at.y);
			body.widths.push_back(0.035f * at.y);
		}
		loft(kit, body);
		const vec3 front(0, 0, 1);
		// Looked up from inside the body towards z, the side that the pose turns up; the side on
		// the plate gets no eye.
		kit.sphere(skin(kit, {-0.185f, 0.015f, 0}, front).at, 0.015f, "2a2226", 7, 4);
		for (int i = 0; i < 3; ++i)
			kit.box(skin(kit, {-0.1f + 0.06f * float(i), 0.005f, 0}, front).at, {0.012f, 0.09f, 0.008f},
				c.darkened(0.35f), rolled(0.4f));
		// The tail starts at 0.13 with a half height of 0.02, inside the body, which ends at 0.14
		// with 0.07 * 0.27 = 0.019, so no gap shows.
		poly(kit, {{0.13f, 0.02f, 0}, {0.13f, -0.02f, 0}, {0.22f, -0.07f, 0}, {0.18f, 0, 0}, {0.22f, 0.07f, 0}},
			c.darkened(0.1f));
	}
	// One function draws five items and tells them apart by name: the salmon's side takes the
	// third colour, the others the second, and two of them get sticks instead of discs.
	const Colour side = names(look, "salmon_dinner") ? look.c3 : look.c2;
	if (names(look, "salmon_dinner") || names(look, "crispy_bass"))
		for (int i = 0; i < 5; ++i)  // beans or chips
			kit.box({0.02f + 0.045f * float(i), 0.035f + 0.012f * float(i % 2), 0.17f - 0.02f * float(i)},
				{0.028f, 0.026f, 0.13f}, side, yawed(0.5f * float(i % 3) - 0.7f));
	else
		for (int i = 0; i < 3; ++i)  // slices of lemon, or whatever is the surprise
			kit.cylinder({0.05f + 0.06f * float(i), 0.024f + 0.008f * float(i), 0.18f - 0.03f * float(i)}, 0.045f,
				0.045f, 0.012f, side, 10);
	greens(kit, look.c3);
}

static void whole_eel(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	dinner_plate(kit);
	Path body;
	std::vector<float> radii;
	for (int i = 0; i <= 20; ++i) {  // winding from the head at the left to the tail
		const float t = float(i) / 20;
		body.push_back({-0.25f + 0.55f * t, 0.08f, 0.13f * std::sin(3.1f * PI * t + 0.5f) - 0.02f});
		// Thins slowly at first and fast towards the tail: 0.066 at the head, 0.052 halfway, 0.01
		// at the end. There is one radius for each place, so tube() has nothing to blend.
		radii.push_back(0.066f * (1 - 0.85f * t * t));
	}
	const vec3 head = body[0] - vec3(0.015f, 0, 0.01f);
	tube(kit, body, radii, c, {.sides = 9});
	kit.sphere(head, {0.09f, 0.06f, 0.066f}, c.lightened(0.04f), 10, 7, yawed(0.9f));
	// The copy is made after the head and before the eyes, so that the second eye is looked up on
	// the eel and not on the first. The pupil lies 0.006 further out along the same normal.
	const MeshKit bare = kit;
	for (const float side: {-1.f, 1.f}) {
		const auto [at, normal] = skin(bare, head, {-0.25f, 0.7f, 0.75f * side});
		dot(kit, at, normal, 0.022f, "f4efe0");
		dot(kit, at + normal * 0.006f, normal, 0.013f, "2a2226");
	}
	Path fin;
	// Begins at the third place to leave the head free, and runs 0.004 above the body's top. With
	// a radius of 0.014 a good part of it is sunk in.
	for (size_t i = 2; i < body.size(); ++i) fin.push_back(body[i] + UP * (radii[i] + 0.004f));
	tube(kit, fin, {0.014f}, c.darkened(0.3f), {.sides = 5});
	if (names(look, "spicy_eel")) {
		for (const float side: {-1.f, 1.f}) {
			const vec3 from(0.06f * side, 0.045f, 0.01f + 0.18f * side);
			tube(kit, {from, from + vec3(0.07f, 0.015f, 0.01f), from + vec3(0.13f, 0, 0.04f)}, {0.03f, 0.024f, 0.006f},
				look.c3);
			kit.rod(from, from - vec3(0.05f, -0.02f, 0), 0.012f, 0.01f, "6a9a4a", 5);
		}
	} else {
		kit.cylinder({-0.02f, 0.03f, 0.17f}, 0.075f, 0.075f, 0.02f, look.c2, 14);
		kit.cylinder({-0.02f, 0.034f, 0.17f}, 0.055f, 0.055f, 0.02f, look.c2.lightened(0.4f), 14);
		greens(kit, look.c3);
	}
}

static void squid_rings(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	for (int i = 0; i < 6; ++i)
		kit.torus(on_oval(i, 6, 0, {0.12f, 0.1f}) + UP * (i % 2 ? 0.08f : 0.06f), 0.05f, 0.022f,
			look.c.darkened(i % 2 ? 0.05f : 0), 12, 6, rolled(0.3f * (rnd(i, 5) - 0.5f)) * pitched(0.4f * rnd(i, 3)));
	kit.torus({0, 0.11f, 0}, 0.05f, 0.022f, look.c, 12, 6, pitched(0.5f));
	lemon_wedge(kit, {0.17f, 0.03f, 0.12f});
}

static void snails(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	for (int i = 0; i < 4; ++i) {
		const vec3 at = on_oval(i, 4, 0.3f, {0.14f, 0.12f}) + UP * 0.06f;
		kit.sphere(at, {0.06f, 0.055f, 0.06f}, look.c);
		kit.torus(at + vec3(0, 0.03f, 0.025f), 0.035f, 0.015f, look.c.darkened(0.2f), 12, 5, pitched(0.6f));
	}
	dot(kit, {0, 0.03f, 0}, UP, 0.05f, look.c3, 0.4f);
}

// Vegetables, sweets and meat.

static void patty(MeshKit& kit, vec3 at, float tilt, Colour colour) {
	// Five shallow lobes make the outline uneven, its radius swinging between the full one and
	// 0.92 of it. Where the kit would not show this, lathe() draws it round.
	lathe(kit, at, {{0, 0}, {0.1f, 0}, {0.12f, 0.025f}, {0.1f, 0.05f}, {0, 0.055f}}, colour,
		{.basis = pitched(tilt), .lobes = 5, .depth = 0.08f});
}
// Also the ground for hashbrowns() and crab_cakes(), which add their own things on top. The shreds
// look up their height with skin() and follow a change here, but the claw has fixed heights and
// does not.
static void patties(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	for (int i = 0; i < 3; ++i)
		patty(kit, on_oval(i, 3, 0.5f, {0.1f, 0.09f}) + UP * (i % 2 ? 0.07f : 0.03f), 0.12f * float(i - 1),
			look.c.darkened(i % 2 ? 0.05f : 0));
	greens_at_right(kit, look.c3);
}
static void hashbrowns(MeshKit& kit, const Look& look) {
	patties(kit, look);
	for (int i = 0; i < 14; ++i) {  // shreds of potato
		const vec3 at = scattered(i, 3, 5, 0.17f);
		// Asked of the kit as it grows, not of a copy, so a shred may come to lie on an earlier
		// one.
		kit.box(skin(kit, {at.x, 0.012f, at.z}, UP).at, {0.07f, 0.014f, 0.016f}, look.c2.lightened(i % 2 ? 0.15f : 0),
			yawed(1.3f * float(i)));
	}
}
static void crab_cakes(MeshKit& kit, const Look& look) {
	const Colour shell = "d0402a";
	patties(kit, look);
	lemon_wedge(kit, {-0.2f, 0.03f, 0.08f});
	kit.sphere({0.02f, 0.15f, 0.02f}, {0.06f, 0.035f, 0.045f}, shell, 9, 6);  // a claw tells what is inside
	for (const float side: {-1.f, 1.f})
		kit.rod({0.06f, 0.155f, 0.02f + 0.02f * side}, {0.14f, 0.16f, 0.02f + 0.012f * side}, 0.022f, 0.005f, shell);
}
static void hotteok(MeshKit& kit, const Look& look) {
	Points torn;  // where the syrup runs out
	for (int i = 0; i <= 18; ++i) {
		// Nineteen points from -65 to 245 degrees, which leaves a gap of 50 degrees at the bottom.
		// The two points added after them go inwards and make the torn edge.
		const float a = glm::radians(-65 + 310 * float(i) / 18);
		torn.push_back(vec2(std::cos(a), std::sin(a)) * 0.21f);
	}
	torn.push_back({-0.03f, -0.06f});
	torn.push_back({0.02f, -0.03f});
	dinner_plate(kit);
	lathe(kit, {0.04f, 0.02f, -0.06f}, {{0, 0}, {0.2f, 0}, {0.22f, 0.025f}, {0.2f, 0.05f}, {0, 0.055f}}, look.c);
	kit.kind = KIND_GLAZE;
	kit.sphere({-0.02f, 0.075f, 0.1f}, {0.1f, 0.03f, 0.14f}, look.c2, 12, 6, mat3(1), 0.1f);
	kit.kind = KIND_PLAIN;
	const Pose pose(kit, pitched(-PI / 2 + 0.08f), {-0.03f, 0.1f, 0.02f});
	slab(kit, {}, torn, 0.05f, look.c);
	// Changed in place, so the dough has to be drawn from the outline before this. The filling is
	// three quarters as large and lies 0.026 forward, just past half of the dough's thickness.
	for (vec2& at: torn) at *= 0.75f;
	slab(kit, {0, 0, 0.026f}, torn, 0.012f, look.c3);
}

static void poppers(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	for (int i = 0; i < 3; ++i) {
		const float a = 0.4f * float(i - 1);
		// The direction is made one long, so the three places are truly 0, 0.11 and 0.22 away
		// whatever the angle. The ball at the wide end is a little narrower than the tube, 0.04 to
		// 0.045.
		const vec3 from(-0.12f, 0.06f, -0.05f + 0.06f * float(i)),
			way = glm::normalize(vec3(std::cos(a), 0, std::sin(a) + 0.3f));
		tube(kit, {from, from + way * 0.11f, from + way * 0.22f}, {0.045f, 0.04f, 0.012f},
			look.c.darkened(0.05f * float(i)), {.sides = 7});
		kit.sphere(from, 0.04f, look.c2, 8, 5);
	}
}

static void wrapped_sweet(MeshKit& kit, const Look& look) {
	const Colour red = look.c, paper = look.c2;
	const Pose pose(kit, leaned() * rolled(0.35f), {0, 0.2f, 0});
	// Rolled by a quarter turn, the axis lies along x. The body is 0.34 long and starts at -0.17,
	// so it is centred in the pose.
	lathe(kit, {-0.17f, 0, 0},
		{{0, 0}, {0.07f, 0.01f}, {0.13f, 0.06f}, {0.15f, 0.13f}, {0.15f, 0.21f}, {0.13f, 0.28f}, {0.07f, 0.33f},
			{0, 0.34f}},
		red, {.sides = 14, .basis = rolled(-PI / 2), .bands = {red, red, paper, red, paper, red, red}});
	// The quarter turn has the sign of the side, so both ends open outwards. They start at 0.15,
	// inside the sweet that reaches 0.17. Sixteen sides on eight lobes put a crest and a furrow in
	// turn at the corners.
	for (const float side: {-1.f, 1.f})  // the twisted paper spreads at its end
		lathe(kit, {0.15f * side, 0, 0}, {{0.035f, 0}, {0.045f, 0.03f}, {0.15f, 0.16f}, {0.05f, 0.13f}}, paper,
			{.sides = 16,
				.basis = stretched({1, 1, 0.5f}) * rolled(-PI / 2 * side),
				.lobes = 8,
				.depth = 0.12f,
				.stripes = {paper, red.lightened(0.15f)}});
}

static void bug_steak(MeshKit& kit, const Look& look) {
	const Points cut = {{0.23f, 0.02f}, {0.2f, 0.12f}, {0.1f, 0.17f}, {-0.02f, 0.15f}, {-0.12f, 0.16f}, {-0.21f, 0.11f},
		{-0.24f, 0}, {-0.18f, -0.11f}, {-0.07f, -0.14f}, {0.03f, -0.1f}, {0.13f, -0.12f}, {0.21f, -0.07f}};
	dinner_plate(kit);
	for (int i = 0; i < 3; ++i)  // the legs tell whose meat it is
		for (const float side: {-1.f, 1.f}) {
			// Knee and foot are measured from the hip: up by 0.08 after one length of out, then
			// down to 0.05 after 2.1 lengths. The legs come before the pose, so their y is still
			// the height above the table.
			const vec3 hip(-0.12f + 0.12f * float(i), 0.06f, 0.1f * side), out(0.03f * float(i - 1), 0, 0.1f * side);
			tube(kit, {hip, hip + out + UP * 0.08f, hip + out * 2.1f - UP * 0.01f}, {0.02f, 0.018f, 0.008f}, look.c2,
				{.sides = 6});
		}
	// From here on the outline's x and y lie flat and z looks up, so the 0.04 and 0.05 below are
	// heights above the middle of the cut.
	const Pose pose(kit, pitched(-PI / 2), {0, 0.065f, 0});
	slab(kit, {}, cut, 0.08f, look.c.lightened(0.3f));
	Points meat = cut;
	for (vec2& at: meat) at *= 0.86f;
	slab(kit, {0, 0, 0.04f}, meat, 0.016f, look.c);
	for (int i = 0; i < 3; ++i)
		kit.box({-0.1f + 0.1f * float(i), 0.01f, 0.05f}, {0.022f, 0.17f, 0.01f}, look.c.darkened(0.45f), rolled(-0.5f));
}

static void wok(MeshKit& kit, const Look& look) {
	const Colour pieces[] = {look.c, look.c2, look.c3, look.c.lightened(0.2f)};
	kit.kind = KIND_METAL;
	lathe(kit, {},
		{{0, 0}, {0.14f, 0}, {0.26f, 0.07f}, {0.32f, 0.14f}, {0.3f, 0.14f}, {0.24f, 0.08f}, {0.13f, 0.025f},
			{0, 0.025f}},
		IRON, {.sides = 16});
	kit.kind = KIND_WOOD;
	kit.rod({0.3f, 0.12f, -0.05f}, {0.5f, 0.18f, -0.2f}, 0.022f, 0.022f, "7a5a3a");
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 10; ++i) {
		const vec3 over = scattered(i, 3, 5, 0.17f);
		// A piece rests on what is there already, the wok or an earlier piece, as the kit itself
		// is asked and not a copy. The pieces with odd numbers are also tipped.
		kit.box(skin(kit, {over.x, 0.001f, over.z}, UP).at + UP * 0.01f, {0.07f, 0.03f, 0.045f}, pieces[i % 4],
			yawed(1.1f * float(i)) * pitched(i % 2 ? 0.3f : 0));
	}
}

// Six pieces of whatever it is.
using Piece = void (*)(MeshKit&, const Look&, vec3 at, float r, Colour, int i);
// Common to the five piles below: the plate, six pieces and some crumbs. What differs is the shape
// of a piece. It is passed as a plain function pointer, so the lambdas cannot capture and get what
// they need as arguments.
static void heap(MeshKit& kit, const Look& look, Piece piece) {
	static constexpr vec4 places[] = {{-0.1f, 0.06f, 0.03f, 0.09f}, {0.08f, 0.06f, 0.06f, 0.085f},
		{0.02f, 0.06f, -0.1f, 0.08f}, {0.14f, 0.055f, -0.06f, 0.06f}, {-0.02f, 0.12f, 0, 0.075f},
		{-0.15f, 0.05f, -0.08f, 0.055f}};
	const Colour colours[] = {look.c, look.c2, look.c3, look.c.lightened(0.12f), look.c2.darkened(0.1f), look.c};
	dinner_plate(kit);
	for (int i = 0; i < 6; ++i) piece(kit, look, vec3(places[i]), places[i].w, colours[i], i);
	for (int i = 0; i < 4; ++i)
		crumb(kit, {-0.09f + 0.06f * float(i), 0, i % 2 ? 0.04f : -0.02f}, 0.018f, look.c3.lightened(0.1f));
}
static void pile(MeshKit& kit, const Look& look) {
	heap(kit, look, [](MeshKit& on, const Look&, vec3 at, float r, Colour colour, int) {
		on.sphere(at, {r, 0.8f * r, r}, colour, 10, 6, mat3(1), 0.12f);
	});
}
static void caps(MeshKit& kit, const Look& look) {
	heap(kit, look, [](MeshKit& on, const Look&, vec3 at, float r, Colour colour, int) {
		// The stem runs from 0.02 below the place to 0.02 above it and ends inside the cap, whose
		// dome is 0.5 * r high, at least 0.0275 here.
		on.cylinder(at - UP * 0.02f, 0.35f * r, 0.3f * r, 0.04f, "f0e0c0", 7);
		lathe(on, at, {{0.02f, 0}, {r, 0}, {0.9f * r, 0.35f * r}, {0, 0.5f * r}}, colour, {.sides = 9});
	});
}
static void roots(MeshKit& kit, const Look& look) {
	heap(kit, look, [](MeshKit& on, const Look&, vec3 at, float r, Colour colour, int i) {
		const vec3 way = around(1.1f * float(i)) * (1.7f * r);
		tube(on, {at - way, at, at + way}, {0.75f * r, 0.6f * r, 0.12f * r}, colour, {.sides = 8});
	});
}
static void cubes(MeshKit& kit, const Look& look) {
	heap(kit, look, [](MeshKit& on, const Look&, vec3 at, float r, Colour colour, int i) {
		on.box(at, vec3(1.5f, 1.2f, 1.5f) * r, colour, yawed(0.7f * float(i)) * pitched(0.15f * float(i % 3)));
	});
}
static void slices(MeshKit& kit, const Look& look) {
	heap(kit, look, [](MeshKit& on, const Look& told, vec3 at, float r, Colour colour, int i) {
		const mat3 lying = pitched(0.25f) * yawed(float(i));
		on.cylinder(at - UP * 0.02f, 1.2f * r, 1.2f * r, 0.025f, told.c, 12, true, lying);
		on.cylinder(at, 1.02f * r, 1.02f * r, 0.014f, i % 2 ? told.c3 : colour, 12, true, lying);
	});
}

// One or two large pieces that say what was cooked.

static void cauliflower_in_cheese(MeshKit& kit, const Look& look) {
	const vec3 centre(0, 0.12f, 0);
	dinner_plate(kit);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 7; ++i) {
		const vec3 out = around(i, 7, 0.2f);
		blade(kit, out * 0.08f + UP * 0.03f, out + UP * 0.35f, UP - out * 0.3f, 0.25f, 0.1f,
			look.c3.lightened(i % 2 ? 0.06f : 0), rounded, 0.35f);
	}
	kit.kind = KIND_PLAIN;
	kit.sphere(centre, {0.17f, 0.13f, 0.17f}, look.c2.darkened(0.06f), 12, 7);
	// Two rings of balls cover the smooth core: nine around its middle and six on a smaller ring
	// 0.09 higher. The cheese then closes the top.
	for (int i = 0; i < 9; ++i)
		kit.sphere(centre + around(i, 9) * 0.15f, vec3(0.065f), look.c2.darkened(i % 2 ? 0.04f : 0), 8, 6);
	for (int i = 0; i < 6; ++i) kit.sphere(centre + around(i, 6, 0.3f) * 0.1f + UP * 0.09f, vec3(0.07f), look.c2, 8, 6);
	kit.kind = KIND_GLAZE;
	kit.sphere(centre + UP * 0.14f, {0.13f, 0.05f, 0.13f}, look.c, 12, 6, mat3(1), 0.12f);
	// The cheese runs from the top over the edge and down. Odd and even streams end at different
	// heights, 0.15 and 0.1.
	for (int i = 0; i < 5; ++i) {
		const vec3 out = around(i, 5, 0.6f);
		tube(kit,
			{centre + out * 0.08f + UP * 0.15f, centre + out * 0.17f + UP * 0.11f,
				centre + out * 0.215f + UP * (i % 2 ? 0.03f : -0.02f)},
			{0.035f, 0.035f, 0.028f}, look.c);
	}
	kit.kind = KIND_PLAIN;
}

static void lucky_lunch(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.13f, 0.01f);
	dinner_plate(kit);
	kit.sphere({0, 0.05f, 0}, {0.26f, 0.05f, 0.24f}, look.c2, 16, 6);
	for (int i = 0; i < 8; ++i)
		kit.sphere(on_oval(i, 8, 0.2f, {0.23f, 0.21f}) + UP * 0.07f, vec3(0.035f), look.c, 8, 5);
	kit.rod(middle, {0.06f, 0.1f, 0.2f}, 0.016f, 0.016f, look.c3.darkened(0.15f));
	for (int i = 0; i < 4; ++i) {  // a clover of four leaves, each a heart
		// The hearts are a quarter turn apart about the middle. Each outline has its point 0.01
		// from the origin, so the four meet there.
		const Pose pose(kit, yawed(PI / 2 * float(i) + 0.4f) * pitched(-PI / 2 + 0.15f), middle);
		slab(kit, {},
			{{0, 0.01f}, {0.07f, 0.09f}, {0.085f, 0.15f}, {0.05f, 0.19f}, {0, 0.14f}, {-0.05f, 0.19f}, {-0.085f, 0.15f},
				{-0.07f, 0.09f}},
			0.025f, look.c3.darkened(i % 2 ? 0.08f : 0.02f));
	}
}

static void autumns_bounty(MeshKit& kit, const Look& look) {
	const vec3 pumpkin(-0.07f, 0.02f, -0.02f);
	dinner_plate(kit);
	// Thirty-two sides on eight lobes are four to each: crest, slope, furrow, slope. The profile
	// falls from 0.28 back to 0.26 on the axis, a dimple, and the stalk starts at 0.25 so that its
	// foot is hidden.
	lathe(kit, pumpkin,
		{{0, 0.01f}, {0.1f, 0}, {0.18f, 0.06f}, {0.2f, 0.14f}, {0.17f, 0.23f}, {0.09f, 0.28f}, {0, 0.26f}}, look.c,
		{.sides = 32, .lobes = 8, .depth = 0.16f});
	tube(kit, {pumpkin + UP * 0.25f, pumpkin + UP * 0.32f, pumpkin + vec3(0.05f, 0.37f, 0)}, {0.035f, 0.026f, 0.022f},
		look.c3.darkened(0.1f));
	tube(kit, {{0.03f, 0.07f, 0.2f}, {0.12f, 0.085f, 0.15f}, {0.21f, 0.085f, 0.05f}, {0.25f, 0.07f, -0.06f}},
		{0.02f, 0.07f, 0.07f, 0.015f}, look.c2, {.sides = 9});
	leaf(kit, {-0.05f, 0.27f, 0.02f}, 0.18f, 0.08f, look.c3, 2.4f, -1.2f);
}

// A root lying on the plate with its greens, from its point to its crown.
static void whole_root(MeshKit& kit, vec3 point, vec3 crown, float radius, Colour colour, Colour tops) {
	// The vector across is level and square to the root, as its product with way cancels out. It
	// carries the seams over the sides and spreads the greens. A root standing upright would make
	// it zero.
	const vec3 along = crown - point, way = glm::normalize(along), across(-way.z, 0, way.x);
	tube(kit, {point, point + along * 0.4f, point + along * 0.85f, crown},
		{0.08f * radius, 0.6f * radius, radius, 0.6f * radius}, colour, {.sides = 10});
	// The seams are sought on this copy, so that one does not run over another.
	const MeshKit bare = kit;
	for (const float at: {0.45f, 0.65f, 0.85f})
		seam(kit, bare, point + along * at, {UP + across * 0.7f, UP, UP - across * 0.3f}, {0.007f},
			colour.darkened(0.2f));
	kit.kind = KIND_FOLIAGE;
	for (int i = -1; i <= 1; ++i)
		blade(kit, crown - way * 0.02f, way + across * (0.5f * float(i)) + UP * 0.35f, UP - way * 0.3f, 0.17f, 0.045f,
			tops.lightened(i == 0 ? 0.08f : 0), rounded);
	kit.kind = KIND_PLAIN;
}
static void roots_platter(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	whole_root(kit, {-0.25f, 0.06f, -0.06f}, {0.12f, 0.09f, -0.13f}, 0.075f, look.c2, look.c3);
	whole_root(kit, {-0.22f, 0.06f, 0.14f}, {0.16f, 0.09f, 0.05f}, 0.085f, look.c, look.c3);
}
static void farmers_lunch(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	const Colour egg = look.c;  // an omelette, folded
	lathe(kit, {0, 0.02f, -0.1f}, {{0, 0}, {0.25f, 0}, {0.27f, 0.035f}, {0.25f, 0.08f}, {0.19f, 0.12f}, {0, 0.13f}},
		egg,
		{.sides = 16,
			.basis = stretched({1, 1, 0.55f}),
			.bands = {egg.darkened(0.12f), egg.darkened(0.06f), egg, egg, egg.lightened(0.08f)}});
	whole_root(kit, {-0.25f, 0.06f, 0.17f}, {0.14f, 0.1f, 0.12f}, 0.085f, look.c2.darkened(0.08f), look.c3);
}

static void red_plate(MeshKit& kit, const Look& look) {
	const Colour white = "f4e4ec";
	dinner_plate(kit);
	{  // half a cabbage shows its leaves
		const Pose pose(kit, leaned(0.5f), {-0.07f, 0.16f, -0.04f});
		kit.sphere({}, {0.2f, 0.18f, 0.12f}, look.c3, 14, 8);
		plate(kit, {0, 0, 0.09f}, 0.2f, 0.18f, 0.06f, look.c3);
		// Three nested arcs from -50 to 230 degrees, open below where the stalk comes up. They lie
		// at 0.122, just in front of the ball, which reaches 0.12.
		for (const float r: {0.16f, 0.11f, 0.06f}) {
			Path arc;
			for (int i = 0; i <= 10; ++i) {
				const float a = glm::radians(-50 + 28 * float(i));
				arc.push_back({1.05f * r * std::cos(a), 0.95f * r * std::sin(a), 0.122f});
			}
			tube(kit, arc, {0.01f}, white, {.sides = 4});
		}
		tube(kit, {{0, -0.17f, 0.12f}, {0, 0.02f, 0.12f}}, {0.03f, 0.01f}, white, {.sides = 6});
	}
	const vec3 radish(0.16f, 0.1f, 0.12f);
	kit.sphere(radish, {0.09f, 0.085f, 0.09f}, look.c2, 12, 8);
	kit.rod(radish + vec3(-0.03f, -0.04f, 0.07f), radish + vec3(-0.09f, -0.08f, 0.13f), 0.025f, 0.005f, white);
	for (const float side: {-1.f, 1.f})
		leaf(kit, radish + vec3(0.02f, 0.07f, -0.03f), 0.15f, 0.05f, "6a9a4a", 0.3f * side, -0.7f - 0.5f * side);
}

static void hazelnuts(MeshKit& kit, const Look& look) {
	static constexpr vec3 places[] = {
		{-0.13f, 0.13f, 0.03f}, {0.13f, 0.13f, 0.04f}, {0, 0.13f, 0.16f}, {0, 0.2f, -0.06f}};
	const Colour scar = look.c2.lightened(0.3f);
	dinner_plate(kit);
	for (int i = 0; i < 4; ++i) {  // the pale end, where the husk was, looks up
		const Pose pose(kit, yawed(0.9f * float(i) - 0.9f) * pitched(0.6f), places[i]);
		const Colour c = look.c.darkened(i % 2 ? 0.06f : 0);
		// Starts 0.13 below the origin, so that the nut, 0.23 long, is turned by the pose about a
		// point near its middle. The last two of its seven bands are the pale scar.
		lathe(kit, {0, -0.13f, 0},
			{{0, 0}, {0.02f, 0.015f}, {0.06f, 0.04f}, {0.11f, 0.1f}, {0.12f, 0.16f}, {0.09f, 0.21f}, {0.05f, 0.225f},
				{0, 0.23f}},
			c, {.sides = 14, .bands = {c, c, c, c, c, scar, scar}});
	}
}

static void acorns(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	leaf(kit, {0.02f, 0.1f, -0.02f}, 0.27f, 0.09f, look.c3, 0.5f, -1.4f);
	leaf(kit, {-0.02f, 0.1f, -0.02f}, 0.27f, 0.09f, look.c3.lightened(0.08f), 2.7f, -1.4f);
	for (const float side: {-1.f, 1.f}) {
		const Colour nut = look.c.lightened(0.12f), cap = look.c2.darkened(0.2f);
		const Pose pose(kit, leaned(0.6f) * rolled(-0.45f * side), {0.12f * side, 0.12f, 0.04f});
		// The profile ends at -0.15 + 0.2 = 0.05. The ball of the cap is wider, 0.125 to 0.1, and
		// spans -0.005 to 0.145, so it hides that end.
		lathe(kit, {0, -0.15f, 0}, {{0, 0}, {0.02f, 0.02f}, {0.07f, 0.06f}, {0.1f, 0.13f}, {0.1f, 0.2f}}, nut,
			{.sides = 12});
		kit.sphere({0, 0.07f, 0}, {0.125f, 0.075f, 0.125f}, cap, 12, 7);
		kit.rod({0, 0.13f, 0}, {0.02f * side, 0.2f, 0}, 0.018f, 0.014f, cap);
	}
}

static void breakfast(MeshKit& kit, const Look& look) {
	dinner_plate(kit);
	kit.sphere({-0.1f, 0.04f, 0.02f}, {0.14f, 0.015f, 0.12f}, "f6f0e0", 12, 5, mat3(1), 0.18f);
	kit.sphere({-0.1f, 0.055f, 0.02f}, {0.05f, 0.035f, 0.05f}, look.c, 10, 6);
	for (int strip = 0; strip < 2; ++strip) {
		Path bacon;
		for (int i = 0; i < 6; ++i)
			bacon.push_back({0.06f + 0.035f * float(i), 0.044f + (i % 2 ? 0.02f : 0),
				-0.1f + 0.06f * float(strip) + (i % 2 ? 0.012f : -0.012f)});
		tube(kit, bacon, {0.022f}, Colour("b8583a").darkened(strip ? 0.1f : 0), {.sides = 5});
	}
	rounded_box(kit, {0.11f, 0.045f, 0.1f}, {0.16f, 0.04f, 0.14f}, look.c2, {.edge = 0.4f, .basis = yawed(0.3f)});
}

static void dish(MeshKit& kit, const Look& look) {
	// Each row has a form's name, its function and the items drawn that way; pile and patties name
	// no item. Functions that ask names(), such as whole_fish() and whole_eel(), must agree with
	// the items listed here.
	static constexpr Form<Draw> forms[] = {
		{"pile", pile},
		{"egg", fried_egg, {"fried_egg"}},
		{"omelet", omelette, {"omelet"}},
		{"pizza", pizza, {"pizza"}},
		{"cookie", cookies, {"cookie"}},
		{"spaghetti", spaghetti, {"spaghetti"}},
		{"burger", burger, {"survival_burger"}},
		{"taco", taco, {"fish_taco"}},
		{"tortilla", tortillas, {"tortilla"}},
		{"maki", maki, {"maki_roll"}},
		{"sashimi", sashimi, {"sashimi"}},
		{"breakfast", breakfast, {"complete_breakfast"}},
		{"rings", squid_rings, {"fried_calamari"}},
		{"fish", whole_fish, {"baked_fish", "crispy_bass", "carp_surprise", "salmon_dinner"}},
		{"fish", whole_fish, {"dish_o_the_sea"}},
		{"eel", whole_eel, {"fried_eel", "spicy_eel"}},
		{"patties", patties},
		{"hashbrowns", hashbrowns, {"hashbrowns"}},
		{"crab_cakes", crab_cakes, {"crab_cakes"}},
		{"hotteok", hotteok, {"hotteok"}},
		{"poppers", poppers, {"pepper_poppers"}},
		{"toast", toasts, {"bruschetta"}},
		{"snails", snails, {"escargot"}},
		{"candy", wrapped_sweet, {"cranberry_candy"}},
		{"steak", bug_steak, {"bug_steak"}},
		{"wok", wok, {"stir_fry"}},
		{"florets", cauliflower_in_cheese, {"cheese_cauliflower"}},
		{"caps", caps, {"fried_mushroom"}},
		{"nuts", hazelnuts, {"roasted_hazelnuts"}},
		{"roots", roots, {"glazed_yams"}},
		{"platter", roots_platter, {"roots_platter"}},
		{"clover", lucky_lunch, {"lucky_lunch"}},
		{"lunch", farmers_lunch, {"farmers_lunch"}},
		{"red", red_plate, {"red_plate"}},
		{"cubes", cubes, {"stuffing"}},
		{"pumpkin", autumns_bounty, {"autumns_bounty"}},
		{"acorns", acorns, {"field_snack"}},
		{"slices", slices, {"eggplant_parmesan"}},
	};
	chosen(look, forms)(kit, look);
}

static constexpr Recipe rows[] = {{"dish", dish, {"e8b060", "6a9a4a", "d84a3a"}}};
constinit const Family ItemModels::DISHES = rows;
