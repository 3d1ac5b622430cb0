// What lies and lives on a floor of the mines.
#include "base/rounding.h"
#include "rules/mines/floor_builder.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int EMBER_FROM = 6;
constexpr double EMBER_CHANCE = 0.022;

// The density is the share of tiles that get a rock; the other three multiply the band's chances,
// so 1 changes nothing.
struct Richness {  // what a special floor changes: how many rocks there are, and how often they hold something
	double density = 0.34, ores = 1, gems = 1, geodes = 1;
};
constexpr Richness richness(MineSpecial special) {
	switch (special) {
	case MineSpecial::treasure: return {0.42, 2.5, 4, 2};
	// What is not named keeps its default, here the density and the ores.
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
	// An ore that is not in the table gives as much as copper.
	return 5;
}

std::string gem_colour(std::string_view gem) {
	for (const auto& each: GEM_COLOURS)
		if (each.gem == gem) return std::string(each.colour);
	return "ffffff";
}

Rock rock(std::string_view model, int64_t hits, std::vector<RockDrop> drops, int64_t xp) {
	return {.k = std::string(model), .hp = hits, .drops = std::move(drops), .xp = {{Skill::mining, xp}}};
}
}

// ---- what lies on it
void FloorBuilder::scatter_rocks() {
	// In an arena the special floor has no say in the density.
	const double density = arena() ? 0.16 : richness(special).density;
	for (const Tile tile: open) {
		// Leaves a square of five by five tiles around the ladder free.
		if (std::abs(tile.col - entry.col) <= 2 && std::abs(tile.row - entry.row) <= 2) continue;
		if (arena() && distance(tile, FloorGrid::ARENA_CENTRE) < 7.5) continue;
		if (rng.chance(density)) floor.objects.set(tile, any_rock());
	}
}

// One draw decides among ore, gem, geode and plain rock, with their chances laid end to end. With
// chances of 0.08, 0.02 and 0.03 on a treasure floor the parts are 0.2, 0.08 and 0.06: a draw of
// 0.25 misses the ore, becomes 0.05 and gives a gem. From 0.34 upward the rock is plain.
MapObject FloorBuilder::any_rock() {
	const Richness rich = richness(special);
	double drawn = rng.real();
	if (drawn < band.ores.chance * rich.ores) {
		const std::string ore = pick(band.ores.of);
		const OreNode* node = ORE_NODES.find(ore);
		// An ore without a node of its own borrows prop, hits and count from the first, but still
		// drops under its own name.
		if (!node) node = ORE_NODES.begin();
		const int64_t count = rng.whole(node->n.min, node->n.max);
		return rock(node->prop, node->hits, {{ore, count}, {"stone"}}, ore_xp(ore));
	}
	drawn -= band.ores.chance * rich.ores;
	if (drawn < band.gems.chance * rich.gems) {
		const std::string gem = pick(band.gems.of);
		Rock node = rock("gem_node", 4, {{gem}}, 15);
		node.params.c = gem_colour(gem);
		return node;
	}
	drawn -= band.gems.chance * rich.gems;
	if (drawn < band.geodes.chance * rich.geodes) return rock("geode_node", 3, {{pick(band.geodes.of)}}, 8);
	// Whole division: one hit above floor 40, two from 40, four on 120.
	Rock plain = rock(rng.pick(band.rocks), 1 + num / 40, {{"stone"}}, 1);
	if (rng.chance(0.04)) plain.drops.push_back({"coal"});
	return plain;
}

