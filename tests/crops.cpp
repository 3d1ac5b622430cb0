#include "data/crops.h"

#include <doctest/doctest.h>

TEST_CASE("a crop grows through its phases, faster with help") {
	const int percents[] = {0, 10, 20, 25, 35, 100};
	const int fruit[] = {28, 25, 22, 21, 18, 1}, parsnip[] = {4, 3, 3, 3, 2, 1};
	for (int i = 0; i < 6; ++i) {
		CHECK(crops::days_with_speedup("ancient_fruit", percents[i]) == fruit[i]);
		CHECK(crops::days_with_speedup("parsnip", percents[i]) == parsnip[i]);
	}
	CHECK(crops::days_with_speedup("no_such_crop", 10) == 0);
	CHECK(crops::in_season("corn", Season::fall));
	CHECK_FALSE(crops::in_season("corn", Season::spring));
}
