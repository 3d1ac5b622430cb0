// Bait and tackle, and what the line brings up besides fish.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// Marks the way a flat shape should face. Scaled by a signed depth, as in broken_disc, it also
// points backwards for the rear face.
static const vec3 FRONT(0, 0, 1);
static const Colour STEEL = "b8c0c8";
static const mat3 UPRIGHT = pitched(PI / 2);  // rings that face the viewer

// The lathe profile runs up the outer wall to a rim at 0.15, then down inside to a floor at 0.12,
// which makes an open tin. The cylinder fills it out to the inner radius of 0.185. It comes after
// the switch to KIND_PLAIN so that the filling and worms do not look like metal.
static void bait(MeshKit& kit, const Look& look) {
	kit.kind = KIND_METAL;
	lathe(kit, {}, {{0, 0}, {0.2f, 0}, {0.2f, 0.15f}, {0.185f, 0.15f}, {0.185f, 0.12f}, {0, 0.12f}}, look.c2,
		{.sides = 16});
	kit.kind = KIND_PLAIN;
	kit.cylinder({0, 0.12f, 0}, 0.185f, 0.185f, 0.005f, "6a4a30", 16);
	for (int i = 0; i < 4; ++i) {
		// A worm starts 0.08 from the middle on the filling and ends 0.14 further out, at radius
		// 0.22 and height 0.17. That is past the 0.2 wall and above the 0.15 rim, so its end hangs
		// over the side without cutting through.
		const vec3 out = around(i, 4, 0.4f), from = out * 0.08f + UP * 0.12f;
		tube(kit,
			{from, from + out * 0.04f + UP * 0.1f, from + out * 0.1f + UP * 0.12f, from + out * 0.14f + UP * 0.05f},
			{0.022f, 0.02f, 0.018f, 0.014f}, look.c.lightened(i % 2 ? 0.05f : 0), {.sides = 5});
	}
}

// Tackle.

static void spinner(MeshKit& kit, const Look& look) {
	kit.kind = KIND_METAL;
	kit.rod({}, {0, 0.5f, 0}, 0.012f, 0.012f, STEEL, 5);
	kit.torus({0, 0.52f, 0}, 0.035f, 0.012f, STEEL, 10, 5, UPRIGHT);
	{
		// The block ends this pose after the blade. The bead and hook below are drawn without the
		// lean, in line with the wire.
		const Pose pose(kit, leaned(0.3f));
		slab(kit, {0.07f, 0.34f, 0.02f}, oval(10, 0.09f, 0.15f), 0.015f, look.c, rolled(-0.3f));
	}
	kit.sphere({0, 0.2f, 0}, {0.04f, 0.06f, 0.04f}, look.c2, 8, 6);
	tube(kit, {{0, 0.02f, 0}, {0, -0.04f, 0}, {0.05f, -0.07f, 0}, {0.07f, -0.02f, 0}}, {0.016f}, "8a9098",
		{.sides = 5, .caps = false});
	kit.kind = KIND_PLAIN;
}

static void sinker(MeshKit& kit, const Look& look) {
	kit.kind = KIND_METAL;
	lathe(kit, {}, {{0, 0}, {0.1f, 0.04f}, {0.16f, 0.14f}, {0.14f, 0.24f}, {0.06f, 0.34f}, {0, 0.4f}}, look.c);
	// The ring's radius of 0.04 under a centre at 0.44 brings it down to 0.4, the tip of the
	// weight. Change the last profile point and this height together.
	kit.torus({0, 0.44f, 0}, 0.04f, 0.012f, look.c.lightened(0.2f), 12, 5, UPRIGHT);
	kit.kind = KIND_PLAIN;
}

