#pragma once
// How the ground goes on below water. Ponds and rivers lie in hollows with steep banks, the sea on a shelf of sand that
// one sees go down. The creek on the beach, told as a straight cut, winds between bars and ends in a fan.
//
//   const Bed bed(terrain);
//   bed.height(at)   // 0 on dry land, below Terrain::WATER where it is wet, down to Terrain::BED
#include "world/outline.h"

class Bed {
public:
	explicit Bed(const Terrain& terrain);

	float height(vec2 at) const;
	bool slopes(int col, int row) const;  // such a tile is no plane
	float salt(vec2 at) const;            // 1 in the sea, 0 in fresh water, between them at the creek's mouth

	// Sea by its letter, but fresh water to the eye.
	static bool creek(const Terrain& terrain, int col, int row);

private:
	float shelf(vec2 at) const;
	float creek_share(vec2 at) const;  // 1 in it and on its banks

	const Terrain& terrain;
	bool sea, has_creek;
	Outline waters;
};
