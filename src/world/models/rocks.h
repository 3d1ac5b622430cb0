#pragma once
#include "world/models/prop_models.h"

namespace PropModels {
extern const Family ROCKS;

// A hewn stone that lies on the ground: an ellipsoid cut flat on some sides, about `radii` large. "block" 0 is a round
// boulder, 0.3 a crag with steep sides and a flat top.
void hewn_stone(MeshKit& kit, vec3 foot, vec3 radii, Colour colour, Rng& rng, float yaw = 0, float block = 0);

// A block of a rock wall: flat on top, its edges broken off, its face toward +z leaning back a little. "size": half its
// width, its height above the foot, and how far it reaches into the wall behind.
void wall_block(MeshKit& kit, vec3 foot, vec3 size, Colour face, Colour top, Rng& rng, float yaw);

// One of CRAGS, a unit high and wide. They overlap, so that a row of them reads as a cliff.
constexpr int CRAGS = 4;
void crag(MeshKit& kit, int number);
vec3 crag_surface(int number, const mat4& at, vec3 from, vec3 way);  // where something sticks that comes flying
}
