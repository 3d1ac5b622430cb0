/*
 * Converts clock times and dates into minutes, day counts and text in the player's language. Sums
 * on clock times go through plain minutes, because their last two digits stop at 59.
 */
#include "state/calendar.h"

#include "data/l10n.h"

#include <algorithm>

const Festival* Calendar::festival_at(Season season, int64_t day) {
	for (const Festival& festival: FESTIVALS)
		if (festival.season == season && festival.day == day) return &festival;
	return nullptr;
}

// A day below 1 counts as day 1, so the result stays within 0 to 6.
Weekday Calendar::weekday(int64_t day) { return Weekday((std::max<int64_t>(day, 1) - 1) % 7); }

// Spring 1 of year 2 is (1 * 4 + 0) * 28 + 1 = 113.
int64_t Calendar::absolute_day(int64_t year, Season season, int64_t day) {
	return ((year - 1) * 4 + int64_t(season)) * DAYS_PER_SEASON + day;
}

int64_t Calendar::to_minutes(int64_t time) { return time / 100 * 60 + time % 100; }

int64_t Calendar::add_minutes(int64_t time, int64_t minutes) {
	const int64_t total = to_minutes(time) + minutes;
	return total / 60 * 100 + total % 60;
}

int64_t Calendar::minutes_between(int64_t from, int64_t to) { return to_minutes(to) - to_minutes(from); }

std::string Calendar::season_name(Season season) {
	return L::t("calendar.season_names." + std::string(to_text(season)));
}

std::string Calendar::weekday_name(int64_t day) {
	return L::t("calendar.weekday_names." + std::string(to_text(weekday(day))));
}

std::string Calendar::format_time(int64_t time) {
	// 2530 gives 25 % 24 = hour 1, though `part` still goes by the full time.
	const int64_t hour = time / 100 % 24;
	const char* part = time >= 2400 ? "calendar.late_night" : hour >= 12 ? "calendar.pm" : "calendar.am";
	return L::f("calendar.time", L::t(part), hour % 12 == 0 ? 12 : hour % 12, fmt::format("{:02}", time % 100));
}

std::string Calendar::date_text(Season season, int64_t day) {
	return L::f("calendar.date", season_name(season), day, weekday_name(day));
}

std::string Calendar::date_text(int64_t absolute_day) {
	// Counting from 0 keeps day 28 in its season: 27 / 28 = 0, and 27 % 28 + 1 = 28.
	const int64_t before = absolute_day - 1;
	return date_text(Season(before / DAYS_PER_SEASON % 4), before % DAYS_PER_SEASON + 1);
}