static void rigged(MeshKit& kit) {  // stem and antenna of every float
	kit.rod({}, {0, 0.1f, 0}, 0.015f, 0.015f, "3a3a42", 5);
	kit.rod({0, 0.36f, 0}, {0, 0.48f, 0}, 0.015f, 0.012f, "3a3a42", 5);
}
static void cork(MeshKit& kit, const Look& look) {
	const Colour paint = "e05a4a";
	kit.kind = KIND_WOOD;
	// Five profile points make four sections, matched by four bands, so the upper two sections
	// carry the paint.
	lathe(kit, {0, 0.08f, 0}, {{0, 0}, {0.13f, 0.02f}, {0.15f, 0.16f}, {0.12f, 0.3f}, {0, 0.32f}}, look.c,
		{.sides = 12, .bands = {look.c.darkened(0.1f), look.c, paint, paint}});
	kit.kind = KIND_PLAIN;
	rigged(kit);
}
static void bobber(MeshKit& kit, const Look& look) {
	const Colour white = "f4f0e6";
	lathe(kit, {0, 0.08f, 0}, {{0, 0}, {0.12f, 0.03f}, {0.17f, 0.14f}, {0.17f, 0.16f}, {0.12f, 0.27f}, {0, 0.3f}},
		look.c, {.sides = 14, .bands = {white, white}});
	rigged(kit);
}
// Builds a wire cage around a complete bobber. Bobber sets no kind of its own, so it has to be
// drawn before the switch to metal.
static void trap(MeshKit& kit, const Look& look) {
	bobber(kit, look);
	kit.kind = KIND_METAL;
	for (int i = 0; i < 4; ++i) {
		const vec3 out = around(i, 4, PI / 4);
		// The wires leave the axis at 0.07, swing out to 0.21 at height 0.23 and meet again at
		// 0.41. The bobber is 0.17 at its widest, so they clear it by about 0.04, and the hoop
		// below joins them at their widest point.
		tube(kit, {UP * 0.07f, out * 0.18f + UP * 0.1f, out * 0.21f + UP * 0.23f, out * 0.18f + UP * 0.36f, UP * 0.41f},
			{0.012f}, STEEL, {.sides = 5});
	}
	kit.torus({0, 0.23f, 0}, 0.21f, 0.012f, STEEL, 16, 5);
	kit.kind = KIND_PLAIN;
}
static void treasure(MeshKit& kit, const Look& look) {
	bobber(kit, look);
	kit.kind = KIND_METAL;
	// Its centre is 0.16 forward, just inside the bobber's 0.17 radius at this height, which seats
	// it in the wall. The star goes further out, at 0.2, to show in front of it.
	button(kit, {0, 0.22f, 0.16f}, 0.08f, 0.03f, "f0c040");
	kit.kind = KIND_GLOW;
	slab(kit, {0, 0.22f, 0.2f}, star_outline(5, 0.05f, 0.022f), 0.015f, "fff0a0");
	kit.kind = KIND_PLAIN;
}
// Picks one form by name, with the longer item names as aliases. The pose is made before the form
// is drawn, so all forms get the same tilt and can be modelled upright. The key need not match the
// function: "lead" is drawn by sinker.
static void tackle(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {{"bobber", bobber}, {"spinner", spinner}, {"trap", trap, {"trap_bobber"}},
		{"cork", cork, {"cork_bobber"}}, {"treasure", treasure, {"treasure_hunter"}},
		{"lead", sinker, {"lead_bobber"}}};
	const Pose pose(kit, leaned(0.6f) * rolled(0.35f));
	chosen(look, forms)(kit, look);
}

// Rubbish.

