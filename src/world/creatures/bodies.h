#pragma once
// The recipes of all creatures. Only kinds.cpp names them.
#include "world/creatures/rig.h"

void draw_cow(Rig&);
