#include "ui/hud_objective.h"

#include "data/db.h"
#include "rules/farm/farm_rules.h"

constexpr int64_t EVENING = 1800, FIRST_WEEK = 7;

// Of the first harvest: what the farm still needs for it. Nothing when the player has not begun.
static std::string_view first_crop_step(const GameState& state) {
	const bool has_seeds = std::any_of(state.inventory.begin(), state.inventory.end(),
		[](const Slot& slot) { return slot && DB::category(slot->id) == Category::seeds; });
	const MapState* farm = state.maps.find("farm");
	bool planted = false, thirsty = false, ripe = false;
	if (farm)
		for (const auto& patch: farm->soil) {
			const Soil& soil = patch.second;
			if (!soil.crop) continue;
			planted = true;
			thirsty |= !soil.wet;
			ripe |= FarmRules::is_ripe(*soil.crop);
		}
	if (planted) return ripe ? "harvest" : thirsty ? "water" : "grow";
	if (!has_seeds) return {};
	return farm && !farm->soil.empty() ? "plant" : "till";
}

// A chest takes a free slot to be made, so it is told of before there is none.
static bool needs_chest(const GameState& state) {
	if (state.collections.crafted.contains("chest")) return false;
	const auto end = state.inventory.begin() + std::min<int64_t>(state.backpack, int64_t(state.inventory.size()));
	return std::count(state.inventory.begin(), end, Slot()) <= 2;
}

Objective objective(const GameState& state, const std::vector<JournalEntry>& entries, InputMode mode) {
	const std::string& map = state.location.map;
	if (state.days_played == 1 && map == "farmhouse" && state.stat("steps") < 25) {
		const char* const moves[] = {"@{ui.step_move_keys}", "@{ui.step_move_touch}", "@{ui.step_move_pad}"};
		return {"@{ui.step_outside}", moves[int(mode)], true};
	}
	const bool at_home = map == "farm" || map == "farmhouse", new_here = state.days_played <= FIRST_WEEK;
	if (state.stat("crops") == 0 && state.days_played <= 5 && at_home) {
		const std::string_view step = first_crop_step(state);
		// "It grows while you sleep" sends to bed: by day the village is waiting.
		const bool too_early = step == "grow" && state.time < EVENING && !entries.empty();
		if (!step.empty() && !too_early) return {"@{ui.first_crop}", "@{ui.step." + std::string(step) + "}", true};
	}
	if (new_here && at_home && !state.mailbox.empty()) return {"@{ui.mail_waits}", "@{ui.step.mail}", true};
	if (at_home && needs_chest(state)) return {"@{ui.bag_fills}", "@{ui.step.chest}", new_here};
	if (entries.empty()) return {"@{ui.explore}", "@{ui.ready}"};
	const JournalEntry& first = entries[0];
	return {first.title, first.progress.empty() ? first.desc : first.desc + "  " + first.progress, new_here};
}
