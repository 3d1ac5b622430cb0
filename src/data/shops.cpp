/*
 * Holds the fixed data of the shops and answers what a shopper is offered, what a shop takes in
 * exchange and whether it is open. Rows go into SHOPS, and the functions read them back from
 * there, mostly by shop id. stock_for passes a shop's rows through offered, which weighs them
 * against the Shopper given by the caller, and once_key supplies the name under which a single
 * purchase is remembered. Nothing here records a purchase or changes the Shopper, so a caller has
 * to ask again after a purchase, a new day or a new flag.
 */
#include "data/shops.h"

#include <algorithm>

namespace {
using enum Category;
using enum Season;

// clang-format off
constexpr Shop rows[] = {
	{.id = "store", .owner = "manseok", .map = "store", .counter = "store_counter", .hours = {900, 1700}, .closed = {Weekday::wed},
		.buys = {vegetable, fruit, flower, forage, seeds, animal, artisan, cooking, ingredient},
		.stock = {
			{.id = "parsnip_seeds", .price = 20, .season = spring},
			{.id = "bean_starter", .price = 60, .season = spring},
			{.id = "cauliflower_seeds", .price = 80, .season = spring},
			{.id = "potato_seeds", .price = 50, .season = spring},
			{.id = "tulip_bulb", .price = 20, .season = spring},
			{.id = "kale_seeds", .price = 70, .season = spring},
			{.id = "jazz_seeds", .price = 30, .season = spring},
			{.id = "garlic_seeds", .price = 40, .season = spring},
			{.id = "rhubarb_seeds", .price = 100, .season = spring},
			{.id = "coffee_bean", .price = 2500, .season = spring},
			{.id = "melon_seeds", .price = 80, .season = summer},
			{.id = "tomato_seeds", .price = 50, .season = summer},
			{.id = "blueberry_seeds", .price = 80, .season = summer},
			{.id = "pepper_seeds", .price = 40, .season = summer},
			{.id = "wheat_seeds", .price = 10, .season = summer},
			{.id = "radish_seeds", .price = 40, .season = summer},
			{.id = "poppy_seeds", .price = 100, .season = summer},
			{.id = "spangle_seeds", .price = 50, .season = summer},
			{.id = "hops_starter", .price = 60, .season = summer},
			{.id = "corn_seeds", .price = 150, .season = summer},
			{.id = "sunflower_seeds", .price = 200, .season = summer},
			{.id = "red_cabbage_seeds", .price = 100, .season = summer},
			{.id = "starfruit_seeds", .price = 400, .season = summer},
			{.id = "coffee_bean", .price = 2500, .season = summer},
			{.id = "pumpkin_seeds", .price = 100, .season = fall},
			{.id = "eggplant_seeds", .price = 20, .season = fall},
			{.id = "cranberry_seeds", .price = 240, .season = fall},
			{.id = "yam_seeds", .price = 60, .season = fall},
			{.id = "grape_starter", .price = 60, .season = fall},
			{.id = "bok_choy_seeds", .price = 50, .season = fall},
			{.id = "amaranth_seeds", .price = 70, .season = fall},
			{.id = "artichoke_seeds", .price = 30, .season = fall},
			{.id = "beet_seeds", .price = 20, .season = fall},
			{.id = "fairy_seeds", .price = 200, .season = fall},
			{.id = "wheat_seeds", .price = 10, .season = fall},
			{.id = "corn_seeds", .price = 150, .season = fall},
			{.id = "sunflower_seeds", .price = 200, .season = fall},
			{.id = "cherry_sapling", .price = 3400},
			{.id = "apricot_sapling", .price = 2000},
			{.id = "orange_sapling", .price = 4000},
			{.id = "peach_sapling", .price = 6000},
			{.id = "pomegranate_sapling", .price = 6000},
			{.id = "apple_sapling", .price = 4000},
			{.id = "sugar", .price = 100},
			{.id = "wheat_flour", .price = 100},
			{.id = "rice", .price = 200},
			{.id = "oil", .price = 200},
			{.id = "vinegar", .price = 200},
			{.id = "basic_fertilizer", .price = 100},
			{.id = "quality_fertilizer", .price = 150},
			{.id = "basic_retaining_soil", .price = 100},
			{.id = "quality_retaining_soil", .price = 150},
			{.id = "speed_gro", .price = 100},
			{.id = "deluxe_speed_gro", .price = 150},
			{.id = "grass_starter", .price = 100},
			{.id = "bouquet", .price = 200, .hearts_any = 8},
			{.id = "backpack", .price = 2000, .once = true, .special = Service::backpack24},
			{.id = "backpack", .price = 10000, .once = true, .after = "backpack24", .special = Service::backpack36},
			{.id = "vegetable_medley", .price = 300, .recipe = true},
			{.id = "red_plate", .price = 400, .recipe = true},
			{.id = "eggplant_parmesan", .price = 400, .recipe = true},
			{.id = "artichoke_dip", .price = 300, .recipe = true},
			{.id = "garden_pot", .price = 1000, .recipe = true},
		}},
	{.id = "smithy", .owner = "cheolmin", .map = "smithy", .counter = "smithy_counter", .hours = {900, 1600},
		.buys = {ore, bar, gem, mineral, geode, resource},
		.stock = {
			{.id = "copper_ore", .price = 75},
			{.id = "iron_ore", .price = 150},
			{.id = "gold_ore", .price = 400},
			{.id = "coal", .price = 150},
			{.id = "service_geode", .price = GEODE_FEE, .special = Service::geode},
			{.id = "service_tool_upgrade", .special = Service::tool_upgrade},
		}},
	{.id = "carpenter", .owner = "dasom", .map = "carpenter", .counter = "carpenter_counter", .hours = {900, 1700}, .closed = {Weekday::tue},
		.buys = {resource, furniture, decor},
		.stock = {
			{.id = "wood", .price = 10},
			{.id = "stone", .price = 20},
			{.id = "hardwood", .price = 50, .flag = "bridge_quarry"},
			{.id = "service_build", .special = Service::build},
			{.id = "service_house_upgrade", .special = Service::house_upgrade},
			{.id = "oak_chair", .price = 350},
			{.id = "stool", .price = 150},
			{.id = "bench", .price = 400},
			{.id = "wood_table", .price = 500},
			{.id = "round_table", .price = 700},
			{.id = "green_sofa", .price = 1200},
			{.id = "red_armchair", .price = 1000},
			{.id = "bookcase", .price = 1200},
			{.id = "wall_shelf", .price = 300},
			{.id = "dresser", .price = 900},
			{.id = "single_bed", .price = 500},
			{.id = "double_bed", .price = 2000},
			{.id = "small_plant", .price = 150},
			{.id = "large_plant", .price = 400},
			{.id = "fern", .price = 250},
			{.id = "floor_lamp", .price = 500},
			{.id = "table_lamp", .price = 350},
			{.id = "candles", .price = 250},
			{.id = "stone_fireplace", .price = 1500},
			{.id = "red_rug", .price = 800},
			{.id = "blue_rug", .price = 800},
			{.id = "round_rug", .price = 600},
			{.id = "landscape_painting", .price = 1000},
			{.id = "flower_painting", .price = 1000},
			{.id = "star_painting", .price = 1500},
			{.id = "wall_clock", .price = 600},
			{.id = "aquarium", .price = 2500},
			{.id = "piano", .price = 5000},
			{.id = "globe", .price = 800},
			{.id = "cat_bed", .price = 400},
			{.id = "wood_crate", .price = 150},
			{.id = "pumpkin_decor", .price = 300, .season = fall},
			{.id = "snowman", .price = 500, .season = winter},
			{.id = "wallpaper_1", .price = 100},
			{.id = "wallpaper_2", .price = 100},
			{.id = "wallpaper_3", .price = 100},
			{.id = "wallpaper_4", .price = 100},
			{.id = "wallpaper_5", .price = 150},
			{.id = "wallpaper_6", .price = 150},
			{.id = "wallpaper_7", .price = 200},
			{.id = "wallpaper_8", .price = 200},
			{.id = "flooring_1", .price = 100},
			{.id = "flooring_2", .price = 100},
			{.id = "flooring_3", .price = 100},
			{.id = "flooring_4", .price = 100},
			{.id = "flooring_5", .price = 150},
			{.id = "flooring_6", .price = 150},
			{.id = "flooring_7", .price = 200},
			{.id = "flooring_8", .price = 200},
			{.id = "stepping_stone_path", .price = 100, .recipe = true},
			{.id = "straw_floor", .price = 200, .recipe = true},
			{.id = "crystal_path", .price = 500, .recipe = true},
		}},
	{.id = "fishshop", .owner = "gichun", .map = "fishshop", .counter = "fishshop_counter", .hours = {900, 1700},
		.buys = {fish, crustacean, trash, bait, tackle},
		.stock = {
			{.id = "rod_training", .price = 25},
			{.id = "rod_bamboo", .price = 500},
			{.id = "rod_fiberglass", .price = 1800, .skill = Skill::fishing, .min_level = 2},
			{.id = "rod_iridium", .price = 7500, .skill = Skill::fishing, .min_level = 6},
			{.id = "bait", .price = 5},
			{.id = "crab_pot", .price = 1500, .skill = Skill::fishing, .min_level = 3},
			{.id = "spinner", .price = 500, .skill = Skill::fishing, .min_level = 6},
			{.id = "trap_bobber", .price = 500, .skill = Skill::fishing, .min_level = 6},
			{.id = "lead_bobber", .price = 200, .skill = Skill::fishing, .min_level = 6},
			{.id = "cork_bobber", .price = 750, .skill = Skill::fishing, .min_level = 7},
			{.id = "treasure_hunter", .price = 750, .skill = Skill::fishing, .min_level = 7},
			{.id = "sea_pendant", .price = 5000, .hearts_any = 10, .weather = Weather::rain},
			{.id = "escargot", .price = 400, .recipe = true},
			{.id = "lobster_bisque", .price = 1000, .recipe = true},
		}},
	{.id = "ranch", .owner = "sunrye", .map = "ranch", .counter = "ranch_counter", .hours = {900, 1600}, .closed = {Weekday::mon, Weekday::tue},
		.buys = {animal, artisan},
		.stock = {
			{.id = "hay", .price = 50},
			{.id = "milk_pail", .price = 1000},
			{.id = "shears", .price = 1000},
			{.id = "heater", .price = 2000},
			{.id = "auto_grabber", .price = 25000},
			{.id = "service_animals", .special = Service::animals},
			{.id = "rice_pudding", .price = 300, .recipe = true},
			{.id = "ice_cream", .price = 300, .recipe = true},
		}},
	{.id = "travel_cart", .map = "forest", .hours = {600, 2000}, .closed = {Weekday::mon, Weekday::tue, Weekday::wed, Weekday::thu, Weekday::sat}},
	{.id = "tavern", .owner = "dusik", .map = "tavern", .counter = "tavern_bar", .hours = {1200, 2400},
		.buys = {cooking, artisan},
		.stock = {
			{.id = "beer", .price = 400},
			{.id = "coffee", .price = 300},
			{.id = "pizza", .price = 600},
			{.id = "spaghetti", .price = 240},
			{.id = "cookie", .price = 140},
			{.id = "salad", .price = 220},
			{.id = "bread", .price = 120},
			{.id = "hashbrowns", .price = 50, .recipe = true},
			{.id = "bread", .price = 100, .recipe = true},
			{.id = "pancakes", .price = 100, .recipe = true},
			{.id = "tortilla", .price = 100, .recipe = true},
			{.id = "pizza", .price = 150, .recipe = true},
			{.id = "bibimbap", .price = 250, .recipe = true},
			{.id = "maki_roll", .price = 300, .recipe = true},
			{.id = "bruschetta", .price = 300, .recipe = true},
		}},
	{.id = "guild", .owner = "captain", .map = "guild", .counter = "guild_counter", .hours = {1400, 2600},
		.buys = {monster, weapon, ring, gem},
		.stock = {
			{.id = "wooden_blade", .price = 250},
			{.id = "silver_saber", .price = 750, .min_floor = 20},
			{.id = "cutlass", .price = 1500, .min_floor = 40},
			{.id = "claymore", .price = 2000, .min_floor = 60},
			{.id = "wicked_kris", .price = 5000, .min_floor = 80},
			{.id = "lava_katana", .price = 25000, .min_floor = 120},
			{.id = "small_glow_ring", .price = 100},
			{.id = "glow_ring", .price = 500, .min_floor = 40},
			{.id = "topaz_ring", .price = 1000, .min_floor = 40},
			{.id = "jade_ring", .price = 1500, .min_floor = 60},
			{.id = "emerald_ring", .price = 1500, .min_floor = 80},
			{.id = "ruby_ring", .price = 1500, .min_floor = 80},
			{.id = "cherry_bomb", .price = 300, .min_floor = 10},
			{.id = "bomb", .price = 600, .min_floor = 40},
			{.id = "mega_bomb", .price = 800, .min_floor = 80},
		}},
	{.id = "tower", .owner = "mir", .map = "tower", .counter = "tower_study", .hours = {600, 2600},
		.buys = {mineral, gem, monster, artifact},
		.stock = {
			{.id = "rare_seed", .price = 1000},
			{.id = "solar_essence", .price = 80},
			{.id = "void_essence", .price = 100},
			{.id = "witch_hat_item", .price = 5000},
			{.id = "pale_broth", .price = 500, .recipe = true},
		}},
	{.id = "clinic", .owner = "jihoo", .map = "clinic", .counter = "clinic_desk", .hours = {900, 1500}, .closed = {Weekday::wed},
		.stock = {
			{.id = "energy_tonic", .price = 1000},
			{.id = "muscle_remedy", .price = 1000},
		}},
	{.id = "fest_egg_hunt", .owner = "manseok", .map = "town", .counter = "town_square", .hours = {900, 1400}, .festival = "egg_hunt",
		.stock = {
			{.id = "strawberry_seeds", .price = 100},
			{.id = "straw_hat", .price = 1000},
			{.id = "small_plant", .price = 150},
		}},
	{.id = "fest_flower_dance", .owner = "manseok", .map = "forest", .counter = "flower_meadow", .hours = {900, 1400}, .festival = "flower_dance",
		.stock = {
			{.id = "flower_crown", .price = 1000},
			{.id = "flower_painting", .price = 1000},
			{.id = "tub_o_flowers", .price = 2000, .recipe = true},
		}},
	{.id = "fest_luau", .owner = "manseok", .map = "beach", .counter = "beach_center", .hours = {900, 1400}, .festival = "luau",
		.stock = {
			{.id = "aquarium", .price = 2500},
			{.id = "spicy_eel", .price = 800, .recipe = true},
		}},
	{.id = "fest_jelly_night", .owner = "manseok", .map = "beach", .counter = "beach_pier", .hours = {2200, 2400}, .festival = "jelly_night",
		.stock = {
			{.id = "star_painting", .price = 1500},
			{.id = "candles", .price = 250},
		}},
	{.id = "fest_harvest_fair", .owner = "dubong", .map = "town", .counter = "town_square", .hours = {900, 1500}, .festival = "harvest_fair",
		.stock = {
			{.id = "stardrop", .price = 2000, .once = true, .currency = "star_token"},
			{.id = "cowboy_hat", .price = 400, .currency = "star_token"},
			{.id = "pumpkin_decor", .price = 100, .currency = "star_token"},
			{.id = "autumns_bounty", .price = 800, .recipe = true},
		}},
	{.id = "fest_spirit_eve", .owner = "manseok", .map = "town", .counter = "town_square", .hours = {2200, 2400}, .festival = "spirit_eve",
		.stock = {
			{.id = "pumpkin_decor", .price = 300},
			{.id = "jack_o_lantern", .price = 2000, .recipe = true},
			{.id = "pumpkin_soup", .price = 500, .recipe = true},
		}},
	{.id = "fest_ice_festival", .owner = "manseok", .map = "forest", .counter = "forest_pond", .hours = {900, 1400}, .festival = "ice_festival",
		.stock = {
			{.id = "winter_beanie", .price = 800},
			{.id = "snowman", .price = 500},
			{.id = "hotteok", .price = 400, .recipe = true},
			{.id = "roasted_hazelnuts", .price = 300, .recipe = true},
		}},
	{.id = "fest_star_feast", .owner = "manseok", .map = "town", .counter = "town_square", .hours = {900, 1400}, .festival = "star_feast",
		.stock = {
			{.id = "candles", .price = 250},
			{.id = "stuffing", .price = 500, .recipe = true},
			{.id = "plum_pudding", .price = 500, .recipe = true},
		}},
};
// clang-format on
constexpr auto places = places_of(rows);

// Each condition can only rule a row out, so a row is offered when it passes them all. Price isn't
// among them: a row the shopper can't afford is still offered.
bool offered(const StockRow& row, const Shopper& shopper) {
	// Looks for the exact text in the shopper's list of single purchases. It serves both to hide a
	// row already bought and to unlock the row that follows it, so both must use the same keys.
	const auto bought = [&](std::string_view key) {
		return std::find(shopper.bought_once.begin(), shopper.bought_once.end(), key) != shopper.bought_once.end();
	};
	// A row holds one season at most, so goods sold in two have two rows: coffee_bean is listed
	// for spring and again for summer. Just one of them passes in either season, and neither in
	// fall or winter. A row without a season passes all year.
	if (row.season && *row.season != shopper.season) return false;
	// The match is exact: sea_pendant asks for rain, and a storm is a different value, so it isn't
	// offered then.
	if (row.weather && *row.weather != shopper.weather) return false;
	// Both limits are inclusive. silver_saber needs floor 20: a deepest floor of 19 hides it, 20
	// shows it. bouquet needs 8 hearts, compared with the shopper's single max_hearts figure, so
	// it doesn't matter here which villager they belong to.
	if (shopper.deepest_floor < row.min_floor || shopper.max_hearts < row.hearts_any) return false;
	// The empty test comes first so that rows without a flag never reach the lookup. hardwood
	// stays hidden until bridge_quarry is set. The conversion is written out because a string_view
	// doesn't turn into a std::string by itself.
	if (!row.flag.empty() && !shopper.flags.get(std::string(row.flag))) return false;
	// The level itself is enough: rod_fiberglass asks for fishing 2, so level 1 hides it and level
	// 2 shows it.
	if (shopper.levels.get(row.skill) < row.min_level) return false;
	// Asks by once_key and not by id, since the two backpack rows share an id. By id, buying the
	// first would hide the second as well.
	if (row.once && bought(shops::once_key(row))) return false;
	// Makes a chain of purchases. With nothing bought, the first backpack row passes and the
	// second waits for "backpack24". Once that key is in the list, the first is hidden by its own
	// once and the second appears; when the second is bought too, neither is left. The text in
	// after must therefore equal the once_key of the earlier row, and that row must be one whose
	// purchase gets recorded.
	return row.after.empty() || bought(row.after);
}
}

