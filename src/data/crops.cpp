/*
 * Holds the rows of crops, fruit trees, wild trees and fertilisers, publishes each set as a
 * constant table, and answers how long a crop takes and whether a season suits it. Crops and
 * fertilisers are written by field name, so a field left out keeps the default of its struct; the
 * trees are written by position and must follow the field order. The functions look the crop up in
 * CROPS on each call and keep no state. days_with_speedup starts from the total of days_to_mature,
 * so a change to a crop's phases reaches both.
 */
#include "data/crops.h"

#include "base/rounding.h"

#include <algorithm>

namespace {
using enum Season;
using enum CropStyle;

// clang-format off
constexpr CropKind rows[] = {
	{.id = "parsnip", .seed = "parsnip_seeds", .seasons = {spring}, .phases = {1, 1, 1, 1},
		.look = {rosette, "6f9a4a", 0.35, 0.8}},
	{.id = "green_bean", .seed = "bean_starter", .seasons = {spring}, .phases = {1, 1, 1, 3, 4}, .regrow = 3, .trellis = true,
		.look = {vine, "5f9444", 1.5, 0.6}},
	{.id = "cauliflower", .seed = "cauliflower_seeds", .seasons = {spring}, .phases = {1, 2, 4, 4, 1}, .giant = true,
		.look = {rosette, "86ad6a", 0.45, 1}},
	{.id = "potato", .seed = "potato_seeds", .seasons = {spring}, .phases = {1, 1, 1, 2, 1}, .extra = 0.2,
		.look = {tuber, "6c9a48", 0.45, 0.8}},
	{.id = "tulip", .seed = "tulip_bulb", .seasons = {spring}, .phases = {1, 1, 2, 2}, .flower = true,
		.look = {flower, "70a35a", 0.45, 0.8}},
	{.id = "kale", .seed = "kale_seeds", .seasons = {spring}, .phases = {1, 2, 2, 1}, .scythe = true,
		.look = {rosette, "4f8060", 0.45, 0.9}},
	{.id = "blue_jazz", .seed = "jazz_seeds", .seasons = {spring}, .phases = {1, 2, 2, 2}, .flower = true,
		.look = {flower, "6aa05a", 0.5, 0.8}},
	{.id = "garlic", .seed = "garlic_seeds", .seasons = {spring}, .phases = {1, 1, 1, 1},
		.look = {tuber, "8db870", 0.4, 0.7}},
	{.id = "strawberry", .seed = "strawberry_seeds", .seasons = {spring}, .phases = {1, 1, 2, 2, 2}, .regrow = 4, .extra = 0.02,
		.look = {berry_bush, "5c9448", 0.3, 0.6}},
	{.id = "rhubarb", .seed = "rhubarb_seeds", .seasons = {spring}, .phases = {2, 2, 2, 3, 4},
		.look = {bushy, "5e9444", 0.6, 0.9}},
	{.id = "melon", .seed = "melon_seeds", .seasons = {summer}, .phases = {1, 2, 3, 3, 3}, .giant = true,
		.look = {ground, "6a9c4a", 0.35, 1.1}},
	{.id = "tomato", .seed = "tomato_seeds", .seasons = {summer}, .phases = {2, 2, 2, 2, 3}, .regrow = 4, .extra = 0.05,
		.look = {fruiting, "5d8f45", 0.9, 0.7}},
	{.id = "blueberry", .seed = "blueberry_seeds", .seasons = {summer}, .phases = {1, 3, 3, 4, 2}, .regrow = 4, .yield = {3, 3}, .extra = 0.02,
		.look = {berry_bush, "4f8a4c", 0.7, 0.5}},
	{.id = "hot_pepper", .seed = "pepper_seeds", .seasons = {summer}, .phases = {1, 1, 1, 1, 1}, .regrow = 3, .extra = 0.03,
		.look = {fruiting, "5a9444", 0.6, 0.6}},
	{.id = "wheat", .seed = "wheat_seeds", .seasons = {summer, fall}, .phases = {1, 1, 1, 1}, .scythe = true, .bonus = {"hay", 0.4, {1, 1}},
		.look = {stalk, "a8b45c", 0.85, 0.7}},
	{.id = "radish", .seed = "radish_seeds", .seasons = {summer}, .phases = {2, 1, 2, 1},
		.look = {tuber, "6fa052", 0.35, 0.8}},
	{.id = "poppy", .seed = "poppy_seeds", .seasons = {summer}, .phases = {1, 2, 2, 2}, .flower = true,
		.look = {flower, "6d9a50", 0.55, 0.9}},
	{.id = "summer_spangle", .seed = "spangle_seeds", .seasons = {summer}, .phases = {1, 2, 3, 2}, .flower = true,
		.look = {flower, "6ea556", 0.5, 0.8}},
	{.id = "hops", .seed = "hops_starter", .seasons = {summer}, .phases = {1, 1, 2, 3, 4}, .regrow = 1, .trellis = true,
		.look = {vine, "69a64a", 1.6, 0.5}},
	{.id = "corn", .seed = "corn_seeds", .seasons = {summer, fall}, .phases = {2, 3, 3, 3, 3}, .regrow = 4,
		.look = {stalk, "76a843", 1.6, 0.8}},
	{.id = "sunflower", .seed = "sunflower_seeds", .seasons = {summer, fall}, .phases = {1, 2, 3, 2}, .flower = true, .bonus = {"sunflower_seeds", 1, {0, 2}},
		.look = {stalk, "6a9a3e", 1.5, 1}},
	{.id = "red_cabbage", .seed = "red_cabbage_seeds", .seasons = {summer}, .phases = {2, 1, 2, 2, 2},
		.look = {rosette, "8a6a9a", 0.45, 1}},
	{.id = "starfruit", .seed = "starfruit_seeds", .seasons = {summer}, .phases = {2, 3, 2, 3, 3},
		.look = {bushy, "5f9a52", 0.7, 0.9}},
	{.id = "coffee_bean", .seed = "coffee_bean", .seasons = {spring, summer}, .phases = {1, 2, 2, 3, 2}, .regrow = 2, .yield = {4, 4}, .extra = 0.02,
		.look = {berry_bush, "3f7a45", 0.9, 0.4}},
	{.id = "pumpkin", .seed = "pumpkin_seeds", .seasons = {fall}, .phases = {1, 2, 3, 4, 3}, .giant = true,
		.look = {ground, "6a9a44", 0.4, 1.2}},
	{.id = "eggplant", .seed = "eggplant_seeds", .seasons = {fall}, .phases = {1, 1, 1, 1, 1}, .regrow = 5, .extra = 0.002,
		.look = {fruiting, "587f48", 0.8, 0.8}},
	{.id = "cranberries", .seed = "cranberry_seeds", .seasons = {fall}, .phases = {1, 2, 1, 1, 2}, .regrow = 5, .yield = {2, 2}, .extra = 0.1,
		.look = {berry_bush, "5d8a3e", 0.45, 0.5}},
	{.id = "yam", .seed = "yam_seeds", .seasons = {fall}, .phases = {1, 3, 3, 3},
		.look = {tuber, "6a9440", 0.4, 0.9}},
	{.id = "grape", .seed = "grape_starter", .seasons = {fall}, .phases = {1, 1, 2, 3, 3}, .regrow = 3, .trellis = true,
		.look = {vine, "5f9440", 1.5, 0.7}},
	{.id = "bok_choy", .seed = "bok_choy_seeds", .seasons = {fall}, .phases = {1, 1, 1, 1},
		.look = {rosette, "7cb35a", 0.4, 0.9}},
	{.id = "amaranth", .seed = "amaranth_seeds", .seasons = {fall}, .phases = {1, 2, 2, 2}, .scythe = true,
		.look = {stalk, "6e8f4a", 1.2, 0.8}},
	{.id = "artichoke", .seed = "artichoke_seeds", .seasons = {fall}, .phases = {2, 2, 1, 2, 1},
		.look = {bushy, "7f9f8a", 0.8, 0.9}},
	{.id = "beet", .seed = "beet_seeds", .seasons = {fall}, .phases = {1, 1, 2, 2},
		.look = {tuber, "5e8a4a", 0.35, 0.8}},
	{.id = "fairy_rose", .seed = "fairy_seeds", .seasons = {fall}, .phases = {1, 4, 4, 3}, .flower = true,
		.look = {flower, "5f9a5a", 0.6, 0.9}},
	{.id = "sweet_gem_berry", .seed = "rare_seed", .seasons = {fall}, .phases = {2, 4, 6, 6, 6},
		.look = {bushy, "4a7a5a", 0.9, 1}},
	{.id = "ancient_fruit", .seed = "ancient_seeds", .seasons = {spring, summer, fall}, .phases = {2, 7, 7, 7, 5}, .regrow = 7,
		.look = {bushy, "3f8a6a", 1.1, 0.7}},
	{.id = "wild_spring", .seed = "spring_seeds", .seasons = {spring}, .phases = {1, 2, 2, 2}, .yields_from = {"wild_horseradish", "daffodil", "leek", "dandelion"},
		.look = {rosette, "7a9a4a", 0.35, 0.8}},
	{.id = "wild_summer", .seed = "summer_seeds", .seasons = {summer}, .phases = {1, 2, 2, 2}, .yields_from = {"spice_berry", "grape", "sweet_pea"},
		.look = {rosette, "6f9c48", 0.4, 0.8}},
	{.id = "wild_fall", .seed = "fall_seeds", .seasons = {fall}, .phases = {1, 2, 2, 2}, .yields_from = {"common_mushroom", "wild_plum", "hazelnut", "blackberry"},
		.look = {rosette, "8a9446", 0.4, 0.8}},
	{.id = "wild_winter", .seed = "winter_seeds", .seasons = {winter}, .phases = {1, 2, 2, 2}, .yields_from = {"winter_root", "crystal_fruit", "snow_yam", "crocus"},
		.look = {rosette, "7f9a82", 0.3, 0.8}},
};
// clang-format on

constexpr FruitTreeKind fruit_trees[] = {
	{"cherry", "cherry_sapling", "cherry", spring},
	{"apricot", "apricot_sapling", "apricot", spring},
	{"orange", "orange_sapling", "orange", summer},
	{"peach", "peach_sapling", "peach", summer},
	{"pomegranate", "pomegranate_sapling", "pomegranate", fall},
	{"apple", "apple_sapling", "apple", fall},
};

// The number is tap_days. The rows stop there, so the three trees share the default grow_chance of
// 0.2; a tree that grows faster or slower needs a fifth value.
constexpr WildTreeKind wild_trees[] = {
	{"oak", "acorn", "oak_resin", 7},
	{"maple", "maple_seed", "maple_syrup", 9},
	{"pine", "pine_cone", "pine_tar", 5},
};

// Each row sets one effect and leaves the other two at 0. The units differ: speed is a whole
// percentage, as days_with_speedup takes it, while stays_wet is a chance between 0 and 1. So 25
// saves a quarter of the nights before rounding, and 0.33 keeps the soil wet on about one night in
// three.
constexpr Fertiliser fertilisers[] = {
	{.id = "basic_fertilizer", .quality = 1},
	{.id = "quality_fertilizer", .quality = 2},
	{.id = "deluxe_fertilizer", .quality = 3},
	{.id = "speed_gro", .speed = 10},
	{.id = "deluxe_speed_gro", .speed = 25},
	{.id = "basic_retaining_soil", .stays_wet = 0.33},
	{.id = "quality_retaining_soil", .stays_wet = 0.66},
};

// These are computed by the compiler from the arrays above, so a row can be added without touching
// them. Each one describes a single array and has to be paired with that same array in the tables
// below.
constexpr auto places = places_of(rows);
constexpr auto fruit_places = places_of(fruit_trees);
constexpr auto wild_places = places_of(wild_trees);
constexpr auto fertiliser_places = places_of(fertilisers);
}

