#pragma once
// The animals of coops and barns as records. Their day goes by whether somebody looks or not.
//
//   Herd::pass_day(state, 850, 1720, rng);           // out at nine, home at five with what they found in the grass
//   Herd::pass_night(state, rng);                    // they eat, grow older and lay
//   if (Herd::pet(state, hen)) sound("cluck");       // the first time today
//
// A building's place in the list is its number for ever, and so is an animal's place in its building.
#include "state/ctx.h"

namespace Herd {
constexpr int64_t GO_OUT = 900, DIG = 1200, GO_HOME = 1700, SLEEP = 2000;  // on the clock
constexpr int64_t MOST = 1000, FRIEND = 600, SHY = 250;                    // friendship: above, below
constexpr int64_t SILO = 240;                                              // hay in one of them
constexpr int REACH = 8;  // tiles that they go from their door, and for their grass

// ---- homes
std::string rooms_of(size_t building);                                          // "building_2"
std::optional<size_t> number_of(const GameState&, std::string_view rooms);      // nothing: no rooms of a farm building
FarmBuilding* home(GameState&, std::string_view rooms);                         // null, likewise
FarmBuilding* room_for(GameState&, std::string_view kind);                      // null: all homes for it are full
Animal& move_in(FarmBuilding&, std::string_view kind, const GameState&, Rng&);  // a young one, with a name of its own

bool is_young(const Animal&);
bool is_hungry(const Animal&);                                 // went without food last night
bool lays(const Animal&);                                      // what it gives lies on the floor
bool is_fine(const GameState&);                                // they may go out today
bool may_stand(const Ctx& farm, Tile);                         // no wall, no fence, no building, no door
std::vector<Tile> yard(const Ctx& farm, const FarmBuilding&);  // where they may go from their door, the nearest first

// ---- time, by the clock. Both may be called again for what has passed already
struct Outing {
	bool out = false, home = false;
	std::vector<Tile> changed;  // grass that was eaten, truffles that lie there
};
Outing pass_day(GameState&, int64_t after, int64_t until, Rng&);
void pass_night(GameState&, Rng&);  // after that

// ---- care
bool pet(GameState&, Animal&);  // false: it was petted today
enum class Milking { given, wrong_tool, not_ready };
Milking can_collect(const Animal&, std::string_view tool);
Stack collect(GameState&, Animal&, Rng&);  // what it has ready

// ---- hay
int64_t room_for_hay(const GameState&);    // in all silos, full or not; 0: there is none
int64_t store_hay(GameState&, int64_t n);  // how much found room
enum class Trough { filled, full, no_hay };
Trough fill_trough(GameState&, FarmBuilding&, size_t number);  // from the bag first
int fill_troughs(GameState&, FarmBuilding&, bool from_bag);    // all of them, from the silos first; how many were empty
void feed_from_silos(GameState&);                              // where that happens by itself
}
