#include "world/people/aim.h"

#include <cmath>

static const Model* tool_in(const Object& socket) {
	for (const auto& child: socket.children())
		if (const auto* shape = dynamic_cast<const Shape*>(child.get()); shape && shape->model)
			return shape->model.get();
	return nullptr;
}

static mat3 turned_by(vec3 rotation) { return yawed(rotation.y) * pitched(rotation.x) * rolled(rotation.z); }

static vec3 rotation_of(const mat3& turn) {
	return {std::asin(std::clamp(-turn[2].y, -1.f, 1.f)), std::atan2(turn[2].x, turn[2].z),
		std::atan2(turn[0].y, turn[1].y)};
}

// The shortest turn that brings one direction toward another.
static mat3 turn_between(vec3 from, vec3 to, float share = 1) {
	const vec3 axis = glm::cross(from, to);
	const float length = glm::length(axis);
	return length < 1e-5f ? mat3(1) : turned(std::atan2(length, glm::dot(from, to)) * share, axis / length);
}

// From the grip to a point so far away that lies at this height, in the direction of "out" as seen from above.
static vec3 toward_height(vec3 grip, float reach, float height, vec3 out) {
	const float y = std::clamp((height - grip.y) / reach, -0.95f, 0.95f);
	const vec2 flat = glm::normalize(vec2(out.x, out.z) + vec2(0, 1e-4f)) * std::sqrt(1 - y * y);
	return {flat.x, y, flat.y};
}

void aim_tool(CharacterRig& rig, Grip held, std::optional<HumanAction> action, float time) {
	const bool pours = held == Grip::can && action == HumanAction::water;
	if (held != Grip::swing && held != Grip::rod && !pours) return;
	const Model* tool = tool_in(rig.tool_socket());
	if (!tool) return;

	const mat4 torso = rig.body.transform() * rig.joint(Joint::hips).transform() * rig.joint(Joint::torso).transform();
	const mat4 arm = torso * rig.joint(Joint::right_arm).transform() * rig.joint(Joint::right_forearm).transform();
	Object& hand = rig.joint(Joint::right_hand);
	const vec3 grip = apply(arm, hand.position);
	const Box& box = tool->bounds();
	const vec3 whole = mat3(arm) * turned_by(hand.rotation) * vec3(0, box.high.y, box.high.z);
	const float reach = glm::length(whole);
	const vec3 along = whole / reach;

	const auto during = [time](float from, float full, float fading, float over) {
		return smoothstep(from, full, time) * (1 - smoothstep(fading, over, time));
	};
	mat3 turn(1);
	if (held == Grip::rod) {
		const float thrown_back = action == HumanAction::cast ? during(0, 0.1f, 0.3f, 0.42f) : 0;
		const vec3 ready = glm::normalize(mat3(torso) * vec3(0.3f, 1, 0.85f)), swung = along + vec3(0.5f, 0, 0);
		turn = turn_between(along, glm::normalize(glm::mix(ready, swung, thrown_back)));
	} else if (pours) {  // over the tile ahead, well tipped
		const float pouring = during(0.27f, 0.48f, 1.12f, 1.37f);
		turn = yawed(std::atan2(-grip.x, 0.65f) * pouring) * pitched(0.22f * pouring);
	} else if (action == HumanAction::scythe) {
		const vec3 out = toward_height(grip, reach, 0.2f, mat3(arm) * vec3(0, -1, 0));
		turn = turn_between(along, out, during(0, 0.1f, 0.45f, 0.62f));
	} else if (action == HumanAction::hoe || action == HumanAction::axe || action == HumanAction::pick) {
		const float height = action == HumanAction::axe ? 0.32f : action == HumanAction::pick ? 0.06f : 0;
		const float hit = HumanPoses::contact_time(*action);
		const vec3 ahead = toward_height(grip, reach, height, vec3(-grip.x, 0, 0.75f * reach));
		turn = turn_between(along, ahead, during(hit - 0.09f, hit, hit + 0.1f, hit + 0.34f));
	}
	const vec3 aimed = turn * along;
	if (constexpr float DEEPEST = -0.03f; grip.y + aimed.y * reach < DEEPEST)
		turn = turn_between(aimed, toward_height(grip, reach, DEEPEST, aimed)) * turn;
	hand.rotation = rotation_of(glm::inverse(mat3(arm)) * turn * mat3(arm) * turned_by(hand.rotation));
}
