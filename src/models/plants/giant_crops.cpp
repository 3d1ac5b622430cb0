// What nine ripe ones have grown into. People stand before a giant and are photographed with it: so it has a skin, a
// stalk and leaves that bear a close look.
#include "models/crop_models.h"
#include "models/cues.h"
#include "models/model_cache.h"
#include "models/prop_kit.h"
#include "models/sheets.h"

#include <cmath>

using PropModels::out_at;

namespace {
// Shared by the outline and by the number of columns in pumpkin(), which have to agree.
constexpr int RIBS = 12;
constexpr Colour GREEN = "5f9444", SHOOT = "7fa84f", EARTH = "5b3f2c";
// Carried in the opacity of the skin's colours, as a sign and not as transparency.
constexpr float RIND = Cue::opacity(Cue::RIND);

// An eased step from 0 to 1. It also works with from above to and then falls: smooth(0.5, 0.15,
// 0.325) is halfway and gives 0.5. The two must differ, or it divides by zero.
float smooth(float from, float to, float at) {
	const float t = std::clamp((at - from) / (to - from), 0.f, 1.f);
	return t * t * (3 - 2 * t);
}

// 0 in the furrows between the ribs, 1 on their backs.
float on_rib(float around) { return std::pow(std::abs(std::sin(RIBS * around / 2)), 0.6f); }
}

// The pumpkin's own colours and outline, as large as its item would be (see giant()).
static SheetPoint pumpkin_skin(float u, float v) {
	constexpr Colour ORANGE = "e8903a", FURROW = "a8480f", FOOT = "efb455", TOP = "b9822f";
	// v runs from the top to the bottom. A value taken from the number of the rib makes each a
	// little different in bulge and colour.
	const float around = 2 * PI * u, down = PI * v, rib = on_rib(around), own = std::sin(5.3f * std::floor(RIBS * u));
	// The sine of PI as a float may come out just below 0, and a negative base with a fractional
	// power is not a number; hence the max. The power 0.72 makes the sides fuller than a ball's.
	const float out = std::pow(std::max(std::sin(down), 0.f), 0.72f), deep = 0.14f * (1 - rib) - 0.025f * own * rib;
	const float far = 1.17f * out * (1 - deep) * (1 + 0.025f * std::sin(around + 1));
	// The sign is taken off and put back because the power needs a positive base. Without the
	// dents the heights run from 1.39 down to -0.01.
	const float up = std::cos(down), high = 0.69f + 0.7f * (up < 0 ? -1.f : 1.f) * std::pow(std::abs(up), 0.86f);
	// Presses in both poles. At the top it takes 0.17 off 1.39, leaving 1.22, and the stalk's foot
	// at 1.18 sits in that hollow. Below, the sign turns and the underside is drawn inward.
	const float dent = std::exp(-far * far / 0.1f) * (up > 0 ? 0.17f : -0.1f) + 0.05f * (1 - rib) * out * up;
	Colour colour = ORANGE.lightened(0.05f * own).mixed(FURROW, 0.95f * (1 - smooth(0, 0.8f, rib)));
	colour = colour.mixed(TOP, 0.6f * smooth(0.5f, 0.15f, far) * smooth(0, 0.5f, up));
	// Darkens towards the ground, as if in its own shade.
	colour = colour.mixed(FOOT, 0.35f * smooth(-0.1f, -0.7f, up)).darkened(0.7f * smooth(0.3f, -0.02f, high));
	// The opacity is put on last, after the mixing with other colours.
	return {{far * std::sin(around), high - dent, far * std::cos(around)}, colour.faded(RIND)};
}

