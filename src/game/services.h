#pragma once
// Places that do something when they are used: bed, bin, mailbox, television, counters, minecarts, trash cans.
// Those of a module (the request board, the hall's plaques, the museum, troughs, the mines) go to Module::use_spot.
#include "api/game.h"

namespace Services {
void use_spot(Game&, const Spot&, Tile);  // returns at once; what asks or shows something goes on as the game's task
void learn_recipe(Game&, const std::string& id);
}
