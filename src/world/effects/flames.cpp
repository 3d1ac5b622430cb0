#include "world/effects/flames.h"

#include "engine/drawing/mesh_kit.h"

// A corner tells by red and green which one of its square it is, by blue what the square shows, by its sway which spark.
std::unique_ptr<Copies> flames() {
	static const ModelRef fire = std::make_shared<Model>([](MeshKit& kit) {
		constexpr float AIR = 0.5f, FLAME = 1, SPARK = 0;
		constexpr int SPARKS = 16;
		const auto square = [&](float what, float half, float foot, float top) {
			const int first = kit.vertex_count();
			kit.quad({-half, foot, 0}, {half, foot, 0}, {half, top, 0}, {-half, top, 0}, {});
			for (auto corner = kit.corners.begin() + first; corner != kit.corners.end(); ++corner)
				corner->colour = Colour(corner->position.x > 0, corner->position.y > (foot + top) / 2, what);
		};
		square(AIR, 1.2f, 0, 2);
		square(FLAME, 0.5f, 0, 1.2f);
		for (int i = 0; i < SPARKS; ++i) {
			kit.sway = float(i) / SPARKS;
			square(SPARK, 0.3f, 0.2f, 2.2f);
		}
	});
	static const MaterialRef material = std::make_shared<Material>("flames", Blend::over, 6);
	return std::make_unique<Copies>("flames", fire, material, false);
}

Copies::Copy flames_at(vec3 foot, float size) { return {placed(foot), {size, 0, 0, 0}}; }
