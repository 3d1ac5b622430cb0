#include "world/ground.h"

#include <array>

static Colour mine_floor(const MapDef& def) {
	if (def.mine) return std::string_view(def.mine->floor_color);
	return def.mine_theme == "frost"  ? "93a3b3"
		   : def.mine_theme == "lava" ? "5e3b33"
		   : def.mine_theme == "dark" ? "4e4a44"
									  : "8a7258";
}

GroundLook Ground::look(const MapDef& def, char tile, std::string_view flooring) {
	using Look = GroundLook;
	const bool mine = def.kind == MapKind::mine;
	const Colour boards = flooring.empty() ? Colour("a8845e") : Colour(flooring);
	switch (tile) {
	case ':': return {"9b7a52"};
	case '=': return def.id == "farm" ? Look{"c7b293", 0, Look::lane} : Look{"b9b49f", 0, Look::paving};
	case '-': return {"a57a4f", 0, Look::boards};
	case 's': return {"dcc48e", 0, Look::sand};
	case '~':
	case 'w': return {"5d6a4c"};
	case '#': return {"7c6c58", 0.3f};
	case 'X':
		if (def.kind == MapKind::outdoor) return {"9a8a6c", 0.35f};
		return {boards, 0, Look::boards};
	case '_': return {boards, 0, Look::boards};
	case '+': return {"c9bba0", 0, Look::slabs};
	case 'g': return {"6b4a32"};
	case 'm': return {mine_floor(def), 0, Look::cave};
	case 'i': return {"b9dcef", 0, Look::cave};
	case 'l': return {mine_floor(def).darkened(0.45f), 0, Look::cave};
	case 'c':
	case 'x':
	case 'W':
		if (mine) return {mine_floor(def), 0, Look::cave};
		return def.floor == '_' ? Look{boards, 0, Look::boards} : Look{"c9bba0", 0, Look::slabs};
	default: return {"8a6a45", 1};
	}
}

namespace {
// All that is drawn of a terrain, read once.
class Land {
public:
	Land(const Terrain& terrain, std::string_view flooring)
		: terrain(terrain),
		  columns(terrain.def.width + 2 * terrain.skirt + 2) {
		std::array<int, 256> known;
		known.fill(-1);
		const int rows = terrain.def.height + 2 * terrain.skirt + 2;
		tiles.reserve(size_t(columns) * size_t(rows));
		for (int row = 0; row < rows; ++row)
			for (int col = 0; col < columns; ++col) {
				const int x = col - terrain.skirt - 1, y = row - terrain.skirt - 1;
				const char letter = terrain.at(x, y);
				int& look = known[uint8_t(letter)];
				if (look < 0) {
					look = int(looks.size());
					looks.push_back(Ground::look(terrain.def, letter, flooring));
				}
				tiles.push_back({uint8_t(look), letter == 'v', terrain.low(x, y)});
			}
	}

	struct Place {
		uint8_t look;
		bool nothing, low;
	};
	const Place& tile(int col, int row) const {
		return tiles[size_t(row + terrain.skirt + 1) * size_t(columns) + size_t(col + terrain.skirt + 1)];
	}
	const GroundLook& look(const Place& place) const { return looks[place.look]; }

	// Where four tiles meet.
	Vertex corner(int col, int row, GroundLook::Kind kind) const {
		vec4 colour(0);
		float count = 0, low = 0, same = 0;
		for (const Tile at: {Tile{col - 1, row - 1}, Tile{col, row - 1}, Tile{col - 1, row}, Tile{col, row}}) {
			const Place& place = tile(at.col, at.row);
			if (place.nothing) continue;
			const GroundLook& own = look(place);
			colour += vec4(own.colour.r, own.colour.g, own.colour.b, own.grass);
			++count, low += place.low, same += own.kind == kind;
		}
		colour /= count;
		Vertex vertex;
		vertex.position = {col, height(low / count), row};
		vertex.paint({colour.r, colour.g, colour.b, colour.a});
		vertex.kind = kind;
		vertex.sway = uint8_t(255 * same / count);
		return vertex;
	}

private:
	static float height(float low) {
		if (low <= 0) return 0;
		if (low >= 1) return Terrain::BED;
		return glm::mix(-0.04f, Terrain::BED * 0.75f, glm::smoothstep(0.2f, 0.8f, low));
	}

