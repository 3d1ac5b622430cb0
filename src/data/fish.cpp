/*
 * Holds the fish and decides which of them can bite under given conditions, and lists what else a
 * water yields, as trash or in crab pots. A caller gets the candidates from available and hands
 * that list to pick, which draws one by weight. In a row, leaving out seasons, hours, wet or spot
 * lifts that condition, but where must be given, since a fish without a water is never found.
 * Nothing is remembered between calls; chance comes from the Rng passed in.
 */
#include "data/fish.h"

namespace {
using enum Season;
using enum FishMove;

// clang-format off
constexpr Fish rows[] = {
	{.id = "pufferfish", .where = {"ocean"}, .seasons = {summer}, .hours = {{1200, 1600}}, .wet = false, .difficulty = 80, .move = floater, .size = {3, 94}, .weight = 4},
	{.id = "anchovy", .where = {"ocean"}, .seasons = {spring, fall}, .difficulty = 30, .move = dart, .size = {3, 43}, .weight = 10},
	{.id = "tuna", .where = {"ocean"}, .seasons = {summer, winter}, .hours = {{600, 1900}}, .difficulty = 70, .move = smooth, .size = {30, 155}},
	{.id = "sardine", .where = {"ocean"}, .seasons = {spring, fall, winter}, .hours = {{600, 1900}}, .difficulty = 30, .move = dart, .size = {3, 33}, .weight = 10},
	{.id = "red_mullet", .where = {"ocean"}, .seasons = {summer, winter}, .hours = {{600, 1900}}, .difficulty = 55, .move = smooth, .size = {20, 58}},
	{.id = "herring", .where = {"ocean"}, .seasons = {spring, winter}, .difficulty = 25, .move = dart, .size = {20, 53}, .weight = 10},
	{.id = "eel", .where = {"ocean"}, .seasons = {spring, fall}, .hours = {{1600, 2600}}, .wet = true, .difficulty = 70, .move = smooth, .size = {30, 206}},
	{.id = "octopus", .where = {"ocean"}, .seasons = {summer}, .hours = {{600, 1300}}, .difficulty = 95, .move = sinker, .size = {30, 124}, .weight = 3},
	{.id = "red_snapper", .where = {"ocean"}, .seasons = {summer, fall}, .hours = {{600, 1900}}, .wet = true, .difficulty = 40, .size = {20, 66}, .weight = 6},
	{.id = "squid", .where = {"ocean"}, .seasons = {winter}, .hours = {{1800, 2600}}, .difficulty = 75, .move = sinker, .size = {30, 124}},
	{.id = "sea_cucumber", .where = {"ocean"}, .seasons = {fall, winter}, .hours = {{600, 1900}}, .difficulty = 40, .move = sinker, .size = {8, 53}, .weight = 6},
	{.id = "super_cucumber", .where = {"ocean"}, .seasons = {summer, fall}, .hours = {{1800, 2600}}, .difficulty = 80, .move = sinker, .size = {30, 94}, .weight = 3},
	{.id = "tilapia", .where = {"ocean"}, .seasons = {summer, fall}, .hours = {{600, 1400}}, .difficulty = 50, .size = {28, 76}, .weight = 6},
	{.id = "albacore", .where = {"ocean"}, .seasons = {fall, winter}, .hours = {{600, 1100}, {1800, 2600}}, .difficulty = 60, .size = {51, 104}},
	{.id = "halibut", .where = {"ocean"}, .seasons = {spring, summer, winter}, .hours = {{600, 1100}, {1900, 2600}}, .difficulty = 50, .move = sinker, .size = {25, 84}},
	{.id = "flounder", .where = {"ocean"}, .seasons = {spring, summer}, .hours = {{600, 2000}}, .difficulty = 50, .move = sinker, .size = {10, 43}, .weight = 6},
	{.id = "bream", .where = {"river"}, .hours = {{1800, 2600}}, .difficulty = 35, .move = smooth, .size = {30, 79}, .weight = 8},
	{.id = "smallmouth_bass", .where = {"river"}, .seasons = {spring, fall}, .difficulty = 28, .size = {30, 64}, .weight = 8},
	{.id = "rainbow_trout", .where = {"river", "lake"}, .seasons = {summer}, .hours = {{600, 1900}}, .wet = false, .difficulty = 45, .size = {25, 66}, .weight = 6},
	{.id = "salmon", .where = {"river"}, .seasons = {fall}, .hours = {{600, 1900}}, .difficulty = 50, .size = {61, 165}, .weight = 7},
	{.id = "walleye", .where = {"river", "lake", "pond"}, .seasons = {fall}, .hours = {{1200, 2600}}, .wet = true, .difficulty = 45, .move = smooth, .size = {25, 104}},
	{.id = "perch", .where = {"river", "lake", "pond"}, .seasons = {winter}, .difficulty = 35, .move = dart, .size = {25, 64}, .weight = 8},
	{.id = "catfish", .where = {"river", "secret"}, .seasons = {spring, fall}, .hours = {{600, 2400}}, .wet = true, .difficulty = 75, .size = {30, 185}, .weight = 4},
	{.id = "pike", .where = {"river", "pond"}, .seasons = {summer, winter}, .difficulty = 60, .move = dart, .size = {38, 155}},
	{.id = "sunfish", .where = {"river"}, .seasons = {spring, summer}, .hours = {{600, 1900}}, .wet = false, .difficulty = 30, .size = {13, 41}, .weight = 10},
	{.id = "tiger_trout", .where = {"river"}, .seasons = {fall, winter}, .hours = {{600, 1900}}, .difficulty = 60, .move = dart, .size = {25, 53}, .weight = 4},
	{.id = "chub", .where = {"river", "lake"}, .difficulty = 35, .move = dart, .size = {30, 64}, .weight = 8},
	{.id = "dorado", .where = {"river"}, .seasons = {summer}, .hours = {{600, 1900}}, .difficulty = 78, .size = {61, 84}, .weight = 4},
	{.id = "shad", .where = {"river"}, .seasons = {spring, summer, fall}, .hours = {{900, 2600}}, .wet = true, .difficulty = 45, .move = smooth, .size = {51, 124}},
	{.id = "lingcod", .where = {"river", "lake"}, .seasons = {winter}, .difficulty = 85, .size = {76, 130}, .weight = 3},
	{.id = "largemouth_bass", .where = {"lake"}, .hours = {{600, 1900}}, .difficulty = 50, .size = {28, 79}, .weight = 7},
	{.id = "carp", .where = {"lake", "pond", "secret"}, .seasons = {spring, summer, fall}, .difficulty = 15, .size = {38, 130}, .weight = 10},
	{.id = "sturgeon", .where = {"lake"}, .seasons = {summer, winter}, .hours = {{600, 1900}}, .difficulty = 78, .size = {30, 155}, .weight = 3},
	{.id = "bullhead", .where = {"lake"}, .difficulty = 46, .move = smooth, .size = {30, 79}, .weight = 7},
	{.id = "midnight_carp", .where = {"lake", "pond"}, .seasons = {fall, winter}, .hours = {{2200, 2600}}, .difficulty = 55, .size = {30, 135}, .weight = 4},
	{.id = "woodskip", .where = {"secret"}, .difficulty = 50, .size = {28, 79}, .weight = 7},
	{.id = "slimejack", .where = {"secret"}, .difficulty = 55, .move = dart, .size = {20, 64}},
	{.id = "ghostfish", .where = {"mine20", "mine60"}, .difficulty = 50, .size = {25, 91}, .weight = 7},
	{.id = "stonefish", .where = {"mine20"}, .difficulty = 65, .move = sinker, .size = {36, 41}, .level = 3, .weight = 4},
	{.id = "ice_pip", .where = {"mine60"}, .difficulty = 85, .move = dart, .size = {18, 23}, .level = 5, .weight = 3},
	{.id = "lava_eel", .where = {"mine100"}, .difficulty = 90, .size = {79, 84}, .level = 7, .weight = 3},
	{.id = "azure_carp", .where = {"lake"}, .seasons = {spring}, .hours = {{600, 2000}}, .wet = true, .difficulty = 110, .size = {127, 130}, .level = 10, .weight = 1, .legendary = true, .spot = "mountain_lake"},
	{.id = "crimson_sailfish", .where = {"ocean"}, .seasons = {summer}, .hours = {{600, 2000}}, .difficulty = 95, .size = {48, 53}, .level = 5, .weight = 1, .legendary = true, .spot = "beach_dock_end"},
	{.id = "lantern_angler", .where = {"river"}, .seasons = {fall}, .difficulty = 85, .move = smooth, .size = {43, 48}, .level = 3, .weight = 1, .legendary = true, .spot = "town_bridge"},
	{.id = "glacier_trout", .where = {"river"}, .seasons = {winter}, .difficulty = 100, .size = {66, 71}, .level = 6, .weight = 1, .legendary = true, .spot = "forest_river"},
	{.id = "mutant_koi", .where = {"secret"}, .difficulty = 80, .move = dart, .size = {91, 97}, .weight = 1, .legendary = true},
};
// clang-format on
constexpr auto places = places_of(rows);

// The start of a range counts and its end does not: albacore, with 600 to 1100 and 1800 to 2600,
// bites at 600 and 1800 but not at 1100. Hours after midnight run on beyond 2400, so the time
// passed in must do the same. Ranges do not wrap: one written as 2200 to 200 would never match.
constexpr bool bites_at(const Fish& fish, int64_t time) {
	for (const Range& hours: fish.hours)
		if (time >= hours.min && time < hours.max) return true;
	// Reached when no range matched. That means no if the fish has hours, and yes if it has none,
	// as with anchovy, which bites at any time.
	return fish.hours.size() == 0;
}
}

