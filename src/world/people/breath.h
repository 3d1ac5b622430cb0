#pragma once
// In the cold one sees them breathe: a little cloud before the mouth that grows and fades.
#include "world/people/figure.h"

class Breath : public Shape {
public:
	explicit Breath(CharacterRig&);
	void show(float since);  // seconds since he began to breathe out

private:
	CharacterRig& rig;
};
