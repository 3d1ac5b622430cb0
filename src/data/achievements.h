#pragma once
// The achievements: what each takes, and what comes with it.
// Words: "buildings.achievements.<id>" with ".name" and ".desc".
#include "data/table.h"

struct Achievement {
	std::string_view id;
	std::string_view stat;  // what is counted: "money_earned", "friends_at_5", ... or a statistic of the saved game
	int n = 1;              // how many it takes
	bool all = false;       // as many as there are
	std::string_view flag;  // of "flag"
	Amount reward;          // id "": none
};

extern const Table<Achievement> ACHIEVEMENTS;
