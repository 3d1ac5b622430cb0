#include "rules/trade/making.h"

#include "state/inventory.h"

#include <algorithm>

// One after the other, as two of them may ask for the same thing.
static bool take_all(Slots& bag, const Recipe& recipe) {
	return std::all_of(recipe.in.begin(), recipe.in.end(),
		[&](const Ingredient& each) { return Inventory::remove(bag, each.key, each.n); });
}

bool Making::is_dish(const Recipe& recipe) { return COOKING.contains(recipe.id); }

bool Making::has_all(const Slots& bag, const Recipe& recipe) {
	Slots rest = bag;
	return take_all(rest, recipe);
}

Making::Answer Making::can_make(const GameState& state, std::string_view map, const Recipe& recipe) {
	if (!state.recipes.knows(recipe.id)) return Answer::unknown;
	if (is_dish(recipe) && map != "farmhouse") return Answer::no_kitchen;
	if (!has_all(state.inventory, recipe)) return Answer::lacks;
	const int64_t room = Inventory::space_for(state.inventory, recipe.id, 0, {}, state.backpack);
	return room < recipe.out ? Answer::no_room : Answer::done;
}

Making::Answer Making::make(GameState& state, std::string_view map, const Recipe& recipe) {
	const Answer answer = can_make(state, map, recipe);
	if (answer != Answer::done) return answer;
	take_all(state.inventory, recipe);
	const std::string id(recipe.id);
	(is_dish(recipe) ? state.collections.cooked : state.collections.crafted)[id] += recipe.out;
	state.add_stat(is_dish(recipe) ? "cooked" : "crafted", recipe.out);
	return answer;
}
