/*
 * Holds the mailbox letters as rows of conditions and contents, and builds a finished letter from
 * a row by its id. A row carries no words: letters::find derives the text keys from the id, so a
 * new or renamed row needs matching "mail." entries in the string table. Flags link rows to one
 * another: saw_spirit holds mayor_hall back and lets mir_invite come, while can_read_bundles ends
 * that invitation and brings spirit_scroll. Whether a letter's time has come is not decided here;
 * the conditions are left to whoever reads LETTERS.
 */
#include "data/letters.h"

#include "data/l10n.h"

namespace {
using enum Season;

// clang-format off
constexpr LetterKind rows[] = {
	// the family
	{.id = "grandma_letter", .when = {.season = spring, .day = 1, .year = 1}, .items = {{"straw_hat"}}},
	{.id = "mom_welcome", .when = {.season = spring, .day = 2, .year = 1}, .money = 500},
	{.id = "dad_welcome", .when = {.season = spring, .day = 6, .year = 1}, .items = {{"basic_fertilizer", 5}}},
	{.id = "mom_summer", .when = {.season = summer, .day = 1}},
	{.id = "dad_fall", .when = {.season = fall, .day = 1}, .items = {{"pumpkin_seeds", 5}}},
	{.id = "mom_winter", .when = {.season = winter, .day = 1}, .items = {{"winter_beanie"}}},
	{.id = "family_year2", .when = {.season = spring, .day = 1, .year = 2}, .money = 1000},
	{.id = "dad_money_10k", .when = {.earned = 10000}},
	{.id = "mom_money_100k", .when = {.earned = 100000}},
	// the mayor
	{.id = "mayor_hall", .when = {.season = spring, .day = 4, .year = 1, .unless = "saw_spirit"}},
	{.id = "mayor_mines", .when = {.season = spring, .day = 5, .year = 1}, .items = {{"rusty_sword"}}, .flag = "mines_open"},
	{.id = "mayor_thanks", .when = {.flag = "hall_ceremony"}, .money = 5000},
	{.id = "mayor_money_50k", .when = {.earned = 50000}, .items = {{"tub_o_flowers"}}},
	// invitations, the day before
	{.id = "fest_egg_hunt", .when = {.season = spring, .day = 12}},
	{.id = "fest_flower_dance", .when = {.season = spring, .day = 23}},
	{.id = "fest_luau", .when = {.season = summer, .day = 10}},
	{.id = "fest_jelly_night", .when = {.season = summer, .day = 27}},
	{.id = "fest_harvest_fair", .when = {.season = fall, .day = 15}},
	{.id = "fest_spirit_eve", .when = {.season = fall, .day = 26}},
	{.id = "fest_ice_festival", .when = {.season = winter, .day = 7}},
	{.id = "fest_star_feast", .when = {.season = winter, .day = 24}},
	// neighbours
	{.id = "manseok_store", .when = {.season = spring, .day = 1, .year = 1}},
	{.id = "gichun_rod", .when = {.season = spring, .day = 2, .year = 1}, .items = {{"rod_bamboo"}}, .flag = "fishing_intro"},
	{.id = "sunrye_pet", .when = {.season = spring, .day = 3, .year = 1}, .flag = "pet_arrived"},
	{.id = "dasom_buildings", .when = {.days = 3}},
	{.id = "dusik_tavern", .when = {.days = 5}, .items = {{"pizza"}}},
	{.id = "sea_museum", .when = {.days = 7}},
	{.id = "cheolmin_furnace", .when = {.skill = Skill::mining, .level = 1}, .recipe = "furnace"},
	{.id = "captain_guild", .when = {.quest = "mine_floor_5"}, .items = {{"wooden_blade"}}},
	{.id = "mir_invite", .when = {.flag = "saw_spirit", .unless = "can_read_bundles"}},
	// recipes of friends
	{.id = "recipe_dubong_3", .when = {.villager = "dubong", .hearts = 3}, .recipe = "spaghetti"},
	{.id = "recipe_kongi_3", .when = {.villager = "kongi", .hearts = 3}, .recipe = "cookie"},
	{.id = "recipe_manseok_3", .when = {.villager = "manseok", .hearts = 3}, .recipe = "parsnip_soup"},
	{.id = "recipe_narae_3", .when = {.villager = "narae", .hearts = 3}, .recipe = "salad"},
	{.id = "recipe_cheolmin_3", .when = {.villager = "cheolmin", .hearts = 3}, .recipe = "algae_soup"},
	{.id = "recipe_cheolmin_7", .when = {.villager = "cheolmin", .hearts = 7}, .recipe = "bean_hotpot"},
	{.id = "recipe_dasom_3", .when = {.villager = "dasom", .hearts = 3}, .recipe = "fried_calamari"},
	{.id = "recipe_taeo_3", .when = {.villager = "taeo", .hearts = 3}, .recipe = "pepper_poppers"},
	{.id = "recipe_gichun_3", .when = {.villager = "gichun", .hearts = 3}, .recipe = "chowder"},
	{.id = "recipe_gichun_7", .when = {.villager = "gichun", .hearts = 7}, .recipe = "fish_stew"},
	{.id = "recipe_dusik_3", .when = {.villager = "dusik", .hearts = 3}, .recipe = "salmon_dinner"},
	{.id = "recipe_dusik_7", .when = {.villager = "dusik", .hearts = 7}, .recipe = "cranberry_sauce"},
	{.id = "recipe_gyeoul_3", .when = {.villager = "gyeoul", .hearts = 3}, .recipe = "fried_eel"},
	{.id = "recipe_sunrye_3", .when = {.villager = "sunrye", .hearts = 3}, .recipe = "kimchi"},
	{.id = "recipe_sunrye_7", .when = {.villager = "sunrye", .hearts = 7}, .recipe = "rhubarb_pie"},
	{.id = "recipe_soi_3", .when = {.villager = "soi", .hearts = 3}, .recipe = "cheese_cauliflower"},
	{.id = "recipe_jihoo_3", .when = {.villager = "jihoo", .hearts = 3}, .recipe = "muscle_remedy"},
	{.id = "recipe_jihoo_7", .when = {.villager = "jihoo", .hearts = 7}, .recipe = "energy_tonic"},
	{.id = "recipe_sea_3", .when = {.villager = "sea", .hearts = 3}, .recipe = "blueberry_tart"},
	{.id = "recipe_gangsan_3", .when = {.villager = "gangsan", .hearts = 3}, .recipe = "crispy_bass"},
	{.id = "recipe_gangsan_7", .when = {.villager = "gangsan", .hearts = 7}, .recipe = "super_meal"},
	{.id = "recipe_yurang_3", .when = {.villager = "yurang", .hearts = 3}, .recipe = "sashimi"},
	{.id = "recipe_yurang_7", .when = {.villager = "yurang", .hearts = 7}, .recipe = "fish_taco"},
	{.id = "recipe_mir_3", .when = {.villager = "mir", .hearts = 3}, .recipe = "fried_mushroom"},
	// the spirits of the hall
	{.id = "spirit_scroll", .when = {.flag = "can_read_bundles"}},
	{.id = "spirit_bridge", .when = {.flag = "bridge_quarry"}},
	{.id = "spirit_greenhouse", .when = {.flag = "greenhouse"}},
	{.id = "spirit_tidepools", .when = {.flag = "tidepools"}},
	{.id = "spirit_minecarts", .when = {.flag = "minecarts"}},
	{.id = "spirit_friendship", .when = {.flag = "friendship_boost"}},
	{.id = "spirit_bus", .when = {.flag = "bus_desert"}},
	{.id = "spirit_hall", .when = {.flag = "hall_restored"}, .items = {{"acorn", 5}}},
	// the year in the village
	{.id = "dusik_karaoke", .when = {.season = summer, .day = 15}},
	{.id = "gangsan_match", .when = {.season = fall, .day = 20}},
	{.id = "sunrye_kimjang", .when = {.season = winter, .day = 5}, .items = {{"kimchi", 3}}},
};
// clang-format on
constexpr auto places = places_of(rows);
}

