// What the player does for his animals: petting, pail and shears, troughs and hay.
#include "base/ground.h"
#include "data/animals.h"
#include "data/l10n.h"
#include "entities/animals/animals.h"
#include "rules/animals/herd.h"
#include "state/inventory.h"

constexpr float REACH = 1.2f, TOOL_REACH = 1.3f;  // tiles from the middle of the one that is pressed
constexpr float LOUD = -4;

static std::string held_tool(const Game& game) {
	const Stack* const held = game.state->hotbar_slot();
	return held && (held->id == "milk_pail" || held->id == "shears") ? held->id : "";
}

// ---- whom a press means
bool AnimalsModule::is_ready(const Flock::One& one) const {
	return Herd::can_collect(flock.record(one), held_tool(game)) == Herd::Milking::given;
}

// Whoever was petted today takes only presses on his own tile: the rest is for the hands.
AnimalsModule::Meant AnimalsModule::meant(Tile tile) const {
	if (game.here->def->door_at(tile) || door_at(tile)) return {};  // he wants to go in
	const auto ready = [this](const Flock::One& one) { return is_ready(one); };
	if (Flock::One* const one = flock.nearest(tile, REACH, ready)) return {.animal = one};
	const auto waits = [&](const Flock::One& one) { return !flock.record(one).petted || one.beast.tile() == tile; };
	const vec2 middle = middle_on_map(tile);
	Meant found{.animal = flock.nearest(tile, REACH, waits)};
	float nearest = found.animal ? glm::distance(found.animal->beast.at(), middle) : REACH;
	for (Beast* const other: {pet_here.get(), horse_here.get()}) {
		if (!other || other->gone()) continue;
		if (other == pet_here.get() && game.state->pet.petted && other->tile() != tile) continue;
		const float away = glm::distance(other->at(), middle);
		if (away < nearest) {
			nearest = away;
			found = {.companion = other};
		}
	}
	return found;
}

bool AnimalsModule::interact_at(Tile tile) {
	const Meant who = meant(tile);
	if (game.player.riding && (who.animal || who.companion)) {
		dismount();
		return true;
	}
	if (who.animal && is_ready(*who.animal)) collect(*who.animal, held_tool(game));
	else if (who.animal) stroke(*who.animal);
	else if (who.companion && who.companion == pet_here.get()) stroke_pet();
	else if (who.companion) mount();
	return who.animal || who.companion;
}

std::string AnimalsModule::hint_at(Tile tile) const {
	const Meant who = meant(tile);
	if (who.companion) {
		const bool pet = who.companion == pet_here.get();
		return pet ? L::f("animals.hint.pet", pet_name()) : L::f("animals.hint.ride", horse_name());
	}
	if (!who.animal) return {};
	const std::string doing = is_ready(*who.animal) ? held_tool(game) : "pet";
	return L::f("animals.hint." + doing, flock.record(*who.animal).name);
}

bool AnimalsModule::takes_at(Tile tile) const {
	const Meant who = meant(tile);
	return who.animal && is_ready(*who.animal);
}

// ---- petting
void AnimalsModule::stroke(Flock::One& one) {
	Animal& animal = flock.record(one);
	Beast& beast = one.beast;
	game.player.act(HumanAction::pet, {.target = beast.tile()}, 1.6f);
	beast.rest(CreatureLoop::idle);
	beast.look_at(game.player.ground());
	one.thinks = 2.5f;
	const bool first = Herd::pet(*game.state, animal);
	game.fx.emote(beast.shown(), first ? Emote::heart : Emote::happy, beast.shown().height + 0.4f);
	beast.motion().play(Gesture::happy);
	if (const std::string_view call = ANIMALS[animal.kind].sound; !call.empty()) game.sfx(call, LOUD);
	const char* const mood = Herd::is_hungry(animal)            ? "hungry"
							 : animal.friendship > Herd::FRIEND ? "1"
							 : animal.friendship > Herd::SHY    ? "2"
																: "3";
	game.ui->toast(
		L::f("animals.pet_animal.4", animal.name, L::t(fmt::format("buildings.animals.{}.name", animal.kind)),
			L::t(fmt::format("animals.pet_animal.{}", mood)), animal.friendship / 200),
		2.2f);
}

