#pragma once
// What grows and lies about on a map for good: trees at the edge of the woods, bushes, tufts of grass, the lawn with its
// flowers, and whatever gathers along water and rocks. The same map always has the same. Nobody bumps into any of it but
// the trees and bushes: what stands where one walks is low.
#include "engine/mesh.h"
#include "world/terrain.h"

struct Scatter {
	struct Group {
		std::string prop;
		bool far;  // beyond the map: throws no shadow
		std::vector<mat4> places;
	};

	static std::vector<Group> decoration(const Terrain& terrain);
	static std::vector<Group> shores(const Terrain& terrain);  // reeds, lilies, dune grass, shells, stones
	static std::vector<Group> ways(const Terrain& terrain);    // lanterns, planks
	static std::vector<Group> sights(const Terrain& terrain);  // what stands in the middle of wide lawns

	// Of the lawn: so many clumps of grass a tile, and where flowers grow up to twice as many of theirs.
	static std::vector<mat4> lawn(const Terrain& terrain, int density);
	static std::vector<mat4> flowers(const Terrain& terrain, int density);
	static const ModelRef& clump();
	static const ModelRef& bloom();  // five heads; shaders/flowers.glsl gives them the colours of the season
};
