#include "shot.h"

#include "scene/farm.h"
#include "scene/sample.h"
#include "world/map_view.h"
#include "world/sky.h"

static Picture draw(
	const Wanted& wanted, ivec2 size, std::shared_ptr<const MapDef> def, const MapState& state, vec2 focus) {
	View view;
	view.size = size;
	Sky sky(view);
	MapView& map = view.scene.add<MapView>(def);
	map.add<ObjectLayer>(state);
	map.update_lawn(state);
	map.light(view.values);
	sky.enter(*def, Weather::sun, from_text<Season>(wanted.text("season")).value_or(Season::spring));
	sky.apply(int64_t(wanted.number("time", 1000)));
	const vec3 at(wanted.number("x", focus.x), 0, wanted.number("z", focus.y));
	sky.follow(at, at);
	Sample::aim(view.camera, at, wanted.number("tiles", 13.5f));
	view.draw();
	return view.read();
}

static const Shot garden("garden", "time=1000 season=spring tiles=13.5 x=23 z=24", [](const Wanted& wanted) {
	GameState state = Sample::first_morning();
	Sample::plant_garden(state.map_state("farm"));
	return draw(wanted, wanted.size, Maps::get_def("farm"), state.map_state("farm"), {23.5f, 24});
});

static const Shot caves("caves", "tiles=12.5 (size is that of one picture)", [](const Wanted& wanted) {
	std::vector<Picture> pictures;
	for (const char* zone: {"earth", "frost", "lava", "fungal", "ruins", "abyss"})
		pictures.push_back(draw(wanted, wanted.size, std::make_shared<MapDef>(Sample::cave(zone)), {}, {10, 6}));
	return sheet(pictures, 2);
});
