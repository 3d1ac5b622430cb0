// Water and woods.
#include "api/festivals.h"
#include "data/fish.h"
#include "game/services.h"
#include "players/fisher.h"
#include "rules/farm/world_gen.h"
#include "rules/festivals/contests.h"
#include "rules/fishing/angling.h"
#include "years/settler.h"

// ---- water
namespace {
struct Shore {
	Tile stand, water;
};

std::optional<Shore> shore_of(const MapDef& def, std::optional<Tile> near = {}) {
	std::optional<Shore> found;
	Maps::nearest(def, near.value_or(Tile{def.width / 2, def.height / 2}), [&](Tile tile) {
		if (Maps::base_solid(def, tile) || Maps::is_water(def, tile)) return false;
		for (const Tile way: {Tile{0, 1}, {1, 0}, {-1, 0}, {0, -1}})
			if (const auto water = Angling::landing(def, tile.col + 0.5, tile.row + 0.5, way, 0.5))
				found = Shore{tile, *water};
		return found.has_value();
	});
	return found;
}
}

// Where just now bites what he wants most. Into the mines he goes for what lives nowhere else.
std::string Settler::best_water() const {
	std::string best = "beach";
	double most = 0;
	for (const char* map: {"beach", "town", "forest", "mountain", "farm", "secret_woods", "mine_25", "mine_30",
			 "mine_35", "mine_65", "mine_70", "mine_85", "mine_90"}) {
		if (std::string_view(map) == "secret_woods" && !state.flag("secret_log_cleared")) continue;
		if (const auto floor = Maps::mine_floor(map)) {
			const char* const there = *floor < 40 ? "ghostfish" : *floor < 80 ? "ice_pip" : "lava_eel";
			if (state.mines.elevator <= *floor ||
				(state.collections.fish.contains(there) && wished(there) <= owns(there)))
				continue;
		}
		const auto def = Maps::get_def(map, WorldGen::map_ctx(state));
		const auto shore = shore_of(*def);
		if (!shore) continue;
		double sum = 0, weight = 0;
		for (const Fish* one: fish::available(Maps::water_kind(*def, shore->water), state.season, state.time,
				 state.weather, state.skill_level(Skill::fishing))) {
			const std::string id(one->id);
			const bool awaited = promised.count(id) && wished(id) > owns(id),
					   known = state.collections.fish.contains(id);
			const double worth = double(DB::sell_price(id)) + (awaited ? 1000 : 0) + (known ? 0 : 100);
			sum += one->weight * worth / (1 + one->difficulty / 50.);
			weight += one->weight;
		}
		if (weight > 0 && sum / weight > most) {
			most = sum / weight;
			best = map;
		}
	}
	return best;
}

void Settler::go_fishing(int64_t until) {
	if (!Contests::has_rod(state) && state.money > 2000 && at_counter("fishshop")) buy_in("fishshop", "rod_bamboo");
	while (!over() && Contests::has_rod(state) && state.time < until) {
		const std::string water = best_water();
		if (water.starts_with("mine_")) travel("mine_entrance");
		travel(water);
		const int64_t begun = state.time;
		if (!over()) go_fishing_here(std::min(until, begun + 300));  // then he looks around again
		if (state.time < begun + 100 || free_slots() == 0 || state.energy <= 15) return;
	}
}

void Settler::go_fishing_here(int64_t until) {
	const auto& feasts = life.ask<Festivals>();
	const bool contest = feasts.contest();
	const auto shore = shore_of(*life.here->def, contest ? std::optional(life.player.tile()) : std::nullopt);
	if (!shore) return;
	life.player.position = middle(shore->stand);
	const auto goes_on = [&] { return contest || (state.time < until && state.energy > 15 && free_slots() > 0); };
	while (!over() && goes_on() && feasts.contest() == contest) cast(shore->water);
	life.pick_up();
	if (!contest && !over()) greet_everybody();
}

