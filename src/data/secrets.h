#pragma once
// What each villager keeps to themselves, and the moment in which the player learns it. Whatever a row leaves out, counts
// always.
// Words: "secrets.<id>.clue", "secrets.<id>.reveal".
#include "data/items.h"
#include "data/words.h"

struct Secret {
	std::string_view id;  // villager
	bool gift = false;    // learnt by giving something, else by talking
	int hearts = 2;       // at least
	List<std::string_view> items;
	List<Category> kinds;
	int quality = 0;  // of the gift, at least
	List<Weather> weather;
	std::optional<Weekday> weekday;
	Range hours = {0, 2600};  // clock times, the last one excluded
	std::string_view not_on;  // a map
	Amount reward;
};

extern const Table<Secret> SECRETS;
