#include "entities/fishing/fight.h"

constexpr double LONGEST_FRAME = 0.1;  // a stall slows the fight down, and skips nothing
constexpr int MOST_STEPS = 8;
constexpr int TICK = 10;  // steps in a row with the fish inside

void Fight::step(bool holds) {
	bar_before = reel.bar_pos;
	fish_before = reel.fish_center();
	reel.step(holds);
	events.insert(events.end(), reel.events.begin(), reel.events.end());
	in_row = reel.in_bar ? in_row + 1 : 0;
	if (in_row == TICK) {
		++ticks;
		in_row = 0;
	}
}

void Fight::advance(double seconds, bool holds) {
	events.clear();
	ticks = 0;
	if (state == over) return;
	seconds = std::clamp(seconds, 0.0, LONGEST_FRAME);
	clock += float(seconds);
	since += float(seconds);
	held = holds;
	let_go |= !holds;
	pulled |= let_go && holds;
	if (state == play) {
		owed += seconds * Reel::HZ;
		for (int steps = 0; owed >= 1 && !reel.done; owed -= 1)
			if (++steps <= MOST_STEPS) step(holds);
		part = reel.done ? 1 : owed;
		if (reel.done) {
			state = outro;
			since = 0;
		}
	} else if (state == intro && since >= INTRO) {
		state = play;
		since = 0;
	} else if (state == outro && since >= outro_length()) {
		state = over;
	}
}
