/*
 * Lists the achievements as constant data and offers them to the rest of the program as one table.
 * Each row names the statistic that is counted and its goal: n where it is written, 1 where it is
 * left out, or everything there is where .all is set. A row without a reward keeps the empty id
 * that means none.
 */
#include "data/achievements.h"

// clang-format off
static constexpr Achievement rows[] = {
	{.id = "greenhorn", .stat = "money_earned", .n = 15000},
	{.id = "cowpoke", .stat = "money_earned", .n = 50000, .reward = {"cowboy_hat"}},
	{.id = "homesteader", .stat = "money_earned", .n = 250000},
	{.id = "millionaire", .stat = "money_earned", .n = 1000000},
	{.id = "first_friend", .stat = "friends_at_5"},
	{.id = "networking", .stat = "friends_at_5", .n = 10},
	{.id = "best_friends", .stat = "friends_at_10"},
	{.id = "married", .stat = "married"},
	{.id = "cook", .stat = "cooked_kinds", .n = 10},
	{.id = "sous_chef", .stat = "cooked_kinds", .n = 25},
	{.id = "gourmet", .stat = "cooked_kinds", .all = true},
	{.id = "diy", .stat = "crafted_kinds", .n = 15},
	{.id = "craft_master", .stat = "crafted_kinds", .all = true},
	{.id = "fisherman", .stat = "fish_kinds", .n = 10, .reward = {"straw_hat"}},
	{.id = "master_angler", .stat = "fish_kinds", .all = true},
	{.id = "mother_catch", .stat = "fish_caught", .n = 100},
	{.id = "legend", .stat = "legendary_caught"},
	{.id = "treasure_trove", .stat = "donated", .n = 40},
	{.id = "complete_collection", .stat = "donated", .all = true},
	{.id = "the_bottom", .stat = "deepest_floor", .n = 120},
	{.id = "gofer", .stat = "quests_done", .n = 10},
	{.id = "singular_talent", .stat = "max_skill", .n = 10},
	{.id = "master_of_five", .stat = "min_skill", .n = 10},
	{.id = "moving_up", .stat = "house_level"},
	{.id = "local_legend", .stat = "flag", .flag = "hall_restored", .reward = {"flower_crown"}},
};
// clang-format on

static constexpr auto places = places_of(rows);
// constinit makes the compiler refuse a table that would need work at startup, so static
// initialisers elsewhere can read it in any order. The places are computed from the rows, so a new
// row needs no second entry.
constinit const Table<Achievement> ACHIEVEMENTS(rows, places);
