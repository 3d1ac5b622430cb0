// Land, water, lawn and sky of the maps.
#include "base/ground.h"
#include "engine/app.h"
#include "engine/mesh_kit.h"
#include "must.h"
#include "world/ground.h"
#include "world/kit_material.h"
#include "world/landscape.h"
#include "world/map_view.h"
#include "world/model_cache.h"
#include "world/outline.h"
#include "world/ripples.h"
#include "world/scatter.h"
#include "world/sky.h"
#include "world/tile_pieces.h"

#include <doctest/doctest.h>

#include <numeric>
#include <set>

namespace {
// Makes a map of one character per tile. There must be at least one row, and all rows must be as
// long as the first, which alone gives the width. The sizes are read from def.rows because rows
// has been moved from by then.
MapDef painted(std::vector<std::string> rows, MapKind kind = MapKind::outdoor) {
	MapDef def;
	def.id = "test", def.kind = kind, def.rows = std::move(rows);
	def.width = int(def.rows[0].size()), def.height = int(def.rows.size());
	return def;
}

// Of the triangle above or below a point; NaN where there is none.
float height_at(const MeshData& mesh, vec2 at) {
	// Goes through the triangles in index order and takes the first that covers the point, so
	// where surfaces lie one above the other the order of the indices decides.
	for (size_t i = 0; i < mesh.indices.size(); i += 3) {
		vec3 corner[3];
		for (size_t j = 0; j < 3; ++j) corner[j] = mesh.vertices[mesh.indices[i + j]].position;
		const vec2 a(corner[0].x, corner[0].z), b(corner[1].x, corner[1].z), c(corner[2].x, corner[2].z);
		const auto area = [](vec2 p, vec2 q, vec2 r) { return (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x); };
		// The weights of the three corners, as shares of the area. Dividing by the signed whole
		// makes them positive inside whichever way the triangle winds. An upright triangle has a
		// whole of 0; its weights become infinite or NaN and fail the comparisons below. The small
		// slack there keeps points on a shared edge from falling between two triangles.
		const float whole = area(a, b, c), u = area(at, b, c) / whole, v = area(a, at, c) / whole, w = 1 - u - v;
		if (u >= -1e-4f && v >= -1e-4f && w >= -1e-4f) return u * corner[0].y + v * corner[1].y + w * corner[2].y;
	}
	return NAN;
}
}

TEST_CASE("one stands dry on every tile of land, and water covers its own") {
	for (const std::string_view id: Maps::IDS) {
		if (!Maps::is_outdoor(id)) continue;
		CAPTURE(id);
		const auto def = Maps::get_def(id);
		const Terrain terrain(*def);
		const MeshData land = Ground::land(terrain), water = Ground::water(terrain);
		// By the vertices: each tile has one near its middle.
		std::set<std::pair<int, int>> dry, deep;
		for (const Vertex& vertex: land.vertices) {
			// The distance from the middle of the vertex's own tile: x = 3.5 gives 0, x = 3.52
			// gives 0.02 and is passed over. Both fract and floor round down, so this also holds
			// for the negative coordinates of land beyond the map.
			const vec2 off = glm::fract(vec2(vertex.position.x, vertex.position.z)) - 0.5f;
			if (glm::length(off) > 0.01f) continue;
			const std::pair<int, int> tile(int(std::floor(vertex.position.x)), int(std::floor(vertex.position.z)));
			(vertex.position.y < Terrain::WATER ? deep : dry).insert(tile);
		}
		int wrong = 0;
		// Looks at wet tiles and at land one can walk on; solid land and planks are left out. A
		// wet tile must be among the deep ones and a walkable one among the dry. A tile without a
		// vertex near its middle is in neither set and so counts as wrong too.
		for (int row = 0; row < def->height; ++row)
			for (int col = 0; col < def->width; ++col)
				if (terrain.wet(col, row) || (!Maps::base_solid(*def, {col, row}) && terrain.at(col, row) != '-'))
					wrong += (terrain.wet(col, row) ? deep : dry).count({col, row}) != 1;
		CHECK(wrong == 0);
		// Water is looked for in the painted rows and not in the terrain, because the mesh was
		// made from that terrain and would agree with it even if both were mistaken.
		bool wet = false;
		for (const std::string& line: def->rows) wet = wet || line.find_first_of("~w") != line.npos;
		CHECK(water.empty() == !wet);
	}
}

TEST_CASE("the land has no gaps, goes on beyond the map, and faces up") {
	const MapDef def = painted({"....=", ".~~.=", ".~w-#", "ss..T"});
	const Terrain terrain(def);
	const MeshData land = Ground::land(terrain);
	// The map is 5 by 4 tiles, so the samples reach almost 19 tiles beyond it on every side. The
	// steps are no whole tiles, which moves each sample to another place within its tile, near
	// edges as well as middles.
	for (float y = -18.9f; y < 23; y += 1.13f)
		for (float x = -18.9f; x < 24; x += 1.11f) {
			CAPTURE(x);
			CAPTURE(y);
			const float height = height_at(land, {x, y});
			// A gap gives NaN, which fails both comparisons, so this finds holes as well as wrong
			// heights.
			CHECK((height >= Terrain::BED - 0.001f && height <= 0.001f));
		}
	CHECK(std::isnan(height_at(land, {-19.5f, 0})));
	for (const Vertex& vertex: land.vertices) CHECK(unpack_normal(vertex.normal).y > 0.3f);

	const MapDef room = painted({"vWWWv", "vW_Wv", "vWWWv"}, MapKind::indoor);
	const MeshData floor = Ground::land(Terrain(room), "336699");
	// The middle row is "vW_Wv": x = 0.5 falls on a 'v', which gets no floor, and x = 2.5 on the
	// '_', which does.
	CHECK(std::isnan(height_at(floor, {0.5f, 1.5f})));
	CHECK(height_at(floor, {2.5f, 1.5f}) == 0);
	CHECK(floor.vertices[0].colour() == Colour("336699").faded(0));
}

