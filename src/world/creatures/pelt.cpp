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
	struct Hide {
		vec3 at{1e9f}, own, normal;
		float shade;
	};
	std::vector<Hide> known(clay.empty() ? 0 : 1024);  // most corners come six times
	// What grows out of the body is lit as it is there, and shaded by what is near.
	const auto hide_at = [&](vec3 at, vec3 own) -> const Hide& {
		const vec3 mixed = glm::fract(at * vec3(91.7f, 57.3f, 73.1f) + own * 3.1f) * vec3(409, 331, 283);
		Hide& hide = known[size_t(mixed.x + mixed.y + mixed.z)];
		if (hide.at == at && hide.own == own) return hide;
		hide.at = at, hide.own = own;
		const float grown = glm::smoothstep(0.05f, 0.f, clay.off(at));
		hide.normal = grown > 0 ? glm::normalize(glm::mix(own, clay.normal(at), grown)) : own;
		constexpr float AROUND = 0.12f;
		hide.shade = 1 - std::clamp(clay.off(at + AROUND * hide.normal) / AROUND, 0.f, 1.f);
		return hide;
	};
	for (size_t i = first; i < kit.corners.size(); ++i) {
		MeshKit::Corner& corner = kit.corners[i];
		const Skeleton::Bone& bone = bones.bones[corner.joint];
		if (corner.kind != fur || bone.limb == Limb::eyes) continue;
		const vec3 at = apply(back, corner.position) + bone.pivot;
		vec3 normal = corner.normal;
		float dim = 0;
		if (!clay.empty()) {
			const Hide& hide = hide_at(at, normal);
			normal = hide.normal, dim = hide.shade;
		}
		for (const Ellipsoid& one: flesh) {
			const float off = off_skin(one, at), near = glm::smoothstep(SEAM, 0.f, std::abs(off));
			if (std::abs(off) < 0.013f || near <= 0) continue;
			normal += near * glm::normalize((at - one.centre) / (one.radii * one.radii));
			if (at.y < one.centre.y) dim = std::max(dim, near);
		}
		corner.normal = glm::normalize(normal);
		const bool limb = bone.limb >= Limb::leg1 && bone.limb <= Limb::knee4;
		Colour colour = corner.colour;
		const Skeleton::Bone* root = &bone;
		while (root->parent > 0) root = &bones.bones[size_t(root->parent)];
		if (limb && socks) colour = socks->mixed(colour, glm::smoothstep(0.2f, 0.75f, at.y / root->pivot.y));
		const float of_body = !limb ? 1 : clay.empty() ? 0 : glm::smoothstep(0.72f, 1.05f, at.y / root->pivot.y);
		corner.colour = shaded(colour, corner.normal.y, of_body).darkened(0.3f * dim);
		Pelt here =
			pelt == Pelt::feathers || (pelt == Pelt::wool && !limb) || bone.limb == Limb::body ? pelt : Pelt::fur;
		if (limb && !clay.empty()) here = Pelt::sleek;  // hair would be torn at the knees
		if (pelt == Pelt::patches && limb) here = Pelt(int(pelt) + 1 + int(root->limb) - int(Limb::leg1));
		if (pelt == Pelt::patches && bone.limb == Limb::head) here = Pelt::patched_head;
		const size_t triangle = i - (i - first) % 3;  // patterns would be torn between two joints
		for (size_t other = triangle; other < triangle + 3; ++other)
			if (!clay.empty() && kit.corners[other].joint != corner.joint) here = Pelt::sleek;
		if (corner.kind == KIND_CLOTH) corner.colour.a = 1 - (20 + float(here)) / 255;
	}
}

vec3 Rig::collar(vec3 around, const mat3& turn, float width, Colour colour, int part) {
	const int sides = kit.steps(12, 0.2f);
	const auto skin = [&](vec3 way) {
		const float above = 0.04f * glm::smoothstep(0.f, -0.3f, way.y);  // the chest
		float far =
			clay.empty() ? 0 : std::min(clay.reach(around, way, Clay::ALL), clay.reach(around, way, part) + above);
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
