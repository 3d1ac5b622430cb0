/*
 * Answers what a mine floor holds and builds it from its number, the seed and the day.
 * MineGen::build hands the work to a FloorBuilder, whose build() shapes the letters of the grid
 * first, then fills the floor with objects and monsters, and at last moves both into the MapDef.
 * The steps share the grid, the entry, the list of open tiles and one random generator, so each
 * relies on what the earlier ones left behind. place_near works on a finished floor instead and
 * tests each candidate on a copy of its grid.
 */
#include "rules/mines/floor.h"

#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "rules/mines/floor_builder.h"

#include <algorithm>
#include <cmath>

// ---- what is known of a floor before it is built
const FloorBand& MineGen::info(int64_t floor) {
	// Static, because info returns a reference to it.
	static constexpr FloorBand outside = {.rocks = {"mine_rock_0"},
		.ores = {0.08, {{"copper_ore"}}},
		.gems = {0.02, {{"quartz"}}},
		.geodes = {0.03, {{"geode"}}},
		.monster_count = {2, 4},
		.monsters = {{"slime"}},
		.forage_count = {0, 1},
		.forage = {"cave_carrot"}};
	const FloorBand& band = loot::floor_info(floor);
	// An empty list of rocks is the sign that the table has no band for this number.
	return band.rocks.size() > 0 ? band : outside;
}

const MineZone& MineGen::zone(int64_t floor) { return loot::zone_of(floor); }

double MineGen::depth_in_zone(int64_t floor) {
	const Range floors = zone(floor).floors;
	// With floors 1 to 21, floor 11 gives 10 / 20 = 0.5. The lower bound of 1 keeps a zone of a
	// single floor from dividing by zero.
	return std::clamp(double(floor - floors.min) / std::max(1, floors.max - floors.min), 0.0, 1.0);
}

bool MineGen::boss_floor(int64_t floor) { return !info(floor).boss.empty(); }

MineSpecial MineGen::special_for(int64_t floor, int64_t seed, int64_t day) {
	if (floor <= 3 || floor % 5 == 0 || boss_floor(floor)) return MineSpecial::none;
	// It has a generator of its own, apart from the builder's, so the answer can be had before the
	// floor is built and is the same when the builder asks again.
	double drawn = Rng(uint64_t(seed) * 131 + uint64_t(day) * 7177 + uint64_t(floor) * 104729).real();
	// One draw is measured against the chances laid end to end. With chances of 0.1 and 0.2, a
	// draw of 0.25 misses the first, becomes 0.15 and hits the second. What is left over after the
	// last means no special floor.
	for (const SpecialFloor& each: MINE_SPECIAL) {
		if (drawn < each.chance) return each.special;
		drawn -= each.chance;
	}
	return MineSpecial::none;
}

MapDef FloorBuilder::build() {
	carve();
	choose_entry();
	if (zone.liquid) carve_liquid();
	if (zone.hazard == MineHazard::ice) lay_ice();
	if (layout == MineLayout::abyss) raise_pillars(4);
	if (layout == MineLayout::lake) raise_pillars(6);
	describe();
	decorate();
	place_ways_up();

	// Taken once the ground is settled, so liquid, pillars and decorations are not in it. The
	// entry and the lift still are, which is why free() rules them out by name.
	open = grid.open_tiles();
	scatter_rocks();
	if (!arena()) light_embers();
	add_forage();
	place_chests();
	if (!arena() && (zone.hazard == MineHazard::spores || zone.hazard == MineHazard::vents)) scatter_vents();
	if (!arena() && zone.hazard == MineHazard::spikes) lay_traps();
	choose_monsters();
	if (arena()) floor.boss = MineBoss{std::string(band.boss), FloorGrid::ARENA_CENTRE};

	// Not earlier: until here the entry has to count as floor, since pools are checked by walking
	// from it.
	close_ways_up();
	def.rows = grid.rows();
	def.mine = std::move(floor);
	// The members are moved out, so a builder serves for one build.
	return std::move(def);
}

// ---- the ground
void FloorBuilder::carve() {
	// Caves get looser with each attempt, their share of rock falling from 0.44 to 0.315 by the
	// sixth. The other layouts are merely drawn again. The sixth result is taken whatever its
	// size.
	for (int attempt = 0; attempt < 6; ++attempt) {
		grid = FloorGrid::carve(layout, attempt * 0.025, rng);
		grid.keep_largest();
		if (grid.open_tiles().size() >= 200) return;
	}
}

