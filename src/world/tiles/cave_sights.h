#pragma once
// What catches the eye along the walls of the mines, a few steps apart: crystals as tall as a child, shelves of fungi,
// lanterns, torches. Each throws a pool of its colour on the rock around. They stand in the wall and block nobody.
#include "base/rng.h"
#include "world/tiles/piece_list.h"

struct CaveWall {
	std::string_view zone;
	vec3 foot;            // of the face that the viewer sees, in its middle
	Colour light, stone;  // light: one of the zone's
	float lean = 0;       // how far that face comes nearer for each tile up; mostly it goes back
};

void add_cave_sight(PieceList&, const CaveWall&, Rng&);
// What has fallen and grown at the foot of a wall: spires of stone, bones.
void add_cave_litter(PieceList&, const CaveWall&, float yaw, Rng&);
