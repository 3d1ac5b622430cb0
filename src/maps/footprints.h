#pragma once
// The ground that each building covers, and where its door is: for maps, models and the farm alike.
#include "data/model_params.h"
#include "data/table.h"

struct Footprint {
	std::string_view id;
	int w = 1, d = 1;   // tiles
	int door = -1;      // its column, counted from the left, in the bottom row; -1: none
	bool sign = false;  // its name hangs over the door: "map_painter.signs.<id>"
	float back = 0;     // the model stands so far behind the middle, to keep stairs and chairs off the street

	Tile size() const { return {w, d}; }
};

extern const Table<Footprint> FOOTPRINTS;  // a new building begins with a row here

// As it is asked for: sites, bridges and strings of lanterns are as long as their params say.
Footprint footprint(std::string_view id, const ModelParams& params = {});