TEST_CASE("an outline cuts the corners of steps, and every middle stays on its own side") {
	const std::vector<std::string> shapes[] = {{".........", "......===", "...======", "=========", "========="},
		{".....", ".=.=.", "..=..", ".=.==", "....."}, {".=...", ".=...", ".====", ".=.=.", "....."}};
	for (const std::vector<std::string>& rows: shapes) {
		CAPTURE(rows[1]);
		const MapDef def = painted(rows);
		const Terrain terrain(def);
		const Outline ways(
			terrain, [&](int col, int row) { return terrain.at(col, row) == '='; }, 2);
		for (int row = 0; row < def.height; ++row)
			for (int col = 0; col < def.width; ++col) {
				CAPTURE(col);
				CAPTURE(row);
				// way() is positive on the side of the tiles the outline was asked for and
				// negative on the other. However much the corners are rounded, the sign at a
				// tile's middle must not change, even for single tiles that touch only at their
				// corners.
				CHECK((ways.way(vec2(col, row) + 0.5f) > 0) == (terrain.at(col, row) == '='));
			}
		// Compares addresses: only the first shape passes, the staircase to which the points below
		// belong.
		if (&rows != shapes) continue;
		// At (6, 1) only one of the four tiles that meet is a '=', so the point of the step is cut
		// off and lies outside. At (6, 2) three of the four are '=', so the nook is filled and
		// lies inside.
		for (const vec2 corner: {vec2(6, 1), vec2(3, 2)}) CHECK(ways.way(corner) < -0.1f);
		for (const vec2 nook: {vec2(6, 2), vec2(3, 3)}) CHECK(ways.way(nook) > 0.1f);
	}
}

TEST_CASE("no grass grows on ways, and nobody walks into an invisible tree") {
	const MapDef def = painted({"......", "..=...", ".B,...", "......", "T....."});
	for (const mat4& place: Scatter::lawn(Terrain(def), 2)) {
		// Column 3 of a matrix is where the thing stands. The offset is taken from the middle of
		// the '=' at column 2, row 1; as that tile reaches 0.5 to each side, more than 0.8 leaves
		// a bare rim of 0.3 around it.
		const vec2 at(place[3].x, place[3].z), off = glm::abs(at - vec2(2.5f, 1.5f));
		CAPTURE(at.x);
		CAPTURE(at.y);
		CHECK(std::max(off.x, off.y) > 0.8f);
		CHECK((at.x > 1 || at.y < 4));  // the foot of the tree
	}
	for (const char* id: {"town", "forest", "farm"}) {
		const auto map = Maps::get_def(id);
		const Terrain land(*map);
		std::set<std::pair<int, int>> trees;
		int in_the_way = 0;
		for (const Scatter::Group& group: Scatter::decoration(land)) {
			// Canopies and thickets are dense growth that must stand on 'T' tiles only; single
			// trees are just noted by tile, for the search further down.
			const bool deep = group.prop == "canopy" || group.prop.starts_with("thicket_");
			if (!deep && !group.prop.starts_with("tree_")) continue;
			for (const mat4& place: group.places) {
				const Tile tile = tile_at(vec3(place[3]));
				if (deep) in_the_way += land.at(tile.col, tile.row) != 'T';
				else trees.insert({tile.col, tile.row});
			}
		}
		CHECK(in_the_way == 0);
		for (int row = 0; row < map->height; ++row)
			for (int col = 0; col < map->width; ++col) {
				const auto tree = [&](int x, int y) { return land.at(x, y) == 'T'; };
				// Only a 'T' with no other 'T' on its four sides is looked at. Such a tile must
				// carry a tree of its own, or one would bump into nothing visible; trees in a
				// group are not asked for tile by tile.
				if (!tree(col, row) || tree(col + 1, row) || tree(col - 1, row) || tree(col, row + 1) ||
					tree(col, row - 1))
					continue;
				CAPTURE(col);
				CAPTURE(row);
				CHECK(trees.count({col, row}) == 1);
			}
	}
}

TEST_CASE("what lies by the water, the rocks and the ways blocks nobody, and looks like it") {
	for (const char* id: {"farm", "town", "beach", "forest", "mountain"}) {
		CAPTURE(id);
		const auto map = Maps::get_def(id, {.bridge_quarry = true});
		int lying = 0, in_the_way = 0;
		std::vector<Scatter::Group> groups = Scatter::shores(Terrain(*map));
		for (Scatter::Group& group: Scatter::ways(Terrain(*map))) groups.push_back(std::move(group));
		for (const Scatter::Group& group: groups) {
			// Dune grass may be tall, since one walks through it. Reeds and lily pads belong in
			// water, so on an open tile they are wrong at any height.
			const bool soft = group.prop == "dune_grass", wet = group.prop == "reeds" || group.prop == "lily_pad";
			const vec3 top(0, ModelCache::prop(group.prop)->bounds().high.y, 0);
			for (const mat4& place: group.places) {
				const Tile tile = tile_at(vec3(place[3]));
				if (group.far || Maps::base_solid(*map, tile)) continue;
				const bool overhead = place[3].y > 2;
				// The top of the model is carried through the placement, so scale and tilt count:
				// a stone 0.5 high placed at 0.8 of its size ends at 0.4 and passes. What has its
				// origin above 2 hangs overhead and may be of any size.
				++lying, in_the_way += wet || (!soft && !overhead && apply(place, top).y > 0.45f);
			}
		}
		CHECK(in_the_way == 0);
		// Without a lower bound on the number of things, empty lists would pass the check above as
		// well.
		if (map->id == "beach" || map->id == "mountain") CHECK(lying > 50);
	}
}

