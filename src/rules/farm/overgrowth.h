#pragma once
// Where stones, twigs and weeds are on a farm that nobody has tended for years. Chance has said how many there are of
// each; they gather about what explains them, with clearings between:
//
//   Overgrowth wild;
//   for (...) wild.ground.push_back(tile), wild.things.push_back(Debris{.k = DebrisKind::stone});
//   wild.settle(ctx);   // after the trees, boulders and logs
#include "state/ctx.h"

struct Overgrowth {
	std::vector<Tile> ground;  // where they may lie; what has been taken since is left out
	std::vector<Debris> things;

	void settle(const Ctx& ctx) const;
};
