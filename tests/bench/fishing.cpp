#include "engine/drawing/graphics.h"
#include "entities/fishing/reel_panel.h"
#include "game/words.h"
#include "stages/front.h"

#include "bench.h"
#include "frames.h"

#include <ctime>

// The reel over an empty window, with a chest in the water and drops in the air.
template <class Measure> static double reel(Measure measure) {
	Front* front = nullptr;
	connect_words();
	if (!App::open({"bench", {1920, 1080}}, Front::made(front))) return NAN;
	front->play();
	const Hold alone = front->ui.hud_away.hold("reel");
	const Hooked fish{.id = "pike", .difficulty = 60, .legendary = true};
	Fight fight(fish, {.tutorial = true, .treasure = true}, 3);
	const Ref<UI::Widget> layer = front->ui.add_layer({});
	ReelPanel& panel = layer->add<ReelPanel>(front->game, fight, fish);
	const auto pass = [&] {
		fight.advance(1 / 60., int(fight.clock * 3) % 2);
		panel.advance(1 / 60.f);
	};
	for (int i = 0; i < 240; ++i) pass(), App::step(1 / 60., i % 20 == 0);
	const double measured = measure(*front, pass);
	App::close();
	return measured;
}

FIGURE("fishing: drawing calls of the reel", 40, "") {
	return reel([](Front&, auto&) {
		App::step(1 / 60.);
		return double(Graphics::counts().calls);
	});
}

FIGURE("fishing: the reel for a frame", 0.5, "ms") {
	return reel([](Front& front, auto& pass) {
		silence(true);
		const std::clock_t start = std::clock();
		constexpr int FRAMES = 300;
		for (int i = 0; i < FRAMES; ++i) pass(), front.frame(1 / 60.), front.draw();
		silence(false);
		return double(std::clock() - start) * 1000 / CLOCKS_PER_SEC / FRAMES;
	});
}
