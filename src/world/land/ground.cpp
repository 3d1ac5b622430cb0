#include "world/land/ground.h"

#include "world/land/bed.h"
#include "world/land/trails.h"
#include "world/scenery/scatter_kit.h"

#include <array>

constexpr Colour SAND = "dcc48e";

static Colour mine_floor(const MapDef& def) {
	if (def.mine) return std::string_view(def.mine->floor_color);
	return def.mine_theme == "frost"  ? "93a3b3"
		   : def.mine_theme == "lava" ? "5e3b33"
		   : def.mine_theme == "dark" ? "4e4a44"
									  : "8a7258";
}

GroundLook Ground::look(const MapDef& def, char tile, std::string_view flooring) {
	const bool mine = def.kind == MapKind::mine;
	const Colour boards = flooring.empty() ? Colour("a8845e") : Colour(flooring);
	switch (tile) {
	case ':': return {"9b7a52"};
	case '=':
		return def.id == "farm" ? GroundLook{"c7b293", 0, GroundLook::lane}
								: GroundLook{"b9b49f", 0, GroundLook::paving};
	case '-': return {"a57a4f", 0, GroundLook::boards};
	case 's': return {SAND, 0, GroundLook::sand};
	case '~': return {"5d6a4c"};
	case 'w': return {"cbb684", 0, GroundLook::sand};
	case '#':
		if (mine) return {mine_floor(def), 0, GroundLook::cave};
		if (def.id == "beach") return look(def, 's', flooring);  // it lies around their feet
		return {"7c6c58", 0.3f};
	case 'X':
		if (def.id == "beach") return look(def, 's', flooring);  // it shows between the stilts
		if (def.kind == MapKind::outdoor) return {"9a8a6c", 0.35f};
		return {boards, 0, GroundLook::boards};
	case '_': return {boards, 0, GroundLook::boards};
	case '+': return {"c9bba0", 0, GroundLook::slabs};
	case 'g': return {"6b4a32"};
	case 'm': return {mine_floor(def), 0, GroundLook::cave};
	case 'i': return {"b9dcef", 0, GroundLook::cave};
	case 'l': return {mine_floor(def).darkened(0.45f), 0, GroundLook::cave};
	case 'c':
	case 'x':
	case 'W':
		if (mine) return {mine_floor(def), 0, GroundLook::cave};
		return def.floor == '_' ? GroundLook{boards, 0, GroundLook::boards}
								: GroundLook{"c9bba0", 0, GroundLook::slabs};
	default:
		if (mine) return {mine_floor(def), 0, GroundLook::cave};
		return {"8a6a45", 1};
	}
}

vec2 Ground::shore(vec2 at) {
	return at + 0.13f * vec2(std::sin(at.y * 2.1f + 1.3f * std::sin(at.x * 0.9f)),
							std::sin(at.x * 1.9f + 1.7f * std::sin(at.y * 0.7f)));
}

namespace {
// All that is drawn of a terrain, read once.
class Land {
public:
	Land(const Terrain& terrain, std::string_view flooring)
		: terrain(terrain),
		  columns(terrain.def.width + 2 * terrain.skirt + 2 * MARGIN),
		  bed(terrain),
		  ways(
			  terrain, [&](int col, int row) { return terrain.paved(col, row); }, 1),
		  bare(
			  terrain, [&](int col, int row) { return is_bare(col, row); }, OPEN),
		  earth(
			  terrain, [&](int col, int row) { return is_earth(col, row); }, OPEN) {
		std::array<int, 256> known;
		known.fill(-1);
		const int rows = terrain.def.height + 2 * terrain.skirt + 2 * MARGIN;
		tiles.reserve(size_t(columns) * size_t(rows));
		turfs.assign(size_t(columns * FINE + 1) * size_t(rows * FINE + 1), -1);
		for (int row = 0; row < rows; ++row)
			for (int col = 0; col < columns; ++col) {
				const int x = col - terrain.skirt - MARGIN, y = row - terrain.skirt - MARGIN;
				const char letter = terrain.ground(x, y);
				int& look = known[uint8_t(letter)];
				if (look < 0) {
					look = int(looks.size());
					looks.push_back(Ground::look(terrain.def, letter, flooring));
				}
				tiles.push_back({uint8_t(look), letter == 'v', terrain.low(x, y),
					bed.slopes(x, y) || (letter == 's' && thins_out(x, y)) || regrown(vec2(x, y) + 0.5f) > 0 ||
						Trails::fades(terrain.def, vec2(x, y) + 0.5f) > 0});
			}
	}

