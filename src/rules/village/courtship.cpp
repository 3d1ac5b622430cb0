/*
 * Leads a villager from friends to dating, to engaged, to married, one status at a time. Each
 * function checks the status that the step before has left, and a refusal changes no status. The
 * pendant also sets wedding_day, which wed reads to choose the day.
 */
#include "rules/village/courtship.h"

#include "data/l10n.h"
#include "data/villagers.h"
#include "rules/village/lines.h"

#include <algorithm>

namespace {
constexpr int64_t FOR_BOUQUET = 8, FOR_PENDANT = 10;  // hearts
constexpr int64_t UNTIL_WEDDING = 3;                  // days

bool promised(const GameState& state) {  // to anybody
	return !state.spouse.empty() || std::any_of(state.npc.begin(), state.npc.end(),
										[](const auto& known) { return known.second.status == Relation::engaged; });
}

std::string words(const std::string& villager, std::string_view situation) {
	return Lines::one_of(villager, situation, 0);
}
}

Courtship::Answer Courtship::give_bouquet(GameState& state, const std::string& villager) {
	Relation& status = state.npc_state(villager).status;
	if (!VILLAGERS[villager].romance || status != Relation::friends) return {false, L::k("npc_manager.bouquet.1")};
	if (state.hearts(villager) < FOR_BOUQUET) return {false, words(villager, "bouquet_no")};
	status = Relation::dating;
	return {true, words(villager, "bouquet_yes")};
}

Courtship::Answer Courtship::give_pendant(GameState& state, const std::string& villager) {
	if (promised(state)) return {false, L::k("npc_manager.pendant_taken")};
	if (!VILLAGERS[villager].romance) return {false, L::k("npc_manager.pendant.1")};
	Relation& status = state.npc_state(villager).status;
	if (status != Relation::dating || state.hearts(villager) < FOR_PENDANT)
		return {false, words(villager, "pendant_no")};
	// Asked last, so the house is named only to a giver who would otherwise hear a yes.
	if (state.house.level < 1) return {false, L::k("npc_manager.pendant.2")};
	status = Relation::engaged;
	// An accepted pendant on day 10 gives day 13. wed adds one to the current day, so at the end
	// of day 12 it finds 13 < 13 false and marries them, in time for the morning.
	state.wedding_day = state.absolute_day() + UNTIL_WEDDING;
	state.set_flag("engaged_" + villager);
	return {true, words(villager, "pendant_yes")};
}

void Courtship::wed(GameState& state) {
	for (auto& [villager, known]: state.npc) {
		if (known.status != Relation::engaged || state.absolute_day() + 1 < state.wedding_day) continue;
		known.status = Relation::married;
		state.spouse = villager;
		state.set_flag("married");
		state.set_flag("wedding_day");
	}
}
