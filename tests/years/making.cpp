// What he makes, and what his machines make of it.
#include "rules/trade/making.h"
#include "data/recipes.h"
#include "years/settler.h"

bool Settler::make(std::string_view id) {
	const Recipe* const recipe = recipes::find(id);
	if (!recipe || !state.recipes.knows(recipe->id)) return false;
	// Checks all the ingredients before moving any, so that a recipe he cannot complete does not
	// fill his bag. A fetch that fails afterwards leaves the earlier parts with him.
	for (const Ingredient& part: recipe->in)
		if (owns(part.key) < part.n) return false;
	for (const Ingredient& part: recipe->in)
		if (!fetch(part.key, part.n)) return false;
	const bool dish = Making::is_dish(*recipe);
	if (Making::make(state, dish ? "farmhouse" : "farm", *recipe) != Making::Answer::done) return false;
	life.hand_over({std::string(id), recipe->out});
	story.on_made(dish, std::string(id));
	spend(3);
	book.note(fmt::format("made {}", DB::item_name(id)));
	return true;
}

// Each dish once, and what somebody waits for.
void Settler::cook() {
	for (const Recipe& recipe: COOKING) {
		const std::string id(recipe.id);
		// A dish that was cooked before is made again only if it is promised and he has none.
		const bool awaited = promised.count(id) && owns(id) == 0;
		if (!over() && free_slots() > 3 && (awaited || !state.collections.cooked.contains(id))) make(id);
	}
}

void Settler::craft() {
	int64_t room = 0;
	// Counts the empty slots of all chests together; under 8 he puts up one more.
	each_chest([&](const Slots& slots) { room += std::count(slots.begin(), slots.end(), Slot()); });
	if (chests() == 0) fell_trees(50 - life.has("wood"));
	if (room < 8 && !over() && (life.has("chest") > 0 || make("chest"))) set_up("chest");
	if (owns("fiber") < 40 && !over()) cut_weeds();
	// The order is the order of preference, since each thing made uses up materials and time for
	// those after it.
	constexpr Amount WISHES[] = {{"crab_pot", 3}, {"scarecrow", 3}, {"furnace", 2}, {"mayonnaise_machine"},
		{"cheese_press"}, {"preserves_jar", 8}, {"bee_house", 3}, {"loom"}, {"oil_maker"}, {"recycling_machine"},
		{"seed_maker"}, {"lightning_rod", 2}, {"keg", 12}, {"crystalarium"}, {"charcoal_kiln"}};
	for (const Amount& one: WISHES) {
		int64_t standing = 0;
		for (const auto& [tile, object]: state.map_state("farm").objects)
			if (const Placed* placed = std::get_if<Placed>(&object)) standing += placed->id == one.id;
		// At most one of each kind a call, and one already in store is used before a new one is
		// made.
		if (fresh(60) && standing < one.n && (fetch(one.id) || make(one.id))) set_up(one.id);
	}
	for (const Recipe& recipe: CRAFTING)  // something new each day
		if (fresh(40) && free_slots() > 3 && !state.collections.crafted.contains(std::string(recipe.id)) &&
			make(recipe.id))
			break;
}

// ---- machines
void Settler::mind_machines() {
	const Ctx farm = at_work();
	// Only the tiles are kept, as emptying and loading may change the map. Each machine is looked
	// up again when its turn comes.
	std::vector<Tile> all;
	for (const auto& [tile, object]: farm.map.objects)
		if (const Placed* placed = std::get_if<Placed>(&object); placed && MACHINES.contains(placed->id))
			all.push_back(tile);
	for (const Tile tile: all) {
		Placed* const machine = std::get_if<Placed>(FarmRules::obj_at(farm, tile));
		if (!machine || over()) return;
		if (machine->ready) apply(FarmRules::interact(farm, tile, nullptr), tile);
		// This comes after the finished goods are taken out, so that a machine just emptied can be
		// filled again at once.
		const std::string load = FarmRules::is_idle(*machine) ? best_load(*machine) : "";
		if (load.empty()) continue;
		fetch(load, 5);
		// Walks through a copy, so the slot handed to interact() stays valid while the bag
		// changes. A slot that is not accepted leads on to the next.
		for (const Slot& slot: Slots(state.inventory)) {
			if (!slot || slot->id != load) continue;
			const Res res = FarmRules::interact(farm, tile, &*slot);
			if (res.consume == 0 || !apply(res, tile)) continue;
			Inventory::remove(state.inventory, load, res.consume);
			break;
		}
	}
}

// What gains most, of the things that he can spare.
std::string Settler::best_load(const Placed& machine) const {
	std::string best;
	int64_t most = 0;
	const auto look = [&](const Slots& slots) {
		for (const Slot& slot: slots) {
			const MachineRule* const rule = slot ? FarmRules::machine_rule(machine, *slot) : nullptr;
			// One slot must hold the whole amount; two half stacks of the same thing do not add up
			// here.
			if (!rule || rule->n == 0 || slot->n < rule->n) continue;
			// Ore and bait may be used down to the last, while for other things only the spare
			// part counts.
			const bool only_for_this = DB::category(slot->id) == Category::ore || slot->id == "bait";
			if ((only_for_this ? owns(slot->id) : spare(slot->id)) < rule->n) continue;
			const int64_t worth = DB::sell_price(rule->out, 0, {.src = slot->id}) - rule->n * DB::sell_price(slot->id);
			const bool lacks = wished(std::string(rule->out)) > owns(rule->out);
			// Any usable load gains at least 1, even at a loss, so a machine need not stand idle.
			// One input worth 50 that gives 150 scores 101, or 601 if the product is still wished
			// for.
			const int64_t gain = 1 + std::max<int64_t>(0, worth) + (lacks ? 500 : 0);
			// On a tie the first stays, and the bag is looked through before the chests.
			if (gain > most) {
				most = gain;
				best = slot->id;
			}
		}
	};
	look(state.inventory);
	each_chest(look);
	return best;
}
