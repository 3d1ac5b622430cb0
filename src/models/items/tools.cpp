// Hand tools. They look the same at every level of upgrade.
#include "models/items/tools.h"

using namespace ItemModels;

// Stands on the origin and rises along y, so the tools place their heads by height on it. It
// leaves the kind plain, hence callers choose metal after it, not before.
static void handle(MeshKit& kit, float length, Colour wood, float r = 0.028f) {
	kit.kind = KIND_WOOD;
	// The middle is off the axis by 0.006, which gives the wood a slight bow.
	tube(kit, {{0, 0, 0}, {0.006f, length / 2, 0}, {0, length, 0}}, {1.1f * r, r, 0.95f * r}, wood, {.sides = 7});
	kit.kind = KIND_PLAIN;
	kit.cylinder({}, 1.3f * r, 1.3f * r, 0.11f, wood.darkened(0.3f), 7);
}

static void hoe(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, tool_pose());
	handle(kit, 0.74f, look.c2);
	kit.kind = KIND_METAL;
	kit.cylinder({0, 0.66f, 0}, 0.036f, 0.036f, 0.09f, c.darkened(0.25f));
	tube(kit, {{0, 0.72f, 0}, {0.04f, 0.83f, 0}, {0.16f, 0.87f, 0}, {0.27f, 0.82f, 0}}, {0.026f}, c.darkened(0.15f));
	// The broad blade hangs off the end of the neck, across the handle.
	const Pose hanging(kit, rolled(0.1f) * yawed(-0.7f), {0.27f, 0.82f, 0});
	slab(kit, {}, {{-0.11f, 0.02f}, {0.11f, 0.02f}, {0.16f, -0.26f}, {-0.16f, -0.26f}}, 0.03f, c);
	// The bright edge straddles the blade's lower end at -0.26. Being 0.004 thicker, it stands out
	// by 0.002 on either face.
	kit.box({0, -0.265f, 0}, {0.32f, 0.035f, 0.034f}, c.lightened(0.25f));
	kit.kind = KIND_PLAIN;
}

static void axe(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	// Where the head sits on the handle; both outlines below are given from this point.
	const vec3 eye(0, 0.64f, 0);
	const Pose pose(kit, tool_pose());
	handle(kit, 0.74f, look.c2);
	kit.kind = KIND_METAL;
	slab(kit, eye,
		{{-0.07f, 0.08f}, {0.06f, 0.07f}, {0.22f, 0.16f}, {0.24f, -0.14f}, {0.06f, -0.07f}, {-0.07f, -0.08f}}, 0.07f,
		c);
	// Laid over the cutting side of the head and slightly thicker than it, so its faces do not
	// coincide with those beneath.
	slab(kit, eye, {{0.19f, 0.14f}, {0.245f, 0.155f}, {0.255f, -0.135f}, {0.2f, -0.12f}}, 0.074f, c.lightened(0.25f));
	kit.box({-0.1f, 0.64f, 0}, {0.07f, 0.12f, 0.075f}, c.darkened(0.12f));
	kit.kind = KIND_PLAIN;
}

// The head is one tube along a shallow arch, thick at the handle and thin at both ends. It has one
// radius for each of its 11 points, so both lists must grow together.
static void pickaxe(MeshKit& kit, const Look& look) {
	const Pose pose(kit, tool_pose());
	handle(kit, 0.74f, look.c2);
	Path head;
	std::vector<float> radii;
	for (int i = -5; i <= 5; ++i) {
		const float t = float(i) / 5;
		// Drops with the square of the distance: 0.7 in the middle, 0.59 at the tips.
		head.push_back({0.32f * t, 0.7f - 0.11f * t * t, 0});
		// From 0.053 in the middle to 0.008 at the tips. The absolute value keeps the base of the
		// power between 0 and 1 on both halves.
		radii.push_back(0.008f + 0.045f * std::pow(1 - std::abs(t), 0.7f));
	}
	kit.kind = KIND_METAL;
	tube(kit, head, radii, look.c, {.sides = 7});
	kit.box({0, 0.7f, 0}, {0.08f, 0.09f, 0.08f}, look.c.darkened(0.2f));
	kit.kind = KIND_PLAIN;
}

