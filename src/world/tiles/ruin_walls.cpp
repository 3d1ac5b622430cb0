#include "world/tiles/ruin_walls.h"

#include "models/outdoors/rocks.h"

#include <cmath>

namespace {
constexpr int EDGES = 5;

// What is left of a coping, a tile along x: some stones have slipped, some are gone.
template <int number> void edge(MeshKit& kit) {
	Rng rng(uint64_t(number) + 40);
	kit.kind = KIND_STONE;
	for (float x = -0.5f; x < 0.44f;) {
		const float wide = std::min(float(rng.real(0.2, 0.42)), 0.52f - x), high = float(rng.real(0.13, 0.24)),
					deep = float(rng.real(0.26, 0.4)), slipped = float(rng.real(-0.05, 0.05));
		const float yaw = float(rng.real(-0.16, 0.16)), lean = float(rng.real(-0.1, 0.1)),
					light = float(rng.real(0, 0.16));
		if (!rng.chance(0.15))
			kit.box({x + wide / 2, high / 2 - 0.1f, slipped - deep / 2 + 0.04f}, {wide - 0.02f, high, deep},
				Colour().darkened(light).faded(PropModels::BARE), yawed(yaw) * rolled(lean));
		x += wide;
	}
}
constexpr void (*EDGE[EDGES])(MeshKit&) = {edge<0>, edge<1>, edge<2>, edge<3>, edge<4>};

// One colour for each corner, as light fades from tile to tile.
void shaded(MeshKit& kit, const vec3 (&at)[3], const vec3 (&normal)[3], const Colour (&colour)[3]) {
	const size_t first = kit.corners.size();
	kit.tri_smooth(at[0], at[1], at[2], normal[0], normal[1], normal[2], {});
	for (size_t i = first; i < kit.corners.size(); ++i)
		for (int k = 0; k < 3; ++k)
			if (kit.corners[i].position == at[k]) kit.corners[i].colour = colour[k];
}
}

RuinWalls::RuinWalls(ivec2 map, int around)
	: size(map + 2 * (around + 1)),
	  margin(around + 1),
	  walls(size_t(size.x) * size_t(size.y)) {}

const RuinWalls::Wall* RuinWalls::find(Tile at) const {
	const bool inside = std::min(at.col, at.row) >= -margin && at.col < size.x - margin && at.row < size.y - margin;
	return inside && walls[number(at)].top > 0 ? &walls[number(at)] : nullptr;
}

void RuinWalls::each(auto&& call) const {
	for (int row = -margin; row < size.y - margin; ++row)
		for (int col = -margin; col < size.x - margin; ++col)
			if (const Wall* const wall = find({col, row})) call(Tile{col, row}, *wall);
}

void RuinWalls::each_open(auto&& call) const {
	each([&](Tile tile, const Wall& wall) {
		for (const Tile open: {Tile{0, 1}, {1, 0}, {0, -1}, {-1, 0}})
			if (!find(tile + open)) call(tile, wall, open);
	});
}

RuinWalls::Corner RuinWalls::corner(ivec2 at) const {
	float top = 0, count = 0;
	Colour colour;
	for (const Tile tile: {Tile{at.x - 1, at.y - 1}, {at.x, at.y - 1}, {at.x - 1, at.y}, {at.x, at.y}})
		if (const Wall* const wall = find(tile)) {
			top += wall->top;
			colour = colour.mixed(wall->colour, 1 / ++count);
		}
	return {{float(at.x), top / std::max(count, 1.f), float(at.y)}, colour};
}

vec3 RuinWalls::normal(ivec2 at) const {
	const auto rise = [&](ivec2 way) {
		const float before = corner(at - way).at.y, behind = corner(at + way).at.y;
		return before > 0 && behind > 0 ? (behind - before) / 2 : 0;
	};
	return glm::normalize(vec3(-rise({1, 0}), 1, -rise({0, 1})));
}

// Four triangles around its middle, which is as high as told; its corners lie between those of its neighbours.
void RuinWalls::top(MeshKit& kit, Tile tile, const Wall& wall) const {
	const vec3 middle(float(tile.col) + 0.5f, wall.top, float(tile.row) + 0.5f);
	ivec2 last(tile.col, tile.row + 1);
	for (const ivec2 way: {ivec2(0, 0), ivec2(1, 0), ivec2(1, 1), ivec2(0, 1)}) {
		const ivec2 next = ivec2(tile.col, tile.row) + way;
		const Corner from = corner(last), to = corner(next);
		shaded(kit, {from.at, middle, to.at}, {normal(last), UP, normal(next)}, {from.colour, wall.colour, to.colour});
		last = next;
	}
}

// From left to right, as one sees it from the open tile.
std::array<RuinWalls::Corner, 2> RuinWalls::ends(Tile tile, Tile open) const {
	const vec2 middle = vec2(tile.col, tile.row) + 0.5f + 0.5f * vec2(open.col, open.row),
			   half = 0.5f * vec2(open.row, -open.col);
	return {corner(ivec2(middle - half)), corner(ivec2(middle + half))};
}

void RuinWalls::side(MeshKit& kit, Tile tile, Tile open) const {
	const auto [left, right] = ends(tile, open);
	const vec3 ahead(float(open.col), 0, float(open.row)), flat(1, 0, 1);
	shaded(kit, {left.at * flat, right.at * flat, right.at}, {ahead, ahead, ahead},
		{left.colour, right.colour, right.colour});
	shaded(kit, {left.at * flat, right.at, left.at}, {ahead, ahead, ahead}, {left.colour, right.colour, left.colour});
}

TilePieces::Piece RuinWalls::body() const {
	MeshKit kit;
	kit.kind = KIND_STONE;
	each([&](Tile tile, const Wall& wall) { top(kit, tile, wall); });
	each_open([&](Tile tile, const Wall&, Tile open) { side(kit, tile, open); });
	return {std::make_shared<Model>(kit.commit()), {{}}};
}

void RuinWalls::add_edges(PieceList& list) const {
	constexpr float LOST = 0.1f;  // in the dark around the floor nobody sees where they end
	each_open([&](Tile tile, const Wall& wall, Tile open) {
		if (wall.colour.g < LOST) return;
		const int form = int((text_hash(to_key(tile)) + uint64_t(3 * open.col + open.row + 4)) % EDGES);
		const auto [left, right] = ends(tile, open);
		const mat3 along(right.at - left.at, UP, vec3(float(open.col), 0, float(open.row)));
		list.add(fmt::format("ruin edge {}", form), EDGE[form], placed((left.at + right.at) / 2.f, along),
			wall.colour.lightened(0.2f));
	});
}
