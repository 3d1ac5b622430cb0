#pragma once
// A place on a map: whole column (x, to the right) and row (y, toward the viewer).
// One tile is one unit of the world; the middle of a tile lies at (col + 0.5, 0, row + 0.5).
#include <cstddef>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct Tile {
	int col = 0, row = 0;

	friend bool operator==(Tile a, Tile b) { return a.col == b.col && a.row == b.row; }
	friend bool operator!=(Tile a, Tile b) { return !(a == b); }
	friend bool operator<(Tile a, Tile b) { return a.row != b.row ? a.row < b.row : a.col < b.col; }
	friend Tile operator+(Tile a, Tile b) { return {a.col + b.col, a.row + b.row}; }
	friend Tile operator-(Tile a, Tile b) { return {a.col - b.col, a.row - b.row}; }
};

// "col,row": how a tile is written in saved maps.
std::string to_key(Tile tile);
std::optional<Tile> tile_from_key(std::string_view text);

template <> struct std::hash<Tile> {
	size_t operator()(Tile tile) const noexcept {
		return size_t(uint32_t(tile.col)) * 0x9E3779B97F4A7C15u ^ size_t(uint32_t(tile.row)) * 0xC2B2AE3D27D4EB4Fu;
	}
};
