#pragma once
// Where the day comes into a room: through the windows of its back wall, between the boards of a barn, through a hole in
// the roof.
#include "engine/maths.h"
#include "state/map_def.h"

#include <optional>
#include <vector>

struct Gap {
	float x, low, high;  // its middle along the wall, and from where to where it reaches
	float half;          // of its width
	bool panes = false;  // with bars between them
};
std::vector<Gap> openings(const MapDef& room);

struct RoofHole {
	vec2 at, half;  // where its light lies on the floor, and half its size
};
std::optional<RoofHole> roof_hole(const MapDef& room);

// The boards of a wall so long, and the gaps that some have beside them, from the wall's left end.
constexpr float BARN_BOARD = 0.24f;
std::vector<Gap> board_gaps(float length);
