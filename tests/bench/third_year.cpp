#include "third_year.h"

#include "base/files.h"
#include "bench.h"
#include "rules/farm/day_cycle.h"
#include "state/save_system.h"

GameState third_year() {
	static const GameState farm = [] {
		const std::optional<std::string> saved = Files::read("tests/bench/third_year.farm");
		std::optional<GameState> state = saved ? SaveSystem::unpack(*saved) : std::nullopt;
		if (!state) std::abort();
		return std::move(*state);
	}();
	return farm;
}

FIGURE("night in the third year", 5, "ms") {
	std::vector<GameState> farms(9, third_year());
	size_t next = 0;
	Rng rng(1);
	return milliseconds(9, [&] { DayCycle::end_day(farms[next++], false, rng); });
}

FIGURE("saving: a farm in its third year", 50, "ms") {
	const GameState farm = third_year();
	return milliseconds(9, [&] {
		if (SaveSystem::pack(farm).empty()) std::abort();
	});
}

FIGURE("saving: its size", 100, "kB") { return double(SaveSystem::pack(third_year()).size()) / 1000; }
