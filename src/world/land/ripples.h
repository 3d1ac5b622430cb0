#pragma once
// Water meets what stands or swims in it: rings, a wet line and a dark image around stones, posts and boats.
//
//   add<Copies>("ripples", Ripples::square(), Ripples::material(), false).set(Ripples::around(terrain, decoration, decks));
//   Ripples::follow(duck, 0.2f);
#include "engine/drawing/shapes.h"
#include "world/scenery/scatter.h"
#include "world/tiles/tile_pieces.h"

namespace Ripples {
// Of the decks those pieces count that reach down to the bed.
std::vector<Copies::Copy> around(
	const Terrain& terrain, const std::vector<Scatter::Group>& decoration, const TilePieces::Pieces& decks);
void follow(Object& swimmer, float half);  // so wide is it, in tiles
const ModelRef& square();
const MaterialRef& material();  // drawn on the water
}
