#pragma once
// Gifts to the museum, one of each kind.
#include "data/museum.h"
#include "state/game_state.h"

namespace Museum {
struct Accepted {
	std::optional<size_t> milestone;  // row that was reached with it: its recipe and flag are booked, its gift is not
};
bool wants(const GameState&, std::string_view item);
std::optional<Accepted> donate(GameState&, const std::string& item);  // nothing: it has one, or the bag has none
}
