// What is seen and heard of a map.
#include "game/farm_game.h"
#include "maps/maps.h"

static MapView::Style style_of(const MapDef& def, const House& house) {
	if (def.id != "farmhouse") return {};
	return {house.wallpaper.empty() ? "e8dcc0" : house.wallpaper, house.flooring};
}

void FarmGame::show_map() {
	scenery = world->add<MapView>(here->def, style_of(*here->def, state->house));
	things = world->add<ObjectLayer>(here->map, here->extra.get(), here->def,
		Maps::is_outdoor(here->map_id) ? std::optional(state->season) : std::nullopt);
	scenery->dress(state->season, state->weather);
	things->update();
	scenery->update_lawn(here->map);
	scenery->light_things(here->map);
	for (const Building& one: std::exchange(put_up_later, {})) scenery->put_up(one);
	for (const auto& set: std::exchange(lamps_later, {})) set();
	scenery->light(view.values);
	light_sky();
	finely.enter(Maps::in_mines(here->map_id) ? "mines" : here->map_id);
}

void FarmGame::light_sky() {
	if (!here) return;
	sky.enter(*here->def, state->weather, state->season);
	view.values.set("ice", map_look.ice);
	view.lamp.range += map_look.lamp;
	sky.apply(state->time);
}

float FarmGame::footing(vec2 point) const {
	const float* const night = std::get_if<float>(view.values.get("night"));
	return scenery ? scenery->footing(point, night && *night > 0.3f) : 0;
}

void FarmGame::refresh_tiles(const std::vector<Tile>& tiles) {
	if (!here || !things || tiles.empty()) return;
	scenery->restyle(style_of(*here->def, state->house));
	things->refresh_tiles(tiles);
	scenery->update_lawn(here->map);
	scenery->light_things(here->map);
}

void FarmGame::show_arrival() {
	shown_size = camera_size;
	root.hud->frame(0);  // that of a game that begins has no size yet
	root.widgets.lay_out();
	fit_eye();
	eye.jump(*here->def, player.position, shown_size, aspect());
	warp_rest = 0.4f;
	aim_ahead();  // the mouse still points at the map that was left
}

void FarmGame::step_sound() {
	if (!here) return;
	static Rng chance(1);
	const char ground = Maps::tile(*here->def, player.tile());
	const bool stone = ground == '=' || ground == '+' || ground == 'm', wood = ground == '-' || ground == '_';
	sfx(stone ? "step_stone" : wood ? "step_wood" : "step_grass", -22, chance.real(0.9, 1.1));
	if (here->map_id == "farm" || here->map_id == "town") state->add_stat("steps");
}
