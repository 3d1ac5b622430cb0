#pragma once
// The families of what stands and lies about outdoors, a file each, and what their recipes share. What belongs to farmyards
// and houses is in yard_pieces.h.
#include "models/prop_kit.h"

namespace PropModels {
extern const Family LANTERNS, OUTDOOR_SEATS, PLAYTHINGS, OUTDOOR_WORK, BOATS, FISHING_GEAR, FIRES, DIGGINGS, GRAVES,
	DEBRIS, SHORE;

constexpr float GOLDEN = 2.39996f;  // the angle by which seeds turn in a sunflower: scattered, never in rows
constexpr Colour FRESH = "dcb77e", BARK = "7a5c42", TWINE = "e2d3ac";

// A piece of a trunk from a to b; its ends show the wood.
void log_piece(MeshKit& kit, vec3 a, vec3 b, float radius, Colour bark, int sides = 9);
void bucket(MeshKit& kit, vec3 foot, float size, Colour colour, Colour inside);
void coil(MeshKit& kit, vec3 foot, float size);  // three turns of a rope, one on the other
}
