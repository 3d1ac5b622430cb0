#pragma once
// A piece of countryside made of plain shapes, to look at the drawing and to measure it.
#include "engine/shapes.h"
#include "engine/view.h"

namespace Sample {
enum class Hour { noon, evening, night };

void light(View&, Hour);
void aim(Camera&, vec3 focus, float tiles = 13.5f);  // as the game looks: so many tiles from bottom to top

ModelRef oak(int seed);
ModelRef canopy();
ModelRef kale();  // ripe
ModelRef house();
ModelRef clump();  // 15 blades of grass
ModelRef ground(int columns, int rows);

MaterialRef solid();  // what all of them are drawn with
MaterialRef blades();
Object& person(Object& parent, vec3 position, float yaw);  // each time another

void village(View&);            // a house, trees, a fence, people, a lamp, fireflies
void fall(View&, bool snow);    // over the village; otherwise rain
void forest(View&);             // the busiest map
void field(View&, int plants);  // a farm full of ripe kale

Picture portrait();  // head and shoulders, without a background
Picture things();    // icons: one picture with many things, seen without perspective
Picture letters();   // every language in both weights, small and large, on light and dark
Picture icons();
}
