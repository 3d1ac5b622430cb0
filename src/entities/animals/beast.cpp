/*
 * Finds ways around what stands on the map and walks a creature along them. Paddock says which
 * tiles are open and thins a path over the grid to its corners; Beast keeps these in reverse, the
 * next corner at the back and the goal at the front. go() sets the way, then each frame() walks a
 * part of it, eases height and heading and drives the motion. Once the body is gone, frame() does
 * nothing.
 */
#include "entities/animals/beast.h"

#include "base/ground.h"
#include "base/paths.h"
#include "maps/maps.h"
#include "rules/farm/farm_rules.h"
#include "world/people/life.h"

#include <cmath>

constexpr float TURN = 6;       // how quickly it turns, for a step of exponential easing
constexpr float THERE = 0.05f;  // tiles from its goal

// ---- the ground
Paddock::Paddock(const Ctx& map) : here(map) {}

bool Paddock::open(Tile tile) const {
	const MapDef& def = *here.def;
	return tile.col >= 0 && tile.row >= 0 && tile.col < def.width && tile.row < def.height &&
		   !FarmRules::blocks(here, tile) && !FarmRules::built_over(here, tile) && !def.door_at(tile);
}

bool Paddock::has_room(vec2 point, float around) const {
	const Tile first = tile_at(point - around), last = tile_at(point + around);
	for (int row = first.row; row <= last.row; ++row)
		for (int col = first.col; col <= last.col; ++col) {
			// The point of this tile nearest to the body. Tiles that only the corners of the
			// square touch are farther than around and may be blocked.
			const vec2 nearest = glm::clamp(point, vec2(col, row), vec2(col + 1, row + 1));
			if (glm::distance(nearest, point) < around && !open(Tile{col, row})) return false;
		}
	return true;
}

// Nothing stands on the tiles that this line crosses.
bool Paddock::clear(vec2 from, vec2 to) const {
	const vec2 way = to - from;
	const Tile last = tile_at(to);
	// The smaller share tells which edge the line crosses first. From (0.5, 0.5) to (2.5, 1.5) the
	// column ends after 0.25 of the way and the row after 0.5, so it goes on to the next column.
	const auto part = [](float start, float length, int tile) {  // of the way, until it leaves that row or column
		return length == 0 ? INFINITY : (float(tile + (length > 0)) - start) / length;
	};
	// Tiles off the map are not open, so the walk ends even if rounding makes it miss the last
	// tile.
	for (Tile at = tile_at(from); open(at);) {
		if (at == last) return true;
		if (part(from.x, way.x, at.col) < part(from.y, way.y, at.row)) at.col += way.x > 0 ? 1 : -1;
		else at.row += way.y > 0 ? 1 : -1;
	}
	return false;
}

// With a little room on both sides: whoever brushes a corner is stopped by it.
bool Paddock::straight(vec2 from, vec2 to) const {
	// A way of no length has no direction to normalize.
	if (from == to) return open(to);
	const vec2 way = glm::normalize(to - from), aside = 0.05f * vec2(-way.y, way.x);
	return clear(from + aside, to + aside) && clear(from - aside, to - aside);
}

std::vector<vec2> Paddock::way(vec2 from, vec2 to, bool through_door) const {
	if (!through_door && straight(from, to)) return {to};
	PathGrid grid(here.def->width, here.def->height, PathGrid::Steps::eight);
	for (int row = 0; row < here.def->height; ++row)
		for (int col = 0; col < here.def->width; ++col) grid.set_solid({col, row}, !open(Tile{col, row}));
	std::vector<vec2> all;
	for (const Tile tile: grid.path(tile_at(from), tile_at(to), through_door)) all.push_back(middle_on_map(tile));
	if (all.empty()) return all;
	all.back() = to;
	std::vector<vec2> corners;
	vec2 at = from;
	// A point is kept only if the one after it can't be reached straight from the last corner
	// kept; the goal always is. A path of a single tile skips this loop and gets its goal below.
	for (size_t i = 1; i < all.size(); ++i)
		if (i + 1 == all.size() || !straight(at, all[i + 1])) corners.push_back(at = all[i]);
	if (corners.empty()) corners.push_back(to);
	return corners;
}

// ---- the animal
Beast::Beast(Game& whole, std::string_view model, const ModelParams& look, vec2 at)
	: game(whole),
	  raised(whole.footing(at)) {
	Creature& made = game.entities->add<Creature>(model, look);
	body = made;
	mover = made.add<CreatureMotion>(made);
	place(at);
}

Beast::~Beast() {
	if (body) body->remove();
}

void Beast::place(vec2 at) { body->position = {at.x, raised, at.y}; }

// Replaces the old way even if no new one is found; the beast then has none, and false comes back.
bool Beast::go(vec2 goal, bool through_door) {
	way = Paddock(*game.here).way(at(), goal, through_door);
	std::reverse(way.begin(), way.end());
	door = through_door;
	looks_at.reset();
	return !way.empty();
}

void Beast::stand() {
	way.clear();
	mover->set_velocity(vec2(0));
}

void Beast::rest(CreatureLoop loop) {
	stand();
	if (mover->loop() != loop) mover->set_loop(loop);
}

// Whoever has got into something may walk out of it.
bool Beast::may_step(vec2 to) const {
	const Paddock ground(*game.here);
	const Tile next = tile_at(to);
	// With door set, the tile of the goal is allowed too, though open() refuses tiles with a door.
	return next == tile() || ground.open(next) || !ground.open(tile()) ||
		   (door && !way.empty() && next == tile_at(way.front()));
}

void Beast::push(vec2 by) {
	if (may_step(at() + by)) place(at() + by);
}

vec2 Beast::step(float seconds) {
	vec2 from = at();
	const vec2 began = from;
	float left = pace * seconds;
	// One frame may pass several corners: with 0.3 tiles to walk and the next corner 0.1 away, 0.2
	// are left for the one after.
	while (left > 0 && !way.empty()) {
		const vec2 ahead = way.back() - from;
		const float far = glm::length(ahead);
		const vec2 to = far <= left ? way.back() : from + ahead * (left / far);
		if (!may_step(to)) {  // it was pushed aside, or something stands there now
			// Blocked once, it looks for another way to the same goal; blocked again before a step
			// has succeeded, it gives up.
			if (std::exchange(stopped, true)) way.clear();
			else go(goal(), door);
			break;
		}
		stopped = false;
		place(from = to);
		left -= far;
		if (glm::distance(from, way.back()) < THERE) way.pop_back();
	}
	return from - began;
}

void Beast::frame(float seconds) {
	if (!body || seconds <= 0) return;
	const vec2 moved = step(seconds);
	follow(raised, game.footing(at()), 8, seconds);
	body->position.y = raised;
	const bool moves = glm::length(moved) > 0.0001f;
	// Taken from the distance really covered, so a beast that was stopped does not walk on the
	// spot.
	mover->set_velocity(moves ? moved / seconds : vec2(0));
	const std::optional<vec2> towards = moves      ? std::optional(moved)
										: looks_at ? std::optional(*looks_at - at())
												   : std::nullopt;
	if (towards && glm::length(*towards) > 0.0001f) {
		// The remainder picks the shorter way round: from 170 to -170 degrees it turns by 20, not
		// by -340.
		const float turn = std::remainder(std::atan2(towards->x, towards->y) - body->rotation.y, 2 * PI);
		// The cap keeps a long frame from turning past the mark; from a sixth of a second on, it
		// turns all the way.
		body->rotation.y += turn * std::min(1.f, TURN * seconds);
	}
	mover->advance(seconds);
}
