#pragma once
// Fights and rocks. A fight outside the mines is theirs as well.
#include "api/module.h"

class Mines {
public:
	virtual ~Mines() = default;
	virtual bool swing(const Stack& /*weapon*/) { return false; }
	// Bombs and staircases. True also when they refuse and have told why; false: it is none of theirs.
	virtual bool use_consumable(const std::string& /*id*/, int /*slot*/) { return false; }
	virtual void on_rock_broken(Tile, const BrokenRock&) {}
	virtual std::string ladder_hint() { return {}; }  // about the next floor
};
