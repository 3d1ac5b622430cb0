/*
 * Turns a function of u and v into a smooth mesh. sheet() first works out all points of a grid, so
 * that neighbouring triangles share position, normal and colour, then hands each cell to the kit
 * as two triangles through face(). With a back, the same triangles follow again with their normals
 * turned round.
 */
#include "models/sheets.h"

#include <algorithm>

namespace {
struct Point {
	vec3 at, normal;
	Colour colour;
};
}

static Point point_of(const Told& told, float u, float v) {
	constexpr float STEP = 0.004f;
	const SheetPoint here = told(u, v);
	// Above and below are asked at least one STEP inside, at v = 0 for 0.004 and 0.012. At the tip
	// of a petal u alone would lead nowhere, and the normal would have no length.
	const float down = std::clamp(v, 2 * STEP, 1 - 2 * STEP);  // where all points meet there is no way around
	const vec3 right = told(u + STEP, down).at - told(u - STEP, down).at;
	const vec3 below = told(u, down + STEP).at - told(u, down - STEP).at;
	const vec3 normal = glm::cross(below, right);
	const float length = glm::length(normal);
	return {here.at, length > 1e-9f ? normal / length : UP, here.colour};
}

// The kit turns a triangle so that it faces along its normals: each colour stays at its point.
static void face(MeshKit& kit, const Point& a, const Point& b, const Point& c, float side, float darker) {
	const vec3 area = glm::cross(b.at - a.at, c.at - a.at);
	const size_t first = kit.corners.size();
	if (glm::dot(area, area) < 1e-14f) return;
	kit.tri_smooth(a.at, b.at, c.at, side * a.normal, side * b.normal, side * c.normal, a.colour.darkened(darker));
	if (kit.corners.size() == first) return;
	// tri_smooth was given the colour of a for all corners. If the second corner is not where b
	// belongs, the kit has swapped b and c, and their colours must follow.
	const bool turned = kit.corners[first + 1].position != apply(kit.xform, b.at);
	kit.corners[first + 1].colour = (turned ? c : b).colour.darkened(darker);
	kit.corners[first + 2].colour = (turned ? b : c).colour.darkened(darker);
}

void sheet(MeshKit& kit, ivec2 parts, const Told& told, std::optional<float> back) {
	std::vector<Point> points;
	for (int j = 0; j <= parts.y; ++j)
		for (int i = 0; i <= parts.x; ++i)
			points.push_back(point_of(told, float(i) / float(parts.x), float(j) / float(parts.y)));
	const auto at = [&](int i, int j) -> const Point& { return points[size_t(j * (parts.x + 1) + i)]; };
	for (int j = 0; j < parts.y; ++j)
		for (int i = 0; i < parts.x; ++i) {
			const Point &a = at(i, j), &b = at(i + 1, j), &c = at(i + 1, j + 1), &d = at(i, j + 1);
			face(kit, a, b, c, 1, 0);
			face(kit, a, c, d, 1, 0);
			if (back) {
				face(kit, a, b, c, -1, *back);
				face(kit, a, c, d, -1, *back);
			}
		}
}

int parts_of_wave(const MeshKit& kit, int told, float length, float height) {
	return kit.skips(height) ? 0 : std::max(std::min(told, 3), kit.steps(2 * told, length / 2) / 2);
}
