// Lives some years as a player who does everything: see tests/years/settler.h. tools/years starts several of them.
//
//   years SEED YEARS FOLDER       leaves there SEED.txt, what came of it; SEED.diary; SEED.told, what he heard most often;
//                                 SEED.rows, for the table of all; SEED.farm, his saved game in the last summer.
//                                 With SEED like 3m he goes down the mines every day
#include "base/files.h"
#include "data/l10n.h"
#include "rules/farm/day_cycle.h"
#include "state/save_system.h"
#include "years/settler.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>

namespace {
template <class Work> double milliseconds(Work work) {  // the middle one of nine
	std::vector<double> times;
	for (int run = 0; run < 9; ++run) {
		const auto start = std::chrono::steady_clock::now();
		work();
		times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
	}
	std::sort(times.begin(), times.end());
	return times[4];
}

std::string weigh(const GameState& state) {
	Rng rng(1);
	const std::string packed = SaveSystem::pack(state);
	std::vector<GameState> farms(9, state);
	size_t next = 0;
	const double night = milliseconds([&] { DayCycle::end_day(farms[next++], false, rng); });
	const double saving = milliseconds([&] { (void)SaveSystem::pack(state); });
	const double loading = milliseconds([&] { (void)SaveSystem::unpack(packed); });
	return fmt::format("{:>6} {:2} {}: a night takes {:.2f} ms; a saved game has {:3} kB, {:2} packed, {:.1f} ms to "
					   "pack and {:.1f} ms to read\n",
		to_text(state.season), state.day, state.year, night, state.to_json().size() / 1000, packed.size() / 1000,
		saving, loading);
}
}

int main(int count, char** words) {
	if (count < 4) return 1;
	const std::filesystem::path program = std::filesystem::path(words[0]).parent_path();
	L::set_surroundings([program] {
		return L::Surroundings{.table = (program / "data/locale/strings.json").string(), .environment = "en"};
	});
	const uint64_t seed = std::strtoull(words[1], nullptr, 10);
	const int64_t years = std::strtoll(words[2], nullptr, 10);
	repeat_chance(seed);
	const std::string name = words[1];
	Settler one(seed, name.back() == 'm');
	std::string growth, farm;
	while (one.game().year <= years) {
		if (one.game().days_played % 112 == 1) growth += weigh(one.game());
		one.live_a_day();
		const GameState& now = one.game();
		if (now.year == years && now.season == Season::summer && now.day == 15) farm = SaveSystem::pack(now);
	}
	growth += weigh(one.game());
	const std::string to = fmt::format("{}/{}", words[3], name);
	const bool written =
		Files::replace(to + ".txt", fmt::format("player {}\n\n{}\n{}", name, one.book.table(one.game()), growth)) &&
		Files::replace(to + ".diary", one.book.pages) && Files::replace(to + ".told", one.book.repeats()) &&
		Files::replace(to + ".rows", one.book.rows()) && Files::replace(to + ".farm", farm);
	return written ? 0 : 1;
}
