#pragma once
// Some pictures of "window" look into the distance. The game's own camera never does, so they bring along what is seen
// there: hills, woods and a painted sky around the map. Call it last, when nothing moves any more.
#include "window.h"

#include "world/horizon.h"

namespace Skies {
inline constexpr SkyColours SUMMER{"d4eaf6", "7fbdf0", "3b7fd6", "000000", "ffffff", true};
}

template <class Player> void open_country(Studio<Player>& one, const SkyColours& sky, float hills = 0.5f) {
	View& view = one.game->view;
	add_horizon(view.scene, one.eye->position, sky, hills);
	one.eye->far = 500, view.camera = *one.eye;
	view.values.set("haze_color", sky.low.mixed(sky.middle, 0.5f)), view.values.set("haze_range", vec2(40, 330));
	view.values.set("haze_amount", 0.7f);
}
