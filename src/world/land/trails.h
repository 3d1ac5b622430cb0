#pragma once
// Where people walk. Ways that are paved or planked are worn in their middle; beside them nobody has laid a stone, but
// feet have found a way across sand and meadow.
#include "world/land/outline.h"

namespace Trails {
float trail(const Terrain& terrain, vec2 at);                      // 0 to 1 in the middle of a footpath
float worn(const Terrain& terrain, const Outline& ways, vec2 at);  // the same, paved ways and planks included
// Where a way ends in the open its last stones lie ever further apart, or the last earth is grown over: 0 to 1 at its end.
float fades(const MapDef& map, vec2 at);
std::vector<mat4> footprints(const Terrain& terrain);  // in the snow, along the footpaths: each a flat square
std::vector<mat4> runners(const Terrain& terrain);     // of sledges, beside some of them
// From the middle of the nearest way through the snow, in halves of its width: up to 1 one walks on it.
float beside(const Terrain& terrain, vec2 at);
constexpr float FURTHEST = 2.2f;                            // what beside() tells at most
std::vector<mat4> stepping_stones(const Terrain& terrain);  // over lawns, flat
vec2 boardwalk(float t);  // across the beach, from the end of the road (0) to the pier (1)
}