TEST_CASE("what one holds on to beside planks stands in the water, on both sides, and leaves the ends open") {
	// Finds posts by their shape: a piece of a deck that rises above 0.45 and is less than 0.3
	// wide along x. Gives the tiles they stand in, each once, so several posts in a tile make no
	// difference.
	const auto posts = [](const MapDef& def) {
		std::set<Tile> tiles;
		for (const TilePieces::Piece& piece: TilePieces::decks(def))
			for (const Copies::Copy& copy: piece.copies)
				if (piece.model->bounds().high.y > 0.45f && piece.model->bounds().size().x < 0.3f)
					tiles.insert(tile_at(vec3(copy.at[3])));
		return tiles;
	};
	for (const std::string_view id: Maps::IDS) {
		CAPTURE(id);
		const auto map = Maps::get_def(std::string(id), {.tidepools = true, .bridge_quarry = true});
		for (const Tile post: posts(*map)) CHECK(Maps::base_solid(*map, post));
	}
	using Tiles = std::set<Tile>;
	// The planks run down column 2 from the land, so the posts stand in columns 1 and 3 beside
	// both of them. The tile before the end, column 2 of row 3, is water too but stays free.
	CHECK(posts(painted({"..=..", "~~-~~", "~~-~~", "~~~~~"})) == Tiles{{1, 1}, {1, 2}, {3, 1}, {3, 2}});  // a stage
	CHECK(posts(painted({"~~~", "=-=", "~~~"})) == Tiles{{1, 0}, {1, 2}});                                 // a bridge
	// Water on one side only: there are no posts at all then, not even on the wet side.
	CHECK(posts(painted({"...", "=-=", "~~~"})).empty());
}

TEST_CASE("water ripples around what rises out of it, as far as that reaches, and around nothing else") {
	const MapDef def = painted({".....", ".~~~~", ".~~~~", ".~~~~"});
	constexpr struct {
		const char* prop;
		vec3 at;
		float length;  // from the middle, along it; 0: no ring
	} cases[] = {{"net_stake", {2.5f, Terrain::WATER, 2.5f}, 0.08f}, {"net_stake", {0.5f, 0, 0.5f}, 0},
		{"meadow_rock", {2.5f, -1.5f, 2.5f}, 0}, {"lily_pad", {2.5f, Terrain::WATER, 2.5f}, 0},
		{"moored_boat", {2.5f, Terrain::WATER, 2.5f}, 1.1f}};  // not to the end of its rope
	for (const auto& one: cases) {
		CAPTURE(one.prop);
		// Each case is a map with a single thing on it. The stake on land, the sunken rock and the
		// flat lily pad must give no ring, the other two exactly one.
		const auto rings = Ripples::around(Terrain(def), {{one.prop, false, {placed(one.at)}}}, {});
		CHECK(rings.size() == (one.length > 0 ? 1 : 0));
		if (!rings.empty()) CHECK(rings[0].own.x == doctest::Approx(one.length).epsilon(0.15));
	}
}

TEST_CASE("a pond freezes, a river does not, not even between two bridges") {
	const MapDef def = painted({"......", ".~~...", "......", "~-~~-~", "......"});
	// One flag per tile, row after row, so a tile is found at row * width + col. In row 3 the
	// planks at columns 1 and 4 shut in the water between them; that piece looks like a pond but
	// must not be taken for one.
	const std::vector<bool> ponds = Ground::ponds(def);
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col)
			CHECK(ponds[size_t(row * def.width + col)] == (row == 1 && (col == 1 || col == 2)));
}

TEST_CASE("the sun falls through a window onto the floor before it") {
	MapDef room = painted({"WWWWWWWW", "W______W", "W______W", "W______W", "W______W", "WWWWWWWW"}, MapKind::indoor);
	// The strongest value of channel 3 in one column of tiles, over rows 1 to 4, which leaves out
	// the walls in rows 0 and 5. The room is held by reference, so the window hung below counts in
	// the later calls.
	const auto brightest = [&](int col) {
		const Picture floor = floor_light(Terrain(room), {});
		const int fine = floor.size.x / room.width;
		int most = 0;
		for (int y = fine; y < 5 * fine; ++y)
			for (int x = col * fine; x < (col + 1) * fine; ++x) most = std::max<int>(most, floor.at(x, y)[3]);
		return most;
	};
	CHECK(brightest(3) == 0);
	room.props.push_back({.id = "window_wall", .tile = {2, 0}, .wall = true});
	CHECK(brightest(3) > 200);
	CHECK(brightest(6) < 30);
}

