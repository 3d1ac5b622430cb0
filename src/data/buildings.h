#pragma once
// What the carpenter builds, the animals that move in, and the achievements.
// Words: "buildings.farm_buildings.<id>", "buildings.animals.<id>" and "buildings.achievements.<id>", each with ".name"
// and ".desc"; "buildings.house_upgrades.<level>.desc".
#include "base/names.h"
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

struct ColourProduce {
	std::string_view colour, produce, large;
};

enum class Home { coop, barn };
template <> struct Names<Home> { static constexpr std::string_view all[] = {"coop", "barn"}; };

struct AnimalKind {
	std::string_view id;
	int price = 0;
	Home home = Home::coop;
	std::string_view building;  // the first that houses it
	int adult_days = 0;
	std::string_view produce, large;  // large: sometimes, from a good friend
	int every = 1;                    // days
	std::string_view tool;            // item that takes it; "": it lies on the floor; "dig": out in the meadow
	std::string_view sound;           // its call; "": none
	List<std::string_view> colours;   // it comes in
	List<ColourProduce> of_colour;
	List<std::string_view> hatch_from;  // eggs; these two only describe, as all animals are bought
	int hatch_days = 0;
};

struct Achievement {
	std::string_view id;
	std::string_view stat;  // what is counted: "money_earned", "friends_at_5", ... or a statistic of the saved game
	int n = 1;              // how many it takes
	bool all = false;       // as many as there are
	std::string_view flag;  // of "flag"
	Amount reward;          // id "": none
};

extern const Table<FarmBuildingKind> FARM_BUILDINGS;
extern const List<HouseUpgrade> HOUSE_UPGRADES;
extern const Table<AnimalKind> ANIMALS;
extern const Table<Achievement> ACHIEVEMENTS;

namespace buildings {
std::string name(std::string_view building);                                     // of FARM_BUILDINGS, for the player
std::vector<std::string_view> buildable(const std::vector<std::string>& owned);  // new ones, and upgrades of these
bool houses(std::string_view building, std::string_view animal);
const HouseUpgrade* next_house_upgrade(int64_t level);  // null at the last
std::string_view product_of(std::string_view animal, bool large, std::string_view colour = "");
}