// Five-sided and corky, with a foot that spreads over the ribs. It has been cut: its end is pale.
static void stalk(MeshKit& kit) {
	constexpr vec3 FOOT(0, 1.18f, -0.02f), BEND(-0.05f, 1.72f, -0.06f), END(-0.5f, 1.83f, -0.12f);
	// A quadratic curve that starts at FOOT, heads for BEND without touching it, and finishes at
	// END.
	const auto middle = [&](float v) { return glm::mix(glm::mix(FOOT, BEND, v), glm::mix(BEND, END, v), v); };
	const auto skin = [&](float u, float v) {
		// The direction is measured between two points close by. At the ends v goes slightly
		// beyond 0 and 1, which the curve allows. The cross product below needs a direction that
		// isn't along z, so keep the bend mainly in x and y.
		const vec3 along = glm::normalize(middle(v + 0.01f) - middle(v - 0.01f));
		const vec3 side = glm::normalize(glm::cross(along, vec3(0, 0, 1))), front = glm::cross(side, along);
		const float around = -2 * PI * u, ridge = std::cos(5 * around + 1.5f * v);
		// About 0.3 at the foot, 0.11 halfway and 0.135 at the cut, give or take a fifth for the
		// five ridges.
		const float thick = (0.1f + 0.2f * std::pow(1 - v, 4.f) + 0.035f * smooth(0.75f, 1, v)) * (1 + 0.2f * ridge);
		const Colour cork =
			Colour("6a8a3a").mixed("b59a62", 0.35f + 0.35f * ridge * (0.4f + v)).darkened(0.2f * (1 - ridge) / 2);
		return SheetPoint{middle(v) + thick * (std::cos(around) * side + std::sin(around) * front), cork};
	};
	// At least ten columns, two for each of the five ridges; with fewer they would vanish.
	sheet(kit, {std::max(10, kit.steps(30, 0.3f)), std::max(5, kit.steps(20, 0.4f) / 2)}, skin);
	const vec3 along = glm::normalize(END - BEND);
	// Closes the open end of the tube. END minus BEND is the curve's direction there, and the disc
	// lies 0.004 further out.
	kit.disc(END + 0.004f * along, 0.125f, "d8c08a", 10, PropModels::basis_up(along));
}

static void tendril(MeshKit& kit, vec3 from, float yaw, float length, Colour colour) {
	constexpr int PIECES = 42;
	const vec3 way = out_at(yaw), side(way.z, 0, -way.x);
	const auto at = [&](float t) {
		// With t squared the coil tightens towards the tip, 2.75 turns altogether. It has no width
		// up to t = 0.15, so the tendril leaves its root straight.
		const float turn = 5.5f * PI * t * t, wide = 0.09f * smooth(0.15f, 0.5f, t) * (1.15f - 0.6f * t);
		return from + way * (length * t + wide * std::cos(turn)) + side * (wide * std::sin(turn)) +
			   vec3(0, 0.3f * length * std::sin(PI * std::min(1.4f * t, 1.f)) + 0.4f * wide * std::sin(turn), 0);
	};
	for (int i = 0; i < PIECES; ++i) {
		// Neighbouring pieces share their end point and thickness, which keeps the string
		// unbroken.
		const float a = float(i) / PIECES, b = float(i + 1) / PIECES;
		kit.rod(at(a), at(b), 0.022f - 0.012f * a, 0.022f - 0.012f * b, colour, 5);
	}
}

// Five lobes with toothed edges, pale veins, and a margin that curls down. It stands on a stem of its own.
static void lobed_leaf(MeshKit& kit, vec3 root, float yaw, float size, float high, float lean, Colour green) {
	const vec3 top = root + vec3(0, high, 0) + 0.35f * size * out_at(yaw);
	kit.rod(root, top, 0.03f, 0.02f, green.lightened(0.12f), 6);
	const mat3 turn = yawed(yaw) * pitched(lean);
	const auto blade = [&](float u, float v) {
		// The remainder folds the angle into the range from -PI to PI, so the notch lies at the
		// back, where the stem arrives, and is even on both sides.
		const float around = 2 * PI * u, lobe = std::cos(5 * around),
					notch = smooth(2.3f, PI, std::abs(std::remainder(around, 2 * PI)));
		// A lobe's tip reaches 1.05 of the size, the bottom of the notch about 0.18. The wave of
		// 25 puts five teeth on each lobe.
		const float out = size * v * (0.76f + 0.24f * lobe + 0.05f * std::cos(25 * around)) * (1 - 0.62f * notch);
		const float vein = smooth(0.8f, 1, lobe) * (1 - notch);
		// Humped near the middle and bent down outside: without the waves it is 0.04 of the size
		// at v = 0.5 and -0.14 at the margin.
		const float rise =
			size * (0.16f * v - 0.3f * v * v * v + 0.07f * v * v * std::sin(5 * around) - 0.05f * vein * v);
		const Colour colour = green.darkened(0.16f * (1 - v))
								  .mixed("c3d59a", vein * (0.75f - 0.5f * v))
								  .mixed("b7b24e", 0.3f * smooth(0.75f, 1, v));
		return SheetPoint{top + turn * vec3(out * std::sin(around), rise, out * std::cos(around)), colour};
	};
	// The columns are multiples of five, so the lobes come out alike: ten, six or three each. Ten
	// are also two for each tooth.
	const int each = kit.steps(12, 0.3f * size);
	sheet(kit, {each > 8 ? 50 : each > 5 ? 30 : 15, each > 8 ? 5 : 3}, blade, 0.25f);
}

