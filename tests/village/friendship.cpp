// How friendship grows and how far.
#include "rules/village/friendship.h"

#include <doctest/doctest.h>

TEST_CASE("friendship grows up to the limit of its cause, and a gain never takes anything away") {
	struct Case {
		const char *what, *villager;
		Relation status;
		int64_t before, points, after;
	};
	const Case cases[] = {
		{"a talk", "dasom", Relation::friends, 100, 20, 120},
		{"ten hearts are the most", "dasom", Relation::friends, 2490, 20, 2500},
		{"eight with one who might marry", "narae", Relation::friends, 1990, 20, 2000},
		{"until courted", "narae", Relation::dating, 1990, 20, 2010},
		{"the spouse has fourteen", "narae", Relation::married, 3490, 20, 3500},
		{"raised higher by a scene", "narae", Relation::friends, 2150, 20, 2150},
		{"an insult", "narae", Relation::friends, 2150, -25, 2125},
		{"never below nothing", "dasom", Relation::friends, 10, -25, 0},
	};
	for (const Case& one: cases) {
		CAPTURE(one.what);
		GameState state;
		state.npc_state(one.villager).pts = one.before;
		state.npc_state(one.villager).status = one.status;
		if (one.status == Relation::married) state.spouse = one.villager;
		const int64_t limit = Friendships::cap(state, one.villager);
		CHECK(Friendships::add(state, one.villager, one.points, limit) == one.after - one.before);
		CHECK(state.npc_state(one.villager).pts == one.after);
	}
}
