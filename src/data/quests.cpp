/*
 * Holds the story's quests, linked into chains, and the kinds of request for the board. A quest's
 * next names those that follow it: mine_floor_5 leads to four at once, cook_dish to none. Two
 * quests wait for a day and three for a flag; first_harvest and intro_villagers, which nothing
 * leads to, are left to begin with the game. A request draws on the list of the season, in the
 * order of Season, or on anytime where that is filled instead. Its words hang on its row, counted
 * from 0: quests.board.4 is the slay row, so a row put before it would shift them.
 */
#include "data/quests.h"

namespace {
// clang-format off
constexpr StoryQuest rows[] = {
	{.id = "first_harvest", .goal = Goal::harvest, .target = "parsnip", .money = 100, .items = {{"parsnip_seeds", 5}}, .next = {"first_ship"}},
	{.id = "first_ship", .goal = Goal::ship, .money = 100, .next = {"craft_scarecrow"}},
	{.id = "craft_scarecrow", .goal = Goal::craft, .target = "scarecrow", .money = 200, .items = {{"basic_fertilizer", 10}}, .next = {"craft_sprinkler"}},
	{.id = "craft_sprinkler", .goal = Goal::craft, .target = "sprinkler", .money = 500, .items = {{"quality_fertilizer", 5}}, .next = {"build_coop"}},
	{.id = "build_coop", .goal = Goal::build, .target = "coop", .items = {{"hay", 30}}, .next = {"buy_animal"}},
	{.id = "buy_animal", .goal = Goal::buy_animal, .money = 300},
	{.id = "intro_villagers", .goal = Goal::talk_all, .count = 10, .money = 200, .next = {"visit_beach"}},
	{.id = "visit_beach", .goal = Goal::talk, .target = "gichun", .money = 100, .next = {"first_fish"}},
	{.id = "first_fish", .goal = Goal::fish, .money = 200, .items = {{"bait", 20}}, .next = {"make_friend"}},
	{.id = "make_friend", .goal = Goal::gift, .count = 5, .money = 300, .next = {"cook_dish"}},
	{.id = "cook_dish", .goal = Goal::cook, .money = 200},
	{.id = "lost_axe", .goal = Goal::gift, .target = "dasom", .money = 500, .items = {{"hardwood", 10}}, .flag = "axe_returned", .after_days = 5, .lost = {.item = "lost_axe", .map = "forest", .near = "forest_clearing"}},
	{.id = "mayor_glasses", .goal = Goal::gift, .target = "dubong", .money = 500, .flag = "glasses_returned", .after_days = 9, .lost = {.item = "mayor_glasses", .map = "town", .near = "playground"}},
	{.id = "mine_floor_5", .goal = Goal::reach_floor, .count = 5, .money = 200, .after_flag = "mines_open", .next = {"smelt_copper", "slay_slimes", "donate_museum", "mine_floor_40"}},
	{.id = "smelt_copper", .goal = Goal::gather, .target = "copper_bar", .money = 300, .next = {"upgrade_tool"}},
	{.id = "upgrade_tool", .goal = Goal::upgrade_tool, .money = 500},
	{.id = "slay_slimes", .goal = Goal::kill, .target = "slime", .count = 10, .money = 500, .items = {{"cherry_bomb", 5}}},
	{.id = "donate_museum", .goal = Goal::donate, .money = 300},
	{.id = "mine_floor_40", .goal = Goal::reach_floor, .count = 40, .money = 1000, .next = {"mine_floor_80"}},
	{.id = "mine_floor_80", .goal = Goal::reach_floor, .count = 80, .money = 2500, .next = {"mine_floor_120"}},
	{.id = "mine_floor_120", .goal = Goal::reach_floor, .count = 120, .money = 5000, .items = {{"prismatic_shard"}}, .flag = "mines_bottom"},
	{.id = "meet_mir", .goal = Goal::talk, .target = "mir", .after_flag = "saw_spirit"},
	{.id = "first_bundle", .goal = Goal::bundle, .items = {{"acorn", 5}}, .after_flag = "can_read_bundles"},
};
// clang-format on
constexpr auto places = places_of(rows);
}

