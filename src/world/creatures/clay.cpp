/*
 * Treats a body as a field of distances to ellipsoids that melt into each other. off() is the
 * field, normal() takes its slope, and reach() walks along a ray to the skin.
 */
#include "world/creatures/clay.h"

#include <algorithm>
#include <cmath>

void Clay::add(vec3 at, vec3 radii, const mat3& turn) { lumps.push_back({at, radii, turn, part}); }

void Clay::pair(vec3 at, vec3 radii, const mat3& turn) {
	add(at, radii, turn);
	mat3 mirrored = turn;  // across the plane through the body's middle
	// Flips the entries that tie x to y or z, which mirrors the turn and keeps it a rotation.
	for (int i = 0; i < 3; ++i)
		for (int j = 0; j < 3; ++j)
			if ((i == 0) != (j == 0)) mirrored[i][j] = -turn[i][j];
	add(at * vec3(-1, 1, 1), radii, mirrored);
}

float Clay::off(vec3 at, int of) const {
	float nearest = 1e9f;
	for (const Lump& one: lumps) {
		if (of != ALL && one.part != of) continue;
		// A vector times a matrix is the transposed turn, its inverse as long as the turn is a
		// pure rotation.
		const vec3 inner = (at - one.at) * one.turn / one.radii;  // in its own frame
		const float far = glm::length(inner);
		// Exact for a ball: radius 0.5 seen from 1 away gives 2 * 1 / 4 = 0.5. For other
		// ellipsoids it is near.
		const float here = far * (far - 1) / std::max(glm::length(inner / one.radii), 0.001f);
		// Where two lumps are equally far, the skin grows by soft / 4. Soft must be above 0.
		const float both = std::max(soft - std::abs(nearest - here), 0.f) / soft;
		nearest = std::min(nearest, here) - both * both * soft / 4;
	}
	return nearest;
}

vec3 Clay::normal(vec3 at) const {
	constexpr float STEP = 0.008f;
	constexpr vec3 WAYS[] = {{1, -1, -1}, {-1, -1, 1}, {-1, 1, -1}, {1, 1, 1}};
	vec3 sum(0);
	// Four corners of a tetrahedron give the slope with four samples instead of six.
	for (const vec3& way: WAYS) sum += way * off(at + STEP * way);
	return glm::normalize(sum + vec3(0, 1e-6f, 0));
}

float Clay::reach(vec3 from, vec3 way, int of, bool grown) const {
	float far = 1.2f;
	for (int i = 0; i < 24; ++i) {  // from outside, so it is the outermost skin
		const float left = off(from + far * way, of);
		// Shorter than the estimate, as that may be too long.
		far -= 0.85f * left;
		if (std::abs(left) < 0.0005f) break;
	}
	far = std::max(far, 0.f);
	if (!grown) return far;
	float growth = 0;
	// Steps on while the point is still within the whole body, by soft / 2 at most in the end.
	for (int i = 0; i < 4; ++i) growth += std::max(-off(from + (far + growth) * way), 0.f);
	return far + std::min(growth, soft / 2);
}
