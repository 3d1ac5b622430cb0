#pragma once
// A farmer who comes to see one villager, again and again: from the first greeting to the first evening side by side.
//
//   Suitor one(Hands::keys);
//   if (one.join_him() && one.speak()) one.offer("bouquet");
#include "farmer.h"

#include "api/villagers.h"
#include "state/inventory.h"

#include <cmath>

struct Suitor : Farmer {
	using Farmer::Farmer;
	const std::string him = "yurang";
	Villagers& people() { return game->ask<Villagers>(); }
	Friendship& known() { return state().npc_state(him); }
	int64_t has(std::string_view item) { return Inventory::count(state().inventory, item); }

	bool listen() {  // to all that is said
		const bool spoke = play.until([this] { return talking(); }, 2);
		for (int pages = 0; pages < 40 && !ready(); ++pages) go_on(), play.seconds(0.3);
		play.seconds(0.6);
		return spoke && ready();
	}
	bool speak() {
		if (!talking()) talk();
		return listen();
	}
	bool offer(const char* item) {
		state().inventory[5] = Stack{item};
		play.frames(), take(item);
		return speak();
	}
	bool join_him() {  // wherever he is on this map. A click beside him may already greet him
		const CharacterRig* const body = people().body(him);
		if (!body) return false;
		const Tile there{int(std::floor(body->position.x)), int(std::floor(body->position.z))};
		for (const Tile step: {Tile{0, 1}, {1, 0}, {-1, 0}, {0, -1}}) {
			if (!game->walkable(there + step)) continue;
			const bool there_now = walk_to(there + step);
			if (talking()) return true;
			if (!there_now) continue;
			game->aim_ahead(), face({-step.col, -step.row});
			return true;
		}
		return false;
	}
};
