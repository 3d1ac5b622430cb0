#pragma once
// Saved games to look at screens with.
#include "state/game_state.h"

namespace Sample {
GameState farm(
	bool rich);  // the third day; or else the third year, with a full bag, every recipe and most of the museum
}
