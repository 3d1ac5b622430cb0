#include "rules/fishing/reel.h"

#include "data/skills.h"

#include <algorithm>
#include <cmath>
#include <utility>

// ---- the column
constexpr double FISH_SPAN = 548, FISH_MAX = 532;  // how far down a target may lie, and the fish itself

// ---- the bar
constexpr double BAR_BASE = 96, SHORTEST_BAR = 48, LONGEST_BAR = 508;
constexpr double GRAVITY = 0.25, IN_BAR_GRAVITY = 0.6;  // calmer while it holds the fish
constexpr double MAX_RISE = 11, MAX_FALL = 12.5;
constexpr double BOUNCE = 2.0 / 3, LEAD_BOUNCE = 0.1, FELT_BOUNCE = 2.5;
constexpr double INSET = 14;  // of the bar's ends, which hold nothing
constexpr double ENDS = 4;    // so near to an end of the column the bar also holds what lies beyond it

// ---- the catch, each step
constexpr double GAIN = 0.002, LOSS = 0.003, TRAP_LOSS = 0.002;
constexpr double TREASURE_GAIN = 0.0135, TREASURE_DECAY = 0.01, TREASURE_GROWTH = 0.1;

// ---- the fish
constexpr double DRIFT_RAMP = 0.01, DRIFT_MAX = 0.5;
constexpr double EDGE_RESTLESS = 4, LEGEND_SPEED = 1.2, LEGEND_RATE = 1.2;

Reel::Reel(const Hooked& fish, const Gear& gear, uint64_t seed)
	: has_treasure(gear.treasure),
	  rng(seed),
	  difficulty(std::clamp(fish.difficulty, 1.0, 150.0)),
	  move(fish.move),
	  eager(fish.legendary ? LEGEND_RATE : 1),
	  swift(fish.legendary ? LEGEND_SPEED : 1),
	  trap(gear.trap),
	  lead(gear.lead),
	  tutorial(gear.tutorial) {
	const double level = double(std::clamp<int64_t>(gear.level, 0, 20));
	bar_h = std::clamp(BAR_BASE + level * skills::BAR_PX_PER_FISHING_LEVEL + gear.bar_bonus, SHORTEST_BAR, LONGEST_BAR);
	bar_pos = floor();
	fish_pos = FISH_MAX;
	treasure_timer = rng.real(1, 3);  // drawn in any case, so that a chest changes nothing of the fish
	pick_target(false);
}

bool Reel::contains(double centre) const {
	const bool below_top = centre >= bar_pos + INSET, above_end = centre <= bar_pos + bar_h - INSET;
	return (below_top && above_end) || (below_top && bar_pos >= floor() - ENDS) || (above_end && bar_pos <= ENDS);
}

void Reel::step(bool press) {
	events.clear();
	if (done) return;
	++steps;
	move_fish();
	const bool was_in_bar = std::exchange(in_bar, contains(fish_center()));
	move_bar(press);
	if (has_treasure) move_treasure();
	count(was_in_bar);
}

// ---- the fish
bool Reel::at_edge() const { return fish_pos >= FISH_MAX - 1 || fish_pos <= 1; }

bool Reel::goes_up(double roll) const { return fish_pos >= FISH_MAX - 1 || (fish_pos > 1 && roll < 0.5); }

void Reel::pick_target(bool push_off) {
	const int64_t more = rng.whole(10, 44);
	const double share = push_off && at_edge() ? 0.99 : std::min(99.0, difficulty + double(more)) / 100;
	const int64_t low = -int64_t(fish_pos), high = int64_t(FISH_SPAN - fish_pos) - 1;
	fish_target = fish_pos + double(rng.whole(low, std::max(low, high))) * share;
}

void Reel::dash(int64_t farthest_up, int64_t farthest_down) {
	const bool up = goes_up(rng.real());
	fish_target = fish_pos + double(up ? rng.whole(-farthest_up, -52) : rng.whole(50, farthest_down));
}

void Reel::drift_on() {
	if (move == FishMove::floater) drift = std::max(drift - DRIFT_RAMP, -DRIFT_MAX);
	if (move == FishMove::sinker) drift = std::min(drift + DRIFT_RAMP, DRIFT_MAX);
}

