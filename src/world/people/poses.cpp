/*
 * Turns a grip, a gait or a loop with its time into the angles of a person's joints. rest gives
 * the arms for what is held; walking adds stride, breath and lean to that, and loop writes its own
 * values over it or hands back the walking pose it was given. Parts that a loop leaves alone keep
 * what rest gave them, which is zero for hips, torso, head and legs. Several steps count on the
 * order of Pose::Part, where a right part follows its left one directly.
 */
#include "world/people/poses.h"

#include <algorithm>
#include <cmath>

using enum Pose::Part;

// Hips lowered by 0.325 and set back by 0.12, shared by the three seats on the ground. The legs
// there are bent to suit this height, so a change here lifts or sinks their soles.
constexpr vec3 SEAT_ON_GROUND{0, -0.325f, -0.12f};

// Mixes number by number in degrees, without looking for the shorter way round: 350 and 10 meet at
// 180. An amount of 0 gives this pose, 1 the other; it isn't clamped here.
Pose Pose::mixed(const Pose& to, float amount) const {
	Pose pose;
	for (size_t i = 0; i < PARTS; ++i) pose.parts[i] = glm::mix(parts[i], to.parts[i], amount);
	return pose;
}

Pose HumanPoses::rest(Grip hold) {
	Pose pose;
	pose[left_arm] = {0, 0, -5};
	pose[right_arm] = {-9, -4, 5};
	pose[left_elbow] = {-9, 0, 0};
	pose[right_elbow] = {-16, 0, 0};
	switch (hold) {
	case Grip::swing: pose[right_hand] = {62, 0, 0}; break;
	case Grip::small:
		pose[right_arm] = {-8, -10, 7};
		pose[right_elbow] = {-24, 0, 0};
		break;
	case Grip::can:
		pose[right_arm] = {-10, 0, 10};
		pose[right_elbow] = {-18, 0, 0};
		pose[right_hand] = {20, 0, -4};
		break;
	case Grip::empty:
		pose[right_arm] = {-15, -18, 4};
		pose[right_elbow] = {-37, 0, 0};
		pose[right_hand] = {35, 0, 0};
		break;
	case Grip::rod:
		pose[right_arm] = {-12, -14, 8};
		pose[right_elbow] = {-28, 0, 0};
		pose[right_hand] = {10, 0, 0};
		break;
	case Grip::overhead:
		pose[left_arm] = {-165, 6, -14};
		pose[right_arm] = {-165, -6, 14};
		pose[left_elbow] = pose[right_elbow] = {-24, 0, 0};
		break;
	}
	return pose;
}

Pose HumanPoses::walking(Grip hold, const Gait& gait) {
	// The sine of the time is taken in double and narrowed afterwards: in float, a clock that has
	// run for days would step too coarsely for a smooth breath.
	const float v = gait.speed, a = gait.acceleration, stride = std::sin(gait.phase),
				breath = float(std::sin(2.05 * gait.time));
	Pose pose = rest(hold);
	// The cosine of twice the phase lifts the hips once a step. At speed 1 that is 0.032 at phase
	// 0, with the legs together, and 0 at a quarter turn, when they are furthest apart.
	pose[hips_pos] = {0.019f * stride * v, (0.016f + 0.016f * std::cos(2 * gait.phase)) * v + 0.006f * breath, 0};
	pose[hips_rot] = {0, 4 * stride * v, -2.8f * stride * v};
	pose[torso] = {7 * v + 1.4f * a + 0.6f * breath, -6 * stride * v, std::clamp(-2 * gait.turn, -9.f, 9.f)};
	// Glances fade out towards a full walk; min keeps the factor from falling below 0 at the 1.25
	// of run.
	const float glance = 4 * float(std::sin(0.63 * gait.time)) * (1 - std::min(v, 1.f));
	pose[head] = {-5 * v - a - 0.35f * breath, glance, 1.6f * stride * v};
	for (const int right: {0, 1}) {  // each right part follows its left one
		const float s = right ? 1 : -1, phase = gait.phase + (right ? 0 : PI);
		// The knee bends while the leg comes forward, which is when the cosine is negative: up to
		// 44 degrees at phase PI and speed 1. On the way back it stays straight.
		const float swing = std::sin(phase), knee = 44 * v * std::max(0.f, -std::cos(phase));
		const auto side = [&](Pose::Part left) -> vec3& { return pose[Pose::Part(left + right)]; };
		side(left_leg) = {29 * swing * v, 0, 1.8f * s * v};
		side(left_knee) = {knee, 0, 0};
		side(left_ankle) = {-21 * swing * v - 0.58f * knee, 0, 0};
		// Added to the grip's angles, not put in their place. The minus sets the arm against the
		// leg of its own side.
		side(left_arm) += vec3(-swing * v * (right ? 9 : 21), 0, s * breath);  // the tool arm swings less
		side(left_elbow).x -= 13 * v * std::max(0.f, swing);
	}
	return pose;
}