// It has sunk in a little.
static void bed(MeshKit& kit) {
	const auto earth = [](float u, float v) {
		const float around = 2 * PI * u, uneven = 0.05f * std::sin(5 * around) + 0.03f * std::sin(11 * around + 1);
		// Begins 0.4 from the centre, as the crop covers the hole, and ends near 1.52, outside the
		// crop. The rim lies at -0.01, under the ground, so no edge shows.
		const float out = (0.4f + 1.12f * v) * (1 + uneven * v);
		return SheetPoint{
			{out * std::sin(around), 0.09f * (1 - v * v) + 0.015f * std::sin(9 * around) * v * (1 - v) - 0.01f,
				out * std::cos(around)},
			EARTH.darkened(0.6f * (1 - v))};
	};
	kit.kind = KIND_PLAIN;
	sheet(kit, {std::max(28, kit.steps(40, 1.5f)), 4}, earth);
}

static void leaves_around(MeshKit& kit) {
	constexpr struct {
		float yaw, far, size, high, lean;
	} LEAVES[] = {{0.62f, 1.22f, 0.44f, 0.2f, 0.5f}, {1.12f, 1.25f, 0.4f, 0.34f, 0.45f},
		{1.75f, 1.2f, 0.46f, 0.18f, 0.4f}, {2.5f, 1.2f, 0.42f, 0.3f, 0.35f}, {3.3f, 1.22f, 0.45f, 0.36f, 0.3f},
		{4.1f, 1.2f, 0.4f, 0.2f, 0.35f}, {4.75f, 1.22f, 0.46f, 0.34f, 0.4f}, {5.3f, 1.25f, 0.38f, 0.16f, 0.5f},
		{5.85f, 1.26f, 0.36f, 0.1f, 0.6f}};
	// Stays set after the return, and pumpkin() and melon() draw their last leaf or tendrils with
	// it.
	kit.kind = KIND_PICKED;
	int number = 0;
	for (const auto& leaf: LEAVES)
		lobed_leaf(kit, out_at(leaf.yaw) * leaf.far, leaf.yaw, leaf.size, leaf.high, leaf.lean,
			GREEN.darkened(0.07f * float(number++ % 3)));
	tendril(kit, out_at(0.2f) * 1.24f, 0.5f, 0.4f, SHOOT);
}

static void pumpkin(MeshKit& kit) {
	bed(kit);
	kit.kind = KIND_GLAZE;
	// Columns for one rib, at least three. As the total is a multiple of RIBS, a column falls into
	// each furrow and the grooves stay sharp.
	const int rib = std::max(3, parts_of_wave(kit, 8, 0.55f, 0.14f));
	sheet(kit, {RIBS * rib, std::max(7, kit.steps(44, 1.1f) / 2)}, pumpkin_skin);
	kit.kind = KIND_PLAIN;
	stalk(kit);
	leaves_around(kit);
	lobed_leaf(kit, {-0.12f, 1.3f, -0.2f}, 3.9f, 0.34f, 0.24f, 0.3f, GREEN.lightened(0.05f));
	tendril(kit, {0.08f, 1.32f, -0.06f}, 1.9f, 0.7f, SHOOT);
	tendril(kit, {-0.1f, 1.32f, 0.04f}, 5.2f, 0.55f, SHOOT);
}

// Pale green, with dark bands whose edges run; yellow where it has lain.
static SheetPoint melon_skin(float u, float v) {
	constexpr Colour PALE = "b4d27a", BAND = "3f7a36", LAIN = "e2d58a";
	const float around = 2 * PI * u, down = PI * v, out = 1.13f * std::pow(std::max(std::sin(down), 0.f), 0.9f);
	// The angle around is multiplied by whole numbers, so the pattern meets itself where u = 1
	// joins u = 0.
	const float runs = 0.5f * std::sin(7 * down + 2 * std::sin(3 * around)) + 0.35f * std::sin(17 * down + 5 * around);
	const float band = smooth(0, 0.5f, std::cos(9 * around + runs));
	// The crown is pressed in by 0.1, from 1.91 to 1.81.
	const float high = 0.93f + 0.98f * std::cos(down) - 0.1f * std::exp(-out * out / 0.06f) * std::cos(down);
	const Colour colour = PALE.mixed(BAND, 0.9f * band).mixed(LAIN, 0.6f * smooth(0.45f, 0.15f, high));
	return {{out * std::sin(around), high, out * std::cos(around)},
		colour.darkened(0.6f * smooth(0.25f, -0.02f, high)).faded(RIND)};
}

