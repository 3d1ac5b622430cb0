/*
 * Sets down as data which items each machine works on, how long it takes and what it yields. A
 * machine is found by id in MACHINES; the first of its rules that fits counts, so their order is
 * part of the meaning. The keg names wheat, hops, honey and coffee_bean before its two category
 * rules, because a category standing first would also take any single item that belongs to it.
 * What a rule leaves out falls back to the defaults in MachineRule: one item in, one out, of
 * quality 0, all year and in any weather.
 */
#include "data/machines.h"

namespace {
// In minutes, counted round the clock: 1440 to a day. The tapper's 7 * day for oak is 10080, and
// the cask's 56 * day for wine is 80640. Bare numbers in the rules are in the same unit, so the
// keg's 10000 for wine is a little under seven days. Changing this moves only the rules written
// with it.
constexpr int day = 24 * 60;

// clang-format off
constexpr Machine rows[] = {
	{.id = "furnace", .rules = {
		{.in = "copper_ore", .n = 5, .out = "copper_bar", .minutes = 30},
		{.in = "iron_ore", .n = 5, .out = "iron_bar", .minutes = 120},
		{.in = "gold_ore", .n = 5, .out = "gold_bar", .minutes = 300},
		{.in = "iridium_ore", .n = 5, .out = "iridium_bar", .minutes = 480},
		{.in = "quartz", .out = "refined_quartz", .minutes = 90},
		{.in = "fire_quartz", .out = "refined_quartz", .out_n = {3, 3}, .minutes = 90},
	}},
	{.id = "keg", .rules = {
		{.in = "wheat", .out = "beer", .minutes = 1750},
		{.in = "hops", .out = "pale_ale", .minutes = 2250},
		{.in = "honey", .out = "mead", .minutes = 600},
		{.in = "coffee_bean", .n = 5, .out = "coffee", .minutes = 120},
		{.in = "cat:fruit", .out = "wine", .minutes = 10000},
		{.in = "cat:vegetable", .out = "juice", .minutes = 6000},
	}},
	{.id = "preserves_jar", .rules = {
		{.in = "cat:fruit", .out = "jelly", .minutes = 4000},
		{.in = "cat:vegetable", .out = "pickles", .minutes = 4000},
	}},
	{.id = "cheese_press", .rules = {
		{.in = "milk", .out = "cheese", .minutes = 200},
		{.in = "large_milk", .out = "cheese", .minutes = 200, .quality = 2},
		{.in = "goat_milk", .out = "goat_cheese", .minutes = 200},
		{.in = "large_goat_milk", .out = "goat_cheese", .minutes = 200, .quality = 2},
	}},
	{.id = "mayonnaise_machine", .rules = {
		{.in = "egg", .out = "mayonnaise", .minutes = 180},
		{.in = "brown_egg", .out = "mayonnaise", .minutes = 180},
		{.in = "large_egg", .out = "mayonnaise", .minutes = 180, .quality = 2},
		{.in = "large_brown_egg", .out = "mayonnaise", .minutes = 180, .quality = 2},
		{.in = "duck_egg", .out = "duck_mayonnaise", .minutes = 180},
	}},
	{.id = "loom", .rules = {
		{.in = "wool", .out = "cloth", .minutes = 240},
	}},
	{.id = "oil_maker", .rules = {
		{.in = "truffle", .out = "truffle_oil", .minutes = 360},
		{.in = "sunflower", .out = "oil", .minutes = 60},
		{.in = "corn", .out = "oil", .minutes = 1000},
		{.in = "sunflower_seeds", .out = "oil", .minutes = 3200},
	}},
	{.id = "charcoal_kiln", .rules = {
		{.in = "wood", .n = 10, .out = "coal", .minutes = 30},
	}},
	{.id = "bee_house", .special = Special::bee_house, .repeat = true, .rules = {
		{.n = 0, .out = "honey", .minutes = 4 * day, .seasons = {Season::spring, Season::summer, Season::fall}},
	}},
	{.id = "recycling_machine", .special = Special::recycle, .rules = {
		{.in = "trash", .minutes = 60},
		{.in = "driftwood", .minutes = 60},
		{.in = "soggy_newspaper", .minutes = 60},
		{.in = "broken_glasses", .minutes = 60},
		{.in = "broken_cd", .minutes = 60},
	}},
	{.id = "seed_maker", .special = Special::seed_maker, .rules = {
		{.in = "any_crop", .out_n = {1, 3}, .minutes = 20, .bonus = {{"ancient_seeds", 0.005}, {"mixed_seeds", 0.02}}},
	}},
	{.id = "crystalarium", .special = Special::crystalarium, .repeat = true, .rules = {
		{.in = "quartz", .out = "quartz", .minutes = 1000},
		{.in = "earth_crystal", .out = "earth_crystal", .minutes = 1000},
		{.in = "frozen_tear", .out = "frozen_tear", .minutes = 1250},
		{.in = "fire_quartz", .out = "fire_quartz", .minutes = 1500},
		{.in = "topaz", .out = "topaz", .minutes = 2000},
		{.in = "amethyst", .out = "amethyst", .minutes = 2330},
		{.in = "jade", .out = "jade", .minutes = 3000},
		{.in = "emerald", .out = "emerald", .minutes = 3330},
		{.in = "aquamarine", .out = "aquamarine", .minutes = 3500},
		{.in = "ruby", .out = "ruby", .minutes = 4000},
		{.in = "diamond", .out = "diamond", .minutes = 7500},
	}},
	{.id = "tapper", .special = Special::tapper, .repeat = true, .rules = {
		{.in = "oak", .n = 0, .out = "oak_resin", .minutes = 7 * day},
		{.in = "maple", .n = 0, .out = "maple_syrup", .minutes = 9 * day},
		{.in = "pine", .n = 0, .out = "pine_tar", .minutes = 5 * day},
	}},
	{.id = "heavy_tapper", .special = Special::tapper, .repeat = true, .rules = {
		{.in = "oak", .n = 0, .out = "oak_resin", .minutes = 4 * day},
		{.in = "maple", .n = 0, .out = "maple_syrup", .minutes = 5 * day},
		{.in = "pine", .n = 0, .out = "pine_tar", .minutes = 3 * day},
	}},
	{.id = "crab_pot", .special = Special::crab_pot, .rules = {
		{.in = "bait", .minutes = day},
	}},
	{.id = "cask", .special = Special::cask, .rules = {
		{.in = "wine", .out = "wine", .minutes = 56 * day, .quality = 3},
		{.in = "pale_ale", .out = "pale_ale", .minutes = 34 * day, .quality = 3},
		{.in = "beer", .out = "beer", .minutes = 28 * day, .quality = 3},
		{.in = "mead", .out = "mead", .minutes = 28 * day, .quality = 3},
		{.in = "cheese", .out = "cheese", .minutes = 14 * day, .quality = 3},
		{.in = "goat_cheese", .out = "goat_cheese", .minutes = 14 * day, .quality = 3},
	}},
	{.id = "worm_bin", .special = Special::worm_bin, .repeat = true, .rules = {
		{.n = 0, .out = "bait", .out_n = {2, 5}, .minutes = day},
	}},
	{.id = "lightning_rod", .special = Special::lightning_rod, .rules = {
		{.n = 0, .out = "battery_pack", .minutes = 960, .weather = Weather::storm, .chance = 0.5},
	}},
};
// clang-format on

constexpr auto places = places_of(rows);
}

// Rows with n = 0 use up nothing: the bee house, both tappers, the worm bin and the lightning rod.
// In a tapper's rules the input names the tree it hangs on. The rules of recycling_machine,
// seed_maker and crab_pot leave out empty, so code that finishes their work has to find the
// product before it hands anything over. A crystalarium rule names the same id on both sides, and
// a cask rule does too but raises the quality to 3. The rows and their places must come from the
// same array.
constinit const Table<Machine> MACHINES(rows, places);