// The blade is built like a swept sword: sections at right angles to a curved centre line, joined
// by flat pieces between neighbours.
static void scythe(MeshKit& kit, const Look& look) {
	const Pose pose(kit, tool_pose(-0.45f));
	const vec3 top(0.02f, 0.8f, 0);
	kit.kind = KIND_WOOD;
	tube(kit, {{0, 0, 0}, {0.04f, 0.3f, 0}, {-0.02f, 0.6f, 0}, top}, {0.028f, 0.024f}, look.c2, {.sides = 7});
	kit.rod({0.03f, 0.36f, 0}, {0.12f, 0.4f, 0}, 0.02f, 0.018f, look.c2.darkened(0.2f));
	kit.kind = KIND_METAL;
	vec3 outer, inner;
	for (int i = 0; i < 10; ++i) {
		// The added 0.004 keeps the tip from shrinking to nothing, as the power is 0 there.
		const float t = float(i) / 9, width = 0.08f * std::pow(1 - t, 0.8f) + 0.004f;
		const vec3 centre = top + vec3(-0.46f * t, 0.06f * t - 0.14f * t * t, 0);
		// Derivative of the centre line above, so the two must be changed together. The normal
		// points mostly down, which puts the outer side, with four fifths of the width, on top.
		const vec3 d = glm::normalize(vec3(-0.46f, 0.06f - 0.28f * t, 0)), normal(-d.y, d.x, 0);
		const vec3 next_outer = centre - normal * width, next_inner = centre + normal * (0.25f * width);
		if (i > 0) slab_quad(kit, {inner, outer, next_outer, next_inner}, 0.012f, look.c.lightened(i % 2 ? 0 : 0.06f));
		outer = next_outer;
		inner = next_inner;
	}
	// Covers the joint where the blade's blunt start meets the end of the pole.
	kit.sphere(top, {0.045f, 0.05f, 0.045f}, look.c.darkened(0.25f), 8, 5);
	kit.kind = KIND_PLAIN;
}

static void watering_can(MeshKit& kit, const Look& look) {
	const Colour c = look.c, c2 = look.c2;
	const Pose pose(kit, yawed(-0.3f) * pitched(-0.12f));
	kit.kind = KIND_METAL;
	// Seven points of the profile make six bands, and the colours are given from the bottom up.
	// The third, which is the tall side wall, gets the second colour.
	lathe(kit, {-0.08f, 0, 0},
		{{0, 0}, {0.19f, 0}, {0.2f, 0.03f}, {0.2f, 0.26f}, {0.17f, 0.3f}, {0.08f, 0.33f}, {0, 0.335f}}, c,
		{.sides = 14, .bands = {c.darkened(0.15f), c, c2, c, c.lightened(0.05f), c.lightened(0.08f)}});
	// Starts 0.16 from the can's axis, inside the wall at 0.2, so no gap shows where the spout
	// leaves it.
	tube(kit, {{0.08f, 0.06f, 0}, {0.22f, 0.18f, 0}, {0.34f, 0.34f, 0}}, {0.042f, 0.034f, 0.028f}, c, {.sides = 8});
	// The rose opens from 0.028, the radius at the spout's end, and its axis is tipped to carry on
	// the spout's slope.
	lathe(kit, {0.34f, 0.34f, 0}, {{0.028f, 0}, {0.06f, 0.06f}, {0.066f, 0.085f}, {0, 0.09f}}, c2,
		{.basis = basis_y({0.62f, 0.78f, 0})});
	tube(kit, {{-0.24f, 0.24f, 0}, {-0.2f, 0.44f, 0}, {-0.04f, 0.47f, 0}, {0.04f, 0.32f, 0}}, {0.024f}, c2,
		{.caps = false});
	kit.kind = KIND_PLAIN;
}

// ---- rods: each has its own pole and reel, so that one knows it in a slot

constexpr Colour LINE = "8d938c";  // seen in a pale slot, where a white one would leave a mere stick

// Draws the line from the tip to the float, then the float with its coloured cap. It leaves the
// kind plain, which the rods rely on when they end with it.
static void line_and_float(MeshKit& kit, vec3 tip, vec3 bobber, float size, Colour colour) {
	// Lowers just the two inner points, so the line hangs a little while its ends stay where they
	// are tied.
	const vec3 sag(0, -0.02f, 0);
	kit.kind = KIND_PLAIN;
	tube(kit, {tip, glm::mix(tip, bobber, 0.4f) + sag, glm::mix(tip, bobber, 0.8f) + sag, bobber}, {0.013f}, LINE,
		{.sides = 4});
	kit.sphere(bobber, size, "f4f0e6", 10, 6);
	// The cap is shaped for a ball of radius 0.05 and scaled to the real one: a size of 0.07 makes
	// it 1.4 times as large. Its rim at 0.052 keeps it just outside the ball.
	const Pose pose(kit, mat3(size / 0.05f), bobber);
	lathe(kit, {}, {{0.052f, 0}, {0.046f, 0.025f}, {0.027f, 0.045f}, {0, 0.053f}}, colour);
}

