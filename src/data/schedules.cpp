/*
 * Tells where a villager is due at a given time. Each row is one day's round for one villager,
 * under a key that says on which days it holds. plan_for picks the row that suits the day, and
 * stop_at then picks the stop of that plan which became due last. Either may give null, and
 * stop_at takes its plan by reference, so the first result must be looked at before the second
 * call. Nothing is remembered between calls: the same day and time give the same stop. Times are
 * clock numbers, 850 for ten to nine, and go on counting at midnight with 2400.
 */
#include "data/schedules.h"

#include <string>

// One tile towards smaller y. It is the third value of a stop, written where the villager has to
// turn to something behind the place: the easel, taeo's desk, the arcade, the telescope, the
// cauldron. The other stops leave it out and get the default of DayStop. The same anchor carries
// it in each row where it is used, so a new stop at one of these should have it too.
static constexpr Tile up = {0, -1};

// Walks take up to an hour and a half: leave everybody at least half an hour at each stop. A keeper's last stop before the
// counter lies within ten minutes of it.
// clang-format off
constexpr Plan rows[] = {
	{"dubong", "default", {{600, "mayor_bed"}, {800, "mayor_kitchen"}, {900, "mayor_desk"}, {1130, "board"}, {1230, "tavern_table1"}, {1330, "hall_front"}, {1530, "town_bridge"}, {1730, "fountain"}, {1900, "mayor_kitchen"}, {2100, "mayor_bed"}}},
	{"dubong", "rain", {{600, "mayor_bed"}, {830, "mayor_kitchen"}, {930, "mayor_desk"}, {1300, "museum_reading"}, {1500, "hall_inside"}, {1800, "mayor_kitchen"}, {2100, "mayor_bed"}}},
	{"dubong", "fri", {{600, "mayor_bed"}, {800, "mayor_kitchen"}, {900, "mayor_desk"}, {1200, "board"}, {1330, "town_garden"}, {1600, "fountain"}, {1830, "tavern_table1"}, {2130, "mayor_bed"}}},
	{"dubong", "sun", {{600, "mayor_bed"}, {830, "mayor_kitchen"}, {910, "graveyard"}, {1140, "town_square"}, {1330, "playground"}, {1600, "fountain"}, {1800, "mayor_kitchen"}, {2100, "mayor_bed"}}},
	{"dubong", "summer", {{600, "mayor_bed"}, {800, "mayor_kitchen"}, {900, "mayor_desk"}, {1200, "tavern_table1"}, {1330, "fishshop_front"}, {1620, "town_square"}, {1900, "mayor_kitchen"}, {2100, "mayor_bed"}}},
	{"dubong", "winter", {{600, "mayor_bed"}, {830, "mayor_kitchen"}, {930, "mayor_desk"}, {1300, "town_square"}, {1430, "museum_reading"}, {1730, "mayor_kitchen"}, {2030, "mayor_bed"}}},

	{"kongi", "default", {{600, "kongi_bed"}, {800, "mayor_kitchen"}, {900, "kongi_toys"}, {1030, "town_garden"}, {1300, "playground"}, {1600, "town_river"}, {1800, "mayor_kitchen"}, {2000, "kongi_bed"}}},
	{"kongi", "rain", {{600, "kongi_bed"}, {830, "mayor_kitchen"}, {930, "kongi_toys"}, {1030, "town_garden"}, {1300, "museum_reading"}, {1500, "museum_shelves"}, {1800, "mayor_kitchen"}, {2000, "kongi_bed"}}},
	{"kongi", "tue", {{600, "kongi_bed"}, {800, "mayor_kitchen"}, {850, "kongi_toys"}, {1020, "town_garden"}, {1240, "playground"}, {1500, "park"}, {1730, "mayor_kitchen"}, {2000, "kongi_bed"}}},
	{"kongi", "thu", {{600, "kongi_bed"}, {800, "mayor_kitchen"}, {850, "kongi_toys"}, {1020, "fountain"}, {1240, "town_river"}, {1500, "park"}, {1730, "mayor_kitchen"}, {2000, "kongi_bed"}}},
	{"kongi", "sat", {{600, "kongi_bed"}, {800, "mayor_kitchen"}, {1000, "forest_pond"}, {1300, "ranch_pasture"}, {1530, "forest_river"}, {1800, "mayor_kitchen"}, {2000, "kongi_bed"}}},
	{"kongi", "sun", {{600, "kongi_bed"}, {830, "mayor_kitchen"}, {930, "town_garden"}, {1130, "fountain"}, {1330, "playground"}, {1600, "park"}, {1800, "mayor_kitchen"}, {2000, "kongi_bed"}}},
	{"kongi", "summer", {{600, "kongi_bed"}, {800, "mayor_kitchen"}, {1000, "beach_tidepools"}, {1300, "beach_center"}, {1530, "playground"}, {1800, "mayor_kitchen"}, {2000, "kongi_bed"}}},
	{"kongi", "winter", {{600, "kongi_bed"}, {830, "mayor_kitchen"}, {1000, "town_garden"}, {1300, "kongi_toys"}, {1430, "playground"}, {1700, "mayor_kitchen"}, {1930, "kongi_bed"}}},

	{"manseok", "default", {{600, "manseok_bed"}, {700, "store_kitchen"}, {800, "store_shelves"}, {850, "store_counter"}, {1700, "store_shelves"}, {1800, "store_kitchen"}, {2100, "manseok_bed"}}},
	{"manseok", "rain", {{600, "manseok_bed"}, {730, "store_kitchen"}, {810, "store_shelves"}, {850, "store_counter"}, {1700, "store_kitchen"}, {2030, "manseok_bed"}}},
	{"manseok", "wed", {{600, "manseok_bed"}, {730, "store_kitchen"}, {900, "town_square"}, {1100, "bus_stop"}, {1300, "forest_pond"}, {1510, "town_garden"}, {1800, "store_kitchen"}, {2100, "manseok_bed"}}},
	{"manseok", "fri", {{600, "manseok_bed"}, {700, "store_kitchen"}, {800, "store_shelves"}, {850, "store_counter"}, {1710, "trailer_front"}, {1830, "store_kitchen"}, {2100, "manseok_bed"}}},
	{"manseok", "sat", {{600, "manseok_bed"}, {700, "store_kitchen"}, {800, "store_shelves"}, {850, "store_counter"}, {1720, "tavern_table2"}, {2100, "manseok_bed"}}},

	{"narae", "default", {{600, "narae_bed"}, {800, "store_kitchen"}, {900, "narae_easel", up}, {1130, "town_garden"}, {1440, "town_river"}, {1800, "tavern_table1"}, {2130, "narae_bed"}}},
	{"narae", "rain", {{600, "narae_bed"}, {830, "store_kitchen"}, {930, "museum_shelves"}, {1200, "narae_easel", up}, {1700, "store_shelves"}, {1900, "store_kitchen"}, {2200, "narae_bed"}}},
	{"narae", "wed", {{600, "narae_bed"}, {900, "store_kitchen"}, {1000, "fountain"}, {1200, "town_river"}, {1400, "museum_shelves"}, {1700, "narae_easel", up}, {2200, "narae_bed"}}},
	{"narae", "sun", {{600, "narae_bed"}, {900, "store_kitchen"}, {1000, "narae_easel", up}, {1200, "town_garden"}, {1500, "town_square"}, {1800, "tavern_table1"}, {2200, "narae_bed"}}},
	{"narae", "summer", {{600, "narae_bed"}, {800, "store_kitchen"}, {900, "narae_easel", up}, {1100, "beach_rocks"}, {1500, "beach_pier"}, {1800, "tavern_table1"}, {2130, "narae_bed"}}},
	{"narae", "fall", {{600, "narae_bed"}, {800, "store_kitchen"}, {900, "narae_easel", up}, {1100, "forest_bridge"}, {1500, "town_square"}, {1800, "tavern_table1"}, {2130, "narae_bed"}}},
	{"narae", "winter", {{600, "narae_bed"}, {830, "store_kitchen"}, {930, "store_shelves"}, {1200, "narae_easel", up}, {1600, "museum_reading"}, {1830, "tavern_table1"}, {2130, "narae_bed"}}},

	{"cheolmin", "default", {{600, "cheolmin_bed"}, {700, "smithy_anvil"}, {850, "smithy_counter"}, {1600, "smithy_anvil"}, {1800, "tavern_table2"}, {2130, "cheolmin_bed"}}},
	{"cheolmin", "rain", {{600, "cheolmin_bed"}, {800, "smithy_anvil"}, {850, "smithy_counter"}, {1600, "smithy_anvil"}, {2000, "cheolmin_bed"}}},
	{"cheolmin", "fri", {{600, "cheolmin_bed"}, {700, "smithy_anvil"}, {850, "smithy_counter"}, {1630, "museum_shelves"}, {1800, "tavern_table2"}, {2200, "cheolmin_bed"}}},
	{"cheolmin", "sun", {{600, "cheolmin_bed"}, {700, "smithy_anvil"}, {850, "smithy_counter"}, {1630, "guild_front"}, {1900, "tavern_table2"}, {2200, "cheolmin_bed"}}},
	{"cheolmin", "winter", {{600, "cheolmin_bed"}, {730, "smithy_anvil"}, {850, "smithy_counter"}, {1600, "smithy_anvil"}, {2100, "cheolmin_bed"}}},

	{"dasom", "default", {{600, "dasom_bed"}, {700, "carpenter_workbench"}, {850, "carpenter_counter"}, {1700, "carpenter_workbench"}, {1830, "carpenter_front"}, {2130, "dasom_bed"}}},
	{"dasom", "rain", {{600, "dasom_bed"}, {730, "carpenter_workbench"}, {850, "carpenter_counter"}, {1700, "carpenter_workbench"}, {2100, "dasom_bed"}}},
	{"dasom", "tue", {{600, "dasom_bed"}, {800, "mountain_path"}, {850, "ranch_front"}, {1120, "tavern_table1"}, {1430, "hall_inside"}, {1800, "carpenter_workbench"}, {2130, "dasom_bed"}}},
	{"dasom", "fri", {{600, "dasom_bed"}, {700, "carpenter_workbench"}, {850, "carpenter_counter"}, {1720, "tavern_table1"}, {2200, "dasom_bed"}}},
	{"dasom", "summer", {{600, "dasom_bed"}, {700, "carpenter_workbench"}, {850, "carpenter_counter"}, {1720, "mountain_lake"}, {1930, "carpenter_front"}, {2130, "dasom_bed"}}},

	{"taeo", "default", {{600, "taeo_bed"}, {1100, "taeo_desk", up}, {1330, "carpenter_front"}, {1500, "mountain_lake"}, {1630, "lake_dock"}, {1900, "taeo_desk", up}, {2330, "taeo_bed"}}},
	{"taeo", "rain", {{600, "taeo_bed"}, {1100, "taeo_desk", up}, {1520, "lake_dock"}, {1800, "taeo_desk", up}, {2330, "taeo_bed"}}},
	{"taeo", "fri", {{600, "taeo_bed"}, {1130, "taeo_desk", up}, {1700, "tavern_arcade", up}, {2100, "taeo_desk", up}, {2330, "taeo_bed"}}},
	{"taeo", "sat", {{600, "taeo_bed"}, {1200, "taeo_desk", up}, {1330, "park"}, {1600, "museum_shelves"}, {1800, "tavern_arcade", up}, {2300, "taeo_bed"}}},
	{"taeo", "winter", {{600, "taeo_bed"}, {1100, "taeo_desk", up}, {1500, "carpenter_workbench"}, {1800, "taeo_desk", up}, {2330, "taeo_bed"}}},

	{"gichun", "default", {{600, "gichun_bed"}, {630, "beach_dock_end"}, {830, "fishshop_counter"}, {1700, "beach_pier"}, {1900, "fishshop_front"}, {2030, "gichun_bed"}}},
	{"gichun", "rain", {{600, "gichun_bed"}, {800, "fishshop_counter"}, {1700, "fishshop_front"}, {1900, "gichun_bed"}}},
	{"gichun", "sat", {{600, "gichun_bed"}, {630, "beach_dock_end"}, {830, "fishshop_counter"}, {1710, "tavern_table2"}, {2130, "gichun_bed"}}},
	{"gichun", "sun", {{600, "gichun_bed"}, {700, "beach_rocks"}, {830, "fishshop_counter"}, {1700, "beach_rocks"}, {1900, "gichun_bed"}}},
	{"gichun", "summer", {{600, "gichun_bed"}, {630, "beach_dock_end"}, {830, "fishshop_counter"}, {1700, "beach_campfire"}, {2100, "gichun_bed"}}},
	{"gichun", "winter", {{600, "gichun_bed"}, {800, "fishshop_counter"}, {1930, "gichun_bed"}}},

	{"dusik", "default", {{600, "dusik_bed"}, {800, "tavern_kitchen"}, {900, "town_garden"}, {1040, "tavern_kitchen"}, {1150, "tavern_bar"}, {2400, "dusik_bed"}}},
	{"dusik", "rain", {{600, "dusik_bed"}, {830, "tavern_kitchen"}, {1150, "tavern_bar"}, {2400, "dusik_bed"}}},
	{"dusik", "mon", {{600, "dusik_bed"}, {730, "tavern_kitchen"}, {800, "fishshop_front"}, {1030, "tavern_kitchen"}, {1150, "tavern_bar"}, {2400, "dusik_bed"}}},
	{"dusik", "thu", {{600, "dusik_bed"}, {730, "tavern_kitchen"}, {800, "forest_clearing"}, {1020, "tavern_kitchen"}, {1150, "tavern_bar"}, {2400, "dusik_bed"}}},
	{"dusik", "summer", {{600, "dusik_bed"}, {700, "town_garden"}, {830, "tavern_kitchen"}, {930, "store_front"}, {1040, "tavern_kitchen"}, {1150, "tavern_bar"}, {2400, "dusik_bed"}}},

	{"gyeoul", "default", {{600, "gyeoul_bed"}, {1000, "trailer_couch"}, {1200, "gyeoul_drums"}, {1430, "tavern_stage"}, {1600, "tavern_table2"}, {2300, "gyeoul_bed"}}},
	{"gyeoul", "rain", {{600, "gyeoul_bed"}, {1100, "trailer_couch"}, {1300, "gyeoul_drums"}, {1600, "tavern_table2"}, {2300, "gyeoul_bed"}}},
	{"gyeoul", "mon", {{600, "gyeoul_bed"}, {1100, "trailer_front"}, {1310, "playground"}, {1640, "town_river"}, {1900, "trailer_couch"}, {2300, "gyeoul_bed"}}},
	{"gyeoul", "fri", {{600, "gyeoul_bed"}, {1000, "trailer_couch"}, {1200, "gyeoul_drums"}, {1600, "tavern_table2"}, {2000, "tavern_stage"}, {2300, "gyeoul_bed"}}},
	{"gyeoul", "winter", {{600, "gyeoul_bed"}, {1000, "trailer_front"}, {1100, "forest_river"}, {1400, "gyeoul_drums"}, {1600, "tavern_table2"}, {2300, "gyeoul_bed"}}},

	{"sunrye", "default", {{600, "sunrye_bed"}, {630, "ranch_pasture"}, {800, "ranch_kitchen"}, {850, "ranch_counter"}, {1600, "ranch_pasture"}, {1800, "ranch_kitchen"}, {2100, "sunrye_bed"}}},
	{"sunrye", "rain", {{600, "sunrye_bed"}, {700, "ranch_kitchen"}, {850, "ranch_counter"}, {1600, "ranch_kitchen"}, {2030, "sunrye_bed"}}},
	{"sunrye", "mon", {{600, "sunrye_bed"}, {630, "ranch_pasture"}, {830, "ranch_kitchen"}, {1000, "store_front"}, {1210, "tavern_table1"}, {1340, "town_garden"}, {1700, "ranch_kitchen"}, {2100, "sunrye_bed"}}},
	{"sunrye", "tue", {{600, "sunrye_bed"}, {630, "ranch_pasture"}, {1000, "ranch_front"}, {1200, "forest_pond"}, {1500, "ranch_pasture"}, {1800, "ranch_kitchen"}, {2100, "sunrye_bed"}}},
	{"sunrye", "winter", {{600, "sunrye_bed"}, {700, "ranch_pasture"}, {800, "ranch_kitchen"}, {850, "ranch_counter"}, {1600, "ranch_kitchen"}, {2000, "sunrye_bed"}}},

	{"soi", "default", {{600, "soi_bed"}, {630, "ranch_pasture"}, {830, "soi_room"}, {1100, "ranch_pasture"}, {1400, "forest_river"}, {1630, "ranch_front"}, {1900, "ranch_kitchen"}, {2130, "soi_bed"}}},
	{"soi", "rain", {{600, "soi_bed"}, {700, "ranch_kitchen"}, {900, "soi_room"}, {1300, "museum_reading"}, {1700, "ranch_kitchen"}, {2100, "soi_bed"}}},
	{"soi", "thu", {{600, "soi_bed"}, {630, "ranch_pasture"}, {830, "clinic_exam"}, {1300, "town_square"}, {1430, "museum_reading"}, {1800, "ranch_kitchen"}, {2130, "soi_bed"}}},
	{"soi", "sat", {{600, "soi_bed"}, {630, "ranch_pasture"}, {1100, "forest_pond"}, {1300, "town_square"}, {1600, "ranch_pasture"}, {1900, "ranch_kitchen"}, {2100, "soi_bed"}}},
	{"soi", "summer", {{600, "soi_bed"}, {630, "ranch_pasture"}, {1000, "beach_tidepools"}, {1300, "beach_center"}, {1530, "ranch_pasture"}, {1900, "ranch_kitchen"}, {2130, "soi_bed"}}},
	{"soi", "winter", {{600, "soi_bed"}, {700, "ranch_pasture"}, {900, "soi_room"}, {1200, "ranch_pasture"}, {1500, "museum_reading"}, {1800, "ranch_kitchen"}, {2100, "soi_bed"}}},

	{"jihoo", "default", {{600, "jihoo_bed"}, {700, "jihoo_radio"}, {830, "clinic_desk"}, {1500, "clinic_exam"}, {1800, "jihoo_radio"}, {2200, "jihoo_bed"}}},
	{"jihoo", "rain", {{600, "jihoo_bed"}, {730, "jihoo_radio"}, {830, "clinic_desk"}, {1500, "clinic_exam"}, {1900, "jihoo_radio"}, {2200, "jihoo_bed"}}},
	{"jihoo", "wed", {{600, "jihoo_bed"}, {800, "jihoo_radio"}, {840, "park"}, {1220, "tavern_table1"}, {1330, "park"}, {1700, "clinic_exam"}, {2100, "jihoo_bed"}}},
	{"jihoo", "sat", {{600, "jihoo_bed"}, {700, "jihoo_radio"}, {830, "clinic_desk"}, {1510, "town_bridge"}, {1800, "tavern_table1"}, {2200, "jihoo_bed"}}},
	{"jihoo", "summer", {{600, "jihoo_bed"}, {700, "jihoo_radio"}, {830, "clinic_desk"}, {1530, "beach_pier"}, {1900, "jihoo_radio"}, {2200, "jihoo_bed"}}},

	{"sea", "default", {{600, "sea_bed"}, {700, "sea_desk"}, {750, "museum_desk"}, {1800, "museum_telescope", up}, {2000, "sea_desk"}, {2230, "sea_bed"}}},
	{"sea", "rain", {{600, "sea_bed"}, {700, "sea_desk"}, {750, "museum_desk"}, {1800, "museum_reading"}, {2000, "sea_desk"}, {2200, "sea_bed"}}},
	{"sea", "mon", {{600, "sea_bed"}, {900, "sea_desk"}, {1200, "tavern_table1"}, {1400, "mountain_lake"}, {1700, "fountain"}, {2000, "museum_telescope", up}, {2300, "sea_bed"}}},
	{"sea", "fri", {{600, "sea_bed"}, {700, "sea_desk"}, {750, "museum_desk"}, {1810, "tavern_table2"}, {2200, "sea_bed"}}},
	{"sea", "summer", {{600, "sea_bed"}, {700, "sea_desk"}, {750, "museum_desk"}, {1810, "beach_dock_end"}, {2230, "sea_bed"}}},
	{"sea", "winter", {{600, "sea_bed"}, {700, "sea_desk"}, {750, "museum_desk"}, {1800, "museum_telescope", up}, {2300, "sea_bed"}}},

	{"gangsan", "default", {{600, "gangsan_bed"}, {630, "gangsan_weights"}, {800, "town_river"}, {1000, "town_south"}, {1200, "tavern_table2"}, {1410, "park"}, {1800, "gangsan_tv"}, {2200, "gangsan_bed"}}},
	{"gangsan", "rain", {{600, "gangsan_bed"}, {700, "gangsan_weights"}, {900, "clinic_exam"}, {1100, "tavern_table2"}, {1410, "tavern_arcade", up}, {1800, "gangsan_tv"}, {2200, "gangsan_bed"}}},
	{"gangsan", "tue", {{600, "gangsan_bed"}, {630, "gangsan_weights"}, {830, "clinic_exam"}, {1000, "town_square"}, {1200, "tavern_table2"}, {1440, "park"}, {1730, "gangsan_front"}, {1900, "gangsan_tv"}, {2200, "gangsan_bed"}}},
	{"gangsan", "thu", {{600, "gangsan_bed"}, {630, "gangsan_weights"}, {830, "clinic_exam"}, {1000, "town_river"}, {1200, "tavern_table2"}, {1440, "park"}, {1730, "town_south"}, {1900, "gangsan_tv"}, {2200, "gangsan_bed"}}},
	{"gangsan", "sun", {{600, "gangsan_bed"}, {800, "gangsan_weights"}, {1000, "tavern_table2"}, {1250, "playground"}, {1600, "park"}, {1700, "gangsan_tv"}, {2200, "gangsan_bed"}}},
	{"gangsan", "summer", {{600, "gangsan_bed"}, {630, "gangsan_weights"}, {900, "beach_center"}, {1300, "beach_pier"}, {1530, "park"}, {1900, "gangsan_tv"}, {2200, "gangsan_bed"}}},

	{"yurang", "default", {{600, "yurang_bed"}, {800, "tent_front"}, {1000, "mountain_lake"}, {1200, "town_square"}, {1500, "town_bridge"}, {1800, "tavern_stage"}, {2130, "yurang_bed"}}},
	{"yurang", "rain", {{600, "yurang_bed"}, {1000, "tent_front"}, {1300, "tavern_table2"}, {1700, "tavern_stage"}, {2100, "yurang_bed"}}},
	{"yurang", "wed", {{600, "yurang_bed"}, {800, "tent_front"}, {900, "lake_dock"}, {1300, "mountain_path"}, {1600, "lake_dock"}, {2000, "yurang_bed"}}},
	{"yurang", "fri", {{600, "yurang_bed"}, {800, "tent_front"}, {1000, "mountain_lake"}, {1230, "mountain_path"}, {1500, "town_square"}, {1900, "tavern_table2"}, {2200, "yurang_bed"}}},
	{"yurang", "sat", {{600, "yurang_bed"}, {900, "lake_dock"}, {1300, "town_square"}, {1600, "fountain"}, {1900, "tavern_stage"}, {2200, "yurang_bed"}}},
	{"yurang", "summer", {{600, "yurang_bed"}, {800, "tent_front"}, {1000, "beach_dock_end"}, {1400, "beach_center"}, {1800, "beach_campfire"}, {2200, "yurang_bed"}}},
	{"yurang", "fall", {{600, "yurang_bed"}, {800, "tent_front"}, {1000, "flower_meadow"}, {1330, "forest_bridge"}, {1700, "tavern_stage"}, {2130, "yurang_bed"}}},
	{"yurang", "winter", {{600, "yurang_bed"}, {900, "tent_front"}, {1100, "mountain_lake"}, {1400, "tavern_table2"}, {1800, "tavern_stage"}, {2100, "yurang_bed"}}},

	{"mir", "default", {{600, "mir_bed"}, {700, "tower_study"}, {2300, "mir_bed"}}},
	{"mir", "rain", {{600, "mir_bed"}, {700, "tower_cauldron", up}, {900, "tower_study"}, {2300, "mir_bed"}}},
	{"mir", "sun", {{600, "mir_bed"}, {700, "tower_study"}, {1900, "forest_clearing"}, {2200, "mir_bed"}}},
	{"mir", "spring", {{600, "mir_bed"}, {630, "flower_meadow"}, {800, "tower_study"}, {2300, "mir_bed"}}},
	{"mir", "fall", {{600, "mir_bed"}, {700, "tower_study"}, {1700, "flower_meadow"}, {1900, "tower_cauldron", up}, {2300, "mir_bed"}}},
	{"mir", "winter", {{600, "mir_bed"}, {800, "tower_cauldron", up}, {1000, "tower_study"}, {2200, "mir_bed"}}},

	{"captain", "default", {{600, "guild_counter"}, {800, "mine_front"}, {1100, "guild_front"}, {1330, "guild_counter"}}},
	{"captain", "rain", {{600, "guild_counter"}}},
};
// A view of the rows, not a copy: it takes its length from the array, so a new row is found
// without another change. plan_for relies on a few habits of the table. Every villager has a
// default row, every plan starts at 600, its stops stand in order of time, and no villager has the
// same key twice; of two such rows only the first would ever be found. The key sun is the weekday,
// beside mon and fri, and not the weather: there is a key for rain but none for a dry day.
const std::span<const Plan> PLANS = rows;

