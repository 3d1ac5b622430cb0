#pragma once
// A figure of ./bench, shown beside its budget:
//
//	FIGURE("saving a full farm", 50, "ms") { return milliseconds(20, [] { save_game(farm); }); }
//
// Names begin alike where figures belong together: they are sorted by name, and ./bench WORD runs some of them.

#include <algorithm>
#include <chrono>
#include <vector>

struct Measure {
	const char* name;
	double budget;
	const char* unit;
	double (*measure)();
};

std::vector<Measure>& figures();

#define FIGURE_JOINED(a, b) a##b
#define FIGURE_NAMED(function, name, budget, unit)                                                                     \
	static double function();                                                                                          \
	[[maybe_unused]] static const bool FIGURE_JOINED(function, _known) =                                               \
		(figures().push_back({name, budget, unit, function}), true);                                                   \
	static double function()
#define FIGURE_AT(line, ...) FIGURE_NAMED(FIGURE_JOINED(figure_, line), __VA_ARGS__)
#define FIGURE(name, budget, unit) FIGURE_AT(__LINE__, name, budget, unit)

// The middle one of several runs: other programs of the machine do not count.
template <class Work> double milliseconds(int runs, Work work) {
	std::vector<double> times;
	for (int run = 0; run < runs; ++run) {
		const auto start = std::chrono::steady_clock::now();
		work();
		times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
	}
	std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
	return times[size_t(runs) / 2];
}
