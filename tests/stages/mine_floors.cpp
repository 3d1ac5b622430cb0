#include "stages/mine_floors.h"

#include "rules/mines/floor.h"

#include <fmt/format.h>

static std::vector<std::string> texts(const List<std::string_view>& list) { return {list.begin(), list.end()}; }

static MapDef room_of(const MineZone& zone, bool dark) {
	MapDef def;
	def.id = fmt::format("room_{}", zone.id);
	def.kind = MapKind::mine;
	def.mine_theme = zone.id;
	def.width = 24;
	def.height = 14;
	for (int row = 0; row < def.height; ++row)
		def.rows.push_back("mmmm" + std::string(4, zone.liquid == 'l' ? 'l' : 'm') + std::string(10, 'm') + "iiiimm");
	MineFloor floor;
	floor.floor_color = zone.floor;
	floor.liquid_color = zone.liquid_colour;
	floor.lamp = zone.lamp;
	floor.dark = dark;
	floor.rock_colors = texts(zone.rock);
	floor.glow_colors = texts(zone.glow);
	floor.light = {
		std::string(zone.sun.colour), std::string(zone.ambient.colour), zone.sun.strength, zone.ambient.strength};
	def.mine = floor;
	return def;
}

std::vector<std::shared_ptr<const MapDef>> Sample::mine_floors(bool dark) {
	std::vector<std::shared_ptr<const MapDef>> floors;
	for (const MineZone& zone: MINE_ZONES) floors.push_back(std::make_shared<const MapDef>(room_of(zone, dark)));
	return floors;
}

// ---- plans
namespace {
constexpr int WIDE = 47, HIGH = 35;  // cells of the largest floor, and a little air

Colour frame_of(const MineFloor& floor) {
	switch (floor.special) {
	case MineSpecial::infested: return "e0302a";
	case MineSpecial::treasure: return "ffffff";
	case MineSpecial::collapse: return "3a7aff";
	case MineSpecial::dark: return "000000";
	case MineSpecial::none: break;
	}
	return floor.boss ? "a020a0" : "585048";
}

Colour ground_of(const MapDef& def, char code) {
	const MineFloor& floor = *def.mine;
	switch (code) {
	case 'm': return Colour(floor.floor_color);
	case 'i': return "d4f0ff";
	case 'x': return Colour(floor.floor_color).darkened(0.35f);
	case '~': return "2f74c8";
	case 'l': return Colour(floor.liquid_color);
	default: return "161210";
	}
}

Colour colour_of(const MapObject& object) {
	if (std::get_if<Placed>(&object)) return "ffe020";
	if (std::get_if<Forage>(&object)) return "50e040";
	const Rock* rock = std::get_if<Rock>(&object);
	if (rock && rock->ember) return "ff8020";
	return rock && rock->xp.get(Skill::mining) > 1 ? "f0b0f0" : "8c8c8c";
}

Picture draw_plan(const MapDef& def, int cell) {
	Picture picture({WIDE * cell, HIGH * cell});
	const auto fill = [&](int col, int row, Colour colour, int inset = 0) {
		for (int y = row * cell + inset; y < (row + 1) * cell - inset; ++y)
			for (int x = col * cell + inset; x < (col + 1) * cell - inset; ++x) {
				uint8_t* const pixel = picture.at(x, y);
				pixel[0] = uint8_t(colour.r * 255);
				pixel[1] = uint8_t(colour.g * 255);
				pixel[2] = uint8_t(colour.b * 255);
				pixel[3] = 255;
			}
	};
	const auto mark = [&](Tile tile, Colour colour) { fill(tile.col, tile.row, colour); };
	const MineFloor& floor = *def.mine;
	for (int row = 0; row < HIGH; ++row)
		for (int col = 0; col < WIDE; ++col) fill(col, row, frame_of(floor));
	for (int row = 0; row < def.height; ++row)
		for (int col = 0; col < def.width; ++col) fill(col, row, ground_of(def, def.rows[size_t(row)][size_t(col)]));
	for (const MineVent& vent: floor.vents) fill(vent.tile.col, vent.tile.row, "80ff80", 1);
	for (const MineTrap& trap: floor.traps) fill(trap.tile.col, trap.tile.row, "e8e8e8", 1);
	for (const auto& [tile, object]: floor.objects)
		fill(tile.col, tile.row, colour_of(object), std::get_if<Placed>(&object) ? 0 : 1);
	for (const MineMonster& monster: floor.monsters) mark(monster.tile, monster.elite.empty() ? "ff2020" : "ff20ff");
	if (floor.boss) mark(floor.boss->at, "ff2020");
	if (floor.ladder_at) mark(*floor.ladder_at, "3a7aff");
	for (const Spot& spot: def.spots) mark(spot.tile, spot.kind == SpotKind::elevator ? "20f0f0" : "ffffff");
	return picture;
}
}

Picture Sample::mine_plan(int floor, int64_t seed, int64_t day, int cell) {
	return draw_plan(MineGen::build(floor, {.seed = seed, .day = day}), cell);
}
