#pragma once
// The ground of a mine floor: rock, and what is carved out of it. Letters as in maps/maps.h.
//
//   FloorGrid grid = FloorGrid::carve(MineLayout::caves, 0, rng);
//   grid.keep_largest();                                     // what is left can all be walked to
#include "base/rng.h"
#include "base/tile.h"
#include "data/mines.h"
#include "state/map_def.h"

struct FloorGrid {
	FloorGrid(int wide, int high, char code) : width(wide), height(high), cells(size_t(wide * high), code) {}
	explicit FloorGrid(const MapDef&);  // one that stands
	std::vector<std::string> rows() const;

	static constexpr Tile SIDES[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

	// `loosen`: 0, or a little more where the caves came out too small.
	static FloorGrid carve(MineLayout, double loosen, Rng&);
	static constexpr Tile ARENA_CENTRE{16, 15};
	Tile arena_entry() const;

	char& operator[](Tile tile) { return cells[size_t(tile.row * width + tile.col)]; }
	char operator[](Tile tile) const { return cells[size_t(tile.row * width + tile.col)]; }
	bool inner(Tile) const;  // not on the outermost ring, which stays rock
	bool walk(Tile) const;   // floor or ice; nothing outside
	int walls_around(Tile) const;
	std::vector<Tile> open_tiles() const;        // by row, then by column
	std::vector<Tile> region(Tile start) const;  // all that can be walked to from there
	bool safe_to_block(Tile) const;              // what is around it stays connected without it
	void keep_largest();                         // walls up the rest
	std::vector<Tile> inner_square(Tile centre, int reach) const;

	int width, height;
	std::string cells;  // row by row
};

double distance(Tile, Tile);
