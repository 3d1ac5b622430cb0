// Fruit in the hand: apples and their like, berries, bunches, melons, star fruit.
#include "models/items/kit.h"

using namespace ItemModels;

using Draw = void (*)(MeshKit&, const Look&);

// The top of most fruit.
static void stalk_and_leaf(MeshKit& kit, float top, vec2 size, Colour green, Colour stalk) {
	// The callers pass a height 0.01 to 0.02 below the real top of the fruit, so the foot of the
	// stalk is buried and no gap shows when the fruit tilts.
	kit.rod({0, top, 0}, {0.015f, top + 0.08f, 0}, 0.016f, 0.013f, stalk, 5);
	// Starts a little over halfway up the stalk, moved sideways by the stalk's own slant.
	leaf(kit, {0.008f, top + 0.045f, 0}, size.x, size.y, green, 0.2f, -1.08f);
}

static void apple(MeshKit& kit, const Look& look) {
	const Colour c = look.c, sun = "f0d060";
	// The profile passes its highest point at 0.44 and comes down to 0.39 on the axis, which makes
	// the dimple. Nine points leave eight stretches, one band for each, so a point added here
	// needs a band too.
	lathe(kit, {},
		{{0, 0.03f}, {0.1f, 0}, {0.2f, 0.05f}, {0.26f, 0.17f}, {0.255f, 0.3f}, {0.2f, 0.4f}, {0.11f, 0.44f},
			{0.045f, 0.415f}, {0, 0.39f}},
		c,
		{.sides = 16,
			.bands = {c.darkened(0.06f), c, c, c.lightened(0.05f), c.mixed(sun, 0.12f), c.mixed(sun, 0.18f), c, c}});
	// Begins at 0.37, below the floor of the dimple, so that it grows out of the flesh.
	tube(kit, {{0, 0.37f, 0}, {0.01f, 0.45f, 0}, {0.04f, 0.5f, 0}}, {0.016f, 0.012f}, "6a5230", {.sides = 5});
	leaf(kit, {0.014f, 0.455f, 0}, 0.2f, 0.075f, look.c2, 0.2f, -1.05f);
}

static void tomato(MeshKit& kit, const Look& look) {
	// Twenty sides over five lobes give each lobe four sides, enough to round it evenly.
	lathe(kit, {},
		{{0, 0.02f}, {0.12f, 0}, {0.22f, 0.05f}, {0.27f, 0.14f}, {0.265f, 0.24f}, {0.2f, 0.31f}, {0.1f, 0.345f},
			{0, 0.34f}},
		look.c, {.sides = 20, .lobes = 5, .depth = 0.08f});
	kit.kind = KIND_FOLIAGE;
	for (int i = 0; i < 5; ++i)
		blade(kit, {0, 0.34f, 0}, around(i, 5, 0.3f) + vec3(0, 0.3f, 0), UP, 0.14f, 0.04f, look.c2, pointed, 0.3f);
	kit.kind = KIND_PLAIN;
	kit.rod({0, 0.33f, 0}, {0.015f, 0.41f, 0}, 0.018f, 0.013f, look.c2.darkened(0.15f), 5);
}

static void orange(MeshKit& kit, const Look& look) {
	const vec3 centre(0, 0.25f, 0);
	kit.sphere(centre, {0.25f, 0.24f, 0.25f}, look.c, 14, 9, mat3(1), 0.02f);
	for (int i = 0; i < 10; ++i) {
		const float up = 0.12f + 0.26f * rnd(i, 4) - centre.y;
		// The root keeps each pore 0.25 from the centre whatever its height: 0.1 above the middle,
		// it goes out by 0.229. With rnd() between 0 and 1 the height stays within 0.14 of the
		// middle, so the root is not taken of a negative number.
		spot(kit, centre, around(i, 10) * std::sqrt(0.0625f - up * up) + vec3(0, up, 0), vec2(0.012f),
			look.c.darkened(0.1f));
	}
	stalk_and_leaf(kit, 0.47f, {0.2f, 0.07f}, look.c2, "6a5a30");
}

