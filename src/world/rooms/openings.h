#pragma once
// Where the day comes into a room: through the windows of its back wall, and between the boards of a barn.
#include "state/map_def.h"

#include <vector>

struct Opening {
	float x, low, high;  // its middle along the wall, and from where to where it reaches
	float half;          // of its width
	bool panes = false;  // with bars between them
};
std::vector<Opening> openings(const MapDef& room);

// The boards of a wall so long, and the gaps that some have beside them, from the wall's left end.
constexpr float BARN_BOARD = 0.24f;
std::vector<Opening> board_gaps(float length);
