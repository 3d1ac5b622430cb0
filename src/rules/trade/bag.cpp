#include "rules/trade/bag.h"

#include "data/db.h"
#include "data/shops.h"
#include "state/inventory.h"

namespace {
size_t usable(const GameState& state) { return std::min(state.inventory.size(), size_t(state.backpack)); }

// Into slots, as much as fits; the rest stays where it was.
bool pour(Slot& from, Slots& into, int64_t usable) {
	const int64_t before = from->n, left = Inventory::add_stack(into, *from, usable);
	from->n = left;
	if (left == 0) from.reset();
	return left < before;
}

void put_down(Slot& hand, Slot& at) {
	const int64_t limit = DB::stack_limit(hand->id);
	if (!at || limit <= 1 || !Inventory::same_kind(*at, hand->id, hand->q, hand->d)) return hand.swap(at);
	const int64_t moved = std::clamp<int64_t>(limit - at->n, 0, hand->n);
	at->n += moved;
	hand->n -= moved;
	if (hand->n == 0) hand.reset();
}
}

bool Bag::press(GameState& state, Slot& hand, size_t slot, bool half) {
	if (slot >= usable(state)) return false;
	Slot& at = state.inventory[slot];
	if (hand) {
		const Slot before = hand;
		put_down(hand, at);
		return hand != before;
	}
	if (!at) return false;
	if (!half || at->n <= 1) {
		hand.swap(at);
		return true;
	}
	hand = at;
	hand->n = at->n / 2;
	at->n -= hand->n;
	return true;
}

bool Bag::quick_move(GameState& state, size_t slot) {
	const size_t end = usable(state);
	if (slot >= end || !state.inventory[slot]) return false;
	const bool first_row = slot < ROW;
	for (size_t to = first_row ? ROW : 0; to < (first_row ? end : std::min(ROW, end)); ++to) {
		if (state.inventory[to]) continue;
		state.inventory[to].swap(state.inventory[slot]);
		return true;
	}
	return false;
}

bool Bag::press_ring(GameState& state, Slot& hand, size_t ring) {
	std::string& worn = state.rings.at(ring);
	if (!hand) {
		if (worn.empty()) return false;
		hand = Stack{std::exchange(worn, {})};
		return true;
	}
	if (DB::category(hand->id) != Category::ring || hand->n != 1) return false;
	const std::string before = std::exchange(worn, hand->id);
	hand.reset();
	if (!before.empty()) hand = Stack{before};
	return true;
}

Slot Bag::put_back(GameState& state, Slot& hand) {
	if (hand) pour(hand, state.inventory, state.backpack);
	return std::exchange(hand, std::nullopt);
}

bool Bag::may_discard(const Stack& stack) {
	const Category kind = DB::category(stack.id);
	if (kind != Category::tool && kind != Category::special) return true;
	for (const Shop& shop: SHOPS)
		for (const StockRow& row: shop.stock)
			if (row.id == stack.id && !row.recipe && !row.once && row.special == Service::none) return true;
	return false;
}

// ---- chests
bool Bag::is_kept(const Stack& stack) {
	constexpr std::string_view tools[] = {"hoe", "axe", "pickaxe", "watering_can", "scythe"};
	return std::find(std::begin(tools), std::end(tools), stack.id) != std::end(tools);
}

bool Bag::take_out(GameState& state, Slots& chest, size_t slot) {
	return slot < chest.size() && chest[slot] && pour(chest[slot], state.inventory, state.backpack);
}

bool Bag::put_in(GameState& state, Slots& chest, size_t slot) {
	if (slot >= usable(state) || !state.inventory[slot] || is_kept(*state.inventory[slot])) return false;
	return pour(state.inventory[slot], chest, -1);
}

Bag::Deposit Bag::put_all(GameState& state, Slots& chest) {
	Deposit result = Deposit::nothing;
	for (size_t slot = ROW; slot < usable(state); ++slot) {
		if (!state.inventory[slot]) continue;
		if (pour(state.inventory[slot], chest, -1)) result = Deposit::done;
		else if (result == Deposit::nothing) result = Deposit::full;
	}
	return result;
}
