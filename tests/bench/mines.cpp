// The mines in the running game: floors are built when somebody comes.
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "game/farm_game.h"

#include "bench.h"
#include "frames.h"

// To the end of the first frame, with all that is seen for the first time: the slowest of one floor in each zone.
static double entering() {
	FarmGame* const game = open_game();
	if (!game) return NAN;
	game->start(game->warp_to("mine_entrance", {-1, -1}));
	for (int i = 0; i < 90; ++i) App::step(1.0 / 60, i % 10 == 0);  // the program's first pictures are another matter
	silence(true);
	double slowest = 0;
	for (const int floor: {5, 25, 45, 65, 85, 105})
		slowest = std::max(slowest, milliseconds(1, [&] {
			game->start(game->warp_to(fmt::format("mine_{}", floor), {-1, -1}, {0, 1}, true));
			Graphics::new_frame();
			game->frame(1.0 / 60);
			game->draw();
			glFinish();
		}));
	silence(false);
	const bool arrived = game->here && game->here->map_id == "mine_105";
	App::close();
	return arrived ? slowest : NAN;
}

FIGURE("mines, entering a floor", 300, "ms") { return entering(); }