void AnimalsModule::stroke_pet() {
	Pet& pet = game.state->pet;
	game.player.act(HumanAction::pet, {.target = pet_here->tile()}, 1.6f);
	pet_here->rest(CreatureLoop::idle);
	pet_here->look_at(game.player.ground());
	pet_thinks = 2.5f;
	game.fx.emote(pet_here->shown(), Emote::heart, pet_here->shown().height + 0.4f);
	pet_here->motion().play(Gesture::happy);
	game.sfx(pet.kind == PetKind::cat ? "meow" : "woof", LOUD);
	if (!std::exchange(pet.petted, true)) pet.friendship = std::min<int64_t>(pet.friendship + 12, Herd::MOST);
	std::string hearts;
	for (int64_t i = 0; i < pet.friendship / 200; ++i) hearts += "♥";
	game.ui->toast(L::f("animals.pet_pet.1", pet_name(), hearts), 2);
}

// ---- pail and shears
void AnimalsModule::collect(Flock::One& one, const std::string& tool) {
	Animal& animal = flock.record(one);
	one.beast.rest(CreatureLoop::idle);
	one.thinks = 2.5f;
	const Creature& body = one.beast.shown();
	const vec3 udder = vec3(0, 0.29f, -0.21f) * body.kind.height;  // alike on all who give milk
	game.player.motion().udder = body.avatar.to_world(udder);
	if (tool == "milk_pail") game.player.act(HumanAction::milk, {.target = one.beast.tile()}, 1.3f);
	else game.player.act(HumanAction::harvest, {.target = one.beast.tile()}, 1.8f);
	const Stack goods = Herd::collect(*game.state, animal, game.rng);
	flock.refresh();
	game.hand_over(goods);
	game.add_xp(Skill::farming, 5);
	game.spend_energy(4);
	game.sfx(tool == "milk_pail" ? "milk" : "scythe", LOUD);
}

void AnimalsModule::use_tool(const std::string& id, Tile tile) {
	const auto can = [&](const Flock::One& one) {
		return Herd::can_collect(flock.record(one), id) == Herd::Milking::given;
	};
	if (Flock::One* const one = flock.nearest(tile, TOOL_REACH, can)) return collect(*one, id);
	const Flock::One* const other = flock.nearest(tile, TOOL_REACH, [](const Flock::One&) { return true; });
	if (!other) return game.ui->toast(L::t("animals.use_tool.1"));
	const bool wrong = Herd::can_collect(flock.record(*other), id) == Herd::Milking::wrong_tool;
	game.ui->toast(L::t(wrong ? "animals.harvest_animal.1" : "animals.harvest_animal.2"));
}

// ---- food
std::optional<int64_t> AnimalsModule::add_hay(int64_t n) {
	GameState& state = *game.state;
	const int64_t stored = Herd::store_hay(state, n);
	if (stored > 0)
		game.ui->notify_text(L::f("animals.add_hay.1", stored, state.stat("hay"), Herd::room_for_hay(state)), "b8802b");
	return stored;
}

bool AnimalsModule::use_spot(const Spot& spot, Tile) {
	GameState& state = *game.state;
	FarmBuilding* const home = Herd::home(state, game.here->map_id);
	if (!home) return false;
	if (spot.kind == SpotKind::incubator) {
		game.ui->toast(L::t("animals.use_spot.6"), 2.4f);
	} else if (spot.kind == SpotKind::hopper) {
		if (const int filled = Herd::fill_troughs(state, *home, true)) {
			game.ui->toast(L::f("animals.use_spot.1", filled, state.stat("hay")), 2.4f);
			game.sfx("plant", LOUD);
		} else if (state.stat("hay") <= 0 && Inventory::count(state.inventory, "hay") == 0) {
			game.ui->toast(L::t("animals.use_spot.2"));
		} else {
			game.ui->toast(L::t("animals.use_spot.3"));
		}
	} else if (spot.kind == SpotKind::trough) {
		switch (Herd::fill_trough(state, *home, size_t(spot.trough))) {
		case Herd::Trough::filled: game.sfx("plant", LOUD); break;
		case Herd::Trough::full: game.ui->toast(L::t("animals.use_spot.4")); break;
		case Herd::Trough::no_hay: game.ui->toast(L::t("animals.use_spot.5")); break;
		}
	} else {
		return false;
	}
	show_hay();
	game.refresh_hud();
	return true;
}
