// The villagers' morning, and all eighteen on their way at once.
#include "bench.h"
#include "maps/maps.h"
#include "rules/farm/world_gen.h"
#include "rules/village/village_day.h"

namespace {
GameState visited_everywhere() {
	Rng rng(3);
	GameState state = GameState::new_game({}, 3);
	for (const std::string_view map: WorldGen::PUBLIC_MAPS) WorldGen::populate_public(state, std::string(map), rng);
	return state;
}
}

FIGURE("villagers, planning their morning", 20, "ms") {
	GameState state = visited_everywhere();
	return milliseconds(20, [&] {
		Maps::clear_cache();  // as every night
		VillageDay day(state);
	});
}
FIGURE("villagers, the same with all eighteen setting off at once", 20, "ms") {
	GameState state = visited_everywhere();
	return milliseconds(20, [&] {
		VillageDay day(state);
		day.tick(1240);
	});
}
FIGURE("villagers, a frame with all on the way", 0.1, "ms") {
	GameState state = visited_everywhere();
	VillageDay day(state);
	day.tick(1240);
	return milliseconds(200, [&] { day.walk(1 / 60.); });
}
