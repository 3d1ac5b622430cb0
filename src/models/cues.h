#pragma once
// What a corner tells the shaders beside its colour. The names are the shaders' own: shaders/cues.glsl is C++ as well.
//
//   constexpr float RIND = Cue::opacity(Cue::RIND);
//   kit.sphere(at, radii, green.faded(RIND));
#include "engine/drawing/mesh_kit.h"

namespace Cue {
#include "shaders/cues.glsl"
constexpr float opacity(int cue) { return float(255 - cue) / 255; }
constexpr float leaves(int whose) { return float(20 - whose) / 20; }  // their opacity
constexpr float sway(int cue) { return float(cue) / 255; }
static_assert(opacity(ALONG_X) == GRAIN_ALONG_X && opacity(ALONG_Z) == GRAIN_ALONG_Z);
}
