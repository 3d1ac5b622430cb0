/*
 * Builds swords from a table of traits: a style of blade, a guard, a width, a length of grip and a
 * surface. The entry chosen for an item gives the measures of the blade, and then blade and hilt
 * are drawn one after the other under a single tilted pose. Both start from the same root height,
 * the blade going up and the hilt down, so a change to it moves them together. Bent blades are
 * chains of flat four-cornered pieces, straight and toothed ones a single outline. The kit's kind
 * carries over from one piece to the next, so the drawing functions set it before they draw and
 * put it back to plain at the end.
 */
#include "models/items/tools.h"

using namespace ItemModels;

// Gives four corners a depth along z, half to each side. Front and back list the corners in the
// same order, so their order cannot tell which way is out; the common centre is passed along for
// that.
void ItemModels::slab_quad(MeshKit& kit, const std::array<vec3, 4>& corners, float depth, Colour colour) {
	const vec3 half(0, 0, depth / 2), centre = (corners[0] + corners[1] + corners[2] + corners[3]) / 4.f;
	const auto& [a, b, c, d] = corners;
	quad_out(kit, a + half, b + half, c + half, d + half, colour, centre);
	quad_out(kit, a - half, b - half, c - half, d - half, colour.darkened(0.2f), centre);
	// Front and back are drawn in any case; the four narrow rims are left out when the kit skips
	// details of this depth.
	if (kit.skips(depth)) return;
	for (size_t i = 0; i < 4; ++i) {
		const vec3 from = corners[i], to = corners[(i + 1) % 4];
		quad_out(kit, from - half, to - half, to + half, from + half, colour.darkened(0.08f), centre);
	}
}

namespace {
enum class Style { straight, wood, curved, katana, kris, tooth };
enum class Guard { cross, bow, wide };
struct Sword {
	Style style = Style::straight;
	// Factors, not lengths: width multiplies a half width of 0.05, grip a length of 0.16.
	float width = 1, grip = 1;
	Guard guard = Guard::cross;
	bool gem = false, rust = false;
	Surface kind = KIND_METAL;
};
// A row states just what differs from the defaults in Sword. The claymore's 1.4 makes a half width
// of 0.07, its 1.5 a grip of 0.24.
constexpr Form<Sword> SWORDS[] = {
	{"", {}},
	{"", {.rust = true}, {"rusty_sword"}},
	{"", {.style = Style::wood, .width = 1.15f}, {"wooden_blade"}},
	{"", {.width = 0.72f}, {"steel_smallsword"}},
	{"", {.style = Style::curved, .guard = Guard::bow}, {"pirate_sword"}},
	{"", {.style = Style::curved, .width = 0.8f, .guard = Guard::bow}, {"silver_saber"}},
	{"", {.style = Style::curved, .width = 1.2f, .guard = Guard::bow}, {"cutlass"}},
	{"", {.width = 1.35f}, {"iron_edge"}},
	{"", {.width = 1.4f, .grip = 1.5f, .guard = Guard::wide}, {"claymore"}},
	{"", {.guard = Guard::wide, .gem = true}, {"templar_blade"}},
	{"", {.width = 1.1f, .kind = KIND_GLASS}, {"obsidian_edge"}},
	{"", {.style = Style::katana, .kind = KIND_GLOW}, {"lava_katana"}},
	{"", {.style = Style::tooth, .width = 1.3f}, {"dragontooth_blade"}},
	{"", {.style = Style::kris, .width = 0.9f}, {"wicked_kris"}},
};

struct Blade {
	float length, half_width, root;  // the root's height
};
}

// Walks up a centre line that bends with the square of t and sets a cross section at right angles
// to it at each of 11 steps; every two neighbours make one piece. The edge lies on the +x side at
// full width, the back on the other at just a share of it.
static void swept_blade(MeshKit& kit, const Blade& blade, bool katana, Colour c) {
	const float bend = katana ? 0.06f : 0.1f, share = katana ? 0.2f : 0.3f;
	vec3 edge, back;
	for (int i = 0; i <= 10; ++i) {
		// The last 18% closes to a point: the factor is 1 at t = 0.82, about 0.56 at 0.9 and 0 at
		// the end.
		const float t = float(i) / 10, closing = t > 0.82f ? (1 - t) / 0.18f : 1;
		const vec3 centre(bend * t * t, blade.root + blade.length * t, 0);
		// The direction is the derivative of the centre line above; if the bend changes there, it
		// must change here too.
		const vec3 d = glm::normalize(vec3(2 * bend * t, blade.length, 0)), n(d.y, -d.x, 0);
		const float w = blade.half_width * (1 - 0.2f * t) * closing;
		const vec3 next_edge = centre + n * w, next_back = centre - n * (w * share);
		// The first step has no section before it and just sets the two points.
		if (i > 0) slab_quad(kit, {edge, next_edge, next_back, back}, 0.02f, c.lightened(i % 2 ? 0.07f : 0));
		edge = next_edge;
		back = next_back;
	}
}

