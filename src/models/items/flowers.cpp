// Cut flowers: a stem with two leaves, and a head that looks up to the viewer.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// Draws the whole plant in the item's own frame, stem included, so flower() hands over to it
// before it adds a stem or tilts a head.
static void sweet_pea(MeshKit& kit, const Look& look) {
	tube(kit, {{0, 0, -0.02f}, {-0.04f, 0.18f, 0}, {0.02f, 0.34f, 0}, {0.06f, 0.44f, 0}},
		{0.016f, 0.015f, 0.013f, 0.011f}, look.c3, {.sides = 5});
	tube(kit,
		{{-0.03f, 0.2f, 0}, {-0.12f, 0.26f, 0.02f}, {-0.15f, 0.3f, 0.04f}, {-0.12f, 0.33f, 0.05f},
			{-0.1f, 0.3f, 0.05f}},
		{0.006f, 0.004f}, look.c3.lightened(0.1f), {.sides = 4, .caps = false});
	leaf(kit, {-0.02f, 0.1f, 0}, 0.16f, 0.06f, look.c3, 0, -0.9f);
	const vec3 front = glm::normalize(vec3(0, 0.45f, 1));
	// The number is both scale and switch: 1 picks the top blossom, 0.8 the lower one, whose
	// standing petal shrinks from 0.17 to 0.136. The test with == holds because the literal 1.f
	// comes back unchanged.
	for (const float s: {1.f, 0.8f}) {
		const vec3 at = s == 1 ? vec3(0.06f, 0.44f, 0.02f) : vec3(-0.07f, 0.36f, 0.05f);
		kit.rod(s == 1 ? vec3(0.05f, 0.42f, 0) : vec3(0.02f, 0.34f, 0), at, 0.01f, 0.008f, look.c3, 4);
		// Standing petal, side petals and heart step forward along front by 0, 0.02 and 0.035, so
		// the layers do not share a plane.
		blade(kit, at, {0, 1, 0.1f}, front, 0.17f * s, 0.13f * s, look.c, rounded, 0.5f);
		for (const float side: {-1.f, 1.f})
			blade(kit, at + front * 0.02f, {0.8f * side, 0.5f, 0.2f}, front, 0.11f * s, 0.07f * s,
				look.c.lightened(0.1f), rounded, 0.4f);
		kit.sphere(at + front * 0.035f, vec3(0.035f, 0.03f, 0.03f) * s, look.c2.mixed(look.c, 0.5f));
	}
}

// Heads stand in a frame of their own: up is where they look.
static void cup(MeshKit& kit, const Look& look, float spread) {
	// The second ring is turned by PI / 3, half the step between three petals, so it fills the
	// gaps of the first.
	for (int layer = 0; layer < 2; ++layer)
		for (int i = 0; i < 3; ++i) {
			const vec3 out = around(i, 3, PI / 3 * float(layer));
			// The spread is the lean outwards for one unit up. A tulip's 0.3 leans its two rings
			// about 17 and 22 degrees, a crocus's 0.55 about 29 and 33.
			blade(kit, out * 0.02f, out * (spread + 0.1f * float(layer)) + UP, out - UP * 0.2f,
				0.25f - 0.02f * float(layer), 0.1f, look.c.lightened(0.08f * float(layer)), rounded, 0.35f);
		}
	kit.sphere({0, 0.03f, 0}, 0.05f, look.c.darkened(0.2f));
}

static void tulip(MeshKit& kit, const Look& look) { cup(kit, look, 0.3f); }

// Opens the cup wider than the tulip does, so that the three rods in its middle can be seen. They
// start inside the dark ball that cup() puts at the bottom.
static void crocus(MeshKit& kit, const Look& look) {
	cup(kit, look, 0.55f);
	for (int i = 0; i < 3; ++i)
		kit.rod({0, 0.02f, 0}, around(i, 3) * 0.03f + vec3(0, 0.14f, 0), 0.009f, 0.006f, look.c2, 4);
}

