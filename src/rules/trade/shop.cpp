#include "rules/trade/shop.h"

#include "data/db.h"
#include "data/recipes.h"
#include "state/inventory.h"

#include <algorithm>

static int64_t enlarged(const StockRow& row) {  // the backpack that it is; 0: none
	return row.special == Service::backpack24 ? 24 : row.special == Service::backpack36 ? 36 : 0;
}

static StackData data_of(const StockRow& row) {
	StackData data;
	if (DB::category(row.id) == Category::tool) data.lv = 0;
	return data;
}

static bool has(const std::vector<std::string>& list, std::string_view id) {
	return std::find(list.begin(), list.end(), id) != list.end();
}

int64_t Trade::purse(const GameState& state, const StockRow& row) {
	return row.currency.empty() ? state.money : state.stat(std::string(row.currency));
}

bool Trade::is_known(const GameState& state, const StockRow& row) { return row.recipe && state.recipes.knows(row.id); }

Trade::Outcome Trade::can_buy(const GameState& state, const StockRow& row, int64_t n) {
	if (row.special != Service::none && !enlarged(row)) return Outcome::service;
	if (is_known(state, row)) return Outcome::known;
	if (row.once && has(state.flags.bought_once, shops::once_key(row))) return Outcome::sold_out;
	if (enlarged(row) && state.backpack >= enlarged(row)) return Outcome::sold_out;
	if (purse(state, row) < row.price * n) return Outcome::no_money;
	const bool goods = !row.recipe && !enlarged(row);
	if (goods && Inventory::space_for(state.inventory, row.id, 0, data_of(row), state.backpack) < n)
		return Outcome::no_room;
	return Outcome::bought;
}

Trade::Deal Trade::buy(GameState& state, const StockRow& row, int64_t wanted) {
	int64_t n = row.once || row.recipe || enlarged(row) ? 1 : std::max<int64_t>(wanted, 1);
	if (row.price > 0) n = std::clamp<int64_t>(purse(state, row) / row.price, 1, n);
	if (const Outcome why = can_buy(state, row, n); why != Outcome::bought) return {why};

	Deal deal{.n = n};
	if (enlarged(row)) state.backpack = enlarged(row);
	else if (row.recipe) state.recipes.learn(row.id);
	else deal.goods = Inventory::make(row.id, n, 0, data_of(row));
	if (row.currency.empty()) state.money -= row.price * n;
	else state.add_stat(std::string(row.currency), -row.price * n);
	if (row.once) state.flags.bought_once.emplace_back(shops::once_key(row));
	return deal;
}

int64_t Trade::offer(const GameState& state, std::string_view shop, size_t slot) {
	if (slot >= size_t(state.backpack) || slot >= state.inventory.size()) return 0;
	const Slot& stack = state.inventory[slot];
	if (!stack || !shops::buys(shop, stack->id)) return 0;
	return std::max<int64_t>(0, DB::sell_price(stack->id, stack->q, stack->d) * stack->n);
}

int64_t Trade::sell(GameState& state, std::string_view shop, size_t slot) {
	const int64_t value = offer(state, shop, slot);
	if (value == 0) return 0;
	state.inventory[slot].reset();
	state.money += value;
	state.earned += value;
	return value;
}