bool Settler::cast(Tile water) {
	size_t slot = 0;
	for (size_t i = 0; i < size_t(state.backpack); ++i)
		if (const Slot& one = state.inventory[i]; one && one->id.starts_with("rod_")) slot = i;
	const Stack rod = *state.inventory[slot];
	const int64_t level = state.skill_level(Skill::fishing);
	life.spend_energy(Angling::energy(level));
	real(0.7f + float(Angling::wait(level, Angling::has_bait(&rod), life.rng)));
	if (over()) return false;
	const Angling::Bite bite = Angling::bite(*life.here, water, Angling::is_golden(state, life.rng), life.rng);
	bool caught = true, perfect = false, chest = false;
	if (bite.fish) {
		const Gear gear = Angling::gear(state, rod, bite, life.rng);
		const uint64_t chance = life.rng.raw();
		PlayedFisher hands(chance);
		const Reel reel =
			::fight(bite.hooked(), gear, chance, [&](const Reel& now) { return hands.holds(now, now.seconds()); });
		caught = reel.caught;
		perfect = reel.perfect;
		chest = reel.treasure_caught;
		real(float(reel.seconds()));
	}
	if (over() || !caught) return false;
	Angling::use_bait(state, slot, rod.id);
	const Angling::Catch got = Angling::land(state, bite, perfect, life.rng);
	life.add_xp(Skill::fishing, got.xp);
	life.hand_over(got.item);
	if (chest)
		for (const Stack& found: Angling::treasure(life.rng)) life.hand_over(found);
	if (got.first) book.note(fmt::format("caught his first {} ({} cm)", DB::item_name(got.item.id), got.size));
	if (bite.fish) life.ask<Festivals>().on_fish_caught();
	real(1.5f);
	return true;
}

// ---- woods
void Settler::fell_trees(int64_t wood) {
	const int64_t wanted = life.has("wood") + wood;
	const Ctx farm = at_work();
	std::vector<Tile> trees;
	std::map<std::string, int> kinds;  // three of each stay, for the sap
	for (const auto& [tile, object]: farm.map.objects)
		if (const Tree* one = std::get_if<Tree>(&object);
			one && one->stage == Tree::GROWN && !one->tap && kinds[one->k]++ > 2)
			trees.push_back(tile);
	for (const Tile tile: trees)
		if (fresh(40) && life.has("wood") < wanted) clear(farm, tile);
}

void Settler::walk_in_the_wild(const std::string& map) {
	travel(map);
	if (map == "forest" && !over()) {
		if (!state.flag("secret_log_cleared")) open_the_woods();
		else walk_in_the_wild("secret_woods");
		travel("tower");
		meet("mir");
		travel(map);
	}
	if (over()) return;
	const Ctx here = at_work();
	std::vector<Tile> finds, buried, hard;
	for (const auto& [tile, object]: here.map.objects) {
		const Debris* const debris = std::get_if<Debris>(&object);
		if (std::get_if<Forage>(&object) || std::get_if<Dropped>(&object)) finds.push_back(tile);
		if (std::get_if<DigSpot>(&object)) buried.push_back(tile);
		if (debris && (debris->k == DebrisKind::stump || debris->k == DebrisKind::log)) hard.push_back(tile);
	}
	for (const Tile tile: finds)
		if (!over()) {
			apply(FarmRules::interact(here, tile, nullptr), tile);
			spend(1);
		}
	for (const Tile tile: buried)
		if (fresh()) use(here, "hoe", tile);
	for (const Tile tile: hard)
		if (fresh(60)) clear(here, tile);
	if (!finds.empty()) book.note(fmt::format("{} finds in the {}", finds.size(), map));
	if (!over()) greet_everybody();
}

// Behind the log there is more hardwood than anywhere.
void Settler::open_the_woods() {
	for (size_t i = 0; i < size_t(state.backpack); ++i) {
		const Slot& slot = state.inventory[i];
		if (!slot || slot->id != "axe" || FarmRules::tool_level(&*slot) < 2) continue;
		const int64_t hand = std::exchange(state.hotbar, int64_t(i));
		Services::use_spot(life, {.kind = SpotKind::big_log}, {});
		life.settle();
		state.hotbar = hand;
		return book.note("cleared the big log");
	}
}