constinit const Table<Fish> FISH(rows, places);

// Goes through the whole table and keeps the fish that pass every test, in table order. For a
// river in fall at 1900, in dry weather and at level 2, salmon is dropped because its hours end at
// 1900, walleye because it wants wet weather, and lantern_angler because it needs level 3. The
// result may be empty.
std::vector<const Fish*> fish::available(
	std::string_view water, Season season, int64_t time, Weather weather, int64_t level, std::string_view near_anchor) {
	std::vector<const Fish*> biting;
	for (const Fish& fish: FISH) {
		if (!has(fish.where, water) || !bites_at(fish, time) || level < fish.level) continue;
		// The size is tested first because a row without seasons, such as bream or chub, stands
		// for the whole year, while has finds nothing in an empty list.
		if (fish.seasons.size() > 0 && !has(fish.seasons, season)) continue;
		// wet has three states, and the first test asks whether it is set, not whether it is true.
		// Unset, the weather does not matter; true, as for catfish, asks for wet weather; false,
		// as for sunfish, asks for dry.
		if (fish.wet && *fish.wet != is_wet(weather)) continue;
		// The spot counts only if the caller names an anchor. With "town_bridge", lantern_angler
		// stays and glacier_trout is dropped; with an empty anchor neither is held back by its
		// spot. Fish without a spot, mutant_koi among them, pass wherever the line is cast.
		if (!fish.spot.empty() && !near_anchor.empty() && fish.spot != near_anchor) continue;
		// The address of the table's row is kept, so the loop has to take fish by reference; a
		// copy would leave the list pointing at a variable that is gone.
		biting.push_back(&fish);
	}
	return biting;
}