TEST_CASE("in the mines light has a colour, and keeps it however much there is") {
	const MapDef cave = painted(std::vector<std::string>(7, "mmmmmmm"), MapKind::mine);
	const auto share_of_green = [&](size_t pools) {
		const Picture floor =
			floor_light(Terrain(cave), std::vector<FloorLamp>(pools, {{3.5f, 0, 3.5f}, 2, 0.6f, 0, "ff8000"}));
		// A little beside the middle of the lamps, which hang at the centre of the 7 by 7 tiles.
		// Of ff8000 red is 255, green 128 and blue 0, so green must be half of red and blue
		// nothing at all.
		const uint8_t* const beside = floor.at(floor.size.x / 2 + 2, floor.size.y / 2);
		CHECK(beside[0] > 60);
		CHECK(beside[2] == 0);
		return float(beside[1]) / float(beside[0]);
	};
	// doctest adds 1 to the larger value before multiplying by epsilon, so 0.03 allows about 0.045
	// to either side of 0.5.
	CHECK(share_of_green(1) == doctest::Approx(0.5).epsilon(0.03));
	// Twelve lamps in one place are far more than a byte can hold. If each channel were cut off at
	// 255 by itself, green would catch up with red and the share would go towards 1.
	CHECK(share_of_green(12) == doctest::Approx(0.5).epsilon(0.03));
}

TEST_CASE("the light follows clock, weather and place") {
	View view;
	Sky sky(view);
	MapDef out = painted({"."}), room = painted({"_"}, MapKind::indoor), mine = painted({"m"}, MapKind::mine);
	const auto value = [&](const char* name) { return std::get<float>(*view.values.get(name)); };
	// Times are written as the clock shows them, and the hours run on past midnight: 1930 is half
	// past seven in the evening, 2530 half past one at night. Night and lamps are what the sky
	// must hand to the view for them.
	const struct {
		const MapDef& map;
		Weather weather;
		Season season;
		int64_t time;
		float night, lamps;
		bool rain, fireflies;
	} cases[] = {
		{out, Weather::sun, Season::spring, 600, 0.2667f, 0.0405f, false, false},
		{out, Weather::sun, Season::spring, 1200, 0, 0, false, false},
		{out, Weather::sun, Season::spring, 1930, 0.4667f, 0.481f, false, false},
		{out, Weather::sun, Season::summer, 2030, 0.9f, 1, false, true},
		{out, Weather::sun, Season::fall, 2300, 1, 1, false, false},
		{out, Weather::rain, Season::summer, 2530, 1, 1, true, false},
		{out, Weather::rain, Season::summer, 1200, 0, 0, true, false},
		{out, Weather::storm, Season::fall, 1830, 0.0667f, 0.75f, true, false},
		{room, Weather::rain, Season::summer, 1200, 0, 0.35f, false, false},
		{room, Weather::sun, Season::summer, 2400, 1, 1.5f, false, false},
		{mine, Weather::storm, Season::winter, 1200, 0.7f, 0, false, false},
	};
	for (const auto& one: cases) {
		CAPTURE(&one - cases);
		sky.enter(one.map, one.weather, one.season);
		sky.apply(one.time);
		// One second in small steps, so that drops and motes have time to appear before they are
		// counted.
		for (int i = 0; i < 20; ++i) sky.step(0.05f);
		CHECK(value("night") == doctest::Approx(one.night).epsilon(0.001));
		CHECK(value("lamp_glow") == doctest::Approx(one.lamps).epsilon(0.01));
		CHECK((static_cast<Particles*>(view.scene.find("rain"))->size() > 0) == one.rain);
		const auto& motes = *static_cast<Particles*>(view.scene.find("motes"));
		// Motes may drift at other times too; it is their number of 24 that marks them as
		// fireflies here.
		CHECK((motes.emitting && motes.way.count == 24) == one.fireflies);
		// In mines the lamp is on at any hour, outdoors only once night is above 0.4: on at
		// 0.4667, off at 0.2667. In rooms it stays off even at midnight. The maps are held by
		// reference, so comparing addresses tells which one a case uses.
		CHECK((view.lamp.energy > 0) == (one.map.kind == MapKind::mine || (&one.map == &out && one.night > 0.4f)));
	}
}

TEST_CASE("light flows from one time of the clock to the next, and is there at once after a leap") {
	View view;
	Sky sky(view);
	const MapDef map = painted({"."});
	const auto night = [&] { return std::get<float>(*view.values.get("night")); };
	sky.enter(map, Weather::sun, Season::summer), sky.apply(1900);
	const float seven = night();
	sky.apply(1910);
	// After ten minutes on the clock apply() only sets a new goal; the light moves when step() is
	// called. Otherwise it would jump at each change of the clock.
	CHECK(night() == seven);
	sky.step(3.5f);
	const float between = night();
	CHECK(between > seven);
	for (int i = 0; i < 10; ++i) sky.step(1);
	const float ten_past = night();
	CHECK(ten_past > between);
	sky.apply(2400);
	CHECK(night() == 1);
	// enter() makes the sky forget where it was, so the first apply() after it takes effect at
	// once. That this equals ten_past exactly shows that the slow way ends on the very same value
	// and not just near it.
	sky.enter(map, Weather::sun, Season::summer), sky.apply(1910);
	CHECK(night() == ten_past);
}

