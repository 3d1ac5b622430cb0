#pragma once
// Plain boxes for ids that nobody knows; each is logged once. All stand on the ground, around the origin.
#include "data/model_params.h"
#include "engine/drawing/mesh_kit.h"

namespace Fallback {
void box(MeshKit& kit, float w = 0.8f, float d = 0.8f, float h = 0.8f, Colour colour = "a07a52");
void building(MeshKit& kit, std::string_view id, Tile size);
// A tree of a kind that nobody knows grows up as an oak or an apple tree. Empty: it is none.
std::string known_tree(std::string_view id);
void prop(MeshKit& kit, std::string_view id, const ModelParams& params);
}