static void peach(MeshKit& kit, const Look& look) {
	const Colour c = look.c, blush = "e0503a";
	lathe(kit, {},
		{{0, 0.02f}, {0.12f, 0}, {0.22f, 0.06f}, {0.255f, 0.18f}, {0.24f, 0.3f}, {0.17f, 0.4f}, {0.07f, 0.45f},
			{0, 0.46f}},
		c,
		{.sides = 18,
			.bands = {c, c, c.mixed(blush, 0.12f), c.mixed(blush, 0.22f), c.mixed(blush, 0.3f), c.mixed(blush, 0.3f),
				c.mixed(blush, 0.3f)},
			.lobes = 2,
			.depth = 0.08f});
	Path cleft;
	for (int i = 0; i < 9; ++i) {
		// An angle down from straight up: nine steps lead from 0.3 to 1.82 radians, from beside
		// the stalk over the front to just below the middle.
		const float down = 0.3f + 0.19f * float(i);
		// The kit itself can be measured here, since the cleft is drawn only once its whole path
		// is known. Each point is lifted 0.002 off the skin so that the line does not sink in.
		const auto [at, normal] = skin(kit, {0, 0.2f, 0}, {0, std::cos(down), std::sin(down)});
		cleft.push_back(at + normal * 0.002f);
	}
	tube(kit, cleft, {0.008f, 0.004f}, c.mixed(blush, 0.5f).darkened(0.15f), {.sides = 4});
	stalk_and_leaf(kit, 0.45f, {0.22f, 0.075f}, look.c2, "6a5a30");
}

static void plum(MeshKit& kit, const Look& look) {
	const vec3 centre(0, 0.27f, 0);
	kit.sphere(centre, {0.21f, 0.27f, 0.2f}, look.c, 14, 9);
	spot(kit, centre, {-0.07f, 0.09f, 0.13f}, {0.07f, 0.09f}, look.c.lightened(0.18f));
	stalk_and_leaf(kit, 0.52f, {0.2f, 0.065f}, look.c2, "6a5a30");
}

static void pomegranate(MeshKit& kit, const Look& look) {
	kit.sphere({0, 0.24f, 0}, {0.26f, 0.24f, 0.26f}, look.c, 14, 9, mat3(1), 0.03f);
	kit.cylinder({0, 0.44f, 0}, 0.07f, 0.06f, 0.05f, look.c.darkened(0.12f), 8);
	// The points stand in a ring of 0.045, within the collar's narrower radius of 0.06. This crown
	// takes the place of the stalk and leaf of the other fruit.
	for (int i = 0; i < 6; ++i)
		kit.cone(around(i, 6) * 0.045f + vec3(0, 0.485f, 0), 0.025f, 0.07f, look.c.darkened(0.2f), 4);
}

static void gem_berry(MeshKit& kit, const Look& look) {
	// Remembers where the berry begins, so that the loop below leaves alone whatever the kit
	// already held.
	const size_t start = kit.corners.size();
	kit.kind = KIND_GLASS;
	kit.sphere({0, 0.26f, 0}, {0.25f, 0.26f, 0.25f}, look.c, 7, 5);
	kit.kind = KIND_PLAIN;
	// Takes the corners in threes, one triangle at a time; the test on i + 2 keeps it from reading
	// past the end.
	for (size_t i = start; i + 2 < kit.corners.size(); i += 3) {  // cut like a gem: flat faces, some lit from within
		// This pointer stays good because nothing is added to the corners inside the loop.
		MeshKit::Corner* face = &kit.corners[i];
		const vec3 normal = glm::normalize(face[0].normal + face[1].normal + face[2].normal);
		// The triangle's number modulo five: the corner at 24 past the start belongs to triangle
		// 8, which gives 3, the lighter tone. Zero gives the glint, the other three remainders the
		// plain colour.
		const int glint = int(i - start) / 3 % 5;
		for (int j = 0; j < 3; ++j) {
			// One shared normal on all three corners makes the light break at the edges instead of
			// running smoothly over them.
			face[j].normal = normal;
			face[j].colour = glint == 0 ? look.c.mixed(look.c2, 0.7f) : glint == 3 ? look.c.lightened(0.12f) : look.c;
		}
	}
	// Added after the loop, or stalk and leaf would be cut into facets and recoloured too.
	stalk_and_leaf(kit, 0.5f, {0.2f, 0.07f}, "5f9a4a", "6a5a30");
}

