// What is set up or laid in the yard and stays there: pots, fences, paths, stairs, signs.
#include "models/items/machines.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// ---- pots

static void flower_tub(MeshKit& kit, const Look& look) {
	// Planted tub that pot hands over to. It goes through wood, metal and foliage and ends on
	// plain, because pot returns straight after it.
	const Colour c = look.c, c2 = look.c2, green = "5f9a4a", yellow = "f0c040";
	kit.kind = KIND_WOOD;
	lathe(kit, {}, {{0, 0}, {0.26f, 0}, {0.3f, 0.3f}, {0.28f, 0.3f}, {0, 0.26f}}, c,
		{.sides = 16, .stripes = {c, c.darkened(0.08f)}});
	kit.kind = KIND_METAL;
	// The wall widens from 0.26 to 0.3 over its height, so it measures 0.268 here and 0.292 at the
	// upper hoop. Both hoops sit 0.004 outside it; refit them if the profile changes.
	kit.torus({0, 0.06f, 0}, 0.272f, 0.012f, IRON, 16, 4);
	kit.torus({0, 0.24f, 0}, 0.296f, 0.012f, IRON, 16, 4);
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 7; ++i) {
		const vec3 out = around(i, 7);
		blade(kit, out * 0.1f + UP * 0.26f, out + UP * 1.2f, out + UP * 0.3f, 0.26f, 0.09f,
			i % 2 ? green.lightened(0.05f) : green, rounded, 0.3f);
	}
	kit.kind = KIND_PLAIN;
	// One colour for each of the six outer flowers, so the list and the loop below must stay the
	// same length.
	const Colour blooms[] = {c2, "f8f2e8", yellow, c2.lightened(0.15f), "b890e0", c2};
	for (int i = 0; i < 6; ++i) {
		const vec3 at = around(i, 6, 0.4f) * vec3(0.16f, 0, 0.15f) + UP * (0.42f + 0.06f * float(i % 2));
		// The stem starts at half the flower's distance from the middle, which makes the bunch
		// spread outwards as it rises.
		kit.rod({at.x / 2, 0.26f, at.z / 2}, at, 0.012f, 0.012f, green, 4);
		kit.sphere(at, {0.085f, 0.045f, 0.085f}, blooms[i], 8, 4, mat3(1), 0.1f);
		// The third flower is itself yellow, so its eye is orange; a yellow one would not show.
		kit.sphere(at + UP * 0.04f, {0.028f, 0.016f, 0.028f}, i == 2 ? Colour("e87a3a") : yellow, 6, 4);
	}
	kit.rod({0, 0.26f, 0}, {0, 0.52f, 0}, 0.012f, 0.012f, green, 4);
	kit.sphere({0, 0.52f, 0}, {0.075f, 0.045f, 0.075f}, c2);
	kit.sphere({0, 0.56f, 0}, {0.028f, 0.016f, 0.028f}, yellow, 6, 4);
}

static void pot(MeshKit& kit, const Look& look) {
	if (names(look, "tub_o_flowers") || names(look, "tub")) return flower_tub(kit, look);
	const Colour c = look.c, c2 = look.c2;
	// The profile climbs the outside, crosses the rim and drops inside to the soil. Nine points
	// make eight sections with a band for each, and the last, c2, is the soil. A new point needs a
	// new band, or the colours shift.
	lathe(kit, {},
		{{0, 0}, {0.17f, 0}, {0.18f, 0.02f}, {0.22f, 0.26f}, {0.26f, 0.27f}, {0.26f, 0.33f}, {0.23f, 0.34f},
			{0.215f, 0.31f}, {0, 0.29f}},
		c,
		{.sides = 16,
			.bands = {c.darkened(0.15f), c.darkened(0.05f), c, c.lightened(0.05f), c.lightened(0.08f), c,
				c.darkened(0.1f), c2}});
	for (int i = 0; i < 5; ++i)
		dot(kit, {-0.1f + 0.05f * float(i), 0.3f, 0.05f * std::sin(2 * float(i))}, UP, 0.025f, c2.lightened(0.12f),
			0.5f);
}

