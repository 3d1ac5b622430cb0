#pragma once
// People who take part: they look at what happens, and their arms tell what they think of it. For the last touch, when
// nothing moves any more.
#include "window.h"

#include "engine/mesh_kit.h"
#include "models/kit_material.h"
#include "world/people/aim.h"
#include "world/people/carried.h"
#include "world/people/hands.h"

// Heads turn as far as necks do; whoever would have to look behind him looks aside.
inline void glance(CharacterRig& who, vec3 at, float share = 1) {
	Object &head = who.joint(Joint::head), &torso = who.joint(Joint::torso);
	const vec3 way = torso.from_world(at) - torso.from_world(head.to_world({0, 0.15f, 0}));
	const float far = std::max(glm::length(vec2(way.x, way.z)), 0.2f);
	const float aside = std::clamp(std::atan2(way.x, way.z), -1.1f, 1.1f);
	who.joint(Joint::eyes).scale.y = 1;  // nobody blinks
	head.rotation = {-share * std::clamp(std::atan2(way.y, far), -0.4f, 0.35f), share * aside, head.rotation.z};
}
// A hand goes there, seen from the chest: to the side (its own), up and ahead; the elbow hangs, or is spread.
inline void put_hand(CharacterRig& who, bool right, vec3 where, bool spread = false) {
	const vec3 side(right ? 1 : -1, 1, 1);
	lend_shoulder(who, right, where * side, 1);
	reach_for(who, right, where * side, (spread ? vec3(1, -0.1f, -0.35f) : vec3(0.5f, -1, -0.2f)) * side, 1);
}

// Both hands fly up beside the face.
inline void delight(CharacterRig& who) {
	for (const bool right: {false, true}) {
		put_hand(who, right, {0.4f, right ? 0.4f : 0.34f, 0.18f});
		open_hand(who, right, 1);
	}
}
// A finger, where the hand shows somebody something.
inline void point_finger(CharacterRig& who, bool right) { shape_hand(who, right, Fingers::point); }
// It lies in that hand, whose palm looks there: to the body's middle from its side, up and ahead. So its fingers go, too.
inline void lay_into(Shape& thing, CharacterRig& who, bool right, vec3 toward, vec3 fingers = vec3(0)) {
	const float side = right ? 1 : -1;
	const Object& palm = who.joint(right ? Joint::right_palm : Joint::left_palm);
	shape_hand(who, right, Fingers::take);
	lay_palm(who, right, toward * vec3(side, 1, 1), 1, fingers * vec3(side, 1, 1));
	const vec3 middle = palm.world_position(), out = glm::normalize(palm.to_world({-side, 0, 0}) - middle);
	const Box box = thing.model->bounds();
	thing.position += middle + out * (0.5f * box.size().x * thing.scale.x + 0.012f) - thing.to_world(box.centre());
}

// A piece of furniture that stands there goes elsewhere.
inline void shift_prop(Object& among, vec2 from, vec2 to, float yaw) {
	for (const auto& thing: among.children()) {
		shift_prop(*thing, from, to, yaw);
		auto* const props = thing->name == "props" ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		if (!props) continue;
		std::vector<Copies::Copy> all = props->copies();
		bool found = false;
		for (Copies::Copy& each: all)
			if (glm::distance(vec2(each.at[3].x, each.at[3].z), from) < 0.1f) {
				each.at = placed({to.x, each.at[3].y, to.y}, yaw);
				found = true;
			}
		if (!found) continue;
		props->set(std::move(all));
		props->model = std::make_shared<Model>(props->model->data(Detail::full));  // it is looked at from near
	}
}