	const Terrain& terrain;
	int columns;
	std::vector<GroundLook> looks;
	std::vector<Place> tiles;
};

Vertex middle(const Land& land, int col, int row) {
	const Land::Place& place = land.tile(col, row);
	const GroundLook& look = land.look(place);
	Vertex vertex;
	vertex.position = {float(col) + 0.5f, place.low ? Terrain::BED : 0, float(row) + 0.5f};
	vertex.paint(look.colour.faded(look.grass));
	vertex.kind = look.kind, vertex.sway = 255;
	return vertex;
}

// Banks shade softly: at a corner, by the slope between the middles of its tiles.
vec3 corner_normal(const Land& land, int col, int row) {
	const auto level = [&](int x, int y) { return land.tile(x, y).low ? Terrain::BED : 0.f; };
	const float west = level(col - 1, row - 1) + level(col - 1, row), east = level(col, row - 1) + level(col, row);
	const float north = level(col - 1, row - 1) + level(col, row - 1), south = level(col - 1, row) + level(col, row);
	return glm::normalize(vec3((west - east) / 2, 1, (north - south) / 2));
}
}

MeshData Ground::land(const Terrain& terrain, std::string_view flooring) {
	const Land land(terrain, flooring);
	MeshData mesh;
	const uint32_t up = pack_normal(UP);
	terrain.each([&](int col, int row) {
		if (land.tile(col, row).nothing) return;
		const uint32_t first = uint32_t(mesh.vertices.size());
		mesh.vertices.push_back(middle(land, col, row));
		mesh.vertices.back().normal = up;
		const auto kind = GroundLook::Kind(mesh.vertices.back().kind);
		for (const Tile at: {Tile{col, row}, Tile{col + 1, row}, Tile{col + 1, row + 1}, Tile{col, row + 1}}) {
			mesh.vertices.push_back(land.corner(at.col, at.row, kind));
			mesh.vertices.back().normal = pack_normal(corner_normal(land, at.col, at.row));
		}
		for (uint32_t i = 0; i < 4; ++i)
			mesh.indices.insert(mesh.indices.end(), {first, first + 1 + i, first + 1 + (i + 1) % 4});
	});
	return mesh;
}

// From a corner of the grid to the nearest middle of a tile of land, as the water's depth.
static float depth_at(const Terrain& terrain, int col, int row) {
	float nearest = 3;
	for (int y = -3; y < 3; ++y)
		for (int x = -3; x < 3; ++x) {
			const char tile = terrain.at(col + x, row + y);
			if (tile == '~' || tile == 'w' || tile == '-' || tile == 'v') continue;
			nearest = std::min(nearest, glm::length(vec2(float(x) + 0.5f, float(y) + 0.5f)));
		}
	return glm::clamp((nearest - 0.7f) / 2.3f, 0.f, 1.f);
}

MeshData Ground::water(const Terrain& terrain) {
	MeshData mesh;
	const uint32_t up = pack_normal(UP);
	terrain.each([&](int col, int row) {
		bool wet = false;
		for (int i = 0; i < 9 && !wet; ++i) wet = terrain.wet(col + i % 3 - 1, row + i / 3 - 1);
		if (!wet) return;
		const uint32_t first = uint32_t(mesh.vertices.size());
		for (const Tile corner: {Tile{0, 0}, Tile{1, 0}, Tile{1, 1}, Tile{0, 1}}) {
			Vertex vertex;
			vertex.position = {
				float(col) + (corner.col ? 1.02f : -0.02f), Terrain::WATER, float(row) + (corner.row ? 1.02f : -0.02f)};
			vertex.normal = up;
			vertex.paint(Colour().faded(depth_at(terrain, col + corner.col, row + corner.row)));
			mesh.vertices.push_back(vertex);
		}
		mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
	});
	return mesh;
}
