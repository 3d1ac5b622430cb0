/*
 * Holds the rooms of the hall and the bundles that belong to them, and answers questions about a
 * bundle's progress. A bundle asks either for items, listed as slots, or for a sum of money.
 * Progress is not kept here: callers pass it in as a list of flags, one for each slot, or a single
 * one for a money bundle. flags tells how long that list is, slot_for picks the place an item
 * would fill, and is_complete counts the flags that are set.
 */
#include "data/bundles.h"

#include <algorithm>

namespace {
// The first text of each row is the name that bundles repeat in .room. The two are compared as
// plain text, so a room renamed here must be renamed in its bundles too, or bundles_in_room no
// longer finds them.
constexpr HallRoom rooms[] = {
	{"crafts", "bridge_quarry"},
	{"pantry", "greenhouse"},
	{"fish_tank", "tidepools"},
	{"boiler", "minecarts"},
	{"bulletin", "friendship_boost"},
	{"vault", "bus_desert"},
};

// clang-format off
constexpr Bundle rows[] = {
	{.id = "spring_forage", .room = "crafts", .colour = "8fc26a", .need = 4, .slots = {{"wild_horseradish"}, {"daffodil"}, {"leek"}, {"dandelion"}}, .reward = {"spring_seeds", 30}},
	{.id = "summer_forage", .room = "crafts", .colour = "e8c547", .need = 3, .slots = {{"grape"}, {"spice_berry"}, {"sweet_pea"}}, .reward = {"summer_seeds", 30}},
	{.id = "fall_forage", .room = "crafts", .colour = "e0894a", .need = 4, .slots = {{"common_mushroom"}, {"wild_plum"}, {"hazelnut"}, {"blackberry"}}, .reward = {"fall_seeds", 30}},
	{.id = "winter_forage", .room = "crafts", .colour = "9ec3e0", .need = 4, .slots = {{"winter_root"}, {"crystal_fruit"}, {"snow_yam"}, {"crocus"}}, .reward = {"winter_seeds", 30}},
	{.id = "construction", .room = "crafts", .colour = "b08a5a", .need = 4, .slots = {{"wood", 99}, {"wood", 99}, {"stone", 99}, {"hardwood", 10}}, .reward = {"charcoal_kiln"}},
	{.id = "exotic_forage", .room = "crafts", .colour = "a878c8", .need = 5, .slots = {{"cave_carrot"}, {"red_mushroom"}, {"purple_mushroom"}, {"maple_syrup"}, {"oak_resin"}, {"pine_tar"}, {"morel"}, {"chanterelle"}, {"fiddlehead_fern"}}, .reward = {"autumns_bounty", 5}},
	{.id = "spring_crops", .room = "pantry", .colour = "9ccf6e", .need = 4, .slots = {{"parsnip"}, {"green_bean"}, {"cauliflower"}, {"potato"}}, .reward = {"speed_gro", 20}},
	{.id = "summer_crops", .room = "pantry", .colour = "f0b84a", .need = 4, .slots = {{"tomato"}, {"hot_pepper"}, {"blueberry"}, {"melon"}}, .reward = {"quality_sprinkler"}},
	{.id = "fall_crops", .room = "pantry", .colour = "d9793e", .need = 4, .slots = {{"corn"}, {"eggplant"}, {"pumpkin"}, {"yam"}}, .reward = {"bee_house"}},
	{.id = "quality_crops", .room = "pantry", .colour = "f2d15a", .need = 3, .slots = {{"parsnip", 5, 2}, {"melon", 5, 2}, {"pumpkin", 5, 2}, {"corn", 5, 2}}, .reward = {"preserves_jar"}},
	{.id = "animal", .room = "pantry", .colour = "e8a8a0", .need = 5, .slots = {{"large_milk"}, {"large_brown_egg"}, {"large_egg"}, {"large_goat_milk"}, {"wool"}, {"duck_egg"}}, .reward = {"cheese_press"}},
	{.id = "artisan", .room = "pantry", .colour = "c58a5a", .need = 6, .slots = {{"truffle_oil"}, {"cloth"}, {"goat_cheese"}, {"cheese"}, {"honey"}, {"jelly"}, {"apple"}, {"apricot"}, {"orange"}, {"peach"}, {"pomegranate"}, {"cherry"}}, .reward = {"keg"}},
	{.id = "river_fish", .room = "fish_tank", .colour = "6aa8d8", .need = 4, .slots = {{"sunfish"}, {"catfish"}, {"shad"}, {"tiger_trout"}}, .reward = {"bait", 30}},
	{.id = "lake_fish", .room = "fish_tank", .colour = "5a9ab0", .need = 4, .slots = {{"largemouth_bass"}, {"carp"}, {"bullhead"}, {"sturgeon"}}, .reward = {"spinner"}},
	{.id = "ocean_fish", .room = "fish_tank", .colour = "4a86c8", .need = 4, .slots = {{"sardine"}, {"tuna"}, {"red_snapper"}, {"tilapia"}}, .reward = {"warp_totem_beach", 5}},
	{.id = "night_fish", .room = "fish_tank", .colour = "4a5a9a", .need = 3, .slots = {{"walleye"}, {"bream"}, {"eel"}}, .reward = {"small_glow_ring"}},
	{.id = "crab_pot", .room = "fish_tank", .colour = "d86a5a", .need = 5, .slots = {{"lobster"}, {"crayfish"}, {"crab"}, {"cockle"}, {"mussel"}, {"shrimp"}, {"snail"}, {"periwinkle"}, {"oyster"}, {"clam"}}, .reward = {"crab_pot", 3}},
	{.id = "specialty_fish", .room = "fish_tank", .colour = "b86ab0", .need = 4, .slots = {{"pufferfish"}, {"ghostfish"}, {"woodskip"}, {"midnight_carp"}}, .reward = {"dish_o_the_sea", 5}},
	{.id = "blacksmith", .room = "boiler", .colour = "c8783a", .need = 3, .slots = {{"copper_bar"}, {"iron_bar"}, {"gold_bar"}}, .reward = {"furnace"}},
	{.id = "geologist", .room = "boiler", .colour = "8a7ac8", .need = 4, .slots = {{"quartz"}, {"earth_crystal"}, {"frozen_tear"}, {"fire_quartz"}}, .reward = {"omni_geode", 5}},
	{.id = "adventurer", .room = "boiler", .colour = "7a8a5a", .need = 2, .slots = {{"slime", 99}, {"bat_wing", 10}, {"solar_essence"}, {"void_essence"}}, .reward = {"magnet_ring"}},
	{.id = "chef", .room = "bulletin", .colour = "e8b86a", .need = 6, .slots = {{"maple_syrup"}, {"fiddlehead_fern"}, {"truffle"}, {"poppy"}, {"maki_roll"}, {"fried_egg"}}, .reward = {"pink_cake", 3}},
	{.id = "dye", .room = "bulletin", .colour = "e06a8a", .need = 6, .slots = {{"red_mushroom"}, {"sea_urchin"}, {"sunflower"}, {"duck_feather"}, {"aquamarine"}, {"red_cabbage"}}, .reward = {"seed_maker"}},
	{.id = "field_research", .room = "bulletin", .colour = "7ab88a", .need = 4, .slots = {{"purple_mushroom"}, {"nautilus_shell"}, {"chub"}, {"frozen_geode"}}, .reward = {"recycling_machine"}},
	{.id = "fodder", .room = "bulletin", .colour = "c8b05a", .need = 3, .slots = {{"wheat", 10}, {"hay", 10}, {"apple", 3}}, .reward = {"heater"}},
	{.id = "enchanter", .room = "bulletin", .colour = "8a5ab0", .need = 4, .slots = {{"oak_resin"}, {"wine"}, {"rabbit_foot"}, {"pomegranate"}}, .reward = {"gold_bar", 5}},
	{.id = "vault_2500", .room = "vault", .colour = "e8c547", .money = 2500, .reward = {"chocolate_cake", 3}},
	{.id = "vault_5000", .room = "vault", .colour = "e8c547", .money = 5000, .reward = {"quality_fertilizer", 30}},
	{.id = "vault_10000", .room = "vault", .colour = "e8c547", .money = 10000, .reward = {"lightning_rod"}},
	{.id = "vault_25000", .room = "vault", .colour = "e8c547", .money = 25000, .reward = {"crystalarium"}},
};
// clang-format on
constexpr auto room_places = places_of(rooms);
constexpr auto places = places_of(rows);
}

