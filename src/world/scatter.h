#pragma once
// What grows on a map for good: trees at the edge of the woods, bushes, tufts of grass, the lawn. The same map always
// has the same.
#include "engine/mesh.h"
#include "world/terrain.h"

struct Scatter {
	struct Group {
		std::string prop;
		bool far;  // beyond the map: throws no shadow
		std::vector<mat4> places;
	};

	static std::vector<Group> decoration(const Terrain& terrain);
	static std::vector<mat4> lawn(const Terrain& terrain, int density);  // clumps of grass, so many a tile
	static const ModelRef& clump();
};
