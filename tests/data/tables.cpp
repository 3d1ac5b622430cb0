// Every id and every text that a table names must exist. A new table adds one `walk` to a test below.
#include "data/achievements.h"
#include "data/animals.h"
#include "data/buildings.h"
#include "data/bundles.h"
#include "data/coverings.h"
#include "data/creatures.h"
#include "data/crops.h"
#include "data/db.h"
#include "data/fish.h"
#include "data/l10n.h"
#include "data/letters.h"
#include "data/look.h"
#include "data/machines.h"
#include "data/mines.h"
#include "data/museum.h"
#include "data/quests.h"
#include "data/recipes.h"
#include "data/shops.h"
#include "data/skills.h"
#include "data/television.h"
#include "data/villagers.h"
#include "maps/footprints.h"
#include "state/inventory.h"

#include <doctest/doctest.h>

namespace {
// Whose entry is being checked, for the failure messages. It is only a view, so the text behind it
// must live as long as the checks that may print it. walk sets it; loops over things without an id
// set it by hand.
std::string_view row_id;

// Sets row_id before calling the check, so names and names_key can say which row is wrong without
// being handed it.
template <class Row, class Check> void walk(const Table<Row>& table, Check check) {
	for (const Row& row: table) {
		row_id = row.id;
		check(row);
	}
}

// A missing id is reported with FAIL_CHECK, which lets the test go on, so one run lists all the
// broken names it meets instead of stopping at the first.
template <class Row> void names(const Table<Row>& table, std::string_view id) {  // "" names nothing
	if (!id.empty() && !table.contains(id)) FAIL_CHECK(fmt::format("{} names {}, which does not exist", row_id, id));
}
// Takes lists of plain ids as well as lists of structs that carry an id.
template <class Row, class Ids> void all_name(const Table<Row>& table, const Ids& ids) {
	for (const auto& named: ids) {
		// The branch is picked at compile time by the exact element type: a string_view is the id
		// itself, anything else must have a member id or this won't compile.
		if constexpr (std::is_same_v<decltype(named), const std::string_view&>) names(table, named);
		else names(table, named.id);
	}
}
// A key may stand for a group, such as any_egg, so it can't be looked up as an id. It is good if
// at least one item matches it; any_crop is let through without a search.
void names_key(std::string_view key) {  // of an ingredient or a machine's input; "" asks for nothing
	const auto fits = [=](const Item& item) { return Inventory::matches(item.id, key); };
	if (!key.empty() && key != "any_crop" && std::none_of(ITEMS.begin(), ITEMS.end(), fits))
		FAIL_CHECK(fmt::format("{} names {}, which no item is", row_id, key));
}
void text(std::string_view key) {
	if (!L::has(key)) FAIL_CHECK(fmt::format("{} is in no file of locale/", key));
}
void name_and_desc(std::string_view key) {
	text(fmt::format("{}.name", key));
	text(fmt::format("{}.desc", key));
}

// A recipe shares its id with the item it makes, so the id is looked up in ITEMS. The name in
// unlock.who is read as a skill only when the recipe is unlocked by one.
void check_recipe(const Recipe& recipe) {
	names(ITEMS, recipe.id);
	for (const Ingredient& ingredient: recipe.in) names_key(ingredient.key);
	if (recipe.unlock.from == Unlock::skill) CHECK(from_text<Skill>(recipe.unlock.who));
}
}

