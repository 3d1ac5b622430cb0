#pragma once
// How a person stands, works and dances: angles for every joint at every moment. Nothing here keeps a state.
#include "base/names.h"
#include "world/people/life.h"

#include <array>

enum class HumanAction : uint8_t {
	hoe,
	plant,
	water,
	harvest,
	fish,
	axe,
	pick,
	scythe,
	sword,
	eat,
	give,
	hold,
	pet,
	wave,
	cast,
	hurt,
	jump,
	milk,
};
template <> struct Names<HumanAction> {
	static constexpr std::string_view all[] = {"hoe", "plant", "water", "harvest", "fish", "axe", "pick", "scythe",
		"sword", "eat", "give", "hold", "pet", "wave", "cast", "hurt", "jump", "milk"};
};

enum class HumanLoop : uint8_t {
	none,
	reel,
	sit,
	sleep,
	dance,
	wait_bite,
	cheer,
	ride,
	sit_low,  // on the ground, the knees drawn up
	pair,     // dances with somebody who stands before him, PAIR_APART away, and holds both his hands
	run,      // on the spot, with arms like wings: whoever owns the body moves it
	sit_crossed,
	sit_back,  // leaning on a hand
};
template <> struct Names<HumanLoop> {
	static constexpr std::string_view all[] = {"", "reel", "sit", "sleep", "dance", "wait_bite", "cheer", "ride",
		"sit_low", "pair", "run", "sit_crossed", "sit_back"};
};

constexpr bool is_on_the_ground(HumanLoop loop) {
	return loop == HumanLoop::sit_low || loop == HumanLoop::sit_crossed || loop == HumanLoop::sit_back;
}
// So that neighbours differ: how the first, the second ... of those sits who have no chair.
constexpr HumanLoop seat_on_the_ground(size_t nth) {
	constexpr HumanLoop WAYS[] = {HumanLoop::sit_crossed, HumanLoop::sit_low, HumanLoop::sit_back};
	return WAYS[nth % 3];
}

// How the arms carry what is in the hand; see HandTools::pose_for.
enum class Grip : uint8_t { swing, small, can, empty, rod, overhead };

// Angles in degrees, each joint turned by Ry * Rx * Rz. A negative x lifts arms and legs forward (-90 points ahead,
// -165 overhead), bends the torso back and straightens knees.
struct Pose {
	enum Part : uint8_t {
		hips_pos,  // not angles: where the hips are, from their place at rest
		hips_rot,
		torso,
		head,
		left_arm,
		right_arm,
		left_elbow,
		right_elbow,
		left_hand,
		right_hand,
		left_leg,
		right_leg,
		left_knee,
		right_knee,
		left_ankle,
		right_ankle,
		PARTS
	};
	std::array<vec3, PARTS> parts{};

	vec3& operator[](Part part) { return parts[part]; }
	const vec3& operator[](Part part) const { return parts[part]; }
	Pose mixed(const Pose& to, float amount) const;
};

// What walking is made of.
struct Gait {
	float speed = 0;         // 1 is a full walk
	float phase = 0;         // radians: two steps are a full turn
	double time = 0;         // seconds, for breath and glances: a clock that runs for days
	float acceleration = 0;  // of the speed, per second
	float turn = 0;
};

// How far two stand apart who dance in HumanLoop::pair, in tiles.
constexpr float PAIR_APART = 0.92f;

namespace HumanPoses {
Pose rest(Grip);
Pose walking(Grip, const Gait&);
Pose action(HumanAction, float seconds, Grip);
Pose loop(HumanLoop, float seconds, Grip, const Pose& walking);
bool is_above_the_saddle(Pose::Part);  // a rider acts with these

float contact_time(HumanAction);  // when the tool meets the ground, in seconds at speed 1
float duration(HumanAction);
}