	struct Place {
		uint8_t look;
		bool nothing, low;
		bool fine;  // the ground slopes, or turf ends here, in the sand
	};
	const Place& tile(int col, int row) const {
		return tiles[size_t(row + terrain.skirt + MARGIN) * size_t(columns) + size_t(col + terrain.skirt + MARGIN)];
	}
	const GroundLook& look(const Place& place) const { return looks[place.look]; }

	float height(vec2 at) const { return bed.height(at); }
	// Grass on a beach holds a little dune. It is only lit like one: whatever stands there stands level.
	vec3 normal(vec2 at) const {
		constexpr float step = 0.12f, far = 1.f / FINE, dune = 0.3f;
		const auto slope = [&](vec2 way) {
			return (height(at - step * way) - height(at + step * way)) / (2 * step) +
				   dune * (turf(at - far * way) - turf(at + far * way)) / (2 * far);
		};
		return glm::normalize(vec3(slope({1, 0}), 1, slope({0, 1})));
	}

	// How much grass the outline of the meadows leaves there, and of a way's pattern that of the ways.
	float green(vec2 at) const {
		const float over = terrain.def.tillable ? 0.9f * Trails::fades(terrain.def, at) : 0;  // a lane of earth
		return glm::clamp(0.5f - bare.way(Ground::shore(at)) + regrown(at) + over, 0.f, 1.f);
	}
	// On bare earth: how far it is to the next turf, up to OPEN tiles.
	float open(vec2 at) const { return glm::clamp((bare.way(Ground::shore(at)) - regrown(at)) / OPEN, 0.f, 1.f); }
	// Bare earth has no border that somebody has drawn: in tongues as long as this the turf has come back onto it.
	float regrown(vec2 at) const {
		constexpr int TONGUES = 92;  // a pattern of drift()
		const float way = earth.way(at);
		if (way <= -0.5f) return 0;
		return TONGUE * glm::smoothstep(-0.5f, 0.2f, way) * glm::smoothstep(0.42f, 0.66f, drift(at, 2.7f, TONGUES));
	}
	// At its end the shader leaves out ever more of its stones.
	float laid(vec2 at) const {
		constexpr float FIRST = 0.3f, WHOLE = 0.47f, NONE = 0.28f;
		const float there = glm::clamp(0.5f + ways.way(Ground::shore(at)), 0.f, 1.f),
					fades = Trails::fades(terrain.def, at);
		return std::min(there,
			fades < FIRST ? glm::mix(1.f, WHOLE, fades / FIRST) : glm::mix(WHOLE, NONE, (fades - FIRST) / (1 - FIRST)));
	}
	// Where a way ends on the beach, sand has blown over its last stones.
	vec4 sanded(vec4 colour, vec2 at) const {
		if (terrain.def.id != "beach") return colour;
		return glm::mix(
			colour, vec4(SAND.r, SAND.g, SAND.b, colour.a), 0.5f * std::min(3 * Trails::fades(terrain.def, at), 1.f));
	}
	// On sand, which shows between the blades. Points are asked for many times, and are dear.
	float turf(vec2 at) const {
		const ivec2 point = ivec2(glm::round((at + float(terrain.skirt + MARGIN)) * float(FINE)));
		float& known = turfs[size_t(point.y) * size_t(columns * FINE + 1) + size_t(point.x)];
		if (known < 0) known = 0.3f * creek_meadow(terrain, at);
		return known;
	}

	bool in_room() const { return terrain.def.kind == MapKind::indoor; }

	// How finely a tile is drawn: its sides have the same points as its neighbours'.
	int fineness(int col, int row) const {
		const Place& own = tile(col, row);
		int green = 0;
		bool mixed = false;
		for (int i = 0; i < 9; ++i) {
			const Place& other = tile(col + i % 3 - 1, row + i / 3 - 1);
			green += look(other).grass > 0;
			mixed |= other.look != own.look;
		}
		if (own.fine) return 4;
		return green > 0 && green < 9 && !in_room() && bends(vec2(col, row)) ? 4 : mixed ? 2 : 1;
	}
	// Along a straight edge fewer points show the same.
	bool bends(vec2 corner) const {
		float most = 0;
		for (int i = 0; i < 4; ++i) {
			const vec2 low = corner + vec2(i % 2, i / 2) / 2.f;
			const float sides =
				green(low) + green(low + 0.5f) + green(low + vec2(0.5f, 0)) + green(low + vec2(0, 0.5f));
			most = std::max(most, std::abs(green(low + 0.25f) - sides / 4));
		}
		return most > 0.13f;
	}

