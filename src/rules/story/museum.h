#pragma once
// Gifts to the museum, one of each kind.
#include "data/museum.h"
#include "state/game_state.h"

namespace Museum {
bool wants(const GameState&, std::string_view item);
// Takes one from the bag. Answers the row of the milestone that was reached with it, and books its recipe and flag; its
// gift is the caller's. Nothing: the museum has one, or the bag has none.
struct Accepted {
	std::optional<size_t> milestone;
};
std::optional<Accepted> donate(GameState&, const std::string& item);
}
