// Whoever moves a house also moves what lies around it, told by the same tiles: src/world/land/trails.cpp (worn paths),
// scenery/greens.cpp and scatter_ways.cpp there (what grows and stands), creatures/haunts.cpp (animals, on roofs too);
// src/ui/title/scene.cpp looks at the store, and game/services.cpp knows where minecarts stop.
#include "maps/outdoor.h"
#include "maps/painter.h"

namespace {
void ground(Painter& map) {
	map.border('T', 1, 2);
	map.rect('T', {0, 0}, 64, 2);
	// Comes after the trees, so the river cuts through the northern tree line as well.
	map.rect('~', {55, 0}, 3, 52);
	// Kept to plain ground, because its left edge would otherwise reach into the river at column
	// 57.
	map.ellipse(',', {60.5, 30.0, 3.0, 9.0, 0.1}, ".");
}

void streets(Painter& map) {
	map.line('=', {2, 11}, {54, 11}, 2);
	map.line('=', {0, 20}, {54, 20}, 2);
	// Has to follow the street, whose thickness of 2 carries it on to column 55, over the water.
	// The bridge covers that and itself runs on to column 58, which the next street leaves alone
	// because '-' is not among its letters.
	map.line('-', {55, 20}, {57, 20}, 2);
	map.line('=', {58, 20}, {63, 20}, 2, ".,T");
	map.line('=', {2, 32}, {42, 32}, 2);
	map.line('=', {30, 0}, {30, 11}, 2);
	map.line('=', {42, 20}, {42, 40}, 2);
	map.line('=', {40, 31}, {50, 31});
	map.line('=', {40, 39}, {50, 39});
	map.line('=', {30, 43}, {30, 51}, 2);
	map.line('=', {28, 43}, {31, 43});
	map.line('=', {1, 45}, {12, 45}, 2);
	map.line('=', {12, 33}, {12, 45}, 2);
	map.line('=', {50, 9}, {50, 11});
	map.line('=', {9, 38}, {12, 38});
}

void square(Painter& map) {
	// Fills rows 22 to 31, exactly between the street on rows 20 and 21 and the one on 32 and 33.
	// Paved before the fountain and benches, whose solid tiles it would wipe out.
	map.rect('=', {24, 22}, 17, 10);
	map.building("fountain", {31, 26});
	for (const Tile place: {Tile{26, 24}, Tile{37, 24}}) map.building("bench", place);
	for (const Tile place: {Tile{25, 30}, Tile{38, 30}}) map.building("flower_box", place);
	for (const Tile place: {Tile{24, 23}, Tile{40, 23}, Tile{24, 31}, Tile{40, 31}, Tile{14, 22}, Tile{46, 22},
			 Tile{4, 13}, Tile{36, 13}, Tile{27, 44}})
		map.building("lamp_post", place);
}

void houses(Painter& map, const MapContext& context) {
	// Ruin and restored hall share the place and the room behind the door, so the anchor before it
	// serves both.
	map.building(context.hall ? "village_hall" : "village_hall_ruin", {4, 4}, "hall");
	map.building("mayor_house", {46, 4}, "mayor_house");
	map.building("general_store", {18, 14}, "store");
	map.building("clinic", {30, 14}, "clinic");
	map.building("smithy", {44, 14}, "smithy");

	map.building("bulletin_board", {28, 19});
	map.spot(SpotKind::board, {28, 19});
	map.spot(SpotKind::board, {29, 19});
	if (context.minecarts) {
		map.building("minecart", {52, 10});
		map.spot(SpotKind::minecart, {52, 10});
		map.spot(SpotKind::minecart, {53, 10});
	}
	for (const Tile place:
		{Tile{11, 36}, Tile{28, 17}, Tile{22, 28}, Tile{54, 8}, Tile{34, 42}, Tile{50, 27}, Tile{52, 17}}) {
		map.building("trash_can", place);
		map.spot(SpotKind::trash, place);
	}

	map.building("tavern", {12, 24}, "tavern");
	map.building("house_a", {44, 25}, "sea_house", {.wall = "e9dcc0", .roof = "4f6f8f"});
	map.building("house_b", {44, 34}, "gangsan_house", {.wall = "d9c3a0", .roof = "8f4f3f"});
	map.building("trailer", {4, 35}, "trailer");
	map.building("museum", {22, 36}, "museum");
}

void green(Painter& map) {
	map.rect(':', {16, 6}, 6, 4);
	map.building("flower_box", {16, 5});
	map.building("flower_box", {19, 5});
	map.building("swing_set", {59, 24});
	for (const Tile place: {Tile{59, 39}, Tile{61, 39}, Tile{59, 42}, Tile{61, 42}})
		map.building("tombstone", place, "", {.v = (place.col + place.row) % 3});
	map.building("signpost", {3, 23}, "", {.v = 1, .text = "town.build.1"}).sign = "town.build.2";

	// Comes after streets and houses, so bushes only take ground that is still free. The area ends
	// at column 53, short of the river.
	map.scatter('B', 26, {{2, 2}, {53, 50}}, ".");
	map.set_tile('.', {12, 14});  // before the hall there is room for a long table
	for (const Tile place: {Tile{3, 15}, Tile{3, 18}, Tile{15, 13}, Tile{40, 5}, Tile{35, 6}, Tile{25, 5}, Tile{3, 28},
			 Tile{8, 42}, Tile{18, 48}, Tile{38, 46}, Tile{48, 46}, Tile{52, 26}, Tile{60, 8}, Tile{62, 14},
			 Tile{60, 48}, Tile{20, 45}})
		map.set_tile('T', place);
	for (const Tile place: {Tile{10, 22}, Tile{20, 12}, Tile{38, 13}, Tile{52, 33}, Tile{33, 45}, Tile{6, 26}})
		map.ellipse(',', {place.col + 0.5, place.row + 0.5, 1.8, 1.2, 0.3}, ".");
}
}

MapDef Outdoor::town(const MapContext& context) {
	Painter map(64, 52, '.', 1706);  // of many seeds the one whose bushes stand best
	map.def.water = "river";
	map.def.music = "town";
	ground(map);
	streets(map);
	square(map);
	houses(map, context);
	green(map);

	// Laid last, so that each way in is cut through whatever trees stand at the edge. The arrival
	// tiles lie inside the other map, not on its edge: the mountain is entered at row 38, while
	// its warp back is on row 39.
	map.warp({{0, 20}, {0, 23}}, "farm", {54, 19}, Facing::left);
	map.warp({{29, 0}, {32, 0}}, "mountain", {27, 38}, Facing::up);
	map.warp({{29, 51}, {32, 51}}, "beach", {29, 1}, Facing::down);
	map.warp({{0, 44}, {0, 46}}, "forest", {62, 9}, Facing::left);
	map.anchors({{"town_square", {28, 27}}, {"fountain", {32, 30}}, {"board", {28, 21}}, {"store_front", {23, 21}},
		{"tavern_front", {17, 32}}, {"clinic_front", {34, 21}}, {"smithy_front", {48, 21}}, {"museum_front", {28, 44}},
		{"hall_front", {9, 12}}, {"mayor_front", {50, 11}}, {"trailer_front", {10, 38}}, {"gangsan_front", {47, 40}},
		{"sea_front", {46, 31}}, {"town_river", {53, 30}}, {"town_bridge", {56, 21}}, {"park", {60, 30}},
		{"playground", {60, 27}}, {"town_garden", {18, 10}}, {"graveyard", {60, 44}}, {"bus_stop", {3, 22}},
		{"town_north", {30, 3}}, {"town_south", {30, 48}}});
	return map.finish();
}
