// Who stands and goes where.
#include "maps/maps.h"
#include "rules/mines/fight.h"

#include <deque>

// toward_player keeps the first of several equally near neighbours, so this order decides ties.
constexpr Tile ASIDE[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

// Null means that nothing lies on the tile. Other kinds of object, such as forage, bar nobody.
static bool stands_in_the_way(const MapObject* object) {
	return object && (std::holds_alternative<Rock>(*object) || std::holds_alternative<Placed>(*object));
}

bool MineFight::open(vec2 point) const {
	const Tile tile = tile_at(point);
	return !Maps::base_solid(*here.def, tile) && !stands_in_the_way(here.extra->find(tile));
}

bool MineFight::clear_line(vec2 from, vec2 to) const {
	// About three samples for each tile of distance, without the two ends: a distance of 2 gives 6
	// parts and tests the points at 1/6 to 5/6. Only the ground counts here, so rocks do not break
	// the line, whereas toward_player does stop at them.
	const int parts = int(std::ceil(glm::distance(from, to) * 3));
	for (int i = 1; i < parts; ++i)
		if (Maps::base_solid(*here.def, tile_at(from + (to - from) * (float(i) / float(parts))))) return false;
	return true;
}

Tile MineFight::open_near(Tile tile) const {
	const auto free = [&](Tile at) {
		const bool hidden = here.map.objects.contains(at);  // by a torch or a fence, which bar no monster's way
		return open(at) && !hidden && at != tile_at(player.at) && !here.def->spot_at(at);
	};
	// Where no tile is free, the wanted one comes back although it is taken.
	return free(tile) ? tile : Maps::nearest(*here.def, tile, free).value_or(tile);
}

// ---- moving

void MineFight::walk(Foe& foe, vec2 velocity, float seconds) {
	const vec2 before = foe.at;
	shift(foe, velocity, seconds);
	// Measured from the way really made, after walls and the edge of the map, not from the
	// velocity asked for.
	foe.step = seconds > 0 ? (foe.at - before) / seconds : vec2(0);
	if (glm::length(velocity) <= 0.05f) return;
	// The remainder is at most half a turn either way, so the foe turns by the shorter side: a
	// difference of 340 degrees becomes -20.
	const float way = std::remainder(yaw_of(velocity) - foe.yaw, FULL_TURN);
	// Capped at the whole way, or a long frame would turn it too far.
	foe.yaw += way * std::min(1.f, 10 * seconds);
}

// One axis after the other, so that it slides along walls. Flyers pass over everything once they are awake. A tile that
// was closed over somebody's head lets him out.
void MineFight::shift(Foe& foe, vec2 velocity, float seconds) {
	constexpr float ROOM = 0.7f;
	for (const FoeRef& other: foes) {
		if (other.get() == &foe || other->dead || other->hidden) continue;
		const vec2 away = foe.at - other->at;
		const float distance = glm::length(away);
		// The closer they are, the harder the push: at a distance of 0.2 it adds (0.7 - 0.2) * 4 =
		// 2. Two on the same point have no direction to divide by and are left alone.
		if (distance < ROOM && distance > 0.001f) velocity += away / distance * (ROOM - distance) * 4.f;
	}
	const bool walls = !foe.flies() || !foe.awake;
	const auto go = [&](vec2 part, float& drift) {
		const vec2 next = foe.at + part;
		if (!walls || open(next) || tile_at(next) == tile_at(foe.at)) foe.at = next;
		else {
			drift = -drift;
			foe.bumped = true;
		}
	};
	// The second call starts from where the first one ended, so a blocked axis does not stop the
	// other. Each one turns back only its own part of the drift.
	go({velocity.x * seconds, 0}, foe.drift.x);
	go({0, velocity.y * seconds}, foe.drift.y);
	// This holds for flyers too, whom no wall stops.
	foe.at = glm::clamp(foe.at, vec2(1), vec2(here.def->width, here.def->height) - 1.f);
}

vec2 MineFight::reach(vec2 from, vec2 to, float most) const {
	const float length = std::min(glm::distance(from, to), most);
	// Steps of at most a quarter tile. If both points are the same there are no steps, and `from`
	// comes back untested.
	const int steps = int(std::ceil(length * 4));
	vec2 last = from;
	for (int i = 1; i <= steps; ++i) {
		const vec2 next = from + way_to(from, to) * (length * float(i) / float(steps));
		if (!open(next)) break;
		last = next;
	}
	return last;
}

// ---- the way to the player, around walls and rocks

void MineFight::map_ways() {
	const Tile from = tile_at(player.at);
	// The count is costly and depends on the player's tile, so it is kept while ways_to still
	// names that tile.
	if (ways_to == from) return;
	ways_to = from;
	const int width = here.def->width, height = here.def->height;
	ways.assign(size_t(width * height), -1);
	const auto at = [&](Tile tile) -> int* {
		const bool inside = tile.col >= 0 && tile.row >= 0 && tile.col < width && tile.row < height;
		return inside ? &ways[size_t(tile.row * width + tile.col)] : nullptr;
	};
	// With the player outside the map all stays at -1, and toward_player goes straight.
	if (!at(from)) return;
	*at(from) = 0;
	// Breadth first from the player outward, so the first number a tile gets is its shortest way.
	// The -1 also marks what has not been visited yet.
	for (std::deque<Tile> edge{from}; !edge.empty(); edge.pop_front())
		for (const Tile step: ASIDE) {
			const Tile next = edge.front() + step;
			int* const steps = at(next);
			if (steps && *steps < 0 && open(next)) {
				*steps = *at(edge.front()) + 1;
				edge.push_back(next);
			}
		}
}

vec2 MineFight::toward_player(vec2 from) const {
	if (glm::distance(from, player.at) < 0.01f) return vec2(0);
	const int parts = int(std::ceil(glm::distance(from, player.at) * 3));
	bool clear = true;
	for (int i = 1; i < parts && clear; ++i) clear = open(from + (player.at - from) * (float(i) / float(parts)));
	const vec2 direct = way_to(from, player.at);
	// Straight ahead if nothing bars the line, or if map_ways has not yet filled the table.
	if (clear || ways.empty()) return direct;
	std::optional<Tile> best;
	int least = 0;
	for (const Tile step: ASIDE) {
		const Tile next = tile_at(from) + step;
		if (next.col < 0 || next.row < 0 || next.col >= here.def->width || next.row >= here.def->height) continue;
		const int steps = ways[size_t(next.row * here.def->width + next.col)];
		if (steps >= 0 && (!best || steps < least)) {
			best = next;
			least = steps;
		}
	}
	// No numbered neighbour means that no way is known, and it heads straight for the player.
	return best ? way_to(from, middle_on_map(*best)) : direct;
}
