#include "world/effects/blade_light.h"

#include "engine/drawing/mesh_kit.h"

#include <array>
#include <cmath>

// Four corners, each with a light of its own.
static void piece(MeshKit& kit, const std::array<std::pair<vec3, Colour>, 4>& corners) {
	const size_t first = kit.corners.size();
	kit.quad(corners[0].first, corners[1].first, corners[2].first, corners[3].first, {});
	for (size_t at = first; at < kit.corners.size(); ++at)
		for (const auto& each: corners)
			if (kit.corners[at].position == each.first) kit.corners[at].colour = each.second;
}

// A sickle of light around the one who strikes, from his right to his left: bright at its outer edge and at its head.
static ModelRef sickle() {
	static const ModelRef made = std::make_shared<Model>([](MeshKit& kit) {
		constexpr int STEPS = 18, BANDS = 3;
		constexpr float RADII[] = {1.12f, 1.185f, 1.225f, 1.245f}, LIGHT[] = {0, 0.3f, 1, 0};
		const auto corner = [](int i, int band) {
			const float way = float(i) / STEPS, angle = -1.5f + 2.9f * way;
			const float thick = std::sin(PI * std::pow(way, 1.7f));  // it ends in two points
			const float radius = glm::mix(1.2f, RADII[band], std::max(thick, 0.f));
			return std::pair(
				vec3(radius * std::sin(angle), 0, radius * std::cos(angle)), Colour().faded(LIGHT[band] * way * way));
		};
		for (int i = 0; i < STEPS; ++i)
			for (int band = 0; band < BANDS; ++band)
				piece(kit, {corner(i, band), corner(i, band + 1), corner(i + 1, band + 1), corner(i + 1, band)});
	});
	return made;
}

void BladeLight::swing(Object& in, vec3 by, float yaw, float speed) {
	static const MaterialRef light = [] {
		auto made = std::make_shared<Material>("sprite", Blend::add);
		made->both_sides = true;
		return made;
	}();
	if (shown) shown->remove();
	shown = in.add<Shape>("BladeLight", sickle(), light, false);
	shown->position = by + vec3(0, 0.85f, 0);
	shown->visible = false;
	heading = yaw;
	pace = speed;
	age = 0;
}

void BladeLight::advance(float seconds) {
	constexpr float BEGINS = 0.07f, ENDS = 0.17f, GONE = 0.34f;  // with the arm, see SWORD in people/actions.cpp
	if (!shown) return;
	age += seconds * pace;
	const float way = glm::smoothstep(BEGINS, ENDS, age), left = 1 - glm::smoothstep(ENDS, GONE, age);
	shown->visible = way > 0;
	shown->rotation = {0.12f, heading - 1.5f * (1 - way), 0.3f};
	shown->scale = vec3(0.94f + 0.14f * way);
	shown->own = {1.9f, 1.75f, 1.3f, way * left};
	if (age >= GONE) shown->remove();
}
