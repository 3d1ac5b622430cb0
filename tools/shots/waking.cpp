// From falling asleep to the first steps outside, played by real input: all that a player reads on the way. At home much
// has been finished overnight; in the mines a bomb was too near.
#include "film.h"

#include "players/digger.h"

static GameState full_evening(bool mines) {
	GameState state = Digger::outfit();
	state.money = 8000;
	state.health = 1;
	state.backpack = 8;
	state.construction = Construction{.building = "big_coop", .x = 50, .y = 20, .days = 1, .upgrade = 0};
	state.buildings = {{.id = "coop", .x = 50, .y = 20, .w = 4, .h = 3, .door = 1}};
	state.house = {.level = 2, .upgrade_days = 1};
	state.tool_upgrade = ToolUpgrade{.tool = "hoe", .lv = 1, .days = 1};
	state.pending_levels = {{Skill::mining, 1}};
	state.earned = 9990;
	state.shipping = {Stack{"parsnip", 4}};
	if (mines) return state;
	state.location.map = "farmhouse";
	state.location.tile = {8, 6};
	return state;
}

static const Shot waking("waking",
	"of=home|mines hands=keys|pad|fingers language=ko|en|zh|ja|es frames=24 every=1 (seconds) columns=6 width=640 "
	"folder=FOR-LARGE-PICTURES",
	[](const Wanted& wanted) {
		begin_anew("waking");
		Film film(wanted, 24, 1);
		const bool mines = wanted.text("of") == "mines";
		Digger one(hands_of(wanted), wanted.size);
		one.game->continue_game(full_evening(mines));
		one.wait();
		one.play.seconds(5);
		if (mines) {
			one.open(one.place_of(SpotKind::mine_down).value_or(Tile()));
			one.play.until([&] { return one.ready() && one.map() == "mine_1"; }, 8);
			one.take("bomb");
			one.use();
		} else {
			one.go_to_bed();
			one.choose(0);
		}
		const UiRoot& ui = one.game->root;
		for (double read = 0; !film.full(); one.play.seconds(film.every)) {
			film.take(one.play.look());
			read = ui.current() ? read + film.every : 0;
			if (read < 4) continue;
			one.go_on();
			read = 0;
		}
		return film.strip();
	});
