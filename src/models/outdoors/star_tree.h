#pragma once
// The tree of the last feast, twice as tall as people.
#include "models/buildings/building_kit.h"

namespace BuildingModels {
constexpr int STAR_TREE_LIGHTS = 24;
vec3 star_tree_light(int which);  // where it hangs, from the foot of the tree: one after the other up to the star
void star_tree(MeshKit&, const ModelParams&);

// Of its boughs. They face +z: a wreath around its middle, and a bow one tile long between two nails.
void fir_wreath(MeshKit&);
void fir_garland(MeshKit&);
}
