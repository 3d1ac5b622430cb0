// Landing stages and wooden floors.
#define KIND BOARDS
#include "ground.glsl"
