#pragma once
// What it costs to faint in the mines.
#include "base/rng.h"
#include "state/game_state.h"

namespace MineFaint {
// The pouch, or else up to three slots of the bag; and a tenth of the money. What exists only once stays. Answers what
// is gone. He has 1 health left; the night is the caller's.
std::vector<ItemCount> pay(GameState&, Rng&);
}
