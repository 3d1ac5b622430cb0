#pragma once
// Small animals that belong to nobody: pigeons on the square, a cat asleep on a bench, ducks on the lake, and the ranch's
// sheep behind their fence. They are there to be seen: they block nobody, and whoever comes near scares them off.
//
//   Wildlife wild(entities, {*here.def, state.season, state.weather, state.time, free});
//   if (wild.advance(seconds, player.ground()) > 0) sfx("flap");    // once a frame
//
// Where they live stands in haunts.cpp.
#include "base/rng.h"
#include "data/words.h"
#include "state/map_def.h"
#include "world/creatures/motion.h"

#include <functional>

struct Haunt;
struct Species;

class Wildlife {
public:
	struct Place {
		const MapDef& def;
		Season season;
		Weather weather;
		int64_t time;
		std::function<bool(Tile)> free;  // one can walk there
	};
	Wildlife(Object& entities, Place);
	int advance(float seconds, vec2 player);  // how many birds took off
	void nightfall();                         // those of the day leave, one after the other

private:
	enum class Doing : uint8_t { rests, goes, flees, away };
	struct Animal {
		const Haunt* of;
		vec2 home, goal;
		Ref<Creature> body;
		Ref<CreatureMotion> motion;
		Doing doing = Doing::rests;
		float left = 0;  // seconds that it does so
		vec2 way{0};     // of a flight
	};
	void settle(const Haunt&, Tile middle);
	void appear(Animal&);
	bool lives_at(const Haunt&, vec2) const;
	float room_at(
		vec2, const Species&, const Animal* itself = nullptr) const;  // to what stands or sits nearest, in tiles
	void look_for_people(const Object& in);
	void live(Animal&, float seconds);
	bool flee(Animal&, vec2 player);
	void fly(Animal&, float seconds);
	void flutter(Animal&, float seconds) const;
	void go(Animal&, float speed, float seconds);
	vec2 somewhere(const Haunt&, vec2 around, float within, const Animal* itself = nullptr);
	float between(double low, double high) { return float(chance.real(low, high)); }

	Ref<Object> all;  // of them; who looks for a free place does not mind them
	Place place;
	std::vector<vec2> people;  // who is about just now
	std::vector<vec2> things;  // lanterns, rocks and the like: one can walk there, but not through them
	std::vector<bool> ice;     // in winter, row by row: nobody swims there
	std::vector<Animal> animals;
	Rng chance;
	float time = 0;
	bool night = false;
};
