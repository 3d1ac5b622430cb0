#pragma once
// The saved game as one line of text, for the save file and for the copy on the game's server.
#include "state/game_state.h"

struct SaveSummary {  // for the title screen
	std::string name, farm;
	int64_t year = 1;
	Season season = Season::spring;
	int64_t day = 1, money = 0, saves = 0, saved_at = 0;
};

namespace SaveSystem {
std::string pack(const GameState& state);
std::optional<GameState> unpack(std::string_view text);  // nothing for any text that is no saved game

// In the player's folder: the last save and the one before it. False: nothing was changed.
bool save_local(const GameState& state);
std::optional<GameState> load_local();
bool has_local();
// Files that cannot be read keep their content under other names, so that a new farm writes over nothing. False: at least
// one is still where it was.
[[nodiscard]] bool set_aside();

SaveSummary summary(const GameState& state);
}
