// The whole road of a newcomer, played by real input events, from the title to the money for the first harvest.
#include "film.h"

#include "players/farmer.h"

namespace {
void begin(Farmer& one, Film& film) {
	one.play.seconds(2);
	film.look(one, "title");
	one.press("Start");
	film.look(one, "creator");
	if (one.hands != Hands::pad) {
		one.write("NameEdit", "Mina");
		one.write("FarmEdit", "Brook");
		film.look(one, "named");
	}
	one.press("StartButton");
	if (one.game->root.dialogue->is_open()) {
		film.look(one, "an older farm");
		one.press("Choice0");
	}
	one.play.seconds(1);
	film.look(one, "letter");
	one.press("Close");
	one.wait();
	one.play.seconds(1);
	film.look(one, "at home");
}

std::vector<Tile> till(Farmer& one, Film& film) {
	one.leave_by("farm");
	film.look(one, "out of the door");
	one.watch();
	film.look(one, "welcomed by the mayor");
	const Tile field = one.field(4, 2);
	const std::vector<Tile> row = {field, field + Tile{1, 0}, field + Tile{2, 0}, field + Tile{3, 0}};
	for (const Tile tile: row) one.clear(tile);
	film.look(one, "cleared");
	for (const auto& [item, done]:
		{std::pair("hoe", "tilled"), {"parsnip_seeds", "sown"}, {"watering_can", "watered"}}) {
		for (const Tile tile: row) one.use(item, tile);
		film.look(one, done);
	}
	return row;
}

void visit_town(Farmer& one, Film& film) {
	one.leave_by("town");
	film.look(one, "town");
	const MapDef& town = *one.game->here->def;
	one.walk_to(one.beside({town.width / 2, town.height / 2}));
	film.look(one, "middle of town");
	one.play.until([&] { return one.state().time >= 1900; }, 900);
	film.look(one, "dusk in town");
	one.leave_by("farm");
	film.look(one, "back at dusk");
}

void sleep(Farmer& one, Film& film) {
	if (const auto door = one.door_to("farmhouse")) {
		one.walk_to(*door + Tile{0, 1});
		film.look(one, "at the door");
	}
	one.enter("farmhouse");
	film.look(one, "home at night");
	const int64_t today = one.state().day;
	one.go_to_bed();
	one.play.seconds(0.7);
	one.go_on();
	one.play.seconds(0.3);
	film.look(one, "asked to sleep");
	one.go_on();
	one.play.seconds(6);
	film.look(one, "the night's bill");
	one.wake(today + 1);
	film.look(one, "next morning");
}

void harvest(Farmer& one, Film& film, const std::vector<Tile>& row) {
	for (int day = 0; day < 8; ++day) {
		one.leave_by("farm");
		const Soil* const soil = one.state().map_state("farm").soil.find(row[0]);
		if (!soil || !soil->crop || FarmRules::is_ripe(*soil->crop)) break;
		for (const Tile tile: row) one.use("watering_can", tile);
		film.look(one, "growing");
		one.enter("farmhouse");
		one.sleep();
	}
	one.walk_to(row[1] + Tile{0, -1});
	film.look(one, "ripe");
	one.touch(row[1]);
	one.play.seconds(0.4);
	film.look(one, "wave");
	one.play.seconds(3);
	film.look(one, "harvested");
	const Tile bin = one.place_of(SpotKind::ship).value_or(Tile());
	one.walk_to(one.beside(bin));
	one.take("parsnip");
	film.look(one, "at the bin");
	one.touch(bin);
	one.play.seconds(0.7);
	film.look(one, "shipped");
}

// Another farm, where the land is clear and the hoe has been made better twice.
void charge(Farmer& one, Film& film) {
	begin(one, film);
	one.state().map_state("farm").objects.clear();
	for (Slot& slot: one.state().inventory)
		if (slot && slot->id == "hoe") slot->d.lv = 2;
	one.leave_by("farm");
	one.watch();
	one.walk_to(one.field() + Tile{0, -1});
	one.take("hoe");
	one.face({0, 1});
	film.look(one, "a better hoe");
	one.use(2);
	film.look(one, "five at once");
}

void play(Hands hands, ivec2 window, bool one_day, Film& film) {
	{
		Farmer one(hands, window);
		begin(one, film);
		const std::vector<Tile> row = till(one, film);
		if (!film.over()) visit_town(one, film);
		if (!film.over()) sleep(one, film);
		if (!film.over() && !one_day) harvest(one, film, row);
		if (!film.over() && !one_day) sleep(one, film);
	}
	if (film.over()) return;
	{
		Farmer again(hands, window);
		again.play.seconds(2);
		film.look(again, "started again");
		again.press("Continue");
		again.wait();
		film.look(again, "continued");
	}
	if (film.over() || one_day) return;
	Farmer other(hands, window);
	charge(other, film);
}
}

static const Shot road("road",
	"hands=keys|pad|fingers|board language=ko|en|zh|ja|es days=1|all moment=NAME (of a picture: shows what follows it) "
	"near=0 (pixels around the player) frames=16 every=0.07 (seconds) columns=4 folder=FOR-LARGE-PICTURES",
	[](const Wanted& wanted) {
		begin_anew("road");
		const Hands hands = hands_of(wanted);
		Film film(wanted, 16, 4 / 60.);
		play(hands, wanted.size, wanted.text("days") == "1", film);
		return film.strip();
	});
