#pragma once
// The set in the farmhouse. What it says today depends on the saved game alone, so it can be asked again.
#include "api/game.h"

namespace Television {
enum class Channel { weather, fortune, cooking, market, almanac, off };
std::vector<Channel> channels(const GameState&);  // of today, as the player is asked
Speaker speaker(Channel);
std::string line(const GameState&, Channel);  // not of the cooking show: that is the story's

Task<> watch(Game&);
}
