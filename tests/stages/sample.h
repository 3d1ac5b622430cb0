#pragma once
// Plain ground and light, to look at single things.
#include "engine/drawing/shapes.h"
#include "engine/drawing/view.h"

namespace Sample {
enum class Hour { noon, evening, night };

void light(View&, Hour);
void aim(Camera&, vec3 focus, float tiles = 13.5f);  // as the game looks: so many tiles from bottom to top

ModelRef ground(int columns, int rows);
MaterialRef solid();                                       // what models are drawn with
Object& person(Object& parent, vec3 position, float yaw);  // each time another
}
