#pragma once
// The one way to a map: what it looks like today, what its tiles are, and where a traveller lands.
//
// Tiles by their letters:
//   .  grass, open ground    ,  meadow, tall grass    :  bare earth      s  sand         g  bed of a greenhouse
//   =  path, paving          -  boards, bridge        _  wooden floor    +  stone floor  m  mine floor   i  ice
//   ~  fresh water           w  sea                   l  lava            v  outside the map
//   #  rock   T  trees   B  bushes   F  fence         X  building        W  wall         x  furniture
#include "state/ctx.h"

namespace Maps {
inline constexpr std::string_view SOLID = "#TBFXWcxvl", WATER = "~w";
inline constexpr std::string_view IDS[] = {"farm", "town", "beach", "forest", "mountain", "secret_woods", "farmhouse",
	"store", "tavern", "clinic", "smithy", "museum", "hall", "mayor_house", "sea_house", "gangsan_house", "trailer",
	"fishshop", "ranch", "tower", "carpenter", "guild", "tent", "greenhouse", "mine_entrance"};

// Maps are built when first asked for and then shared. Never change one; keep the pointer while you use it.
// Beside these there are "building_0", the room in the farm's first building, and "mine_1", a floor of the mines.
// An id that nobody knows gives a bare room. Of the mines only the floor asked for last is kept.
std::shared_ptr<const MapDef> get_def(std::string_view map_id, const MapContext& context = {});
void clear_cache();  // at the end of a day, and when something was opened or repaired

using MineGenerator = MapDef (*)(int floor, const MapContext&);
void set_mine_generator(MineGenerator generator);

bool is_outdoor(std::string_view map_id);
std::string display_name(std::string_view map_id, const std::vector<FarmBuilding>& on_the_farm = {});  // for the player
std::optional<int> mine_floor(std::string_view map_id);
bool in_mines(std::string_view map_id);  // on a floor, or in the cave before them

char tile(const MapDef& def, Tile place);
bool is_water(const MapDef& def, Tile place);
bool base_solid(const MapDef& def, Tile place);  // nobody walks there, whatever lies on it
bool tillable(const MapDef& def, Tile place);
std::string_view water_kind(const MapDef& def, Tile place);  // for an angler; ask only for water
const Warp* way_out(const MapDef& def, Tile place);          // that begins there
std::optional<Tile> anchor(const MapDef& def, const std::string& name);
std::optional<Tile> nearest(const MapDef& def, Tile from, const std::function<bool(Tile)>& wanted);  // `from` first

// For whatever must not stand where it was meant to: the nearest tile that is no wall, door, way out or spot. `open`: what
// the caller knows beside the map. `reach`: only where one can walk to from there.
std::optional<Tile> free_place(
	const MapDef& def, Tile from, const std::function<bool(Tile)>& open, std::optional<Tile> reach = {});

// One of the buildings' kinds on its tiles, with its door and its sign. What it covers: maps/footprints.h.
Building building(std::string_view id, Tile corner, ModelParams params = {});

// From the edge of a map to the same place along the edge of the next.
Tile warp_landing(std::string_view source_id, const Warp& warp, Tile from, const MapDef& target);
Tile door_landing(const MapDef& outdoor, std::string_view interior_id);  // out of a house: below its door
Tile inward_step(const TileArea& edge, int width, int height);           // from a way out into its map
}