// Stands apart from the rows because it belongs to no villager and no kind of day: plan_for
// searches PLANS alone and never returns it, so whoever needs it must name it. It goes through
// stop_at like any other plan. At 1215 that gives farm_house_front, due since 1000, and from 2100
// on house_bed. As there is only this one, it has no variant for rain, weekday or season; the stop
// in front of the house holds on wet days as well.
const Plan SPOUSE_PLAN = {"", "", {{600, "house_kitchen"}, {1000, "farm_house_front"}, {1300, "house_center"}, {2100, "house_bed"}}};
// clang-format on

const Plan* schedules::plan_for(std::string_view villager, Season season, Weekday weekday, bool wet) {
	// Made into strings so that + can join them below. Their words must be spelt just as in the
	// keys of the rows, "summer" or "fri", small letters included. A key that differs raises no
	// error: its row is simply never chosen, and the villager follows a broader plan instead.
	const std::string time_of_year(to_text(season)), day(to_text(weekday));
	// From the narrowest to the broadest; the order is the rule. A weekday beats rain, and rain
	// beats the season. On a wet Friday in summer dubong has no summer_fri or summer_rain, so his
	// fri row holds, rain or not. On a wet Monday in summer it is rain, on a dry one summer, and
	// on a dry Monday in spring default. To keep somebody indoors on a wet weekday that has its
	// own row, add one with a joined key such as spring_rain, which is tried before the weekday.
	// On dry days both rain entries are blank and match no row.
	const std::string keys[] = {
		time_of_year + "_" + day, wet ? time_of_year + "_rain" : "", day, wet ? "rain" : "", time_of_year, "default"};
	// The keys must be the outer loop, so that a narrower key wins wherever its row stands in the
	// table. The other way round, the first row of a villager that fits any key would win, and as
	// the default rows stand first and always fit, nobody would ever follow another plan. A search
	// may go through the whole table up to six times, comparing texts. Its result depends on
	// nothing but the four arguments, so it can be kept until one of them changes. The pointer
	// leads into the constant table and stays good for the whole run.
	for (const std::string& key: keys)
		for (const Plan& plan: PLANS)
			if (plan.villager == villager && plan.key == key) return &plan;
	// Reached when the villager has no row for that day and no default either. As everybody in the
	// table has a default, this means an id that is not in it. Take the default away from captain,
	// who has just one other row, for rain, and he would have no plan on any dry day.
	return nullptr;
}

