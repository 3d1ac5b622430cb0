// The dearest that a player can come by: the thickest woods, and kale on every tile that can be tilled, all of it ripe.
#include "frames.h"
#include "maps/maps.h"
#include "scene/visit.h"
#include "world/map_view.h"

#include "bench.h"

namespace {
void sow(Visit& visit) {
	MapState& farm = visit.state.map_state("farm");
	farm.objects.clear();
	for (int row = 0; row < visit.def->height; ++row)
		for (int col = 0; col < visit.def->width; ++col)
			if (const Tile tile{col, row}; Maps::tillable(*visit.def, tile) && !Maps::base_solid(*visit.def, tile))
				farm.soil.set(tile, {.crop = Crop{.id = "kale", .grown = 6, .need = 6}});
	visit.things->rebuild();
}

FrameCost measure(const char* map, vec3 focus, float tiles, ivec2 window = {1920, 1080}) {
	std::unique_ptr<Visit> visit;
	const auto build = [&](View& view) {
		visit = std::make_unique<Visit>(view, map);
		if (map == std::string_view("farm")) sow(*visit);
	};
	return frame_cost(build, {focus, tiles, window}, [&](View&, int) { visit->sky.step(1 / 60.f); });
}

const FrameCost& woods() {
	static const FrameCost cost = measure("forest", {16, 0, 20}, 20);
	return cost;
}
const FrameCost& kale(bool far) {
	static const FrameCost usual = measure("farm", {28, 0, 26}, 13.5f), from_far = measure("farm", {28, 0, 26}, 20);
	return far ? from_far : usual;
}

double on_a_phone() {
	const int usual = std::exchange(MapView::blade_density, 1);
	const FrameCost cost = measure("farm", {28, 0, 26}, 11.5f, {2400, 1080});
	MapView::blade_density = usual;
	return cost.triangles;
}
}

FIGURE("drawing, forest: processor", 4, "ms") { return woods().milliseconds; }
FIGURE("drawing, forest: calls", 250, "") { return woods().calls; }
FIGURE("drawing, forest: triangles", 700, "thousand") { return woods().triangles / 1000; }
FIGURE("drawing, farm full of kale: processor", 4, "ms") { return kale(true).milliseconds; }
FIGURE("drawing, farm full of kale: triangles", 1500, "thousand") { return kale(true).triangles / 1000; }
FIGURE("drawing, farm full of kale, at first: triangles", 1500, "thousand") { return kale(false).triangles / 1000; }
FIGURE("drawing, farm full of kale, on a phone: triangles", 850, "thousand") { return on_a_phone() / 1000; }
