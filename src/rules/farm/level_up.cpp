#include "rules/farm/level_up.h"

#include "data/recipes.h"

#include <algorithm>

namespace {
// The last one, when an old game holds several.
std::string_view chosen_at(const GameState& state, Skill skill, int64_t level) {
	std::string_view chosen;
	for (const std::string& id: state.professions) {
		const Profession* profession = PROFESSIONS.find(id);
		if (profession && profession->skill == skill && profession->level == level) chosen = profession->id;
	}
	return chosen;
}

std::vector<std::string_view> open_professions(const GameState& state, Skill skill, int64_t level) {
	if (!chosen_at(state, skill, level).empty()) return {};
	const std::string_view parent = level > 5 ? chosen_at(state, skill, 5) : "";
	if (level > 5 && parent.empty()) return {};
	return skills::professions_for(skill, level, parent);
}
}

// It has been shown, and all that it offers is taken.
static void settle(GameState& state, Skill skill, int64_t level) {
	std::erase_if(state.pending_levels, [=](const LevelUp& up) { return up.skill == skill && up.level == level; });
}

static void strengthen(GameState& state, int64_t health) {
	state.max_health += health;
	state.health += health;
}

skills::LevelGain skills::confirm_level(GameState& state, Skill skill, int64_t level) {
	int64_t& confirmed = state.levels[skill];
	// A level is shown again when the game ended before its profession was chosen.
	if (skill == Skill::combat && confirmed < level) strengthen(state, HP_PER_COMBAT_LEVEL);
	confirmed = std::max(confirmed, level);

	const LevelGain gain = {recipes::skill_recipes(skill, int(level)), open_professions(state, skill, level)};
	for (const std::string_view id: gain.recipes) state.recipes.learn(id);
	if (gain.professions.empty()) settle(state, skill, level);
	return gain;
}

bool skills::choose_profession(GameState& state, std::string_view id) {
	const Profession* profession = PROFESSIONS.find(id);
	if (!profession) return false;
	const std::vector<std::string_view> open = open_professions(state, profession->skill, profession->level);
	if (std::find(open.begin(), open.end(), id) == open.end()) return false;
	state.professions.emplace_back(id);
	if (!state.has_profession(profession->effect)) state.professions.emplace_back(profession->effect);
	if (profession->effect == "hp_25") strengthen(state, 25);
	settle(state, profession->skill, profession->level);
	return true;
}
