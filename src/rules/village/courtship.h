#pragma once
// From the bouquet to the wedding. What is accepted is noted at once; taking it from the bag is the caller's.
//
//   const Courtship::Answer answer = Courtship::give_bouquet(state, "narae");
//   if (answer.accepted) game.take_from(slot, "bouquet");
#include "state/game_state.h"

namespace Courtship {
struct Answer {
	bool accepted = false;
	std::string words;  // "@{key}"
};
Answer give_bouquet(GameState&, const std::string& villager);
Answer give_pendant(GameState&, const std::string& villager);

void wed(GameState&);  // before a day ends: who is to marry in the morning
}
