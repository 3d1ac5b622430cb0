#pragma once
// One story in each picture of "window", and everybody tells it with his whole body. For the last touch, when nothing moves
// any more.
//
//   poise(friendly, 1), regard(friendly, teller, eye), friendly.show(Face::doubt);
//   Acting::tell_of_a_fish({captain, he, narae, jihoo}, eye);
#include "window_poses.h"

// He looks there as far as we still see his face: as actors do, who stay open to those who watch. The eyes do the rest.
inline void regard(CharacterRig& who, vec3 at, vec3 eye, float tilt = 0, float most = 0.72f) {
	Object &head = who.joint(Joint::head), &torso = who.joint(Joint::torso);
	const auto way_to = [&](const Object& from, vec3 there, vec3 middle) {
		const vec3 way = from.from_world(there) - middle;
		return vec2(std::atan2(way.x, way.z), std::atan2(way.y, std::max(glm::length(vec2(way.x, way.z)), 0.2f)));
	};
	const vec2 there = way_to(torso, at, torso.from_world(head.to_world({0, 0.15f, 0})));
	head.rotation = {-0.7f * std::clamp(there.y, -0.45f, 0.4f), std::clamp(0.8f * there.x, -1.1f, 1.1f), tilt};
	const float off = way_to(head, eye, vec3(0)).x;
	if (std::abs(off) > most)
		head.rotation.y = std::clamp(head.rotation.y + off - std::copysign(most, off), -1.2f, 1.2f);
	who.glance(1.5f * way_to(head, at, {0, 0.17f, 0}));
	who.joint(Joint::eyes).scale.y = 1;  // nobody blinks
}
inline vec3 face_of(const CharacterRig& who) { return who.joint(Joint::head).to_world({0, 0.15f, 0.1f}); }

// The weight is on one leg, the other one rests; shoulders lean against it. After step().
inline void poise(CharacterRig& who, float side, float amount = 1) {
	const float over = 0.055f * side * amount, aslant = 0.1f * side * amount, swings = over / 0.37f;
	Object& hips = who.joint(Joint::hips);
	hips.position.x += over;
	hips.rotation.z -= aslant;
	who.joint(Joint::torso).rotation.z += 1.7f * aslant;
	for (const int right: {0, 1}) {
		const auto part = [&](Joint left) -> Object& { return who.joint(Joint(int(left) + right)); };
		const float rests = side * (right ? -1.f : 1.f) > 0 ? amount : 0;
		part(Joint::left_leg).rotation += vec3(-0.3f * rests, 0, aslant - swings);
		part(Joint::left_shin).rotation.x += 0.5f * rests;
		part(Joint::left_foot).rotation += vec3(-0.2f * rests, 0, swings);
	}
}

// Of one whose hips are on a seat already, or in somebody's arms. Feet lie level, but for their heels.
inline void hang_legs(CharacterRig& who, Leg left, Leg right) {
	const float high = who.body.position.y;
	step(who, left, right);
	who.body.position.y = high;
}

inline void reach_to(CharacterRig& who, bool right, vec3 place) {
	put_hand(who, right, who.joint(Joint::torso).from_world(place) * vec3(right ? 1 : -1, 1, 1));
}

namespace Acting {
struct ByTheFire {
	CharacterRig &teller, &he, &doubts, &laughs;
};
void tell_of_a_fish(const ByTheFire&, vec3 eye);

struct Wedding {
	CharacterRig &he, &she;
	CharacterRig *throws, *weeps, *toasts, *nibbles, *sees;
};
void wed(Object& scene, const Wedding&, vec3 eye);
void cut_cake(Shape&);  // of the game's wedding
void lift_brows(CharacterRig&);
// All triangles of which that is true, by a corner and the middle.
void leave_out(Shape&, const std::function<bool(const Vertex&, vec3 middle)>& away);
}
