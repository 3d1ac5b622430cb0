/*
 * Builds the house and the ground from MeshKit shapes and holds the two materials for the samples.
 * A material is made on first use and shared from then on, so changing it affects whatever is
 * drawn with it. The models are made anew on each call, so one result should be kept for many
 * copies.
 */
#include "engine/mesh_kit.h"
#include "scene/sample.h"

#include <cmath>

MaterialRef Sample::solid() {
	static const auto material = std::make_shared<Material>("kit");
	return material;
}

MaterialRef Sample::blades() {
	static const auto material = [] {
		auto made = std::make_shared<Material>("kit");
		// Blades are single sheets of triangles, which could otherwise disappear when seen from
		// behind.
		made->both_sides = true;
		return made;
	}();
	return material;
}

ModelRef Sample::house() {
	return std::make_shared<Model>([](MeshKit& kit) {
		const Colour wall = "f0e2c4", beam = "8a6242", roof = "b8583c";
		kit.kind = KIND_STONE;
		kit.box({0, 0.15f, 0}, {5.2f, 0.3f, 4.2f}, "a39a8a");
		kit.kind = KIND_PLASTER;
		kit.box({0, 1.35f, 0}, {5, 2.1f, 4}, wall);
		kit.push_at({0, 2.4f, 1.99f}), kit.gable_end({}, 5, 1.7f, wall), kit.pop();
		kit.push_at({0, 2.4f, -1.99f}, PI), kit.gable_end({}, 5, 1.7f, wall), kit.pop();
		kit.kind = KIND_WOOD;
		for (const float x: {-2.45f, -0.9f, 0.9f, 2.45f}) kit.box({x, 1.35f, 2}, {0.16f, 2.1f, 0.12f}, beam);
		kit.box({0, 2.36f, 2}, {5.1f, 0.18f, 0.16f}, beam);
		kit.box({0, 1.05f, 2.03f}, {0.95f, 1.6f, 0.1f}, "6e4a32");
		kit.sphere({0.33f, 1.05f, 2.1f}, 0.045f, "e0b860");
		kit.kind = KIND_SNOWCAP;
		kit.gable_roof({0, 2.4f, 0}, 5, 4, 1.8f, roof, 0.35f, 0.16f);
		for (int row = 0; row < 9; ++row)  // courses of tiles
			for (const float side: {-1.f, 1.f}) {
				// The courses climb from the eaves to the ridge: row 0 has t = 0.056 and lies 2.69
				// from the middle, row 8 has t = 0.944 and lies 0.16 from it. The tilt of 0.57 is
				// the slope of that climb, atan(1.8 / 2.85), and must follow both numbers.
				const float t = (float(row) + 0.5f) / 9, x = side * 2.85f * (1 - t);
				kit.box({x, 2.58f + 1.8f * t, 0}, {0.34f, 0.07f, 4.7f}, roof.darkened(row % 2 ? 0.05f : 0.f),
					rolled(-side * 0.57f));
			}
		kit.kind = KIND_STONE;
		kit.box({1.5f, 3.9f, -0.6f}, {0.5f, 1.3f, 0.5f}, "9a8c7c");
		for (const float x: {-1.68f, 1.68f}) {
			kit.kind = KIND_GLOW;
			kit.box({x, 1.5f, 2.02f}, {0.8f, 0.8f, 0.04f}, "ffd98a");
			kit.kind = KIND_WOOD;
			kit.box({x, 1.5f, 2.05f}, {0.06f, 0.85f, 0.05f}, beam),
				kit.box({x, 1.5f, 2.05f}, {0.85f, 0.06f, 0.05f}, beam);
			kit.box({x, 1.04f, 2.12f}, {1, 0.1f, 0.24f}, beam);
			kit.kind = KIND_FOLIAGE;
			for (int i = 0; i < 6; ++i)
				kit.blob({x - 0.4f + 0.16f * float(i), 1.16f, 2.14f}, vec3(0.1f), i % 2 ? "e0707a" : "6f9e52");
		}
	});
}

ModelRef Sample::ground(int columns, int rows) {
	return std::make_shared<Model>([=](MeshKit& kit) {
		kit.kind = KIND_GRASS;
		const auto height = [=](int x, int z) { return x < 0 || z < 0 || x > columns || z > rows ? -0.1f : 0.f; };
		const auto path = [](float x, float z) {
			return std::abs(z - 12.5f - std::sin(x * 0.4f)) < 0.8f || (std::abs(x - 15) < 0.7f && z < 12 && z > 8);
		};
		for (int z = -9; z < rows + 9; ++z)
			for (int x = -9; x < columns + 9; ++x) {
				// Only the middle of a tile sinks beyond the edge. Its corners stay at 0, so
				// neighbouring tiles meet without cracks.
				const vec3 middle(float(x) + 0.5f, height(x, z), float(z) + 0.5f);
				const vec3 corner[] = {{x, 0, z}, {x + 1, 0, z}, {x + 1, 0, z + 1}, {x, 0, z + 1}};
				const bool bare = path(middle.x, middle.z);
				kit.kind = bare ? KIND_STONE : KIND_GRASS;
				// Four triangles fan out around the middle. The next corner is named before the
				// current one, which makes them run counter-clockwise seen from above.
				for (int i = 0; i < 4; ++i)
					kit.tri_smooth(middle, corner[(i + 1) % 4], corner[i], UP, UP, UP, bare ? "c9b08a" : "6f8f46");
			}
	});
}
