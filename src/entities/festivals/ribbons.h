#pragma once
// The ribbons of the blossom dance. They hang from the top of the pole until somebody takes them; then each reaches to the
// hands of a dancer, wherever he goes.
//
//   Ribbons ribbons(*game.entities, foot_of_pole);
//   ribbons.give(body);
//   ribbons.frame();               // after all have moved
#include "world/people/figure.h"

class Ribbons {
public:
	Ribbons(Object& in, vec3 pole);
	~Ribbons();
	void give(CharacterRig& dancer);
	void frame();

private:
	struct Ribbon {
		Ref<Shape> shown;
		Ref<CharacterRig> dancer;
	};
	Ribbon& add();
	void stretch(Shape&, vec3 to) const;

	Ref<Object> entities;
	const vec3 top;
	std::vector<Ribbon> all;
	size_t taken = 0;  // the first ones
};
