// The pet and the horse: where they are, what they do there, and the ride.
#include "base/ground.h"
#include "data/db.h"
#include "data/l10n.h"
#include "entities/animals/animals.h"
#include "maps/maps.h"
#include "models/kit_material.h"
#include "models/model_cache.h"
#include "rules/animals/herd.h"
#include "rules/farm/offer.h"

#include <algorithm>

constexpr Tile PET_HOME{20, 12}, NO_STABLE{30, 16};

static Tile stable_of(const GameState& state) {
	for (const FarmBuilding& one: state.buildings)
		if (one.id == "stable") return {int(one.x), int(one.y)};
	return NO_STABLE;
}

std::string AnimalsModule::pet_name() const {
	const std::string& name = game.state->pet.name;
	return name.empty() ? L::t("animals.on_day_started.2") : name;
}
std::string AnimalsModule::horse_name() const {
	const std::optional<Horse>& horse = game.state->horse;
	return horse && !horse->name.empty() ? horse->name : L::t("animals.mount.2");
}

void AnimalsModule::place_companions() {
	GameState& state = *game.state;
	const std::string& map = game.here->map_id;
	const bool farm = map == "farm";
	pet_here.reset();
	horse_here.reset();
	const auto place = [&](std::unique_ptr<Beast>& beast, const char* model, Tile near) {
		const Tile free = game.free_place(near).value_or(near);
		beast = std::make_unique<Beast>(game, model, ModelParams(), middle_on_map(free));
	};
	if (farm && state.pet.arrived) {
		place(pet_here, state.pet.kind == PetKind::cat ? "cat" : "dog", PET_HOME);
		pet_here->pace = 2.4f;
	}
	if (!state.horse) return;
	Horse& horse = *state.horse;
	if (horse.riding && !Maps::is_outdoor(map)) {  // it waits at the door; at home it finds its stable
		horse.riding = game.player.riding = false;
		if (last_ride && last_ride->map != "farm") horse.waits = last_ride;
	}
	if (farm) horse.waits.reset();
	if (horse.riding) return;
	if (farm) place(horse_here, "horse", stable_of(state) + Tile{0, 2});
	else if (horse.waits && horse.waits->map == map && horse.waits->tile)
		place(horse_here, "horse", *horse.waits->tile);
}

// A bowl with water over the empty one.
void AnimalsModule::refresh_bowl() {
	if (water) water->remove();
	if (!game.here || !game.entities || !game.state->pet.bowl) return;
	for (const Building& one: game.here->def->buildings) {
		if (one.id != "pet_bowl") continue;
		water = game.entities->add<Shape>(
			"water", ModelCache::building("pet_bowl", {.full = true}), KitMaterial::shared(), false);
		water->position = middle(one.tile, 0.004f);
	}
}

// ---- what they do
void AnimalsModule::live_pet(float seconds) {
	if (!pet_here || pet_here->gone()) return;
	Beast& pet = *pet_here;
	const vec2 player = game.player.ground();
	const float away = glm::distance(pet.at(), player);
	const bool sleeps = game.state->time >= Herd::SLEEP;
	pet_thinks -= seconds;
	if (sleeps) {
		if (!pet.walks() && glm::distance(pet.at(), middle_on_map(PET_HOME)) > 1.5f && pet_thinks <= 0) {
			pet_thinks = 4;
			pet.go(middle_on_map(PET_HOME));
		}
		if (!pet.walks()) pet.rest(CreatureLoop::sleep);
	} else if (away > 6 && !pet.walks() && chance.chance(1 - std::pow(0.99, 60 * seconds))) {
		pet.go(player + vec2(1, 1));
	} else if (away < 1.1f && pet.walks()) {
		pet.stand();
		pet.look_at(player);
	} else if (pet_thinks <= 0) {
		pet_thinks = float(chance.real(2, 5));
		const float across = float(chance.real(-2.5, 2.5)), down = float(chance.real(-2, 2));
		const double drawn = chance.real();
		if (drawn < 0.3) {
			pet.rest(drawn < 0.12 ? CreatureLoop::sleep : CreatureLoop::sit);
			pet.look_at(player);
		} else if (Paddock(*game.here).open(pet.at() + vec2(across, down))) pet.go(pet.at() + vec2(across, down));
	}
	pet.frame(seconds);
}

// At home it grazes before its stable; elsewhere it waits on the spot.
void AnimalsModule::live_horse(float seconds) {
	if (game.state->horse && game.state->horse->riding) horse_here.reset();
	if (!horse_here || horse_here->gone()) return;
	Beast& horse = *horse_here;
	horse_thinks -= seconds;
	if (horse_thinks <= 0 && !horse.walks()) {
		horse_thinks = float(chance.real(5, 11));
		const vec2 home = middle_on_map(stable_of(*game.state) + Tile{1, 3});
		const float across = float(chance.real(-2, 2)), down = float(chance.real(-1, 1.5));
		const bool stays = game.here->map_id != "farm" || game.state->time >= Herd::SLEEP;
		const bool beside = glm::distance(horse.at(), game.player.ground()) < 2.2f;
		if (stays || beside || chance.chance(0.6))
			horse.rest(chance.chance(0.5) && !beside ? CreatureLoop::graze : CreatureLoop::idle);
		else if (Paddock(*game.here).open(home + vec2(across, down))) horse.go(home + vec2(across, down));
	}
	horse.frame(seconds);
}

