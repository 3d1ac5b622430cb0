#include "world/people/motion.h"

#include "world/people/aim.h"

#include <algorithm>
#include <cmath>

// What each part of a pose turns, from Pose::hips_rot on.
constexpr Joint TURNS[] = {Joint::hips, Joint::torso, Joint::head, Joint::left_arm, Joint::right_arm,
	Joint::left_forearm, Joint::right_forearm, Joint::left_hand, Joint::right_hand, Joint::left_leg, Joint::right_leg,
	Joint::left_shin, Joint::right_shin, Joint::left_foot, Joint::right_foot};
static_assert(std::size(TURNS) == Pose::PARTS - 1);

static vec3 shortened(vec3 v, float longest) {
	const float length = glm::length(v);
	return length > longest ? v * (longest / length) : v;
}

// Heads are wide: a raised arm passes beside them, not through, and grows past them.
static void spread_arm(CharacterRig& rig, bool right) {
	Object& arm = rig.joint(Joint::left_arm, right);
	const float side = right ? 1 : -1, raised = smoothstep(1.7f, 2.6f, -arm.rotation.x);
	arm.rotation.z = side * std::max(side * arm.rotation.z, 0.65f * raised);
	grow_arm(rig, right, is_empty(rig, true) ? 1 + 0.5f * raised : 1);
}

// A skirt or an apron goes along with the legs, wide enough for their stride, and lies on them when they are bent. On the
// ground it is spread over the knees.
static void drape_skirt(CharacterRig& rig, float on_ground, float ahead) {
	const float left = rig.joint(Joint::left_leg).rotation.x, right = rig.joint(Joint::right_leg).rotation.x;
	const float forward = (left + right) / 2, stride = std::abs(left - right), lap = smoothstep(0.6f, 1.5f, -forward);
	Object& skirt = rig.joint(Joint::skirt);
	skirt.rotation.x = 0.7f * forward;
	const float narrower = 1 - 0.35f * lap, wide = 1 + 0.35f * stride;
	const bool sits = rig.look.dress && lap > 0.6f;
	Object& spread = rig.joint(Joint::lap);
	spread.visible = sits;
	skirt.visible = !sits;
	spread.scale = glm::mix(vec3(1), vec3(1.34f, 1.28f, ahead), on_ground);
	spread.position.y = 0.045f * on_ground;
	skirt.scale = rig.look.dress ? vec3(1, narrower, wide * narrower) : vec3(narrower, narrower, wide);
}

HumanMotion::HumanMotion(CharacterRig& moved) : Object("FarmerMotion"), rig(moved) {
	hat_rest = moved.joint(Joint::hat).rotation;
	gait.time = double(moved.avatar.number() % 977) / 113;  // people do not breathe and blink in step
	blink = Blink(2.8 + gait.time);
	apply(HumanPoses::rest(held));
}

void HumanMotion::set_tool(Grip hold) { held = hold; }

void HumanMotion::set_locomotion(float speed, float turn) {
	wanted_speed = std::clamp(speed, 0.f, 1.3f);
	wanted_turn = std::clamp(turn, -5.f, 5.f);
}

void HumanMotion::set_loop(HumanLoop wanted) {
	passage.begin(last);
	const bool mounts = wanted == HumanLoop::ride;
	if (rig && mounts != (loop == HumanLoop::ride)) rig->contact_shadow.visible = !mounts;  // the horse has its own
	loop = wanted;
	loop_time = 0;
}

bool HumanMotion::play_action(HumanAction wanted, float seek_seconds, float speed) {
	if (action) return false;
	action = wanted;
	action_speed = std::max(0.2f, speed);
	action_time = std::clamp(seek_seconds, 0.f, HumanPoses::duration(wanted) - 0.001f);
	contact_sent = seek_seconds > HumanPoses::contact_time(wanted);
	++plays;
	passage.begin(last);
	if (loop != HumanLoop::ride) loop = HumanLoop::none;
	wanted_speed = 0;
	return true;
}

void HumanMotion::cancel_action() {
	if (action) passage.begin(last);
	action.reset();
	action_time = 0;
	contact_sent = false;
}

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

	follow(thrown, loop == HumanLoop::cheer && !action ? 1.f : 0.f, 16, seconds);
	follow(settled, is_on_the_ground(loop) && !action ? 1.f : 0.f, 9, seconds);
	follow(both, needs_both() ? 1.f : 0.f, 16, seconds);
	bends = 1 - std::exp(-18 * seconds);
	apply(next_pose(seconds));
	look(seconds);
	move_hat(seconds);
	const float pause = 2.9f + 0.85f * float(std::sin(1.37 * gait.time)),
				blinks = blink.step(gait.time, seconds, pause);
	const float closed = loop == HumanLoop::sleep && !action ? 1 : std::max(blinks, squint());
	// Written only while they move: a face may have told them something else.
	if (closed > 0 || lids > 0) rig->joint(Joint::eyes).scale.y = std::max(0.06f, 1 - closed);
	lids = closed;
	rig->feels -= seconds;
	rig->show(rig->feels > 0 ? rig->felt : shown_face());
	breathe();
	tell();
}

Face HumanMotion::shown_face() const {
	using enum HumanAction;
	if (action) {
		if (action == wave || action == jump || action == hold) return Face::glad;
		if (action == sword) return Face::fierce;
		return action == eat || action == pet || action == milk ? Face::content : face;
	}
	const bool merry = loop == HumanLoop::dance || loop == HumanLoop::pair || loop == HumanLoop::cheer;
	if (loop == HumanLoop::run) return Face::glad;
	if (!merry) return face;
	return std::fmod(gait.time, 4.1) < 2.6 ? Face::laugh : Face::glad;
}

