#pragma once
// What the player can craft and cook. A recipe's id is the item that it makes; no id is in both tables.
#include "data/table.h"
#include "data/words.h"

#include <vector>

struct Ingredient {
	std::string_view key;  // item id, or "any_egg", "any_milk", "any_fish": any mix of them
	int n = 1;
};

// Where a recipe is learnt. The label only says so: whoever teaches it adds it to the known ones.
struct Unlock {
	enum From { start, skill, villager, tv, shop, mail, museum } from = start;
	std::string_view who;  // skill or villager
	int level = 0;         // of the skill, or hearts

	friend bool operator==(const Unlock&, const Unlock&) = default;
};

struct Recipe {
	std::string_view id;
	List<Ingredient> in;
	int out = 1;
	Unlock unlock;
};

extern const Table<Recipe> CRAFTING, COOKING;
extern const std::array<std::string_view, 18> TV_SCHEDULE;  // the cooking channel, a recipe a week

namespace recipes {
const Recipe* find(std::string_view id);   // in either table
std::string_view tv_recipe(int64_t week);  // "" before the first

// Ids of the recipes that are learnt there, in table order, crafting first.
std::vector<std::string_view> learnt_from(const Unlock& where);
inline std::vector<std::string_view> start_recipes() { return learnt_from({Unlock::start}); }
inline std::vector<std::string_view> skill_recipes(Skill skill, int level) {
	return learnt_from({Unlock::skill, to_text(skill), level});
}
}
