#pragma once
// Places on the ground, as they lie on a map and as the world shows them: x counts columns; rows go along y on the map and
// along z in the world. The middle of a tile ends on .5.
#include "base/tile.h"

#include <glm/glm.hpp>

#include <cmath>

inline Tile tile_at(glm::vec2 on_map) { return {int(std::floor(on_map.x)), int(std::floor(on_map.y))}; }
inline Tile tile_at(glm::vec3 place) { return tile_at(glm::vec2(place.x, place.z)); }
inline glm::vec2 middle_on_map(Tile tile) { return {float(tile.col) + 0.5f, float(tile.row) + 0.5f}; }
inline glm::vec3 middle(Tile tile, float height = 0) {
	return {float(tile.col) + 0.5f, height, float(tile.row) + 0.5f};
}

// The turn of who looks along it: 0 is down the map.
inline float yaw_of(glm::vec2 way) { return std::atan2(way.x, way.y); }
inline float yaw_of(Tile way) { return yaw_of(glm::vec2(way.col, way.row)); }
