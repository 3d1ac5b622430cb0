#pragma once
// Snow on what stands low and broad outdoors. It lies there as one soft cushion that hangs a little over the edge, where a
// white side for each plane of a stone would be a polygon.
#include "models/prop_models.h"

namespace PropModels {
// The opacity by which the shader knows it (roof_snow.glsl), and stones of the WORN kind below it.
constexpr float QUILT = 250 / 255.f, WORN_BELOW = 250 / 255.f;

// Over all that was drawn of it since corner "first" and is level enough; grass and leaves stay free.
void lay_quilt(MeshKit& kit, size_t first, const Snow& snow);
}