// Code outside reaches the rows only through these two tables, as the arrays are local to this
// file. Both are built during compilation and are ready for any static initialiser.
constinit const Table<HallRoom> ROOMS(rooms, room_places);
constinit const Table<Bundle> BUNDLES(rows, places);

// Keeps the order of the table, and gives an empty list for a room that no bundle names. The
// pointers lead into the constant table, so the caller must not free them.
std::vector<const Bundle*> bundles::bundles_in_room(std::string_view room) {
	std::vector<const Bundle*> found;
	for (const Bundle& bundle: BUNDLES)
		if (bundle.room == room) found.push_back(&bundle);
	return found;
}

// "vault_2500" asks for money and has one flag, for paid or not. "exotic_forage" has nine, one for
// each slot, although five are enough to complete it.
size_t bundles::flags(std::string_view id) {
	const Bundle& bundle = BUNDLES[id];
	return bundle.money > 0 ? 1 : bundle.slots.size();
}

// Gives the first open slot that takes the item, or -1. It changes nothing: the caller sets the
// flag. "construction" asks for 99 wood twice, so with no flags set 99 wood gives 0, with the
// first set it gives 1, and with both set -1. Even a count of 198 answers one slot per call.
int bundles::slot_for(
	std::string_view bundle, std::string_view item, int64_t quality, int64_t count, const std::vector<bool>& filled) {
	// Flags belong to slots by position, so reordering the slots of a row changes what existing
	// flags mean.
	size_t place = 0;
	for (const BundleSlot& slot: BUNDLES[bundle].slots) {
		// A list that is shorter than the slots, or empty, leaves the rest open; the size is
		// tested first so that filled is not read past its end.
		const bool open = place >= filled.size() || !filled[place];
		// The count must cover the whole slot, as there is no part payment. Better quality than
		// asked for is accepted.
		if (open && slot.id == item && slot.n <= count && slot.quality <= quality) return int(place);
		++place;
	}
	return -1;
}

bool bundles::is_complete(std::string_view id, const std::vector<bool>& filled) {
	// find is used here rather than [], so that a null result can be answered with false.
	const Bundle* bundle = BUNDLES.find(id);
	// Any slots will do, as only the number of set flags matters. The lower limit of 1 keeps a
	// bundle whose need is 0 from being complete before anything is given.
	return bundle && std::count(filled.begin(), filled.end(), true) >= std::max(bundle->need, 1);
}
