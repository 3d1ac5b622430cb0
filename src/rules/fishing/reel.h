#pragma once
// The fight with a hooked fish. The water is a column: the fish swims in it by its nature, and a bar rises while the
// player holds and falls while he lets go. With the fish inside the bar the catch fills, with the fish outside it drains.
//
//   Reel reel({.id = "pike", .difficulty = 60, .move = FishMove::dart}, {.level = 4}, seed);
//   while (!reel.done) reel.step(fisher.holds(reel));   // 60 steps are a second
//   if (reel.caught) quality = Reel::quality_for(reel.perfect, 4, rng);
//
// The same seed, fish, gear and presses make the same fight on every machine. Lengths are units of the column, counted
// from its top; speeds are units a step, positive downward.
#include "data/fish.h"

struct Hooked {
	std::string_view id;
	double difficulty = 30;  // 1 to 150
	FishMove move = FishMove::mixed;
	bool legendary = false;  // faster and more restless
};

struct Gear {           // what the player brings to the fight
	int64_t level = 0;  // of fishing, 0 to 20
	double bar_bonus = 0;
	bool trap = false;      // the catch drains more slowly
	bool lead = false;      // the bar hardly bounces
	bool tutorial = false;  // nothing drains
	bool treasure = false;  // a chest comes up
};

class Reel {
public:
	static constexpr double HZ = 60;  // steps a second
	static constexpr double TRACK = 568;
	static constexpr double FISH_OFFSET = 24;  // from the place of fish or chest to its centre
	static constexpr double START = 0.3;       // of the catch

	Reel(const Hooked&, const Gear&, uint64_t seed);
	void step(bool press);

	double fish_center() const { return fish_pos + FISH_OFFSET; }
	double bar_center() const { return bar_pos + bar_h / 2; }
	double treasure_center() const { return treasure_pos + FISH_OFFSET; }
	bool contains(double centre) const;  // the bar holds what has its centre there

	// 0 to 3, of a fish that was landed
	static int64_t quality_for(bool perfect, int64_t level, Rng&);

	// ---- the fight so far
	double progress = START;             // 0: it got away; 1: landed
	bool in_bar = true, perfect = true;  // perfect: it never left the bar
	bool done = false, caught = false;
	int64_t steps = 0, out_steps = 0;
	double seconds() const { return double(steps) / HZ; }

	double bar_h = 0, bar_pos = 0, bar_speed = 0;  // bar_pos: of its upper edge
	double fish_pos = 0, fish_speed = 0;
	double impact = 0;  // speed at which the bar last met the floor

	const bool has_treasure;
	double treasure_pos = 0, treasure_scale = 0, treasure_level = 0;  // level: how much of it is collected
	bool treasure_shown = false, treasure_in_bar = false, treasure_caught = false;

	enum Event : uint8_t { bounce, treasure_show, treasure, enter, leave, escaped, landed };
	std::vector<Event> events;  // of the last step

private:
	static constexpr double NO_TARGET = -1;
	bool at_edge() const;
	bool goes_up(double roll) const;
	double floor() const { return TRACK - bar_h; }
	void pick_target(bool push_off);
	void dash(int64_t farthest_up, int64_t farthest_down);
	void drift_on();
	void move_fish();
	void move_bar(bool press);
	void place_treasure();
	void move_treasure();
	void count(bool was_in_bar);

	Rng rng;
	double difficulty, fish_target = NO_TARGET, drift = 0, treasure_timer = 0;
	FishMove move;
	double eager, swift;  // factors of a legendary fish
	bool trap, lead, tutorial;
};

// A whole fight at once. `holds` is asked before each step.
template <class Holds>
Reel fight(const Hooked& fish, const Gear& gear, uint64_t seed, Holds&& holds, double at_most = 60) {
	Reel reel(fish, gear, seed);
	while (!reel.done && reel.seconds() < at_most) reel.step(holds(reel));
	return reel;
}
