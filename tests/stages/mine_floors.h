#pragma once
// A plain room in each zone of the mines, as its floors look there: a pool on the left where the zone has lava, ice on
// the right.
#include "engine/drawing/picture.h"
#include "state/map_def.h"

namespace Sample {
std::vector<std::shared_ptr<const MapDef>> mine_floors(bool dark);

// A floor of that day as a small plan, so many pixels for each tile. Ground as in its zone; grey rocks, orange ember rocks,
// pink ore, gems and geodes, green what grows there; light dots: vents and traps. White the ladder up, cyan the elevator,
// yellow a chest, red monsters, magenta if elite, blue the ladder down. The frame is red around an infested floor, white
// around a treasure, blue where it collapses, black in the dark, purple at a boss.
Picture mine_plan(int floor, int64_t seed, int64_t day, int cell);
}
