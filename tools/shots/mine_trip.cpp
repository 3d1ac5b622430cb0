// A trip through the mines, played by real input events: floor 1, rocks and the ladder, a growing streak and the choice that
// comes with it, an ember chain, a crab woken by a bomb, the boss of floor 20 and his chest, the elevator, a faint.
#include "film.h"

#include "players/digger.h"
#include "world/creatures/creature.h"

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
		one.play.seconds(1);
		look("floor 1");
		const std::optional<Tile> ladder = one.find_ladder();
		one.play.seconds(0.3);
		look("a ladder");
		if (!ladder || !one.go_beside(*ladder)) return false;
		one.play.seconds(0.3);
		look("what is below");
		one.open(*ladder);
		return on(floor(2));
	}

	void go_down(int to) {  // by staircase
		for (int from = Maps::mine_floor(one.map()).value_or(0); from < to; ++from) {
			one.take("staircase");
			one.use();
			if (one.game->root.dialogue->is_open()) one.go_on();
			if (!on(floor(from + 1))) return;
			if (one.state().mines.streak == 5) {
				one.play.seconds(0.7);
				look("five in a row");
			}
		}
	}

	// The first ladder that is found with a streak of five, or of ten.
	void choose() {
		for (const int from: {6, 11}) {
			go_down(from);
			const std::optional<Tile> ladder = one.find_ladder();
			if (!ladder || !one.ready()) continue;
			one.open(*ladder);
			one.play.until([&] { return one.talking(); }, 2);
			for (int taps = 0; taps < 4 && !one.game->root.widgets.page.find("Choice0"); ++taps) {
				one.go_on();
				one.play.seconds(0.5);
			}
			one.play.seconds(0.5);
			look("on, or home with it?");
			one.choose(0);
			on(floor(from + 1));
			return;
		}
	}

	bool is_ember(Tile tile) const {
		const Rock* const rock = std::get_if<Rock>(FarmRules::obj_at(*one.game->here, tile));
		return rock && rock->ember;
	}
	std::optional<Tile> row_of_embers() const {  // one that sets off another
		for (const Tile tile: one.places<Rock>())
			for (const Tile way: {Tile{1, 0}, {0, 1}, {-1, 0}, {0, -1}})
				if (is_ember(tile) && is_ember(tile + way)) return tile;
		return {};
	}
	std::optional<Tile> sleeping_crab() const {
		for (const auto& thing: one.game->entities->children())
			if (const auto* const creature = dynamic_cast<const Creature*>(thing.get());
				creature && creature->kind.id == "rock_crab")
				return Tile{int(creature->position.x), int(creature->position.z)};
		return {};
	}

	bool embers() {
		const std::optional<Tile> rock = row_of_embers();
		if (!rock || !one.go_beside(*rock)) return false;
		look("two embers side by side");
		one.dig(*rock);
		look("the first glows");
		one.play.seconds(0.45);
		look("a blast lights the next");
		one.play.seconds(0.5);
		look("a chain");
		one.play.seconds(0.6);
		return true;
	}

	// Those of the first zone don't live through it.
	bool wake_crab() {
		const std::optional<Tile> crab = sleeping_crab();
		if (!crab) return false;
		for (const Tile way: {Tile{3, 0}, {-3, 0}, {0, 3}, {0, -3}, {3, 1}, {-3, 1}, {2, 2}, {-2, 2}}) {
			if (!one.game->walkable(*crab + way) || !one.walk_to(*crab + way)) continue;
			one.defend();
			one.face(Player::dir4(-vec2(way.col, way.row)));
			one.take("bomb");
			look("a crab among rocks");
			one.use();
			one.play.seconds(0.5);
			look("a bomb for it");
			one.play.seconds(0.7);
			look("it wakes");
			one.play.seconds(0.6);
			look("and comes");
			return true;
		}
		return false;
	}

	void boss() {
		one.play.seconds(1);
		look("floor 20");
		one.walk_to({16, 12});
		look("its king");
		for (int blows = 0; blows < 400 && one.ready() && !one.nearest<Placed>(); ++blows) {
			one.defend(1);
			one.play.seconds(0.2);
			if (blows == 10) look("a fight");
		}
		one.play.seconds(0.5);
		look("he has fallen");
		const std::optional<Tile> chest = one.nearest<Placed>();
		if (!chest) return;
		one.open(*chest);
		one.play.seconds(0.9);
		look("his chest");
		one.play.seconds(2);
	}

	void lift() {  // not every floor that should have one has room for it
		for (int next = 25; next < 40 && !one.place_of(SpotKind::elevator); next += 5) go_down(next);
		one.play.seconds(1);
		look("an elevator");
		one.open(one.place_of(SpotKind::elevator).value_or(Tile()));
		one.play.seconds(0.5);
		one.go_on();
		one.play.seconds(0.5);
		look("which floor?");
		for (int press = 0; press < 5 && one.map() != "mine_entrance"; ++press) {
			one.go_on();
			one.play.seconds(1);
		}
		on("mine_entrance");
		one.play.seconds(0.5);
		look("up again");
	}

	void ride_down() {
		one.open(one.place_of(SpotKind::elevator).value_or(Tile()));
		one.play.seconds(0.5);
		one.go_on();
		one.play.seconds(0.5);
		look("far down");
		one.choose(85 / 5);
		on(floor(85));
		one.play.seconds(0.5);
		look("floor 85");
	}

	void faint() {
		one.state().health = 1;
		one.take("bomb");
		one.use();
		look("one bomb too near");
		one.play.seconds(1.25);
		look("everything goes black");
		one.wake(one.state().day + 1);
		look("at home");
	}
};
}

static const Shot mine_trip("mine_trip",
	"hands=keys|pad|fingers language=ko|en|zh|ja|es moment=NAME (of a picture: shows what follows it) near=0 (pixels "
	"around the player) frames=16 every=0.07 (seconds) columns=4 folder=FOR-LARGE-PICTURES",
	[](const Wanted& wanted) {
		begin_anew("mine_trip");
		const Hands hands = hands_of(wanted);
		Film film(wanted, 16, 4 / 60.);
		Trip trip{Digger(hands, wanted.size), film};
		GameState state = Digger::outfit();
		state.mines.elevator = 85;  // he was there, in another year
		state.energy = state.max_energy = 2000;
		trip.one.game->continue_game(std::move(state));
		trip.one.wait();
		trip.one.play.seconds(1);
		if (trip.first_floor()) {
			trip.choose();
			for (int next = Maps::mine_floor(trip.one.map()).value_or(20); next < 20 && !trip.embers();)
				trip.go_down(++next);
			trip.go_down(20);
			trip.boss();
			trip.lift();
			trip.ride_down();
			for (int next = 85; next < 95 && !trip.wake_crab(); trip.go_down(++next)) {
			}
			trip.one.go("mine_entrance");
		}
		trip.one.open(trip.one.place_of(SpotKind::mine_down).value_or(Tile()));
		if (trip.on("mine_1")) trip.faint();
		return film.strip();
	});
