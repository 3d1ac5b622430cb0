#include "shot.h"

#include "rules/world_gen.h"
#include "scene/farm.h"
#include "scene/sample.h"
#include "world/map_view.h"
#include "world/sky.h"

#include "data/l10n.h"
#include "engine/graphics.h"
#include "engine/wording.h"

#include <cmath>

static constexpr const char* OPTIONS = "id=farm at=COL,ROW time=1200 season=spring|summer|fall|winter "
									   "weather=sun|rain|storm|wind|snow tiles=13.5 house=0..2 lang=en objects=1";

namespace {
struct Moment {
	std::string map = "farm";
	vec3 focus{0};
	int64_t time = 1200;
	Season season = Season::spring;
	Weather weather = Weather::sun;
	float tiles = 13.5f;
	bool objects = true;
};

// As it lies there on the first morning.
void add_objects(MapView& map, const std::string& id) {
	static std::map<std::string, GameState> states;
	const auto [place, is_new] = states.try_emplace(id, Sample::first_morning());
	Rng rng(3);
	if (is_new) WorldGen::populate_public(place->second, id, rng);
	const MapState& state = place->second.map_state(id);
	map.add<ObjectLayer>(state).update();
	map.update_lawn(state);
}

Picture draw(const Moment& moment, const MapContext& context, ivec2 size) {
	View view;
	view.size = size;
	Sky sky(view);
	const auto def = Maps::get_def(moment.map, context);
	MapView& map = view.scene.add<MapView>(def);
	if (moment.objects) add_objects(map, moment.map);
	map.light(view.values);
	sky.enter(*def, moment.weather, moment.season);
	sky.apply(moment.time);
	Sample::aim(view.camera, moment.focus, moment.tiles);
	sky.follow(moment.focus, moment.focus);
	for (int i = 0; i < 60; ++i) sky.step(0.1f);
	sky.flash = 0, sky.step(0);
	view.time = 20;
	view.draw();
	return view.read();
}

Moment moment_of(const Wanted& wanted, const MapContext& context) {
	Moment moment;
	moment.map = wanted.text("id", "farm");
	const auto def = Maps::get_def(moment.map, context);
	vec2 at(float(def->width) / 2, float(def->height) / 2);
	if (moment.map == "farm") at = {28, 12};
	std::sscanf(wanted.text("at").c_str(), "%f,%f", &at.x, &at.y);
	moment.focus = {at.x, 0, at.y};
	moment.time = int64_t(wanted.number("time", 1200));
	moment.season = from_text<Season>(wanted.text("season")).value_or(Season::spring);
	moment.weather = from_text<Weather>(wanted.text("weather")).value_or(Weather::sun);
	moment.tiles = wanted.number("tiles", 13.5f);
	moment.objects = wanted.number("objects", 1) > 0;
	return moment;
}

MapContext context_of(const Wanted& wanted) {
	static const std::string table = Graphics::folder() + "/locale/strings.json", language = wanted.text("lang", "en");
	L::set_surroundings([] { return L::Surroundings{.table = table, .environment = language}; });
	Wording::set_source(L::x, L::revision);
	MapContext context;
	context.house = int64_t(wanted.number("house", 0));
	return context;
}
}

static const Shot map("map", OPTIONS, [](const Wanted& wanted) {
	const MapContext context = context_of(wanted);
	return draw(moment_of(wanted, context), context, wanted.size);
});

// Morning, noon, dusk and night across, the seasons down.
static const Shot year(
	"year", "id=farm at=COL,ROW tiles=13.5 house=0..2 (size is that of one picture)", [](const Wanted& wanted) {
		const MapContext context = context_of(wanted);
		Moment moment = moment_of(wanted, context);
		std::vector<Picture> pictures;
		for (const Season season: {Season::spring, Season::summer, Season::fall, Season::winter})
			for (const int64_t time: {600, 1200, 1930, 2300}) {
				moment.season = season, moment.time = time;
				pictures.push_back(draw(moment, context, wanted.size));
			}
		return sheet(pictures, 4);
	});
