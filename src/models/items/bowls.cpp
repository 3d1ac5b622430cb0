// Food in a bowl, and drinks.
#include "models/items/tableware.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// The profile climbs the outside, turns over the rim at 0.2 and comes down to a floor at 0.09,
// which the fillings have to cover. Nine points make eight pieces, one for each band; the one in
// the colour of band is the strip just under the rim.
static void serving_bowl(MeshKit& kit, Colour c, Colour band) {
	lathe(kit, {},
		{{0, 0}, {0.12f, 0}, {0.13f, 0.012f}, {0.2f, 0.07f}, {0.255f, 0.16f}, {0.265f, 0.2f}, {0.245f, 0.2f},
			{0.19f, 0.11f}, {0, 0.09f}},
		c,
		{.sides = 18,
			.bands = {c.darkened(0.15f), c.darkened(0.08f), c, c, band, c, c.darkened(0.1f), c.darkened(0.12f)}});
}

static void soup(MeshKit& kit, const Look& look) {
	// Its surface is at 0.13 + 0.045 = 0.175, where the inside of the bowl is about 0.23 from the
	// axis. A radius of 0.235 reaches into the wall and leaves no gap.
	kit.cylinder({0, 0.13f, 0}, 0.235f, 0.235f, 0.045f, look.c, 18);
	for (int i = 0; i < 6; ++i)
		kit.sphere(scattered(i, 3, 5, 0.17f) + UP * 0.18f, {0.045f, 0.02f, 0.036f},
			look.c2.lightened(i % 2 ? 0.06f : 0), 8, 5, yawed(-2 * PI * rnd(i, 3)));
	// The kind stays with the kit for whatever is added next, so it is set back after the leaf.
	kit.kind = KIND_FOLIAGE;
	blade(kit, {-0.05f, 0.18f, 0.03f}, {0.9f, 0.1f, -0.4f}, UP, 0.1f, 0.04f, "7ab04a", rounded);
	kit.kind = KIND_PLAIN;
}

static void mound(MeshKit& kit, Colour colour) {
	kit.sphere({0, 0.18f, 0}, {0.22f, 0.11f, 0.22f}, colour, 14, 8, mat3(1), 0.05f);
}
static void rice(MeshKit& kit, const Look& look) {
	mound(kit, look.c);
	// A copy taken before the first grain, so that the places are sought on the mound and not on
	// grains laid earlier.
	const MeshKit bare = kit;
	for (int i = 0; i < 10; ++i)
		kit.sphere(skin(bare, scattered(i, 3, 5, 0.16f) + UP * 0.18f, UP).at, {0.018f, 0.012f, 0.03f},
			look.c.lightened(0.1f), 6, 4, yawed(-2 * PI * rnd(i, 3)));
}
static void pudding(MeshKit& kit, const Look& look) {
	mound(kit, look.c);
	for (int i = 0; i < 10; ++i) crumb(kit, scattered(i, 3, 5, 0.16f), 0.016f, look.c2, 0.4f);
}

