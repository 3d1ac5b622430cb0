#pragma once
// What the player has achieved, each once.
#include "data/achievements.h"
#include "state/game_state.h"

namespace Achievements {
bool is_met(const GameState&, const Achievement&);
std::vector<const Achievement*> grant(GameState&);  // those that are new; what they bring is the caller's
}