TEST_CASE("a low sun is kept off behind trees, and pond, sea and ways are told apart") {
	std::vector<std::string> rows(14, std::string(30, '.'));
	// One tree at column 7, row 9, a '~' at column 16, row 2, a 'w' at column 24, row 7, and a
	// patch of way three tiles square in the lower left corner. Rows 12 and 13 are copies of row
	// 11, made after it was changed.
	rows[9][7] = 'T', rows[2][16] = '~', rows[7][24] = 'w', rows[11].replace(1, 3, "==="),
	rows[12] = rows[13] = rows[11];
	const MapDef def = painted(std::move(rows));
	const Terrain terrain(def);
	const Picture picture = landscape(terrain);
	const auto at = [&](vec2 place) {
		// The picture covers the map and a skirt on each side. The place is moved by the skirt,
		// divided by the full extent and scaled to pixels, so column 0 lies a skirt's width from
		// the left edge.
		const ivec2 point((place + float(terrain.skirt)) /
						  vec2(def.width + 2 * terrain.skirt, def.height + 2 * terrain.skirt) * vec2(picture.size));
		const uint8_t* shown = picture.at(point.x, point.y);
		return vec4(shown[0], shown[1], shown[2], shown[3]) / 255.f;
	};
	View view;
	Sky sky(view);
	sky.enter(def, Weather::sun, Season::spring), sky.apply(1800), sky.step(60);
	// The sun's direction is the way its light travels. Going along it from the tree leads into
	// the shade, going against it towards the sun, where the first channel must be 0; 12 tiles on,
	// the shade has ended.
	const vec2 along = glm::normalize(vec2(view.sun.direction.x, view.sun.direction.z)), tree(7.5f, 9.5f);
	CHECK(at(tree + 4.f * along).x > 0.3f);
	CHECK(at(tree - 4.f * along).x == 0);
	CHECK(at(tree + 12.f * along).x == 0);
	CHECK(at({16.5f, 2.5f}).y == 1);
	// The second channel is 1 on the pond and fades with distance, two tiles off to about 0.6. The
	// third does the same service for the sea, and the fourth is 0 on ways.
	CHECK(at({18.5f, 2.5f}).y == doctest::Approx(0.6f).epsilon(0.15));
	CHECK(at({16.5f, 2.5f}).z == 0);
	CHECK(at({24.5f, 7.5f}).z == 1);
	CHECK(at({24.5f, 12.8f}).z == 0);
	CHECK(at({2.5f, 12.5f}).w == 0);
	CHECK(at(tree).w == 1);
}

TEST_CASE("lightning strikes in storms, and lights up the land for a moment") {
	View view;
	Sky sky(view);
	int strikes = 0;
	const Listener heard = sky.thunder.listen([&] { ++strikes; });
	const MapDef map = painted({"."});
	sky.enter(map, Weather::storm, Season::summer), sky.apply(1200);
	const float calm = view.sun.energy;
	sky.step(4.9f);
	CHECK(strikes == 0);
	// Together with the step before this makes 5.1 seconds, so the first strike falls between 4.9
	// and 5.1. Ten steps of 0.04 later, after 0.4 seconds, the flash must have died away.
	sky.step(0.2f);
	CHECK(strikes == 1);
	CHECK(view.sun.energy > calm + 1);
	for (int i = 0; i < 10; ++i) sky.step(0.04f);
	CHECK(view.sun.energy == doctest::Approx(calm).epsilon(0.01));
	for (int i = 0; i < 1000; ++i) sky.step(0.1f);
	// The first strike is included, so the 100 seconds bring 6 to 16 more, on average one every 6
	// to 17 seconds. The range is wide because the pauses need not be equal.
	CHECK((strikes >= 7 && strikes <= 17));
}

// Opens a small window with a program that does nothing, for the cases that draw. Whoever calls
// this must call App::close() at the end, and keep the View in an inner scope so that it is gone
// before the window is.
static void open_window() {
	struct Nothing : Program {
		void frame(double) override {}
		void draw() override {}
	};
	CHECK(App::open({"test", {64, 64}}, [] { return std::make_unique<Nothing>(); }));
}

TEST_CASE("the window of a room is as bright as the day, and moonlit at night") {
	open_window();
	{
		View view;
		view.size = {64, 64};
		Sky sky(view);
		const MapDef room = painted({"_"}, MapKind::indoor);
		view.scene.add<Shape>("window", ModelCache::prop("window_wall"), KitMaterial::shared());
		const vec3 pane(0.2f, 1.75f, -0.46f);
		// The camera looks straight at the pane from 9 in front of it, so the pane lies in the
		// middle of the picture, where the one pixel is read. The three channels add up to 765 at
		// most.
		view.camera = {pane + vec3(0, 0, 9), pane, 30, 0.2f, 1, 40};
		const auto brightness = [&](int64_t time) {
			sky.enter(room, Weather::sun, Season::spring), sky.apply(time);
			view.draw();
			const Picture picture = view.read();
			const uint8_t* middle = picture.at(32, 32);
			return middle[0] + middle[1] + middle[2];
		};
		CHECK(brightness(1200) > 600);
		CHECK(brightness(2400) < 400);
		CHECK(brightness(2400) > 100);
	}
	App::close();
}

