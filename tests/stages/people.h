#pragma once
// People to look at, in all that they can wear.
#include "stages/sample.h"
#include "world/people/motion.h"

#include <string_view>

namespace Sample {
std::vector<Look> hair_styles(), hats(), clothes(), villagers();

// Stands there with this in the right hand, or over the head.
HumanMotion& add_person(Object& parent, const Look&, vec3 position, float yaw = 0, std::string_view held = {});
}
