#pragma once
// The tiles of a map as the scenery reads them. Outdoors the land goes on for SKIRT tiles beyond each edge.
#include "engine/maths.h"
#include "maps/maps.h"

struct Terrain {
	static constexpr int SKIRT = 9;
	static constexpr float BED = -0.62f;   // of rivers, sea and pools
	static constexpr float WATER = -0.1f;  // their surface

	explicit Terrain(const MapDef& map) : def(map), skirt(map.kind == MapKind::outdoor ? SKIRT : 0) {}

	const MapDef& def;
	int skirt;

	char at(int col, int row) const {  // the letters are told in maps/maps.h
		if (skirt) {
			col = std::clamp(col, 0, def.width - 1);
			row = std::clamp(row, 0, def.height - 1);
		}
		const char tile = Maps::tile(def, {col, row});
		// A mooring post stands in the water, not on an island of its own.
		const char above = tile == 'X' ? Maps::tile(def, {col, row - 1}) : tile;
		return above == 'w' && Maps::tile(def, {col, row + 1}) == 'w' ? above : tile;
	}
	bool wet(int col, int row) const { return Maps::WATER.find(at(col, row)) != std::string_view::npos; }
	bool near_water(int col, int row) const {
		return wet(col + 1, row) || wet(col - 1, row) || wet(col, row + 1) || wet(col, row - 1);
	}
	// The same, but below benches, lamps and wells what lies around them, and paving before the whole width of steps.
	char ground(int col, int row) const;
	bool before_door(int col, int row) const;  // to which a way leads
	bool paved(int col, int row) const {
		const char tile = ground(col, row);
		return tile == '=' || tile == '-';
	}
	// Lies on the bed: water, pools, and the ground below a landing stage or a bridge.
	bool low(int col, int row) const {
		const char tile = at(col, row);
		if (tile != '-') return tile == 'l' || wet(col, row);
		return near_water(col, row) || (flows_below(col, row, 1, 0) && flows_below(col, row, -1, 0)) ||
			   (flows_below(col, row, 0, 1) && flows_below(col, row, 0, -1));
	}
	bool flows_below(int col, int row, int right, int down) const {  // the planks end over water, that way
		for (int i = 0; i < 9 && at(col, row) == '-'; ++i) {
			col += right;
			row += down;
		}
		return wet(col, row);
	}
	void each(auto&& call) const {  // row by row, all that is drawn
		for (int row = -skirt; row < def.height + skirt; ++row)
			for (int col = -skirt; col < def.width + skirt; ++col) call(col, row);
	}
};
