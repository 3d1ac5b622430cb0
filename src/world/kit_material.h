#pragma once
// How solid things are drawn. Nearly everything shares one material, so that equal things are one call.
#include "engine/material.h"

namespace KitMaterial {
const MaterialRef& shared();
const MaterialRef& reveal();        // trees and cave walls: see-through around the player
bool is_tree(std::string_view id);  // of a prop: drawn with reveal()
}
