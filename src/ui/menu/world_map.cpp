/*
 * Shows six outdoor maps laid over a painted countryside, with their names and a pulsing mark for
 * the player. frame() does the slow painting, at most one picture a call, into a store that all
 * instances share; draw() shows what the store holds so far. Both place the maps through place_on,
 * so the country is painted around the same spots where the pictures land. place_of reduces
 * wherever the player is to one of these maps and a tile on it.
 */
#include "ui/menu/world_map.h"

#include "data/l10n.h"
#include "maps/maps.h"
#include "rules/animals/herd.h"
#include "rules/farm/world_gen.h"
#include "ui/kit/kit.h"
#include "ui/menu/countryside.h"
#include "ui/menu/world_map_painter.h"

using namespace UI;

namespace {
// The order counts: draw() goes through it, so the last entry, whose room overlaps those of the
// farm and the forest, lies on top of both.
struct Land {
	std::string_view map;
	Area at;  // in parts of the whole
	bool named = true;
} constexpr LANDS[] = {
	{"mountain", {{0.36f, 0.02f}, {0.42f, 0.30f}}},
	{"farm", {{0.03f, 0.27f}, {0.32f, 0.40f}}},
	{"town", {{0.37f, 0.33f}, {0.40f, 0.38f}}},
	{"forest", {{0.03f, 0.67f}, {0.34f, 0.32f}}},
	{"beach", {{0.36f, 0.73f}, {0.40f, 0.26f}}},
	{"secret_woods", {{0.00f, 0.64f}, {0.06f, 0.10f}}, false},
};

struct Painted {
	int64_t day = -1;
	Season season = Season::spring;
	// The keys view the literals in LANDS, so they stay valid for the whole run.
	std::map<std::string_view, Art> maps;
	Art country;    // between them
	vec2 board{0};  // for which it was painted
};
Painted& painted() {
	static Painted all;
	return all;
}

std::shared_ptr<const MapDef> def_of(const GameState& state, std::string_view map) {
	return Maps::get_def(map, WorldGen::map_ctx(state));
}

// As large as its room on the board allows.
Area place_on(vec2 board, const Land& land, const MapDef& def) {
	const vec2 room = land.at.size * board, whole(def.width, def.height);
	// The smaller ratio keeps the map's proportions, and the rest is split evenly. A map of 80 by
	// 40 tiles in a room of 400 by 300 is shown at 400 by 200, 50 below the room's top.
	const vec2 shown = whole * std::min(room.x / whole.x, room.y / whole.y);
	return {land.at.at * board + (room - shown) * 0.5f, shown};
}

Art paint(const GameState& state, std::string_view map) {
	// The farm's buildings are in the game state, not in the map's definition, so they are passed
	// along separately.
	std::vector<Building> farm;
	if (map == "farm")
		for (const FarmBuilding& each: state.buildings)
			farm.push_back(Maps::building(each.id, {int(each.x), int(each.y)}));
	return Art::made_of(WorldMapPainter::paint(*def_of(state, map), state.season, farm));
}

Art paint_country(const GameState& state, vec2 board) {
	constexpr int ROWS = 100, PIXELS = 5;  // of a tile
	// A square tile measured by the board's height: on a board of 900 by 440 it is 4.4 wide, which
	// gives 204 columns. Regions are given in these tiles, with their scale as country tiles per
	// tile of the map.
	const float tile = board.y / ROWS;
	std::vector<Countryside::Region> regions;
	for (const Land& land: LANDS) {
		const auto def = def_of(state, land.map);
		const Area place = place_on(board, land, *def);
		regions.push_back({def, place.at / tile, place.size.x / float(def->width) / tile});
	}
	const MapDef country = Countryside::around(regions, int(board.x / tile), ROWS);
	return Art::made_of(WorldMapPainter::paint(country, state.season, {}, PIXELS));
}
}

