#pragma once
// The graphics chip as a whole. Call start() once a context is current, and again when the browser gave a new one.
#include <cstdint>
#include <string>

namespace Graphics {
void start();
void stop();                    // before the context goes: from then on nothing is given back to the chip
unsigned generation();          // counts contexts: what was made in an older one is gone. 0 without a context
bool embedded();                // OpenGL ES or a page
bool by_processor();            // there is no chip: pictures should be small
bool compiles_aside();          // the driver goes on with shaders while others are begun, and tells when one is done
bool bright_targets();          // pictures may hold more than white: needed for glow
void set_bright_targets(bool);  // to try out how it looks without

struct Counts {
	int calls = 0;
	int64_t triangles = 0;
};
Counts& counts();  // since the last new_frame()
Counts last_frame();
void new_frame();

// Where shaders and pictures are found; the folder of the game.
void set_folder(std::string path);
const std::string& folder();
}
