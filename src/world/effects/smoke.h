#pragma once
// What rises from the chimneys of a map, all in one call. It moves by itself (shaders/smoke.glsl) and shows the wind.
#include "engine/drawing/shapes.h"

std::unique_ptr<Shape> chimney_smoke(vec3 mouth);
