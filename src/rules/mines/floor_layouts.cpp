// The seven ways in which a floor is carved.
#include "rules/mines/floor_grid.h"

#include <cmath>
#include <cstdlib>

static FloorGrid sized(Rng& rng, Range width, Range height, char code = '#') {
	const int wide = int(rng.whole(width.min, width.max));
	const int high = int(rng.whole(height.min, height.max));
	return {wide, high, code};
}

// ---- caves: noise that settles into walls and hollows
static FloorGrid caves(FloorGrid grid, double fill, int passes, Rng& rng) {
	// The outermost ring is left out here and in each pass, so it stays rock.
	for (int row = 1; row < grid.height - 1; ++row)
		for (int col = 1; col < grid.width - 1; ++col) grid[{col, row}] = rng.chance(fill) ? '#' : 'm';
	for (; passes > 0; --passes) {
		// Every tile of a pass must be judged by the state before it, not by neighbours already
		// changed.
		const FloorGrid old = grid;
		for (int row = 1; row < grid.height - 1; ++row)
			for (int col = 1; col < grid.width - 1; ++col) {
				const int walls = old.walls_around({col, row});
				// Five closed neighbours or more make a wall and three or fewer make floor; with
				// four the tile stays as it was.
				grid[{col, row}] = walls >= 5 || (walls == 4 && !old.walk({col, row})) ? '#' : 'm';
			}
	}
	return grid;
}

// ---- round chambers, joined by winding tunnels
static int sign(int number) { return (number > 0) - (number < 0); }

static void tunnel(FloorGrid& grid, Tile at, Tile to, Rng& rng) {
	// The limit ends a walk that strays too long; steps refused at the edge count too.
	for (int steps = 0; steps < 400 && at != to; ++steps) {
		const Tile left = to - at;
		const bool sideways = std::abs(left.col) > std::abs(left.row);
		Tile step = sideways ? Tile{sign(left.col), 0} : Tile{0, sign(left.row)};
		// Three steps in ten turn to the other axis, half of those in the opposite direction: (1,
		// 0) becomes (0, 1) or (0, -1). That makes the tunnel wind.
		if (rng.chance(0.3)) {
			step = {step.row, step.col};
			if (rng.chance(0.5)) step = {-step.col, -step.row};
		}
		if (!grid.inner(at + step)) continue;
		at = at + step;
		grid[at] = 'm';
		// Swapping the two parts gives a tile at right angles to the step, which widens the tunnel
		// here and there.
		const Tile beside = at + Tile{step.row, step.col};
		if (rng.chance(0.35) && grid.inner(beside)) grid[beside] = 'm';
	}
}

struct Chamber {
	Tile centre;
	double radius;
};

static std::vector<Chamber> place_chambers(const FloorGrid& grid, Rng& rng) {
	std::vector<Chamber> rooms;
	for (int tries = 0; tries < 80 && rooms.size() < 8; ++tries) {
		const int col = int(rng.whole(5, grid.width - 6)), row = int(rng.whole(5, grid.height - 6));
		const Chamber room{{col, row}, rng.real(2.6, 4.6)};
		bool apart = true;
		// The radii plus 3 leave rock between any two chambers.
		for (const Chamber& other: rooms)
			apart = apart && distance(room.centre, other.centre) >= other.radius + room.radius + 3;
		if (apart) rooms.push_back(room);
	}
	return rooms;
}

static FloorGrid chambers(Rng& rng) {
	FloorGrid grid = sized(rng, {38, 46}, {28, 34});
	const std::vector<Chamber> rooms = place_chambers(grid, rng);
	for (const Chamber& room: rooms)
		for (const Tile tile: grid.inner_square(room.centre, 6)) {
			const Tile way = tile - room.centre;
			// Rows count for more than columns, which makes the chambers a little flat, and the
			// random part roughens their edge.
			if (std::hypot(way.col, way.row * 1.15) <= room.radius + rng.real(-0.5, 0.5)) grid[tile] = 'm';
		}
	// Each chamber is joined to the nearest of those before it, so the tunnels tie all of them
	// into one tree.
	for (size_t i = 1; i < rooms.size(); ++i) {
		size_t nearest = 0;
		for (size_t j = 1; j < i; ++j)
			if (distance(rooms[i].centre, rooms[j].centre) < distance(rooms[i].centre, rooms[nearest].centre))
				nearest = j;
		tunnel(grid, rooms[i].centre, rooms[nearest].centre, rng);
	}
	// One more tunnel, from the last to the second, so that there can be a way round.
	if (rooms.size() > 4) tunnel(grid, rooms.back().centre, rooms[1].centre, rng);
	// Clears away thin remains of rock. It works in place, so a wall removed here counts as open
	// for the tiles after it.
	for (int row = 1; row < grid.height - 1; ++row)
		for (int col = 1; col < grid.width - 1; ++col)
			if (grid.walls_around({col, row}) <= 2) grid[{col, row}] = 'm';
	return grid;
}

// ---- ruins: nine rooms, joined by corridors that are two tiles wide
struct Hall {
	Tile corner;
	int w, h;
	Tile middle() const { return corner + Tile{w / 2, h / 2}; }
};

