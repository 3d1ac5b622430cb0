/*
 * Builds maps on demand, keeps them, and answers questions about their tiles. get_def looks in the
 * cache first, then asks the outdoor layouts, the mine generator and the interiors in turn. Tile
 * questions all go through `tile`, so they agree on what lies outside. The searches for free
 * places and the landings after a warp build on these, and make_way uses them to move what is in
 * the way.
 */
#include "maps/maps.h"

#include "base/log.h"
#include "data/buildings.h"
#include "data/l10n.h"
#include "data/mines.h"
#include "maps/footprints.h"
#include "maps/interiors.h"
#include "maps/outdoor.h"

#include <charconv>
#include <unordered_set>

namespace {
// The context is part of the key: the same id is built anew when, say, the weekday differs, and
// both stay until the cache is cleared.
struct Built {
	std::string id;
	MapContext context;
	std::shared_ptr<const MapDef> def;
};
std::vector<Built> cache;
Maps::MineGenerator mine_generator = nullptr;

struct Layout {
	std::string_view id;
	MapDef (*build)(const MapContext&);
};
constexpr Layout OUTDOOR[] = {{"farm", Outdoor::farm}, {"town", Outdoor::town}, {"beach", Outdoor::beach},
	{"forest", Outdoor::forest}, {"mountain", Outdoor::mountain}, {"secret_woods", Outdoor::secret_woods}};

const Layout* outdoor_layout(std::string_view map_id) {
	for (const Layout& layout: OUTDOOR)
		if (layout.id == map_id) return &layout;
	return nullptr;
}

// "mine_entrance" has no floor number and so goes on to the interiors. A floor does too while no
// generator is set, and gets the bare room there.
MapDef build(std::string_view map_id, const MapContext& context) {
	if (const Layout* layout = outdoor_layout(map_id)) return layout->build(context);
	if (const std::optional<int> floor = Maps::mine_floor(map_id)) {
		if (mine_generator) return mine_generator(*floor, context);
		Log::error("nobody builds {}", map_id);
	}
	return Interiors::build(map_id, context);
}

// An edge of a single tile counts as running along rows.
bool runs_along_columns(const TileArea& edge) { return edge.from.col != edge.to.col; }
}

std::shared_ptr<const MapDef> Maps::get_def(std::string_view map_id, const MapContext& context) {
	for (const Built& built: cache)
		if (built.id == map_id && built.context == context) return built.def;

	auto def = std::make_shared<MapDef>(build(map_id, context));
	// Set here because the builders don't know under which id they were asked, and before anybody
	// shares the map.
	def->id = map_id;
	def->index();
	// Older floors leave the cache, but whoever still holds a pointer to one keeps it alive.
	if (mine_floor(map_id)) {
		const auto is_floor = [](const Built& built) { return mine_floor(built.id).has_value(); };
		cache.erase(std::remove_if(cache.begin(), cache.end(), is_floor), cache.end());
	}
	cache.push_back({std::string(map_id), context, def});
	return def;
}

void Maps::clear_cache() { cache.clear(); }

void Maps::set_mine_generator(MineGenerator generator) {
	mine_generator = generator;
	// Floors built before, perhaps as bare rooms, would otherwise be handed out still.
	clear_cache();
}

bool Maps::is_outdoor(std::string_view map_id) { return outdoor_layout(map_id) != nullptr; }

std::optional<int> Maps::mine_floor(std::string_view map_id) {
	constexpr std::string_view start = "mine_";
	if (map_id.substr(0, start.size()) != start) return std::nullopt;
	int floor = 0;
	const char* const end = map_id.data() + map_id.size();
	const auto [last, error] = std::from_chars(map_id.data() + start.size(), end, floor);
	// All that follows "mine_" must be the number: "mine_12" is floor 12, while "mine_12a" and
	// "mine_entrance" are none.
	if (error != std::errc() || last != end) return std::nullopt;
	return floor;
}

bool Maps::in_mines(std::string_view map_id) { return map_id == "mine_entrance" || mine_floor(map_id).has_value(); }

std::string Maps::display_name(std::string_view map_id, const std::vector<FarmBuilding>& on_the_farm) {
	if (const std::optional<int> floor = mine_floor(map_id)) {
		const std::string name = L::f("maps.display_name.1", *floor);
		const MineZone& zone = loot::zone_of(*floor);
		// zone_of may give a zone that doesn't hold the floor; then the number stands alone.
		return zone.floors.contains(*floor) ? name + " · " + L::t(fmt::format("loot.zones.{}", zone.id)) : name;
	}
	if (map_id.starts_with("building_")) {
		for (size_t i = 0; i < on_the_farm.size(); ++i)
			if (map_id == fmt::format("building_{}", i) && FARM_BUILDINGS.contains(on_the_farm[i].id))
				return buildings::name(on_the_farm[i].id);
		return L::t("maps.display_name.2");
	}
	const std::string key = fmt::format("maps.names.{}", map_id);
	return L::has(key) ? L::t(key) : std::string(map_id);
}

// Outside the map it is 'v', which is solid. Callers may therefore ask about neighbours without
// checking the edge, and searches that walk stop there.
char Maps::tile(const MapDef& def, Tile place) {
	const bool inside = place.col >= 0 && place.col < def.width && place.row >= 0 && place.row < def.height;
	return inside ? def.rows[size_t(place.row)][size_t(place.col)] : 'v';
}

bool Maps::is_water(const MapDef& def, Tile place) { return WATER.find(tile(def, place)) != std::string_view::npos; }

bool Maps::base_solid(const MapDef& def, Tile place) {
	return SOLID.find(tile(def, place)) != std::string_view::npos || is_water(def, place);
}

