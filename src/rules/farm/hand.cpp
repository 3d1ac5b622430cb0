// What happens when the player reaches for a tile.
#include "base/rounding.h"
#include "data/db.h"
#include "rules/farm/offer.h"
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

// What the farm's animals have left is no find.
Res pick_produce(const Ctx& ctx, Tile at, const Forage& produce) {
	Res res = done(at, "pickup");
	const std::string id = produce.id;
	drop(res, id, 1, produce.q.value_or(0));
	remove_obj(ctx, at, res);
	show(res, TileFx::pick, at, id);
	res.xp[Skill::farming] += 5;
	return res;
}

Res reach(const Ctx& ctx, Tile at, const Forage& forage) {
	if (DB::category(forage.id) == Category::animal) return pick_produce(ctx, at, forage);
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

// With an axe in the hand nobody wants to shake it.
bool can_shake(const Stack* held) { return !held || DB::item(held->id).tool != Tool::axe; }

Res reach(const Ctx& ctx, Tile at, Tree& tree, const Stack* held) {
	Res res;
	if (!can_shake(held) && !(tree.tap && tree.tap->ready)) return res;
	res.ok = true;
	show(res, TileFx::shake, at);
	if (tree.tap && tree.tap->ready) {
		drop(res, tree.tap->id);
		tree.tap->ready = false;
		tree.tap->days = tap_nights(ctx.state, tree.tap->full);
		res.changed.push_back(at);
		res.sound = "pickup";
	} else if (tree.stage == Tree::GROWN && !tree.shaken) {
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

static bool ripe_for_hand(const Ctx& ctx, Tile tile) {
	const Soil* soil = FarmRules::soil_at(ctx, tile);
	return soil && soil->crop && FarmRules::is_ripe(*soil->crop) && !CROPS[soil->crop->id].scythe;
}

static Offer offer_of(const Placed& placed, const Stack* held) {
	if (placed.treasure > 0 || !placed.vault.empty()) return Offer::nothing;  // the mines open theirs themselves
	if (placed.ready && placed.out) return Offer::collect;
	if (placed.id == "chest" || placed.id == "gate") return Offer::open;
	if (placed.min > 0 || !held) return Offer::nothing;
	const MachineRule* rule = FarmRules::machine_rule(placed, *held);
	return rule && held->n >= rule->n ? Offer::load : Offer::nothing;
}

Offer FarmRules::offer(const Ctx& ctx, Tile tile, const Stack* held) {
	if (ctx.def->spot_at(tile)) return Offer::spot;
	const MapObject* object = obj_at(ctx, tile);
	if (std::get_if<Forage>(object) || std::get_if<Dropped>(object)) return Offer::pick_up;
	if (const Placed* placed = std::get_if<Placed>(object)) return offer_of(*placed, held);
	if (const Tree* tree = std::get_if<Tree>(object))
		return tree->tap && tree->tap->ready ? Offer::collect : Offer::nothing;
	if (const FruitTree* tree = std::get_if<FruitTree>(object); tree && tree->fruit > 0) return Offer::harvest;
	return ripe_for_hand(ctx, tile) ? Offer::harvest : Offer::nothing;
}

bool FarmRules::stirs(const Ctx& ctx, Tile tile, const Stack* held) {
	if (offer(ctx, tile, held) != Offer::nothing) return true;
	const MapObject* object = obj_at(ctx, tile);
	const Placed* placed = std::get_if<Placed>(object);
	return (placed && placed->min > 0) || (std::get_if<Tree>(object) && can_shake(held));
}

Res FarmRules::interact(const Ctx& ctx, Tile tile, const Stack* held) {
	const Tile at = obj_key_at(ctx, tile);
	MapObject* object = obj_at(ctx, tile);
	if (const Forage* forage = std::get_if<Forage>(object)) return reach(ctx, at, *forage);
	if (const Dropped* dropped = std::get_if<Dropped>(object)) return reach(ctx, at, *dropped);
	if (Tree* tree = std::get_if<Tree>(object)) return reach(ctx, at, *tree, held);
	if (Placed* placed = std::get_if<Placed>(object)) return reach(at, *placed, held);
	if (FruitTree* tree = std::get_if<FruitTree>(object); tree && tree->fruit > 0) {
		Res res = done(at, "harvest");
		pick_fruit(*tree, res);
		tree->fruit = 0;
		show(res, TileFx::shake, at);
		return res;
	}
	return ripe_for_hand(ctx, tile) ? harvest(ctx, tile) : Res();
}
