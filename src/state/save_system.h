#pragma once
// The saved game: as one line of text, for the save file and for the copy on the game's server, and in the player's folder.
//
//   if (SaveSystem::save_local(state) && co_await SaveSystem::stored()) told = "saved";
#include "base/tasks.h"
#include "state/game_state.h"

struct SaveMark {  // which save it is, on whichever device
	SaveMark() = default;
	explicit SaveMark(const GameState& state) : farm(state.seed), saves(state.save_count), at(state.last_saved) {}
	bool operator==(const SaveMark&) const = default;
	void row(auto& io) { io(farm), io(saves), io(at); }
	int64_t farm = 0, saves = 0, at = 0;  // the farm by its seed; `at` as GameState::last_saved
};

struct StoredFarm {                // the copy on the game's server
	enum class Beside : uint8_t {  // the save on this device
		same,                      // that one, or an older one: nobody needs it
		further,                   // the same farm, played on elsewhere; or there is no save here
		other                      // another farm, or another end of this one: the player chooses, and one of them goes
	};
	std::string version = {};             // as the server names it; empty: nothing is stored
	std::optional<GameState> state = {};  // none also when it cannot be read: a newer program may have written it
	Beside beside = Beside::same;
};

struct SaveSummary {  // for the title screen
	std::string farm;
	int64_t year = 1;
	Season season = Season::spring;
	int64_t day = 1;
};

namespace SaveSystem {
std::string pack(const GameState& state);
std::optional<GameState> unpack(std::string_view text);  // nothing for any text that is no saved game

// The last save and the one before it. A last one that is another farm's, or that cannot be read, is first set aside
// under a name of its own. False: it could not be written, and all is as it was.
[[nodiscard]] bool save_local(const GameState& state);
// The same for a farm that comes from another device. What lies here is set aside, unless that one goes on from it.
[[nodiscard]] bool take_in(const GameState& state, bool goes_on);
Task<bool> stored();  // once this device has kept what was written; a browser takes its time, and may refuse

struct Found {
	std::optional<GameState> state;
	bool damaged = false;  // there is a later save than this one, or one at all, that cannot be read
};
Found load_local();

SaveSummary summary(const GameState& state);
}
