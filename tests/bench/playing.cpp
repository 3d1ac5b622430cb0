// The whole game at work: somebody walks across the map while the interface stands over it.
#include "engine/gl.h"
#include "engine/graphics.h"
#include "game/farm_game.h"
#include "game/words.h"

#include <ctime>

#include "bench.h"
#include "frames.h"

static double walk(const char* map, Tile from) {
	FarmGame* game = nullptr;
	connect_words();
	if (!App::open({"bench", {1920, 1080}}, [&] {
			auto made = std::make_unique<FarmGame>(Device{});
			game = made.get();
			return made;
		}))
		return NAN;
	game->new_game({.name = "Mina"});
	App::step(0.25, false);
	game->start(game->warp_to(map, from));
	for (int i = 0; i < 90; ++i) App::step(1.0 / 60, i % 10 == 0);
	glFinish();
	silence(true);
	std::vector<double> times;
	for (int run = 0; run < 9; ++run) {
		Input::send({.kind = Event::key_down, .key = run % 2 ? Key::a : Key::d});
		const std::clock_t start = std::clock();
		for (int i = 0; i < 60; ++i) game->frame(1.0 / 60), game->draw();
		times.push_back(double(std::clock() - start) * 1000 / CLOCKS_PER_SEC / 60);
		Input::send({.kind = Event::key_up, .key = run % 2 ? Key::a : Key::d});
	}
	silence(false);
	App::close();
	std::nth_element(times.begin(), times.begin() + 4, times.end());
	return times[4];
}

FIGURE("playing, a walk across the farm: processor", 4, "ms") { return walk("farm", {28, 14}); }
FIGURE("playing, a walk across the town: processor", 4, "ms") { return walk("town", {20, 20}); }
