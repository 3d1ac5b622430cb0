#pragma once
// How walls are made, seen from the room: x runs along the wall, y up, and z 0 is its face. Nothing stands out more than
// a finger, as windows and pictures hang before it.
#include "base/rng.h"
#include "engine/drawing/mesh_kit.h"
#include "world/rooms/room_look.h"

struct WallArea {
	vec2 from, to;
};
void draw_finish(MeshKit& kit, const RoomLook::Part& part, const WallArea& area, Rng& rng);
// A flat piece before the wall, with the edges that are seen from above.
void wall_piece(MeshKit& kit, const WallArea& area, float out, Colour colour);
