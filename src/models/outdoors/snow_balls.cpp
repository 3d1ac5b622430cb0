/*
 * Builds a lumpy ball of snow as a smooth mesh and appends it to a kit. Ball turns a seed into
 * flattened patches and answers how far the surface is in a given direction; snow_ball asks it on
 * a grid of rings and sides, and again close by for the normals. A last pass shades the underside.
 * The shape depends on nothing but the seed, so the same seed gives the same ball.
 */
#include "models/outdoors/snow_balls.h"

#include "base/rng.h"

#include <array>
#include <cmath>

namespace {
// Where hands have pressed it flat: a plane across the ball, so far from its middle.
struct Pat {
	// Unit length, so that a dot product with a direction is a cosine.
	vec3 out;
	float far;
};
constexpr int PATS = 30;

class Ball {
public:
	explicit Ball(int seed) : turn(float(seed) * 1.7f) {
		Rng rng(uint64_t(seed) + 11);
		for (int i = 0; i < PATS; ++i) {  // all around it, but in no order that one could see
			// `up` goes down in equal steps and 2.4 radians is close to the golden angle, which
			// spreads the pats evenly. `up` stays within 0.967 of zero, so the root below is never
			// of a negative number.
			const float up = 1 - 2 * (float(i) + 0.5f) / PATS, around = 2.4f * float(i) + turn;
			const auto aside = float(rng.real(-0.3, 0.3)), higher = float(rng.real(-0.2, 0.2)),
					   deep = float(rng.real(0.9, 0.985));
			const float wide = std::sqrt(1 - up * up);
			pats[size_t(i)] = {glm::normalize(vec3(wide * std::cos(around) + aside, up + higher,
								   wide * std::sin(around) - aside * higher)),
				deep};
		}
	}

	// `way` must have unit length. Starts from a slightly wavy sphere and lets each pat cut it
	// down in turn.
	float radius(vec3 way) const {
		constexpr float SOFT = 0.035f;  // of the edges between two pats
		float far =
			1 + 0.022f * std::sin(5 * way.x + turn) * std::sin(4.3f * way.y + 2) * std::sin(4.7f * way.z + turn);
		for (const Pat& pat: pats) {
			const float facing = glm::dot(way, pat.out);
			// Changes nothing but the cost: at 0.7 a plane is at least 0.9 / 0.7 = 1.29 away,
			// beyond the surface. It also keeps the division from meeting zero or a plane on the
			// far side.
			if (facing < 0.7f) continue;
			// A soft minimum. Where both distances are equal, part is 0.5 and 0.035 / 4 goes off
			// as well, which rounds the edge.
			const float flat = pat.far / facing, part = glm::clamp(0.5f + 0.5f * (far - flat) / SOFT, 0.f, 1.f);
			far = glm::mix(far, flat, part) - SOFT * part * (1 - part);
		}
		return far;
	}

private:
	float turn;
	std::array<Pat, PATS> pats;
};

vec3 way_at(float around, float down) {
	return {std::sin(down) * std::sin(around), std::cos(down), std::sin(down) * std::cos(around)};
}
}

void PropModels::snow_ball(MeshKit& kit, vec3 centre, vec3 radii, Colour colour, int seed) {
	const Ball ball(seed);
	const size_t first = kit.corners.size();
	const int sides = kit.steps(int(24 + 90 * radii.x), radii.x), rings = std::max(sides * 5 / 9, 4);
	const auto surface = [&](vec3 way) { return ball.radius(way) * way * radii; };
	struct Point {
		vec3 at, normal;
	};
	const auto point = [&](int side, int ring) -> Point {
		constexpr float PACE = 0.03f;
		// The remainder makes the last column the first one again, so the seam closes exactly.
		const float around = 2 * PI * float(side % sides) / float(sides), down = PI * float(ring) / float(rings);
		const vec3 way = way_at(around, down), at = surface(way);
		// Near the poles UP is almost parallel to `way` and the cross product would vanish, hence
		// the other axis there.
		const vec3 a = glm::normalize(glm::cross(std::abs(way.y) < 0.9f ? UP : vec3(1, 0, 0), way)),
				   b = glm::cross(way, a);
		const vec3 along = surface(glm::normalize(way + PACE * a)) - surface(glm::normalize(way - PACE * a)),
				   across = surface(glm::normalize(way + PACE * b)) - surface(glm::normalize(way - PACE * b));
		return {centre + at, glm::normalize(glm::cross(along, across))};
	};
	const auto piece = [&](const Point& a, const Point& b, const Point& c) {
		kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
	};
	for (int ring = 0; ring < rings; ++ring)
		for (int side = 0; side < sides; ++side) {
			const Point a = point(side, ring), b = point(side, ring + 1), c = point(side + 1, ring + 1),
						d = point(side + 1, ring);
			// At the poles two corners of the square coincide, so the first and the last ring draw
			// one triangle instead of two.
			if (ring + 1 < rings) piece(a, b, c);
			if (ring > 0) piece(a, c, d);
		}
	for (size_t i = first; i < kit.corners.size(); ++i) {  // it rests on something: little light gets there
		MeshKit::Corner& one = kit.corners[i];
		// The shade is faded to the ball's own opacity because the shader reads its meaning from
		// that. Only corners from `first` on are touched; the rest of the kit is not ours.
		one.colour =
			one.colour.mixed(Colour("7d93bd").faded(colour.a), 0.6f * glm::smoothstep(0.4f, 0.95f, -one.normal.y));
	}
}
