#include "entities/festivals/feasts.h"

#include "data/shops.h"
#include "maps/footprints.h"
#include "maps/maps.h"

namespace {
using enum Carried;

constexpr std::pair<char, std::string_view> LETTERS[] = {{'D', "dubong"}, {'K', "kongi"}, {'C', "cheolmin"},
	{'S', "sea"}, {'M', "mir"}, {'A', "manseok"}, {'N', "narae"}, {'G', "gichun"}, {'Y', "yurang"}, {'U', "dusik"},
	{'R', "sunrye"}, {'O', "soi"}, {'T', "taeo"}, {'B', "dasom"}, {'J', "gangsan"}, {'W', "gyeoul"}, {'H', "jihoo"},
	{'P', "captain"}};

// '#' is a set piece, 'o' something of the map's own. They are there to be read; who stands where is what counts.
// clang-format off
const Feast FEASTS[] = {
	{.id = "egg_hunt", .anchor = "town_square",
		.pieces = {{"festival_table", {-4, -3}}, {"stall", {5, -3}, {.color = "e8a0b8", .kind = "bare"}},
			{"lantern_string", {0, -5}, {.len = 8}, false}, {"flower_box", {-6, 4}}, {"flower_box", {6, 4}},
			{"flower_box", {-2, 4}}, {"flower_box", {0, 4}}, {"flower_box", {2, 4}}, {"flower_box", {4, 4}}},
		.corner = {-6, -5}, .picture = {
			"..................",
			"...U......###.....",
			".###......###A....",
			".R.O..D.J.....G...",
			".........ooo......",
			"......K..ooo....CP",
			"..HB....Nooo.TM...",
			".....YW.S........."},
		.goods = {{"egg", {-2, -3}}, {"egg", {-1, -3}}, {"egg", {9, -3}}, {"egg", {10, -3}}},
		.hands = {basket, nothing, cup, basket, nothing, plate, nothing}},
	{.id = "flower_dance", .anchor = "flower_meadow",
		.pieces = {{"maypole", {0, 0}, {.kind = "bare"}}, {"festival_table", {-5, -4}}, {"stall", {6, -3}, {.color = "b99edc", .kind = "bare"}},
			{"lantern_string", {0, -5}, {.len = 10}, false}},
		.corner = {-7, -5}, .picture = {
			"...............",
			".###........###",
			".U....N.Y..A###",
			"...RO........G.",
			"..........J....",
			"...W...#......C",
			"..........H...P",
			"....S..D.......",
			"..........BT...",
			"...M...K......."},
		.hands = {cup, nothing, flowers, nothing, plate, flowers, nothing}, .wreaths = true},
	{.id = "luau", .anchor = "beach_center",
		.pieces = {{"soup_pot", {0, 0}}, {"festival_table", {-4, 2}}, {"festival_table", {3, 2}},
			{"stall", {6, -2}, {.color = "ef8f5a", .kind = "bare"}}},
		.corner = {-7, -3}, .picture = {
			".......D....###.",
			"...GS....J..###A",
			".K.....##.......",
			"...N...##U......",
			"..RO.........CP.",
			"..###....###....",
			"..HB.....WY.MT.."},
		.hands = {plate, nothing, cup, plate, nothing}, .wreaths = true},
	{.id = "jelly_night", .anchor = "beach_pier", .music = "jelly",
		.pieces = {{"lantern_string", {-2, -3}, {.len = 8}, false}, {"stall", {4, -4}, {.color = "5a7ab8", .kind = "bare"}}},
		.corner = {-8, -5}, .picture = {
			"...........###....",
			"...........###A...",
			".....DK...........",
			"..R.O.......J.W.YU",
			".H.B..N.S.........",
			"..G.C.............",
			".P.......T........",
			"..................",
			"........M........."},
		.all_look_at = Tile{0, 40},
		.hands = {nothing, lantern, nothing, cup, nothing, lantern, nothing}, .quiet = true},
	{.id = "harvest_fair", .anchor = "town_square",
		.pieces = {{"grange_display", {-5, -1}, {.kind = "bare"}}, {"prize_pumpkin", {0, -2}}, {"stall", {4, -3}, {.color = "d9a441", .kind = "bare"}},
			{"stall", {4, 3}, {.color = "8fbf6a"}}, {"lantern_string", {0, -6}, {.len = 12}, false}},
		.corner = {-7, -5}, .picture = {
			"...................",
			"..........###......",
			"..........###A.....",
			".###D..##O......CP.",
			".###......ooo.GY...",
			"......K...ooo......",
			"..........ooo..MT..",
			".....R.HB.###U.....",
			"..........###......",
			".......NS..WJ......"},
		.goods = {{"melon", {-2, -3}}, {"corn", {-1, -3}}, {"melon", {9, -3}}, {"pumpkin", {10, -3}}},
		.hands = {mug, nothing, basket, plate, nothing, mug, nothing}},
	{.id = "spirit_eve", .anchor = "town_square", .music = "spooky",
		.pieces = {{"scare_stand", {-8, -5}}, {"scare_stand", {-6, 5}}, {"scare_stand", {-4, -5}}, {"scare_stand", {-2, 5}},
			{"scare_stand", {0, -5}}, {"scare_stand", {2, 5}}, {"scare_stand", {4, -5}}, {"scare_stand", {6, 5}},
			{"stall", {8, -4}, {.color = "7a4a8c", .kind = "bare"}}},
		.corner = {-9, -5}, .picture = {
			".##..##..##..##.###",
			".MT...WY.DK..G.A###",
			"..................",
			"..................",
			"............ooo...",
			"............ooo.CP",
			"............ooo...",
			"..................",
			"...HB...RO.NS..JU.",
			"..................",
			"...##..##..##..##."},
		.hands = {lantern, nothing, mug, lantern, nothing, lantern, cup}},
	{.id = "ice_festival", .anchor = "forest_pond",
		.pieces = {{"festival_table", {-5, -3}}, {"stall", {5, -3}, {.color = "9ac8e8", .kind = "bare"}}},
		.corner = {-7, -9}, .picture = {
			"....N....C......",
			"................",
			"................",
			".B..............",
			"................",
			"..U........###..",
			".###.......###A.",
			".RO.J.W..T......",
			"..SH.DKG...M.YP."},
		.anglers = "NCBTJW",
		.hands = {mug, nothing, mug, plate, nothing}},
	{.id = "star_feast", .anchor = "town_square",
		.pieces = {{"star_tree", {2, -3}}, {"festival_table", {-4, 2}}, {"festival_table", {2, 2}},
			{"stall", {8, -4}, {.color = "c9463a", .kind = "bare"}}},
		.corner = {-7, -5}, .picture = {
			"..............###..",
			".........##..A###..",
			".........##........",
			"........D..........",
			"..K.......ooo.MT...",
			".....HB...ooo......",
			"...U..CP..ooo.GY...",
			"..###...###........",
			"..RO....NSJW......."},
		.hands = {mug, nothing, plate, mug, nothing, lantern, nothing}},
	// In the evening they all come to the tree, and leave its front free. Who has drawn the farmer, and whom he has drawn,
	// trade places with N and J: see FestivalsModule::around_the_tree.
	{.id = "star_tree", .anchor = "town_square",
		.corner = {-4, -5}, .picture = {
			"...O.R...G....",
			"..H.B.##Y.U...",
			"....S.##..W...",
			"AC.KN...JDT.MP"},
		.all_look_at = Tile{2, -4},
		.hands = {nothing, mug, lantern, nothing, mug}},
};
// clang-format on

std::string_view guest(char letter) {
	for (const auto& [one, who]: LETTERS)
		if (one == letter) return who;
	return {};
}

Tile toward(Tile from, Tile to) {
	const Tile way = to - from;
	if (std::abs(way.col) > std::abs(way.row)) return {way.col > 0 ? 1 : -1, 0};
	return {0, way.row > 0 ? 1 : -1};
}

// Whoever stands nearest, or else the nearest table, if it is near enough to be meant.
std::optional<Tile> company(const Feast& feast, Tile own, bool people) {
	int best = people ? 7 : 13;  // squared, in tiles
	std::optional<Tile> found;
	for (int row = 0; row < int(feast.picture.size()); ++row)
		for (int col = 0; col < int(feast.picture[size_t(row)].size()); ++col) {
			const char letter = feast.picture[size_t(row)][size_t(col)];
			const Tile way = Tile{col, row} - own;
			const int far = way.col * way.col + way.row * way.row;
			const bool counts = people ? !guest(letter).empty() : letter == '#';
			if (counts && far > 0 && far < best) {
				best = far;
				found = Tile{col, row};
			}
		}
	return found;
}

// Nobody and nothing on the tiles around: a child can run there.
bool has_room(const Feast& feast, Tile own) {
	for (int row = std::max(0, own.row - 1); row <= own.row + 1 && row < int(feast.picture.size()); ++row)
		for (int col = std::max(0, own.col - 1); col <= own.col + 1; ++col) {
			const std::string_view line = feast.picture[size_t(row)];
			if (Tile{col, row} != own && col < int(line.size()) && line[size_t(col)] != '.') return false;
		}
	return true;
}

// Two who stand side by side, and would rather dance.
void pair_up(std::vector<Guest>& all, std::string_view one, std::string_view other) {
	const auto find = [&](std::string_view who) {
		return std::find_if(all.begin(), all.end(), [&](const Guest& each) { return each.who == who; });
	};
	const auto left = find(one), right = find(other);
	if (left == all.end() || right == all.end() || right->at != left->at + Tile{1, 0}) return;
	left->does = right->does = HumanLoop::pair;
	left->carries = right->carries = Carried::nothing;
	left->side = {1, 0};
	right->side = {-1, 0};
}

std::optional<Tile> water_beside(const MapDef& def, Tile tile) {
	for (const Tile side: {Tile{0, -1}, {1, 0}, {-1, 0}, {0, 1}})
		if (Maps::is_water(def, tile + side)) return side;
	return {};
}
}

