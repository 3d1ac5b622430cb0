// What he owns, and what for.
#include "data/bundles.h"
#include "data/museum.h"
#include "data/recipes.h"
#include "game/item_use.h"
#include "rules/story/museum.h"
#include "years/settler.h"

constexpr Amount MATERIALS[] = {{"wood", 500}, {"stone", 300}, {"hardwood", 150}, {"fiber", 60}, {"clay", 10},
	{"coal", 40}, {"sap", 20}, {"copper_bar", 15}, {"iron_bar", 20}, {"gold_bar", 15}, {"iridium_bar", 10},
	{"refined_quartz", 8}, {"battery_pack", 5}, {"slime", 99}, {"bat_wing", 10}, {"solar_essence", 10},
	{"void_essence", 10}, {"copper_ore", 999}, {"iron_ore", 999}, {"gold_ore", 999}, {"iridium_ore", 999},
	{"quartz", 5}, {"hay", 999}, {"acorn", 2}, {"maple_seed", 2}, {"pine_cone", 2}, {"bait", 99}, {"stardrop", 9}};

// ---- what he wants to keep
void Settler::make_wishes() {
	wishes.clear();
	fine.clear();
	wish_for_the_hall();
	for (const std::string_view piece: COLLECTION)
		if (Museum::wants(state, piece)) want(piece, 1);
	if (state.board && state.board->accepted && state.board->type != RequestType::slay)
		want(state.board->item, state.board->count);
	for (const Amount& one: MATERIALS) wishes.erase(std::string(one.id));
	promised = wishes;
	for (const Amount& one: MATERIALS) want(one.id, one.n);
	for (const Item& one: ITEMS)  // bread for the mines
		if (const int64_t energy = DB::energy_of(one.id); energy >= 20 && DB::sell_price(one.id) < 2 * energy)
			want(one.id, 8);
	wish_for_friends_and_dishes();
}

void Settler::wish_for_the_hall() {
	for (const Bundle& bundle: BUNDLES) {
		const std::vector<bool> filled = state.bundles.get(std::string(bundle.id));
		if (bundles::is_complete(bundle.id, filled)) continue;
		for (size_t i = 0; i < bundle.slots.size(); ++i) {
			const BundleSlot& slot = bundle.slots.begin()[i];
			if (i < filled.size() && filled[i]) continue;
			if (slot.quality > 0) fine[std::string(slot.id)] = slot.n;
			else
				want(slot.id,
					slot.n * (slot.n > 1 && slot.n < 50 ? 2 : 1));  // only pieces of one quality count together
		}
	}
}

void Settler::wish_for_friends_and_dishes() {
	const auto known = [&](const std::string& id) {
		return state.collections.cooked.contains(id) || state.collections.crafted.contains(id);
	};
	for (const Table<Recipe>* table: {&CRAFTING, &COOKING})
		for (const Recipe& recipe: *table)
			for (const Ingredient& part: recipe.in)
				if (!known(std::string(recipe.id)))
					want(part.key == "any_egg" ? "egg" : part.key == "any_milk" ? "milk" : part.key, part.n + 1);
	for (const Villager& one: VILLAGERS)
		for (const std::string_view loved: one.love)
			if (DB::sell_price(loved) < 250) want(loved, one.id == sweetheart ? 10 : 3);
}

int64_t Settler::wished(const std::string& id) const {
	const auto found = wishes.find(id);
	return found == wishes.end() ? 0 : found->second;
}

// ---- chests
int64_t Settler::chests() const {
	int64_t all = 0;
	each_chest([&](const Slots&) { ++all; });
	return all;
}

int64_t Settler::free_slots() const {
	return std::count(state.inventory.begin(), state.inventory.begin() + state.backpack, Slot());
}

int64_t Settler::stored(std::string_view key, int64_t quality) const {
	int64_t sum = 0;
	each_chest([&](const Slots& slots) { sum += Inventory::count_matching(slots, key, quality); });
	return sum;
}

