// Models of one family beside each other, in the light of any hour, season and weather.
#include "shot.h"

#include "data/crops.h"
#include "data/items.h"
#include "engine/text/sign.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "models/plants/plants.h"
#include "models/prop_models.h"
#include "stages/farm.h"
#include "stages/sample.h"
#include "world/map_view.h"
#include "world/sky/sky.h"
#include "world/tiles/object_layer.h"

#include <cmath>

namespace {
struct Thing {
	ModelRef model;
	MaterialRef material;
	std::string name;
	float yaw = 0;
};

std::vector<std::string> words_of(const std::string& text) {
	std::vector<std::string> words;
	for (size_t from = 0; from < text.size();) {
		const size_t to = std::min(text.find(',', from), text.size());
		words.push_back(text.substr(from, to - from));
		from = to + 1;
	}
	return words;
}

// On grass or on tilled soil, row by row, seen as the game sees them or from any height.
Picture show(const Wanted& wanted, const std::vector<Thing>& things, int columns, float gap, bool soil) {
	const int rows = (int(things.size()) + columns - 1) / columns;
	const float names = soil ? 1.6f : 0;  // they stand before the row
	const float width = float(columns) * gap, depth = float(rows) * gap;
	MapDef plain;
	plain.id = "models";
	plain.tillable = true;
	plain.width = int(width) + 12;
	plain.height = int(depth) + 12;
	plain.rows.assign(size_t(plain.height), std::string(size_t(plain.width), soil ? '.' : 'd'));
	View view;
	view.size = wanted.size;
	Sky sky(view);
	MapView& map = view.scene.add<MapView>(std::make_shared<MapDef>(plain));
	map.light(view.values);
	MapState state;
	for (int i = 0; i < int(things.size()); ++i) {
		const Thing& thing = things[size_t(i)];
		const vec3 at((float(i % columns) + 0.5f) * gap + 6, 0, (float(i / columns) + 0.5f) * gap + 6);
		Shape& shape = view.scene.add<Shape>("thing", thing.model, thing.material);
		shape.position = at + vec3(0, soil ? 0.085f : 0, 0);
		shape.rotation.y = thing.yaw + glm::radians(wanted.number("yaw", 0));
		if (soil) state.soil.set({int(at.x), int(at.z)}, {.wet = i % columns > 2});
		if (wanted.number("names", 1) <= 0) continue;
		TextSign& label =
			view.scene.add<TextSign>("name", thing.name, TextStyle{.size = 30}, Ink{"fff4d8", "4a3222", 2});
		label.position = at + (soil ? vec3(-1.3f, 0.2f, 0) : vec3(0, 0.2f, 0.44f * gap));
		label.faces_camera = true;
	}
	ObjectLayer& beds = view.scene.add<ObjectLayer>(state);
	beds.update();
	map.update_lawn(state);
	sky.enter(plain, from_text<Weather>(wanted.text("weather")).value_or(Weather::sun),
		from_text<Season>(wanted.text("season")).value_or(Season::spring));
	sky.apply(int64_t(wanted.number("time", 1200)));

	const float pitch = glm::radians(wanted.number("pitch", 44));
	const float seen = wanted.number("tiles",
		std::max(depth * std::sin(pitch) + 1.2f, (width + names + 0.5f) * float(wanted.size.y) / float(wanted.size.x)));
	view.camera.fov = 14;
	view.camera.height = 0;
	view.camera.target = {(width - names) / 2 + 6, wanted.number("y", 0), depth / 2 + 6};
	view.camera.position =
		view.camera.target + vec3(0, std::sin(pitch), std::cos(pitch)) * (seen / (2 * std::tan(glm::radians(7.f))));
	sky.follow(view.camera.target, view.camera.target);
	view.time = 20;
	view.draw();
	return view.read();
}
}

static const Shot prop_sheet("props",
	"id=tree_oak_4,... or the beginning of ids columns=5 gap=3 (tiles) yaw=0 pitch=44 tiles=0 y=0 season=spring "
	"weather=sun time=1200 seed=0 blossom=0 c=f2c14e berries=c03040 w=1 names=1",
	[](const Wanted& wanted) {
		ModelParams params;
		params.seed = int64_t(wanted.number("seed", 0));
		params.blossom = wanted.number("blossom", 0) > 0;
		params.c = wanted.text("c");
		params.berries = wanted.text("berries");
		if (wanted.options.count("w")) params.w = int(wanted.number("w", 1));
		const bool winter = wanted.text("season") == "winter";
		const auto in_season = [&](const ModelRef& model) { return winter ? ModelCache::bare(model) : model; };
		std::vector<Thing> things;
		for (const std::string& word: words_of(wanted.text("id", "tree_")))
			for (const std::string_view id: PropModels::ids())
				if (PropModels::find(word) ? id == word : id.starts_with(word))
					things.push_back({in_season(ModelCache::prop(id, params)), KitMaterial::of(id), std::string(id)});
		const int columns = std::max(1, std::min(int(wanted.number("columns", 5)), int(things.size())));
		return show(wanted, things, columns, wanted.number("gap", 3), false);
	});

