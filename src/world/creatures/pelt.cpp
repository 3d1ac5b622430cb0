// What makes a body of plain shapes one animal: laid over all that its recipe has drawn, without a triangle more.
#include "world/creatures/rig.h"

#include <cmath>

namespace {
constexpr float SEAM = 0.11f;  // how far around one the skin turns from one shape to the other

float brightness(Colour colour) { return 0.3f * colour.r + 0.59f * colour.g + 0.11f * colour.b; }

// How far a point is from its skin, about: below 0 within.
float off_skin(const Ellipsoid& body, vec3 at) {
	const vec3 part = (at - body.centre) / body.radii;
	const float far = glm::length(part);
	return far * (far - 1) / std::max(glm::length(part / body.radii), 0.001f);
}

// Darker on the back and paler below, as the sun has taught them; white ones are white all over.
Colour shaded(Colour colour, float up, float most) {
	const float bright = brightness(colour),
				tinted = glm::smoothstep(0.2f, 0.4f, bright) - glm::smoothstep(0.6f, 0.88f, bright);
	const float back = glm::smoothstep(0.3f, 0.95f, up), below = glm::smoothstep(-0.05f, -0.8f, up);
	return colour.darkened((0.05f + 0.2f * tinted) * back * most)
		.mixed(Colour("f1e2c8").mixed(colour, 0.25f), 0.55f * tinted * below * most)
		.darkened(0.1f * (1 - tinted) * below);
}
}

void Rig::finish() {
	const mat4 back = glm::inverse(frame);
	for (size_t i = first; i < kit.corners.size(); ++i) {
		MeshKit::Corner& corner = kit.corners[i];
		const Skeleton::Bone& bone = bones.bones[corner.joint];
		if (corner.kind != fur || bone.limb == Limb::eyes) continue;
		const vec3 at = apply(back, corner.position) + bone.pivot;
		vec3 normal = corner.normal;
		float dim = 0;
		for (const Ellipsoid& one: flesh) {
			const float off = off_skin(one, at), near = glm::smoothstep(SEAM, 0.f, std::abs(off));
			if (std::abs(off) < 0.013f || near <= 0) continue;
			normal += near * glm::normalize((at - one.centre) / (one.radii * one.radii));
			if (at.y < one.centre.y) dim = std::max(dim, near);
		}
		corner.normal = glm::normalize(normal);
		const bool limb = bone.limb >= Limb::leg1 && bone.limb <= Limb::foot4;
		Colour colour = corner.colour;
		if (limb && socks) colour = socks->mixed(colour, glm::smoothstep(0.2f, 0.75f, at.y / bone.pivot.y));
		corner.colour = shaded(colour, corner.normal.y, limb ? 0 : 1).darkened(0.3f * dim);
		const Pelt here =
			pelt == Pelt::feathers || (pelt == Pelt::wool && !limb) || bone.limb == Limb::body ? pelt : Pelt::fur;
		if (corner.kind == KIND_CLOTH) corner.colour.a = 1 - (20 + float(here)) / 255;
	}
}

vec3 Rig::collar(vec3 around, const mat3& turn, float width, Colour colour) {
	const int sides = kit.steps(12, 0.2f);
	const auto skin = [&](vec3 way) {
		float far = 0;
		for (const Ellipsoid& one: flesh) {
			const vec3 from = (around - one.centre) / one.radii, step = way / one.radii;
			const float a = glm::dot(step, step), b = glm::dot(from, step), c = glm::dot(from, from) - 1;
			if (c < 0) far = std::max(far, (std::sqrt(b * b - a * c) - b) / a);
		}
		return far;
	};
	struct Point {
		vec3 at, normal;
	};
	const vec3 up = turn[1];
	const auto point = [&](int side, float across) {
		const float angle = 2 * PI * float(side % sides) / float(sides);
		const vec3 way = turn * vec3(std::cos(angle), 0, std::sin(angle));
		const float out = skin(way) + (across == 0 ? 0.026f : -0.004f);
		return Point{around + out * way + across * width / 2 * up, glm::normalize(way + across * up)};
	};
	for (int side = 0; side < sides; ++side)
		for (const float across: {-1.f, 0.f}) {
			const Point a = point(side, across), b = point(side + 1, across), c = point(side + 1, across + 1),
						d = point(side, across + 1);
			kit.tri_smooth(a.at, b.at, c.at, a.normal, b.normal, c.normal, colour);
			kit.tri_smooth(a.at, c.at, d.at, a.normal, c.normal, d.normal, colour);
		}
	return around + (skin(turn[2]) + 0.02f) * turn[2];
}
