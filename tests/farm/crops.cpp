// How crops grow, and what a harvest brings.
#include "data/crops.h"
#include "farm_rules.h"

#include <doctest/doctest.h>

using namespace FarmRules;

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

TEST_CASE("mixed seeds grow what is sown in that season") {
	Land land;
	land.state.season = Season::summer;
	OrderedMap<std::string, int> grown;
	for (int i = 0; i < 600; ++i) {
		land.map.soil[{1, 1}].crop.reset();
		plant(land.ctx, {1, 1}, "mixed_seeds");
		++grown[land.map.soil[{1, 1}].crop->id];
	}
	CHECK(grown.size() == 13);
	CHECK(grown.contains("corn"));
	for (const char* id: {"coffee_bean", "ancient_fruit", "wild_summer", "parsnip"}) CHECK_FALSE(grown.contains(id));
}

TEST_CASE("a chain of ripe crops") {
	Land land;
	for (int i = 0; i < 60; ++i) land.crop({i % 10, i / 10}, "parsnip");
	std::vector<ChainLink> chain = harvest_chain(land.ctx, {4, 3});
	CHECK(chain.size() == CHAIN_LIMIT);
	CHECK(chain[1].tile == Tile{5, 3});
	for (size_t i = 1; i < chain.size(); ++i) CHECK(chain[i].depth >= chain[i - 1].depth);
	for (int line = 0; line < 6; ++line) land.crop({2, line}, "kale");
	land.put({1, 4}, Placed{.id = "torch"});
	CHECK(harvest_chain(land.ctx, {0, 0}).size() == 11);
	land.crop({0, 0}, "parsnip", 9);
	CHECK(harvest_chain(land.ctx, {0, 0}).empty());
	CHECK(chain_bonus(3) == 0);
	CHECK(chain_bonus(4) == doctest::Approx(0.1));
	CHECK(chain_bonus(20) == doctest::Approx(0.35));
}

TEST_CASE("good soil and a good farmer make good harvests") {
	struct Farmer {
		int64_t level;
		std::string_view soil;
		double luck, bonus;
		std::array<double, 4> share;  // of each quality
	};
	const std::vector<Farmer> farmers = {
		{0, "", 0, 0, {0.974, 0.01, 0.01, 0.006}},
		{10, "", 0, 0, {0.577, 0.209, 0.209, 0.006}},
		{10, "deluxe_fertilizer", 0, 0, {0.189, 0, 0.403, 0.409}},
		{0, "", 0, 0.35, {0.633, 0.348, 0.013, 0.006}},
		{0, "", 10, 0, {0.68, 0.007, 0.007, 0.306}},
	};
	for (const Farmer& farmer: farmers) {
		Land land;
		land.state.levels[Skill::farming] = farmer.level;
		land.state.luck = farmer.luck;
		land.ctx.chain_bonus = farmer.bonus;
		std::array<double, 4> share = {};
		constexpr int tries = 20000;
		for (int i = 0; i < tries; ++i) {
			land.crop({1, 1}, "parsnip");
			land.map.soil[{1, 1}].fertiliser = farmer.soil;
			const Res res = harvest(land.ctx, {1, 1});
			share[size_t(res.drops[0].q)] += 1.0 / tries;
			CHECK(count(res, "parsnip") == (res.jackpot ? 3 : 1));
			CHECK(res.reveal.empty() == (res.drops[0].q == 0));
		}
		CAPTURE(farmer.level);
		for (size_t q = 0; q < 4; ++q) CHECK(std::abs(share[q] - farmer.share[q]) < 0.012);
	}
}

TEST_CASE("fertiliser and a green thumb save nights") {
	struct {
		const char *crop, *soil;
		bool green_thumb;
		int64_t nights;
	} const cases[] = {{"parsnip", "", false, 4}, {"parsnip", "speed_gro", false, 3},
		{"parsnip", "deluxe_speed_gro", true, 2}, {"ancient_fruit", "quality_fertilizer", true, 25},
		{"ancient_fruit", "speed_gro", true, 22}, {"ancient_fruit", "deluxe_speed_gro", false, 21}};
	for (const auto& one: cases) {
		GameState state;
		if (one.green_thumb) state.professions = {"agriculturist", "grow_10"};
		CHECK(crop_need_days(one.crop, one.soil, state) == one.nights);
	}
}

TEST_CASE("some harvests bring something else along") {
	Land land;
	int64_t seeds = 0, hay = 0;
	for (int i = 0; i < 1000; ++i) {
		land.crop({1, 1}, "sunflower");
		seeds += count(harvest(land.ctx, {1, 1}), "sunflower_seeds");
		land.crop({1, 1}, "wheat");
		hay += count(harvest(land.ctx, {1, 1}), "hay");
	}
	CHECK(std::abs(seeds - 1000) < 100);
	CHECK(std::abs(hay - 400) < 60);
}
