// Graphics chips that take their time, and how coarse the picture gets for them.
#include "game/picture_size.h"

#include <doctest/doctest.h>

#include <cmath>
#include <utility>

namespace {
// Milliseconds of a frame, by the picture's size and the time that has gone by.
using Chip = double (*)(float part, double seconds);

struct Seen {
	float part = 1;   // at the end
	int changes = 0;  // of the size
	int late = 0;     // after a minute and a half
};

// Minute by minute on the farm and in the house, or all the time on the farm.
Seen play(Chip chip, float least = 0.6f, bool at_home = false, double minutes = 6) {
	PictureSize finely;
	finely.begin(1, least);
	finely.enter("farm");
	Seen seen;
	for (double now = 0; now < minutes * 60;) {
		const double seconds = chip(finely.part(), now) / 1000;
		if (at_home && std::floor(now / 60) != std::floor((now + seconds) / 60))
			finely.enter(std::fmod(now + seconds, 120) < 60 ? "farm" : "farmhouse");
		now += seconds;
		finely.frame(seconds);
		const bool changed = finely.part() != std::exchange(seen.part, finely.part());
		seen.changes += changed;
		seen.late += changed && now > 90;
	}
	return seen;
}

// Another program starts, after so many seconds, and has the machine for four.
template <int start, int alone> double disturbed(float part, double at) {
	const double own = alone * part * part;
	return at > start && at < start + 4 ? own + 60 : own;
}
}

TEST_CASE("each chip ends at the size that suits it, and stays there") {
	struct {
		const char* name;
		Chip frame;
		float least, expected;
		int changes;
	} const chips[] = {
		{"12 ms", [](float part, double) { return 12. * part * part; }, 0.6f, 1, 0},
		{"28 ms", [](float part, double) { return 28. * part * part; }, 0.6f, 1, 0},
		{"45 ms", [](float part, double) { return 45. * part * part; }, 0.6f, 0.8f, 1},
		{"45 ms, waiting for the screen", [](float part, double) { return std::ceil(45 * part * part / 16.7) * 16.7; },
			0.6f, 0.8f, 1},
		{"65 ms", [](float part, double) { return 65. * part * part; }, 0.6f, 0.64f, 2},
		{"far too slow", [](float part, double) { return 120. * part * part; }, 0.55f, 0.55f, 3},
		{"a phone held at 33 ms", [](float, double) { return 33.4; }, 0.55f, 1, 0},
		{"a phone held at 40 ms", [](float, double) { return 40.; }, 0.55f, 1, 2},
		{"a slow processor", [](float part, double) { return 45. + 2 * part * part; }, 0.6f, 1, 2},
		{"28 ms and now and then a slow frame",
			[](float part, double at) { return std::fmod(at, 1) < 0.3 ? 60. : 28 * part * part; }, 0.6f, 1, 0},
		{"12 ms, and a slow spell at once", disturbed<0, 12>, 0.6f, 1, 2},
		{"12 ms, and a slow spell", disturbed<7, 12>, 0.6f, 1, 2},
		{"28 ms, and a slow spell", disturbed<7, 28>, 0.6f, 1, 2},
		{"45 ms, and a slow spell", disturbed<7, 45>, 0.6f, 0.8f, 3},
	};
	for (const auto& chip: chips) {
		CAPTURE(chip.name);
		const Seen seen = play(chip.frame, chip.least);
		CHECK(seen.part == doctest::Approx(chip.expected));
		CHECK(seen.changes <= chip.changes);
		CHECK(seen.late == 0);
	}
}

TEST_CASE("frames of two places are never compared") {
	struct {
		const char* name;
		Chip frame;
		float expected;
		int changes;
	} const chips[] = {
		{"slow outdoors only", [](float part, double at) { return (std::fmod(at, 120) < 60 ? 45. : 12) * part * part; },
			0.8f, 1},
		{"slow because of the processor", [](float, double) { return 45.; }, 1, 4},  // not tried again with each map
	};
	for (const auto& chip: chips) {
		CAPTURE(chip.name);
		const Seen seen = play(chip.frame, 0.6f, true, 12);
		CHECK(seen.part == doctest::Approx(chip.expected));
		CHECK(seen.changes <= chip.changes);
	}
}

TEST_CASE("a chip that swings between fast and slow doesn't make the picture swing") {
	for (const double beat: {0.5, 3., 5., 11.}) {
		CAPTURE(beat);
		PictureSize finely;
		finely.begin(1, 0.6f);
		int finer = 0;
		for (double now = 0; now < 300;) {
			const float before = finely.part();
			const double seconds = (std::fmod(now, 2 * beat) < beat ? 0.025 : 0.050) * before * before;
			now += seconds;
			finely.frame(seconds);
			finer += finely.part() > before;
		}
		CHECK(finer <= 1);
	}
}
