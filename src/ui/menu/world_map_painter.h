#pragma once
// An outdoor map as somebody would paint it for the wall: soft shores, tufts of trees, roofs that stand out.
#include "data/words.h"
#include "engine/drawing/picture.h"
#include "state/map_def.h"

namespace WorldMapPainter {
constexpr int SIDE = 8;
// See-through at its edges. `more`: buildings that the map itself does not know, as on the farm. `side`: pixels of a tile.
Picture paint(const MapDef&, Season, const std::vector<Building>& more = {}, int side = SIDE);
// Smooth and slow, from -1 to 1: what makes a line look drawn by hand.
float waver(float x, float y);
}
