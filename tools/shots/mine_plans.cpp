// All floors of the mines on one day, as small plans: 12 in a row. What the colours mean: stages/mine_floors.h.
#include "shot.h"

#include "stages/mine_floors.h"

static const Shot mine_plans("mine_plans", "seed=7 day=5 from=1 to=120 cell=4 columns=12", [](const Wanted& wanted) {
	std::vector<Picture> plans;
	for (int floor = int(wanted.number("from", 1)); floor <= int(wanted.number("to", 120)); ++floor)
		plans.push_back(Sample::mine_plan(
			floor, int64_t(wanted.number("seed", 7)), int64_t(wanted.number("day", 5)), int(wanted.number("cell", 4))));
	return sheet(plans, int(wanted.number("columns", 12)));
});
