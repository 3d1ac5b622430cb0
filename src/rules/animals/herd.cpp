#include "rules/animals/herd.h"

#include "data/animals.h"
#include "data/buildings.h"
#include "data/l10n.h"
#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "state/inventory.h"

#include <algorithm>
#include <charconv>

namespace {
constexpr int64_t DEAR = 800, DEAREST = 900;  // friendship for large and for golden produce
constexpr size_t NAMES = 16;
constexpr std::string_view ROOMS = "building_";

// Whoever has a way with coops, or with barns, is loved sooner there. Losses stay.
int64_t gained(const GameState& state, const Animal& animal, int64_t points) {
	const bool coop = ANIMALS[animal.kind].home == Home::coop;
	return points * (state.has_profession(coop ? "coop_master" : "shepherd") ? 2 : 1);
}

void befriend(Animal& animal, int64_t points) {
	animal.friendship = std::clamp<int64_t>(animal.friendship + points, 0, Herd::MOST);
}

int64_t quality(const Animal& animal, Rng& rng) {
	const double drawn = rng.real();
	if (animal.friendship >= DEAREST && drawn < 0.3) return 2;
	return animal.friendship >= Herd::FRIEND && drawn < 0.4 ? 1 : 0;
}

std::string product(const Animal& animal, Rng& rng) {
	const bool large = animal.friendship >= DEAR && rng.chance(0.4);
	const std::string_view id = animals::product_of(animal.kind, large);
	return std::string(id.empty() ? "egg" : id);  // of a kind that this game doesn't know
}

std::vector<std::string> free_names(const GameState& state) {
	std::vector<std::string> all, free;
	for (size_t i = 0; i < NAMES; ++i) all.push_back(L::t(fmt::format("animals.animal_names.{}", i)));
	const auto taken = [&](const std::string& name) {
		for (const FarmBuilding& home: state.buildings)
			for (const Animal& one: home.animals)
				if (one.name == name) return true;
		return state.pet.name == name || (state.horse && state.horse->name == name);
	};
	std::copy_if(all.begin(), all.end(), std::back_inserter(free), [&](const auto& name) { return !taken(name); });
	return free.empty() ? all : free;
}
}

// ---- homes
std::string Herd::rooms_of(size_t building) { return fmt::format("{}{}", ROOMS, building); }

std::optional<size_t> Herd::number_of(const GameState& state, std::string_view rooms) {
	if (!rooms.starts_with(ROOMS)) return {};
	size_t number = 0;
	const char* const end = rooms.data() + rooms.size();
	const auto [last, error] = std::from_chars(rooms.data() + ROOMS.size(), end, number);
	if (error != std::errc() || last != end || number >= state.buildings.size()) return {};
	return number;
}

FarmBuilding* Herd::home(GameState& state, std::string_view rooms) {
	const std::optional<size_t> number = number_of(state, rooms);
	return number ? &state.buildings[*number] : nullptr;
}

FarmBuilding* Herd::room_for(GameState& state, std::string_view kind) {
	for (FarmBuilding& home: state.buildings)
		if (buildings::houses(home.id, kind) && int64_t(home.animals.size()) < FARM_BUILDINGS[home.id].capacity)
			return &home;
	return nullptr;
}

Animal& Herd::move_in(FarmBuilding& home, std::string_view kind, const GameState& state, Rng& rng) {
	const std::string name = rng.pick(free_names(state));
	return home.animals.emplace_back(Animal{.kind = std::string(kind), .name = name});
}

bool Herd::is_young(const Animal& animal) { return animal.age < ANIMALS[animal.kind].adult_days; }
bool Herd::is_hungry(const Animal& animal) { return animal.age > 0 && !animal.fed; }
bool Herd::lays(const Animal& animal) { return ANIMALS[animal.kind].tool.empty(); }

