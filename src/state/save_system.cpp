#include "state/save_system.h"

#include "base/codes.h"
#include "base/files.h"
#include "base/log.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <fmt/format.h>

namespace {
constexpr uint64_t LARGEST = 64 << 20;  // of the unpacked text: a full farm takes about one

std::string main_path() { return Files::data_path("farm_save.dat"); }
std::string backup_path() { return Files::data_path("farm_save.bak"); }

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
	// A damaged save must never take the place of a sound backup. Without a backup the game is still saved.
	const std::optional<std::string> last = Files::read(main_path());
	if (last && unpack(*last)) (void)Files::replace(backup_path(), *last);
	return Files::replace(main_path(), pack(state));
}

std::optional<GameState> SaveSystem::load_local() {
	for (const std::string& path: {main_path(), backup_path()}) {
		const std::optional<std::string> text = Files::read(path);
		if (std::optional<GameState> state = text ? unpack(*text) : std::nullopt) return state;
		if (Files::exists(path)) Log::error("the saved game {} is damaged", path);
	}
	return std::nullopt;
}

bool SaveSystem::has_local() { return Files::exists(main_path()) || Files::exists(backup_path()); }

bool SaveSystem::set_aside() {
	bool all = true;
	for (const char* name: {"farm_save.dat", "farm_save.bak"}) {
		const std::string path = Files::data_path(name);
		if (!Files::exists(path)) continue;
		int number = 1;
		while (Files::exists(fmt::format("{}.unread{}", path, number))) ++number;
		all = std::rename(path.c_str(), fmt::format("{}.unread{}", path, number).c_str()) == 0 && all;
	}
	if (Files::after_write) Files::after_write();
	return all;
}

SaveSummary SaveSystem::summary(const GameState& state) {
	return {state.profile.name, state.profile.farm, state.year, state.season, state.day, state.money, state.save_count,
		state.last_saved};
}
