// What gathers where the land ends: reeds, lilies and stones at ponds and rivers, grass, shells and driftwood on the
// beach, and what broke off at the foot of the rocks. It has a generator of its own: a new reed moves no tree.
#include "base/ground.h"
#include "world/land/bed.h"
#include "world/land/ground.h"
#include "world/land/trails.h"
#include "world/scenery/greens.h"
#include "world/scenery/scatter_kit.h"

#include <cmath>

namespace {
// Patterns of drift(). That of the lilies leaves no pond without any and covers none.
enum Pattern { REEDS = 10, BANK_STONES, PEBBLES = 14, RUBBLE, FERNS, LILIES = 64 };

class Gatherer {
public:
	explicit Gatherer(const Terrain& terrain)
		: planting(terrain),
		  land(terrain),
		  standing(Ground::ponds(land.def)),
		  rng(text_hash(land.def.id) + 91) {}

	void tile(int col, int row);
	Planting planting;

private:
	float random(double low, double high) { return float(rng.real(low, high)); }
	void pond(int col, int row);
	void bank(vec2 edge, vec2 out);
	void fringe(vec2 edge, vec2 out);
	void lilies(int col, int row);
	void creek(int col, int row);
	void pebble_bank(vec2 edge, vec2 out);
	void sea(int col, int row);
	void sandy_foot(int col, int row);
	void beach(int col, int row);
	void wrack_line(int col, int row);
	void foot_of_rocks(int col, int row);
	void gravel(int col, int row);
	void undergrowth(int col, int row);
	void stone(vec3 at, float size, float deeper = 0);
	float way_to(std::string_view tiles, vec2 from) const;
	bool is_one_of(std::string_view tiles, int col, int row) const {
		return tiles.find(land.at(col, row)) != std::string_view::npos;
	}
	// Landing stages and bridges stay free.
	bool by_planks(int col, int row) const {
		for (int i = 0; i < 9; ++i)
			if (is_one_of("-=", col + i % 3 - 1, row + i / 3 - 1)) return true;
		return false;
	}

