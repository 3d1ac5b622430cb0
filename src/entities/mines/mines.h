#pragma once
// The mines as they are played: the floor that the player is on, the trip through it, and what he does to its rocks,
// ladders and chests. Floors are built by rules/mines/floor.h, trips are reckoned by rules/mines/run.h, fights by
// rules/mines/fight.h; bodies.h shows them.
//
//   mines.cpp      arriving, leaving, a frame, the pouch      rocks.cpp      what breaks, embers, bombs
//   ways.cpp       ladders and the elevator                   treasure.cpp   chests
#include "api/mines.h"
#include "base/ground.h"
#include "entities/mines/bodies.h"
#include "rules/mines/fight.h"

class MinesModule : public Module, public Mines {
public:
	explicit MinesModule(Game&);

	// ---- Module
	void before_day_start(bool first) override;
	void enter_map(Ctx&) override;
	void on_map_entered(const std::string& map_id) override;
	void frame(float seconds) override;
	void before_day_end(bool passed_out) override;
	void on_item_obtained(const Stack&) override;
	bool interact_at(Tile) override;
	bool use_spot(const Spot&, Tile) override;
	std::string hint_at(Tile) const override;

	// ---- Mines
	bool swing(const Stack& weapon) override;
	bool use_consumable(const std::string& id, int slot) override;
	void on_rock_broken(Tile, const BrokenRock&) override;
	std::string ladder_hint() override;

	MineFight* now() { return visit ? &visit->fight : nullptr; }  // on the player's floor; null off the floors

private:
	struct Fuse {
		Tile at;
		double blows = 0;       // on the floor's clock
		int radius = 0;         // of a bomb; 0: an ember rock
		Ref<Object> bomb = {};  // as it lies there
	};
	struct Visit {  // of one floor. What it begins ends with it
		Visit(const Ctx& here, uint64_t seed) : floor(*here.def->mine), fight(here, Rng(seed)) {}
		const MineFloor& floor;  // of the map, which `fight` keeps
		MineFight fight;
		std::optional<Tile> ladder;  // the way down, once it is known
		std::vector<Fuse> fuses;
		int embers = 0;  // that have gone off in this chain
		float chip_rests = 0;
	};

	// mines.cpp
	void arrive(Ctx&, bool one_down);
	void hear(const FightEvent&);
	void secure_pouch();
	void show_chip();
	void light_lamp();

	// ways.cpp
	void reveal_ladder(Tile near, bool quiet = false);
	bool boss_bars_the_way();
	void descend();
	Task<> climb_down();
	Task<> ride();

	// rocks.cpp
	void count_rock(Tile);
	std::optional<BrokenRock> shatter(Tile, bool aloud);
	void open_vein(Tile);
	void light_fuse(Fuse, float seconds);
	void burn_fuses();
	void blow_ember(Tile);
	void end_chain();
	void explode(const Fuse&);

	// treasure.cpp
	void place_chest(Tile near);  // of a boss, unless it has been opened
	Task<> open_chest(Tile);

	int floor_num() const { return visit ? visit->floor.floor_num : 0; }
	bool still(const Visit* one) const { return visit.get() == one; }

	Rng rng{random_seed()};
	MineBodies bodies;
	std::shared_ptr<Visit> visit;  // none off the floors
	bool by_ladder = false;        // on the way to the next floor
};
