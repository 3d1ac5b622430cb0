#pragma once
// The people of Quenmoor.
#include "data/table.h"
#include "data/words.h"

struct Birthday {
	Season season = Season::spring;
	int day = 0;  // 0: none
};

struct Villager {
	std::string_view id;
	Birthday birthday;
	bool social = true;    // counts as a friend
	bool romance = false;  // can be courted and married
};

extern const Table<Villager> VILLAGERS;