static void pompom(MeshKit& kit, const Look& look) {
	kit.sphere({}, {0.08f, 0.06f, 0.08f}, look.c.darkened(0.15f));
	// Nine is a multiple of the three tones, so the pattern closes round the ring and no two
	// neighbours match; another count may break that.
	for (int i = 0; i < 9; ++i)
		kit.sphere(around(i, 9) * 0.1f + vec3(0, 0.02f, 0), {0.065f, 0.055f, 0.065f},
			look.c.lightened(0.06f * float(i % 3)), 8, 5);
	for (int i = 0; i < 4; ++i)
		kit.sphere(
			around(i, 4, 0.4f) * 0.04f + vec3(0, 0.07f, 0), {0.05f, 0.045f, 0.05f}, look.c.lightened(0.1f), 8, 5);
	kit.sphere({0, 0.115f, 0}, {0.03f, 0.02f, 0.03f}, look.c2, 8, 4);
}

static void poppy(MeshKit& kit, const Look& look) {
	for (int i = 0; i < 4; ++i) {
		const vec3 out = around(i, 4, 0.4f);
		blade(kit, out * 0.01f, out + UP * 0.35f, UP - out * 0.3f, 0.2f, 0.15f, look.c.lightened(i % 2 ? 0.05f : 0),
			rounded, 0.3f);
	}
	kit.sphere({0, 0.03f, 0}, {0.05f, 0.04f, 0.05f}, look.c2);
	// A fixed colour: the look does not reach the seed head.
	kit.sphere({0, 0.07f, 0}, {0.025f, 0.015f, 0.025f}, "7a9a4a");
}

static void spangle(MeshKit& kit, const Look& look) {
	for (int i = 0; i < 5; ++i) {
		const vec3 out = around(i, 5);
		blade(kit, {}, out + UP * 0.12f, UP, 0.22f, 0.075f, look.c.lightened(i % 2 ? 0.05f : 0));
		// The short inner petals start 0.005 higher and rise more steeply, which keeps them above
		// the long ones.
		blade(kit, {0, 0.005f, 0}, out + UP * 0.2f, UP, 0.09f, 0.04f, look.c2.mixed(look.c, 0.4f), pointed, 0.2f);
	}
	kit.sphere({0, 0.02f, 0}, {0.04f, 0.03f, 0.04f}, look.c2);
}

// A full cup whose petals wind into its middle; the outer ones have opened.
static void rose(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	// Six profile points make five stretches, and each takes one band. The last one runs from the
	// rim inwards to the axis and is darkest, as the shadow under the swirl.
	lathe(kit, {}, {{0, 0}, {0.09f, 0.01f}, {0.145f, 0.07f}, {0.155f, 0.14f}, {0.135f, 0.185f}, {0, 0.17f}}, c,
		{.sides = 14, .bands = {c.darkened(0.3f), c.darkened(0.2f), c, c, c.darkened(0.5f)}});
	Path swirl;
	// Winds about two turns outwards (21 * 0.62 = 13 radians). The sine swells the coil 2.6 times
	// a turn, so neighbouring coils do not bulge at the same place. Height falls as the radius
	// grows, from 0.21 in the middle to about 0.18, close to the rim of the cup at 0.185.
	for (int i = 0; i < 22; ++i) {
		const float turn = 0.62f * float(i), out = (0.014f + 0.0056f * float(i)) * (1 + 0.13f * std::sin(2.6f * turn));
		swirl.push_back(around(turn) * out + UP * (0.215f - 0.22f * out));
	}
	tube(kit, swirl, {0.014f, 0.024f}, c.lightened(0.16f), {.sides = 5});
	// The kind stays on the kit for the shapes that follow, so each change here is set back to
	// plain. It is not restored to what a caller had before.
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 3; ++i) {
		const vec3 out = around(i, 3, 0.62f);
		blade(kit, out * 0.08f, out - UP * 0.1f, UP, 0.27f, 0.085f, look.c3.lightened(0.06f * float(i)));
	}
	kit.kind = KIND_PLAIN;
	for (int i = 0; i < 5; ++i) {
		const vec3 out = around(i, 5, 0.3f);
		blade(kit, out * 0.08f + UP * 0.02f, out + UP * 0.75f, UP - out * 0.8f, 0.18f, 0.11f,
			c.lightened(i % 2 ? 0.12f : 0.28f), rounded, 0.35f);
	}
	kit.kind = KIND_GLOW;
	for (int i = 0; i < 3; ++i)
		kit.sphere(around(i, 3, 0.5f) * 0.25f + vec3(0, 0.16f, 0), 0.02f, look.c2.lightened(0.3f), 6, 4);
	kit.kind = KIND_PLAIN;
}

