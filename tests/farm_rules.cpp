#include "farm_rules.h"

#include "data/db.h"
#include "data/l10n.h"
#include "rules/farm/offer.h"
#include "state/inventory.h"

#include <doctest/doctest.h>

namespace {
using namespace FarmRules;

Res swing(Land& land, std::string_view tool, int64_t level, Tile tile) {
	return use_tool(land.ctx, tool, level, {tile});
}
std::vector<Tile> row(int row, int from, int to) {
	std::vector<Tile> tiles;
	for (int col = from; col <= to; ++col) tiles.push_back({col, row});
	return tiles;
}
std::string text(std::string_view key) { return key.empty() ? "" : L::t(fmt::format("farm_rules.{}", key)); }
}

TEST_CASE("a field from bare ground to the next harvest") {
	Land land;
	Stack can = {.id = "watering_can", .d = {.lv = 0}};
	land.ctx.can = &can;
	const std::vector<Tile> field = row(2, 3, 7);

	Res res = use_tool(land.ctx, "hoe", 2, field);
	CHECK(res.ok);
	CHECK(res.energy == 6.0);
	CHECK(land.map.soil.size() == 5);
	CHECK_FALSE(land.map.soil[field[0]].wet);
	CHECK_FALSE(use_tool(land.ctx, "hoe", 2, field).ok);

	res = plant(land.ctx, field[0], "bean_starter");
	CHECK(res.consume == 1);
	const Crop& beans = *land.map.soil[field[0]].crop;
	CHECK(beans.need == 10);
	CHECK(fertilize(land.ctx, field[0], "speed_gro").ok);
	CHECK(beans.need == 9);
	CHECK(fertilize(land.ctx, field[0], "basic_fertilizer").msg == text("fertilize.2"));

	res = use_tool(land.ctx, "watering_can", 2, row(2, 6, 10));
	CHECK(res.changed.size() == 2);
	CHECK(can.d.water == 35);
	CHECK(land.map.soil[field[4]].wet);

	CHECK(harvest(land.ctx, field[0]).msg == text("harvest.1"));
	CHECK(interact(land.ctx, field[0], nullptr).drops.empty());
	land.map.soil[field[0]].crop->d = 9;
	res = interact(land.ctx, field[0], nullptr);
	CHECK(count(res, "green_bean") >= 1);
	CHECK(res.xp[Skill::farming] == 9);
	CHECK(beans.d == 6);
	CHECK(beans.harvested);
	CHECK_FALSE(is_ripe(beans));
	CHECK(land.state.stat("crops") == 1);
}

