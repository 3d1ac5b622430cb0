#pragma once
// Letters, quests and the cooking show. Boards, plaques and the museum are spots: see Module::use_spot.
#include "api/module.h"

struct CookingShow {
	std::string recipe, line;
};

struct JournalEntry {
	std::string title, desc, progress, reward;  // texts; progress and reward may be empty
};

class Story {
public:
	virtual ~Story() = default;
	virtual std::optional<Letter> letter(const std::string& /*id*/) { return {}; }
	virtual void on_letter_read(const std::string& /*id*/) {}
	virtual void on_harvest(const std::string& /*crop*/) {}
	virtual std::optional<CookingShow> cooking_show() { return {}; }          // today's
	virtual std::vector<JournalEntry> journal_entries() const { return {}; }  // open quests, the oldest first
};
