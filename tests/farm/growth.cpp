// What a night does to soil, trees and traps.
#include "rules/farm/growth.h"
#include "rules/farm/farm_rules.h"

#include <doctest/doctest.h>

namespace {
struct Night {
	GameState state;
	Rng rng{8};
	void pass(const std::string& map_id) { Growth::grow_map(state, map_id, false, rng); }
};
}

TEST_CASE("soil that nobody tends goes wild, moist soil keeps its water") {
	struct {
		const char* map;
		Soil soil;
		double kept, wet;  // share of the tiles, next morning
	} const cases[] = {
		{"farm", {}, 0.82, 0},
		{"farm", {.wet = true}, 1, 0},
		{"farm", {.fertiliser = "speed_gro"}, 1, 0},
		{"farm", {.crop = Crop{.id = "parsnip", .need = 4}}, 1, 0},
		{"greenhouse", {}, 1, 0},
		{"farm", {.wet = true, .fertiliser = "basic_retaining_soil"}, 1, 0.33},
		{"greenhouse", {.wet = true, .fertiliser = "quality_retaining_soil"}, 1, 0.66},
	};
	for (const auto& one: cases) {
		Night night;
		MapState& map = night.state.map_state(one.map);
		for (int i = 0; i < 1000; ++i) map.soil.set({i % 40, i / 40}, one.soil);
		night.pass(one.map);
		int wet = 0;
		for (const auto& [tile, soil]: map.soil) wet += soil.wet;
		CAPTURE(write_record(one.soil));
		CHECK(std::abs(double(map.soil.size()) / 1000 - one.kept) < 0.04);
		CHECK(std::abs(wet / 1000.0 - one.wet) < 0.05);
	}
}

TEST_CASE("a crop that bears again looks ripe only when it is") {
	Night night;
	Soil& bed = night.state.map_state("farm").soil[{3, 3}];
	bed.crop = Crop{.id = "strawberry", .grown = 6, .need = 8, .harvested = true};
	for (const int64_t grown: {6, 7, 8, 8}) {
		CHECK(bed.crop->grown == grown);
		CHECK(bed.crop->harvested == !FarmRules::is_ripe(*bed.crop));
		bed.wet = true;
		night.pass("farm");
	}
}

TEST_CASE("young trees grow, but not in winter, and fruit trees need their time") {
	Night night;
	MapObjects& objects = night.state.map_state("farm").objects;
	const auto grown = [&] {
		int64_t stages = 0;
		for (const auto& [tile, object]: objects)
			if (const Tree* tree = std::get_if<Tree>(&object)) stages += tree->stage;
		return stages;
	};
	for (int i = 0; i < 1000; ++i) objects.set({i % 40, i / 40}, Tree{.stage = i % 4});
	objects.set({50, 1}, FruitTree{.k = "cherry", .age = 26});
	const int64_t before = grown();
	night.state.season = Season::winter;
	night.pass("farm");
	CHECK(grown() == before);
	CHECK(std::get<FruitTree>(*objects.find({50, 1})).fruit == 0);
	night.state.season = Season::spring;
	night.pass("farm");
	CHECK(std::abs(grown() - before - 200) < 50);
	CHECK(std::get<FruitTree>(*objects.find({50, 1})).fruit == 1);
}

TEST_CASE("what sits in a crab pot in the morning") {
	struct {
		const char *map, *profession;
		std::vector<std::string_view> catches;
		double trash;
	} const cases[] = {
		{"beach", "", {"lobster", "crab", "shrimp", "clam", "cockle", "mussel", "oyster"}, 0.2},
		{"forest", "", {"crayfish", "snail", "periwinkle"}, 0.2},
		{"forest", "crab_no_trash", {"crayfish", "snail", "periwinkle"}, 0},
	};
	for (const auto& one: cases) {
		Night night;
		night.state.professions = {one.profession};
		MapObjects& objects = night.state.map_state(one.map).objects;
		for (int i = 0; i < 1000; ++i) objects.set({i % 40, i / 40}, Placed{.id = "crab_pot", .bait = true});
		objects.set({50, 1}, Placed{.id = "crab_pot"});
		night.pass(one.map);
		CHECK_FALSE(std::get<Placed>(*objects.find({50, 1})).ready);
		objects.erase({50, 1});
		OrderedMap<std::string, int> found;
		for (const auto& [tile, object]: objects) {
			const Placed& pot = std::get<Placed>(object);
			CHECK((pot.ready && pot.out && !pot.bait));
			++found[pot.out->id];
		}
		CHECK(std::abs(found["trash"] / 1000.0 - one.trash) < 0.04);
		for (const std::string_view id: one.catches) CHECK(found[std::string(id)] > 50);
		CHECK(found.size() == one.catches.size() + 1);
	}
}

TEST_CASE("crab pots hold two at times, or need no bait, for whoever has learnt it") {
	for (const bool baited: {true, false}) {
		Night night;
		night.state.professions = {baited ? "trapper" : "no_bait"};
		MapObjects& objects = night.state.map_state("forest").objects;
		for (int i = 0; i < 1000; ++i) objects.set({i % 40, i / 40}, Placed{.id = "crab_pot", .bait = baited});
		objects.set({50, 1}, Placed{.id = "keg"});
		night.pass("forest");
		CHECK_FALSE(std::get<Placed>(*objects.find({50, 1})).ready);
		objects.erase({50, 1});
		int twos = 0, catches = 0;
		for (const auto& [tile, object]: objects) {
			const Placed& pot = std::get<Placed>(object);
			CHECK((pot.ready && pot.out));
			if (pot.out->id == "trash") CHECK(pot.out->n == 1);
			else {
				++catches;
				twos += pot.out->n == 2;
			}
		}
		CHECK(std::abs(double(twos) / catches - (baited ? 0.2 : 0)) < 0.05);
	}
}
