#include "data/shops.h"
#include "maps/maps.h"
#include "rules/village/village_day.h"
#include "state/calendar.h"

#include <doctest/doctest.h>
#include <fmt/format.h>

#include <set>

namespace {

// What somebody who stands there must not stand on.
bool in_the_way(const MapDef& def, Tile tile) {
	for (const Warp& warp: def.warps)
		if (warp.rect.contains(tile)) return true;
	return def.door_at(tile) || def.spot_at(tile);
}

struct Watch {  // over one day
	GameState& state;
	VillageDay day{state};
	std::string faults;

	void fault(const Walker& one, const std::string& what) {
		faults += fmt::format("{} {} {}: {}\n", state.time, one.who->id, one.anchor, what);
	}
	void look() {
		std::map<std::pair<std::string, Tile>, const Walker*> standing;
		for (const Walker& one: day.all()) {
			if (one.walking()) continue;
			const auto [other, alone] = standing.insert({{one.map, one.tile()}, &one});
			if (!alone) fault(one, fmt::format("in {}", other->second->who->id));
			if (!one.asleep && in_the_way(day.ways().def(one.map), one.tile())) fault(one, "in the way");
		}
		for (const Shop& shop: SHOPS) {
			const Walker* const keeper = day.find(shop.owner);
			if (!keeper || !shop.festival.empty() || shop.id == "tower") continue;
			if (!shops::is_open(shop.id, state.weekday(), state.time)) continue;
			const Ways::Place& counter = *day.ways().anchor(shop.counter);
			const Tile away = keeper->tile() - counter.tile;
			if (keeper->map != counter.map || std::hypot(away.col, away.row) >= 3) fault(*keeper, "not at the counter");
		}
	}
	void live() {
		for (look(); state.time < Calendar::DAY_END;) {
			state.time = Calendar::add_minutes(state.time, 10);
			for (const Walker& one: day.all())
				if (one.walking() && one.next < one.plan->stops.size() &&
					one.plan->stops.begin()[one.next].time <= state.time)
					fault(one, "never got there");
			day.tick(state.time);
			day.walk(Calendar::SECONDS_PER_TICK);
			look();
		}
	}
};
}

TEST_CASE("a year of the village: everybody gets where they are going, and finds room there") {
	GameState state = GameState::new_game({}, 7);
	for (const Season season: {Season::spring, Season::summer, Season::fall, Season::winter})
		for (int day = 1; day <= 7; ++day)
			for (const Weather weather: {Weather::sun, Weather::rain}) {
				state.season = season, state.day = day, state.weather = weather, state.time = 600;
				Watch watch{state};
				watch.live();
				CAPTURE(fmt::format("{} {} {}", to_text(season), to_text(state.weekday()), to_text(weather)));
				CHECK(watch.faults == "");
			}
}