// With constinit the build fails if a table cannot be set up at compile time, so the initialisers
// of other globals may already look things up here. The rows and places stay private to this file;
// the tables are reachable from outside through the extern declarations in the header.
constinit const Table<CropKind> CROPS(rows, places);
constinit const Table<FruitTreeKind> FRUIT_TREES(fruit_trees, fruit_places);
constinit const Table<WildTreeKind> WILD_TREES(wild_trees, wild_places);
constinit const Table<Fertiliser> FERTILISERS(fertilisers, fertiliser_places);

// Adds up the nights of the growing phases: cauliflower takes 1 + 2 + 4 + 4 + 1 = 12. The nights
// of regrow are not counted, so for a crop that bears again this is the time to its first harvest.
// An unknown crop has no phases and gives 0.
int64_t crops::days_to_mature(std::string_view crop) {
	int64_t days = 0;
	for (const int phase: CROPS[crop].phases) days += phase;
	return days;
}

int64_t crops::days_with_speedup(std::string_view crop, int64_t percent) {
	const int64_t days = days_to_mature(crop);
	// The saving is rounded up to whole nights. Cauliflower needs 12: at 10 percent it saves 1.2,
	// hence 2, and takes 10; at 25 percent it saves exactly 3 and takes 9. The lower limit of 1
	// keeps a large percentage from bringing the total to 0 or below. The test for days comes
	// first, since that limit would otherwise turn the 0 of an unknown crop into 1.
	return days > 0 ? std::max<int64_t>(1, days - round_up(days * percent, 100)) : 0;
}

// An empty list of seasons means no season at all here, which is what makes an unknown crop answer
// false. The rows of FISH read an empty list the other way, as the whole year.
bool crops::in_season(std::string_view crop, Season season) { return has(CROPS[crop].seasons, season); }
