#include "rules/farm/world_gen.h"

#include "data/loot.h"
#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/overgrowth.h"

namespace {
constexpr std::string_view OPEN_GROUND = ".,", WILD_KINDS[] = {"oak", "maple", "pine"};
constexpr int64_t MAX_SPOTS = 4, MAX_TUFTS = 4;

int64_t forage_cap(std::string_view map_id) {
	if (map_id == "forest") return 14;
	if (map_id == "beach" || map_id == "mountain") return 10;
	return map_id == "town" ? 5 : 6;
}

List<std::string_view> forage_pool(std::string_view map_id, Season season) {
	static constexpr List<std::string_view> anywhere[] = {
		/* spring */ {"wild_horseradish", "daffodil", "leek", "dandelion", "spring_onion"},
		/* summer */ {"spice_berry", "sweet_pea", "grape", "red_mushroom"},
		/* fall */ {"common_mushroom", "wild_plum", "hazelnut", "blackberry"},
		/* winter */ {"winter_root", "crystal_fruit", "snow_yam", "crocus", "holly"},
	};
	static_assert(std::size(anywhere) == count_of<Season>());
	const List<std::string_view> known = loot::forage(map_id, season);
	return known.size() > 0 ? known : anywhere[size_t(season)];
}

bool is_one_of(const Ctx& ctx, Tile tile, std::string_view letters) {
	return letters.find(Maps::tile(*ctx.def, tile)) != std::string_view::npos;
}

// People stand at anchors and walk to them, and farm buildings are left through their doors: nothing that is in the way
// may come up there.
bool has_room(const Ctx& ctx, Tile tile) {
	if (ctx.map_id == "farm")
		for (const FarmBuilding& each: ctx.state.buildings)
			if (each.door >= 0 && tile == Tile{int(each.x + each.door), int(each.y + each.h)}) return false;
	for (const auto& [name, place]: ctx.def->anchors)
		if (place == tile) return false;
	return !FarmRules::occupied(ctx, tile);
}

Tile draw_tile(Rng& rng, const TileArea& area) {
	const int64_t col = rng.whole(area.from.col, area.to.col);
	const int64_t row = rng.whole(area.from.row, area.to.row);
	return {int(col), int(row)};
}

Tree draw_tree(Rng& rng) { return {.k = std::string(rng.pick(WILD_KINDS))}; }

// Over two columns and rows, the tile is the top left.
bool put_large(const Ctx& ctx, Tile tile, DebrisKind kind) {
	for (const Tile part: {Tile{0, 0}, Tile{1, 0}, Tile{0, 1}, Tile{1, 1}})
		if (!has_room(ctx, tile + part) || !is_one_of(ctx, tile + part, OPEN_GROUND)) return false;
	FarmRules::put_obj(ctx, tile, Debris{.k = kind, .size = 2});
	return true;
}

void put_stumps(const Ctx& ctx) {
	for (const Tile tile: ctx.def->stumps)
		if (!FarmRules::obj_at(ctx, tile)) put_large(ctx, tile, DebrisKind::stump);
}

// ---- the farm

void overgrow(const Ctx& ctx, Tile tile, bool in_field, Overgrowth& small) {
	Rng& rng = ctx.rng;
	const double kind = rng.real();
	if (kind < 0.36) {
		small.things.push_back(Debris{.k = DebrisKind::weeds});
	} else if (kind < 0.6) {
		small.things.push_back(Debris{.k = DebrisKind::stone});
	} else if (kind < 0.8) {
		small.things.push_back(Debris{.k = DebrisKind::twig});
	} else if (kind < (in_field ? 0.85 : 0.9)) {
		Tree tree = draw_tree(rng);
		if (!rng.chance(0.7)) tree.stage = rng.whole(1, Tree::GROWN - 1);
		FarmRules::put_obj(ctx, tile, std::move(tree));
	} else if (kind < 0.95) {
		FarmRules::put_obj(ctx, tile, Grass{.n = rng.whole(2, MAX_TUFTS)});  // everywhere: it must feed a herd
	} else {
		static constexpr DebrisKind large[] = {DebrisKind::stump, DebrisKind::boulder, DebrisKind::log};
		put_large(ctx, tile, rng.pick(large));
	}
}

void grow_grass(const Ctx& ctx) {
	std::vector<std::pair<Tile, Grass*>> all;  // listed first: what sprouts below must not grow in the same night
	for (auto& [tile, object]: ctx.map.objects)
		if (Grass* grass = std::get_if<Grass>(&object)) all.emplace_back(tile, grass);
	for (const auto& [tile, grass]: all) {
		grass->n = std::min(MAX_TUFTS, grass->n + 1);
		if (!ctx.rng.chance(0.1)) continue;
		static constexpr Tile around[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
		const Tile next = tile + ctx.rng.pick(around);
		if (is_one_of(ctx, next, ".") && !FarmRules::occupied(ctx, next) && !FarmRules::soil_at(ctx, next))
			FarmRules::put_obj(ctx, next, Grass());
	}
}

void farm_regrowth(GameState& state, Rng& rng) {
	if (state.season == Season::winter) return;
	const Ctx ctx = WorldGen::ctx_for(state, "farm", rng);
	const TileArea wild = {{4, 12}, {ctx.def->width - 5, ctx.def->height - 4}};
	for (int attempt = 0; attempt < 10; ++attempt) {
		const Tile tile = draw_tile(rng, wild);
		if (!is_one_of(ctx, tile, ".") || !has_room(ctx, tile)) continue;
		if (FarmRules::soil_at(ctx, tile) || ctx.map.floor.contains(tile)) continue;
		if (rng.chance(0.75)) FarmRules::put_obj(ctx, tile, Debris{.k = DebrisKind::weeds});
		else FarmRules::put_obj(ctx, tile, Grass());
	}
	grow_grass(ctx);
}

// ---- the public maps

template <class Kind> int64_t count_of(const MapState& map) {
	int64_t count = 0;
	for (const auto& [tile, object]: map.objects) count += std::holds_alternative<Kind>(object);
	return count;
}

void spawn_forage(const Ctx& ctx, int attempts, const TileArea& inside) {
	const List<std::string_view> pool = forage_pool(ctx.map_id, ctx.state.season);
	const std::string_view ground = ctx.map_id == "beach" ? "s" : OPEN_GROUND;
	int64_t room = forage_cap(ctx.map_id) - count_of<Forage>(ctx.map);
	for (; attempts > 0 && room > 0; --attempts) {
		const Tile tile = draw_tile(ctx.rng, inside);
		if (!is_one_of(ctx, tile, ground) || FarmRules::occupied(ctx, tile)) continue;
		FarmRules::put_obj(ctx, tile, Forage{.id = std::string(ctx.rng.pick(pool))});
		--room;
	}
}

void spawn_spots(const Ctx& ctx, int attempts, const TileArea& inside) {
	int64_t room = MAX_SPOTS - count_of<DigSpot>(ctx.map);
	for (; attempts > 0 && room > 0; --attempts) {
		const Tile tile = draw_tile(ctx.rng, inside);
		if (!is_one_of(ctx, tile, ".:s") || FarmRules::occupied(ctx, tile) || !ctx.rng.chance(0.5)) continue;
		FarmRules::put_obj(ctx, tile, DigSpot());
		--room;
	}
}

Rock draw_quarry_rock(Rng& rng) {
	const double kind = rng.real();
	if (kind < 0.2) return {.k = "ore_copper", .hp = 3, .drops = {{"copper_ore", 2}}, .xp = {{Skill::mining, 5}}};
	if (kind < 0.3) return {.k = "ore_iron", .hp = 4, .drops = {{"iron_ore", 2}}, .xp = {{Skill::mining, 12}}};
	if (kind < 0.36) return {.k = "geode_node", .hp = 3, .drops = {{"geode", 1}}, .xp = {{Skill::mining, 8}}};
	return {.k = "mine_rock_0", .hp = 2, .drops = {{"stone", 1}}, .xp = {{Skill::mining, 1}}};
}

void spawn_rocks(const Ctx& ctx) {
	if (!ctx.def->quarry || !ctx.state.flag("bridge_quarry")) return;
	for (int attempt = 0; attempt < 12; ++attempt) {
		const Tile tile = draw_tile(ctx.rng, *ctx.def->quarry);
		if (has_room(ctx, tile)) FarmRules::put_obj(ctx, tile, draw_quarry_rock(ctx.rng));
	}
}
}

MapContext WorldGen::map_ctx(const GameState& state) {
	MapContext context = {.house = state.house.level,
		.greenhouse = state.flag("greenhouse"),
		.hall = state.flag("hall_restored") || state.flag("hall_complete"),
		.tidepools = state.flag("tidepools"),
		.bridge_quarry = state.flag("bridge_quarry"),
		.secret_log_cleared = state.flag("secret_log_cleared"),
		.minecarts = state.flag("minecarts"),
		.weekday = state.weekday(),
		.seed = state.seed,
		.day = state.absolute_day()};
	for (const FarmBuilding& building: state.buildings) context.building_types.push_back(building.id);
	return context;
}

Ctx WorldGen::ctx_for(GameState& state, const std::string& map_id, Rng& rng) {
	return {state, map_id, Maps::get_def(map_id, map_ctx(state)), state.map_state(map_id), rng};
}

void WorldGen::populate_farm(GameState& state, Rng& rng) {
	const Ctx ctx = ctx_for(state, "farm", rng);
	const TileArea field = ctx.def->field.value_or(TileArea{{5, 14}, {50, 40}});
	const TileArea yard = {{21, 0}, {33, 15}};  // of the farmhouse
	Overgrowth tilled_once, beside;
	for (int row = 0; row < ctx.def->height; ++row)
		for (int col = 0; col < ctx.def->width; ++col) {
			const Tile tile = {col, row};
			if (!is_one_of(ctx, tile, OPEN_GROUND) || yard.contains(tile) || !has_room(ctx, tile)) continue;
			const bool in_field = field.contains(tile);
			Overgrowth& small = in_field ? tilled_once : beside;
			small.ground.push_back(tile);
			if (rng.real() <= (in_field ? 0.42 : 0.3)) overgrow(ctx, tile, in_field, small);
		}
	tilled_once.settle(ctx);
	beside.settle(ctx);
	ctx.map.visited = true;
}

void WorldGen::populate_public(GameState& state, const std::string& map_id, Rng& rng) {
	MapState& map = state.map_state(map_id);
	if (map.visited) return;
	map.visited = true;
	const Ctx ctx = ctx_for(state, map_id, rng);
	for (const TileArea& wood: ctx.def->wild_trees)
		for (int attempt = 0; attempt < 10; ++attempt) {
			const Tile tile = draw_tile(rng, wood);
			if (is_one_of(ctx, tile, ".") && has_room(ctx, tile)) FarmRules::put_obj(ctx, tile, draw_tree(rng));
		}
	put_stumps(ctx);
	nightly_spawns_for(state, map_id, rng, 3);
}

void WorldGen::nightly_spawns(GameState& state, Rng& rng) {
	for (const std::string_view id: PUBLIC_MAPS) {
		const std::string map_id(id);
		if (const MapState* map = state.maps.find(map_id); map && map->visited) nightly_spawns_for(state, map_id, rng);
	}
	if (state.maps.contains("farm")) farm_regrowth(state, rng);
}

void WorldGen::nightly_spawns_for(GameState& state, const std::string& map_id, Rng& rng, int passes) {
	const Ctx ctx = ctx_for(state, map_id, rng);
	const TileArea inside = {{2, 2}, {ctx.def->width - 3, ctx.def->height - 3}};
	spawn_forage(ctx, passes * 4, inside);
	spawn_spots(ctx, passes * 2, inside);
	spawn_rocks(ctx);
	put_stumps(ctx);
}
