#pragma once
// Has the player come at the right moment?
//
//   if (Secrets::comes_out(state, "narae", here.map_id, &sunflower)) Secrets::note(state, "narae");
#include "data/secrets.h"
#include "state/game_state.h"

namespace Secrets {
constexpr double CLUE_CHANCE = 0.22;  // a day

bool found(const GameState&, std::string_view villager);
int64_t found_count(const GameState&);

// It is still hidden, and this talk or gift brings it to light.
bool comes_out(const GameState&, const std::string& villager, std::string_view map, const Stack* gift = nullptr);
void note(GameState&, const std::string& villager);  // that it is known now. The reward is the caller's

std::string clue(const GameState&, const std::string& villager, double roll);  // "@{key}"; empty: none today
}
