#pragma once
// The farmer's sledge. Its runners lie along z, its boards are 0.22 high.
#include "engine/mesh_kit.h"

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