TEST_CASE("where seeds and fertiliser are refused") {
	struct Try {
		std::string_view map, seed, reason;
		Season season;
		int64_t grown = -1;  // of a crop that stands there; -1: none
	};
	const std::vector<Try> tries = {
		{"farm", "parsnip_seeds", "", Season::spring},
		{"farm", "stone", "can_plant.1", Season::spring},
		{"farm", "parsnip_seeds", "can_plant.3", Season::spring, 0},
		{"farm", "parsnip_seeds", "can_plant.6", Season::summer},
		{"greenhouse", "parsnip_seeds", "", Season::winter},
		{"farmhouse", "parsnip_seeds", "can_plant.5", Season::spring},
		{"farm", "mixed_seeds", "", Season::fall},
		{"farm", "mixed_seeds", "can_plant.6", Season::winter},
		{"greenhouse", "mixed_seeds", "", Season::winter},
		{"farm", "basic_fertilizer", "", Season::spring, 0},
		{"farm", "quality_fertilizer", "fertilize.3", Season::spring, 1},
		{"farm", "deluxe_speed_gro", "", Season::spring, 1},
	};
	for (const Try& test: tries) {
		CAPTURE(test.map);
		CAPTURE(test.seed);
		Land land{std::string(test.map)};
		land.def->greenhouse = test.map == "greenhouse";
		land.state.season = test.season;
		const bool feeds = DB::category(test.seed) == Category::fertilizer;
		const auto act = feeds ? fertilize : plant;
		CHECK_FALSE(act(land.ctx, {1, 1}, test.seed).ok);  // not tilled
		land.map.soil[{1, 1}];
		if (test.grown >= 0) land.crop({1, 1}, "parsnip", test.grown);
		const Res res = act(land.ctx, {1, 1}, test.seed);
		const std::string reason = text(test.reason);
		CHECK(res.ok == reason.empty());
		CHECK(res.msg.substr(0, reason.find('{')) == reason.substr(0, reason.find('{')));
	}
	Land land;
	land.state.buildings.push_back({.id = "coop", .x = 3, .y = 3, .w = 6, .h = 3, .door = 1});
	land.map.soil[{4, 5}];
	CHECK(can_plant(land.ctx, {4, 5}, "parsnip_seeds") == text("can_plant.4"));
	CHECK_FALSE(swing(land, "hoe", 0, {8, 5}).ok);
	for (const Tile beside: {Tile{9, 5}, Tile{4, 2}, Tile{4, 6}}) CHECK(swing(land, "hoe", 0, beside).ok);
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

TEST_CASE("how many blows things take, and what they leave") {
	struct Blows {
		MapObject object;
		std::string_view tool;
		int64_t level;
		int blows;
		std::string_view gives;
		Range n;
	};
	const Debris boulder = {.k = DebrisKind::boulder, .size = 2}, stump = {.k = DebrisKind::stump, .size = 2};
	const std::vector<Blows> cases = {
		{Tree{}, "axe", 0, 10, "wood", {12, 16}},
		{Tree{}, "axe", 4, 2, "wood", {12, 16}},
		{Tree{.s = 2}, "axe", 0, 3, "wood", {3, 3}},
		{Tree{.s = Tree::SEED}, "axe", 0, 1, "wood", {0, 0}},
		{Tree{.s = Tree::STUMP}, "axe", 0, 5, "wood", {3, 4}},
		{Tree{.s = Tree::STUMP}, "axe", 4, 1, "wood", {3, 4}},
		{FruitTree{.k = "peach", .age = 230, .fruit = 2}, "axe", 1, 5, "peach", {2, 2}},
		{GiantCrop{.crop = "melon"}, "axe", 0, 3, "melon", {15, 21}},
		{boulder, "pickaxe", 2, 3, "stone", {15, 15}},
		{stump, "axe", 1, 5, "hardwood", {2, 2}},
		{Debris{.k = DebrisKind::twig}, "axe", 0, 1, "wood", {1, 2}},
		{Debris{.k = DebrisKind::weeds}, "scythe", 3, 1, "fiber", {1, 1}},
		{Rock{.k = "ore_iron", .hp = 4, .drops = {{"iron_ore", 2}}}, "pickaxe", 0, 4, "iron_ore", {2, 2}},
		{Placed{.id = "scarecrow"}, "axe", 0, 1, "scarecrow", {1, 1}},
		{DigSpot{}, "hoe", 0, 1, "", {}},
	};
	for (const Blows& test: cases) {
		CAPTURE(test.tool);
		CAPTURE(test.gives);
		Land land;
		put_obj(land.ctx, {4, 4}, test.object);
		const size_t tiles = land.map.objects.size();
		const Tile hit = land.map.objects.contains({5, 5}) ? Tile{5, 5} : Tile{4, 4};  // any tile will do
		Res last;
		for (int blow = 1; blow <= test.blows; ++blow) {
			CHECK(last.drops.empty());
			last = swing(land, test.tool, test.level, hit);
			CHECK(last.ok);
		}
		CHECK(test.n.contains(count(last, test.gives)));
		const Tree* left = std::get_if<Tree>(obj_at(land.ctx, {4, 4}));
		if (last.sound == "tree_fall" && left) CHECK(left->s == Tree::STUMP);
		else {
			CHECK(land.map.objects.empty());
			CHECK(last.changed.size() == tiles);
		}
	}
}

TEST_CASE("a tool that is wrong or too weak tires and says why") {
	Land land;
	land.put({1, 1}, Debris{.k = DebrisKind::boulder, .size = 2});
	land.put({4, 1}, Debris{.k = DebrisKind::twig});
	Res res = swing(land, "pickaxe", 1, {2, 2});
	CHECK(res.msg == L::f("farm_rules.need_tier", text("tier.2")));
	CHECK(res.energy == 2.0);
	CHECK(res.ok);
	CHECK(res.fx.back().tile == Tile{1, 1});
	CHECK(swing(land, "pickaxe", 4, {4, 1}).msg == L::f("farm_rules.break_debris.1", text("tool_names.pickaxe")));
	CHECK(land.map.objects.size() == 5);
	land.state.levels[Skill::mining] = 7;
	CHECK(swing(land, "pickaxe", 1, {2, 2}).energy == doctest::Approx(1.3));
	land.state.buffs.push_back({.minutes = 60});
	land.state.buffs[0].stats["mining"] = 2;  // of a miner's meal
	CHECK(swing(land, "pickaxe", 1, {2, 2}).energy == doctest::Approx(1.1));
	CHECK_FALSE(swing(land, "axe", 1, {9, 9}).ok);
}

TEST_CASE("what hung on a felled tree falls with it") {
	Land land;
	Tree& tree = land.put({3, 3}, Tree{.k = "pine"});
	CHECK(place(land.ctx, {3, 3}, "heavy_tapper").ok);
	CHECK(tree.tap->days == 2);
	CHECK(can_place(land.ctx, {3, 3}, "tapper") == text("can_place.3"));
	CHECK(interact(land.ctx, {3, 3}, nullptr).sound.empty());
	tree.tap->ready = true;
	land.state.professions = {"tapper", "tapper_fast"};
	tree.tap->days = 0;
	CHECK(count(interact(land.ctx, {3, 3}, nullptr), "pine_tar") == 1);
	CHECK(count(interact(land.ctx, {3, 3}, nullptr), "pine_tar") == 0);
	CHECK(tree.tap->days == 2);  // a quarter fewer than 2, rounded up
	tree.tap->ready = true;
	tree.hp = 1;
	const Res res = swing(land, "axe", 0, {3, 3});
	CHECK(count(res, "pine_tar") == 1);
	CHECK(count(res, "heavy_tapper") == 1);
	CHECK_FALSE(tree.tap);

	land.put({6, 6}, FruitTree{.k = "apple", .age = 224, .fruit = 3, .hp = 1});
	CHECK(count(swing(land, "axe", 0, {6, 6}), "apple", 2) == 3);
}

TEST_CASE("the watering can") {
	Land land("farm", {"~....", "....."});
	Stack can = {.id = "watering_can", .d = {.lv = 3}};
	land.ctx.can = &can;
	land.ctx.pet_bowl = Tile{4, 1};
	land.map.soil[{1, 0}];
	land.map.soil[{2, 0}];
	Res res =
		use_tool(land.ctx, "watering_can", 3, {{1, 0}, {2, 0}, {3, 0}, {1, 1}, {2, 1}, {3, 1}, {4, 0}, {4, 1}, {0, 1}});
	CHECK(res.changed.size() == 2);
	CHECK(res.energy == 10);
	CHECK(can.d.water == 85 - 9);
	for (auto& [tile, soil]: land.map.soil) soil.wet = false;
	can.d.water = 1;
	CHECK(use_tool(land.ctx, "watering_can", 3, {{1, 0}, {2, 0}}).changed == std::vector<Tile>{{1, 0}});
	CHECK(can.d.water == 0);
	can.d.water = 9;
	CHECK(use_tool(land.ctx, "watering_can", 3, {{4, 1}}).pet_bowl);
	can.d.water = 0;
	res = use_tool(land.ctx, "watering_can", 3, {{1, 0}});
	CHECK_FALSE(res.ok);
	CHECK(res.msg == text("water_any.2"));
	res = use_tool(land.ctx, "watering_can", 3, {{0, 0}});
	CHECK(res.ok);
	CHECK(res.energy == 0);
	CHECK(can.d.water == 85);
	can.d.water = 0;
	land.state.buildings.push_back({.id = "well", .x = 3, .y = 0, .w = 2, .h = 2});
	use_tool(land.ctx, "watering_can", 3, {{4, 1}});
	CHECK(can.d.water == 85);
}

TEST_CASE("the pickaxe takes back paths and furrows, never a crop") {
	Land land;
	land.map.soil[{1, 1}];
	land.crop({2, 1}, "parsnip", 0);
	CHECK(place(land.ctx, {1, 1}, "wood_floor").ok);
	CHECK(land.map.floor.contains({1, 1}));
	const Res furrow = swing(land, "pickaxe", 0, {1, 1}), path = swing(land, "pickaxe", 0, {1, 1});
	CHECK((furrow.ok && furrow.drops.empty() && !land.map.soil.contains({1, 1})));
	CHECK((path.ok && count(path, "wood_floor") == 1 && land.map.floor.empty()));
	CHECK(path.changed == std::vector<Tile>{{1, 1}});
	CHECK_FALSE(swing(land, "pickaxe", 0, {1, 1}).ok);
	CHECK_FALSE(swing(land, "pickaxe", 0, {2, 1}).ok);
	CHECK(land.map.soil[{2, 1}].crop);
}

TEST_CASE("what stands in the way") {
	const auto placed = [](std::string id, bool open = false) { return Placed{.id = std::move(id), .open = open}; };
	const std::vector<std::pair<MapObject, bool>> cases = {{Tree{}, true}, {Tree{.s = Tree::SEED}, false},
		{Tree{.s = Tree::STUMP}, false}, {placed("gate"), true}, {placed("gate", true), false},
		{placed("stone_fence"), true}, {placed("chest"), true}, {placed("red_rug"), false}, {Forage{"leek"}, false},
		{Grass{}, false}, {Rock{}, true}, {Part{.of = {9, 9}}, false}};
	for (const auto& test: cases) {
		CAPTURE(test.first.index());
		Land land;
		land.map.objects.set({2, 2}, test.first);
		CHECK(blocks(land.ctx, {2, 2}) == test.second);
		CHECK(occupied(land.ctx, {2, 2}) == !std::holds_alternative<Part>(test.first));
	}
	Land yard;
	yard.place({1, 1}, "gate");
	for (const bool open: {true, false}) {
		CHECK(interact(yard.ctx, {1, 1}, nullptr).ok);
		CHECK(blocks(yard.ctx, {1, 1}) != open);
	}
	Land land("farm", {"#~.", "..."});
	CHECK(blocks(land.ctx, {0, 0}));
	CHECK(blocks(land.ctx, {1, 0}));
	CHECK(blocks(land.ctx, {3, 0}));
	land.crop({0, 1}, "green_bean", 0);
	land.crop({1, 1}, "kale", 0);
	CHECK(blocks(land.ctx, {0, 1}));
	land.put({0, 1}, Forage{"leek"});  // a trellis, whatever lies below it
	CHECK(blocks(land.ctx, {0, 1}));
	CHECK_FALSE(blocks(land.ctx, {1, 1}));
}

TEST_CASE("what a tile offers by itself, and what answers only when nobody else does") {
	const Stack hops{"hops"}, beans{"coffee_bean", 4}, axe{"axe"}, bait{"bait"};
	const auto tapped = [](bool ready) { return Tree{.tap = Tap{.ready = ready}}; };
	struct Case {
		MapObject thing;
		const Stack* held;
		Offer offer;
		bool stirs;
	};
	const std::vector<Case> cases = {{Forage{"leek"}, &axe, Offer::pick_up, true},
		{Dropped{.s = hops}, nullptr, Offer::pick_up, true}, {Placed{.id = "chest"}, &hops, Offer::open, true},
		{Placed{.id = "gate"}, nullptr, Offer::open, true}, {Placed{.id = "keg"}, &hops, Offer::load, true},
		{Placed{.id = "keg"}, &beans, Offer::nothing, false}, {Placed{.id = "keg"}, &axe, Offer::nothing, false},
		{Placed{.id = "keg", .min = 60}, &hops, Offer::nothing, true},
		{Placed{.id = "keg", .out = hops, .ready = true}, &axe, Offer::collect, true},
		{Placed{.id = "crab_pot", .bait = true}, &bait, Offer::nothing, false},
		{tapped(true), &axe, Offer::collect, true}, {tapped(false), nullptr, Offer::nothing, true},
		{tapped(false), &axe, Offer::nothing, false}, {FruitTree{.fruit = 1}, &axe, Offer::harvest, true},
		{FruitTree{}, nullptr, Offer::nothing, false}, {Rock{}, nullptr, Offer::nothing, false}};
	for (size_t i = 0; i < cases.size(); ++i) {
		CAPTURE(i);
		Land land;
		land.map.objects.set({1, 1}, cases[i].thing);
		CHECK(offer(land.ctx, {1, 1}, cases[i].held) == cases[i].offer);
		CHECK(stirs(land.ctx, {1, 1}, cases[i].held) == cases[i].stirs);
		CHECK(interact(land.ctx, {1, 1}, cases[i].held).ok == cases[i].stirs);  // what is promised is kept
	}
	Land land;
	land.crop({1, 1}, "parsnip"), land.crop({2, 1}, "parsnip", 3), land.crop({3, 1}, "wheat");
	land.def->spots = {{.tile = {4, 1}, .kind = SpotKind::bed}};
	land.def->index();
	const Offer offers[] = {Offer::harvest, Offer::nothing, Offer::nothing, Offer::spot, Offer::nothing};
	for (int col = 1; col <= 5; ++col) CHECK(offer(land.ctx, {col, 1}, nullptr) == offers[col - 1]);
}

TEST_CASE("a size that nothing has, in a damaged save, holds up nobody") {
	Land land;
	land.map.objects.set({1, 1}, Debris{.size = INT32_MAX, .hp = 1});
	CHECK(count(use_tool(land.ctx, "pickaxe", 0, {{1, 1}}), "stone") == 1);
	CHECK(land.map.objects.empty());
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

TEST_CASE("the scythe cuts a field, the axe clears a greenhouse") {
	Land land("greenhouse");
	land.def->greenhouse = true;
	land.crop({1, 1}, "wheat");
	land.crop({2, 1}, "wheat", 0);
	land.crop({3, 1}, "parsnip");
	land.crop({4, 1}, "parsnip").dead = true;
	land.put({5, 1}, Grass{.n = 3});
	land.put({6, 1}, Debris{.k = DebrisKind::weeds});
	CHECK(interact(land.ctx, {1, 1}, nullptr).drops.empty());  // wheat wants the scythe
	const Res res = use_tool(land.ctx, "scythe", 0, row(1, 1, 6));
	CHECK(count(res, "wheat") >= 1);
	CHECK(count(res, "fiber") == 1);
	CHECK(count(res, "parsnip") == 0);
	CHECK(res.energy == 0);
	CHECK(res.sound == "scythe");
	CHECK(land.map.objects.empty());
	CHECK_FALSE(land.map.soil[{4, 1}].crop);
	CHECK(land.map.soil[{2, 1}].crop);
	CHECK(swing(land, "axe", 0, {2, 1}).ok);
	CHECK_FALSE(land.map.soil[{2, 1}].crop);
	land.def->greenhouse = false;
	CHECK_FALSE(swing(land, "axe", 0, {3, 1}).ok);
}

TEST_CASE("a miner's professions") {
	Land land;
	land.state.professions = {"ore_plus1", "coal_x2", "geode_x2"};
	const std::vector<RockDrop> drops = {{"copper_ore", 2}, {"coal", 1}, {"geode", 2}, {"ruby", 1}};
	const auto mine = [&] {
		land.put({1, 1}, Rock{.k = "ore_copper", .drops = drops, .xp = {{Skill::mining, 5}}, .ember = true});
		return swing(land, "pickaxe", 0, {1, 1});
	};
	const Res res = mine();
	CHECK(count(res, "copper_ore") == 3);
	CHECK(count(res, "coal") == 2);
	CHECK(count(res, "geode") == 4);
	CHECK(count(res, "ruby") == 1);
	CHECK(res.rock_broken->ember);
	CHECK(res.rock_broken->k == "ore_copper");
	land.state.professions = {"gem_pairs"};
	int64_t rubies = 0;
	for (int i = 0; i < 400; ++i) rubies += count(mine(), "ruby");
	CHECK(rubies > 560);
	CHECK(rubies < 640);
}

TEST_CASE("what lies about is picked up") {
	Land land;
	land.state.professions = {"forage_iridium"};
	land.put({1, 1}, Forage{.id = "leek"});
	land.put({2, 1}, Forage{.id = "egg", .q = 1});
	land.put({3, 1}, Dropped{.s = {"wine", 4, 2, {.src = "grape"}}});
	CHECK(count(interact(land.ctx, {1, 1}, nullptr), "leek", 3) == 1);
	CHECK(count(interact(land.ctx, {2, 1}, nullptr), "egg", 1) == 1);
	CHECK(interact(land.ctx, {3, 1}, nullptr).drops[0].d.src == "grape");
	CHECK(land.map.objects.empty());
	land.put({4, 1}, FruitTree{.k = "cherry", .age = 224, .fruit = 3});
	CHECK(count(interact(land.ctx, {4, 1}, nullptr), "cherry", 2) == 3);
	CHECK(interact(land.ctx, {4, 1}, nullptr).drops.empty());
}