	struct Mix {
		vec4 colour{0};
		float same = 0;  // of the land around, as much as is of the same kind
	};
	// Where turf ends, what it ends at shows below it.
	Mix mix(std::initializer_list<Tile> tiles_around, GroundLook::Kind kind) const {
		Mix sum;
		vec3 turf(0);
		float count = 0, green = 0;
		for (const Tile at: tiles_around) {
			const Place& place = tile(at.col, at.row);
			if (place.nothing) continue;
			const GroundLook& own = look(place);
			const bool hidden =
				kind == GroundLook::sand && own.kind == GroundLook::paving;  // below what has blown there
			const Colour& seen = hidden ? SAND : own.colour;
			const vec3 colour(seen.r, seen.g, seen.b);
			if (own.grass > 0) {
				turf += colour;
				sum.colour.a += own.grass;
				++green;
			} else sum.colour += vec4(colour, 0);
			++count;
			sum.same += own.kind == kind;
		}
		const vec3 shown = green < count ? vec3(sum.colour) / (count - green) : turf / count;
		return {vec4(shown, green > 0 ? sum.colour.a / green : 1), sum.same / count};
	}
	// Ways and sand reach around their corners into the turf beside them.
	const GroundLook* beside(int col, int row) const {
		const GroundLook* sand = nullptr;
		const GroundLook& own = look(tile(col, row));
		if ((own.grass <= 0 && own.kind != GroundLook::sand) || in_room()) return nullptr;
		for (int i = 0; i < 9; ++i) {
			const GroundLook& other = look(tile(col + i % 3 - 1, row + i / 3 - 1));
			if (other.kind == GroundLook::paving || other.kind == GroundLook::lane) return &other;
			if (other.kind == GroundLook::sand && own.grass > 0) sand = &other;
		}
		return sand;
	}

private:
	bool is_bare(int col, int row) const {
		return terrain.def.kind != MapKind::outdoor ||
			   Ground::look(terrain.def, terrain.ground(col, row), {}).grass == 0;
	}
	bool is_earth(int col, int row) const {
		return terrain.def.kind == MapKind::outdoor && terrain.ground(col, row) == ':';
	}
	bool thins_out(int col, int row) const {
		float least = 1, most = 0;
		for (int i = 0; i < 9; ++i) {
			const float grown = turf(vec2(col, row) + vec2(i % 3, i / 3) / 2.f);
			least = std::min(least, grown);
			most = std::max(most, grown);
		}
		return most - least > 0.05f;
	}

	static constexpr float OPEN = 2.5f, TONGUE = 1.6f;
	static constexpr int FINE = 4;    // points a tile, at most
	static constexpr int MARGIN = 2;  // around what is drawn, for the neighbours' neighbours
	const Terrain& terrain;
	int columns;
	Bed bed;
	Outline ways, bare, earth;
	std::vector<GroundLook> looks;
	std::vector<Place> tiles;
	mutable std::vector<float> turfs;  // below 0: not yet asked for
};

// One tile: its colours run from the middle to eight points around it.
class Patch {
public:
	Patch(const Land& ground, int column, int line) : land(ground), col(column), row(line) {
		const Tile own{col, row};
		kind = land.look(land.tile(col, row)).kind;
		centre = land.mix({own}, kind);
		fineness = land.fineness(col, row);
		if (const GroundLook* way = land.beside(col, row)) {
			if (kind != GroundLook::sand)
				centre.colour = vec4(way->colour.r, way->colour.g, way->colour.b, centre.colour.a);
			kind = way->kind;
		}
		for (int i = 0; i < 8; ++i) {
			if (land.in_room()) {  // floors end at a line
				around[i] = centre;
				continue;
			}
			const Tile a{AROUND[i].x, 0}, b{0, AROUND[i].y};
			around[i] =
				i % 2 ? land.mix({own, own + a + b}, kind) : land.mix({own, own + a, own + b, own + a + b}, kind);
		}
	}

	void draw(MeshData& mesh) const {
		if (fineness == 4) draw_bank(mesh);
		else draw_flat(mesh);
	}

private:
	// From the upper left corner on, clockwise.
	static constexpr ivec2 AROUND[] = {{-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}};

	void draw_flat(MeshData& mesh) const {
		const uint32_t first = uint32_t(mesh.vertices.size()), up = pack_normal(UP);
		const float level = land.tile(col, row).low ? Terrain::BED : 0;
		mesh.vertices.push_back(vertex(vec2(0.5f), level, up));
		for (int side = 0; side < 4; ++side) {
			const vec2 from = vec2(AROUND[2 * side]) / 2.f + 0.5f, to = vec2(AROUND[(2 * side + 2) % 8]) / 2.f + 0.5f;
			const ivec2 beyond = AROUND[2 * side + 1];
			const int points = std::max(land.fineness(col, row), land.fineness(col + beyond.x, row + beyond.y));
			for (int i = 0; i < points; ++i)
				mesh.vertices.push_back(vertex(glm::mix(from, to, float(i) / float(points)), level, up));
		}
		const uint32_t count = uint32_t(mesh.vertices.size()) - first - 1;
		for (uint32_t i = 0; i < count; ++i)
			mesh.indices.insert(mesh.indices.end(), {first, first + 1 + i, first + 1 + (i + 1) % count});
	}

