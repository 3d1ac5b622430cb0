#pragma once
// What dresses the front of a shop or a hall. "front" and "wall" are the z of the wall's face.
#include "models/buildings/building_kit.h"

namespace BuildingModels {
struct Awning {  // of striped cloth, sloping away from the wall
	float x, wall, width;
	float top, depth, drop;  // its front edge hangs "drop" below its top
	Colour even, odd;        // stripes
};
void awning(MeshKit& kit, const Awning& awning);

// A part of a wall, from its lower left to its upper right corner.
struct Front {
	vec2 from, to;
	float z;
};
void stone_face(MeshKit& kit, const Front& front, Colour colour, double seed);  // laid in courses
void clapboard(MeshKit& kit, const Front& front, Colour colour, double seed, bool weathered = false);  // with gaps
void half_timber(MeshKit& kit, const Front& front, std::span<const float> windows, float window_width, Colour beam);

float line_thickness(const MeshKit&);  // a little more from afar, or lanterns and pennants would hang in the air
void bunting(MeshKit& kit, vec3 from, vec3 to, int pennants, int seed);  // a rope that sags between two points
}
