#pragma once
// What machines take and make. A placed object is a machine when its id stands in this table.
#include "data/table.h"
#include "data/words.h"

#include <optional>

// Machines that do more than turn one thing into another; their rules know what.
enum class Special {
	no,
	bee_house,
	recycle,
	seed_maker,
	crystalarium,
	tapper,
	crab_pot,
	cask,
	worm_bin,
	lightning_rod
};

struct Chance {
	std::string_view id;
	double chance = 0;
};

struct MachineRule {
	std::string_view in;   // item id, "cat:fruit", "any_crop", a wild tree; "" where nothing is put in
	int n = 1;             // of them at once
	std::string_view out;  // "": drawn when the work is done
	Range out_n = {1, 1};
	int minutes = 0;
	int quality = 0;       // of the product
	List<Chance> bonus;    // what comes instead, now and then
	List<Season> seasons;  // rests in the others; none named: works all year
	std::optional<Weather> weather;
	double chance = 1;  // that the weather starts it
};

struct Machine {
	std::string_view id;
	Special special = Special::no;
	bool repeat = false;      // goes on by itself when it has been emptied
	List<MachineRule> rules;  // the first that fits an item counts
};

extern const Table<Machine> MACHINES;

namespace recipes {
const MachineRule* machine_rule(std::string_view machine_id, std::string_view item_id);  // null: it doesn't take that
std::string_view seed_maker_output(std::string_view item_id);  // the seed that grows it; "" where there is none
}
