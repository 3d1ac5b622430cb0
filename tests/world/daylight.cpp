// Sun, moon, lightning and windows: the light of hours, weather and places.
#include "engine/app.h"
#include "maps/maps.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "painted.h"
#include "world/land/floor_light.h"
#include "world/land/landscape.h"
#include "world/sky/sky.h"

#include <doctest/doctest.h>

TEST_CASE("the sun falls through a window onto the floor before it") {
	MapDef room = painted({"WWWWWWWW", "W______W", "W______W", "W______W", "W______W", "WWWWWWWW"}, MapKind::indoor);
	const auto brightest = [&](int col) {
		const Picture floor = floor_light(Terrain(room), {});
		const int fine = floor.size.x / room.width;
		int most = 0;
		for (int y = fine; y < 5 * fine; ++y)
			for (int x = col * fine; x < (col + 1) * fine; ++x) most = std::max<int>(most, floor.at(x, y)[3]);
		return most;
	};
	CHECK(brightest(3) == 0);
	room.props.push_back({.id = "window_wall", .tile = {2, 0}, .wall = true});
	CHECK(brightest(3) > 200);
	CHECK(brightest(6) < 30);
}

TEST_CASE("the sky lights the hall through its roof, until that is repaired") {
	const auto middle = [](bool repaired) {
		MapContext context;
		context.hall = repaired;
		const auto hall = Maps::get_def("hall", context);
		const Picture floor = floor_light(Terrain(*hall), {});
		return int(floor.at(floor.size.x / 2, floor.size.y / 2)[3]);
	};
	CHECK(middle(false) > 60);
	CHECK(middle(true) == 0);
}

TEST_CASE("in the mines light has a colour, and keeps it however much there is") {
	const MapDef cave = painted(std::vector<std::string>(7, "mmmmmmm"), MapKind::mine);
	const auto share_of_green = [&](size_t pools) {
		const Picture floor =
			floor_light(Terrain(cave), std::vector<FloorLamp>(pools, {{3.5f, 0, 3.5f}, 2, 0.6f, 0, "ff8000"}));
		const uint8_t* const beside = floor.at(floor.size.x / 2 + 2, floor.size.y / 2);
		CHECK(beside[0] > 60);
		CHECK(beside[2] == 0);
		return float(beside[1]) / float(beside[0]);
	};
	CHECK(share_of_green(1) == doctest::Approx(0.5).epsilon(0.03));
	CHECK(share_of_green(12) == doctest::Approx(0.5).epsilon(0.03));
}

TEST_CASE("the light follows clock, weather and place") {
	View view;
	Sky sky(view);
	MapDef out = painted({"."}), room = painted({"_"}, MapKind::indoor), mine = painted({"m"}, MapKind::mine);
	const auto value = [&](const char* name) { return std::get<float>(*view.values.get(name)); };
	const struct {
		const MapDef& map;
		Weather weather;
		Season season;
		int64_t time;
		float night, lamps;
		bool rain, fireflies;
	} cases[] = {
		{out, Weather::sun, Season::spring, 600, 0.2667f, 0.0405f, false, false},
		{out, Weather::sun, Season::spring, 1200, 0, 0, false, false},
		{out, Weather::sun, Season::spring, 1930, 0.4667f, 0.481f, false, false},
		{out, Weather::sun, Season::summer, 2030, 0.9f, 1, false, true},
		{out, Weather::sun, Season::fall, 2300, 1, 1, false, false},
		{out, Weather::rain, Season::summer, 2530, 1, 1, true, false},
		{out, Weather::rain, Season::summer, 1200, 0, 0, true, false},
		{out, Weather::storm, Season::fall, 1830, 0.0667f, 0.75f, true, false},
		{out, Weather::storm, Season::spring, 1400, 0, 0.05f, true, false},
		{room, Weather::rain, Season::summer, 1200, 0, 0.35f, false, false},
		{room, Weather::sun, Season::summer, 2400, 1, 1.5f, false, false},
		{mine, Weather::storm, Season::winter, 1200, 0.7f, 0, false, false},
	};
	for (const auto& one: cases) {
		CAPTURE(&one - cases);
		sky.enter(one.map, one.weather, one.season);
		sky.apply(one.time);
		for (int i = 0; i < 20; ++i) sky.step(0.05f);
		CHECK(value("night") == doctest::Approx(one.night).epsilon(0.001));
		CHECK(value("lamp_glow") == doctest::Approx(one.lamps).epsilon(0.01));
		CHECK((static_cast<Particles*>(view.scene.find("rain"))->size() > 0) == one.rain);
		const auto& motes = *static_cast<Particles*>(view.scene.find("motes"));
		CHECK((motes.emitting && motes.way.count == 24) == one.fireflies);
		CHECK((view.lamp.energy > 0) == (one.map.kind == MapKind::mine || (&one.map == &out && one.night > 0.4f)));
	}
}

TEST_CASE("lamps are lit at dusk, in winter early, and on wet mornings until about eight") {
	View view;
	Sky sky(view);
	const MapDef map = painted({"."});
	const auto value = [&](const char* name) { return std::get<float>(*view.values.get(name)); };
	const struct {
		Weather weather;
		Season season;
		int64_t time;
		bool lit;
	} cases[] = {
		{Weather::sun, Season::spring, 700, false},
		{Weather::sun, Season::summer, 1730, false},
		{Weather::sun, Season::summer, 1900, true},
		{Weather::sun, Season::winter, 1600, false},
		{Weather::sun, Season::winter, 1730, true},
		{Weather::rain, Season::spring, 730, true},
		{Weather::rain, Season::spring, 930, false},
	};
	for (const auto& one: cases) {
		CAPTURE(&one - cases);
		sky.enter(map, one.weather, one.season);
		sky.apply(one.time);
		CHECK((std::max(value("lamp_glow"), value("kindled")) > 0.2f) == one.lit);
	}
}