// Seen in the cold only, and of those who wear something against it.
void HumanMotion::breathe() {
	constexpr double ROUND = 2 * PI / 2.05;  // as the chest goes up and down
	const bool cold = rig->outfit().wool;
	if (!cold && cloud) cloud->remove();
	if (!cold) return;
	if (!cloud) cloud = rig->add<Breath>(*rig);
	cloud->show(float(std::fmod(gait.time, ROUND)) - 0.8f);  // out, as the chest sinks
}

Pose HumanMotion::next_pose(float seconds) {
	const Pose walking = HumanPoses::walking(held, gait);
	loop_time += seconds;
	Pose pose = HumanPoses::loop(loop, loop_time, held, walking);
	if (!action) return passage.step(pose, seconds);
	action_time += seconds * action_speed;
	const Pose acting = HumanPoses::action(*action, std::min(action_time, HumanPoses::duration(*action)), held);
	for (int part = 0; part < Pose::PARTS; ++part)
		if (loop != HumanLoop::ride || HumanPoses::is_above_the_saddle(Pose::Part(part)))
			pose.parts[size_t(part)] = acting.parts[size_t(part)];
	return passage.step(pose, seconds * action_speed);
}

void HumanMotion::apply(const Pose& pose) {
	last = pose;
	rig->joint(Joint::hips).position = HIPS_AT_REST + pose[Pose::hips_pos];
	for (size_t i = 0; i < std::size(TURNS); ++i) rig->joint(TURNS[i]).rotation = glm::radians(pose.parts[i + 1]);
	for (const bool right: {false, true}) rig->joint(Joint::left_arm, right).position = rig->shoulder(right);
	spread_arm(*rig, false);
	spread_arm(*rig, true);
	drape_skirt(*rig, settled, loop == HumanLoop::sit_crossed ? 1.3f : 1.16f);
	const float lift = loop == HumanLoop::ride ? 0 : std::clamp(0.008f - lowest_sole(), -0.16f, 0.16f);
	rig->body.position.y = glm::mix(lift, 0.008f, settled);  // or he would sit on his soles
	// On the ground a lower head throws a shorter shade, and the legs lie ahead.
	const bool low = is_on_the_ground(loop);
	Object& shade = rig->contact_shadow;
	if (low != (shade.scale.x < 1)) {
		shade.scale = vec3(low ? 0.7f : 1);
		shade.position.z = low ? 0.16f : 0;
	}
	aim_tool(*rig, held, action, action_time);
	close_hands();
	if (both > 0.01f) hold_with_both();
	if (action == HumanAction::milk && udder) milk();
	if (action == HumanAction::sword) strike();
	if (thrown > 0.01f) cheer();
	if (settled > 0.01f) lay_hands();
	if (!action || is_empty(*rig, true)) {
		keep_off_head(*rig, false);
		keep_off_head(*rig, true);
	}
	const float breath = float(std::sin(2.05 * gait.time));
	rig->joint(Joint::torso).scale = {1 + 0.006f * breath, 1, 1 + 0.008f * breath};
}

// How high the lowest corner of the shoes is while the body stands at 0.
float HumanMotion::lowest_sole() const {
	constexpr vec3 SOLE[] = {
		{-0.11f, -0.105f, -0.105f}, {0.11f, -0.105f, -0.105f}, {-0.11f, -0.105f, 0.231f}, {0.11f, -0.105f, 0.231f}};
	float low = 1e30f;
	const mat4 hips = rig->joint(Joint::hips).transform();
	for (const int right: {0, 1}) {
		const auto step = [&](Joint left) { return rig->joint(left, right).transform(); };
		const mat4 foot = hips * step(Joint::left_leg) * step(Joint::left_shin) * step(Joint::left_foot);
		low = std::min(low, lowest(foot, SOLE));
	}
	return low;
}

// At a face, if somebody is near; else ahead as one walks, and about as one stands. Eyes are quicker than the head.
void HumanMotion::look(float seconds) {
	const bool stands = loop == HumanLoop::none && !action && gait.speed < 0.15f;
	vec2 head(0), glance(0);
	if (looks_at && stands) {
		const vec3 there = rig->from_world(*looks_at);
		const float aside = std::atan2(there.x, there.z);
		if (std::abs(aside) < 1.7f) {
			head = {std::clamp(0.6f * aside, -0.8f, 0.8f), 0};
			glance = {1.3f * aside, 0.2f};
			if (std::fmod(gait.time, 8) < 2 && rig->feels <= 0) rig->feel(Face::soft, 0.4f);  // now and then a smile
		}
	} else if (stands) {
		const double moment = std::floor(gait.time / 1.7);  // each one a look at something else
		const float chance = float(std::sin(moment * 12.9898) * 43758.5453);
		glance = vec2(std::fmod(chance, 1.f), 0.4f * std::fmod(7 * chance, 1.f)) * 1.1f;
	}
	looks_at.reset();
	follow(regard, head, 5, seconds);
	follow(eyes, glance, 22, seconds);
	rig->joint(Joint::head).rotation += vec3(-regard.y, regard.x, 0);
	rig->glance(eyes);
}

// 0 to 1: how far somebody screws up his eyes against what falls.
float HumanMotion::squint() const {
	if (!rig->outfit().squints) return 0;
	return 0.2f + 0.16f * smoothstep(-0.3f, 0.6f, float(std::sin(0.8 * gait.time)));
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
