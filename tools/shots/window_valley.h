#pragma once
// What lies beyond the farm on a clear morning: a valley with a river, the lane over its bridge, and Quenmoor on the slope
// behind. For a picture that looks from the farm's lower end to the north-east.
#include "world/sky/horizon.h"

namespace FarValley {
inline constexpr float HILLS = 0.5f;
Valley opening();  // for the hills around
void add_to(Object& scene, vec3 eye);
}
