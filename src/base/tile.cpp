/*
 * Writes a tile as "col,row" and reads it back, refusing text with anything missing or left over.
 */
#include "base/tile.h"

#include <charconv>

std::string to_key(Tile tile) {
	// Two numbers of at most 11 characters, sign included, and the comma take 23.
	char text[24];
	char* end = std::to_chars(text, text + 11, tile.col).ptr;
	*end++ = ',';
	end = std::to_chars(end, text + sizeof text, tile.row).ptr;
	return std::string(text, end);
}

std::optional<Tile> tile_from_key(std::string_view text) {
	Tile tile;
	const char* const end = text.data() + text.size();
	const auto [comma, first_error] = std::from_chars(text.data(), end, tile.col);
	if (first_error != std::errc() || comma == end || *comma != ',') return std::nullopt;
	const auto [last, second_error] = std::from_chars(comma + 1, end, tile.row);
	if (second_error != std::errc() || last != end) return std::nullopt;
	return tile;
}
