#pragma once
// What is laid and built on single tiles and joins its neighbours: tilled soil, paths, fences.
#include "engine/drawing/material.h"
#include "engine/drawing/mesh.h"

#include <string>

namespace FieldPieces {
// One tile of soil. Its four numbers: watered 0 or 1, sort of fertiliser 0 to 3, and the neighbours that are soil too:
// west 1, east 2, north 4, south 8; then north-west 1, north-east 2, south-west 4, south-east 8.
const ModelRef& soil();
const MaterialRef& soil_material();

ModelRef floor(const std::string& item_id);
ModelRef fence(const std::string& item_id, int mask, bool open = false);  // joined to north 1, east 2, south 4, west 8
}
