#include "world/rooms/air.h"

#include "models/prop_models.h"
#include "world/rooms/daylight.h"
#include "world/rooms/openings.h"

#include <cmath>

namespace {
enum Kind : uint8_t { shine, beam };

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
	return std::move(air.mesh);
}
