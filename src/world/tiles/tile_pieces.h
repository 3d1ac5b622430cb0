#pragma once
// What stands on a map for good because its tiles say so: rock walls, fences, boardwalks, and all that glows in the mines.
// Each piece is one model in many places, so a map costs a few calls, and only what is in view.
#include "engine/drawing/shapes.h"
#include "state/map_def.h"

namespace TilePieces {
struct Piece {
	ModelRef model;
	std::vector<Copies::Copy> copies;
	Colour shine{0, 0, 0};  // what each of them gives to the rock around, and how far, in tiles
	float reach = 0;
};
using Pieces = std::vector<Piece>;

Pieces rocks(const MapDef& def);  // of caves, always the same for one map id; outdoors see world/land/cliffs.h
Pieces fences(const MapDef& def);
Pieces decks(const MapDef& def);  // landing stages and bridges, with rails toward the water
}
