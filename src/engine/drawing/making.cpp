#include "engine/drawing/making.h"

#include "engine/window.h"

#include <chrono>

constexpr double MOMENT = 0.01;  // seconds of a frame; what is begun is also done
constexpr double SLOW = 1;       // seconds until all was there
constexpr double CALM = 0.4;     // seconds since the player did something
constexpr int BEHIND = 3;        // so many frames later a page hears that its drawing lags

namespace Making {
static bool real_time = false, missing = true;
static int rests = 0;  // so many of the next frames
static double begun = 0, spent = 0, waited = 0;
static double hand = 0, last_end = 0, last_length = 0;

static double now() {
	return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

void run(bool on) {
	real_time = on;
	missing = true;
	begun = now();
	waited = 0;
}
bool running() { return real_time; }

void new_frame() {
	if (missing) waited += now() - begun;
	begun = now();
	spent = rests > 0 ? MOMENT : 0;
	rests = std::max(rests - 1, 0);
	missing = false;
}

bool has_time() {
	if (!real_time) return true;
	return spent < MOMENT && (now() - hand > CALM || now() - last_end > 3 * last_length);
}
void touched() { hand = now(); }
void hurry() { hand = 0; }
void missed() { missing = true; }
bool done() { return !missing; }
bool is_slow() { return waited > SLOW; }

Step::Step() : begun(now()) {}
Step::~Step() {
	last_end = now();
	last_length = last_end - begun;
	spent += last_length;
}
void Step::all_of_it() {
	spent += MOMENT;
	rests = Platform::build() == Platform::Build::web ? BEHIND : 0;
}
}