// ---- the ride
void AnimalsModule::mount() {
	Horse& horse = *game.state->horse;
	horse.riding = game.player.riding = true;
	horse.waits.reset();
	const vec2 at = horse_here->at();
	game.player.position = {at.x, 0, at.y};
	game.player.rotation.y = horse_here->shown().rotation.y;
	horse_here.reset();
	game.sfx("neigh", -8);
	game.ui->toast(L::f("animals.mount.1", horse_name()), 2);
}

void AnimalsModule::dismount() {
	Horse& horse = *game.state->horse;
	horse.riding = game.player.riding = false;
	const Tile player = game.player.tile();
	const Tile beside = game.free_place(player + Tile{1, 0}, nullptr, player).value_or(player);
	horse_here = std::make_unique<Beast>(game, "horse", ModelParams(), middle_on_map(beside));
	horse_here->shown().rotation.y = game.player.rotation.y;
	horse_thinks = 4;
	if (game.here->map_id != "farm") horse.waits = Location{.map = game.here->map_id, .tile = beside};
	game.ui->toast(L::t("animals.interact_at.1"), 1.4f);
}

void AnimalsModule::get_off() {
	if (game.player.riding) dismount();
}

// The horse goes where the player goes, and he sits where its saddle is. Scenes take him off it for a while.
void AnimalsModule::ride(float seconds) {
	Player& player = game.player;
	HumanMotion& rider = player.motion();
	if (!player.riding || !game.state->horse || !game.entities) {
		if (ridden) ridden->remove();
		if (rider.loop_pose() == HumanLoop::ride) {
			rider.set_loop(HumanLoop::none);
			player.character().position = vec3(0, player.raised(), 0);
		}
		return;
	}
	last_ride = Location{.map = game.here->map_id, .tile = player.tile()};
	if (!ridden) {
		ridden = game.entities->add<Creature>("horse");
		gallop = ridden->add<CreatureMotion>(*ridden);
		ridden_at = player.ground();
	}
	ridden->position = player.position + vec3(0, player.raised(), 0);
	ridden->rotation.y = player.rotation.y;
	const vec2 moved = player.ground() - std::exchange(ridden_at, player.ground());
	gallop->set_velocity(seconds > 0 && glm::length(moved) < 2 ? moved / seconds : vec2(0));
	gallop->advance(seconds);
	if (rider.loop_pose() != HumanLoop::ride) rider.set_loop(HumanLoop::ride);
	if (const Object* const saddle = ridden->find("Saddle"))
		player.character().position = player.from_world(saddle->world_position());
}

// Somebody else would answer there, so the rider stays in the saddle.
bool AnimalsModule::talks_to(Tile tile) const {
	return std::any_of(game.modules.begin(), game.modules.end(),
		[&](const Module* each) { return each != this && !each->hint_at(tile).empty(); });
}

bool AnimalsModule::press(const Press& press) {
	if (placement.press(press)) return true;
	const bool presses = press.kind == Press::use || press.kind == Press::talk;
	// Nothing lies ahead: he may mean whoever stands so near that both are on one tile.
	if (press.kind == Press::talk && press.again && !press.tap && !game.player.riding && game.here)
		return interact_at(game.player.tile());
	if (!game.player.riding || !presses || press.again || !game.here) return false;
	const Tile away = press.at - game.player.tile();
	if (std::abs(away.col) > 1 || std::abs(away.row) > 1) return false;       // he wants to ride there
	const bool himself = away.col == 0 && (away.row == 0 || away.row == -1);  // his head is seen over the next row
	const bool bare = FarmRules::offer(*game.here, press.at, game.state->hotbar_slot()) == Offer::nothing;
	if (press.kind == Press::talk && press.tap && bare && !himself) return false;  // likewise
	const Stack* const held = game.state->hotbar_slot();
	const bool reaches = held && DB::category(held->id) != Category::tool && DB::category(held->id) != Category::weapon;
	if ((press.kind == Press::talk || press.tap || reaches) && talks_to(press.at)) return false;
	dismount();
	return true;
}

std::string AnimalsModule::press_hint(Tile tile) const {
	if (placement.going()) return placement.hint();
	const Tile away = tile - game.player.tile();
	const bool near = std::abs(away.col) <= 1 && std::abs(away.row) <= 1;  // farther off he wants to ride
	return near && game.player.riding && !talks_to(tile) ? L::t("animals.hint.get_off") : std::string();
}
