#pragma once
// What the player holds in the right hand: small models of tools and weapons, hung into CharacterRig::tool_socket with
// the kit's shared material. The handle runs forward along +z.
#include "data/items.h"
#include "engine/drawing/mesh.h"
#include "world/people/poses.h"

#include <string_view>

namespace HandTools {
ModelRef mesh(std::string_view tool, int level = 0);  // "" and whatever has no shape of its own: a plain sword
ModelRef bent(const ModelRef& rod, bool pulled);      // the same rod, with a fish on its line or without
vec3 rod_tip(const ModelRef& rod);                    // there the line begins
Grip pose_for(std::string_view item_id, Category);
}
