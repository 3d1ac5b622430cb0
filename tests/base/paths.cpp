#include "base/paths.h"
#include "base/rng.h"

#include <doctest/doctest.h>

#include <cmath>
#include <map>

namespace {
// '#' is solid.
struct Drawing {
	std::vector<std::string> rows;
	PathGrid grid(PathGrid::Steps steps) const {
		PathGrid all(int(rows[0].size()), int(rows.size()), steps);
		for (int row = 0; row < int(rows.size()); ++row)
			for (int col = 0; col < int(rows[0].size()); ++col) all.set_solid({col, row}, rows[row][col] == '#');
		return all;
	}
};

std::string told(const std::vector<Tile>& way) {
	std::string text;
	for (const Tile cell: way) text += to_key(cell) + " ";
	return text;
}

// The length of the best way, found by trying every step until nothing gets shorter.
double shortest(const PathGrid& grid, int width, int height, bool diagonal, Tile from, Tile to) {
	std::map<Tile, double> costs = {{from, 0}};
	const auto free = [&](Tile cell) { return !grid.solid(cell) || cell == from; };
	for (bool better = true; better;) {
		better = false;
		for (int i = 0; i < width * height * 9; ++i) {
			const Tile cell = {i / 9 % width, i / 9 / width}, step = {i % 3 - 1, i / 3 % 3 - 1};
			const bool slanted = step.col && step.row;
			if (!costs.count(cell) || !free(cell + step) || (slanted && !diagonal)) continue;
			if (slanted && (!free(cell + Tile{step.col, 0}) || !free(cell + Tile{0, step.row}))) continue;
			const double cost = costs[cell] + std::hypot(step.col, step.row);
			if (costs.count(cell + step) && costs[cell + step] <= cost + 1e-9) continue;
			costs[cell + step] = cost;
			better = true;
		}
	}
	return costs.count(to) ? costs[to] : -1;
}
}

TEST_CASE("ways go around corners, and never through them") {
	const Drawing room = {{
		"...#.",
		".#.#.",
		".#...",
		"...##",
		"..#..",
	}};
	const PathGrid four = room.grid(PathGrid::Steps::four), eight = room.grid(PathGrid::Steps::eight);
	const struct {
		const PathGrid& grid;
		Tile from, to;
		bool open_goal;
		const char* way;
	} cases[] = {
		{four, {0, 0}, {4, 0}, false, "0,0 1,0 2,0 2,1 2,2 3,2 4,2 4,1 4,0 "},
		{eight, {0, 3}, {2, 1}, false, "0,3 1,3 2,3 2,2 2,1 "},
		{eight, {0, 3}, {1, 4}, false, "0,3 1,4 "},
		{four, {0, 3}, {1, 4}, false, "0,3 1,3 1,4 "},
		{four, {2, 2}, {2, 2}, false, "2,2 "},
		{eight, {0, 0}, {3, 4}, false, ""},
		{eight, {0, 0}, {5, 0}, true, ""},
		{eight, {0, -1}, {0, 0}, true, ""},
		{four, {1, 1}, {2, 0}, false, "1,1 2,1 2,0 "},
		{four, {2, 0}, {1, 1}, false, ""},
		{four, {2, 0}, {1, 1}, true, "2,0 1,0 1,1 "},
	};
	for (const auto& each: cases) {
		CAPTURE(to_key(each.from) + " to " + to_key(each.to));
		CHECK(told(each.grid.path(each.from, each.to, each.open_goal)) == each.way);
	}
}

TEST_CASE("every way is a shortest one") {
	Rng rng(5);
	for (int round = 0; round < 60; ++round) {
		const bool diagonal = round % 2;
		PathGrid grid(9, 7, diagonal ? PathGrid::Steps::eight : PathGrid::Steps::four);
		for (int i = 0; i < 63; ++i) grid.set_solid({i % 9, i / 9}, rng.chance(0.3));
		const Tile from = {int(rng.whole(0, 8)), int(rng.whole(0, 6))},
				   to = {int(rng.whole(0, 8)), int(rng.whole(0, 6))};
		const std::vector<Tile> way = grid.path(from, to);
		double length = way.empty() ? -1 : 0;
		for (size_t i = 1; i < way.size(); ++i)
			length += std::hypot(way[i].col - way[i - 1].col, way[i].row - way[i - 1].row);
		CAPTURE(told(way));
		CHECK(length == doctest::Approx(shortest(grid, 9, 7, diagonal, from, to)));
	}
}
