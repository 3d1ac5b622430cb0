#pragma once
// Every room under a roof, by its map id; an id that nobody knows gives a bare one.
#include "state/ctx.h"

namespace Interiors {
MapDef build(std::string_view map_id, const MapContext& context);
}
