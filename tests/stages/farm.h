#pragma once
// States for pictures, tests and figures of what lies on tiles.
#include "data/items.h"
#include "state/game_state.h"
#include "world/tiles/object_layer.h"

namespace Sample {
GameState first_morning();
// Everything of this sort that can be set down, ten in a row and so many tiles apart.
void furnish(MapState& map, Category sort, Tile from, int apart);
}
