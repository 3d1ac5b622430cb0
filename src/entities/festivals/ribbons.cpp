#include "entities/festivals/ribbons.h"

#include "engine/drawing/mesh_kit.h"
#include "models/kit_material.h"
#include "world/people/aim.h"
#include "world/people/hands.h"

#include <cmath>

constexpr int LOOSE = 6;

// One tile along +z. Its own length makes it hang lower.
static const ModelRef& ribbon() {
	static const ModelRef model = std::make_shared<Model>([](MeshKit& kit) {
		constexpr int PARTS = 12;
		const auto at = [](int i) {
			const float t = float(i) / PARTS;
			return vec3(0, -1.1f * t * (1 - t), t);
		};
		kit.kind = KIND_CLOTH;
		for (int i = 0; i < PARTS; ++i) kit.rod(at(i), at(i + 1), 0.03f, 0.03f, {}, 3);
	});
	return model;
}

Ribbons::Ribbons(Object& in, vec3 pole) : entities(in), top(pole + vec3(0, 3.9f, 0)) {
	for (int i = 0; i < LOOSE; ++i) {
		const float angle = 2 * PI * float(i) / LOOSE + 0.3f;
		stretch(*add().shown, pole + vec3(0.6f * std::cos(angle), 0.03f, 0.6f * std::sin(angle)));
	}
}

Ribbons::~Ribbons() {
	for (const Ribbon& one: all)
		if (one.shown) one.shown->remove();
}

Ribbons::Ribbon& Ribbons::add() {
	constexpr Colour COLOURS[] = {"ef8f95", "f5d46d", "6fa7c8", "8fbf6a", "b99edc", "f7f1e2"};
	const Colour colour = COLOURS[all.size() % std::size(COLOURS)];
	Shape& shown = entities->add<Shape>("Ribbon", ribbon(), KitMaterial::shared());
	shown.own = {colour.r, colour.g, colour.b, 0};
	return all.emplace_back(Ribbon{shown, {}});
}

void Ribbons::stretch(Shape& shown, vec3 to) const {
	const vec3 way = to - top;
	const float far = glm::length(way);
	shown.position = top;
	shown.rotation = {std::asin(-way.y / far), std::atan2(way.x, way.z), 0};
	shown.scale = {1, 1, far};
}

void Ribbons::give(CharacterRig& dancer) {
	if (!entities) return;
	(taken < all.size() ? all[taken] : add()).dancer = dancer;
	++taken;
}

// The hand that is nearer to the pole holds it up, beside the head: there it is seen from all sides.
void Ribbons::frame() {
	for (const Ribbon& one: all) {
		if (!one.dancer || !one.shown) continue;
		const vec3 way = top - one.dancer->world_position();
		const bool right =
			glm::dot(vec3(one.dancer->world_transform()[0]), way) > 0;  // the player's turn is his parent's
		const float side = right ? 1 : -1;
		reach_for(*one.dancer, right, {0.55f * side, 0.72f, 0.1f}, {0.8f * side, -0.4f, -0.2f}, 1);
		shape_hand(*one.dancer, right, Fingers::fist);
		stretch(
			*one.shown, one.dancer->joint(right ? Joint::right_hand : Joint::left_hand).to_world({0, -0.02f, 0.016f}));
	}
}
