/*
 * Keeps the ground plan of each kind of building in one table and answers for a single building
 * with its params applied. Most sizes come straight from their row; sites, strings of lanterns and
 * bridges are stretched on a copy. Maps::building takes the size, door and sign from here, so a
 * changed row moves the doors on the maps as well.
 */
#include "maps/footprints.h"

#include "base/log.h"

namespace {
// Each row gives id, width, depth, door column, sign and setback; what is left out keeps the
// default of the struct. {"farmhouse_0", 7, 5, 3} is 7 wide and 5 deep, with its door in the
// fourth column and no sign.
constexpr Footprint rows[] = {
	{"farmhouse_0", 7, 5, 3},
	{"farmhouse_1", 9, 6, 3},
	{"farmhouse_2", 10, 6, 4},
	{"greenhouse_ruin", 7, 6, 3},
	{"greenhouse", 7, 6, 3},
	{"coop", 6, 3, 1},
	{"big_coop", 6, 3, 1},
	{"deluxe_coop", 6, 3, 1},
	{"barn", 7, 4, 3},
	{"big_barn", 7, 4, 3},
	{"deluxe_barn", 7, 4, 3},
	{"shed", 7, 3, 3},
	{"general_store", 10, 6, 5, true},
	{"tavern", 10, 7, 5, true},
	{"clinic", 8, 6, 4, true},
	{"smithy", 8, 6, 4, true},
	{"mayor_house", 8, 6, 4},
	{"museum", 12, 7, 6, true},
	{"village_hall_ruin", 11, 7, 5, true},
	{"village_hall", 11, 7, 5, true},
	{"house_a", 6, 5, 2},
	{"house_b", 6, 5, 3},
	{"trailer", 7, 3, 5, false, 0.5f},
	{"fish_shop", 7, 5, 3, true, 0.5f},
	{"ranch_house", 9, 6, 3, true},
	{"witch_tower", 5, 5, 2},
	{"carpenter_shop", 10, 6, 3, true},
	{"guild_cabin", 6, 4, 3, true},
	{"mine_entrance", 5, 3, 2, true},
	{"tent", 3, 3, 1},

	{"mailbox", 1, 1},
	{"pet_bowl", 1, 1},
	{"lamp_post", 1, 1},
	{"tombstone", 1, 1},
	{"signpost", 1, 1},
	{"dock_post", 1, 1},
	{"hay_bale", 1, 1},
	{"barrel", 1, 1},
	{"trash_can", 1, 1},
	{"crate", 1, 1},
	{"maypole", 1, 1},
	{"shipping_bin", 2, 1},
	{"cliff_rock", 1, 1},
	{"mine_ladder_down", 1, 1},
	{"mine_ladder_up", 1, 1},
	{"bulletin_board", 2, 1},
	{"bench", 2, 1},
	{"flower_box", 2, 1},
	{"minecart", 2, 1},
	{"scare_stand", 2, 1},
	{"prize_pumpkin", 2, 1},
	{"festival_table", 3, 1},
	{"wedding_arch", 3, 6},  // with the way that leads there
	{"mine_elevator", 2, 2},
	{"soup_pot", 2, 2},
	{"star_tree", 2, 2},
	{"swing_set", 3, 2},
	{"rowboat", 3, 2},
	{"stall", 3, 2},
	{"grange_display", 3, 2},
	{"silo", 3, 3},
	{"well", 3, 3},
	{"fountain", 3, 3},
	{"lighthouse", 3, 3},
	{"stable", 4, 2},
	{"construction_site", 3, 3},
	{"lantern_string", 4, 1},
	{"bridge", 4, 3},

	{"mailbox_flag", 1, 1},  // parts that move by themselves
	{"shipping_bin_lid", 2, 1},
};
constexpr auto places = places_of(rows);
}
// Ready before any code runs, so the start of other globals may already use it.
constinit const Table<Footprint> FOOTPRINTS(rows, places);

Footprint footprint(std::string_view id, const ModelParams& params) {
	// A copy, so stretching one building leaves the table alone.
	Footprint ground = FOOTPRINTS[id];
	if (id == "construction_site") {
		// Params may be missing or below one; a site without them keeps the 3 by 3 of its row and
		// never shrinks to nothing.
		ground.w = std::max(params.w.value_or(ground.w), 1);
		ground.d = std::max(params.d.value_or(ground.d), 1);
	} else if (id == "lantern_string") {
		ground.w = std::max(params.len.value_or(ground.w), 2);
	} else if (id == "bridge") {
		ground.w = std::max(params.len.value_or(ground.w), 1);
		// Swapped only after the length is set: a bridge of 6 along z turns from 6 by 3 into 3 by
		// 6.
		if (params.axis == "z") std::swap(ground.w, ground.d);
	} else if (ground.id.empty()) {
		Log::error("footprints: {} has no row", id);
		// The id then points into the caller's text, so the result must not outlive it.
		ground.id = id;
	}
	return ground;
}
