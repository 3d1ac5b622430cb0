#pragma once
// What the inside of each house is made of: its walls from floor to ceiling, and how its floor is laid. The layouts are
// told in maps/rooms.h, what lies and hangs about in dressing.h.
#include "engine/colour.h"
#include "state/map_def.h"

struct RoomLook {
	enum Finish : uint8_t { plaster, stripes, panels, planks, bricks, stones, logs, tiles, canvas, gaps, glass };
	struct Part {
		Finish finish = plaster;
		Colour colour = "e8dcc0";
	};
	// How boards and slabs are laid; the colour is that of the tile (Ground::look).
	enum Floor : uint8_t { boards, old_boards, parquet, slabs, flagstones, checks, trodden };

	std::string_view room;
	Part wall, foot;           // the foot goes up to the rail
	float rail = 0;            // tiles; 0: no foot
	Colour timber = "7a5a3e";  // of rails, posts and skirting
	float posts = 0;           // one every so many tiles; 0: none
	Floor floor = boards;
	float straw = 0, worn = 0.5f;  // 0 to 1
};

// Barns, coops and sheds go by those names, whatever number their map has.
std::string_view room_name(const MapDef& room);
const RoomLook& room_look(const MapDef& room);