static const Shot dropped("dropped",
	"id=parsnip,... or families: root,... columns=10 gap=0.9 (tiles) yaw=0 pitch=44 tiles=0 season=spring weather=sun "
	"time=1200 names=0 wild=1 (as they grow): items on the ground; ready and working are the marks over machines, "
	"giant_melon a crop",
	[](const Wanted& wanted) {
		std::vector<Thing> things;
		for (const std::string& word: words_of(wanted.text("id", "root,round"))) {
			if (word == "ready" || word == "working")
				things.push_back({ModelCache::machine_overlay(word), KitMaterial::shared(), word});
			if (word.starts_with("giant_"))
				things.push_back({ModelCache::giant_crop(word.substr(6)), KitMaterial::shared(), word});
			for (const Item& item: ITEMS)
				if (item.id == word || item.model.family == word) {
					const Model::Recipe grows =
						wanted.number("wild", 0) > 0 ? PropModels::wild_plant(item.id) : Model::Recipe();
					things.push_back({grows ? std::make_shared<Model>(grows) : ModelCache::item(item.id),
						KitMaterial::shared(), std::string(item.id)});
				}
		}
		Wanted nameless = wanted;
		nameless.options.try_emplace("names", "0");
		return show(nameless, things, int(wanted.number("columns", 10)), wanted.number("gap", 0.9f), false);
	});

static const Shot field("crops",
	"id=kale,... (otherwise all, from= on, count=8) yaw=0 pitch=44 tiles=0 season=spring weather=sun time=1200 "
	"names=1: "
	"each in five stages, then ripe from the other sides",
	[](const Wanted& wanted) {
		std::vector<std::string> ids = words_of(wanted.text("id"));
		const size_t from = size_t(wanted.number("from", 0)), count = size_t(wanted.number("count", 8));
		for (size_t i = from; wanted.text("id").empty() && i < std::min(from + count, CROPS.size()); ++i)
			ids.push_back(std::string(CROPS.begin()[i].id));
		std::vector<Thing> things;
		for (const std::string& id: ids)
			for (int i = 0; i < 8; ++i)
				things.push_back({id == "dead" ? ModelCache::dead_crop() : ModelCache::crop(id, std::min(i, 4)),
					KitMaterial::shared(), i == 0 ? id : "", float(std::max(0, i - 4)) * PI / 2});
		return show(wanted, things, 8, 1, true);
	});

// The farm in full use: the season's crops in blocks, the last column of each still growing; orchard and tapped trees.
static void work_the_land(MapState& farm, Season season) {
	std::vector<const CropKind*> crops_now;
	for (const CropKind& crop: CROPS)
		if (has(crop.seasons, season)) crops_now.push_back(&crop);
	for (int row = 18; row < 34; ++row)
		for (int col = 10; col < 46; ++col) {
			farm.objects.erase({col, row});
			farm.soil.erase({col, row});
		}
	for (int row = 19; row < 31; ++row)
		for (int col = 12; col < 30; ++col) {
			if (row % 4 == 2 || (col - 12) % 4 == 3) continue;
			const size_t block = size_t((row - 19) / 4 * 5 + (col - 12) / 4);
			const CropKind& crop = *crops_now[block % crops_now.size()];
			const int64_t grown = (col - 12) % 4 == 2 ? row % 4 * 2 + 1 : 8;
			farm.soil.set(
				{col, row}, {.wet = row < 26, .crop = Crop{.id = std::string(crop.id), .grown = grown, .need = 8}});
		}
	int next = 0;
	for (const FruitTreeKind& kind: FRUIT_TREES) {
		const Tile tile{32 + next % 3 * 4, 21 + next / 3 * 4};
		farm.objects.set(tile, FruitTree{.k = std::string(kind.id), .age = 28, .fruit = kind.season == season ? 3 : 0});
		++next;
	}
	next = 0;
	for (const WildTreeKind& kind: WILD_TREES) {
		farm.objects.set({32 + next * 4, 29}, Tree{.k = std::string(kind.id), .stage = 4, .tap = Tap()});
		++next;
	}
	farm.objects.set({26, 31}, GiantCrop{.crop = season == Season::fall ? "pumpkin" : "cauliflower"});
}

static const Shot harvest(
	"harvest", "season=spring weather=sun time=1200 at=COL,ROW tiles=13.5", [](const Wanted& wanted) {
		const Season season = from_text<Season>(wanted.text("season")).value_or(Season::spring);
		GameState state = Sample::first_morning();
		MapState& farm = state.map_state("farm");
		work_the_land(farm, season);
		const auto def = Maps::get_def("farm");
		View view;
		view.size = wanted.size;
		Sky sky(view);
		MapView& map = view.scene.add<MapView>(def);
		map.add<ObjectLayer>(farm).update();
		map.update_lawn(farm);
		map.light(view.values);
		sky.enter(*def, from_text<Weather>(wanted.text("weather")).value_or(Weather::sun), season);
		sky.apply(int64_t(wanted.number("time", 1200)));
		vec2 at(21, 24);
		std::sscanf(wanted.text("at").c_str(), "%f,%f", &at.x, &at.y);
		const vec3 focus(at.x, 0, at.y);
		Sample::aim(view.camera, focus, wanted.number("tiles", 13.5f));
		sky.follow(focus, focus);
		view.time = 20;
		view.draw();
		return view.read();
	});