static void reel(MeshKit& kit, vec3 at, float radius, Colour colour) {
	kit.kind = KIND_METAL;
	// The turn lays the cylinder's axis along z. It starts 0.04 behind the given point and is 0.08
	// long, so the reel is centred on the pole's plane.
	kit.cylinder(at - vec3(0, 0, 0.04f), radius, radius, 0.08f, colour, 14, true, pitched(PI / 2));
	kit.cylinder(
		at + vec3(0, 0, 0.04f), 0.6f * radius, 0.6f * radius, 0.015f, colour.darkened(0.3f), 12, true, pitched(PI / 2));
	const vec3 crank = at + vec3(0.9f * radius, 0.5f * radius, 0.07f);
	kit.rod(at + vec3(0, 0, 0.06f), crank, 0.012f, 0.012f, colour.darkened(0.2f), 5);
	kit.sphere(crank, 0.022f, colour.darkened(0.4f), 6, 4);
}

// A branch, tied to a string.
static void first_rod(MeshKit& kit, const Look& look) {
	// The branch ends here and the line begins here, so both use the same point.
	const vec3 tip(0.04f, 0.74f, 0);
	kit.kind = KIND_WOOD;
	tube(kit, {{0.03f, 0, 0}, {-0.02f, 0.2f, 0}, {0.035f, 0.4f, 0}, {-0.01f, 0.58f, 0}, tip}, {0.05f, 0.022f}, look.c);
	tube(kit, {{-0.015f, 0.22f, 0}, {-0.07f, 0.29f, 0}}, {0.026f, 0.018f}, look.c);
	line_and_float(kit, tip, {0.34f, 0.44f, 0}, 0.07f, "e0503a");
}

// A chain of straight rods along a gentle curve, with a knot over every joint.
static void bamboo_rod(MeshKit& kit, const Look& look) {
	constexpr int PARTS = 6;
	const auto at = [](float t) { return vec3(0.1f * t * t, 1.02f * t, 0); };
	kit.kind = KIND_WOOD;
	for (int i = 0; i < PARTS; ++i) {
		// Parts start thinner by about 0.0043 each and taper by 0.004 themselves, so neighbours
		// nearly match and the wider knot hides the rest. The first starts at 0.044, the last at
		// about 0.022.
		const float from = float(i) / PARTS, to = float(i + 1) / PARTS, thick = 0.044f - 0.026f * from;
		kit.rod(at(from), at(to), thick, thick - 0.004f, look.c.lightened(i % 2 ? 0.12f : 0), 8);
		// No knot at the very foot, where no part comes before.
		if (i > 0) kit.sphere(at(from), {1.35f * thick, 0.014f, 1.35f * thick}, look.c2, 8, 4);
	}
	kit.kind = KIND_FOLIAGE;
	for (const float side: {-1.f, 1.f})
		blade(kit, at(0.5f), {side, 0.6f, 0}, {0, 0, 1}, 0.2f, 0.034f, "7fae4a", pointed, 0.2f);
	line_and_float(kit, at(1), {0.38f, 0.74f, 0}, 0.055f, look.c3);
}

// One pole serves two looks: the finest is thicker, has beads along it and a star for a lure; the
// other has rings and a float.
static void reeled_rod(MeshKit& kit, const Look& look) {
	const bool finest = names(look, "rod_iridium");
	// Begins at 0.2, inside the grip that reaches up to 0.24, so the two are joined without a gap.
	const Path pole = {{0, 0.2f, 0}, {0.01f, 0.42f, 0}, {0.045f, 0.64f, 0}, {0.11f, 0.84f, 0}, {0.2f, 1, 0}};
	kit.kind = KIND_WOOD;
	kit.cylinder({}, 0.045f, 0.036f, 0.24f, finest ? look.c2 : Colour("c99a62"), 8);
	tube(kit, pole, {finest ? 0.042f : 0.028f, finest ? 0.018f : 0.012f}, look.c);
	reel(kit, {0.075f, 0.25f, 0}, finest ? 0.085f : 0.1f, finest ? look.c3 : Colour("c4ccd4"));
	// Leaves out both ends of the pole, so three of its five points carry a bead or a ring.
	for (size_t i = 1; i + 1 < pole.size(); ++i)
		if (finest) kit.sphere(pole[i], {0.05f, 0.024f, 0.05f}, look.c3, 8, 4);
		else kit.torus(pole[i] + vec3(0.035f, 0, 0), 0.03f, 0.009f, "e8eef2", 8, 4, pitched(PI / 2));
	// The plainer rod is finished here; what follows belongs to the finest alone.
	if (!finest) return line_and_float(kit, pole.back(), {0.42f, 0.72f, 0}, 0.055f, look.c3);
	kit.kind = KIND_PLAIN;
	const vec3 lure(0.44f, 0.68f, 0);
	tube(kit, {pole.back(), {0.35f, 0.88f, 0}, lure}, {0.013f}, LINE, {.sides = 4});
	slab(kit, lure - vec3(0, 0.06f, 0), star_outline(5, 0.1f, 0.045f), 0.04f, look.c3);
}