static void round(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"apple", apple, {"apple"}},
		{"tomato", tomato, {"tomato"}},
		{"orange", orange, {"orange"}},
		{"peach", peach, {"peach", "apricot"}},
		{"plum", plum, {"wild_plum"}},
		{"pomegranate", pomegranate, {"pomegranate"}},
		{"gem", gem_berry, {"sweet_gem_berry"}},
	};
	const Draw draw = chosen(look, forms);
	// Tilts the tomato the other way from the rest. The pose is set before drawing and has to last
	// until the fruit is done.
	const Pose pose(kit, leaned(draw == tomato ? -0.25f : 0.25f));  // a tomato is known by its star
	draw(kit, look);
}

static void grapes(MeshKit& kit, const Look& look) {
	struct Row {
		float height, radius;
		int count;
	};
	// Rows from top to bottom, 18 berries in all. The last has radius 0 and a single berry, the
	// tip on the axis. The loop below counts to five by hand, so a new row has to be added there
	// as well.
	static constexpr Row bunch[] = {
		{0.5f, 0.15f, 5}, {0.39f, 0.13f, 5}, {0.28f, 0.1f, 4}, {0.18f, 0.06f, 3}, {0.08f, 0, 1}};
	const Pose pose(kit, leaned(0.3f) * rolled(0.12f));
	const vec3 size(0.078f, 0.082f, 0.078f);
	kit.sphere({0, 0.37f, 0}, {0.11f, 0.2f, 0.11f}, look.c.darkened(0.25f), 7, 5);  // nobody looks through it
	for (int r = 0; r < 5; ++r)
		for (int j = 0; j < bunch[r].count; ++j)
			kit.sphere(around(j, bunch[r].count, 0.7f * float(r)) * bunch[r].radius + vec3(0, bunch[r].height, 0), size,
				(j + r) % 3 == 0 ? look.c.lightened(0.07f) : look.c.darkened(j % 2 ? 0.04f : 0), 7, 4);
	// One more berry at the front, outside the rows.
	kit.sphere({-0.02f, 0.37f, 0.1f}, size, look.c.lightened(0.04f), 7, 4);
	tube(kit, {{0, 0.56f, 0}, {0.02f, 0.64f, 0}, {0.07f, 0.69f, 0}}, {0.018f, 0.012f}, look.c3);
	leaf(kit, {0.03f, 0.64f, 0}, 0.26f, 0.12f, look.c2, 0.15f, -1.05f);
}

static void hop_cone(MeshKit& kit, const Look& look) {
	kit.sphere({0, 0.24f, 0}, {0.045f, 0.23f, 0.045f}, look.c.darkened(0.15f), 7, 5);
	for (int n = 0; n < 5; ++n) {
		// The size of the scales swells and falls along the cone: about 0.079 at the bottom, 0.109
		// in the middle ring, 0.056 at the top. Dividing by 4.5 instead of 4 stops the sine short
		// of zero, so the top ring keeps some width.
		const float size = 0.035f + 0.075f * std::sin(PI * (0.2f + 0.8f * float(n) / 4.5f));
		for (int j = 0; j < 5; ++j) {
			// A turn of 0.6 is nearly half the step between five scales, so each ring covers the
			// gaps of the one below.
			const vec3 out = around(j, 5, 0.6f * float(n));
			// Scales hang down and outwards. Their length of 0.11 is more than the 0.075 between
			// rings, so they overlap like tiles.
			blade(kit, out * (0.4f * size) + vec3(0, 0.11f + 0.075f * float(n), 0), out * 0.6f - UP,
				out + vec3(0, 0.3f, 0), 0.11f, 0.75f * size, look.c.lightened((j + n) % 2 ? 0.05f : 0), rounded, 0.4f);
		}
	}
	kit.rod({0, 0.4f, 0}, {0, 0.48f, 0}, 0.014f, 0.011f, look.c2.darkened(0.2f), 5);
}

