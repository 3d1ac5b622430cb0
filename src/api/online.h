#pragma once
// Other players on the shared maps.
#include "api/module.h"

class Online {
public:
	virtual ~Online() = default;
	virtual bool online() const { return false; }
	virtual void cloud_save(const GameState&) {}            // once it is safe on this device
	virtual bool saving() const { return false; }           // the server has not answered yet; it never takes long
	virtual std::string farm_code() const { return {}; }    // moves the farm to another device; empty: it has none
	virtual int others() const { return 0; }                // players that are shown
	virtual void send_chat(const std::string& /*text*/) {}  // it comes back through GameUI::add_line
	virtual bool send_emote(Emote) { return false; }        // false: nobody has shown it over the player
};
