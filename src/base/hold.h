#pragma once
// Keeps something on hold for as long as it lives: while the night is told, the world stands still.
//
//   Holds busy;                                  // of the game
//   Hold night = busy.hold("night");             // in a task; ends with it, however it ends
//   if (busy) return;                            // counted: the end of one hold does not end another
#include "base/link.h"

#include <string>

class [[nodiscard]] Hold : Link {
	friend class Holds;
	Hold(Link& all, const char* reason) : why(reason) { join(all); }
	const char* why;
};

class Holds {
public:
	Hold hold(const char* why) { return Hold(all, why); }
	explicit operator bool() const { return !all.alone(); }
	std::string reasons() const;  // "night, dialogue": for the log

private:
	Link all;
};
