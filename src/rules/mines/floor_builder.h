#pragma once
// How a floor of the mines is built. Only floor.cpp and floor_contents.cpp see this; others ask MineGen.
#include "rules/mines/floor.h"
#include "rules/mines/floor_grid.h"

// Builds one floor. The order of the steps is the order of the draws.
class FloorBuilder {
public:
	FloorBuilder(int number, const MapContext& context)
		: num(number),
		  band(MineGen::info(number)),
		  zone(MineGen::zone(number)),
		  special(MineGen::special_for(number, context.seed, context.day)),
		  layout(band.boss.empty() ? zone.layout : MineLayout::arena),
		  depth(MineGen::depth_in_zone(number)),
		  rng(uint64_t(context.seed) * 31 + uint64_t(context.day) * 977 + uint64_t(number) * 7919) {}

	MapDef build();

private:
	// ---- floor.cpp: the ground
	void carve();
	void choose_entry();
	std::vector<std::pair<Tile, double>> pool_places();
	void carve_liquid();
	void lay_ice();
	void raise_pillars(int count);
	void decorate();
	void describe();
	void place_ways_up();
	void close_ways_up();

	// ---- floor_contents.cpp: what lies and lives on it
	void scatter_rocks();
	MapObject any_rock();
	void light_embers();
	void add_forage();
	void place_chests();
	void scatter_vents();
	void lay_traps();
	void choose_monsters();

	bool arena() const { return layout == MineLayout::arena; }
	bool free(Tile tile) const {
		return grid.walk(tile) && !floor.objects.contains(tile) && floor.ladder_at != tile && tile != entry &&
			   tile != elevator;
	}
	std::string pick(const List<Weighted>& list) {  // "" where nothing has a weight
		const Weighted* row = rng.pick_weighted(list);
		return row ? std::string(row->id) : std::string();
	}
	Tile near_tile();
	Tile far_tile();

	const int num;
	const FloorBand& band;
	const MineZone& zone;
	const MineSpecial special;
	const MineLayout layout;
	const double depth;
	Rng rng;

	FloorGrid grid{0, 0, '#'};
	Tile entry;                    // of the ladder up
	std::optional<Tile> elevator;  // not every fifth floor has room for one
	std::vector<Tile> open;
	MapDef def;
	MineFloor floor;
};
