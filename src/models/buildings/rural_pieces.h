#pragma once
// The country style of Quenmoor: white walls on a stone plinth, lattice windows, a curved tile roof, storage jars.
#include "engine/drawing/mesh_kit.h"

namespace Rural {
constexpr Colour PLASTER = "e7dcc1", WOOD = "87664d", TILE = "697981", STONE = "aca896";

// Tells the shader (roof_snow.glsl) where snow lies on a roof, by the opacity of the corners drawn at a place since "first":
// from 0 at the ridge to 1 where it ends. "lapped": the upper edge of a tile, over which another one reaches.
enum class SnowBed { tiles, lapped, over_slates };
void lay_snow(MeshKit& kit, size_t first, vec3 at, vec3 across, float from_ridge, SnowBed bed);

// Ridge along x over a plan w wide and d deep. "c" is the middle at the height of the wall tops.
void roof(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour = TILE, bool boards = true);
void gable_walls(MeshKit& kit, vec3 c, float w, float d, float rise, Colour colour);  // close both its ends

struct Cottage {
	float x = 0, half_width = 3;
	float back = -2.05f, front = 1.7f;  // z of the walls
	float door = 0;                     // x of its middle
	std::vector<float> windows;         // x of each; all are lit
};
// With veranda, door lamp, jars and a blank sign board; 0.28 up to the floor, 2.65 to the eaves, 1.06 more to the ridge.
void cottage(MeshKit& kit, const Cottage& cottage);

void window(MeshKit& kit, vec3 middle, float w, float h);  // on a wall that faces the front
void lattice_door(MeshKit& kit, vec3 middle, float w, float h);
void jar(MeshKit& kit, vec3 foot, float size = 0.6f);
void wall(MeshKit& kit, float width = 1);  // a piece of a dry-stone wall along x, around the origin
}
