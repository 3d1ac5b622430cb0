#pragma once
// Wallpapers and floorings. The save keeps those of the farmhouse by their base colour, which no two of a kind share.
//
//   state.house.wallpaper = Coverings::colour(item);                            // "f0e6cc"
//   if (const Item* paper = Coverings::find("wall", state.house.wallpaper)) ...  // null: as built, or some other colour
#include "data/items.h"

namespace Coverings {
std::string colour(const Item& item);
std::string accent(const Item& item);  // of its pattern
const Item* find(std::string_view surface, std::string_view colour);
}
