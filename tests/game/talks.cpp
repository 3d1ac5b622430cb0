// Talks in the running game: what a press too many does.
#include "must.h"
#include "players/farmer.h"

#include "api/villagers.h"
#include "data/l10n.h"

TEST_CASE("quick presses at the bed put nobody to sleep, and whoever means it does sleep") {
	Farmer one(all_hands());
	one.begin();
	MUST(one.wait() && one.go_to_bed());
	const auto tap_on = [&](const std::function<void()>& press) {
		for (int taps = 0; taps < 20; ++taps) {
			press();
			one.play.seconds(0.14);
		}
		CHECK(one.game->root.dialogue->choosing());
	};
	tap_on([&] { one.go_on(); });
	if (one.hands == Hands::keys) tap_on([&] { one.play.tap(Key::x); });
	if (one.hands == Hands::pad) tap_on([&] { one.play.tap(one.pad_number(), PadButton::x); });
	CHECK_FALSE(one.game->holds);
	one.play.seconds(0.5);
	CHECK(one.sleep());
}

TEST_CASE("Escape and B turn the television off, and one Enter too many opens no chat") {
	for (const Hands hands: {Hands::keys, Hands::pad}) {
		CAPTURE(int(hands));
		Farmer one(hands);
		one.begin();
		MUST(one.wait());
		const Tile television = one.place_of(SpotKind::tv).value_or(Tile());
		one.walk_to(one.beside(television));
		one.touch(television);
		MUST(one.play.until([&] { return one.talking(); }, 2));
		for (int presses = 0; presses < 3; ++presses) {
			if (hands == Hands::keys) one.play.tap(Key::escape);
			else one.play.tap(one.pad_number(), PadButton::b);
			one.play.seconds(0.5);
		}
		CHECK(one.ready());
		if (hands == Hands::pad) continue;

		one.game->start(one.game->ui->say("Good morning."));
		one.play.seconds(1);
		for (int presses = 0; presses < 3; ++presses) {
			one.play.tap(Key::enter);
			one.play.seconds(0.1);
		}
		CHECK(one.ready());
		one.play.seconds(0.5);
		one.play.tap(Key::enter);
		CHECK(one.game->root.has_text_focus());
	}
}

TEST_CASE("whoever reads on once too often does not turn the television on again") {
	Farmer one(all_hands());
	one.begin();
	MUST(one.wait());
	const Tile television = one.place_of(SpotKind::tv).value_or(Tile());
	one.walk_to(one.beside(television));
	one.face({0, -1});
	one.play.seconds(0.3);
	const vec2 hint = one.hands == Hands::fingers ? one.reach("Hint") : vec2(0);  // the talk stands over it
	const auto press = [&] {
		if (one.hands == Hands::keys) one.play.tap(Key::x);
		if (one.hands == Hands::pad) one.play.tap(one.pad_number(), PadButton::x);
		if (one.hands == Hands::fingers) one.play.tap(hint);
		one.play.seconds(0.2);
	};
	press();
	one.choose(0);
	MUST(one.talking());
	for (int presses = 0; presses < 40 && one.talking(); ++presses) press();
	press();
	CHECK(one.ready());
	one.play.seconds(0.3);
	press();
	CHECK(one.talking());
}

TEST_CASE("nobody talks with his back to the one he has clicked on") {
	Farmer one(all_hands());
	one.begin();
	MUST(one.wait() && one.go("town", {28, 23}));
	const Tile there = one.game->player.tile() + Tile{-1, 0};
	auto& people = one.game->ask<Villagers>();
	people.freeze("sunrye", true);
	people.place("sunrye", "town", there);
	one.face({1, 0});
	one.play.seconds(0.5);
	one.touch(there);
	CHECK(one.play.until([&] { return one.talking(); }, 1));
	CHECK(one.game->player.facing_tile() == there);
}