static void melon(MeshKit& kit) {
	bed(kit);
	kit.kind = KIND_GLAZE;
	sheet(kit, {9 * std::max(4, parts_of_wave(kit, 8, 0.7f, 0.2f)), std::max(9, kit.steps(52, 1.1f) / 2)}, melon_skin);
	kit.kind = KIND_PLAIN;
	// The pumpkin's stalk at 0.45 of its size. Its foot comes to 1.18 * 0.45 + 1.27 = 1.80, just
	// inside the melon's hollow at 1.81.
	kit.push_at({0, 1.27f, 0}, 0.5f, 0.45f);
	stalk(kit);
	kit.pop();
	leaves_around(kit);
	tendril(kit, {0.04f, 1.84f, 0}, 1.5f, 0.6f, SHOOT);
}

// A broad leaf that stands close around the head and bends away at its tip.
static void wrapping_leaf(MeshKit& kit, float yaw, float size, Colour green) {
	constexpr vec2 FOOT(0.5f, 0), BEND(1.2f, 0.3f), TIP(1.12f, 1.22f);
	const auto blade = [&](float u, float v) {
		const float aside = 1 - 2 * u, edge = aside * aside, up = 1 - v;
		// A side view of the leaf: x is the distance from the middle, y the height. up is 1 at the
		// tip, so v counts downward.
		const vec2 at = glm::mix(glm::mix(FOOT, BEND, up), glm::mix(BEND, TIP, up), up) * size;
		// The sine's argument stays between 0.1 and 0.98 of PI, which keeps the power's base
		// positive and leaves foot and tip with some width.
		const float wide = 0.6f * size * std::pow(std::sin(PI * (0.1f + 0.88f * up)), 0.6f);
		// The fifth power hardly acts before the end and then throws the tip outward. Dividing the
		// width by the distance turns it into an angle, so the leaf wraps around the head.
		const float far = at.x + 0.22f * std::pow(up, 5.f) + 0.05f * edge * std::sin(13 * up + 2 * aside),
					turn = yaw - aside * wide / at.x;
		const float rib = std::exp(-aside * aside / (0.008f + 0.03f * v)),
					vein = smooth(0.75f, 1, std::cos(17 * (up - 0.45f * std::abs(aside))));
		const Colour colour =
			green.darkened(0.15f * v).mixed("dbe6bd", std::max(0.8f * rib, 0.28f * vein)).lightened(0.08f * edge);
		return SheetPoint{out_at(turn) * far + vec3(0, at.y - 0.08f * edge, 0), colour};
	};
	// Eight columns, an even number, put one on the middle line where the pale rib runs.
	sheet(kit, {8, std::max(6, kit.steps(24, 0.8f) / 2)}, blade, 0.2f);
}

static void cauliflower(MeshKit& kit) {
	constexpr int FLORETS = 46;
	bed(kit);
	// Fills the head, so that the gaps between florets show a darker cream and not the inside.
	kit.sphere({0, 0.62f, 0}, {0.9f, 0.72f, 0.9f}, "cdbb86", 20, 12);
	for (int i = 0; i < FLORETS; ++i) {
		// Equal steps in height share a ball's surface evenly. They go from 0.99 to -0.14, a
		// little below the widest part, and the leaves hide the rest.
		const float up = 1 - 1.15f * (float(i) + 0.5f) / FLORETS, ring = std::sqrt(1 - up * up),
					size = 0.19f + 0.035f * float(i % 3);
		const vec3 at =
			vec3(0, 0.62f, 0) + vec3(0.86f, 0.7f, 0.86f) * (out_at(2.399f * float(i)) * ring + vec3(0, up, 0));
		kit.sphere(at, vec3(size, 0.86f * size, size), Colour("f5eccf").darkened(0.035f * float(i % 4)), 12, 8,
			yawed(float(i)), 0.09f);
	}
	kit.kind = KIND_PICKED;
	for (int i = 0; i < 11; ++i)
		wrapping_leaf(kit, 2 * PI * float(i) / 11 + 0.15f, i % 2 ? 1.02f : 1.18f,
			Colour("6f9a4a").darkened(0.08f * float(i % 3)));
}

// An id without a giant of its own gets its growing model at 3.4 times the size. growing() must
// know that id, as its result is dereferenced at once.
void CropModels::giant(MeshKit& kit, std::string_view id) {
	if (id == "pumpkin") pumpkin(kit);
	else if (id == "melon") melon(kit);
	else if (id == "cauliflower") cauliflower(kit);
	else kit.append_model(*growing(id), placed({}, 0, 3.4f));  // nobody grows these yet
	// The branches end with different kinds; the caller gets the kit back as plain.
	kit.kind = KIND_PLAIN;
}
