#pragma once
// Some pictures of "window" look into the distance. The game's own camera never does, so they bring along what is seen
// there: hills, woods and a painted sky around the map. Call it last, when nothing moves any more.
#include "window.h"

#include "world/creatures/creature.h"
#include "world/horizon.h"

namespace Skies {
inline constexpr SkyColours SPRING{"f4ece8", "9fd0f4", "4f96e0", "000000", "ffffff", true, 2.2f},
	SUMMER{"d4eaf6", "7fbdf0", "3b7fd6", "000000", "ffffff", true},
	MOUNTAIN{"dcecf2", "8cc2ec", "3f80d0", "000000", "ffffff", true, 1.45f},
	FALL{"ffdcae", "a9c4dc", "4c7cc4", "000000", "ffe9d0", true, 0.9f};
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

// What can be picked lies about on every map, and would be taken for something else here.
template <class Player> void pick_all(Studio<Player>& one) {
	MapObjects& lying = one.state().map_state(one.map()).objects;
	std::vector<Tile> places;
	for (const auto& [tile, thing]: lying)
		if (std::holds_alternative<Forage>(thing)) places.push_back(tile);
	for (const Tile tile: places) lying.erase(tile);
	one.game->refresh_tiles(places);
}

// Every creature of this kind, wherever it belongs.
inline std::vector<Creature*> all_of(Object& among, std::string_view kind) {
	std::vector<Creature*> found;
	for (const auto& thing: among.children())
		if (auto* const creature = dynamic_cast<Creature*>(thing.get())) {
			if (creature->kind.id == kind) found.push_back(creature);
		} else
			for (Creature* const each: all_of(*thing, kind)) found.push_back(each);
	return found;
}

// Creatures before the picture's scene, cut by its lower edge.
inline void clear_front(Object& among, float z) {
	for (const auto& thing: among.children())
		if (auto* const creature = dynamic_cast<Creature*>(thing.get())) creature->visible &= creature->position.z < z;
		else clear_front(*thing, z);
}
