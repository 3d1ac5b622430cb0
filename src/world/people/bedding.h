#pragma once
// Somebody asleep in a bed: the head rests on the pillow, and the blanket rises over a body that breathes. Beds are shorter
// and flatter than people, so the head is drawn at the size that fits the pillow, and the blanket is all there is of the
// rest.
//
//   body.position = pillow;                                  // on the floor below its middle; the bed's foot is at +z
//   Bedding& bed = body.add<Bedding>(body, "6f9fd0");
//   motion.advance(seconds), bed.advance(seconds);           // in this order
//   bed.get_up();
#include "world/people/figure.h"

class Bedding : public Object {
public:
	Bedding(CharacterRig& sleeper, Colour blanket);

	void advance(float seconds);
	void get_up();  // the figure is whole again, and this is gone

private:
	CharacterRig& rig;
	Shape& blanket;
	const vec3 head_size;
	float time;
};
