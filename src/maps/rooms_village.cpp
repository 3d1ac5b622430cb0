/*
 * Furnishes the museum, the village hall, the homes and the way into the mine, each from fixed
 * tiles. The hall alone looks at the context and shows itself either restored or abandoned. Homes
 * that set no music keep the silence the room starts with. Anchors mark where somebody stands or
 * sleeps and follow the furniture by hand, so both must be changed together.
 */
#include "maps/rooms.h"

MapDef Rooms::museum(const MapContext&) {
	Room room(20, 12, '_', {9, "town"});
	room.def.music = "town";
	room.counter({3, 4}, 3, "museum");
	// Marks every spot that exists so far, which is just the three of the counter. It has to stay
	// right after it, or spots added in between would be marked as well.
	for (Spot& spot: room.def.spots) spot.museum = true;
	// Tables are two wide and three columns apart, which leaves aisles one tile wide at columns 10
	// and 13.
	for (const int col: {8, 11, 14})
		for (const int row: {2, 5}) room.furniture("display_table", {col, row}, 2);
	// Four shelves, each two tiles long, close the right wall from row 1 to 8 without a gap.
	for (const int row: {1, 3, 5, 7}) room.furniture("bookshelf", {18, row}, 1, 2, {.seed = row}).yaw = -M_PI / 2;
	room.furniture("telescope", {16, 9});
	room.furniture("table_wood", {2, 8}, 2);
	room.loose("chair_wood", {1, 8}).yaw = 1.7;
	room.hang("window_wall", 6);
	room.hang("window_wall", 12);
	room.anchors({{"museum_desk", {4, 3}}, {"museum_shelves", {17, 5}}, {"museum_reading", {2, 9}},
		{"museum_telescope", {15, 9}}});
	return room.finish();
}

MapDef Rooms::hall(const MapContext& context) {
	Room room(22, 13, '_', {10, "town", 2});
	constexpr std::pair<std::string_view, Tile> plaques[] = {{"crafts", {3, 1}}, {"pantry", {7, 1}},
		{"fish_tank", {14, 1}}, {"boiler", {18, 1}}, {"bulletin", {2, 7}}, {"vault", {19, 7}}};
	// Plaques hang in both states of the hall, on the same tiles. The id goes to the model and to
	// the spot, so the two agree on which room is meant.
	for (const auto& [id, place]: plaques) {
		room.furniture("bundle_plaque", place, 1, 1, {.room = std::string(id)});
		room.spot(SpotKind::bundle, place).room = id;
	}
	room.furniture("plant_large", {1, 10});
	// The same flag picks the hall's outside in the town, so both change together. The anchor at
	// {10, 7} serves both states: the rug there is loose, and no crate may be put on it.
	if (context.hall) {
		room.def.music = "town";
		room.loose("rug", {8, 4}, 6, 4, {.w = 6, .d = 4, .c = "c2803a"});
		room.furniture("plant_large", {20, 10});
		room.furniture("piano", {10, 1}, 2);
	} else {
		room.def.music = "spooky";
		room.def.dim = true;
		constexpr std::pair<Tile, double> left_behind[] = {
			{{5, 5}, 0.1}, {{12, 8}, -1.3}, {{16, 4}, 0.5}, {{8, 9}, 1.7}, {{17, 9}, -0.4}};
		for (const auto& [place, yaw]: left_behind) room.furniture("crate_stack", place).yaw = yaw;
	}
	room.anchors({{"hall_inside", {10, 7}}});
	return room.finish();
}

MapDef Rooms::sea_house(const MapContext&) {
	Room room(12, 9, '_', {3, "town"});
	room.furniture("bed_single", {9, 1}, 1, 2);
	room.furniture("table_wood", {2, 2}, 2);
	room.furniture("bookshelf", {5, 1}, 2);
	room.furniture("globe", {7, 1});
	room.loose("rug", {4, 4}, 3, 2, {.w = 3, .d = 2, .c = "3f5f8f"});
	room.hang("painting", 3, {.v = 2});
	room.anchors({{"sea_bed", {9, 1}}, {"sea_desk", {2, 3}}});
	return room.finish();
}

