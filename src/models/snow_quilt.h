#pragma once
// Snow on what stands low and broad outdoors. It lies there as one soft cushion that hangs a little over the edge, where a
// white side for each plane of a stone would be a polygon.
#include "models/cues.h"
#include "models/prop_models.h"

namespace PropModels {
constexpr float QUILT = Cue::opacity(Cue::QUILT);
constexpr float WORN_BELOW = Cue::opacity(Cue::WORN_BELOW);  // stones of the WORN kind below it

// Over all that was drawn of it since corner "first" and is level enough; grass and leaves stay free.
void lay_quilt(MeshKit& kit, size_t first, const Snow& snow);
}
