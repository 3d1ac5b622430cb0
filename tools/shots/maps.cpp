#include "passers_by.h"
#include "shot.h"

#include "data/coverings.h"
#include "data/db.h"
#include "engine/drawing/mesh_kit.h"
#include "engine/text/sign.h"
#include "models/kit_material.h"
#include "rules/mines/floor.h"
#include "stages/sample.h"
#include "stages/visit.h"
#include "world/effects/mine_effects.h"

#include <sstream>

static constexpr const char* OPTIONS = "id=farm at=COL,ROW time=1200 season=spring|summer|fall|winter "
									   "weather=sun|rain|storm|wind|snow tiles=13.5 house=0..2 "
									   "people=1 signs=0 (without words) bridge=1 (to the quarry) hall=1 (restored) "
									   "eye=X,Y,Z (then it looks from there) fov=40";

namespace {
struct Moment {
	Weather weather = Weather::sun;
	Season season = Season::spring;
	int64_t time = 1200;
	vec3 focus{0};
	float tiles = 13.5f, fov = 40;
	vec3 eye{0};
};

Picture draw(View& view, Visit& visit, const Moment& moment) {
	visit.set(moment.weather, moment.season, moment.time);
	Sample::aim(view.camera, moment.focus, moment.tiles);
	if (moment.eye != vec3(0))
		view.camera = {.position = moment.eye, .target = moment.focus, .fov = moment.fov, .near = 0.3f, .far = 300};
	visit.sky.follow(moment.focus, moment.focus);
	// No two pictures show the same drops, clouds and waves.
	const int chance = int(moment.time / 10 * 7 + int64_t(moment.focus.x * 13 + moment.focus.z * 5)) % 97;
	for (int i = 0; i < 100 + chance; ++i) visit.sky.step(0.05f);
	visit.sky.flash = 0;
	visit.sky.step(0);
	view.time = 20 + 3.7f * float(chance);
	view.draw();
	return view.read();
}

struct Looked {
	Looked(const Wanted& wanted, const std::string& id)
		: visit(view, id,
			  {.house = int64_t(wanted.number("house", 0)),
				  .hall = wanted.number("hall", 0) > 0,
				  .bridge_quarry = wanted.number("bridge", 0) > 0}) {
		view.size = wanted.size;
		moment.focus = visit.middle;
		std::sscanf(wanted.text("at").c_str(), "%f,%f", &moment.focus.x, &moment.focus.z);
		std::sscanf(wanted.text("eye").c_str(), "%f,%f,%f", &moment.eye.x, &moment.eye.y, &moment.eye.z);
		moment.fov = wanted.number("fov", 40);
		moment.time = int64_t(wanted.number("time", 1200));
		moment.season = from_text<Season>(wanted.text("season")).value_or(Season::spring);
		moment.weather = from_text<Weather>(wanted.text("weather")).value_or(Weather::sun);
		moment.tiles = wanted.number("tiles", 13.5f);
		if (wanted.number("signs", 1) == 0)
			for (const auto& thing: visit.map->children())
				if (Object* const words = thing->find("sign")) words->visible = false;
		if (wanted.number("people", 0) == 0) return;
		for (const float side: {-1.6f, 0.6f})
			Sample::person(view.scene, moment.focus + vec3(side, 0, 0.3f), side * 0.6f);
		view.values.set("reveal_at", vec4(moment.focus + vec3(0.6f, 0.85f, 0.3f), 1));
	}
	Picture draw() { return ::draw(view, visit, moment); }

	View view;
	Visit visit;
	Moment moment;
};
}

static const Shot map("map", OPTIONS, [](const Wanted& wanted) {
	Maps::set_mine_generator(MineGen::build);
	return Looked(wanted, wanted.text("id", "farm")).draw();
});

// Morning, noon, dusk and night across, the seasons down.
static const Shot year(
	"year", "id=farm at=COL,ROW tiles=13.5 house=0..2 (size is that of one picture)", [](const Wanted& wanted) {
		Looked looked(wanted, wanted.text("id", "farm"));
		std::vector<Picture> pictures;
		for (const Season season: {Season::spring, Season::summer, Season::fall, Season::winter})
			for (const int64_t time: {600, 1200, 1930, 2300}) {
				looked.moment.season = season;
				looked.moment.time = time;
				pictures.push_back(looked.draw());
			}
		return sheet(pictures, 4);
	});

