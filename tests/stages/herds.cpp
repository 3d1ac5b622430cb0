#include "stages/herds.h"

#include "data/buildings.h"
#include "rules/animals/carpentry.h"
#include "rules/animals/herd.h"
#include "rules/farm/world_gen.h"

void Sample::build(GameState& state, std::string_view building, Tile corner) {
	MapObjects& land = state.map_state("farm").objects;
	for (int row = -1; row < 8; ++row)
		for (int col = -2; col < 10; ++col) {
			MapObject* const thing = land.find(corner + Tile{col, row});
			if (!std::get_if<Grass>(thing)) land.erase(corner + Tile{col, row});
		}
	Carpentry::finish(state, {.building = std::string(building), .x = corner.col, .y = corner.row});
}

GameState Sample::herd(std::string_view size, size_t each, std::string_view care) {
	GameState state = GameState::new_game({.name = "Mina", .farm = "Stonebrook", .pet_name = "Sausage"}, 7);
	Rng rng(5);
	WorldGen::populate_farm(state, rng);
	state.day = state.days_played = 5;
	build(state, fmt::format("{}coop", size), {15, 16});
	build(state, fmt::format("{}barn", size), {30, 16});
	for (FarmBuilding& home: state.buildings) {
		const auto& kinds = FARM_BUILDINGS[home.id].animals;
		for (size_t i = 0; i < each; ++i) {
			Animal& one = Herd::move_in(home, kinds.begin()[i % kinds.size()], state, rng);
			one.age = i % 5 == 4 ? 1 : 40;
			one.friendship = care == "petted" ? 950 : 0;
			one.fed = care != "hungry";
		}
		home.troughs.assign(size_t(FARM_BUILDINGS[home.id].capacity), care != "hungry");
	}
	return state;
}
