#pragma once
// The rocks of a beach: slabs of bedrock that look out of the sand, all tilted the same way and rounded by the sea, with a
// pool in a hollow of the largest. They cover the tiles that are rock, and no others.
#include "world/land/outline.h"

class MeshKit;

// "rocks": the outline of those tiles.
void draw_outcrops(MeshKit& kit, const Terrain& terrain, const Outline& rocks);

// Around the pool, for those who fill it; empty where there is none. The corners are as high as its water.
std::vector<vec3> rock_pool(const Terrain& terrain);
