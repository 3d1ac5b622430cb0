#include "rules/farm/daily.h"

#include "base/rng.h"
#include "data/db.h"
#include "data/recipes.h"
#include "rules/farm/farmer.h"
#include "state/inventory.h"

#include <cstdlib>

namespace {
constexpr Weighted TRASH_LOOT[] = {{"trash", 30}, {"soggy_newspaper", 14}, {"broken_cd", 12}, {"broken_glasses", 12},
	{"driftwood", 10}, {"bread", 6}, {"cookie", 5}, {"pizza", 3}, {"coal", 5}, {"geode", 3}, {"omni_geode", 1}};
constexpr std::string_view TRASH_FLAG = "trash_";

constexpr Category CART_SELLS[] = {Category::vegetable, Category::fruit, Category::flower, Category::forage,
	Category::fish, Category::mineral, Category::gem, Category::artisan, Category::cooking, Category::animal,
	Category::resource, Category::seeds, Category::furniture, Category::decor};
constexpr Range CART_PRICES = {10, 1200};
constexpr int CART_ROWS = 10;

std::string trash_flag(const GameState& state, Tile can) {
	return fmt::format("{}{}_{}_{}", TRASH_FLAG, can.col, can.row, state.absolute_day());
}

std::vector<std::string_view> cart_pool() {
	std::vector<std::string_view> pool;
	for (const Item& item: ITEMS) {
		const bool kind = std::find(std::begin(CART_SELLS), std::end(CART_SELLS), item.cat) != std::end(CART_SELLS);
		if (kind && CART_PRICES.contains(DB::sell_price(item.id))) pool.push_back(item.id);
	}
	std::sort(pool.begin(), pool.end());
	return pool;
}
}

std::vector<StockRow> Daily::travel_stock(const GameState& state) {
	Rng rng(uint64_t(state.seed + state.absolute_day() * 7919));
	std::vector<std::string_view> pool = cart_pool();
	std::vector<StockRow> stock;
	for (int i = 0; i < CART_ROWS && !pool.empty(); ++i) {
		const auto taken = pool.begin() + rng.raw() % pool.size();
		const std::string_view id = *taken;
		pool.erase(taken);
		const double times = rng.real(3, 5);
		stock.push_back({.id = id, .price = std::max(100, int(double(DB::sell_price(id)) * times / 10) * 10)});
	}
	if (DB::has_item("rare_seed") && rng.chance(0.35)) stock.push_back({.id = "rare_seed", .price = 1000});
	return stock;
}

Shopper Daily::shopper(const GameState& state) {
	int64_t points = 0;
	for (const auto& [id, villager]: state.npc) points = std::max(points, villager.pts);
	return {.season = state.season,
		.weather = state.weather,
		.deepest_floor = state.mines.deepest,
		.max_hearts = points / Friendship::HEART,
		.flags = state.flags.named,
		.levels = state.levels,
		.bought_once = state.flags.bought_once,
		.travel_stock = travel_stock(state)};
}

bool Daily::can_rummage(const GameState& state, Tile can) { return !state.flag(trash_flag(state, can)); }

std::string_view Daily::rummage(GameState& state, Tile can) {
	// Only today's cans are remembered, so saved flags stay few.
	const std::string today = fmt::format("_{}", state.absolute_day());
	std::vector<std::string> old;
	for (const auto& [name, set]: state.flags.named)
		if (name.starts_with(TRASH_FLAG) && !name.ends_with(today)) old.push_back(name);
	for (const std::string& name: old) state.flags.named.erase(name);
	state.set_flag(trash_flag(state, can));
	state.add_stat("trash_rummaged");

	Rng rng(uint64_t(state.seed + state.absolute_day() * 131 + can.col * 17 + can.row));
	if (rng.real() > 0.25 + Life::luck(state)) return {};
	int total = 0;
	for (const Weighted& row: TRASH_LOOT) total += row.weight;
	int left = int(rng.raw() % uint32_t(total));
	for (const Weighted& row: TRASH_LOOT)
		if ((left -= row.weight) < 0) return DB::has_item(row.id) ? row.id : std::string_view();
	return {};
}

bool Daily::can_ship(const Stack* stack) {
	if (!stack) return false;
	const Category category = DB::category(stack->id);
	return category != Category::tool && category != Category::weapon && DB::sell_price(stack->id, 0, stack->d) > 0;
}

void Daily::ship(GameState& state, Stack stack) {
	for (Slot& lying: state.shipping) {
		if (!lying || !Inventory::same_kind(*lying, stack.id, stack.q, stack.d)) continue;
		lying->n += stack.n;
		return;
	}
	state.shipping.push_back(std::move(stack));
}
