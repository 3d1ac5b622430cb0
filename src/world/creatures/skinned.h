#pragma once
// A jointed body whose skin bends: what lies around a joint goes along partly with it, and partly with what it hangs on.
// The corners of such a skin are told in the resting body, not from their joint's pivot (Plush draws them).
#include "engine/drawing/shapes.h"

class SkinnedFigure : public Figure {
public:
	using Figure::Figure;

	// The eighth parts of a way from each joint to the one above it. Recipes don't know yet how many joints there will
	// be: they count from SKIN on, counted() then puts that behind the joints.
	static constexpr int PARTS = 8, SKIN = 64;
	static constexpr int place(int joint, int part) { return SKIN + joint * PARTS + part; }
	static int counted(int place, size_t joints) { return place < SKIN ? place : place - SKIN + int(joints); }

	struct Bone {
		int above;  // -1: the figure itself
		vec3 pivot;
	};
	std::vector<Bone> bones;  // of each joint
	bool bends = false;

	std::vector<mat4> places(const mat4& at) const;  // where each corner's number is, for a figure that stands there
	// The joint that such a corner follows most, and where it lies from its pivot.
	std::pair<size_t, vec3> follows(const Vertex&) const;

	void gather(Gathering&, const mat4& at) const override;
};
