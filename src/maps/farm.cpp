/*
 * Lays out the farm in layers: first woods, rocks and pond, then the house with its yard, the
 * greenhouse or its ruin, and last the lanes. The door ties them together: house_and_yard returns
 * it, and the lane and the anchor before the house are counted from it, so they follow when the
 * house grows.
 */
#include "data/buildings.h"
#include "maps/outdoor.h"
#include "maps/painter.h"

namespace {
void wilderness(Painter& map) {
	map.border('T', 2, 3);
	map.rect('T', {0, 0}, 56, 3);
	map.ellipse('#', {3.5, 8.0, 2.4, 5.0, 0.2});
	map.ellipse('#', {52.0, 30.0, 2.2, 6.0, 0.2});
	map.ellipse('T', {3.0, 30.0, 3.0, 7.0, 0.25});
	map.ellipse('~', {46.5, 9.5, 4.2, 3.1, 0.12});
	// One tile wider than the pond, but laid on grass alone, so it becomes a shore and leaves the
	// water as it is.
	map.ellipse(':', {46.5, 9.5, 5.2, 4.1, 0.1}, ".");
}

// Answers the door. The house grows to both sides, and what stands beside it makes way.
Tile house_and_yard(Painter& map, int level) {
	// With the widths from the footprints, level 0 covers columns 24 to 30, level 1 covers 23 to
	// 31 and level 2 covers 23 to 32. That last column is why the bin moves on to 33.
	const int left = level == 0 ? 24 : 23;
	// Every farmhouse has a door in its footprint, which this relies on. At level 0 it is at
	// column 24 + 3 and row 5 + 4.
	const Tile door = *map.building(fmt::format("farmhouse_{}", level), {left, 5}, "farmhouse").door;

	const Tile bin{level == 2 ? 33 : 32, 9};
	map.building("shipping_bin", bin);
	map.spot(SpotKind::ship, bin);
	map.spot(SpotKind::ship, bin + Tile{1, 0});
	map.building("mailbox", {21, 9});
	map.spot(SpotKind::mail, {21, 9});
	map.building("signpost", {29, 11}, "", {.text = "farm.build.1"}).sign = "farm.build.2";
	map.building("pet_bowl", {22, 11});
	map.spot(SpotKind::pet_bowl, {22, 11});

	for (int col = 23; col <= 35; ++col) map.prop("rural_wall", {col, 4});
	for (int row = 5; row <= 8; ++row) map.prop("rural_wall", {left - 1, row}).yaw = M_PI / 2;
	for (const int col: {19, 20, 34, 35}) map.prop("flower_patch", {col, 10}, {.seed = col}, false);
	return door;
}

// The letters at the end of a line are those it may replace; whatever else is there stays.
void lanes(Painter& map, Tile house_front) {
	map.line('=', house_front, {house_front.col, 13}, 2, ".:");
	map.line('=', {12, 12}, {52, 12}, 2, ".:~");  // the pond leaves it room
	map.line('=', {52, 12}, {52, 21}, 2, ".:,T");
	map.line('=', {52, 20}, {55, 20}, 2, ".:,T#");
	map.line('=', {12, 11}, {12, 12}, 1, ".:");
	map.line('=', {27, 40}, {27, 43}, 2, ".:,T");
}
}

MapDef Outdoor::farm(const MapContext& context) {
	Painter map(FARM_WIDTH, FARM_HEIGHT, '.');
	map.def.tillable = true;
	map.def.field = TileArea{{5, 14}, {50, 40}};
	wilderness(map);

	// Clamped before it is narrowed, since only levels 0 to 2 have a house to build.
	const Tile house_door = house_and_yard(map, int(std::clamp<int64_t>(context.house, 0, 2)));
	if (context.greenhouse) {
		map.building("greenhouse", {9, 5}, "greenhouse");
	} else {
		// The ruin has a door tile too, {12, 10}, where the short lane at column 12 ends.
		const Tile closed_door = *map.building("greenhouse_ruin", {9, 5}).door;
		map.spot(SpotKind::greenhouse_ruin, closed_door);
	}

	lanes(map, house_door + Tile{0, 1});
	map.warp({{55, 19}, {55, 22}}, "town", {1, 20}, Facing::right);
	map.warp({{26, 43}, {29, 43}}, "forest", {26, 1}, Facing::down);
	map.ellipse(',', {14.0, 41.0, 8.0, 1.6, 0.2}, ".");
	map.anchors({{"farm_house_front", house_door + Tile{0, 2}}, {"farm_center", {28, 26}}, {"farm_pond", {46, 14}},
		{"pet_home", {20, 11}}});
	return map.finish();
}
