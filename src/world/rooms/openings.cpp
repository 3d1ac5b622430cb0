/*
 * Works out where light enters a room afresh on each call, from the map, its dressing rows and its
 * look. The gaps between boards come from a fixed seed, so a wall of the same length has the same
 * ones each time.
 */
#include "world/rooms/openings.h"

#include "base/rng.h"
#include "world/rooms/dressing.h"
#include "world/rooms/room_look.h"

#include <cmath>

std::vector<Gap> board_gaps(float length) {
	std::vector<Gap> gaps;
	Rng rng(17);
	const int boards = int(std::lround(length / BARN_BOARD));
	for (int i = 1; i < boards; ++i) {
		const float low = float(rng.real(0.7, 1.4)), high = float(rng.real(1.7, 2.3)),
					half = float(rng.real(0.004, 0.008));
		// The three draws above come first even for a board without a gap, so the chance can
		// change without shifting later draws.
		if (!rng.chance(0.14)) continue;
		gaps.push_back({length * float(i) / float(boards), low, std::min(high, low + 0.45f),
			half});  // a longer one would be a string
	}
	return gaps;
}

std::vector<Gap> openings(const MapDef& room) {
	std::vector<Gap> all;
	for (const Prop& prop: room.props)
		if (prop.id == "window_wall") all.push_back({float(prop.tile.col) + 0.5f, 1, 1.9f, 0.4f, true});
	const std::string_view name = room_name(room);
	for (const Dressing::Row& row: Dressing::TABLE)
		for (const Dressing::Thing& thing: row.things)
			if (row.room == name && row.on == "back" && thing.what == "hay_hatch")
				all.push_back({thing.x, thing.y - 0.3f, thing.y + 0.38f, 0.5f});
	if (room_look(room).wall.finish == RoomLook::gaps)
		for (Gap gap: board_gaps(float(room.width - 2))) {
			// The boards are counted from behind the left wall's tile.
			gap.x += 1;
			all.push_back(gap);
		}
	return all;
}

std::optional<RoofHole> roof_hole(const MapDef& room) {
	if (room_name(room) != "hall_ruin") return {};
	return RoofHole{{11.2f, 6.4f}, {2.0f, 1.3f}};
}
