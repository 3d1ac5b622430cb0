#pragma once
// How the snow lies on a map: what the wind has built and what people have dug, as one picture of the map from above. It
// covers the same land as that of floor_light, more finely.
#include "engine/drawing/picture.h"
#include "world/land/terrain.h"

// Red and green: how it falls off to the right and toward the viewer, 0.5 where it is level and 1 where it falls by
// SNOW_STEEP tiles on one; blue: how high it lies, opacity: how much of a low sun gets there past the snow around.
Picture snow_relief(const Terrain& terrain);
constexpr float SNOW_STEEP = 1.25f;  // ground_snow.glsl knows it too
