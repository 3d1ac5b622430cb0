#pragma once
// What changes hands over a counter. What was bought is paid and booked; the goods are the caller's to hand over.
//
//   const Trade::Deal deal = Trade::buy(state, row, 5);
//   if (deal.goods) game.hand_over(*deal.goods);
//   else if (deal.outcome == Trade::Outcome::no_money) ...
//   const int64_t earned = Trade::sell(state, "store", slot);  // the whole stack; 0: nobody wants it here
#include "data/shops.h"
#include "state/game_state.h"

namespace Trade {
enum class Outcome : uint8_t {
	bought,
	no_money,
	no_room,
	known,     // the recipe
	sold_out,  // there was only one, and it is the farmer's
	service,   // no goods: the keeper does it himself
};
struct Deal {
	Outcome outcome = Outcome::bought;
	int64_t n = 0;  // how many; fewer than wanted where the money ends
	Slot goods;     // none for recipes and backpacks, which are booked already
};

int64_t purse(const GameState&, const StockRow&);  // what pays for it: money, or tokens
bool is_known(const GameState&, const StockRow&);  // a recipe that the farmer has
Outcome can_buy(const GameState&, const StockRow&, int64_t n = 1);
Deal buy(GameState&, const StockRow&, int64_t wanted = 1);

int64_t offer(const GameState&, std::string_view shop, size_t slot);  // for the whole stack; 0: not wanted
int64_t sell(GameState&, std::string_view shop, size_t slot);
}