static void hops(MeshKit& kit, const Look& look) {
	for (const float side: {-1.f, 1.f}) {
		// The sign mirrors the tilt and sets the cones apart: one hangs at (-0.1, 0.05, 0.04), the
		// other at (0.1, 0.07, -0.04). Each pose ends with its pass, so the second is not built on
		// the first, and the vine below is drawn untilted.
		const Pose pose(kit, rolled(-0.35f * side) * pitched(0.2f), {0.1f * side, 0.06f + 0.01f * side, -0.04f * side});
		hop_cone(kit, look);
	}
	tube(kit, {{-0.26f, 0.49f, 0.12f}, {-0.02f, 0.56f, 0.02f}, {0.26f, 0.52f, 0.05f}}, {0.016f, 0.012f},
		look.c2.darkened(0.2f), {.sides = 5});
	leaf(kit, {-0.02f, 0.55f, 0.02f}, 0.25f, 0.1f, look.c2, 0, -1);
}

static void ancient_fruit(MeshKit& kit, const Look& look) {
	static constexpr vec3 hanging[] = {{-0.14f, 0.14f, 0.05f}, {-0.02f, 0.24f, 0.06f}, {0.05f, 0.14f, 0.07f},
		{0.12f, 0.29f, 0.05f}, {0.18f, 0.34f, -0.01f}};
	tube(kit, {{-0.28f, 0.1f, -0.02f}, {-0.05f, 0.3f, -0.02f}, {0.2f, 0.42f, -0.04f}}, {0.02f, 0.013f}, look.c3);
	for (int i = 0; i < 5; ++i) {
		// Inside this loop the name hides the function skin(), which cannot be called here.
		const Colour skin = look.c.lightened(i % 2 ? 0.06f : 0);
		kit.kind = KIND_GLASS;
		kit.sphere(hanging[i], {0.085f, 0.1f, 0.085f}, skin, 10, 6, rolled(0.3f));
		kit.kind = KIND_GLOW;
		spot(kit, hanging[i], {-0.02f, 0.04f, 0.075f}, vec2(0.018f), look.c.lightened(0.5f));
	}
	leaf(kit, {0.2f, 0.42f, -0.04f}, 0.24f, 0.08f, look.c2, 0, -0.9f);
	leaf(kit, {-0.2f, 0.15f, -0.02f}, 0.2f, 0.07f, look.c2.darkened(0.06f), 0, 0.8f);
}

static void bunch(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"grape", grapes, {"grape"}}, {"hops", hops, {"hops"}}, {"ancient", ancient_fruit, {"ancient_fruit"}}};
	chosen(look, forms)(kit, look);
}

// A half disc of flesh between two cuts, its round side up.
static void melon_slice(MeshKit& kit, const Look& look) {
	// The first is a point within the slice, halfway through its thickness; the helpers take it to
	// tell which way is out. The second leads from the front cut to the back one.
	const vec3 inside(0, 0.08f, -0.03f), back(0, 0, -0.06f);
	const auto at = [](int i, float radius) {
		// Six steps cover the half circle: 0 is the right end, 3 the top and 6 the left end.
		const float angle = PI * float(i) / 6;
		return vec3(std::cos(angle) * radius, std::sin(angle) * radius, 0);
	};
	const float rim = 0.19f, flesh = 0.82f * rim;
	for (int i = 0; i < 6; ++i) {
		// The same offset serves as the middle of the cut and as the shift of its edge, so one
		// body draws front and back.
		for (const vec3 side: {vec3(0), back}) {
			tri_out(kit, side, at(i, flesh) + side, at(i + 1, flesh) + side, look.c2, inside);
			quad_out(kit, at(i, flesh) + side, at(i, rim) + side, at(i + 1, rim) + side, at(i + 1, flesh) + side,
				"f4f0d0", inside);
		}
		quad_out(
			kit, at(i, rim), at(i + 1, rim), at(i + 1, rim) + back, at(i, rim) + back, look.c.darkened(0.05f), inside);
	}
	// Closes the flat side in one piece, from end to end. Without it one could look into the slice
	// from below.
	quad_out(kit, at(0, rim), at(6, rim), at(6, rim) + back, at(0, rim) + back, look.c2.darkened(0.1f), inside);
}

