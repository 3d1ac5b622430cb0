#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"
#include "game/words.h"
#include "stages/front.h"

#include <ctime>

#include "bench.h"
#include "frames.h"

namespace {
// With a full bag, and told of a change in every frame.
double measure(int* calls = nullptr) {
	Front* front = nullptr;
	connect_words();
	if (!App::open({"bench", {1920, 1080}}, Front::made(front))) return NAN;
	front->play();
	for (Slot& slot: front->game.state->inventory)
		if (!slot) slot = Stack{"parsnip", 12, 1};
	front->ui.widgets.page.children().back()->visible = false;  // the meadow behind it
	for (int i = 0; i < 60; ++i) App::step(1.0 / 60);
	if (calls) *calls = Graphics::counts().calls;
	glFinish();
	silence(true);
	std::vector<double> times;
	for (int run = 0; run < 9; ++run) {
		const std::clock_t start = std::clock();
		for (int i = 0; i < 60; ++i) {
			front->ui.refresh();
			front->frame(1.0 / 60);
			front->draw();
		}
		times.push_back(double(std::clock() - start) * 1000 / CLOCKS_PER_SEC / 60);
	}
	silence(false);
	App::close();
	std::sort(times.begin(), times.end());
	return times[times.size() / 2];
}
}

FIGURE("HUD: a frame", 0.3, "ms") { return measure(); }
FIGURE("HUD: drawing calls", 40, "") {
	int calls = 0;
	measure(&calls);
	return calls;
}