TEST_CASE("snow lies on the tiles of a house, and slides off the roofs of boards and metal beside them") {
	open_window();
	{
		View view;
		view.size = {64, 64};
		Sky sky(view);
		const MapDef land = painted({"."});
		sky.enter(land, Weather::sun, Season::winter), sky.apply(1200), sky.step(1);
		const struct {
			std::string_view id;
			vec3 tiles, smooth;
		} cases[] = {{"smithy", {1, 4, 0.8f}, {2.6f, 2.6f, 2.2f}}, {"carpenter_shop", {-3, 4, 0.8f}, {3.4f, 2.5f, 0}},
			{"house_b", {-1.5f, 3.5f, 0}, {-1.35f, 2.1f, 2}}};
		for (const auto& one: cases) {
			CAPTURE(one.id);
			Shape& house = view.scene.add<Shape>("house", ModelCache::building(one.id), KitMaterial::shared());
			// Looks down at a point on the roof at 45 degrees and gives the mean of red over the
			// whole picture, from 0 to 255. Averaging keeps seams and single boards from deciding
			// the result.
			const auto brightness = [&](vec3 at) {
				view.camera = {at + vec3(0, 9, 9), at, 30, 0.5f, 1, 40};
				view.draw();
				const Picture picture = view.read();
				int sum = 0;
				for (int y = 0; y < 64; ++y)
					for (int x = 0; x < 64; ++x) sum += picture.at(x, y)[0];
				return sum / (64 * 64);
			};
			CHECK(brightness(one.tiles) > brightness(one.smooth) + 50);
			// The houses are all put at the origin, so each must leave the scene before the next
			// is added, or they would stand inside one another.
			house.remove();
		}
	}
	App::close();
}

TEST_CASE("no snow lies on what stands under a roof") {
	open_window();
	{
		View view;
		view.size = {64, 64};
		MapDef land = painted(std::vector<std::string>(8, "........"));
		land.id = "sheltered", land.buildings.push_back(Maps::building("stall", {1, 2}));
		MapView& map = view.scene.add<MapView>(std::make_shared<MapDef>(land));
		Sky sky(view);
		sky.enter(land, Weather::sun, Season::winter), sky.apply(1200), sky.step(1);
		map.light(view.values);
		map.find("stall")->visible = false;  // one looks through it
		// The crate is 0.8 high, with its centre at 0.4, so its top lies at 0.8. Its brown has
		// only 16 of 255 in blue, which is why blue is read below: a high value there can only be
		// snow.
		const auto crate = std::make_shared<Model>([](MeshKit& kit) { kit.box({0, 0.4f, 0}, vec3(0.8f), "402010"); });
		Shape& thing = view.scene.add<Shape>("crate", crate, KitMaterial::shared());
		const auto brightness = [&](vec3 at) {
			thing.position = at;
			const vec3 top = at + vec3(0, 0.8f, 0);
			view.camera = {top + vec3(0, 9, 2), top, 3, 0.5f, 1, 40};
			view.draw();
			return int(view.read().at(32, 32)[2]);
		};
		CHECK(brightness({2.5f, 0, 3}) + 80 < brightness({6.5f, 0, 3}));
	}
	App::close();
}

TEST_CASE("in winter berries stand in the flower boxes") {
	open_window();
	{
		const auto red_points = [](Season season) {
			View view;
			view.size = {96, 48}, view.camera = {{0, 6, 4}, {0, 0.6f, 0}, 20, 2.2f, 1, 40};
			Sky sky(view);
			sky.enter(painted({"."}), Weather::sun, season), sky.apply(1200), sky.step(1);
			view.scene.add<Shape>("box", ModelCache::building("flower_box"), KitMaterial::walls());
			view.draw();
			const Picture picture = view.read();
			int points = 0;
			for (int y = 0; y < picture.size.y; ++y)
				for (int x = 0; x < picture.size.x; ++x) {
					const uint8_t* at = picture.at(x, y);
					// Red must be strong and more than three times each of the others: (120, 30,
					// 30) counts, (120, 50, 30) does not. White snow and grey stone have nearly
					// equal channels and never pass.
					points += at[0] > 90 && at[0] > 3 * at[1] && at[0] > 3 * at[2];
				}
			return points;
		};
		CHECK(red_points(Season::winter) > 10);
		CHECK(red_points(Season::spring) == 0);
	}
	App::close();
}

TEST_CASE("one sees the water of a fountain fall") {
	open_window();
	{
		View view;
		view.size = {64, 64}, view.camera = {{2.5f, 9, 9}, {2.5f, 0.9f, 2.5f}, 20, 3, 1, 40};
		MapDef land = painted(std::vector<std::string>(5, "....."));
		land.id = "watered", land.buildings.push_back(Maps::building("fountain", {1, 1}));
		MapView& map = view.scene.add<MapView>(std::make_shared<MapDef>(land));
		Sky sky(view);
		sky.enter(land, Weather::sun, Season::summer), sky.apply(1200), sky.step(1);
		map.light(view.values);
		view.draw();
		const Picture falling = view.read();
		// The second picture differs from the first in the spray alone, so whatever was brighter
		// before is falling water. The bytes are widened to int in the comparison below, so adding
		// 20 cannot wrap around.
		map.find("fountain")->find("spray")->visible = false;
		view.draw();
		const Picture still = view.read();
		int brighter = 0;
		for (int y = 0; y < 64; ++y)
			for (int x = 0; x < 64; ++x) brighter += falling.at(x, y)[0] > still.at(x, y)[0] + 20;
		CHECK(brighter > 60);
	}
	App::close();
}

