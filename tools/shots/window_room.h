#pragma once
// The taproom behind an open door, for one picture: it is a whole room, pressed so flat before the closed door that from
// this camera nobody sees it.
#include "engine/shapes.h"
#include "engine/view.h"

// `foot`: the middle of the doorstep; the house looks to +z.
std::unique_ptr<Shape> taproom(vec3 foot, const Camera& eye);
