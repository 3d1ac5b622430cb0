#pragma once
// Hands at work, with what they need for it: sticks, a hammer, a brush. Over the pose that the motion has given.
//
//   BusyHands& hands = body.add<BusyHands>(body, Handwork::hammer);
//   motion.advance(seconds), hands.advance(seconds, !talks);  // in this order; false: they rest
//   hands.stop();
#include "data/pastimes.h"
#include "world/people/figure.h"

class BusyHands : public Object {
public:
	BusyHands(CharacterRig&, Handwork);

	const Handwork does;
	void advance(float seconds, bool busy);  // now and then they pause by themselves
	void stop();                             // puts the tools away, and is gone

private:
	CharacterRig& rig;
	Ref<Shape> tools[2];  // left, right
	float time, up = 0;
};
