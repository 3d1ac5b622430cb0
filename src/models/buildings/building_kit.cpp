#include "models/buildings/building_kit.h"

#include <cmath>

using namespace BuildingModels;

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
	const vec2 way = to - from;
	box(kit, kind, (from + to) * 0.5f, {glm::length(way), height, thickness}, colour, rolled(std::atan2(way.y, way.x)));
}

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

// How ivy tells the shader what winter leaves of it.
constexpr float EVERGREEN = Cue::sway(Cue::EVERGREEN), FALLS = Cue::sway(Cue::FALLS);

// One leaf, heart-shaped: it lies on the heap, its tip hangs a little away from it, and its halves lean from the middle.
static void ivy_leaf(MeshKit& kit, vec3 at, float size, float turn, vec3 out, Colour colour) {
	const vec3 hang(std::sin(turn), -std::cos(turn), 0);
	const vec3 down = glm::normalize(hang - glm::dot(hang, out) * out + 0.32f * out);
	const vec3 side = glm::normalize(glm::cross(down, out)), up = glm::cross(side, down);
	const auto on = [&](float along, float aside, float sunk = 0) {
		return at + size * (along * down + aside * side - sunk * up);
	};
	const bool round = !kit.skips(0.012f);
	for (const float s: {-1.f, 1.f}) {
		const vec3 root = on(0, 0), tip = on(1, 0, 0.06f), lobe = on(-0.16f, 0.3f * s, 0.07f),
				   widest = on(0.24f, 0.52f * s, 0.16f), shoulder = on(0.66f, 0.27f * s, 0.08f);
		const vec3 normal = glm::normalize(out + 0.35f * s * side + vec3(0, 0.4f, 0));
		const Colour half = s < 0 ? colour : colour.darkened(0.1f);
		const auto piece = [&](vec3 a, vec3 b, vec3 c) { kit.tri_smooth(a, b, c, normal, normal, normal, half); };
		piece(root, lobe, widest);
		if (round) {
			piece(root, widest, shoulder);
			piece(root, shoulder, tip);
		} else piece(root, widest, tip);
	}
}

static void twig(MeshKit& kit, vec3 from, vec3 to) {
	kit.kind = KIND_WOOD;
	kit.rod(from, to, 0.012f, 0.006f, "6d5a40", 4);
	kit.kind = KIND_PICKED;
}

// It has found no hold, and hangs down.
static void shoot(MeshKit& kit, vec3 from, Colour young, double own) {
	vec3 at = from - vec3(0, 0.06f, 0);
	for (int leaf = 0; leaf < 4 + int(4 * BuildingModels::hash(own, 12)); ++leaf) {
		const float side = leaf % 2 ? 0.6f : -0.6f;
		ivy_leaf(kit, at, 0.14f - 0.012f * float(leaf), side, {0, 0, 1}, young.darkened(0.25f - 0.03f * float(leaf)));
		at += vec3(0.05f * side * float(BuildingModels::hash(own, leaf)), -0.1f, 0.008f);
	}
	twig(kit, from, at);
}

void BuildingModels::creepers(MeshKit& kit, std::span<const vec3> tufts) {
	constexpr Colour shade = "38592e", young = "8db058";
	constexpr int LEAVES = 46;  // from one point to the next
	const float sway_before = kit.sway;
	for (size_t i = 0; i < tufts.size(); ++i) {
		const double number = double(i) + double(tufts[0].x);
		const vec3 from = tufts[i], wall(0, 0, -0.08f);
		const bool last = i + 1 == tufts.size() || glm::distance(from, tufts[i + 1]) > 1.4f;
		const vec3 way = last ? vec3(0.1f, 0.3f, 0) : tufts[i + 1] - from;
		const vec3 across = glm::normalize(vec3(way.y, -way.x, 0));
		kit.kind = KIND_WOOD;
		kit.sway = EVERGREEN;
		kit.rod(from + wall, from + way + wall, 0.03f, last ? 0.01f : 0.02f, "6a553f", 4);
		// Leaves lie on each other in a heap: broad here, narrow there, thickest over the stem.
		const float broad = (last ? 0.26f : 0.3f) + 0.2f * float(hash(number, 2)), thick = 0.5f * broad;
		kit.kind = KIND_PICKED;
		kit.sway = FALLS;
		kit.blob(from + (last ? 0.2f : 0.5f) * way + wall,
			{0.6f * broad, last ? 0.12f : 0.12f + 0.4f * std::abs(way.y), 0.55f * thick}, shade, 0.3f, 7, 3);
		if (kit.skips(0.1f)) continue;
		for (int leaf = 0; leaf < (last ? LEAVES / 2 : LEAVES); ++leaf) {
			const double own = number + 0.37 * leaf;
			const float along = float(hash(own, 3)), off = float(hash(own, 4) + hash(own, 5)) - 1;
			const float heap = std::sqrt(std::max(0.f, 1 - off * off));
			const vec3 stem = from + along * way + wall,
					   out = glm::normalize(off * across + vec3(0, 0.12f, 0.25f + 0.75f * heap));
			const vec3 at = stem + 1.15f * off * broad * across +
							vec3(0, 0, 0.03f + thick * heap * (0.7f + 0.3f * float(hash(own, 6))));
			kit.sway = leaf % 9 == 4 ? EVERGREEN : FALLS;
			ivy_leaf(kit, at, 0.15f + 0.07f * float(hash(own, 7)), 0.9f * off + 0.9f * float(hash(own, 8) - 0.5), out,
				vary("4c7a38", own, 9, 0.22)
					.mixed(young, 0.55f * float(hash(own, 10)) * (0.4f + 0.6f * std::abs(off))));
			kit.sway = EVERGREEN;
			if (leaf % 9 == 4 || leaf % 9 == 7 || std::abs(off) > 0.7f)
				twig(kit, stem - (0.35f + 0.4f * along) * way, at);
		}
		kit.sway = FALLS;
		for (int k = 0; k < 2 && from.y > 1.1f; ++k)
			shoot(kit, from + float(hash(number + 0.5 * k, 11)) * way + 0.5f * wall, young, number + 0.5 * k);
	}
	kit.sway = sway_before;
}
