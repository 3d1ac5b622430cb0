// From one map to the next.
#include "maps/maps.h"
#include "api/sounds.h"
#include "data/db.h"
#include "data/museum.h"
#include "game/item_use.h"
#include "game/lived_game.h"
#include "maps/make_way.h"
#include "rules/farm/daily.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/world_gen.h"
#include "state/inventory.h"

static bool inside(const MapDef& def, Tile tile) {
	return tile.col >= 0 && tile.row >= 0 && tile.col < def.width && tile.row < def.height;
}

// What is sold or shown here has its pictures before anybody looks at it.
static void lay_out_goods(Game& game) {
	for (const Spot& spot: game.here->def->spots) {
		for (const StockRow& row: shops::stock_for(spot.shop, Daily::shopper(*game.state)))
			if (DB::has_item(row.id)) (void)game.ui->icon(std::string(row.id));
		if (!spot.museum) continue;
		for (const std::string_view piece: COLLECTION) (void)game.ui->icon(std::string(piece));
	}
}

bool LivedGame::walkable(Tile tile) const {
	return here && inside(*here->def, tile) && !FarmRules::blocks(*here, tile) && !Hooks::blocks(*this, tile);
}

std::optional<Tile> LivedGame::free_place(Tile near, const Object* who, std::optional<Tile> reach) const {
	if (!here) return {};
	std::vector<Tile> taken;
	const auto stands = [&](const Object& one) {
		if (&one != who) taken.push_back(tile_at(one.position));
	};
	stands(player);
	if (entities)
		for (const auto& one: entities->children()) stands(*one);
	const auto open = [&](Tile tile) {
		return walkable(tile) && !FarmRules::built_over(*here, tile) &&
			   std::find(taken.begin(), taken.end(), tile) == taken.end();
	};
	return Maps::free_place(*here->def, near, open, reach);
}

// Whoever asks may live on the map that is left. The way itself belongs to the game.
Task<> LivedGame::warp_to(std::string map_id, Tile to, Tile facing, bool instant) {
	auto there = travelled.next();
	start(travel_and_tell(std::move(map_id), to.col < 0 ? std::nullopt : std::optional(to), facing, instant));
	co_await there;
}

Task<> LivedGame::travel_and_tell(std::string map_id, std::optional<Tile> to, Tile facing, bool instant) {
	co_await travel(std::move(map_id), to, facing, instant);
	travelled.emit();
}

Task<> LivedGame::travel(std::string map_id, std::optional<Tile> to, Tile facing, bool instant) {
	const int today = nights;
	{
		const Hold way = holds.hold("way");
		cancel_click_move();
		stop_charging();
		player.cancel_action();
		if (!instant) co_await ui->fade_out(0.22f);
		if (today != nights || !state) co_return;
		load_map(map_id, to);
		place_player(facing);
		if (!Maps::in_mines(map_id))
			for (const Stack& stack: std::exchange(state->owed, {})) hand_over(stack);
		refresh_hud();
		co_await ui->fade_in(0.25f);
		if (today != nights || !state) co_return;
	}
	Hooks::on_map_entered(*this, map_id);
}

void LivedGame::place_player(Tile facing) {
	const Tile landing = free_place(player.tile(), &player).value_or(player.tile());
	player.position = middle(landing);
	player.face(facing);
	player.velocity = vec2(0);
	state->location = {here->map_id, landing};
	show_arrival();
}

void LivedGame::load_map(const std::string& map_id, std::optional<Tile> to) {
	stash_drops();
	on_map.stop();
	if (world) world->remove();  // its memory stays until the end of the frame
	fx.clear_world();
	const auto def = Maps::get_def(map_id, WorldGen::map_ctx(*state));
	const auto& open = WorldGen::PUBLIC_MAPS;
	if (std::find(std::begin(open), std::end(open), map_id) != std::end(open))
		WorldGen::populate_public(*state, map_id, rng);
	here.emplace(Ctx{*state, map_id, def, state->map_state(map_id), rng});
	if (Maps::in_mines(map_id)) loosen_drops();
	make_way(here->map, *def, [this](Tile tile) { return FarmRules::built_over(*here, tile); });
	// Whoever lives there leaves him that place.
	player.position =
		middle(to && inside(*def, *to) ? *to : def->entry.value_or(Tile{def->width / 2, def->height / 2}));
	Object& made = view.scene.add<Object>("world");
	world = made;
	entities = made.add<Object>("entities");
	map_look = {};
	Outfit outfit = outfit_for(*def, state->season, state->weather);
	outfit.muffs = false;
	player.wear(outfit);
	Hooks::enter_map(*this, *here);  // may add what is shown next
	lay_out_goods(*this);
	show_map();
	play_music();
}

// ---- what lies loose
void LivedGame::stash_drops() {
	if (!here) return;
	const std::vector<Effects::Loose> loose = fx.take_drops();
	if (!Maps::in_mines(here->map_id)) return store_drops(*state, loose);
	// The mines keep nothing: it goes along in the bag, and what has no room there is lost.
	for (const Effects::Loose& drop: loose) Inventory::add_stack(state->inventory, drop.stack, state->backpack);
}

// What a save found lying in the mines.
void LivedGame::loosen_drops() {
	MapObjects& lying = here->map.objects;
	for (auto each = lying.begin(); each != lying.end();) {
		const Dropped* const drop = std::get_if<Dropped>(&each->second);
		if (drop) fx.drop_item(drop->s, middle(each->first));
		each = drop ? lying.erase(each) : std::next(each);
	}
}

// Where they lie, or as near as they can be reached.
void LivedGame::store_drops(GameState& into, const std::vector<Effects::Loose>& loose) const {
	MapState& map = into.map_state(here->map_id);
	const MapDef& def = *here->def;
	for (const Effects::Loose& drop: loose) {
		const Tile from = tile_at(drop.position);
		const auto open = [&](Tile tile) {
			return inside(def, tile) && !Maps::base_solid(def, tile) && !FarmRules::built_over(*here, tile);
		};
		const auto free = [&](Tile tile) { return open(tile) && !map.objects.contains(tile) && !def.spot_at(tile); };
		std::optional<Tile> place = from;
		while (open(*place) && !free(*place)) ++place->col;
		if (!open(*place)) place = Maps::free_place(def, from, free);
		if (place) map.objects.set(*place, Dropped{.s = drop.stack});
	}
}

// ---- what is heard
void LivedGame::play_music() {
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
