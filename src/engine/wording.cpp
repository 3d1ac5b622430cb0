/*
 * Shows a text with its "@{" marks resolved by one shared source, and keeps each result until the
 * shared counter moves on.
 */
#include "engine/wording.h"

static Wording::Source source;
static unsigned present = 1;

void Wording::set_source(Source lookup) {
	source = std::move(lookup);
	++present;
}

void Wording::look_up_again() { ++present; }
unsigned Wording::epoch() { return present; }

const std::string& Wording::shown() const {
	if (!source || raw.find("@{") == std::string::npos) return raw;
	if (found_in != present) found = source(raw);
	found_in = present;
	return found;
}