// ---- the night
namespace {
void eat(FarmBuilding& home, Animal& animal) {
	const auto full = std::find(home.troughs.begin(), home.troughs.end(), true);
	animal.fed = animal.grazed || full != home.troughs.end();
	if (!animal.grazed && animal.fed) *full = false;
}

void grow_older(const GameState& state, Animal& animal) {
	const AnimalKind& kind = ANIMALS[animal.kind];
	++animal.age;
	befriend(animal, (animal.petted ? gained(state, animal, 15) : -10) - (animal.fed ? 0 : 20));
	animal.petted = animal.grazed = animal.outside = false;
	if (!animal.fed || Herd::is_young(animal) || ++animal.days_since < kind.every) return;
	animal.days_since = 0;
	animal.ready = true;
}

void lay(MapObjects& floor, Animal& animal, Rng& rng) {
	animal.ready = false;
	const std::string id = product(animal, rng);
	for (int tries = 0; tries < 20; ++tries) {
		const int col = int(rng.whole(2, 11)), row = int(rng.whole(3, 7));
		if (floor.contains({col, row})) continue;
		floor.set({col, row}, Forage{.id = id, .q = quality(animal, rng)});
		return;
	}
}
}

void Herd::pass_night(GameState& state, Rng& rng) {
	for (FarmBuilding& home: state.buildings)
		for (Animal& animal: home.animals) {
			eat(home, animal);
			grow_older(state, animal);
		}
	for (size_t i = 0; i < state.buildings.size(); ++i)
		for (Animal& animal: state.buildings[i].animals)
			if (animal.ready && lays(animal)) lay(state.map_state(rooms_of(i)).objects, animal, rng);
}

// ---- care
bool Herd::pet(GameState& state, Animal& animal) {
	if (std::exchange(animal.petted, true)) return false;
	befriend(animal, gained(state, animal, 15));
	return true;
}

Herd::Milking Herd::can_collect(const Animal& animal, std::string_view tool) {
	if (ANIMALS[animal.kind].tool != tool || tool.empty()) return Milking::wrong_tool;
	return animal.ready ? Milking::given : Milking::not_ready;
}

Stack Herd::collect(GameState& state, Animal& animal, Rng& rng) {
	const std::string id = product(animal, rng);
	animal.ready = false;
	befriend(animal, gained(state, animal, 5));
	return Inventory::make(id, 1, quality(animal, rng));
}

// ---- hay
int64_t Herd::room_for_hay(const GameState& state) {
	return SILO * std::count_if(state.buildings.begin(), state.buildings.end(),
					  [](const FarmBuilding& one) { return one.id == "silo"; });
}

int64_t Herd::store_hay(GameState& state, int64_t n) {
	const int64_t stored = std::clamp<int64_t>(room_for_hay(state) - state.stat("hay"), 0, n);
	if (stored > 0) state.add_stat("hay", stored);
	return stored;
}

static bool take_from_silos(GameState& state) {
	if (state.stat("hay") <= 0) return false;
	state.add_stat("hay", -1);
	return true;
}

Herd::Trough Herd::fill_trough(GameState& state, FarmBuilding& home, size_t number) {
	if (home.troughs.size() <= number) home.troughs.resize(number + 1);
	if (home.troughs[number]) return Trough::full;
	if (!Inventory::remove(state.inventory, "hay") && !take_from_silos(state)) return Trough::no_hay;
	home.troughs[number] = true;
	return Trough::filled;
}

int Herd::fill_troughs(GameState& state, FarmBuilding& home, bool from_bag) {
	const size_t capacity = size_t(FARM_BUILDINGS[home.id].capacity);
	if (home.troughs.size() < capacity) home.troughs.resize(capacity);
	int filled = 0;
	for (size_t i = 0; i < home.troughs.size(); ++i) {
		if (home.troughs[i]) continue;
		if (!take_from_silos(state) && !(from_bag && Inventory::remove(state.inventory, "hay"))) break;
		home.troughs[i] = true;
		++filled;
	}
	return filled;
}

void Herd::feed_from_silos(GameState& state) {
	for (FarmBuilding& home: state.buildings)
		if (FARM_BUILDINGS[home.id].auto_feed) fill_troughs(state, home, false);
}
