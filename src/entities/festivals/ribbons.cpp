#include "entities/festivals/ribbons.h"

#include "engine/mesh_kit.h"
#include "world/kit_material.h"
#include "world/people/aim.h"

#include <cmath>

// One tile along +z, hanging a little.
static const ModelRef& ribbon() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) {
		constexpr int PARTS = 8;
		const auto at = [](int i) {
			const float t = float(i) / PARTS;
			return vec3(0, -0.35f * t * (1 - t), t);
		};
		kit.kind = KIND_CLOTH;
		for (int i = 0; i < PARTS; ++i) kit.rod(at(i), at(i + 1), 0.035f, 0.035f, {}, 3);
	});
	return model;
}

Ribbons::~Ribbons() {
	for (const Ribbon& one: all)
		if (one.shown) one.shown->remove();
}

void Ribbons::give(CharacterRig& dancer, bool right) {
	constexpr Colour COLOURS[] = {"ef8f95", "f5d46d", "6fa7c8", "8fbf6a", "b99edc", "f7f1e2"};
	if (!entities) return;
	const Colour colour = COLOURS[all.size() % std::size(COLOURS)];
	Shape& shown = entities->add<Shape>("Ribbon", ribbon(), KitMaterial::shared());
	shown.own = {colour.r, colour.g, colour.b, 0};
	all.push_back({dancer, right, shown});
}

void Ribbons::frame() {
	constexpr float ARM = 0.33f;
	for (const Ribbon& one: all) {
		if (!one.dancer || !one.shown) continue;
		const Object& torso = one.dancer->joint(Joint::torso);
		const vec3 shoulder = one.dancer->joint(one.right ? Joint::right_arm : Joint::left_arm).position;
		const vec3 up = glm::normalize(torso.from_world(top) - shoulder + vec3(0, 0.6f, 0));
		reach_for(*one.dancer, one.right, shoulder + up * ARM, {one.right ? 1 : -1, -0.5f, 0}, 1);
		const vec3 hand = one.dancer->joint(one.right ? Joint::right_hand : Joint::left_hand).world_position();
		const vec3 way = hand - top;
		const float far = glm::length(way);
		one.shown->position = top;
		one.shown->rotation = {std::asin(-way.y / far), std::atan2(way.x, way.z), 0};
		one.shown->scale = {1, 1, far};
	}
}
