#pragma once
// Water meets what stands in it: rings, a wet line and a dark image around stones, posts and boats.
//
//   add<Copies>("ripples", Ripples::square(), Ripples::material(), false).set(Ripples::around(terrain, things, decks));
#include "engine/shapes.h"
#include "world/ground.h"
#include "world/tile_pieces.h"

namespace Ripples {
// Of the decks those pieces count that reach down to the bed.
std::vector<Copies::Copy> around(
	const Terrain& terrain, const std::vector<Ground::Standing>& things, const TilePieces::Pieces& decks);
const ModelRef& square();
const MaterialRef& material();  // drawn on the water
}
