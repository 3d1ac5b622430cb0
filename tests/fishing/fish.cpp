#include "data/fish.h"

#include <doctest/doctest.h>

namespace {
bool bites(std::string_view id, std::string_view water, Season season, int64_t time, Weather weather,
	int64_t level = 10, std::string_view near_anchor = "") {
	for (const Fish* fish: fish::available(water, season, time, weather, level, near_anchor))
		if (fish->id == id) return true;
	return false;
}
}

TEST_CASE("a fish bites in its water, season, hours and weather") {
	using enum Season;
	using enum Weather;
	CHECK(bites("tuna", "ocean", summer, 1850, sun));
	CHECK_FALSE(bites("tuna", "ocean", summer, 1900, sun));
	CHECK_FALSE(bites("tuna", "ocean", fall, 1200, sun));
	CHECK_FALSE(bites("tuna", "lake", summer, 1200, sun));
	CHECK(bites("albacore", "ocean", fall, 1050, sun));
	CHECK_FALSE(bites("albacore", "ocean", fall, 1100, sun));
	CHECK(bites("albacore", "ocean", fall, 2550, sun));
	CHECK(bites("catfish", "river", fall, 1200, storm));
	CHECK_FALSE(bites("catfish", "river", fall, 1200, wind));
	CHECK(bites("sunfish", "river", summer, 1200, wind));
	CHECK_FALSE(bites("sunfish", "river", summer, 1200, storm));
	CHECK(bites("lava_eel", "mine100", winter, 600, snow, 7));
	CHECK_FALSE(bites("lava_eel", "mine100", winter, 600, snow, 6));
	CHECK(fish::available("fresh", summer, 1200, sun, 10).empty());
}

TEST_CASE("a legendary fish keeps away from places that are not its own") {
	const auto sailfish = [](std::string_view near_anchor) {
		return bites("crimson_sailfish", "ocean", Season::summer, 1200, Weather::sun, 5, near_anchor);
	};
	CHECK(sailfish("beach_dock_end"));
	CHECK_FALSE(sailfish("beach_pier"));
	CHECK(sailfish(""));
	CHECK(bites("mutant_koi", "secret", Season::fall, 1200, Weather::sun, 0, "secret_pond"));
}

TEST_CASE("common fish are caught more often") {
	Rng rng(1);
	const std::vector<const Fish*> two = {FISH.find("pufferfish"), FISH.find("anchovy")};
	int anchovies = 0;
	for (int i = 0; i < 14000; ++i) anchovies += fish::pick(two, rng)->id == "anchovy";
	CHECK(anchovies > 9700);
	CHECK(anchovies < 10300);
	CHECK(fish::pick({}, rng) == nullptr);
}
