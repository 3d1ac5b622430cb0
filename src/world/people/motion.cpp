#include "world/people/motion.h"

#include "world/people/aim.h"

#include <algorithm>
#include <cmath>

// What each part of a pose turns, from Pose::hips_rot on.
constexpr Joint TURNS[] = {Joint::hips, Joint::torso, Joint::head, Joint::left_arm, Joint::right_arm,
	Joint::left_forearm, Joint::right_forearm, Joint::left_hand, Joint::right_hand, Joint::left_leg, Joint::right_leg,
	Joint::left_shin, Joint::right_shin, Joint::left_foot, Joint::right_foot};
static_assert(std::size(TURNS) == Pose::PARTS - 1);

// Moves toward its goal by the same share in equal times, however long a frame is.
static void follow(float& value, float goal, float rate, float seconds) {
	value += (goal - value) * (1 - std::exp(-rate * seconds));
}

static vec3 shortened(vec3 v, float longest) {
	const float length = glm::length(v);
	return length > longest ? v * (longest / length) : v;
}

// Heads are wide: a raised arm passes beside them, not through.
static void spread_arm(Object& arm, float side) {
	const float least = 0.65f * smoothstep(1.7f, 2.6f, -arm.rotation.x);
	arm.rotation.z = side * std::max(side * arm.rotation.z, least);
}

// A skirt or an apron goes along with the legs, wide enough for their stride, and lies on them when they are bent.
static void drape_skirt(CharacterRig& rig) {
	const float left = rig.joint(Joint::left_leg).rotation.x, right = rig.joint(Joint::right_leg).rotation.x;
	const float forward = (left + right) / 2, stride = std::abs(left - right), lap = smoothstep(0.6f, 1.5f, -forward);
	Object& skirt = rig.joint(Joint::skirt);
	skirt.rotation.x = 0.7f * forward;
	const float narrower = 1 - 0.35f * lap, wide = 1 + 0.35f * stride;
	skirt.scale = rig.look.dress ? vec3(1, narrower, wide * narrower) : vec3(narrower, narrower, wide);
}

HumanMotion::HumanMotion(CharacterRig& moved) : Object("FarmerMotion"), rig(moved) {
	hat_rest = moved.joint(Joint::hat).rotation;
	gait.time = double(moved.avatar.number() % 977) / 113;  // people do not breathe and blink in step
	next_blink = 2.8 + gait.time;
	apply(HumanPoses::rest(held));
}

void HumanMotion::set_tool(Grip hold) { held = hold; }

void HumanMotion::set_locomotion(float speed, float turn) {
	wanted_speed = std::clamp(speed, 0.f, 1.3f);
	wanted_turn = std::clamp(turn, -5.f, 5.f);
}

void HumanMotion::set_loop(HumanLoop wanted) { loop = wanted, loop_time = 0; }

bool HumanMotion::play_action(HumanAction wanted, float seek_seconds, float speed) {
	if (action) return false;
	action = wanted;
	action_speed = std::max(0.2f, speed);
	action_time = std::clamp(seek_seconds, 0.f, HumanPoses::duration(wanted) - 0.001f);
	contact_sent = seek_seconds > HumanPoses::contact_time(wanted);
	++plays;
	entry = last;
	loop = HumanLoop::none;
	wanted_speed = 0;
	return true;
}

void HumanMotion::cancel_action() { action.reset(), action_time = 0, contact_sent = false; }

void HumanMotion::advance(float seconds) {
	if (!rig) return;
	seconds = std::clamp(seconds, 0.f, 0.1f);  // after a hitch the motion is late, but skips nothing
	gait.time += seconds;
	const float speed_before = gait.speed;
	follow(gait.speed, action ? 0 : wanted_speed, 11, seconds);
	follow(gait.acceleration, (gait.speed - speed_before) / std::max(seconds, 0.001f), 7, seconds);
	follow(gait.turn, wanted_turn, 7, seconds);
	gait.phase += seconds * gait.speed * 12.8f;
	for (; gait.phase > 2 * PI; gait.phase -= 2 * PI) last_step -= 2;

	apply(next_pose(seconds));
	move_hat(seconds);
	blink(seconds);
	tell();
}

