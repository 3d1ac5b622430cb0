#include "stages/farm.h"

#include "base/rng.h"
#include "rules/farm/world_gen.h"

GameState Sample::first_morning() {
	GameState state = GameState::new_game({.name = "Mina", .pet_name = "Rex"}, 5);
	Rng rng(5);
	WorldGen::populate_farm(state, rng);
	return state;
}

void Sample::furnish(MapState& map, Category sort, Tile from, int apart) {
	int i = 0;
	for (const Item& item: ITEMS) {
		if (item.cat != sort || (item.place == Place::nowhere && item.surface.empty()) || item.path) continue;
		map.objects.set(from + Tile{i % 10 * apart, i / 10 * apart}, Placed{.id = std::string(item.id)});
		++i;
	}
}
