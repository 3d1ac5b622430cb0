/*
 * Takes the farm's animals through days, maps and frames, and keeps what the map shows in step
 * with the rules. The field seen says how far the herd has lived; ticks, entering a map and the
 * end of a day move it on through live_until(). The rules there work on the game state even while
 * the player is on no map, and only then are tiles and flock brought up to date.
 */
#include "entities/animals/animals.h"

#include "base/ground.h"
#include "data/l10n.h"
#include "maps/footprints.h"
#include "maps/maps.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "rules/animals/carpentry.h"
#include "rules/animals/herd.h"

constexpr int64_t PET_COMES = 3, NIGHT = 2600;  // days played; the end of the longest day

// ---- days
void AnimalsModule::before_day_start(bool first) {
	GameState& state = *game.state;
	if (first) {
		placement.forget();
		last_ride.reset();
	}
	// The night left this at NIGHT, and live_until() only ever raises it, so each day has to set
	// it back to the clock.
	seen = state.time;
	// The arrival is settled here but told in on_day_started(), which clears the flag so that it
	// is told once.
	pet_came = !state.pet.arrived && state.days_played >= PET_COMES;
	if (pet_came) {
		state.pet.arrived = true;
		state.pet.bowl = false;
	}
	if (!first) Herd::feed_from_silos(state);
}

void AnimalsModule::on_day_started(bool first) {
	if (std::exchange(pet_came, false)) game.ui->notify_text(L::f("animals.on_day_started.1", pet_name()), "b8802b");
	int hungry = 0;
	for (const FarmBuilding& home: game.state->buildings)
		hungry += int(std::count_if(home.animals.begin(), home.animals.end(), Herd::is_hungry));
	if (!first && hungry > 0) game.ui->notify_text(L::f("animals.on_day_started.hungry", hungry), "c8553d");
}

void AnimalsModule::before_day_end(bool) {
	GameState& state = *game.state;
	placement.call_off();
	// However early the day ends, the herd lives out the rest of it before the night's rules run:
	// ended at 2200, it still goes on to 2600.
	live_until(NIGHT);
	Herd::pass_night(state, game.rng);
	flock.clear();
	if (state.horse) {
		state.horse->riding = false;
		state.horse->waits.reset();
	}
	game.player.riding = false;
	last_ride.reset();
}

void AnimalsModule::live_until(int64_t time) {
	const Herd::Outing day = Herd::pass_day(*game.state, seen, time, game.rng);
	// An earlier time does not turn this back, so no span is handed to pass_day() twice in a day.
	seen = std::max(seen, time);
	if (!game.here) return;
	if (game.here->map_id == "farm") game.refresh_tiles(day.changed);
	if (day.out || day.home) flock.catch_up();
}

void AnimalsModule::tick(int64_t time) { live_until(time); }

// ---- maps
void AnimalsModule::enter_map(Ctx& here) {
	placement.call_off();
	flock.clear();
	// The herd catches up with the clock before the flock settles and the hay is shown, as
	// show_hay() reads the troughs from that state.
	live_until(game.state->time);
	if (here.map_id == "farm") put_up_buildings();
	flock.settle();
	place_companions();
	refresh_bowl();
	show_hay();
}

void AnimalsModule::put_up_buildings() {
	const GameState& state = *game.state;
	for (const FarmBuilding& one: state.buildings) game.put_up(Maps::building(one.id, {int(one.x), int(one.y)}));
	put_up_site();
}

void AnimalsModule::put_up_site() {
	if (!game.state->construction) return;
	const Construction& site = *game.state->construction;
	const Footprint ground = FOOTPRINTS[site.building];
	ModelParams look = {.w = ground.w, .d = ground.d};
	if (site.upgrade) {
		look.kind = "raised";
		look.v = ground.door;
	}
	game.put_up(Maps::building("construction_site", {int(site.x), int(site.y)}, look));
}

// Over the bare troughs of the room.
void AnimalsModule::show_hay() {
	// The list is emptied as it is walked, so calling this again replaces the heaps instead of
	// doubling them.
	for (const Ref<Shape>& heap: std::exchange(hay, {}))
		if (heap) heap->remove();
	const FarmBuilding* const home = game.here ? Herd::home(*game.state, game.here->map_id) : nullptr;
	if (!home || !game.entities) return;
	for (const Spot& spot: game.here->def->spots) {
		// A negative number would become a huge one here and fail the check against the size of
		// troughs.
		const size_t number = size_t(spot.trough);
		if (spot.kind != SpotKind::trough || number >= home->troughs.size() || !home->troughs[number]) continue;
		Shape& heap = game.entities->add<Shape>(
			"hay", ModelCache::prop("hay_trough", {.full = true}), KitMaterial::shared(), false);
		heap.position = middle(spot.tile, 0.002f);
		hay.emplace_back(heap);
	}
}

// ---- time
void AnimalsModule::frame(float seconds) {
	if (!game.here || !game.state) return;
	flock.frame(seconds);
	live_pet(seconds);
	live_horse(seconds);
	ride(seconds);
	placement.frame(seconds);
}

// ---- buildings
bool AnimalsModule::blocks(Tile tile) const {
	return game.here && game.here->map_id == "farm" && Carpentry::walled(*game.state, tile);
}

std::optional<std::string> AnimalsModule::door_at(Tile tile) const {
	if (!game.here || game.here->map_id != "farm") return {};
	const std::optional<size_t> building = Carpentry::door_at(*game.state, tile);
	return building ? std::optional(Herd::rooms_of(*building)) : std::nullopt;
}

std::optional<Tile> AnimalsModule::exit_landing(const std::string& map_id) const {
	const FarmBuilding* const left = Herd::home(*game.state, map_id);
	if (!left) return {};
	// The first row below the building, in the column of its door, or in column 1 if door is
	// negative. At x 10, y 5 and h 3, door 2 gives {12, 8}.
	return Tile{int(left->x + (left->door < 0 ? 1 : left->door)), int(left->y + left->h)};
}
