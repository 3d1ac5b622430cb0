/*
 * Works out the matrices that move a bending skin: places() lists one for each joint and then
 * PARTS blends for each, and follows() reads a corner's number back by that same layout.
 */
#include "world/creatures/skinned.h"

#include "engine/drawing/gathering.h"

std::vector<mat4> SkinnedFigure::places(const mat4& at) const {
	std::vector<mat4> found;
	found.reserve(joints.size() * (bends ? 1 + PARTS : 1));
	// A joint must come after the one it hangs on, whose matrix is read from found. A hidden
	// joint's zero matrix also wipes out whatever hangs on it.
	for (size_t i = 0; i < joints.size(); ++i) {
		const mat4& above = bones[i].above < 0 ? at : found[size_t(bones[i].above)];
		found.push_back(joints[i]->visible ? above * joints[i]->transform() : mat4(0));
	}
	if (!bends) return found;
	const auto resting = [&](int joint) {
		return joint < 0 ? at : glm::translate(found[size_t(joint)], -bones[size_t(joint)].pivot);
	};
	for (size_t i = 0; i < joints.size(); ++i) {
		const mat4 own = resting(int(i)), above = resting(bones[i].above);
		for (int part = 0; part < PARTS; ++part) {
			// Part 0 goes wholly with the joint, part 7 goes 7/8 with the one above.
			const float share = float(part) / PARTS;
			found.push_back(own * (1 - share) + above * share);
		}
	}
	return found;
}

std::pair<size_t, vec3> SkinnedFigure::follows(const Vertex& corner) const {
	if (corner.joint < joints.size()) return {corner.joint, corner.position};
	// With 10 joints, number 29 gives 19: joint 2, part 3. Parts 5 to 7 count for the joint above,
	// if there is one.
	const size_t number = corner.joint - joints.size(), joint = number / PARTS;
	const int above = bones[joint].above;
	const size_t most = number % PARTS > PARTS / 2 && above >= 0 ? size_t(above) : joint;
	return {most, corner.position - bones[most].pivot};
}

void SkinnedFigure::gather(Gathering& gathering, const mat4& at) const {
	if (!bends) return Figure::gather(gathering, at);
	if (model && material) gathering.figure(*this, at, places(at));
}
