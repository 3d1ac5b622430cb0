#pragma once
// Other players on the shared maps, and the farm that moves from one device to another.
#include "api/module.h"
#include "state/save_system.h"

class Online {
public:
	virtual ~Online() = default;
	virtual bool online() const { return false; }
	virtual void cloud_save(const GameState&) {}   // once it is safe on this device
	virtual bool saving() const { return false; }  // the server has not answered yet; it never takes long
	virtual bool go_on_unseen(double /*seconds*/) {
		return false;
	}                                                       // while no frames come. False: nothing is left to do
	virtual std::string farm_code() const { return {}; }    // moves the farm to another device; empty: it has none
	virtual int others() const { return 0; }                // players that are shown
	virtual void send_chat(const std::string& /*text*/) {}  // it comes back through GameUI::add_line
	virtual bool send_emote(Emote) { return false; }        // false: nobody has shown it over the player

	// ---- for the title: the farm that the server keeps for this device
	virtual bool moves() const { return false; }  // the farm was stored before: the answer is worth a moment
	// Nothing in it: there is none, nobody answered, or this run stays offline and has a save here.
	virtual Task<StoredFarm> stored_farm(std::optional<SaveMark> /*here*/, bool /*damaged*/ = false) { co_return {}; }
	virtual Task<bool> take_over(StoredFarm) {
		co_return false;
	}                                             // into this device's files; false: they can't take it
	virtual void pass_over(const StoredFarm&) {}  // the player wants this device's farm, or a new one

	// ---- a farm code from another device
	enum class Search : uint8_t { no_code, no_answer, unknown, no_farm, found };
	struct Found {
		Search how = Search::no_answer;
		StoredFarm farm = {};
	};
	virtual Task<Found> find_farm(std::string /*code*/) { co_return {}; }
	virtual bool has_stored(const SaveMark&) const { return false; }                   // that save, under farm_code()
	virtual Task<bool> move_in(std::string /*code*/, StoredFarm) { co_return false; }  // then the game begins anew
};
