#include "play.h"

#include "game/farm_game.h"
#include "state/inventory.h"

#include <doctest/doctest.h>

namespace {
struct Errands {
	FarmGame* game = nullptr;
	Play play{[this] {
		auto made = std::make_unique<FarmGame>(Device{});
		game = made.get();
		return made;
	}};

	GameState& state() { return *game->state; }
	bool settle() {
		play.seconds(0.1);
		return play.until([this] { return game->here && !game->holds; }, 20);
	}
	void hold(Stack stack) {
		state().inventory[size_t(state().hotbar)] = std::move(stack);
		game->update_held();
	}
	const Spot* spot(SpotKind kind) {
		for (const Spot& one: game->here->def->spots)
			if (one.kind == kind) return &one;
		return nullptr;
	}
	void answer() {  // the first
		CHECK(play.until([this] { return game->root.dialogue->is_open(); }, 2));
		for (int press = 0; press < 2; ++press) play.seconds(1), play.tap(Key::space);  // read, then chosen
		play.seconds(0.5);
	}
};
}

TEST_CASE("places and things change the map under the player's feet") {
	Errands one;
	one.game->new_game({.name = "Mina", .farm = "Stonebrook"});
	CHECK(one.settle());

	one.state().energy = 50;
	one.hold({"parsnip", 2});
	one.play.tap(Key::space);
	one.answer();
	CHECK(one.state().energy > 50);
	CHECK(Inventory::count(one.state().inventory, "parsnip") == 1);
	one.play.seconds(2);

	one.hold({"warp_totem_mountain"});
	one.play.tap(Key::space);
	CHECK(one.settle());
	CHECK(one.game->here->map_id == "mountain");
	CHECK(one.game->player.tile() == Tile{28, 30});

	one.game->start(one.game->warp_to("forest", {5, 21}, {0, -1}, true));
	CHECK(one.settle());
	one.hold({"axe", 1, 0, {.lv = 2}});
	const Spot* log = one.spot(SpotKind::big_log);
	CHECK(log);
	if (log) one.game->interact(log->tile);
	CHECK(one.settle());
	CHECK(!one.spot(SpotKind::big_log));
	CHECK(Inventory::count(one.state().inventory, "hardwood") == 10);
}
