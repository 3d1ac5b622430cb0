#pragma once
// Which cut-scene begins when the player comes to a map, and what stays of it when it is over.
//
//   if (const Scene* scene = Scenes::next(state, "town")) ...
//   else Scenes::visit(state, "town");
//
// Until its end a scene changes nothing: who closes the window meanwhile sees it again.
#include "data/scenes.h"
#include "state/game_state.h"

namespace Scenes {
const Scene* next(const GameState&, const std::string& map_id);  // null: none
void visit(GameState&, const std::string& map_id);               // the player has been there
bool has_played(const GameState&, std::string_view scene);

// The key of what a villager says to make the player come in the evening, to a scene that waits for him; empty: none.
std::string invitation(const GameState&, std::string_view villager);

// The answers as the buttons show them: mixed, but always the same for a scene. The first is not the best one.
std::vector<size_t> order_of_answers(std::string_view scene, size_t answers);

struct Gains {                                            // what a scene brings, all of it booked in one moment
	std::vector<std::pair<std::string, int64_t>> points;  // of friendship
	std::vector<std::string> flags, recipes;
	std::vector<Stack> gifts;
};
void finish(GameState&, const Scene&, const Gains&);  // but recipes and gifts, which the game hands over
}
