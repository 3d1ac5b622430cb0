#include "stages/visit.h"

#include "rules/farm/world_gen.h"
#include "stages/farm.h"

Visit::Visit(View& view, const std::string& map_id, const MapContext& context)
	: def(Maps::get_def(map_id, context)),
	  state(Sample::first_morning()),
	  sky(view) {
	Rng rng(3);
	if (map_id != "farm") WorldGen::populate_public(state, map_id, rng);
	MapState& on_map = state.map_state(map_id);
	if (def->mine) on_map.objects = def->mine->objects;
	map = &view.scene.add<MapView>(def);
	things = &map->add<ObjectLayer>(on_map);
	things->update();
	map->update_lawn(on_map);
	map->light(view.values);
	middle = map_id == "farm" ? vec3(28, 0, 12) : vec3(float(def->width) / 2, 0, float(def->height) / 2);
	set(Weather::sun, Season::spring, 1200);
}

void Visit::set(Weather weather, Season season, int64_t time) {
	sky.enter(*def, weather, season);
	sky.apply(time);
	map->dress(season, weather);
	things->dress(season);
}
