#pragma once
// Reads the path language of drawings, see Drawn in drawing.h.
#include "engine/outline.h"

#include <string_view>

Outline read_path(std::string_view path, float scale);  // scale: pixels of a unit
