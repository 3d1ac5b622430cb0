#include "rules/farm/contest.h"

#include <doctest/doctest.h>

namespace {
// A Sunday on which the player brings the week to `player`, against a rival who has `rival`.
ContestResult sunday(GameState& state, int64_t player, int64_t rival) {
	Rng rng(4);
	state.rival.started = true;
	state.rival.target = 0;  // he ships nothing more tonight
	state.rival.week_rival = rival;
	const ContestNews news = Rival::end_day(state, player, Weekday::sun, rng);
	return *std::get<ContestWeek>(news).result;
}
}

TEST_CASE("the contest begins on the first Sunday") {
	Rng rng(1);
	GameState state;
	for (state.days_played = 1; state.days_played < 7; ++state.days_played)
		CHECK(std::holds_alternative<std::monostate>(
			Rival::end_day(state, 900, Weekday((state.days_played - 1) % 7), rng)));
	CHECK(std::holds_alternative<ContestStarts>(Rival::end_day(state, 900, Weekday::sun, rng)));
	CHECK(state.rival.target == 1090);
	const ContestNews monday = Rival::end_day(state, 50, Weekday::mon, rng);
	CHECK(std::get<ContestWeek>(monday).week_player == 50);
	CHECK(std::get<ContestWeek>(monday).week_rival % 10 == 0);
	CHECK(std::get<ContestWeek>(monday).week_rival >= 80);  // about a seventh of what he is after
	CHECK(std::get<ContestWeek>(monday).week_rival <= 230);
	CHECK_FALSE(std::get<ContestWeek>(monday).result);
}

TEST_CASE("a week is won by shipping more than the rival; wins warm him") {
	GameState state;
	state.money = 0;
	struct {
		int64_t player, rival;
		bool won;
		int64_t streak, attitude;
		bool warmer;
	} const weeks[] = {
		{2010, 2000, true, 1, 1, true},
		{2000, 2000, false, -1, 1, false},
		{0, 10, false, -2, 1, false},
		{500, 0, true, 1, 1, false},
		{500, 0, true, 2, 2, true},
		{500, 0, true, 3, 2, false},
		{500, 0, true, 4, 3, true},
	};
	for (const auto& week: weeks) {
		const ContestResult result = sunday(state, week.player, week.rival);
		CHECK(result.won == week.won);
		CHECK(result.prize == (week.won ? 300 : 0));
		CHECK(result.streak == week.streak);
		CHECK(result.attitude == week.attitude);
		CHECK(result.warmer == week.warmer);
		CHECK(state.rival.week_player == 0);
	}
	CHECK(state.money == 5 * 300);
	CHECK(state.earned == 5 * 300);
	CHECK(Rival::attitude_for(8) == 4);
}

TEST_CASE("the rival keeps up with a rich player") {
	GameState state;
	state.days_played = 20;
	sunday(state, 10000, 0);
	CHECK(*state.rival.target >= 8000);
	CHECK(*state.rival.target <= 13500);
}

TEST_CASE("the rival's score is known only late in the week") {
	CHECK_FALSE(Rival::shown_rival(749, Weekday::wed));
	CHECK(Rival::shown_rival(749, Weekday::thu) == 500);
	CHECK(Rival::shown_rival(750, Weekday::fri) == 1000);
	CHECK(Rival::shown_rival(749, Weekday::sat) == 749);
}
