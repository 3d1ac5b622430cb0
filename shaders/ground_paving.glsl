// Stones of a way or a square.
#define KIND PAVING
#include "ground.glsl"
