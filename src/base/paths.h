#pragma once
// Shortest ways over the cells of a map.
//
//   PathGrid grid(64, 56, PathGrid::Steps::eight);
//   grid.set_solid({3, 4});
//   for (const Tile tile: grid.path(from, to)) ...
#include "base/tile.h"

#include <cstdint>
#include <vector>

class PathGrid {
public:
	// Diagonal steps cost the square root of 2, and are taken only where both cells beside them are free.
	enum class Steps { four = 4, eight = 8 };

	PathGrid(int width, int height, Steps steps);
	bool inside(Tile cell) const;
	bool solid(Tile cell) const { return !inside(cell) || blocked[index(cell)]; }
	void set_solid(Tile cell, bool value = true);  // nothing happens outside

	// Every cell from the first to the last, both included; none when there is no way. Of equal ways it takes one with
	// few turns, the same on every machine. It may begin on a solid cell, and end on one if the goal is opened for it.
	std::vector<Tile> path(Tile from, Tile to, bool open_goal = false) const;

private:
	using Costs = std::vector<uint32_t>;  // of the way from each cell to the goal
	size_t index(Tile cell) const { return size_t(cell.row + 1) * size_t(stride) + size_t(cell.col + 1); }
	bool can_step(size_t from, int direction, const std::vector<uint8_t>& solid_now) const;
	Costs measure(Tile from, Tile to, const std::vector<uint8_t>& solid_now) const;

	int width, height, stride;  // a solid cell all around spares every test for the edge
	int directions;
	int offsets[8];
	std::vector<uint8_t> blocked;
};
