#include "rules/story/house_move.h"

#include "maps/maps.h"
#include "rules/farm/world_gen.h"

static Tile bedside(const GameState& state, int64_t level) {  // a fixed place of the old room, in either house
	MapContext context = WorldGen::map_ctx(state);
	context.house = level;
	return Maps::anchor(*Maps::get_def("farmhouse", context), "house_bed").value_or(Tile());
}

template <class Value> static void move_all(OrderedMap<Tile, Value>& all, Tile by) {
	OrderedMap<Tile, Value> moved;
	for (auto& [tile, value]: all) moved.set(tile + by, std::move(value));
	all = std::move(moved);
}

void move_house(GameState& state, int64_t from_level) {
	const Tile by = bedside(state, state.house.level) - bedside(state, from_level);
	MapState* house = state.maps.find("farmhouse");
	if (!house || by == Tile()) return;
	move_all(house->objects, by);
	move_all(house->floor, by);
	for (auto& entry: house->objects)
		if (Part* part = std::get_if<Part>(&entry.second)) part->of = part->of + by;
}
