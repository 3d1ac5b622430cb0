#include "rules/mines/floor.h"

#include "base/rounding.h"
#include "maps/maps.h"
#include "rules/mines/floor_grid.h"

#include <algorithm>
#include <cmath>

// ---- what is known of a floor before it is built
const FloorBand& MineGen::info(int64_t floor) {
	static constexpr FloorBand outside = {.rocks = {"mine_rock_0"},
		.ores = {0.08, {{"copper_ore"}}},
		.gems = {0.02, {{"quartz"}}},
		.geodes = {0.03, {{"geode"}}},
		.monster_count = {2, 4},
		.monsters = {{"slime"}},
		.forage_count = {0, 1},
		.forage = {"cave_carrot"}};
	const FloorBand& band = loot::floor_info(floor);
	return band.rocks.size() > 0 ? band : outside;
}

const MineZone& MineGen::zone(int64_t floor) { return loot::zone_of(floor); }

double MineGen::depth_in_zone(int64_t floor) {
	const Range floors = zone(floor).floors;
	return std::clamp(double(floor - floors.min) / std::max(1, floors.max - floors.min), 0.0, 1.0);
}

bool MineGen::boss_floor(int64_t floor) { return !info(floor).boss.empty(); }

MineSpecial MineGen::special_for(int64_t floor, int64_t seed, int64_t day) {
	if (floor <= 3 || floor % 5 == 0 || boss_floor(floor)) return MineSpecial::none;
	double drawn = Rng(uint64_t(seed) * 131 + uint64_t(day) * 7177 + uint64_t(floor) * 104729).real();
	for (const SpecialFloor& each: MINE_SPECIAL) {
		if (drawn < each.chance) return each.special;
		drawn -= each.chance;
	}
	return MineSpecial::none;
}

namespace {
constexpr int EMBER_FROM = 6;
constexpr double EMBER_CHANCE = 0.022;

struct Richness {  // what a special floor changes: how many rocks there are, and how often they hold something
	double density = 0.34, ores = 1, gems = 1, geodes = 1;
};
constexpr Richness richness(MineSpecial special) {
	switch (special) {
	case MineSpecial::treasure: return {0.42, 2.5, 4, 2};
	case MineSpecial::dark: return {.gems = 1.8, .geodes = 1.8};
	case MineSpecial::infested: return {.density = 0.22};
	case MineSpecial::collapse: return {.gems = 2};
	case MineSpecial::none: break;
	}
	return {};
}

constexpr struct {
	std::string_view ore;
	int xp;
} ORE_XP[] = {{"copper_ore", 5}, {"iron_ore", 12}, {"gold_ore", 18}, {"iridium_ore", 50}};

constexpr struct {
	std::string_view gem, colour;
} GEM_COLOURS[] = {{"amethyst", "b57ae0"}, {"topaz", "f2b84e"}, {"aquamarine", "6fd0e0"}, {"jade", "6fc08a"},
	{"ruby", "e0485a"}, {"emerald", "3fbf6a"}, {"diamond", "e8f4ff"}, {"quartz", "f0f0f0"}, {"earth_crystal", "c8a060"},
	{"frozen_tear", "a8e0ff"}, {"fire_quartz", "ff8a5a"}};

int ore_xp(std::string_view ore) {
	for (const auto& each: ORE_XP)
		if (each.ore == ore) return each.xp;
	return 5;
}

std::string gem_colour(std::string_view gem) {
	for (const auto& each: GEM_COLOURS)
		if (each.gem == gem) return std::string(each.colour);
	return "ffffff";
}

std::string pick(const List<Weighted>& list, Rng& rng) {
	const Weighted* row = rng.pick_weighted(list);
	return row ? std::string(row->id) : std::string();
}

Rock rock(std::string_view model, int64_t hits, std::vector<RockDrop> drops, int64_t xp) {
	return {.k = std::string(model), .hp = hits, .drops = std::move(drops), .xp = {{Skill::mining, xp}}};
}

// Builds one floor. The order of the steps is the order of the draws.
class Builder {
public:
	Builder(int number, const MapContext& context)
		: num(number),
		  band(MineGen::info(number)),
		  zone(MineGen::zone(number)),
		  special(MineGen::special_for(number, context.seed, context.day)),
		  layout(band.boss.empty() ? zone.layout : MineLayout::arena),
		  depth(MineGen::depth_in_zone(number)),
		  rng(uint64_t(context.seed) * 31 + uint64_t(context.day) * 977 + uint64_t(number) * 7919) {}

	MapDef build();

private:
	// floor.cpp: the ground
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

