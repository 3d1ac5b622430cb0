#pragma once
// The story's quests in the saved game. A quest is open, done, or has not begun; it is done once.
//
//   for (const std::string& id: Quests::count(state, Goal::gather, "copper_bar", 2))  // those that have all they need
//       if (const StoryQuest* quest = Quests::finish(state, id)) reward(*quest);      // null: it was done meanwhile
#include "data/quests.h"
#include "state/game_state.h"

namespace Quests {
bool begin(GameState&, std::string_view id);          // false: it is open, done, or unknown
void lay_out_again(GameState&);                       // lost things that are nowhere: the mines may keep some
std::vector<std::string_view> due(const GameState&);  // those that begin by themselves, and have not
bool is_met(const GameState&, const StoryQuest&);     // by what stands on the farm already
std::vector<std::string> count(GameState&, Goal, std::string_view target, int64_t n = 1);
const StoryQuest* finish(GameState&, std::string_view id);  // books its money and flag; its items are the caller's
const StoryQuest* awaiting(const GameState&, std::string_view item);  // the open one that waits for this lost item

// What the player finds first in the journal and on the HUD: how to sell, while that is new, then another each morning. A
// harvest that only needs time comes last.
const Quest* first(const GameState&);
void turn_page(GameState&);  // in the morning

enum class Field { empty, growing, ripe };
Field field_for(const GameState&, const StoryQuest&);  // how far the crop of a harvest is
}
