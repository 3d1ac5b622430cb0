#include "shot.h"

#include "engine/mesh_kit.h"
#include "engine/sign.h"
#include "rules/world_gen.h"
#include "scene/farm.h"
#include "scene/sample.h"
#include "world/kit_material.h"
#include "world/map_view.h"
#include "world/model_cache.h"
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
	bool objects = true, dressed = false;
};

// Until the real ones are there: sample trees and houses, a lamp at each door.
std::shared_ptr<const MapDef> dress(const MapDef& plain) {
	MapDef def = plain;
	int seed = 0;
	for (const char* tree: {"tree_oak_4", "tree_maple_4", "storybook_tree", "tree_oak_3"})
		ModelCache::store(fmt::format("p:{}", tree), Sample::oak(seed++));
	ModelCache::store("p:canopy", Sample::canopy(3));
	for (const Building& one: plain.buildings) {
		if (one.w * one.h > 9)
			ModelCache::store(fmt::format("b:{}{}", one.id, one.params.key()),
				std::make_shared<Model>([size = vec2(one.w, one.h)](MeshKit& kit) {
					const vec3 fit = Sample::house()->bounds().size();
					kit.append_model(*Sample::house(),
						glm::scale(
							mat4(1), vec3(size.x / fit.x, (size.x / fit.x + size.y / fit.z) / 2, size.y / fit.z)));
				}));
		if (!one.door) continue;
		def.props.push_back({.id = "floor_lamp", .tile = *one.door + Tile{1, 1}});
	}
	const ModelRef lantern = std::make_shared<Model>([](MeshKit& kit) {
		kit.kind = KIND_METAL;
		kit.rod({0, 0, 0}, {0, 2.2f, 0}, 0.07f, 0.045f, "5a5f66", 8);
		kit.cone({0, 2.5f, 0}, 0.24f, 0.2f, "5a5f66", 8), kit.disc({0, 2.2f, 0}, 0.16f, "5a5f66");
		kit.kind = KIND_GLOW;
		kit.cylinder({0, 2.2f, 0}, 0.12f, 0.16f, 0.3f, "ffd08a", 8);
	});
	ModelCache::store("p:floor_lamp" + ModelParams{.w = 1, .d = 1}.key(), lantern);
	return std::make_shared<MapDef>(def);
}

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
	auto def = Maps::get_def(moment.map, context);
	if (moment.dressed) def = dress(*def);
	MapView& map = view.scene.add<MapView>(def);
	if (moment.objects) add_objects(map, moment.map);
	map.light(view.values);
	sky.enter(*def, moment.weather, moment.season);
	sky.apply(moment.time);
	Sample::aim(view.camera, moment.focus, moment.tiles);
	if (moment.dressed)
		Sample::person(view.scene, moment.focus + vec3(0.6f, 0, 0.5f), 0.3f),
			Sample::person(view.scene, moment.focus + vec3(-1.6f, 0, 0.2f), 1);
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
	moment.dressed = wanted.number("dressed", 0) > 0;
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
static const Shot year("year", "id=farm at=COL,ROW tiles=13.5 house=0..2 dressed=1 (size is that of one picture)",
	[](const Wanted& wanted) {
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

// The kinds of surface side by side, in a colour that suits them and then all in the same.
static const Shot surfaces("surfaces", "time=1200 season=spring weather=sun", [](const Wanted& wanted) {
	struct Kind {
		Surface kind;
		const char *name, *colour;
	};
	constexpr Kind kinds[] = {{KIND_PLAIN, "plain", "d8a070"}, {KIND_WOOD, "wood", "9a6a3e"},
		{KIND_PLASTER, "plaster", "e6d8b8"}, {KIND_FOLIAGE, "foliage", "6f9e52"}, {KIND_STONE, "stone", "9a968a"},
		{KIND_METAL, "metal", "a8acb4"}, {KIND_CLOTH, "cloth", "b04a4a"}, {KIND_GLOW, "glow", "ffd98a"},
		{KIND_GRASS, "grass", "6e9a4a"}, {KIND_GLASS, "glass", "9fc8d0"}, {KIND_SNOWCAP, "snowcap", "b8563e"},
		{KIND_GLAZE, "glaze", "3f7fa8"}};
	context_of(wanted);
	View view;
	view.size = wanted.size;
	Sky sky(view);
	MapDef plain;
	plain.id = "surfaces", plain.width = 24, plain.height = 16, plain.rows.assign(16, std::string(24, '='));
	MapView& map = view.scene.add<MapView>(std::make_shared<MapDef>(plain));
	map.light(view.values);
	for (int row = 0; row < 2; ++row)
		for (int i = 0; i < 12; ++i) {
			const Kind& one = kinds[i];
			const Colour colour = row ? Colour("b08868") : Colour(one.colour);
			const auto model = std::make_shared<Model>([=](MeshKit& kit) {
				kit.kind = one.kind;
				kit.sphere({0, 0.45f, 0.6f}, vec3(0.45f), colour, 24, 16);
				kit.box({0, 0.55f, -0.55f}, {0.85f, 1.1f, 0.5f}, colour);
			});
			Shape& shape = view.scene.add<Shape>(one.name, model, KitMaterial::shared());
			shape.position = {float(i) * 1.2f + 5.4f, 0, 6 + float(row) * 3};
			Label& label = shape.add<Label>("name", one.name, TextStyle{.size = 36}, Ink{"fff4d8", "4a3222", 2});
			label.position = {0, 0.1f, 1.2f}, label.faces_camera = true;
		}
	const Moment moment = moment_of(wanted, {});
	sky.enter(plain, moment.weather, moment.season);
	sky.apply(moment.time);
	Sample::aim(view.camera, {12, 0, 7.6f}, 8.6f);
	view.draw();
	return view.read();
});