static void daffodil(MeshKit& kit, const Look& look) {
	for (int i = 0; i < 6; ++i)
		blade(kit, {}, around(i, 6) + UP * 0.1f, UP, 0.19f, 0.075f, look.c.lightened(i % 2 ? 0.04f : 0), rounded, 0.2f);
	// The profile climbs to the lip at 0.125, then turns back inside and down to the axis at 0.05,
	// which gives the trumpet a wall and a floor.
	lathe(kit, {},
		{{0.03f, 0}, {0.05f, 0.05f}, {0.072f, 0.1f}, {0.088f, 0.125f}, {0.074f, 0.12f}, {0.045f, 0.07f}, {0, 0.05f}},
		look.c2, {.lobes = 6, .depth = 0.1f});
}

static void dandelion(MeshKit& kit, const Look& look) {
	for (int layer = 0; layer < 2; ++layer)
		for (int i = 0; i < 12; ++i) {
			const float m = float(layer);
			// The upper ring is turned 0.26, half the step between twelve petals. It also stands
			// steeper, 0.6 up for one out against 0.1, and is shorter.
			blade(kit, {0, 0.01f * m, 0}, around(i, 12, 0.26f * m) + UP * (0.1f + 0.5f * m), UP, 0.15f - 0.04f * m,
				0.028f, look.c.lightened(0.05f * m), rounded, 0.2f);
		}
	kit.sphere({0, 0.03f, 0}, {0.05f, 0.035f, 0.05f}, look.c.darkened(0.08f));
}

static void daisy(MeshKit& kit, const Look& look) {
	// Rounds, then clamps: 8.4 gives 8 petals, 0 gives 3 and 40 gives 16. There is thus no ring
	// without petals.
	const int petals = std::clamp(int(std::lround(look.k)), 3, 16);
	for (int i = 0; i < petals; ++i) {
		const vec3 out = around(i, petals);
		blade(kit, out * 0.02f, out + UP * 0.15f, UP, 0.19f, 0.06f, look.c.lightened(i % 2 ? 0.05f : 0), rounded);
	}
	kit.sphere({0, 0.02f, 0}, {0.06f, 0.035f, 0.06f}, look.c2);
}

