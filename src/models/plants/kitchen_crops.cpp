// Crops that one knows by their leaves: stalks and veins have colours of their own, and what is ripe lies or hangs below.
#include "models/crop_models.h"
#include "models/prop_kit.h"
#include "models/sheets.h"

#include <cmath>

using PropModels::out_at;

namespace {
// Close to the golden angle, in radians.
constexpr float TURN = 2.399f;  // spreads leaves without a pattern

// The shape of one leaf without its place. full must lie strictly between 0 and 1, because blade()
// divides by its logarithm.
struct Blade {
	vec2 size;          // half as wide as it is at its broadest, and how long
	float full = 0.4f;  // where that is, from 0 to 1
	// Measured from the leaf's root; a negative value lifts the tip, as garlic does.
	float droop = 0;    // tiles by which its tip hangs
	Colour green, rib;
	float waves = 0;  // of its edge
};
// out is the distance of the top from the plant's middle, high its height above the foot, and
// thick the radius at the foot.
struct Stalk {
	float out, high, thick;
	Colour colour;
};
}

// The game sees whole fields of them: there a leaf has two halves, and only from close by its veins and waves.
static ivec2 parts_of_leaf(const MeshKit& kit) {
	// The columns are even at each level, so one runs along the midrib and its colour is kept.
	return kit.skips(0.03f) ? ivec2(2, 2) : kit.skips(0.009f) ? ivec2(2, 4) : ivec2(4, 6);
}

static void blade(MeshKit& kit, vec3 root, float yaw, const Blade& is) {
	const vec3 way = out_at(yaw), side(way.z, 0, -way.x);
	// The exponent that moves the widest place to full. For 0.26 it is about 0.51, and 0.26 to
	// that power is 0.5, where the sine below peaks.
	const float bent = std::log(0.5f) / std::log(is.full);
	const auto told = [&](float u, float v) {
		// Shape and colour use the clamped t, since a power of a negative number isn't defined,
		// while the length goes on with v itself.
		const float off = 2 * u - 1, t = std::clamp(v, 0.f, 1.f);
		// The max catches a sine that rounding leaves slightly below 0 at the tip.
		const float wide = is.size.x * std::pow(std::max(std::sin(PI * std::pow(t, bent)), 0.f), 0.7f);
		// Without waves the midrib ends exactly droop below the root, as the two terms with 0.42
		// cancel at t = 1. The squares of off lift the edges into a trough and keep the waves away
		// from the midrib.
		const float high = 0.42f * is.size.y * t - (0.42f * is.size.y + is.droop) * t * t + 0.32f * wide * off * off +
						   is.waves * off * off * std::sin(21 * t + 4 * off);
		// The limits are reversed: 1 on the midrib, 0 from halfway to the edge. It also fades
		// towards the tip.
		const float rib = glm::smoothstep(0.5f, 0.f, std::abs(off)) * (1 - 0.6f * t);
		return SheetPoint{root + way * (is.size.y * v) + side * (off * wide) + UP * high,
			is.green.lightened(0.07f * t).mixed(is.rib, 0.85f * rib)};
	};
	sheet(kit, parts_of_leaf(kit), told, 0.1f);
}

static void stalked_leaf(MeshKit& kit, float yaw, float up, const Stalk& stalk, const Blade& leaf) {
	const vec3 foot = 0.03f * out_at(yaw) + UP * up, top = stalk.out * out_at(yaw) + UP * (up + stalk.high);
	// The knee lies at 55 percent of the way, raised by 12 percent of the height, so that the
	// stalk arches. Both rods have 0.85 of the thickness there and meet without a step.
	const vec3 bend = glm::mix(foot, top, 0.55f) + vec3(0, 0.12f * stalk.high, 0);
	kit.rod(foot, bend, stalk.thick, 0.85f * stalk.thick, stalk.colour, 6);
	kit.rod(bend, top, 0.85f * stalk.thick, 0.6f * stalk.thick, stalk.colour, 6);
	// Starts 0.02 back along the stalk, which hides the joint.
	blade(kit, top - 0.02f * out_at(yaw), yaw, leaf);
}

