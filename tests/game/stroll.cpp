#include "players/play.h"

#include "stages/stroll.h"
#include "state/inventory.h"

#include <doctest/doctest.h>

TEST_CASE("one walks about with every kind of input") {
	Stroll* stroll = nullptr;
	Play play([&] {
		auto made = std::make_unique<Stroll>();
		stroll = made.get();
		return made;
	});
	play.frames();
	const vec2 middle = vec2(640, 360), start = stroll->place();

	play.press(Key::d);
	play.seconds(1);
	play.release(Key::d);
	play.frames();
	CHECK(stroll->place().x == doctest::Approx(start.x + 4.5).epsilon(0.02));

	play.click(middle + vec2(0, 200));
	play.seconds(2);
	CHECK(stroll->place().y > 1);
	const vec2 before = stroll->place();
	play.tap(middle - vec2(200, 0));
	play.seconds(2);
	CHECK(stroll->place().x < before.x - 1);

	const int pad = play.plug_in("Xbox Wireless Controller");
	play.tilt(pad, PadAxis::left_y, -1);
	play.seconds(1);
	play.unplug(pad);
	CHECK(stroll->place().y < before.y - 2);

	const float height = stroll->height;
	play.wheel(3);
	play.frames();
	CHECK(stroll->height < height * 0.8f);
	play.touch(0, {500, 300});
	play.touch(1, {700, 300});
	play.drag(1, {600, 300});
	play.frames();
	CHECK(stroll->height > height);
	play.lift(0);
	play.lift(1);
	play.frames();
}

TEST_CASE("the farmer runs into walls, rolls, and works with every tool") {
	Stroll* stroll = nullptr;
	Play play([&] {
		auto made = std::make_unique<Stroll>();
		stroll = made.get();
		return made;
	});
	play.frames();
	Yard& yard = stroll->yard;
	Player& player = yard.player;
	const auto walk = [&](Key key, double seconds) {
		play.press(key);
		play.seconds(seconds);
		play.release(key);
	};
	const auto take = [&](std::string_view id) {
		const Slots& slots = yard.farm.state.inventory;
		for (int i = 0; i < 9; ++i)
			if (slots[size_t(i)] && slots[size_t(i)]->id == id) return play.tap(Key(int(Key::n1) + i));
		FAIL_CHECK("not in the bag: " << id);
	};

	MapState& map = yard.here->map;
	map.objects.clear();
	walk(Key::a, 0.4);
	walk(Key::w, 3);  // against the house, beside its door, then along it
	const vec2 before = stroll->place();
	CHECK_FALSE(player.is_free(before - vec2(0, 0.1f)));
	play.press(Key::w);
	walk(Key::a, 0.3);
	play.release(Key::w);
	CHECK(stroll->place().x < before.x - 0.5f);
	CHECK(stroll->place().y == doctest::Approx(before.y).epsilon(0.01));
	play.tap(Key::shift);
	play.seconds(0.2);
	CHECK(player.invincible > 0);
	play.seconds(0.5);

	player.position = {30.5f, 0, 16.5f};
	walk(Key::s, 0.3);
	play.seconds(0.3);
	const Tile tile = player.facing_tile();
	const auto swing = [&](std::string_view tool) {
		take(tool);
		play.tap(Key::space);
		play.seconds(1.2);
	};
	swing("hoe");
	CHECK(map.soil.contains(tile));
	swing("watering_can");
	CHECK(map.soil[tile].wet);
	swing("parsnip_seeds");
	CHECK(map.soil[tile].crop);

	map.soil.erase(tile);
	const auto in_bag = [&](std::string_view id) { return Inventory::count(yard.farm.state.inventory, id); };
	const std::pair<DebrisKind, std::string_view> debris[] = {
		{DebrisKind::stone, "pickaxe"}, {DebrisKind::twig, "axe"}, {DebrisKind::weeds, "scythe"}};
	for (const auto& [kind, tool]: debris) {
		map.objects.set(tile, Debris{.k = kind});
		swing(tool);
		CHECK_FALSE(map.objects.contains(tile));
	}
	CHECK(play.until([&] { return in_bag("stone") > 0 && in_bag("wood") > 0; }));
	swing("rusty_sword");
	CHECK_FALSE(player.is_busy());
}
