/*
 * Looks up keyed texts through one source for the whole program; each Wording keeps its result
 * until epoch() differs.
 */
#include "engine/text/wording.h"

static Wording::Source source;
static std::function<int()> source_revision;
static int sources = 0;

void Wording::set_source(Source lookup, std::function<int()> revision) {
	source = std::move(lookup);
	source_revision = std::move(revision);
	++sources;
}

// The count of sources stands above 24 bits of revision: source 2 at revision 5 gives 0x2000005.
int Wording::epoch() { return sources << 24 | (source_revision ? source_revision() & 0xFFFFFF : 0); }

Wording Wording::plain(std::string text) {
	Wording wording(std::move(text));
	wording.as_it_is = true;
	return wording;
}

const std::string& Wording::shown() const {
	if (!source || as_it_is || raw.find("@{") == std::string::npos) return raw;
	if (found_in != epoch()) found = source(raw);
	found_in = epoch();
	return found;
}