bool Maps::tillable(const MapDef& def, Tile place) {
	const char letter = tile(def, place);
	// A greenhouse bed can be tilled on any map, grass and bare earth only where the map allows
	// it.
	return letter == 'g' || (def.tillable && (letter == '.' || letter == ':'));
}

std::string_view Maps::water_kind(const MapDef& def, Tile place) {
	// The sea is always "ocean"; for other water the map decides, so a map can have both.
	return tile(def, place) == 'w' ? "ocean" : std::string_view(def.water);
}

const Warp* Maps::way_out(const MapDef& def, Tile place) {
	for (const Warp& way: def.warps)
		if (way.rect.contains(place)) return &way;
	return nullptr;
}

std::optional<Tile> Maps::anchor(const MapDef& def, const std::string& name) {
	const Tile* place = def.anchors.find(name);
	return place ? std::optional(*place) : std::nullopt;
}

// Looks at the whole map by squared distance. Of equally near tiles the first by row, then by
// column, wins, which keeps the answer the same each time. `wanted` is asked only for tiles nearer
// than the best so far.
std::optional<Tile> Maps::nearest(const MapDef& def, Tile from, const std::function<bool(Tile)>& wanted) {
	std::optional<Tile> best;
	double least = 0;  // a damaged save may tell of places far outside
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			// Turned into double before subtracting, as an int could overflow with such places.
			const double across = double(col) - from.col, along = double(row) - from.row;
			const double distance = across * across + along * along;
			if ((!best || distance < least) && wanted({col, row})) {
				best = Tile{col, row};
				least = distance;
			}
		}
	return best;
}

// Without `reach` it is a plain search for the nearest tile. With it, the tiles one can walk to
// are gathered first, and only those are considered.
std::optional<Tile> Maps::free_place(
	const MapDef& def, Tile from, const std::function<bool(Tile)>& open, std::optional<Tile> reach) {
	const auto passable = [&](Tile tile) {
		return !base_solid(def, tile) && !def.door_at(tile) && !way_out(def, tile) && open(tile);
	};
	std::unordered_set<Tile> reached;
	std::vector<Tile> edge;
	if (reach) {
		// The start is taken unchecked, since someone may stand on a tile that isn't passable. It
		// can still not be the answer unless it passes the test at the end.
		reached.insert(*reach);
		edge.push_back(*reach);
	}
	while (!edge.empty()) {
		const Tile at = edge.back();
		edge.pop_back();
		// A tile joins the edge only when it is new to `reached`, so the walk ends once nothing
		// new is found.
		for (const Tile way: {Tile{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
			if (passable(at + way) && reached.insert(at + way).second) edge.push_back(at + way);
	}
	// Spots can be walked across, so they don't stop the walk, but nothing may be put on them.
	return nearest(
		def, from, [&](Tile tile) { return (!reach || reached.count(tile)) && !def.spot_at(tile) && passable(tile); });
}

// Looks for the way in the target that leads back and keeps the distance walked along the edge.
// Leaving the farm at column 28 by the way over columns 26 to 29 gives 2; the forest's way back
// starts at {26, 0}, one step inward is {26, 1}, and so the landing is {28, 1}.
Tile Maps::warp_landing(std::string_view source_id, const Warp& warp, Tile from, const MapDef& target) {
	const auto leads_back = [&](const Warp& other) { return other.to == source_id; };
	const auto back = std::find_if(target.warps.begin(), target.warps.end(), leads_back);
	// With no way back, the warp's own landing has to do.
	if (back == target.warps.end()) return warp.at.value_or(Tile());

	const TileArea& left = warp.rect;
	const TileArea& entered = back->rect;
	const int walked = runs_along_columns(left) ? from.col - left.from.col : from.row - left.from.row;
	Tile landing = entered.from + inward_step(entered, target.width, target.height);
	// Clamped, because the way back may be narrower than the one taken.
	if (runs_along_columns(entered)) landing.col += std::clamp(walked, 0, entered.to.col - entered.from.col);
	else landing.row += std::clamp(walked, 0, entered.to.row - entered.from.row);
	return landing;
}

Tile Maps::door_landing(const MapDef& outdoor, std::string_view interior_id) {
	for (const Door& door: outdoor.doors)
		if (door.to == interior_id) return door.tile + Tile{0, 1};
	const Tile middle{outdoor.width / 2, outdoor.height / 2};  // of the town: in the fountain
	// With no door to that interior, the nearest free tile to the middle serves.
	return free_place(outdoor, middle, [](Tile) { return true; }).value_or(middle);
}

Tile Maps::inward_step(const TileArea& edge, int width, int height) {
	// Both ends are compared, since a way along the top may begin in column 0 as well and must not
	// count as the left edge.
	if (edge.from.col == 0 && edge.to.col == 0) return {1, 0};
	if (edge.from.col == width - 1) return {-1, 0};
	if (edge.from.row == 0 && edge.to.row == 0) return {0, 1};
	if (edge.from.row == height - 1) return {0, -1};
	// A way that lies on no edge is left downwards, as a door is.
	return {0, 1};
}

Building Maps::building(std::string_view id, Tile corner, ModelParams params) {
	// Must come before the params are moved into the building.
	const Footprint ground = footprint(id, params);
	Building building{std::string(id), corner, ground.w, ground.d, std::move(params)};
	// The door lies in the bottom row: the fish shop at {8, 11}, 7 by 5 with door column 3, gets
	// {11, 15}. Without a door the field stays empty.
	if (ground.door >= 0) building.door = corner + Tile{ground.door, ground.d - 1};
	if (ground.sign) building.sign = fmt::format("map_painter.signs.{}", id);
	return building;
}
