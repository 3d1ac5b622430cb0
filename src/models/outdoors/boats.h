#pragma once
#include "engine/drawing/mesh_kit.h"

namespace PropModels {
// Clinker-built, its bow toward +x, 2.7 tiles long and as wide as a grown-up with his elbows out. It floats at y = 0.
void rowing_boat(MeshKit& kit);
}
