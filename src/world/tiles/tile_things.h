#pragma once
// What each record of a tile looks like: models and where they stand, seen from the middle of the tile.
#include "engine/drawing/shapes.h"
#include "state/map_state.h"

struct TileThing {
	ModelRef model;
	mat4 at{1};
	enum Sort : uint8_t { solid, tree, flat } sort = solid;  // trees turn see-through; what is flat throws no shadow
};

// Outdoors fruit trees blossom in the season in which they bear.
std::vector<TileThing> things_of(Tile tile, const MapObject& object, const MapState& map, bool wall_behind = false,
	std::optional<Season> outdoors = {});
mat4 stance_of_tree(Tile tile);  // how a wild tree is turned, grown and leans there
TileThing floor_of(const std::string& item_id);
TileThing crop_of(Tile tile, const Crop& crop);
int crop_stage(const Crop& crop);                  // 0 seed .. 4 ripe
int fence_mask(Tile tile, const MapObjects& all);  // north 1, east 2, south 4, west 8
