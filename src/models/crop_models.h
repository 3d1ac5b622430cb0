#pragma once
// What grows in the fields: planted at the origin, seen from all sides. Its looks stand in the crops' table; a ripe
// plant carries the item that it yields.
#include "engine/drawing/mesh_kit.h"

namespace CropModels {
void build(MeshKit& kit, std::string_view crop_id, int stage);  // 0 seed, 1 sprout, 2 young, 3 grown, 4 ripe
void dead(MeshKit& kit);
void giant(MeshKit& kit, std::string_view crop_id);  // around the middle of its 3 x 3 tiles
ModelRef growing(std::string_view item_id);          // what a plant bears, as it looks there

// Five are modelled leaf by leaf, with their produce: cauliflower, red cabbage, kale, parsnip, tomato.
bool is_garden_crop(std::string_view crop_id);
void garden_crop(MeshKit& kit, std::string_view crop_id, int stage, Colour leaf);
// Ten more are known by their leaves, from potato to blueberry. False: it is none of them.
bool kitchen_crop(MeshKit& kit, std::string_view crop_id, int stage, Colour leaf);
// Domed, reaching `length` outward and `rise` upward.
void veined_leaf(MeshKit& kit, vec3 root, float yaw, float length, float width, float rise, Colour colour);
}
