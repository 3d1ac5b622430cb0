#pragma once
// The house has grown, troughs have appeared, a stall stands for the day: what lay there must not end up in a wall.
#include "state/map_def.h"
#include "state/map_state.h"

// Call it whenever a map is loaded, before anything looks at its objects. What somebody placed, planted, tapped, lost or
// hid on a tile that is now closed moves to the nearest free one and keeps its place in the order of objects. Whatever
// else lies or grows there goes. `taken`: tiles that others have closed, such as the player's own farm buildings.
void make_way(MapState& map, const MapDef& def, const std::function<bool(Tile)>& taken = nullptr);
