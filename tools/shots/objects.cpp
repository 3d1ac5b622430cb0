#include "shot.h"

#include "maps/maps.h"
#include "rules/world_gen.h"
#include "scene/farm.h"
#include "scene/sample.h"

static constexpr const char* OPTIONS = "map=farm hour=noon|evening|night tiles=13.5 x=30 z=22";

static Picture draw(const Wanted& wanted, const MapDef& def, const MapState& state, vec2 focus) {
	const std::string hour = wanted.text("hour");
	View view;
	view.size = wanted.size;
	Sample::light(view, hour == "evening" ? Sample::Hour::evening
						: hour == "night" ? Sample::Hour::night
										  : Sample::Hour::noon);
	Sample::fixtures(view.scene, def);
	view.scene.add<ObjectLayer>(state);
	Sample::aim(
		view.camera, {wanted.number("x", focus.x), 0, wanted.number("z", focus.y)}, wanted.number("tiles", 13.5f));
	view.draw();
	return view.read();
}

static const Shot objects("objects", OPTIONS, [](const Wanted& wanted) {
	GameState state = Sample::first_morning();
	const std::string id = wanted.text("map", "farm");
	Rng rng(3);
	WorldGen::populate_public(state, id, rng);
	const auto def = Maps::get_def(id, WorldGen::map_ctx(state));
	return draw(wanted, *def, state.map_state(id), {float(def->width) / 2, float(def->height) / 2});
});

static const Shot garden("garden", "hour=noon|evening|night tiles=13.5 x=23 z=24", [](const Wanted& wanted) {
	GameState state = Sample::first_morning();
	Sample::plant_garden(state.map_state("farm"));
	return draw(wanted, *Maps::get_def("farm"), state.map_state("farm"), {23.5f, 24});
});

static const Shot caves("caves", "hour=noon|night tiles=12.5", [](const Wanted& wanted) {
	std::vector<Picture> pictures;
	Wanted one = wanted;
	one.size = {wanted.size.x / 2, wanted.size.y / 2};
	for (const char* zone: {"earth", "frost", "lava", "fungal", "ruins", "abyss"})
		pictures.push_back(draw(one, Sample::cave(zone), {}, {10, 6}));
	return sheet(pictures, 2);
});
