// The maps as they are played: what a frame costs there, and how long it takes to enter them.
#include "frames.h"
#include "models/model_cache.h"
#include "stages/farm.h"
#include "stages/sample.h"
#include "stages/visit.h"

#include "bench.h"

namespace {
struct Place {
	const char* map;
	vec3 focus;
};
constexpr Place PLACES[] = {{"farm", {28, 0, 18}}, {"town", {28, 0, 24}}, {"forest", {28, 0, 24}},
	{"tavern", {9, 0, 6.5f}}, {"beach", {21, 0, 24}}};

const FrameCost& cost(int place) {
	static std::optional<FrameCost> known[std::size(PLACES)];
	if (!known[place]) {
		std::unique_ptr<Visit> visit;
		const Place& there = PLACES[place];
		known[place] = frame_cost([&](View& view) { visit = std::make_unique<Visit>(view, there.map); },
			{there.focus, 13.5f, {1920, 1080}}, [&](View&, int) { visit->sky.step(1 / 60.f); });
	}
	return *known[place];
}

// Every machine and light, beside the house.
const FrameCost& yard() {
	static std::optional<FrameCost> known;
	if (!known) {
		std::unique_ptr<Visit> visit;
		const auto build = [&](View& view) {
			visit = std::make_unique<Visit>(view, "farm");
			MapState& farm = visit->state.map_state("farm");
			Sample::furnish(farm, Category::craftable, {23, 16}, 1);
			visit->things->rebuild();
			visit->map->light_things(farm);
			visit->map->update_lamps();
		};
		known = frame_cost(build, {{28, 0, 18}, 13.5f, {1920, 1080}}, [&](View&, int) { visit->sky.step(1 / 60.f); });
	}
	return *known;
}

// To the end of the first frame, with all models that it shows.
double entering(const char* map, bool again = false) {
	double time = NAN;
	with_window([&] {
		const auto enter = [](const char* id) {
			View view;
			view.size = {96, 54};
			Visit visit(view, id);
			Sample::aim(view.camera, visit.middle);
			view.draw();
		};
		enter("mountain");
		silence(true);
		time = milliseconds(5, [&] {
			if (!again) {
				MapView::clear_cache();
				ModelCache::clear();
			}
			enter(map);
		});
		silence(false);
	});
	return time;
}
}

FIGURE("scenery, farm: processor", 4, "ms") { return cost(0).milliseconds; }
FIGURE("scenery, farm: calls", 250, "") { return cost(0).calls; }
FIGURE("scenery, farm: triangles", 600, "thousand") { return cost(0).triangles / 1000; }
FIGURE("scenery, farm with every machine: processor", 4, "ms") { return yard().milliseconds; }
FIGURE("scenery, farm with every machine: calls", 250, "") { return yard().calls; }
FIGURE("scenery, farm with every machine: triangles", 600, "thousand") { return yard().triangles / 1000; }
FIGURE("scenery, town: processor", 4, "ms") { return cost(1).milliseconds; }
FIGURE("scenery, town: calls", 250, "") { return cost(1).calls; }
FIGURE("scenery, town: triangles", 600, "thousand") { return cost(1).triangles / 1000; }
FIGURE("scenery, forest: processor", 4, "ms") { return cost(2).milliseconds; }
FIGURE("scenery, forest: calls", 250, "") { return cost(2).calls; }
FIGURE("scenery, forest: triangles", 600, "thousand") { return cost(2).triangles / 1000; }
FIGURE("scenery, beach: processor", 4, "ms") { return cost(4).milliseconds; }
FIGURE("scenery, beach: calls", 250, "") { return cost(4).calls; }
FIGURE("scenery, beach: triangles", 600, "thousand") { return cost(4).triangles / 1000; }
FIGURE("scenery, tavern: calls", 250, "") { return cost(3).calls; }
FIGURE("scenery, tavern: triangles", 600, "thousand") { return cost(3).triangles / 1000; }
FIGURE("scenery, entering the farm", 300, "ms") { return entering("farm"); }
FIGURE("scenery, entering the town", 300, "ms") { return entering("town"); }
FIGURE("scenery, entering the forest", 300, "ms") { return entering("forest"); }
FIGURE("scenery, entering the beach", 300, "ms") { return entering("beach"); }
FIGURE("scenery, entering the tavern", 300, "ms") { return entering("tavern"); }
FIGURE("scenery, entering the forest again", 50, "ms") { return entering("forest", true); }