// constinit makes the build fail if the table can't be set up at compile time. That way no other
// file's static setup can run before it is ready.
constinit const Table<Shop> SHOPS(rows, places);

// Goes by weekday and hours alone. A shop's festival plays no part: fest_luau gives true at 1000
// on any weekday, so the caller must find out by other means whether the festival is on.
bool shops::is_open(std::string_view id, Weekday weekday, int64_t time) {
	const Shop* shop = SHOPS.find(id);
	// The null test must stay first, as it turns an unknown id into "closed" before the pointer is
	// used. The closing time is excluded: the smithy is open at 900 and at 1550, but not at 1600.
	// Hours run on past midnight, so the guild, open until 2600, needs one in the morning given as
	// 2500; 100 would fall below its opening time of 1400.
	return shop && !has(shop->closed, weekday) && time >= shop->hours.min && time < shop->hours.max;
}

// Gives copies of the rows in the order of the shop's stock. They are a snapshot: a row bought
// once stays in a result fetched earlier.
std::vector<StockRow> shops::stock_for(std::string_view shop, const Shopper& shopper) {
	// The cart's row in the table has no stock of its own; its goods come with the Shopper. They
	// are handed back as they are, without passing through offered, so whoever fills travel_stock
	// decides what is in it.
	if (shop == "travel_cart") return shopper.travel_stock;
	std::vector<StockRow> stock;
	// An id can turn up twice in the result. The tavern has bread as a dish for 120 and as a
	// recipe for 100, and both rows pass. Code that handles a sale should keep hold of the row, as
	// the id alone doesn't tell them apart.
	for (const StockRow& row: SHOPS[shop].stock)
		if (offered(row, shopper)) stock.push_back(row);
	return stock;
}

