/*
 * Paints the beach from the back to the front: grass and trees in the north, sand in the middle,
 * the sea along a wavy shore in the south. Later strokes cover earlier ones, so the order counts:
 * the pier comes after the sea and the path after the trees. The context adds the boards to the
 * tidepools and the minecart.
 */
#include "base/rounding.h"
#include "maps/outdoor.h"
#include "maps/painter.h"

MapDef Outdoor::beach(const MapContext& context) {
	Painter map(60, 36, 's', 2922);  // of many seeds the one whose bushes stand best
	map.def.water = "ocean";
	map.def.music = "beach";
	map.rect('.', {0, 0}, 60, 5);
	map.border('T', 1, 1);
	map.rect('T', {0, 0}, 60, 1);
	for (int col = 0; col < 60; ++col) {
		// The waves add at most 2.8 either way, so the shore stays within rows 21 to 27. At column
		// 0 they give 1.01, so the sea fills rows 25 to 35.
		const int shore = 24 + int(round_half_away(1.6 * std::sin(0.19 * col) + 1.2 * std::sin(0.07 * col + 1.0)));
		map.rect('w', {col, shore}, 1, 36 - shore);
	}
	map.ellipse(',', {12.0, 5.0, 8.0, 1.8, 0.3}, "s.");
	map.ellipse(',', {48.0, 5.0, 8.0, 1.8, 0.3}, "s.");
	map.scatter('B', 8, {{2, 1}, {57, 4}}, ".");

	map.line('=', {30, 0}, {30, 7}, 2);
	map.rect('-', {20, 19}, 2, 15);
	map.building("dock_post", {19, 33});
	map.building("dock_post", {22, 33});
	map.building("fish_shop", {8, 11}, "fishshop");
	map.building("rowboat", {3, 22});
	map.building("lighthouse", {54, 6});

	map.rect('w', {40, 7}, 3, 20);
	if (context.tidepools) map.rect('-', {40, 15}, 3, 2);
	map.ellipse('#', {50.0, 12.0, 3.0, 2.0, 0.3}, "s");
	map.ellipse('#', {55.0, 18.0, 2.0, 1.5, 0.3}, "s");
	map.building("signpost", {29, 8}, "", {.text = "beach.build.1"}).sign = "beach.build.2";
	// The cart is two tiles wide, and each of them gets a spot so that it answers from both.
	if (context.minecarts) {
		map.building("minecart", {33, 4});
		map.spot(SpotKind::minecart, {33, 4});
		map.spot(SpotKind::minecart, {34, 4});
	}

	map.warp({{29, 0}, {32, 0}}, "town", {29, 50}, Facing::up);
	map.anchors({{"beach_pier", {20, 24}}, {"beach_dock_end", {21, 32}}, {"fishshop_front", {11, 18}},
		{"beach_rocks", {35, 17}}, {"beach_center", {28, 18}}, {"beach_tidepools", {48, 18}},
		{"beach_campfire", {25, 12}}});
	return map.finish();
}
