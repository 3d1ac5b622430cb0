/*
 * Lists the farm animals as constant data and answers which product an animal gives. The plain and
 * large products stand in the row itself; of_colour holds only the colours that differ from them,
 * and product_of looks there first.
 */
#include "data/animals.h"

// clang-format off
static constexpr AnimalKind rows[] = {
	{.id = "chicken", .price = 800, .home = Home::coop, .building = "coop", .adult_days = 3, .produce = "egg", .large = "large_egg", .every = 1, .sound = "cluck", .colours = {"white", "brown"}, .of_colour = {{"brown", "brown_egg", "large_brown_egg"}}, .hatch_from = {"egg", "large_egg", "brown_egg", "large_brown_egg"}, .hatch_days = 9},
	{.id = "duck", .price = 1200, .home = Home::coop, .building = "big_coop", .adult_days = 5, .produce = "duck_egg", .large = "duck_feather", .every = 2, .sound = "quack", .hatch_from = {"duck_egg"}, .hatch_days = 9},
	{.id = "rabbit", .price = 8000, .home = Home::coop, .building = "deluxe_coop", .adult_days = 6, .produce = "wool", .large = "rabbit_foot", .every = 4},
	{.id = "cow", .price = 1500, .home = Home::barn, .building = "barn", .adult_days = 5, .produce = "milk", .large = "large_milk", .every = 1, .tool = "milk_pail", .sound = "moo", .colours = {"white", "brown"}},
	{.id = "goat", .price = 4000, .home = Home::barn, .building = "big_barn", .adult_days = 5, .produce = "goat_milk", .large = "large_goat_milk", .every = 2, .tool = "milk_pail", .sound = "baa"},
	{.id = "sheep", .price = 8000, .home = Home::barn, .building = "deluxe_barn", .adult_days = 4, .produce = "wool", .large = "wool", .every = 3, .tool = "shears", .sound = "baa"},
	{.id = "pig", .price = 16000, .home = Home::barn, .building = "deluxe_barn", .adult_days = 10, .produce = "truffle", .large = "truffle", .every = 1, .tool = "dig", .sound = "oink"},
};
// clang-format on

static constexpr auto places = places_of(rows);
// Built during compilation, so it is ready before any code runs at startup.
constinit const Table<AnimalKind> ANIMALS(rows, places);

// A brown chicken finds its entry and gives "brown_egg", or "large_brown_egg" when large. A white
// one has no entry and gives "egg" or "large_egg", as does a call without a colour. The views
// point to literals in the rows, so they stay valid.
std::string_view animals::product_of(std::string_view id, bool large, std::string_view colour) {
	const AnimalKind& animal = ANIMALS[id];
	for (const ColourProduce& other: animal.of_colour)
		if (other.colour == colour) return large ? other.large : other.produce;
	// Sheep and pigs name the same product twice, so for them large changes nothing.
	return large ? animal.large : animal.produce;
}
