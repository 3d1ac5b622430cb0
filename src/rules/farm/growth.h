#pragma once
// What a night does to the soil, the crops, the trees and the traps of a map. `state` has the date and weather of the
// morning; the world's new weeds and forage come afterwards (rules/farm/world_gen.h).
#include "state/game_state.h"

#include "base/rng.h"

namespace Growth {
void grow_map(GameState& state, const std::string& map_id, bool new_season, Rng& rng);
}