static void whole_melon(MeshKit& kit, const Look& look) {
	const Colour c = look.c, c3 = look.c3;
	const Pose pose(kit, rolled(0.3f) * leaned(0.2f), {0, 0.05f, 0});
	constexpr int RINGS = 16;
	Points round;
	for (int i = 0; i <= RINGS; ++i) {
		// Steps by even angles from bottom to top, so points crowd where the curve is tight. Step
		// 8 of 16 gives the widest place, 0.318 at height 0.245.
		const float turn = PI * float(i) / RINGS;
		round.push_back({0.318f * std::sin(turn), 0.245f * (1 - std::cos(turn))});
	}
	// In floating point the sine of PI is not quite zero, so the ends are put exactly on the axis,
	// where the melon closes.
	round.front().x = round.back().x = 0;
	// Six stripes go four times into 24 sides, so the pattern meets itself without a seam.
	lathe(kit, {}, round, c, {.sides = 24, .stripes = {c3, c3, c, c.lightened(0.05f), c.lightened(0.05f), c}});
	tube(kit, {{0, 0.47f, 0}, {0.01f, 0.53f, 0}, {0.05f, 0.57f, 0}}, {0.022f, 0.014f}, "6a7a3a");
	tube(kit, {{0.03f, 0.52f, 0}, {-0.07f, 0.56f, 0.05f}, {-0.11f, 0.53f, 0.09f}}, {0.007f, 0.005f}, c3,
		{.sides = 4, .caps = false});
	leaf(kit, {0.02f, 0.52f, 0}, 0.24f, 0.1f, c3.lightened(0.1f), 0.3f, -1.2f);
}

static void melon(MeshKit& kit, const Look& look) {
	whole_melon(kit, look);
	// The pose of the whole melon ended when its function returned, so this one places the slice
	// by itself, enlarged 1.25 times and in front.
	const Pose pose(kit, yawed(0.2f) * leaned(0.35f) * 1.25f, {0.15f, 0, 0.31f});  // leans against it
	melon_slice(kit, look);
}

// Five ribs run from the stalk to the tip.
static void whole_starfruit(MeshKit& kit, const Look& look) {
	const Colour c = look.c, rib = c.mixed(look.c2, 0.35f);
	// Five lobes over 20 sides give four sides to a rib, and there are four stripes, so each rib
	// is coloured alike. Change sides, lobes and stripes together.
	lathe(kit, {}, {{0, 0}, {0.1f, 0.03f}, {0.19f, 0.16f}, {0.2f, 0.32f}, {0.12f, 0.48f}, {0, 0.52f}}, c,
		{.sides = 20, .lobes = 5, .depth = 0.52f, .stripes = {rib, c, c.darkened(0.25f), c}});
	kit.rod({0, 0.5f, 0}, {0.02f, 0.6f, 0}, 0.018f, 0.014f, look.c2.darkened(0.2f), 5);
}

