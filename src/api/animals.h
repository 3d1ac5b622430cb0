#pragma once
// The farm's animals, its buildings and the pet.
#include "api/module.h"
#include "state/summary.h"

class Animals {
public:
	virtual ~Animals() = default;
	virtual void use_tool(const std::string& /*id*/, Tile) {}              // milk pail, shears
	virtual std::optional<int64_t> add_hay(int64_t /*n*/) { return {}; }   // how much went into the silos
	virtual std::optional<std::string> door_at(Tile) const { return {}; }  // the rooms behind a farm building's door
	virtual std::optional<Tile> exit_landing(const std::string& /*map_id*/) const { return {}; }  // before that door
	virtual void refresh_bowl() {}                                                                // of the pet
	virtual void get_off() {}  // the horse, for what is done on foot

	// ---- ordered from carpenter and ranch
	virtual Task<bool> start_placement(std::string /*building*/) {
		co_return false;
	}                                                     // the player shows where; true: ordered
	virtual void finish_building(const Construction&) {}  // in the night
	virtual Task<> open_animal_shop() { co_return; }
};