int64_t Settler::owns(std::string_view key, int64_t quality) const {
	return stored(key, quality) + Inventory::count_matching(state.inventory, key, quality);
}

bool Settler::fetch(std::string_view key, int64_t n, int64_t quality) {
	n -= Inventory::count_matching(state.inventory, key, quality);
	each_chest([&](Slots& slots) {
		for (Slot& slot: slots) {
			if (n <= 0 || !slot || slot->q < quality || !Inventory::matches(slot->id, key)) continue;
			Stack part = *slot;
			part.n = std::min(n, slot->n);
			const int64_t moved = part.n - Inventory::add_stack(state.inventory, part, state.backpack);
			n -= moved;
			if ((slot->n -= moved) <= 0) slot.reset();
		}
	});
	return n <= 0;
}

int64_t Settler::store(Stack stack) {
	each_chest([&](Slots& slots) {
		if (stack.n > 0) stack.n = Inventory::add_stack(slots, stack);
	});
	return stack.n;
}

void Settler::put_away() {
	make_wishes();
	for (int times = 0; times < 2; ++times) {  // what had no room in the bag lies about
		for (int64_t i = 0; i < state.backpack; ++i)
			if (Slot& slot = state.inventory[size_t(i)]) put_away(slot);
		life.pick_up();
	}
}

void Settler::put_away(Slot& slot) {
	const Category kind = DB::category(slot->id);
	if (kind == Category::weapon && slot->id != best_blade() && store(*slot) == 0) return slot.reset();
	if (kind == Category::tool || kind == Category::weapon || kind == Category::special) return;
	const auto best = fine.find(slot->id);
	int64_t keep = wished(slot->id) - stored(slot->id);
	if (slot->q >= 2 && best != fine.end()) keep = std::max(keep, best->second - stored(slot->id, 2));
	const bool material = std::any_of(
		std::begin(MATERIALS), std::begin(MATERIALS) + 6, [&](const Amount& one) { return one.id == slot->id; });
	if (chests() == 0 && !material) keep = 0;  // no room for treasures yet
	Stack kept = *slot, rest = *slot;
	kept.n = std::clamp<int64_t>(keep, 0, slot->n);
	rest.n -= kept.n;
	if (kept.n > 0) kept.n = store(kept);
	if (rest.n > 0 && Daily::can_ship(&rest)) {
		Daily::ship(state, rest);
		rest.n = 0;
	}
	if (rest.n > 0) rest.n = kind == Category::trash ? 0 : store(rest);
	if ((slot->n = kept.n + rest.n) <= 0) slot.reset();
}

// ---- food. The plainest first: dear dishes are for the mines
void Settler::eat(double until) {
	const auto price = [](const Stack& one) {
		return double(DB::sell_price(one.id, one.q, one.d)) / double(DB::energy_of(one.id, one.q, one.d));
	};
	while (!over() && state.energy < until) {
		std::optional<size_t> best;
		for (size_t i = 0; i < size_t(state.backpack); ++i) {
			const Slot& slot = state.inventory[i];
			if (!slot || slot->id == "stardrop" || DB::energy_of(slot->id, slot->q, slot->d) < 10) continue;
			if (!best || price(*slot) < price(*state.inventory[*best])) best = i;
		}
		if (!best) return;
		ItemUse::eat(life, int(*best));
		spend(2);
	}
}

bool Settler::heal() {
	std::optional<size_t> best;
	int64_t most = 8;
	for (size_t i = 0; i < size_t(state.backpack); ++i) {
		const Slot& slot = state.inventory[i];
		const int64_t health = slot && slot->id != "stardrop" ? DB::health_of(slot->id, slot->q, slot->d) : 0;
		if (health > most && DB::sell_price(slot->id, slot->q, slot->d) < 5 * health) {
			most = health;
			best = i;
		}
	}
	if (best) ItemUse::eat(life, int(*best));
	return best.has_value();
}
