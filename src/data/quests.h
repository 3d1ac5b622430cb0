#pragma once
// The story's quests, and the requests that the board in the town square draws from.
// Words: "quests.story.<id>.title" and ".desc"; "quests.board.<row>.title" and ".desc", which may hold {npc}, {item},
// {count} and {reward}; "quests.board.4.monsters.<family>".
#include "data/goals.h"
#include "data/table.h"
#include "data/words.h"

// It lies on a map as soon as the quest begins; handing it over ends the quest.
struct LostItem {
	std::string_view item, map, near;  // near: anchor
};

struct StoryQuest {
	std::string_view id;
	Goal goal = Goal::harvest;
	std::string_view target;  // "": any
	int count = 1;

	int money = 0;  // the reward
	List<Amount> items;
	std::string_view flag;

	// It begins by itself on that day, or once the flag is set. The others follow one, or begin with the game.
	int after_days = 0;  // played
	std::string_view after_flag;
	List<std::string_view> next;
	LostItem lost;
};

struct RequestKind {
	std::string_view type;                             // as RequestType in the saved game
	List<std::string_view> npcs;                       // who may ask for it
	int days = 2;                                      // to do it in
	Range count;                                       // of what is cheap; of the rest one is enough
	int times = 0, least = 0;                          // reward: so many times the worth, and at least that
	int per = 0;                                       // reward for each monster
	List<std::string_view> items[count_of<Season>()];  // by season
	List<std::string_view> anytime;                    // instead of those
	List<std::string_view> monsters;                   // families
	bool from_mines = false;                           // nobody asks for it before they are open
};

extern const Table<StoryQuest> STORY;
extern const List<RequestKind> REQUESTS;