static void toppings(MeshKit& kit, Colour colour) {
	for (int i = 0; i < 4; ++i)
		kit.sphere(on_oval(i, 4, 0.5f, {0.09f, 0.08f}) + UP * 0.23f, {0.035f, 0.03f, 0.035f}, colour, 8, 5);
}
static void leaves(MeshKit& kit, const Look& look) {
	kit.sphere({0, 0.13f, 0}, {0.2f, 0.06f, 0.2f}, look.c.darkened(0.15f), 14, 5);
	for (int i = 0; i < 8; ++i) {
		const vec3 out = around(i, 8);
		// The third vector is square to the second: in the product of out + 0.3 UP and UP - 0.3
		// out the two parts of 0.3 cancel. So each leaf leans outwards and still shows its face
		// from above.
		blade(kit, out * 0.03f + UP * 0.17f, out + UP * 0.3f, UP - out * 0.3f, 0.22f, 0.085f,
			look.c.lightened(i % 2 ? 0.07f : 0), rounded, 0.5f);
	}
	toppings(kit, look.c2);
}
static void coleslaw(MeshKit& kit, const Look& look) {
	const vec3 middle(0, 0.13f, 0);
	const Colour shreds[] = {look.c, look.c.lightened(0.3f), look.c2, look.c.lightened(0.15f), "f4f2e4"};
	kit.sphere(middle, {0.22f, 0.14f, 0.22f}, look.c.darkened(0.1f), 14, 7);
	for (int i = 0; i < 48; ++i) {
		const vec3 over = scattered(i, 3, 5, 0.19f), way = around(2 * PI * rnd(i, 7)) * 0.1f;
		// The height of the dome above its middle: 0.05 is about the square of its half width of
		// 0.22. A shred 0.19 from the axis lies at 0.14 * sqrt(1 - 0.0361 / 0.05), about 0.074.
		// The floor of zero guards the root.
		const float up = 0.14f * std::sqrt(std::max(0.f, 1 - glm::dot(over, over) / 0.05f));
		const vec3 at = middle + over + UP * (up + 0.01f);
		// The ends hang 0.03 lower and the middle is raised a little, so the shred bends over the
		// heap.
		tube(kit, {at - way - UP * 0.03f, at + UP * 0.012f, at + way - UP * 0.03f}, {0.016f}, shreds[i % 5],
			{.sides = 4});
	}
}
static void kimchi(MeshKit& kit, const Look& look) {
	const Colour white = look.c2, red = look.c;
	kit.kind = KIND_GLAZE;
	kit.cylinder({0, 0.13f, 0}, 0.235f, 0.235f, 0.04f, red.darkened(0.25f), 18);
	kit.kind = KIND_PLAIN;
	// A quarter of a cabbage: white ribs, bound at the left, that end in wrinkled leaves, with red between them.
	kit.sphere({0, 0.18f, 0}, {0.2f, 0.06f, 0.16f}, red, 12, 6, mat3(1), 0.1f);
	// Across the seven strands s runs from -1 to 1. They start up to 0.05 to either side at the
	// bound end and spread to 0.16 at the tips. Even ones are red strips, odd ones white ribs with
	// leaves.
	for (int i = 0; i < 7; ++i) {
		const float s = float(i - 3) / 3;
		const vec3 foot(-0.2f, 0.2f, 0.05f * s), bow(-0.04f, 0.27f, 0.12f * s), tip(0.1f, 0.26f, 0.16f * s);
		if (i % 2 == 0) {
			tube(kit, {foot, bow + UP * 0.01f, tip, tip + vec3(0.08f, -0.03f, 0)}, {0.03f, 0.036f, 0.036f, 0.02f},
				red.lightened(0.04f * float(i % 4)), {.sides = 7});
			continue;
		}
		for (int j = 0; j < 5; ++j)
			kit.sphere(tip + vec3(0.025f * float(j) - 0.02f, 0, (j % 2 ? 0.03f : -0.03f)), {0.035f, 0.022f, 0.032f},
				white.mixed("7aa83a", 0.45f + 0.1f * float(j % 3)), 7, 5);
		tube(kit, {foot, bow, tip}, {0.032f, 0.036f, 0.02f}, white.lightened(0.3f), {.sides = 8});
		for (int j = 0; j < 3; ++j)
			crumb(kit, glm::mix(foot, tip, 0.3f + 0.25f * float(j)) + vec3(0, 0, j % 2 ? 0.015f : -0.01f), 0.02f, red,
				0.4f);
	}
}
static void fruit(MeshKit& kit, const Look& look) {
	const Colour colours[] = {look.c, look.c2, "f0c040", "e05a4a"};
	kit.sphere({0, 0.13f, 0}, {0.2f, 0.06f, 0.2f}, look.c.darkened(0.15f), 14, 5);
	// Four colours over eight places: each comes twice, on opposite sides of the ring.
	for (int i = 0; i < 8; ++i)
		kit.sphere(on_oval(i, 8, 0, vec2(0.12f)) + UP * 0.2f, {0.07f, 0.065f, 0.07f}, colours[i % 4], 9, 6);
	toppings(kit, look.c2);
}

static void bibimbap(MeshKit& kit, const Look& look) {
	const Colour colours[] = {look.c, look.c2, "d84a3a", "f0c040", "7a4a30", "8ac05a"};
	kit.cylinder({0, 0.15f, 0}, 0.22f, 0.22f, 0.03f, "f4efe4", 18);
	for (int i = 0; i < 6; ++i)
		kit.sphere(
			on_oval(i, 6, 0, vec2(0.13f)) + UP * 0.19f, {0.07f, 0.035f, 0.07f}, colours[i], 9, 5, mat3(1), 0.15f);
	kit.sphere({0, 0.22f, 0}, {0.09f, 0.02f, 0.08f}, "f6f0e0", 10, 5, mat3(1), 0.15f);
	kit.sphere({0, 0.235f, 0}, {0.04f, 0.025f, 0.04f}, "f6c842", 9, 5);
}

