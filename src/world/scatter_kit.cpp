#include "world/scatter_kit.h"

#include <cmath>

static float chance_at(int x, int y, int number) {
	uint32_t mixed = uint32_t(x) * 0x8da6b343u ^ uint32_t(y) * 0xd8163841u ^ uint32_t(number) * 0xcb1ab31fu;
	mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6du;
	mixed = (mixed ^ mixed >> 12) * 0x297a2d39u;
	return float((mixed ^ mixed >> 15) & 0xffff) / 65535.f;
}

static float soft_chance(vec2 at, int number) {
	const vec2 cell = glm::floor(at), part = glm::smoothstep(0.f, 1.f, at - cell);
	const int x = int(cell.x), y = int(cell.y);
	return glm::mix(glm::mix(chance_at(x, y, number), chance_at(x + 1, y, number), part.x),
		glm::mix(chance_at(x, y + 1, number), chance_at(x + 1, y + 1, number), part.x), part.y);
}

float drift(vec2 at, float tiles, int number) {
	return 0.68f * soft_chance(at / tiles, number) + 0.32f * soft_chance(at * 2.6f / tiles + 5.3f, number);
}

// Around the spring of the creek and down its banks the meadow has come into the sand.
static float by_the_creek(vec2 at) {
	constexpr int PATTERN = 24;
	constexpr vec2 SPRING = {41.5f, 7.2f};
	const float down = glm::clamp(at.y - SPRING.y, 0.f, 10.f);
	const float off = glm::distance(at, SPRING + vec2(0, down)) - 1.7f + 0.13f * down;
	return off > 3 ? 0 : glm::smoothstep(1.9f, 0.5f, off + 3.4f * (drift(at, 2.4f, PATTERN) - 0.45f));
}

float dunes(const Terrain& terrain, vec2 at) {
	constexpr int PATTERN = 23, REACH = 5;
	if (terrain.def.id != "beach") return 0;
	if (const float green = by_the_creek(at); green > 0) return green;
	const vec2 bent = at + 0.5f * vec2(std::sin(2.3f * at.y + at.x), std::sin(1.9f * at.x - 0.7f * at.y));
	const float rich = drift(bent, 6.5f, PATTERN);
	if (rich <= 0.47f) return 0;
	float near = 0;  // to the water or to a way, 0 to 1
	const int col = int(std::floor(at.x)), row = int(std::floor(at.y));
	for (int y = row - REACH; y <= row + REACH; ++y)
		for (int x = col - REACH; x <= col + REACH; ++x) {
			const vec2 low(x, y);
			const float way = glm::distance(at, glm::clamp(at, low, low + 1.f));
			if (1 - way / 4.8f <= near) continue;
			const char tile = terrain.at(x, y);
			const bool wet = tile == 'w' || tile == '~', busy = tile == '=' || tile == '-' || tile == 'X';
			if (wet || busy) near = std::max(near, 1 - way / (wet ? 4.8f : 2.4f));
		}
	return glm::smoothstep(0.47f, 0.63f, rich - 0.5f * near * near);
}

void Planting::put(std::string_view prop, const mat4& at) {
	const float right = float(land.def.width) + 1, bottom = float(land.def.height) + 1;
	const bool far = at[3].x < -1 || at[3].x > right || at[3].z < -1 || at[3].z > bottom;
	auto group = std::find_if(groups.begin(), groups.end(),
		[&](const Scatter::Group& known) { return known.far == far && known.prop == prop; });
	if (group == groups.end()) group = groups.insert(group, {std::string(prop), far, {}});
	group->places.push_back(at);
}
