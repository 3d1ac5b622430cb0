#pragma once
// The farmhouse grows in the night, and what the player has put into it stays where it stood in the room.
#include "state/game_state.h"

void move_house(GameState&, int64_t from_level);  // to the level that the house has now
