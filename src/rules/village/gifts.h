#pragma once
// Gifts from day to day: one a day and two a week, more for the spouse and on a birthday.
//
//   if (Gifts::refusal(state, "narae").empty() && game.take_from(slot, stack.id))
//       reply = Gifts::give(state, "narae", stack).reply;
#include "rules/village/taste.h"
#include "state/game_state.h"

namespace Gifts {
bool can_give(std::string_view item);  // no tools, nothing that belongs into a house or onto a finger
std::string_view refusal(const GameState&, const std::string& villager);  // text key; empty: there is room for one more

struct Given {
	Taste taste = Taste::neutral;
	std::string reply;  // "@{key}"
};
Given give(GameState&, const std::string& villager, const Stack& of);  // one piece. Taking it is the caller's
}