static void trash(MeshKit& kit, const Look& look) {
	const Colour tin = look.c;
	{
		// The can is modelled around its own middle, from -0.2 to 0.2, so it tips over in place,
		// and the offset then lifts it off the ground. The tab on the lid has to stay inside this
		// block to turn with it; the scrap beside the can is placed after the pose has ended.
		const Pose pose(kit, rolled(PI / 2 - 0.3f) * yawed(0.4f), {0, 0.12f, 0});
		kit.kind = KIND_METAL;
		lathe(kit, {},
			{{0, -0.2f}, {0.11f, -0.2f}, {0.12f, -0.17f}, {0.1f, -0.05f}, {0.13f, 0.02f}, {0.11f, 0.15f},
				{0.12f, 0.18f}, {0.1f, 0.2f}, {0, 0.2f}},
			tin, {.sides = 20, .bands = {tin.darkened(0.1f), tin, look.c3, look.c3}, .lobes = 5, .depth = 0.14f});
		kit.box({0, 0.205f, 0}, {0.05f, 0.01f, 0.03f}, look.c2);
	}
	kit.kind = KIND_PLAIN;
	kit.sphere({0.24f, 0.05f, 0.1f}, {0.08f, 0.05f, 0.07f}, "d8d0c0", 8, 5, mat3(1), 0.3f);
}

static void driftwood(MeshKit& kit, const Look& look) {
	kit.kind = KIND_WOOD;
	tube(kit,
		{{-0.34f, 0.06f, 0.04f}, {-0.15f, 0.1f, 0}, {0.02f, 0.08f, 0.02f}, {0.18f, 0.13f, -0.02f}, {0.34f, 0.12f, 0}},
		{0.07f, 0.08f, 0.07f, 0.06f, 0.03f}, look.c, {.sides = 7, .bands = {look.c, look.c2, look.c, look.c2}});
	// Both twigs start near the centre line of the log, well within its thickness, so their open
	// joints are hidden. If the log's path moves, move these first points too.
	tube(kit, {{-0.1f, 0.1f, 0}, {-0.05f, 0.2f, 0.04f}, {0.02f, 0.28f, 0.02f}}, {0.042f, 0.016f}, look.c2);
	tube(kit, {{0.12f, 0.12f, 0}, {0.2f, 0.05f, 0.1f}, {0.26f, 0.04f, 0.16f}}, {0.04f, 0.014f}, look.c);
	kit.kind = KIND_PLAIN;
}

// Stacks layers towards the viewer: a darker back sheet, the front sheet, the print, then the
// picture. It sets no kind and counts on the plain one that the other drawers leave behind.
static void newspaper(MeshKit& kit, const Look& look) {
	const Colour ink = look.c2.lightened(0.25f);
	const Pose pose(kit, leaned(1) * rolled(0.15f));
	slab(kit, {0, 0.26f, -0.01f}, {{-0.27f, -0.28f}, {0.25f, -0.31f}, {0.28f, 0.29f}, {-0.25f, 0.31f}}, 0.02f,
		look.c.darkened(0.06f));
	slab(
		kit, {0.02f, 0.25f, 0.015f}, {{-0.26f, -0.3f}, {0.26f, -0.29f}, {0.25f, 0.3f}, {-0.26f, 0.29f}}, 0.02f, look.c);
	const float z = 0.026f;
	kit.box({0.02f, 0.47f, z}, {0.38f, 0.06f, 0.01f}, look.c2);
	for (int i = 0; i < 6; ++i) {
		const float y = 0.38f - 0.06f * float(i);
		kit.box({-0.09f, y, z}, {0.18f, 0.018f, 0.01f}, ink);
		kit.box({0.14f, y, z}, {0.14f, 0.018f, 0.01f}, ink);
	}
	// Covers heights 0.3 to 0.4, and with them the first two lines of the right column, at 0.38
	// and 0.32. The extra 0.004 of depth keeps the picture in front of that print.
	kit.box({0.14f, 0.35f, z + 0.004f}, {0.14f, 0.1f, 0.01f}, look.c3);
}

