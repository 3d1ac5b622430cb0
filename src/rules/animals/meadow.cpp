// The herd outside: who goes where, what it eats and finds there.
#include "data/animals.h"
#include "maps/maps.h"
#include "rules/animals/herd.h"
#include "rules/farm/farm_rules.h"
#include "rules/farm/world_gen.h"

#include <algorithm>
#include <cmath>
#include <unordered_set>

namespace {
double away(Tile tile, double col, double row) { return std::hypot(tile.col + 0.5 - col, tile.row + 0.5 - row); }

Tile door_front(const FarmBuilding& home) {
	return {int(home.x + std::max<int64_t>(home.door, 0)), int(home.y + home.h)};
}

// Where somebody else stands already, with as much room as he likes.
struct Taken {
	Tile place;
	double room;
};

// A cow is longer than a tile: beside a wall her head would be in it.
bool is_tight(const Ctx& farm, Tile tile) {
	for (int i = 0; i < 9; ++i)
		if (!Herd::may_stand(farm, tile + Tile{i % 3 - 1, i / 3 - 1})) return true;
	return false;
}

void go_out(const Ctx& farm, FarmBuilding& home, std::vector<Taken>& taken) {
	if (home.animals.empty()) return;
	const bool large = ANIMALS[home.animals[0].kind].home == Home::barn;
	const double room = large ? 1.5 : 1;
	std::vector<Tile> yard = Herd::yard(farm, home);
	const auto wide = [&](Tile tile) { return !large || !is_tight(farm, tile); };
	const auto tight = std::stable_partition(yard.begin(), yard.end(), wide);  // only if nothing else is free
	const auto free = [&](Tile tile) {
		return std::none_of(taken.begin(), taken.end(), [&](const Taken& one) {
			return away(tile, one.place.col + 0.5, one.place.row + 0.5) < std::max(room, one.room);
		});
	};
	for (Animal& animal: home.animals) {
		const double aside = farm.rng.real(-3, 3), ahead = farm.rng.real(0, 3);
		const double col = double(home.x) + double(home.w) / 2 + aside, row = double(home.y + home.h) + 1.5 + ahead;
		std::optional<Tile> best;
		const auto look = [&](auto from, auto to) {
			for (; from != to; ++from)
				if ((!best || away(*from, col, row) < away(*best, col, row)) && free(*from)) best = *from;
		};
		look(yard.begin(), tight);
		if (!best) look(tight, yard.end());
		if (!best) continue;  // it stays inside
		taken.push_back({*best, room});
		animal.outside = true;
		animal.ox = best->col + 0.5;
		animal.oy = best->row + 0.5;
	}
}

Tile place_of(const Animal& animal, const FarmBuilding& home) {
	const Tile front = door_front(home);
	return {int(std::floor(animal.ox.value_or(front.col))), int(std::floor(animal.oy.value_or(front.row)))};
}

void dig(const Ctx& farm, const FarmBuilding& home, Animal& pig, std::vector<Tile>& changed) {
	const Tile at = place_of(pig, home);
	const auto free = [&](Tile tile) {
		return tile != at && Herd::may_stand(farm, tile) && !FarmRules::obj_at(farm, tile) &&
			   !FarmRules::soil_at(farm, tile) && !farm.map.floor.contains(tile);
	};
	const std::optional<Tile> found = Maps::nearest(*farm.def, at, free);
	if (!found || away(*found, at.col + 0.5, at.row + 0.5) > 3) return;  // tomorrow
	const Stack truffle = Herd::collect(farm.state, pig, farm.rng);
	FarmRules::put_obj(farm, *found, Forage{.id = truffle.id, .q = truffle.q});
	changed.push_back(*found);
}

// The tallest tuft within reach, of equal ones the nearest: so a meadow is thinned out, and grows again.
bool graze(MapObjects& land, Tile from, std::vector<Tile>& changed) {
	std::optional<Tile> best;
	int64_t height = 0;
	double distance = 0;
	for (const auto& [tile, object]: land) {
		const Grass* const grass = std::get_if<Grass>(&object);
		const double way = std::hypot(tile.col - from.col, tile.row - from.row);
		if (!grass || way >= Herd::REACH) continue;
		if (best && (grass->n < height || (grass->n == height && way >= distance))) continue;
		best = tile;
		height = grass->n;
		distance = way;
	}
	if (!best) return false;
	if (--std::get<Grass>(*land.find(*best)).n <= 0) land.erase(*best);
	changed.push_back(*best);
	return true;
}
}

bool Herd::is_fine(const GameState& state) {
	return state.season != Season::winter && !is_wet(state.weather) && state.weather != Weather::snow;
}

bool Herd::may_stand(const Ctx& farm, Tile tile) {
	const auto leads_out = [=](const Warp& warp) { return warp.rect.contains(tile); };
	const MapDef& def = *farm.def;
	return !FarmRules::blocks(farm, tile) && !FarmRules::built_over(farm, tile) && !def.door_at(tile) &&
		   std::none_of(def.warps.begin(), def.warps.end(), leads_out);
}

std::vector<Tile> Herd::yard(const Ctx& farm, const FarmBuilding& home) {
	const Tile front = door_front(home);
	std::vector<Tile> all;
	std::unordered_set<Tile> seen = {front};
	if (may_stand(farm, front)) all.push_back(front);
	for (size_t i = 0; i < all.size(); ++i)
		for (const Tile way: {Tile{0, 1}, {1, 0}, {-1, 0}, {0, -1}}) {
			const Tile next = all[i] + way;
			if (away(next, front.col + 0.5, front.row + 0.5) > REACH || !seen.insert(next).second) continue;
			if (may_stand(farm, next)) all.push_back(next);
		}
	return all;
}

Herd::Outing Herd::pass_day(GameState& state, int64_t after, int64_t until, Rng& rng) {
	Outing day;
	const auto any = [](const FarmBuilding& home) { return !home.animals.empty(); };
	if (std::none_of(state.buildings.begin(), state.buildings.end(), any)) return day;
	const auto comes = [=](int64_t hour) { return after < hour && hour <= until; };
	const Ctx farm = WorldGen::ctx_for(state, "farm", rng);
	if (comes(GO_OUT) && is_fine(state)) {
		std::vector<Taken> taken;
		for (FarmBuilding& home: state.buildings) go_out(farm, home, taken);
		day.out = true;
	}
	for (FarmBuilding& home: state.buildings)
		for (Animal& animal: home.animals) {
			if (!animal.outside) continue;
			if (comes(DIG) && animal.ready && ANIMALS[animal.kind].tool == "dig") dig(farm, home, animal, day.changed);
			if (until < GO_HOME) continue;
			animal.grazed = graze(farm.map.objects, place_of(animal, home), day.changed);
			animal.outside = false;
			day.home = true;
		}
	return day;
}
