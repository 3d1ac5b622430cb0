/*
 * Turns a map's letters into two meshes, one of the land and one of the water over it. For the
 * land, Land first reads the letters with their skirt and a margin into a table; then a Patch for
 * each tile that is not void asks it for colours, grass and heights and appends its own points.
 * For the water, a flood fill tells ponds from what flows, and each tile with water among its nine
 * gets a sheet whose colour, kind and sway carry data for the shader. Both meshes bend their
 * borders through Ground::shore and are stretched by reach_out, so they keep fitting together.
 */
#include "world/ground.h"

#include "world/bed.h"
#include "world/scatter_kit.h"

#include <array>

// A colour that the map brings along wins over its theme; a theme that is none of the three named
// here ends at the brown.
static Colour mine_floor(const MapDef& def) {
	if (def.mine) return std::string_view(def.mine->floor_color);
	return def.mine_theme == "frost"  ? "93a3b3"
		   : def.mine_theme == "lava" ? "5e3b33"
		   : def.mine_theme == "dark" ? "4e4a44"
									  : "8a7258";
}

// The number after a colour is the share of grass, from 0 to 1. Letters without a case, 'v' among
// them, end as full turf. The flooring only changes colours, so whoever asks for the grass alone
// may pass none.
GroundLook Ground::look(const MapDef& def, char tile, std::string_view flooring) {
	const bool mine = def.kind == MapKind::mine;
	const Colour boards = flooring.empty() ? Colour("a8845e") : Colour(flooring);
	switch (tile) {
	case ':': return {"9b7a52"};
	case '=':
		return def.id == "farm" ? GroundLook{"c7b293", 0, GroundLook::lane}
								: GroundLook{"b9b49f", 0, GroundLook::paving};
	case '-': return {"a57a4f", 0, GroundLook::boards};
	case 's': return {"dcc48e", 0, GroundLook::sand};
	case '~': return {"5d6a4c"};
	case 'w': return {"cbb684", 0, GroundLook::sand};
	case '#': return {"7c6c58", 0.3f};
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
	default: return {"8a6a45", 1};
	}
}