// With constinit the table is ready before any code runs, so initialisers in other files can use
// it too. The order of the rows is the order of reading when several letters come on one morning,
// so a new row belongs where it should be read. Named fields have to follow the order of their
// declaration, .flag before .unless for instance, or the row does not compile.
constinit const Table<LetterKind> LETTERS(rows, places);

// Only assembles: gifts, money, recipe and flag are told to the caller, but nothing is handed out
// or set, so asking twice gives two equal letters. For "spirit_hall" the answer has three text
// references, one gift of 5 "acorn", money 0, and an empty recipe and flag.
std::optional<Letter> letters::find(std::string_view id) {
	const LetterKind* kind = LETTERS.find(id);
	// An id without a row gives an empty optional, so the caller has to check before reading the
	// letter.
	if (!kind) return {};
	// For "mom_welcome" and "title" this gives "@{mail.mom_welcome.title}", a reference and not
	// the words. L::x looks it up when the letter is shown, so a letter built before a change of
	// language is read in the new one. Whether the key has a text is not checked here.
	const auto text = [&](std::string_view part) { return L::k(fmt::format("mail.{}.{}", id, part)); };
	// The values fill the first three members of Letter in their order. All three are strings, so
	// a swap would compile and put the title where the sender belongs.
	Letter letter = {text("from"), text("title"), text("text")};
	// One entry stays one gift with a count: {"kimchi", 3} becomes a single gift with n = 3. The
	// id is copied into a string of its own, so the letter does not depend on the table's views.
	for (const Amount& gift: kind->items) letter.items.push_back({std::string(gift.id), gift.n});
	letter.money = kind->money;
	// A row that names no recipe or flag has an empty view there, which becomes an empty string.
	// "mayor_mines" gives an empty recipe and the flag "mines_open".
	letter.recipe = kind->recipe;
	letter.flag = kind->flag;
	return letter;
}
