#pragma once
// Somebody who fishes as people do: he sees what happens a little late, guesses where the bar is going, misjudges it, and
// cannot change his mind more than ten times a second.
//
//   PlayedFisher hands(seed);
//   const Reel reel = fight(fish, gear, seed, [&](const Reel& now) { return hands.holds(now, now.seconds()); });
#include "rules/fishing/reel.h"

#include <deque>

class PlayedFisher {
public:
	explicit PlayedFisher(uint64_t seed) : rng(seed) {}
	bool greedy = false;  // goes for a chest as soon as the fish will bear it

	// `now`: seconds of the fight, which need not come in even steps.
	bool holds(const Reel& reel, double now) {
		const bool chest = greedy && reel.treasure_shown && !reel.treasure_caught && reel.progress > 0.45;
		seen.push_back({now, chest ? reel.treasure_center() : reel.fish_center(),
			reel.bar_center() + reel.bar_speed * Reel::HZ * AHEAD});
		while (seen[0].when < now - FISH_LATE) seen.pop_front();
		size_t bar = 0;
		while (seen[bar].when < now - BAR_LATE) ++bar;
		const bool wants = seen[bar].bar_ahead + rng.real(-MISJUDGED, MISJUDGED) > seen[0].fish;
		if (wants != held && now - changed >= MIND) {
			held = wants;
			changed = now;
		}
		return held;
	}

private:
	static constexpr double FISH_LATE = 0.23, BAR_LATE = 0.08, AHEAD = 0.3;  // seconds
	static constexpr double MISJUDGED = 12, MIND = 0.1;
	struct Glance {
		double when, fish, bar_ahead;
	};
	std::deque<Glance> seen;
	Rng rng;
	bool held = false;
	double changed = -1;
};

struct Fights {
	double landed = 0, seconds = 0;  // percent; of the landed ones
};
inline Fights played(std::string_view id, const Gear& gear, int count = 400) {
	const Fish& fish = *FISH.find(id);
	int landed = 0;
	double seconds = 0;
	for (int i = 1; i <= count; ++i) {
		PlayedFisher hands(uint64_t(i) * 31);
		const Reel reel = fight({fish.id, double(fish.difficulty), fish.move, fish.legendary}, gear, uint64_t(i),
			[&](const Reel& now) { return hands.holds(now, now.seconds()); });
		if (reel.caught) {
			++landed;
			seconds += reel.seconds();
		}
	}
	return {100. * landed / count, seconds / std::max(1, landed)};
}
