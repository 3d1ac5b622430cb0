/*
 * Holds the weighted tables that chance draws from, and answers the questions asked of them.
 * Opening a geode and recycling trash go the same way: the id finds a row, roll draws one entry by
 * weight and then a count within its range. Dug-up spots differ, as artifact_table only puts
 * together the entries for a map and season and leaves the draw to the caller. Forage has no
 * weights, just one list for each season. The tables are constant and made at compile time; the
 * only state that changes is the Rng handed in.
 */
#include "data/loot.h"

namespace {
// One map's digging odds. The ids are views of string literals, so copied entries stay valid for
// as long as the program runs.
struct ArtifactSpot {
	std::string_view id;     // map
	// Weights count against the sum of the row, so the winter entries make the others rarer. Town
	// adds up to 60 without them and to 80 with them: clay falls from 30 in 60 to 30 in 80, and
	// winter_root comes 10 times in 80.
	List<Loot> all, winter;  // winter: added then
};

struct Forage {
	std::string_view id;  // map
	// Indexed by int(season), so the lists must stand in the order of Season's values: value 0
	// takes the first list, value 3 the fourth. An item that grows in more than one season is
	// written in each of those lists, as clam is on the beach.
	List<std::string_view> by_season[4];
};

// clang-format off
constexpr LootTable geodes[] = {
	{"geode", {{"stone", 12, {1, 5}}, {"clay", 10, {1, 3}}, {"copper_ore", 10, {3, 5}}, {"iron_ore", 6, {3, 5}}, {"coal", 6, {1, 3}}, {"gold_ore", 2, {1, 3}}, {"earth_crystal", 8}, {"quartz", 8}, {"alamite", 3}, {"calcite", 3}, {"celestine", 3}, {"geminite", 3}, {"granite", 3}, {"jagoite", 3}, {"limestone", 3}, {"malachite", 3}, {"mudstone", 3}, {"sandstone", 3}, {"slate", 3}, {"thunder_egg", 2}}},
	{"frozen_geode", {{"stone", 10, {1, 5}}, {"clay", 8, {1, 3}}, {"copper_ore", 6, {3, 5}}, {"iron_ore", 10, {3, 5}}, {"coal", 6, {1, 3}}, {"gold_ore", 4, {1, 3}}, {"frozen_tear", 8}, {"quartz", 6}, {"fairy_stone", 3}, {"marble", 4}, {"opal", 3}, {"pyrite", 4}, {"soapstone", 4}, {"celestine", 2}, {"geminite", 2}}},
	{"magma_geode", {{"stone", 8, {1, 5}}, {"clay", 6, {1, 3}}, {"iron_ore", 8, {3, 5}}, {"gold_ore", 8, {3, 5}}, {"coal", 6, {1, 3}}, {"iridium_ore", 1, {1, 2}}, {"fire_quartz", 8}, {"quartz", 4}, {"basalt", 4}, {"bixite", 3}, {"fire_opal", 3}, {"jasper", 4}, {"lemon_stone", 3}, {"neptunite", 3}, {"obsidian", 4}, {"star_shards", 2}, {"tigerseye", 3}}},
	{"omni_geode", {{"stone", 6, {1, 5}}, {"clay", 4, {1, 3}}, {"copper_ore", 4, {3, 5}}, {"iron_ore", 4, {3, 5}}, {"gold_ore", 4, {3, 5}}, {"iridium_ore", 1, {1, 2}}, {"coal", 4, {1, 3}}, {"earth_crystal", 4}, {"frozen_tear", 4}, {"fire_quartz", 4}, {"quartz", 4}, {"alamite", 2}, {"bixite", 2}, {"calcite", 2}, {"celestine", 2}, {"geminite", 2}, {"granite", 2}, {"jasper", 2}, {"limestone", 2}, {"malachite", 2}, {"marble", 2}, {"mudstone", 2}, {"obsidian", 2}, {"opal", 2}, {"pyrite", 2}, {"sandstone", 2}, {"slate", 2}, {"fairy_stone", 2}, {"thunder_egg", 2}, {"star_shards", 2}, {"soapstone", 2}, {"basalt", 2}, {"lemon_stone", 2}, {"fire_opal", 2}, {"neptunite", 2}, {"jagoite", 2}, {"tigerseye", 2}, {"prismatic_shard", 1}}},
};

constexpr ArtifactSpot artifact_spots[] = {
	{.id = "farm", .all = {{"clay", 30, {1, 2}}, {"mixed_seeds", 12, {1, 3}}, {"stone", 10, {1, 3}}, {"arrowhead", 3}, {"ancient_doll", 2}, {"chipped_amphora", 2}, {"prehistoric_handaxe", 2}, {"rusty_spoon", 2}, {"ancient_seed", 1}}, .winter = {{"winter_root", 20}, {"snow_yam", 20}}},
	{.id = "town", .all = {{"clay", 30, {1, 2}}, {"stone", 10, {1, 3}}, {"chicken_statue", 3}, {"rusty_spoon", 4}, {"rusty_cog", 3}, {"chipped_amphora", 3}, {"glass_shards", 4}, {"ancient_sword", 1}, {"golden_relic", 1}, {"ornamental_fan", 1}}, .winter = {{"winter_root", 10}, {"snow_yam", 10}}},
	{.id = "beach", .all = {{"clay", 20, {1, 2}}, {"stone", 5, {1, 3}}, {"dried_starfish", 5}, {"anchor", 3}, {"glass_shards", 5}, {"nautilus_fossil", 3}, {"chewing_stick", 2}, {"ornamental_fan", 2}, {"rare_disc", 1}}, .winter = {{"winter_root", 8}, {"snow_yam", 8}}},
	{.id = "forest", .all = {{"clay", 30, {1, 2}}, {"stone", 5, {1, 3}}, {"elvish_jewelry", 3}, {"arrowhead", 3}, {"ancient_doll", 2}, {"chewing_stick", 3}, {"ornamental_fan", 2}, {"prehistoric_tool", 2}, {"rusty_spur", 3}, {"ancient_seed", 2}, {"strange_doll", 1}, {"dinosaur_egg", 1}, {"amphibian_fossil", 2}}, .winter = {{"winter_root", 20}, {"snow_yam", 20}}},
	{.id = "mountain", .all = {{"clay", 30, {1, 2}}, {"stone", 10, {1, 3}}, {"dwarf_scroll", 3}, {"prehistoric_tool", 3}, {"bone_flute", 2}, {"prehistoric_handaxe", 3}, {"trilobite", 3}, {"amphibian_fossil", 2}, {"skeletal_hand", 1}, {"fossilized_skull", 1}, {"dinosaur_egg", 1}, {"ancient_drum", 2}, {"golden_mask", 1}, {"dwarf_gadget", 1}, {"dwarvish_helm", 1}}, .winter = {{"winter_root", 15}, {"snow_yam", 15}}},
};

constexpr Forage wild[] = {
	{.id = "farm", .by_season = {{"wild_horseradish", "daffodil", "leek", "dandelion"}, {"spice_berry", "grape", "sweet_pea"}, {"common_mushroom", "wild_plum", "hazelnut", "blackberry"}, {"crystal_fruit", "crocus", "holly"}}},
	{.id = "town", .by_season = {{"daffodil", "dandelion", "leek"}, {"sweet_pea", "spice_berry"}, {"blackberry", "common_mushroom"}, {"crocus", "holly"}}},
	{.id = "beach", .by_season = {{"clam", "cockle", "mussel", "oyster", "coral", "sea_urchin"}, {"clam", "cockle", "mussel", "oyster", "coral", "sea_urchin", "rainbow_shell"}, {"clam", "cockle", "mussel", "oyster", "coral", "sea_urchin"}, {"clam", "cockle", "mussel", "oyster", "coral", "sea_urchin", "nautilus_shell"}}},
	{.id = "forest", .by_season = {{"wild_horseradish", "daffodil", "leek", "dandelion", "spring_onion", "morel", "salmonberry"}, {"spice_berry", "grape", "sweet_pea", "fiddlehead_fern", "red_mushroom"}, {"common_mushroom", "wild_plum", "hazelnut", "blackberry", "chanterelle", "purple_mushroom"}, {"crystal_fruit", "crocus", "holly"}}},
	{.id = "mountain", .by_season = {{"wild_horseradish", "daffodil", "leek", "dandelion", "morel"}, {"spice_berry", "grape", "sweet_pea", "red_mushroom"}, {"common_mushroom", "wild_plum", "hazelnut", "blackberry", "chanterelle"}, {"crystal_fruit", "crocus", "holly"}}},
};

// The ids are the same five that the recycling_machine rules accept, and those rules name no
// product, so an item added there needs a row here too. The first three rows add up to 100, which
// lets their weights be read as percentages.
constexpr LootTable recycled[] = {
	{"trash", {{"stone", 49, {1, 3}}, {"coal", 30, {1, 3}}, {"iron_ore", 21, {1, 3}}}},
	{"driftwood", {{"wood", 75, {1, 3}}, {"coal", 25, {1, 3}}}},
	{"soggy_newspaper", {{"torch", 90, {3, 3}}, {"cloth", 10}}},
	{"broken_glasses", {{"refined_quartz", 1}}},
	{"broken_cd", {{"refined_quartz", 1}}},
};
// clang-format on

constexpr auto geode_places = places_of(geodes);
// Belongs to the one array it was made from, and goes into the Table below together with that
// array; the two must not be mixed up with another pair.
constexpr auto artifact_places = places_of(artifact_spots);
constexpr auto wild_places = places_of(wild);
constexpr auto recycled_places = places_of(recycled);
// constinit makes the compiler reject a table that would need building at run time, so these are
// ready before any other global is set up dynamically.
constinit const Table<ArtifactSpot> ARTIFACT_SPOTS(artifact_spots, artifact_places);
constinit const Table<Forage> FORAGE(wild, wild_places);
constinit const Table<LootTable> TRASH_RECYCLE(recycled, recycled_places);
}