// A root as round as a ball, half out of the earth, below a crown of leaves with red stalks.
static void beet(MeshKit& kit, int stage, Colour leaf, Colour root, Colour stalks) {
	// Also draws the radish, with other colours. Leaves stand on the ground until the root is
	// there to carry them at 0.17, inside its top at 0.19.
	const bool ripe = stage >= 4;
	if (ripe) {
		kit.sphere({0, 0.065f, 0}, {0.135f, 0.125f, 0.135f}, root, 18, 10);
		kit.cylinder({0, 0.17f, 0}, 0.055f, 0.035f, 0.04f, root.mixed("8a6a4a", 0.4f), 10);
	}
	kit.sway = 0.22f;
	for (int i = 0; i < 9; ++i) {
		// Used as a switch in the sums below: five outer leaves spread low, four inner ones stand
		// steeper. The stalk reaches 0.15 out and 0.14 up outside, 0.08 and 0.24 inside.
		const float inner = i < 5 ? 0.f : 1.f;
		stalked_leaf(kit, TURN * float(i), ripe ? 0.17f : 0,
			{0.15f - 0.07f * inner, 0.14f + 0.1f * inner, 0.014f, stalks},
			{.size = {0.078f, 0.27f - 0.04f * inner},
				.full = 0.45f,
				.droop = 0.1f - 0.08f * inner,
				.green = leaf.darkened(0.05f * float(i % 3)),
				.rib = stalks,
				.waves = 0.012f});
	}
}

// Straps that stand up out of a white bulb with violet streaks.
static void garlic(MeshKit& kit, int stage, Colour leaf) {
	const bool ripe = stage >= 4;
	if (ripe) {
		kit.sphere({0, 0.06f, 0}, {0.115f, 0.1f, 0.115f}, "f4ece2", 14, 8);
		// Six cloves around the bulb, 1.047 radians being a sixth of a turn; every other one has
		// more violet.
		for (int i = 0; i < 6; ++i)
			kit.sphere(0.065f * out_at(1.047f * float(i)) + vec3(0, 0.06f, 0), {0.053f, 0.088f, 0.053f},
				Colour("f4ece2").mixed("b48ab0", i % 2 ? 0.3f : 0.1f), 8, 6);
	}
	// Lifts stem and leaves together onto the bulb when there is one.
	const float neck = ripe ? 0.13f : 0;
	kit.sway = 0.25f;
	kit.rod({0, neck - 0.02f, 0}, {0, neck + 0.2f, 0}, 0.035f, 0.022f, leaf.mixed("f0ecd0", 0.5f), 7);
	// The leaves climb the neck from 0.06 to 0.196, just below its end at 0.2. Their droop is
	// negative and grows with the height, so the tips rise by 0.1 to 0.26.
	for (int i = 0; i < 9; ++i)
		blade(kit, {0, neck + 0.06f + 0.017f * float(i), 0}, TURN * float(i),
			{.size = {0.032f, 0.33f - 0.017f * float(i)},
				.full = 0.24f,
				.droop = -0.1f - 0.02f * float(i),
				.green = leaf.darkened(0.28f + 0.05f * float(i % 3)),
				.rib = leaf.darkened(0.12f)});
}

// Its vines creep, with leaves like hearts, and the earth breaks open over the tubers.
static void yam(MeshKit& kit, int stage, Colour leaf) {
	constexpr Colour SKIN = "c9673a";
	// The stage stands in the loop's condition, as in the crops below: unripe plants have no
	// tubers.
	for (int i = 0; stage >= 4 && i < 3; ++i) {
		const float yaw = 0.45f + 2.1f * float(i);
		const vec3 at = 0.22f * out_at(yaw) + vec3(0, 0.045f, 0);
		kit.sphere(at, {0.085f, 0.08f, 0.15f}, SKIN.darkened(0.05f * float(i)), 14, 8, yawed(yaw + 1.1f));
		// The broken earth takes the tuber's angle and is wider, but its top lies at 0.045 and the
		// tuber's at 0.125, so the skin shows above it.
		kit.sphere(at - 0.05f * UP, {0.16f, 0.05f, 0.2f}, "4a3020", 10, 5, yawed(yaw + 1.1f));
	}
	kit.sway = 0.2f;
	for (int i = 0; i < 12; ++i) {
		// The first seven leaves creep outward at 0.21; the last five stand near the middle and
		// twice as high, which closes the centre.
		const float inner = i < 7 ? 0.f : 1.f;
		stalked_leaf(kit, TURN * float(i) + 0.9f, 0,
			{0.21f - 0.14f * inner, 0.13f + 0.13f * inner + 0.02f * float(i % 3), 0.011f, "8a5a62"},
			{.size = {0.105f, 0.2f},
				.full = 0.26f,
				.droop = 0.07f,
				.green = leaf.darkened(0.06f * float(i % 3)).lightened(0.05f * inner),
				.rib = "b8cf86"});
	}
}

