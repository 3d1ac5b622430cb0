// One evening in the village, on foot and by real input: from the farm past the tavern, round the store, up to the hall,
// over the bridge, and back through the square. The clock runs as it does for a player, who stops where it is worth it.
#include "film.h"

#include "players/farmer.h"

namespace {
struct Stop {
	int64_t time;  // until when the farmer stays
	const char* name;
	std::vector<Tile> way;
};

const Stop STOPS[] = {
	{1710, "the way to the village", {{6, 21}}},
	{1740, "before the tavern", {{17, 32}}},
	{1810, "behind the tavern", {{11, 28}, {17, 23}}},
	{1840, "before the store", {{23, 21}}},
	{1900, "beside the store", {{16, 18}}},
	{1920, "behind the store", {{23, 13}}},
	{1940, "the hall", {{9, 12}}},
	{2010, "the mayor's house", {{30, 12}, {49, 11}}},
	{2030, "behind the smithy", {{48, 13}}},
	{2050, "over the bridge", {{43, 20}, {56, 21}}},
	{2110, "the smithy", {{48, 21}}},
	{2130, "the sea house", {{46, 31}}},
	{2145, "the square", {{32, 30}}},
	{2200, "the museum", {{30, 44}}},
};
}

static const Shot evening_walk("evening_walk",
	"season=spring hands=keys|pad|fingers language=en columns=4 width=640 folder=FOR-LARGE-PICTURES",
	[](const Wanted& wanted) {
		begin_anew("evening_walk");
		Farmer one(hands_of(wanted), wanted.size);
		Film film(wanted);
		one.begin();
		if (!one.wait()) return film.strip();
		one.state().season = from_text<Season>(wanted.text("season")).value_or(Season::spring);
		one.state().day = 2;
		one.state().time = 1650;
		one.go("farm", {49, 19});
		film.look(one, "the farm");
		one.leave_by("town");
		for (const Stop& stop: STOPS) {
			for (const Tile tile: stop.way)
				if (!one.walk_to(tile)) std::printf("the way to %d,%d is barred\n", tile.col, tile.row);
			one.play.until([&] { return one.talking() || one.state().time >= stop.time; }, 60);
			if (one.talking()) one.listen();
			film.look(one, stop.name);
		}
		return film.strip();
	});
