#pragma once
// A fight as it is played: the reel's even steps out of uneven frames, with a moment before and after.
#include "rules/fishing/reel.h"

class Fight {
public:
	static constexpr float INTRO = 0.3f, OUTRO = 0.6f,
						   PERFECT = 0.8f;  // seconds; the last is added for a perfect catch

	Fight(const Hooked& fish, const Gear& gear, uint64_t seed) : reel(fish, gear, seed) {}
	void advance(double seconds, bool holds);

	Reel reel;
	enum State : uint8_t { intro, play, outro, over } state = intro;
	float since = 0, clock = 0;         // seconds in this state; in all
	bool held = false, pulled = false;  // pulled: by a press of its own, not only by the one that hooked the fish

	float outro_length() const { return OUTRO + (reel.caught && reel.perfect ? PERFECT : 0); }
	// Between the last two steps, as much of the next one as has passed already.
	double bar_top() const { return bar_before + (reel.bar_pos - bar_before) * part; }
	double fish_center() const { return fish_before + (reel.fish_center() - fish_before) * part; }

	std::vector<Reel::Event> events;  // of this frame
	int ticks = 0;                    // of the reel, in this frame

private:
	void step(bool holds);
	double owed = 0, part = 1;  // of a step
	double bar_before = reel.bar_pos, fish_before = reel.fish_center();
	int in_row = 0;
	bool let_go = false;
};
