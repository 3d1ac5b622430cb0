#pragma once
// Which points of a creature may touch the ground: the outermost ones of each limb, in its joint's frame.
#include "world/creatures/creature.h"

#include <array>
#include <vector>

using Outline = std::array<std::vector<vec3>, LIMBS>;

std::shared_ptr<const Outline> outline_of(const Creature&);  // shared by all that look the same
