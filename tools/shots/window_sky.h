#pragma once
// Some pictures of "window" look into the distance. The game's own camera never does, so they bring along what is seen
// there: hills, woods and a painted sky around the map. Call it last, when nothing moves any more.
#include "window.h"

#include "world/horizon.h"

namespace Skies {
inline constexpr SkyColours SPRING{"f4ece8", "a9d3f2", "5f9fe0", "000000", "ffffff", true},
	SUMMER{"d4eaf6", "7fbdf0", "3b7fd6", "000000", "ffffff", true},
	FALL{"ffd08a", "f0a884", "7f92c8", "ffa050", "ffdcc0"};
}

template <class Player>
void open_country(Studio<Player>& one, const SkyColours& sky, float hills = 0.5f, std::optional<Colour> haze = {}) {
	View& view = one.game->view;
	add_horizon(view.scene, one.eye->position, sky, hills);
	one.eye->far = 500, view.camera = *one.eye;
	view.values.set("haze_color", haze.value_or(sky.low.mixed(sky.middle, 0.5f))),
		view.values.set("haze_range", vec2(40, 330));
	view.values.set("haze_amount", 0.7f);
}

// From one place to another. x, y, z, tx, ty, tz and fov on the command line try others.
template <class Player> void gaze(Studio<Player>& one, const Wanted& wanted, vec3 from, vec3 to, float fov) {
	const vec3 eye(wanted.number("x", from.x), wanted.number("y", from.y), wanted.number("z", from.z));
	const vec3 target(wanted.number("tx", to.x), wanted.number("ty", to.y), wanted.number("tz", to.z));
	one.eye = Camera{.position = eye, .target = target, .fov = wanted.number("fov", fov), .near = 0.3f};
}