static void glasses(MeshKit& kit, const Look& look) {
	const bool broken = names(look, "broken_glasses") || names(look, "broken");
	const Pose pose(kit, leaned(0.5f));
	// The kind is set to metal again on each pass because the lens of the pass before leaves it at
	// glass. Side also mirrors the arms, which run back from the outer edge of each ring.
	for (const float side: {-1.f, 1.f}) {
		const vec3 middle(0.14f * side, 0.2f, 0);
		kit.kind = KIND_METAL;
		kit.torus(middle, 0.1f, 0.018f, look.c, 16, 6, UPRIGHT);
		tube(kit,
			{middle + vec3(0.1f * side, 0, 0), middle + vec3(0.11f * side, 0, -0.2f),
				middle + vec3(0.1f * side, -0.05f, -0.26f)},
			{0.012f}, look.c, {.sides = 5});
		kit.kind = KIND_GLASS;
		if (broken && side > 0) {
			// Lifts a flat outline, measured from the middle of the lens, into place. The outer
			// corners lie about 0.095 from the middle, the radius of a whole lens, so the shards
			// seem to hang in the frame with a gap between them.
			const auto shard = [&](const Points& outline) {
				Path points;
				for (const vec2 p: outline) points.push_back(middle + vec3(p, 0));
				poly(kit, points, look.c2);
			};
			shard({{-0.095f, 0.01f}, {-0.07f, -0.065f}, {0.01f, -0.095f}, {0.025f, -0.03f}, {-0.03f, -0.01f}});
			shard({{0.04f, 0.085f}, {0.09f, 0.03f}, {0.03f, 0.03f}});
			continue;
		}
		// Two discs turned opposite ways give the lens a front and a slightly darker back.
		kit.disc(middle, 0.095f, look.c2, 14, UPRIGHT);
		kit.disc(middle, 0.095f, look.c2.darkened(0.1f), 14, pitched(-PI / 2));
	}
	kit.kind = KIND_METAL;
	tube(kit, {{-0.045f, 0.22f, 0}, {0, 0.25f, 0.01f}, {0.045f, 0.22f, 0}}, {0.014f}, look.c, {.sides = 5});
	kit.kind = KIND_PLAIN;
}

// Builds a flat ring from 20 degree wedges. Fifteen of them reach 300 degrees and leave a 60
// degree gap. The centre height equals the outer radius, 0.27, so before the lean the lower edge
// comes down to about zero.
static void broken_disc(MeshKit& kit, const Look& look) {
	const Colour sheen[] = {look.c, look.c2, look.c3, look.c.lightened(0.2f)};
	const vec3 middle(0, 0.27f, 0);
	const Pose pose(kit, leaned(0.65f));
	kit.kind = KIND_GLASS;
	for (int i = 0; i < 15; ++i) {  // of 18: a piece is missing
		const auto at = [&](int k, float r, float z) {
			const float a = PI / 9 * float(k);
			return middle + vec3(r * std::cos(a), r * std::sin(a), z);
		};
		const Colour shade = sheen[i % 4];
		for (const float z: {0.012f, -0.012f}) {
			const vec3 a = at(i, 0.05f, z), b = at(i, 0.27f, z), c = at(i + 1, 0.27f, z), d = at(i + 1, 0.05f, z);
			// FRONT * z points forwards for the front face and backwards for the rear one, so the
			// same corner order serves both.
			tri_facing(kit, a, b, c, shade, FRONT * z);
			tri_facing(kit, a, c, d, shade.darkened(0.05f), FRONT * z);
		}
	}
	kit.kind = KIND_PLAIN;
}

// Water plants.

static void seaweed(MeshKit& kit, const Look& look) {
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 4; ++i) {
		Path frond;
		for (int j = 0; j < 7; ++j) {
			const float f = float(j) / 6;
			// The frond number goes into the sines as a phase, which keeps neighbours from swaying
			// in step. Leaves grow from points 2 and 4, a third and two thirds of the way up, so
			// the path needs at least five points.
			frond.push_back({-0.15f + 0.1f * float(i) + 0.06f * std::sin(5 * f + float(i)), (i % 2 ? 0.53f : 0.45f) * f,
				0.03f * std::sin(3 * f + 2 * float(i))});
		}
		tube(kit, frond, {0.035f, 0.012f}, look.c.lightened(i % 2 ? 0.06f : 0), {.sides = 5});
		blade(kit, frond[2], {0.8f, 0.7f, 0.2f}, FRONT, 0.12f, 0.04f, look.c2, rounded, 0.3f);
		blade(kit, frond[4], {-0.8f, 0.7f, 0.2f}, FRONT, 0.12f, 0.04f, look.c2, rounded, 0.3f);
	}
	kit.kind = KIND_PLAIN;
}