void FloorBuilder::choose_entry() {
	const std::vector<Tile> tiles = grid.open_tiles();
	// open_tiles goes by row, so one of the first thirteen lies near the top of the map.
	entry =
		arena() ? grid.arena_entry() : tiles[size_t(rng.whole(0, std::min<int64_t>(12, int64_t(tiles.size()) - 1)))];
	// Opens the ground around the ladder, even where there was rock, so that there is room to
	// arrive.
	for (const Tile tile: grid.inner_square(entry, 1)) grid[tile] = 'm';
}

std::vector<std::pair<Tile, double>> FloorBuilder::pool_places() {
	if (arena()) {
		if (zone.liquid == '~') return {};
		// Set around the arena's centre at (16, 15), six to eight tiles away from it.
		return {{{24, 15}, 1.3}, {{16, 21}, 1.3}, {{9, 15}, 1.3}, {{16, 9}, 1.3}};
	}
	const int count = layout == MineLayout::ruins   ? 4
					  : layout == MineLayout::lava  ? 7
					  : layout == MineLayout::abyss ? 6
													: 3;
	const std::vector<Tile> tiles = grid.open_tiles();
	std::vector<std::pair<Tile, double>> places;
	for (int i = 0; i < count; ++i) {
		const Tile tile = rng.pick(tiles);
		places.emplace_back(tile, zone.liquid == '~' ? rng.real(1.2, 2.6) : rng.real(1.4, 3.2));
	}
	return places;
}

void FloorBuilder::carve_liquid() {
	// Kept up to date as pools are accepted: the number of tiles that can be walked on, which all
	// hang together at this point.
	size_t total = grid.open_tiles().size();
	for (const auto& [centre, radius]: pool_places()) {
		if (distance(centre, entry) < radius + 4) continue;
		std::vector<Tile> pool;
		// The random part frays the shore. The largest radius, 3.2 + 0.3, still fits in the
		// square.
		for (const Tile tile: grid.inner_square(centre, 4))
			if (grid.walk(tile) && distance(tile, centre) <= radius + rng.real(-0.4, 0.3)) pool.push_back(tile);
		if (pool.size() < 3) continue;
		for (const Tile tile: pool) grid[tile] = zone.liquid;
		const size_t left = total - pool.size();
		// If all remaining tiles are still reached from the entry, the pool stays. With 300 tiles
		// and a pool of 12, 288 must be reached; 280 would mean that 8 are cut off, and the pool
		// is filled in again. Filling with 'm' is right only because ice is laid later.
		if (grid.region(entry).size() == left) total = left;
		else  // it has cut something off
			for (const Tile tile: pool) grid[tile] = 'm';
	}
}

void FloorBuilder::lay_ice() {
	const std::vector<Tile> tiles = grid.open_tiles();
	const int64_t blobs = arena() ? 3 : rng.whole(4, 7);
	for (int64_t i = 0; i < blobs; ++i) {
		const Tile centre = rng.pick(tiles);
		const double radius = arena() ? 5.5 : rng.real(2, 4.8);
		// Only bare floor freezes, so pools keep their letter. Ice can be walked on and therefore
		// cuts nothing off.
		for (const Tile tile: grid.inner_square(centre, 6))
			if (grid[tile] == 'm' && distance(tile, entry) >= 3 &&
				distance(tile, centre) <= radius + rng.real(-0.6, 0.6))
				grid[tile] = 'i';
	}
}

void FloorBuilder::raise_pillars(int count) {
	const std::vector<Tile> tiles = grid.open_tiles();
	for (int tries = 0; tries < 120 && count > 0; ++tries) {
		const Tile tile = rng.pick(tiles);
		// All eight neighbours must be open, so one can walk around each pillar and no two of them
		// touch.
		if (distance(tile, entry) < 4 || grid.walls_around(tile) > 0) continue;
		grid[tile] = '#';
		--count;
	}
}

void FloorBuilder::decorate() {
	if (zone.deco.size() == 0) return;
	const std::vector<Tile> tiles = grid.open_tiles();
	int64_t wanted = arena() ? 10 : rng.whole(8, 14);
	for (int tries = 0; tries < 300 && wanted > 0; ++tries) {
		const Tile tile = rng.pick(tiles);
		// The list was taken before the loop, so a tile may have been given a prop since then.
		if (grid[tile] != 'm' || distance(tile, entry) < 3.5) continue;
		// Three closed neighbours or more put the prop beside a wall, and the second test keeps it
		// from closing a passage.
		if (grid.walls_around(tile) < 3 || !grid.safe_to_block(tile)) continue;
		grid[tile] = 'x';
		Prop prop{.id = pick(zone.deco), .tile = tile};
		prop.yaw = rng.real(0, 2 * M_PI);
		prop.s = rng.real(0.85, 1.2);
		def.props.push_back(std::move(prop));
		--wanted;
	}
}

