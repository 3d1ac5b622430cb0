#pragma once
// The farm's animals and the pet.
#include "api/module.h"

class Animals {
public:
	virtual ~Animals() = default;
	virtual void use_tool(const std::string& /*id*/, Tile) {}             // milk pail, shears
	virtual std::optional<int64_t> add_hay(int64_t /*n*/) { return {}; }  // how much went into the silos
	virtual std::optional<Tile> exit_landing(const std::string& /*map_id*/) { return {}; }  // before a building's door
	virtual void refresh_bowl() {}                                                          // of the pet
};
