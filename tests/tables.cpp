// Every id and every text that a table names must exist. A new table adds one `walk` to the test below.
#include "data/db.h"
#include "data/l10n.h"
#include "data/machines.h"
#include "data/recipes.h"

#include <doctest/doctest.h>

namespace {
std::string_view row_id;

template <class Row, class Check> void walk(const Table<Row>& table, Check check) {
	for (const Row& row: table) {
		row_id = row.id;
		check(row);
	}
}

template <class Row> void names(const Table<Row>& table, std::string_view id) {  // "" names nothing
	if (!id.empty() && !table.contains(id)) FAIL_CHECK(fmt::format("{} names {}, which does not exist", row_id, id));
}
void names_key(std::string_view key) {  // of an ingredient or a machine's input
	if (key.substr(0, 4) == "cat:") CHECK(from_text<Category>(key.substr(4)));
	else if (key != "any_crop")
		for (const std::string_view id: recipes::ingredient_options(key)) names(ITEMS, id);
}
void text(std::string_view key) {
	if (!L::has(key)) FAIL_CHECK(fmt::format("{} is in no file of locale/", key));
}

void check_recipe(const Recipe& recipe) {
	names(ITEMS, recipe.id);
	for (const Ingredient& ingredient: recipe.in) names_key(ingredient.key);
	if (recipe.unlock.from == Unlock::skill) CHECK(from_text<Skill>(recipe.unlock.who));
}
}

TEST_CASE("every id and text that a table names exists") {
	for (const std::string_view category: Names<Category>::all)
		if (!category.empty()) text(fmt::format("items.category_names.{}", category));
	walk(ITEMS, [](const Item& item) {
		text(fmt::format("items.{}.name", item.id));
		text(fmt::format("items.{}.desc", item.id));
		if (item.dyn) text(fmt::format("items.{}.dyn.name", item.id));
	});
	walk(CRAFTING, check_recipe);
	walk(COOKING, check_recipe);
	for (const std::string_view recipe: TV_SCHEDULE) names(COOKING, recipe);
	walk(MACHINES, [](const Machine& machine) {
		names(ITEMS, machine.id);
		for (const MachineRule& rule: machine.rules) {
			if (machine.special != Special::tapper) names_key(rule.in);  // those name trees
			names(ITEMS, rule.out);
			for (const Chance& bonus: rule.bonus) names(ITEMS, bonus.id);
		}
	});
}
