#include "world/rooms/daylight.h"

#include "world/rooms/openings.h"
#include "world/rooms/room_look.h"

#include <cmath>

static constexpr float WALL = 1;  // the face of the back wall

// How much light leaves the window at a point of the wall, from its middle: panes between bars.
static float panes(vec2 at) {
	const auto inside = [](float distance) { return glm::smoothstep(-0.035f, 0.035f, distance); };
	const vec2 off = glm::abs(at);
	return inside(0.4f - off.x) * inside(0.45f - off.y) * inside(off.x - 0.04f) *
		   inside(std::abs(at.y - 0.05f) - 0.04f);
}

// Of a plain hole. A gap is thinner than a point of the picture: it lights one, but not whole.
static float hole(vec2 at, vec2 half) {
	const vec2 off = half + 0.04f - glm::abs(at);
	return glm::smoothstep(0.f, 0.05f, off.x) * glm::smoothstep(0.f, 0.12f, off.y) * (half.x < 0.1f ? 0.55f : 1.f);
}

// The door stands open: light lies on its threshold and a little way into the room.
static void add_doorlight(Picture& floor, const TileArea& exit, vec2 fine) {
	const vec2 low(exit.from.col, exit.from.row), high(exit.to.col + 1, exit.to.row + 1);
	for (int y = int((low.y - 2) * fine.y); y < floor.size.y; ++y)
		for (int x = std::max(int((low.x - 1) * fine.x), 0); x < std::min(int((high.x + 1) * fine.x), floor.size.x);
			 ++x) {
			const vec2 at = (vec2(x, y) + 0.5f) / fine;
			const float inward = std::max(low.y + 0.3f - at.y, 0.f),
						aside = std::max({low.x - at.x, at.x - high.x, 0.f});
			const float light =
				0.6f * glm::smoothstep(2.f, 0.f, inward) * glm::smoothstep(0.1f + 0.4f * inward, 0.f, aside);
			uint8_t& point = floor.at(x, y)[3];
			point = std::max(point, uint8_t(255 * light));
		}
}

// Through walls of glass the day comes from everywhere, most of it near them.
static void add_glasslight(Picture& floor) {
	for (int y = 0; y < floor.size.y; ++y)
		for (int x = 0; x < floor.size.x; ++x) {
			const vec2 in = glm::min(vec2(x, y), vec2(floor.size) - vec2(x, y)) / vec2(floor.size);
			floor.at(x, y)[3] = uint8_t(255 * (0.18f + 0.3f * std::exp(-7 * std::min(in.x, in.y))));
		}
}

// The sky is seen through it in any weather: a soft pool. What the sun adds lies in the air (room_air).
static void add_rooflight(Picture& floor, const RoofHole& hole, vec2 fine) {
	for (int y = 0; y < floor.size.y; ++y)
		for (int x = 0; x < floor.size.x; ++x) {
			const float out = glm::length(((vec2(x, y) + 0.5f) / fine - hole.at) / hole.half);
			uint8_t& light = floor.at(x, y)[3];
			light = std::max(light, uint8_t(255 * 0.42f * glm::smoothstep(2.1f, 0.2f, out)));
		}
}

void add_daylight(Picture& floor, const MapDef& room) {
	const vec2 fine = vec2(floor.size) / vec2(room.width, room.height);
	if (const auto hole = roof_hole(room)) add_rooflight(floor, *hole, fine);
	if (room_look(room).wall.finish == RoomLook::glass) add_glasslight(floor);
	for (const Warp& exit: room.warps) add_doorlight(floor, exit.rect, fine);
	for (const Gap& one: openings(room)) {
		const vec2 middle(one.x, (one.low + one.high) / 2), half(one.half, (one.high - one.low) / 2);
		const float from = WALL + DAY_SLANT.y * one.low - 0.5f, to = WALL + DAY_SLANT.y * one.high + 0.5f;
		const float right = one.x + one.half + DAY_SLANT.x * one.high + 0.5f;
		for (int y = int(from * fine.y); y < std::min(int(to * fine.y), floor.size.y); ++y)
			for (int x = std::max(int((one.x - 1) * fine.x), 0); x < std::min(int(right * fine.x), floor.size.x); ++x) {
				const vec2 at = (vec2(x, y) + 0.5f) / fine;
				const float height = (at.y - WALL) / DAY_SLANT.y;
				const vec2 off = vec2(at.x - height * DAY_SLANT.x, height) - middle;
				// The bright patch, and what it throws back around itself.
				const float around =
					half.x < 0.1f ? 0 : 0.22f * std::exp(-3 * glm::length(glm::max(glm::abs(off) - half + 0.1f, 0.f)));
				uint8_t& light = floor.at(x, y)[3];
				const float sum = float(light) / 255 + std::max(one.panes ? panes(off) : hole(off, half), around);
				light = uint8_t(std::lround(255 * std::min(sum, 1.f)));
			}
	}
}
