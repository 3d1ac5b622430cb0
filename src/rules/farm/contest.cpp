#include "rules/farm/contest.h"

#include "base/rounding.h"
#include "state/calendar.h"

#include <algorithm>

namespace {
int64_t to_tens(double money) { return round_half_away(money / 10) * 10; }

// After the week that is closing: the better the player was, the more the rival wants.
int64_t roll_target(GameState& state, Rng& rng) {
	const double form = rng.real(0.8, 1.35);
	state.rival.form = double(round_half_away(form * 100)) / 100;
	const int64_t least = 700 + 55 * state.days_played;
	return to_tens(std::max(double(least), double(state.rival.week_player) * form));
}

ContestResult close_week(GameState& state) {
	Contest& contest = state.rival;
	const bool won = contest.week_player > contest.week_rival;
	contest.streak = won ? std::max<int64_t>(contest.streak, 0) + 1 : std::min<int64_t>(contest.streak, 0) - 1;
	++(won ? contest.wins : contest.losses);
	const int64_t prize = won ? Rival::PRIZE : 0;
	state.money += prize;
	state.earned += prize;
	const int64_t before = contest.attitude;
	contest.attitude = Rival::attitude_for(contest.wins);
	return {.won = won,
		.player = contest.week_player,
		.rival = contest.week_rival,
		.prize = prize,
		.attitude = contest.attitude,
		.warmer = contest.attitude > before,
		.streak = contest.streak};
}

void start_week(GameState& state, Rng& rng) {
	state.rival.target = roll_target(state, rng);
	state.rival.week_player = state.rival.week_rival = 0;
}
}

ContestNews Rival::end_day(GameState& state, int64_t shipped, Weekday weekday, Rng& rng) {
	Contest& contest = state.rival;
	if (!contest.started) {
		if (state.days_played < START_DAY || weekday != Weekday::sun) return {};
		contest.started = true;
		contest.week_player = 0;
		start_week(state, rng);
		return ContestStarts();
	}
	contest.week_player += shipped;
	contest.week_rival += to_tens(double(contest.target.value_or(1000)) / 7 * rng.real(0.55, 1.45));

	ContestWeek news = {contest.week_player, contest.week_rival, weekday, std::nullopt};
	if (weekday == Weekday::sun) {
		contest.last = news.result = close_week(state);
		contest.week_player_last = contest.week_player;
		start_week(state, rng);
	}
	return news;
}

int64_t Rival::attitude_for(int64_t wins) {
	return std::upper_bound(std::begin(ATTITUDE_WINS) + 1, std::end(ATTITUDE_WINS), wins) - ATTITUDE_WINS - 1;
}

std::optional<int64_t> Rival::shown_rival(int64_t week_rival, Weekday weekday) {
	if (weekday <= Weekday::wed) return std::nullopt;
	return weekday <= Weekday::fri ? round_half_away(week_rival, 500) * 500 : week_rival;
}

bool Rival::in_town(const GameState& state) {
	return state.rival.started && state.weekday() == Weekday::sat && state.time >= 1000 && state.time < 1700 &&
		   !Calendar::festival_at(state.season, state.day);
}

std::string Rival::greet(GameState& state) {
	constexpr int64_t LINES = 3;  // for each attitude, whether he leads or not
	Contest& contest = state.rival;
	if (!std::exchange(contest.met, true)) return "rival.intro";
	return fmt::format("rival.talk.{}.{}.{}", contest.attitude,
		contest.week_player > contest.week_rival ? "ahead" : "behind",
		(state.absolute_day() + contest.attitude) % LINES);
}
