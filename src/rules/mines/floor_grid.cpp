/*
 * Holds the ground of a floor as one string of letters and answers what can be walked on, what
 * hangs together and what may be closed. Nearly all of it rests on walk(), which takes everything
 * outside the grid for closed. region() floods outward from a tile, and keep_largest() uses it to
 * find the biggest piece and wall up the others.
 */
#include "rules/mines/floor_grid.h"

#include <algorithm>
#include <cmath>

// In order around the tile, each next to the one before. safe_to_block depends on that.
static constexpr Tile RING[] = {{-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}};

double distance(Tile a, Tile b) { return std::hypot(a.col - b.col, a.row - b.row); }

FloorGrid::FloorGrid(const MapDef& def) : width(def.width), height(def.height) {
	// Each row must be exactly as wide as the map, or every later tile would be looked up in the
	// wrong place.
	for (const std::string& row: def.rows) cells += row;
}

std::vector<std::string> FloorGrid::rows() const {
	std::vector<std::string> all;
	for (int row = 0; row < height; ++row) all.push_back(cells.substr(size_t(row * width), size_t(width)));
	return all;
}

bool FloorGrid::inner(Tile tile) const {
	return tile.col > 0 && tile.row > 0 && tile.col < width - 1 && tile.row < height - 1;
}

bool FloorGrid::walk(Tile tile) const {
	// The index operators do not check their tile, so this has to come before the look-up.
	if (tile.col < 0 || tile.row < 0 || tile.col >= width || tile.row >= height) return false;
	const char code = (*this)[tile];
	return code == 'm' || code == 'i';
}

int FloorGrid::walls_around(Tile tile) const {
	return int(std::count_if(std::begin(RING), std::end(RING), [&](Tile way) { return !walk(tile + way); }));
}

std::vector<Tile> FloorGrid::open_tiles() const {
	std::vector<Tile> open;
	for (int row = 0; row < height; ++row)
		for (int col = 0; col < width; ++col)
			if (walk({col, row})) open.push_back({col, row});
	return open;
}

std::vector<Tile> FloorGrid::inner_square(Tile centre, int reach) const {
	std::vector<Tile> square;
	for (int row = centre.row - reach; row <= centre.row + reach; ++row)
		for (int col = centre.col - reach; col <= centre.col + reach; ++col)
			if (inner({col, row})) square.push_back({col, row});
	return square;
}

std::vector<Tile> FloorGrid::region(Tile start) const {
	std::vector<Tile> reached;
	if (!walk(start)) return reached;
	std::vector<bool> seen(size_t(width * height));
	const auto reach = [&](Tile tile) {
		if (!walk(tile) || seen[size_t(tile.row * width + tile.col)]) return;
		seen[size_t(tile.row * width + tile.col)] = true;
		reached.push_back(tile);
	};
	reach(start);
	// The list is result and queue in one. It grows during the loop, hence the index instead of an
	// iterator.
	for (size_t next = 0; next < reached.size(); ++next)
		for (const Tile way: SIDES) reach(reached[next] + way);
	return reached;
}

// All that is open around it is one unbroken arc.
bool FloorGrid::safe_to_block(Tile tile) const {
	// Counts the places around the ring where closed turns into open. A dead end has one; a
	// passage open on two opposite sides has two, and closing it would part them. A tile open all
	// round has none and is refused as well.
	int arcs = 0;
	for (size_t i = 0; i < std::size(RING); ++i)
		arcs += !walk(tile + RING[i]) && walk(tile + RING[(i + 1) % std::size(RING)]);
	return arcs == 1;
}

void FloorGrid::keep_largest() {
	std::vector<Tile> largest;
	// Each piece found is walled up in this copy, so no piece is flooded twice.
	FloorGrid rest = *this;
	for (const Tile tile: open_tiles()) {
		if (!rest.walk(tile)) continue;
		std::vector<Tile> found = rest.region(tile);
		for (const Tile each: found) rest[each] = '#';
		if (found.size() > largest.size()) largest = std::move(found);
	}
	FloorGrid kept(width, height, '#');
	// Whatever is not walkable becomes rock, liquid included, so this belongs before the pools are
	// carved.
	for (const Tile tile: largest) kept[tile] = (*this)[tile];
	cells = std::move(kept.cells);
}
