#pragma once
// A map as the player sees it, on the first morning of a new game: scenery, what lies on the tiles, sky.
#include "engine/drawing/view.h"
#include "state/game_state.h"
#include "world/map_view.h"
#include "world/sky/sky.h"
#include "world/tiles/object_layer.h"

struct Visit {
	Visit(View& view, const std::string& map_id, const MapContext& context = {});
	void set(Weather weather, Season season, int64_t time);

	std::shared_ptr<const MapDef> def;
	GameState state;
	Sky sky;
	MapView* map;
	ObjectLayer* things;
	vec3 middle;  // a good place to look at
};
