#pragma once
// What the lie of the land does to light and air, as one picture of the map from above, as large as that of floor_light.
#include "engine/drawing/picture.h"
#include "world/land/terrain.h"

// Red: how much of a low sun is kept off by trees, houses and rocks; green: how near fresh water is, blue: the sea. Both
// are 1 at the shore and 0 from NEAR_WATER tiles on. Opacity: how little the ground is walked on.
Picture landscape(const Terrain& terrain);
constexpr float NEAR_WATER = 4;
