#include "rules/trade/offering.h"

#include <algorithm>

std::vector<bool> Trade::given(const GameState& state, std::string_view bundle) {
	std::vector<bool> flags = state.bundles.get(std::string(bundle));
	flags.resize(bundles::flags(bundle));
	return flags;
}

int64_t Trade::count_given(const GameState& state, std::string_view bundle) {
	const std::vector<bool> flags = given(state, bundle);
	return std::count(flags.begin(), flags.end(), true);
}

int64_t Trade::needed(std::string_view bundle) { return BUNDLES[bundle].money > 0 ? 1 : BUNDLES[bundle].need; }

bool Trade::is_complete(const GameState& state, std::string_view bundle) {
	return bundles::is_complete(bundle, given(state, bundle));
}

int Trade::fitting(const GameState& state, std::string_view bundle, size_t slot) {
	if (slot >= size_t(state.backpack) || slot >= state.inventory.size() || is_complete(state, bundle)) return -1;
	const Slot& stack = state.inventory[slot];
	return stack ? bundles::slot_for(bundle, stack->id, stack->q, stack->n, given(state, bundle)) : -1;
}

bool Trade::offer_to(GameState& state, std::string_view bundle, size_t slot) {
	const int place = fitting(state, bundle, slot);
	if (place < 0) return false;
	std::vector<bool> flags = given(state, bundle);
	flags[size_t(place)] = true;
	state.bundles[std::string(bundle)] = flags;
	Slot& stack = state.inventory[slot];
	stack->n -= BUNDLES[bundle].slots.begin()[place].n;
	if (stack->n <= 0) stack.reset();
	return true;
}

bool Trade::pay(GameState& state, std::string_view bundle) {
	const int64_t price = BUNDLES[bundle].money;
	if (price <= 0 || state.money < price || is_complete(state, bundle)) return false;
	state.money -= price;
	state.bundles[std::string(bundle)] = {true};
	return true;
}
