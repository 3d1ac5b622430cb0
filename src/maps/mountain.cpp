// Whoever moves a house also moves what lies around it, told by the same tiles: src/world/land/trails.cpp (worn paths),
// scenery/greens.cpp and scatter_ways.cpp there (what grows and stands), creatures/haunts.cpp (animals);
// game/services.cpp knows where minecarts stop.
#include "base/rounding.h"
#include "maps/outdoor.h"
#include "maps/painter.h"

MapDef Outdoor::mountain(const MapContext& context) {
	Painter map(60, 40, '.');
	map.def.water = "lake";
	map.def.quarry = TileArea{{52, 22}, {58, 35}};
	map.border('T', 1, 2);
	for (int col = 0; col < 60; ++col) {
		const double cliff = 1.3 * std::sin(0.31 * col) + 1.1 * std::sin(0.11 * col + 2.0);
		map.rect('#', {col, 0}, 1, 4 + int(round_half_away(cliff)));
	}
	map.ellipse('~', {30.0, 18.0, 8.0, 5.0, 0.12});
	map.rect('-', {23, 18}, 2, 5);

	map.line('=', {28, 39}, {28, 26}, 2);
	map.line('=', {9, 26}, {50, 26}, 2);
	map.line('=', {9, 19}, {9, 26}, 2);
	map.line('=', {46, 8}, {46, 26}, 2);
	map.line('=', {46, 16}, {54, 16});
	map.line('=', {20, 11}, {20, 26});
	map.building("carpenter_shop", {6, 12}, "carpenter");
	map.building("tent", {19, 7}, "tent");
	map.building("mine_entrance", {44, 4}, "mine_entrance");
	map.building("guild_cabin", {51, 10}, "guild");
	if (context.minecarts) {
		map.building("minecart", {49, 6});
		map.spot(SpotKind::minecart, {49, 6});
		map.spot(SpotKind::minecart, {50, 6});
	}
	map.building("crate", {17, 15});

	map.rect(':', {52, 22}, 7, 14);
	map.rect('#', {50, 20}, 2, 18);
	if (context.bridge_quarry) map.rect('-', {50, 27}, 2, 2);

	map.warp({{27, 39}, {30, 39}}, "town", {29, 1}, Facing::down);
	map.anchors(
		{{"carpenter_front", {9, 19}}, {"mine_front", {46, 8}}, {"guild_front", {54, 15}}, {"mountain_lake", {30, 24}},
			{"lake_dock", {23, 21}}, {"tent_front", {20, 11}}, {"quarry", {55, 28}}, {"mountain_path", {28, 30}}});
	return map.finish();
}
