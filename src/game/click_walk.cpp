#include "game/click_walk.h"

#include "base/paths.h"

#include <algorithm>
#include <cmath>

std::vector<vec2> ClickWalk::route(ivec2 size, vec2 start, vec2 goal, const Free& free) {
	const auto tile_at = [](vec2 point) { return Tile{int(std::floor(point.x)), int(std::floor(point.y))}; };
	const auto middle = [](Tile tile) { return vec2(tile.col, tile.row) + 0.5f; };
	PathGrid land(size.x, size.y, PathGrid::Steps::four);
	for (int row = 0; row < size.y; ++row)
		for (int col = 0; col < size.x; ++col) land.set_solid({col, row}, !free(middle({col, row})));
	// The first tile may be blocked: somebody who was pushed into a corner gets out again.
	std::vector<vec2> way;
	for (const Tile tile: land.path(tile_at(start), tile_at(goal)))
		if (!land.solid(tile)) way.push_back(middle(tile));
	if (!way.empty() && free(goal)) way.push_back(goal);
	return way;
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
