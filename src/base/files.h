#pragma once
// Files of the player. A file that matters is replaced whole: after a crash, a full disk or a power cut there is either
// the old one or the new one, never half of one.
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Files {
// Where a file of this player lies: "farm_save.dat" in $XDG_DATA_HOME/quenmoor, by default ~/.local/share/quenmoor.
std::string data_path(std::string_view name);
void use_data_folder(std::string folder);  // another one, for tests and for systems that give each program its own

// One program at a time plays with that folder: false while another one does. Held until this one ends, however that
// comes. What a killed one left half written goes.
[[nodiscard]] bool claim_folder();

bool exists(const std::string& path);
std::optional<std::string> read(const std::string& path);  // nothing when missing or unreadable
[[nodiscard]] bool replace(
	const std::string& path, std::string_view content);  // false, and the old file, when it fails

// In the page the folder is memory until the browser has stored it, which may fail. Elsewhere nothing is set here, and
// what was replaced is kept.
enum class Kept { yes, not_yet, no };
struct Store {
	std::function<void()> begin;  // after each replaced file
	std::function<Kept()> kept;   // all that was replaced so far
};
extern Store store;
}
