#pragma once
// What a frame costs the processor. The graphics functions are counted, not carried out: without a graphics chip they
// would run on our own thread and tell nothing about a player's machine.
#include "engine/drawing/view.h"

struct FrameCost {
	double milliseconds = 0, calls = 0, triangles = 0;
};

// The camera walks from the focus to the right, so many tiles high.
struct Outlook {
	vec3 focus;
	float tiles;
	ivec2 size;
};
FrameCost frame_cost(const std::function<void(View&)>& build, const Outlook& outlook,
	const std::function<void(View&, int frame)>& move = {});

// A farm that has just begun, in a window, until App::close(). The mayor has been there: his welcome would hold up
// everything. Null without a window.
class FarmGame* open_game();

void with_window(const std::function<void()>& work);  // something to draw in, for that long
void silence(bool on);                                // the graphics functions; nothing made meanwhile can be seen