// Rain, snow and storm across, by day and in the evening.
static const Shot weather(
	"weather", "id=town at=COL,ROW tiles=13.5 (size is that of one picture)", [](const Wanted& wanted) {
		Looked looked(wanted, wanted.text("id", "town"));
		std::vector<Picture> pictures;
		for (const int64_t time: {1200, 1930})
			for (const Weather one: {Weather::rain, Weather::snow, Weather::storm}) {
				looked.moment.weather = one;
				looked.moment.time = time;
				looked.moment.season = one == Weather::snow ? Season::winter : Season::summer;
				pictures.push_back(looked.draw());
			}
		return sheet(pictures, 3);
	});

namespace {
struct Sight {
	std::string map;
	float x, z;
	Season season;
	int64_t time;
	Weather weather = Weather::sun;
	bool people = false;
};

Picture draw(const Wanted& wanted, const Sight& sight) {
	Looked looked(wanted, sight.map);
	looked.moment.focus = {sight.x, 0, sight.z};
	if (sight.people) {
		GameState& state = looked.visit.state;
		state.season = sight.season;
		state.weather = sight.weather;
		state.time = sight.time;
		state.day = 9;
		looked.moment.focus = add_passers_by(looked.view, looked.visit, {int(sight.x), int(sight.z)});
		looked.view.values.set("reveal_at", vec4(looked.moment.focus + vec3(0, 0.85f, 0), 1));
	}
	looked.moment.season = sight.season;
	looked.moment.time = sight.time;
	looked.moment.weather = sight.weather;
	return looked.draw();
}
}

// Where an hour, a season or a weather shows best; or places of one's own, to be seen side by side.
static const char* const SIGHTS = "town:31:24:summer:2200 forest:30.5:28:spring:700 mountain:30:19:spring:1000 "
								  "farm:46:9.5:summer:1400:storm beach:31:21:summer:1200 town:31:24:fall:1800 "
								  "farm:28:12:winter:1600:snow forest:16:20:spring:600";

static const Shot sights("sights", "of=\"MAP:COL:ROW:SEASON:TIME:WEATHER ...\" columns=2 (size is that of one picture)",
	[](const Wanted& wanted) {
		std::vector<Picture> pictures;
		std::istringstream all(wanted.text("of", SIGHTS));
		for (std::string one; all >> one;) {
			std::vector<std::string> part;
			std::istringstream parts(one);
			for (std::string word; std::getline(parts, word, ':');) part.push_back(word);
			part.resize(6);
			pictures.push_back(
				draw(wanted, {part[0], std::strtof(part[1].c_str(), nullptr), std::strtof(part[2].c_str(), nullptr),
								 from_text<Season>(part[3]).value_or(Season::spring), std::atoi(part[4].c_str()),
								 from_text<Weather>(part[5]).value_or(Weather::sun), true}));
		}
		return sheet(pictures, int(wanted.number("columns", 2)));
	});

// By lot, so that nobody can tell beforehand what must look good. What is drawn is printed.
static const Shot lot("lot", "seed=1 count=16 columns=4 (size is that of one picture)", [](const Wanted& wanted) {
	Rng rng{uint64_t(wanted.number("seed", 1))};
	constexpr Weather winter[] = {Weather::sun, Weather::snow},
					  other[] = {Weather::sun, Weather::sun, Weather::rain, Weather::wind, Weather::storm};
	constexpr int64_t times[] = {600, 730, 900, 1030, 1200, 1400, 1600, 1730, 1830, 1930, 2030, 2200, 2400};
	std::vector<Picture> pictures;
	for (int i = 0; i < int(wanted.number("count", 16)); ++i) {
		const std::string_view id = Maps::IDS[rng.whole(0, 4)];
		const auto def = Maps::get_def(id);
		const Tile at = std::next(def->anchors.begin(), rng.whole(0, int64_t(def->anchors.size()) - 1))->second;
		const Season season = Season(rng.whole(0, 3));
		const Weather weather = season == Season::winter ? rng.pick(winter) : rng.pick(other);
		const Sight sight{std::string(id), float(at.col) + 0.5f, float(at.row), season, rng.pick(times), weather, true};
		std::printf("%d: %s %d,%d %s %s %d\n", i + 1, sight.map.c_str(), at.col, at.row, to_text(season).data(),
			to_text(weather).data(), int(sight.time));
		pictures.push_back(draw(wanted, sight));
	}
	return sheet(pictures, int(wanted.number("columns", 4)));
});

