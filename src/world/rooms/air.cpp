#include "world/rooms/air.h"

#include "models/prop_models.h"
#include "world/rooms/daylight.h"
#include "world/rooms/openings.h"

#include <cmath>

namespace {
enum Kind : uint8_t { shine, beam, sun };  // the same as in room_air.glsl

class Air {
public:
	uint32_t point(vec3 at, float thick, Kind kind) {
		Vertex vertex;
		vertex.position = at;
		vertex.normal = pack_normal(UP);
		vertex.kind = kind;
		vertex.paint(Colour().faded(thick));
		mesh.vertices.push_back(vertex);
		return uint32_t(mesh.vertices.size()) - 1;
	}

	// Round, thickest in the middle; it faces along the frame's third axis.
	void disc(const mat4& frame, float radius) {
		constexpr int STEPS = 14;
		const uint32_t middle = point(apply(frame, vec3(0)), 1, shine);
		for (int i = 0; i < STEPS; ++i) {
			const float turn = 2 * PI * float(i) / STEPS;
			point(apply(frame, radius * vec3(std::cos(turn), std::sin(turn), 0)), 0, shine);
		}
		for (uint32_t i = 0; i < STEPS; ++i) triangle(middle, middle + 1 + i, middle + 1 + (i + 1) % STEPS);
	}

	// From a line on the wall down to where its light falls.
	void sheet(vec2 from, vec2 to, float thick) {  // column and height
		const auto lands = [](vec2 at) { return vec3(at.x + DAY_SLANT.x * at.y, 0.02f, 1.02f + DAY_SLANT.y * at.y); };
		const uint32_t a = point({from, 1.02f}, thick, beam), b = point({to, 1.02f}, thick, beam);
		const uint32_t c = point(lands(to), 0.35f * thick, beam), d = point(lands(from), 0.35f * thick, beam);
		triangle(a, b, c);
		triangle(a, c, d);
	}

	// From a hole in the roof down to where its light lies: sheets one behind the other, which fade to all sides.
	void shaft(const RoofHole& hole) {
		constexpr int SHEETS = 6, ROWS = 3, COLUMNS = 4;
		constexpr float ASIDE[COLUMNS] = {-1, -0.6f, 0.6f, 1}, HIGH[ROWS] = {0.02f, 1.3f, 3.2f},
						THICK[ROWS] = {0.35f, 0.8f, 0};
		for (int i = 0; i < SHEETS; ++i) {
			const float back = 2 * (float(i) + 0.5f) / SHEETS - 1, half = hole.half.x * std::sqrt(1 - back * back);
			const uint32_t first = uint32_t(mesh.vertices.size());
			for (int row = 0; row < ROWS; ++row)
				for (int col = 0; col < COLUMNS; ++col)
					point(vec3(hole.at.x + half * ASIDE[col], 0, hole.at.y + hole.half.y * back) +
							  HIGH[row] * vec3(-DAY_SLANT.x, 1, -DAY_SLANT.y),
						col % (COLUMNS - 1) ? THICK[row] : 0, beam);
			for (uint32_t row = 0; row + 1 < ROWS; ++row)
				for (uint32_t col = 0; col + 1 < COLUMNS; ++col) {
					const uint32_t low = first + row * COLUMNS + col, high = low + COLUMNS;
					triangle(low, low + 1, high + 1);
					triangle(low, high + 1, high);
				}
		}
	}

	// Below it the sun draws the hole on the floor: ragged, and crossed by a rafter and the laths that still hold.
	void sunspot(const RoofHole& hole) {
		const auto beside = [](float off, float half) {
			return glm::smoothstep(half - 0.03f, half + 0.04f, std::abs(off));
		};
		const auto sunny = [&](vec2 off) {
			const float turn = std::atan2(off.y, off.x), edge = 0.9f + 0.1f * std::sin(3 * turn + 1) +
																0.07f * std::sin(7 * turn) +
																0.05f * std::sin(16 * turn);
			float light = glm::smoothstep(0.04f, -0.04f, glm::length(off / hole.half) - edge) *
						  beside(off.x + 0.3f * off.y - 0.45f, 0.13f);
			for (const float lath: {-0.66f, 0.04f, 0.72f}) light *= beside(off.y - lath - 0.05f * off.x, 0.085f);
			return light;
		};
		const vec2 size = 1.15f * hole.half;
		const ivec2 count(2.f * size / 0.055f);
		const auto corner = [&](int x, int y) {
			const vec2 off = size * (2.f * vec2(x, y) / vec2(count) - 1.f);
			return std::pair(vec3(hole.at.x + off.x, 0.025f, hole.at.y + off.y), sunny(off));
		};
		for (int y = 0; y < count.y; ++y)
			for (int x = 0; x < count.x; ++x) {
				const auto a = corner(x, y), b = corner(x + 1, y), c = corner(x + 1, y + 1), d = corner(x, y + 1);
				if (a.second + b.second + c.second + d.second < 0.01f) continue;
				const uint32_t first = point(a.first, a.second, sun);
				for (const auto& other: {b, c, d}) point(other.first, other.second, sun);
				triangle(first, first + 2, first + 1);
				triangle(first, first + 3, first + 2);
			}
	}

	MeshData mesh;

private:
	void triangle(uint32_t a, uint32_t b, uint32_t c) { mesh.indices.insert(mesh.indices.end(), {a, b, c}); }
};
}

MeshData room_air(const MapDef& room, const std::vector<mat4>& flames) {
	Air air;
	for (const mat4& flame: flames) air.disc(flame, 0.75f);
	for (const Prop& prop: room.props) {
		const PropModels::Light light = PropModels::info(prop.id).light;
		if (light.halo <= 0) continue;
		const vec3 foot(
			float(prop.tile.col) + float(prop.w) / 2, float(prop.lift), float(prop.tile.row) + float(prop.h) / 2);
		air.disc(placed(foot + light.flame, pitched(-0.6f)), light.halo);
	}
	for (const Gap& one: openings(room)) {
		if (one.half < 0.1f) {
			air.sheet({one.x, one.low}, {one.x, one.high}, 0.5f);
			continue;
		}
		for (const float height: {one.low + 0.06f, (one.low + one.high) / 2, one.high - 0.06f})
			air.sheet({one.x - one.half, height}, {one.x + one.half, height}, 0.4f);
	}
	if (const auto hole = roof_hole(room)) {
		air.sunspot(*hole);
		air.shaft(*hole);
	}
	return std::move(air.mesh);
}
