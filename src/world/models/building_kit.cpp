#include "world/models/building_kit.h"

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

void BuildingModels::creepers(MeshKit& kit, std::span<const vec3> tufts) {
	const auto leaves = [&](vec3 at, vec2 size, double number) {
		kit.kind = KIND_FOLIAGE;
		kit.blob(at, {size.x, size.y, 0.07f}, vary(LEAF_DARK, number, 8, 0.15), 0.3f, 6, 3);
	};
	for (size_t i = 0; i < tufts.size(); ++i) {
		const double number = double(i);
		const vec3 from = tufts[i], aside(float(hash(number, 11) - 0.5), -0.42f, -0.05f);
		if (from.y > 0.75f) leaves(from + aside, {0.11f, 0.2f}, number);
		if (i + 1 == tufts.size() || glm::distance(from, tufts[i + 1]) > 1.4f) continue;
		const vec3 way = tufts[i + 1] - from, across(way.y, -way.x, 0);
		kit.kind = KIND_WOOD;
		kit.rod(from - vec3(0, 0, 0.08f), from + way - vec3(0, 0, 0.08f), 0.025f, 0.018f, "6a553f", 4);
		for (const float t: {0.3f, 0.55f, 0.8f}) {
			const double own = number + double(t);
			const float off = 0.5f * float(hash(own, 12) - 0.5), size = float(0.19 + 0.12 * hash(own, 13));
			leaves(from + t * way + off * across - vec3(0, 0, 0.05f), {size, 0.85f * size}, own);
		}
	}
}
