#pragma once
// For the feast of the star a wreath hangs on every door, and fir below the signs.
#include "engine/object.h"
#include "state/map_def.h"

void hang_greens(Object& onto, const MapDef& village);
