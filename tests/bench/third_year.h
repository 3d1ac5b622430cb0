#pragma once
// A farm in the summer of its third year, as a player who does everything has it: for figures of a game that was lived.
// tools/years leaves a new one as SEED.farm.
#include "state/game_state.h"

GameState third_year();
