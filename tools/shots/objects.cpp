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
	map.add<ObjectLayer>(state, nullptr, def);
	map.update_lawn(state), map.light_things(state), map.update_lamps();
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

static const Shot yard("yard",
	"things=craftable|furniture|decor time=1000 season=spring tiles=13.5 x=24 z=24: all of them, set down on the farm",
	[](const Wanted& wanted) {
		MapState state;
		const std::string sort = wanted.text("things", "craftable");
		Sample::furnish(state, from_text<Category>(sort).value_or(Category::craftable), {15, 19}, 2);
		return draw(wanted, wanted.size, Maps::get_def("farm"), state, {24.5f, 23});
	});

static const Shot home("home", "time=2100 tiles=11 x=8.5 z=5.5: a furnished farmhouse", [](const Wanted& wanted) {
	struct Piece {
		Tile at;
		const char* id;
	};
	constexpr Piece pieces[] = {{{1, 1}, "floor_lamp"}, {{5, 1}, "landscape_painting"}, {{8, 1}, "wall_shelf"},
		{{12, 1}, "wall_clock"}, {{15, 1}, "star_painting"}, {{1, 3}, "dresser"}, {{1, 5}, "table_lamp"},
		{{4, 4}, "red_armchair"}, {{3, 6}, "green_sofa"}, {{12, 4}, "aquarium"}, {{15, 4}, "globe"},
		{{6, 8}, "candles"}, {{9, 7}, "round_rug"}, {{12, 7}, "wood_table"}, {{14, 7}, "oak_chair"},
		{{15, 8}, "large_plant"}, {{3, 8}, "flower_painting"}};
	MapState state;
	for (const Piece& piece: pieces) state.objects.set(piece.at, Placed{.id = piece.id});
	return draw(wanted, wanted.size, Maps::get_def("farmhouse", {.house = 1}), state, {8.5f, 5.5f});
});

static const Shot caves("caves", "tiles=12.5 (size is that of one picture)", [](const Wanted& wanted) {
	std::vector<Picture> pictures;
	for (const char* zone: {"earth", "frost", "lava", "fungal", "ruins", "abyss"})
		pictures.push_back(draw(wanted, wanted.size, std::make_shared<MapDef>(Sample::cave(zone)), {}, {10, 6}));
	return sheet(pictures, 2);
});
