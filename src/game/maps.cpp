// From one map to the next.
#include "maps/maps.h"
#include "api/sounds.h"
#include "game/farm_game.h"
#include "game/item_use.h"
#include "maps/make_way.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/world_gen.h"
#include "state/inventory.h"

static bool inside(const MapDef& def, Tile tile) {
	return tile.col >= 0 && tile.row >= 0 && tile.col < def.width && tile.row < def.height;
}

bool FarmGame::walkable(Tile tile) const {
	return here && inside(*here->def, tile) && !FarmRules::blocks(*here, tile) && !Hooks::blocks(*this, tile);
}

// Whoever asks may live on the map that is left. The way itself belongs to the game.
Task<> FarmGame::warp_to(std::string map_id, Tile to, Tile facing, bool instant) {
	auto there = travelled.next();
	start(travel_and_tell(std::move(map_id), to.col < 0 ? std::nullopt : std::optional(to), facing, instant));
	co_await there;
}

Task<> FarmGame::travel_and_tell(std::string map_id, std::optional<Tile> to, Tile facing, bool instant) {
	co_await travel(std::move(map_id), to, facing, instant);
	travelled.emit();
}

Task<> FarmGame::travel(std::string map_id, std::optional<Tile> to, Tile facing, bool instant) {
	const int today = nights;
	{
		const Hold way = holds.hold("way");
		cancel_click_move();
		stop_charging();
		player.cancel_action();
		if (!instant) co_await ui->fade_out(0.22f);
		if (today != nights || !state) co_return;
		load_map(map_id);
		place_player(to, facing);
		for (const Stack& stack: std::exchange(owed, {})) hand_over(stack);
		refresh_hud();
		warp_rest = 0.4f;
		co_await ui->fade_in(0.25f);
		if (today != nights || !state) co_return;
	}
	Hooks::on_map_entered(*this, map_id);
}

void FarmGame::place_player(std::optional<Tile> to, Tile facing) {
	const MapDef& def = *here->def;
	const Tile wanted = to ? *to : def.entry.value_or(Tile{def.width / 2, def.height / 2});
	Tile landing = wanted;
	if (!walkable(wanted)) {
		const auto good = [&](Tile tile) {
			const auto leads_out = [=](const Warp& warp) { return warp.rect.contains(tile); };
			return walkable(tile) && !def.door_at(tile) && !FarmRules::built_over(*here, tile) &&
				   std::none_of(def.warps.begin(), def.warps.end(), leads_out);
		};
		landing = Maps::nearest(def, wanted, good).value_or(wanted);
	}
	player.position = middle(landing);
	player.face(facing);
	player.velocity = vec2(0);
	shown_size = camera_size;
	eye.jump(def, player.position, shown_size, aspect());
	state->location = {here->map_id, landing};
}

void FarmGame::load_map(std::string map_id) {
	stash_drops();
	if (world) world->remove();  // its memory stays until the end of the frame
	fx.clear_world();
	const auto def = Maps::get_def(map_id, WorldGen::map_ctx(*state));
	const auto& open = WorldGen::PUBLIC_MAPS;
	if (std::find(std::begin(open), std::end(open), map_id) != std::end(open))
		WorldGen::populate_public(*state, map_id, rng);
	here.emplace(Ctx{*state, map_id, def, state->map_state(map_id), rng});
	make_way(here->map, *def, [this](Tile tile) { return FarmRules::built_over(*here, tile); });
	build_world();
	play_music();
}

void FarmGame::build_world() {
	const MapDef& def = *here->def;
	MapView::Style style;
	if (def.id == "farmhouse") {
		const House& house = state->house;
		style = {house.wallpaper.empty() ? "e8dcc0" : house.wallpaper, house.flooring};
	}
	Object& made = view.scene.add<Object>("world");
	world = made;
	scenery = made.add<MapView>(here->def, style);
	entities = made.add<Object>("entities");
	Hooks::enter_map(*this, *here);  // may add what the next line shows
	things = made.add<ObjectLayer>(here->map, here->extra.get());
	things->update();
	scenery->update_lawn(here->map);
	scenery->light(view.values);
	light_sky();
}

void FarmGame::put_up(const Building& building) {
	if (scenery) scenery->put_up(building);
}

void FarmGame::light_sky() {
	if (!here) return;
	sky.enter(*here->def, state->weather, state->season);
	sky.apply(state->time);
}

void FarmGame::refresh_tiles(const std::vector<Tile>& tiles) {
	if (!here || !things || tiles.empty()) return;
	things->refresh_tiles(tiles);
	scenery->update_lawn(here->map);
}

// ---- what lies loose
void FarmGame::stash_drops() {
	if (!here) return;
	const std::vector<Effects::Loose> loose = fx.take_drops();
	if (!Maps::in_mines(here->map_id)) return store_drops(*state, loose);
	// The mines keep nothing: it goes along in the bag, and what has no room there is lost.
	for (const Effects::Loose& drop: loose) Inventory::add_stack(state->inventory, drop.stack, state->backpack);
	update_held();
}

// Where they lie, or as near as they can be reached.
void FarmGame::store_drops(GameState& into, const std::vector<Effects::Loose>& loose) const {
	MapState& map = into.map_state(here->map_id);
	const MapDef& def = *here->def;
	for (const Effects::Loose& drop: loose) {
		const Tile from{int(std::floor(drop.position.x)), int(std::floor(drop.position.z))};
		const auto open = [&](Tile tile) {
			return inside(def, tile) && !Maps::base_solid(def, tile) && !FarmRules::built_over(*here, tile);
		};
		const auto free = [&](Tile tile) { return open(tile) && !map.objects.contains(tile) && !def.spot_at(tile); };
		std::optional<Tile> place = from;
		while (open(*place) && !free(*place)) ++place->col;
		if (!open(*place)) place = Maps::nearest(def, from, free);
		if (place) map.objects.set(*place, Dropped{.s = drop.stack});
	}
}

// ---- what is heard
void FarmGame::play_music() {
	const MapDef& def = *here->def;
	std::string track = def.music.empty() ? "season" : def.music;
	if (Maps::in_mines(here->map_id)) {
		if (track == "season") track = "mines_earth";
	} else if (track == "season") {
		const bool wet = state->weather == Weather::rain || state->weather == Weather::storm;
		track = wet ? "rain" : state->time >= 2000 ? "night" : std::string(to_text(state->season));
	}
	Music& music = ask<Music>();
	if (track == "none") music.stop(1);
	else if (music.current() != track) music.play(track, 1.5);
}

void FarmGame::step_sound() {
	if (!here) return;
	static Rng chance(1);
	const char ground = Maps::tile(*here->def, player.tile());
	const bool stone = ground == '=' || ground == '+' || ground == 'm', wood = ground == '-' || ground == '_';
	sfx(stone ? "step_stone" : wood ? "step_wood" : "step_grass", -22, chance.real(0.9, 1.1));
	if (here->map_id == "farm" || here->map_id == "town") state->add_stat("steps");
}