static const Shot rooms("rooms", "time=1200 (size is that of one picture)", [](const Wanted& wanted) {
	std::vector<Picture> pictures;
	for (const std::string_view id: Maps::IDS) {
		if (Maps::is_outdoor(id)) continue;
		Looked looked(wanted, std::string(id));
		looked.moment.tiles = std::max(13.5f, float(looked.visit.def->height) * 0.85f);
		pictures.push_back(looked.draw());
	}
	return sheet(pictures, 4);
});

static const Shot coverings("coverings",
	"house=0..2 only=1..8 time=1200 tiles=13.5: each wallpaper with the flooring of its number (size is that of one "
	"picture)",
	[](const Wanted& wanted) {
		Looked looked(wanted, "farmhouse");
		const int only = int(wanted.number("only", 0));
		std::vector<Picture> pictures;
		for (int i = 1; i <= 8; ++i) {
			if (only && i != only) continue;
			const Item &paper = DB::item(fmt::format("wallpaper_{}", i)),
					   &floor = DB::item(fmt::format("flooring_{}", i));
			looked.visit.map->restyle({Coverings::colour(paper), Coverings::colour(floor)});
			pictures.push_back(looked.draw());
		}
		return sheet(pictures, only ? 1 : 4);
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
	View view;
	view.size = wanted.size;
	Sky sky(view);
	MapDef plain;
	plain.id = "surfaces";
	plain.width = 24;
	plain.height = 16;
	plain.rows.assign(16, std::string(24, '='));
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
			TextSign& label = shape.add<TextSign>("name", one.name, TextStyle{.size = 36}, Ink{"fff4d8", "4a3222", 2});
			label.position = {0, 0.1f, 1.2f};
			label.faces_camera = true;
		}
	sky.enter(plain, from_text<Weather>(wanted.text("weather")).value_or(Weather::sun),
		from_text<Season>(wanted.text("season")).value_or(Season::spring));
	sky.apply(int64_t(wanted.number("time", 1200)));
	Sample::aim(view.camera, {12, 0, 7.6f}, 8.6f);
	view.draw();
	return view.read();
});

// What is drawn flat on the ground: the chosen tile, and warnings.
static const Shot flat("flat", "time=1200 season=spring|summer|fall|winter weather=sun|snow", [](const Wanted& wanted) {
	Looked looked(wanted, "town");
	float x = looked.visit.middle.x - 4.5f;
	const auto lay = [&](Shape& shape) {
		shape.position = {x, 0, looked.visit.middle.z + 3};
		x += 2.2f;
	};
	for (const Colour tint: {Colour(1, 1, 1, 0.9f), Colour(0.55f, 1, 0.65f, 0.9f)}) {
		auto material = std::make_shared<Material>("cursor", Blend::over);
		material->set("tint", tint);
		const auto square = std::make_shared<Model>([](MeshKit& kit) {
			const float half = 0.52f, y = 0.04f;
			kit.quad({-half, y, half}, {half, y, half}, {half, y, -half}, {-half, y, -half}, {});
		});
		lay(looked.view.scene.add<Shape>("cursor", square, material, false));
	}
	for (const Colour colour: {Mark::DANGER, Mark::POISON, Mark::FROST}) {
		Mark& mark = looked.view.scene.add<Mark>(1.f, colour);
		mark.fill(0.5f);
		lay(mark);
	}
	looked.moment.focus.z += 3;
	looked.moment.tiles = 7;
	return looked.draw();
});
