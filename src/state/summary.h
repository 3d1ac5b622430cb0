#pragma once
// What a night brought, for the screen between two days and for the modules.
#include "state/game_state.h"

struct MarketBonus {
	Goods group = Goods::crops;
	double mult = 1.0;
	int64_t bonus = 0;
};

struct ContestStarts {};
struct ContestWeek {
	int64_t week_player = 0, week_rival = 0;  // after tonight
	Weekday weekday = Weekday::mon;           // that ended
	std::optional<ContestResult> result;      // on Sundays
};
using ContestNews = std::variant<std::monostate, ContestStarts, ContestWeek>;

struct Occasion {
	enum Kind { festival, birthday, heart } kind = festival;  // heart: a friend close to the next one
	std::string of;                                           // text key of the festival's name, or villager id
};

struct Preview {        // of the coming day
	int64_t ripe = 0;   // crops and fruit on all maps
	int64_t ready = 0;  // machines
	Weather weather = Weather::sun;
	std::optional<Occasion> occasion;
};

struct Summary {
	std::vector<Shipped> shipped;       // in the order of the bin
	OrderedMap<Goods, int64_t> groups;  // value of each kind, in the order in which they came
	int64_t total = 0, base_total = 0;  // with and without the market's bonus
	MarketBonus market;
	std::vector<LevelUp> levels;
	std::vector<std::string> messages;         // finished words
	bool passed_out = false, fainted = false;  // who faints in the mines has passed out, too
	int64_t money_lost = 0;                    // for all of that
	ContestNews rival;
	std::optional<Construction> built;  // a farm building finished tonight
	Preview tomorrow;
};
