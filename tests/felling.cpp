// What trees, stones, weeds and grass give in the long run.
#include "farm_rules.h"

#include <doctest/doctest.h>

namespace {
using namespace FarmRules;

constexpr Tile HERE = {4, 4};
constexpr int TRIES = 2000;

// Blows until nothing is left; everything that came of them together.
Res clear_away(Land& land, std::string_view tool, MapObject object, int* blows = nullptr) {
	put_obj(land.ctx, HERE, std::move(object));
	Res all;
	for (int i = 1; obj_at(land.ctx, HERE) && i < 100; ++i) {
		const Res res = use_tool(land.ctx, tool, 0, {HERE});
		all.drops.insert(all.drops.end(), res.drops.begin(), res.drops.end());
		all.hay += res.hay;
		for (const auto& [skill, xp]: res.xp) all.xp[skill] += xp;
		if (blows) *blows = i;
	}
	return all;
}

bool is_near(int64_t found, double share) { return std::abs(double(found) / TRIES - share) < 0.05 * share + 0.015; }
}

TEST_CASE("a tree, from the first blow to the bare ground") {
	for (const bool lumberjack: {false, true}) {
		Land land;
		if (lumberjack) land.state.professions = {"forester", "wood_25", "lumberjack", "hardwood"};
		int64_t seeds = 0, hardwood = 0;
		for (int i = 0; i < TRIES; ++i) {
			int blows = 0;
			const Res res = clear_away(land, "axe", Tree{.k = "maple"}, &blows);
			CHECK(blows == 15);
			CHECK((lumberjack ? Range{18, 24} : Range{15, 20}).contains(count(res, "wood")));
			CHECK(count(res, "sap") == 5);
			CHECK(res.xp.get(Skill::foraging) == 13);
			seeds += count(res, "maple_seed");
			hardwood += count(res, "hardwood");
		}
		CHECK(is_near(seeds, 0.75));
		CHECK(is_near(hardwood, lumberjack ? 0.5 : 0));
		CHECK(land.state.stat("trees") == TRIES);
	}
}

TEST_CASE("a shaken tree gives a seed now and then, once a day") {
	Land land;
	int64_t seeds = 0;
	for (int i = 0; i < TRIES; ++i) {
		land.put(HERE, Tree{.k = "oak"});
		seeds += count(interact(land.ctx, HERE, nullptr), "acorn");
		CHECK(interact(land.ctx, HERE, nullptr).drops.empty());
	}
	CHECK(is_near(seeds, 0.1));

	const Stack axe{"axe"};
	land.put(HERE, Tree{.k = "oak"});
	CHECK_FALSE(interact(land.ctx, HERE, &axe).ok);
	land.put(HERE, Tree{.k = "oak", .tap = Tap{.id = "maple_syrup", .ready = true}});
	CHECK(count(interact(land.ctx, HERE, &axe), "maple_syrup") == 1);
}

TEST_CASE("stones and weeds hide something") {
	Land land;
	int64_t coal = 0, geodes = 0, seeds = 0;
	for (int i = 0; i < TRIES; ++i) {
		const Res res = clear_away(land, "pickaxe", Debris{.k = DebrisKind::stone});
		coal += count(res, "coal");
		geodes += count(res, "geode");
		seeds += count(clear_away(land, "scythe", Debris{.k = DebrisKind::weeds}), "mixed_seeds");
	}
	CHECK(is_near(coal, 0.05));
	CHECK(is_near(geodes, 0.02));
	CHECK(is_near(seeds, 0.05));
	CHECK(land.state.stat("stones") == TRIES);
}

TEST_CASE("what lies buried, and the luck to find two things") {
	for (const double luck: {-1, 1}) {
		Land land("beach");
		land.state.luck = luck;
		const Res res = clear_away(land, "hoe", DigSpot{});
		CHECK(res.drops.size() == (luck > 0 ? 2 : 1));
		CHECK(res.xp.get(Skill::foraging) == 5);
	}
	Land woods("secret_woods");  // nobody has lost anything here
	CHECK(count(clear_away(woods, "hoe", DigSpot{}), "clay") == 1);
}

TEST_CASE("grass becomes hay where there is a silo") {
	for (const bool silo: {false, true}) {
		Land land;
		land.state.set_flag("has_silo", silo);
		int64_t hay = 0;
		for (int i = 0; i < TRIES; ++i) hay += clear_away(land, "scythe", Grass{.n = 4}).hay;
		CHECK(is_near(hay, silo ? 0.5 : 0));
	}
}