TEST_CASE("a lit window lays its light before the house") {
	const MapDef land = painted(std::vector<std::string>(12, "............"));
	const Terrain terrain(land);
	const Picture floor = floor_light(terrain, {{.at = {6, 0, 5}, .radius = 1.7f, .strength = 0.6f, .window = true}});
	const auto light = [&](vec2 at) {
		const int fine = floor.size.x / (land.width + 2 * terrain.skirt);
		const ivec2 point((at + float(terrain.skirt)) * float(fine));
		return int(floor.at(point.x, point.y)[0]);
	};
	CHECK(light({6, 6.5f}) > 2 * light({6, 3.5f}));
	CHECK(light({6, 6.5f}) > 2 * light({7.5f, 5}));
	CHECK(light({6, 10}) == 0);
}

TEST_CASE("light flows from one time of the clock to the next, and is there at once after a leap") {
	View view;
	Sky sky(view);
	const MapDef map = painted({"."});
	const auto night = [&] { return std::get<float>(*view.values.get("night")); };
	sky.enter(map, Weather::sun, Season::summer);
	sky.apply(1900);
	const float seven = night();
	sky.apply(1910);
	CHECK(night() == seven);
	sky.step(3.5f);
	const float between = night();
	CHECK(between > seven);
	for (int i = 0; i < 10; ++i) sky.step(1);
	const float ten_past = night();
	CHECK(ten_past > between);
	sky.apply(2400);
	CHECK(night() == 1);
	sky.enter(map, Weather::sun, Season::summer);
	sky.apply(1910);
	CHECK(night() == ten_past);
}

TEST_CASE("a low sun is kept off behind trees, and pond, sea and ways are told apart") {
	std::vector<std::string> rows(14, std::string(30, '.'));
	rows[9][7] = 'T';
	rows[2][16] = '~';
	rows[7][24] = 'w';
	rows[11].replace(1, 3, "===");
	rows[12] = rows[13] = rows[11];
	const MapDef def = painted(std::move(rows));
	const Terrain terrain(def);
	const Picture picture = landscape(terrain);
	const auto at = [&](vec2 place) {
		const ivec2 point((place + float(terrain.skirt)) /
						  vec2(def.width + 2 * terrain.skirt, def.height + 2 * terrain.skirt) * vec2(picture.size));
		const uint8_t* shown = picture.at(point.x, point.y);
		return vec4(shown[0], shown[1], shown[2], shown[3]) / 255.f;
	};
	View view;
	Sky sky(view);
	sky.enter(def, Weather::sun, Season::spring);
	sky.apply(1800);
	sky.step(60);
	const vec2 along = glm::normalize(vec2(view.sun.direction.x, view.sun.direction.z)), tree(7.5f, 9.5f);
	CHECK(at(tree + 4.f * along).x > 0.3f);
	CHECK(at(tree - 4.f * along).x == 0);
	CHECK(at(tree + 12.f * along).x == 0);
	CHECK(at({16.5f, 2.5f}).y == 1);
	CHECK(at({18.5f, 2.5f}).y == doctest::Approx(0.6f).epsilon(0.15));
	CHECK(at({16.5f, 2.5f}).z == 0);
	CHECK(at({24.5f, 7.5f}).z == 1);
	CHECK(at({24.5f, 12.8f}).z == 0);
	CHECK(at({2.5f, 12.5f}).w == 0);
	CHECK(at(tree).w == 1);
}

TEST_CASE("lightning strikes in storms, and lights up the land for a moment") {
	View view;
	Sky sky(view);
	int strikes = 0;
	const Listener heard = sky.thunder.listen([&] { ++strikes; });
	const MapDef map = painted({"."});
	sky.enter(map, Weather::storm, Season::summer);
	sky.apply(1200);
	const float calm = view.sun.energy;
	sky.step(4.9f);
	CHECK(strikes == 0);
	sky.step(0.2f);
	CHECK(strikes == 1);
	CHECK(view.sun.energy > calm + 1);
	for (int i = 0; i < 10; ++i) sky.step(0.04f);
	CHECK(view.sun.energy == doctest::Approx(calm).epsilon(0.01));
	for (int i = 0; i < 1000; ++i) sky.step(0.1f);
	CHECK((strikes >= 7 && strikes <= 17));
}

TEST_CASE("the window of a room is as bright as the day, and moonlit at night") {
	open_window();
	{
		View view;
		view.size = {64, 64};
		Sky sky(view);
		const MapDef room = painted({"_"}, MapKind::indoor);
		view.scene.add<Shape>("window", ModelCache::prop("window_wall"), KitMaterial::shared());
		const vec3 pane(0.2f, 1.75f, -0.46f);
		view.camera = {pane + vec3(0, 0, 9), pane, 30, 0.2f, 1, 40};
		const auto brightness = [&](int64_t time) {
			sky.enter(room, Weather::sun, Season::spring);
			sky.apply(time);
			view.draw();
			const Picture picture = view.read();
			const uint8_t* middle = picture.at(32, 32);
			return middle[0] + middle[1] + middle[2];
		};
		CHECK(brightness(1200) > 600);
		CHECK(brightness(2400) < 400);
		CHECK(brightness(2400) > 100);
	}
	App::close();
}
