#pragma once
// The bare ground of a mine floor while it is being built: rock, and what is carved out of it. Letters as in maps/maps.h.
//
//   FloorGrid grid = FloorGrid::carve(MineLayout::caves, 0, rng);
//   grid.keep_largest();                                     // what is left can all be walked to
#include "base/rng.h"
#include "base/tile.h"
#include "data/mines.h"

#include <vector>

struct FloorGrid {
	FloorGrid(int wide, int high, char code)
		: width(wide),
		  height(high),
		  rows(size_t(high), std::string(size_t(wide), code)) {}

	static constexpr Tile SIDES[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

	// `loosen`: 0, or a little more where the caves came out too small.
	static FloorGrid carve(MineLayout, double loosen, Rng&);
	static constexpr Tile ARENA_CENTRE{16, 15};
	Tile arena_entry() const;

	char& operator[](Tile tile) { return rows[size_t(tile.row)][size_t(tile.col)]; }
	char operator[](Tile tile) const { return rows[size_t(tile.row)][size_t(tile.col)]; }
	bool inner(Tile) const;  // not on the outermost ring, which stays rock
	bool walk(Tile) const;   // floor or ice; nothing outside
	int walls_around(Tile) const;
	std::vector<Tile> open_tiles() const;        // by row, then by column
	std::vector<Tile> region(Tile start) const;  // all that can be walked to from there
	bool safe_to_block(Tile) const;              // what is around it stays connected without it
	void keep_largest();                         // walls up the rest
	std::vector<Tile> inner_square(Tile centre, int reach) const;

	int width, height;
	std::vector<std::string> rows;
};

double distance(Tile, Tile);
