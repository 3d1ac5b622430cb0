#pragma once
// Dates and the clock. A clock time is hours * 100 + minutes: 600 is 6:00, 2530 is half past one at night.
// A year has four seasons of 28 days; day 1 of each is a Monday.
#include "data/words.h"

#include <cstdint>
#include <string>

struct Festival {
	Season season;
	int64_t day;
	std::string_view id, name, map;  // name: text key
	int64_t start, end;              // clock times
};

namespace Calendar {
constexpr int64_t DAY_START = 600, DAY_END = 2600;  // at the end the player passes out
constexpr int64_t DAYS_PER_SEASON = 28;
constexpr double SECONDS_PER_TICK = 7.0;  // of real time, for ten minutes of the game

constexpr Festival FESTIVALS[] = {
	{Season::spring, 13, "egg_hunt", "calendar.festivals.spring_13.name", "town", 900, 1400},
	{Season::spring, 24, "flower_dance", "calendar.festivals.spring_24.name", "forest", 900, 1400},
	{Season::summer, 11, "luau", "calendar.festivals.summer_11.name", "beach", 900, 1400},
	{Season::summer, 28, "jelly_night", "calendar.festivals.summer_28.name", "beach", 2200, 2400},
	{Season::fall, 16, "harvest_fair", "calendar.festivals.fall_16.name", "town", 900, 1500},
	{Season::fall, 27, "spirit_eve", "calendar.festivals.fall_27.name", "town", 2200, 2400},
	{Season::winter, 8, "ice_festival", "calendar.festivals.winter_8.name", "forest", 900, 1400},
	{Season::winter, 25, "star_feast", "calendar.festivals.winter_25.name", "town", 900, 1400},
};
const Festival* festival_at(Season season, int64_t day);  // null on other days

constexpr Season next_season(Season season) { return Season((int(season) + 1) % 4); }
Weekday weekday(int64_t day);                                    // of the season
int64_t absolute_day(int64_t year, Season season, int64_t day);  // 1 on the first day of year 1

int64_t to_minutes(int64_t time);                    // since midnight
int64_t add_minutes(int64_t time, int64_t minutes);  // goes on past midnight: 2350 and 20 minutes are 2410
int64_t minutes_between(int64_t from, int64_t to);

// Words in the player's language.
std::string season_name(Season season);
std::string weekday_name(int64_t day);
std::string format_time(int64_t time);
std::string date_text(Season season, int64_t day);
std::string date_text(int64_t absolute_day);
}
