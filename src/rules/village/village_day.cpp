/*
 * Takes the villagers through the stops of their plans. tick picks the stop that is due, settle
 * claims a tile there, and set_off makes a route across maps and a path on the current one, which
 * walk then uses up. A walker's goal and goal_map are its claim on a tile, read by taken, so stops
 * are settled one after another. catch_up, and a goal that no route reaches, skip the walk and put
 * people there at once.
 */
#include "rules/village/village_day.h"

#include <algorithm>
#include <cmath>

namespace {
bool is_bed(std::string_view anchor) { return anchor.size() > 4 && anchor.substr(anchor.size() - 4) == "_bed"; }

// A tie goes to the columns, and no distance at all gives {0, 1}.
Tile towards(Tile way) {
	if (std::abs(way.col) >= std::abs(way.row) && way.col) return {way.col > 0 ? 1 : -1, 0};
	return {0, way.row < 0 ? -1 : 1};
}

// Chairs stand a little askew.
Tile towards_table(const Prop& chair) {
	// Rounding takes out the slant: a yaw of 0.1 gives {0, 1}.
	return {int(std::lround(std::sin(chair.yaw))), int(std::lround(std::cos(chair.yaw)))};
}
}

Tile Walker::tile() const { return {int(std::floor(col)), int(std::floor(row))}; }

VillageDay::VillageDay(GameState& game) : state(game), roads(game) {
	for (const Villager& who: VILLAGERS) {
		Walker one;
		one.who = &who;
		one.plan = state.spouse == who.id
					   ? &SPOUSE_PLAN
					   : schedules::plan_for(who.id, state.season, state.weekday(), is_wet(state.weather));
		walkers.push_back(std::move(one));
	}
	catch_up();
}

// ---- stops
void VillageDay::tick(int64_t time) {
	std::vector<std::pair<Walker*, const DayStop*>> due;
	for (Walker& one: walkers) {
		// next stays where it is meanwhile, so a stop missed while frozen begins at the first tick
		// after.
		if (one.frozen) continue;
		const DayStop* stop = nullptr;  // of several the last one counts
		// If time jumps past stops at 1000 and 1200, only the second begins.
		for (; one.next < one.plan->stops.size() && one.plan->stops.begin()[one.next].time <= time; ++one.next)
			stop = one.plan->stops.begin() + one.next;
		if (stop) due.emplace_back(&one, stop);
	}
	for (const auto& [one, stop]: due) one->goal_map.clear();  // whoever leaves now is in nobody's way
	for (const auto& [one, stop]: due) {
		settle(*one, *stop);
		set_off(*one);
	}
	if (!due.empty()) face_company();
}

void VillageDay::catch_up() {
	std::vector<std::pair<Walker*, const DayStop*>> due;
	for (Walker& one: walkers) {
		const DayStop* const stop = schedules::stop_at(*one.plan, state.time);
		const DayStop* const first = one.plan->stops.begin();
		// Before the first stop next stays 0: they already wait at its place, and tick still
		// starts it in its time.
		one.next = stop ? size_t(stop - first) + 1 : 0;
		one.goal_map.clear();
		due.emplace_back(&one, stop ? stop : first);
	}
	// Who came first stands where everybody wanted to.
	std::stable_sort(due.begin(), due.end(), [](auto& a, auto& b) { return a.second->time < b.second->time; });
	for (const auto& [one, stop]: due) {
		settle(*one, *stop);
		arrive_at_once(*one);
	}
	face_company();
}

bool VillageDay::taken(const Walker& by, const std::string& map, Tile tile) const {
	return std::any_of(walkers.begin(), walkers.end(),
		[&](const Walker& one) { return &one != &by && one.goal == tile && one.goal_map == map; });
}

void VillageDay::settle(Walker& one, const DayStop& stop) {
	const Ways::Place& place = *roads.anchor(stop.anchor);
	one.anchor = stop.anchor;
	one.goal = place.tile;
	one.goal_map = place.map;
	one.end_facing = stop.facing;
	one.chair = false;
	one.pastime = nullptr;
	// has_room refuses tiles with a spot, and house_bed lies on the bed's own, so the search below
	// would lead a sleeper away from it.
	if (is_bed(stop.anchor)) return;
	const auto free = [&](Tile tile) { return roads.has_room(place.map, tile) && !taken(one, place.map, tile); };
	// A pastime comes first, then a chair, then the tile of the anchor itself.
	const Pastime* const does = pastimes::at(stop.anchor, one.who->id);
	if (does && free(place.tile + does->step)) {
		one.goal = place.tile + does->step;
		one.end_facing = does->facing;
		one.pastime = does;
		return;
	}
	if (const Prop* const seat = roads.seat(place.map, place.tile, free)) {
		one.goal = seat->tile;
		one.end_facing = towards_table(*seat);
		one.chair = true;
		return;
	}
	if (free(place.tile)) return;
	// Beside whoever is there already: at their side, or where there is room.
	if (free(place.tile + Tile{-1, 0})) one.goal.col -= 1;
	else if (free(place.tile + Tile{1, 0})) one.goal.col += 1;
	else one.goal = roads.free_place(place.map, place.tile, free);
	one.end_facing = towards(place.tile - one.goal);
}