// ---- fences

struct Run {
	// Measured from the middle to one end, so rails are 2 * half long.
	float half;                // its length
	// Positions along x, with 0 at the middle of the run.
	std::vector<float> posts;  // where they stand
};

// A four-sided cone is a pyramid, turned 45 degrees to line up with a square post. The radius
// reaches the corners, so it is half the post's width times the root of two: 0.065 gives 0.092 for
// the wooden fence, 0.05 gives 0.071 for the gate.
static void post_cap(MeshKit& kit, vec3 at, float radius, float height, Colour colour) {
	kit.cone(at, radius, height, colour, 4, yawed(PI / 4));
}

static void wood_fence(MeshKit& kit, const Run& run, Colour c) {
	kit.kind = KIND_WOOD;
	for (const float y: {0.3f, 0.6f}) kit.box({0, y, 0}, {2 * run.half, 0.08f, 0.05f}, c.lightened(0.05f));
	for (const float x: run.posts) {
		kit.box({x, 0.38f, 0}, {0.13f, 0.76f, 0.13f}, c);
		post_cap(kit, {x, 0.76f, 0}, 0.092f, 0.1f, c.lightened(0.08f));
		// Nail heads at the two rail heights. The post's front is at 0.065, so at 0.067 they stand
		// slightly out of it.
		for (const float y: {0.3f, 0.6f}) kit.sphere({x, y, 0.067f}, {0.012f, 0.012f, 0.008f}, IRON, 4, 3);
	}
}
static void stone_fence(MeshKit& kit, const Run& run, Colour c) {
	kit.kind = KIND_STONE;
	rounded_box(kit, {0, 0.15f, 0}, {2 * run.half, 0.3f, 0.16f}, c.darkened(0.08f), {.edge = 0.3f});
	rounded_box(kit, {0, 0.47f, 0}, {2 * run.half, 0.08f, 0.14f}, c.lightened(0.05f), {.edge = 0.3f});
	for (const float x: run.posts)
		for (int j = 0; j < 3; ++j) {
			// Stones 0.24 tall are set 0.22 apart, so they overlap by 0.02 and leave no gap. Going
			// up they get narrower and turn a little more, and the middle one is shifted sideways,
			// for a hand-stacked look.
			const float f = float(j), odd = float(j % 2);
			rounded_box(kit, {x + 0.01f * odd, 0.12f + 0.22f * f, 0}, {0.26f - 0.02f * f, 0.24f, 0.26f - 0.02f * f},
				c.lightened(0.05f * odd), {.edge = 0.3f, .segments = 8, .rings = 4, .basis = yawed(0.1f * f)});
		}
}
static void iron_fence(MeshKit& kit, const Run& run, Colour c) {
	kit.kind = KIND_METAL;
	for (const float y: {0.18f, 0.7f}) kit.box({0, y, 0}, {2 * run.half, 0.04f, 0.04f}, c);
	// The cast drops any fraction: a run of 1 gives 8 bars, a run of 0.8 gives 6.4 and so 6.
	// Starting half a spacing in from the end keeps the rhythm of 0.125 going across two
	// full-length runs set side by side.
	for (int i = 0; i < int(2 * run.half / 0.125f); ++i) {
		const float x = -run.half + 0.0625f + 0.125f * float(i);
		kit.box({x, 0.4f, 0}, {0.025f, 0.8f, 0.025f}, c.lightened(0.05f));
		kit.cone({x, 0.8f, 0}, 0.03f, 0.07f, c.lightened(0.1f), 4);
	}
	for (const float x: run.posts) {
		kit.box({x, 0.45f, 0}, {0.07f, 0.9f, 0.07f}, c.darkened(0.1f));
		kit.sphere({x, 0.93f, 0}, 0.05f, c.lightened(0.15f), 8, 5);
	}
}
static void fence(MeshKit& kit, const Look& look) {
	static constexpr Form<void (*)(MeshKit&, const Run&, Colour)> forms[] = {{"wood", wood_fence, {"wood_fence"}},
		{"stone", stone_fence, {"stone_fence"}}, {"iron", iron_fence, {"iron_fence"}}};
	// A placed fence fills the whole tile and has one post in the middle, so that runs on
	// neighbouring tiles meet. Otherwise it is a shorter piece with two posts that looks complete
	// by itself. The forms leave their own kind set, hence the reset after the call.
	chosen(look, forms)(kit, look.placed ? Run{0.5f, {0}} : Run{0.4f, {-0.3f, 0.3f}}, look.c);
	kit.kind = KIND_PLAIN;
}

