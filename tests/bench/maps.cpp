#include "maps/maps.h"
#include "bench.h"

FIGURE("building the map of the forest", 1, "ms") {
	return milliseconds(50, [] {
		Maps::clear_cache();
		Maps::get_def("forest");
	});
}
FIGURE("building all maps", 5, "ms") {
	return milliseconds(50, [] {
		Maps::clear_cache();
		for (const std::string_view id: Maps::IDS) Maps::get_def(id);
	});
}
