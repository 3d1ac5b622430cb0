#pragma once
// What all recipes of buildings share: the palette, and variation that is the same on every run.
// Pieces set the surface kind that they need and leave it set. Walls face the front, +z.
#include "models/building_models.h"
#include "models/cues.h"

#include <array>
#include <cmath>

namespace BuildingModels {
constexpr Colour CREAM = "eee1c1", CREAM_WARM = "f2dcb2", TRIM = "f4ebd5", SAGE = "7f9e7a", BARN_RED = "b04a3b";
constexpr Colour TIMBER = "7b5a40", TIMBER_DARK = "5a4232", PLANK = "a37a52", PLANK_LIGHT = "c49c6b";
constexpr Colour TERRACOTTA = "a95f42", SLATE = "5f6d82", STONE = "aca591", STONE_DARK = "8a8475", SOIL = "7c5c43";
constexpr Colour LEAF = "5d8a45", LEAF_DARK = "476f39", HAY = "dfc175", ROPE = "c9ab7c";
constexpr Colour IRON = "4b4e55", BRASS = "d8b35a", GLASS = "eadbb8", WATER = "6cb2c6", DARK = "2c231d";

inline vec3 around(float angle, float far = 1, float height = 0) {  // so far from the axis
	return {far * std::cos(angle), height, far * std::sin(angle)};
}
constexpr float SMOOTH = Cue::opacity(Cue::SMOOTH);  // what snow does not stay on
constexpr float PANE = Cue::opacity(Cue::PANE);      // clear glass: by day one sees the sky in it, and a dark room
constexpr float BLOOMS = Cue::sway(Cue::BLOOMS);     // sway of flowers, which are berries in winter
constexpr Colour clear(Colour glass) { return {glass.r, glass.g, glass.b, PANE}; }
inline const mat3 TO_FRONT = pitched(PI / 2);  // discs and cylinders then look along +z

double hash(double a, double b = 0);                                       // 0 to below 1
Colour vary(Colour colour, double a, double b = 0, double amount = 0.06);  // a little lighter or darker
Colour flower_colour(double number, double seed);
Colour colour_or(const std::string& told, Colour otherwise);  // of a parameter that may be empty or no colour

void box(MeshKit& kit, Surface kind, vec3 centre, vec3 size, Colour colour, const mat3& turn = mat3(1));
// Lies in a plane of constant z, from one point to another.
void board(MeshKit& kit, vec3 from, vec3 to, float height, float thickness, Colour colour, Surface kind = KIND_WOOD);
// A flat shape that faces the front when its outline runs counter-clockwise; in the kind set before.
void poly(MeshKit& kit, std::span<const vec2> outline, float z, Colour colour);
void star(MeshKit& kit, vec3 centre, float outer, float inner, float thickness, Colour colour);
// What joins the tufts of ivy on a wall: stems from each to the next, with leaves along them and shoots that hang.
void creepers(MeshKit& kit, std::span<const vec3> tufts);
}
