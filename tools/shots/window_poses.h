#pragma once
// How people stand in the pictures of "window": with their weight on a foot, and with light on their faces. For the last
// touch, when nothing moves any more.
//
//   step(he, {-50, 55}, {28, 10, 0, 40});   // a lunge on the left leg; the heel of the right one is up
//   light_up(one, he);
#include "window_company.h"

#include "world/creatures/creature.h"

// Degrees: a thigh of -90 points ahead, the knee bends back; `aside` is away from the other leg.
struct Leg {
	float thigh = 0, knee = 0, aside = 0, heel = 0;
};
// Soles lie flat, but for heels that are up. The hips go down until one foot stands.
inline void step(CharacterRig& who, Leg left, Leg right) {
	constexpr vec3 SOLE[] = {{0, -0.105f, -0.105f}, {0, -0.105f, 0.231f}};
	float low = 1e9f;
	for (const int other: {0, 1}) {
		const Leg& leg = other ? right : left;
		const auto joint = [&](Joint of_left) -> Object& { return who.joint(Joint(int(of_left) + other)); };
		joint(Joint::left_leg).rotation = glm::radians(vec3(leg.thigh, 0, other ? leg.aside : -leg.aside));
		joint(Joint::left_shin).rotation = {glm::radians(leg.knee), 0, 0};
		joint(Joint::left_foot).rotation = {glm::radians(leg.heel - leg.thigh - leg.knee), 0, 0};
		for (const vec3 corner: SOLE) low = std::min(low, joint(Joint::left_foot).to_world(corner).y);
	}
	who.body.position.y -= (low - who.world_position().y) / who.avatar.scale.y;
}
inline void lean(CharacterRig& who, float ahead, float around = 0, float aside = 0) {  // degrees
	who.joint(Joint::torso).rotation = glm::radians(vec3(ahead, around, aside));
}

// A dog that sits and looks there.
inline Creature& sit_dog(Object& scene, vec2 at, float yaw, vec3 looks_at) {
	constexpr float UP_BY = 0.62f;
	Creature& dog = scene.add<Creature>("dog", ModelParams{.color = "gold"});
	dog.position = {at.x, -0.045f, at.y}, dog.rotation.y = yaw;
	static const ModelRef haunch = std::make_shared<Model>([](MeshKit& kit) {
		for (const float side: {-0.12f, 0.12f})
			kit.sphere({side, 0, 0}, {0.085f, 0.13f, 0.15f}, "dfae63", 16, 10, pitched(0.5f));
	});
	dog.hang(haunch, Limb::body, {0, 0.36f, -0.2f});
	dog.shade.position.z -= 0.2f, dog.shade.scale *= vec3(1, 1, 0.8f);
	dog.joint(Limb::body)->rotation.x = -UP_BY;
	for (const Limb front: {Limb::leg1, Limb::leg2}) dog.joint(front)->rotation.x = UP_BY;
	for (const Limb back: {Limb::leg3, Limb::leg4}) dog.joint(back)->rotation.x = UP_BY - 1.5f;
	Object& head = *dog.joint(Limb::head);
	const vec3 way = dog.from_world(looks_at) - dog.from_world(head.world_position());
	head.rotation = {UP_BY - std::atan2(way.y, glm::length(vec2(way.x, way.z))),
		std::clamp(std::atan2(way.x, way.z), -0.9f, 0.9f), 0.12f};
	return dog;
}

// The soft light that a photographer holds up beside him: on faces below their hats, and on little else.
template <class Player> void light_up(Studio<Player>& one, const CharacterRig& who, float strength = 1) {
	const vec3 face = who.joint(Joint::eyes).world_position();
	const vec3 way = glm::normalize(one.eye->position - face);
	one.game->view.lamp = {.position = face + 2.4f * way, .colour = "ffe4c4", .energy = strength, .range = 5};
}

// What stands in the way of a picture.
inline void put_away(Object& among, std::initializer_list<std::string_view> names) {
	for (const auto& thing: among.children()) {
		put_away(*thing, names);
		if (std::find(names.begin(), names.end(), thing->name) != names.end()) thing->visible = false;
	}
}

// Creatures that the edge of the picture would cut.
template <class Player> void clear_cut(Studio<Player>& one, Object& among) {
	const vec2 size = Window::size();
	for (const auto& thing: among.children()) {
		auto* const creature = dynamic_cast<Creature*>(thing.get());
		if (!creature) {
			clear_cut(one, *thing);
			continue;
		}
		const vec3 at = creature->world_position() + vec3(0, 0.5f * creature->height, 0);
		const auto middle = one.eye->screen_at(at, size), side = one.eye->screen_at(at + vec3(0.7f, 0, 0), size);
		if (!middle || !side) continue;
		const float half = std::abs(side->x - middle->x) * std::max(1.f, creature->height),
					off = std::min(middle->x, size.x - middle->x);
		if (off > -half && off < half) creature->visible = false;
	}
}
