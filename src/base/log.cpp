/*
 * Writes each message to the error output and keeps a copy for take_lines().
 */
#include "base/log.h"

#include <cstdio>

namespace {
constexpr size_t KEPT = 200;
std::vector<std::string>& lines() {
	static std::vector<std::string> all;
	return all;
}

void say(std::string_view kind, std::string_view text) {
	const std::string line = std::string(kind) + std::string(text);
	std::fprintf(stderr, "%s\n", line.c_str());
	// Once 200 lines are kept, later ones are printed only, until take_lines() empties the store.
	if (lines().size() < KEPT) lines().push_back(line);
}
}

namespace Log {
void info(std::string_view text) { say("", text); }
void warn(std::string_view text) { say("warning: ", text); }
void error(std::string_view text) { say("error: ", text); }
std::vector<std::string> take_lines() { return std::exchange(lines(), {}); }
}
