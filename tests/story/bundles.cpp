#include "data/bundles.h"

#include <doctest/doctest.h>

TEST_CASE("a stack fills the first open slot that it is good enough for") {
	const auto slot = [](std::string_view bundle, std::string_view item, int quality, int count,
						  const std::vector<bool>& filled = {}) {
		return bundles::slot_for(bundle, item, quality, count, filled);
	};
	CHECK(slot("quality_crops", "parsnip", 2, 5) == 0);
	CHECK(slot("quality_crops", "parsnip", 1, 5) == -1);
	CHECK(slot("quality_crops", "parsnip", 3, 4) == -1);
	CHECK(slot("construction", "wood", 0, 120) == 0);
	CHECK(slot("construction", "wood", 0, 99, {true}) == 1);
	CHECK(slot("construction", "wood", 0, 999, {true, true, false, false}) == -1);
	CHECK(slot("no_such_bundle", "wood", 0, 999) == -1);
}

TEST_CASE("a bundle is complete with as many slots as it needs, or when it is paid") {
	CHECK_FALSE(bundles::is_complete("adventurer", {true, false, false, false}));
	CHECK(bundles::is_complete("adventurer", {true, false, false, true}));
	CHECK_FALSE(bundles::is_complete("vault_2500", {}));
	CHECK_FALSE(bundles::is_complete("vault_2500", {false}));
	CHECK(bundles::is_complete("vault_2500", {true}));
	CHECK_FALSE(bundles::is_complete("no_such_bundle", {true}));
	CHECK(bundles::flags("vault_2500") == 1);
	CHECK(bundles::flags("exotic_forage") == 9);
	CHECK(bundles::bundles_in_room("vault").size() == 4);
	CHECK(bundles::bundles_in_room("attic").empty());
}
