/*
 * Gives the building models their shared helpers: repeatable chance, colours that vary with it,
 * boxes, boards, flat polygons, stars, and an ivy that climbs along given points. Chance comes
 * from hash, so the same numbers build the same mesh again. The kit is the shared state: box and
 * creepers leave its kind changed for whatever is drawn next, but creepers puts its sway back. For
 * each tuft creepers draws a stem and a dark cushion, then hangs leaves, stalks and loose shoots
 * on them.
 */
#include "world/models/building_kit.h"

#include <cmath>

using namespace BuildingModels;

// The fraction left of a large scaled sine: it looks like chance, but equal arguments give equal
// results. Subtracting the floor keeps it from 0 up to 1 for negative sines too.
double BuildingModels::hash(double a, double b) {
	const double value = std::sin(12.9898 * a + 78.233 * b + 1.7) * 43758.5453;
	return value - std::floor(value);
}

Colour BuildingModels::vary(Colour colour, double a, double b, double amount) {
	const double by = (2 * hash(a, b) - 1) * amount;
	return by > 0 ? colour.lightened(float(by)) : colour.darkened(float(-by));
}

Colour BuildingModels::flower_colour(double number, double seed) {
	constexpr Colour flowers[] = {"ef8f95", "f5d46d", "f7f1e2", "b99edc", "e2665b", "f4a963"};
	// A negative value close to zero can make the hash round up to exactly 1, and the remainder
	// keeps that inside the table.
	return flowers[int(hash(1.37 * number, seed) * 6) % 6];
}

Colour BuildingModels::colour_or(const std::string& told, Colour otherwise) {
	return Colour::parse(told).value_or(otherwise);
}

void BuildingModels::box(MeshKit& kit, Surface kind, vec3 centre, vec3 size, Colour colour, const mat3& turn) {
	kit.kind = kind;
	kit.box(centre, size, colour, turn);
}

void BuildingModels::board(
	MeshKit& kit, vec3 from, vec3 to, float height, float thickness, Colour colour, Surface kind) {
	// The box lies along x and is rolled into the slope, so only x and y set its length; z is
	// averaged. From (0, 2.62) to (1.5, 1.98) it is 1.63 long and tilts by -0.4.
	const vec2 way = to - from;
	box(kit, kind, (from + to) * 0.5f, {glm::length(way), height, thickness}, colour, rolled(std::atan2(way.y, way.x)));
}

// A fan around the mean of the corners, so each edge must be visible from there. The last corner
// joins the first, and an empty outline draws nothing.
void BuildingModels::poly(MeshKit& kit, std::span<const vec2> outline, float z, Colour colour) {
	vec2 middle(0);
	for (const vec2 point: outline) middle += point / float(outline.size());
	for (size_t i = 0; i < outline.size(); ++i)
		kit.tri(vec3(middle, z), vec3(outline[i], z), vec3(outline[(i + 1) % outline.size()], z), colour);
}

void BuildingModels::star(MeshKit& kit, vec3 centre, float outer, float inner, float thickness, Colour colour) {
	const vec3 half(0, 0, thickness / 2);
	const auto point = [&](int i) {
		const float angle = PI / 2 + float(i) * PI / 5, radius = i % 2 ? inner : outer;
		return centre + vec3(std::cos(angle) * radius, std::sin(angle) * radius, 0);
	};
	for (int i = 0; i < 10; ++i) {
		const vec3 a = point(i), b = point(i + 1);
		kit.tri(centre + half, a + half, b + half, colour);
		kit.tri(centre - half, b - half, a - half, colour.darkened(0.15f));
		kit.quad(a - half, b - half, b + half, a + half, colour.darkened(0.1f));
	}
}

// One leaf: two halves that lean away from its middle, and its tip hanging away from the wall.
static void ivy_leaf(MeshKit& kit, vec3 at, float size, float turn, Colour colour) {
	const vec3 down = vec3(std::sin(turn), -std::cos(turn), 0.3f), side(std::cos(turn), std::sin(turn), 0);
	const vec3 tip = at + size * down, root = at - 0.12f * size * down;
	for (const float s: {-1.f, 1.f}) {
		const vec3 lobe = at + size * (0.52f * s * side + 0.22f * down - vec3(0, 0, 0.12f));
		const vec3 normal = glm::normalize(0.5f * s * side + vec3(0, 0.5f, 0.8f));
		kit.tri_smooth(root, lobe, tip, normal, normal, normal, s < 0 ? colour : colour.darkened(0.16f));
	}
}

