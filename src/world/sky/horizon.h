#pragma once
// The land beyond a map, for pictures that look into the distance: three rows of hills with woods on them, and a painted
// sky. The game's own camera looks down and never sees them.
//
//   add_horizon(view.scene, eye, {.low = "dcecf4", .middle = "8cc0ea", .high = "4a8ad4", .cloud = "ffffff"});
#include "engine/object.h"

#include "engine/colour.h"

struct SkyColours {
	Colour low, middle, high;  // from the horizon upward
	Colour glow = "000000";    // around the sun
	Colour cloud = "ffffff";
	bool fair = false;  // heaped white clouds; or else those of an evening
	float drift = 0;    // how far those have come, in radians
};

// A valley that opens in the first hills: its middle, seen from the eye, and how far it reaches.
struct Valley {
	vec2 middle{0};
	float reach = 0;  // there is none
};

// Around whoever looks toward -z, up to a third of a turn to either side; his camera must see 500 tiles far.
// `high`: how high the hills are, 1 is 60 tiles for the last.
Object& add_horizon(Object& scene, vec3 eye, const SkyColours&, float high = 1, const Valley& = {});

// Of that land: where something stands on it, seen from the eye. Below 26 tiles there is none.
float far_height(vec2 off, float high = 1, const Valley& = {});
