#pragma once
// What machines and fixtures are put together from.
#include "models/items/kit.h"

namespace ItemModels {
constexpr Colour DARK = "2e2a2e", IRON = "7a7e86", BRASS = "c8a040";

Points barrel_profile(float height, float end, float belly);  // radii at both ends and half way
// A hopper, open above and below; one with four sides shows a flat one to the front.
void funnel(MeshKit& kit, vec3 foot, float low, float high, float height, Colour colour, int sides = 4);
// The back half of a dome: what is kept inside can be seen, as nobody sees through glass.
void dome_back(MeshKit& kit, vec3 centre, float radius, float height, Colour glass, Colour ribs);
// Four legs within this rectangle, each 2r thick.
void legs(MeshKit& kit, vec2 size, float height, float r, Colour colour, vec3 at = vec3(0));
void pumpkin(MeshKit& kit, Colour colour, Colour stem);
}
