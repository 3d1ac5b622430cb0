#pragma once
// Legs of those that go on all four: shoulders and thighs grow out of the body, wrists, knees and hocks bend. Each is
// told with the body, before its skin has grown.
#include "world/creatures/plush.h"

struct Paws {
	vec3 front, back;  // hips, of the right side
	float thick = 1;   // 1: as a dog's
};
void draw_paws(Rig&, Plush&, const Paws&);

struct Hooves {
	vec3 front, back;   // hips, of the right side
	float thigh, shin;  // radii
	float tall;         // one hoof
	Colour horn;
	std::optional<Colour> socks = {};  // of the lower legs
	bool cloven = true;
};
void draw_hooves(Rig&, Plush&, const Hooves&);
