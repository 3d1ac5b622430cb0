// A trip through the mines, played by real input events: floor 1, rocks and the ladder, a growing streak, an ember chain,
// the boss of floor 20 and his chest, the elevator, a faint.
#include "film.h"

#include "digger.h"

namespace {
struct Trip {
	Digger one;
	Film& film;

	void look(const char* what) { film.look(one, what); }
	bool on(const std::string& map) {
		return one.play.until([&] { return one.game->here && one.map() == map && one.ready(); }, 8);
	}
	std::string floor(int number) { return fmt::format("mine_{}", number); }

	bool first_floor() {
		look("at the entrance");
		one.open(one.place_of(SpotKind::mine_down).value_or(Tile()));
		if (!on(floor(1))) return false;
		one.play.seconds(1), look("floor 1");
		const std::optional<Tile> ladder = one.find_ladder();
		one.play.seconds(0.3), look("a ladder");
		if (!ladder || !one.go_beside(*ladder)) return false;
		one.play.seconds(0.3), look("what is below");
		one.open(*ladder);
		return on(floor(2));
	}

	void go_down(int to) {  // by staircase
		for (int from = Maps::mine_floor(one.map()).value_or(0); from < to; ++from) {
			one.take("staircase"), one.use();
			if (one.game->root.dialogue->is_open()) one.go_on();
			if (!on(floor(from + 1))) return;
			if (one.state().mines.streak == 5) one.play.seconds(0.7), look("five in a row");
		}
	}

	void embers() {
		for (const Tile rock: one.places<Rock>()) {
			const Rock* const found = std::get_if<Rock>(FarmRules::obj_at(*one.game->here, rock));
			if (!found || !found->ember || !one.go_beside(rock)) continue;
			look("an ember rock");
			one.dig(rock), look("it glows"), one.play.seconds(0.5), look("a blast"), one.play.seconds(0.6);
			return look("what is left");
		}
	}

	void boss() {
		one.play.seconds(1), look("floor 20");
		one.walk_to({16, 12}), look("its king");
		for (int blows = 0; blows < 400 && one.ready() && !one.nearest<Placed>(); ++blows) {
			one.defend(1), one.play.seconds(0.2);
			if (blows == 10) look("a fight");
		}
		one.play.seconds(0.5), look("he has fallen");
		const std::optional<Tile> chest = one.nearest<Placed>();
		if (!chest) return;
		one.open(*chest), one.play.seconds(0.9), look("his chest"), one.play.seconds(2);
	}

	void lift() {  // not every floor that should have one has room for it
		for (int next = 25; next < 40 && !one.place_of(SpotKind::elevator); next += 5) go_down(next);
		one.play.seconds(1), look("an elevator");
		one.open(one.place_of(SpotKind::elevator).value_or(Tile()));
		one.play.seconds(0.5), look("which floor?");
		for (int press = 0; press < 5 && one.map() != "mine_entrance"; ++press) one.go_on(), one.play.seconds(1);
		on("mine_entrance"), one.play.seconds(0.5), look("up again");
	}

	void faint() {
		one.state().health = 1;
		one.take("bomb"), one.use(), look("one bomb too near");
		one.play.seconds(1.25), look("everything goes black");
		one.wake(one.state().day + 1), look("at home");
	}
};
}

static const Shot mine_trip("mine_trip",
	"hands=keys|pad|fingers language=ko|en|zh|ja|es moment=NAME (of a picture: shows what follows it) near=0 (pixels "
	"around the player) frames=16 every=0.07 (seconds) columns=4 folder=FOR-LARGE-PICTURES",
	[](const Wanted& wanted) {
		begin_anew(wanted, "mine_trip");
		const Hands hands = hands_of(wanted);
		Film film(wanted, 16, 4 / 60.);
		Trip trip{Digger(hands, wanted.size), film};
		trip.one.game->continue_game(Digger::outfit());
		trip.one.wait(), trip.one.play.seconds(1);
		if (trip.first_floor()) trip.go_down(7), trip.embers(), trip.go_down(20), trip.boss(), trip.lift();
		trip.one.open(trip.one.place_of(SpotKind::mine_down).value_or(Tile()));
		if (trip.on("mine_1")) trip.faint();
		return film.strip();
	});
