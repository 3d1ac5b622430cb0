#pragma once
// The land beyond a map, for the title, which looks into the distance: three rows of hills with woods on them, and a
// painted evening sky. While one plays, the camera looks down and never sees them.
//
//   add_horizon(view.scene, eye, {.low = "ffc07a", .middle = "e79a9c", .high = "6f83c4", .glow = "ffb060"});
#include "engine/object.h"

#include "engine/colour.h"

struct SkyColours {
	Colour low, middle, high;  // from the horizon upward
	Colour glow = "000000";    // around the sun
	Colour cloud = "ffffff";
};

// Around whoever looks toward -z, up to a third of a turn to either side; his camera must see 500 tiles far.
void add_horizon(Object& scene, vec3 eye, const SkyColours&);
void add_evening_sky(Object& scene, vec3 eye, const SkyColours&);  // alone
