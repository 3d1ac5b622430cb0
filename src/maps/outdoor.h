#pragma once
// The six maps under the open sky. What stands where is known to villagers, letters and festivals: move nothing lightly.
#include "state/ctx.h"

namespace Outdoor {
MapDef farm(const MapContext& context);
MapDef town(const MapContext& context);
MapDef beach(const MapContext& context);
MapDef forest(const MapContext& context);
MapDef mountain(const MapContext& context);
MapDef secret_woods(const MapContext& context);
}
