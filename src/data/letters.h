#pragma once
// The letters that reach the farm's mailbox, in the order in which those of one morning are read.
// Words: "mail.<id>.from", ".title" and ".text"; {name} and {farm} are the player's.
// Grandma's very first one is the title's: "title_screen.intro".
#include "data/letter.h"
#include "data/table.h"
#include "data/words.h"

#include <optional>

struct LetterTime {  // a letter comes on the first morning on which all that is named here holds
	std::optional<Season> season;
	int day = 0;   // of that season
	int year = 0;  // 0: any
	int days = 0;  // played
	int earned = 0;
	std::string_view flag, quest;  // set; done
	Skill skill = Skill::farming;
	int level = 0;  // of that skill
	std::string_view villager;
	int hearts = 0;           // with that villager
	std::string_view unless;  // a flag: once it is set, the letter would only tell what the player has done already
};

struct LetterKind {
	std::string_view id;
	LetterTime when;
	List<Amount> items;
	int money = 0;
	std::string_view recipe, flag;  // taught; set once it was read
};

extern const Table<LetterKind> LETTERS;

namespace letters {
std::optional<Letter> find(std::string_view id);  // as the player reads it
}
