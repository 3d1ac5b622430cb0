#pragma once
// Small things of every day that only the saved game decides: the cart's wares, what lies in the trash, which recipe is new,
// what goes into the bin.
#include "data/shops.h"
#include "state/game_state.h"

namespace Daily {
std::vector<StockRow> travel_stock(const GameState& state);  // of the travelling cart, the same all day
Shopper shopper(const GameState& state);                     // the farmer, as a shop knows him

// Each of the town's cans gives once a day.
bool can_rummage(const GameState& state, Tile can);
std::string_view rummage(GameState& state, Tile can);  // an item id; empty: nothing of use

// ---- the bin. What lies there is sold tonight
bool can_ship(const Stack* stack);  // null: an empty hand
void ship(GameState& state, Stack stack);
}
