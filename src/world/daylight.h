#pragma once
// What falls through the windows of a room onto its floor.
#include "engine/picture.h"
#include "state/map_def.h"

// Into the opacity of the picture that floor_light() draws; the colour is that of the hour (daylight() in common.glsl).
void add_daylight(Picture& floor, const MapDef& room);
