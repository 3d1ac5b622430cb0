// What happens when the player reaches for a tile.
#include "base/rounding.h"
#include "data/db.h"
#include "rules/farm/work.h"

namespace {
using namespace FarmRules;

constexpr int64_t HOUR = 60, DAY = 24 * 60, YEAR = 112;  // minutes, minutes, nights

int64_t forage_quality(const Ctx& ctx) {
	if (ctx.state.has_profession("forage_iridium")) return 3;
	const double level = double(ctx.state.skill_level(Skill::foraging));
	const double drawn = ctx.rng.real();
	return drawn < level / 30 ? 2 : drawn < level / 15 ? 1 : 0;
}

std::string time_left(int64_t minutes) {
	if (minutes >= DAY) return L::f("farm_rules.time_left.1", round_up(minutes, DAY));
	if (minutes >= HOUR) return L::f("farm_rules.time_left.2", round_up(minutes, HOUR));
	return L::f("farm_rules.time_left.3", minutes);
}

Res reach(const Ctx& ctx, Tile at, const Forage& forage) {
	Res res = done(at, "pickup");
	const std::string id = forage.id;
	const int64_t q = forage.q ? *forage.q : forage_quality(ctx);
	const bool two = ctx.state.has_profession("forage_double") && ctx.rng.chance(0.2);
	drop(res, id, two ? 2 : 1, q);
	remove_obj(ctx, at, res);
	show(res, TileFx::pick, at, id);
	res.xp[Skill::foraging] += 7;
	ctx.state.add_stat("forage");
	return res;
}

Res reach(const Ctx& ctx, Tile at, const Dropped& dropped) {
	Res res = done(at, "pickup");
	drop(res, dropped.s.id, dropped.s.n, dropped.s.q, dropped.s.d);
	remove_obj(ctx, at, res);
	return res;
}

Res reach(const Ctx& ctx, Tile at, Tree& tree) {
	Res res;
	res.ok = true;
	show(res, TileFx::shake, at);
	if (tree.tap && tree.tap->ready) {
		drop(res, tree.tap->id);
		tree.tap->ready = false;
		tree.tap->days = tap_nights(ctx.state, tree.tap->full);
		res.changed.push_back(at);
		res.sound = "pickup";
	} else if (tree.s == Tree::GROWN && !tree.shaken) {
		tree.shaken = true;
		if (ctx.rng.chance(0.1)) drop(res, wild_tree(tree.k).seed);
	}
	return res;
}

Res load_machine(Tile at, Placed& machine, const Stack& held) {
	const MachineRule* rule = machine_rule(machine, held);
	if (!rule) return {};
	if (held.n < rule->n) return refusal(L::f("farm_rules.load_machine.1", DB::item_name(held.id, held.d), rule->n));
	fill_machine(machine, *rule, held);
	Res res = done(at, "click", rule->n);
	show(res, TileFx::load, at);
	return res;
}

Res reach(Tile at, Placed& placed, const Stack* held) {
	if (placed.ready && placed.out) {
		Res res = done(at, "pickup");
		if (placed.id == "crab_pot") res.xp[Skill::fishing] += 5;
		const Stack out = take_output(placed);
		drop(res, out.id, out.n, out.q, out.d);
		show(res, TileFx::pop, at);
		return res;
	}
	Res res;
	if (placed.id == "chest") {
		res.ok = true;
		res.open_chest = at;
	} else if (placed.id == "gate") {
		placed.open = !placed.open;
		res = done(at, "door");
	} else if (placed.min > 0) {
		res.ok = true;
		res.msg = L::f("farm_rules.interact_object.1", DB::item_name(placed.id), time_left(placed.min));
	} else if (held) res = load_machine(at, placed, *held);
	return res;
}
}

void FarmRules::pick_fruit(const FruitTree& tree, Res& res) {
	const FruitTreeKind* kind = FRUIT_TREES.find(tree.k);
	drop(res, (kind ? *kind : *FRUIT_TREES.begin()).fruit, tree.fruit, std::min<int64_t>(3, tree.age / YEAR));
}

int64_t FarmRules::tap_nights(const GameState& state, int64_t full) {
	return state.has_profession("tapper_fast") ? round_up(full * 3, 4) : full;
}

Res FarmRules::interact(const Ctx& ctx, Tile tile, const Stack* held) {
	const Tile at = obj_key_at(ctx, tile);
	MapObject* object = obj_at(ctx, tile);
	if (const Forage* forage = std::get_if<Forage>(object)) return reach(ctx, at, *forage);
	if (const Dropped* dropped = std::get_if<Dropped>(object)) return reach(ctx, at, *dropped);
	if (Tree* tree = std::get_if<Tree>(object)) return reach(ctx, at, *tree);
	if (Placed* placed = std::get_if<Placed>(object)) return reach(at, *placed, held);
	if (FruitTree* tree = std::get_if<FruitTree>(object); tree && tree->fruit > 0) {
		Res res = done(at, "harvest");
		pick_fruit(*tree, res);
		tree->fruit = 0;
		show(res, TileFx::shake, at);
		return res;
	}
	const Soil* soil = soil_at(ctx, tile);
	const bool by_hand = soil && soil->crop && is_ripe(*soil->crop) && !CROPS[soil->crop->id].scythe;
	return by_hand ? harvest(ctx, tile) : Res();
}
