/*
 * Builds stones as bodies bounded by planes. hewn_stone lays planes around an ellipsoid, side
 * clips each of them by all the others, and what is left is drawn as a fan of triangles. The order
 * of the draws from the Rng decides the shape.
 */
#include "world/models/rocks.h"

#include <cmath>

namespace {
struct Plane {
	vec3 normal;
	float distance;
	float above(vec3 point) const { return glm::dot(normal, point) - distance; }
};

// What a plane shows of a body that is bounded by all of them.
std::vector<vec3> side(const std::vector<Plane>& planes, size_t number) {
	const Plane& plane = planes[number];
	// For a plane that lies almost flat, the cross product with UP would be near zero and have no
	// direction.
	const vec3 across = glm::normalize(glm::cross(plane.normal, std::abs(plane.normal.y) < 0.9f ? UP : vec3(1, 0, 0)));
	const vec3 along = glm::cross(plane.normal, across), middle = plane.normal * plane.distance;
	// Starts as a square 18 wide, counter-clockwise seen from outside; a face that reached past it
	// would be cut short.
	std::vector<vec3> outline = {middle + (across + along) * 9.f, middle + (along - across) * 9.f,
		middle - (across + along) * 9.f, middle + (across - along) * 9.f};
	for (size_t other = 0; other < planes.size(); ++other) {
		if (other == number) continue;
		std::vector<vec3> kept;
		for (size_t i = 0; i < outline.size(); ++i) {
			const vec3 from = outline[i], to = outline[(i + 1) % outline.size()];
			const float a = planes[other].above(from), b = planes[other].above(to);
			if (a <= 0) kept.push_back(from);
			// With a = -1 and b = 3 the cut lies a quarter of the way along. The signs differ, so
			// a - b is not 0.
			if ((a < 0) != (b < 0)) kept.push_back(from + (to - from) * (a / (a - b)));
		}
		outline = std::move(kept);
	}
	return outline;
}
}

void PropModels::hewn_stone(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, Rng& rng, float yaw, float block) {
	std::vector<Plane> planes = {{-UP, 0}};
	const struct {
		int count;
		double rise;
	} rings[] = {{7, 0.12}, {5, 0.75}, {2, 1.3}};
	for (const auto& ring: rings)
		for (int i = 0; i < ring.count; ++i) {
			const double around = 2 * PI * (i + rng.real(-0.28, 0.28)) / ring.count + ring.rise * 4;
			const double rise = ring.rise + rng.real(-0.14, 0.14), cut = rng.real(0.8, 1.0);
			const vec3 normal(std::cos(rise) * std::cos(around), std::sin(rise), std::cos(rise) * std::sin(around));
			const float shoulder = 1 + block * std::sin(2 * std::abs(float(rise)));
			// The length is how far the ellipsoid reaches along the normal; cut takes off up to a
			// fifth of it. The shoulder pushes out most near 45 degrees: a block of 0.3 gives
			// about 1.3 in the middle ring, which leaves sides steep and the top flat.
			planes.push_back({normal, glm::length(normal * radii) * float(cut) * shoulder});
		}
	kit.push_at(foot, yaw);
	const int first = kit.vertex_count();
	for (size_t i = 1; i < planes.size(); ++i) {  // nobody sees the side it lies on
		const std::vector<vec3> outline = side(planes, i);
		const Colour shade = i % 3 == 0 ? colour.lightened(0.06f) : i % 3 == 1 ? colour.darkened(0.05f) : colour;
		for (size_t corner = 2; corner < outline.size(); ++corner)
			kit.tri(outline[0], outline[corner - 1], outline[corner], shade);
	}
	kit.spherize(first, {0, radii.y * 0.3f, 0}, 0.3f);
	kit.pop();
}

// A flat stone in the grass with a small one leaning on it, the same on every farm.
static void meadow_rock(MeshKit& kit, const ModelParams&, Rng&) {
	// Both stones draw from this one in turn, so another number of draws in the first changes the
	// second.
	Rng rng(5);
	kit.kind = KIND_STONE;
	PropModels::hewn_stone(kit, {-0.05f, 0, -0.03f}, {0.42f, 0.42f, 0.34f}, "a49e83", rng, 0.3f);
	PropModels::hewn_stone(kit, {0.32f, 0, 0.2f}, {0.17f, 0.17f, 0.15f}, "a49e83", rng, 1.1f);
}

static constexpr PropModels::Recipe rows[] = {{"meadow_rock", meadow_rock, {.solid = false, .height = 0.4f}}};
constinit const PropModels::Family PropModels::ROCKS = rows;
