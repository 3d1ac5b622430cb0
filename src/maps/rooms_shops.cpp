/*
 * Furnishes the shops and public houses, each on a fixed plan. A counter puts a shop spot on each
 * of its tiles, and the anchor of the one who serves stands in the row above it; the tower sells
 * from its cauldron instead. The exit names the outdoor map whose building opens into the room.
 * Anchors for beds lie on the bed's own upper tile, which is solid, while the others stand beside
 * what they are named for, so a piece and its anchor have to move together.
 */
#include "maps/rooms.h"

MapDef Rooms::store(const MapContext&) {
	Room room(16, 11, '_', {5, "town"});
	room.def.music = "shop";
	room.counter({2, 4}, 5, "store");
	// Loose because the counter already blocks this tile; `lift` raises it to the counter's top.
	room.loose("register", {3, 4}).lift = 0.95;
	for (const int col: {2, 5, 8})
		room.furniture("shop_shelf", {col, 1}, 2, 1, {.goods = {"d9644f", "e8b04b", "6fae4a"}});
	room.furniture("shop_shelf", {7, 6}, 2, 1, {.goods = {"efe2a8", "8fb8d8", "c68642"}});
	room.furniture("crate_stack", {1, 8});
	// Parts off the back room from row 1 to 6. Rows 7 to 9 stay open as the only way to the beds
	// and the easel, so nothing solid may fill them at column 11.
	room.rect('W', {11, 1}, 1, 6);
	room.furniture("easel", {13, 1});
	room.furniture("bed_single", {14, 3}, 1, 2);
	room.furniture("bed_single", {14, 7}, 1, 2);
	room.furniture("kitchen_counter", {12, 8}, 1, 1, {.w = 1});
	room.hang("window_wall", 13);
	room.hang("painting", 10, {.v = 1});
	room.anchors({{"store_counter", {4, 3}}, {"store_shelves", {8, 7}}, {"narae_easel", {13, 2}},
		{"narae_bed", {14, 3}}, {"manseok_bed", {14, 7}}, {"store_kitchen", {13, 8}}});
	return room.finish();
}

MapDef Rooms::tavern(const MapContext&) {
	Room room(18, 13, '_', {8, "town"});
	room.def.music = "tavern";
	room.counter({2, 4}, 7, "tavern", "bar_counter");
	// Loose, so that customers can step up to the counter, which covers columns 2 to 8 of the row
	// above.
	for (const int col: {3, 5, 7}) room.loose("bar_stool", {col, 5});
	room.furniture("keg_rack", {2, 1}, 3);
	room.furniture("stove", {6, 1});
	for (const Tile place: {Tile{11, 6}, Tile{14, 6}, Tile{11, 9}}) room.furniture("table_round", place);
	// Left of a table and right of it, as the last guests left them.
	constexpr std::pair<Tile, double> chairs[] = {
		{{10, 6}, 1.35}, {{13, 6}, 1.7}, {{10, 9}, 1.5}, {{12, 6}, -1.8}, {{15, 6}, -1.45}, {{12, 9}, -1.65}};
	// Loose for a reason: solid chairs would join the two upper tables into one barrier from
	// column 10 to 15. Each chair belongs to the table next to it and turns towards it, so a table
	// that moves takes its two entries along.
	for (const auto& [place, yaw]: chairs) room.loose("chair_wood", place).yaw = yaw;
	room.loose("rug", {12, 1}, 4, 2, {.w = 4, .d = 2, .c = "8a3b3b"});
	room.furniture("drum_kit", {15, 1}, 2);
	room.furniture("arcade_machine", {16, 9});
	room.furniture("jukebox", {16, 4});
	room.furniture("bed_single", {1, 10}, 1, 2);
	room.hang("window_wall", 9);
	room.hang("window_wall", 12);
	room.anchors({{"tavern_bar", {5, 3}}, {"tavern_kitchen", {7, 2}}, {"tavern_table1", {11, 7}},
		{"tavern_table2", {14, 7}}, {"tavern_stage", {13, 3}}, {"tavern_arcade", {15, 9}}, {"dusik_bed", {1, 10}}});
	return room.finish();
}

MapDef Rooms::clinic(const MapContext&) {
	Room room(14, 10, '+', {6, "town"});
	room.def.music = "town";
	room.counter({3, 4}, 4, "clinic");
	room.furniture("bed_single", {11, 1}, 1, 2);
	room.furniture("plant_large", {1, 1});
	room.furniture("bookshelf", {5, 1}, 2);
	room.furniture("bed_single", {12, 6}, 1, 2);
	room.furniture("stool", {9, 6});
	// Stands on the stool, which shares its tile and does the blocking.
	room.loose("radio", {9, 6}).lift = 0.46;
	// The tiles are blocked from the width and height given in the call, before the yaw is set. A
	// turned piece therefore needs its footprint given as it lies after turning, here 1 by 2.
	room.furniture("bench_indoor", {1, 6}, 1, 2).yaw = M_PI / 2;
	room.hang("window_wall", 8);
	room.hang("clock_wall", 3);
	room.anchors({{"clinic_desk", {4, 3}}, {"clinic_exam", {10, 2}}, {"jihoo_bed", {12, 6}}, {"jihoo_radio", {9, 7}}});
	return room.finish();
}

