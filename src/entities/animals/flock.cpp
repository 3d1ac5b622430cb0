#include "entities/animals/flock.h"

#include "base/ground.h"
#include "rules/animals/herd.h"

#include <algorithm>
#include <numeric>

constexpr float APART = 0.9f;  // seconds between two who go through a door

// ---- who is where
bool Flock::outside() const { return game.here->map_id == "farm"; }
bool Flock::belongs(const Animal& animal) const { return animal.outside == outside(); }
Animal& Flock::record(const One& one) const { return game.state->buildings[one.building].animals[one.place]; }

Flock::One* Flock::find(size_t building, size_t place) const {
	for (const auto& one: all)
		if (one->building == building && one->place == place) return one.get();
	return nullptr;
}

std::optional<Flock::Door> Flock::door_of(size_t building) const {
	const FarmBuilding& home = game.state->buildings[building];
	if (!outside()) {
		const Tile entry = game.here->def->entry.value_or(Tile{2, 2});
		return Door{middle_on_map(entry + Tile{0, 1}), middle_on_map(entry)};
	}
	if (home.door < 0) return {};
	const Tile door{int(home.x + home.door), int(home.y + home.h - 1)};
	return Door{middle_on_map(door), middle_on_map(door + Tile{0, 1})};
}

Flock::One& Flock::appear(size_t building, size_t place) {
	const Temper temper = temper_of(*game.state, building, place);
	const std::string& kind = game.state->buildings[building].animals[place].kind;
	const Door at = door_of(building).value_or(Door{});
	all.emplace_back(new One{building, place, temper, Beast(game, kind, temper.look, at.front)});
	One& one = *all.back();
	one.beast.pace *= temper.pace;
	one.thinks = between(0.5, 3);
	return one;
}

void Flock::settle() {
	all.clear();
	if (!game.here || !game.entities) return;
	const std::optional<size_t> rooms = Herd::number_of(*game.state, game.here->map_id);
	if (!rooms && !outside()) return;
	for (size_t building = 0; building < game.state->buildings.size(); ++building) {
		if (rooms && *rooms != building) continue;
		const std::vector<Animal>& here = game.state->buildings[building].animals;
		for (size_t place = 0; place < here.size(); ++place) {
			if (!belongs(here[place])) {
				Creature::prepare(here[place].kind, temper_of(*game.state, building, place).look);
				continue;
			}
			One& one = appear(building, place);
			one.beast.place(place_now(one));
			// Seen from above and the front, they are known by their side.
			const float aside = between(0.8, 1.8);
			one.beast.shown().rotation.y = between(-1, 1) < 0 ? -aside : aside;
			if (sleeps(one)) {
				one.to_bed = true;
				one.beast.rest(CreatureLoop::sleep);
			}
			if (hungry(one)) wait_for_food(one);
			for (int i = 0; i < 10; ++i) one.beast.motion().advance(0.1f);
		}
	}
}

void Flock::catch_up() {
	if (!game.here || !game.entities) return;
	const std::optional<size_t> rooms = Herd::number_of(*game.state, game.here->map_id);
	if (rooms) return pass_doors(*rooms);
	if (!outside()) return;
	for (size_t building = 0; building < game.state->buildings.size(); ++building) pass_doors(building);
}

// One by one, the young behind.
void Flock::pass_doors(size_t building) {
	const std::optional<Door> door = door_of(building);
	const std::vector<Animal>& animals = game.state->buildings[building].animals;
	std::vector<size_t> order(animals.size());
	std::iota(order.begin(), order.end(), size_t(0));
	std::stable_partition(order.begin(), order.end(), [&](size_t place) { return !Herd::is_young(animals[place]); });
	float delay = 0;
	for (const size_t place: order) {
		One* one = find(building, place);
		const bool wanted = belongs(animals[place]) && door;
		if (wanted == bool(one && one->way != One::leaves)) continue;
		if (wanted && !one) {
			one = &appear(building, place);
			one->beast.place(door->door);
			one->beast.shown().visible = false;
		}
		one->way = wanted ? One::comes : One::leaves;
		one->waits = delay += APART * between(0.8, 1.2);
	}
}

void Flock::refresh() {
	for (const auto& one: all) {
		const Temper now = temper_of(*game.state, one->building, one->place);
		if (now.look == one->temper.look || one->beast.gone()) continue;
		one->temper = now;
		one->beast.shown().set_look(now.look);
	}
}

Flock::One* Flock::nearest(Tile tile, float within, const std::function<bool(const One&)>& counts) const {
	One* found = nullptr;
	for (const auto& one: all) {
		if (one->beast.gone() || !one->beast.shown().visible || !counts(*one)) continue;
		const float away = glm::distance(one->beast.at(), middle_on_map(tile));
		if (away < within) {
			within = away;
			found = one.get();
		}
	}
	return found;
}

// ---- time
void Flock::frame(float seconds) {
	if (!game.here || all.empty()) return;
	rests = glm::distance(visitor, game.player.ground()) > 0.1f ? 0 : rests + seconds;
	if (rests == 0) visitor = game.player.ground();
	for (const auto& one: all) live(*one, seconds);
	std::erase_if(all, [](const auto& one) { return one->way == One::left || one->beast.gone(); });
	keep_apart(seconds);
	if (!outside()) return;
	for (const auto& one: all) {
		if (one->way != One::lives) continue;
		Animal& animal = record(*one);
		animal.ox = one->beast.at().x;
		animal.oy = one->beast.at().y;
	}
}

void Flock::live(One& one, float seconds) {
	Beast& beast = one.beast;
	if (beast.gone()) return;
	const bool sets_off = one.waits > 0 && one.waits <= seconds;
	one.waits = std::max(0.f, one.waits - seconds);
	if (one.way == One::comes) {
		if (one.waits > 0) return;
		if (sets_off) {
			beast.shown().visible = true;
			beast.go(place_now(one));
		}
		if (!beast.walks()) one.way = One::lives;
	} else if (one.way == One::leaves && one.waits == 0) {
		const std::optional<Door> door = door_of(one.building);
		if (sets_off && door) beast.go(door->door, true);
		if (!beast.walks()) one.way = One::left;
	} else {
		one.had_you = std::max(0.f, one.had_you - seconds);
		one.greets = std::max(0.f, one.greets - seconds);
		one.thinks -= seconds;
		if (!one.to_bed && beast.walks() && has_company(one)) {
			beast.stand();
			one.thinks = std::min(one.thinks, 0.4f);
		}
		if (one.thinks <= 0) decide(one);
	}
	beast.frame(seconds);
}
