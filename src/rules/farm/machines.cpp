#include "data/machines.h"

#include "data/db.h"
#include "data/loot.h"
#include "maps/maps.h"
#include "rules/farm/work.h"
#include "state/inventory.h"

namespace {
using namespace FarmRules;

// What one job makes when nothing is left to chance.
Stack product(const Placed& machine, const MachineRule& rule) {
	if (MACHINES[machine.id].special == Special::cask)  // the very same, only better
		return {machine.in->id, machine.in->n, rule.quality, machine.in->d};
	StackData d;
	if (DB::item(rule.out).dyn && machine.in) d.src = machine.in->id;
	return Inventory::make(rule.out, rule.out_n.min, rule.quality, std::move(d));
}

bool is_certain(const MachineRule& rule) { return !rule.out.empty() && rule.out_n.min == rule.out_n.max; }

// Known only when the work is done. An unknown load comes back as it was.
Slot drawn_product(const Placed& machine, Rng& rng) {
	const std::string_view in = machine.in ? std::string_view(machine.in->id) : "";
	const MachineRule* rule = recipes::machine_rule(machine.id, in);
	if (!rule) rule = recipes::machine_rule(machine.id, "");  // a bee house may name its bees as what went in
	if (!rule) return machine.in;
	switch (MACHINES[machine.id].special) {
	case Special::recycle: {
		const std::optional<Amount> found = loot::recycle(in, rng);
		return found ? Inventory::make(found->id, found->n) : machine.in;
	}
	case Special::seed_maker: {
		std::string_view seed = recipes::seed_maker_output(in);
		double drawn = rng.real();
		for (const Chance& rare: rule->bonus) {
			if (drawn >= 0 && drawn < rare.chance) seed = rare.id;
			drawn -= rare.chance;
		}
		return Inventory::make(seed, rng.whole(rule->out_n.min, rule->out_n.max));
	}
	default:
		return rule->out.empty() ? machine.in : Inventory::make(rule->out, rng.whole(rule->out_n.min, rule->out_n.max));
	}
}

bool rests(const Placed& machine, bool outdoor, Season season) {
	const Machine& kind = MACHINES[machine.id];
	return kind.special == Special::bee_house && (!outdoor || !has(kind.rules.begin()->seasons, season));
}

Placed* placed_at(MapState& map, Tile tile) { return std::get_if<Placed>(map.objects.find(tile)); }

Slots* chest_at(MapState& map, Tile tile) {
	Placed* placed = placed_at(map, tile);
	return placed && placed->id == "chest" && placed->items ? &*placed->items : nullptr;
}

// To the first neighbour that can use it: a machine takes what one job needs, a chest takes all or nothing.
void push(MapState& map, Tile from, Placed& machine, std::vector<Move>& moves) {
	if (!machine.ready || !machine.out) return;
	for (const Tile to: neighbours(from)) {
		Stack& out = *machine.out;
		Placed* next = placed_at(map, to);
		const MachineRule* rule = next ? machine_rule(*next, out) : nullptr;
		Slots* chest = chest_at(map, to);
		if (rule && rule->n <= out.n) {
			moves.push_back({from, to, out.id});
			fill_machine(*next, *rule, out);
			out.n -= rule->n;
			if (out.n <= 0) take_output(machine);
			return;
		}
		if (chest && Inventory::space_for(*chest, out.id, out.q, out.d) >= out.n) {
			moves.push_back({from, to, out.id});
			Inventory::add_stack(*chest, take_output(machine));
			return;
		}
	}
}

void pull(MapState& map, Tile to, Placed& machine, std::vector<Move>& moves) {
	if (!is_idle(machine)) return;
	for (const Tile from: neighbours(to)) {
		Slots* chest = chest_at(map, from);
		if (!chest) continue;
		for (Slot& slot: *chest) {
			const MachineRule* rule = slot ? machine_rule(machine, *slot) : nullptr;
			if (!rule || rule->n > slot->n) continue;
			moves.push_back({from, to, slot->id});
			fill_machine(machine, *rule, *slot);
			slot->n -= rule->n;
			if (slot->n <= 0) slot.reset();
			return;
		}
	}
}
}

bool FarmRules::is_idle(const Placed& machine) {
	return !machine.ready && !machine.out && machine.min <= 0 && !machine.bait;
}

const MachineRule* FarmRules::machine_rule(const Placed& machine, const Stack& item) {
	if (!is_idle(machine)) return nullptr;
	if (MACHINES[machine.id].special == Special::cask && item.q >= 3) return nullptr;  // it can't get better
	return recipes::machine_rule(machine.id, item.id);
}

void FarmRules::fill_machine(Placed& machine, const MachineRule& rule, const Stack& item) {
	if (MACHINES[machine.id].special == Special::crab_pot) {  // works at night
		machine.bait = true;
		return;
	}
	machine.in = rule.n > 0 ? Slot(Stack{item.id, rule.n, item.q, item.d}) : std::nullopt;
	machine.out = is_certain(rule) ? Slot(product(machine, rule)) : std::nullopt;
	machine.min = rule.minutes;
	machine.ready = false;
}

void FarmRules::go_on(Placed& machine) {
	if (!MACHINES[machine.id].repeat) return;
	const Stack in = machine.in.value_or(Stack());
	if (const MachineRule* rule = recipes::machine_rule(machine.id, in.id)) fill_machine(machine, *rule, in);
}

Stack FarmRules::take_output(Placed& machine) {
	const Stack out = machine.out.value_or(Stack{.n = 0});
	machine.out.reset();
	machine.min = 0;
	machine.ready = false;
	if (MACHINES[machine.id].special != Special::crystalarium) machine.in.reset();  // it copies its gem again
	go_on(machine);
	return out;
}

std::vector<Tile> FarmRules::tick_machines(MapState& map, int64_t minutes, bool outdoor, Season season, Rng& rng) {
	std::vector<Tile> done;
	for (auto& [tile, object]: map.objects) {
		Placed* machine = std::get_if<Placed>(&object);
		if (!machine || machine->min <= 0 || machine->ready || rests(*machine, outdoor, season)) continue;
		machine->min = std::max<int64_t>(0, machine->min - minutes);
		if (machine->min > 0) continue;
		if (!machine->out) machine->out = drawn_product(*machine, rng);
		machine->ready = machine->out.has_value();
		if (machine->ready) done.push_back(tile);
	}
	return done;
}

std::vector<Move> FarmRules::flow(MapState& map) {
	std::vector<Move> moves;
	for (auto& [tile, object]: map.objects) {
		Placed* machine = std::get_if<Placed>(&object);
		if (!machine || !MACHINES.contains(machine->id)) continue;
		push(map, tile, *machine, moves);
		pull(map, tile, *machine, moves);
	}
	return moves;
}

FarmRules::Worked FarmRules::run_machines(GameState& state, int64_t minutes, Rng& rng, std::string_view seen) {
	constexpr int64_t STEP = 60;  // then goods go on to the next machine
	Worked worked;
	for (auto& [id, map]: state.maps)
		for (int64_t left = minutes; left > 0; left -= STEP) {
			const std::vector<Tile> ready =
				tick_machines(map, std::min(left, STEP), Maps::is_outdoor(id), state.season, rng);
			const std::vector<Move> moves = flow(map);
			if (id != seen) continue;
			worked.ready.insert(worked.ready.end(), ready.begin(), ready.end());
			worked.moves.insert(worked.moves.end(), moves.begin(), moves.end());
		}
	return worked;
}
