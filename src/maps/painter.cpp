/*
 * Strokes write letters into the rows of `def`, buildings and props stamp solid tiles over them,
 * and `finish` tidies the grid and moves the map out, which leaves the painter spent. A later
 * stroke covers an earlier one unless `only_over` holds it back, so the order of calls shapes the
 * map. Strokes may run over the edge, as `set_tile` drops what lies outside.
 */
#include "maps/painter.h"

#include "base/rounding.h"
#include "maps/maps.h"

namespace {
bool has(std::string_view letters, char letter) { return letters.find(letter) != std::string_view::npos; }
}

Painter::Painter(int width, int height, char ground, uint64_t seed) : rng(seed) {
	def.width = width;
	def.height = height;
	def.rows.assign(size_t(height), std::string(size_t(width), ground));
}

char Painter::tile(Tile place) const { return Maps::tile(def, place); }

void Painter::set_tile(char letter, Tile place) {
	if (place.col >= 0 && place.col < def.width && place.row >= 0 && place.row < def.height)
		def.rows[size_t(place.row)][size_t(place.col)] = letter;
}

void Painter::paint(char letter, Tile place, std::string_view only_over) {
	if (only_over.empty() || has(only_over, tile(place))) set_tile(letter, place);
}

void Painter::rect(char letter, Tile from, int w, int h) {
	for (int row = from.row; row < from.row + h; ++row)
		for (int col = from.col; col < from.col + w; ++col) set_tile(letter, {col, row});
}

void Painter::outline(char letter, Tile from, int w, int h) {
	rect(letter, from, w, 1);
	rect(letter, {from.col, from.row + h - 1}, w, 1);
	rect(letter, from, 1, h);
	rect(letter, {from.col + w - 1, from.row}, 1, h);
}

void Painter::ellipse(char letter, const Round& round, std::string_view only_over) {
	for (int row = int(round.y - round.ry - 2); row < int(round.y + round.ry + 3); ++row)
		for (int col = int(round.x - round.rx - 2); col < int(round.x + round.rx + 3); ++col) {
			// Measured at the middle of the tile, hence the 0.5. `wave` stays between -1 and 1, so
			// a `ragged` of 0.12 moves the limit between 0.88 and 1.12.
			const double dx = (col + 0.5 - round.x) / round.rx, dy = (row + 0.5 - round.y) / round.ry;
			const double wave = 0.5 * std::sin(1.7 * col + 0.9 * row) + 0.5 * std::sin(0.6 * col - 1.3 * row);
			if (dx * dx + dy * dy <= 1 + wave * round.ragged) paint(letter, {col, row}, only_over);
		}
}

void Painter::line(char letter, Tile from, Tile to, int thickness, std::string_view only_over) {
	const Tile way = to - from;
	// One step per tile of the longer side leaves no gaps. `by` is at least 1, so a line from a
	// tile to itself does not divide by zero and still paints one dab.
	const int steps = std::max(std::abs(way.col), std::abs(way.row)), by = std::max(1, steps);
	for (int i = 0; i <= steps; ++i) {
		const Tile middle{int(round_half_away(from.col * by + way.col * i, by)),
			int(round_half_away(from.row * by + way.row * i, by))};
		for (int row = -((thickness - 1) / 2); row <= thickness / 2; ++row)
			for (int col = -((thickness - 1) / 2); col <= thickness / 2; ++col)
				paint(letter, middle + Tile{col, row}, only_over);
	}
}

void Painter::border(char letter, int depth, int ragged) {
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			const int inside = std::min({col, row, def.width - 1 - col, def.height - 1 - row});
			// Runs from 0 to 4, so a quarter of it times `ragged` adds between 0 and `ragged` to
			// the depth. With depth 1 and `ragged` 2 the outermost ring is always painted and
			// nothing beyond the third.
			const double wave = std::sin(0.7 * col + 0.3 * row) + std::sin(0.9 * row - 0.2 * col) + 2;
			if (inside < depth + int(wave * 0.25 * ragged)) set_tile(letter, {col, row});
		}
}

