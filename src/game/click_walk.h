#pragma once
// The way to where the player has clicked, around everything that stands there.
#include "base/tile.h"
#include "engine/maths.h"

#include <functional>
#include <vector>

class ClickWalk {
public:
	using Free = std::function<bool(vec2 point)>;  // whether the player's feet find room there
	static constexpr float THERE = 0.14f;          // tiles: so near, a point is reached

	// The middles of the tiles in between, then the goal itself. Side by side, never across corners. Empty: no way.
	static std::vector<vec2> route(ivec2 map_size, vec2 start, vec2 goal, const Free&);
	// To where no way leads: as near as is worth the steps. Empty: no step brings him nearer.
	static std::vector<vec2> route_near(ivec2 map_size, vec2 start, vec2 goal, const Free&);
	// To the nearest side of a tile, whatever stands there; to a corner only where no side can be reached. `worse`: by how
	// many steps he would rather go elsewhere than stand on that tile.
	using Worse = std::function<int(Tile)>;
	static std::vector<vec2> route_beside(ivec2 map_size, vec2 start, Tile, const Free&, const Worse& = nullptr);

	bool begin(std::vector<vec2> points);  // false: there is none
	void stop() {
		way.clear();
		next = 0;
		stuck = 0;
	}
	bool going() const { return !way.empty(); }
	vec2 goal() const { return way.back(); }

	// Where to walk in this frame, at most 1 long; 0 once it is over.
	vec2 steer(vec2 player, float speed, float seconds, const Free&);
	void moved(float distance, float seconds);  // gives up where the player is held in place

private:
	bool passed(vec2 player) const;  // the next point

	std::vector<vec2> way;
	size_t next = 0;
	float stuck = 0;
};
