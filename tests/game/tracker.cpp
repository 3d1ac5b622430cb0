// The arrow to the nearest wild find, for whoever has learned it.
#include "must.h"
#include "players/farmer.h"

#include <doctest/doctest.h>

TEST_CASE("the arrow at the feet points to the nearest wild find, and only outdoors") {
	Farmer one;
	one.begin();
	MUST(one.wait());
	MUST(one.go("beach"));
	const auto arrow = [&] { return one.game->entities->find("Tracker"); };
	one.play.seconds(0.5);
	CHECK_FALSE(arrow());

	one.state().professions.emplace_back("tracker");
	const Tile here = one.game->player.tile();
	MapObjects& lying = one.state().map_state("beach").objects;
	lying.clear();
	lying.set(here + Tile{9, 0}, Forage{.id = "coral"});
	lying.set(here + Tile{0, -4}, Forage{.id = "coral"});
	one.play.seconds(0.5);
	MUST(arrow());
	CHECK(std::cos(arrow()->rotation.y) < -0.9f);  // to the north
	lying.erase(here + Tile{0, -4});
	one.play.seconds(0.5);
	CHECK(std::sin(arrow()->rotation.y) > 0.9f);
	lying.clear();
	one.play.seconds(0.5);
	CHECK_FALSE(arrow()->visible);
	MUST(one.go("farmhouse"));
	CHECK_FALSE(arrow());
}
