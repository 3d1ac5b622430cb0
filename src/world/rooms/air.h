#pragma once
// What one sees of light itself: dust in the sun that falls through windows, and a shine around flames in the evening.
#include "engine/drawing/mesh.h"
#include "world/rooms/dressing.h"

MeshData room_air(const MapDef& room, const std::vector<mat4>& flames);  // for the shader room_air
