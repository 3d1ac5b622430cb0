#pragma once
// How solid things are drawn. Nearly everything shares one material, so that equal things are one call. Season, weather
// and night reach it through the view's values; a thing's own tint and flash through Shape::own.
#include "engine/drawing/material.h"

namespace KitMaterial {
const MaterialRef& shared();
const MaterialRef& trees();   // and bushes: in leaf; see-through where they hide the player or the chosen tile
const MaterialRef& reveal();  // cave walls: also
// Of buildings: for the player only, or one would open for whoever stands beside it; and less wide, or the eaves would
// go as soon as somebody comes to the door.
const MaterialRef& walls();
const MaterialRef& veil();                   // the same building once more: what is seen of it in the opening
const MaterialRef& garlands();               // of slim buildings: leaves that stay as they are, and no opening
const MaterialRef& of(std::string_view id);  // a prop of the map
}
