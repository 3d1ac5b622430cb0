// From the first greeting to the first evening side by side, by real input.
#include "must.h"
#include "players/suitor.h"
#include "world/people/prize.h"

#include <doctest/doctest.h>

TEST_CASE("a stranger becomes a friend, a sweetheart and a spouse") {
	Hands hands = Hands::keys;
	SUBCASE("with mouse and keys") {}
	SUBCASE("with a gamepad") { hands = Hands::pad; }
	Suitor one(hands);
	one.begin();
	MUST(one.wait());
	const Tile square{28, 27};
	one.game->start(one.game->warp_to("town", square + Tile{0, 3}, {0, -1}, true));
	one.play.frames(2);
	MUST(one.wait());
	one.people().freeze(one.him, true);
	one.people().place(one.him, "town", square, {0, 1}, HumanLoop::none);
	if (hands == Hands::keys) {  // the ground beside a stranger is only ground, but his hair is his own
		const auto click = [&](vec3 place) {
			const std::optional<vec2> pixel = one.game->view.camera.screen_at(place, vec2(Window::size()));
			one.play.click(pixel.value_or(vec2(0)), MouseButton::right), one.play.seconds(1);
		};
		MUST(one.walk_to(square + Tile{0, 1}));
		click(middle(square + Tile{1, 1}));
		CHECK_FALSE(one.talking());
		CHECK(one.game->player.tile() == square + Tile{1, 1});
		click(middle(square) + vec3(0, 1.3f, 0));
		CHECK(one.talking());
	} else {
		MUST(one.join(one.him));
	}

	CHECK(one.speak());
	CHECK(one.known().met);
	MUST(one.join(one.him));
	CHECK(one.offer("mead"));
	CHECK(one.has("mead") == 0);
	CHECK(one.known().pts == 100);
	one.known().pts = 500;
	CHECK(one.offer("wild_plum"));
	CHECK(one.state().flag("secret_yurang"));
	CHECK(one.known().pts == 750);
	one.known().pts = 2000;
	CHECK(one.offer("bouquet"));
	one.known().pts = 2500, one.state().house.level = 1;
	CHECK(one.offer("sea_pendant"));
	CHECK(one.known().status == Relation::engaged);
	CHECK(one.has("sea_pendant") == 0);
	one.people().freeze(one.him, false);

	for (int64_t day = 2; day <= 4; ++day) {
		one.game->start(one.game->end_day(false));
		MUST(one.wake(day));
	}
	CHECK(one.state().spouse == one.him);
	one.state().time = 700;
	one.people().catch_up();
	one.play.seconds(1);
	MUST(one.map() == "farmhouse");
	MUST(one.join(one.him));
	CHECK(one.speak());
	CHECK(one.known().talked);

	one.state().time = 2230;
	one.people().catch_up();
	one.play.seconds(1);
	CHECK(one.sleep());  // the bed is asked first, not who lies in it
}

TEST_CASE("a gift is held by who takes it, and stays with the player where it is refused") {
	struct Case {
		const char* item;
		int64_t points;
		bool taken;
	};
	Suitor one(Hands::keys);
	one.begin();
	MUST(one.wait());
	const Tile square{28, 27};
	one.game->start(one.game->warp_to("town", square + Tile{0, 1}, {0, -1}, true));
	one.play.frames(2);
	MUST(one.wait());
	one.people().freeze(one.him, true);
	one.people().place(one.him, "town", square, {0, 1}, HumanLoop::none);
	one.known().met = one.known().talked = true;
	for (const Case& gift: {Case{"mead", 0, true}, {"bouquet", 0, false}, {"bouquet", 2000, true}}) {
		CAPTURE(gift.item);
		CAPTURE(gift.points);
		one.known().pts = gift.points;
		one.state().inventory[5] = Stack{gift.item};
		one.play.frames(), one.take(gift.item), one.talk();
		one.play.seconds(1);
		const auto* const shown = static_cast<Prize*>(one.people().body(one.him)->find("Prize"));
		MUST(shown);
		CHECK(shown->visible);
		CHECK((shown->raised() > 0.9f) == gift.taken);
		CHECK(one.has(gift.item) == (gift.taken ? 0 : 1));
		CHECK(one.listen());
		if (gift.points > 0) break;  // they are still glad of it
		one.play.seconds(3);
		CHECK_FALSE(shown->visible);
	}
	one.game->start(one.game->warp_to("farm", {-1, -1}));  // away in the middle of their joy
	one.play.seconds(3);
	CHECK(one.map() == "farm");
}
