// The beach.
#define KIND SAND
#include "ground.glsl"
