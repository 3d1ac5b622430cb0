#pragma once
// Everything that grows. A crop's harvest is the item of the same id, except for those of wild seeds.
#include "data/table.h"
#include "data/words.h"

#include <vector>

enum class CropStyle { rosette, tuber, bushy, vine, fruiting, berry_bush, stalk, flower, ground };

struct CropLook {
	CropStyle style = CropStyle::rosette;
	std::string_view leaf;  // colour, six hexadecimal digits
	double height = 0.4;    // full-grown, in tiles
	double produce = 1.0;   // size of the items on the ripe plant
};

struct CropBonus {  // comes with a harvest, now and then
	std::string_view id;
	double chance = 0.0;
	Range n = {1, 1};
};

struct CropKind {
	std::string_view id, seed;
	List<Season> seasons;  // it dies in the others, outdoors
	List<int> phases;      // nights that each takes
	int regrow = 0;        // nights to the next harvest; 0: the first takes the plant
	Range yield = {1, 1};
	double extra = 0.0;    // chance of one more, tried again after each success
	bool trellis = false;  // blocks the way
	bool giant = false;    // nine ripe ones may grow into one
	bool scythe = false;   // harvested by scythe only
	bool flower = false;
	CropBonus bonus;
	List<std::string_view> yields_from;  // wild seeds: each harvest is one of these
	CropLook look;
};

struct FruitTreeKind {
	std::string_view id, sapling, fruit;
	Season season = Season::spring;  // in which it bears; in the greenhouse always
	int days = 28;                   // nights before it bears
	int max_fruit = 3;               // hanging at once
};

struct WildTreeKind {
	std::string_view id, seed;
	std::string_view tap;  // what a tapper draws
	int tap_days = 7;
	double grow_chance = 0.2;  // each night outside winter
};

extern const Table<CropKind> CROPS;
extern const Table<FruitTreeKind> FRUIT_TREES;
extern const Table<WildTreeKind> WILD_TREES;

struct Fertiliser {  // what it does to the soil, by item id
	std::string_view id;
	int quality = 0;         // 1 to 3, better harvests
	int speed = 0;           // percent of the nights saved
	double stays_wet = 0.0;  // chance, each night
};
extern const Table<Fertiliser> FERTILISERS;

// An unknown crop needs no days and is never in season. Which crop or tree a seed grows stands with the seed (ITEMS).
namespace crops {
int64_t days_to_mature(std::string_view crop);
int64_t days_with_speedup(std::string_view crop, int64_t percent);  // at least 1
bool in_season(std::string_view crop, Season season);
}
