#pragma once
// Which letters reach the farm's mailbox. Each comes once in a game.
#include "state/game_state.h"

namespace Mail {
void deliver(GameState&);  // those of this morning
// For a farm that began before there were letters: those whose day in the first year has gone by.
void deliver_missed(GameState&);
}
