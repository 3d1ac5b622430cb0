#include "game/click_walk.h"

#include "base/ground.h"
#include "base/paths.h"

#include <algorithm>
#include <cmath>

static PathGrid land_of(ivec2 size, const ClickWalk::Free& free) {
	PathGrid land(size.x, size.y, PathGrid::Steps::four);
	for (int row = 0; row < size.y; ++row)
		for (int col = 0; col < size.x; ++col) land.set_solid({col, row}, !free(middle_on_map({col, row})));
	return land;
}

static std::vector<vec2> way_over(const PathGrid& land, vec2 start, Tile goal) {
	const Tile from = tile_at(start);
	// The first tile may be blocked: somebody who was pushed into a corner gets out again.
	std::vector<vec2> way;
	for (const Tile tile: land.path(from, goal))
		if (!land.solid(tile)) way.push_back(middle_on_map(tile));
	return way;
}

std::vector<vec2> ClickWalk::route(ivec2 size, vec2 start, vec2 goal, const Free& free) {
	const Tile last = tile_at(goal);
	std::vector<vec2> way = way_over(land_of(size, free), start, last);
	if (!way.empty() && free(goal)) way.push_back(goal);
	return way;
}

std::vector<vec2> ClickWalk::route_beside(ivec2 size, vec2 start, Tile thing, const Free& free) {
	const PathGrid land = land_of(size, free);
	std::vector<vec2> best;
	const auto consider = [&](Tile step) {
		std::vector<vec2> found = way_over(land, start, thing + step);
		if (!found.empty() && (best.empty() || found.size() < best.size())) best = std::move(found);
	};
	for (const Tile side: {Tile{0, 1}, Tile{-1, 0}, Tile{1, 0}, Tile{0, -1}}) consider(side);
	if (!best.empty()) return best;
	for (const Tile corner: {Tile{-1, 1}, Tile{1, 1}, Tile{-1, -1}, Tile{1, -1}}) consider(corner);
	return best;
}

bool ClickWalk::begin(std::vector<vec2> points) {
	stop();
	way = std::move(points);
	return going();
}

vec2 ClickWalk::steer(vec2 player, float speed, float seconds, const Free& free) {
	while (next < way.size() && glm::distance(way[next], player) <= 0.14f) ++next;
	if (next >= way.size() || !free(way[next])) {  // arrived, or something has moved into the way
		stop();
		return vec2(0);
	}
	const vec2 left = way[next] - player;
	const float distance = glm::length(left);
	return left / distance * std::min(1.f, distance / std::max(0.2f, speed * seconds * 2));
}

void ClickWalk::moved(float distance, float seconds) {
	stuck = distance < 0.005f ? stuck + seconds : 0;
	if (stuck > 0.6f) stop();
}
