#pragma once
// Where each villager is at which hour: several plans each, one for every kind of day.
//
//   const Plan* today = schedules::plan_for("dubong", Season::summer, Weekday::wed, is_wet(state.weather));
//   for (const DayStop& stop: today->stops) ...
//
// Every plan begins and ends in bed. Its times rise, and an anchor names its map: no two maps have one of the same name.
#include "base/tile.h"
#include "data/table.h"
#include "data/words.h"

#include <span>

struct DayStop {
	int time = 600;  // clock time of setting off; the way there takes up to an hour and a half
	std::string_view anchor;
	Tile facing = {0, 1};  // once there
};

struct Plan {
	std::string_view villager;
	std::string_view key;  // a season, a weekday, both ("summer_fri"), "summer_rain", "rain" or "default"
	List<DayStop> stops;
};

extern const std::span<const Plan> PLANS;
extern const Plan SPOUSE_PLAN;  // whoever has married the player stays on the farm

namespace schedules {
// The first there is of: season and weekday, season and rain, weekday, rain, season, default. Null: nobody of that name.
const Plan* plan_for(std::string_view villager, Season, Weekday, bool wet);
const DayStop* stop_at(const Plan&, int64_t time);  // the last one due; null: none yet
}