static void dip(MeshKit& kit, const Look& look) {
	kit.sphere({0, 0.17f, 0}, {0.22f, 0.05f, 0.22f}, look.c, 14, 6);
	// Each chip turns by the same quarter as its place, so the four stand alike around the bowl.
	for (int i = 0; i < 4; ++i)
		slab(kit, on_oval(i, 4, 0.3f, vec2(0.1f)) + UP * 0.25f, {{-0.05f, -0.06f}, {0.05f, -0.06f}, {0, 0.07f}}, 0.012f,
			"e8c060", yawed(-PI / 2 * float(i) - 0.3f) * pitched(0.3f));
	dot(kit, {0, 0.22f, 0}, UP, 0.03f, look.c2, 0.4f);
}

static void sauce(MeshKit& kit, const Look& look) {
	kit.kind = KIND_GLAZE;
	kit.sphere({0, 0.18f, 0}, {0.2f, 0.1f, 0.2f}, look.c, 12, 7, mat3(1), 0.06f);
	spot(kit, {0, 0.18f, 0}, {-0.06f, 0.1f, 0.05f}, vec2(0.03f), look.c.lightened(0.4f), 0.3f);
	kit.kind = KIND_PLAIN;
}

static void ice_cream(MeshKit& kit, const Look& look) {
	// The pose holds for the rest of the function, so the cone and what is on it lean together.
	const Pose pose(kit, rolled(0.3f));
	lathe(kit, {}, {{0, 0}, {0.11f, 0.36f}, {0.125f, 0.4f}}, look.c3,
		{.sides = 12, .stripes = {look.c3, look.c3.darkened(0.12f)}});
	kit.sphere({0, 0.44f, 0}, {0.15f, 0.12f, 0.15f}, look.c, 12, 7, mat3(1), 0.08f);
	kit.sphere({0.02f, 0.56f, 0.01f}, {0.12f, 0.1f, 0.12f}, look.c2, 11, 7, mat3(1), 0.08f);
	kit.sphere({0.03f, 0.67f, 0.03f}, 0.04f, "d8283a", 8, 5);
}

static void bowl(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"soup", soup}, {"rice", rice, {"rice"}},
		{"salad", leaves, {"salad", "radish_salad"}}, {"coleslaw", coleslaw, {"coleslaw"}},
		{"kimchi", kimchi, {"kimchi"}}, {"fruit", fruit, {"fruit_salad"}}, {"cone", ice_cream, {"ice_cream"}},
		{"pudding", pudding, {"rice_pudding", "miners_treat"}}, {"bibimbap", bibimbap, {"bibimbap"}},
		{"dip", dip, {"artichoke_dip"}}, {"sauce", sauce, {"cranberry_sauce"}}};
	const Draw fill = chosen(look, forms);
	// The cone brings its own vessel, so the bowl is left out for it. Function pointers are
	// compared here; another filling that needs no bowl has to be named in this line too.
	if (fill != ice_cream) serving_bowl(kit, look.c3, PLATE_RIM);
	fill(kit, look);
}

// Drinks.

static const Colour FOAM = "f8f2e4", CORK = "a8764a";

