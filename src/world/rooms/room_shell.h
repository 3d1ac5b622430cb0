#pragma once
// Floor and walls of a room, one model each. The front wall is cut low, or it would hide the room. Walls are drawn as
// thin as walls are, though their tiles are wider: beyond them lies the dark of the house.
#include "engine/drawing/mesh.h"
#include "state/map_def.h"

namespace RoomShell {
constexpr float HEIGHT = 2.6f, LOW = 0.36f, THICK = 0.3f;

MeshData floor(const MapDef& room, std::string_view flooring);  // flat, in the kinds of GroundLook
ModelRef walls(const MapDef& room, std::string_view wallpaper);
}
