#pragma once
// Light and shade close to the ground, as one picture of the map from above. Every shader of the world reads it: grass,
// walls and people beside a lamp are lit too, and things stand in the shade of their own foot.
#include "engine/drawing/picture.h"
#include "world/land/terrain.h"

struct FloorLamp {  // lights a round patch
	vec3 at;
	float radius, strength;
	float flicker = 0;         // 1: a fire
	Colour colour = "ffb060";  // in the mines; elsewhere all lamps are as warm
	bool window = false;       // lies before it, toward the viewer, and grows wider on its way
	bool operator==(const FloorLamp&) const = default;
};

// Red: steady light, green: that of fires, both halved; blue: how much of the sky is hidden.
// In the mines, red, green and blue: the light of crystals and lava, halved; opacity: the shade.
// Opacity: in rooms what falls through the windows, outdoors how high the eaves are.
Picture floor_light(
	const Terrain& terrain, const std::vector<FloorLamp>& lamps, const std::vector<Building>& more_buildings = {});
