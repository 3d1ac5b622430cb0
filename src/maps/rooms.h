#pragma once
// The rooms behind the doors, one function each.
#include "maps/room.h"
#include "state/ctx.h"

namespace Rooms {
// ---- on the farm
MapDef farmhouse(const MapContext&);
MapDef greenhouse(const MapContext&);
MapDef farm_building(std::string_view type);  // row of the buildings' table

// ---- shops and public houses
MapDef store(const MapContext&);
MapDef tavern(const MapContext&);
MapDef clinic(const MapContext&);
MapDef smithy(const MapContext&);
MapDef fishshop(const MapContext&);
MapDef ranch(const MapContext&);
MapDef tower(const MapContext&);
MapDef carpenter(const MapContext&);
MapDef guild(const MapContext&);

// ---- homes, and places that belong to everybody
MapDef museum(const MapContext&);
MapDef hall(const MapContext&);
MapDef sea_house(const MapContext&);
MapDef mayor_house(const MapContext&);
MapDef gangsan_house(const MapContext&);
MapDef trailer(const MapContext&);
MapDef tent(const MapContext&);
MapDef mine_entrance(const MapContext&);
}
