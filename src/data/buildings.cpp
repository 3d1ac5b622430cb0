#include "data/buildings.h"

#include "data/l10n.h"

#include <algorithm>

namespace {
// clang-format off
constexpr FarmBuildingKind rows[] = {
	{.id = "coop", .price = 4000, .in = {{"wood", 300}, {"stone", 100}}, .days = 3, .capacity = 4, .animals = {"chicken"}},
	{.id = "big_coop", .price = 10000, .in = {{"wood", 400}, {"stone", 150}}, .days = 2, .capacity = 8, .upgrade_from = "coop", .animals = {"chicken", "duck"}, .recipes = {"incubator"}},
	{.id = "deluxe_coop", .price = 20000, .in = {{"wood", 500}, {"stone", 200}}, .days = 2, .capacity = 12, .upgrade_from = "big_coop", .animals = {"chicken", "duck", "rabbit"}, .recipes = {"auto_grabber"}, .auto_feed = true},
	{.id = "barn", .price = 6000, .in = {{"wood", 350}, {"stone", 150}}, .days = 3, .capacity = 4, .animals = {"cow"}},
	{.id = "big_barn", .price = 12000, .in = {{"wood", 450}, {"stone", 200}}, .days = 2, .capacity = 8, .upgrade_from = "barn", .animals = {"cow", "goat"}, .recipes = {"heater"}},
	{.id = "deluxe_barn", .price = 25000, .in = {{"wood", 550}, {"stone", 300}}, .days = 2, .capacity = 12, .upgrade_from = "big_barn", .animals = {"cow", "goat", "sheep", "pig"}, .auto_feed = true},
	{.id = "silo", .price = 100, .in = {{"stone", 100}, {"clay", 10}, {"copper_bar", 5}}, .days = 3, .capacity = 240},
	{.id = "well", .price = 1000, .in = {{"stone", 75}}, .days = 2},
	{.id = "stable", .price = 10000, .in = {{"hardwood", 100}, {"iron_bar", 5}}, .days = 2, .capacity = 1},
	{.id = "shed", .price = 15000, .in = {{"wood", 300}}, .days = 2},
};

constexpr AnimalKind animals[] = {
	{.id = "chicken", .price = 800, .home = Home::coop, .building = "coop", .adult_days = 3, .produce = "egg", .large = "large_egg", .every = 1, .sound = "cluck", .colours = {"white", "brown"}, .of_colour = {{"brown", "brown_egg", "large_brown_egg"}}, .hatch_from = {"egg", "large_egg", "brown_egg", "large_brown_egg"}, .hatch_days = 9},
	{.id = "duck", .price = 1200, .home = Home::coop, .building = "big_coop", .adult_days = 5, .produce = "duck_egg", .large = "duck_feather", .every = 2, .sound = "quack", .hatch_from = {"duck_egg"}, .hatch_days = 9},
	{.id = "rabbit", .price = 8000, .home = Home::coop, .building = "deluxe_coop", .adult_days = 6, .produce = "wool", .large = "rabbit_foot", .every = 4},
	{.id = "cow", .price = 1500, .home = Home::barn, .building = "barn", .adult_days = 5, .produce = "milk", .large = "large_milk", .every = 1, .tool = "milk_pail", .sound = "moo", .colours = {"white", "brown"}},
	{.id = "goat", .price = 4000, .home = Home::barn, .building = "big_barn", .adult_days = 5, .produce = "goat_milk", .large = "large_goat_milk", .every = 2, .tool = "milk_pail", .sound = "baa"},
	{.id = "sheep", .price = 8000, .home = Home::barn, .building = "deluxe_barn", .adult_days = 4, .produce = "wool", .large = "wool", .every = 3, .tool = "shears", .sound = "baa"},
	{.id = "pig", .price = 16000, .home = Home::barn, .building = "deluxe_barn", .adult_days = 10, .produce = "truffle", .large = "truffle", .every = 1, .tool = "dig", .sound = "oink"},
};

constexpr Achievement achievements[] = {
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

constexpr auto places = places_of(rows);
constexpr auto animal_places = places_of(animals);
constexpr auto achievement_places = places_of(achievements);
}

constinit const Table<FarmBuildingKind> FARM_BUILDINGS(rows, places);
constinit const Table<AnimalKind> ANIMALS(animals, animal_places);
constinit const Table<Achievement> ACHIEVEMENTS(achievements, achievement_places);
constinit const List<HouseUpgrade> HOUSE_UPGRADES = {
	{1, 10000, {{"wood", 450}}, 3},
	{2, 50000, {{"hardwood", 150}}, 3},
	{3, 100000, {}, 3, {"cask"}},
};

std::string buildings::name(std::string_view building) {
	return L::t(fmt::format("buildings.farm_buildings.{}.name", building));
}

std::vector<std::string_view> buildings::buildable(const std::vector<std::string>& owned) {
	std::vector<std::string_view> ids;
	for (const FarmBuildingKind& building: FARM_BUILDINGS) {
		const std::string_view from = building.upgrade_from;
		if (from.empty() || std::find(owned.begin(), owned.end(), from) != owned.end()) ids.push_back(building.id);
	}
	return ids;
}

bool buildings::houses(std::string_view building, std::string_view animal) {
	return has(FARM_BUILDINGS[building].animals, animal);
}

const HouseUpgrade* buildings::next_house_upgrade(int64_t level) {
	for (const HouseUpgrade& upgrade: HOUSE_UPGRADES)
		if (upgrade.level == level + 1) return &upgrade;
	return nullptr;
}

std::string_view buildings::product_of(std::string_view id, bool large, std::string_view colour) {
	const AnimalKind& animal = ANIMALS[id];
	for (const ColourProduce& other: animal.of_colour)
		if (other.colour == colour) return large ? other.large : other.produce;
	return large ? animal.large : animal.produce;
}
