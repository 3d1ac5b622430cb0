/*
 * Lays out the farmhouse, the greenhouse and the inside of farm buildings. The farmhouse grows
 * with its level, and a farm building's size and fittings are read from the words in its type.
 * Things that can be used get a spot on the same tiles as their furniture, so the two have to move
 * together.
 */
#include "maps/rooms.h"

namespace {
void kitchen(Room& room) {
	room.furniture("fridge", {1, 1});
	room.furniture("stove", {2, 1});
	room.furniture("kitchen_counter", {3, 1}, 1, 1, {.w = 1});
	room.spot(SpotKind::kitchen, {2, 1});
	room.spot(SpotKind::kitchen, {3, 1});
	room.hang("window_wall", 2);
}

void bed(Room& room, Tile place, int w) {
	room.furniture(w == 2 ? "bed_double" : "bed_single", place, w, 2);
	for (int row = 0; row < 2; ++row)
		for (int col = 0; col < w; ++col) room.spot(SpotKind::bed, place + Tile{col, row});
}
}

MapDef Rooms::farmhouse(const MapContext& context) {
	const int level = int(std::clamp<int64_t>(context.house, 0, 2));
	const int width = level == 0 ? 13 : level == 1 ? 17 : 19, height = level == 0 ? 10 : level == 1 ? 11 : 13;
	// Nearly all columns of the first room count from `left`, so the exit is at column 6 on level
	// 0 and at 10 after that, while the kitchen takes columns 1 to 3.
	const int left = level == 0 ? 0 : 4;  // the first room moves over for the kitchen
	Room room(width, height, '_', {left + 6, "farm"});
	room.def.furnishable = true;

	room.hang("window_wall", left + 3);
	room.hang("window_wall", left + 9);
	room.hang("clock_wall", left + 7);
	room.furniture("fireplace", {left + 5, 1}, 2);
	room.furniture("tv", {left + 1, 1});
	room.spot(SpotKind::tv, {left + 1, 1});
	bed(room, {left + 10, 1}, level == 0 ? 1 : 2);
	room.loose("rug", {left + 4, 4}, 4, 3, {.w = 4, .d = 3, .c = "b8604a"});
	room.furniture("table_wood", {left + 5, 5}, 2);
	room.furniture("chair_wood", {left + 4, 5}).yaw = 1.4;
	room.furniture("plant_small", {1, height - 2});
	if (level >= 1) kitchen(room);
	if (level >= 2) {
		room.furniture("bookshelf", {width - 3, height - 3}, 2);
		room.furniture("armchair", {width - 4, 6}, 1, 1, {.c = "6a8f6b"});
		room.furniture("floor_lamp", {width - 2, 6});
	}
	// `house_kitchen` is set even on level 0, where there is no kitchen, so the name can be looked
	// up at every level.
	room.anchors({{"house_bed", {left + 9, 2}}, {"house_kitchen", {level == 0 ? 2 : 3, 2}}, {"house_tv", {left + 2, 2}},
		{"house_center", {left + 6, height - 4}}});
	return room.finish();
}

MapDef Rooms::greenhouse(const MapContext&) {
	Room room(15, 13, '+', {7, "farm"});
	room.def.music = "season";
	room.def.tillable = room.def.greenhouse = true;
	// Beds fill columns 2 to 12 and rows 2 to 9, which leaves a walk one tile wide at the sides
	// and top and two at the bottom.
	room.rect('g', {2, 2}, 11, 8);
	room.furniture("plant_large", {1, 1});
	room.furniture("plant_large", {13, 1});
	for (const int col: {3, 11}) room.hang("window_wall", col, {.kind = "pane"});
	return room.finish();
}

MapDef Rooms::farm_building(std::string_view type) {
	const auto ends_with = [&](std::string_view word) {
		return type.size() >= word.size() && type.substr(type.size() - word.size()) == word;
	};
	const bool coop = ends_with("coop"), barn = ends_with("barn");
	const bool big = type.substr(0, 3) == "big", deluxe = type.substr(0, 6) == "deluxe";
	const int width = barn ? 18 : 14, height = barn ? 11 : 9;
	Room room(width, height, coop ? '_' : '+', {coop ? 2 : width / 2, "farm"});
	room.def.furnishable = type == "shed";
	// Types that are neither coop nor barn, the shed among them, stay bare.
	if (!coop && !barn) return room.finish();

	// Troughs start at column 3 and must end before the right wall. A deluxe coop is 14 wide, so
	// its 12 are cut to 10, in columns 3 to 12; a deluxe barn is 18 wide and keeps all 12.
	const int troughs = std::min(big ? 8 : deluxe ? 12 : 4, width - 4);
	for (int i = 0; i < troughs; ++i) {
		room.furniture("hay_trough", {3 + i, 1});
		room.spot(SpotKind::trough, {3 + i, 1}).trough = i;
	}
	room.furniture("feed_hopper", {1, 1});
	room.spot(SpotKind::hopper, {1, 1});
	if (coop && type != "coop") {
		room.furniture("incubator", {width - 2, height - 3});
		room.spot(SpotKind::incubator, {width - 2, height - 3});
	}
	// In a deluxe coop the troughs reach the right wall, so the heater goes into the gap at column
	// 2, between hopper and troughs.
	if (deluxe) room.furniture("heater", {coop ? 2 : width - 2, 1});
	return room.finish();
}
