#pragma once
// What the carpenter builds. Who moves in: animals.h.
// Words: "buildings.farm_buildings.<id>" with ".name" and ".desc"; "buildings.house_upgrades.<level>.desc".
#include "base/tile.h"
#include "data/table.h"

#include <string>
#include <vector>

constexpr int FARM_WIDTH = 56, FARM_HEIGHT = 44;  // tiles

struct FarmBuildingKind {
	std::string_view id;
	int price = 0;
	List<Amount> in;                // materials
	int days = 3;                   // nights of work
	int capacity = 0;               // animals, or hay in a silo
	std::string_view upgrade_from;  // the building that it replaces
	List<std::string_view> animals;
	List<std::string_view> recipes;  // learnt when it stands
	bool auto_feed = false;          // the silo fills the troughs each morning
};

struct HouseUpgrade {
	int level = 0;
	int price = 0;
	List<Amount> in;
	int days = 3;
	List<std::string_view> recipes;
};

extern const Table<FarmBuildingKind> FARM_BUILDINGS;
extern const List<HouseUpgrade> HOUSE_UPGRADES;

namespace buildings {
std::string name(std::string_view building);                                     // of FARM_BUILDINGS, for the player
std::vector<std::string_view> buildable(const std::vector<std::string>& owned);  // new ones, and upgrades of these
bool houses(std::string_view building, std::string_view animal);
const HouseUpgrade* next_house_upgrade(int64_t level);  // null at the last
}
