// The farm's way of trodden earth and pebbles.
#define KIND LANE
#include "ground.glsl"