Pose HumanMotion::next_pose(float seconds) {
	if (action) {
		action_time += seconds * action_speed;
		const float time = std::min(action_time, HumanPoses::duration(*action));
		const Pose pose = HumanPoses::action(*action, time, held);
		return entry.mixed(pose, smoothstep(0, 0.13f, action_time));
	}
	const Pose walking = HumanPoses::walking(held, gait);
	if (loop == HumanLoop::none) return walking;
	loop_time += seconds;
	return HumanPoses::loop(loop, loop_time, held, walking);
}

void HumanMotion::apply(const Pose& pose) {
	last = pose;
	rig->joint(Joint::hips).position = HIPS_AT_REST + pose[Pose::hips_pos];
	for (size_t i = 0; i < std::size(TURNS); ++i) rig->joint(TURNS[i]).rotation = glm::radians(pose.parts[i + 1]);
	spread_arm(rig->joint(Joint::left_arm), -1), spread_arm(rig->joint(Joint::right_arm), 1);
	drape_skirt(*rig);
	rig->body.position.y = std::clamp(0.008f - lowest_sole(), -0.16f, 0.16f);
	aim_tool(*rig, held, action, action_time);
	const float breath = float(std::sin(2.05 * gait.time));
	rig->joint(Joint::torso).scale = {1 + 0.006f * breath, 1, 1 + 0.008f * breath};
}

// How high the lowest corner of the shoes is while the body stands at 0.
float HumanMotion::lowest_sole() const {
	float lowest = 1e30f;
	const mat4 hips = rig->joint(Joint::hips).transform();
	for (const int right: {0, 1}) {
		const auto step = [&](Joint left) { return rig->joint(Joint(int(left) + right)).transform(); };
		const mat4 foot = hips * step(Joint::left_leg) * step(Joint::left_shin) * step(Joint::left_foot);
		for (const float x: {-0.11f, 0.11f})
			for (const float z: {-0.105f, 0.231f}) lowest = std::min(lowest, ::apply(foot, {x, -0.105f, z}).y);
	}
	return lowest;
}

// The hat lags behind every nod and settles in half a second.
void HumanMotion::move_hat(float seconds) {
	const vec3 angle = rig->joint(Joint::head).rotation + rig->joint(Joint::torso).rotation;
	hat_velocity -= 7.f * shortened(angle - head_angle, 0.2f);
	head_angle = angle;
	const int steps = std::max(1, int(std::ceil(seconds / 0.016f)));
	const float step = seconds / float(steps);
	for (int i = 0; i < steps; ++i) {
		hat_velocity += (-105.f * hat_offset - 15.f * hat_velocity) * step;
		hat_offset += hat_velocity * step;
	}
	hat_offset = shortened(hat_offset, 0.12f);
	rig->joint(Joint::hat).rotation = hat_rest + hat_offset;
	rig->joint(Joint::ribbon).rotation = {
		0.065f * float(std::sin(3.4 * gait.time)) + gait.speed * 0.14f * std::sin(gait.phase + 0.8f), 0,
		0.15f + 0.8f * hat_offset.x};
}

void HumanMotion::blink(float seconds) {
	Object& eyes = rig->joint(Joint::eyes);
	constexpr float CLOSED = 0.06f;
	if (const bool asleep = loop == HumanLoop::sleep && !action; asleep || eyes_shut) {
		eyes.scale.y = asleep ? CLOSED : 1;
		eyes_shut = asleep;
		return;
	}
	if (gait.time >= next_blink) {
		blink_age = 0;
		next_blink = gait.time + 2.9 + 0.85 * std::sin(1.37 * gait.time);
	}
	if (blink_age < 0) return;
	constexpr float LENGTH = 0.16f;
	blink_age += seconds;
	const float closed = std::sin(PI * std::min(blink_age / LENGTH, 1.f));
	eyes.scale.y = blink_age < LENGTH ? std::max(CLOSED, 1 - closed) : 1;
	if (blink_age >= LENGTH) blink_age = -1;
}

void HumanMotion::tell() {
	if (!action) {
		const int step = int(std::floor((gait.phase + PI / 2) / PI));
		const bool heard = step != last_step && gait.speed > 0.2f && loop == HumanLoop::none;
		if (loop == HumanLoop::none) last_step = step;
		if (heard) footstep.emit(step & 1);
		return;
	}
	const HumanAction played = *action;
	const unsigned play = plays;
	if (!contact_sent && action_time >= HumanPoses::contact_time(played)) {
		contact_sent = true;
		contact.emit(played);
		if (ended() || !action || plays != play) return;
	}
	if (action_time < HumanPoses::duration(played)) return;
	cancel_action();
	action_finished.emit(played);
}
