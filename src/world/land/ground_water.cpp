// The surface of ponds, rivers and the sea, as one mesh.
#include "world/land/bed.h"
#include "world/land/ground.h"
#include "world/land/outcrops.h"

#include <cmath>

std::vector<bool> Ground::ponds(const MapDef& def) {
	const auto place = [&](Tile at) { return size_t(at.row) * size_t(def.width) + size_t(at.col); };
	std::vector<bool> standing(size_t(def.width) * size_t(def.height)), seen(standing.size());
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			if (seen[place({col, row})] || Maps::tile(def, {col, row}) != '~') continue;
			std::vector<Tile> water = {{col, row}};
			bool flows = false;
			seen[place(water[0])] = true;
			for (size_t i = 0; i < water.size(); ++i)
				for (const Tile step: {Tile{1, 0}, Tile{-1, 0}, Tile{0, 1}, Tile{0, -1}}) {
					const Tile next = water[i] + step;
					const char tile = Maps::tile(def, next);
					flows |= tile == 'v' || tile == 'w';
					if ((tile != '~' && tile != '-') || seen[place(next)]) continue;  // it goes on below bridges
					seen[place(next)] = true;
					water.push_back(next);
				}
			for (const Tile at: water) standing[place(at)] = !flows;
		}
	return standing;
}

// Below a landing stage it is dark, and beside it where the sun does not get to.
static float shade_of_planks(const Terrain& terrain, vec2 at) {
	constexpr vec2 FALL = {0.2f, -0.22f};
	constexpr float REACH = 0.55f;
	const vec2 from = at - FALL;
	float nearest = REACH;
	const int col = int(std::floor(from.x)), row = int(std::floor(from.y));
	for (int y = row - 1; y <= row + 1; ++y)
		for (int x = col - 1; x <= col + 1; ++x)
			if (terrain.at(x, y) == '-')
				nearest = std::min(nearest, glm::distance(from, glm::clamp(from, vec2(x, y), vec2(x, y) + 1.f)));
	return 1 - nearest / REACH;
}

// Of every second square of so many tiles those that lie out on a pond: the shader cuts a hole into their ice.
static bool has_hole(const Terrain& terrain, int col, int row) {
	constexpr int SQUARE = 4;
	const int right = int(std::floor(float(col) / SQUARE)), down = int(std::floor(float(row) / SQUARE));
	if ((right + down) % 2 != 0) return false;
	for (int i = 0; i < SQUARE * SQUARE; ++i) {
		const int x = i % SQUARE, y = i / SQUARE;
		const bool corner = (x == 0 || x == SQUARE - 1) && (y == 0 || y == SQUARE - 1);
		if (!corner && terrain.at(right * SQUARE + x, down * SQUARE + y) != '~') return false;
	}
	return true;
}

// Which way the river runs, as a part of half a turn: from 0, across the map, to 0.5, down, and on to 1. It is straight
// enough for one way: two would shear the pattern of the current between them.
static float way_of_river(const Terrain& terrain, const std::vector<bool>& standing) {
	std::vector<vec2> tiles;
	vec2 middle(0);
	for (int row = 0; row < terrain.def.height; ++row)
		for (int col = 0; col < terrain.def.width; ++col) {
			const bool river =
				terrain.at(col, row) == '~' && !standing[size_t(row) * size_t(terrain.def.width) + size_t(col)];
			if (river || Bed::creek(terrain, col, row)) {
				tiles.push_back(vec2(col, row));
				middle += tiles.back();
			}
		}
	vec2 spread(0);
	float askew = 0;
	for (const vec2 tile: tiles) {
		const vec2 off = tile - middle / float(tiles.size());
		spread += off * off;
		askew += off.x * off.y;
	}
	const float turn = std::atan2(2 * askew, spread.x - spread.y) / (2 * PI);
	return turn < 0 ? turn + 1 : turn;
}

constexpr float SALT = 15;
constexpr float FAR_OUT = 7;  // from a shore, in tiles: there the sea is as blue as it gets

// As blue: how far below the surface the bed lies, from 0.15 above it to 0.55 below. The shader reads colours as light.
static float above_bed(float deep) { return std::pow(glm::clamp((deep + 0.15f) / 0.7f, 0.f, 1.f), 1 / 2.2f); }

