#pragma once
// Paints a map: strokes of letters (maps/maps.h), then what stands on them. What lies outside the map is left out.
//
//   Painter map(56, 44, '.');
//   map.ellipse('~', {46.5, 9.5, 4.2, 3.1, 0.12});
//   map.line('=', {12, 12}, {52, 12}, 2, ".:");
//   map.building("general_store", {18, 14}, "store");
//   return map.finish();
#include "base/rng.h"
#include "state/map_def.h"

struct Round {
	double x, y, rx, ry;  // middle and radii, in tiles
	double ragged = 0.0;  // how uneven its edge is
};

class Painter {
public:
	Painter(int width, int height, char ground, uint64_t seed = 1);  // the seed is for `scatter`

	char tile(Tile) const;
	void set_tile(char letter, Tile);

	// `only_over`: the letters that may be painted over; empty: any.
	void rect(char letter, Tile from, int w, int h);
	void outline(char letter, Tile from, int w, int h);
	void ellipse(char letter, const Round&, std::string_view only_over = "");
	// A thickness of 2 grows to the right and down, 3 to all sides.
	void line(char letter, Tile from, Tile to, int thickness = 1, std::string_view only_over = "");
	void border(char letter, int depth, int ragged);
	void scatter(char letter, int tries, const TileArea&, std::string_view only_over);

	// With a `to` the building gets its door and a way to it. The answer holds until the next call.
	Building& building(std::string_view id, Tile, std::string_view to = "", ModelParams params = {});
	Prop& prop(std::string_view id, Tile, ModelParams params = {}, bool solid = true, int w = 1, int h = 1);
	Spot& spot(SpotKind, Tile);
	void warp(const TileArea&, std::string_view to, Tile at, Facing);  // with a way to it, three tiles deep
	void anchors(std::initializer_list<std::pair<std::string_view, Tile>> all);

	// Frees anchors and doors from trees and bushes, and lets trees grow where nobody can get.
	MapDef finish();

	MapDef def;

private:
	void paint(char letter, Tile, std::string_view only_over);
	void fill_pockets();
	Rng rng;
};
