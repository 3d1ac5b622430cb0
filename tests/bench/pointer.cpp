// What the hand looks for in each frame, while the mouse moves.
#include "engine/app.h"
#include "engine/window.h"
#include "game/farm_game.h"
#include "rules/farm/farm_rules.h"

#include "bench.h"
#include "frames.h"

// The dearest place of the picture, amid ripe corn, chests and kegs.
FIGURE("playing, finding the thing under the pointer", 0.1, "ms") {
	FarmGame* const game = open_game();
	if (!game) return NAN;
	constexpr Tile MIDDLE{28, 22};
	MapState& farm = game->state->map_state("farm");
	for (int row = -8; row < 8; ++row)
		for (int col = -12; col < 12; ++col) {
			const Tile tile = MIDDLE + Tile{col, row};
			farm.objects.erase(tile);
			if (col % 3 == 0) farm.objects.set(tile, Placed{.id = row % 2 ? "chest" : "keg"});
			else farm.soil.set(tile, Soil{.crop = Crop{.id = "corn", .grown = 14, .need = 14}});
		}
	game->start(game->warp_to("farm", MIDDLE));
	for (int i = 0; i < 90; ++i) App::step(1.0 / 60, i % 10 == 0);
	const vec2 window(Window::size());
	double slowest = 0;
	int found = 0;
	for (float y = 0.1f; y < 1; y += 0.2f)
		for (float x = 0.1f; x < 1; x += 0.2f)
			slowest = std::max(slowest, milliseconds(50, [&] {
				if (SeenThing::at(*game, vec2(x, y) * window)) ++found;
			}));
	App::close();
	return found > 0 ? slowest : NAN;
}