static void gate(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	kit.kind = KIND_WOOD;
	for (const float x: {-0.46f, 0.46f}) {
		kit.box({x, 0.42f, 0}, {0.1f, 0.84f, 0.1f}, c.darkened(0.05f));
		post_cap(kit, {x, 0.84f, 0}, 0.071f, 0.08f, c.lightened(0.05f));
	}
	for (const float y: {0.2f, 0.46f, 0.72f}) kit.box({0, y, 0}, {0.84f, 0.07f, 0.05f}, c.lightened(0.06f));
	// Slightly deeper than the rails and moved 0.003 forward, so the front faces do not coincide
	// and flicker.
	for (const float x: {-0.37f, 0.37f}) kit.box({x, 0.46f, 0.003f}, {0.07f, 0.6f, 0.052f}, c.lightened(0.03f));
	for (int i = 0; i < 3; ++i)
		kit.box({-0.19f + 0.19f * float(i), 0.46f, -0.015f}, {0.1f, 0.5f, 0.03f}, i % 2 ? c.lightened(0.1f) : c);
	// The brace spans the 0.52 between the bottom and top rails over the 0.74 between the
	// uprights. The angle is atan(0.52 / 0.74), about 0.6125, and the length about 0.9. Work both
	// out again if rails or uprights move.
	kit.box({0, 0.46f, 0.03f}, {0.9f, 0.06f, 0.03f}, c, rolled(0.6125f));
	kit.kind = KIND_METAL;
	for (const float y: {0.2f, 0.72f}) kit.box({-0.4f, y, 0.035f}, {0.12f, 0.03f, 0.01f}, IRON);
	kit.box({0.41f, 0.46f, 0.04f}, {0.1f, 0.04f, 0.025f}, IRON);
	kit.kind = KIND_PLAIN;
}

// ---- floors, a tile wide and t thick

