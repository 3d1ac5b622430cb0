#pragma once
// States and maps for pictures, tests and figures of what lies on tiles.
#include "data/items.h"
#include "state/game_state.h"
#include "state/map_def.h"
#include "world/object_layer.h"

namespace Sample {
GameState first_morning();
// Every way in which soil, crops, fences and paths can join, from column 12, row 20 on.
void plant_garden(MapState& farm);
// Everything of this sort that can be set down, ten in a row and so many tiles apart.
void furnish(MapState& map, Category sort, Tile from, int apart);
MapDef cave(const std::string& zone);
}
