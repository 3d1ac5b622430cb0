#pragma once
// Cloth that falls from the waist in soft folds: skirts, and what a bride wears over hers.
#include "data/look.h"
#include "engine/drawing/mesh_kit.h"

namespace Gowns {
struct Folds {
	float top, hem;     // heights
	float waist, wide;  // radii there
	Colour cloth, shade;
	int count = 9;
	float deep = 0.022f, turn = 0;
	bool lace = false;  // a scalloped edge in place of a seam
};
void draw_folds(MeshKit&, const Folds&);
void draw_sash(MeshKit&, vec3 middle, vec2 radii, Colour);  // with a bow behind

// Pieces of a figure, as those in looks.cpp.
void draw_gown(MeshKit&, const Look&);    // of the skirt
void draw_bodice(MeshKit&, const Look&);  // of the torso
void draw_veil(MeshKit&, const Look&);    // of the head
}
