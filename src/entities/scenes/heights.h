#pragma once
// How high things are at a place: a cup stands on the table, a guest sits on the crate.
#include "engine/drawing/shapes.h"
#include "state/map_def.h"

namespace Heights {
constexpr float SEAT = 0.29f;   // the height of one that the sitting pose is made for
float at(const MapDef&, Tile);  // of the furniture that the map itself has there; 0: the floor
float at(const Copies&, vec3 place);
}