// Both ends must share a row or a column, or the step could miss the end and never stop; ruins()
// goes by way of a corner for that reason. If both are the same tile, just that one and its
// neighbour are opened.
static void corridor(FloorGrid& grid, Tile a, Tile b) {
	const Tile step{sign(b.col - a.col), sign(b.row - a.row)};
	const Tile beside = step.col == 0 ? Tile{1, 0} : Tile{0, 1};
	for (Tile at = a;; at = at + step) {
		grid[at] = grid[at + beside] = 'm';
		if (at == b) return;
	}
}

// Wanders at random through the three by three halls, numbered by row, and goes back when stuck.
// Each hall is entered once, so eight links join all nine.
static std::vector<std::pair<int, int>> link_halls(Rng& rng) {
	std::vector<std::pair<int, int>> links;
	std::vector<int> way = {0};
	bool visited[9] = {true};
	while (!way.empty()) {
		const int here = way.back();
		std::vector<int> next;
		if (here % 3 < 2 && !visited[here + 1]) next.push_back(here + 1);
		if (here % 3 > 0 && !visited[here - 1]) next.push_back(here - 1);
		if (here < 6 && !visited[here + 3]) next.push_back(here + 3);
		if (here >= 3 && !visited[here - 3]) next.push_back(here - 3);
		if (next.empty()) {
			way.pop_back();
			continue;
		}
		const int chosen = rng.pick(next);
		visited[chosen] = true;
		links.emplace_back(here, chosen);
		way.push_back(chosen);
	}
	// Two more links for ways round, which may repeat earlier ones. The last hall is not drawn, as
	// it has no neighbour to the right or below; halls 2 and 5 link downward.
	for (int extra = 0; extra < 2; ++extra) {
		const int from = int(rng.whole(0, 7));
		links.emplace_back(from, from % 3 < 2 ? from + 1 : from + 3);
	}
	return links;
}

static FloorGrid ruins(Rng& rng) {
	FloorGrid grid(41, 32, '#');
	std::vector<Hall> halls;
	for (int i = 0; i < 9; ++i) {
		const int w = int(rng.whole(7, 10)), h = int(rng.whole(5, 7));
		// Each hall lies within a field of 13 by 10 tiles. Hall 5 is in the third column and
		// second row, so it starts at column 28 and row 12 at the earliest. The room left for
		// shifting shrinks with its size, so halls never touch.
		const int left = 1 + i % 3 * 13 + int(rng.whole(1, 12 - w));
		const int top = 1 + i / 3 * 10 + int(rng.whole(1, 9 - h));
		halls.push_back({{left, top}, w, h});
		for (int row = top; row < top + h; ++row)
			for (int col = left; col < left + w; ++col) grid[{col, row}] = 'm';
	}
	for (const auto& [from, to]: link_halls(rng)) {
		const Tile p = halls[size_t(from)].middle(), q = halls[size_t(to)].middle();
		const Tile corner = rng.chance(0.5) ? Tile{q.col, p.row} : Tile{p.col, q.row};
		corridor(grid, p, corner);
		corridor(grid, corner, q);
	}
	return grid;
}

// ---- arena: an oval hall with four pillars, and a passage that leads in from above
static FloorGrid arena(Rng& rng) {
	FloorGrid grid(32, 28, '#');
	constexpr Tile c = FloorGrid::ARENA_CENTRE;
	for (int row = 1; row < grid.height - 1; ++row)
		for (int col = 1; col < grid.width - 1; ++col) {
			// At most 1 inside an oval that reaches 12.5 tiles sideways and 10.5 up and down. The
			// half measures from the middle of the tile.
			const double out = std::hypot((col + 0.5 - c.col) / 12.5, (row + 0.5 - c.row) / 10.5);
			if (out <= 1 + rng.real(-0.04, 0.04)) grid[{col, row}] = 'm';
		}
	for (int row = 1; row <= 6; ++row) grid[{15, row}] = grid[{16, row}] = 'm';
	for (const Tile pillar: {Tile{21, 19}, {10, 19}, {10, 10}, {21, 10}}) grid[pillar] = '#';
	return grid;
}

// The highest open tile of the two middle columns is the top of the passage, and the entry is one
// below it: with (15, 1) open, that is (15, 2).
Tile FloorGrid::arena_entry() const {
	const int middle = width / 2;
	for (int row = 0; row < height; ++row)
		for (const int col: {middle - 1, middle})
			if ((*this)[{col, row}] == 'm') return {col, row + 1};
	return {middle, 2};
}

// Only the layouts made by caves() heed `loosen`. It lowers the share of rock they start from, so
// they come out wider.
FloorGrid FloorGrid::carve(MineLayout layout, double loosen, Rng& rng) {
	switch (layout) {
	case MineLayout::chambers: return chambers(rng);
	case MineLayout::ruins: return ruins(rng);
	case MineLayout::arena: return arena(rng);
	case MineLayout::lake: return caves(sized(rng, {36, 44}, {28, 32}), 0.40 - loosen, 4, rng);
	case MineLayout::lava: return caves(sized(rng, {34, 42}, {26, 32}), 0.43 - loosen, 5, rng);
	case MineLayout::abyss: return caves(sized(rng, {32, 40}, {26, 30}), 0.46 - loosen, 5, rng);
	case MineLayout::caves: break;
	}
	return caves(sized(rng, {30, 40}, {24, 30}), 0.44 - loosen, 5, rng);
}
