/*
 * Makes one room for each entry of MINE_ZONES, with the same layout but the zone's own colours and
 * light.
 */
#include "scene/mine_floors.h"

#include "data/mines.h"

static std::vector<std::string> texts(const List<std::string_view>& list) { return {list.begin(), list.end()}; }

static MapDef room_of(const MineZone& zone, bool dark) {
	MapDef def;
	def.id = "room", def.kind = MapKind::mine, def.mine_theme = zone.id, def.width = 24, def.height = 14;
	// The rows are equal and must add up to the width: 4 + 4 + 10 + 4 + 2 = 24. A zone whose
	// liquid is not 'l' gets plain floor in place of the pool, so the ice stays in the same
	// columns.
	for (int row = 0; row < def.height; ++row)
		def.rows.push_back("mmmm" + std::string(4, zone.liquid == 'l' ? 'l' : 'm') + std::string(10, 'm') + "iiiimm");
	MineFloor floor;
	floor.floor_color = zone.floor, floor.liquid_color = zone.liquid_colour, floor.lamp = zone.lamp, floor.dark = dark;
	floor.rock_colors = texts(zone.rock), floor.glow_colors = texts(zone.glow);
	floor.light = {
		std::string(zone.sun.colour), std::string(zone.ambient.colour), zone.sun.strength, zone.ambient.strength};
	def.mine = floor;
	return def;
}

std::vector<std::shared_ptr<const MapDef>> Sample::mine_floors(bool dark) {
	std::vector<std::shared_ptr<const MapDef>> floors;
	for (const MineZone& zone: MINE_ZONES) floors.push_back(std::make_shared<const MapDef>(room_of(zone, dark)));
	return floors;
}
