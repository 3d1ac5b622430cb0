#pragma once
// What rules work on.
#include "base/rng.h"
#include "state/game_state.h"
#include "state/map_def.h"

#include <memory>

// What of the saved game changes how a map is built. Equal ones give equal maps.
struct MapContext {
	int64_t house = 0;                                                                // level of the farmhouse
	bool greenhouse = false, hall = false, tidepools = false, bridge_quarry = false;  // repaired, opened
	bool secret_log_cleared = false, minecarts = false;
	Weekday weekday = Weekday::mon;
	int64_t seed = 1, day = 1;                // for the mines; day: absolute
	std::vector<std::string> building_types;  // of the farm's buildings; the rooms of number i are "building_i"

	friend bool operator==(const MapContext&, const MapContext&) = default;
};

// One map at work. Copies share everything but the last three, which are set in a copy for one action.
struct Ctx {
	GameState& state;
	std::string map_id;
	std::shared_ptr<const MapDef> def;
	MapState& map;
	Rng& rng;
	std::shared_ptr<MapObjects> extra =
		std::make_shared<MapObjects>();  // here only while the map is loaded, never saved

	Stack* can = nullptr;          // the watering can in hand
	std::optional<Tile> pet_bowl;  // its tile, on the farm
	double chain_bonus = 0.0;      // chance that a harvest in a chain is one quality better
};