void Painter::scatter(char letter, int tries, const TileArea& area, std::string_view only_over) {
	// A try that lands on a letter outside `only_over` is lost, not repeated, so `tries` is the
	// most that can appear.
	for (int i = 0; i < tries; ++i) {
		const int64_t col = rng.whole(area.from.col, area.to.col);
		const int64_t row = rng.whole(area.from.row, area.to.row);
		paint(letter, {int(col), int(row)}, only_over);
	}
}

Building& Painter::building(std::string_view id, Tile place, std::string_view to, ModelParams params) {
	Building building = Maps::building(id, place, std::move(params));
	// Blocks the whole footprint first, then the door is cut back out of it. The two tiles below
	// turn to path only where ground, trees or bushes lie, so water and other buildings stay.
	rect('X', place, building.w, building.h);
	if (building.door && !to.empty()) {
		const Tile door = *building.door;
		set_tile('=', door);
		paint('=', door + Tile{0, 1}, ".,:TB");
		paint('=', door + Tile{0, 2}, ".,:TB");
		def.doors.push_back({door, std::string(to)});
	}
	return def.buildings.emplace_back(std::move(building));
}

Prop& Painter::prop(std::string_view id, Tile place, ModelParams params, bool solid, int w, int h) {
	if (solid)
		for (int row = 0; row < h; ++row)
			for (int col = 0; col < w; ++col)
				if (const Tile at = place + Tile{col, row}; !has(Maps::WATER, tile(at)))
					set_tile(def.kind == MapKind::outdoor ? 'X' : 'x', at);
	return def.props.emplace_back(Prop{std::string(id), place, std::move(params), w, h});
}

Spot& Painter::spot(SpotKind kind, Tile place) { return def.spots.emplace_back(Spot{place, kind}); }

void Painter::warp(const TileArea& edge, std::string_view to, Tile at, Facing facing) {
	def.warps.push_back({edge, std::string(to), at, facing});
	const Tile inward = Maps::inward_step(edge, def.width, def.height);
	for (int depth = 0; depth < 3; ++depth)
		for (int row = edge.from.row; row <= edge.to.row; ++row)
			for (int col = edge.from.col; col <= edge.to.col; ++col) {
				const Tile place{col + inward.col * depth, row + inward.row * depth};
				// Tiles that can be walked on already keep their letter; only what blocks the way
				// becomes path.
				if (Maps::base_solid(def, place)) set_tile('=', place);
			}
}

void Painter::anchors(std::initializer_list<std::pair<std::string_view, Tile>> all) {
	for (const auto& [name, place]: all) def.anchors.set(std::string(name), place);
}

MapDef Painter::finish() {
	std::vector<Tile> free;
	for (const auto& [name, place]: def.anchors) free.push_back(place);
	for (const Building& building: def.buildings)
		if (building.door) free.push_back(*building.door + Tile{0, 1});
	// Must come before `fill_pockets`, since a tree cleared here can open the way to ground behind
	// it.
	for (const Tile place: free)
		for (const Tile beside: {Tile{0, 0}, Tile{-1, 0}, Tile{1, 0}, Tile{0, -1}, Tile{0, 1}})
			paint('.', place + beside, "TB");
	if (def.kind == MapKind::outdoor) fill_pockets();
	return std::move(def);
}

// Otherwise finds appear in them that the player sees and never reaches.
void Painter::fill_pockets() {
	std::vector<std::string> reached(size_t(def.height), std::string(size_t(def.width), 0));
	std::vector<Tile> open;
	const auto reach = [&](Tile place) {
		// The solid test also guards the index after it: the search steps over the edge, and only
		// `base_solid` answering true there keeps it inside `reached`.
		if (Maps::base_solid(def, place) || reached[size_t(place.row)][size_t(place.col)]) return;
		reached[size_t(place.row)][size_t(place.col)] = 1;
		open.push_back(place);
	};
	// Warps are the only starting points, so they must be laid before `finish`; an outdoor map
	// without one would have all its open ground turned to trees.
	for (const Warp& warp: def.warps) reach(warp.rect.from);
	while (!open.empty()) {
		const Tile place = open.back();
		open.pop_back();
		for (const Tile step: {Tile{-1, 0}, Tile{1, 0}, Tile{0, -1}, Tile{0, 1}}) reach(place + step);
	}
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col)
			if (!reached[size_t(row)][size_t(col)] && !Maps::base_solid(def, {col, row})) set_tile('T', {col, row});
}
