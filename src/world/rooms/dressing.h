#pragma once
// What makes a room lived in: what lies on its furniture, hangs on its walls and lies about on its floor, by who lives
// there. One table tells it all (dressing_table.cpp), and one model shows it. Nobody can take any of it, and nobody bumps
// into it: the farmhouse, which its farmer furnishes, has none.
#include "engine/drawing/mesh.h"
#include "state/map_def.h"
#include "world/land/floor_light.h"

struct Dressing {
	// What it is: of rooms/things.h, a piece of furniture or an item. Where: on furniture from its middle, to the right and
	// to the front; on a wall its column or row, and its height; on the floor column and row.
	struct Thing {
		std::string_view what;
		float x = 0, y = 0, turn = 0, size = 1;
	};
	struct Row {
		std::string_view room, on;  // furniture, or "back", "left", "right" (walls), or "floor"
		int which;  // of several alike, counted from 1, or the column at which an inner wall has its face; 0: each
		std::initializer_list<Thing> things;
	};
	static const std::span<const Row> TABLE;

	struct Placed {
		const Thing* thing;
		std::string_view on;
		mat4 at;
	};
	std::vector<Placed> things;
	ModelRef model;  // null: a bare room
	std::vector<FloorLamp> lamps;
	std::vector<mat4> flames;  // frames whose third axis points to where they are seen from
	std::vector<vec4> fires;   // open ones: their foot and their size
};

Dressing dressing(const MapDef& room);
