// The floors as they are built each day.
#include "rules/mines/floor.h"
#include "rules/mines/floor_grid.h"

#include <doctest/doctest.h>

#include <map>

namespace {
MapDef floor_of(int number, int64_t day) { return MineGen::build(number, {.seed = 7, .day = day}); }

// What is wrong with a floor for somebody who can break rocks, but whose bag may be too full for a chest.
std::string fault_of(const MapDef& def) {
	const MineFloor& floor = *def.mine;
	FloorGrid grid(def);
	size_t rocks = 0;
	std::vector<Tile> goals;
	for (const auto& [tile, object]: floor.objects) {
		if (!grid.walk(tile)) return "something lies in the rock";
		rocks += std::get_if<Rock>(&object) != nullptr;
		if (std::get_if<Placed>(&object)) goals.push_back(tile);
	}
	for (const Tile chest: goals) grid[chest] = '#';
	const std::vector<Tile> reached = grid.region(*def.entry);
	if (reached.size() != grid.open_tiles().size()) return "a part is cut off";
	if (reached.size() < 100) return "hardly any room";
	for (const Tile tile: reached) grid[tile] = '.';

	for (const Spot& spot: def.spots) goals.push_back(spot.tile);
	if (floor.ladder_at) goals.push_back(*floor.ladder_at);
	for (const Tile goal: goals)
		if (std::none_of(std::begin(FloorGrid::SIDES), std::end(FloorGrid::SIDES),
				[&](Tile way) { return grid[goal + way] == '.'; }))
			return "nobody gets to a chest or a ladder";
	const bool fight = floor.special == MineSpecial::infested ? floor.monsters.size() > 4 : floor.boss.has_value();
	if (!floor.ladder_at && !fight && rocks < 15) return "no way down";

	std::vector<Tile> bare;
	for (const MineMonster& monster: floor.monsters) bare.push_back(monster.tile);
	for (const MineTrap& trap: floor.traps) bare.push_back(trap.tile);
	for (const MineVent& vent: floor.vents) bare.push_back(vent.tile);
	if (floor.boss) bare.push_back(floor.boss->at);
	for (const Tile tile: bare)
		if (grid[tile] != '.' || floor.objects.contains(tile)) return "a monster, trap or vent below something";
	return "";
}
}

TEST_CASE("on a hundred days every floor can be finished, and every chest reached") {
	std::map<MineSpecial, int> specials;
	int lifts = 0, embers = 0;
	for (int64_t day = 1; day <= 100; ++day)
		for (int number = 1; number <= MineGen::LAST; ++number) {
			const MapDef def = floor_of(number, day);
			const MineFloor& floor = *def.mine;
			CAPTURE(day);
			CAPTURE(number);
			if (const std::string fault = fault_of(def); !fault.empty()) FAIL_CHECK(fault);
			const auto has_chest = [](const auto& entry) { return std::get_if<Placed>(&entry.second) != nullptr; };
			const auto chests = std::count_if(floor.objects.begin(), floor.objects.end(), has_chest);
			const bool chest = (number % 10 == 0 && number % 20 != 0) || floor.special == MineSpecial::treasure;
			if (chests != chest) FAIL_CHECK("chests: ", chests);
			++specials[floor.special];
			lifts += def.spots.size() == 2;
			for (const auto& [tile, object]: floor.objects)
				if (const Rock* rock = std::get_if<Rock>(&object)) embers += rock->ember;
		}
	// Of 93 floors that may be special, as often as their chances say.
	CHECK(specials[MineSpecial::infested] == doctest::Approx(9300 * 0.07).epsilon(0.15));
	CHECK(specials[MineSpecial::treasure] == doctest::Approx(9300 * 0.04).epsilon(0.15));
	CHECK(lifts > 1000);
	CHECK(embers > 12000);
}

TEST_CASE("a floor stays the same all day, and is another one tomorrow") {
	for (const int number: {1, 25, 60, 99}) {
		CAPTURE(number);
		const MapDef one = floor_of(number, 12), again = floor_of(number, 12), next = floor_of(number, 13);
		CHECK(one.rows == again.rows);
		CHECK(write_record(one.mine->objects) == write_record(again.mine->objects));
		CHECK(write_record(one.mine->objects) != write_record(next.mine->objects));
	}
}

TEST_CASE("deeper rocks are harder, and a floor outside the mines is an easy one") {
	const auto plain_hits = [](int number) {
		const MapDef def = floor_of(number, 3);
		for (const auto& [tile, object]: def.mine->objects)
			if (const Rock* rock = std::get_if<Rock>(&object); rock && has(MineGen::info(number).rocks, rock->k))
				return rock->hp;
		return int64_t(0);
	};
	CHECK(plain_hits(39) == 1);
	CHECK(plain_hits(40) == 2);
	CHECK(plain_hits(119) == 3);
	CHECK(plain_hits(120) == 4);
	CHECK(plain_hits(0) == 1);
	CHECK(fault_of(floor_of(0, 3)) == "");
	CHECK(MineGen::depth_in_zone(30) == doctest::Approx(9 / 19.0));
}
