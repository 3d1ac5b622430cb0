#pragma once
// A creature that lives on the player's map: it walks along its way, stops where something stands, and rests.
//
//   Beast hen(game, "chicken", {.scale = 0.95}, {12.5f, 8.5f});
//   if (!hen.go({15, 7})) hen.rest(CreatureLoop::graze);                // there is no way
//   hen.frame(seconds);
//
// Points are tiles along the columns and the rows.
#include "api/game.h"
#include "world/creatures/motion.h"

// The map as animals walk on it: around walls, fences and farm buildings.
class Paddock {
public:
	explicit Paddock(const Ctx& here);
	bool open(Tile) const;
	bool open(vec2 point) const { return open(tile_at(point)); }
	bool has_room(vec2 point, float around) const;  // for a whole body, whichever way it turns
	bool straight(vec2 from, vec2 to) const;        // nothing is in between
	std::vector<vec2> way(
		vec2 from, vec2 to, bool through_door = false) const;  // the corners, then the goal; empty: none

private:
	bool clear(vec2 from, vec2 to) const;

	const Ctx& here;
};

class Beast {
public:
	Beast(Game&, std::string_view model, const ModelParams&, vec2 at);
	~Beast();
	Beast(const Beast&) = delete;

	bool gone() const { return !body; }  // with its map
	vec2 at() const { return {body->position.x, body->position.z}; }
	Tile tile() const { return tile_at(at()); }
	Creature& shown() const { return *body; }
	CreatureMotion& motion() const { return *mover; }

	bool go(vec2 goal, bool through_door = false);
	bool walks() const { return !way.empty(); }
	vec2 goal() const { return walks() ? way.front() : at(); }
	void stand();  // where it is
	void rest(CreatureLoop);
	void look_at(vec2 point) { looks_at = point; }
	void place(vec2 at);
	void push(vec2 by);  // aside, unless something is there

	float pace = 1.2f;  // tiles a second
	void frame(float seconds);

private:
	vec2 step(float seconds);
	bool may_step(vec2 to) const;

	Game& game;
	float raised;  // by what lies about, so far
	Ref<Creature> body;
	Ref<CreatureMotion> mover;
	std::vector<vec2> way;  // the next corner last
	bool door = false;      // it may end on one
	bool stopped = false;   // by something in its way, once
	std::optional<vec2> looks_at;
};
