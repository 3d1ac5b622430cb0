#pragma once
// The copy of the farm on the game server, and how it agrees with the save on this device. Several devices take turns on
// one farm, so nothing is written over that this device has not seen.
//
//   cloud.keep(written);                                     // after each save here
//   if (!co_await cloud.upload()) ...                        // it tries again with the next save
#include "net/session.h"
#include "state/save_system.h"

class Cloud {
public:
	explicit Cloud(Session& by) : session(by) {}

	// ---- writing
	void keep(const GameState& saved);
	bool waiting() const { return newest.has_value(); }  // the server does not have the last save yet
	bool uploading() const { return busy; }
	enum class Sent : uint8_t {
		yes,
		not_yet,
		refused
	};  // refused: another farm, or another end of this one, is stored
	Task<Sent> upload();

	// ---- reading
	static Task<std::optional<StoredFarm>> read(Session&);  // nothing: the server did not tell
	// What it is to the save on this device, if there is one. Damaged: that is not the last one, which can't be read.
	static StoredFarm::Beside compare(const StoredFarm&, const std::optional<SaveMark>& here, bool damaged = false);

	// ---- what the player chose
	static bool take_over(const StoredFarm&);  // it is this device's save now; false: it could not be written
	static void pass_over(const StoredFarm&);  // this device's farm may be written over it
	static bool move_in(const std::string& code, StoredFarm);  // as take_over, under another farm code

private:
	struct Save {
		SaveMark mark;
		std::string record;  // as it is stored
	};
	Task<Sent> send(Save);

	Session& session;
	std::optional<Save> newest;
	bool busy = false;
};
