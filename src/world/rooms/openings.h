#pragma once
// Where the day comes into a room: through the windows of its back wall, and between the boards of a barn.
#include "state/map_def.h"

#include <vector>

struct Gap {
	float x, low, high;  // its middle along the wall, and from where to where it reaches
	float half;          // of its width
	bool panes = false;  // with bars between them
};
std::vector<Gap> openings(const MapDef& room);

// The boards of a wall so long, and the gaps that some have beside them, from the wall's left end.
constexpr float BARN_BOARD = 0.24f;
std::vector<Gap> board_gaps(float length);
