#pragma once
// The middle of a tile: in the world, and seen from above as the people and beasts on a map reckon.
#include "base/tile.h"
#include "engine/maths.h"

inline vec3 middle(Tile tile, float height = 0) { return {float(tile.col) + 0.5f, height, float(tile.row) + 0.5f}; }
inline vec2 middle_on_map(Tile tile) { return {float(tile.col) + 0.5f, float(tile.row) + 0.5f}; }
