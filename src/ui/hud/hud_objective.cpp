#include "ui/hud/hud_objective.h"

#include "data/db.h"
#include "rules/farm/farm_rules.h"
#include "rules/story/quests.h"

constexpr int64_t EVENING = 1800, LATE = 2100, FIRST_NIGHTS = 2, FIRST_WEEK = 7;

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

// A day ends in bed, which a newcomer has to be told: at home in the evening, when the crop has had its water, and
// wherever he is when it grows late.
static const char* bed_step(const GameState& state, std::string_view crop_step) {
	if (state.days_played > FIRST_NIGHTS) return nullptr;
	const bool indoors = state.location.map == "farmhouse", late = state.time >= LATE;
	const bool waiting = crop_step == "water" || crop_step == "harvest";
	if (indoors) return late || (state.time >= EVENING && !waiting) ? "@{ui.step.bed}" : nullptr;
	return late ? "@{ui.step.home}" : nullptr;
}

// What the quest's own words don't say: that its crop is ripe; or, as long as nobody has been greeted, where the village
// is and how one talks.
static const char* next_step(const GameState& state, bool at_home) {
	const Quest* const quest = Quests::first(state);
	const StoryQuest* const told = quest ? STORY.find(quest->id) : nullptr;
	if (!told) return nullptr;
	if (Quests::field_for(state, *told) == Quests::Field::ripe) return "@{ui.step.harvest}";
	if (told->goal != Goal::talk_all || quest->n > 0) return nullptr;
	return at_home ? "@{ui.step.village}" : "@{ui.step.talk}";
}

Objective objective(const GameState& state, const std::vector<JournalEntry>& entries, InputMode mode) {
	const std::string& map = state.location.map;
	if (state.days_played == 1 && map == "farmhouse" && state.stat("steps") < 25) {
		const char* const moves[] = {"@{ui.step_move_keys}", "@{ui.step_move_touch}", "@{ui.step_move_pad}"};
		static_assert(std::size(moves) == count_of<InputMode>());
		return {"@{ui.step_outside}", moves[int(mode)], true};
	}
	const bool at_home = map == "farm" || map == "farmhouse", new_here = state.days_played <= FIRST_WEEK;
	const bool growing = state.stat("crops") == 0 && state.days_played <= 5;
	const std::string_view step = growing && at_home ? first_crop_step(state) : "";
	if (const char* const where = bed_step(state, step)) return {"@{ui.bedtime}", where, true};
	if (!step.empty()) {
		// "It grows while you sleep" sends to bed: by day the village is waiting.
		const bool too_early = step == "grow" && state.time < EVENING && !entries.empty();
		if (!too_early) return {"@{ui.first_crop}", "@{ui.step." + std::string(step) + "}", true};
	}
	if (new_here && at_home && !state.mailbox.empty()) return {"@{ui.mail_waits}", "@{ui.step.mail}", true};
	if (new_here && at_home && needs_chest(state)) return {"@{ui.bag_fills}", "@{ui.step.chest}", true};
	if (entries.empty()) return {"@{ui.explore}", "@{ui.ready}"};
	const JournalEntry& first = entries[0];
	if (const char* const how = next_step(state, at_home)) return {first.title, how, new_here};
	return {first.title, first.progress.empty() ? first.desc : first.desc + "  " + first.progress, new_here};
}