// Bushy, with white stars on top while the tubers grow.
static void potato(MeshKit& kit, int stage, Colour leaf) {
	for (int i = 0; stage >= 4 && i < 4; ++i) {
		const float yaw = 0.3f + 1.6f * float(i);
		// The tubers lie outside the foot of the lowest stalks, and their centres are low enough
		// to leave them partly buried.
		kit.sphere(0.27f * out_at(yaw) + vec3(0, 0.045f, 0), {0.075f, 0.062f, 0.095f},
			Colour("d9b277").darkened(0.05f * float(i % 2)), 12, 7, yawed(2.1f * float(i)));
	}
	kit.sway = 0.25f;
	for (int i = 0; i < 19; ++i) {
		// Runs from 0 to nearly 1 and turns a spreading leaf into an upright one: the stalk's
		// reach shrinks from 0.21 to 0.04 while its height grows from 0.1 to 0.33.
		const float up = float(i) / 19;
		stalked_leaf(kit, TURN * float(i), 0, {0.21f - 0.18f * up, 0.1f + 0.24f * up, 0.011f, leaf.lightened(0.1f)},
			{.size = {0.062f, 0.17f},
				.droop = 0.07f - 0.05f * up,
				.green = leaf.darkened(0.16f + 0.07f * float(i % 3)).lightened(0.08f * up),
				.rib = leaf.darkened(0.05f)});
	}
	for (int i = 0; stage >= 3 && i < 3; ++i) {
		// High enough for the flowers to clear the stalks, which end at 0.33.
		const vec3 head = 0.1f * out_at(2.1f * float(i)) + vec3(0, 0.45f, 0);
		kit.rod({0, 0.12f, 0}, head, 0.01f, 0.009f, leaf.lightened(0.1f), 5);
		// Five petals, 1.2566 radians being a fifth of a turn.
		for (int k = 0; k < 5; ++k) kit.leaf(head, 0.062f, 0.022f, "f6f1f4", 1.2566f * float(k), 1.35f);
		kit.sphere(head + vec3(0, 0.012f, 0), 0.016f, "efbd3c", 7, 4);
	}
}

// Fat red stalks below leaves as large as plates.
static void rhubarb(MeshKit& kit, int stage, Colour leaf) {
	const bool ripe = stage >= 4;
	// The colour tells ripe from growing, together with the thickness below, 0.034 against 0.022;
	// the leaves keep their size.
	const Colour stalks = ripe ? "cf3f58" : "b8a262";
	kit.sway = 0.15f;
	for (int i = 0; i < 9; ++i) {
		const float inner = i < 5 ? 0.f : 1.f;
		stalked_leaf(kit, TURN * float(i) + 0.4f, 0,
			{0.2f - 0.12f * inner, 0.27f + 0.14f * inner, ripe ? 0.034f : 0.022f,
				stalks.darkened(0.06f * float(i % 2))},
			{.size = {0.145f, 0.33f - 0.06f * inner},
				.full = 0.34f,
				.droop = 0.13f - 0.06f * inner,
				.green = leaf.darkened(0.1f + 0.06f * float(i % 3)),
				.rib = stalks.mixed(leaf, 0.65f),
				.waves = 0.02f});
	}
}