// Tells whether the shop takes this item from the player. What it has in stock makes no
// difference, and neither do its opening hours.
bool shops::buys(std::string_view shop, std::string_view id) {
	const Item& item = ITEMS[id];
	// The price is the item's own, not that of a stock row. An item priced at 0 is refused
	// everywhere, even where its category is listed. A shop whose row lists no categories, such as
	// the clinic or a festival stall, takes nothing.
	return item.price > 0 && has(SHOPS[shop].buys, item.cat);
}

// The key that bought_once must hold for a row to count as bought. Code that records a purchase
// has to use this function too, or offered won't find the entry and the row stays on sale.
std::string_view shops::once_key(const StockRow& row) {
	// A plain item goes by its id, so stardrop is remembered as "stardrop". A service goes by its
	// own text, which keeps the two backpack rows apart. Changing what to_text gives for a service
	// would break the after texts that name it, and any key already stored.
	return row.special == Service::none ? row.id : to_text(row.special);
}

// Finds the stall of a festival, as "luau" leads to "fest_luau". The rows give each festival one
// stall at most; with a second, the first one found would win.
std::string_view shops::festival_shop(std::string_view festival) {
	// Goes through the shops one by one, because the festival is not the id that find works with.
	// Ordinary shops have an empty festival, so without the empty test a day with no festival
	// would match one of them.
	for (const Shop& shop: SHOPS)
		if (!festival.empty() && shop.festival == festival) return shop.id;
	// Empty stands for no stall, so callers should test for it before looking the result up in
	// SHOPS.
	return "";
}

// The travel_cart row names no owner, so the look of its keeper is put together here. It is the
// same at each call, and whatever isn't set below keeps the default of Look.
Look shops::cart_keeper() {
	Look look;
	// Colours are written as six hex digits without a leading #, here and below.
	look.skin = "c68642";
	look.hair = "d8d0c0";
	look.hair_style = HairStyle::curly;
	look.shirt = "7b4a8c";
	look.pants = "4a3a2a";
	look.hat = Hat::beret;
	look.beard = Beard::full;
	look.glasses = true;
	return look;
}