static void flower(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"", daisy},  // reached by no name
		{"tulip", tulip, {"tulip"}},
		{"pompom", pompom, {"blue_jazz"}},
		{"poppy", poppy, {"poppy"}},
		{"star", spangle, {"summer_spangle"}},
		{"rose", rose, {"fairy_rose"}},
		{"daffodil", daffodil, {"daffodil"}},
		{"dandelion", dandelion, {"dandelion"}},
		{"pea", sweet_pea, {"sweet_pea"}},
		{"crocus", crocus, {"crocus"}},
	};
	const Draw head = chosen(look, forms);
	// Must come before the shared stem, leaves and pose, or the plant would get a second stem and
	// be tilted and enlarged.
	if (head == sweet_pea) return sweet_pea(kit, look);
	const bool upright = head == tulip || head == crocus;
	// The stem ends at this same point and the head is placed there, so moving it moves both. Open
	// heads tip about 42 degrees towards the viewer; the upright ones lean back about 6.
	const vec3 at(0, 0.3f, 0.03f), looks = glm::normalize(upright ? vec3(0, 0.97f, -0.1f) : vec3(0, 0.74f, 0.67f));
	const Colour green = look.c3;
	tube(kit, {{0.02f, 0, -0.03f}, {-0.01f, 0.2f, 0}, at}, {0.02f, 0.018f, 0.016f}, green, {.sides = 5});
	// Upright flowers get tall leaves from the ground; the others carry shorter ones on the stem,
	// one to each side.
	if (upright) {
		leaf(kit, {}, 0.34f, 0.07f, green.lightened(0.05f), 0, 0.45f);
		leaf(kit, {0.02f, 0, 0}, 0.3f, 0.06f, green, 0, -0.5f);
	} else {
		leaf(kit, {0, 0.1f, -0.01f}, 0.2f, 0.07f, green.lightened(0.05f), 0, -0.95f);
		leaf(kit, {0, 0.05f, -0.01f}, 0.18f, 0.065f, green, 0, 1);
	}
	// Turns the head's up axis to where it looks and enlarges it 1.4 times. It comes after the
	// stem and leaves, which must stay as they are, and needs a name so that it lasts until the
	// head is drawn.
	const Pose pose(kit, basis_y(looks) * 1.4f, at);
	head(kit, look);
}

static void sunflower(MeshKit& kit, const Look& look) {
	const vec3 at(0, 0.42f, 0.04f), looks = glm::normalize(vec3(0, 0.7f, 0.72f));
	tube(kit, {{0.02f, 0, -0.04f}, {-0.01f, 0.2f, -0.02f}, at}, {0.03f, 0.027f, 0.024f}, look.c3);
	leaf(kit, {0, 0.14f, -0.02f}, 0.22f, 0.1f, look.c3.lightened(0.06f), 0, -1);
	leaf(kit, {0, 0.1f, -0.02f}, 0.2f, 0.09f, look.c3, 0, 1.05f);
	const Pose pose(kit, basis_y(looks), at);
	for (int layer = 0; layer < 2; ++layer)
		for (int i = 0; i < 14; ++i) {
			const float m = float(layer);
			const vec3 out = around(i, 14, 0.22f * m);
			// The remainder runs 0, 2, 1 and repeats, so the first ring opens by 0.02, 0.3, 0.16
			// and neighbours differ, also where the ring closes.
			const float open = 0.02f + 0.14f * float(i * 5 % 3) + 0.3f * m;  // each as it likes
			blade(kit, out * 0.1f, out + UP * open, UP, 0.15f - 0.02f * m, 0.045f,
				look.c.lightened(0.07f * m).darkened(i % 2 ? 0.04f : 0), rounded);
		}
	kit.sphere({}, {0.13f, 0.075f, 0.13f}, look.c2, 14, 7);
	// Its top reaches 0.085, above the 0.075 of the disc, so the dark heart shows through the
	// middle only.
	kit.sphere({0, 0.035f, 0}, {0.075f, 0.05f, 0.075f}, look.c2.darkened(0.25f), 12, 6);
	for (int i = 0; i < 8; ++i)
		spot(kit, {}, around(i, 8) * 0.105f + vec3(0, 0.05f, 0), vec2(0.014f), look.c2.lightened(0.2f));
}

static constexpr Recipe rows[] = {
	{"flower", flower, {"e8607a", "f0d060", "5f9a4a"}, Size::own},
	{"sunflower", sunflower, {"f0b830", "6a4a2a", "5f9a4a"}},
};
// The family refers to the static table above. With constinit the build fails if this would need
// code run at startup.
constinit const Family ItemModels::FLOWERS = rows;
