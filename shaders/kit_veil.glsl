// What is left of a building in the window that kit_reveal cuts into it: a soft veil, laid over what stands behind.
#define REVEAL
#define VEIL
#include "kit.glsl"
