// Graphics chips that take their time, and how coarse the picture gets for them.
#include "game/picture_size.h"

#include <doctest/doctest.h>

#include <cmath>

TEST_CASE("a picture that a chip can't keep up with gets coarser once and for all") {
	struct Chip {
		const char* name;
		double (*frame)(
			double part, double seconds);  // milliseconds, by the picture's size and the time that has gone by
		float least, expected;
	};
	const Chip chips[] = {
		{"12 ms", [](double part, double) { return 12 * part * part; }, 0.6f, 1},
		{"20 ms", [](double part, double) { return 20 * part * part; }, 0.6f, 1},
		{"28 ms", [](double part, double) { return 28 * part * part; }, 0.6f, 1},
		{"45 ms", [](double part, double) { return 45 * part * part; }, 0.6f, 0.8f},
		{"45 ms, waiting for the screen", [](double part, double) { return std::ceil(45 * part * part / 16.7) * 16.7; },
			0.6f, 0.8f},
		{"70 ms", [](double part, double) { return 70 * part * part; }, 0.6f, 0.64f},
		{"far too slow", [](double part, double) { return 120 * part * part; }, 0.55f, 0.55f},
		{"a phone held at 33 ms", [](double, double) { return 33.4; }, 0.55f, 1},
		{"a phone held at 40 ms", [](double, double) { return 40.; }, 0.55f, 1},
		{"a slow processor", [](double part, double) { return 45 + 2 * part * part; }, 0.6f, 1},
		{"28 ms and now and then a slow frame",
			[](double part, double at) { return std::fmod(at, 1) < 0.3 ? 60. : 28 * part * part; }, 0.6f, 1},
	};
	for (const Chip& chip: chips) {
		CAPTURE(chip.name);
		PictureSize finely;
		finely.begin(1, chip.least);
		float settled = 0;
		int changes_later = 0;
		for (double now = 0; now < 120;) {
			const double seconds = chip.frame(finely.part(), now) / 1000;
			now += seconds;
			const float before = finely.part();
			finely.frame(seconds);
			if (now > (chip.frame(1, 0) > 50 ? 25 : 10) && finely.part() != before) ++changes_later;
			settled = finely.part();
		}
		CHECK(settled == doctest::Approx(chip.expected));
		CHECK(changes_later == 0);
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
