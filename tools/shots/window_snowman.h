#pragma once
// What belongs to the first snowman of the year. All stands on the ground at its place and looks to +z.
#include "window.h"

#include "engine/mesh_kit.h"

namespace Snowman {
constexpr float HEAD = 0.29f;  // half its width

void draw_body(MeshKit&);
void draw_head(MeshKit&);    // around its middle; it has no nose yet
void draw_carrot(MeshKit&);  // its thick end at the origin, the tip at +z
void draw_pail(MeshKit&);    // for want of a hat: upside down
void draw_block(MeshKit&);   // on which wood is split
constexpr float CARROT = 0.33f, BLOCK = 0.46f;
}
