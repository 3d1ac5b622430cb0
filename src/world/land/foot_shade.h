#pragma once
// Soft shade on the ground below creatures and around the foot of things: so they stand there in every light, also where
// no sun throws a shadow. All of it is one drawing call.
//
//   add<Copies>("foot shades", FootShade::plane(), FootShade::material(), false).set({FootShade::around(*stone, at)});
#include "engine/drawing/shapes.h"

namespace FootShade {
const ModelRef& plane();  // from -1 to 1; the numbers of its copies are told in shaders/creature_shade.glsl
// Water is see-through and comes later than the ground: what lies on it is drawn after it.
const MaterialRef& material(bool on_water = false);
// None where it hangs or lies flat.
std::optional<Copies::Copy> around(const Model&, const mat4& at);
}