// Goes up one side, over the tip and down the other, then joins every stretch of this outline to
// the wavy middle line. That makes 19 points and 18 pieces, shaded in turn. The outline stays open
// at the root, where the guard sits.
static void kris_blade(MeshKit& kit, const Blade& blade, Colour c) {
	// Three half waves, which are zero at both ends, so the blade starts and ends on the axis.
	const auto wave = [](float t) { return 0.03f * std::sin(3 * PI * t); };
	const auto at = [&](int i, float side) {
		const float t = float(i) / 8;
		// The sides stop at 95% of the length and 30% of the width; the tip alone reaches the full
		// length.
		return vec3(side * blade.half_width * (1 - 0.7f * t) + wave(t), blade.root + 0.95f * blade.length * t, 0);
	};
	Path outline;
	for (int i = 0; i <= 8; ++i) outline.push_back(at(i, 1));
	outline.push_back({0, blade.root + blade.length, 0});
	for (int i = 8; i >= 0; --i) outline.push_back(at(i, -1));
	const auto middle = [&](vec3 point) {
		return vec3(wave(glm::clamp((point.y - blade.root) / blade.length, 0.f, 1.f)), point.y, 0);
	};
	for (size_t i = 0; i + 1 < outline.size(); ++i) {
		const vec3 a = outline[i], b = outline[i + 1];
		slab_quad(kit, {a, b, middle(b), middle(a)}, 0.022f, c.lightened(i % 2 ? 0.05f : 0));
	}
}

static void tooth_blade(MeshKit& kit, const Blade& blade, Colour c, Colour glow) {
	const auto [length, w, root] = blade;
	Points outline = {{-w, root}, {w, root}};
	// Even steps are pushed out by 0.03 and odd ones are not, which makes the teeth.
	for (int i = 0; i < 6; ++i) {  // serrated on one side
		const float t = float(i + 1) / 7;
		outline.push_back({w * (1 - t) + (i % 2 ? 0 : 0.03f), root + length * t});
	}
	outline.push_back({0, root + length});
	// Counts down so that the outline remains one loop without crossing itself. This side is
	// smooth and has 0.8 of the width.
	for (int i = 5; i >= 0; --i) {
		const float t = float(i + 1) / 7;
		outline.push_back({-0.8f * w * (1 - t), root + length * t});
	}
	slab(kit, {}, outline, 0.04f, c);
	kit.kind = KIND_GLOW;
	// Its front at 0.027 stands out from the blade's at 0.02, while its back stays buried inside.
	// The glowing kind set here is undone by draw_blade.
	slab(kit, {0, 0, 0.012f}, {{-0.2f * w, root + 0.04f}, {0.25f * w, root + 0.04f}, {0, root + 0.7f * length}}, 0.03f,
		glow.lightened(0.2f));
}

static void straight_blade(MeshKit& kit, const Blade& blade, bool wooden, Colour c) {
	const auto [length, w, root] = blade;
	// The lower the shoulder, the longer the point: with a length of 0.46 it takes 0.06 on metal,
	// but 0.03 on wood.
	const float shoulder = root + length * (wooden ? 0.93f : 0.87f);
	slab(
		kit, {}, {{-w, root}, {w, root}, {0.92f * w, shoulder}, {0, root + length}, {-0.92f * w, shoulder}}, 0.032f, c);
	if (wooden) return;
	const float low = root + 0.04f, high = root + 0.72f * length;
	// The ridge stands out by 0.002: its front is at 0.018, the blade's at 0.016.
	slab(kit, {0, 0, 0.012f}, {{-0.25f * w, low}, {0.25f * w, low}, {0.2f * w, high}, {-0.2f * w, high}}, 0.012f,
		c.lightened(0.25f));
}

