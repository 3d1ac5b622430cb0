// The whole game at work: somebody walks across the map while the interface stands over it.
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "game/farm_game.h"

#include <ctime>

#include "bench.h"
#include "frames.h"

namespace {
struct Walk {
	double slowest = NAN;  // milliseconds of a frame, over the slowest second
	int calls = 0;         // of the fullest frame
};

// Eastwards along the way that leads through the whole map.
Walk walk(const char* map, Tile from) {
	FarmGame* const game = open_game();
	if (!game) return {};
	game->start(game->warp_to(map, from));
	for (int i = 0; i < 90; ++i) App::step(1.0 / 60, i % 10 == 0);
	glFinish();
	silence(true);
	Walk cost{0};
	Input::send({.kind = Event::key_down, .key = Key::d});
	for (int second = 0; second < 9; ++second) {
		const std::clock_t start = std::clock();
		for (int i = 0; i < 60; ++i) {
			Graphics::new_frame();
			game->frame(1.0 / 60);
			game->draw();
			cost.calls = std::max(cost.calls, int(Graphics::counts().calls));
		}
		cost.slowest = std::max(cost.slowest, double(std::clock() - start) * 1000 / CLOCKS_PER_SEC / 60);
	}
	silence(false);
	const bool arrived = game->here->map_id == map && game->player.tile().col > from.col + 35;
	App::close();
	return arrived ? cost : Walk{};
}
const Walk& farm() {
	static const Walk cost = walk("farm", {13, 13});
	return cost;
}
const Walk& town() {
	static const Walk cost = walk("town", {4, 20});
	return cost;
}
}

FIGURE("playing, a walk across the farm: processor", 4, "ms") { return farm().slowest; }
FIGURE("playing, a walk across the farm: calls", 290, "") { return farm().calls; }
FIGURE("playing, a walk across the town: processor", 4, "ms") { return town().slowest; }
FIGURE("playing, a walk across the town: calls", 290, "") { return town().calls; }
