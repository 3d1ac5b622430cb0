#pragma once
// All that a villager's friendship gains or loses goes through here.
//
//   Friendships::add(state, "narae", 20, Friendships::cap(state, "narae"));   // a talk
//   Friendships::add(state, "dasom", 150, Friendships::MOST);                 // her axe has come back
#include "state/game_state.h"

namespace Friendships {
constexpr int64_t MOST = 3500, HALL = 2500;  // limits for what is rare: returned things, scenes, the hall's blessing

// How far everyday life leads: 8 hearts with somebody who might marry and is not courted, 14 with the spouse, else 10.
int64_t cap(const GameState&, const std::string& villager);

// A gain never lowers what already lies above the limit; a loss ends at 0. Answers how much it was.
int64_t add(GameState&, const std::string& villager, int64_t points, int64_t limit);
}