// Violet stars, then fruit that shines, heavy enough to bend its stalk.
static void eggplant(MeshKit& kit, int stage, Colour leaf) {
	constexpr Colour WOOD = "6a5a58", VIOLET = "a884c8";
	kit.sway = 0.12f;
	kit.rod({}, {0.01f, 0.72f, 0}, 0.027f, 0.014f, WOOD, 7);
	for (int i = 0; i < 15; ++i) {
		// Sets the leaf's place on the stem as well as its size. The last foot is at 0.66, below
		// the stem's end at 0.72.
		const float up = float(i) / 15;
		kit.sway = 0.2f + 0.1f * up;
		stalked_leaf(kit, TURN * float(i), 0.13f + 0.57f * up, {0.1f - 0.06f * up, 0.05f, 0.011f, WOOD},
			{.size = {0.112f - 0.035f * up, 0.29f - 0.12f * up},
				.droop = 0.12f - 0.06f * up,
				.green = leaf.darkened(0.06f * float(i % 3)).lightened(0.06f * up),
				.rib = VIOLET.mixed(leaf, 0.72f),
				.waves = 0.012f});
	}
	kit.sway = 0.12f;
	// Flowers belong to stage 3 alone; from stage 4 fruit takes their place.
	for (int i = 0; stage == 3 && i < 4; ++i) {
		const vec3 head = 0.16f * out_at(1.7f * float(i) + 0.3f) + vec3(0, 0.52f + 0.07f * float(i % 2), 0);
		kit.rod({0.005f, 0.45f, 0}, head, 0.01f, 0.009f, leaf, 5);
		for (int k = 0; k < 5; ++k) kit.leaf(head, 0.055f, 0.024f, VIOLET, 1.2566f * float(k), 1.3f);
		kit.sphere(head + vec3(0, 0.012f, 0), 0.014f, "efbd3c", 7, 4);
	}
	for (int i = 0; stage >= 4 && i < 5; ++i) {
		// Alternates between two heights to keep the fruit apart. The lower ones end at 0.41 -
		// 0.29 = 0.12, clear of the ground.
		const float yaw = 1.2566f * float(i) + 0.35f, high = i % 2 ? 0.52f : 0.41f;
		const vec3 top = 0.235f * out_at(yaw) + vec3(0, high, 0);
		// Needed in each round, since the round before ended with the glaze of its fruit.
		kit.kind = KIND_PLAIN;
		kit.rod({0.005f, high + 0.06f, 0}, top + vec3(0, 0.015f, 0), 0.014f, 0.012f, leaf.darkened(0.1f), 5);
		kit.sphere(top, {0.046f, 0.024f, 0.046f}, leaf.darkened(0.05f), 9, 5);
		kit.kind = KIND_GLAZE;
		// A slim neck and a fuller body overlap to make one pear-shaped fruit; the calyx above
		// covers the neck's top.
		kit.sphere(top - vec3(0, 0.07f, 0), {0.047f, 0.085f, 0.047f}, "5c2460", 9, 5);
		kit.sphere(top - vec3(0, 0.18f, 0), {0.07f, 0.11f, 0.07f}, "4e1c54", 14, 8);
	}
	// The last fruit leaves the kit glazed, which the next model must not inherit.
	kit.kind = KIND_PLAIN;
}

// White and thick at its foot, where it stands close to the others; dark and round like a spoon above.
static void spoon_leaf(MeshKit& kit, float yaw, float size, Colour leaf, Colour white) {
	const vec3 way = out_at(yaw), side(way.z, 0, -way.x);
	const auto told = [&](float u, float v) {
		const float off = 2 * u - 1, t = std::clamp(v, 0.f, 1.f), opens = glm::smoothstep(0.4f, 1.f, t);
		// The foot stays close to the axis. From t = 0.4 opens carries the leaf outward by 0.2 and
		// bends the tip down, from 0.53 to 0.44.
		const float far = 0.065f + 0.055f * std::sin(PI * std::min(1.5f * t + 0.14f, 1.f)) + 0.2f * opens,
					high = 0.53f * t - 0.09f * opens * opens * opens;
		const float spoon = std::sqrt(std::max(0.f, std::sin(PI * glm::smoothstep(0.34f, 1.02f, t))));
		// A tapering stalk plus the spoon. The last root brings the width to 0 at t = 1 and so
		// rounds the tip; t is clamped, which keeps its argument from going negative.
		const float wide = (0.06f * (1 - 0.4f * t) + 0.105f * spoon) * std::sqrt(1 - std::pow(t, 7.f));
		// The green begins a little lower at the edges than in the middle, so the border between
		// the colours is curved.
		const float green = glm::smoothstep(0.4f, 0.52f, t + 0.1f * std::abs(off) - 0.05f);
		// The square of off pulls the edges towards the plant's middle, which hollows the spoon.
		return SheetPoint{size * (way * (far - 0.7f * wide * off * off) + side * (off * wide) + UP * high),
			white.darkened(0.3f * off * off).mixed(leaf.lightened(0.1f * (1 - std::abs(off))), green)};
	};
	// Two more rows than a simple blade, because the narrow foot and the round top need their own.
	sheet(kit, parts_of_leaf(kit) + ivec2(0, 2), told, 0.04f);
}

static void bok_choy(MeshKit& kit, int stage, Colour leaf) {
	const bool ripe = stage >= 4;
	const Colour white = ripe ? "f3f4e2" : "cfe0a6", dark = leaf.darkened(0.4f);
	kit.sway = 0.1f;
	kit.sphere({0, 0.05f, 0}, {0.1f, 0.07f, 0.1f}, white, 10, 5);
	// Seven outer leaves in an even ring, alternating in size, then five smaller and lighter ones
	// inside it. A ripe inner leaf has 0.8 * 1.08 = 0.864 of the size.
	for (int i = 0; i < 12; ++i)
		spoon_leaf(kit, i < 7 ? 2 * PI * float(i) / 7 : TURN * float(i),
			(i < 7 ? 1 + 0.07f * float(i % 2) : 0.8f) * (ripe ? 1.08f : 0.9f),
			dark.lightened(0.05f * float(i % 3) + (i < 7 ? 0.f : 0.1f)), white);
}

