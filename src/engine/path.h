#pragma once
// Reads the path language of drawings, see Drawn in drawing.h.
#include "engine/text/contours.h"

#include <string_view>

Contours read_path(std::string_view path, float scale);  // scale: pixels of a unit
