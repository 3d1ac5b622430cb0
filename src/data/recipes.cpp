/*
 * Looks up recipes by id, by week or by where they are learnt, and finds the rule by which a
 * machine takes an item.
 */
#include "data/recipes.h"

#include "data/crops.h"
#include "data/db.h"
#include "data/machines.h"

const Recipe* recipes::find(std::string_view id) {
	const Recipe* recipe = CRAFTING.find(id);
	return recipe ? recipe : COOKING.find(id);
}

std::string_view recipes::tv_recipe(int64_t week) {
	// The schedule starts over after its 18 recipes: week 18 shows that of week 0 again. A
	// negative week must be caught before the cast, which would make it huge.
	return week < 0 ? "" : TV_SCHEDULE[size_t(week) % TV_SCHEDULE.size()];
}

std::vector<std::string_view> recipes::learnt_from(const Unlock& where) {
	std::vector<std::string_view> ids;
	for (const Table<Recipe>* table: {&CRAFTING, &COOKING})
		for (const Recipe& recipe: *table)
			if (recipe.unlock == where) ids.push_back(recipe.id);
	return ids;
}

const MachineRule* recipes::machine_rule(std::string_view machine_id, std::string_view item_id) {
	// The first rule that fits wins, so a rule for one item has to stand before one for its
	// category.
	for (const MachineRule& rule: MACHINES[machine_id].rules) {
		if (rule.in == item_id) return &rule;
		// No item fits only a rule whose in is empty too; the tests below need a real id.
		if (item_id.empty()) continue;
		if (rule.in.substr(0, 4) == "cat:" && rule.in.substr(4) == to_text(DB::category(item_id))) return &rule;
		if (rule.in == "any_crop" && !seed_maker_output(item_id).empty()) return &rule;
	}
	return nullptr;
}

std::string_view recipes::seed_maker_output(std::string_view item_id) {
	const CropKind& crop = CROPS[item_id];
	return DB::has_item(crop.id) && crop.seed != crop.id ? crop.seed : "";  // the crops of wild seeds are no items
}
