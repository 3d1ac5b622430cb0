/*
 * Knows how the maps hang together and where one can go on them. The constructor loads the
 * definitions, gathers the named anchors, and links maps by their doors and warps; route searches
 * those links, path the tiles of a single map. The tile grids are built at the first question
 * about a map and kept until look_again drops today's. A grid of the bare map stands beside it,
 * for when things bar the road.
 */
#include "rules/village/ways.h"

#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/world_gen.h"

#include <algorithm>
#include <deque>

static bool goes_there(std::string_view map) { return map != "secret_woods"; }

Ways::Ways(GameState& game) : state(game) {
	const MapContext today = WorldGen::map_ctx(state);
	// This pass must be complete before connect runs, since that looks up the maps at the other
	// end.
	for (const std::string_view id: Maps::IDS) {
		if (!goes_there(id)) continue;
		const std::string map(id);
		maps[map].def = Maps::get_def(id, today);
		for (const auto& [name, tile]: def(map).anchors) anchors[name] = {map, tile};
	}
	for (const std::string_view id: Maps::IDS)
		if (goes_there(id)) connect(std::string(id));

	// The anchor lies beside the bed, for whoever gets up.
	const auto& home = def("farmhouse");
	const auto is_bed = [](const Spot& spot) { return spot.kind == SpotKind::bed; };
	const auto bed = std::find_if(home.spots.begin(), home.spots.end(), is_bed);
	if (bed != home.spots.end()) anchors["house_bed"].tile = bed->tile;
}

void Ways::connect(const std::string& map) {
	std::vector<Link>& links = maps[map].links;
	for (const Door& door: def(map).doors) {
		if (!knows(door.to)) continue;
		const Tile entry = def(door.to).entry.value_or(Tile{1, 1});
		links.push_back({door.to, door.tile, entry});
		// The way back is derived from the door: one at {5, 5} with the entry {3, 8} is left again
		// at {3, 9} and leads to {5, 6}.
		maps[door.to].links.push_back({map, entry + Tile{0, 1}, door.tile + Tile{0, 1}});
	}
	for (const Warp& warp: def(map).warps) {
		if (!knows(warp.to) || !warp.at) continue;  // out of a house: its door has told
		const TileArea& edge = warp.rect;
		// The middle of the edge: from {0, 10} to {0, 14} gives {0, 12}.
		const Tile exit = {(edge.from.col + edge.to.col) / 2, (edge.from.row + edge.to.row) / 2};
		links.push_back({warp.to, exit, Maps::warp_landing(map, warp, exit, def(warp.to))});
	}
}

const Ways::Place* Ways::anchor(std::string_view name) const {
	const auto found = anchors.find(name);
	return found == anchors.end() ? nullptr : &found->second;
}

const Ways::Link* Ways::link(const std::string& from, const std::string& to) const {
	if (!knows(from)) return nullptr;
	for (const Link& link: maps.at(from).links)
		if (link.to == to) return &link;
	return nullptr;
}

std::vector<std::string> Ways::route(const std::string& from, const std::string& to) const {
	// Breadth first, so the route enters as few maps as possible. Each map keeps the first
	// neighbour that reached it, which also stops circles. From A by B to C the answer is B, C,
	// without the start; it is empty when both are the same or no way exists.
	std::map<std::string, std::string> came_from = {{from, ""}};
	std::deque<std::string> next = {from};
	while (!next.empty() && !came_from.count(to)) {
		const std::string at = next.front();
		next.pop_front();
		if (!knows(at)) continue;
		for (const Link& link: maps.at(at).links)
			if (came_from.emplace(link.to, at).second) next.push_back(link.to);
	}
	std::vector<std::string> all;
	if (!came_from.count(to)) return all;
	for (std::string at = to; at != from; at = came_from[at]) all.insert(all.begin(), at);
	return all;
}

// ---- on one map
Ways::Ground& Ways::ground(const std::string& map) {
	Ground& ground = maps.at(map);
	if (ground.today) return ground;
	const MapDef& def = *ground.def;
	ground.bare.emplace(def.width, def.height, PathGrid::Steps::eight);
	ground.today = ground.bare;
	MapState untouched;  // where nobody has been, nothing grows
	MapState* const known = state.maps.find(map);
	Rng none(1);
	const Ctx here{state, map, ground.def, known ? *known : untouched, none};
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			const Tile tile{col, row};
			// Doors are skipped, so neither grid is told they are solid: a leg can end on one.
			if (def.door_at(tile)) continue;
			ground.bare->set_solid(tile, Maps::base_solid(def, tile));
			ground.today->set_solid(tile, FarmRules::blocks(here, tile) || FarmRules::built_over(here, tile));
		}
	return ground;
}

std::vector<Tile> Ways::path(const std::string& map, Tile from, Tile to) {
	const Ground& over = ground(map);
	std::vector<Tile> all = over.today->path(from, to, true);
	// Where today's things leave no way, the path goes as if they were not there.
	if (all.empty()) all = over.bare->path(from, to, true);
	// The start is dropped, as the walker stands on it. Otherwise {to} is the answer, so a path is
	// never empty, and VillageDay counts on that.
	if (all.size() > 1) all.erase(all.begin());
	else all = {to};
	return all;
}

void Ways::look_again(const std::string& map) {
	if (knows(map)) maps.at(map).today.reset();
}

bool Ways::has_room(const std::string& map, Tile tile) {
	const MapDef& def = *maps.at(map).def;
	return !ground(map).today->solid(tile) && !def.door_at(tile) && !def.spot_at(tile) && !Maps::way_out(def, tile);
}

// Whose table is full leaves the chairs for last where others will come to sit.
const Prop* Ways::seat(const std::string& map, Tile at, const std::function<bool(Tile)>& free) const {
	// The order is the preference, and the values index found.
	enum Table { own, of_nobody, of_others, TABLES };
	const auto beside = [](Tile chair, Tile place) {
		return std::abs(chair.col - place.col) <= 1 && std::abs(chair.row - place.row) <= 1;
	};
	const auto table_of = [&](Tile chair) {
		if (beside(chair, at)) return own;
		const auto& places = def(map).anchors;
		const auto is_there = [&](const auto& place) { return beside(chair, place.second); };
		return std::any_of(places.begin(), places.end(), is_there) ? of_others : of_nobody;
	};
	const Prop* found[TABLES] = {};
	bool at_table = false;
	for (const Prop& prop: def(map).props) {
		if (prop.id != "chair_wood") continue;
		const Table table = table_of(prop.tile);
		at_table |= table == own;
		if (!found[table] && free(prop.tile)) found[table] = &prop;
	}
	// Without a chair beside the anchor there is no table here, and they stand. A taken chair
	// still counts, and then one elsewhere will do.
	if (!at_table) return nullptr;
	return found[own] ? found[own] : found[of_nobody] ? found[of_nobody] : found[of_others];
}

// Answers near itself when nothing is free.
Tile Ways::free_place(const std::string& map, Tile near, const std::function<bool(Tile)>& free) {
	return Maps::free_place(def(map), near, free, near).value_or(near);
}
