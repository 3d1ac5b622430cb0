/*
 * Decides whether a talk or a gift uncovers a villager's secret, and keeps that in a flag of the
 * state. comes_out only tests; note then sets the flag, after which comes_out says no and clue
 * stays silent for that villager.
 */
#include "rules/village/secrets.h"

#include "data/db.h"
#include "data/l10n.h"
#include "rules/village/friendship.h"

#include <algorithm>

namespace {
std::string flag_of(std::string_view villager) { return fmt::format("secret_{}", villager); }

int64_t hearts(const GameState& state, const std::string& villager) {
	const Friendship* const known = state.npc.find(villager);
	return known ? known->pts / Friendship::HEART : 0;
}

bool fits(const Secret& secret, const Stack* gift) {
	// A secret that wants a gift does not come out in talk, nor the other way round.
	if (secret.gift != bool(gift)) return false;
	if (!gift) return true;
	return (secret.items.size() == 0 || has(secret.items, gift->id)) &&
		   (secret.kinds.size() == 0 || has(secret.kinds, DB::category(gift->id))) && gift->q >= secret.quality;
}
}

bool Secrets::found(const GameState& state, std::string_view villager) { return state.flag(flag_of(villager)); }

int64_t Secrets::found_count(const GameState& state) {
	return std::count_if(SECRETS.begin(), SECRETS.end(), [&](const Secret& one) { return found(state, one.id); });
}

bool Secrets::comes_out(const GameState& state, const std::string& villager, std::string_view map, const Stack* gift) {
	const Secret* const secret = SECRETS.find(villager);
	// Conditions left open pass: an unset weekday is replaced by today's and so equals itself. The
	// hours include min and leave out max.
	return secret && !found(state, villager) && fits(*secret, gift) && hearts(state, villager) >= secret->hearts &&
		   (secret->weather.size() == 0 || has(secret->weather, state.weather)) &&
		   secret->weekday.value_or(state.weekday()) == state.weekday() && state.time >= secret->hours.min &&
		   state.time < secret->hours.max && (secret->not_on.empty() || secret->not_on != map);
}

void Secrets::note(GameState& state, const std::string& villager) {
	// Counts and rewards again at each call, so it belongs after a comes_out that said yes.
	state.set_flag(flag_of(villager));
	state.add_stat("secrets");
	Friendships::add(state, villager, Friendship::HEART, Friendships::cap(state, villager));
}

std::string Secrets::clue(const GameState& state, const std::string& villager, double roll) {
	const Secret* const secret = SECRETS.find(villager);
	// Asks for the hearts but not for weather, day or hour. The roll comes from outside, so that
	// Lines can repeat it for earlier days.
	const bool near = secret && !found(state, villager) && hearts(state, villager) >= secret->hearts;
	return near && roll < CLUE_CHANCE ? L::k(fmt::format("secrets.{}.clue", villager)) : std::string();
}
