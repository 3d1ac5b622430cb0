// Trees: as kit_reveal, but only of bark, leaves, needles and what is plain. A wood fills the picture, so whatever else
// the kit knows is left out.
#define REVEAL
#define TREE
#include "kit.glsl"
