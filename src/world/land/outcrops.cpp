#include "world/land/outcrops.h"

#include "base/rng.h"
#include "engine/drawing/mesh_kit.h"
#include "models/outdoors/rocks.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float SUNK = 0.2f;   // so far they go down into the sand
constexpr float POOL = 0.34f;  // how high the pool lies
constexpr vec2 HOLLOW = {50.5f, 11.5f};
constexpr int SPOKES = 17;  // of the hollow

bool has_pool(const Terrain& terrain) { return terrain.at(int(HOLLOW.x), int(HOLLOW.y)) == '#'; }

vec2 way_around(int side) {
	const float turn = 2 * PI * float(side % SPOKES) / SPOKES;
	const float wide = 0.86f + 0.12f * std::sin(2 * turn - 0.6f) + 0.08f * std::sin(5 * turn);
	return wide * vec2(std::cos(turn), 0.94f * std::sin(turn));
}

struct Place {
	vec2 middle;  // of a tile
	float in;     // how far inside the rocks
	float room;   // the largest slab that lies on no middle of another tile
};

// From the largest to the smallest; what a slab lies over needs none of its own.
class Outcrops {
public:
	Outcrops(MeshKit& to, const Terrain& terrain, const Outline& rocks);
	void draw();

private:
	struct Stone {
		vec2 at;
		float radius, high;
	};

	void hollow();
	void tide_dwellers();
	void slab(size_t number);
	float gap(size_t number, vec3 at) const;  // how little light gets between it and its neighbours

	MeshKit& kit;
	Rng rng;
	std::vector<Place> left;
	std::vector<Stone> stones;
	vec2 pool;
};

float room(const Terrain& terrain, Tile at) {
	constexpr int FAR = 2;
	constexpr float CORNERS = 1.38f;  // stick out so far
	float nearest = FAR;
	for (int row = -FAR; row <= FAR; ++row)
		for (int col = -FAR; col <= FAR; ++col)
			if (terrain.at(at.col + col, at.row + row) != '#')
				nearest = std::min(nearest, std::hypot(float(col), float(row)));
	return nearest / CORNERS;
}

Outcrops::Outcrops(MeshKit& to, const Terrain& terrain, const Outline& rocks)
	: kit(to),
	  rng(text_hash(terrain.def.id) + 5),
	  pool(has_pool(terrain) ? HOLLOW : vec2(-99)) {
	for (int row = 0; row < terrain.def.height; ++row)
		for (int col = 0; col < terrain.def.width; ++col)
			if (const vec2 middle = vec2(col, row) + 0.5f; terrain.at(col, row) == '#')
				left.push_back({middle, rocks.way(middle), room(terrain, {col, row})});
	std::stable_sort(left.begin(), left.end(), [](const Place& a, const Place& b) { return a.in > b.in; });
}

void Outcrops::draw() {
	if (left.empty()) return;
	if (pool == HOLLOW) {
		hollow();
		tide_dwellers();
	}
	for (size_t i = 0; i < left.size(); ++i) {
		const vec2 middle = left[i].middle;
		const vec2 off = middle - pool;
		const bool before = off.y > 0.3f && glm::length(off) < 2.3f;  // it must not hide the pool
		const float radius = std::min(left[i].room, std::max(glm::length(off) - 1, 0.74f));
		const float high = (0.34f + 0.42f * radius) * float(rng.real(0.62, 1.5));  // no two are as tall
		stones.push_back({middle, radius, before ? POOL + 0.04f : high});
		const auto covered = [&](const Place& one) { return glm::distance(one.middle, middle) < 0.8f * radius; };
		left.erase(std::remove_if(left.begin() + int64_t(i) + 1, left.end(), covered), left.end());
	}
	for (size_t i = 0; i < stones.size(); ++i) slab(i);
}

float Outcrops::gap(size_t number, vec3 at) const {
	float dark = 0;
	for (size_t i = 0; i < stones.size(); ++i) {
		const Stone& other = stones[i];
		if (i == number) continue;
		const float off = glm::distance(vec2(at.x, at.z), other.at) / other.radius;
		dark =
			std::max(dark, glm::smoothstep(1.35f, 0.8f, off) * glm::smoothstep(other.high, 0.35f * other.high, at.y));
	}
	return dark;
}

// All come from one bed of stone, but each has broken loose and leans its own way. Some are pale, some rusty, some nearly
// black; each stands out from its neighbours by the dark between them.
void Outcrops::slab(size_t number) {
	constexpr Colour beds[] = {"cbbc9f", "a99e8d", "b8a284", "968d81", "d2c6ad"},
					 weed = Colour("5c5f3c").faded(PropModels::WORN), shade = Colour("2c2a24").faded(PropModels::WORN);
	const auto [at, radius, high] = stones[number];
	const float own = float(rng.real()), turn = 0.35f + 1.1f * (own - 0.5f), block = float(rng.real(0.16, 0.42));
	const float lean = float(rng.real(-0.3, 0.12)), nod = float(rng.real(-0.1, 0.16)),
				slim = float(rng.real(0.78, 0.95));
	const size_t first = kit.corners.size();
	kit.push(placed(vec3(at.x, -SUNK, at.y), rolled(lean) * pitched(nod)));
	PropModels::worn_stone(kit, {}, {1.04f * radius, high + SUNK, slim * radius},
		beds[(3 * number + size_t(own * 2)) % 5], rng, turn, block);
	kit.pop();
	// Weed where the spray reaches, bleached above.
	for (size_t i = first; i < kit.corners.size(); ++i) {
		MeshKit::Corner& corner = kit.corners[i];
		corner.colour = corner.colour.mixed(weed, 0.75f * glm::smoothstep(0.24f, -0.08f, corner.position.y));
		corner.colour = corner.colour.mixed(shade, 0.85f * gap(number, corner.position));
	}
}

