#pragma once
// What falls through the windows of a room onto its floor.
#include "engine/drawing/picture.h"
#include "engine/maths.h"
#include "state/map_def.h"

// How far a beam gets for each tile that it falls, to the right and into the room: the same as in common.glsl.
constexpr vec2 DAY_SLANT(0.42f, 1.6f);

// Into the opacity of the picture that floor_light() draws; the colour is that of the hour (daylight() in common.glsl).
void add_daylight(Picture& floor, const MapDef& room);
