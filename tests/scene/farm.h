#pragma once
// Maps with all that lies on their tiles, on plain ground.
#include "engine/view.h"
#include "state/game_state.h"
#include "state/map_def.h"
#include "world/object_layer.h"

namespace Sample {
// Rocks, fences, walls, buildings and furniture of a map.
void fixtures(Object& scene, const MapDef& def);
ModelRef bare_ground(const MapDef& def);

GameState first_morning();
// Every way in which soil, crops, fences and paths can join, from column 12, row 20 on.
void plant_garden(MapState& farm);
MapDef cave(const std::string& zone);
}
