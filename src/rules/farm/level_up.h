#pragma once
// What a new level brings. The day's levels are confirmed at night, one by one; until then they only wait.
#include "state/game_state.h"

#include "data/skills.h"

namespace skills {
struct LevelGain {
	std::vector<std::string_view> recipes;      // all that this level teaches, also what was known before
	std::vector<std::string_view> professions;  // one of them may be chosen now
};
LevelGain confirm_level(GameState&, Skill, int64_t level);

// False when that one is not to be had: another was chosen for this level, or it follows a profession not taken.
bool choose_profession(GameState&, std::string_view id);
}
