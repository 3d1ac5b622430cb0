// Fights as a person has them, with the blade that the chests have given by then: how long they take, what they cost.
// The whole table is kept as fights.txt and bosses.txt beside the test's saved games. TEST_FIGHTS=100 fights so many of each.
#include "mine_pit.h"
#include "players/miner.h"

#include "base/files.h"
#include "rules/mines/floor.h"

#include <doctest/doctest.h>

#include <cstdlib>

namespace {
std::string_view blade_of(int floor) {
	return floor <= 10   ? "rusty_sword"
		   : floor <= 30 ? "steel_smallsword"
		   : floor <= 50 ? "pirate_sword"
		   : floor <= 70 ? "iron_edge"
		   : floor <= 90 ? "templar_blade"
						 : "obsidian_edge";
}

int home_of(std::string_view monster) {  // the first floor on which it lives
	for (int floor = 1; floor < 120; ++floor)
		for (const Weighted& one: loot::floor_info(floor).monsters)
			if (one.id == monster) return floor;
	return 0;
}

int times(int otherwise) {
	const char* const wanted = std::getenv("TEST_FIGHTS");
	return wanted ? std::atoi(wanted) : otherwise;
}

struct Tally {  // of one fight, on average
	double seconds = 0, lost = 0, won = 0;
};

// As it is built on that day, but without what it does by itself, and with nobody on it.
std::shared_ptr<const MapDef> floor_on(int floor, int day) {
	MapDef def = MineGen::build(floor, {.seed = 7, .day = day});
	def.index();
	MineFloor& mine = *def.mine;
	mine.monsters.clear();
	mine.vents.clear();
	mine.traps.clear();
	mine.hazard = MineHazard::dark;
	mine.special = MineSpecial::none;
	return std::make_shared<const MapDef>(std::move(def));
}

// Where one walks a few steps from the entry, each time another.
Tile near_entry(const Pit& pit, int number) {
	const MapDef& def = *pit.here.def;
	PathGrid land(def.width, def.height, PathGrid::Steps::four);
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) land.set_solid({col, row}, !pit.fight.open(Tile{col, row}));
	std::vector<Tile> places;
	for (int row = -7; row <= 7; ++row)
		for (int col = -7; col <= 7; ++col) {
			const Tile place = *def.entry + Tile{col, row};
			if (land.solid(place)) continue;
			const size_t steps = land.path(*def.entry, place).size();
			if (steps >= 5 && steps <= 9) places.push_back(place);
		}
	return places.empty() ? *def.entry : places[size_t(number) * 7 % places.size()];
}

Tally fight(std::string_view monster, int floor, int many, int fights, double heeds = 0.5) {
	Tally sum;
	const bool boss = MONSTERS[monster].boss;
	for (int i = 1; i <= fights; ++i) {
		Pit pit(floor_on(floor, i), uint64_t(i));
		GameState& state = pit.state;
		state.levels[Skill::combat] = std::min(10, floor / 12);
		if (!boss) state.health = state.max_health = 100000;
		for (int n = 0; n < many && !boss; ++n) pit.fight.spawn(monster, near_entry(pit, i + n))->awake = true;
		Miner one(pit.here, pit.fight, blade_of(floor), uint64_t(i));
		one.heeds = heeds;
		one.meals = boss ? 10 : 0;
		one.at = middle_on_map(*pit.here.def->entry);
		const auto over = [&] { return boss ? pit.fight.boss->dead : pit.fight.foes.empty(); };
		while (!over() && !one.fell && one.time < 300) one.play();
		sum.seconds += one.time / fights;
		sum.lost += double(one.lost) / fights;
		sum.won += over() ? 1. / fights : 0;
	}
	return sum;
}
}

TEST_CASE("a fight with one monster is short, one with three is work") {
	std::string table;
	for (const Monster& row: MONSTERS) {
		const int floor = home_of(row.id);
		if (row.boss || floor == 0) continue;  // the small slimes come with the large ones
		CAPTURE(row.id);
		const bool huge = row.id == "big_slime";
		const Tally alone = fight(row.id, floor, 1, times(5)), three = fight(row.id, floor, 3, times(4));
		table += fmt::format("{:16} floor {:3}  one {:5.1f} s {:5.1f} health   three {:5.1f} s {:5.1f} health\n",
			row.id, floor, alone.seconds, alone.lost, three.seconds, three.lost);
		CHECK(alone.seconds > 1);
		CHECK(alone.seconds < 20);
		CHECK(alone.lost < (huge ? 160 : 45));
		CHECK(three.seconds < 50);
		CHECK(three.lost > alone.lost);
		if (!huge) CHECK(three.lost < 120);
	}
	CHECK(Files::replace(Files::data_path("fights.txt"), table));
}

TEST_CASE("each boss takes a fight, and the last one those who leave his marks") {
	const struct {
		int floor;
		double seconds, lost;  // about
	} cases[] = {{20, 40, 120}, {40, 25, 80}, {60, 45, 240}, {80, 35, 300}, {100, 45, 220}};
	std::string table;
	const auto note = [&](int floor, double heeds) {
		const std::string_view boss = loot::floor_info(floor).boss;
		const Tally one = fight(boss, floor, 1, times(6), heeds);
		table +=
			fmt::format("{:16} floor {:3}  leaves {:3.0f}% of the marks: {:5.1f} s {:5.1f} health, wins {:3.0f}%\n",
				boss, floor, 100 * heeds, one.seconds, one.lost, 100 * one.won);
		return one;
	};
	for (const auto& one: cases) {
		CAPTURE(one.floor);
		const Tally met = note(one.floor, 0.5);
		CHECK(met.won > 0.7);
		CHECK(met.seconds > one.seconds / 2);
		CHECK(met.seconds < one.seconds * 2);
		CHECK(met.lost > one.lost / 2);
		CHECK(met.lost < one.lost * 2);
		note(one.floor, 1);
	}
	CHECK(note(120, 0.5).won < 0.6);
	CHECK(note(120, 1).won > 0.6);
	CHECK(Files::replace(Files::data_path("bosses.txt"), table));
}
