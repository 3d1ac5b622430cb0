/*
 * Builds a walled indoor map with a gap in its bottom wall that leads out, and gives short ways to
 * furnish it that all go through `prop` and `spot`.
 */
#include "maps/room.h"

Room::Room(int width, int height, char floor, Exit exit) : Painter(width, height, floor) {
	def.kind = MapKind::indoor;
	def.floor = floor;
	def.music = "none";
	outline('W', {0, 0}, width, height);
	const Tile way_out{exit.col, height - 1};
	// Cuts the gap, so it has to follow the outline. In a room 13 high, an exit at column 10 and 2
	// wide opens {10, 12} and {11, 12}, with the entry at {10, 11}.
	rect(floor, way_out, exit.w, 1);
	def.warps.push_back({{way_out, way_out + Tile{exit.w - 1, 0}}, std::string(exit.to), std::nullopt, Facing::down});
	def.entry = way_out + Tile{0, -1};
}

Prop& Room::furniture(std::string_view id, Tile place, int w, int h, ModelParams params) {
	return prop(id, place, std::move(params), true, w, h);
}

Prop& Room::loose(std::string_view id, Tile place, int w, int h, ModelParams params) {
	return prop(id, place, std::move(params), false, w, h);
}

void Room::hang(std::string_view id, int col, ModelParams params) {
	prop(id, {col, 0}, std::move(params), false).wall = true;
}

void Room::counter(Tile place, int w, std::string_view shop, std::string_view id) {
	furniture(id, place, w, 1, {.w = w});
	for (int col = 0; col < w; ++col) spot(SpotKind::shop, place + Tile{col, 0}).shop = shop;
}
