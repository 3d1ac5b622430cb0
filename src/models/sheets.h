#pragma once
// Surfaces told point by point, smooth all over, with a colour of their own at each point: skins, petals, cloth, water.
//
//   sheet(kit, {24, 6}, [](float u, float v) {
//       const float around = 2 * PI * u, out = 0.2f + 0.1f * v;
//       return SheetPoint{{out * std::sin(around), -v, out * std::cos(around)}, "f4f0e6"};
//   });
//
// u and v run from 0 to 1. One looks at its front from where u runs to the right and v down; the functions are asked a
// little beyond both ends.
#include "engine/drawing/mesh_kit.h"

struct SheetPoint {
	vec3 at;
	Colour colour;
};
using Told = std::function<SheetPoint(float u, float v)>;

// `back`: how much darker the other side is, where there is one.
void sheet(MeshKit& kit, ivec2 parts, const Told& told, std::optional<float> back = {});
// How many parts a wave of this size and height needs at the kit's exactness, at most as many as told; 0: nobody sees it.
int parts_of_wave(const MeshKit& kit, int told, float length, float height);
