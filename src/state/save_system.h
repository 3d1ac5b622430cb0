#pragma once
// The saved game: as one line of text, for the save file and for the copy on the game's server, and in the player's folder.
//
//   if (SaveSystem::save_local(state) && co_await SaveSystem::stored()) told = "saved";
#include "base/tasks.h"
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

// The last save and the one before it. A last one that is another farm's, or that cannot be read, is first set aside
// under a name of its own. False: it could not be written, and all is as it was.
[[nodiscard]] bool save_local(const GameState& state);
Task<bool> stored();  // once this device has kept what was written; a browser takes its time, and may refuse

struct Found {
	std::optional<GameState> state;
	bool damaged = false;  // there is a later save than this one, or one at all, that cannot be read
};
Found load_local();

SaveSummary summary(const GameState& state);
}
