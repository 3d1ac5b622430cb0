/*
 * Finds the builder of a room by the map's id. Fixed rooms are looked up in a table; "building_"
 * with a number leads through the context's list of farm buildings to the room for that type. Maps
 * comes here last, after the outdoor maps and the mine floors, so whatever is left over must still
 * get a room.
 */
#include "maps/interiors.h"

#include "maps/rooms.h"

#include <charconv>

namespace {
struct Interior {
	std::string_view id;
	MapDef (*build)(const MapContext&);
};
constexpr Interior ROOMS[] = {{"farmhouse", Rooms::farmhouse}, {"greenhouse", Rooms::greenhouse},
	{"store", Rooms::store}, {"tavern", Rooms::tavern}, {"clinic", Rooms::clinic}, {"smithy", Rooms::smithy},
	{"museum", Rooms::museum}, {"sea_house", Rooms::sea_house}, {"hall", Rooms::hall},
	{"mayor_house", Rooms::mayor_house}, {"gangsan_house", Rooms::gangsan_house}, {"trailer", Rooms::trailer},
	{"fishshop", Rooms::fishshop}, {"ranch", Rooms::ranch}, {"tower", Rooms::tower}, {"carpenter", Rooms::carpenter},
	{"guild", Rooms::guild}, {"tent", Rooms::tent}, {"mine_entrance", Rooms::mine_entrance}};

// The whole text must be a number within the list. With two buildings "1" is the second, while
// "2", "1x" and an empty text all fall back to a coop.
std::string_view building_type(std::string_view number, const MapContext& context) {
	size_t index = 0;
	const char* const end = number.data() + number.size();
	const auto [last, error] = std::from_chars(number.data(), end, index);
	const bool known = error == std::errc() && last == end && index < context.building_types.size();
	return known ? std::string_view(context.building_types[index]) : "coop";
}
}

MapDef Interiors::build(std::string_view map_id, const MapContext& context) {
	for (const Interior& room: ROOMS)
		if (room.id == map_id) return room.build(context);
	constexpr std::string_view farm_building = "building_";
	if (map_id.substr(0, farm_building.size()) == farm_building)
		return Rooms::farm_building(building_type(map_id.substr(farm_building.size()), context));
	// Its way out leads to town, so whoever ends up here can leave.
	return Room(10, 8, '_', {4, "town"}).finish();
}
