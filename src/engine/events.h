#pragma once
// The road of events from the window to the program. Only the loop (app.cpp) uses this.
#include "engine/input.h"

#include <functional>
#include <optional>

union SDL_Event;

namespace Input {
void open(std::function<bool(Stage, const Event&)> program);
void close();
void read(const SDL_Event&, vec2 pixels_per_point);  // to the program, if it concerns one
void end_frame();

std::optional<Event> translate(const SDL_Event&, vec2 pixels_per_point);
}
