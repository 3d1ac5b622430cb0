#include "world/land/floor_light.h"

#include "models/model_cache.h"
#include "shaders/overhead.glsl"
#include "world/rooms/daylight.h"

#include <cmath>

namespace {
constexpr int FINE = 4, FINE_INDOORS = 12;  // points a tile

class Plan {
public:
	explicit Plan(const Terrain& terrain)
		: cave(terrain.def.kind == MapKind::mine),
		  open(terrain.def.kind == MapKind::outdoor),
		  skirt(terrain.skirt),
		  fine(terrain.def.kind == MapKind::indoor ? FINE_INDOORS : FINE),
		  size((ivec2(terrain.def.width, terrain.def.height) + 2 * skirt) * fine) {
		points.resize(size_t(size.x) * size_t(size.y), vec4(0));
	}

	// Calls with each point between two places of the map.
	void each(vec2 low, vec2 high, auto&& call) {
		const auto point_at = [&](vec2 place) {  // a number beyond the map might be none of an int
			return ivec2(glm::clamp((place + float(skirt)) * float(fine), vec2(-1), vec2(size)));
		};
		const ivec2 from = glm::max(point_at(low), 0), to = glm::min(point_at(high) + 1, size);
		for (int y = from.y; y < to.y; ++y)
			for (int x = from.x; x < to.x; ++x)
				call((vec2(x, y) + 0.5f) / float(fine) - float(skirt), points[size_t(y) * size_t(size.x) + size_t(x)]);
	}

	void light(const FloorLamp& lamp) {
		const vec2 centre(lamp.at.x, lamp.at.z);
		// In rooms half of it is bright at the told radius. Under the sky it is brightest below the lamp, and nobody can
		// say where it ends.
		const float reach = lamp.radius * (open ? 1.75f : 1.25f);
		each(centre - reach, centre + reach + vec2(0, lamp.window ? 1 : 0), [&](vec2 at, vec4& point) {
			const float far = std::min(glm::distance(at, centre) / reach, 1.f), near = 1 - far;
			const float round =
				open ? std::pow(1 - far * far, 2.f) / (1 + 4.5f * far * far) : near * near * (3 - 2 * near);
			const float light = lamp.strength * (lamp.window ? 0.55f * round + 0.8f * beam(at - centre) : round);
			const vec4 shown = cave ? vec4(lamp.colour.r, lamp.colour.g, lamp.colour.b, 0)
									: vec4(1 - lamp.flicker, lamp.flicker, 0, 0);
			point += light * shown;
		});
	}

	// What falls through a window onto the ground before it.
	static float beam(vec2 off) {
		const float ahead = off.y + 0.55f, half = 0.42f + 0.2f * ahead, soft = 0.12f + 0.12f * ahead;
		return glm::smoothstep(half + soft, half - soft, std::abs(off.x)) * glm::smoothstep(0.1f, 0.7f, ahead) *
			   glm::smoothstep(3.4f, 1.1f, ahead);
	}

	// Something solid stands on these tiles.
	void stand(vec2 low, vec2 high, float reach, float depth) {
		each(low - reach, high + reach, [&](vec2 at, vec4& point) {
			const vec2 beyond = glm::max(glm::max(low - at, at - high), 0.f);
			const float near = std::max(1 - glm::length(beyond) / reach, 0.f);
			float& shade = cave ? point.w : point.z;
			shade = std::max(shade, depth * near * near);
		});
	}

	// What lies lower than the eaves stays dry.
	void cover(const Building& one) {
		const vec3 foot = ModelCache::foot_of(one);
		for (const MeshKit::Mark& roof: ModelCache::building_info(one.id, one.params).roofs) {
			const vec3 middle = foot + roof.point, half = glm::abs(roof.turn * vec3(roof.size.x, 0, roof.size.y)) / 2.f;
			each({middle.x - half.x, middle.z - half.z}, {middle.x + half.x, middle.z + half.z},
				[&](vec2, vec4& point) { point.w = std::max(point.w, middle.y / HIGHEST_ROOF); });
		}
	}

	// Several lamps over one spot are brighter than one, but do not burn it white.
	static float together(float light) { return light <= 1 ? light : 1.2f - 0.2f * std::exp((1 - light) / 0.2f); }
	float shown(float light) const { return open ? 1.5f * light / (1.1f + light) : together(light); }

	Picture picture() const {
		Picture made(size);
		for (size_t i = 0; i < points.size(); ++i) {
			vec4 light = points[i];
			if (const float most = std::max({light.x, light.y, light.z}); cave && most > 0)
				light *= vec4(vec3(together(most) / most / 2), 1);  // lava stays red however much there is
			else {
				light.x = shown(light.x) / 2;
				light.y = shown(light.y) / 2;
			}
			light = glm::clamp(light, 0.f, 1.f) * 255.f;
			for (int j = 0; j < 4; ++j) made.pixels[4 * i + size_t(j)] = uint8_t(std::lround(light[j]));
		}
		return made;
	}

private:
	bool cave, open;
	int skirt, fine;
	ivec2 size;
	std::vector<vec4> points;
};
}

Picture floor_light(
	const Terrain& terrain, const std::vector<FloorLamp>& lamps, const std::vector<Building>& more_buildings) {
	Plan plan(terrain);
	const auto corner = [](Tile tile) { return vec2(tile.col, tile.row); };
	for (const std::vector<Building>& all: {std::cref(terrain.def.buildings), std::cref(more_buildings)})
		for (const Building& one: all) {
			const bool large = one.w * one.h > 3;
			plan.stand(
				corner(one.tile), corner(one.tile) + vec2(one.w, one.h), large ? 1.1f : 0.5f, large ? 1.f : 0.7f);
			plan.cover(one);
		}
	for (const Prop& one: terrain.def.props)
		if (!one.wall && one.lift == 0)
			plan.stand(corner(one.tile) + 0.15f, corner(one.tile) + vec2(one.w, one.h) - 0.15f, 0.4f, 0.6f);
	terrain.each([&](int col, int row) {
		const char tile = terrain.at(col, row);
		const vec2 at(col, row);
		if (tile == 'T') plan.stand(at + 0.3f, at + 0.7f, 1.1f, 0.75f);
		else if (tile == '#' || tile == 'W') plan.stand(at, at + 1.f, 0.7f, 0.85f);
		else if (tile == 'B') plan.stand(at + 0.2f, at + 0.8f, 0.5f, 0.7f);
	});
	for (const FloorLamp& lamp: lamps) plan.light(lamp);
	Picture picture = plan.picture();
	if (terrain.def.kind == MapKind::indoor) add_daylight(picture, terrain.def);
	return picture;
}
