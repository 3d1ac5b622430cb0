#pragma once
// What the village museum collects, and how it says thank you for a growing collection.
// Words: "museum.milestones.<row>.text".
#include "data/table.h"

struct Milestone {
	int count = 0;  // of different finds
	Amount gift;    // id "": none
	std::string_view recipe, flag;
};

extern const List<std::string_view> COLLECTION;  // as they stand on the shelves: 32 artifacts, 26 minerals, 12 gems
extern const List<Milestone> MILESTONES;         // the last one: all
