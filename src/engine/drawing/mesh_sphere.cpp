// The ellipsoid: most triangles of most models are its.
#include "engine/drawing/mesh_kit.h"

#include <algorithm>
#include <cmath>
#include <map>

// Corners of the unit sphere, three a triangle, clockwise seen from outside. The poles are at the top and the bottom.
static const std::vector<vec3>& unit_sphere(int segments, int rings) {
	// The list for each pair of counts is made once and kept. References into a std::map hold when
	// others are added, so the one returned stays good.
	static std::map<std::pair<int, int>, std::vector<vec3>> made;
	std::vector<vec3>& list = made[{segments, rings}];
	if (!list.empty()) return list;
	const auto grid = [&](int ring, int segment) {
		const float polar = PI * float(ring) / float(rings),
					around = 2 * PI * float(segment % segments) / float(segments);
		// Set to exactly 0, as the sine of a rounded PI isn't quite 0 and the corners at a pole
		// would not meet.
		const float out = ring == 0 || ring == rings ? 0 : std::sin(polar);
		return vec3(out * std::cos(around), std::cos(polar), out * std::sin(around));
	};
	const auto add = [&](vec3 a, vec3 b, vec3 c) {
		// The sum of the corners points outward. A cross product against it means the order is
		// already clockwise; otherwise b and c change places.
		const bool clockwise = glm::dot(glm::cross(b - a, c - a), a + b + c) < 0;
		list.insert(list.end(), {a, clockwise ? b : c, clockwise ? c : b});
	};
	for (int r = 0; r < rings; ++r)
		for (int s = 0; s < segments; ++s) {
			const vec3 a = grid(r, s), b = grid(r, s + 1), c = grid(r + 1, s + 1), d = grid(r + 1, s);
			// At the top ring a and b coincide, at the last c and d, so those rows get one
			// triangle a segment. 8 segments and 4 rings make 48 triangles.
			if (r > 0) add(a, b, c);
			if (r < rings - 1) add(a, c, d);
		}
	return list;
}

// How many rings keep an ellipse of these half axes within the error; flat shapes need few.
static int rings_for(int told, float out, float up, float error) {
	for (int rings = 2; rings < told; ++rings) {
		// How far the chord of one step stays inside a unit circle. The ellipse stretches that by
		// out * up / along, taken at the middle of each step. With both half axes 10 and an error
		// of 0.5, 4 rings miss by 0.76 and 5 by 0.49, so 5 are enough.
		const float step = PI / float(rings), sagitta = 1 - std::cos(step / 2);
		float worst = 0;
		for (int r = 0; r < rings; ++r) {
			const float middle = step * (float(r) + 0.5f);
			const float along = std::hypot(out * std::cos(middle), up * std::sin(middle));
			worst = std::max(worst, sagitta * out * up / std::max(along, 1e-6f));
		}
		if (worst <= error) return rings;
	}
	return told;
}

void MeshKit::sphere(vec3 centre, vec3 radii, Colour colour, int segments, int rings, Basis basis, float wobble) {
	segments = std::max(3, segments);
	rings = std::max(2, rings);
	const mat4 full = xform * placed(centre, basis);
	const mat3 linear(full);
	if (!drawing) return;
	if (error > 0) {
		const float growth = largest_scale(full);
		float width[3] = {std::abs(radii.x), std::abs(radii.y), std::abs(radii.z)};
		std::sort(width, width + 3);
		// The middle axis decides: a needle with two thin axes vanishes, while a wide disc with
		// one thin axis stays.
		if (2 * width[1] * growth < 1.25f * error) return;
		const int told = segments, told_rings = rings;
		const float out = std::max(std::abs(radii.x), std::abs(radii.z));
		segments = steps(segments, out * growth / largest_scale(xform));
		rings = rings_for(rings, out * growth, std::abs(radii.y) * growth, 1.6f * error);
		const int least = caster ? std::min(told, 2 * told_rings) : told;
		radii.x = rounded(radii.x, segments, least);
		radii.z = rounded(radii.z, segments, least);
		if (caster) {
			radii.y = rounded(radii.y, segments, least);
			// The wobble below still multiplies by up to 1 + wobble. With 0.1 that gives at most
			// 0.9 * 1.1 = 0.99, so a caster doesn't bulge beyond its radii.
			radii *= 1 - wobble;
		}
	}
	// The normal of an ellipsoid is the unit point divided by the radii; the lower bound keeps a
	// flat one from dividing by zero.
	const vec3 inverse = 1.f / glm::max(radii, vec3(0.0001f));
	const bool turn = glm::determinant(linear) < 0;
	const std::vector<vec3>& unit = unit_sphere(segments, rings);
	corners.reserve(corners.size() + unit.size());
	for (size_t i = 0; i < unit.size(); ++i) {
		// A mirroring transform turns the winding round, so the second and third corner of each
		// triangle are swapped: 0, 2, 1.
		const vec3 u = unit[!turn || i % 3 == 0 ? i : i % 3 == 1 ? i + 1 : i - 1];
		// Depends on the unit point alone, so corners shared by neighbouring triangles move
		// together and no cracks open.
		const float k =
			wobble > 0 ? 1 + std::sin(9.1f * u.x + 2.3f * u.y) * std::sin(7.3f * u.z + 5.1f * u.y) * wobble : 1.f;
		const vec3 normal = linear * (u * inverse);
		const float length = glm::length(normal);
		corners.push_back({apply(full, u * radii * k), length > 0 ? normal / length : UP, colour, kind, joint, sway});
	}
}
