// What lies about and takes no tile: people step onto it.
#include "data/scenes.h"
#include "engine/app.h"
#include "entities/festivals/feasts.h"
#include "maps/maps.h"
#include "painted.h"
#include "rules/story/staging.h"
#include "state/calendar.h"
#include "world/map_view.h"

#include <doctest/doctest.h>

#include <map>

namespace {
// How near anything hard comes to the middle of a tile, between shins and head.
float room_at(const MapView& map, Tile tile) {
	constexpr std::string_view soft[] = {"fern", "flowers", "grass_tuft", "lawn", "meadow_patch", "turf"};
	constexpr float SHINS = 0.13f, HEAD = 1.2f, FAR = 5;  // from where no piece reaches as far as here
	const vec2 middle = vec2(tile.col, tile.row) + 0.5f;
	float room = FAR;
	for (const auto& each: map.children()) {
		const Copies* const lying = dynamic_cast<const Copies*>(each.get());
		if (!lying || !lying->visible || std::count(std::begin(soft), std::end(soft), lying->name)) continue;
		for (const Copies::Copy& one: lying->copies()) {
			if (glm::distance(middle, vec2(one.at[3].x, one.at[3].z)) > FAR) continue;
			for (const auto& vertex: lying->model->data(Detail::full).vertices) {
				const vec3 at = apply(one.at, vertex.position);
				if (at.y > SHINS && at.y < HEAD) room = std::min(room, glm::distance(middle, vec2(at.x, at.z)));
			}
		}
	}
	return room;
}
}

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

TEST_CASE("at feasts and in scenes nobody stands in what lies about") {
	constexpr float BODY = 0.24f;
	open_window();
	{
		View view;
		for (const Festival& day: Calendar::FESTIVALS) {
			const auto def = Maps::get_def(std::string(day.map));
			const Feast& feast = feast_of(day.id);
			MapView& map = view.scene.add<MapView>(def);
			map.dress(day.season);
			for (const SetPiece& piece: feast.pieces)
				map.put_up(Maps::building(piece.id, ground_of(piece, middle_of(feast, *def)).from, piece.params));
			for (const Guest& guest: guests_of(feast, *def)) {
				CAPTURE(day.id);
				CAPTURE(guest.who);
				CHECK(room_at(map, guest.at) > BODY);
			}
		}
		std::map<std::string, MapView*> maps;
		for (const Scene& scene: scenes()) {
			const auto def = Maps::get_def(scene.map);
			if (def->kind != MapKind::outdoor) continue;
			MapView*& map = maps[scene.map];
			if (!map) map = &view.scene.add<MapView>(def);
			map->dress(scene.seasons.empty() ? Season::spring : scene.seasons[0]);
			for (const SceneStep& step: scene.script) {
				if (step.at.empty() || (step.what != SceneStep::put && step.what != SceneStep::walk)) continue;
				CAPTURE(scene.id);
				CAPTURE(step.at);
				CAPTURE(step.off.col);
				CAPTURE(step.off.row);
				CHECK(room_at(*map, Staging::place_of(*def, step, {})) > BODY);
			}
		}
	}
	App::close();
}
