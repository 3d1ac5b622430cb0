#pragma once
// Bridges: planks of a map in a full rectangle, with land at both ends and water along both sides. What else is made of
// planks is a landing stage (deck_pieces.cpp).
#include "world/tiles/piece_list.h"

struct Bridge {
	static std::vector<Bridge> all(const MapDef& def);

	bool holds(Tile at) const {
		return at.col >= from.col && at.row >= from.row && at.col < from.col + columns && at.row < from.row + rows;
	}
	void add_to(PieceList& list) const;

	Tile from;
	int columns, rows;
	bool down;  // one walks over it down the map, not across
};
