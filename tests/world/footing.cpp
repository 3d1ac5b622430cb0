// What lies about and takes no tile: people step onto it.
#include "engine/app.h"
#include "painted.h"
#include "world/map_view.h"

#include <doctest/doctest.h>

TEST_CASE("one stands on boats and boulders, below poles, and on the ground where they are not") {
	open_window();
	{
		View view;
		const auto beach = Maps::get_def("beach");
		const auto height = [](MapView& map, vec2 at) { return map.footing(at, false); };
		MapView& map = view.scene.add<MapView>(beach);
		struct Place {
			const char* what;
			vec2 at;
			float low, high;
		};
		for (const Place& each: {Place{"upturned_boat", {30, 17.2f}, 0.3f, 0.6f},
				 {"sandcastle", {38.2f, 19.6f}, 0.2f, 0.6f}, {"fire_ring", {22.6f, 11.3f}, 0.05f, 0.5f},
				 {"lantern_crook", {28, 17.1f}, 0, 0}, {"sand", {25.5f, 15.5f}, 0, 0}, {"outside", {-3, 90}, 0, 0}}) {
			CAPTURE(each.what);
			CHECK(height(map, each.at) >= each.low);
			CHECK(height(map, each.at) <= each.high);
		}
		map.dress(Season::winter);
		CHECK(height(map, {38.2f, 19.6f}) == 0);

		const size_t shades = dynamic_cast<Copies*>(map.find("foot shades"))->copies().size();
		map.put_up(Maps::building("soup_pot", {30, 17}));
		CHECK(height(map, {29.2f, 17.2f}) == 0);
		CHECK(dynamic_cast<Copies*>(map.find("upturned_boat"))->copies().empty());
		CHECK(dynamic_cast<Copies*>(map.find("foot shades"))->copies().size() == shades - 1);
		CHECK(height(map, {22.6f, 11.3f}) > 0);
		CHECK(height(view.scene.add<MapView>(beach), {30, 17.2f}) > 0);  // the next day
	}
	App::close();
}
