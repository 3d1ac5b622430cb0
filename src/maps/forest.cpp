/*
 * Paints the forest and the secret woods, which lead into each other by their warps. In the forest
 * the water comes before the paths, because the bridges are found by painting boards over water
 * only. The context decides whether the big log still bars the way west and whether the cart is
 * there today.
 */
#include "maps/outdoor.h"
#include "maps/painter.h"

namespace {
void woods_and_water(Painter& map) {
	map.border('T', 2, 3);
	for (const Tile middle:
		{Tile{10, 8}, Tile{30, 6}, Tile{56, 34}, Tile{22, 50}, Tile{36, 48}, Tile{4, 30}, Tile{58, 52}})
		map.ellipse('T', {double(middle.col), double(middle.row), 4.0, 3.0, 0.35}, ".");
	// Two strokes one row apart make the river broader. They name no letters to keep to, so they
	// also cut through the trees at both edges of the map.
	map.line('~', {63, 26}, {0, 44}, 3);
	map.line('~', {63, 27}, {0, 45}, 2);
	map.ellipse('~', {50.0, 44.0, 5.0, 3.5, 0.15}, ".T");
}

// Each way over the river is drawn twice: as a path that may replace only grass and trees, then as
// boards that may replace only water. Wherever the river runs, the boards appear just there.
void paths(Painter& map) {
	map.line('=', {27, 0}, {27, 14}, 2, ".T");
	map.line('=', {27, 14}, {43, 14}, 2, ".T");
	map.line('=', {43, 13}, {43, 14}, 1, ".T");
	map.line('=', {43, 14}, {62, 10}, 2, ".T");
	map.line('=', {27, 14}, {27, 42}, 2, ".T");
	map.line('-', {27, 28}, {28, 44}, 2, "~");
	map.line('=', {27, 42}, {10, 50}, 2, ".T");
	map.line('=', {11, 36}, {11, 48}, 2, ".T");
	map.line('-', {11, 36}, {12, 48}, 2, "~");
	map.line('=', {27, 38}, {48, 48}, 2, ".T");
	// The ways run askew, but a bridge is straight, and as wide as both its ends.
	map.line('-', {28, 36}, {28, 37}, 3, "~");
	// Along column 12 the river's line passes about row 40.6, as 26 + 51/63 * 18, so these rows
	// lie over the water.
	map.line('-', {12, 40}, {12, 42}, 3, "~");
}

// Nobody walks around it, and from the path it is straight ahead on both of its rows.
void big_log(Painter& map) {
	for (const Tile place: {Tile{3, 19}, Tile{4, 18}, Tile{4, 19}}) map.spot(SpotKind::big_log, place);
	map.prop("big_log", {3, 18}, {}, true, 2, 2);
	// The way in is three rows high, 18 to 20. The log fills the first two, and this bush shuts
	// the third, or one could walk past.
	map.set_tile('B', {3, 20});
}

void travelling_cart(Painter& map) {
	map.building("stall", {54, 5}, "", {.color = "7b4a8c"}).sign = "forest.build.1";
	// The stall covers rows 5 and 6; the spots lie along its front row, one for each of its three
	// columns.
	for (const int col: {54, 55, 56}) map.spot(SpotKind::shop, {col, 6}).shop = "travel_cart";
}
}

MapDef Outdoor::forest(const MapContext& context) {
	Painter map(64, 56, '.');
	map.def.water = "river";
	map.def.wild_trees = {{{6, 12}, {20, 18}}, {{30, 18}, {36, 26}}, {{52, 26}, {60, 32}}, {{34, 40}, {44, 46}}};
	woods_and_water(map);
	paths(map);
	map.ellipse(',', {16.0, 22.0, 7.0, 5.0, 0.2}, ".T");

	map.building("ranch_house", {40, 6}, "ranch");
	// The fence runs over columns 37 to 52 and rows 16 to 23. The path then opens a gate at
	// columns 44 and 45, and the meadow fills the 14 by 6 tiles inside.
	map.outline('F', {37, 16}, 16, 8);
	map.rect('=', {44, 16}, 2, 1);
	map.rect(',', {38, 17}, 14, 6);
	map.building("hay_bale", {49, 17});
	map.building("hay_bale", {50, 17});
	map.building("witch_tower", {6, 45}, "tower");

	map.rect('=', {0, 18}, 3, 3);
	// Comes after the path, as the bush beside the log must stay on top of it.
	if (!context.secret_log_cleared) big_log(map);
	map.warp({{0, 18}, {0, 20}}, "secret_woods", {30, 13}, Facing::left);
	map.warp({{26, 0}, {29, 0}}, "farm", {26, 42}, Facing::up);
	map.warp({{63, 9}, {63, 11}}, "town", {1, 44}, Facing::right);
	if (context.weekday == Weekday::fri || context.weekday == Weekday::sun) travelling_cart(map);

	map.anchors({{"ranch_front", {43, 13}}, {"ranch_pasture", {45, 19}}, {"tower_front", {8, 51}},
		{"forest_river", {40, 29}}, {"forest_bridge", {27, 36}}, {"flower_meadow", {16, 22}},
		{"forest_clearing", {18, 12}}, {"forest_pond", {50, 49}}});
	return map.finish();
}

MapDef Outdoor::secret_woods(const MapContext&) {
	Painter map(32, 28, '.');
	map.def.water = "secret";
	map.def.music = "night";
	// Only listed here; nothing is painted for them, and the tiles stay as the strokes below leave
	// them.
	map.def.stumps = {{7, 18}, {21, 7}, {23, 19}, {6, 8}};
	map.border('T', 3, 3);
	map.ellipse('~', {14.0, 11.0, 4.0, 3.0, 0.15});
	map.ellipse(',', {16.0, 18.0, 6.0, 3.0, 0.3}, ".");
	map.line('=', {31, 13}, {20, 13}, 2, ".T");
	map.warp({{31, 12}, {31, 14}}, "forest", {1, 18}, Facing::right);
	map.anchors({{"secret_pond", {14, 15}}});
	return map.finish();
}
