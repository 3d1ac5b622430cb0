/*
 * Each beam becomes a flat ribbon turned toward one eye point, which must not lie on the beam's
 * own line, or the cross product has no direction. All ribbons share one additive model, tinted by
 * the light.
 */
#pragma once
// Sunlight that one sees in the air, where it falls through leaves or into a cave.
#include "engine/mesh_kit.h"
#include "engine/shapes.h"
#include "world/effects/blade_light.h"

struct Beam {
	vec3 from, to;
	float wide;
};

// `light`: its colour, and how strong.
inline void add_beams(Object& scene, vec3 eye, std::vector<Beam> beams, vec4 light) {
	constexpr int STEPS = 10, BANDS = 8;
	const auto model = std::make_shared<Model>([=](MeshKit& kit) {
		for (const Beam& beam: beams) {
			const vec3 way = beam.to - beam.from, side = glm::normalize(glm::cross(way, eye - beam.from));
			const auto corner = [&](int i, int band) {
				// Across the ribbon `off` runs from -1 to 1, so `soft` is 0 at both edges and 1 in
				// the middle; at 0.5 it is 0.75, squared about 0.56. `ends` fades both tips to
				// nothing.
				const float along = float(i) / STEPS, off = 2 * float(band) / BANDS - 1, soft = 1 - off * off;
				const float ends = glm::smoothstep(0.f, 0.3f, along) * glm::smoothstep(1.f, 0.45f, along);
				return std::pair(beam.from + along * way + off * beam.wide * (0.6f + 0.5f * along) * side,
					Colour().faded(soft * soft * ends));
			};
			for (int i = 0; i < STEPS; ++i)
				for (int band = 0; band < BANDS; ++band)
					BladeLight::piece(
						kit, {corner(i, band), corner(i, band + 1), corner(i + 1, band + 1), corner(i + 1, band)});
		}
	});
	const auto air = std::make_shared<Material>("sprite", Blend::add);
	air->both_sides = true;
	scene.add<Shape>("beams", model, air, false).own = light;
}
