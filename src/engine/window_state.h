#pragma once
// What the loop (app.cpp) and the calls of window.h share.
#include "engine/maths.h"

struct SDL_Window;

namespace Window {
extern SDL_Window* handle;
vec2 pixels_per_point();  // the system counts in points where the display is dense
void forget();            // before the window closes
}
