#pragma once
// Only motion.cpp includes this.
#include "world/people/figure.h"
#include "world/people/poses.h"

#include <optional>

// The angles of a pose swing the arm; here the wrist aims what is held. A blade lands in the middle of the tile ahead
// and bites without vanishing in the ground, a scythe sweeps low, and a rod stays clear of face and hat.
void aim_tool(CharacterRig&, Grip, std::optional<HumanAction>, float action_time);
