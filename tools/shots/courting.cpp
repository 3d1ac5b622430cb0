// From a stranger to a spouse, played by real input.
#include "film.h"
#include "players/suitor.h"

#include <cmath>

namespace {
struct Courting : Suitor {
	Courting(const Wanted& wanted) : Suitor(hands_of(wanted), wanted.size), film(wanted) {}
	Film film;

	void see(const char* what) { film.look(*this, what); }
	void stand_by() {  // at his side, where neither hides the other
		const vec3 place = people().body(him)->position;
		const Tile there = tile_at(place);
		for (const Tile step: {Tile{1, 0}, {-1, 0}})
			if (game->walkable(there + step) && walk_to(there + step)) {
				game->aim_ahead();
				return face({-step.col, 0});
			}
		join(him);
	}
	void hear(const char* what) {  // the first page, and then the others
		if (!talking()) talk();
		play.until([this] { return talking(); }, 2);
		play.seconds(2.5);
		see(what);
		listen();
	}
	void give(const char* item, int64_t points, const char* what) {
		known().pts = std::max(known().pts, points);
		state().inventory[5] = Stack{item};
		play.frames();
		take(item);
		hear(what);
	}
	void meet_at(int64_t time) {
		state().time = time;
		game->light_sky();
		people().catch_up();
		play.seconds(1);
	}
};
}

static const Shot courting(
	"courting", "hands=keys|pad|fingers language=en columns=4 width=640", [](const Wanted& wanted) {
		begin_anew("courting");
		Courting one(wanted);
		const Tile square{28, 27};
		one.begin();
		one.wait();
		one.go("town", square + Tile{0, 3});
		one.people().freeze(one.him, true);
		one.people().place(one.him, "town", square, {0, 1}, HumanLoop::none);
		one.stand_by();
		one.see("somebody on the square");
		one.hear("a first meeting");
		one.stand_by();
		one.give("mead", 0, "a gift");
		one.give("wild_plum", 500, "a secret");
		one.give("bouquet", 2000, "a bouquet");
		one.state().house.level = 1;
		one.give("sea_pendant", 2500, "a pendant");
		one.people().freeze(one.him, false);
		for (int64_t day = 2; day <= 4; ++day) {
			one.game->start(one.game->end_day(false));
			one.wake(day);
		}
		one.meet_at(700);
		one.see("the first morning together");
		one.stand_by();
		one.hear("a word before work");
		one.meet_at(2230);
		one.see("late in the evening");
		one.go_to_bed();
		one.play.seconds(0.7);
		one.see("to bed");
		return one.film.strip();
	});
