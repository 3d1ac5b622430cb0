// The farm of these pictures, after three good years.
#include "window.h"

#include "data/buildings.h"
#include "entities/scenes/scenes.h"
#include "rules/animals/herd.h"
#include "rules/farm/world_gen.h"
#include "scene/herds.h"

namespace {
// Both ends of the area are included, and whatever stood on its tiles is removed.
void bed(MapState& farm, TileArea area, std::string_view crop, int64_t behind = 0) {
	for (int row = area.from.row; row <= area.to.row; ++row)
		for (int col = area.from.col; col <= area.to.col; ++col) {
			// With `behind` at 0 every plant is full-grown, 14 of 14. At 3 the tiles alternate
			// between 11 and 10 days like a chessboard.
			const int64_t days = 14 - (behind + (col + row) % 2) * (behind > 0);
			farm.objects.erase({col, row});
			farm.soil[{col, row}] = {.wet = true, .crop = Crop{.id = std::string(crop), .grown = days, .need = 14}};
		}
}
}

void set_out(MapState& farm, std::string_view item, std::initializer_list<Tile> places) {
	for (const Tile tile: places) farm.objects.set(tile, Placed{.id = std::string(item)});
}

Look warm(Look look) {
	look.hat = Hat::beanie;
	look.shirt = "b8483a";
	return look;
}

// From the lane before the house: a path with two beds of each kind beside it, the coop at their left, the barn at their
// right, and a meadow below.
GameState lived_on(Season season) {
	// Fixed seeds, here and for rng, so that the farm starts from the same numbers in each run.
	GameState state = GameState::new_game({.name = "Mina", .farm = "Stonebrook", .pet_name = "Sausage"}, 7);
	Rng rng(5);
	state.house.level = 2;
	state.year = 3;
	state.season = season;
	for (const char* const flag: {"greenhouse", "hall_restored", "bridge_quarry"}) state.set_flag(flag);
	for (const Scene& scene: scenes()) state.set_flag("ev_" + scene.id);
	if (season == Season::winter) state.profile.look = warm(state.profile.look);
	WorldGen::populate_farm(state, rng);
	MapState& farm = state.map_state("farm");
	// Collected first and erased afterwards, because erasing while walking through the objects
	// could invalidate the loop's iterator. Grass and trees stay.
	std::vector<Tile> wild;
	for (const auto& [tile, thing]: farm.objects)
		if (!std::get_if<Grass>(&thing) && !std::get_if<Tree>(&thing)) wild.push_back(tile);
	for (const Tile tile: wild) farm.objects.erase(tile);
	// In this stretch grass and trees go as well, to make room for the beds, the path and the
	// buildings.
	for (int row = 14; row < 27; ++row)
		for (int col = 10; col < 46; ++col) farm.objects.erase({col, row});

	constexpr const char* crops[4][8] = {
		{"strawberry", "cauliflower", "tulip", "parsnip", "kale", "blue_jazz", "potato", "rhubarb"},
		{"blueberry", "melon", "tomato", "sunflower", "hot_pepper", "poppy", "poppy", "corn"},
		{"pumpkin", "corn", "cranberries", "eggplant", "sunflower", "bok_choy", "pumpkin", "yam"}, {}};
	// Winter's row holds null pointers, from which bed() must not make a string.
	if (season != Season::winter)
		for (int i = 0; i < 8; ++i) {
			// Even beds take columns 21 to 25, odd ones 28 to 32, with the path on 26 and 27
			// between them. Bed 5 starts at row 15 + 2 * 3 = 21. Each bed is two rows deep, so
			// rows 17, 20 and 23 stay free, and the scarecrow and sprinklers stand in two of them.
			const int left = i % 2 ? 28 : 21, top = 15 + i / 2 * 3;
			bed(farm, {{left, top}, {left + 4, top + 1}}, crops[size_t(season)][i], i == 5 ? 3 : 0);
		}
	for (int row = 14; row <= 26; ++row)
		for (const int col: {26, 27}) farm.floor[{col, row}] = "cobblestone_path";
	set_out(farm, "scarecrow", {{23, 17}});
	set_out(farm, "quality_sprinkler", {{30, 17}, {30, 23}});
	set_out(farm, "bee_house", {{19, 14}, {19, 15}});
	set_out(farm, "tub_o_flowers", {{25, 14}, {28, 14}});
	set_out(farm, "torch", {{25, 26}, {28, 26}});
	for (int col = 34; col <= 43; ++col) set_out(farm, "wood_fence", {{col, 26}});
	for (const Tile tile: {Tile{13, 22}, {16, 22}, {13, 25}, {16, 25}})
		farm.objects.set(tile, FruitTree{.k = tile.col == 13 ? "apple" : "cherry", .age = 200, .fruit = 3});

	// The coop has to come before the barn: graze() tells them apart by their index.
	Sample::build(state, "deluxe_coop", {12, 15});
	Sample::build(state, "deluxe_barn", {35, 15});
	for (FarmBuilding& home: state.buildings) {
		const auto& kinds = FARM_BUILDINGS[home.id].animals;
		// Nine for each house, going round its kinds; only the fifth has an age of 1.
		for (size_t i = 0; i < 9; ++i) {
			Animal& one = Herd::move_in(home, kinds.begin()[i % kinds.size()], state, rng);
			one.age = i % 5 == 4 ? 1 : 60;
			one.friendship = 950;
			one.fed = true;
		}
		home.troughs.assign(size_t(FARM_BUILDINGS[home.id].capacity), true);
	}
	return state;
}

void begin(Studio<>& one, GameState state, const When& now) {
	// The beds were planted for the season given to lived_on, and nothing here replants them, so
	// `now` should name the same one.
	state.season = now.season;
	state.day = now.day;
	state.time = now.time;
	state.weather = now.weather;
	one.game->continue_game(std::move(state));
	one.wait();
	one.play.seconds(9);  // until the morning's news are read
	// The clock has run on during those seconds, so the time is set once more, before sky and
	// people are brought in line with it.
	one.state().time = now.time;
	one.game->light_sky();
	one.people().catch_up();
}

void graze(GameState& state, std::initializer_list<vec2> coop, std::initializer_list<vec2> barn) {
	for (size_t i = 0; i < 2; ++i) {
		auto place = i == 0 ? coop.begin() : barn.begin();
		const auto end = i == 0 ? coop.end() : barn.end();
		for (Animal& one: state.buildings[i].animals) {
			// Places go to the animals in order. With three places for nine animals, the other six
			// stay as they were; places left over are ignored.
			if (place == end) break;
			one.outside = one.ready = true;  // in its wool
			one.ox = place->x;
			one.oy = place->y;
			++place;
		}
	}
}
