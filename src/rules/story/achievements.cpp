#include "rules/story/achievements.h"

#include "data/fish.h"
#include "data/museum.h"
#include "data/recipes.h"

static int64_t friends_at(const GameState& state, int64_t hearts) {
	return std::count_if(state.npc.begin(), state.npc.end(),
		[=](const auto& one) { return one.second.pts >= hearts * Friendship::HEART; });
}

static int64_t level(const GameState& state, bool highest) {
	int64_t found = state.level(Skill::farming);
	for (const Skill skill: {Skill::fishing, Skill::foraging, Skill::mining, Skill::combat})
		found = highest ? std::max(found, state.level(skill)) : std::min(found, state.level(skill));
	return found;
}

bool Achievements::is_met(const GameState& state, const Achievement& one) {
	const std::string_view kind = one.stat;
	const Collections& all = state.collections;
	const auto reaches = [&](size_t have, size_t whole) { return have >= (one.all ? whole : size_t(one.n)); };
	if (kind == "flag") return state.flag(std::string(one.flag));
	if (kind == "married") return !state.spouse.empty();
	if (kind == "cooked_kinds") return reaches(all.cooked.size(), COOKING.size());
	if (kind == "crafted_kinds") return reaches(all.crafted.size(), CRAFTING.size());
	if (kind == "fish_kinds") return reaches(all.fish.size(), FISH.size());
	if (kind == "donated") return reaches(state.museum.size(), COLLECTION.size());

	const int64_t have = kind == "money_earned"       ? state.earned
						 : kind == "friends_at_5"     ? friends_at(state, 5)
						 : kind == "friends_at_10"    ? friends_at(state, 10)
						 : kind == "fish_caught"      ? state.stat("fish")
						 : kind == "legendary_caught" ? state.stat("legendary")
						 : kind == "deepest_floor"    ? state.mines.deepest
						 : kind == "quests_done"      ? int64_t(state.quests_done.size()) + state.stat("requests")
						 : kind == "max_skill"        ? level(state, true)
						 : kind == "min_skill"        ? level(state, false)
						 : kind == "house_level"      ? state.house.level
													  : state.stat(std::string(kind));
	return have >= one.n;
}

std::vector<const Achievement*> Achievements::grant(GameState& state) {
	std::vector<const Achievement*> fresh;
	auto& known = state.achievements;
	for (const Achievement& one: ACHIEVEMENTS) {
		if (std::find(known.begin(), known.end(), one.id) != known.end() || !is_met(state, one)) continue;
		known.emplace_back(one.id);
		fresh.push_back(&one);
	}
	return fresh;
}
