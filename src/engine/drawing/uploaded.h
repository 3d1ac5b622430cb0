#pragma once
// A mesh on the graphics chip. Only the drawing code includes this.
#include "engine/drawing/mesh.h"

struct Model::Uploaded {
	unsigned vertices = 0, indices = 0;  // names of buffers
	unsigned made_in = 0;                // see Graphics::generation
	uint64_t serial = 0;                 // tells it from whatever takes its place
	int count = 0;
	bool two_sided = false;
	Box bounds;

	~Uploaded();
};
