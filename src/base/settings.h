#pragma once
// Small files of sections and keys, which players may edit and several parts of the game write to:
//
//   [ui]
//   lang="ko"
//   scale=1.1
//
//   Settings settings("settings.cfg");
//   const std::string language = settings.text("ui", "lang", "en");
//   settings.set("ui", "lang", "es");
//
// Each call reads the file, and `set` changes one line of it: other keys, comments and unknown lines stay.
#include "base/value.h"

#include <optional>
#include <string>
#include <string_view>

class Settings {
public:
	explicit Settings(std::string file_name) : name(std::move(file_name)) {}  // in the player's data folder

	// What stands in the file, or `otherwise` when it is missing or of another kind.
	double number(std::string_view section, std::string_view key, double otherwise) const;
	std::string text(std::string_view section, std::string_view key, std::string otherwise) const;

	bool set(
		std::string_view section, std::string_view key, const Value& value) const;  // false when it cannot be written

private:
	std::optional<std::string> written(std::string_view section, std::string_view key) const;
	std::string name;
};
