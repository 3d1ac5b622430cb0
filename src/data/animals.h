#pragma once
// The animals of the farm: what they cost, where they live, what they give. How they look and sound: creatures.h.
// Words: "buildings.animals.<id>" with ".name" and ".desc".
#include "base/names.h"
#include "data/table.h"

struct ColourProduce {
	std::string_view colour, produce, large;
};

enum class Home { coop, barn };
template <> struct Names<Home> { static constexpr std::string_view all[] = {"coop", "barn"}; };

struct AnimalKind {
	std::string_view id;
	int price = 0;
	Home home = Home::coop;
	std::string_view building;  // the first that houses it
	int adult_days = 0;
	std::string_view produce, large;  // large: sometimes, from a good friend
	int every = 1;                    // days
	std::string_view tool;            // item that takes it; "": it lies on the floor; "dig": out in the meadow
	std::string_view sound;           // its call; "": none
	List<std::string_view> colours;   // it comes in
	List<ColourProduce> of_colour;
	List<std::string_view> hatch_from;  // eggs; these two only describe, as all animals are bought
	int hatch_days = 0;
};

extern const Table<AnimalKind> ANIMALS;

namespace animals {
std::string_view product_of(std::string_view animal, bool large, std::string_view colour = "");
}
