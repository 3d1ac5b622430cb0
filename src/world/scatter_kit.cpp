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

float dunes(const Terrain& terrain, vec2 at) {
	constexpr int PATTERN = 23;
	if (terrain.def.id != "beach") return 0;
	const float thick = glm::smoothstep(0.5f, 0.62f, drift(at, 6.5f, PATTERN));
	if (thick <= 0) return 0;
	float open = 1;
	const int col = int(std::floor(at.x)), row = int(std::floor(at.y));
	for (int y = row - 4; y <= row + 4; ++y)
		for (int x = col - 4; x <= col + 4; ++x) {
			const char tile = terrain.at(x, y);
			const float wanted = terrain.wet(x, y) ? 4.f : tile == '=' || tile == '-' || tile == 'X' ? 2.f : 0.f;
			if (wanted <= 0) continue;
			const vec2 low(x, y);
			open =
				std::min(open, glm::smoothstep(wanted - 1, wanted, glm::distance(at, glm::clamp(at, low, low + 1.f))));
		}
	return thick * open;
}

void Planting::put(std::string_view prop, const mat4& at) {
	const float right = float(land.def.width) + 1, bottom = float(land.def.height) + 1;
	const bool far = at[3].x < -1 || at[3].x > right || at[3].z < -1 || at[3].z > bottom;
	auto group = std::find_if(groups.begin(), groups.end(),
		[&](const Scatter::Group& known) { return known.far == far && known.prop == prop; });
	if (group == groups.end()) group = groups.insert(group, {std::string(prop), far, {}});
	group->places.push_back(at);
}
