#pragma once
// What the game remembers of one map.
#include "state/map_object.h"

struct Crop {
	std::string id;
	int64_t grown = 0;       // watered nights
	int64_t need = 1;        // nights until it is ripe
	bool dead = false;       // the season changed
	bool harvested = false;  // grows its next fruit
	bool regrowing = false;
	Extra extra = {};
	void fields(auto& io) {
		io("id", id), io("d", grown), io("need", need), io("dead", dead, false), io("harvested", harvested, false);
		io("regrowing", regrowing, false), io.rest(extra);
	}
};

struct Soil {
	bool wet = false;        // watered today
	std::string fertiliser;  // item id, empty: none
	std::optional<Crop> crop;
	Extra extra = {};
	void fields(auto& io) { io("w", wet), io("f", fertiliser), io("c", crop), io.rest(extra); }
};

struct MapState {
	MapObjects objects;
	OrderedMap<Tile, Soil> soil;
	OrderedMap<Tile, std::string> floor;  // item id of the path that lies there
	bool visited = false;                 // false until the map is first filled
	std::vector<Tile> crows;              // farm only: the crops they sit on this morning
	Extra extra = {};
	void fields(auto& io) {
		io("objects", objects), io("soil", soil), io("floor", floor), io("visited", visited);
		io("crows", crows, std::vector<Tile>()), io.rest(extra);
	}
};
