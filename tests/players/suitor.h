#pragma once
// A farmer who comes to see one villager, again and again: from the first greeting to the first evening side by side.
//
//   Suitor one(Hands::keys);
//   if (one.join(one.him) && one.speak()) one.offer("bouquet");
#include "farmer.h"

#include "api/villagers.h"
#include "state/inventory.h"

struct Suitor : Farmer {
	using Farmer::Farmer;
	const std::string him = "yurang";
	Villagers& people() { return game->ask<Villagers>(); }
	Friendship& known() { return state().npc_state(him); }
	int64_t has(std::string_view item) { return Inventory::count(state().inventory, item); }

	bool speak() {
		if (!talking()) talk();
		return listen();
	}
	bool offer(const char* item) {
		state().inventory[5] = Stack{item};
		play.frames();
		take(item);
		return speak();
	}
};
