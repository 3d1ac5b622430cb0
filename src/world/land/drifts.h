#pragma once
// Where something has lain for years, wind and rain have heaped the land against it. These low rises are drawn as ground:
// rain, snow and evening light fall on them as on all around, and nobody finds their rim.
//
//   add<Copies>("drifts", Drifts::mound(sandy), ground, false).set(copies_of(Drifts::against(land, decoration, sandy)));
#include "world/scenery/scatter.h"

namespace Drifts {
const ModelRef& mound(bool sandy);  // one tile to all sides, one high; else it is turf
std::vector<mat4> against(const Terrain&, const std::vector<Scatter::Group>& things, bool sandy);
}
