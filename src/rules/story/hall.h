#pragma once
// The community hall's bundles, once their slots are filled. All that is earned is booked at once; what goes into the bag
// is the caller's.
#include "data/bundles.h"
#include "state/game_state.h"

namespace Hall {
struct Thanks {
	const Bundle* bundle = nullptr;
	const HallRoom* room = nullptr;  // the room that it has completed; null: none
	bool restored = false;           // the last room: the hall is whole again
};
std::optional<Thanks> finish(GameState&, std::string_view bundle);  // nothing: not complete, or thanked for before
}
