#pragma once
// The running program: one window, one loop, and a Program that can be thrown away and built anew.
#include "engine/drawing/picture.h"
#include "engine/input.h"

#include <functional>
#include <memory>

// All that the program is, built by its constructor.
class Program {
public:
	virtual ~Program() = default;
	virtual bool event(Stage, const Event&) { return false; }  // true: taken
	virtual void frame(double seconds) = 0;                    // real time since the last one, at most 0.25
	virtual void draw() = 0;                                   // onto the window
	virtual bool put_away() {
		return true;
	}  // nobody may come back: keep what was done, at once. False: it is not kept
	virtual bool go_on_unseen(double /*seconds*/) { return false; }  // after that, in a hidden page. False: all is done
};

namespace App {
struct Opening {
	const char* title = "";
	ivec2 size{1280, 720};  // at first; a page decides for itself
};
using Make = std::function<std::unique_ptr<Program>()>;

int run(Opening, Make);  // until the program quits; what main() returns
void restart();          // after this frame: a new Program in the place of this one
void quit();             // after this frame

int frames_per_second();
// Drawing calls of the last frame: Graphics::last_frame().

// Frame by frame, for tests and pictures.
bool open(Opening, Make);                     // false after a sentence in the log: no display, no graphics
bool step(double seconds, bool draw = true);  // false when the program wants to end
Picture picture();                            // of the window as it is now; no time passes
void close();
}
