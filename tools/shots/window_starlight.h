#pragma once
// What is set out for the picture of the feast under the star: snow that was swept aside, a stool, a window with light.
//
//   heap_snow(scene, tree, right, ahead), take_off_far_baubles(*fir);
#include "window_acting.h"

#include "models/buildings/openings.h"
#include "models/sheets.h"

#include <algorithm>

// Swept aside: deep beside the houses, in a soft wall around where people stand, and a few patches between them.
inline void heap_snow(Object& scene, vec3 tree, vec3 right, vec3 ahead) {
	const auto heaps = std::make_shared<Model>([=](MeshKit& kit) {
		constexpr float WIDE = 19, DEEP = 13;
		sheet(kit, {210, 150}, [=](float u, float v) {
			const vec2 off(WIDE * (u - 0.62f), DEEP * (v - 0.5f));
			const auto chance = [](vec2 at, float seed) {  // soft hills of about a tile
				return std::sin(at.x * 1.7f + seed + 1.3f * std::sin(at.y * 1.1f + seed)) *
					   std::sin(at.y * 1.9f + 2 * seed + 1.1f * std::sin(at.x * 0.9f));
			};
			const vec2 round = (off - vec2(-1.9f, 0.5f)) / vec2(5.2f, 2.5f);
			const float from_rim =
				(glm::length(round) - 1) * 2.6f + 0.35f * chance(off, 1) + 0.14f * chance(2.3f * off, 4);
			const float wall =
				glm::smoothstep(-0.15f, 0.45f, from_rim) * (1 + 0.5f * std::exp(-2 * std::abs(from_rim - 0.6f)));
			const float patches = 0.5f * chance(1.4f * off, 7) + 0.3f * chance(3.1f * off, 2) - 0.34f;
			const float high = std::max(0.17f * wall + 0.03f * wall * chance(1.6f * off, 3) - 0.03f, 0.16f * patches);
			return SheetPoint{tree + off.x * right - off.y * ahead + UP * high, "f4f8ff"};
		});
	});
	scene.add<Shape>("swept snow", std::make_shared<Model>(heaps->data(Detail::full)), KitMaterial::shared(), false);
}

// Three steps of a stool, and the last bauble in her hand.
inline void draw_stool(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (const float x: {-0.2f, 0.2f})
		for (const float z: {-0.16f, 0.16f})
			kit.rod({1.25f * x, 0, 1.25f * z}, {x, 0.52f, z}, 0.035f, 0.035f, "8a5a34", 8);
	for (const float z: {-0.18f, 0.18f}) kit.rod({-0.23f, 0.22f, z}, {0.23f, 0.22f, z}, 0.022f, 0.022f, "7a4c2a", 6);
	kit.box({0, 0.545f, 0}, {0.56f, 0.06f, 0.46f}, "a8713f");
}
inline void draw_last_bauble(MeshKit& kit) {
	kit.kind = KIND_GLAZE;
	kit.sphere({0, -0.15f, 0}, 0.11f, Colour("d8352c").faded(251 / 255.f), 20, 14);  // no snow stays on it
	kit.kind = KIND_METAL;
	kit.cylinder({0, -0.05f, 0}, 0.03f, 0.025f, 0.05f, "e8c25a", 10);
	kit.torus({0, 0.01f, 0}, 0.022f, 0.006f, "e8c25a", 12, 5, pitched(PI / 2));
}

// In the wall of the tavern, whose other windows are out of sight: people are still warm in there.
inline void light_tavern(Object& scene, vec3 wall) {
	const auto lit = std::make_shared<Model>([](MeshKit& kit) {
		BuildingModels::window(kit, {0, 1.5f, 0}, 1.15f, 1.05f, {.cols = 3, .rows = 2, .light = true});
		kit.kind = KIND_WOOD;
		for (const float side: {-1.f, 1.f})
			kit.box({side * 0.82f, 1.5f, 0.05f}, {0.42f, 1.12f, 0.06f}, "5f7f74", yawed(-side * 0.12f));
	});
	Shape& made = scene.add<Shape>("lit", std::make_shared<Model>(lit->data(Detail::full)), KitMaterial::shared());
	made.position = wall;
	made.rotation.y = PI / 2;
}

// Two pale ones hang so far out that they seem to float.
inline void take_off_far_baubles(Shape& fir) {
	const auto pale = [](const Vertex& one) { return one.kind == KIND_GLOW && one.b > one.r; };
	std::vector<vec3> balls;
	for (const Vertex& one: fir.model->data(Detail::full).vertices)
		if (pale(one)) balls.push_back(one.position);
	Acting::leave_out(fir, [&](const Vertex& one, vec3 middle) {
		const auto holds = [&](vec3 ball) { return glm::distance(ball, middle) < 0.085f; };
		return pale(one) || (one.kind == KIND_METAL && std::any_of(balls.begin(), balls.end(), holds));
	});
}
