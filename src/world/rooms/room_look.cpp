/*
 * Finds the look of a room from its map. room_name first reduces the map to a name, and room_look
 * then searches the table for it. Nothing here changes once it is built, so the order of calls
 * does not matter.
 */
#include "world/rooms/room_look.h"

#include <algorithm>

using enum RoomLook::Finish;
using enum RoomLook::Floor;

// The first row has to stay first: room_look falls back on it for a name that is in no other row.
static constexpr RoomLook LOOKS[] = {
	{"", {plaster}},
	{"farmhouse", {plaster}, {}, 0, "7a5a3e", 4},
	{"greenhouse", {glass, "f2ece0"}, {bricks, "b98a6c"}, 0.72f, "efe9dc", 2, slabs},
	{"store", {plaster, "efe2bf"}, {panels, "7f9a7c"}, 0.92f, "6b7a64", 0, boards},
	{"tavern", {plaster, "dcb98a"}, {panels, "6b5240"}, 1.0f, "54443a", 3, old_boards, 0, 0.9f},
	{"clinic", {plaster, "eef0e6"}, {tiles, "9fcdc6"}, 1.0f, "e9ece2", 0, checks, 0, 0.1f},
	{"smithy", {stones, "8d857b"}, {}, 0, "4d443c", 4, flagstones, 0, 1},
	{"museum", {stripes, "5c7a68"}, {panels, "7a5c48"}, 0.95f, "64503f", 4, parquet, 0, 0.2f},
	{"hall", {stripes, "efdcb4"}, {panels, "a8743f"}, 0.95f, "7a5236", 4, parquet, 0, 0.2f},
	{"hall_ruin", {plaster, "b3aa92"}, {panels, "6f5c48"}, 0.95f, "54443a", 4, old_boards, 0, 1},
	{"mayor_house", {stripes, "e6d6dc"}, {panels, "f1e8da"}, 0.9f, "d8c6b0", 0, parquet, 0, 0.2f},
	{"sea_house", {planks, "c3d6df"}, {planks, "eef0ea"}, 0.9f, "f1ede2", 0, boards, 0, 0.4f},
	{"gangsan_house", {plaster, "d9b08c"}, {bricks, "b06a4e"}, 0.8f, "5c4636", 0, boards, 0, 0.6f},
	{"trailer", {panels, "d9b98a"}, {stripes, "c77f9c"}, 0.7f, "e9e4d8", 0, checks, 0, 0.5f},
	{"fishshop", {planks, "8fb3c4"}, {planks, "e9e6da"}, 0.85f, "f1ede2", 3, old_boards, 0, 0.8f},
	{"ranch", {plaster, "f0e2c4"}, {planks, "a3705a"}, 0.85f, "efe6d2", 0, boards, 0, 0.6f},
	{"tower", {stones, "77707f"}, {}, 0, "4f4a55", 0, flagstones, 0, 0.8f},
	{"carpenter", {logs, "b07c4a"}, {}, 0, "7b5a40", 0, boards, 0, 0.6f},
	{"guild", {stones, "8c8272"}, {panels, "6b5444"}, 0.9f, "50433a", 3, old_boards, 0, 1},
	{"tent", {canvas, "d9c59a"}, {}, 0, "8a6a48", 2, trodden, 0, 0.6f},
	{"barn", {gaps, "98694c"}, {}, 0, "6e4a30", 3, flagstones, 1, 1},
	{"coop", {gaps, "bf9058"}, {}, 0, "7d5736", 3, old_boards, 0.8f, 0.8f},
	{"shed", {planks, "b08a5e"}, {}, 0, "7d5736", 3, slabs, 0, 1},
};

// The first rule that fits wins. The result may point into room.id, so it must not outlive the
// map.
std::string_view room_name(const MapDef& room) {
	if (room.id == "hall" && room.dim) return "hall_ruin";
	if (!room.id.starts_with("building_")) return room.id;
	// This is asked before the floor, so a furnishable building is a shed even if its floor is
	// '+'.
	if (room.furnishable) return "shed";
	return room.floor == '+' ? "barn" : "coop";
}

// The reference points into the static table and stays valid. Whoever wants to change a look has
// to copy it first, as Walls does.
const RoomLook& room_look(const MapDef& room) {
	const auto known = std::find_if(
		std::begin(LOOKS), std::end(LOOKS), [name = room_name(room)](const RoomLook& one) { return one.room == name; });
	return known == std::end(LOOKS) ? LOOKS[0] : *known;
}