static void rod(MeshKit& kit, const Look& look) {
	const Pose pose(kit, tool_pose(-0.8f));
	// Whatever is neither of the two named rods gets the one with a reel, so a new rod needs no
	// case of its own to be drawn.
	if (names(look, "rod_training")) first_rod(kit, look);
	else if (names(look, "rod_bamboo")) bamboo_rod(kit, look);
	else reeled_rod(kit, look);
	kit.kind = KIND_PLAIN;
}

static void pail(MeshKit& kit, const Look& look) {
	const Colour c = look.c;
	const Pose pose(kit, pitched(0.1f));
	kit.kind = KIND_METAL;
	// The profile goes up the outside, over the rim and back down inside, ending at a level
	// surface near 0.3. Eight points make seven bands, and the last colour is that of the
	// contents.
	lathe(kit, {},
		{{0, 0}, {0.16f, 0}, {0.17f, 0.02f}, {0.215f, 0.34f}, {0.23f, 0.36f}, {0.205f, 0.355f}, {0.19f, 0.33f},
			{0, 0.29f}},
		c,
		{.sides = 16,
			.bands = {c.darkened(0.15f), c.darkened(0.05f), c, c.lightened(0.1f), c, c.darkened(0.1f), look.c3}});
	for (const float y: {0.07f, 0.27f})
		kit.torus({0, y, 0}, 0.17f + 0.045f * (y - 0.02f) / 0.32f + 0.005f, 0.012f, c.darkened(0.2f), 16, 5);
	Path bail;
	// Half a circle in eight steps around height 0.35. Its top is at 0.35 + 0.225 = 0.575, the
	// height of the wooden grip below, so the two must move together.
	for (int i = 0; i < 9; ++i)
		bail.push_back(vec3(0, 0.35f, 0) + vec3(std::cos(PI * float(i) / 8), std::sin(PI * float(i) / 8), 0) * 0.225f);
	tube(kit, bail, {0.012f}, c.darkened(0.1f), {.sides = 5, .caps = false});
	kit.kind = KIND_WOOD;
	kit.cylinder({-0.06f, 0.575f, 0}, 0.025f, 0.025f, 0.12f, look.c2, 8, true, rolled(-PI / 2));
	kit.kind = KIND_PLAIN;
}

// The same half is drawn twice, rolled in opposite ways about the rivet at 0.3, so blades and
// rings cross like scissors.
static void shears(MeshKit& kit, const Look& look) {
	const Pose pose(kit, leaned(0.6f) * rolled(-0.3f));
	for (const float side: {-1.f, 1.f}) {
		// The shift along z puts each half 0.012 off the middle. Being 0.02 thick, the blades keep
		// 0.004 between them and do not cut through each other.
		const Pose open(kit, rolled(0.26f * side), {0, 0.3f, 0.012f * side});
		kit.kind = KIND_METAL;
		slab(kit, {}, {{-0.035f, 0}, {0.035f, 0}, {0.014f, 0.38f}, {-0.006f, 0.4f}}, 0.02f,
			look.c.lightened(side < 0 ? 0 : 0.05f));
		kit.kind = KIND_PLAIN;
		kit.rod({}, {0, -0.1f, 0}, 0.022f, 0.02f, look.c2);
		// The ring's top is at -0.17 + 0.07 = -0.1, just where the shank ends.
		kit.torus({0, -0.17f, 0}, 0.07f, 0.022f, look.c2, 14, 6, pitched(PI / 2));
	}
	kit.kind = KIND_METAL;
	// Long enough along z, with 0.035 to each side, to show beyond both blades, which end at
	// 0.022.
	kit.sphere({0, 0.3f, 0}, {0.025f, 0.025f, 0.035f}, look.c3, 8, 5);
	kit.kind = KIND_PLAIN;
}

// The colours are c, c2 and c3 as the functions read them: for most tools the metal comes first
// and the handle second. All rods share one row and are told apart in rod().
static constexpr Recipe rows[] = {
	{"tool_hoe", hoe, {"b9c1c9", "a8764a"}},
	{"tool_can", watering_can, {"7fa9c9", "5b7f9e"}},
	{"tool_axe", axe, {"b9c1c9", "a8764a"}},
	{"tool_pickaxe", pickaxe, {"b9c1c9", "a8764a"}},
	{"tool_scythe", scythe, {"c6ced6", "a8764a"}},
	{"tool_rod", rod, {"c9b25f", "8a6a3a", "e0503a"}},
	{"tool_pail", pail, {"b8c0c8", "8a6a4a", "f8f6f0"}},
	{"tool_shears", shears, {"c0c8d0", "c8503a", "5a5a62"}},
};
constinit const Family ItemModels::TOOLS = rows;