// The times are compared as plain numbers. That keeps their order, since hours stand before
// minutes, but their difference is no length of time: from 850 to 900 is ten minutes, not fifty.
// The time asked for must count on past midnight as the rows do. Half past twelve at night is
// 2430, which finds dusik in bed since 2400; as 30 it would lie before his first stop and find
// nothing.
const DayStop* schedules::stop_at(const Plan& plan, int64_t time) {
	// Stays null when the first stop is still to come, or when the plan has no stops. With the
	// plans above that happens for any time before 600, say 550, so a caller that may ask so early
	// has to be ready for it.
	const DayStop* due = nullptr;
	// Runs to the end, and each stop that is already due replaces the one before. For dubong's
	// default plan at 1215 the stops of 600, 800, 900 and 1130 are due, and board, the last of
	// them, stays; at 1230 sharp it is tavern_table1. This holds only while the stops are in order
	// of time: a stop of 900 written behind that of 1130 would hide it. Of two with the same time
	// the later one wins. The loop takes each stop by reference, as the address of a copy would be
	// worthless after the loop.
	for (const DayStop& stop: plan.stops)
		if (stop.time <= time) due = &stop;
	// The last stop holds for as long as the plan is asked: captain stays at guild_counter from
	// 1330 on, and on a rainy day, with a single stop, from 600. The result says where somebody is
	// due, not where they are. The walk begins only when the stop falls due, so for up to an hour
	// and a half they may still be on their way.
	return due;
}