// Weights count against the others in the list, not the whole table: if chub with 8 and catfish
// with 4 are the only two biting, chub comes up twice as often.
const Fish* fish::pick(const std::vector<const Fish*>& biting, Rng& rng) { return rng.pick_weighted(biting); }

List<std::string_view> fish::trash_for(std::string_view water) {
	static constexpr List<std::string_view> sea = {
		"trash", "driftwood", "soggy_newspaper", "broken_glasses", "broken_cd", "seaweed"};
	// The repeated white_algae is deliberate weighting by count: an even draw from this list gives
	// it two times in three.
	static constexpr List<std::string_view> mines = {"trash", "white_algae", "white_algae"};
	static constexpr List<std::string_view> fresh = {
		"trash", "driftwood", "soggy_newspaper", "broken_glasses", "broken_cd", "green_algae"};
	// The prefix covers mine20, mine60 and mine100 alike, so a further mine level named the same
	// way needs no change. A water that is neither ocean nor mine, even an unknown one, gets the
	// fresh list.
	return water == "ocean" ? sea : water.starts_with("mine") ? mines : fresh;
}

// Knows two kinds of water only. Unlike trash_for it does not set the mines apart, so they yield
// the same catch as rivers and lakes.
List<std::string_view> fish::crab_pot_for(std::string_view water) {
	static constexpr List<std::string_view> sea = {"lobster", "crab", "shrimp", "clam", "cockle", "mussel", "oyster"};
	static constexpr List<std::string_view> fresh = {"crayfish", "snail", "periwinkle"};
	return water == "ocean" ? sea : fresh;
}
