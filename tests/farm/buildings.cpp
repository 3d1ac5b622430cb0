#include "data/buildings.h"
#include "data/animals.h"

#include <doctest/doctest.h>

TEST_CASE("buildings follow one another, and animals move in") {
	using Ids = std::vector<std::string_view>;
	CHECK(buildings::buildable({}) == Ids{"coop", "barn", "silo", "well", "stable", "shed"});
	CHECK(buildings::buildable({"coop"}) == Ids{"coop", "big_coop", "barn", "silo", "well", "stable", "shed"});
	CHECK(buildings::houses("big_coop", "duck"));
	CHECK_FALSE(buildings::houses("coop", "duck"));
	CHECK(buildings::next_house_upgrade(2)->level == 3);
	CHECK(buildings::next_house_upgrade(3) == nullptr);
}

TEST_CASE("what animals give") {
	CHECK(animals::product_of("chicken", true, "brown") == "large_brown_egg");
	CHECK(animals::product_of("chicken", true, "white") == "large_egg");
	CHECK(animals::product_of("goat", false) == "goat_milk");
	CHECK(animals::product_of("no_such_animal", true) == "");
}