static void planks(MeshKit& kit, float t, Colour c) {
	kit.kind = KIND_WOOD;
	for (int i = 0; i < 5; ++i) {
		const float z = -0.4f + 0.2f * float(i), seam = -0.2f + 0.4f * rnd(i, 3);
		const Colour board = c.lightened(0.05f * float(i % 2)).darkened(0.04f * rnd(i, 5));
		// Lays a piece of board between two x positions. Two pieces stop 0.005 short of the seam
		// on either side, which leaves a joint of 0.01, the same as between boards 0.19 wide set
		// 0.2 apart.
		const auto lay = [&](float from, float to, Colour colour) {
			kit.box({(from + to) / 2, t / 2, z}, {to - from, t, 0.19f}, colour);
		};
		lay(-0.5f, seam - 0.005f, board);
		lay(seam + 0.005f, 0.5f, board.darkened(0.05f));
	}
}
static void cobbles(MeshKit& kit, float t, Colour c) {
	// Bedding seen between the stones, half as thick as the floor. It is drawn before the switch
	// to stone and keeps the kind set on entry.
	kit.box({0, t / 4, 0}, {1, t / 2, 1}, c.darkened(0.35f));
	kit.kind = KIND_STONE;
	for (int i = 0; i < 4; ++i)
		for (int j = 0; j < 4; ++j) {
			const int n = 4 * i + j;
			// An even grid of 0.25 with a small random shift, while alternate rows are offset by
			// 0.08 to break up the straight joints. Stones 1.1 t tall centred at 0.55 t stand
			// exactly on the ground.
			const vec3 at(-0.375f + 0.25f * float(i) + 0.05f * (rnd(n, 3) - 0.5f) + (j % 2 ? -0.02f : 0.06f), 0.55f * t,
				-0.375f + 0.25f * float(j) + 0.05f * (rnd(n, 5) - 0.5f));
			rounded_box(kit, at, {0.21f, 1.1f * t, 0.2f}, c.lightened(0.1f * rnd(n, 7)).darkened(0.08f * rnd(n, 9)),
				{.edge = 0.45f, .segments = 8, .rings = 4, .basis = yawed(0.6f * rnd(n, 11))});
		}
}
static void stepping_stones(MeshKit& kit, float t, Colour c) {
	kit.kind = KIND_STONE;
	// Each entry packs x, z and radius into one vector, so .y is a position on the ground and .z
	// is the radius.
	constexpr vec3 stones[] = {{-0.22f, 0.22f, 0.2f}, {0.22f, 0.12f, 0.18f}, {-0.05f, -0.24f, 0.21f}};
	for (int i = 0; i < 3; ++i) {
		const float r = stones[i].z;
		lathe(kit, {stones[i].x, 0, stones[i].y},
			{{0, 0}, {r, 0}, {1.02f * r, 0.6f * t}, {0.9f * r, t}, {0, 1.05f * t}}, c.lightened(0.06f * float(i)),
			{.basis = stretched({1, 1, 0.85f}) * yawed(float(i)), .lobes = 5, .depth = 0.08f});
	}
}
static void straw(MeshKit& kit, float t, Colour c) {
	kit.box({0, 0.35f * t, 0}, {0.98f, 0.7f * t, 0.98f}, c);
	for (int i = 0; i < 24; ++i) {
		// Directions stay close to one angle, so the stalks lie roughly the same way. They are
		// centred at 0.72 t, just above the bed's top at 0.7 t.
		const vec3 along = around(0.3f + 0.5f * (rnd(i, 3) - 0.5f)) * 0.12f;
		const vec3 at(-0.36f + 0.72f * rnd(i, 5), 0.72f * t, -0.4f + 0.8f * rnd(i, 7));
		kit.rod(at - along, at + along, 0.014f, 0.014f, i % 2 ? c.darkened(0.25f) : c.lightened(0.25f), 3);
	}
}
static void crystals(MeshKit& kit, float t, Colour c) {
	kit.box({0, t / 4, 0}, {1, t / 2, 1}, "5a6a7a");
	kit.kind = KIND_GLASS;
	Points hexagon;
	for (int i = 0; i < 6; ++i) {
		const vec3 corner = around(i, 6, PI / 6) * 0.16f;
		hexagon.push_back({corner.x, corner.z});
	}
	// One crystal in the middle and six around it, all about 0.3 away: 0.15 and 0.26 give 0.3 as
	// well.
	constexpr vec2 places[] = {
		{0, 0}, {0.3f, 0}, {-0.3f, 0}, {0.15f, 0.26f}, {-0.15f, 0.26f}, {0.15f, -0.26f}, {-0.15f, -0.26f}};
	for (int i = 0; i < 7; ++i)
		kit.prism({places[i].x, 0.4f * t, places[i].y}, hexagon, 0.7f * t, c.lightened(0.08f * float(i % 3)));
}
static void path(MeshKit& kit, const Look& look) {
	static constexpr Form<void (*)(MeshKit&, float, Colour)> forms[] = {{"planks", planks, {"wood_floor"}},
		{"cobble", cobbles, {"cobblestone_path"}}, {"stepping", stepping_stones, {"stepping_stone_path"}},
		{"straw", straw, {"straw_floor"}}, {"crystal", crystals, {"crystal_path"}}};
	// Lies flat when placed. Otherwise the tile is tipped and drawn twice as thick, 0.06 instead
	// of 0.03, so that its surface and edge can be made out.
	const Pose pose(kit, leaned(look.placed ? 0 : 0.35f));
	chosen(look, forms)(kit, look.placed ? 0.03f : 0.06f, look.c);
	kit.kind = KIND_PLAIN;
}

