#pragma once
// What crowns, bushes and ivy are covered with, as one picture that can be laid side by side in all directions.
#include "engine/drawing/picture.h"

namespace Leafage {
// Red: the light on broad leaves, green: how far out they hang, 0 a hole. Blue and opacity: the same of needles.
Picture paint();
}
