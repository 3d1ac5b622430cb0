#pragma once
// The farm's animals as one meets them: those outside on the farm, those inside in their rooms. Each lives its day: it
// wanders, eats, sleeps, comes to whom it loves and keeps a step away from whom it doesn't know.
//
//   flock.settle();                              // a map was entered: everybody is where the hour has him
//   flock.catch_up();                            // the records say out, or home: they walk there one by one
//   if (Flock::One* hen = flock.nearest(tile, 1.2f, [](auto&) { return true; })) pet(*hen);
#include "entities/animals/beast.h"
#include "entities/animals/temper.h"

class Flock {
public:
	explicit Flock(Game& whole) : game(whole) {}

	struct One {
		size_t building, place;  // never a pointer: both lists grow
		Temper temper;
		Beast beast;
		enum : uint8_t { lives, comes, leaves, left } way = lives;  // through its door
		float waits = 0;                                            // seconds until it sets off for that
		float thinks = 0;                                           // until it decides anew
		float greets = 0;                                           // of patience with a friend who walks on
		float had_you = 0;                                          // until it greets, or backs off, again
		bool to_bed = false;
	};

	void settle();
	void clear() { all.clear(); }
	void catch_up();
	void refresh();  // looks: shorn, grown up
	void frame(float seconds);

	Animal& record(const One&) const;
	One* nearest(Tile, float within, const std::function<bool(const One&)>& counts) const;
	const std::vector<std::unique_ptr<One>>& animals() const { return all; }

private:
	struct Door {
		vec2 door, front;  // on this map: from outside, or from within
	};
	std::optional<Door> door_of(size_t building) const;
	bool outside() const;
	bool belongs(const Animal&) const;  // on this map, as the records say
	One* find(size_t building, size_t place) const;
	One& appear(size_t building, size_t place);
	void pass_doors(size_t building);

	// wants.cpp: what it does next
	void decide(One&);
	void live(One&, float seconds);
	void sleep(One&);
	void wait_for_food(One&);
	bool greet(One&);
	bool back_off(One&);
	void wander(One&);
	void eat(One&);
	bool sleeps(const One&) const;
	bool hungry(const One&) const;
	float to_player(const One&) const;
	bool has_company(const One&) const;  // the player is with it, and means it

	// places.cpp: where it likes to be
	vec2 place_now(const One&) const;
	vec2 haunt(const One&) const;
	vec2 bed(const One&) const;
	std::optional<Tile> trough(const One&) const;  // its own; in rooms that have any
	vec2 before_trough(const One&) const;
	vec2 room_near(vec2, const One&) const;  // where nobody else stands
	bool may_be(vec2, const One&) const;
	bool fits(vec2, const One&) const;  // neither head nor tail is in a wall
	std::vector<vec2> things(std::string_view item) const;
	void keep_apart(float seconds);
	float between(double low, double high) { return float(chance.real(low, high)); }

	Game& game;
	Rng chance{random_seed()};
	vec2 visitor{0};  // where the player was
	float rests = 0;  // seconds for which he has stood there; after a while they go on with their day
	std::vector<std::unique_ptr<One>> all;
};
