#pragma once
// What a tile itself offers to an outstretched hand. It comes before the people and animals beside it: whoever sows beside
// somebody does not give him the seeds.
//
//   if (FarmRules::offer(*game.here, tile, game.state->hotbar_slot()) != Offer::nothing) return false;  // no talk
#include "state/ctx.h"

enum class Offer : uint8_t {
	nothing,
	spot,     // a bed, a counter, a mailbox
	pick_up,  // what grows wild or lies there
	collect,  // what a machine or a tapped tree has made
	open,     // a chest or gate
	load,     // a machine that takes what is in the hand
	harvest,  // by hand, from field or tree
};

namespace FarmRules {
Offer offer(const Ctx&, Tile, const Stack* held);  // `held` may be null
bool stirs(const Ctx&, Tile, const Stack* held);   // it answers at least: a tree is shaken, a machine tells its time
std::string_view would_tap(const Ctx&, Tile, std::string_view held);  // what a tapper would draw there; empty: nothing
}
