#pragma once
// The pictures that effects show over heads. Only effects.cpp includes this.
#include "engine/drawing/drawing.h"
#include "world/effects/effects.h"

const Drawing& emote_drawing(Emote);
const Drawing& star_drawing();  // white, to be tinted
