#pragma once
// Trunk, limbs and head in everyday clothes, each a piece of a figure as those in looks.cpp.
#include "data/look.h"

class MeshKit;

namespace Body {
void draw_hips(MeshKit&, const Look&);
void draw_skirt(MeshKit&, const Look&);  // or apron: what hangs around the legs
void draw_lap(MeshKit&, const Look&);    // the skirt of one who sits
void draw_torso(MeshKit&, const Look&);
void draw_head(MeshKit&, const Look&);
template <int side> void draw_arm(MeshKit&, const Look&);
void draw_forearm(MeshKit&, const Look&);
template <int side> void draw_leg(MeshKit&, const Look&);
void draw_shin(MeshKit&, const Look&);
void draw_foot(MeshKit&, const Look&);
}
