#include "data/db.h"
#include "data/l10n.h"
#include "farm_rules.h"
#include "state/inventory.h"

#include <doctest/doctest.h>

namespace {
using namespace FarmRules;

// Loads by hand and waits. How long it took goes into `minutes`.
Stack make(Land& land, std::string_view machine, const Stack& item, int64_t* minutes = nullptr) {
	Placed& placed = land.place({1, 1}, std::string(machine));
	interact(land.ctx, {1, 1}, &item);
	const int64_t min = placed.min;
	tick_machines(land.map, min - 1, true, land.state.season, land.rng);
	CHECK_FALSE(placed.ready);
	tick_machines(land.map, 1, true, land.state.season, land.rng);
	const Res res = interact(land.ctx, {1, 1}, nullptr);
	land.map.objects.clear();
	if (minutes) *minutes = min;
	return res.drops.empty() ? Stack{.n = 0} : res.drops[0];
}

int64_t count(const Land& land, std::string_view id) {  // in all chests
	int64_t n = 0;
	for (const auto& [tile, object]: land.map.objects)
		if (const Placed* chest = std::get_if<Placed>(&object); chest && chest->items)
			n += Inventory::count(*chest->items, id);
	return n;
}
}

TEST_CASE("what machines make") {
	struct Job {
		std::string_view machine;
		Stack in, out;
		int64_t minutes;
	};
	const std::vector<Job> jobs = {
		{"furnace", {"copper_ore", 5}, {"copper_bar"}, 30},
		{"furnace", {"fire_quartz"}, {"refined_quartz", 3}, 90},
		{"keg", {"grape", 1, 2}, {"wine", 1, 0, {.src = "grape"}}, 10000},
		{"keg", {"honey"}, {"mead"}, 600},
		{"preserves_jar", {"wheat"}, {"pickles", 1, 0, {.src = "wheat"}}, 4000},
		{"cheese_press", {"milk", 1, 3}, {"cheese"}, 200},
		{"cheese_press", {"large_goat_milk"}, {"goat_cheese", 1, 2}, 200},
		{"mayonnaise_machine", {"large_egg"}, {"mayonnaise", 1, 2}, 180},
		{"recycling_machine", {"broken_cd"}, {"refined_quartz"}, 60},
		{"crystalarium", {"ruby"}, {"ruby"}, 4000},
		{"cask", {"wine", 1, 1, {.src = "peach"}}, {"wine", 1, 3, {.src = "peach"}}, 56 * 1440},
		{"cask", {"goat_cheese"}, {"goat_cheese", 1, 3}, 14 * 1440},
	};
	for (const Job& job: jobs) {
		CAPTURE(job.machine);
		CAPTURE(job.in.id);
		Land land;
		int64_t minutes = 0;
		const Stack out = make(land, job.machine, job.in, &minutes);
		CHECK(write_record(out) == write_record(job.out));
		CHECK(minutes == job.minutes);
	}
}

TEST_CASE("every rule of every machine gives something that exists") {
	for (const Machine& machine: MACHINES) {
		for (const MachineRule& rule: machine.rules) {
			std::string_view in = rule.in;
			if (rule.n == 0 || machine.special == Special::crab_pot)
				continue;  // works without being loaded, or at night
			if (in == "cat:fruit") in = "apple";
			if (in == "cat:vegetable" || in == "any_crop") in = "pumpkin";
			CAPTURE(machine.id);
			CAPTURE(in);
			Land land;
			const Stack out = make(land, machine.id, {std::string(in), rule.n});
			CHECK(DB::has_item(out.id));
			CHECK(out.n >= 1);
		}
	}
}

TEST_CASE("the seed maker gives one to three seeds, now and then rare ones") {
	Land land;
	OrderedMap<std::string, int> seeds;
	for (int i = 0; i < 4000; ++i) {
		const Stack out = make(land, "seed_maker", {"melon"});
		CHECK(Range{1, 3}.contains(out.n));
		++seeds[out.id];
	}
	CHECK(seeds.size() == 3);
	CHECK(std::abs(seeds["mixed_seeds"] - 80) < 35);
	CHECK(std::abs(seeds["ancient_seeds"] - 20) < 16);
}

