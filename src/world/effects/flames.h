#pragma once
// An open fire: flames, the warm air around them, and sparks that the wind takes. It moves by itself (shaders/flames.glsl).
#include "engine/drawing/shapes.h"

std::unique_ptr<Copies> flames();
Copies::Copy flames_at(vec3 foot, float size);  // 1: a fire among stones, a tile high
