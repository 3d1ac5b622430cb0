#pragma once
// The icons of the interface: strokes 2.4 wide on a grid of 32 x 32, in one colour each.
#include "engine/drawing/drawing.h"

const Drawing& icon(std::string_view name);  // a leaf for a name that isn't there
std::vector<std::string_view> icon_names();
