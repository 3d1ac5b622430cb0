#include "stages/trade.h"

#include "data/museum.h"
#include "data/recipes.h"

GameState Sample::third_day() {
	GameState game = GameState::new_game({.name = "Mina", .farm = "Stonebrook"}, 7);
	game.day = game.days_played = 3;
	game.time = 1130;
	game.money = 640;
	size_t free = 0;
	for (const Stack& stack: {Stack{"leek", 3}, Stack{"daffodil", 2, 1}, Stack{"wood", 48}, Stack{"geode", 2}}) {
		while (game.inventory[free]) ++free;
		game.inventory[free] = stack;
	}
	return game;
}

GameState Sample::third_year() {
	GameState game = third_day();
	game.year = 3;
	game.season = Season::summer;
	game.day = 17;
	game.days_played = 269;
	game.money = 1'284'650;
	game.backpack = 36;
	game.flags.bought_once = {"backpack24", "backpack36"};
	game.mines.deepest = 120;
	for (const Skill skill: {Skill::farming, Skill::fishing, Skill::mining}) game.levels[skill] = 9;
	for (const Recipe& recipe: COOKING) game.recipes.cooking.emplace_back(recipe.id);
	for (const Recipe& recipe: CRAFTING) game.recipes.crafting.emplace_back(recipe.id);
	for (const std::string_view id: COLLECTION)
		if (game.museum.size() < 45) {
			game.museum.emplace_back(id);
			game.collections.found[std::string(id)] = 1;
		}
	game.stats.counts["star_token"] = 1250;
	const Stack more[] = {{"melon", 120, 2}, {"blueberry", 340, 1}, {"starfruit", 24, 3},
		{"wine", 36, 0, {.src = "grape"}}, {"cheese", 18, 2}, {"diamond", 3}, {"copper_ore", 210}, {"iron_bar", 14},
		{"sturgeon", 2, 2}, {"lobster", 5}, {"salad", 6}, {"truffle", 9, 1}, {"hot_pepper", 44}, {"poppy", 12, 1},
		{"hardwood", 85}, {"omni_geode", 7}, {"frozen_geode", 3}, {"solar_essence", 31}, {"large_egg", 12, 3},
		{"honey", 8}, {"wool", 11}, {"corn", 5, 2}, {"prismatic_shard", 1}, {"fire_quartz", 2}, {"wood", 99},
		{"stone", 640}};
	size_t free = 0;
	for (const Stack& stack: more) {
		while (free < GameState::SLOTS && game.inventory[free]) ++free;
		if (free < GameState::SLOTS) game.inventory[free] = stack;
	}
	return game;
}