static void draw_blade(MeshKit& kit, const Look& look, const Sword& sword, const Blade& blade) {
	// Wood overrules the surface from the table, whose default is metal and which the wooden row
	// does not set.
	kit.kind = sword.style == Style::wood ? KIND_WOOD : sword.kind;
	switch (sword.style) {
	case Style::straight:
	case Style::wood: straight_blade(kit, blade, sword.style == Style::wood, look.c); break;
	case Style::curved:
	case Style::katana: swept_blade(kit, blade, sword.style == Style::katana, look.c); break;
	case Style::kris: kris_blade(kit, blade, look.c); break;
	case Style::tooth: tooth_blade(kit, blade, look.c, look.c2); break;
	}
	kit.kind = KIND_PLAIN;
	// Without rust the loop ends before its first step. Spots keep near the middle of the width
	// and between 15% and 75% of the length, clear of guard and point.
	for (int i = 0; sword.rust && i < 5; ++i)
		dot(kit,
			{0.5f * blade.half_width * (rnd(i, 3) - 0.5f), blade.root + blade.length * (0.15f + 0.6f * rnd(i, 5)),
				0.018f},
			{0, 0, 1}, 0.02f, look.c.darkened(0.3f), 0.3f);
}

// Everything is measured down from the root. With a grip of 1 the handle runs from 0.17 to 0.01;
// the claymore's ends at -0.07, below the origin.
static void draw_hilt(MeshKit& kit, const Look& look, const Sword& sword, const Blade& blade) {
	const float root = blade.root, grip = 0.16f * sword.grip, foot = root - 0.03f - grip;
	const Colour metal = sword.gem ? Colour("d8b048") : look.c2.lightened(0.15f), leather = look.c2;
	const vec3 guard(0, root - 0.01f, 0);
	kit.kind = KIND_METAL;
	if (sword.style == Style::katana) {
		kit.cylinder({0, root - 0.03f, 0}, 0.075f, 0.075f, 0.035f, leather.lightened(0.25f), 12);
	} else if (sword.style == Style::kris || sword.style == Style::tooth) {
		// Follows the blade at 1.3 times its full width, where the plain guards have a fixed one.
		kit.box(guard, {2.6f * blade.half_width, 0.045f, 0.06f}, metal);
	} else {
		const float wide = sword.guard == Guard::wide ? 0.3f : 0.22f;
		kit.box(guard, {wide, 0.04f, 0.06f}, metal);
		for (const float side: {-0.5f, 0.5f})
			if (sword.guard == Guard::wide) kit.sphere(guard + vec3(side * wide, 0, 0), 0.03f, metal, 8, 5);
	}
	kit.kind = KIND_PLAIN;
	kit.cylinder({0, foot, 0}, 0.026f, 0.024f, grip, leather, 8);
	for (int i = 0; i < 3; ++i)
		kit.torus(
			{0, root - 0.03f - grip * (0.25f + 0.25f * float(i)), 0}, 0.027f, 0.006f, leather.darkened(0.3f), 10, 4);
	kit.kind = sword.gem ? KIND_GLASS : KIND_METAL;
	kit.sphere({0, foot - 0.02f, 0}, 0.042f, sword.gem ? Colour("4a8ad8") : metal, 10, 6);
	kit.kind = KIND_METAL;
	// Only the bow's last point follows the grip; those before it hang at fixed depths below the
	// root. That fits a grip of 1, which all the rows with a bow keep.
	if (sword.guard == Guard::bow)
		tube(kit, {{0.1f, root - 0.01f, 0}, {0.12f, root - 0.1f, 0}, {0.07f, root - 0.2f, 0}, {0, foot - 0.02f, 0}},
			{0.012f}, metal, {.sides = 4, .caps = false});
	kit.kind = KIND_PLAIN;
}

static void sword(MeshKit& kit, const Look& look) {
	const Sword& sword = chosen(look, SWORDS);
	// The item's factor changes the length alone, and within limits: 1 gives 0.46, while 2 is cut
	// to 1.5 and gives 0.69.
	const Blade blade = {0.46f * glm::clamp(look.k, 0.6f, 1.5f), 0.05f * sword.width, 0.2f};
	const Pose pose(kit, tool_pose(-0.78f));
	draw_blade(kit, look, sword, blade);
	draw_hilt(kit, look, sword, blade);
}

static constexpr Recipe rows[] = {{"sword", sword, {"c8d0d8", "6a4a30"}, Size::own}};
constinit const Family ItemModels::SWORDS_AND_DAGGERS = rows;
