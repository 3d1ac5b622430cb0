// When each achievement is reached: not one piece earlier, and once.
#include "rules/story/achievements.h"

#include "data/fish.h"
#include "data/museum.h"
#include "data/recipes.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

namespace {
using Reached = void (*)(GameState&, int64_t n);

template <class List> void fill(List& list, int64_t n) {
	for (int64_t i = 0; i < n; ++i) list[fmt::format("{}", i)];
}
template <int64_t hearts> void befriend(GameState& state, int64_t n) {
	state.npc_state("one more").pts = hearts * Friendship::HEART - 1;
	for (int64_t i = 0; i < n; ++i) state.npc_state(fmt::format("{}", i)).pts = hearts * Friendship::HEART;
}

void earn(GameState& state, int64_t n) {
	state.earned = n;
	state.money = 10 * n;
}
void marry(GameState& state, int64_t n) { state.spouse = n > 0 ? "soi" : ""; }
void cook(GameState& state, int64_t n) { fill(state.collections.cooked, n); }
void craft(GameState& state, int64_t n) { fill(state.collections.crafted, n); }
void catch_kinds(GameState& state, int64_t n) { fill(state.collections.fish, n); }
void catch_fish(GameState& state, int64_t n) { state.add_stat("fish", n); }
void catch_legends(GameState& state, int64_t n) { state.add_stat("legendary", n); }
void donate(GameState& state, int64_t n) { state.museum.resize(size_t(n)); }
void dig(GameState& state, int64_t n) { state.mines.deepest = n; }
void help(GameState& state, int64_t n) {
	state.quests_done.resize(3);
	state.add_stat("requests", n - 3);
}
void learn_one(GameState& state, int64_t n) { state.levels[Skill::mining] = n; }
void learn_all(GameState& state, int64_t n) {
	for (const Skill each: {Skill::farming, Skill::fishing, Skill::foraging, Skill::mining}) state.levels[each] = 10;
	state.levels[Skill::combat] = n;
}
void build(GameState& state, int64_t n) { state.house.level = n; }
void restore(GameState& state, int64_t n) { state.set_flag("hall_restored", n > 0); }

bool has(const GameState& state, std::string_view id) {
	return std::find(state.achievements.begin(), state.achievements.end(), id) != state.achievements.end();
}
}

TEST_CASE("an achievement comes with its last piece, and once") {
	const struct {
		const char* id;
		Reached reach;
		int64_t n;
	} cases[] = {{"greenhorn", earn, 15000}, {"cowpoke", earn, 50000}, {"homesteader", earn, 250000},
		{"millionaire", earn, 1000000}, {"first_friend", befriend<5>, 1}, {"networking", befriend<5>, 10},
		{"best_friends", befriend<10>, 1}, {"married", marry, 1}, {"cook", cook, 10}, {"sous_chef", cook, 25},
		{"gourmet", cook, int64_t(COOKING.size())}, {"diy", craft, 15},
		{"craft_master", craft, int64_t(CRAFTING.size())}, {"fisherman", catch_kinds, 10},
		{"master_angler", catch_kinds, int64_t(FISH.size())}, {"mother_catch", catch_fish, 100},
		{"legend", catch_legends, 1}, {"treasure_trove", donate, 40}, {"complete_collection", donate, 70},
		{"the_bottom", dig, 120}, {"gofer", help, 10}, {"singular_talent", learn_one, 10},
		{"master_of_five", learn_all, 10}, {"moving_up", build, 1}, {"local_legend", restore, 1}};
	CHECK(std::size(cases) == ACHIEVEMENTS.size());
	for (const auto& each: cases) {
		CAPTURE(each.id);
		GameState almost = GameState::new_game({}, 7), there = almost;
		each.reach(almost, each.n - 1);
		each.reach(there, each.n);
		Achievements::grant(almost);
		CHECK_FALSE(has(almost, each.id));
		CHECK_FALSE(Achievements::grant(there).empty());
		CHECK(has(there, each.id));
		CHECK(Achievements::grant(there).empty());
	}
}