// Declared extern in the header, as a const at this scope would otherwise be private to this
// source. The weights needn't reach a round sum: the geode row adds up to 97, so stone at 12 comes
// about once in eight, then 1 to 5 of it.
constinit const Table<LootTable> GEODES(geodes, geode_places);

// clang-format off
constinit const List<Loot> FISHING_TREASURE = {
	{"bait", 20, {5, 15}}, {"copper_ore", 8, {3, 10}}, {"iron_ore", 6, {3, 8}}, {"gold_ore", 4, {2, 6}}, {"coal", 6, {2, 6}}, {"geode", 6, {1, 3}}, {"frozen_geode", 4, {1, 2}}, {"magma_geode", 3, {1, 2}}, {"omni_geode", 3, {1, 2}}, {"amethyst", 3, {1, 2}}, {"topaz", 3, {1, 2}}, {"aquamarine", 2}, {"jade", 2}, {"emerald", 2}, {"ruby", 2}, {"diamond", 1}, {"ancient_doll", 1}, {"ornamental_fan", 1}, {"golden_mask", 1}, {"golden_relic", 1}, {"strange_doll", 1}, {"anchor", 1}, {"glass_shards", 1}, {"dwarf_scroll", 1}, {"small_glow_ring", 1}, {"lucky_ring", 1}, {"lead_bobber", 1}, {"cork_bobber", 1}, {"prismatic_shard", 1},
};
// clang-format on

std::optional<Amount> loot::open_geode(std::string_view geode, Rng& rng) { return roll(GEODES[geode].loot, rng); }
// A soggy_newspaper gives torches 90 times in 100, exactly three since {3, 3} leaves no choice,
// and otherwise one cloth. A row with a single entry, such as broken_cd, has a certain result.
std::optional<Amount> loot::recycle(std::string_view trash, Rng& rng) { return roll(TRASH_RECYCLE[trash].loot, rng); }

// Winter entries have to join the others in one table, because weights only compare within a
// single draw. The result can go straight into roll.
std::vector<Loot> loot::artifact_table(std::string_view map_id, Season season) {
	const ArtifactSpot& spot = ARTIFACT_SPOTS[map_id];
	// A copy, since the row is constant and the winter entries must not stay in it for other
	// seasons.
	std::vector<Loot> table = spot.all;
	if (season == Season::winter) table.insert(table.end(), spot.winter);
	return table;
}

// The list carries no weights, so writing an id twice in it would double that item's odds in an
// even pick.
List<std::string_view> loot::forage(std::string_view map_id, Season season) {
	return FORAGE[map_id].by_season[int(season)];
}
