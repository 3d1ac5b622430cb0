#include "world/land/terrain.h"

bool Terrain::before_door(int col, int row) const {
	constexpr int DEEP = 2, ASIDE = 1;
	if (def.kind != MapKind::outdoor || def.tillable) return false;
	return std::any_of(def.doors.begin(), def.doors.end(), [&](const Door& door) {
		const Tile off = Tile{col, row} - door.tile;
		return off.row >= 0 && off.row <= DEEP && std::abs(off.col) <= ASIDE &&
			   at(door.tile.col, door.tile.row + 1) == '=';
	});
}

char Terrain::ground(int col, int row) const {
	constexpr int LARGEST = 9;  // in tiles; houses stand on ground of their own
	const char tile = at(col, row);
	if ((tile == '.' || tile == ',' || tile == 'X') && before_door(col, row)) return '=';
	if (tile != 'X' || def.kind != MapKind::outdoor) return tile;
	for (const Building& one: def.buildings) {
		const Tile off{col - one.tile.col, row - one.tile.row};
		if (one.w * one.h > LARGEST || off.col < 0 || off.row < 0 || off.col >= one.w || off.row >= one.h) continue;
		int open = 0, paved = 0;
		for (int y = -1; y <= one.h; ++y)
			for (int x = -1; x <= one.w; ++x) {
				const char beside = at(one.tile.col + x, one.tile.row + y);
				open += beside != 'X';
				paved += beside == '=';
			}
		return 2 * paved > open ? '=' : tile;
	}
	return tile;
}
