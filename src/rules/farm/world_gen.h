#pragma once
// What grows and lies about by itself: the overgrown farm of a new game, the trees of a public map at its first visit,
// and what the nights bring back. A map remembers only that it was `visited`; where nobody has been, nothing grows.
#include "state/ctx.h"

namespace WorldGen {
constexpr std::string_view PUBLIC_MAPS[] = {"town", "beach", "forest", "mountain", "secret_woods"};

MapContext map_ctx(const GameState& state);                          // what Maps::get_def builds a map from
Ctx ctx_for(GameState& state, const std::string& map_id, Rng& rng);  // holds the state and the generator

void populate_farm(GameState& state, Rng& rng);                               // once, in a new game
void populate_public(GameState& state, const std::string& map_id, Rng& rng);  // at every visit; only the first counts

void nightly_spawns(GameState& state, Rng& rng);  // on the morning's date
void nightly_spawns_for(GameState& state, const std::string& map_id, Rng& rng, int passes = 1);  // of a public map
}
