#pragma once
// The ground that each building covers, and where its door is.
#include "data/table.h"

struct Footprint {
	std::string_view id;
	int w = 3, d = 3;   // tiles
	int door = -1;      // its column, counted from the left, in the bottom row; -1: none
	bool sign = false;  // its name hangs over the door: "map_painter.signs.<id>"
};

extern const Table<Footprint> FOOTPRINTS;