	// what lies and lives on it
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
	void put_chest(Tile, const Placed& chest);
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

MapDef Builder::build() {
	carve();
	choose_entry();
	if (zone.liquid) carve_liquid();
	if (zone.hazard == MineHazard::ice) lay_ice();
	if (layout == MineLayout::abyss) raise_pillars(4);
	if (layout == MineLayout::lake) raise_pillars(6);
	describe();
	decorate();
	place_ways_up();

	open = grid.open_tiles();
	scatter_rocks();
	if (num >= EMBER_FROM && !arena()) light_embers();
	add_forage();
	place_chests();
	if (!arena() && (zone.hazard == MineHazard::spores || zone.hazard == MineHazard::vents)) scatter_vents();
	if (!arena() && zone.hazard == MineHazard::spikes) lay_traps();
	choose_monsters();
	if (arena()) floor.boss = MineBoss{std::string(band.boss), FloorGrid::ARENA_CENTRE};

	close_ways_up();
	def.rows = grid.rows();
	def.mine = std::move(floor);
	return std::move(def);
}

// ---- the ground
void Builder::carve() {
	for (int attempt = 0; attempt < 6; ++attempt) {
		grid = FloorGrid::carve(layout, attempt * 0.025, rng);
		grid.keep_largest();
		if (grid.open_tiles().size() >= 200) return;
	}
}

void Builder::choose_entry() {
	const std::vector<Tile> tiles = grid.open_tiles();
	entry =
		arena() ? grid.arena_entry() : tiles[size_t(rng.whole(0, std::min<int64_t>(12, int64_t(tiles.size()) - 1)))];
	for (const Tile tile: grid.inner_square(entry, 1)) grid[tile] = 'm';
}

std::vector<std::pair<Tile, double>> Builder::pool_places() {
	if (arena()) {
		if (zone.liquid == '~') return {};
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

void Builder::carve_liquid() {
	size_t total = grid.open_tiles().size();
	for (const auto& [centre, radius]: pool_places()) {
		if (distance(centre, entry) < radius + 4) continue;
		std::vector<Tile> pool;
		for (const Tile tile: grid.inner_square(centre, 4))
			if (grid.walk(tile) && distance(tile, centre) <= radius + rng.real(-0.4, 0.3)) pool.push_back(tile);
		if (pool.size() < 3) continue;
		for (const Tile tile: pool) grid[tile] = zone.liquid;
		const size_t left = total - pool.size();
		if (grid.region(entry).size() == left) total = left;
		else  // it has cut something off
			for (const Tile tile: pool) grid[tile] = 'm';
	}
}

void Builder::lay_ice() {
	const std::vector<Tile> tiles = grid.open_tiles();
	const int64_t blobs = arena() ? 3 : rng.whole(4, 7);
	for (int64_t i = 0; i < blobs; ++i) {
		const Tile centre = rng.pick(tiles);
		const double radius = arena() ? 5.5 : rng.real(2, 4.8);
		for (const Tile tile: grid.inner_square(centre, 6))
			if (grid[tile] == 'm' && distance(tile, entry) >= 3 &&
				distance(tile, centre) <= radius + rng.real(-0.6, 0.6))
				grid[tile] = 'i';
	}
}

void Builder::raise_pillars(int count) {
	const std::vector<Tile> tiles = grid.open_tiles();
	for (int tries = 0; tries < 120 && count > 0; ++tries) {
		const Tile tile = rng.pick(tiles);
		if (distance(tile, entry) < 4 || grid.walls_around(tile) > 0) continue;
		grid[tile] = '#';
		--count;
	}
}

void Builder::decorate() {
	if (zone.deco.size() == 0) return;
	const std::vector<Tile> tiles = grid.open_tiles();
	int64_t wanted = arena() ? 10 : rng.whole(8, 14);
	for (int tries = 0; tries < 300 && wanted > 0; ++tries) {
		const Tile tile = rng.pick(tiles);
		if (grid[tile] != 'm' || distance(tile, entry) < 3.5) continue;
		if (grid.walls_around(tile) < 3 || !grid.safe_to_block(tile)) continue;
		grid[tile] = 'x';
		Prop prop{.id = pick(zone.deco, rng), .tile = tile};
		prop.yaw = rng.real(0, 2 * M_PI), prop.s = rng.real(0.85, 1.2);
		def.props.push_back(std::move(prop));
		--wanted;
	}
}

void Builder::describe() {
	def.kind = MapKind::mine, def.width = grid.width, def.height = grid.height;
	def.mine_theme = zone.id, def.music = zone.music, def.dim = true;
	if (!zone.water.empty()) def.water = zone.water;
	const Tile below = entry + Tile{0, 1};
	def.entry = grid.walk(below) ? below : entry;

	floor.floor_num = num, floor.special = special, floor.hazard = zone.hazard, floor.depth = depth;
	floor.dark = special == MineSpecial::dark || zone.hazard == MineHazard::dark;
	floor.floor_color = zone.floor, floor.liquid_color = zone.liquid_colour, floor.lamp = zone.lamp;
	floor.rock_colors.assign(zone.rock.begin(), zone.rock.end());
	floor.glow_colors.assign(zone.glow.begin(), zone.glow.end());
	floor.glow_chance = special == MineSpecial::dark ? 0 : zone.glow_chance;
	floor.light = {
		std::string(zone.sun.colour), std::string(zone.ambient.colour), zone.sun.strength, zone.ambient.strength};
}

void Builder::place_ways_up() {
	def.props.push_back({.id = "mine_ladder_up", .tile = entry});
	def.spots.push_back({entry, SpotKind::mine_up});
	const Tile beside = entry + Tile{2, 0};
	if (num % 5 != 0 || !grid.inner(beside) || !grid.walk(beside)) return;
	elevator = beside;
	def.props.push_back({.id = "mine_elevator", .tile = beside});
	def.spots.push_back({beside, SpotKind::elevator});
}

// Nobody walks into ladder or lift, unless the lift would shut him in.
void Builder::close_ways_up() {
	grid[entry] = 'x';
	if (elevator && grid.safe_to_block(*elevator)) grid[*elevator] = 'x';
}

// ---- what lies on it
void Builder::scatter_rocks() {
	const double density = arena() ? 0.16 : richness(special).density;
	for (const Tile tile: open) {
		if (std::abs(tile.col - entry.col) <= 2 && std::abs(tile.row - entry.row) <= 2) continue;
		if (arena() && distance(tile, FloorGrid::ARENA_CENTRE) < 7.5) continue;
		if (rng.chance(density)) floor.objects.set(tile, any_rock());
	}
}

MapObject Builder::any_rock() {
	const Richness rich = richness(special);
	double drawn = rng.real();
	if (drawn < band.ores.chance * rich.ores) {
		const std::string ore = pick(band.ores.of, rng);
		const OreNode* node = ORE_NODES.find(ore);
		if (!node) node = ORE_NODES.begin();
		const int64_t count = rng.whole(node->n.min, node->n.max);
		return rock(node->prop, node->hits, {{ore, count}, {"stone"}}, ore_xp(ore));
	}
	drawn -= band.ores.chance * rich.ores;
	if (drawn < band.gems.chance * rich.gems) {
		const std::string gem = pick(band.gems.of, rng);
		Rock node = rock("gem_node", 4, {{gem}}, 15);
		node.params.c = gem_colour(gem);
		return node;
	}
	drawn -= band.gems.chance * rich.gems;
	if (drawn < band.geodes.chance * rich.geodes) return rock("geode_node", 3, {{pick(band.geodes.of, rng)}}, 8);
	Rock plain = rock(rng.pick(band.rocks), 1 + num / 40, {{"stone"}}, 1);
	if (rng.chance(0.04)) plain.drops.push_back({"coal"});
	return plain;
}

// They come in small clusters.
void Builder::light_embers() {
	const auto kindle = [&](Tile tile, double chance) {
		Rock* const found = std::get_if<Rock>(floor.objects.find(tile));
		if (!found || !has(band.rocks, found->k) || !rng.chance(chance)) return false;
		*found = rock("ember_rock", 1, {{"coal"}}, 3);
		found->ember = true;
		return true;
	};
	const double chance = EMBER_CHANCE * (layout == MineLayout::lava ? 1.8 : 1);
	for (const auto& [tile, object]: floor.objects)
		if (kindle(tile, chance))
			for (const Tile way: {Tile{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {2, 0}, {0, 2}}) kindle(tile + way, 0.45);
}

void Builder::add_forage() {
	if (band.forage.size() == 0) return;
	for (int64_t tries = rng.whole(band.forage_count.min, band.forage_count.max); tries > 0; --tries) {
		const Tile tile = rng.pick(open);
		if (free(tile) && grid[tile] == 'm') floor.objects.set(tile, Forage{.id = std::string(rng.pick(band.forage))});
	}
}

// Of some tiles drawn at random the one that is farthest from the entry.
Tile Builder::far_tile() {
	std::optional<Tile> best;
	for (int tries = 0; tries < 40; ++tries) {
		const Tile tile = rng.pick(open);
		if (free(tile) && grid.safe_to_block(tile) && (!best || distance(tile, entry) > distance(*best, entry)))
			best = tile;
	}
	return best.value_or(open.back());
}

// A few steps from the entry, if need be in place of a rock.
Tile Builder::near_tile() {
	std::optional<Tile> any;
	for (const Tile tile: open) {
		const double away = distance(tile, entry);
		if (away <= 4 || away >= 7 || tile == elevator || !grid.safe_to_block(tile)) continue;
		if (free(tile)) return tile;
		if (!any) any = tile;
	}
	return any ? *any : far_tile();
}

void Builder::place_chests() {
	if (num % 10 == 0 && !arena()) put_chest(near_tile(), {.id = "chest", .items = Slots(), .treasure = num});
	if (special == MineSpecial::treasure)
		put_chest(far_tile(), {.id = "chest", .items = Slots(), .vault = std::string(zone.id)});
	if (special == MineSpecial::collapse) {
		floor.ladder_at = far_tile();
		floor.objects.erase(*floor.ladder_at);
	}
}

void Builder::put_chest(Tile tile, const Placed& chest) { floor.objects.set(tile, chest); }

// ---- what makes it dangerous
void Builder::scatter_vents() {
	const bool lava = zone.hazard == MineHazard::vents;
	const size_t count = size_t(lava ? rng.whole(4, 7) : rng.whole(3, 5));
	for (int tries = 0; tries < 80 && floor.vents.size() < count; ++tries) {
		const Tile tile = rng.pick(open);
		const auto same = [=](const MineVent& vent) { return vent.tile == tile; };
		if (distance(tile, entry) < 6 || !free(tile)) continue;
		if (std::none_of(floor.vents.begin(), floor.vents.end(), same)) floor.vents.push_back({tile, lava});
	}
}

// In narrow passages. What lies there goes, but for a chest: then there is no trap.
void Builder::lay_traps() {
	std::vector<Tile> narrow;
	for (const Tile tile: grid.inner_square({grid.width / 2, grid.height / 2}, grid.width)) {
		if (grid[tile] != 'm' || distance(tile, entry) < 5 || grid.walls_around(tile) < 3) continue;
		const bool across = grid.walk(tile + Tile{1, 0}) && grid.walk(tile - Tile{1, 0});
		const bool along = grid.walk(tile + Tile{0, 1}) && grid.walk(tile - Tile{0, 1});
		const bool chest = std::get_if<Placed>(floor.objects.find(tile));
		if (across != along && !chest) narrow.push_back(tile);
	}
	const int64_t wanted = std::min(rng.whole(6, 12), int64_t(narrow.size()));
	for (int64_t i = 0; i < wanted; ++i) {
		const Tile tile = rng.pick(narrow);
		const double phase = rng.real();
		const auto same = [=](const MineTrap& trap) { return trap.tile == tile; };
		if (std::any_of(floor.traps.begin(), floor.traps.end(), same)) continue;
		floor.objects.erase(tile);
		floor.traps.push_back({tile, phase});
	}
}

void Builder::choose_monsters() {
	if (band.monsters.size() == 0) return;
	int64_t count = rng.whole(band.monster_count.min, band.monster_count.max) + round_half_away(depth * 2);
	if (special == MineSpecial::infested) count = round_half_away(double(count) * 2.2);
	if (special == MineSpecial::treasure) count = round_up(double(count) * 0.4);
	const double elites = (num < 6 ? 0 : 0.03 + num * 0.0012) * (special == MineSpecial::infested ? 2 : 1);
	for (; count > 0; --count)
		for (int tries = 0; tries < 12; ++tries) {
			const Tile tile = rng.pick(open);
			if (distance(tile, entry) <= 6 || !free(tile)) continue;
			std::string elite;
			if (rng.chance(elites)) elite = rng.pick(ELITES).id;
			floor.monsters.push_back({pick(band.monsters, rng), tile, std::move(elite)});
			break;
		}
}
}

MapDef MineGen::build(int floor, const MapContext& context) { return Builder(floor, context).build(); }

Tile MineGen::place_near(const Ctx& here, Tile wanted, Tile player) {
	const MapDef& def = *here.def;
	FloorGrid grid(def);
	const Tile from = grid.walk(player) ? player : *def.entry;
	std::vector<Tile> goals;
	for (const Spot& spot: def.spots) goals.push_back(spot.tile);
	for (const auto& [tile, object]: *here.extra)
		if (std::get_if<Placed>(&object)) grid[tile] = '#', goals.push_back(tile);
	const auto fits = [&](Tile tile) {
		if (tile == player || !grid.walk(tile) || here.extra->contains(tile)) return false;
		for (const MineVent& vent: def.mine->vents)
			if (vent.tile == tile) return false;
		for (const MineTrap& trap: def.mine->traps)
			if (trap.tile == tile) return false;
		FloorGrid left = grid;
		left[tile] = '#';
		for (const Tile reached: left.region(from)) left[reached] = '.';
		const auto beside = [&](Tile goal) {
			return std::any_of(std::begin(FloorGrid::SIDES), std::end(FloorGrid::SIDES),
				[&](Tile way) { return left.inner(goal + way) && left[goal + way] == '.'; });
		};
		return beside(tile) && std::all_of(goals.begin(), goals.end(), beside);
	};
	return Maps::nearest(def, wanted, fits).value_or(wanted);
}
