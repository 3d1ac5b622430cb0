#pragma once
// What the recipes of places outdoors share.
#include "models/prop_kit.h"

namespace PropModels {
// A piece of a trunk from a to b; its ends show the wood.
void log_piece(MeshKit& kit, vec3 a, vec3 b, float radius, Colour bark, int sides = 9);

constexpr float LAMPION_CHAIN = 2.86f;  // in tiles, from pole to pole
}
