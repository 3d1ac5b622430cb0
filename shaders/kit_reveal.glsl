// Trees, cave walls and buildings: as the kit, but see-through where they would hide the player or the chosen tile.
#define REVEAL
#include "kit.glsl"
