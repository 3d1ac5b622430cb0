#pragma once
#include "models/cues.h"
#include "models/prop_models.h"

namespace PropModels {
extern const Family ROCKS;

// Stone on which nothing grows: too loose, too hot or too salty.
constexpr float BARE = Cue::opacity(Cue::BARE);

// A hewn stone that lies on the ground: an ellipsoid cut flat on some sides, about `radii` large. "block" 0 is a round
// boulder, 0.3 a crag with steep sides and a flat top.
void hewn_stone(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, Rng& rng, float yaw = 0, float block = 0);

// One that has lain in the open for ages: fewer planes, edges worn round. The shader gives it cracks, lichen, a colour of
// its own and in winter a cap of snow (kit.glsl).
constexpr float WORN = Cue::opacity(Cue::WORN);
void worn_stone(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, Rng& rng, float yaw = 0, float block = 0);

// One of CRAGS, a unit high and wide. They overlap, so that a row of them reads as a cliff.
constexpr int CRAGS = 4;
void crag(MeshKit& kit, int number);
vec3 crag_surface(int number, const mat4& at, vec3 from, vec3 way);  // where something sticks that comes flying
}
