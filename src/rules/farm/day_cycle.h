#pragma once
// The night: one day becomes the next.
#include "state/summary.h"

#include "base/rng.h"

namespace DayCycle {
// Sells what lies in the bin, ends the day at `state.time` and begins the next at 6:00.
Summary end_day(GameState& state, bool passed_out, Rng& rng);

Weather roll_weather(const GameState& state, Rng& rng);  // for tomorrow
Preview preview(const GameState& state);                 // of the day that has just begun

// ---- the market
int64_t ship_value(const GameState& state, const Stack& stack);  // of one piece, before the market's bonus
Goods market_group(std::string_view item);                       // `other`: never the market's favourite
Goods bill_group(std::string_view item);                         // where the evening's bill counts it
Market roll_market(Rng& rng);
}
