#pragma once
// The ribbons of the blossom dance: from the top of the pole to a hand of each dancer, wherever he goes.
//
//   Ribbons ribbons(*game.entities, top);
//   ribbons.give(body, true);
//   ribbons.frame();               // after all have moved
#include "world/people/figure.h"

class Ribbons {
public:
	Ribbons(Object& in, vec3 pole_top) : entities(in), top(pole_top) {}
	~Ribbons();
	void give(CharacterRig& dancer, bool right_hand);
	void frame();

private:
	struct Ribbon {
		Ref<CharacterRig> dancer;
		bool right;
		Ref<Shape> shown;
	};
	Ref<Object> entities;
	const vec3 top;
	std::vector<Ribbon> all;
};