// Long soft ribbons that wave from one foot.
static void algae(MeshKit& kit, const Look& look) {
	constexpr int RIBBONS = 7, PARTS = 9;
	const Pose pose(kit, leaned(0.6f));
	for (int i = 0; i < RIBBONS; ++i) {
		// Integer division makes aside run from -3 to 3. Outer ribbons are shorter and odd ones
		// lose another 0.08: the middle one is 0.54 tall, its neighbours 0.565.
		const float aside = float(i - RIBBONS / 2), tall = 0.62f - 0.055f * std::abs(aside) - 0.08f * float(i % 2);
		// Gives a point at height t from 0 to 1, where side -1, 0 and 1 mean left edge, middle and
		// right edge. The wave is multiplied by t, so the foot stays still. The 0.006 keeps the
		// tip from closing to nothing, and the remainder puts neighbouring ribbons at different
		// depths.
		const auto edge = [&](float t, float side) {
			const float wide = 0.045f * std::sin(PI * (0.12f + 0.88f * t)) + 0.006f;
			const float wave = 0.05f * std::sin(9 * t + 1.9f * float(i));
			return vec3(
				0.035f * aside + 0.075f * aside * t + wave * t + side * wide, tall * t, 0.02f * float(i * 3 % 5));
		};
		const Colour colour = i % 2 ? look.c.darkened(0.3f) : look.c;
		for (int j = 0; j < PARTS; ++j) {
			const float from = float(j) / PARTS, to = float(j + 1) / PARTS;
			// Adjoining parts ask edge for the same fraction and so meet without a gap. The darker
			// right half makes the flat ribbon look folded.
			poly(kit, {edge(from, -1), edge(from, 0), edge(to, 0), edge(to, -1)}, colour);
			poly(kit, {edge(from, 0), edge(from, 1), edge(to, 1), edge(to, 0)}, colour.darkened(0.22f));
		}
		if (i % 2 == 0)  // a bubble that has caught on it
			kit.sphere(edge(0.45f + 0.07f * float(i), i < 3 ? -1.9f : 1.9f), 0.036f, "9fd4ec", 8, 5);
	}
	kit.sphere({0, 0.01f, 0.04f}, {0.13f, 0.04f, 0.06f}, look.c.darkened(0.45f), 10, 5);
}

// Ties an item name to its drawer and default colours, in the order c, c2, c3. Trash, newspaper
// and cd read all three, so keep three in those rows.
static constexpr Recipe rows[] = {
	{"bait", bait, {"c87a6a", "8a8a90"}},
	{"tackle", tackle, {"e8c040", "e0503a"}},
	{"trash", trash, {"8a8a7a", "a8a090", "c84a3a"}},
	{"driftwood", driftwood, {"b8a890", "d8ccb8"}},
	{"newspaper", newspaper, {"d8d0bc", "8a8680", "b8c0c8"}},
	{"glasses", glasses, {"5a5a62", "a8c8d8"}},
	{"cd", broken_disc, {"c8ccd8", "e0a0d0", "a0d0e0"}},
	{"seaweed", seaweed, {"4a7a3a", "6a9a4a"}},
	{"algae", algae, {"6ab04a", "8ad06a"}},
};
// constinit demands a constant initialiser, so the family is ready before any start-up code in
// other sources runs.
constinit const Family ItemModels::FISHING = rows;
