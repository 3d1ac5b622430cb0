#pragma once
// Rock as frost has broken it: blocks with worn edges, told by how far each point in space is from them, and meshed from
// that. For pictures that look at it from so near that flat faces would be seen as such.
//
//   const Blocks beds({0.8f, 0.42f, 0.7f}, 7);
//   const Sculpture rock({-4, 0, -1}, {4, 3, 3}, 0.04f, [&](vec3 at) { return beds.near(at)[0].side; });
//   rock.draw(kit, [](const Sculpture::Skin& here) { return Colour("94897b").darkened(here.hidden); });
#include "engine/mesh_kit.h"

#include <array>
#include <cmath>
#include <functional>

using glm::ivec3;

// The larger of two distances, and a round edge where both are as large.
inline float meet(float a, float b, float round) {
	const float near = std::max(round - std::abs(a - b), 0.f) / round;
	return std::max(a, b) + near * near * round / 4;
}

// They fill all space, in beds, each row moved against the next.
class Blocks {
public:
	struct Block {
		vec3 heart;
		float side;  // how far out of it a point is, in tiles; below 0 within
		vec3 own;    // 0 to 1
	};
	Blocks(vec3 block_size, int number) : size(block_size), pattern(number) {}
	std::array<Block, 3> near(vec3 at) const;  // the nearest one first

private:
	vec3 size;
	int pattern;
};

class Sculpture {
public:
	struct Skin {
		vec3 at, normal;
		float hidden, edge;  // 0 to 1: how deep in a cleft, how far out on an edge
	};
	// `away`: how far a point is from the rock, below 0 within it.
	Sculpture(vec3 low, vec3 high, float pace, const std::function<float(vec3)>& away);
	void draw(MeshKit& kit, const std::function<Colour(const Skin&)>& paint) const;
	const std::vector<Skin>& skin() const { return points; }

private:
	size_t number(ivec3 at) const {
		return (size_t(at.z) * size_t(count.y) + size_t(at.y)) * size_t(count.x) + size_t(at.x);
	}
	float read(vec3 at) const;
	void find_skin();

	vec3 corner;
	float apart;
	ivec3 count;
	std::vector<float> values;
	std::vector<int> point_of;  // of each cell, -1 where there is none
	std::vector<Skin> points;
};
