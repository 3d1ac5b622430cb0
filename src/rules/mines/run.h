#pragma once
// One trip through the mines. Each floor further down by ladder makes the streak longer; what is picked up on the way is
// noted in the pouch, though it lies in the bag all along. Who gets out in time is given some of it again, the more the
// longer the streak; who faints loses it.
//
//   MineRun::arrive(state.mines, 7, came_by_ladder);
//   MineRun::pick_up(state.mines, "copper_ore", 3);
//   for (const ItemCount& extra: MineRun::pay_out(state.mines, rng)) ...
#include "base/rng.h"
#include "state/game_state.h"

namespace MineRun {
struct Tier {
	int64_t streak;  // from here on
	double mult;     // what the pouch is worth
};
constexpr Tier STREAK_TIERS[] = {{30, 2.5}, {20, 2.0}, {15, 1.75}, {10, 1.5}, {5, 1.25}};

double mult_for(int64_t streak);        // 1 below the first tier
const Tier* next_tier(int64_t streak);  // null: there is none above
bool at_tier(int64_t streak);           // it has just been reached
std::string mult_text(double);          // "1.25", "2"

void arrive(MineProgress&, int64_t floor, bool one_down);  // one_down: by ladder or staircase, from the floor above
void pick_up(MineProgress&, const std::string& item, int64_t n);
int64_t pouch_count(const MineProgress&);

std::vector<ItemCount> pay_out(MineProgress&, Rng&);  // empties the pouch; the bonus is the caller's to give
std::vector<ItemCount> lose_pouch(GameState&);        // takes what is still in the bag, and tells what that was
}
