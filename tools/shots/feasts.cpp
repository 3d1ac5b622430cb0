// The eight feasts: as one comes to them, or the moment that people remember as a strip.
#include "film.h"
#include "guest.h"

#include "api/festivals.h"

static const Shot feast("feast",
	"id=egg_hunt..star_feast film=arrival|moment every=1.2 from=0 frames=12 columns=4 phone=1 language=en "
	"folder=FOR-LARGE-PICTURES",
	[](const Wanted& wanted) {
		begin_anew("feast");
		const std::string id = wanted.text("id", "egg_hunt");
		FeastGuest one(wanted, wanted.number("phone", 0) > 0);
		for (const Festival& each: Calendar::FESTIVALS)
			if (each.id == id && !one.go_to(each)) return one.play.look();
		const std::string what = wanted.text("film", "");
		if (what.empty()) {  // all is lit by then
			one.play.seconds(id == "spirit_eve" ? 4.2 : 1.6);
			return one.play.look();
		}
		Film film(wanted, 12);
		if (what == "arrival")
			return film.roll([&](double seconds) { one.play.seconds(seconds); }, [&] { return one.play.look(); });
		one.wait();
		one.meet_mayor();
		bool cast = id != "ice_festival";
		const float every = wanted.number("every", 1.2f);
		float passed = 0, next = wanted.number("from", 0);
		while (!film.full() && passed < 120 && one.game->here && one.map() != "farm") {
			one.play.seconds(0.1);
			passed += 0.1f;
			DialogueBox& card = *one.game->root.dialogue;
			if (card.is_open() && !card.typing() && int(passed * 10) % 9 == 0) one.go_on();
			if (!cast && one.game->ask<Festivals>().contest()) {
				cast = true;
				one.fish();
			}
			if (passed >= next) {
				film.take(one.play.look(), fmt::format("{:.1f} s", passed));
				next += every;
			}
		}
		return film.strip();
	});
