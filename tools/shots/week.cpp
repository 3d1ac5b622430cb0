// A newcomer's first week, played by real input: what each day brings, and what the screen tells about it.
#include "film.h"

#include "api/villagers.h"
#include "data/villagers.h"
#include "players/farmer.h"

namespace {
struct Newcomer : Farmer {
	Newcomer(Hands with, const Wanted& wanted) : Farmer(with, wanted.size), film(wanted, 16, 4 / 60.) {}
	Film film;

	void see(const std::string& what) { film.look(*this, fmt::format("{}: {}", state().day, what).c_str()); }
	bool visit(const char* place, Tile to = {-1, -1}) {
		return go(place, to) || watch();
	}  // and its scene, if it has one
	void skip_to(int64_t time) {
		state().time = std::max(state().time, time);
		game->light_sky();
		game->ask<Villagers>().catch_up();
		play.frames(2);
	}
	void listen() {
		for (int pages = 0; pages < 40 && !ready(); ++pages) {
			go_on();
			play.seconds(0.4);
		}
	}
	void read_letters() {
		const Tile box = place_of(SpotKind::mail).value_or(Tile());
		walk_to(beside(box));
		see("mailbox");
		while (!state().mailbox.empty()) {
			const size_t waiting = state().mailbox.size();
			touch(box);
			play.seconds(0.8);
			see("letter");
			listen();
			if (state().mailbox.size() == waiting) return;
		}
	}
	void meet_somebody() {
		for (const Villager& who: VILLAGERS) {
			const CharacterRig* const body = game->ask<Villagers>().body(std::string(who.id));
			if (!body || state().npc_state(std::string(who.id)).talked) continue;
			const Tile there = tile_at(body->position);
			if (!walk_to(beside(there)) && !talking()) continue;
			if (!talking()) face(Player::dir4(vec2(there.col, there.row) + 0.5f - game->player.ground()));
			see("beside somebody");
			touch(there);
			play.seconds(1);
			if (!talking()) {
				talk();
				play.seconds(1);
			}
			see("a talk");
			listen();
			return;
		}
	}
	void look_into(const char* map, SpotKind what) {
		visit(map);
		const Tile there = place_of(what).value_or(Tile());
		walk_to(beside(there));
		see(map);
		touch(there);
		play.seconds(1.2);
		see(fmt::format("{} opened", map));
		if (talking()) listen();
		else {
			play.tap(Key::escape);
			play.seconds(0.6);
		}
	}
	void day() {
		see("morning");
		leave_by("farm");
		watch();
		see("farm");
		read_letters();
		skip_to(1030);
		visit("town", {24, 24});
		see("town");
		meet_somebody();
		if (state().day == 1) look_into("store", SpotKind::shop);
		if (state().day == 2) {
			visit("beach");
			take("rod_bamboo");
			see("with the rod");
		}
		if (state().day == 3) look_into("town", SpotKind::board);
		if (state().day == 4) look_into("hall", SpotKind::bundle);
		if (state().day == 5) {
			visit("mountain");
			see("mountain");
			visit("mine_entrance");
			see("mines");
		}
		if (state().day == 6) {
			visit("forest");
			see("forest");
		}
		skip_to(1900);
		visit("tavern");
		see("evening");
		meet_somebody();
		visit("farmhouse");
		see("at home");
		sleep();
	}
};
}

static const Shot week("week",
	"from=1 to=7 (days) hands=keys|pad|fingers language=en columns=4 width=640 folder=FOR-LARGE-PICTURES",
	[](const Wanted& wanted) {
		begin_anew("week");
		Newcomer one(hands_of(wanted), wanted);
		one.begin();
		one.wait();
		const int64_t from = int64_t(wanted.number("from", 1)), to = int64_t(wanted.number("to", 7));
		while (one.state().day < from && one.sleep()) {
		}
		while (one.state().day >= from && one.state().day <= to) {
			const int64_t today = one.state().day;
			one.day();
			if (one.state().day == today) break;
		}
		return one.film.strip();
	});