// Whoever stands at a place and looks at nothing else turns to the first who has joined them.
void VillageDay::face_company() {
	for (Walker& one: walkers) {
		// {0, 1} counts as looking at nothing else; another end_facing from a plan, chair or
		// pastime is kept.
		if (one.walking() || one.frozen || one.asleep || one.end_facing != Tile{0, 1}) continue;
		const Ways::Place* const place = roads.anchor(one.anchor);
		if (!place || one.tile() != place->tile) continue;
		const auto joined = [&](const Walker& other) {
			return &other != &one && other.anchor == one.anchor && !other.walking();
		};
		const auto guest = std::find_if(walkers.begin(), walkers.end(), joined);
		one.facing = guest == walkers.end() ? one.end_facing : towards(guest->tile() - one.tile());
	}
}

// ---- walking
void VillageDay::set_off(Walker& one) {
	one.asleep = one.sits = false;
	// An empty route can mean the same map or no way; comparing the maps tells which.
	one.route = roads.route(one.map, one.goal_map);
	if (one.route.empty() && one.map != one.goal_map) return arrive_at_once(one);  // from where no way leads here
	std::reverse(one.route.begin(), one.route.end());
	plan_leg(one);
}

void VillageDay::plan_leg(Walker& one) {
	// A leg ends at the exit to the next map, or at the goal on the last one. Ways::path answers
	// at least one tile, so walking() holds even for somebody already there, and walk can finish
	// the arrival.
	const Tile to = one.route.empty() ? one.goal : roads.link(one.map, one.route.back())->exit;
	one.path = roads.path(one.map, one.tile(), to);
	std::reverse(one.path.begin(), one.path.end());
}

void VillageDay::walk(double seconds) {
	for (Walker& one: walkers)
		if (!one.frozen && !one.stands_still) walk(one, SPEED * seconds);
}

void VillageDay::walk(Walker& one, double distance) {
	// What is left of the distance carries over to the next tile and the next map: 2.3 from the
	// middle of a tile makes two straight steps and 0.3 of a third.
	while (one.walking() && distance > 0) {
		const double cols = one.path.back().col + 0.5 - one.col, rows = one.path.back().row + 0.5 - one.row;
		const double length = std::hypot(cols, rows);
		if (length > 0.001)
			one.facing = std::abs(cols) > std::abs(rows) ? Tile{cols > 0 ? 1 : -1, 0} : Tile{0, rows < 0 ? -1 : 1};
		if (length > distance) {
			one.col += cols / length * distance;
			one.row += rows / length * distance;
			return;
		}
		distance -= length;
		stand(one, one.map, one.path.back());
		one.path.pop_back();
		if (one.walking()) continue;
		if (one.route.empty()) {
			arrive_at_once(one);
			return face_company();
		}
		cross(one);
	}
}

void VillageDay::cross(Walker& one) {
	const Ways::Link& link = *roads.link(one.map, one.route.back());
	one.route.pop_back();
	stand(one, link.to, link.entry);
	plan_leg(one);
}

void VillageDay::stand(Walker& one, const std::string& map, Tile tile) {
	one.map = map;
	one.col = tile.col + 0.5;
	one.row = tile.row + 0.5;
}

void VillageDay::arrive_at_once(Walker& one) {
	one.path.clear();
	one.route.clear();
	stand(one, one.goal_map, one.goal);
	one.facing = one.end_facing;
	one.asleep = is_bed(one.anchor);
	one.sits = one.chair;
}

void VillageDay::place(Walker& one, const std::string& map, Tile tile, Tile facing) {
	one.path.clear();
	one.route.clear();
	one.anchor = {};
	one.pastime = nullptr;
	// The new goal keeps others from settling on this tile. next is untouched, so the plan's next
	// stop leads on from here.
	one.goal_map = map;
	one.goal = tile;
	stand(one, map, tile);
	one.facing = facing;
	one.asleep = one.sits = false;
}

void VillageDay::look_again(const std::string& map) {
	// Comes first, or the paths would be planned on the old ground. Walkers on other maps plan
	// when they get here.
	roads.look_again(map);
	for (Walker& one: walkers)
		if (one.walking() && one.map == map) plan_leg(one);
}
