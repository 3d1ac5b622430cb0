#pragma once
// Legs of those that go on paws: shoulders and thighs grow out of the body, wrists and hocks bend, toes are round.
#include "world/creatures/plush.h"

struct Paws {
	vec3 front, back;  // hips, of the right side
	float thick = 1;   // 1: as a dog's
};
void draw_paws(Rig&, Plush&, const Paws&);