static void tankard(MeshKit& kit, const Look& look) {
	const Colour wood = "a8764a";
	kit.kind = KIND_WOOD;
	// Five bands for six points: the last is the surface of the drink at 0.33, a little below the
	// rim at 0.36 and under the foam.
	lathe(kit, {}, {{0, 0}, {0.15f, 0}, {0.155f, 0.36f}, {0.135f, 0.36f}, {0.13f, 0.33f}, {0, 0.33f}}, wood,
		{.sides = 12, .bands = {wood, wood, wood.lightened(0.1f), wood, look.c}});
	tube(
		kit, {{0.14f, 0.3f, 0}, {0.24f, 0.29f, 0}, {0.24f, 0.1f, 0}, {0.14f, 0.09f, 0}}, {0.025f}, wood.darkened(0.1f));
	kit.kind = KIND_METAL;
	for (const float y: {0.06f, 0.28f}) kit.torus({0, y, 0}, 0.155f, 0.012f, "8a8a92", 12, 5);
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.37f, 0}, {0.16f, 0.06f, 0.16f}, FOAM, 12, 6, mat3(1), 0.14f);
	kit.sphere({0.1f, 0.34f, 0.1f}, {0.05f, 0.07f, 0.04f}, FOAM, 8, 5);
}
static void pint(MeshKit& kit, const Look& look) {
	kit.kind = KIND_GLASS;
	lathe(kit, {}, {{0, 0}, {0.11f, 0}, {0.115f, 0.03f}, {0.15f, 0.42f}}, look.c, {.sides = 12});
	kit.kind = KIND_PLAIN;
	kit.sphere({0, 0.44f, 0}, {0.16f, 0.06f, 0.16f}, FOAM, 12, 6, mat3(1), 0.12f);
}
static void mead_jug(MeshKit& kit, const Look& look) {
	const Colour clay = "c8a070";
	// Four bands for seven pieces: the third and fourth are the coloured belt from 0.1 to 0.3, and
	// the pieces above it fall back to clay.
	lathe(kit, {},
		{{0, 0}, {0.14f, 0}, {0.2f, 0.1f}, {0.21f, 0.2f}, {0.16f, 0.3f}, {0.07f, 0.36f}, {0.06f, 0.42f},
			{0.075f, 0.45f}},
		clay, {.sides = 14, .bands = {clay, clay, look.c, look.c}});
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.43f, 0}, 0.055f, 0.06f, 0.06f, CORK, 10);
	kit.kind = KIND_PLAIN;
	tube(kit, {{0.06f, 0.39f, 0}, {0.18f, 0.4f, 0}, {0.25f, 0.3f, 0}, {0.19f, 0.2f, 0}}, {0.02f}, clay.darkened(0.08f));
}
static void coffee(MeshKit& kit, const Look& look) {
	lathe(kit, {}, {{0, 0}, {0.25f, 0}, {0.27f, 0.025f}, {0.25f, 0.03f}, {0, 0.02f}}, PLATE, {.sides = 16});
	// The cup stands on the middle of the saucer, which is 0.02 high. Its sixth and last band is
	// the coffee, level at 0.19 inside the rim.
	lathe(kit, {0, 0.02f, 0},
		{{0, 0}, {0.1f, 0}, {0.14f, 0.08f}, {0.155f, 0.2f}, {0.14f, 0.2f}, {0.125f, 0.19f}, {0, 0.19f}}, PLATE,
		{.sides = 14, .bands = {PLATE, PLATE, PLATE_RIM, PLATE, PLATE, look.c}});
	tube(kit, {{0.14f, 0.19f, 0}, {0.22f, 0.19f, 0}, {0.23f, 0.12f, 0}, {0.13f, 0.09f, 0}}, {0.018f}, PLATE);
	for (const float side: {-1.f, 1.f})
		tube(kit,
			{{0.04f * side, 0.24f, 0}, {0.06f * side, 0.3f, 0}, {0.03f * side, 0.36f, 0}, {0.05f * side, 0.42f, 0}},
			{0.018f, 0.006f}, Colour("ffffff").darkened(0.05f), {.sides = 5});
}
// Finishes the potion and the vial. The cork starts at 0.43, so both necks must end near 0.44 for
// it to sit in them. It also sets the kind back to plain, which its callers leave to it.
static void corked(MeshKit& kit, const Look& look) {
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.43f, 0}, 0.045f, 0.052f, 0.07f, CORK, 10);
	kit.kind = KIND_GLOW;
	for (const vec2 at: {vec2(-0.2f, 0.3f), vec2(0, 0.4f), vec2(0.2f, 0.3f)})
		kit.sphere({at, at.x == 0 ? 0.12f : 0}, 0.02f, look.c.lightened(0.5f), 6, 4);
	kit.kind = KIND_PLAIN;
}
static void potion(MeshKit& kit, const Look& look) {
	kit.kind = KIND_GLASS;
	kit.sphere({0, 0.17f, 0}, 0.17f, look.c, 14, 9);
	lathe(kit, {0, 0.3f, 0}, {{0.05f, 0}, {0.045f, 0.12f}, {0.06f, 0.14f}}, look.c.mixed("e8f4f4", 0.6f));
	corked(kit, look);
}
static void vial(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	kit.kind = KIND_GLASS;
	// Three bands colour the lower part up to 0.34, the level of the drink; the pieces above keep
	// the pale glass.
	lathe(kit, {}, {{0, 0}, {0.08f, 0}, {0.09f, 0.03f}, {0.09f, 0.34f}, {0.06f, 0.4f}, {0.05f, 0.44f}},
		c.mixed("e8f4f4", 0.6f), {.bands = {c, c, c}});
	corked(kit, look);
}

static void drink(MeshKit& kit, const Look& look) {
	// A form has its name, its function and the items drawn that way; potion serves two items.
	static constexpr Form<Draw> forms[] = {{"mug", tankard, {"beer"}}, {"glass", pint, {"pale_ale"}},
		{"jug", mead_jug, {"mead"}}, {"cup", coffee, {"coffee"}}, {"potion", potion, {"life_elixir", "energy_tonic"}},
		{"vial", vial, {"muscle_remedy"}}};
	chosen(look, forms)(kit, look);
}

static constexpr Recipe rows[] = {
	{"bowl", bowl, {"e8a060", "6a9a4a", "f0ece0"}},
	{"drink", drink, {"e0a830"}},
};
// constinit makes the compiler refuse a set-up at run time, so static data elsewhere can use the
// family in any order.
constinit const Family ItemModels::BOWLS_AND_DRINKS = rows;