void FloorBuilder::describe() {
	def.kind = MapKind::mine;
	def.width = grid.width;
	def.height = grid.height;
	def.mine_theme = zone.id;
	def.music = zone.music;
	def.dim = true;
	if (!zone.water.empty()) def.water = zone.water;
	const Tile below = entry + Tile{0, 1};
	// One arrives below the ladder, because the ladder's own tile is closed at the end of build().
	def.entry = grid.walk(below) ? below : entry;

	floor.floor_num = num;
	floor.special = special;
	floor.hazard = zone.hazard;
	floor.depth = depth;
	floor.dark = special == MineSpecial::dark || zone.hazard == MineHazard::dark;
	floor.floor_color = zone.floor;
	floor.liquid_color = zone.liquid_colour;
	floor.lamp = zone.lamp;
	floor.rock_colors.assign(zone.rock.begin(), zone.rock.end());
	floor.glow_colors.assign(zone.glow.begin(), zone.glow.end());
	floor.glow_chance = special == MineSpecial::dark ? 0 : zone.glow_chance;
	floor.light = {
		std::string(zone.sun.colour), std::string(zone.ambient.colour), zone.sun.strength, zone.ambient.strength};
}

void FloorBuilder::place_ways_up() {
	def.props.push_back({.id = "mine_ladder_up", .tile = entry});
	def.spots.push_back({entry, SpotKind::mine_up});
	const Tile beside = entry + Tile{2, 0};
	// choose_entry clears only one tile to each side, so the place two to the right may still be
	// rock or liquid.
	if (num % 5 != 0 || !grid.inner(beside) || !grid.walk(beside)) return;
	elevator = beside;
	def.props.push_back({.id = "mine_elevator", .tile = beside});
	def.spots.push_back({beside, SpotKind::elevator});
}

// Nobody walks into ladder or lift, unless the lift would shut him in.
void FloorBuilder::close_ways_up() {
	grid[entry] = 'x';
	if (elevator && grid.safe_to_block(*elevator)) grid[*elevator] = 'x';
}

MapDef MineGen::build(int floor, const MapContext& context) { return FloorBuilder(floor, context).build(); }

// Tries the tiles nearest to the wanted one. Each is walled up on a copy of the grid, and all that
// the player can still walk to is marked there; it fits if every goal keeps a marked neighbour.
Tile MineGen::place_near(const Ctx& here, Tile wanted, Tile player) {
	const MapDef& def = *here.def;
	FloorGrid grid(def);
	// If he stands on a tile that is not floor, nothing could be reached from it, so the entry
	// serves as the start.
	const Tile from = grid.walk(player) ? player : *def.entry;
	std::vector<Tile> goals;
	for (const Spot& spot: def.spots) goals.push_back(spot.tile);
	// What was placed is both an obstacle and a goal. Rocks are not entered in the grid, so a way
	// may lead through them.
	for (const auto& [tile, object]: *here.extra)
		if (std::get_if<Placed>(&object)) {
			grid[tile] = '#';
			goals.push_back(tile);
		}
	const auto fits = [&](Tile tile) {
		if (tile == player || !grid.walk(tile) || FarmRules::obj_at(here, tile)) return false;
		for (const MineVent& vent: def.mine->vents)
			if (vent.tile == tile) return false;
		for (const MineTrap& trap: def.mine->traps)
			if (trap.tile == tile) return false;
		FloorGrid left = grid;
		left[tile] = '#';
		// region returns its list complete before the first mark is set. The dot is no walkable
		// letter, so it stands apart from floor that was not reached.
		for (const Tile reached: left.region(from)) left[reached] = '.';
		// Goals are closed tiles themselves, so one counts as reached when the player can stand at
		// one of its four sides.
		const auto beside = [&](Tile goal) {
			return std::any_of(std::begin(FloorGrid::SIDES), std::end(FloorGrid::SIDES),
				[&](Tile way) { return left.inner(goal + way) && left[goal + way] == '.'; });
		};
		return beside(tile) && std::all_of(goals.begin(), goals.end(), beside);
	};
	// If nothing fits, the wanted tile is returned untested.
	return Maps::nearest(def, wanted, fits).value_or(wanted);
}
