#include "ui/menu/world_map.h"

#include "data/l10n.h"
#include "maps/maps.h"
#include "rules/farm/world_gen.h"
#include "ui/kit/kit.h"
#include "ui/menu/world_map_painter.h"

using namespace UI;

namespace {
struct Land {
	std::string_view map;
	UI::Area at;  // in parts of the whole
	bool named = true;
} constexpr LANDS[] = {
	{"mountain", {{0.33f, 0.02f}, {0.42f, 0.30f}}},
	{"farm", {{0.03f, 0.27f}, {0.32f, 0.40f}}},
	{"town", {{0.37f, 0.33f}, {0.40f, 0.38f}}},
	{"forest", {{0.06f, 0.67f}, {0.34f, 0.32f}}},
	{"beach", {{0.43f, 0.73f}, {0.40f, 0.26f}}},
	{"secret_woods", {{0.00f, 0.64f}, {0.06f, 0.10f}}, false},
};

constexpr std::pair<std::string_view, std::string_view> HOUSES[] = {  // on which map their door is; others in town
	{"mine_entrance", "mountain"}, {"carpenter", "mountain"}, {"guild", "mountain"}, {"tent", "mountain"},
	{"farmhouse", "farm"}, {"greenhouse", "farm"}, {"fishshop", "beach"}, {"ranch", "forest"}, {"tower", "forest"}};

struct Painted {
	int64_t day = -1;
	Season season = Season::spring;
	std::map<std::string_view, Art> maps;
};
Painted& painted() {
	static Painted all;
	return all;
}

Art paint(const GameState& state, std::string_view map) {
	std::vector<Building> farm;
	if (map == "farm")
		for (const FarmBuilding& each: state.buildings)
			farm.push_back(Maps::building(each.id, {int(each.x), int(each.y)}));
	const auto def = Maps::get_def(map, WorldGen::map_ctx(state));
	return Art::made_of(WorldMapPainter::paint(*def, state.season, farm));
}
}

WorldMap::Place WorldMap::place_of(const std::string& id, Tile tile) {
	for (const Land& land: LANDS)
		if (land.map == id) return {id, tile};
	for (const auto& [house, map]: HOUSES)
		if (house == id) return {std::string(map), {}};
	if (id.starts_with("building_")) return {"farm", {}};
	return {id.starts_with("mine") ? "mountain" : "town", {}};
}

void WorldMap::frame(double seconds) {
	clock += float(seconds);
	if (!game.state) return;
	Painted& all = painted();
	if (all.day != game.state->absolute_day() || all.season != game.state->season)
		all = {game.state->absolute_day(), game.state->season, {}};
	for (const Land& land: LANDS)
		if (!all.maps.count(land.map)) {
			all.maps[land.map] = paint(*game.state, land.map);
			break;
		}
}

void WorldMap::draw(Canvas& canvas) {
	BoxStyle board = Kit::box("a9cfdf", Kit::WOOD_DARK, 4, 12);
	board.fill_below = "86b7d0";
	canvas.box({vec2(0), size}, board);
	if (!game.state) return;
	const Place here = place_of(game.state->location.map, game.player.tile());
	std::optional<vec2> mark;
	for (const Land& land: LANDS) {
		const auto found = painted().maps.find(land.map);
		if (found == painted().maps.end()) continue;
		const UI::Area room{land.at.at * size, land.at.size * size};
		const vec2 whole = found->second.size();
		const float scale = std::min(room.size.x / whole.x, room.size.y / whole.y);
		const UI::Area place{room.centre() - whole * scale * 0.5f, whole * scale};
		canvas.picture(found->second, place);
		if (land.named) draw_name(canvas, land.map, place);
		if (here.area != land.map) continue;
		const float tile = scale * WorldMapPainter::SIDE;
		mark = here.tile ? place.at + (vec2(here.tile->col, here.tile->row) + 0.5f) * tile : place.centre();
	}
	if (mark) draw_mark(canvas, *mark);
}

// Beside its map: on it, it would hide the farmhouse.
void WorldMap::draw_name(Canvas& canvas, std::string_view map, UI::Area picture) const {
	const std::string name = L::t(fmt::format("maps.names.{}", map));
	const float letters = size.y < 360 ? 15 : 17;
	const float wide = TextBlock::width_of(name, letters, {Weight::bold}) + 20, high = letters + 9;
	const bool right = picture.end().x + wide + 4 < size.x;
	const vec2 at(right ? picture.end().x + 4 : std::max(4.f, picture.at.x - wide - 4), picture.centre().y - high / 2);
	canvas.fill({at, {wide, high}}, Colour(1, 0.97f, 0.88f, 0.88f), 7);
	canvas.text(name, {at.x + wide / 2, at.y + high - 8}, bold(letters, Kit::INK), 0.5f);
}

void WorldMap::draw_mark(Canvas& canvas, vec2 at) const {
	const float wave = std::fmod(clock / 1.6f, 1.f);
	canvas.ring(at, 10 + 14 * wave, 2.5f, Kit::RED.faded(0.7f * (1 - wave)));
	canvas.disc(at + vec2(0, 2), 11, Colour(0, 0, 0, 0.25f));
	canvas.disc(at, 11, Kit::RED);
	canvas.disc(at, 5, "fff6de");
}
