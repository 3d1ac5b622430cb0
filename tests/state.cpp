#include "state/ctx.h"
#include "state/res.h"
#include "state/summary.h"

#include <doctest/doctest.h>

TEST_CASE("a saved game is written as it was read") {
	GameState state;
	MapState& farm = state.map_state("farm");
	farm.objects.set({9, 1}, Tree{.k = "pine", .s = Tree::STUMP, .hp = 5});
	farm.objects.set({2, 4}, Placed{.id = "chest", .items = Slots{Stack{"hoe", 1, 0, {.lv = 0}}, {}}});
	farm.objects.set({1, 1}, Rock{.drops = {{"stone", 1}}, .xp = {{Skill::mining, 5}}, .params = {.c = "ff0000"}});
	farm.soil.set({3, 3}, Soil{.wet = true, .crop = Crop{.id = "parsnip", .need = 4}});
	farm.crows = {{3, 3}};
	state.flags.bought_once = {"rare_seed"};
	state.set_flag("new_game");
	state.stats.monsters.set("slime", 3);
	state.shipped_today = {{Stack{"parsnip", 3, 1}, 120}};
	state.horse = Horse{.name = "Star"};
	const std::string text = state.to_json();
	std::optional<GameState> again = GameState::from_json(text);
	CHECK((again && again->to_json() == text));
}