// What a leaf or a shoot hangs by.
static void tendril(MeshKit& kit, vec3 from, vec3 to) {
	// Square to the stalk within the wall's plane. The two ends must differ in x or y, or there is
	// nothing to normalize; creepers calls it for leaves more than 0.4 off the stem.
	const vec3 aside = 0.009f * glm::normalize(vec3(to.y - from.y, from.x - to.x, 0));
	kit.tri_smooth(from - aside, from + aside, to, {0, 0, 1}, {0, 0, 1}, {0, 0, 1}, "6d6a3c");
}

// It has found no hold, and hangs down.
static void shoot(MeshKit& kit, vec3 from, Colour young, double own) {
	vec3 at = from - vec3(0, 0.06f, 0);
	for (int leaf = 0; leaf < 4 + int(4 * BuildingModels::hash(own, 12)); ++leaf) {
		const float side = leaf % 2 ? 0.6f : -0.6f;
		ivy_leaf(kit, at, 0.14f - 0.012f * float(leaf), side, young.darkened(0.25f - 0.03f * float(leaf)));
		at += vec3(0.05f * side * float(BuildingModels::hash(own, leaf)), -0.1f, 0.008f);
	}
	tendril(kit, from, at);
}

void BuildingModels::creepers(MeshKit& kit, std::span<const vec3> tufts) {
	constexpr Colour shade = "2f4a26", young = "82a54e";
	constexpr int LEAVES = 44;                                 // from one point to the next
	const float sway_before = std::exchange(kit.sway, 0.04f);  // by which the shader knows it in winter
	for (size_t i = 0; i < tufts.size(); ++i) {
		const double number = double(i) + double(tufts[0].x);
		const vec3 from = tufts[i], wall(0, 0, -0.08f);
		// A run ends at the last tuft or before a gap of more than 1.4. There a short stub takes
		// the place of the way to the next point, with half the leaves.
		const bool last = i + 1 == tufts.size() || glm::distance(from, tufts[i + 1]) > 1.4f;
		const vec3 way = last ? vec3(0.1f, 0.3f, 0) : tufts[i + 1] - from;
		const vec3 across = glm::normalize(vec3(way.y, -way.x, 0));
		kit.kind = KIND_WOOD;
		kit.rod(from + wall, from + way + wall, 0.03f, last ? 0.01f : 0.02f, "6a553f", 4);
		kit.kind = KIND_PICKED;
		// The shade within, close to the wall.
		const float broad = (last ? 0.16f : 0.24f) + 0.08f * float(hash(number, 2));
		kit.blob(from + (last ? 0.2f : 0.5f) * way + 1.5f * wall,
			{broad, last ? 0.15f : 0.2f + 0.4f * std::abs(way.y), 0.055f}, shade, 0.3f, 7, 3);
		if (kit.skips(0.1f)) continue;
		for (int leaf = 0; leaf < (last ? LEAVES / 2 : LEAVES); ++leaf) {
			const double own = number + 0.37 * leaf;
			// Two hashes added gather the leaves near the stem and thin them out toward -1 and 1.
			const float along = float(hash(own, 3)), off = float(hash(own, 4) + hash(own, 5)) - 1;
			const vec3 stem = from + along * way + wall;
			const float out = 0.03f + 0.06f * float(hash(own, 6)) - 0.05f * std::abs(off);
			const vec3 at = stem + off * 0.42f * across + vec3(0, 0, out);
			ivy_leaf(kit, at, 0.13f + 0.07f * float(hash(own, 7)), 1.1f * off + 0.5f * float(hash(own, 8) - 0.5),
				vary("4b7536", own, 9, 0.3).mixed(young, 0.6f * std::abs(off) * float(hash(own, 10))));
			if (std::abs(off) > 0.4f) tendril(kit, stem, at);
		}
		for (int k = 0; k < 2 && from.y > 1.1f; ++k)
			shoot(kit, from + float(hash(number + 0.5 * k, 11)) * way + 0.5f * wall, young, number + 0.5 * k);
	}
	kit.sway = sway_before;
}
