/*
 * Clears a loaded map where its definition has closed tiles. Soil, floors and crows there simply
 * go. Objects take two passes: the first sorts them into those to remove and those to move, the
 * second fills a new list in the old order.
 */
#include "maps/make_way.h"

#include "maps/maps.h"

#include <unordered_set>

namespace {
bool moves(const MapObject& object) {
	// A tree moves only when it is tapped; any other goes.
	if (const Tree* tree = std::get_if<Tree>(&object)) return tree->tap.has_value();
	return std::holds_alternative<Placed>(object) || std::holds_alternative<FruitTree>(object) ||
		   std::holds_alternative<Forage>(object) || std::holds_alternative<Dropped>(object) ||
		   std::holds_alternative<UnknownKind>(object);
}

bool floats(const MapObject& object) {
	const Placed* placed = std::get_if<Placed>(&object);
	return placed && placed->id == "crab_pot";
}

Tile corner(Tile place, const MapObject& object) {  // where the whole of a large thing is kept
	const Part* part = std::get_if<Part>(&object);
	return part ? part->of : place;
}

// Spots and doors count as closed though one may be able to walk there, since an object on them
// would be in the way.
bool closed(const MapDef& def, Tile place) {
	return Maps::base_solid(def, place) || def.spot_at(place) || def.door_at(place);
}

bool is_way_in(const MapDef& def, Tile place) {  // whoever arrives there would be stuck
	if (def.door_at(place + Tile{0, -1})) return true;
	const auto leads_past = [&](const Warp& warp) {
		// One tile wider on all sides: a way out over rows 19 to 22 of column 55 also keeps rows
		// 18 to 23 of columns 54 to 56 free.
		return TileArea{warp.rect.from + Tile{-1, -1}, warp.rect.to + Tile{1, 1}}.contains(place);
	};
	return std::any_of(def.warps.begin(), def.warps.end(), leads_past);
}

template <class Value> void clear_closed(OrderedMap<Tile, Value>& all, const MapDef& def) {
	// Erasing already gives the next entry, so the loop itself must not step on.
	for (auto entry = all.begin(); entry != all.end();)
		entry = closed(def, entry->first) ? all.erase(entry) : std::next(entry);
}
}

void make_way(MapState& map, const MapDef& def, const std::function<bool(Tile)>& taken) {
	clear_closed(map.soil, def);
	clear_closed(map.floor, def);
	const auto crop_is_gone = [&](Tile crow) { return closed(def, crow); };
	map.crows.erase(std::remove_if(map.crows.begin(), map.crows.end(), crop_is_gone), map.crows.end());

	std::unordered_set<Tile> gone, moving;
	for (const auto& [place, object]: map.objects)
		if (closed(def, place) && !(floats(object) && Maps::is_water(def, place))) {
			if (moves(object)) moving.insert(place);
			else gone.insert(corner(place, object));
		}
	if (gone.empty() && moving.empty()) return;

	MapObjects kept;
	// The old places count as taken during the whole second pass, so nothing moves onto a tile
	// whose owner comes later. `kept` does the same for those that have just moved.
	const auto free = [&](Tile place) {
		return !is_way_in(def, place) && !map.objects.contains(place) && !kept.contains(place) &&
			   !map.soil.contains(place) && !(taken && taken(place));
	};
	for (auto& [place, object]: map.objects) {
		if (gone.count(corner(place, object))) continue;
		// If no tile is free, it stays where it was rather than being lost.
		const Tile to = moving.count(place) ? Maps::free_place(def, place, free).value_or(place) : place;
		kept.set(to, std::move(object));
	}
	map.objects = std::move(kept);
}
