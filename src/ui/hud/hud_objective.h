#pragma once
// What to do next: the first steps on the farm, letters, a chest for a full bag, then an open quest.
#include "api/story.h"

struct Objective {
	std::string title, progress;  // texts with their keys
	bool first = false;           // for a newcomer: told also where there is no room for a panel
};

Objective objective(const GameState&, const std::vector<JournalEntry>&, InputMode);
