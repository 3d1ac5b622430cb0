// All floors of the mines on one day, as small plans: 12 in a row. The frame tells the special kind of a floor: red
// infested, white treasure, blue collapsing, black dark.
//   ground as in its zone; grey rocks, orange ember rocks, bright ore, gems and geodes, green what grows there
//   white: ladder up; cyan: elevator; yellow: chest; red: monsters, magenta if elite, and the boss; blue: ladder down
#include "shot.h"

#include "rules/mines/floor.h"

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
	case 'm': return floor.floor_color;
	case 'i': return "d4f0ff";
	case 'x': return Colour(floor.floor_color).darkened(0.35f);
	case '~': return "2f74c8";
	case 'l': return floor.liquid_color;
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

Picture plan(const MapDef& def, int cell) {
	Picture picture({WIDE * cell, HIGH * cell});
	const auto fill = [&](int col, int row, Colour colour, int inset = 0) {
		for (int y = row * cell + inset; y < (row + 1) * cell - inset; ++y)
			for (int x = col * cell + inset; x < (col + 1) * cell - inset; ++x) {
				uint8_t* const pixel = picture.at(x, y);
				pixel[0] = uint8_t(colour.r * 255), pixel[1] = uint8_t(colour.g * 255);
				pixel[2] = uint8_t(colour.b * 255), pixel[3] = 255;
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

static const Shot mine_plans("mine_plans", "seed=7 day=5 from=1 to=120 cell=4 columns=12", [](const Wanted& wanted) {
	std::vector<Picture> plans;
	const MapContext context{.seed = int64_t(wanted.number("seed", 7)), .day = int64_t(wanted.number("day", 5))};
	for (int floor = int(wanted.number("from", 1)); floor <= int(wanted.number("to", MineGen::LAST)); ++floor)
		plans.push_back(plan(MineGen::build(floor, context), int(wanted.number("cell", 4))));
	return sheet(plans, int(wanted.number("columns", 12)));
});