	const Terrain& land;
	std::vector<bool> standing;  // see Ground::ponds
	Rng rng;
};

constexpr float REACH = 4;

// In tiles, to the edge of the nearest of that kind; at most REACH.
float Gatherer::way_to(std::string_view tiles, vec2 from) const {
	const Tile middle = tile_at(from);
	float nearest = REACH;
	for (int row = middle.row - int(REACH); row <= middle.row + int(REACH); ++row)
		for (int col = middle.col - int(REACH); col <= middle.col + int(REACH); ++col) {
			if (!is_one_of(tiles, col, row)) continue;
			const vec2 low(col, row);
			nearest = std::min(nearest, glm::distance(from, glm::clamp(from, low, low + 1.f)));
		}
	return nearest;
}

// Each a little flatter, wider and turned otherwise: it is always the same rock. "deeper": how much further down it goes,
// or it would float above the bed of clear water.
void Gatherer::stone(vec3 at, float size, float deeper) {
	const float yaw = random(0, 2 * M_PI), wide = random(0.85, 1.2), high = random(0.75, 1.15);
	mat3 turn = yawed(yaw) * size;
	turn[0] *= wide;
	turn[1] *= high + deeper / (0.42f * size);
	at.y -= deeper;
	planting.put(size < 0.5f ? "pebbles" : "meadow_rock", placed(at, turn));
}

// From a point of the edge into the water. What stands here stands in it: people walk along the dry side.
void Gatherer::bank(vec2 edge, vec2 out) {
	const vec2 along(out.y, out.x);
	const auto at = [&](float side, float deep) {
		const vec2 spot = edge + along * side + out * deep;
		return vec3(spot.x, 0, spot.y);
	};
	// In beds that reach out into the water: one deep they would be a fence.
	if (drift(edge, 1.5f, REEDS) > 0.6f)
		for (int i = 0; i < 5; ++i) {
			const float side = random(-0.5, 0.5), deep = random(0, 0.7), size = random(0.55, 1.05);
			const float yaw = random(0, 2 * M_PI);
			planting.put("reeds", placed(at(side, deep) - vec3(0, 0.12f + 0.4f * deep, 0), yaw, size));
		}
	else if (drift(edge, 2.8f, BANK_STONES) > 0.57f)
		for (int i = 0; i < 2; ++i) {
			const float side = random(-0.5, 0.5), deep = random(0.05, 0.3), size = random(0.45, 1.15);
			stone(at(side, deep) - vec3(0, 0.2f, 0), size);
		}
}

// Grass that hangs over the edge, and what has been washed out from under it: low, so that it may stand on the near bank
// too. Chance of its own leaves all others as they were.
void Gatherer::fringe(vec2 edge, vec2 out) {
	Rng own(text_hash(land.def.id) + uint64_t(int64_t(edge.y * 1994 + edge.x * 2)));
	const vec2 along(out.y, out.x);
	const float kind = drift(edge, 2.3f, BANK_STONES);
	for (int i = 0; i < 4; ++i) {
		const float side = float(own.real(-0.5, 0.5)),
					deep = float(own.real(-0.12, 0.06)) + 0.18f * std::min(out.y, 0.f), size = float(own.real());
		const float yaw = float(own.real(0, 2 * M_PI));
		const vec2 spot = edge + along * side + out * deep;
		if (kind > 0.54f) planting.put("pebbles", placed({spot.x, -0.1f, spot.y}, yaw, 0.2f + 0.45f * size * size));
		else if (kind < 0.47f && i < 3)
			planting.put("grass_tuft", placed({spot.x, -0.03f, spot.y}, yaw, 0.5f + 0.35f * size));
	}
}

void Gatherer::pond(int col, int row) {
	lilies(col, row);
	if (land.def.id != "forest" || standing[size_t(row * land.def.width + col)])  // that one is full
		for (const vec2 out: {vec2(0, 1), vec2(0, -1), vec2(1, 0), vec2(-1, 0)})
			if (!land.wet(col - int(out.x), row - int(out.y)) && land.at(col - int(out.x), row - int(out.y)) != '-')
				fringe(vec2(col, row) + 0.5f - out * 0.5f, out);
	if (by_planks(col, row)) return;
	// Not on the near bank, where they would hide the water.
	const vec2 middle = vec2(col, row) + 0.5f;
	for (const vec2 out: {vec2(0, 1), vec2(1, 0), vec2(-1, 0)})
		if (!land.wet(col - int(out.x), row - int(out.y))) bank(middle - out * 0.5f, out);
}

void Gatherer::lilies(int col, int row) {
	for (int i = 0; i < 2; ++i) {
		const float x = float(col) + random(0.05, 0.45) + 0.5f * float(i), z = float(row) + random(0.1, 0.9);
		const float yaw = random(0, 2 * M_PI), size = random(0.6, 1.05), wanted = random(0.52, 0.66);
		if (drift({x, z}, 3.2f, LILIES) < wanted) continue;
		const float shore = way_to(".,:TBX#F=s-v+", {x, z});
		if (shore > 0.45f && shore < 3) planting.put("lily_pad", placed({x, Terrain::WATER - 0.005f, z}, yaw, size));
	}
}

// The creek has washed them out of the sand. Chance of their own leaves all others as they were.
void Gatherer::pebble_bank(vec2 edge, vec2 out) {
	Rng own(text_hash(land.def.id) + uint64_t(int64_t(edge.y * 1994 + edge.x * 2)));
	const float inner = out.x * Bed::swing(edge.y) / Bed::SWING;  // there it lays down what it has torn off outside
	for (int i = 0; i < 9; ++i) {
		const float side = float(own.real(-0.5, 0.5)),
					off = float(own.real(-0.8, 0.1)) * (0.35f + 0.65f * inner * inner);
		const float size = float(own.real()), yaw = float(own.real(0, 2 * M_PI));
		const vec2 spot = edge + off * out + vec2(0, side);
		if (drift(spot, 1.5f, BANK_STONES) < 0.56f - 0.1f * inner) continue;
		planting.put(
			"pebbles", placed({spot.x, off > -0.1f ? -0.12f : -0.05f, spot.y}, yaw, 0.2f + 0.5f * size * size));
	}
}

void Gatherer::creek(int col, int row) {
	if (by_planks(col, row)) return;
	const vec2 middle = vec2(col, row) + 0.5f;
	for (const vec2 out: {vec2(1, 0), vec2(-1, 0)}) {
		if (land.wet(col - int(out.x), row)) continue;
		const vec2 edge = middle - out * 0.5f + vec2(Bed::swing(middle.y), 0);
		pebble_bank(edge, out);
		const bool reeds = drift(edge, 2.6f, REEDS) > 0.57f, stones = drift(edge, 2.2f, BANK_STONES) > 0.58f;
		for (int i = 0; i < 6; ++i) {
			const float side = random(-0.6, 0.6), off = random(0, 0.75), size = random(0, 1), yaw = random(0, 2 * M_PI);
			const vec2 spot = edge + off * out + vec2(0, side);
			if (reeds && i < 5 && land.wet(int(spot.x), row))
				planting.put("reeds", placed({spot.x, -0.14f - 0.1f * off, spot.y}, yaw, 0.6f + 0.5f * size));
			else if (stones) stone({spot.x, -0.14f - 0.05f * size, spot.y}, 0.18f + 0.75f * size * size);
		}
	}
}

void Gatherer::sea(int col, int row) {
	if (Bed::creek(land, col, row)) return creek(col, row);
	const vec2 middle = vec2(col, row) + 0.5f;
	if (by_planks(col, row) || drift(middle, 5, PEBBLES) < 0.57f || way_to("s", middle) > 1) return;
	for (int i = 0; i < 2; ++i) {
		const float x = random(0.1, 0.9), z = random(0.1, 0.9), size = random(0.6, 1.3);
		const vec2 spot = vec2(col, row) + vec2(x, z);
		const float low = -0.24f - 0.25f * way_to("s", spot);
		if (low + 0.36f * size < Terrain::WATER + 0.1f) continue;  // below the surface it would be a pale ghost
		stone({spot.x, low, spot.y}, size, 0.12f);
	}
}

// Sand has drifted against the rocks, and grass holds it there.
void Gatherer::sandy_foot(int col, int row) {
	for (const ivec2 rock: {ivec2(0, -1), ivec2(1, 0), ivec2(-1, 0)}) {
		if (land.at(col + rock.x, row + rock.y) != '#') continue;
		Rng own(text_hash(land.def.id) + uint64_t(row * 997 + col));
		for (int i = 0; i < 5; ++i) {
			const float side = float(own.real(-0.5, 0.5)), off = float(own.real(0.32, 0.6)), size = float(own.real());
			const float yaw = float(own.real(0, 2 * M_PI));
			const vec2 spot = vec2(col, row) + 0.5f + vec2(rock) * (0.5f - off) + vec2(rock.y, rock.x) * side;
			if (i % 2) planting.put("pebbles", placed({spot.x, -0.02f, spot.y}, yaw, 0.2f + 0.45f * size * size));
			else planting.put("dune_grass", placed({spot.x, 0, spot.y}, yaw, 0.6f + 0.5f * size));
		}
	}
}

// What the last tide left lies in a curve, here thick, there broken off.
void Gatherer::wrack_line(int col, int row) {
	constexpr int PATTERN = 25;
	for (int x = col - 4; x <= col + 4; ++x)
		if (Bed::creek(land, x, row)) return;  // which knows no tides
	Rng own(text_hash(land.def.id) + uint64_t(row * 991 + col));
	for (int i = 0; i < 6; ++i) {
		const float x = float(col) + float(own.real()), z = float(row) + float(own.real());
		const float yaw = float(own.real(-0.3, 0.3)), size = float(own.real(0.7, 1.25));
		const float off = way_to("w", {x, z}) - 1.55f - 0.4f * std::sin(0.55f * x + 1);
		if (std::abs(off) < 0.17f && drift({x, z}, 3.5f, PATTERN) > 0.42f && !by_planks(col, row))
			planting.put("wrack", placed({x, 0, z}, yaw, size));
	}
}

void Gatherer::beach(int col, int row) {
	sandy_foot(col, row);
	wrack_line(col, row);
	const float x = float(col) + random(0, 1), z = float(row) + random(0, 1), yaw = random(0, 2 * M_PI);
	const float chance = random(0, 1), size = random(0, 1), water = way_to("w~", {x, z});
	const vec3 at(x, 0, z);
	if (water > 3.2f) {
		if (by_planks(col, row)) return;
		for (int i = 0; i < 7; ++i) {
			const float right = random(0, 1), down = random(0, 1), turn = random(0, 2 * M_PI), tall = random(0.65, 1);
			const vec3 spot(float(col) + right, 0, float(row) + down);
			const float thick = dunes(land, {spot.x, spot.z});
			if (thick > 0.05f + 0.13f * float(i) && Trails::trail(land, {spot.x, spot.z}) <= 0)
				planting.put("dune_grass", placed(spot, turn, tall * (0.75f + 0.7f * thick)));
		}
		return;
	}
	// The tide brings it all to the same few places.
	const float brought = drift({x, z}, 5, PEBBLES);
	if (water > 0.5f && brought > 0.66f) stone(at, 0.2f + 0.35f * size * size);
	else if (brought < 0.54f) return;
	else if (std::abs(water - 1.9f) < 0.4f) planting.put("shell_deco", placed(at, yaw, 0.6f + 0.25f * size));
	else if (water > 1.2f && chance > 0.85f) planting.put("driftwood_deco", placed(at, yaw, 0.7f + 0.5f * size));
}

// What broke off lies in the grass before the rocks, wide and low, so that nobody takes it for a wall.
void Gatherer::foot_of_rocks(int col, int row) {
	const vec2 middle = vec2(col, row) + 0.5f;
	for (const ivec2 rock: {ivec2(0, -1), ivec2(1, 0), ivec2(-1, 0)}) {
		if (land.at(col + rock.x, row + rock.y) != '#' || drift(middle, 3, RUBBLE) < 0.45f) continue;
		for (int i = 0; i < 3; ++i) {
			const float side = random(-0.5, 0.5), size = i ? random(0.25, 0.5) : random(0.75, 1.2);
			const float off = i ? random(0.35, land.def.tillable ? 0.4 : 0.85) : random(0.22, 0.36);
			const vec2 spot = middle + vec2(rock) * (0.5f - off) + vec2(rock.y, rock.x) * side;
			stone({spot.x, -0.05f - 0.13f * size, spot.y}, size);
		}
	}
}

// Where stone was broken, chips lie thick below the rocks. Carts and feet have pushed the others off the way.
void Gatherer::gravel(int col, int row) {
	for (int i = 0; i < 7; ++i) {
		const float x = float(col) + random(0, 1), z = float(row) + random(0, 1), size = random(0.1, 0.4);
		const float foot = glm::smoothstep(2.2f, 0.3f, way_to("#", {x, z})), way = Trails::trail(land, {x, z});
		const float pushed = way > 0 && way < 0.22f ? 0.1f : 0.f;
		if (way > 0.22f || drift({x, z}, 1.7f, RUBBLE) + 0.3f * foot + pushed < 0.66f) continue;
		stone({x, -0.02f, z}, size * (0.8f + 0.8f * foot));
	}
}

// Ferns in families before the woods, thinner toward the open. Chance of their own leaves all others as they were.
void Gatherer::undergrowth(int col, int row) {
	if (land.def.tillable) return;
	const vec2 middle = vec2(col, row) + 0.5f;
	const float thick = drift(middle, 4, FERNS);
	if (thick < 0.54f) return;
	Rng own(text_hash(land.def.id) + uint64_t(row * 997 + col));
	const float woods = 1 - way_to("T", middle) / REACH;
	if (own.real() > 1.3 * woods * thick) return;
	const float x = float(col) + float(own.real()), z = float(row) + float(own.real());
	const float yaw = float(own.real(0, 2 * M_PI)), size = float(own.real(0.7, 1.15));
	planting.put("fern", placed({x, 0, z}, yaw, size));
}

void Gatherer::tile(int col, int row) {
	switch (land.at(col, row)) {
	case '~': return pond(col, row);
	case 'w': return sea(col, row);
	case 's': return beach(col, row);
	case ':':
		if (land.def.id == "mountain") gravel(col, row);
		return foot_of_rocks(col, row);
	case '.':
	case ',': undergrowth(col, row); return foot_of_rocks(col, row);
	}
}
}

std::vector<Scatter::Group> Scatter::shores(const Greens& greens) {
	const Terrain& terrain = greens.terrain();
	if (terrain.def.kind != MapKind::outdoor) return {};
	Gatherer gatherer(terrain);
	terrain.each([&](int col, int row) { gatherer.tile(col, row); });
	return gatherer.planting.take();
}
