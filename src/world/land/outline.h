#pragma once
// Where one kind of land ends. A map tells it in squares; the outline runs softly past their corners: steps become
// slopes, ends are round, and yet the middle of each tile lies on its own side.
//
//   const Outline water(terrain, [&](int col, int row) { return terrain.low(col, row); }, 3);
//   water.way(at)   // in tiles: above 0 inside, below 0 outside
#include "world/land/terrain.h"

#include <functional>

class Outline {
public:
	// Beyond the reach, in tiles, all ways are as long. Kinds that touch at a corner hang together there.
	Outline(const Terrain& terrain, const std::function<bool(int col, int row)>& inside, float reach);

	float way(vec2 at) const;
	void even_out();  // no crease is left where two sides are equally near

private:
	static constexpr int FINE = 4, MARGIN = 2;  // points a tile; tiles around what is drawn

	int skirt;
	ivec2 size;  // in points
	std::vector<float> ways;
};
