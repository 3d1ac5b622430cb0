/*
 * Holds the farm buildings and house upgrades as constant data, with the questions asked about
 * them: what can be built, who may live where, and which house upgrade is next. Farm buildings
 * form chains through upgrade_from, while house upgrades are found by their level number. The
 * functions keep no state; what the player owns or has reached is passed in.
 */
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
// clang-format on

constexpr auto places = places_of(rows);
}

constinit const Table<FarmBuildingKind> FARM_BUILDINGS(rows, places);
// The lookup matches the level written in each row, not its position, so the numbers must run on
// without a gap.
constinit const List<HouseUpgrade> HOUSE_UPGRADES = {
	{1, 10000, {{"wood", 450}}, 3},
	{2, 50000, {{"hardwood", 150}}, 3},
	{3, 100000, {}, 3, {"cask"}},
};

std::string buildings::name(std::string_view building) {
	return L::t(fmt::format("buildings.farm_buildings.{}.name", building));
}

// Answers in table order and looks at neither price nor materials. With only "coop" owned,
// "big_coop" is offered but "deluxe_coop" is not, since its upgrade_from is "big_coop".
std::vector<std::string_view> buildings::buildable(const std::vector<std::string>& owned) {
	std::vector<std::string_view> ids;
	for (const FarmBuildingKind& building: FARM_BUILDINGS) {
		const std::string_view from = building.upgrade_from;
		if (from.empty() || std::find(owned.begin(), owned.end(), from) != owned.end()) ids.push_back(building.id);
	}
	return ids;
}

// Only the building's own list is read, not that of the one it replaces, so an upgrade must repeat
// the earlier animals, as "big_coop" does with "chicken".
bool buildings::houses(std::string_view building, std::string_view animal) {
	return has(FARM_BUILDINGS[building].animals, animal);
}

// Level 0 gives the upgrade to 1 for 10000; level 3 finds no row for 4 and gives null.
const HouseUpgrade* buildings::next_house_upgrade(int64_t level) {
	for (const HouseUpgrade& upgrade: HOUSE_UPGRADES)
		if (upgrade.level == level + 1) return &upgrade;
	return nullptr;
}