MapDef Rooms::mayor_house(const MapContext&) {
	Room room(16, 10, '_', {7, "town"});
	room.furniture("table_wood", {2, 2}, 2);
	room.furniture("bookshelf", {5, 1}, 2);
	room.furniture("bed_double", {12, 1}, 2, 2);
	room.furniture("bed_single", {14, 6}, 1, 2);
	room.furniture("crate_stack", {10, 7});
	room.furniture("stove", {1, 6});
	room.furniture("kitchen_counter", {2, 6}, 1, 1, {.w = 1});
	room.loose("rug", {6, 4}, 4, 3, {.w = 4, .d = 3, .c = "6a4a8a"});
	room.hang("painting", 8, {.v = 0});
	room.hang("clock_wall", 4);
	room.anchors({{"mayor_desk", {2, 3}}, {"mayor_bed", {12, 1}}, {"kongi_bed", {14, 6}}, {"kongi_toys", {11, 8}},
		{"mayor_kitchen", {3, 7}}});
	return room.finish();
}

MapDef Rooms::gangsan_house(const MapContext&) {
	Room room(12, 9, '_', {4, "town"});
	room.furniture("weights_rack", {1, 1}, 2);
	room.furniture("bed_single", {9, 1}, 1, 2);
	room.furniture("tv", {2, 5}).yaw = 0.8;
	// Turned half round to face up the room. The anchor at {3, 5} is the tile in front of it, next
	// to the television, and has to stay free.
	room.furniture("sofa", {3, 6}, 2, 1, {.c = "3f6f9f"}).yaw = M_PI;
	room.anchors({{"gangsan_weights", {3, 2}}, {"gangsan_bed", {9, 1}}, {"gangsan_tv", {3, 5}}});
	return room.finish();
}

MapDef Rooms::trailer(const MapContext&) {
	Room room(12, 7, '+', {8, "town"});
	room.furniture("sofa", {2, 1}, 2, 1, {.c = "7a3f6a"});
	room.furniture("bed_single", {10, 1}, 1, 2);
	room.furniture("drum_kit", {6, 1}, 2);
	room.furniture("tv", {1, 4}).yaw = M_PI / 2;
	room.anchors({{"trailer_couch", {3, 2}}, {"gyeoul_bed", {10, 1}}, {"gyeoul_drums", {6, 2}}});
	return room.finish();
}

MapDef Rooms::tent(const MapContext&) {
	Room room(8, 6, '+', {3, "mountain"});
	room.def.dim = true;
	room.furniture("bed_single", {5, 1}, 1, 2);
	room.loose("candles", {1, 1});
	room.anchors({{"yurang_bed", {5, 1}}});
	return room.finish();
}

MapDef Rooms::mine_entrance(const MapContext&) {
	Room room(14, 10, 'm', {6, "mountain"});
	// Replaces the indoor kind set by the room. Solid pieces still get the indoor letter, as
	// `prop` only sets outdoor maps apart.
	room.def.kind = MapKind::mine;
	room.def.music = "mines_earth";
	room.def.mine_theme = "earth";
	room.def.dim = true;
	// Loose, so the ladder's tile can be walked on; the arrival anchor is the tile just below.
	room.loose("mine_ladder_down", {6, 3});
	room.spot(SpotKind::mine_down, {6, 3});
	room.furniture("mine_elevator", {10, 1}, 2, 2);
	// The elevator covers two rows, and only its lower one gets spots, since that is the side open
	// to the room.
	room.spot(SpotKind::elevator, {10, 2});
	room.spot(SpotKind::elevator, {11, 2});
	room.furniture("crate_stack", {1, 1});
	room.furniture("mine_barrel", {2, 7});
	room.anchors({{"mine_start", {6, 4}}});
	return room.finish();
}