// Within that shore; "deep" at it and in the middle.
static void fill(MeshData& mesh, const std::vector<vec3>& shore, vec2 deep) {
	const uint32_t first = uint32_t(mesh.vertices.size()), sides = uint32_t(shore.size());
	vec3 middle(0);
	for (const vec3 at: shore) middle += at / float(sides);
	for (uint32_t i = 0; i <= sides; ++i) {
		Vertex vertex;
		vertex.position = i < sides ? shore[i] : middle;
		vertex.normal = pack_normal(UP);
		vertex.paint(Colour(0, 0, above_bed(i < sides ? deep.x : deep.y)).faded(i < sides ? 0.09f : 0.22f));
		mesh.vertices.push_back(vertex);
		if (i < sides) mesh.indices.insert(mesh.indices.end(), {first + sides, first + i, first + (i + 1) % sides});
	}
}

// A fountain's basin holds the same water as rivers do.
static void fill_basin(MeshData& mesh, const Building& fountain, float high, float wide) {
	constexpr int SIDES = 16;
	const vec2 middle = vec2(fountain.tile.col, fountain.tile.row) + vec2(fountain.w, fountain.h) / 2.f;
	std::vector<vec3> shore;
	for (int i = 0; i < SIDES; ++i) {
		const float angle = 2 * PI * float(i) / SIDES;
		shore.push_back({middle.x + wide * std::cos(angle), high, middle.y + wide * std::sin(angle)});
	}
	fill(mesh, shore, vec2(0.3f));
}

MeshData Ground::water(const Terrain& terrain) {
	MeshData mesh;
	const uint32_t up = pack_normal(UP);
	const std::vector<bool> standing = ponds(terrain.def);
	const float river = std::pow(way_of_river(terrain, standing), 1 / 2.2f);  // the shader reads colours as light
	const Bed bed(terrain);
	const bool salty = std::any_of(terrain.def.rows.begin(), terrain.def.rows.end(),
		[](const std::string& row) { return row.find('w') != row.npos; });
	Outline shores(
		terrain, [&](int col, int row) { return terrain.low(col, row) || terrain.at(col, row) == 'v'; },
		salty ? FAR_OUT : 3);
	shores.even_out();
	const auto out_at = [&](vec2 at) { return glm::clamp((shores.way(Ground::shore(at)) + 0.1f) / FAR_OUT, 0.f, 1.f); };
	const auto flows = [&](int col, int row) {
		col = std::clamp(col, 0, terrain.def.width - 1);
		row = std::clamp(row, 0, terrain.def.height - 1);
		return !standing[size_t(row) * size_t(terrain.def.width) + size_t(col)];
	};
	terrain.each([&](int col, int row) {
		bool wet = false, sea = false, shore = false, still = false;
		for (int i = 0; i < 9; ++i) {
			const int x = col + i % 3 - 1, y = row + i / 3 - 1;
			const char tile = terrain.at(x, y);
			wet |= tile == '~' || tile == 'w';
			sea |= tile == 'w';
			still |= !flows(x, y);
		}
		if (bed.pool(col, row)) wet = sea = true;
		if (!wet) return;
		for (int i = 0; i < 49 && !shore; ++i) shore = !terrain.wet(col + i % 7 - 3, row + i / 7 - 3);
		const float green = !still ? river : has_hole(terrain, col, row) ? 1.f : 0.f;
		// The sea thins out over its sand: there its points are those of the land.
		const bool fringe = sea && bed.slopes(col, row);
		const uint32_t first = uint32_t(mesh.vertices.size()), fine = fringe ? 4 : shore ? 3 : 1;
		for (uint32_t y = 0; y <= fine; ++y)
			for (uint32_t x = 0; x <= fine; ++x) {
				const vec2 at = vec2(col, row) + vec2(x, y) / float(fine);
				Vertex vertex;
				vertex.position = {at.x, Terrain::WATER, at.y};
				vertex.normal = up;
				vertex.paint(
					Colour(still ? 0.f : 1.f, green, above_bed(Terrain::WATER - bed.height(at))).faded(out_at(at)));
				vertex.kind = sea ? uint8_t(1 + std::lround(SALT * bed.salt(at))) : 0;
				vertex.sway = uint8_t(255 * (shore ? shade_of_planks(terrain, at) : 0));
				mesh.vertices.push_back(vertex);
				if (x == fine || y == fine) continue;
				const uint32_t a = first + y * (fine + 1) + x, b = a + 1, c = b + fine + 1, d = a + fine + 1;
				mesh.indices.insert(mesh.indices.end(), {a, b, c, a, c, d});
			}
	});
	reach_out(mesh, terrain);
	for (const Building& one: terrain.def.buildings)
		if (one.id == "fountain") {
			fill_basin(mesh, one, 0.496f, 1.24f);
			fill_basin(mesh, one, 1.451f, 0.56f);
		}
	if (const std::vector<vec3> shore = rock_pool(terrain); !shore.empty()) fill(mesh, shore, {0, 0.26f});
	return mesh;
}