const Feast& feast_of(std::string_view festival) {
	for (const Feast& each: FEASTS)
		if (each.id == festival) return each;
	return FEASTS[0];
}

Tile middle_of(const Feast& feast, const MapDef& def) {
	return Maps::anchor(def, std::string(feast.anchor)).value_or(Tile{def.width / 2, def.height / 2});
}

std::string_view host_of(std::string_view festival) { return SHOPS[shops::festival_shop(festival)].owner; }

TileArea ground_of(const SetPiece& piece, Tile anchor) {
	const Tile size = footprint(piece.id, piece.params).size();
	const Tile corner = anchor + piece.at - Tile{(size.col - 1) / 2, size.row / 2};
	return {corner, corner + size - Tile{1, 1}};
}

std::vector<Guest> guests_of(const Feast& feast, const MapDef& def) {
	const Tile corner = middle_of(feast, def) + feast.corner;
	std::vector<Guest> all;
	for (int row = 0; row < int(feast.picture.size()); ++row) {
		const std::string_view line = feast.picture[size_t(row)];
		for (int col = 0; col < int(line.size()); ++col) {
			const char letter = line[size_t(col)];
			const std::string_view who = guest(letter);
			if (who.empty()) continue;
			Guest one{std::string(who), corner + Tile{col, row}, {0, 1}};
			const bool serves = who == "dubong" || who == "manseok";  // they look at whoever comes
			const std::optional<Tile> water =
				feast.anglers.find(letter) == feast.anglers.npos ? std::nullopt : water_beside(def, one.at);
			if (water) {
				one.side = *water;
				one.does = HumanLoop::sit;
			}
			const std::optional<Tile> other = company(feast, {col, row}, true);
			const std::optional<Tile> to = other ? other : company(feast, {col, row}, false);
			if (feast.all_look_at)
				one.side = toward(corner + Tile{col, row}, middle_of(feast, def) + *feast.all_look_at);
			else if (to && !water && !serves) one.side = toward({col, row}, *to);
			if (!water && !serves && !feast.hands.empty()) one.carries = feast.hands[all.size() % feast.hands.size()];
			constexpr Manner WATCHES[] = {Manner::hold, Manner::clasped, Manner::point, Manner::chin, Manner::clasped};
			if (feast.quiet) one.manner = WATCHES[all.size() % std::size(WATCHES)];
			if (who == "kongi" && !feast.all_look_at && has_room(feast, {col, row})) one.does = HumanLoop::run;
			all.push_back(one);
		}
	}
	if (!feast.all_look_at) pair_up(all, "jihoo", "dasom");
	return all;
}