TEST_CASE("loading and emptying by hand") {
	Land land;
	Placed& keg = land.place({1, 1}, "keg");
	const Stack beans = {"coffee_bean", 9}, few = {"coffee_bean", 4}, stone = {"stone", 5};
	CHECK(interact(land.ctx, {1, 1}, &few).msg == L::f("farm_rules.load_machine.1", DB::item_name("coffee_bean"), 5));
	CHECK(interact(land.ctx, {1, 1}, &stone).msg.empty());
	CHECK(is_idle(keg));
	CHECK(interact(land.ctx, {1, 1}, &beans).consume == 5);
	const Res res = interact(land.ctx, {1, 1}, &beans);
	CHECK(res.consume == 0);
	CHECK(res.msg == L::f("farm_rules.interact_object.1", DB::item_name("keg"), L::f("farm_rules.time_left.2", 2)));
	CHECK(count(use_tool(land.ctx, "axe", 0, {{1, 1}}), "coffee_bean") == 5);  // comes back with the keg

	land.place({1, 1}, "keg");
	const Stack hops = {"hops"};
	interact(land.ctx, {1, 1}, &hops);
	land.pass(2300);
	CHECK(count(interact(land.ctx, {1, 1}, nullptr), "pale_ale") == 1);
	CHECK(use_tool(land.ctx, "axe", 0, {{1, 1}}).drops.size() == 1);  // what was in it is drunk

	Placed& cask = land.place({2, 1}, "cask");
	const Stack best = {"cheese", 1, 3};
	interact(land.ctx, {2, 1}, &best);
	CHECK(is_idle(cask));
}

TEST_CASE("machines that work by themselves") {
	Land land;
	Placed& bees = land.place({1, 1}, "bee_house");
	Placed& worms = land.place({3, 1}, "worm_bin");
	Placed& gems = land.place({5, 1}, "crystalarium");
	const Stack jade = {"jade", 3};
	CHECK(interact(land.ctx, {5, 1}, &jade).consume == 1);

	tick_machines(land.map, 1440, false, Season::spring, land.rng);
	tick_machines(land.map, 1440, true, Season::winter, land.rng);
	CHECK(bees.min == 4 * 1440);
	CHECK(Range{2, 5}.contains(count(interact(land.ctx, {3, 1}, nullptr), "bait")));
	CHECK(worms.min == 1440);
	CHECK(tick_machines(land.map, 4 * 1440, true, Season::fall, land.rng).size() == 3);
	CHECK(interact(land.ctx, {1, 1}, nullptr).drops[0] == Stack{"honey"});
	CHECK(bees.min == 4 * 1440);
	CHECK(count(interact(land.ctx, {5, 1}, nullptr), "jade") == 1);
	CHECK(gems.min == 3000);
	tick_machines(land.map, 3000, true, Season::fall, land.rng);
	CHECK(count(use_tool(land.ctx, "pickaxe", 0, {{5, 1}}), "jade") == 2);
	CHECK(use_tool(land.ctx, "pickaxe", 0, {{1, 1}}).drops.size() == 1);  // the bees keep what isn't honey yet
}

TEST_CASE("a crab pot is baited once and gives the bait back") {
	Land land("beach", {"~~..", "...."});
	CHECK(can_place(land.ctx, {2, 0}, "crab_pot") == text("can_place.2"));
	Placed& pot = land.place({1, 0}, "crab_pot");
	const Stack bait = {"bait", 8};
	CHECK(interact(land.ctx, {1, 0}, &bait).consume == 1);
	CHECK(pot.bait);
	CHECK(pot.min == 0);
	CHECK(interact(land.ctx, {1, 0}, &bait).consume == 0);
	const Placed baited = pot;
	CHECK(count(use_tool(land.ctx, "axe", 0, {{1, 0}}), "bait") == 1);
	Placed& full = land.put({1, 0}, baited);
	full.bait = false;
	full.out = Stack{"crab"};
	full.ready = true;
	const Res res = interact(land.ctx, {1, 0}, &bait);
	CHECK(count(res, "crab") == 1);
	CHECK(res.xp.get(Skill::fishing) == 5);
}