// Moves a point by at most 0.13 along each axis, and by its place alone: two tiles that share a
// point shift it alike, and no gap opens between them.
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
			  terrain, [&](int col, int row) { return is_bare(col, row); }, 1) {
		// Index into looks by letter, -1 until the letter turns up. It goes through uint8_t
		// because a char may be negative, and 256 letters at most keep the index within
		// Place::look.
		std::array<int, 256> known;
		known.fill(-1);
		const int rows = terrain.def.height + 2 * terrain.skirt + 2 * MARGIN;
		tiles.reserve(size_t(columns) * size_t(rows));
		for (int row = 0; row < rows; ++row)
			for (int col = 0; col < columns; ++col) {
				// The table starts at 0, the map at -skirt - MARGIN. With a skirt of 6, the first
				// entry is tile -8; tile() adds the same 8 again and does not check its range.
				const int x = col - terrain.skirt - MARGIN, y = row - terrain.skirt - MARGIN;
				const char letter = terrain.ground(x, y);
				int& look = known[uint8_t(letter)];
				if (look < 0) {
					look = int(looks.size());
					looks.push_back(Ground::look(terrain.def, letter, flooring));
				}
				tiles.push_back({uint8_t(look), letter == 'v', terrain.low(x, y), letter == 's' && thins_out(x, y)});
			}
	}

	struct Place {
		uint8_t look;
		bool nothing, low;
		bool thins_out;  // turf ends here, in the sand
	};
	const Place& tile(int col, int row) const {
		return tiles[size_t(row + terrain.skirt + MARGIN) * size_t(columns) + size_t(col + terrain.skirt + MARGIN)];
	}
	const GroundLook& look(const Place& place) const { return looks[place.look]; }

	float height(vec2 at) const { return bed.height(at); }
	// From the heights on both sides along each axis. Ground that falls by 0.24 to the right over
	// these 0.24 tiles gives (0.24, 0.24, 0), which leans to the right by 45 degrees.
	vec3 normal(vec2 at) const {
		constexpr float step = 0.12f;
		const float across = height(at - vec2(step, 0)) - height(at + vec2(step, 0));
		return glm::normalize(vec3(across, 2 * step, height(at - vec2(0, step)) - height(at + vec2(0, step))));
	}

	// How much grass the outline of the meadows leaves there, and of a way's pattern that of the ways.
	float green(vec2 at) const { return glm::clamp(0.5f - bare.way(Ground::shore(at)), 0.f, 1.f); }
	// On the outline itself, where way() is 0, this is 0.5; at 0.3 inside it is 0.8. green() falls
	// inside its outline instead of rising.
	float laid(vec2 at) const { return glm::clamp(0.5f + ways.way(Ground::shore(at)), 0.f, 1.f); }
	float turf(vec2 at) const { return 0.78f * dunes(terrain, at); }  // on sand, which shows between the blades

	bool in_room() const { return terrain.def.kind == MapKind::indoor; }

	// How finely a tile is drawn: its sides have the same points as its neighbours'.
	int fineness(int col, int row) const {
		// The answer is 4 for slopes, thinning sand and bent edges of turf, 2 where looks merely
		// differ among the nine tiles, and 1 in the midst of equals. Patch::draw takes 4 as the
		// sign for a full grid.
		const Place& own = tile(col, row);
		int green = 0;
		bool mixed = false;
		for (int i = 0; i < 9; ++i) {
			const Place& other = tile(col + i % 3 - 1, row + i / 3 - 1);
			green += look(other).grass > 0, mixed |= other.look != own.look;
		}
		if (own.thins_out || bed.slopes(col, row)) return 4;
		return green > 0 && green < 9 && !in_room() && bends(vec2(col, row)) ? 4 : mixed ? 2 : 1;
	}
	// Along a straight edge fewer points show the same.
	bool bends(vec2 corner) const {
		// In each quarter of the tile, compares the grass in the middle with the mean of its four
		// corners. Where both agree, straight blending between few points already shows the edge.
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
		// Turf and bare ground are summed apart, and turf lends its colour only if nothing bare is
		// among the tiles. One of turf and three of paving give the colour of the paving with
		// grass 1. At least one tile must not be void, or count stays 0; Patch includes its own.
		Mix sum;
		vec3 turf(0);
		float count = 0, green = 0;
		for (const Tile at: tiles_around) {
			const Place& place = tile(at.col, at.row);
			if (place.nothing) continue;
			const GroundLook& own = look(place);
			const vec3 colour(own.colour.r, own.colour.g, own.colour.b);
			if (own.grass > 0) turf += colour, sum.colour.a += own.grass, ++green;
			else sum.colour += vec4(colour, 0);
			++count, sum.same += own.kind == kind;
		}
		const vec3 shown = green < count ? vec3(sum.colour) / (count - green) : turf / count;
		return {vec4(shown, green > 0 ? sum.colour.a / green : 1), sum.same / count};
	}
	// Ways and sand reach around their corners into the turf beside them.
	const GroundLook* beside(int col, int row) const {
		// Only for full turf outdoors or in mines. A way is returned as soon as it is found, while
		// sand waits until all nine tiles are seen, so a way wins over it.
		const GroundLook* sand = nullptr;
		if (look(tile(col, row)).grass < 1 || in_room()) return nullptr;
		for (int i = 0; i < 9; ++i) {
			const GroundLook& other = look(tile(col + i % 3 - 1, row + i / 3 - 1));
			if (other.kind == GroundLook::paving || other.kind == GroundLook::lane) return &other;
			if (other.kind == GroundLook::sand) sand = &other;
		}
		return sand;
	}

private:
	// Anywhere but outdoors all tiles count as bare, whatever grass their look has.
	bool is_bare(int col, int row) const {
		return terrain.def.kind != MapKind::outdoor ||
			   Ground::look(terrain.def, terrain.ground(col, row), {}).grass == 0;
	}
	// Samples corners, middles of sides and the centre. If the grass differs by more than 0.05
	// between them, the tile needs the fine grid, as colours run straight between points.
	bool thins_out(int col, int row) const {
		float least = 1, most = 0;
		for (int i = 0; i < 9; ++i) {
			const float grown = turf(vec2(col, row) + vec2(i % 3, i / 3) / 2.f);
			least = std::min(least, grown), most = std::max(most, grown);
		}
		return most - least > 0.05f;
	}

	static constexpr int MARGIN = 2;  // around what is drawn, for the neighbours' neighbours
	const Terrain& terrain;
	int columns;
	Bed bed;
	Outline ways, bare;
	std::vector<GroundLook> looks;
	std::vector<Place> tiles;
};

