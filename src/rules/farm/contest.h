#pragma once
// Who ships more from Monday to Sunday, the player or the rival? `state.rival` holds the score.
#include "state/summary.h"

#include "base/rng.h"

namespace Rival {
constexpr int64_t START_DAY = 5;                      // days played before the first Sunday that can start it
constexpr int64_t PRIZE = 300;                        // for a week that is won
constexpr int64_t ATTITUDE_WINS[] = {0, 1, 3, 5, 8};  // weeks won in all, for attitude 0 to 4

// Once a night. `shipped`: tonight's income with the market's bonus; `weekday`: of the day that ends.
ContestNews end_day(GameState& state, int64_t shipped, Weekday weekday, Rng& rng);

int64_t attitude_for(int64_t wins);
std::optional<int64_t> shown_rival(int64_t week_rival, Weekday weekday);  // what people know of it; nothing: not yet

bool in_town(const GameState&);  // on Saturdays he waits at the bus stop
std::string greet(GameState&);   // the text key of what he says to the player, whom he knows from then on
}
