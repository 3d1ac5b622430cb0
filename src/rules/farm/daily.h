#pragma once
// Small things of every day that only the saved game decides: the cart's wares, what lies in the trash, what a meal gives,
// which recipe is new.
#include "data/shops.h"
#include "state/game_state.h"

namespace Daily {
std::vector<StockRow> travel_stock(const GameState& state);  // of the travelling cart, the same all day

// Each of the town's cans gives once a day.
bool can_rummage(const GameState& state, Tile can);
std::string_view rummage(GameState& state, Tile can);  // an item id; empty: nothing of use

// ---- what is known and worn
bool learn_recipe(GameState& state, const std::string& id);        // false: it was known
double ring_bonus(const GameState& state, std::string_view kind);  // "magnet", "attack", "light", ... of both rings
void add_buff(GameState& state, const Stack& meal);                // in place of what it or another dish gave before

// ---- the bin. What lies there is sold tonight
bool can_ship(const Stack* stack);  // null: an empty hand
void ship(GameState& state, Stack stack);
}
