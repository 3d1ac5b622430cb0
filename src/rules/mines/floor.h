#pragma once
// The floors of the mines: each is carved and filled anew every day, from its number, the game's seed and the day. The same
// three always give the same floor, so nothing of it is saved.
//
//   Maps::set_mine_generator(MineGen::build);                // then maps "mine_1" to "mine_120" are built by it
//   if (MineGen::special_for(next, state.seed, state.absolute_day()) == MineSpecial::infested) ...
#include "data/mines.h"
#include "state/ctx.h"

namespace MineGen {
constexpr int LAST = 120;

const FloorBand& info(int64_t floor);  // what it holds. Outside the mines: an easy floor of the first zone
const MineZone& zone(int64_t floor);
double depth_in_zone(int64_t floor);  // 0 on its first floor, 1 on its last
bool boss_floor(int64_t floor);
MineSpecial special_for(int64_t floor, int64_t seed, int64_t day);

MapDef build(int floor, const MapContext&);

// Where ladder or chest come while the floor is played: the free tile nearest to the wanted one, but not the player's own,
// nor one from which they would shut him off from the ways up or from a chest.
Tile place_near(const Ctx&, Tile wanted, Tile player);
}
