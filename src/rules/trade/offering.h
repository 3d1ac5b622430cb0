#pragma once
// What the farmer gives to the hall's bundles: goods from one slot of the bag, or money. Who has completed one is thanked
// by Story::on_bundle_complete.
//
//   if (Trade::offer_to(state, "spring_crops", slot) && Trade::is_complete(state, "spring_crops")) thank();
#include "data/bundles.h"
#include "state/game_state.h"

namespace Trade {
std::vector<bool> given(const GameState&, std::string_view bundle);  // a flag a slot; one for money
int64_t count_given(const GameState&, std::string_view bundle);
int64_t needed(std::string_view bundle);
bool is_complete(const GameState&, std::string_view bundle);  // it takes nothing more

int fitting(const GameState&, std::string_view bundle, size_t bag_slot);  // the bundle's slot that it fills; -1: none
bool offer_to(GameState&, std::string_view bundle, size_t bag_slot);
bool pay(GameState&, std::string_view bundle);  // false: too little money, or nothing to pay
}