// One tile: its colours run from the middle to eight points around it.
class Patch {
public:
	// The kind must stand before mix() counts who shares it. When a way or sand reaches in, kind
	// changes before the eight points are mixed, so that they count the share of that way instead
	// of the turf.
	Patch(const Land& ground, int column, int line) : land(ground), col(column), row(line) {
		const Tile own{col, row};
		kind = land.look(land.tile(col, row)).kind;
		centre = land.mix({own}, kind);
		fineness = land.fineness(col, row);
		if (const GroundLook* way = land.beside(col, row)) {
			kind = way->kind;
			centre.colour = vec4(way->colour.r, way->colour.g, way->colour.b, centre.colour.a);
		}
		for (int i = 0; i < 8; ++i) {
			if (land.in_room()) {  // floors end at a line
				around[i] = centre;
				continue;
			}
			// One of a and b is zero at a side, so own + a + b is the neighbour there; at a corner
			// it is the tile across. Both tiles at a border mix the same set, and their colours
			// meet without a seam.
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
		// A fan around the middle. With four plain neighbours it has 4 points around it and 4
		// triangles; one neighbour of fineness 4 makes that 7 and 7.
		const uint32_t first = uint32_t(mesh.vertices.size()), up = pack_normal(UP);
		const float level = land.tile(col, row).low ? Terrain::BED : 0;
		mesh.vertices.push_back(vertex(vec2(0.5f), level, up));
		for (int side = 0; side < 4; ++side) {
			const vec2 from = vec2(AROUND[2 * side]) / 2.f + 0.5f, to = vec2(AROUND[(2 * side + 2) % 8]) / 2.f + 0.5f;
			const ivec2 beyond = AROUND[2 * side + 1];
			// The finer of both tiles decides, or the border would have points on one side only. A
			// neighbour's fineness looks at tiles two steps from here, hence the MARGIN.
			const int points = std::max(land.fineness(col, row), land.fineness(col + beyond.x, row + beyond.y));
			// The last point of a side is left out, since the next side begins with it.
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
				// The last column and row only close the squares before them: 25 points, but 16
				// squares.
				if (x == fine || y == fine) continue;
				const uint32_t a = first + y * (fine + 1) + x, b = a + 1, c = b + fine + 1, d = a + fine + 1;
				mesh.indices.insert(mesh.indices.end(), {a, b, c, a, c, d});
			}
	}

	// Blends from the middle to the border by out, which is 0 in the centre and 1 on all four
	// sides. The point (0.75, 0.25) has out 0.5 and aims at the upper right corner, so it is half
	// centre and half around[2].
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
			// Just below the upper left corner, rounding may bring place to 8. Held at 7 with t =
			// 1, it still ends at around[0].
			const int last = std::min(int(place), 7);
			const Land::Mix &a = around[last], &b = around[(last + 1) % 8];
			const float t = place - float(last);
			mix.colour = glm::mix(centre.colour, glm::mix(a.colour, b.colour, t), out);
			mix.same = glm::mix(centre.same, glm::mix(a.same, b.same, t), out);
		}
		const vec2 place = vec2(col, row) + at;
		// A coarse tile has no edge of turf within it, so its own look decides between all and
		// nothing. Finer ones follow the outline of the meadows.
		mix.colour.a *= fineness > 1 ? land.green(place) : land.look(land.tile(col, row)).grass > 0 ? 1.f : 0.f;
		if (mix.colour.a < 1) mix.colour.a = std::max(mix.colour.a, land.turf(place));
		// The pattern of a way follows its smooth outline; the share from mix() would show the
		// steps of the tiles.
		if (kind == GroundLook::paving || kind == GroundLook::lane) mix.same = land.laid(place);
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

// The last tiles around a map are drawn long: from far away, the eye looks past the woods on them.
static void reach_out(MeshData& mesh, const Terrain& terrain) {
	if (terrain.skirt == 0) return;
	constexpr float FURTHER = 10;
	// Only points on the outermost border move. With a width of 40 and a skirt of 6, those at -6
	// go to -16 and those at 46 to 56, which makes the last tile 11 long.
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

// True for each tile of a body of '~', with the bridges over it, that touches neither 'v' nor 'w'.
// One such neighbour anywhere makes the whole body flow.
std::vector<bool> Ground::ponds(const MapDef& def) {
	const auto place = [&](Tile at) { return size_t(at.row) * size_t(def.width) + size_t(at.col); };
	std::vector<bool> standing(size_t(def.width) * size_t(def.height)), seen(standing.size());
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) {
			if (seen[place({col, row})] || Maps::tile(def, {col, row}) != '~') continue;
			std::vector<Tile> water = {{col, row}};
			bool flows = false;
			seen[place(water[0])] = true;
			// The list grows while it is walked, so this goes by index: push_back may move its
			// tiles elsewhere.
			for (size_t i = 0; i < water.size(); ++i)
				for (const Tile step: {Tile{1, 0}, Tile{-1, 0}, Tile{0, 1}, Tile{0, -1}}) {
					const Tile next = water[i] + step;
					const char tile = Maps::tile(def, next);
					flows |= tile == 'v' || tile == 'w';
					if ((tile != '~' && tile != '-') || seen[place(next)]) continue;  // it goes on below bridges
					seen[place(next)] = true, water.push_back(next);
				}
			// Only now is it known whether the body flows, so its tiles are marked together.
			for (const Tile at: water) standing[place(at)] = !flows;
		}
	return standing;
}

// Below a landing stage it is dark, and beside it where the sun does not get to.
static float shade_of_planks(const Terrain& terrain, vec2 at) {
	constexpr vec2 FALL = {0.2f, -0.22f};
	constexpr float REACH = 0.55f;
	// Asks from where the shadow falls instead of moving the planks. As REACH is less than a tile,
	// the nine tiles around that point are enough. Below planks the result is 1, at 0.11 from them
	// 0.8, from 0.55 on 0.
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
	// Rounded down and not toward 0, so that tiles left of the map or above it fall into squares
	// of full size too.
	const int right = int(std::floor(float(col) / SQUARE)), down = int(std::floor(float(row) / SQUARE));
	if ((right + down) % 2 != 0) return false;
	for (int i = 0; i < SQUARE * SQUARE; ++i) {
		const int x = i % SQUARE, y = i / SQUARE;
		// The four corners may be anything; the other twelve must be '~'. All tiles of a square
		// get the same answer.
		const bool corner = (x == 0 || x == SQUARE - 1) && (y == 0 || y == SQUARE - 1);
		if (!corner && terrain.at(right * SQUARE + x, down * SQUARE + y) != '~') return false;
	}
	return true;
}

// Things lie mirrored in calm water before them, dark and soft.
static float mirrored(const std::vector<Ground::Standing>& things, vec2 at) {
	constexpr float REACH = 0.55f;
	float nearest = REACH;
	for (const Ground::Standing& one: things) {
		const vec3 foot(one.at[3]);
		if (glm::distance(at, vec2(foot.x, foot.z)) > 3) continue;
		// Measured in the thing's own space, where its body is a plain box however it is turned.
		// Taking 0.16 off moves the dark patch that far toward greater y.
		const vec3 point = apply(glm::inverse(one.at), {at.x, foot.y, at.y - 0.16f});
		// On each axis the shorter of both sides counts, so what sticks out on one side adds
		// nothing.
		const vec3 half = 0.85f * glm::min(one.body.high, -one.body.low);  // without the rope of a boat
		const vec2 inside(point.x, point.z), off = glm::max(glm::abs(inside) - vec2(half.x, half.z), 0.f);
		// Back from the thing's own measure into tiles, by the length of its first axis: this
		// holds for things scaled alike in all directions. At scale 2, 0.1 beside the box is 0.2
		// tiles.
		nearest = std::min(nearest, glm::length(off) * glm::length(vec3(one.at[0])));
	}
	return 1 - nearest / REACH;
}

constexpr float SALT = 16;

// As blue: how far below the surface the bed lies, from 0.15 above it to 0.55 below. The shader reads colours as light.
static float above_bed(float deep) { return std::pow(glm::clamp((deep + 0.15f) / 0.7f, 0.f, 1.f), 1 / 2.2f); }

// A fountain's basin holds the same water as rivers do.
static void fill_basin(MeshData& mesh, const Building& fountain, float high, float wide) {
	constexpr int SIDES = 16;
	const uint32_t first = uint32_t(mesh.vertices.size());
	const vec2 middle = vec2(fountain.tile.col, fountain.tile.row) + vec2(fountain.w, fountain.h) / 2.f;
	for (int i = 0; i <= SIDES; ++i) {
		// The last point is the middle, with no distance out; the triangles all start from it, and
		// the modulo leads the last of them back to the first point.
		const float angle = 2 * PI * float(i) / SIDES, out = i < SIDES ? wide : 0;
		Vertex vertex;
		vertex.position = {middle.x + out * std::cos(angle), high, middle.y + out * std::sin(angle)};
		vertex.normal = pack_normal(UP);
		vertex.paint(Colour(0, 0, above_bed(0.3f)).faded(i < SIDES ? 0.25f : 0.6f));
		mesh.vertices.push_back(vertex);
		if (i < SIDES)
			mesh.indices.insert(
				mesh.indices.end(), {first + SIDES, first + uint32_t(i), first + uint32_t(i + 1) % SIDES});
	}
}

MeshData Ground::water(const Terrain& terrain, const std::vector<Standing>& things) {
	MeshData mesh;
	const uint32_t up = pack_normal(UP);
	const std::vector<bool> standing = ponds(terrain.def);
	const Bed bed(terrain);
	// Void counts as water here, so no shore appears where a river leaves the map.
	Outline shores(
		terrain, [&](int col, int row) { return terrain.low(col, row) || terrain.at(col, row) == 'v'; }, 3);
	shores.even_out();
	// Runs from 0 at 0.1 outside the shore to 1 at 2.5 within it.
	const auto depth_at = [&](vec2 at) { return glm::clamp((shores.way(Ground::shore(at)) + 0.1f) / 2.6f, 0.f, 1.f); };
	const auto flows = [&](int col, int row) {
		// There is no entry for tiles of the skirt; they take the answer of the nearest tile on
		// the map.
		col = std::clamp(col, 0, terrain.def.width - 1), row = std::clamp(row, 0, terrain.def.height - 1);
		return !standing[size_t(row) * size_t(terrain.def.width) + size_t(col)];
	};
	terrain.each([&](int col, int row) {
		bool wet = false, sea = false, shore = false, still = false;
		for (int i = 0; i < 9; ++i) {
			// Dry tiles beside water get a sheet too, because the bent shore may cross into them.
			const int x = col + i % 3 - 1, y = row + i / 3 - 1;
			const char tile = terrain.at(x, y);
			wet |= tile == '~' || tile == 'w', sea |= tile == 'w', still |= !flows(x, y);
		}
		if (!wet) return;
		// Without land within three tiles this is open water: full opacity, no planks to look for,
		// and a single square unless it is a fringe.
		for (int i = 0; i < 49 && !shore; ++i) shore = !terrain.wet(col + i % 7 - 3, row + i / 7 - 3);
		const bool hole = still && has_hole(terrain, col, row);
		// The sea thins out over its sand: there its points are those of the land.
		std::vector<Standing> here;
		for (const Standing& one: things)
			if (glm::distance(vec2(one.at[3].x, one.at[3].z), vec2(col, row) + 0.5f) < 2.6f) here.push_back(one);
		const bool fringe = sea && (bed.slopes(col, row) || !here.empty());
		const uint32_t first = uint32_t(mesh.vertices.size()), fine = fringe ? 4 : shore ? 3 : 1;
		for (uint32_t y = 0; y <= fine; ++y)
			for (uint32_t x = 0; x <= fine; ++x) {
				const vec2 at = vec2(col, row) + vec2(x, y) / float(fine);
				Vertex vertex;
				vertex.position = {at.x, Terrain::WATER, at.y};
				vertex.normal = up;
				// Red tells flowing from still water, green marks the square of a hole, blue holds
				// the depth of the bed, and opacity the distance from the shore.
				vertex.paint(Colour(still ? 0.f : 1.f, hole ? 1.f : 0.f, above_bed(Terrain::WATER - bed.height(at)))
								 .faded(shore ? depth_at(at) : 1));
				// Salt travels as a whole number of sixteenths: 0.4 becomes 6.
				vertex.kind = sea ? uint8_t(std::lround(SALT * bed.salt(at))) : 0;
				const float planks = shore ? shade_of_planks(terrain, at) : 0;
				// The darker of both wins; added up, they could pass 1 and overflow the byte.
				vertex.sway = uint8_t(255 * std::max(planks, mirrored(here, at)));
				mesh.vertices.push_back(vertex);
				if (x == fine || y == fine) continue;
				const uint32_t a = first + y * (fine + 1) + x, b = a + 1, c = b + fine + 1, d = a + fine + 1;
				mesh.indices.insert(mesh.indices.end(), {a, b, c, a, c, d});
			}
	});
	reach_out(mesh, terrain);
	for (const Building& one: terrain.def.buildings)
		if (one.id == "fountain") fill_basin(mesh, one, 0.496f, 1.24f), fill_basin(mesh, one, 1.451f, 0.56f);
	return mesh;
}
