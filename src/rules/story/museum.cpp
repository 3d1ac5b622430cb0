#include "rules/story/museum.h"

#include "state/inventory.h"

bool Museum::wants(const GameState& state, std::string_view item) {
	const auto& given = state.museum;
	return has(COLLECTION, item) && std::find(given.begin(), given.end(), item) == given.end();
}

std::optional<Museum::Accepted> Museum::donate(GameState& state, const std::string& item) {
	if (!wants(state, item) || !Inventory::remove(state.inventory, item)) return {};
	state.museum.push_back(item);
	for (size_t row = 0; row < MILESTONES.size(); ++row) {
		const Milestone& milestone = MILESTONES.begin()[row];
		if (size_t(milestone.count) != state.museum.size()) continue;
		if (!milestone.recipe.empty()) state.recipes.learn(milestone.recipe);
		if (!milestone.flag.empty()) state.set_flag(std::string(milestone.flag));
		return Accepted{row};
	}
	return Accepted{};
}
