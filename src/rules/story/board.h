#pragma once
// The request board in the town square: one request at a time. It is drawn from the game's seed and the date, so that the
// same morning always brings the same one.
#include "state/game_state.h"

namespace Board {
void refresh(GameState&);       // in the morning
void pass_evening(GameState&);  // an accepted one that was not finished in time is gone
std::optional<Request> draw(const GameState&);

bool wants(const GameState&, std::string_view villager, std::string_view item);
// Counts what was brought or driven off. Answers the request when that was all: paid, and off the board.
std::optional<Request> add(GameState&, int64_t n);
bool hunts(const GameState&, std::string_view family);  // monsters
}