WorldMap::Place WorldMap::place_of(const GameState& state, const std::string& map_id, Tile tile) {
	for (const Land& land: LANDS)
		if (land.map == map_id) return {map_id, tile};
	// The index matters, not just the building: rooms_of finds a building's rooms by its place in
	// this list. A building without a door falls through to the searches below.
	for (size_t i = 0; i < state.buildings.size(); ++i)
		if (const FarmBuilding& house = state.buildings[i]; Herd::rooms_of(i) == map_id)
			if (const auto door = Maps::building(house.id, {int(house.x), int(house.y)}).door) return {"farm", *door};
	// All levels of the mines count as one house, so they share one door outside.
	const std::string house = Maps::in_mines(map_id) ? "mine_entrance" : map_id;
	for (const Land& land: LANDS)
		for (const Door& door: def_of(state, land.map)->doors)
			if (door.to == house) return {std::string(land.map), door.tile};
	return {"town", Maps::door_landing(*def_of(state, "town"), map_id)};
}

void WorldMap::frame(double seconds) {
	clock += float(seconds);
	if (!game.state) return;
	Painted& all = painted();
	// A new day or season empties everything. The board goes back to 0 as well, so the country no
	// longer matches the size and is painted again below.
	if (all.day != game.state->absolute_day() || all.season != game.state->season)
		all = {game.state->absolute_day(), game.state->season, {}};
	// The height divides into tiles, so a board that has no height yet must wait.
	if (all.board != size && size.y > 1) {
		all.country = paint_country(*game.state, size);
		all.board = size;
		return;
	}
	// Fills one gap and stops. A fresh store is complete after seven frames: one for the country,
	// six for the maps.
	for (const Land& land: LANDS)
		if (!all.maps.count(land.map)) {
			all.maps[land.map] = paint(*game.state, land.map);
			break;
		}
}

void WorldMap::draw(Canvas& canvas) {
	canvas.box({vec2(0), size}, Kit::box("f1e8cf", NONE, 0, 12));
	if (!game.state) return;
	const GameState& state = *game.state;
	// A country painted for another size would not fit the places below, so it is left out until
	// frame() has replaced it.
	if (painted().board == size) canvas.picture(painted().country, {vec2(0), size});
	const Place here = place_of(state, state.location.map, game.player.tile());
	// Each area that place_of returns is in LANDS, so the loop replaces this value.
	vec2 mark(0);
	for (const Land& land: LANDS) {
		const auto def = def_of(state, land.map);
		const Area place = place_on(size, land, *def);
		if (const auto found = painted().maps.find(land.map); found != painted().maps.end())
			canvas.picture(found->second, place);
		if (land.named) draw_name(canvas, land.map, place);
		// Half a tile more puts the mark in the tile's middle: column 10 of 80, on a picture 400
		// wide, is at 52.5.
		if (here.area == land.map)
			mark = place.at + (vec2(here.tile.col, here.tile.row) + 0.5f) * place.size / vec2(def->width, def->height);
	}
	draw_mark(canvas, mark);
	canvas.box({vec2(0), size}, Kit::box(NONE, Kit::WOOD_DARK, 4, 12));
}

// Beside its map: on it, it would hide the farmhouse.
void WorldMap::draw_name(Canvas& canvas, std::string_view map, Area picture) const {
	const std::string name = L::t(fmt::format("maps.names.{}", map));
	const float letters = size.y < 360 ? 15 : 17;
	const float wide = TextBlock::width_of(name, letters, {Weight::bold}) + 20, high = letters + 9;
	// On the right if the label fits there with a gap of 4 at both ends, otherwise on the left,
	// but no closer than 4 to the board's edge.
	const bool right = picture.end().x + wide + 4 < size.x;
	const vec2 at(right ? picture.end().x + 4 : std::max(4.f, picture.at.x - wide - 4), picture.centre().y - high / 2);
	canvas.fill({at, {wide, high}}, Colour(1, 0.97f, 0.88f, 0.88f), 7);
	canvas.text(name, {at.x + wide / 2, at.y + high - 8}, bold(letters, Kit::INK), 0.5f);
}

void WorldMap::draw_mark(Canvas& canvas, vec2 at) const {
	// Runs from 0 to 1 every 1.6 seconds, while the ring grows from 10 to 24 and fades out.
	const float wave = std::fmod(clock / 1.6f, 1.f);
	canvas.ring(at, 10 + 14 * wave, 2.5f, Kit::RED.faded(0.7f * (1 - wave)));
	canvas.disc(at + vec2(0, 2), 11, Colour(0, 0, 0, 0.25f));
	canvas.disc(at, 11, Kit::RED);
	canvas.disc(at, 5, "fff6de");
}