// Built from the rows and from places, which is worked out from those same rows at compile time,
// so an added or moved quest needs no second entry. The links are plain text: a new id for a quest
// must also go into each next that leads to it and into its word keys. Taking an id out of a next
// does not put that quest aside. Without upgrade_tool in the next of smelt_copper, nothing would
// lead to it any more, and it would count among those that begin with the game.
constinit const Table<StoryQuest> STORY(rows, places);

// clang-format off
constinit const List<RequestKind> REQUESTS = {
	{.type = "deliver", .npcs = {"dusik", "sunrye", "manseok", "dubong"}, .days = 2, .count = {3, 8}, .times = 3, .least = 100,
		.items = {
			{"parsnip", "potato", "cauliflower", "green_bean", "kale", "garlic", "leek", "dandelion", "wild_horseradish", "egg", "milk"},
			{"tomato", "blueberry", "melon", "hot_pepper", "corn", "radish", "red_cabbage", "wheat", "spice_berry", "egg", "milk"},
			{"pumpkin", "cranberries", "eggplant", "yam", "grape", "bok_choy", "amaranth", "beet", "common_mushroom", "hazelnut", "egg", "milk"},
			{"winter_root", "crystal_fruit", "snow_yam", "holly", "egg", "milk", "cheese", "mayonnaise", "maple_syrup"}}},
	{.type = "deliver", .npcs = {"narae", "soi", "kongi", "gyeoul", "gangsan", "taeo"}, .days = 2, .count = {1, 3}, .times = 3, .least = 100,
		.items = {
			{"tulip", "blue_jazz", "daffodil", "strawberry", "cookie"},
			{"sunflower", "poppy", "summer_spangle", "sweet_pea", "melon", "blueberry"},
			{"fairy_rose", "grape", "apple", "blackberry", "wild_plum", "pumpkin"},
			{"crocus", "crystal_fruit", "holly", "hotteok", "cookie", "chocolate_cake"}}},
	{.type = "deliver", .npcs = {"sea", "cheolmin", "mir"}, .days = 3, .count = {1, 5}, .times = 3, .least = 150,
		.anytime = {"quartz", "earth_crystal", "frozen_tear", "fire_quartz", "amethyst", "topaz", "geode", "copper_bar", "iron_bar", "refined_quartz", "bat_wing", "slime", "solar_essence", "void_essence"}, .from_mines = true},
	{.type = "fish", .npcs = {"gichun", "dusik", "yurang"}, .days = 2, .count = {1, 3}, .times = 3, .least = 150,
		.items = {
			{"anchovy", "sardine", "herring", "carp", "sunfish", "catfish", "bream", "smallmouth_bass", "largemouth_bass", "eel", "halibut", "flounder"},
			{"pufferfish", "tuna", "red_mullet", "octopus", "rainbow_trout", "pike", "sunfish", "red_snapper", "dorado", "tilapia", "halibut"},
			{"salmon", "walleye", "tiger_trout", "red_snapper", "sardine", "anchovy", "albacore", "eel", "catfish", "shad", "sea_cucumber"},
			{"tuna", "squid", "sardine", "perch", "pike", "lingcod", "halibut", "albacore", "sea_cucumber"}}},
	{.type = "slay", .npcs = {"dasom", "cheolmin", "jihoo", "dubong"}, .days = 2, .count = {5, 12}, .per = 60, .monsters = {"slime", "bat", "bug", "rock", "dust", "ghost"}, .from_mines = true},
	{.type = "gather", .npcs = {"dasom", "cheolmin", "manseok"}, .days = 3, .count = {10, 40}, .times = 3, .least = 100,
		.anytime = {"wood", "stone", "hardwood", "fiber", "clay", "coal", "copper_ore", "iron_ore", "sap"}},
};
