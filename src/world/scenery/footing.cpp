#include "world/scenery/footing.h"

#include <cmath>

constexpr float FINE = 8;                  // cells a tile
constexpr float LOW = 0.04f, STEP = 0.6f;  // tiles up: what is lower is ground, what is higher nobody steps onto

Footing::Footing(ivec2 tiles) : size(tiles * int(FINE)), tops(size_t(size.x) * size_t(size.y)) {}

void Footing::add(const MeshData& mesh, const std::vector<Copies::Copy>& copies) {
	std::vector<vec3> points(mesh.vertices.size());
	for (const Copies::Copy& copy: copies) {
		for (size_t i = 0; i < points.size(); ++i)
			points[i] = apply(copy.at, mesh.vertices[i].position) * vec3(FINE, 1, FINE);
		for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3)
			add(points[mesh.indices[i]], points[mesh.indices[i + 1]], points[mesh.indices[i + 2]]);
	}
}

// A triangle raises the cells whose middles lie below it.
void Footing::add(vec3 a, vec3 b, vec3 c) {
	const vec3 low = glm::min(a, glm::min(b, c)), high = glm::max(a, glm::max(b, c));
	const vec2 ab(b.x - a.x, b.z - a.z), ac(c.x - a.x, c.z - a.z);
	const float area = ab.x * ac.y - ab.y * ac.x;
	if (high.y < LOW || low.y > STEP || std::abs(area) < 1e-5f) return;
	const ivec2 first = glm::max(ivec2(glm::ceil(vec2(low.x, low.z) - 0.5f)), ivec2(0));
	const ivec2 last = glm::min(ivec2(glm::floor(vec2(high.x, high.z) - 0.5f)), size - 1);
	for (int y = first.y; y <= last.y; ++y)
		for (int x = first.x; x <= last.x; ++x) {
			const vec2 to(float(x) + 0.5f - a.x, float(y) + 0.5f - a.z);
			const float u = (to.x * ac.y - to.y * ac.x) / area, v = (ab.x * to.y - ab.y * to.x) / area;
			if (u < 0 || v < 0 || u + v > 1) continue;
			const float here = a.y + u * (b.y - a.y) + v * (c.y - a.y);
			float& top = tops[size_t(y) * size_t(size.x) + size_t(x)];
			if (here >= LOW && here <= STEP) top = std::max(top, here);
		}
}

float Footing::at(vec2 point) const {
	const ivec2 middle(glm::floor(point * FINE));
	const ivec2 first = glm::max(middle - 1, ivec2(0)), last = glm::min(middle + 1, size - 1);
	float top = 0;
	for (int y = first.y; y <= last.y; ++y)
		for (int x = first.x; x <= last.x; ++x) top = std::max(top, tops[size_t(y) * size_t(size.x) + size_t(x)]);
	return top;
}
