#pragma once
// What grows and lies about on a map for good: trees at the edge of the woods, bushes, tufts of grass, the lawn with its
// flowers, and whatever gathers along water and rocks. The same map always has the same. Nobody bumps into any of it but
// the trees and bushes: what stands where one walks is low.
#include "engine/drawing/mesh.h"
#include "world/land/terrain.h"

class Greens;

struct Scatter {
	struct Group {
		std::string prop;
		bool far;  // beyond the map: throws no shadow
		std::vector<mat4> places;
	};

	static std::vector<Group> decoration(const Greens& greens);
	static std::vector<Group> shores(const Greens& greens);  // reeds, lilies, dune grass, shells, stones
	static std::vector<Group> ways(const Greens& greens);    // lanterns, planks
	static std::vector<Group> sights(const Greens& greens);  // what stands in the middle of wide lawns

	static std::vector<Group> lying_about(const Terrain& terrain);  // the last three

	// Of the lawn: so many clumps of grass a tile, and where flowers grow up to twice as many of theirs.
	static std::vector<mat4> lawn(const Greens& greens, int density);
	static std::vector<mat4> flowers(const Greens& greens, int density);
	static std::vector<mat4> turf(const Greens& greens, int density);  // low tufts over all that is kept short
	static const ModelRef& clump();
	static const ModelRef& tuft();
	static const ModelRef& bloom();  // five heads; shaders/flowers.glsl gives them the colours of the season
};
