#include "game/click_walk.h"

#include <algorithm>
#include <deque>

std::vector<vec2> ClickWalk::route(ivec2 size, vec2 start, vec2 goal, const Free& free) {
	const ivec2 from(glm::floor(start)), to(glm::floor(goal));
	const auto inside = [&](ivec2 tile) { return tile.x >= 0 && tile.y >= 0 && tile.x < size.x && tile.y < size.y; };
	const auto middle = [](ivec2 tile) { return vec2(tile) + 0.5f; };
	if (!inside(from) || !inside(to) || !free(middle(to))) return {};

	// From the goal outwards, so that each tile knows the next one on the way there. The first may be blocked: somebody
	// who was pushed into a corner gets out again.
	const auto place = [&](ivec2 tile) { return size_t(tile.y * size.x + tile.x); };
	std::vector<int8_t> towards(size_t(size.x * size.y), -1);
	constexpr int steps[4][2] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
	std::deque<ivec2> edge = {to};
	towards[place(to)] = 4;
	while (!edge.empty() && towards[place(from)] < 0) {
		const ivec2 at = edge.front();
		edge.pop_front();
		for (int i = 0; i < 4; ++i) {
			const ivec2 beside = at + ivec2(steps[i][0], steps[i][1]);
			if (!inside(beside) || towards[place(beside)] >= 0 || (beside != from && !free(middle(beside)))) continue;
			towards[place(beside)] = int8_t((i + 2) % 4);
			edge.push_back(beside);
		}
	}
	if (towards[place(from)] < 0) return {};
	std::vector<vec2> way;
	if (free(middle(from))) way.push_back(middle(from));
	for (ivec2 at = from; at != to;) {
		const int8_t step = towards[place(at)];
		at += ivec2(steps[step][0], steps[step][1]);
		way.push_back(middle(at));
	}
	if (free(goal)) way.push_back(goal);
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
