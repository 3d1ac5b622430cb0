#pragma once
// The falling water of a fountain, all in one call. It moves by itself (shaders/spray.glsl).
#include "engine/drawing/shapes.h"

std::unique_ptr<Shape> fountain_spray(vec3 foot);

// The crown of water around what breaks through the surface (shaders/splash.glsl).
const ModelRef& splash_model();
const MaterialRef& splash_material();
