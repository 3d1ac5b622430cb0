#include "state/save_system.h"

#include "base/codes.h"
#include "base/files.h"
#include "base/log.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace {
constexpr uint64_t LARGEST = 16 << 20;  // of the unpacked text: a full farm takes about one
constexpr double LONGEST_WAIT = 20;     // seconds, for a browser that never answers

std::string main_path() { return Files::data_path("farm_save.dat"); }
std::string backup_path() { return Files::data_path("farm_save.bak"); }

// Beside the save, under the first free number.
bool set_aside(const std::string& text, std::string_view why) {
	int number = 1;
	while (Files::exists(fmt::format("{}.{}{}", main_path(), why, number))) ++number;
	return Files::replace(fmt::format("{}.{}{}", main_path(), why, number), text);
}

// The size that a text names before its colon. It comes from outside and only ever lowers the limit.
uint64_t declared_size(std::string_view text) {
	uint64_t size = 0;
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
	if (end != text.data() + text.size()) return 0;
	return error == std::errc::result_out_of_range ? LARGEST : size;
}

std::optional<std::string> unpack_json(std::string_view text) {
	const size_t colon = text.find(':');
	if (colon == std::string_view::npos) return std::nullopt;
	const uint64_t size = declared_size(text.substr(0, colon));
	const std::optional<std::string> packed = from_base64(text.substr(colon + 1));
	if (size == 0 || !packed) return std::nullopt;
	return gunzip(*packed, std::min(size, LARGEST));
}
}

std::string SaveSystem::pack(const GameState& state) {
	const std::string json = state.to_json();
	return std::to_string(json.size()) + ":" + to_base64(gzip(json));
}

std::optional<GameState> SaveSystem::unpack(std::string_view text) {
	const std::optional<std::string> json = unpack_json(text);
	return json ? GameState::from_json(*json) : std::nullopt;
}

bool SaveSystem::save_local(const GameState& state) {
	if (const std::optional<std::string> last = Files::read(main_path())) {
		const std::optional<GameState> before = unpack(*last);
		if (!before) {
			if (!set_aside(*last, "unread")) return false;
		} else if (before->seed != state.seed) {
			if (!set_aside(*last, "old")) return false;
		} else {
			(void)Files::replace(backup_path(), *last);  // without a backup the game is still saved
		}
	} else if (Files::exists(main_path())) {
		return false;  // unreadable just now: nothing may be written over it
	}
	return Files::replace(main_path(), pack(state));
}

bool SaveSystem::take_in(const GameState& state, bool goes_on) {
	const std::optional<std::string> last = Files::read(main_path()), before = Files::read(backup_path());
	const bool readable = last && unpack(*last);
	if (goes_on && readable) return save_local(state);
	if (last && !set_aside(*last, readable ? "old" : "unread")) return false;
	if (before && !readable && !set_aside(*before, unpack(*before) ? "old" : "unread")) return false;
	if ((!last && Files::exists(main_path())) || !Files::replace(main_path(), pack(state))) return false;
	(void)Files::replace(backup_path(), pack(state));  // or the old farm would come back with the next damaged save
	return true;
}

static bool settled() { return !Files::store.kept || Files::store.kept() != Files::Kept::not_yet; }

Task<bool> SaveSystem::stored() {
	(void)co_await until(settled, LONGEST_WAIT);
	co_return !Files::store.kept || Files::store.kept() == Files::Kept::yes;
}

SaveSystem::Found SaveSystem::load_local() {
	Found found;
	for (const std::string& path: {main_path(), backup_path()}) {
		const std::optional<std::string> text = Files::read(path);
		if (text) found.state = unpack(*text);
		if (found.state) break;
		if (!Files::exists(path)) continue;
		found.damaged = true;
		Log::error("the saved game {} is damaged", path);
	}
	return found;
}

SaveSummary SaveSystem::summary(const GameState& state) {
	return {state.profile.farm, state.year, state.season, state.day};
}
