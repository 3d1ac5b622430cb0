#include "base/rng.h"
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
				const vec3 middle(float(x) + 0.5f, height(x, z), float(z) + 0.5f);
				const vec3 corner[] = {{x, 0, z}, {x + 1, 0, z}, {x + 1, 0, z + 1}, {x, 0, z + 1}};
				const bool bare = path(middle.x, middle.z);
				kit.kind = bare ? KIND_STONE : KIND_GRASS;
				for (int i = 0; i < 4; ++i)
					kit.tri_smooth(middle, corner[(i + 1) % 4], corner[i], UP, UP, UP, bare ? "c9b08a" : "6f8f46");
			}
	});
}

// A small farmer of nine parts.
static ModelRef body(Colour shirt, Colour hair) {
	return std::make_shared<Model>(
		[=](MeshKit& kit) {
			const Colour skin = "e9b991", trousers = "34576d";
			kit.kind = KIND_CLOTH, kit.joint = 0;
			kit.sphere({0, -0.05f, 0}, {0.21f, 0.13f, 0.175f}, trousers, 16, 8);
			kit.joint = 1;
			kit.sphere({0, 0.13f, 0}, {0.225f, 0.25f, 0.185f}, shirt, 20, 10);
			kit.joint = 2, kit.kind = KIND_PLAIN;
			kit.sphere({0, 0.15f, 0}, {0.248f, 0.252f, 0.229f}, skin, 24, 14);
			kit.sphere({0, 0.27f, -0.035f}, {0.262f, 0.165f, 0.24f}, hair, 20, 10);
			for (const float x: {-0.092f, 0.092f})
				kit.sphere({x, 0.165f, 0.215f}, {0.03f, 0.043f, 0.02f}, "3d4140", 12, 6);
			kit.kind = KIND_CLOTH;
			kit.sphere({0, 0.365f, -0.035f}, {0.36f, 0.026f, 0.335f}, "dfba72", 32, 6);
			kit.sphere({0, 0.42f, -0.05f}, {0.251f, 0.15f, 0.239f}, "edd39a", 24, 10);
			for (int side = 0; side < 2; ++side) {
				kit.joint = uint8_t(3 + side);
				kit.sphere({0, -0.07f, 0}, {0.093f, 0.107f, 0.097f}, shirt, 10, 5);
				kit.sphere({0, -0.24f, 0}, {0.063f, 0.11f, 0.065f}, skin, 8, 5);
				kit.joint = uint8_t(5 + side);
				kit.sphere({0, -0.11f, 0}, {0.104f, 0.16f, 0.102f}, trousers, 14, 7);
				kit.sphere({0, -0.28f, 0}, {0.092f, 0.112f, 0.092f}, trousers, 14, 7);
				kit.sphere({0, -0.4f, 0.05f}, {0.115f, 0.086f, 0.166f}, "70513b", 16, 8);
			}
		},
		1.6f);
}

Figure& Sample::person(Object& parent, vec3 position, float yaw) {
	static const ModelRef models[] = {body("f4f0e6", "6c5141"), body("c8574a", "2f2a28"), body("e0b048", "a8603a")};
	static int next = 0;
	Figure& figure = parent.add<Figure>("person", models[next++ % 3], solid());
	figure.position = position, figure.rotation.y = yaw, figure.scale = vec3(1.18f);
	Object& hips = figure.add("Hips");
	hips.position = {0, 0.49f, 0};
	Object& torso = hips.add("Torso");
	torso.position = {0, 0.06f, 0};
	Object& head = torso.add("Head");
	head.position = {0, 0.35f, 0}, head.scale = vec3(1.42f);
	figure.joints = {&hips, &torso, &head};
	for (const float side: {-1.f, 1.f}) {
		Object& arm = torso.add(side < 0 ? "LeftArm" : "RightArm");
		arm.position = {0.235f * side, 0.28f, 0}, arm.rotation = {0.35f * side, 0, 0.16f * side};
		figure.joints.push_back(&arm);
	}
	for (const float side: {-1.f, 1.f}) {
		Object& leg = hips.add(side < 0 ? "LeftLeg" : "RightLeg");
		leg.position = {0.103f * side, -0.025f, 0}, leg.rotation.x = -0.3f * side;
		figure.joints.push_back(&leg);
	}
	return figure;
}
