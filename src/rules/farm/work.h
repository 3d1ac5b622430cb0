#pragma once
// What the rules of the tiles share among themselves. Everybody else uses rules/farm/farm_rules.h.
#include "data/crops.h"
#include "data/l10n.h"
#include "rules/farm/farm_rules.h"

namespace FarmRules {
// ---- answers
Res refusal(std::string reason);
std::string wrong_tool(Tool tool, const MapObject& thing);
Res done(Tile tile, std::string_view sound, int64_t consume = 0);
void drop(Res& res, std::string_view id, int64_t n = 1, int64_t q = 0, const StackData& d = {});  // n 0: nothing
void give_back(Res& res, std::string_view id);                                                    // what was put there
void show(Res& res, TileFx name, Tile tile, std::string_view of = "");

// ---- places
constexpr std::array<Tile, 4> neighbours(Tile tile) {  // in the order in which they are served
	return {{{tile.col + 1, tile.row}, {tile.col - 1, tile.row}, {tile.col, tile.row + 1}, {tile.col, tile.row - 1}}};
}
const FarmBuilding* building_at(const Ctx& ctx, Tile tile);  // null: none; no sites

// ---- one blow, by use_tool. `at`: where the thing is stored
void chop(const Ctx& ctx, Tile at, Tree& tree, int64_t level, Res& res);
void chop(const Ctx& ctx, Tile at, FruitTree& tree, int64_t level, Res& res);
void chop(const Ctx& ctx, Tile at, GiantCrop& giant, int64_t level, Res& res);
void strike(const Ctx& ctx, Tile at, Debris& debris, Tool tool, int64_t level, Res& res);
void strike(const Ctx& ctx, Tile at, Rock& rock, int64_t level, Res& res);
void pick_up(const Ctx& ctx, Tile at, const Placed& placed, Res& res);

// ---- trees; a kind that nobody knows counts as the first of its table
const WildTreeKind& wild_tree(std::string_view kind);
void pick_fruit(const FruitTree& tree, Res& res);          // what hangs on it
int64_t tap_nights(const GameState& state, int64_t full);  // that a cycle of `full` nights takes this farmer

// ---- machines
void go_on(Placed& machine);  // starts the ones that work by themselves
}