TEST_CASE("goods move through a row of machines and chests, and none is lost") {
	Land land;  // ore > furnace > bars; grapes > keg > cask > cellar
	Placed& ore = land.place({1, 1}, "chest");
	land.place({2, 1}, "furnace");
	land.place({3, 1}, "chest");
	Placed& grapes = land.place({1, 3}, "chest");
	land.place({2, 3}, "keg");
	land.place({3, 3}, "cask");
	land.place({4, 3}, "chest");
	Inventory::add(*ore.items, "copper_ore", 23);
	Inventory::add(*grapes.items, "grape", 2, 1);
	const std::vector<Move> moves = flow(land.map);
	CHECK(moves.size() == 2);
	CHECK(moves[0].from == Tile{1, 1});
	CHECK(moves[0].to == Tile{2, 1});
	CHECK(moves[0].id == "copper_ore");
	CHECK(Inventory::count(*ore.items, "copper_ore") == 18);
	land.pass(30 * 60);
	CHECK(count(land, "copper_ore") == 3);
	CHECK(count(land, "copper_bar") == 4);
	land.pass(100 * 1440);
	const Slots& cellar = *std::get<Placed>(land.map.objects[{4, 3}]).items;
	CHECK(Inventory::count(cellar, "wine", 3) == 1);
	CHECK(Inventory::count(*grapes.items, "wine") == 1);  // the cask was busy
}

TEST_CASE("a neighbour takes what it needs, a chest all or nothing") {
	Land land;
	const auto ready = [&](Tile tile, std::string id, Stack out) -> Placed& {
		Placed& machine = land.place(tile, std::move(id));
		machine.out = std::move(out);
		machine.ready = true;
		return machine;
	};
	Placed& worms = ready({3, 3}, "worm_bin", {"bait", 4});
	Placed& pot = land.put({4, 3}, Placed{.id = "crab_pot"});
	CHECK(flow(land.map).size() == 1);
	CHECK(pot.bait);
	CHECK(worms.out->n == 3);
	CHECK(worms.ready);
	CHECK(flow(land.map).empty());
	Placed& chest = land.place({2, 3}, "chest");
	for (Slot& slot: *chest.items) slot = Stack{"stone", 999};
	(*chest.items)[7] = Stack{"bait", 997};
	CHECK(flow(land.map).empty());
	(*chest.items)[7]->n = 996;
	CHECK(flow(land.map).size() == 1);
	CHECK(worms.min == 1440);

	Placed& press = ready({1, 7}, "cheese_press", {"cheese"});
	Placed& cask = land.place({2, 7}, "cask");
	CHECK(flow(land.map).size() == 1);
	CHECK(is_idle(press));
	CHECK(cask.in->id == "cheese");
	Placed& last = land.place({1, 9}, "chest");
	Inventory::add(*last.items, "copper_ore", 5);
	land.place({2, 9}, "furnace");
	CHECK(flow(land.map).size() == 1);
	CHECK_FALSE(last.items->front());

	Placed& keg = ready({8, 3}, "keg", {"wine", 1, 0, {.src = "grape"}});
	Placed& jar = land.place({9, 3}, "preserves_jar");
	CHECK(flow(land.map).empty());
	land.place({7, 3}, "chest");
	CHECK(flow(land.map).size() == 1);
	CHECK(is_idle(keg));
	CHECK(is_idle(jar));
}

