/*
 * Finds the door or spot on a tile through tables of list positions. index() must fill them first,
 * and later changes to the lists would make them wrong.
 */
#include "state/map_def.h"

void MapDef::index() {
	for (size_t i = 0; i < doors.size(); ++i) door_index[doors[i].tile] = i;
	for (size_t i = 0; i < spots.size(); ++i) spot_index[spots[i].tile] = i;
}

const Door* MapDef::door_at(Tile tile) const {
	const auto found = door_index.find(tile);
	return found == door_index.end() ? nullptr : &doors[found->second];
}

const Spot* MapDef::spot_at(Tile tile) const {
	const auto found = spot_index.find(tile);
	return found == spot_index.end() ? nullptr : &spots[found->second];
}
