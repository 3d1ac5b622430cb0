#pragma once
// The developer's log, on the error output (the console of the page). Nothing here is ever shown to the player.
#include <fmt/core.h>

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Log {
void info(std::string_view text);
void warn(std::string_view text);   // wrong content, and what was done instead
void error(std::string_view text);  // something is missing that the game needs

template <class First, class... Rest>
void info(fmt::format_string<First, Rest...> text, First&& first, Rest&&... rest) {
	info(std::string_view(fmt::format(text, std::forward<First>(first), std::forward<Rest>(rest)...)));
}
template <class First, class... Rest>
void warn(fmt::format_string<First, Rest...> text, First&& first, Rest&&... rest) {
	warn(std::string_view(fmt::format(text, std::forward<First>(first), std::forward<Rest>(rest)...)));
}
template <class First, class... Rest>
void error(fmt::format_string<First, Rest...> text, First&& first, Rest&&... rest) {
	error(std::string_view(fmt::format(text, std::forward<First>(first), std::forward<Rest>(rest)...)));
}

// Tests look at what was said: the lines since the last call.
std::vector<std::string> take_lines();
}
