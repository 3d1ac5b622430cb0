#include "base/paths.h"

#include <algorithm>

namespace {
// Whole numbers, so that sums are exact and equal ways are equal everywhere.
constexpr uint32_t STRAIGHT = 65536, DIAGONAL = 92682, UNREACHED = UINT32_MAX;

constexpr Tile DIRECTIONS[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}};
constexpr uint32_t step_cost(int direction) { return direction < 4 ? STRAIGHT : DIAGONAL; }
}

PathGrid::PathGrid(int columns, int rows, Steps steps)
	: width(std::max(columns, 0)),
	  height(std::max(rows, 0)),
	  stride(width + 2),
	  directions(int(steps)),
	  blocked(size_t(stride) * size_t(height + 2), true) {
	for (int i = 0; i < 8; ++i) offsets[i] = DIRECTIONS[i].row * stride + DIRECTIONS[i].col;
	for (int row = 0; row < height; ++row)
		for (int col = 0; col < width; ++col) blocked[index({col, row})] = false;
}

bool PathGrid::inside(Tile cell) const {
	return cell.col >= 0 && cell.row >= 0 && cell.col < width && cell.row < height;
}

void PathGrid::set_solid(Tile cell, bool value) {
	if (inside(cell)) blocked[index(cell)] = value;
}

bool PathGrid::can_step(size_t from, int direction, const std::vector<uint8_t>& solid_now) const {
	if (solid_now[from + offsets[direction]]) return false;
	if (direction < 4) return true;
	const Tile step = DIRECTIONS[direction];
	return !solid_now[from + step.col] && !solid_now[from + step.row * stride];
}

// Searches from the goal outward until the start and every cell nearer to the goal is measured: so the choice among
// equal ways does not depend on the order of the search. No step is shorter than a straight one, so the cells of one
// ring cannot shorten each other's way, and no sorting is needed.
PathGrid::Costs PathGrid::measure(Tile from, Tile to, const std::vector<uint8_t>& solid_now) const {
	Costs costs(blocked.size(), UNREACHED);
	std::vector<size_t> rings[3];  // cells by the whole steps to the goal; a diagonal reaches two rings ahead
	const auto reach = [&](size_t cell, uint32_t cost) {
		costs[cell] = cost;
		rings[cost / STRAIGHT % 3].push_back(cell);
	};
	reach(index(to), 0);
	for (uint32_t steps = 0; steps * STRAIGHT <= costs[index(from)]; ++steps) {
		std::vector<size_t>& ring = rings[steps % 3];
		for (const size_t here: ring) {
			if (costs[here] / STRAIGHT < steps) continue;  // a shorter way was found since
			for (int i = 0; i < directions; ++i) {
				const size_t next = here + offsets[i];
				const uint32_t cost = costs[here] + step_cost(i);
				if (cost < costs[next] && can_step(here, i, solid_now)) reach(next, cost);
			}
		}
		ring.clear();
		if (rings[0].empty() && rings[1].empty() && rings[2].empty()) break;
	}
	return costs;
}

std::vector<Tile> PathGrid::path(Tile from, Tile to, bool open_goal) const {
	if (!inside(from) || !inside(to) || (solid(to) && !open_goal && from != to)) return {};
	std::vector<uint8_t> solid_now = blocked;
	solid_now[index(from)] = solid_now[index(to)] = false;
	const Costs costs = measure(from, to, solid_now);
	if (costs[index(from)] == UNREACHED) return {};

	std::vector<Tile> way = {from};
	int heading = 0;
	while (way.back() != to) {
		const size_t here = index(way.back());
		const auto leads_on = [&](int i) {
			const uint32_t next = costs[here + offsets[i]];
			return next != UNREACHED && next + step_cost(i) == costs[here] && can_step(here, i, solid_now);
		};
		if (!leads_on(heading)) {
			heading = 0;
			while (!leads_on(heading)) ++heading;
		}
		way.push_back(way.back() + DIRECTIONS[heading]);
	}
	return way;
}
