// The village by the hour: who stands where, and with whom.
#include "shot.h"

#include "entities/village/villagers.h"
#include "stages/sample.h"
#include "stages/visit.h"
#include "state/calendar.h"

namespace {
struct Onlooker : Game {  // nobody plays
	Visit visit;
	VillagersModule people{*this};

	Onlooker(const Wanted& wanted, const std::string& map)
		: visit(view, map, {.house = int64_t(wanted.number("house", 0))}) {
		view.size = wanted.size;
		player.visible = false;
		player.position = {-9, 0, -9};
		state = visit.state;
		state->house.level = int64_t(wanted.number("house", 0));
		state->day = int64_t(wanted.number("day", 5));
		state->season = from_text<Season>(wanted.text("season")).value_or(Season::spring);
		state->weather = from_text<Weather>(wanted.text("weather")).value_or(Weather::sun);
		state->spouse = wanted.text("spouse");
		here.emplace(Ctx{*state, map, visit.def, state->map_state(map), rng});
		entities = view.scene.add<Object>();
		people.before_day_start(true);
		people.enter_map(*here);
	}
	void live_until(int64_t time) {
		while (state->time < time) {
			state->time = Calendar::add_minutes(state->time, 10);
			people.tick(state->time);
			for (int i = 0; i < 70; ++i) {
				people.frame(float(Calendar::SECONDS_PER_TICK) / 70);
				Object::end_frame();
			}
		}
	}
	Picture look(vec3 at, float tiles) {
		visit.set(state->weather, state->season, state->time);
		Sample::aim(view.camera, at, tiles);
		visit.sky.follow(at, at);
		for (int i = 0; i < 100; ++i) visit.sky.step(0.05f);
		visit.sky.flash = 0;
		visit.sky.step(0);
		view.time = 20;
		view.draw();
		return view.read();
	}
};
}

static const Shot village("village",
	"id=town at=COL,ROW tiles=13.5 season=spring|summer|fall|winter weather=sun|rain|storm|wind|snow day=5 (a Friday) "
	"from=600 to=2400 every=100 columns=5 house=0..2 spouse=VILLAGER (size is that of one picture)",
	[](const Wanted& wanted) {
		Onlooker game(wanted, wanted.text("id", "town"));
		vec3 at = game.visit.middle;
		std::sscanf(wanted.text("at").c_str(), "%f,%f", &at.x, &at.z);
		std::vector<Picture> film;
		const int64_t last = int64_t(wanted.number("to", 2400));
		for (int64_t time = int64_t(wanted.number("from", 600)); time <= last;
			 time += int64_t(wanted.number("every", 100))) {
			game.live_until(time);
			film.push_back(game.look(at, wanted.number("tiles", 13.5f)));
		}
		return sheet(film, int(wanted.number("columns", 5)));
	});
