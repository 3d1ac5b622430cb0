// The rock of the mines, where it neither rains nor snows.
#define KIND CAVE
#undef snow
#define snow 0.0
#undef wet
#define wet 0.0
#include "ground.glsl"