// As one sees them on their plant: from above each is a star.
static void hanging_star(MeshKit& kit, const Look& look) {
	const Points outline = star_outline(5, 0.25f, 0.12f);
	const vec3 inside(0, 0.08f, 0);
	for (size_t i = 0; i < outline.size(); ++i) {
		// The remainder joins the last point to the first and so closes the star.
		const vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
		// The flat outline is laid down: its second coordinate becomes depth, and the height is
		// the same all round.
		const vec3 a(from.x, 0.08f, from.y), b(to.x, 0.08f, to.y);
		// Facets rise to a peak at 0.17 above the outline and meet at 0 below it. Above, the tones
		// alternate from facet to facet, which makes the arms look ridged.
		tri_out(kit, {0, 0.17f, 0}, a, b, i % 2 ? look.c : look.c.lightened(0.3f), inside);
		tri_out(kit, {0, 0, 0}, a, b, look.c.mixed(look.c2, 0.4f), inside);
	}
}

// One lies behind a slice of another.
static void star_fruit(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.55f));
	{
		// The braces end this pose before the slice is drawn; the lean outside them holds for
		// both.
		const Pose lies(kit, rolled(-0.9f) * 1.15f, {-0.26f, 0.3f, -0.14f});
		whole_starfruit(kit, look);
	}
	const vec3 middle(-0.04f, 0.24f, 0.12f);
	slab(kit, middle, star_outline(5, 0.27f, 0.13f), 0.1f, look.c.mixed(look.c2, 0.45f));
	// The pale flesh is smaller but thicker than the star behind it, so it stands out 0.015 on
	// each face and leaves a rim of skin.
	slab(kit, middle, star_outline(5, 0.23f, 0.105f), 0.13f, look.c.lightened(0.45f));
	for (int i = 0; i < 5; ++i) {
		// Starts straight up and goes round in steps of 72 degrees.
		const float turn = PI / 2 + 2 * PI * float(i) / 5;
		// The seeds sit at 0.066, just over the flesh, whose face is at 0.065. The roll turns
		// their long side outwards and is zero for the one at the top.
		kit.sphere(middle + vec3(std::cos(turn), std::sin(turn), 0) * 0.07f + vec3(0, 0, 0.066f),
			{0.016f, 0.03f, 0.012f}, look.c3, 6, 4, rolled(turn - PI / 2));
	}
}

static void starfish(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.9f));
	slab(kit, {0, 0.34f, 0}, star_outline(5, 0.34f, 0.13f), 0.07f, look.c);
	// Its front reaches 0.05, past the 0.035 of the larger star, and so makes a raised middle for
	// the dots, which lie at 0.052.
	slab(kit, {0, 0.34f, 0.03f}, star_outline(5, 0.25f, 0.09f), 0.04f, look.c.lightened(0.06f));
	for (int arm = 0; arm < 5; ++arm)
		for (int i = 0; i < 3; ++i) {
			// Three dots to an arm, at 0.07, 0.14 and 0.21 from the centre, smaller towards the
			// tip.
			const float angle = PI / 2 + 2 * PI * float(arm) / 5, out = 0.07f * float(i + 1);
			dot(kit, {std::cos(angle) * out, 0.34f + std::sin(angle) * out, 0.052f}, {0, 0, 1},
				0.02f - 0.003f * float(i), look.c2, 0.6f);
		}
}

static void star(MeshKit& kit, const Look& look) {
	static constexpr Form<Draw> forms[] = {
		{"fruit", star_fruit, {"starfruit"}}, {"starfish", starfish, {"dried_starfish"}}};
	chosen(look, forms)(kit, look);
}

// The whole melon has nullptr as its second colour because its drawing does not read one; the
// place has to be kept so that the third stays third.
static constexpr Recipe rows[] = {
	{"round", round, {"e0503a", "5f9a4a", "7a5230"}},
	{"bunch", bunch, {"7a4a9a", "6f9a4a", "7a5230"}},
	{"melon", melon, {"9ac05a", "f0a070", "5f8a3a"}},
	{"whole_melon", whole_melon, {"9ac05a", nullptr, "5f8a3a"}},  // on its plant nobody has cut it
	{"hanging_star", hanging_star, {"f8d834", "8ab040"}},
	{"star", star, {"f0d040", "8ab040", "7a5230"}},
};
constinit const Family ItemModels::FRUIT = rows;
