#pragma once
// An outdoor map as somebody would paint it for the wall: soft shores, tufts of trees, roofs that stand out.
#include "data/words.h"
#include "engine/drawing/picture.h"
#include "state/map_def.h"

namespace WorldMapPainter {
constexpr int SIDE = 8;  // pixels of a tile
// The paper shows through at its edges. `more`: buildings that the map itself does not know, as on the farm.
Picture paint(const MapDef&, Season, const std::vector<Building>& more = {});
}
