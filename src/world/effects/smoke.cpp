/*
 * Builds a column of nine overlapping quads on the first call and gives each chimney a shape of
 * its own around that one shared model and material.
 */
#include "world/effects/smoke.h"

#include "engine/drawing/mesh_kit.h"

std::unique_ptr<Shape> chimney_smoke(vec3 mouth) {
	constexpr int PUFFS = 9;
	static const ModelRef puffs = std::make_shared<Model>([](MeshKit& kit) {
		for (int i = 0; i < PUFFS; ++i) {
			kit.sway = float(i) / PUFFS;
			const float height = 2.3f * kit.sway;
			// Only corners from here on belong to this puff: red marks its right side, green its
			// upper edge.
			const int first = kit.vertex_count();
			kit.quad({-1, height, 0}, {1, height, 0}, {1, height + 1, 0}, {-1, height + 1, 0}, {});
			for (auto corner = kit.corners.begin() + first; corner != kit.corners.end(); ++corner)
				corner->colour = Colour(corner->position.x > 0, corner->position.y > height, 0);
		}
	});
	static const MaterialRef material = std::make_shared<Material>("smoke", Blend::over, 5);
	auto smoke = std::make_unique<Shape>("smoke", puffs, material, false);
	smoke->position = mouth;
	return smoke;
}
