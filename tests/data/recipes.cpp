#include "data/recipes.h"

#include "data/machines.h"

#include <doctest/doctest.h>

using Ids = std::vector<std::string_view>;

TEST_CASE("recipes are learnt where their label says") {
	CHECK(recipes::skill_recipes(Skill::farming, 3) == Ids{"bee_house", "speed_gro", "farmers_lunch"});
	CHECK(recipes::skill_recipes(Skill::combat, 1) == Ids{"small_glow_ring", "bug_steak"});
	CHECK(recipes::skill_recipes(Skill::farming, 5).empty());
	CHECK(recipes::start_recipes().size() == 9);
	CHECK(recipes::tv_recipe(-1) == "");
	CHECK(recipes::tv_recipe(17) == "blackberry_cobbler");
	CHECK(recipes::tv_recipe(18) == "omelet");
}

TEST_CASE("a machine takes what its first fitting rule says") {
	struct Case {
		const char *machine, *item, *out;  // no out: refused
	};
	const Case cases[] = {
		{"keg", "hops", "pale_ale"},
		{"keg", "pumpkin", "juice"},
		{"keg", "apple", "wine"},
		{"keg", "", nullptr},
		{"preserves_jar", "wheat", "pickles"},
		{"furnace", "wood", nullptr},
		{"chest", "copper_ore", nullptr},
		{"seed_maker", "parsnip", ""},
		{"seed_maker", "coffee_bean", nullptr},
		{"seed_maker", "wild_spring", nullptr},
		{"seed_maker", "wood", nullptr},
		{"worm_bin", "", "bait"},
		{"worm_bin", "wood", nullptr},
	};
	for (const Case& one: cases) {
		const MachineRule* rule = recipes::machine_rule(one.machine, one.item);
		CHECK_MESSAGE((rule != nullptr) == (one.out != nullptr), one.machine << " " << one.item);
		if (rule && one.out) CHECK(rule->out == one.out);
	}
	CHECK(recipes::seed_maker_output("melon") == "melon_seeds");
	CHECK(recipes::seed_maker_output("ancient_fruit") == "ancient_seeds");
}