// Works by the order of Pose::Part: between torso and right_hand lie head, arms, elbows and hands,
// while the hips come before and the legs after.
bool HumanPoses::is_above_the_saddle(Pose::Part part) { return part >= torso && part <= right_hand; }

Pose HumanPoses::loop(HumanLoop loop, float t, Grip hold, const Pose& walking) {
	Pose pose = rest(hold);
	const auto wave = [t](float speed) { return std::sin(speed * t); };
	switch (loop) {
	case HumanLoop::none: return walking;
	case HumanLoop::reel:
		pose[hips_pos] = {0, -0.03f, -0.02f};
		pose[torso] = {-6 + 2 * wave(9), -8, 0};
		pose[right_arm] = {-62, -24, 10};
		pose[right_elbow] = {-40, 0, 0};
		pose[left_arm] = {-55 + 12 * wave(18), 22, -12};
		pose[left_elbow] = {-60, 0, 0};
		pose[left_leg] = {-10, 0, -3};
		pose[left_knee] = {18, 0, 0};
		break;
	case HumanLoop::wait_bite:  // one may walk with the line out
		for (const Pose::Part part:
			{hips_pos, hips_rot, left_leg, right_leg, left_knee, right_knee, left_ankle, right_ankle})
			pose[part] = walking[part];
		pose[torso] = {4 + 1.5f * wave(1.3f), 0, 0};
		pose[head] = {8 + 3 * wave(0.7f), 6 * wave(0.5f), 0};
		pose[right_arm] = {-38, -20, 9};
		pose[right_elbow] = {-35, 0, 0};
		pose[left_arm] = {-30, 20, -10};
		pose[left_elbow] = {-45, 0, 0};
		break;
	case HumanLoop::sit:
		pose[hips_pos] = {0, -0.2f, -0.08f};
		pose[head] = {0, 10 * wave(0.4f), 0};
		// Leg, knee and ankle turn one upon the other, so their x angles add up: -85 + 85 leaves
		// the left shin upright, and -87 + 62 + 25 lays the right sole nearly flat.
		pose[left_leg] = {-85, 0, 0};
		pose[left_knee] = {85, 0, 0};  // and one foot is ahead
		pose[right_leg] = {-87, 0, 4};
		pose[right_knee] = {62, 0, 0};
		pose[right_ankle] = {25, 0, 0};
		pose[left_arm] = {-30, 0, 13};
		pose[right_arm] = {-30, 0, -13};  // hands lie on the thighs
		pose[left_elbow] = {-21, 0, 12};
		pose[right_elbow] = {-21, 0, -12};
		if (hold != Grip::rod) break;
		pose[torso] = {10 + 1.5f * wave(1.3f), 0, 0};
		pose[head] = {8 + 3 * wave(0.7f), 6 * wave(0.5f), 0};
		pose[right_arm] = {-34, -20, 9};
		pose[right_elbow] = {-38, 0, 0};
		pose[left_arm] = {-30, 20, -10};
		pose[left_elbow] = {-45, 0, 0};
		break;
	// The seat and flat soles touch the ground. HumanMotion lays the hands on knees, into the lap or behind.
	case HumanLoop::sit_low:
		pose[hips_pos] = SEAT_ON_GROUND;
		pose[torso] = {5, 0, 0};
		pose[head] = {-3, 10 * wave(0.4f), 0};
		// -112 + 72.4 + 39.6 is 0, and so is -118 + 93 + 25 on the right, which keeps the soles
		// level. Change one angle and another must take up the difference.
		pose[left_leg] = {-112, -13, 0};
		pose[left_knee] = {72.4f, 0, 0};
		pose[left_ankle] = {39.6f, 0, 0};
		pose[right_leg] = {-118, 15, 0};
		pose[right_knee] = {93, 0, 0};
		pose[right_ankle] = {25, 0, 0};
		break;
	case HumanLoop::sit_crossed:
		pose[hips_pos] = SEAT_ON_GROUND;
		pose[torso] = {7, 0, 0};
		pose[head] = {-5, 10 * wave(0.4f), 0};
		pose[left_leg] = {-82, -60, 0};
		pose[left_knee] = {0, 0, 126};
		pose[left_ankle] = {80, 0, 0};
		pose[right_leg] = {-82, 58, 0};
		pose[right_knee] = {0, 0, -106};
		pose[right_ankle] = {80, 0, 0};
		break;
	case HumanLoop::sit_back:
		pose[hips_pos] = SEAT_ON_GROUND;
		pose[torso] = {-11, 0, 4};
		pose[head] = {7, 10 * wave(0.4f), -3};
		pose[left_leg] = {-98, -16, 0};
		pose[left_knee] = {34, 0, 0};
		pose[left_ankle] = {64, 0, 0};
		pose[right_leg] = {-118, 12, 0};
		pose[right_knee] = {93, 0, 0};
		pose[right_ankle] = {25, 0, 0};
		break;
	case HumanLoop::sleep:
		pose[hips_pos] = {0, -0.35f, 0};
		pose[torso] = {-80, 0, 0};
		pose[head] = {-10, 0, 0};
		pose[left_leg] = pose[right_leg] = {-90, 0, 0};
		break;
	case HumanLoop::dance: {
		const float b = wave(6);
		pose[hips_pos] = {0.03f * b, 0.05f * std::abs(b), 0};
		pose[hips_rot] = {0, 20 * b, 0};
		pose[torso] = {0, -15 * b, 6 * b};
		pose[head] = {0, 10 * b, 8 * b};
		pose[left_arm] = {-120 + 20 * b, 10, -30};
		pose[right_arm] = {-120 - 20 * b, -10, 30};
		pose[left_elbow] = pose[right_elbow] = {-30, 0, 0};
		pose[left_leg] = {20 * b, 0, 0};
		pose[right_leg] = {-20 * b, 0, 0};
		break;
	}
	case HumanLoop::ride: {  // 0 is the seat; the horse goes up and down below
		pose[hips_pos] = {0, -0.40f, 0};
		pose[torso] = {6, 0, 0};
		pose[head] = {-4, 8 * wave(0.4f), 0};
		for (const int right: {0, 1}) {
			const float s = right ? 1 : -1;
			const auto side = [&](Pose::Part left) -> vec3& { return pose[Pose::Part(left + right)]; };
			side(left_leg) = {-34, 0, 46 * s};
			side(left_knee) = {42, 0, -30 * s};
			side(left_ankle) = {-14, 0, -10 * s};
			side(left_arm) = {-42, -26 * s, 0};
			side(left_elbow) = {-6, 0, -14 * s};
		}
		break;
	}
	case HumanLoop::pair: {  // alike on both sides: so their hands meet
		// swing keeps its sign for PI / 2.5 seconds, about 1.26, and hop peaks twice in that time:
		// two hops with the left leg lifted, then two with the right.
		const float hop = std::abs(wave(5)), swing = wave(2.5f);
		pose[hips_pos] = {0, 0.07f * hop, 0};
		pose[head] = {-13, 0, 7 * swing};
		pose[left_arm] = {-62 - 14 * hop, -9, 0};
		pose[right_arm] = {-62 - 14 * hop, 9, 0};
		pose[left_elbow] = pose[right_elbow] = {-3, 0, 0};
		pose[left_hand] = pose[right_hand] = {0, 0, 0};
		pose[left_leg] = {-34 * std::max(0.f, swing) * hop, 0, -4};
		pose[left_knee] = {52 * std::max(0.f, swing) * hop, 0, 0};
		pose[right_leg] = {-34 * std::max(0.f, -swing) * hop, 0, 4};
		pose[right_knee] = {52 * std::max(0.f, -swing) * hop, 0, 0};
		break;
	}
	case HumanLoop::run: {
		const Gait gait{.speed = 1.25f, .phase = 14 * t, .time = t};
		pose = HumanPoses::walking(hold, gait);
		pose[torso] = {14, 0, 5 * wave(7)};
		pose[head].x = -14;
		pose[left_arm] = {-20, 0, -88 + 9 * wave(14)};
		pose[right_arm] = {-20, 0, 88 + 9 * wave(14)};
		pose[left_elbow] = pose[right_elbow] = {-6, 0, 0};
		pose[right_hand] = {0, 0, 0};
		break;
	}
	case HumanLoop::cheer: {
		const float up = std::abs(wave(7)), bent = 1 - up;  // the knees give the bounce
		pose[hips_pos] = {0, 0.08f * up, 0};
		pose[head] = {-10, 0, 0};
		pose[left_leg] = pose[right_leg] = {-20 * bent, 0, 0};
		pose[left_knee] = pose[right_knee] = {38 * bent, 0, 0};
		// At the lowest point leg, knee and ankle give -20 + 38 - 18 = 0, so the soles are flat;
		// at the top the legs are straight and the ankles stand at 26.
		pose[left_ankle] = pose[right_ankle] = {26 * up - 18 * bent, 0, 0};  // on tiptoe
		pose[torso] = {-7, 0, 0};
		pose[left_arm] = {-160, 10, -20};
		pose[right_arm] = {-160, -10, 20};
		break;
	}
	}
	return pose;
}
