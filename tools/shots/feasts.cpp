// The eight feasts: as one comes to them, or the moment that people remember as a strip.
#include "film.h"

#include "api/festivals.h"
#include "api/villagers.h"
#include "maps/maps.h"
#include "players/farmer.h"
#include "state/calendar.h"

namespace {
// Somebody who comes to the feast; what he has the mayor open begins.
struct FeastGuest : Farmer {
	FeastGuest(const Wanted& wanted, bool phone)
		: Farmer(phone ? Hands::fingers : Hands::keys, phone ? ivec2(2400, 1080) : wanted.size) {}

	bool go_to(const Festival& feast) {
		begin();
		wait();
		state().season = feast.season;
		state().day = feast.day;
		state().time = feast.start - 60;
		state().weather = feast.season == Season::winter ? Weather::snow : Weather::sun;
		state().npc_state("narae").pts = 1500;
		for (const char* const item: {"kale", "melon", "pumpkin", "diamond", "wine"}) game->give(item, 3, 1, {}, false);
		Hooks::before_day_start(*game, false);
		game->start(game->warp_to(std::string(feast.map), {-1, -1}, {0, 1}, true));
		return play.until([&] { return game->here && map() == feast.map && game->root.hud_away; }, 5);
	}
	// Beside the mayor, on this side of him.
	void meet_mayor() {
		const Object* const mayor = game->ask<Villagers>().body("dubong");
		if (!mayor) return;
		const Tile at = tile_at(mayor->position);
		const Tile beside = game->free_place(at + Tile{0, 1}, &game->player).value_or(at + Tile{0, 1});
		game->player.position = middle(beside);
		game->player.face(at - beside);
		play.seconds(0.6);
		talk();
	}
	void fish() {
		const std::optional<Tile> pond = Maps::anchor(*game->here->def, "forest_pond");
		game->player.position = middle(pond.value_or(Tile()) + Tile{1, -2});
		game->player.face({0, -1});
		use(0.3);
	}
};
}

static const Shot feast("feast",
	"id=egg_hunt..star_feast film=arrival|moment every=1.2 from=0 frames=12 phone=1 language=en" STRIP,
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
