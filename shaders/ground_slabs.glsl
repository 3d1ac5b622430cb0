// Floors of cut stone.
#define KIND SLABS
#include "ground.glsl"