TEST_CASE("every id and text that a table names exists: items and recipes") {
	for (const std::string_view category: Names<Category>::all)
		if (!category.empty()) text(fmt::format("items.category_names.{}", category));
	walk(ITEMS, [](const Item& item) {
		name_and_desc(fmt::format("items.{}", item.id));
		if (item.dyn) text(fmt::format("items.{}.dyn.name", item.id));
		if (item.cat == Category::fertilizer) names(FERTILISERS, item.id);
		// Holds in both directions: a tool must say which kind it is, and an item of another
		// category must not.
		if ((item.cat == Category::tool) != (item.tool != Tool::none)) FAIL_CHECK(item.id, " is what kind of tool?");
		// The same pairing for hats. The hat text is parsed for other items too, so from_text has
		// to accept the empty text.
		if ((item.cat == Category::hat) != !item.hat.empty() || !from_text<Hat>(item.hat))
			FAIL_CHECK(item.id, " is what kind of hat?");
		// Looks the covering up by its surface and colour and compares addresses. If two items
		// share both, the search can return just one of them and the other is reported.
		if (!item.surface.empty() && Coverings::find(item.surface, Coverings::colour(item)) != &item)
			FAIL_CHECK(item.id, " has the colour of another one");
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

TEST_CASE("every id and text that a table names exists: water and mines") {
	all_name(ITEMS, FISH);
	// These lists hang on a place and not on a row of a table, so row_id is set by hand.
	for (const std::string_view water: {"ocean", "river", "mine20"}) {
		row_id = water;
		all_name(ITEMS, fish::trash_for(water));
		all_name(ITEMS, fish::crab_pot_for(water));
	}

	all_name(ITEMS, GEODES);
	walk(GEODES, [](const LootTable& geode) { all_name(ITEMS, geode.loot); });
	row_id = "a treasure from the water";
	all_name(ITEMS, FISHING_TREASURE);
	// Five maps times four seasons, 20 pairs. There must be something to forage in each, while an
	// empty artifact table passes.
	for (const std::string_view map: {"farm", "town", "beach", "forest", "mountain"})
		for (const Season season: {Season::spring, Season::summer, Season::fall, Season::winter}) {
			row_id = map;
			CHECK(loot::forage(map, season).size() > 0);
			all_name(ITEMS, loot::forage(map, season));
			all_name(ITEMS, loot::artifact_table(map, season));
		}

	walk(MONSTERS, [](const Monster& monster) {
		text(fmt::format("loot.monsters.{}.name", monster.id));
		if (monster.boss) text(fmt::format("loot.bosses.{}", monster.id));
		names(MONSTERS, monster.split);
		// A monster without a model of its own is drawn under its id, so then the id itself must
		// be a creature.
		names(CREATURES, monster.model.empty() ? monster.id : monster.model);
		all_name(ITEMS, monster.drops);
	});
	walk(MINE_ZONES, [](const MineZone& zone) {
		text(fmt::format("loot.zones.{}", zone.id));
		all_name(ITEMS, zone.vault);
		const auto bites = [&](const Fish& fish) { return has(fish.where, zone.water); };
		// A zone with water needs at least one fish that lives there. The inner parentheses are
		// needed because doctest can't take apart an expression with || in it.
		CHECK((zone.water.empty() || std::any_of(FISH.begin(), FISH.end(), bites)));
	});
	walk(ELITES, [](const Elite& elite) { text(fmt::format("loot.elites.{}", elite.id)); });
	all_name(ITEMS, ORE_NODES);
	row_id = "a floor of the mines";
	// Goes floor by floor and not band by band, so the lookup itself is tried for each depth from
	// 1 to 120, as is the treasure that depends on the floor.
	for (int floor = 1; floor <= 120; ++floor) {
		const FloorBand& band = loot::floor_info(floor);
		names(MONSTERS, band.boss);
		all_name(MONSTERS, band.monsters);
		all_name(ORE_NODES, band.ores.of);
		all_name(ITEMS, band.gems.of);
		all_name(ITEMS, band.geodes.of);
		all_name(ITEMS, band.forage);
		all_name(ITEMS, loot::treasure_at(floor));
	}
}

TEST_CASE("every id and text that a table names exists: shops and the hall") {
	walk(SHOPS, [](const Shop& shop) {
		text(fmt::format("shops.{}.name", shop.id));
		// A shop that belongs to a festival may go without a greeting.
		if (shop.festival.empty()) text(fmt::format("shops.{}.greeting", shop.id));
		for (const StockRow& row: shop.stock) {
			// A stock row sells a recipe, a service or an item, and its id is read accordingly.
			// The id of a service is not looked up.
			if (row.recipe) CHECK(recipes::find(row.id));
			else if (row.special == Service::none) names(ITEMS, row.id);
		}
	});
	for (const ToolTier& tier: TOOL_UPGRADES) {
		text(fmt::format("shops.tool_upgrades.{}.name", tier.level));
		names(ITEMS, tier.bars.id);
	}

	walk(ROOMS, [](const HallRoom& room) {
		name_and_desc(fmt::format("bundles.rooms.{}", room.id));
		text(fmt::format("bundles.rooms.{}.reward_text", room.id));
	});
	walk(BUNDLES, [](const Bundle& bundle) {
		name_and_desc(fmt::format("bundles.{}", bundle.id));
		names(ROOMS, bundle.room);
		all_name(ITEMS, bundle.slots);
		names(ITEMS, bundle.reward.id);
		// A bundle is paid either in money or in items: a price goes with a need of 0, and a need
		// above 0 with no price.
		CHECK((bundle.money > 0) == (bundle.need == 0));
		// Needing fewer pieces than there are slots leaves the player a choice; needing 5 with 4
		// slots could not be met.
		CHECK(bundle.need <= int(bundle.slots.size()));
	});
}

TEST_CASE("every id and text that a table names exists: the farm and the farmer") {
	walk(CROPS, [](const CropKind& crop) {
		// Seed and crop must point at each other: the crop names its seed, and that item names the
		// same crop. Trees below are held to the same rule.
		CHECK(ITEMS[crop.seed].crop == crop.id);
		// Without a list of yields the crop's own id is what is harvested, so it must be an item.
		// With a list, the id need not be one.
		if (crop.yields_from.size() == 0) names(ITEMS, crop.id);
		all_name(ITEMS, crop.yields_from);
		names(ITEMS, crop.bonus.id);
	});
	walk(FRUIT_TREES, [](const FruitTreeKind& tree) {
		CHECK(ITEMS[tree.sapling].tree == tree.id);
		names(ITEMS, tree.fruit);
	});
	walk(WILD_TREES, [](const WildTreeKind& tree) {
		CHECK(ITEMS[tree.seed].tree == tree.id);
		names(ITEMS, tree.tap);
	});
	// The other direction: an item may not name a crop or tree that has no row. Fruit trees and
	// wild trees share one field, so either table will do.
	walk(ITEMS, [](const Item& item) {
		names(CROPS, item.crop);
		if (!item.tree.empty()) CHECK((FRUIT_TREES.contains(item.tree) || WILD_TREES.contains(item.tree)));
	});

	walk(FARM_BUILDINGS, [](const FarmBuildingKind& building) {
		name_and_desc(fmt::format("buildings.farm_buildings.{}", building.id));
		names(FARM_BUILDINGS, building.upgrade_from);
		names(FOOTPRINTS, building.id);
		all_name(ITEMS, building.in);
		all_name(ANIMALS, building.animals);
		all_name(CRAFTING, building.recipes);
	});
	for (const HouseUpgrade& upgrade: HOUSE_UPGRADES) {
		text(fmt::format("buildings.house_upgrades.{}.desc", upgrade.level));
		all_name(ITEMS, upgrade.in);
		all_name(CRAFTING, upgrade.recipes);
	}
	walk(ANIMALS, [](const AnimalKind& animal) {
		name_and_desc(fmt::format("buildings.animals.{}", animal.id));
		CHECK(buildings::houses(animal.building, animal.id));
		// The id of the building has to end with the text of the animal's home, so renaming one
		// means renaming the other.
		CHECK(animal.building.ends_with(to_text(animal.home)));
		for (const ColourProduce& other: animal.of_colour) CHECK(has(animal.colours, other.colour));
		names(ITEMS, animal.produce);
		names(ITEMS, animal.large);
		// Here "dig" stands in the place of a tool but is no item.
		if (animal.tool != "dig") names(ITEMS, animal.tool);
		all_name(ITEMS, animal.hatch_from);
	});
	walk(ACHIEVEMENTS, [](const Achievement& achievement) {
		name_and_desc(fmt::format("buildings.achievements.{}", achievement.id));
		names(ITEMS, achievement.reward.id);
	});

	for (const SkillInfo& info: SKILLS) {
		name_and_desc(fmt::format("skills.{}", to_text(info.skill)));
		names(ITEMS, info.icon);
		// The texts are numbered from 0, so the last one is MAX_LEVEL - 1.
		for (int level = 0; level < skills::MAX_LEVEL; ++level)
			text(fmt::format("skills.perks.{}.{}", to_text(info.skill), level));
	}
	walk(PROFESSIONS, [](const Profession& profession) {
		name_and_desc(fmt::format("skills.professions.{}", profession.id));
		names(PROFESSIONS, profession.parent);
	});
}

TEST_CASE("every id and text that a table names exists: letters, quests, museum and television") {
	walk(LETTERS, [](const LetterKind& letter) {
		for (const char* part: {"from", "title", "text"}) text(fmt::format("mail.{}.{}", letter.id, part));
		all_name(ITEMS, letter.items);
		if (!letter.recipe.empty()) CHECK(recipes::find(letter.recipe));
		names(VILLAGERS, letter.when.villager);
		names(STORY, letter.when.quest);
	});
	// Quests have a title where other tables have a name, so name_and_desc doesn't fit.
	walk(STORY, [](const StoryQuest& quest) {
		text(fmt::format("quests.story.{}.title", quest.id));
		text(fmt::format("quests.story.{}.desc", quest.id));
		all_name(ITEMS, quest.items);
		all_name(STORY, quest.next);
		names(ITEMS, quest.lost.item);
	});
	// Requests have no id; their texts are found by position. A row put in the middle shifts the
	// numbers of those after it, and the locale files must shift with it.
	for (size_t row = 0; row < REQUESTS.size(); ++row) {
		const RequestKind& kind = REQUESTS.begin()[row];
		const std::string key = fmt::format("quests.board.{}", row);
		// row_id looks into key, which lives until the end of this round. The next round, or the
		// literal after the loop, replaces it before it is read again.
		row_id = key;
		text(key + ".title");
		text(key + ".desc");
		all_name(VILLAGERS, kind.npcs);
		all_name(ITEMS, kind.anytime);
		for (const List<std::string_view>& pool: kind.items) all_name(ITEMS, pool);
		// A request has to ask for something: items at any time, items of the first pool, or
		// monsters.
		CHECK((kind.anytime.size() + kind.items[0].size() + kind.monsters.size()) > 0);
		for (const std::string_view family: kind.monsters) text(fmt::format("{}.monsters.{}", key, family));
	}
	row_id = "the museum";
	all_name(ITEMS, COLLECTION);
	// Found by position too, like the requests.
	for (size_t row = 0; row < MILESTONES.size(); ++row) {
		text(fmt::format("museum.milestones.{}.text", row));
		names(ITEMS, MILESTONES.begin()[row].gift.id);
		if (!MILESTONES.begin()[row].recipe.empty()) CHECK(recipes::find(MILESTONES.begin()[row].recipe));
	}
	for (const std::string_view weather: Names<Weather>::all)
		for (int line = 0; line < television::WEATHER_LINES; ++line)
			text(fmt::format("tv.weather.{}.{}", weather, line));
	// Checks the first line of each fortune and cooking show. The show is numbered by its place in
	// TV_SCHEDULE, so reordering the schedule calls for reordering the texts.
	for (size_t row = 0; row < std::size(television::FORTUNE); ++row) text(fmt::format("tv.fortune.{}.1", row));
	for (size_t row = 0; row < TV_SCHEDULE.size(); ++row) text(fmt::format("tv.cooking_show.{}.1", row));
	for (int line = 0; line < television::TIPS; ++line) text(fmt::format("tv.tips.{}", line));
}
