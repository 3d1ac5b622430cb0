#pragma once
// The deeds that quests, requests and achievements count. What the target is, stands beside each.
#include "base/names.h"

enum class Goal : uint8_t {
	harvest,       // crop
	ship,          // item
	gather,        // item
	fish,          // fish
	craft,         // item
	cook,          // item
	buy,           // item
	talk,          // villager
	talk_all,      // none: how many have been met
	gift,          // villager
	build,         // farm building
	buy_animal,    // kind of animal
	kill,          // family of monsters, "slime"
	slay,          // the same, for the request board
	reach_floor,   // none: how deep
	upgrade_tool,  // tool
	donate,        // item
	bundle,        // bundle of the hall
};
template <> struct Names<Goal> {
	static constexpr std::string_view all[] = {"harvest", "ship", "gather", "catch", "craft", "cook", "buy", "talk",
		"talk_all", "gift", "build", "buy_animal", "kill", "slay", "reach_floor", "upgrade_tool", "donate", "bundle"};
};
