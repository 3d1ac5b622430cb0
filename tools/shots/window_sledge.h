/*
 * Draws a sledge, and the trail that a walker and his sledge leave in the snow. The sledge goes
 * into the kit it is handed, so a caller can lay a load on it within the same mesh, and it leaves
 * the kit set to wood. The trail is a mesh of its own in world coordinates, laid out along a curve
 * and added straight to the scene.
 */
#pragma once
// The farmer's sledge. Its runners lie along z, its boards are 0.22 high.
#include "engine/mesh_kit.h"
#include "engine/shapes.h"
#include "models/kit_material.h"

inline void draw_sledge(MeshKit& kit) {
	kit.kind = KIND_WOOD;
	for (const float s: {-0.2f, 0.2f}) {
		kit.rod({s, 0.035f, -0.5f}, {s, 0.035f, 0.42f}, 0.03f, 0.03f, "7a4a2c", 8);
		kit.rod({s, 0.035f, 0.42f}, {s, 0.13f, 0.6f}, 0.03f, 0.028f, "7a4a2c", 8);
		kit.rod({s, 0.13f, 0.6f}, {s, 0.25f, 0.61f}, 0.028f, 0.024f, "7a4a2c", 8);
		for (const float z: {-0.35f, 0.3f}) kit.rod({s, 0.04f, z}, {s, 0.19f, z}, 0.022f, 0.022f, "7a4a2c", 6);
	}
	for (int i = -2; i <= 2; ++i) kit.box({0.1f * float(i), 0.205f, -0.02f}, {0.085f, 0.03f, 0.92f}, "b9824c");
	kit.rod({-0.2f, 0.25f, 0.61f}, {0.2f, 0.25f, 0.61f}, 0.022f, 0.022f, "7a4a2c", 7);
}

// Where he has come from, in a bow over the meadow: his boots, and the runners behind him.
inline void leave_tracks(Object& scene, vec2 from, vec2 bent, vec2 to, Colour deep = "6482a2", Colour rim = "94afc8") {
	constexpr float HIGH = 0.02f, APART = 0.11f, STEP = 0.5f, NO_SNOW = 251 / 255.f;
	// `bent` only pulls at the curve, which does not pass through it: halfway it counts one half,
	// `from` and `to` a quarter each.
	const auto on = [=](float t) { return glm::mix(glm::mix(from, bent, t), glm::mix(bent, to, t), t); };
	const auto tracks = std::make_shared<Model>([=](MeshKit& kit) {
		const Colour shade = deep.faded(NO_SNOW), edge = rim.faded(NO_SNOW);
		vec2 last = from;
		float walked = 0, stepped = 0;
		int foot = 0;
		for (float t = 0; t < 1; t += 0.002f) {
			const vec2 at = on(t), way = glm::normalize(on(t + 0.002f) - at);
			walked += glm::distance(at, last);
			last = at;
			if (walked < stepped) continue;
			// Raised by a fixed stride, not set to `walked`, so the small overshoot of each sample
			// does not add up.
			stepped += STEP;
			kit.push_at({at.x, HIGH, at.y}, std::atan2(way.x, way.y));
			const float side = ++foot % 2 ? APART : -APART;
			for (const float wider: {1.3f, 1.f}) {
				const Colour& colour = wider > 1 ? edge : shade;
				const float high = wider > 1 ? 0 : 0.006f;
				const mat3 oval(wider * 0.085f, 0, 0, 0, 1, 0, 0, 0, wider * 0.16f);
				kit.disc({side, high, 0}, 1, colour, 18, oval);
			}
			for (const float runner: {-0.27f, 0.27f}) {
				// Each piece is 0.54 long but they follow at 0.5, so the overlap closes the gaps
				// where the way bends.
				const vec3 half(0.022f, 0, 0), ahead(0, 0, STEP / 2 + 0.02f), middle(runner, 0, 0);
				kit.quad(
					middle - half + ahead, middle + half + ahead, middle + half - ahead, middle - half - ahead, shade);
			}
			kit.pop();
		}
	});
	scene.add<Shape>("tracks", std::make_shared<Model>(tracks->data(Detail::full)), KitMaterial::shared(), false);
}
