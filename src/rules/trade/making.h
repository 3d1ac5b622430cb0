#pragma once
// Crafting and cooking: what a recipe takes from the bag.
//
//   if (Making::make(state, here, recipe) == Making::Answer::done) game.hand_over({std::string(recipe.id), recipe.out});
#include "data/recipes.h"
#include "state/game_state.h"

namespace Making {
enum class Answer { done, unknown, no_kitchen, lacks, no_room };

bool is_dish(const Recipe&);
bool has_all(const Slots& bag, const Recipe&);
Answer can_make(const GameState&, std::string_view map, const Recipe&);
// Takes the goods and counts what is made. What comes of it is the caller's to hand over.
Answer make(GameState&, std::string_view map, const Recipe&);
}
