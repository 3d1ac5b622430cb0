#pragma once
// How high one stands on what lies about: boulders, logs, a boat on the sand. None of it takes a tile, so everybody walks
// over it. Its own shape counts, eight cells a tile; what is higher than a step is a pole, or hangs above.
//
//   Footing footing({def.width, def.height});
//   footing.add(boulder.model->data(Detail::far), boulder.copies());
//   body.position.y = footing.at({12.4f, 7.1f});
#include "engine/drawing/shapes.h"

class Footing {
public:
	explicit Footing(ivec2 tiles);
	void add(const MeshData&, const std::vector<Copies::Copy>&);
	float at(vec2 point) const;  // the highest below the feet there; 0: the ground

private:
	void add(vec3 a, vec3 b, vec3 c);

	ivec2 size;  // in cells
	std::vector<float> tops;
};