TEST_CASE("a tree does not hide the player, but other trees behind it") {
	open_window();
	{
		View view;
		view.size = {64, 64}, view.camera = {{0, 0, 20}, {0, 0, 0}, 30, 8, 1, 40};
		view.sun.direction = {0, 0, -1}, view.sun.energy = 1, view.tone.film = false, view.background = "000000";
		const auto card = std::make_shared<Model>([](MeshKit& kit) { kit.box({}, {4, 4, 0.1f}, "ffffff"); });
		Shape& tree = view.scene.add<Shape>("tree", card, KitMaterial::trees());
		// Counts the lit points in the middle 16 by 16 pixels, 256 at most; the background is
		// black, so they can only come from the card. The last part of the player's vector
		// switches the opening on: vec4(0) means nobody is there.
		const auto seen = [&](vec4 player) {
			view.values.set("reveal_at", player);
			view.draw();
			const Picture picture = view.read();
			int points = 0;
			for (int y = 24; y < 40; ++y)
				for (int x = 24; x < 40; ++x) points += picture.at(x, y)[1] > 60;
			return points;
		};
		CHECK(seen(vec4(0)) == 256);
		CHECK(seen({0, 0, -4, 1}) == 0);
		// Seen from z = 20, a player at x = 3.5 and z = -4 shows through the card's plane at 3.5 *
		// 20 / 24, about 2.9. The card ends at 2, so it hides nobody and must stay whole.
		CHECK(seen({3.5f, 0, -4, 1}) == 256);
		tree.material = KitMaterial::walls();
		CHECK(seen({0, 0, -4, 1}) < 200);
		// Only trees open for the chosen tile: a wall would dissolve for whoever stands beside it.
		view.values.set("reveal_target", vec4(0, 0, -4, 1));
		CHECK(seen(vec4(0)) == 256);
		tree.material = KitMaterial::trees();
		CHECK(seen(vec4(0)) < 256);
		view.values.set("reveal_target", vec4(0));
		// Now the tree stands behind the player, who is at z = -4, and has no reason to open.
		tree.position.z = -8;
		CHECK(seen({0, 0, -4, 1}) == 256);
	}
	App::close();
}

TEST_CASE("a crown that hides somebody makes way as a whole, and one that is too low stays") {
	open_window();
	{
		View view;
		view.size = {96, 96}, view.camera = {{0, 13, 12}, {0, 1, 0}, 30, 8, 1, 40};
		view.sun.direction = {0, -1, -1}, view.sun.energy = 3, view.tone.film = false, view.background = "000000";
		Shape& tree = view.scene.add<Shape>("tree", ModelCache::prop("tree_oak_4"), KitMaterial::trees());
		// Counts the points that are clearly greener than red, which leaves out trunk and black
		// background. Nought therefore means that the whole crown is gone, not just a hole in it.
		const auto leaves = [&](vec4 player) {
			view.values.set("reveal_at", player);
			view.draw();
			const Picture picture = view.read();
			int points = 0;
			for (int y = 0; y < 96; ++y)
				for (int x = 0; x < 96; ++x) points += picture.at(x, y)[1] > picture.at(x, y)[0] + 8;
			return points;
		};
		const int all = leaves(vec4(0));
		CHECK(all > 200);
		for (const float aside: {-1.f, 0.f, 1.f}) CHECK(leaves({aside, 0.85f, -2, 1}) == 0);
		CHECK(leaves({3, 0.85f, -2, 1}) == all);
		CHECK(leaves({0, 0.85f, 2, 1}) == all);
		tree.model = ModelCache::prop("tree_oak_3");
		const int young = leaves(vec4(0));
		CHECK(young > 50);
		// The line from the camera to a player at z = -4 passes about 3.9 above the foot of the
		// tree, against about 2.6 for one at z = -2. This lower crown is not in its way and must
		// not lose a single point.
		CHECK(leaves({0, 0.85f, -4, 1}) == young);
	}
	App::close();
}

TEST_CASE("a building that is put up has its sign, lights the ground and lets the player be seen") {
	open_window();
	{
		View view;
		MapView& map = view.scene.add<MapView>(Maps::get_def("farm"));
		map.light(view.values);
		// Held by reference, so each sum() reads the picture as it is then. The start value of the
		// sum is a 64-bit zero; the adding is done in its type and not in that of the bytes.
		const Picture& light = std::get<TextureRef>(*view.values.get("floor_light"))->picture();
		const auto sum = [&] { return std::accumulate(light.pixels.begin(), light.pixels.end(), int64_t()); };
		const int64_t before = sum();
		const size_t lamps = map.lamps().size();
		map.put_up(Maps::building("farmhouse_1", {20, 20}, {.text = "maps.names.farm"}));
		map.update_lamps();
		CHECK(map.lamps().size() > lamps);
		CHECK(sum() > before);
		// A cast of null gives null, and CHECK goes on after a failure, so each check below asks
		// for the house again before using it.
		const auto* house = dynamic_cast<const Shape*>(map.find("farmhouse_1"));
		CHECK((house && house->position == vec3(24.5f, 0, 23)));
		CHECK((house && house->material == KitMaterial::walls()));
		CHECK((house && house->find("sign")));
	}
	App::close();
}

