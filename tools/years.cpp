// Lives some years as a player who does everything: see tests/years/settler.h.
//   years SEED YEARS FOLDER       leaves there SEED.txt, a table, SEED.diary, SEED.told and SEED.json, the game he has then
#include "base/files.h"
#include "data/l10n.h"
#include "years/settler.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>

int main(int count, char** words) {
	if (count < 4) return 1;
	const std::filesystem::path program = std::filesystem::path(words[0]).parent_path();
	L::set_surroundings([program] {
		return L::Surroundings{.table = (program / "data/locale/strings.json").string(), .environment = "en"};
	});
	const uint64_t seed = std::strtoull(words[1], nullptr, 10);
	const int64_t years = std::strtoll(words[2], nullptr, 10);
	repeat_chance(seed);
	Settler one(seed);
	const auto begun = std::chrono::steady_clock::now();
	while (one.game().year <= years) one.live_a_day();
	const std::chrono::duration<double> took = std::chrono::steady_clock::now() - begun;
	const std::string to = fmt::format("{}/{}", words[3], seed), save = one.game().to_json();
	const std::string table = fmt::format("player {}: {:.1f} s, a saved game of {} kB\n\n{}", seed, took.count(),
		save.size() / 1000, one.book.table(one.game()));
	const bool written = Files::replace(to + ".txt", table) && Files::replace(to + ".diary", one.book.pages) &&
						 Files::replace(to + ".told", one.book.repeats()) && Files::replace(to + ".json", save);
	return written ? 0 : 1;
}