	void draw_bank(MeshData& mesh) const {
		const uint32_t first = uint32_t(mesh.vertices.size());
		constexpr uint32_t fine = 4;
		for (uint32_t y = 0; y <= fine; ++y)
			for (uint32_t x = 0; x <= fine; ++x) {
				const vec2 at = vec2(x, y) / float(fine), place = vec2(col, row) + at;
				mesh.vertices.push_back(vertex(at, land.height(place), pack_normal(land.normal(place))));
				if (x == fine || y == fine) continue;
				const uint32_t a = first + y * (fine + 1) + x, b = a + 1, c = b + fine + 1, d = a + fine + 1;
				mesh.indices.insert(mesh.indices.end(), {a, b, c, a, c, d});
			}
	}

	Vertex vertex(vec2 at, float level, uint32_t normal) const {
		const vec2 way = at * 2.f - 1.f;
		const float out = std::max(std::abs(way.x), std::abs(way.y));
		Land::Mix mix = centre;
		if (out > 0) {
			// Where the way from the middle through this point leaves the tile: from 0 to 8 around it.
			const vec2 edge = way / out;
			const float place = edge.y <= -1  ? 1 + edge.x
								: edge.x >= 1 ? 3 + edge.y
								: edge.y >= 1 ? 5 - edge.x
											  : 7 - edge.y;
			const int last = std::min(int(place), 7);
			const Land::Mix &a = around[last], &b = around[(last + 1) % 8];
			const float t = place - float(last);
			mix.colour = glm::mix(centre.colour, glm::mix(a.colour, b.colour, t), out);
			mix.same = glm::mix(centre.same, glm::mix(a.same, b.same, t), out);
		}
		const vec2 place = vec2(col, row) + at;
		mix.colour.a *= fineness > 1 ? land.green(place) : land.look(land.tile(col, row)).grass > 0 ? 1.f : 0.f;
		if (mix.colour.a < 1) mix.colour.a = std::max(mix.colour.a, land.turf(place));
		if (kind == GroundLook::paving || kind == GroundLook::lane) mix.same = land.laid(place);
		if (kind == GroundLook::paving) mix.colour = land.sanded(mix.colour, place);
		if (kind == GroundLook::natural) mix.same = land.open(place);
		Vertex made;
		made.position = {float(col) + at.x, level, float(row) + at.y};
		made.normal = normal;
		made.paint({mix.colour.r, mix.colour.g, mix.colour.b, mix.colour.a});
		made.kind = kind;
		made.sway = uint8_t(255 * mix.same);
		return made;
	}

	const Land& land;
	int col, row;
	GroundLook::Kind kind;
	int fineness;
	Land::Mix centre, around[8];
};
}

void Ground::reach_out(MeshData& mesh, const Terrain& terrain) {
	if (terrain.skirt == 0) return;
	constexpr float FURTHER = 10;
	const vec2 low(-terrain.skirt), high = vec2(terrain.def.width, terrain.def.height) - low;
	for (Vertex& vertex: mesh.vertices) {
		vec3& at = vertex.position;
		at.x += at.x <= low.x ? -FURTHER : at.x >= high.x ? FURTHER : 0;
		at.z += at.z <= low.y ? -FURTHER : at.z >= high.y ? FURTHER : 0;
	}
}

MeshData Ground::land(const Terrain& terrain, std::string_view flooring) {
	const Land land(terrain, flooring);
	MeshData mesh;
	terrain.each([&](int col, int row) {
		if (!land.tile(col, row).nothing) Patch(land, col, row).draw(mesh);
	});
	reach_out(mesh, terrain);
	return mesh;
}

std::map<GroundLook::Kind, MeshData> Ground::by_kind(const MeshData& land) {
	std::map<GroundLook::Kind, MeshData> parts;
	constexpr uint32_t NONE = ~0u;
	std::vector<uint32_t> places(land.vertices.size(), NONE);
	for (const uint32_t corner: land.indices) {  // those of a tile are all of one kind
		const Vertex& vertex = land.vertices[corner];
		MeshData& part = parts[GroundLook::Kind(vertex.kind)];
		if (places[corner] == NONE) {
			places[corner] = uint32_t(part.vertices.size());
			part.vertices.push_back(vertex);
		}
		part.indices.push_back(places[corner]);
	}
	return parts;
}
