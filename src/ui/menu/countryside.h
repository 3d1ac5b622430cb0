#pragma once
// The land between the outdoor maps, told by tiles like theirs, so that it can be painted as they are.
#include "engine/maths.h"
#include "state/map_def.h"

namespace Countryside {
struct Region {  // a map where it lies, in tiles of the country
	std::shared_ptr<const MapDef> def;
	vec2 at;
	float tile;  // how large one of its own tiles is there
	vec2 place(vec2 own) const { return at + own * tile; }
};

// Woods, meadows and rocks go on for a little beyond each map and below its rim, so that no seam is seen. Roads join the
// ways out.
MapDef around(const std::vector<Region>&, int width, int height);
}
