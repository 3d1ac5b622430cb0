// What people have put beside their ways and into the sea: lanterns, planks across the sand, nets.
#include "world/scatter_kit.h"

#include <cmath>

namespace {
constexpr float APART = 7;  // of lanterns, in tiles

class Wayside {
public:
	explicit Wayside(const Terrain& terrain) : planting(terrain), land(terrain) {
		for (const Building& one: terrain.def.buildings)
			if (one.id == "lamp_post") lit.push_back(vec2(one.tile.col, one.tile.row) + 0.5f);
	}

	void moorings();
	void lanterns();
	void planks();
	void nets();
	void quarry(const TileArea&);
	Planting planting;

private:
	bool has_room(Tile) const;
	void light(vec3 at) {
		planting.put("way_lantern", placed(at));
		lit.push_back({at.x, at.z});
	}

	const Terrain& land;
	std::vector<vec2> lit;
};

// Nowhere before doors and on the places where people stop.
bool Wayside::has_room(Tile tile) const {
	if (std::string_view("TB.,").find(land.at(tile.col, tile.row)) == std::string_view::npos) return false;
	const auto near = [&](Tile other) {
		return std::abs(other.col - tile.col) < 2 && std::abs(other.row - tile.row) < 2;
	};
	return std::none_of(land.def.anchors.begin(), land.def.anchors.end(), [&](const auto& one) {
		return near(one.second);
	}) && std::none_of(land.def.doors.begin(), land.def.doors.end(), [&](const Door& one) { return near(one.tile); });
}

void Wayside::lanterns() {
	for (int row = 1; row < land.def.height - 1; ++row)
		for (int col = 1; col < land.def.width - 1; ++col) {
			if (land.at(col, row) != '=') continue;
			for (const ivec2 side: {ivec2(1, 0), ivec2(-1, 0), ivec2(0, -1), ivec2(0, 1)}) {
				// On a farm the grass beside it is tilled and built on: there they stand on the rim of the lane.
				const vec2 at = vec2(col, row) + 0.5f + (land.def.tillable ? 0.38f : 0.72f) * vec2(side);
				const bool dark =
					std::none_of(lit.begin(), lit.end(), [&](vec2 other) { return glm::distance(other, at) < APART; });
				if (dark && has_room({col + side.x, row + side.y})) light({at.x, 0, at.y});
			}
		}
}

void Wayside::moorings() {
	for (const Building& one: land.def.buildings)
		if (one.id == "dock_post") light({float(one.tile.col) + 0.5f, 1.05f, float(one.tile.row) + 0.5f});
}

// From where the road ends to the pier, in a bow.
void Wayside::planks() {
	constexpr vec2 way[] = {{31, 8.2f}, {31.2f, 14.5f}, {21.4f, 12}, {21, 18.9f}};
	const auto at = [&](float t) {
		const float s = 1 - t;
		return s * s * s * way[0] + 3 * s * s * t * way[1] + 3 * s * t * t * way[2] + t * t * t * way[3];
	};
	for (const vec2 beside: {vec2(0.17f, 1.2f), vec2(0.5f, -1.2f), vec2(0.84f, 1.2f)}) {
		const vec2 here = at(beside.x), ahead = glm::normalize(at(beside.x + 0.01f) - here);
		const vec2 spot = here + beside.y * vec2(-ahead.y, ahead.x);
		light({spot.x, 0, spot.y});
	}
	Rng rng(5);
	vec2 last = at(0);
	for (float t = 0; t < 1; t += 0.002f) {
		const vec2 here = at(t), ahead = at(t + 0.01f) - here;
		if (glm::distance(here, last) < 0.36f) continue;
		last = here;
		const float askew = float(rng.real(-0.07, 0.07)), aside = float(rng.real(-0.06, 0.06));
		const float sunk = float(rng.real(0, 0.012)), yaw = std::atan2(ahead.x, ahead.y) + askew;
		planting.put("beach_plank", placed({here.x + aside, -sunk, here.y}, yaw));
	}
}

// Nets hang in the sea on both sides of the pier: one sees their floats, and a buoy where each begins.
void Wayside::nets() {
	struct Net {
		vec2 middle;
		float reach, from, to;
	};
	for (const Net& net:
		{Net{{13.5f, 29.5f}, 3.4f, -0.3f, 2.3f}, Net{{28, 30.5f}, 3, 0.9f, 3.7f}, Net{{39, 32}, 2.6f, 0.2f, 2.6f}})
		for (float angle = net.from; angle < net.to; angle += 0.55f / net.reach) {
			const vec2 at = net.middle + net.reach * vec2(std::cos(angle), 0.7f * std::sin(angle));
			if (land.at(int(at.x), int(at.y)) != 'w') continue;
			const float yaw = 7 * angle, lean = 0.12f * std::sin(9 * angle);
			planting.put(angle == net.from ? "buoy" : "net_float",
				placed({at.x, Terrain::WATER, at.y}, yawed(yaw) * rolled(lean)));
		}
}

// Whoever worked there last has left his lights at the foot of the rocks.
void Wayside::quarry(const TileArea& area) {
	for (int row = area.from.row + 2; row < area.to.row; row += 7) {
		const float side = row % 2 ? float(area.to.col) + 0.6f : float(area.from.col) + 0.45f;
		light({side, 0, float(row) + 0.5f});
	}
}
}

std::vector<Scatter::Group> Scatter::ways(const Terrain& terrain) {
	if (terrain.def.kind != MapKind::outdoor) return {};
	Wayside side(terrain);
	side.moorings();
	if (terrain.def.id != "secret_woods") side.lanterns();  // nobody goes there at night
	if (terrain.def.id == "beach") side.planks(), side.nets();
	if (terrain.def.quarry) side.quarry(*terrain.def.quarry);
	return side.planting.take();
}
