#pragma once
// What tools and swords share: how they lie, and blades.
#include "models/items/kit.h"

namespace ItemModels {
// They are drawn upright on their foot, then tipped to the right and laid back.
inline mat3 tool_pose(float roll = -0.72f) { return leaned(0.55f) * rolled(roll); }
// A thin solid over a quad of one z.
void slab_quad(MeshKit& kit, const std::array<vec3, 4>& corners, float depth, Colour colour);
}
