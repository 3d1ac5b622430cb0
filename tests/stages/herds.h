#pragma once
// Farms with animals, to look at, to test and to measure.
#include "state/game_state.h"

namespace Sample {
// On the fifth day, with cleared land: a coop and a barn of this size ("", "big_", "deluxe_") with so many in each, all
// grown, for whom the farmer cares so much: "petted" for a season, only "fed", or "hungry" since yesterday.
GameState herd(std::string_view size, size_t each, std::string_view care = "petted");
void build(GameState&, std::string_view building, Tile corner);
}
