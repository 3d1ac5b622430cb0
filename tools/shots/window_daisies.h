/*
 * Thickens the grass that the scene already has and adds one model of daisies, both laid out
 * around the same middle. Grass goes in by copying a strewn object's list, adding to it and
 * setting it again, so a second call would add more. Fixed seeds give the same lawn each time.
 */
#pragma once
// The lawn before a wedding: short where people stand, higher toward us, with daisies in it.
//
//   sow_daisies(one.game->view.scene, {between.x, between.z});   // after the wild grass is away
#include "window.h"

#include "base/rng.h"
#include "engine/mesh_kit.h"
#include "models/kit_material.h"

inline void sow_daisies(Object& scene, vec2 middle) {
	constexpr vec2 LOW(-3, -1.6f), HIGH(4.6f, 2.9f);  // the river is to the left of it
	constexpr vec2 DRIFTS[] = {{-2, 1.25f}, {-2.6f, 1.9f}, {-1, 2.05f}, {2.35f, 1.35f}, {3.3f, 0.95f}, {2.9f, 2}};
	Rng rng(11);
	const auto chance = [&](double low, double high) { return float(rng.real(low, high)); };
	const auto grow = [&](const char* name, int many, const std::function<vec3(vec2 at)>& size_at) {
		auto* const strewn = dynamic_cast<Copies*>(scene.find(name));
		if (!strewn) return;
		std::vector<Copies::Copy> all = strewn->copies();
		for (int i = 0; i < many; ++i) {
			const float x = chance(LOW.x, HIGH.x), z = chance(LOW.y, HIGH.y), yaw = chance(0, 2 * PI);
			const vec2 at(x, z);
			const vec3 size = size_at(at);
			// Two of three tufts are dropped in this strip. Their random numbers are drawn before
			// that, so the tufts after them stay where they are.
			const bool petals = std::abs(at.x) < 0.9f && at.y > -0.6f && i % 3;  // they lie open to be seen
			if (!petals)
				all.push_back({placed({middle.x + at.x, 0, middle.y + at.y}, yaw) * glm::scale(mat4(1), size)});
		}
		strewn->set(std::move(all));
	};
	// 0 up to 0.7 past the middle, 1 from 2.3 on: turf grows from 0.65 to 1.05 of its width.
	const auto toward_us = [](vec2 at) { return glm::smoothstep(0.7f, 2.3f, at.y); };
	grow("turf", 1000, [&](vec2 at) {
		const float wide = chance(0.7, 1.15);
		return vec3(wide, wide * (0.65f + 0.4f * toward_us(at)), wide);
	});
	grow("lawn", 330, [&](vec2 at) { return vec3(1, chance(0.35, 0.6) + 0.45f * toward_us(at), 1); });
	const auto daisies = std::make_shared<Model>([&](MeshKit& kit) {
		// With its own generator the flowers don't shift when the grass draws more or fewer
		// numbers.
		Rng own(5);
		const auto any = [&](double low, double high) { return float(own.real(low, high)); };
		for (int i = 0; i < 132; ++i) {
			const float turn = any(0, 2 * PI), far = any(0.05, 0.62), high = any(0.1, 0.2), size = any(0.8, 1.25);
			const float aside = any(-0.5, 0.5), toward = any(0.35, 0.8);
			// The flowers take the six drifts in turn, 22 to each, in an ellipse that is flatter
			// in depth.
			const vec2 at = DRIFTS[size_t(i) % std::size(DRIFTS)] + far * vec2(std::cos(turn), 0.7f * std::sin(turn));
			kit.rod({at.x, 0, at.y}, {at.x, high, at.y}, 0.006f, 0.005f, "5f8f3c", 4);
			kit.push(placed({at.x, high, at.y}, yawed(aside) * pitched(toward) * size));
			for (int petal = 0; petal < 9; ++petal) {
				// Petals stand 40 degrees apart; the same turn places each one and points it
				// outward.
				const mat3 round = yawed(2 * PI * float(petal) / 9);
				kit.sphere(round * vec3(0, 0, 0.027f), {0.0085f, 0.004f, 0.019f}, "fffdf8", 6, 4, round);
			}
			kit.sphere({0, 0.003f, 0}, {0.014f, 0.009f, 0.014f}, "f5bf2e", 8, 5);
			kit.pop();
		}
	});
	scene.add<Shape>("daisies", std::make_shared<Model>(daisies->data(Detail::full)), KitMaterial::shared(), false)
		.position = {middle.x, 0, middle.y};
}