struct Berries {
	float high, size;  // of the bush, and half a berry
	Colour ripe, pale;
};

// Wiry twigs that bend outward, with small leaves on both sides and berries in threes below them.
static void berry_twigs(MeshKit& kit, int stage, Colour leaf, const Berries& is) {
	constexpr int TWIGS = 11;
	constexpr Colour BARK = "7a5844";
	kit.sway = 0.2f;
	for (int i = 0; i < TWIGS; ++i) {
		// Falls from 1 to 0.09. The first twigs are steep and nearly as high as the bush, the last
		// reach 0.35 out and come down to less than half its height.
		const float inner = 1 - float(i) / TWIGS, yaw = TURN * float(i), out = 0.38f - 0.3f * inner;
		const vec3 tip = out * out_at(yaw) + UP * (is.high * (0.42f + 0.55f * inner)),
				   over = 0.5f * out * out_at(yaw) + UP * (is.high * (0.75f + 0.35f * inner));
		// A curve from the ground to the tip, drawn towards over, which is higher than the tip;
		// that makes the twig arch.
		const auto at = [&](float t) { return glm::mix(glm::mix(vec3(0), over, t), glm::mix(over, tip, t), t); };
		// Two straight rods stand in for the curve and meet on it at its middle.
		kit.rod(at(0), at(0.5f), 0.012f, 0.009f, BARK, 5);
		kit.rod(at(0.5f), at(1), 0.009f, 0.006f, BARK, 5);
		for (int k = 0; k < 9; ++k) {
			// Nine leaves from 0.16 to 0.92 of the twig, alternately left and right, smaller and
			// lighter towards the tip.
			const float t = 0.16f + 0.095f * float(k);
			kit.leaf(at(t), 0.14f - 0.045f * t, 0.05f - 0.018f * t,
				leaf.darkened(0.06f * float((i + k) % 3)).lightened(0.1f * t), yaw + (k % 2 ? 1.1f : -1.1f), 1.05f);
		}
		kit.leaf(at(1), 0.09f, 0.034f, leaf.lightened(0.16f), yaw, 1.15f);
		for (int k = 0; stage >= 3 && k < 3; ++k) {
			const float turn = yaw + 2.1f * float(k), size = stage >= 4 ? is.size : 0.5f * is.size;
			// Three berries around the twig near its end. Their centres are 1.3 times size apart,
			// less than their width, so they form a tight bunch.
			const vec3 hangs = at(0.9f) + 0.75f * size * out_at(turn) - UP * (0.5f * size);
			// Unripe berries are pale, dull and half as large. The kind goes back to plain after
			// each berry, for the leaves of the next twig.
			kit.kind = stage >= 4 ? KIND_GLAZE : KIND_PLAIN;
			kit.sphere(hangs, size, stage >= 4 ? is.ripe.lightened(0.05f * float(k)) : is.pale, 9, 6);
			kit.kind = KIND_PLAIN;
		}
	}
}

// A new crop needs one entry here. Lambdas without captures turn into plain function pointers,
// which lets crops that share a function pass their own colours.
static constexpr struct {
	std::string_view id;
	void (*draw)(MeshKit&, int stage, Colour leaf);
} ALL[] = {{"bok_choy", bok_choy}, {"eggplant", eggplant}, {"garlic", garlic}, {"potato", potato}, {"rhubarb", rhubarb},
	{"yam", yam},
	{"cranberries",
		[](MeshKit& kit, int stage, Colour leaf) {
			berry_twigs(kit, stage, leaf, {0.4f, 0.037f, "c2243a", "f3e3e6"});
		}},
	{"blueberry",
		[](MeshKit& kit, int stage, Colour leaf) {
			berry_twigs(kit, stage, leaf, {0.64f, 0.039f, "4459b4", "f2f0ea"});
		}},
	{"beet", [](MeshKit& kit, int stage, Colour leaf) { beet(kit, stage, leaf, "8f2350", "b52a5c"); }},
	{"radish", [](MeshKit& kit, int stage, Colour leaf) { beet(kit, stage, leaf, "dc3f5e", "b9cf8c"); }}};

// Returns false for an id it doesn't know and leaves the kit untouched, so that the caller can
// look elsewhere.
bool CropModels::kitchen_crop(MeshKit& kit, std::string_view id, int stage, Colour leaf) {
	for (const auto& one: ALL)
		if (one.id == id) {
			one.draw(kit, stage, leaf);
			// The drawing functions leave their last sway behind; it is cleared here once for all
			// of them.
			kit.sway = 0;
			return true;
		}
	return false;
}
