#include "world/outcrops.h"

#include "base/rng.h"
#include "engine/mesh_kit.h"
#include "world/models/rocks.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float SUNK = 0.2f;   // so far they go down into the sand
constexpr float POOL = 0.34f;  // how high the pool lies

struct Place {
	vec2 middle;  // of a tile
	float in;     // how far inside the rocks
};

// From the largest to the smallest; what a slab lies over needs none of its own.
class Outcrops {
public:
	Outcrops(MeshKit& to, const Terrain& terrain, const Outline& rocks);
	void draw();

private:
	void hollow(vec2 at);
	void slab(vec2 at, float radius, float high, float tilt = 0.2f);

	MeshKit& kit;
	Rng rng;
	std::vector<Place> left;
	vec2 pool = vec2(-99);
};

Outcrops::Outcrops(MeshKit& to, const Terrain& terrain, const Outline& rocks)
	: kit(to), rng(text_hash(terrain.def.id) + 5) {
	for (int row = 0; row < terrain.def.height; ++row)
		for (int col = 0; col < terrain.def.width; ++col)
			if (const vec2 middle = vec2(col, row) + 0.5f; terrain.at(col, row) == '#')
				left.push_back({middle, rocks.way(middle)});
	std::stable_sort(left.begin(), left.end(), [](const Place& a, const Place& b) { return a.in > b.in; });
}

void Outcrops::draw() {
	if (left.empty()) return;
	hollow(left.front().middle);
	for (size_t i = 0; i < left.size(); ++i) {
		const vec2 middle = left[i].middle;
		const vec2 off = middle - pool;
		const bool before = off.y > 0.3f && glm::length(off) < 2.3f;  // it must not hide the pool
		const float room = std::max(glm::length(off) - 0.6f, 0.74f), radius = std::min(glm::clamp(left[i].in + 0.4f, 0.74f, 1.4f), room);
		slab(middle, radius, before ? POOL + 0.04f : 0.38f + 0.22f * radius);
		const auto covered = [&](const Place& one) { return glm::distance(one.middle, middle) < 0.72f * radius; };
		left.erase(std::remove_if(left.begin() + int64_t(i) + 1, left.end(), covered), left.end());
	}
}

// All lie as the bed of stone lies below: their joints run the same way, and their left ends look out highest.
void Outcrops::slab(vec2 at, float radius, float high, float tilt) {
	constexpr Colour beds[] = {"b3a78f", "a59b86", "beb299", "aca189"}, weed = "5c5f3c";
	const float own = float(rng.real()), turn = 0.35f + 0.5f * (own - 0.5f);
	const size_t first = kit.corners.size();
	kit.push(placed(vec3(at.x, -SUNK, at.y), rolled(-tilt) * pitched(0.3f * tilt)));
	PropModels::hewn_stone(kit, {}, {1.12f * radius, high + SUNK + 0.1f * own, 0.9f * radius},
		beds[size_t(rng.whole(0, 3))], rng, turn, 0.26f);
	kit.pop();
	// Weed where the spray reaches, bleached above.
	for (size_t i = first; i < kit.corners.size(); ++i) {
		MeshKit::Corner& corner = kit.corners[i];
		corner.colour = corner.colour.mixed(weed, 0.8f * glm::smoothstep(0.28f, -0.1f, corner.position.y));
	}
}

// Worn flat by what the storms roll about in it; clear, and deeper toward its middle.
void Outcrops::hollow(vec2 at) {
	constexpr int SIDES = 18, RINGS = 5;
	constexpr float DEEP[] = {1, 0.9f, 0.76f, 0.56f, 0.3f, 0};
	constexpr Colour COLOURS[] = {"8c8570", "7f8871", "6f8f82", "578381", "46747a", "3f6c75"};
	pool = at;
	slab(at, 1.5f, POOL - 0.1f, 0);
	const auto below = [&](const Place& one) { return glm::distance(one.middle, at) < 1.1f; };
	left.erase(std::remove_if(left.begin(), left.end(), below), left.end());
	const auto point = [&](int ring, int side) {
		const float turn = 2 * PI * float(side) / SIDES;
		const float wide = 0.92f + 0.13f * std::sin(2 * turn + 0.7f) + 0.07f * std::sin(5 * turn + 2);
		return vec3(at.x + 1.15f * DEEP[ring] * wide * std::cos(turn), POOL, at.y + 0.95f * DEEP[ring] * wide * std::sin(turn));
	};
	kit.kind = KIND_GLAZE;
	const auto skin = [&](ivec2 a, ivec2 b, ivec2 c) {
		const size_t first = kit.corners.size();
		kit.tri_smooth(point(a.x, a.y), point(b.x, b.y), point(c.x, c.y), UP, UP, UP, {});
		const ivec2 all[] = {a, b, c};
		for (size_t i = first; i < kit.corners.size(); ++i) kit.corners[i].colour = COLOURS[all[i - first].x];
	};
	for (int ring = 0; ring < RINGS; ++ring)
		for (int side = 0; side < SIDES; ++side) {
			skin({ring, side}, {ring + 1, side}, {ring + 1, side + 1});
			skin({ring, side}, {ring + 1, side + 1}, {ring, side + 1});
		}
	kit.kind = KIND_STONE;
}
}

void draw_outcrops(MeshKit& kit, const Terrain& terrain, const Outline& rocks) {
	kit.kind = KIND_STONE;
	Outcrops(kit, terrain, rocks).draw();
}
