/*
 * Builds a decorated tree with presents at its foot, and tells where its small lights sit. All
 * that hangs or lies on the boughs shares one surface: turn_of places the boughs, beside finds the
 * nearest one, and point_on and normal_on turn a tier, an angle and a distance out into a place
 * and a direction. Boughs are shaped by a hash of tier and number, not by an Rng, so that separate
 * calls agree on where they are. star_tree draws the parts in turn and marks corners as smooth at
 * the end.
 */
#include "world/models/star_tree.h"

#include "world/models/facades.h"
#include "world/models/sheets.h"

#include <cmath>

using namespace BuildingModels;

namespace {
// A skirt of boughs each, one above the other, in tiles from the ground. They lift a little toward their ends, and there
// they droop.
struct Tier {
	float foot, radius, height;
	int boughs, baubles;
};
// Ordered from the ground up: tier + 1 < COUNT is how the drawing code tells the top tier from the
// rest.
constexpr Tier TIERS[] = {{0.84f, 1.24f, 1.2f, 13, 4}, {1.45f, 1.03f, 1.12f, 11, 4}, {2.03f, 0.83f, 1.03f, 10, 3},
	{2.57f, 0.64f, 0.95f, 9, 2}, {3.07f, 0.45f, 0.86f, 8, 2}, {3.5f, 0.27f, 0.76f, 6, 1}};
constexpr int COUNT = int(std::size(TIERS));

float turn_of(int tier, int bough) {
	return 2 * PI * (float(bough) + 0.37f * float(tier) + 0.2f * float(hash(tier, bough + 325))) /
		   float(TIERS[tier].boughs);
}

// Which bough one is on there, and how far beside its middle: -1 to 1.
struct Beside {
	int bough;
	float off;
};
Beside beside(int tier, float turn) {
	Beside found{0, 9};
	for (int k = 0; k < TIERS[tier].boughs; ++k) {
		// remainder takes the short way round the circle, and the factor makes half a bough's
		// spacing 1. With 13 boughs, a turn 0.12 past the middle gives about 0.5. Uneven gaps may
		// bring it slightly past 1, so whoever takes 1 - off * off clamps it at 0.
		const float off = std::remainder(turn - turn_of(tier, k), 2 * PI) * float(TIERS[tier].boughs) / PI;
		if (std::abs(off) < std::abs(found.off)) found = {k, off};
	}
	return found;
}

// `out`: 0 at the trunk, 1 at the rim.
vec3 point_on(int tier, float turn, float out) {
	const Tier& of = TIERS[tier];
	const Beside at = beside(tier, turn);
	const float round = std::max(0.f, 1 - at.off * at.off), longer = 0.16f * float(hash(at.bough, tier + 326));
	const float far = of.radius * out * (0.84f + (0.08f + longer) * round * out);
	// The fifth power keeps the droop at the ends: half way out it is only 1/32 of what it is at
	// the rim.
	const float droop = of.radius * (0.1f + 0.1f * round) * std::pow(out, 5.f);
	// normal_on also asks a step beyond the rim, where 1 - out is negative; without the clamp, pow
	// with 1.45 would give NaN there.
	return around(turn, far,
		of.foot + of.height * std::pow(std::max(0.f, 1 - out), 1.45f) + 0.09f * of.radius * round * out - droop);
}

// Takes the slope from points a step to each side and turns the result upward. `out` must stay
// clear of 0: at the trunk the points on both sides coincide, and there is no direction left to
// normalise.
vec3 normal_on(int tier, float turn, float out) {
	constexpr float STEP = 0.03f;
	const vec3 along = point_on(tier, turn, out + STEP) - point_on(tier, turn, out - STEP);
	const vec3 normal = glm::cross(along, point_on(tier, turn + STEP, out) - point_on(tier, turn - STEP, out));
	return glm::normalize(normal.y < 0 ? -normal : normal);
}

// How far out the snow lies: on some boughs nearly to their ends.
float snow_ends(int tier, float turn) {
	const Beside at = beside(tier, turn);
	const float much = float(hash(at.bough, tier + 328));
	// Between two boughs it ends at 0.64; along the middle of one it reaches from 0.7 to 0.9 as
	// `much` goes from 0 to 1.
	return 0.64f + (0.06f + 0.2f * much) * std::sqrt(std::max(0.f, 1 - at.off * at.off));
}

// Short needles lie on each other like shingles, and part along the middle of their bough.
void draw_needles(MeshKit& kit, int tier, Colour green) {
	constexpr float ROW = 0.06f, APART = 0.06f;
	const float radius = TIERS[tier].radius;
	const int rows = int(0.5f * radius / ROW) + 2;
	for (int row = 0; row < rows; ++row) {
		const float out = 1 - 0.5f * float(row) / float(rows);
		const int many = int(2 * PI * radius * out / APART);
		for (int i = 0; i < many; ++i) {
			// One number for each needle of a tier, as long as a row has at most 200. The widest
			// row has 129 now; a larger radius or a smaller APART raises that.
			const double own = row * 200 + i;
			const float turn =
				2 * PI * (float(i) + 0.5f * float(row % 2) + 0.5f * float(hash(own, tier))) / float(many);
			// Leaves out a third of the round. The garland's ends, 0.4 past each side, still lie
			// within what is kept.
			if (std::sin(turn) < -0.5f) continue;  // nobody sees it from behind
			if (out < snow_ends(tier, turn) - 0.01f) continue;
			const Beside at = beside(tier, turn);
			const vec3 normal = normal_on(tier, turn, out), foot = point_on(tier, turn, out) + 0.01f * normal;
			const vec3 ahead = glm::normalize(point_on(tier, turn, out + 0.02f) - point_on(tier, turn, out - 0.02f));
			const vec3 side = glm::cross(normal, ahead);
			const float apart = -0.85f * at.off + 0.5f * float(hash(tier, own) - 0.5);
			const vec3 way = glm::normalize(ahead + apart * side + 0.16f * normal);
			const float length = 0.13f + 0.05f * float(hash(own, 7));
			const vec3 wide = 0.027f * glm::normalize(glm::cross(way, normal)), middle = foot + 0.45f * length * way;
			const Colour own_green = vary(green, own, 327 + tier, 0.16);
			const size_t first = kit.corners.size();
			for (const float s: {-1.f, 1.f})
				kit.tri_smooth(foot, middle + s * wide, foot + length * way, normal, normal, normal, own_green);
			for (size_t corner = first; corner < kit.corners.size(); ++corner) {
				// 0 at the foot and 1 at the tip, so that a needle is dark where it comes out from
				// under the others and light at its end.
				const float along = glm::dot(kit.corners[corner].position - foot, way) / length;
				kit.corners[corner].colour = own_green.darkened(0.5f * (1 - along)).lightened(0.1f * along * along);
			}
		}
	}
}

void draw_tier(MeshKit& kit, int tier, Colour green) {
	const int parts = 3 * TIERS[tier].boughs;
	kit.kind = KIND_CLOTH;
	sheet(
		kit, {parts, 5},
		[&](float u, float v) {
			// Darkest near the trunk, 0.62, and 0.42 at the rim, as if in the shade of the tier
			// above; the top tier has none above it and stays lighter.
			return SheetPoint{
				point_on(tier, -2 * PI * u, v), green.darkened(tier + 1 < COUNT ? 0.62f - 0.2f * v : 0.2f)};
		},
		0.5f);
	// Where the kit skips such small things, skirt and snow alone make up the tier.
	if (!kit.skips(0.05f)) draw_needles(kit, tier, green);
	kit.kind = KIND_PLAIN;  // a thick soft blanket
	sheet(kit, {6 * TIERS[tier].boughs, 7}, [&](float u, float v) {
		const float turn = -2 * PI * u, out = glm::mix(tier + 1 < COUNT ? 0.2f : 0.42f, snow_ends(tier, turn), v);
		// Nearly full until close to the edge, then down to -0.015 at v = 1: the rim of the
		// blanket dips under the boughs' surface, so no gap shows below it.
		const float thick =
			(0.06f + 0.07f * TIERS[tier].radius) * std::sqrt(std::max(0.f, 1 - std::pow(v, 7.f))) - 0.015f;
		return SheetPoint{point_on(tier, turn, out) + UP * thick + around(turn, 0.5f * thick * v),
			Colour("a9bbdf").mixed("fafbfd", std::clamp(3 * v - 1, 0.f, 1.f))};
	});
}

// The bough that points there, or nearly.
float nearest_bough(int tier, float turn) { return turn_of(tier, beside(tier, turn).bough); }

// Each hangs from the end of a bough.
void draw_baubles(MeshKit& kit) {
	constexpr Colour COLOURS[] = {"d8493c", "f5d46d", "6fa7c8", "f7f1e2"};
	int k = 0;
	for (int tier = 0; tier < COUNT; ++tier)
		for (int i = 0; i < TIERS[tier].baubles; ++i, ++k) {
			// Spreads them evenly over the front, with another offset on odd tiers so that they
			// don't hang in columns. The turn then snaps to a bough, so turns set closer than the
			// boughs stand could put two baubles on one.
			const float wanted =
				0.35f + (PI - 0.7f) * (float(i) + (tier % 2 ? 0.62f : 0.4f)) / float(TIERS[tier].baubles);
			const float turn = nearest_bough(tier, wanted);
			const vec3 tip = point_on(tier, turn, 0.95f) + around(turn, 0.07f, 0.05f);  // among the needles
			const float size = 0.1f - 0.004f * float(tier);
			kit.kind = KIND_METAL;
			kit.cylinder(tip - vec3(0, 0.075f, 0), 0.024f, 0.02f, 0.04f, BRASS, 7);
			kit.rod(tip - vec3(0, 0.04f, 0), tip + vec3(0, 0.08f, 0), 0.006f, 0.006f, BRASS, 4);
			kit.kind = k % 3 ? KIND_GLAZE : KIND_GLOW;
			// The top of the ball lies 0.065 below the tip, inside the brass cap that starts at
			// 0.075, so the two stay joined.
			kit.sphere(
				tip - vec3(0, 0.065f + size, 0), size, k % 3 ? COLOURS[k % 4] : COLOURS[k % 4].darkened(0.3f), 14, 10);
		}
}

// A golden rope, in bows from bough to bough.
void draw_garland(MeshKit& kit) {
	constexpr float PART = 0.07f;
	kit.kind = KIND_GLAZE;
	for (int tier = 0; tier + 1 < COUNT; ++tier) {
		const int many = int((PI + 0.8f) * TIERS[tier].radius / PART), bows = TIERS[tier].boughs / 2;
		const auto at = [&](int i) {
			const float turn = -0.4f + (PI + 0.8f) * float(i) / float(many), bow = std::cos(turn * float(bows));
			// The square makes two bows for each turn of the cosine: 13 boughs give bows = 6 and
			// twelve bows around, close to one for each bough.
			const float out = 0.97f - 0.1f * bow * bow;
			return point_on(tier, turn, out) + 0.045f * normal_on(tier, turn, out);
		};
		for (int i = 0; i < many; ++i) kit.rod(at(i), at(i + 1), 0.017f, 0.017f, i % 2 ? "f0bd46" : "d08c24", 5);
	}
}

void present(MeshKit& kit, vec3 foot, Colour paper, float size, float yaw) {
	kit.push_at(foot, yaw);
	const vec3 middle(0, size / 2, 0);
	box(kit, KIND_PLAIN, middle, {1.2f * size, size, size}, paper);
	// Both ribbons stand out a little from the paper; faces in the same plane would flicker.
	box(kit, KIND_CLOTH, middle, {1.22f * size, size + 0.01f, 0.05f}, "f5d46d");
	box(kit, KIND_CLOTH, middle, {0.05f, size + 0.01f, size + 0.02f}, "f5d46d");
	for (const float side: {-1.f, 1.f})  // a bow
		kit.torus(
			{0.055f * side, size + 0.035f, 0}, 0.045f, 0.014f, "f5d46d", 9, 4, pitched(PI / 2) * rolled(0.5f * side));
	kit.pop();
}
}

