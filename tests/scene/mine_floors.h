#pragma once
// A plain room in each zone of the mines, as its floors look there: a pool on the left where the zone has lava, ice on
// the right.
#include "state/map_def.h"

namespace Sample {
std::vector<std::shared_ptr<const MapDef>> mine_floors(bool dark);
}