MapDef Rooms::smithy(const MapContext&) {
	Room room(14, 10, '+', {6, "town"});
	room.def.music = "shop";
	room.counter({4, 4}, 4, "smithy");
	room.furniture("forge", {1, 1}, 2);
	room.furniture("anvil", {3, 6});
	room.furniture("tool_rack", {7, 1}, 2);
	room.furniture("crate_stack", {1, 7});
	room.furniture("bed_single", {12, 6}, 1, 2);
	room.hang("window_wall", 10);
	// The smith has two places to stand: row 3 behind the counter, and right of the anvil at {3,
	// 6}.
	room.anchors({{"smithy_counter", {5, 3}}, {"smithy_anvil", {4, 6}}, {"cheolmin_bed", {12, 6}}});
	return room.finish();
}

MapDef Rooms::fishshop(const MapContext&) {
	Room room(14, 9, '_', {6, "beach"});
	room.def.music = "shop";
	room.counter({3, 3}, 4, "fishshop");
	room.furniture("fish_tank", {8, 1}, 2);
	room.furniture("fish_tank", {1, 5}, 1, 2);
	room.furniture("tool_rack", {5, 1}, 2);
	room.furniture("bed_single", {12, 1}, 1, 2);
	room.hang("window_wall", 10);
	// Row 2 is the one free row between the tool rack on row 1 and the counter on row 3, so the
	// counter cannot move up.
	room.anchors({{"fishshop_counter", {4, 2}}, {"gichun_bed", {12, 1}}});
	return room.finish();
}

MapDef Rooms::ranch(const MapContext&) {
	Room room(16, 10, '_', {5, "forest"});
	room.def.music = "shop";
	room.counter({2, 4}, 4, "ranch");
	room.furniture("crate_stack", {1, 1});
	room.furniture("stove", {1, 7});
	// Stove and counter are furniture only; unlike those in the farmhouse they get no kitchen
	// spot.
	room.furniture("kitchen_counter", {2, 7}, 1, 1, {.w = 1});
	room.furniture("bed_single", {13, 1}, 1, 2);
	room.furniture("bed_single", {13, 6}, 1, 2);
	room.loose("pet_bed", {10, 7});
	room.furniture("plant_small", {9, 1});
	room.hang("window_wall", 11);
	room.anchors({{"ranch_counter", {3, 3}}, {"ranch_kitchen", {3, 8}}, {"sunrye_bed", {13, 1}}, {"soi_bed", {13, 6}},
		{"soi_room", {11, 7}}});
	return room.finish();
}

MapDef Rooms::tower(const MapContext&) {
	Room room(12, 11, '+', {5, "forest"});
	room.def.music = "spooky";
	room.def.dim = true;
	room.furniture("bookshelf", {1, 1}, 2);
	room.furniture("bookshelf", {3, 1}, 2, 1, {.seed = 1});
	room.furniture("cauldron", {5, 5});
	// The only place to buy here, a single spot on a solid tile, so it is used from beside it.
	room.spot(SpotKind::shop, {5, 5}).shop = "tower";
	room.furniture("bed_single", {10, 1}, 1, 2);
	room.loose("candles", {8, 1});
	room.furniture("globe", {2, 7});
	room.anchors({{"tower_study", {3, 3}}, {"tower_cauldron", {5, 4}}, {"mir_bed", {10, 1}}});
	return room.finish();
}

MapDef Rooms::carpenter(const MapContext&) {
	Room room(18, 11, '_', {5, "mountain"});
	room.def.music = "shop";
	room.counter({2, 4}, 4, "carpenter");
	room.furniture("workbench", {7, 1}, 2);
	room.furniture("sawhorse", {10, 3});
	room.furniture("lumber_pile", {1, 7}, 2);
	room.furniture("bed_double", {14, 1}, 2, 2);
	// Parts off the room on the right from row 5 down to the bottom wall, so the way in is above
	// it, through rows 1 to 4.
	room.rect('W', {11, 5}, 1, 5);
	room.furniture("computer_desk", {13, 6}, 2);
	room.furniture("bed_single", {16, 7}, 1, 2);
	room.hang("window_wall", 9);
	room.anchors({{"carpenter_counter", {3, 3}}, {"carpenter_workbench", {8, 2}}, {"dasom_bed", {14, 1}},
		{"taeo_desk", {13, 7}}, {"taeo_bed", {16, 7}}});
	return room.finish();
}

MapDef Rooms::guild(const MapContext&) {
	Room room(12, 8, '_', {5, "mountain"});
	room.def.music = "shop";
	room.def.dim = true;
	room.counter({3, 3}, 4, "guild");
	room.furniture("tool_rack", {1, 1}, 2);
	room.furniture("tool_rack", {8, 1}, 2);
	room.furniture("crate_stack", {10, 5});
	room.anchors({{"guild_counter", {4, 2}}});
	return room.finish();
}
