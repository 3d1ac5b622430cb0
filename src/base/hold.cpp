/*
 * Lists the reasons of the living holds, in the order in which they joined the ring.
 */
#include "base/hold.h"

std::string Holds::reasons() const {
	std::string text;
	for (const Link* hold = all.next; hold != &all; hold = hold->next)
		text += (text.empty() ? "" : ", ") + std::string(static_cast<const Hold*>(hold)->why);
	return text;
}
