#pragma once
// Balls of snow that somebody has rolled over the lawn and patted into shape.
//
//   snow_ball(kit, {0, 0.4f, 0}, vec3(0.5f), "ffffff", 3);
#include "engine/drawing/mesh_kit.h"

namespace PropModels {
// Of colours with the QUILT opacity the shader makes real snow (snow_quilt.h). `seed`: no two are alike.
void snow_ball(MeshKit& kit, vec3 centre, vec3 radii, Colour colour, int seed);
}