void Reel::move_fish() {
	const bool smooth = move == FishMove::smooth;
	const double restless = at_edge() ? EDGE_RESTLESS : 1;
	const double roll = rng.real();
	if (roll < difficulty * (smooth ? 20 : 1) / 4000 * eager * restless && (!smooth || fish_target == NO_TARGET))
		pick_target(true);
	drift_on();
	if (fish_target != NO_TARGET && std::abs(fish_target - fish_pos) > 3) {
		const double delay = double(rng.whole(10, 29)) + 100 - std::min(100.0, difficulty);
		fish_speed += ((fish_target - fish_pos) / delay * swift - fish_speed) / 5;
	} else if (!smooth && rng.chance(difficulty / 2000 * eager)) {
		dash(100, 100);
	} else {
		fish_target = NO_TARGET;  // it glides on
	}
	if (move == FishMove::dart && rng.chance(difficulty / 1000 * eager)) {
		const int64_t reach = 100 + 2 * int64_t(difficulty);
		dash(reach, reach);
	}
	// A leap far beyond the surface ends as none at all.
	fish_target = std::clamp(fish_target, NO_TARGET, FISH_MAX);
	fish_pos = std::clamp(fish_pos + fish_speed + drift, 0.0, FISH_MAX);
	if ((move == FishMove::sinker && fish_pos >= FISH_MAX) || (move == FishMove::floater && fish_pos <= 0)) drift = 0;
}

// ---- the bar
void Reel::move_bar(bool press) {
	const bool above_floor = bar_pos < floor();
	if (press && (bar_pos <= 0 || !above_floor)) bar_speed = 0;
	const double pull = (press ? -GRAVITY : GRAVITY) * (in_bar ? IN_BAR_GRAVITY : 1);
	bar_speed = std::clamp(bar_speed + pull, -MAX_RISE, MAX_FALL);
	bar_pos += bar_speed;
	if (bar_pos > floor()) {
		bar_pos = floor();
		impact = bar_speed;
		bar_speed = -impact * BOUNCE * (lead ? LEAD_BOUNCE : 1);
		if (above_floor && impact > FELT_BOUNCE) events.push_back(bounce);
	} else if (bar_pos < 0) {
		bar_pos = bar_speed = 0;
	}
}

// ---- the chest
void Reel::place_treasure() {
	if (bar_pos > 274) {
		treasure_pos = double(rng.whole(8, std::max<int64_t>(8, int64_t(bar_pos) - 21)));
	} else {
		const int64_t low = std::min<int64_t>(500, int64_t(bar_pos + bar_h));
		treasure_pos = low < 499 ? double(rng.whole(low, 499)) : 499;
	}
	treasure_shown = true;
	events.push_back(treasure_show);
}

void Reel::move_treasure() {
	treasure_timer -= 1 / HZ;
	if (treasure_timer > 0) return;
	if (!treasure_shown) place_treasure();
	if (!treasure_caught) treasure_scale = std::min(treasure_scale + TREASURE_GROWTH, 1.0);
	treasure_in_bar = contains(treasure_center());
	if (treasure_caught) {
		treasure_scale = std::max(treasure_scale - TREASURE_GROWTH, 0.0);
	} else if (!treasure_in_bar) {
		treasure_level = std::max(treasure_level - TREASURE_DECAY, 0.0);
	} else if ((treasure_level = std::min(treasure_level + TREASURE_GAIN, 1.0)) >= 1) {
		treasure_caught = true;
		events.push_back(treasure);
	}
}

// ---- the catch
void Reel::count(bool was_in_bar) {
	if (in_bar) {
		progress += GAIN;
	} else {
		perfect = false;
		++out_steps;
		if (!tutorial) progress -= trap ? TRAP_LOSS : LOSS;
	}
	if (in_bar != was_in_bar) events.push_back(in_bar ? enter : leave);
	progress = std::clamp(progress, 0.0, 1.0);
	caught = progress >= 1;
	done = caught || progress <= 0;
	if (done) events.push_back(caught ? landed : escaped);
}

int64_t Reel::quality_for(bool perfect, int64_t level, Rng& rng) {
	const int64_t lowest = 1 + std::clamp<int64_t>(level, 0, 20) / 2;
	const int64_t roll = rng.whole(lowest, std::max<int64_t>(lowest, 5)), luck = rng.whole(-10, 10);
	const double size = 0.8 * double(roll) / 5 * (1 + double(luck) / 100);
	return std::min<int64_t>((size < 0.33 ? 0 : size < 0.66 ? 1 : 2) + perfect, 3);
}
