#pragma once
// Weight for what the player does: time that almost stands still when a blow lands, notes that rise while like things
// follow quickly, and a heartbeat under lowered music while danger lasts.
//
//   game.ask<Juice>().hitstop(0.035f);
//   game.sfx("rock_break", 0, game.ask<Juice>().run_note("rock", 2.5));
#include "api/module.h"

class Juice {
public:
	virtual ~Juice() = default;

	void hitstop(float seconds) { slow(0.05f, seconds); }
	virtual void slow(float /*scale*/, float /*seconds*/) {}  // real ones. Of several at once the slowest wins

	// One more of a kind. The run goes on while each follows the last within the window, in real seconds.
	virtual double run_note(const std::string& /*kind*/, double /*window*/ = 1.6) { return 1; }  // the pitch for it

	virtual void tension(const std::string& /*source*/, float /*level*/) {}  // 0 to 1, told anew in every frame
	virtual void beat(float /*volume_db*/ = -4) {}                           // of the heart
};
