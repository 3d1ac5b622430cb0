#pragma once
// Some pictures of "window" look into the distance. The game's own camera never does, so they bring along what is seen
// there: hills, woods and a painted sky around the map. Call it last, when nothing moves any more.
#include "window.h"

#include "engine/mesh_kit.h"
#include "models/kit_material.h"
#include "world/creatures/creature.h"
#include "world/sky/horizon.h"

namespace Skies {
inline constexpr SkyColours SPRING{"f4ece8", "9fd0f4", "4f96e0", "000000", "ffffff", true, 2.2f},
	SUMMER{"d4eaf6", "7fbdf0", "3b7fd6", "000000", "ffffff", true},
	MOUNTAIN{"dcecf2", "8cc2ec", "3f80d0", "000000", "ffffff", true, 1.45f},
	FALL{"ffdcae", "a9c4dc", "4c7cc4", "000000", "ffe9d0", true, 0.9f},
	EVENING{"cc5c2c", "702e58", "15153e", "b04c1c", "6c3454"}, NIGHT{"3a4f8c", "1b2a5e", "0b1236", "000000", "33457a"};
}

template <class Player> void open_country(Studio<Player>& one, const SkyColours& sky, float hills = 0.5f,
	std::optional<Colour> haze = {}, const Valley& valley = {}) {
	View& view = one.game->view;
	add_horizon(view.scene, one.eye->position, sky, hills, valley);
	if (one.state().season == Season::winter) {  // firs alone have kept their green
		int woods = 0;
		for (const auto& thing: view.scene.find("horizon")->children())
			if (thing->name == "far wood") thing->visible = ++woods == 3;
	}
	one.eye->far = 500, view.camera = *one.eye;
	view.values.set("haze_color", haze.value_or(sky.low.mixed(sky.middle, 0.5f)));
	view.values.set("haze_range", vec2(40, 330));
	view.values.set("haze_amount", 0.7f);
}

// The sea goes on to the horizon, where the beach looks south, and the sun stands low over it. `shore`: where the water
// begins; `sun`: how far to the side, `high`: how high, in radians; boat and buoy lie mirrored in it: where, half as wide, as high.
template <class Player>
void open_sea(Studio<Player>& one, const SkyColours& sky, float shore, float sun, vec4 boat, vec4 buoy, float high) {
	constexpr float HALF_WIDTH = 0.034f;  // radians
	const vec4 disc(-std::sin(sun), high, std::cos(sun), HALF_WIDTH);
	open_country(one, sky, 0);
	Object& around = *one.game->view.scene.find("horizon");
	for (const auto& thing: around.children()) thing->visible = thing->name == "sky";
	if (auto* const above = dynamic_cast<Shape*>(around.find("sky"))) {
		const auto turned = std::make_shared<Material>(*above->material);
		turned->set("southward", 1.f);
		turned->set("disc", disc);
		above->material = turned;
	}
	const auto water = std::make_shared<Model>([](MeshKit& kit) {
		kit.quad({-380, 0, 380}, {380, 0, 380}, {380, 0, 0}, {-380, 0, 0}, "2f5f86");
	});
	const auto mirror = std::make_shared<Material>("evening_sea", Blend::over, 2);
	mirror->set("low", sky.low);
	mirror->set("middle", sky.middle);
	mirror->set("glow", sky.glow);
	mirror->set("disc", disc);
	mirror->set("shore", shore);
	mirror->set("boat", boat);
	mirror->set("buoy", buoy);
	around.add<Shape>("far sea", water, mirror, false).position = {0, 0.36f, shore - around.position.z};
}

// From one place to another. x, y, z, tx, ty, tz and fov on the command line try others.
template <class Player> void gaze(Studio<Player>& one, const Wanted& wanted, vec3 from, vec3 to, float fov) {
	const vec3 eye(wanted.number("x", from.x), wanted.number("y", from.y), wanted.number("z", from.z));
	const vec3 target(wanted.number("tx", to.x), wanted.number("ty", to.y), wanted.number("tz", to.z));
	one.eye = Camera{.position = eye, .target = target, .fov = wanted.number("fov", fov), .near = 0.3f};
}

// What can be picked or dug up lies about on every map, and would be taken for something else here.
template <class Player> void pick_all(Studio<Player>& one) {
	MapObjects& lying = one.state().map_state(one.map()).objects;
	std::vector<Tile> places;
	for (const auto& [tile, thing]: lying)
		if (std::holds_alternative<Forage>(thing) || std::holds_alternative<DigSpot>(thing)) places.push_back(tile);
	for (const Tile tile: places) lying.erase(tile);
	one.game->refresh_tiles(places);
}

// What was strewn over the map by that name is away near a place.
inline void clear_near(Object& among, std::string_view name, vec2 place, float reach) {
	for (const auto& thing: among.children()) {
		clear_near(*thing, name, place, reach);
		auto* const strewn = thing->name == name ? dynamic_cast<Copies*>(thing.get()) : nullptr;
		if (!strewn) continue;
		std::vector<Copies::Copy> all = strewn->copies();
		std::erase_if(all,
			[&](const Copies::Copy& each) { return glm::distance(vec2(each.at[3].x, each.at[3].z), place) < reach; });
		strewn->set(std::move(all));
	}
}

// Trees and whatever else is tall stand elsewhere.
inline void clear_way(Object& among, vec2 place, float reach, float low = 0.6f) {
	for (const auto& thing: among.children()) {
		clear_way(*thing, place, reach, low);
		auto* const strewn = dynamic_cast<Copies*>(thing.get());
		if (!strewn || !strewn->model || strewn->model->bounds().high.y < low) continue;
		std::vector<Copies::Copy> all = strewn->copies();
		const size_t before = all.size();
		std::erase_if(all,
			[&](const Copies::Copy& each) { return glm::distance(vec2(each.at[3].x, each.at[3].z), place) < reach; });
		if (all.size() < before) strewn->set(std::move(all));
	}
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