TEST_CASE("where things can be put") {
	struct Try {
		std::string map;
		std::string_view item;
		std::string_view reason;
		Tile tile = {1, 1};
	};
	const std::vector<Try> tries = {
		{"farm", "chest", ""},
		{"farm", "chest", "can_place.1", {0, 0}},       // rock
		{"farm", "wood_floor", "can_place.1", {2, 2}},  // a door
		{"farm", "chest", "can_place.1", {3, 2}},       // a spot
		{"farm", "chest", "", {2, 3}},                  // below the door
		{"farmhouse", "chest", "can_place.1", {1, 9}},  // in the way out
		{"farmhouse", "wood_floor", "", {1, 9}},
		{"farm", "keg", "can_place.3", {5, 1}},    // under a tree
		{"farm", "tapper", "", {5, 1}},            // on it
		{"farm", "chest", "can_place.5", {6, 1}},  // on a crop
		{"farm", "cobblestone_path", "", {6, 1}},  // between the rows
		{"farm", "cobblestone_path", "can_place.4", {7, 1}},
		{"farm", "chest", "can_place.3", {4, 6}},  // on a building's door
		{"farm", "chest", "can_place.3", {9, 8}},  // on its site
		{"farmhouse", "oak_chair", "can_place.6"},
		{"town", "oak_chair", ""},
		{"mine_entrance", "chest", "can_place.mines"},
		{"mine_12", "keg", "can_place.mines"},
		{"mine_12", "torch", ""},
		{"mine_12", "stone_fence", ""},
		{"mine_12", "mega_bomb", ""},
		{"mine_12", "rain_totem", ""},
		{"mine_12", "staircase", ""},
	};
	for (const Try& test: tries) {
		CAPTURE(test.map);
		CAPTURE(test.item);
		CAPTURE(test.tile.col);
		Land land(test.map);
		land.def->rows[0][0] = '#';
		land.def->doors = {{{2, 2}, "farmhouse"}};
		land.def->spots = {{{3, 2}, SpotKind::mail}};
		land.def->warps = {{.rect = {{1, 9}, {1, 9}}, .to = "town"}};
		land.def->index();
		land.put({5, 1}, Tree{});
		land.crop({6, 1}, "parsnip", 0);
		land.map.floor.set({7, 1}, "wood_floor");
		land.state.buildings = {{.id = "coop", .x = 3, .y = 4, .w = 6, .h = 3, .door = 1}};
		land.state.construction = Construction{.building = "well", .x = 9, .y = 7};
		const Res res = place(land.ctx, test.tile, test.item);
		CHECK(res.msg == (test.reason.empty() ? "" : text(test.reason)));
		CHECK(res.consume == (test.reason.empty() ? 1 : 0));
	}
}

TEST_CASE("chests are taken up only when they are empty") {
	Land land;
	Placed& chest = land.place({1, 1}, "chest");
	CHECK(chest.items->size() == CHEST_SLOTS);
	CHECK(interact(land.ctx, {1, 1}, nullptr).open_chest == Tile{1, 1});
	chest.items->back() = Stack{"leek"};
	CHECK(use_tool(land.ctx, "axe", 0, {{1, 1}}).msg == text("pick_up_object.1"));
	chest.items->back().reset();
	CHECK(count(use_tool(land.ctx, "axe", 0, {{1, 1}}), "chest") == 1);
	put_obj(land.ctx, {2, 1}, Placed{.id = "chest", .items = Slots(), .treasure = 10}, true);
	CHECK(use_tool(land.ctx, "pickaxe", 4, {{2, 1}}).msg == text("pick_up_object.1"));
	CHECK(land.ctx.extra->size() == 1);
}

TEST_CASE("planting trees") {
	Land land;
	land.place({5, 5}, "wood_fence");
	CHECK(plant_tree(land.ctx, {4, 4}, "cherry_sapling").msg == text("plant_tree.1"));
	CHECK(plant_tree(land.ctx, {4, 4}, "pine_cone").ok);
	CHECK(std::get<Tree>(land.map.objects[{4, 4}]).k == "pine");
	CHECK(plant_tree(land.ctx, {1, 1}, "cherry_sapling").ok);
	CHECK(std::get<FruitTree>(land.map.objects[{1, 1}]).k == "cherry");
	land.map.soil[{8, 8}];
	CHECK(plant_tree(land.ctx, {8, 8}, "acorn").msg == text("plant_tree.2"));
	Land house("farmhouse");
	CHECK(plant_tree(house.ctx, {1, 1}, "acorn").msg == text("plant_tree.2"));
}
