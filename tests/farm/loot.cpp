#include "data/mines.h"

#include <doctest/doctest.h>

#include <map>

TEST_CASE("loot comes as often as its weight says, in numbers within its range") {
	Rng rng(1);
	std::map<std::string_view, int> times;
	for (int i = 0; i < 9700; ++i) {
		const Amount found = loot::open_geode("geode", rng).value_or(Amount{});
		++times[found.id];
		if (found.id == "copper_ore") CHECK(Range{3, 5}.contains(found.n));
	}
	CHECK(times.size() == 20);
	CHECK(times["stone"] > 1050);
	CHECK(times["stone"] < 1350);
	CHECK(times["thunder_egg"] > 130);
	CHECK(times["thunder_egg"] < 270);
	CHECK(loot::recycle("broken_cd", rng)->id == "refined_quartz");
	CHECK_FALSE(loot::open_geode("stone", rng));
	CHECK_FALSE(loot::recycle("no_such_item", rng));
	CHECK_FALSE(loot::roll(loot::artifact_table("secret_woods", Season::winter), rng));
	CHECK_FALSE(loot::roll(List<Loot>{{"stone", 0}, {"clay", 0}}, rng));
}

TEST_CASE("roots are dug up in winter only") {
	CHECK(loot::artifact_table("beach", Season::fall).size() == 9);
	CHECK(loot::artifact_table("beach", Season::winter).size() == 11);
	CHECK(loot::forage("beach", Season::summer).size() == 7);
	CHECK(loot::forage("secret_woods", Season::summer).size() == 0);
}

TEST_CASE("monsters drop what is certain, and more with luck") {
	Rng rng(1);
	int rings = 0;
	for (int i = 0; i < 10000; ++i) {
		int slime = 0;
		for (const Amount& drop: loot::roll_drops("big_slime", rng)) slime += drop.id == "slime" ? drop.n : 0;
		CHECK(slime == 10);
		for (const Amount& drop: loot::roll_drops("slime_purple", rng, 0.1)) rings += drop.id == "slime_charmer_ring";
	}
	CHECK(rings > 900);
	CHECK(rings < 1150);
	CHECK(loot::roll_drops("no_such_monster", rng, 1).empty());
}

TEST_CASE("every floor of the mines has its rocks, its zone and something to fight") {
	for (int floor = 1; floor <= 120; ++floor) {
		CAPTURE(floor);
		const FloorBand& band = loot::floor_info(floor);
		CHECK(band.floors.contains(floor));
		CHECK(band.rocks.size() > 0);
		CHECK(band.boss.empty() == (floor % 20 != 0));
		CHECK(band.boss.empty() == (band.monsters.size() > 0));
		CHECK(loot::zone_of(floor).floors.contains(floor));
		CHECK((loot::treasure_at(floor).size() > 0) == (floor % 10 == 0));
	}
	CHECK(loot::floor_info(0).rocks.size() == 0);
	CHECK(loot::floor_info(121).rocks.size() == 0);
}