// A low slab, worn hollow by what the storms roll about in it. The others lean on its rim.
void Outcrops::hollow() {
	constexpr struct {
		float out, high;
		Colour colour;
	} rings[] = {{0, 0.03f, "56685a"}, {0.42f, 0.04f, "6d7c62"}, {0.7f, 0.12f, "8d8f68"}, {0.88f, 0.22f, "4f5a30"},
		{1, POOL - 0.02f, "6c6a48"}, {1.08f, POOL + 0.05f, "a59b86"}, {1.3f, 0.24f, "b3a78f"},
		{1.42f, -SUNK, "6f6d50"}};
	constexpr int WATER = 4;  // of them
	const auto below = [&](const Place& one) { return glm::distance(one.middle, pool) < 1.1f; };
	left.erase(std::remove_if(left.begin(), left.end(), below), left.end());
	const auto point = [&](int ring, int side) {
		const float turn = 2 * PI * float(side % SPOKES) / SPOKES, out = rings[ring].out;
		const float uneven = ring > WATER ? 0.05f * std::sin(3 * turn + 1) + 0.03f * std::sin(7 * turn) : 0;
		const vec2 deepest = std::max(1 - out, 0.f) * vec2(-0.16f, -0.1f);
		const vec2 at = pool + deepest + out * way_around(side);
		return vec3(at.x, rings[ring].high + uneven, at.y);
	};
	const auto normal = [&](ivec2 one) {  // it is worn smooth
		if (one.x == 0) return UP;
		const int last = int(std::size(rings)) - 1;
		const vec3 along = point(one.x, one.y + 1) - point(one.x, one.y + SPOKES - 1);
		return glm::normalize(glm::cross(along, point(std::min(one.x + 1, last), one.y) - point(one.x - 1, one.y)));
	};
	const auto skin = [&](ivec2 a, ivec2 b, ivec2 c) {
		const size_t first = kit.corners.size();
		kit.tri_smooth(point(a.x, a.y), point(b.x, b.y), point(c.x, c.y), normal(a), normal(b), normal(c), {});
		const ivec2 all[] = {a, b, c};
		for (size_t i = first; i < kit.corners.size(); ++i) kit.corners[i].colour = rings[all[i - first].x].colour;
	};
	for (int ring = 0; ring + 1 < int(std::size(rings)); ++ring)
		for (int side = 0; side < SPOKES; ++side) {
			if (ring) skin({ring, side}, {ring, side + 1}, {ring + 1, side + 1});
			skin({ring, side}, {ring + 1, side + 1}, {ring + 1, side});
		}
}

// They wait there for the next tide: anemones, a starfish, mussels on the rim, and weed that reaches up to the surface.
void Outcrops::tide_dwellers() {
	const auto out_at = [](float turn) { return vec3(std::cos(turn), 0, std::sin(turn)); };
	const vec3 foot(pool.x, 0, pool.y);
	Rng own(3);  // the slabs around it lie as they lay
	PropModels::worn_stone(kit, foot, {0.21f, 0.46f, 0.18f}, "9a9078", own, 0.5f, 0.1f);  // looks out of the water
	kit.kind = KIND_PLAIN;
	constexpr struct {
		vec3 at;
		float size;
		Colour colour;
	} anemones[] = {{{-0.3f, 0.06f, 0.08f}, 0.17f, "e07f95"}, {{0.34f, 0.1f, -0.2f}, 0.13f, "e8a25c"},
		{{-0.06f, 0.05f, 0.32f}, 0.1f, "d0657f"}};
	for (const auto& one: anemones)
		for (int i = 0; i < 10; ++i)
			kit.rod(foot + one.at, foot + one.at + one.size * (out_at(2 * PI * float(i) / 10) + vec3(0, 0.55f, 0)),
				0.16f * one.size, 0.09f * one.size, i % 2 ? one.colour : one.colour.darkened(0.18f), 4);
	for (int i = 0; i < 5; ++i)
		kit.rod(foot + vec3(0.2f, 0.09f, 0.22f),
			foot + vec3(0.2f, 0.07f, 0.22f) + 0.14f * out_at(0.4f + 2 * PI * float(i) / 5), 0.034f, 0.012f, "e2703a",
			4);
	for (int i = 0; i < 22; ++i) {
		const vec2 root = 0.86f * way_around(i < 12 ? 7 + i / 3 : 12 + i / 4);
		const vec3 from = foot + vec3(root.x, 0.16f, root.y), way = 0.24f * out_at(2.4f * float(i));
		kit.rod(from, from + vec3(way.x - 0.4f * root.x, 0.19f, way.z - 0.4f * root.y), 0.022f, 0.008f,
			i % 3 ? "5f7a2e" : "7c5a30", 3);
	}
	for (int i = 0; i < 9; ++i) {
		const vec2 at = (1.08f + 0.04f * float(i % 3)) * way_around(2 + i / 2);
		kit.sphere(foot + vec3(at.x, POOL + 0.04f, at.y), {0.045f, 0.03f, 0.028f}, "2f3a55", 6, 3);
	}
	kit.kind = KIND_STONE;
}
}

std::vector<vec3> rock_pool(const Terrain& terrain) {
	std::vector<vec3> shore;
	if (terrain.def.id != "beach" || !has_pool(terrain)) return shore;
	for (int side = 0; side < SPOKES; ++side) {
		const vec2 at = HOLLOW + 1.05f * way_around(side);
		shore.push_back({at.x, POOL + 0.01f, at.y});
	}
	return shore;
}

void draw_outcrops(MeshKit& kit, const Terrain& terrain, const Outline& rocks) {
	kit.kind = KIND_STONE;
	Outcrops(kit, terrain, rocks).draw();
}
