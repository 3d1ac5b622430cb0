#pragma once
// Wood, parchment and water of the reel, made anew for every point and moment. For Canvas::backdrop over this area, in the
// panel's units.
#include "engine/ui/style.h"

namespace ReelLook {
constexpr UI::Area AREA{{-45, -47}, {165, 707}};
extern const std::string SHADER;
}