TEST_CASE("nobody wades through what stands before a house") {
	open_window();
	for (const std::string_view id: Maps::IDS) {
		if (!Maps::is_outdoor(id)) continue;
		CAPTURE(id);
		const auto def = Maps::get_def(id, {.hall = true});
		View view;
		const MapView& map = view.scene.add<MapView>(def);
		// This iterator only moves forward, so two buildings with the same id are each matched
		// with a shape of their own, as long as the children keep the order of the list.
		auto shown = map.children().begin();
		for (const Building& building: def->buildings) {  // shown in the same order
			shown = std::find_if(
				shown, map.children().end(), [&](const auto& child) { return child->name == building.id; });
			MUST(shown != map.children().end());
			const Shape& house = static_cast<const Shape&>(**shown++);
			if (building.id == "bridge") continue;
			// Both corners belong to the area, hence the - 1: a building 3 wide at column 5 takes
			// columns 5 to 7.
			const TileArea ground{building.tile, building.tile + Tile{building.w - 1, building.h - 1}};
			const MeshData& mesh = house.model->data();
			std::set<std::pair<int, int>> in_the_way;  // open tiles whose middle is taken
			for (size_t i = 0; i < mesh.indices.size(); i += 3) {
				Box box;
				for (size_t j = 0; j < 3; ++j) box.add(house.position + mesh.vertices[mesh.indices[i + j]].position);
				// Only what is between 0.15 and 1.6 high can be in somebody's way; doorsteps below
				// and eaves above are passed over. The box around a triangle is larger than the
				// triangle, so slanting ones are judged strictly.
				if (box.low.y > 1.6f || box.high.y < 0.15f) continue;
				constexpr float body = 0.16f;
				// Goes through the tiles where a body of 0.16 to each side of the middle would
				// touch the box. For x from 3.1 to 3.4 the first column is ceil(2.44) = 3, whose
				// body begins at 3.34 and is hit; with the box ending at 3.3 it would not be.
				for (int row = int(std::ceil(box.low.z - 0.5f - body)); float(row) + 0.5f - body < box.high.z; ++row)
					for (int col = int(std::ceil(box.low.x - 0.5f - body)); float(col) + 0.5f - body < box.high.x;
						 ++col)
						if (!ground.contains({col, row}) && !Maps::base_solid(*def, {col, row}))
							in_the_way.insert({col, row});
			}
			CAPTURE(building.id);
			CHECK(in_the_way.size() == 0);
		}
	}
	App::close();
}

TEST_CASE(
	"tilled soil and paths carry no grass; it gathers around stones that lie together, and hides nothing to pick") {
	open_window();
	{
		View view;
		MapView& map = view.scene.add<MapView>(Maps::get_def("farm"));
		const auto grown = [&](Tile tile) {
			const Shape* lawn = static_cast<const Shape*>(map.find("lawn"));
			const Texture& mask = *std::get<TextureRef>(*lawn->material->get("mask"));
			// The mask has one point per tile and includes the skirt around the map, so tile
			// indices must be moved by it.
			return int(*mask.picture().at(tile.col + Terrain::SKIRT, tile.row + Terrain::SKIRT));
		};
		MapState state;
		// The index operator creates an entry by merely being used. The tile at column 900 is
		// there to see that one so far out does no harm.
		state.soil[{20, 20}], state.floor[{21, 20}], state.soil[{900, 3}];
		map.update_lawn(state);
		CHECK(grown({20, 20}) == 0);
		CHECK(grown({21, 20}) == 0);
		const int usual = grown({22, 20});
		CHECK(usual > 0);
		state.soil.clear();
		// The first three lie side by side around (20, 20), the fourth by itself. The leek is put
		// next to two of them, where grass would gather, and must still be left with less than
		// usual.
		for (const Tile stone: {Tile{20, 20}, Tile{20, 21}, Tile{19, 20}, Tile{30, 30}})
			state.objects.set(stone, Debris());
		state.objects.set({19, 21}, Forage{"leek"});
		map.update_lawn(state);
		CHECK(grown({20, 20}) > usual);
		CHECK(grown({30, 30}) == usual);  // it lies alone
		CHECK((grown({19, 21}) > 0 && grown({19, 21}) < usual));
	}
	App::close();
}

TEST_CASE("lamps and fires that were set down light the ground, until they are taken away") {
	open_window();
	{
		View view;
		const auto farm = Maps::get_def("farm");
		MapView& map = view.scene.add<MapView>(farm);
		MapState state;
		// Brings the light up to date after a change of state, in this order: the things become
		// lamps, the lamps are drawn into the picture, and the picture is handed to the view. Then
		// it reads the point under the middle of the tile.
		const auto lit = [&](Tile tile) -> ivec2 {  // steady light and that of fires
			map.light_things(state), map.update_lamps(), map.light(view.values);
			const Picture& light = std::get<TextureRef>(*view.values.get("floor_light"))->picture();
			const vec4 area = std::get<vec4>(*view.values.get("floor_area"));
			// The area holds the corner of the picture on the map and the factors that turn tiles
			// into a share from 0 to 1; that share times the size gives the pixel.
			const vec2 part = (vec2(tile.col, tile.row) + 0.5f - vec2(area.x, area.y)) * vec2(area.z, area.w);
			const uint8_t* point = light.at(int(part.x * float(light.size.x)), int(part.y * float(light.size.y)));
			return {point[0], point[1]};
		};
		const Tile tile = {22, 22}, beside = {24, 22};
		const struct {
			const char* id;
			bool steady, fire, far;
		} cases[] = {{"torch", false, true, false}, {"campfire", false, true, true},
			{"jack_o_lantern", false, true, false}, {"candles", false, true, false},
			{"stone_fireplace", false, true, true}, {"table_lamp", true, false, false},
			{"floor_lamp", true, false, true}, {"keg", false, false, false}};
		for (const auto& one: cases) {
			CAPTURE(one.id);
			// Each thing takes the place of the one before on the same tile. The keg, coming right
			// after a lamp, also shows that the old light goes with it.
			state.objects.set(tile, Placed{.id = one.id});
			CHECK((lit(tile).x > 30) == one.steady);
			CHECK((lit(tile).y > 30) == one.fire);
			const ivec2 there = lit(beside);  // small ones end in a breath of light
			CHECK((there.x + there.y > 10) == one.far);
		}
		state.objects.clear();
		// Exactly nothing may remain, so this spot must have no light of the farm's own either.
		CHECK(lit(tile) == ivec2(0));
	}
	App::close();
}
