/*
 * A tile keeps its own letter, except that an 'X' belonging to a small outdoor building becomes
 * '=' when most open tiles in and around it are '='.
 */
#include "world/terrain.h"

char Terrain::ground(int col, int row) const {
	constexpr int LARGEST = 9;  // in tiles; houses stand on ground of their own
	const char tile = at(col, row);
	if (tile != 'X' || def.kind != MapKind::outdoor) return tile;
	for (const Building& one: def.buildings) {
		const Tile off{col - one.tile.col, row - one.tile.row};
		if (one.w * one.h > LARGEST || off.col < 0 || off.row < 0 || off.col >= one.w || off.row >= one.h) continue;
		int open = 0, paved = 0;
		for (int y = -1; y <= one.h; ++y)
			for (int x = -1; x <= one.w; ++x) {
				const char beside = at(one.tile.col + x, one.tile.row + y);
				open += beside != 'X', paved += beside == '=';
			}
		// Strictly more than half: 3 of 5 will do, 3 of 6 will not, nor will 0 of 0.
		return 2 * paved > open ? '=' : tile;
	}
	return tile;
}
