#pragma once
// How the ground goes on below water. Ponds and rivers lie in hollows with steep banks, the sea on a shelf of sand that
// one sees go down. The creek on the beach, told as a straight cut, winds between bars and ends in a fan.
//
//   const Bed bed(terrain);
//   bed.height(at)   // 0 on dry land, below Terrain::WATER where it is wet, down to Terrain::BED
#include "world/land/outline.h"

class Bed {
public:
	explicit Bed(const Terrain& terrain);

	float height(vec2 at) const;
	bool slopes(int col, int row) const;  // such a tile is no plane
	float salt(vec2 at) const;            // 1 in the sea, 0 in fresh water, between them at the creek's mouth

	bool pool(int col, int row) const;  // the tide has left some water there

	// Sea by its letter, but fresh water to the eye.
	static bool creek(const Terrain& terrain, int col, int row);
	static float swing(float row);         // how far it has moved to the right there, -1 to 1 times SWING
	static constexpr float SWING = 0.28f;  // in tiles

private:
	float shelf(vec2 at) const;
	float in_pool(vec2 at) const;      // in tiles: above 0 in the hollow that keeps some of the tide
	float creek_share(vec2 at) const;  // 1 in it and on its banks

	const Terrain& terrain;
	bool sea, has_creek;
	Outline waters;
};