vec3 BuildingModels::star_tree_light(int which) {
	// Multiplies before it divides, since which / STAR_TREE_LIGHTS alone would be 0 for each
	// light. Low numbers sit on low tiers.
	const int tier = std::min(which * COUNT / STAR_TREE_LIGHTS, COUNT - 1);
	// Steps of 0.618, the golden ratio, keep neighbours in number apart: 0, 1 and 2 land at 0.3,
	// 0.918 and 0.536 of the way across.
	const float wanted = 0.25f + (PI - 0.5f) * std::fmod(0.3f + 0.618f * float(which), 1.f);  // where one sees it
	return point_on(tier, wanted, 0.9f) + 0.05f * normal_on(tier, wanted, 0.9f);
}

void BuildingModels::star_tree(MeshKit& kit, const ModelParams&) {
	constexpr float STAR = 4.4f;
	kit.kind = KIND_PLAIN;
	kit.cylinder({}, 0.37f, 0.44f, 0.5f, "b8463a", 20);
	kit.torus({0, 0.42f, 0}, 0.43f, 0.035f, BRASS, 20, 5);
	kit.kind = KIND_WOOD;
	kit.cylinder({0, 0.4f, 0}, 0.12f, 0.1f, 0.6f, TIMBER, 8);
	for (int tier = 0; tier < COUNT; ++tier)
		draw_tier(kit, tier, Colour("2f6b43").lightened(0.012f * float(tier)).faded(SMOOTH));
	draw_baubles(kit), draw_garland(kit);
	kit.mark("light", {0, 2, 0.8f});
	kit.kind = KIND_GLOW;
	star(kit, {0, STAR, 0.03f}, 0.3f, 0.135f, 0.09f, "ffd65a");
	kit.mark("light", {0, STAR, 0.1f});
	constexpr Colour LIGHTS[] = {"ffd27a", "ff8f6a", "ffe9b0", "ffb860"};
	for (int i = 0; i < STAR_TREE_LIGHTS; ++i) kit.sphere(star_tree_light(i), 0.036f, LIGHTS[i % 4], 7, 5);
	present(kit, {-0.66f, 0, 0.72f}, "6fa7c8", 0.3f, 0.25f);
	present(kit, {0.6f, 0, 0.76f}, "d8493c", 0.26f, -0.3f);
	present(kit, {0.05f, 0, 0.95f}, "8fbf6a", 0.22f, 0.1f);
	// Has to come last, as it reaches only corners that are already in the kit. The cloth of the
	// skirt is left out here and gets SMOOTH through its green instead.
	for (MeshKit::Corner& corner: kit.corners)
		if (corner.kind == KIND_PLAIN || corner.kind == KIND_GLAZE || corner.kind == KIND_METAL)
			corner.colour.a = SMOOTH;
}
