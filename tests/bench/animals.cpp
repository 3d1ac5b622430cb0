// A full farm: thirty-six animals outside, as they live, while somebody stands among them.
#include "entities/animals/animals.h"
#include "engine/app.h"
#include "game/farm_game.h"
#include "game/words.h"
#include "stages/herds.h"

#include "bench.h"

namespace {
struct Meadow {
	FarmGame* game = nullptr;
	Meadow() {
		connect_words();
		App::open({"bench", {1280, 720}}, [this] {
			auto made = std::make_unique<FarmGame>(Device{});
			game = made.get();
			return made;
		});
		GameState state = Sample::herd("deluxe_", 12);
		Sample::build(state, "deluxe_coop", {38, 22});
		state.buildings[2].animals = state.buildings[0].animals;
		state.location = {.map = "farm", .tile = Tile{27, 13}};
		state.time = 850;
		game->continue_game(std::move(state));
		while (game->holds) App::step(0.1, false);
		game->ten_minutes();
		for (int i = 0; i < 200; ++i) App::step(0.1, false);
	}
	~Meadow() { App::close(); }
};
}

FIGURE("animals, a frame with thirty-six outside", 0.6, "ms") {
	Meadow farm;
	const auto& herd = dynamic_cast<AnimalsModule&>(farm.game->ask<Animals>()).herd();
	if (herd.size() != 36) return NAN;  // somebody found no room
	return milliseconds(300, [&] { Hooks::frame(*farm.game, 1 / 60.f); });
}
FIGURE("animals, all of them called home at once", 4, "ms") {
	Meadow farm;
	farm.game->state->time = 1650;
	return milliseconds(1, [&] { farm.game->ten_minutes(); });
}
