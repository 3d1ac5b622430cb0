#pragma once
// The people of the village, as far as others need them. Talking to them, their hints and their doors are hooks of Module.
#include "api/module.h"

class Villagers {
public:
	virtual ~Villagers() = default;
	virtual std::string witness(Tile, float /*within*/ = 7) { return {}; }  // the nearest who sees it; empty: nobody
	virtual void react(const std::string& /*villager*/, Emote, std::string /*line*/) {}
	virtual bool serves(const std::string& /*shop*/) { return true; }  // its keeper stands at the counter
};
