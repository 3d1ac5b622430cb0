// Talks in the running game: what a press too many does.
#include "must.h"
#include "players/farmer.h"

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
		for (int presses = 0; presses < 6; ++presses) {
			one.play.tap(Key::enter);
			one.play.seconds(0.25);
		}
		CHECK(one.ready());
		one.play.seconds(0.5);
		one.play.tap(Key::enter);
		CHECK(one.game->root.has_text_focus());
	}
}
