// How trunks and stumps stand on the ground.
#include "models/plants/trees.h"

#include <cmath>

using namespace PropModels;

// Roots swell out of the trunk and dive into the earth: their ends are never seen.
void PropModels::rooted(MeshKit& kit, const Roots& roots, Colour bark) {
	const bool near = !kit.skips(0.012f);
	if (kit.skips(0.09f)) return kit.cylinder({0, -0.05f, 0}, roots.low, roots.high, roots.height, bark, 8, false);
	const int around = (near ? 5 : 4) * roots.count;
	constexpr float levels[] = {-0.1f, 0.16f, 0.46f, 1};  // parts of the height
	const auto ridge = [&](float turn) {
		const float along = float(roots.count) * (turn - roots.turn) / (2 * PI), which = std::round(along);
		const float length = 0.85f + 0.3f * std::sin(2.7f * which + 9 * roots.reach);
		return length * std::pow(0.5f + 0.5f * std::cos(2 * PI * (along - which)), 0.8f);
	};
	const auto at = [&](float turn, float up) {
		const float out = std::pow(1 - std::min(up, 1.f), 2.2f),
					trunk = glm::mix(roots.low, roots.high, std::sqrt(std::max(up, 0.f)));
		const float radius = trunk + roots.reach * ridge(turn) * out;
		return vec3(radius * std::cos(turn), roots.height * up, radius * std::sin(turn));
	};
	struct Point {
		vec3 at, normal;
		Colour colour;
	};
	const auto point = [&](int i, size_t level) {
		// No corner on the ridges: they would end in points.
		const float turn = roots.turn + 2 * PI * (float(i % around) + 0.5f) / float(around), up = levels[level];
		const vec3 across = at(turn + 0.08f, up) - at(turn - 0.08f, up),
				   rise = at(turn, up + 0.06f) - at(turn, up - 0.06f);
		const float deep = 0.3f * (1 - std::min(ridge(turn), 1.f)) * (1 - std::max(up, 0.f));
		vec3 normal = glm::normalize(glm::cross(rise, across));
		normal.y = std::min(normal.y, 0.22f);  // or snow would make claws of them
		return Point{at(turn, up), glm::normalize(normal), bark.darkened(deep)};
	};
	const auto piece = [&](const Point& a, const Point& b, const Point& c) {
		kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, bark);
		for (auto made = kit.corners.end() - 3; made != kit.corners.end(); ++made)
			for (const Point* one: {&a, &b, &c})
				if (made->position == apply(kit.xform, one->at)) made->colour = one->colour;
	};
	for (size_t level = 0; level + 1 < std::size(levels); ++level)
		for (int i = 0; i < around; ++i) {
			const Point a = point(i, level), b = point(i + 1, level), c = point(i + 1, level + 1),
						d = point(i, level + 1);
			piece(a, b, c);
			piece(a, c, d);
		}
}