// ---- and others

static void staircase(MeshKit& kit, const Look& look) {
	const Colour c = look.c, c2 = look.c2;
	kit.kind = KIND_STONE;
	for (int i = 0; i < 4; ++i) {
		// Steps rise by 0.14 while moving back by 0.2. Each block reaches down to the ground, so
		// the stairs are solid from the side.
		const float high = 0.14f * float(i + 1), z = 0.3f - 0.2f * float(i);
		kit.box({0, high / 2, z}, {0.8f, high, 0.2f}, c.lightened(0.04f * float(i % 2)));
		// The tread sinks 0.004 into its step and juts out 0.01 at the front and sides, so no
		// faces coincide.
		kit.box({0, high + 0.006f, z + 0.005f}, {0.82f, 0.02f, 0.21f}, c.lightened(0.15f));
	}
	kit.kind = KIND_WOOD;
	// Each pair holds a depth and a height. The sloping rail passes 0.465 and 0.895 at these
	// depths, so tops at 0.46 and 0.88 end inside it. Slope, rail height and posts have to change
	// together.
	for (const vec2 baluster: {vec2(0.35f, 0.46f), vec2(-0.35f, 0.88f)})
		kit.box({0.43f, baluster.y / 2, baluster.x}, {0.05f, baluster.y, 0.05f}, c2.darkened(0.1f));
	kit.box({0.43f, 0.68f, 0}, {0.06f, 0.05f, 0.9f}, c2, pitched(0.55f));
	kit.kind = KIND_PLAIN;
}

static void sign(MeshKit& kit, const Look& look) {
	const Colour c = look.c, ink = look.c2.darkened(0.3f);
	kit.kind = KIND_WOOD;
	kit.box({0, 0.4f, 0}, {0.08f, 0.8f, 0.08f}, c.darkened(0.15f));
	rounded_box(kit, {0, 0.72f, 0.02f}, {0.74f, 0.42f, 0.06f}, c, {.edge = 0.15f, .segments = 8, .rings = 4});
	for (const float y: {0.62f, 0.82f}) kit.box({0, y, 0.05f}, {0.7f, 0.016f, 0.008f}, c.darkened(0.3f));
	kit.kind = KIND_PLAIN;
	// The layers overlap in depth: the board's front is at 0.05, the paper reaches 0.064 and the
	// ink 0.071. Each stands clear of the one behind, and the paper hides the grooves where it
	// crosses them.
	kit.box({0, 0.72f, 0.058f}, {0.44f, 0.26f, 0.012f}, look.c3);
	for (int i = 0; i < 3; ++i)
		kit.box({-0.03f, 0.78f - 0.06f * float(i), 0.067f}, {i == 1 ? 0.24f : 0.3f, 0.02f, 0.008f}, ink);
	kit.sphere({0, 0.84f, 0.067f}, {0.02f, 0.02f, 0.012f}, "d8402a", 8, 5);
}

// Same layout as the fishing table, with Size::tiles added to every row. Sign is the one drawer
// here that reads c3, so its row needs three colours.
static constexpr Recipe rows[] = {
	{"pot", pot, {"c8704a", "8a5a3a"}, Size::tiles},
	{"fence", fence, {"a8764a"}, Size::tiles},
	{"gate", gate, {"a8764a"}, Size::tiles},
	{"path", path, {"b08a5a"}, Size::tiles},
	{"staircase", staircase, {"9a9690", "a8764a"}, Size::tiles},
	{"sign", sign, {"a8764a", "8a6a44", "f0e8d0"}, Size::tiles},
};
constinit const Family ItemModels::FIXTURES = rows;
