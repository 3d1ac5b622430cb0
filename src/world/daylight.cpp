#include "world/daylight.h"

#include <cmath>

// How far a beam gets for each tile that it falls, to the right and into the room: the same as in common.glsl.
static constexpr vec2 SLANT(0.42f, 1.6f);
static constexpr float WALL = 1;  // the face of the back wall

// How much light leaves the window at a point of the wall, from its middle: panes between bars.
static float panes(vec2 at) {
	const auto inside = [](float distance) { return glm::smoothstep(-0.035f, 0.035f, distance); };
	const vec2 off = glm::abs(at);
	return inside(0.4f - off.x) * inside(0.45f - off.y) * inside(off.x - 0.04f) *
		   inside(std::abs(at.y - 0.05f) - 0.04f);
}

void add_daylight(Picture& floor, const MapDef& room) {
	const vec2 fine = vec2(floor.size) / vec2(room.width, room.height);
	for (const Prop& prop: room.props) {
		if (prop.id != "window_wall") continue;
		const float centre = float(prop.tile.col) + 0.5f, sill = 1.45f;
		for (int y = int((WALL + 0.5f) * fine.y); y < std::min(int((WALL + 5.f) * fine.y), floor.size.y); ++y)
			for (int x = std::max(int((centre - 2) * fine.x), 0);
				 x < std::min(int((centre + 3) * fine.x), floor.size.x); ++x) {
				const vec2 at = (vec2(x, y) + 0.5f) / fine;
				const float height = (at.y - WALL) / SLANT.y, aside = at.x - centre - height * SLANT.x;
				// The bright patch, and what it throws back around itself.
				const vec2 beyond = glm::max(glm::abs(vec2(aside, height - sill)) - vec2(0.3f, 0.35f), 0.f);
				const float around = 0.22f * std::exp(-3 * glm::length(beyond));
				uint8_t& light = floor.at(x, y)[3];
				const float sum = float(light) / 255 + std::max(panes({aside, height - sill}), around);
				light = uint8_t(std::lround(255 * std::min(sum, 1.f)));
			}
	}
}
