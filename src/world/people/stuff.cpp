/*
 * Marks the corners of a mesh with what they are made of, and darkens or sways them. The mark is
 * kept in the alpha of a corner's colour, so code that recolours a corner must put the alpha back,
 * as shade_hollows does. make_of marks what was added since a given vertex count, which is why the
 * count is taken before drawing; shade_hollows reads the marks and has to come after them.
 */
#include "world/people/stuff.h"

#include "world/people/figure.h"

#include <cmath>

static float told(Stuff stuff) { return Cue::opacity(int(stuff)); }

void make_of(MeshKit& kit, int start, Stuff stuff) {
	for (size_t i = size_t(start); i < kit.corners.size(); ++i) {
		kit.corners[i].kind = KIND_CLOTH;
		kit.corners[i].colour.a = told(stuff);
	}
}

// 0 to 1: how much of the sky a place of this piece does not see.
static float hidden(Joint joint, vec3 at, vec3 normal) {
	using enum Joint;
	// from may lie above to, for a value that grows downwards: for the hips it is 0 at y = -0.05
	// and 1 at y = -0.16.
	const auto rises = [](float from, float to, float x) { return glm::smoothstep(from, to, x); };
	const bool right = joint == right_arm || joint == right_forearm || joint == right_leg || joint == right_shin;
	const float inward = right ? -at.x : at.x;
	switch (joint) {
	case torso: return std::max(0.75f * rises(0.08f, 0.3f, at.y), 0.6f * rises(0.15f, 0.22f, std::abs(at.x)));
	case hips: return 0.8f * rises(-0.05f, -0.16f, at.y);
	case skirt: return 0.5f * rises(-0.02f, 0.06f, at.y);
	case left_arm:
	case right_arm: return 0.6f * rises(0.01f, 0.09f, inward) + 0.3f * rises(-0.1f, -0.17f, at.y);
	case left_forearm:
	case right_forearm: return 0.5f * rises(-0.04f, 0.02f, at.y) + 0.3f * rises(0, 0.06f, inward);
	case left_leg:
	case right_leg: return 0.75f * rises(0, 0.09f, inward);
	case left_shin:
	case right_shin: return 0.6f * rises(0, 0.09f, inward);
	case left_foot:
	case right_foot: return 0.6f * rises(0.1f, -0.02f, at.z) * rises(-0.08f, 0, at.y);
	case head: return 0.7f * rises(0.03f, -0.09f, at.y);
	case hat: return at.y < 0 ? 0.8f * rises(-0.2f, -0.8f, normal.y) : 0;
	default: return 0;
	}
}

void shade_hollows(MeshKit& kit, Joint joint) {
	constexpr Colour DARK{0.62f, 0.6f, 0.66f}, FLUSHED{0.8f, 0.6f, 0.56f};  // of cloth, and of skin
	for (MeshKit::Corner& each: kit.corners) {
		const float opacity = each.colour.a, by = std::min(hidden(joint, each.position, each.normal), 1.f);
		const auto below = [&](Stuff stuff) { return opacity < told(stuff) - 0.002f; };
		// The colour of a pattern hangs on how light the cloth is, and a drop is known by its own.
		if (by <= 0 || each.kind != KIND_CLOTH || below(Stuff::cotton)) continue;
		// An alpha of 1 bears no mark and is shaded like cloth; from the mark of a drop up to
		// there it is a drop, and keeps its colour.
		if (opacity < 1 && !below(Stuff::drop)) continue;
		const bool skin = below(Stuff::drop) && !below(Stuff::skin);
		each.colour = (each.colour * (skin ? FLUSHED : DARK)).mixed(each.colour, 1 - by).faded(opacity);
	}
}

void let_blow(MeshKit& kit, int start, float from, float to, float amount) {
	for (size_t i = size_t(start); i < kit.corners.size(); ++i)
		kit.corners[i].sway = amount * glm::smoothstep(from, to, kit.corners[i].position.y);
}

void hang_drops(MeshKit& kit, vec3 middle, vec2 radii) {
	constexpr int DROPS = 9;
	const int start = kit.vertex_count();
	for (int i = 0; i < DROPS; ++i) {
		// i % 3 makes the gaps uneven: the first four drops hang at 0, 54, 108 and 120 degrees.
		const float around = 2 * PI * (float(i) + 0.35f * float(i % 3)) / DROPS;
		const vec3 out(radii.x * std::sin(around), 0, radii.y * std::cos(around));
		kit.sphere(middle + out, {0.011f, 0.019f, 0.011f}, Colour(0.1f * float(i + 1), 0.8f, 0.9f), 5, 3);
	}
	make_of(kit, start, Stuff::drop);
}
