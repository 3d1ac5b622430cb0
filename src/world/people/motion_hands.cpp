// What hands do while the body moves: they close around what they hold, and go to where the work is.
#include "world/people/aim.h"
#include "world/people/hands.h"
#include "world/people/motion.h"

#include <cmath>

// What empty hands do, and where their palms look: of the right one, as the chest sees it. 0: as the arm has them.
struct Empty {
	Fingers fingers = Fingers::rest;
	vec3 palm{0}, ahead{0};  // ahead: and their fingers
};
static Empty empty_hand(std::optional<HumanAction> action, HumanLoop loop, Grip held, bool right) {
	using enum HumanAction;
	constexpr vec3 ABOVE{0, 1, 0}, BELOW{0, -1, 0}, AHEAD{0, 0, 1};
	constexpr Empty CARRIES{Fingers::flat, {-1, 0.3f, 0}, {0.15f, 1, 0}};  // overhead, from both sides
	if (action) switch (*action) {
		case plant: return right ? Empty{Fingers::pinch, BELOW} : Empty();
		case harvest: return {Fingers::take, BELOW};
		case eat: return right ? Empty{Fingers::take} : Empty();
		case hold: return CARRIES;
		case milk: return {Fingers::fist};
		case give: return {Fingers::flat, ABOVE};
		case pet: return right ? Empty{Fingers::flat, BELOW} : Empty();
		case wave: return right ? Empty{Fingers::flat, AHEAD} : Empty();
		case sword:
		case hurt:
		case jump: return {Fingers::flat};
		default: return {};
		}
	if (held == Grip::overhead && loop == HumanLoop::none) return CARRIES;
	switch (loop) {
	case HumanLoop::dance: return {Fingers::flat, AHEAD};
	case HumanLoop::run: return {Fingers::flat, BELOW};
	case HumanLoop::pair: return {Fingers::take};
	case HumanLoop::ride: return {Fingers::fist};
	case HumanLoop::sit: return {Fingers::rest, BELOW};
	default: return {};
	}
}

// The handle of a rod rises as it runs ahead.
static vec3 handle_of(Grip held) { return held == Grip::rod ? vec3(0, 0.72f, 0.69f) : vec3(0, 0, 1); }

void HumanMotion::close_hands() const {
	for (const bool right: {false, true}) {
		const bool full = !is_empty(*rig, right);
		const vec3 side(right ? 1 : -1, 1, 1);
		const Empty empty = full ? Empty{Fingers::fist} : empty_hand(action, loop, held, right);
		shape_hand(*rig, right, empty.fingers, bends);
		if (full) turn_palm(*rig, right, handle_of(held));
		else if (empty.palm != vec3(0)) lay_palm(*rig, right, empty.palm * side, bends, empty.ahead * side);
		else {
			turn_part(rig->joint(Joint::left_palm, right), mat3(1), bends);
			keep_size(*rig, right);
		}
	}
}

bool HumanMotion::needs_both() const {
	using enum HumanAction;
	if (is_empty(*rig, true)) return false;
	if (held == Grip::rod)
		return action == fish || action == cast || loop == HumanLoop::reel || loop == HumanLoop::wait_bite;
	return held == Grip::swing && (action == hoe || action == axe || action == pick || action == scythe);
}

void HumanMotion::hold_with_both() const {
	const float slack = held == Grip::rod && !action ? 1.18f : 1;  // it is held before the chest
	take_handle(*rig, false, rig->tool_socket(), -0.125f * handle_of(held), handle_of(held), both, slack);
}

// One hand after the other pulls; the pail hangs below.
void HumanMotion::milk() const {
	const float there = smoothstep(0.1f, 0.3f, action_time) * (1 - smoothstep(1.3f, 1.5f, action_time));
	for (const bool right: {false, true}) {
		const float side = right ? 1 : -1, pull = 0.035f * std::sin(5 * PI * action_time) * side;
		const vec3 place = rig->joint(Joint::torso).from_world(*udder) + vec3(0.05f * side, pull, 0);
		lend_shoulder(*rig, right, place, there);
		reach_for(*rig, right, place, {0.7f * side, -1, 0}, there);
	}
	hold_upright(*rig, true, vec3(0));
}

// Both arms up and outward, clear of any hat. Not two people in a crowd swing them alike.
void HumanMotion::cheer() const {
	const float own = float(rig->avatar.number() % 7) / 7;
	for (const bool right: {false, true}) {
		const float side = right ? 1 : -1, swing = std::sin(7 * loop_time + 6 * own + (right ? 0 : 1.5f * own));
		const vec3 place((0.6f + 0.05f * swing) * side, 0.78f + 0.07f * swing - 0.1f * own * (right ? 1 : 0), -0.02f);
		reach_for(*rig, right, place, {side, -0.6f, -0.2f}, thrown);
		open_hand(*rig, right, thrown);
	}
}

// Of those who sit on the ground: on the knees, in the lap, or one on the ground behind.
void HumanMotion::lay_hands() const {
	constexpr vec3 KNEES[] = {{0.165f, 0.085f, 0.27f}, {0.165f, 0.115f, 0.245f}},
				   LAP[] = {{0.06f, -0.02f, 0.25f}, {0.04f, 0.01f, 0.27f}},
				   BEHIND[] = {{0.15f, 0.08f, 0.25f}, {0.33f, -0.16f, -0.17f}};
	const vec3* const places = loop == HumanLoop::sit_crossed ? LAP : loop == HumanLoop::sit_back ? BEHIND : KNEES;
	for (const bool right: {false, true}) {
		const vec3 side(right ? 1 : -1, 1, 1);
		vec3 place = places[right];
		if (rig->look.dress && place.z > 0) place += vec3(0, 0.09f, 0.04f);  // on the cloth
		reach_for(*rig, right, place * side, vec3(1, -0.3f, place.z < 0 ? -1 : -0.3f) * side, settled);
		lay_palm(*rig, right, vec3(-0.2f, -1, 0) * side, settled);
	}
}

// With one arm far out, the blade along the light that it leaves in the air: see world/effects/blade_light.cpp.
void HumanMotion::strike() const {
	const float angle = 1.4f - 1.5f * (1 - smoothstep(0.07f, 0.17f, action_time));
	const float swings = smoothstep(0.02f, 0.08f, action_time) * (1 - smoothstep(0.2f, 0.4f, action_time));
	const vec3 way = pitched(0.12f) * rolled(0.3f) * vec3(std::sin(angle), 0, std::cos(angle));
	// Clear of chin and chest; the other arm keeps the balance.
	const vec3 before(0.22f + 0.12f * std::sin(angle - 0.5f), 0.1f, 0.4f);
	reach_for(*rig, true, before, {0.8f, -0.8f, 0}, swings);
	point_along(*rig, way, swings);
	reach_for(*rig, false, {-0.46f, 0.16f, -0.14f}, {-0.8f, -0.5f, -0.5f}, swings);
}