// They come in small clusters.
void FloorBuilder::light_embers() {
	if (num < EMBER_FROM) return;
	const auto kindle = [&](Tile tile, double chance) {
		// An empty tile and an object of another kind both give null here.
		Rock* const found = std::get_if<Rock>(floor.objects.find(tile));
		// Only the band's plain rocks catch fire, so ore, gems and geodes are never lost to it.
		if (!found || !has(band.rocks, found->k) || !rng.chance(chance)) return false;
		*found = rock("ember_rock", 1, {{"coal"}}, 3);
		found->ember = true;
		return true;
	};
	const double chance = EMBER_CHANCE * (layout == MineLayout::lava ? 1.8 : 1);
	// Rocks are replaced in place and no tile is added or removed, so changing them during the
	// walk does not upset it. An ember lights its neighbours once, and those do not pass it on.
	for (const auto& [tile, object]: floor.objects)
		if (kindle(tile, chance))
			for (const Tile way: {Tile{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {2, 0}, {0, 2}}) kindle(tile + way, 0.45);
}

void FloorBuilder::add_forage() {
	if (band.forage.size() == 0) return;
	// A try that hits a taken tile or ice is spent, so there may be less than was drawn.
	for (int64_t tries = rng.whole(band.forage_count.min, band.forage_count.max); tries > 0; --tries) {
		const Tile tile = rng.pick(open);
		if (free(tile) && grid[tile] == 'm') floor.objects.set(tile, Forage{.id = std::string(rng.pick(band.forage))});
	}
}

// Of some tiles drawn at random the one that is farthest from the entry.
Tile FloorBuilder::far_tile() {
	std::optional<Tile> best;
	for (int tries = 0; tries < 40; ++tries) {
		const Tile tile = rng.pick(open);
		// Needs a tile that can be closed without splitting the floor, because a chest will stand
		// on it.
		if (free(tile) && grid.safe_to_block(tile) && (!best || distance(tile, entry) > distance(*best, entry)))
			best = tile;
	}
	// If none of the forty would do, the last open tile is taken, which lies lowest on the map.
	return best.value_or(open.back());
}

// A few steps from the entry, if need be in place of a rock.
Tile FloorBuilder::near_tile() {
	std::optional<Tile> any;
	for (const Tile tile: open) {
		const double away = distance(tile, entry);
		if (away <= 4 || away >= 7 || tile == elevator || !grid.safe_to_block(tile)) continue;
		if (free(tile)) return tile;
		// Remembers the first tile that fits but for what lies on it, in case no free one turns
		// up.
		if (!any) any = tile;
	}
	return any ? *any : far_tile();
}

// No floor gets both chests: special_for makes nothing special of a fifth floor, and so not of a
// tenth.
void FloorBuilder::place_chests() {
	if (num % 10 == 0 && !arena())
		floor.objects.set(near_tile(), Placed{.id = "chest", .items = Slots(), .treasure = num});
	if (special == MineSpecial::treasure)
		floor.objects.set(far_tile(), Placed{.id = "chest", .items = Slots(), .vault = std::string(zone.id)});
	if (special == MineSpecial::collapse) {
		floor.ladder_at = far_tile();
		// far_tile may have fallen back on a tile that holds something. From now on free() keeps
		// others off the ladder.
		floor.objects.erase(*floor.ladder_at);
	}
}

// ---- what makes it dangerous
void FloorBuilder::scatter_vents() {
	const bool lava = zone.hazard == MineHazard::vents;
	const size_t count = size_t(lava ? rng.whole(4, 7) : rng.whole(3, 5));
	for (int tries = 0; tries < 80 && floor.vents.size() < count; ++tries) {
		const Tile tile = rng.pick(open);
		const auto same = [=](const MineVent& vent) { return vent.tile == tile; };
		if (distance(tile, entry) < 6 || !free(tile)) continue;
		// free() knows nothing of vents, so a tile drawn twice has to be caught here.
		if (std::none_of(floor.vents.begin(), floor.vents.end(), same)) floor.vents.push_back({tile, lava});
	}
}

// In narrow passages. What lies there goes, but for a chest: then there is no trap.
void FloorBuilder::lay_traps() {
	std::vector<Tile> narrow;
	// The reach is the full width, counted from the middle, so the square covers the whole floor;
	// inner_square cuts off what lies outside.
	for (const Tile tile: grid.inner_square({grid.width / 2, grid.height / 2}, grid.width)) {
		if (grid[tile] != 'm' || distance(tile, entry) < 5 || grid.walls_around(tile) < 3) continue;
		const bool across = grid.walk(tile + Tile{1, 0}) && grid.walk(tile - Tile{1, 0});
		const bool along = grid.walk(tile + Tile{0, 1}) && grid.walk(tile - Tile{0, 1});
		const bool chest = std::get_if<Placed>(floor.objects.find(tile));
		// Exactly one direction may lead through. Crossings have both and corners neither, and
		// both are left out.
		if (across != along && !chest) narrow.push_back(tile);
	}
	const int64_t wanted = std::min(rng.whole(6, 12), int64_t(narrow.size()));
	// A tile drawn twice is skipped, so fewer traps than wanted may lie. With no narrow tile the
	// loop does not run, and nothing is picked from an empty list.
	for (int64_t i = 0; i < wanted; ++i) {
		const Tile tile = rng.pick(narrow);
		const double phase = rng.real();
		const auto same = [=](const MineTrap& trap) { return trap.tile == tile; };
		if (std::any_of(floor.traps.begin(), floor.traps.end(), same)) continue;
		floor.objects.erase(tile);
		floor.traps.push_back({tile, phase});
	}
}

void FloorBuilder::choose_monsters() {
	if (band.monsters.size() == 0) return;
	// The deeper in the zone, the more: halfway down adds one, the last floor two.
	int64_t count = rng.whole(band.monster_count.min, band.monster_count.max) + round_half_away(depth * 2);
	if (special == MineSpecial::infested) count = round_half_away(double(count) * 2.2);
	// Rounded up, so that a floor which had any monsters keeps at least one: 5 become 2, and 1
	// stays 1.
	if (special == MineSpecial::treasure) count = round_up(double(count) * 0.4);
	// None above floor 6. Floor 50 gives 0.03 + 0.06 = 0.09.
	const double elites = (num < 6 ? 0 : 0.03 + num * 0.0012) * (special == MineSpecial::infested ? 2 : 1);
	for (; count > 0; --count)
		for (int tries = 0; tries < 12; ++tries) {
			const Tile tile = rng.pick(open);
			if (distance(tile, entry) <= 6 || !free(tile)) continue;
			std::string elite;
			if (rng.chance(elites)) elite = rng.pick(ELITES).id;
			floor.monsters.push_back({pick(band.monsters), tile, std::move(elite)});
			break;
		}
}
