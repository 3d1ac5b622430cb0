#include "stages/widgets.h"
#include "engine/drawing/gl.h"
#include "engine/drawing/graphics.h"

#include <fmt/format.h>

#include <ctime>

#include "bench.h"
#include "frames.h"

using namespace UI;

namespace {
// 500 widgets: a window with a list of cards, as a shop or the recipes have it.
struct Shop : Program {
	Tasks tasks;
	Interface ui{tasks};
	std::vector<Label*> counts;
	bool busy = false;
	int frames = 0;

	Shop() {
		ui.scale = 1.5f;
		auto& grid = ui.page.add<Panel>().add<Scroll>().add<Grid>(6);
		for (int i = 0; i < 99; ++i) {
			auto& row = grid.add<Button>().growing().add<Row>();
			auto& words = row.add<Column>(1).growing();
			words.add<Label>(fmt::format("Seeds of kind {}", i), bold(16)).lines(1);
			counts.push_back(&row.add<Label>("20"));
		}
	}
	void frame(double seconds) override {
		if (busy) {
			ui.page.opacity = 0.9f + 0.01f * float(++frames % 7);
			for (size_t i = 0; i < counts.size(); i += 4) counts[i]->text = fmt::format("{}", frames + int(i));
		}
		ui.frame(seconds);
	}
	void draw() override { ui.draw(); }
};

double measure(bool busy, int* calls = nullptr) {
	Shop* shop = nullptr;
	if (!App::open({"bench", {1920, 1080}}, [&] {
			auto made = std::make_unique<Shop>();
			shop = made.get();
			return made;
		}))
		return NAN;
	shop->busy = busy;
	for (int i = 0; i < 60; ++i) App::step(1.0 / 60);
	if (calls) *calls = Graphics::counts().calls;
	glFinish();  // where the processor draws, it may still be at it
	silence(true);
	// Processor time: what else the machine does shall not count.
	std::vector<double> times;
	for (int run = 0; run < 9; ++run) {
		const std::clock_t start = std::clock();
		for (int i = 0; i < 60; ++i) {
			shop->frame(1.0 / 60);
			shop->draw();
		}
		times.push_back(double(std::clock() - start) * 1000 / CLOCKS_PER_SEC / 60);
	}
	silence(false);
	App::close();
	std::sort(times.begin(), times.end());
	return times[times.size() / 2];
}
}

FIGURE("widgets: 500 that change, laid out and drawn", 1, "ms") { return measure(true); }
FIGURE("widgets: 500 that rest", 0.3, "ms") { return measure(false); }
FIGURE("widgets: drawing calls of 500", 40, "") {
	int calls = 0;
	measure(false, &calls);
	return calls;
}
